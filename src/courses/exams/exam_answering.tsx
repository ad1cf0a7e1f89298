/*
 * Shows one question of a paper at a time, with the time left above it and the buttons to move on
 * or hand in below. `useAnswering` supplies the paper, the answers and the countdown, and is given
 * `ask` and `leave` to talk to the member through this page's popup. What the page keeps itself is
 * `view`: which question is shown and whether the sheet of all questions is open. Both the sheet
 * and the foot move between questions through `show`.
 */
import { Button } from 'vant'
import { defineComponent, shallowReactive, Transition } from 'vue'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { useConfirmPopup } from '../../core/kit/page/confirm_popup'
import { Page } from '../../core/kit/page/page'
import { type ExamPaper, minutesText, questionKinds } from './exam_record'
import { type ExamName, useExam } from './exams'
import { QuestionForm } from './question_form'
import { type AnsweringParams, useAnswering } from './use_answering'

/** Answers a paper against the clock, question by question. */
export default defineComponent((props: { exam: ExamName }) => {
  const vek = useVek()
  const exam = useExam(vek, props.exam)
  // An exam without a fixed title for this page takes the one it was opened with.
  const title = exam.titles.answering ?? vek.params<AnsweringParams>().userName
  // `at` counts from 0 and indexes both the questions and the answers; the texts add 1.
  const view = shallowReactive({ at: 0, sheet: false })
  const { ConfirmPopup, initPoper, leave } = useConfirmPopup({ yes: '确认', no: '返回' })
  // Closes the sheet first, so that it isn't left open behind the question or after it.
  const ask = (text: string, yes: () => void) => {
    view.sheet = false
    initPoper('提示', text, yes)
  }
  const { attempt, countdown } = useAnswering(vek, exam, { ask, leave })

  // Returns a handler instead of acting at once, because it is called while rendering. Moving also
  // closes the sheet, even when the tapped question is the one already shown.
  const show = (at: number) => () => Object.assign(view, { at, sheet: false })
  // An answer is a list of texts: ["A", "C"] counts as answered, while [], [""] and [" "] do not.
  // Each question needs its entry in `answers`, even before anything is entered.
  const isAnswered = (at: number) => attempt.answers[at].join('').trim() !== ''

  const strip = (count: number) => (
    <div class="flex h-12 flex-none items-center justify-between border-b border-line pl-4">
      <p class="flex items-center gap-1.5 text-muted *:first:size-5">
        <Icon name="clock" />
        <span>
          剩余时间：<span class="font-medium text-theme tabular-nums">{minutesText(countdown.left)}</span>
        </span>
      </p>
      <button
        type="button"
        class="flex h-full items-center gap-1 px-4 font-medium tabular-nums"
        aria-label={`答题卡 ${view.at + 1}/${count}`}
        aria-expanded={view.sheet}
        onClick={() => {
          view.sheet = !view.sheet
        }}
      >
        {view.at + 1}/{count}
        <Icon name="next" class={['transition-transform duration-500', view.sheet ? '-rotate-90' : 'rotate-90']} />
      </button>
    </div>
  )
  // `Transition` stays mounted around the condition, without which the sheet would vanish with no
  // closing animation.
  const sheet = ({ examQuestions }: ExamPaper) => (
    <Transition name={exam.sheetFades ? 'van-fade' : 'van-slide-down'}>
      {view.sheet && (
        <div class="absolute inset-x-0 top-0 z-1 max-h-full overflow-y-auto bg-white p-4 shadow-lg">
          <ol class="grid grid-cols-[repeat(auto-fill,minmax(44px,1fr))] gap-3">
            {examQuestions.map(({ _id }, at) => (
              <li key={_id}>
                <button
                  type="button"
                  class={[
                    'grid h-11 w-full place-items-center rounded-lg',
                    isAnswered(at) ? 'bg-button text-white' : 'bg-ground',
                    at === view.at && 'outline-2 outline-offset-2 outline-theme',
                  ]}
                  aria-label={`第${at + 1}题${isAnswered(at) ? '，已答' : ''}`}
                  onClick={show(at)}
                >
                  {at + 1}
                </button>
              </li>
            ))}
          </ol>
        </div>
      )}
    </Transition>
  )
  const question = (paper: ExamPaper) => {
    const { at } = view
    // `at` stays within the paper, since the foot offers no step before the first or past the last
    // question and the sheet lists only existing ones. The paper must hold at least one question.
    const asked = paper.examQuestions[at]
    // A type that isn't in `questionKinds` leaves out the bracket with name and points. The points
    // are set per kind, on the paper, not per question.
    const kind = questionKinds[asked.type]
    // The key replaces the whole block with each question, so scrolling starts at the top and no
    // state of the previous form is carried over.
    return (
      <div key={asked._id} class="h-full overflow-y-auto p-4">
        <h2 class="mb-4 text-lg leading-relaxed font-medium wrap-anywhere">
          {at + 1}、{asked.title}
          {kind && (
            <span class="font-normal text-muted">
              （{kind.name}，{paper[kind.points]}分）
            </span>
          )}
        </h2>
        <QuestionForm question={asked} answer={attempt.answers[at]} onAnswer={answer => attempt.answer(at, answer)} />
      </div>
    )
  }
  // The sheet is placed inside the area below the strip and covers only the question, so the
  // button that closes it stays within reach.
  const content = (paper: ExamPaper) => (
    <>
      {strip(paper.examQuestions.length)}
      <div class="relative min-h-0 flex-1 overflow-clip">
        {question(paper)}
        {sheet(paper)}
      </div>
      <ConfirmPopup />
    </>
  )
  const foot = ({ examQuestions }: ExamPaper) => {
    const { at } = view
    // With 20 questions, `at` 19 is the last and turns the next button into the one that hands in.
    // A paper of one question shows that button alone.
    const isLast = at === examQuestions.length - 1
    return (
      <div class="flex gap-3 *:flex-1">
        {at > 0 && <Button onClick={show(at - 1)}>上一题</Button>}
        {/* Two buttons with keys: the second tap of a double tap on one does not press the other. */}
        {isLast ? (
          <Button key="submit" type="primary" onClick={attempt.handIn}>
            提交
          </Button>
        ) : (
          <Button key="next" type="primary" plain onClick={show(at + 1)}>
            下一题
          </Button>
        )}
      </div>
    )
  }
  return () => {
    const { paper } = attempt
    // Slots exist only once the paper does, so `content` and `foot` can rely on it; until then the
    // page is shown as missing.
    const slots = paper && { default: () => content(paper), foot: () => foot(paper) }
    return <Page title={title} fixed missing={!paper} v-slots={slots} />
  }
})

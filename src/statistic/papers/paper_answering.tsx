/*
 * Loads the questions of one paper, gathers the chosen option ids of each question and sends them
 * together as one list. Options are drawn through optionOf; a tap stores the new choice in the
 * reactive record, and whatever was drawn from it is drawn again. The button at the foot and the
 * back key both end in send, where two flags keep a second sending from starting while one runs or
 * after one has succeeded.
 */
import { Button, Empty } from 'vant'
import { defineComponent, reactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { submit } from '../../core/kit/forms/submission'
import { useConfirmPopup } from '../../core/kit/page/confirm_popup'
import { Page } from '../../core/kit/page/page'
import { useList } from '../../core/kit/page/record'
import { AnswerOption } from '../../courses/exams/answer_option'
import { letterOf } from '../../courses/exams/exam_record'
import { isSingle, type PaperAnswer, type PaperOption, type PaperParams, type PaperQuestion } from './paper_record'
import { QuestionBlock } from './question_block'

/** What is chosen once an option has been tapped, in the order of the options. */
function choose(question: PaperQuestion, options: PaperOption[], before: string[], tapped: string): string[] {
  // Tapping the option that is already chosen keeps it, so a single choice can be changed but not
  // cleared.
  if (isSingle(question)) return [tapped]
  // Flips the tapped id and leaves the others as they were. With options a, b, c, before [c] and a
  // tapped, a and c pass and b does not, so the result is [a, c].
  const chosen = (id: string) => before.includes(id) !== (id === tapped)
  return options.map(({ _id }) => _id).filter(chosen)
}

/** Answers a paper; once its questions are there, it is left by sending the answers. */
export default defineComponent(() => {
  const vek = useVek()
  vek.window.renews = 'never'
  const { thisIds: pId = '', names } = vek.params<PaperParams>()
  const chosen: Record<string, string[]> = reactive({})
  const { ConfirmPopup, initPoper } = useConfirmPopup()
  let sending = false
  let taken = false

  // The back key is taken over only when questions were found; with an empty paper there is
  // nothing to send, and it keeps its usual effect.
  const questions = useList<PaperQuestion>(vek, 'app/paper/queryQuestionBypaperId', { paperId: pId }, found => {
    if (found.length)
      vek.window.backKey = () => initPoper('提示', '返回将自动提交，请问是否确认提交？', () => send({ leaving: true }))
  })

  /** Whoever sends to get away is let go when the server takes nothing. */
  function send({ leaving = false } = {}): void {
    if (sending || taken) return
    sending = true
    // The list is there by now, since both ways to send appear only with questions. A question
    // without a choice adds no record: two options chosen in the first and none in the second give
    // two records.
    const records = questions.value!.flatMap(({ _id: qsId }) =>
      (chosen[qsId] ?? []).map((opId): PaperAnswer => ({ pId, qsId, opId })),
    )
    const done = () => {
      taken = true
      vek.closeMe()
    }
    submit(vek, 'app/questionRecord/insertRecord', { records: JSON.stringify(records) }, done, {
      bare: true,
      ended() {
        sending = false
        // This relies on done having run first when the sending succeeds; otherwise the question
        // would come up after a success, too.
        if (leaving && !taken) vek.confirm('可能没有提交成功，仍要离开吗？没有提交的选择不会保留。', vek.closeMe)
      },
    })
  }

  const optionOf = (question: PaperQuestion) => (option: PaperOption, at: number, all: PaperOption[]) => {
    const before = chosen[question._id] ?? []
    return (
      <AnswerOption
        key={option._id}
        class="mb-2"
        letter={letterOf(at + 1)}
        text={option.content}
        question={question._id}
        several={!isSingle(question)}
        chosen={before.includes(option._id)}
        onTap={() => {
          chosen[question._id] = choose(question, all, before, option._id)
        }}
      />
    )
  }
  const content = (all: PaperQuestion[]) => [
    all.map((question, at) => <QuestionBlock key={question._id} {...{ question, at }} option={optionOf(question)} />),
    <ConfirmPopup />,
  ]
  const foot = () => (
    <Button block type="primary" onClick={() => send()}>
      提交
    </Button>
  )
  return () => {
    const all = questions.value
    // An empty list shows a note and no button, while a list that has not come is reported to the
    // page as missing.
    const slots = all?.length
      ? { default: () => content(all), foot }
      : { default: () => <Empty description="暂无内容" /> }
    return <Page title={names} missing={!all} v-slots={slots} />
  }
})

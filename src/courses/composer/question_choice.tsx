/*
 * Lets the user pick a bank on the left and tick its questions, page by page, on the right. Banks
 * and pages are loaded through the composer, while ticks go into the draft by way of
 * tickQuestions, which also recounts each kind. The ticks thus outlive a change of page or bank,
 * and only the box in the table head belongs to this component.
 */
import { defineComponent, shallowRef, watch } from 'vue'
import { textOf } from '../../core/client/texts'
import { questionKinds } from '../exams/exam_record'
import type { Composer } from './composer'
import { Pager } from './pager'
import { isChosen, type QuestionRow, tickQuestions } from './paper_draft'

/** Single questions, chosen from one bank after the other. */
export const QuestionChoice = defineComponent(({ composer }: { composer: Composer }) => {
  const { draft, banks, questions, textPagerFun } = composer
  // Whether the head box was used on the page in view. It isn't worked out from the rows: ticking
  // each of them singly leaves it off.
  const whole = shallowRef(false)
  // A new answer brings other rows, which the head box has not ticked. The draft is left alone, so
  // questions chosen on earlier pages stay chosen.
  watch(
    () => questions.answer,
    () => {
      whole.value = false
    },
  )

  // The mark follows what was asked for and not what has arrived, so it can move to a bank before
  // its questions are shown. The empty text waits for an answer with no banks and is not shown
  // before one has come.
  const bankList = () => (
    <nav class="bank-list" aria-label="题库">
      <h3 class="table-head">题库名称</h3>
      {banks.answer?.map(({ _id, name }) => (
        <button
          key={_id}
          type="button"
          class="bank"
          aria-current={questions.asked?.bankId === _id}
          onClick={() => textPagerFun(_id, 1)}
        >
          {textOf(name)}
        </button>
      ))}
      {banks.answer?.length === 0 && <p class="nothing">暂无题库</p>}
    </nav>
  )

  // Serves a single row and the whole page alike. Rows that are already chosen are not added
  // twice, so ticking a page with 3 of its 10 questions chosen adds 7.
  const tick = (rows: QuestionRow[], event: Event) => {
    const { checked } = event.target as HTMLInputElement
    tickQuestions(draft, rows, checked)
    // With one row taken out, the page is no longer chosen as a whole. Ticking that row again does
    // not bring the head box back.
    if (!checked) whole.value = false
  }

  const row = (question: QuestionRow) => (
    <tr key={question._id}>
      <td>
        <label>
          <input
            type="checkbox"
            checked={isChosen(draft.questions, question)}
            onChange={event => tick([question], event)}
          />
          <span>{textOf(question.title)}</span>
        </label>
      </td>
      <td class="whitespace-nowrap text-muted">{questionKinds[question.type]?.name}</td>
    </tr>
  )

  return () => {
    // Before the first answer rows is undefined, which shows neither the empty text nor the pager.
    // Both need a real list, so page and pages are set wherever the pager uses them.
    const { rows, page, pages } = questions.answer ?? {}
    return (
      <div class="flex min-h-[520px]">
        {bankList()}
        <div class="flex min-w-0 flex-1 flex-col">
          <table class="choices">
            <thead>
              <tr class="text-left">
                <th class="table-head">
                  <label>
                    <input
                      type="checkbox"
                      checked={whole.value}
                      disabled={!rows?.length}
                      onChange={event => {
                        whole.value = (event.target as HTMLInputElement).checked
                        tick(rows ?? [], event)
                      }}
                    />
                    题目标题
                  </label>
                </th>
                <th class="table-head w-24">题型</th>
              </tr>
            </thead>
            <tbody>{rows?.map(row)}</tbody>
          </table>
          {rows?.length === 0 && <p class="nothing">暂无题目</p>}
          {!!rows?.length && (
            <Pager page={page!} pages={pages!} onPage={next => textPagerFun(questions.asked?.bankId, next)} />
          )}
        </div>
      </div>
    )
  }
})

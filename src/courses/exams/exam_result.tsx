/*
 * Shows the result of an attempt: score, pass mark, answer card and the ways onward. The result
 * either comes with the window's parameters or is fetched by the attempt's id, and both end up
 * behind `value`, so rendering does not tell them apart. The settings from `useExam` decide the
 * endpoints, the titles and whether a ranking or another try is offered.
 */
import { Button } from 'vant'
import { defineComponent } from 'vue'
import type { DataResult } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { leaveToOpener } from '../../core/kit/page/leave_to_opener'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { type ExamResult, minutesText, passed, type ReviewRecord } from './exam_record'
import { type ExamName, useExam } from './exams'
import { PassedMark } from './passed_mark'

/** The result itself, or the attempt that it is asked for with, whose id may stand in the address too. */
export interface ResultParams {
  /**
   * When present, no request for the result is made.
   */
  data?: ExamResult
  recordId?: string
  /** The paper's title. */
  userName?: string
}

export default defineComponent((props: { exam: ExamName }) => {
  const vek = useVek()
  const exam = useExam(vek, props.exam)
  const { data, userName, recordId: attempt } = vek.params<ResultParams>()
  const addressId = vek.getParam('id')
  // Each kind of exam brings the id in another way: the daily one in the address, a course as the
  // parameter `recordId`, an assigned paper inside the result. `||` also passes over an empty
  // string.
  const recordId = addressId || attempt || data?.recordId
  // The plain object imitates the shape of a ref. It need not be reactive, because the parameters
  // are read once in setup, and the choice between the two branches is made only then.
  const result = data ? { value: data } : useRecord<ExamResult>(vek, `${exam.api}findAnswerRecord`, { recordId })
  const leave = leaveToOpener(vek)

  // With an id in the address the review page can load the record by itself. Otherwise the record
  // is fetched here first and handed over as `data`. A `null` answer ends without an alert.
  function review(): void {
    if (addressId) vek.open(`ckda.html?id=${addressId}`)
    else
      vek.ajax<DataResult<ReviewRecord>>(`${exam.api}findhistory`, { recordId }, answer => {
        if (answer?.success) vek.open('ckda.html', { data: answer.data })
        else if (answer !== null) vek.alert('暂时不能查看答案')
      })
  }
  // The member's `ranking` travels on beside the list from the server. As in `review`, `null`
  // stays silent and any other failure raises an alert.
  function rank({ paperId, ranking }: ExamResult): void {
    vek.ajax<DataResult<unknown>>('app/appExam/rankings', { paperId }, answer => {
      if (answer?.success) vek.open('kspm.html', { data: answer.data, ranking })
      else if (answer !== null) vek.alert('暂时不能查看排名')
    })
  }

  const score = (shown: ExamResult) => {
    const { totalNum, ustime, qualificationScore } = shown
    // Reaching the pass mark is enough: 60 points against a mark of 60 pass. A missing mark counts
    // as 0, in line with the 0 shown below.
    const good = passed(shown)
    return (
      <section class="flex items-center justify-between gap-3 px-4 py-6">
        <div>
          <p class="text-muted">成绩</p>
          <p class="text-[52px] leading-tight font-semibold tabular-nums">{totalNum}</p>
          {textOf(ustime) && (
            <p class="mt-2 text-muted">
              答题用时：<span class="inline-block">{minutesText(ustime)}</span>
            </p>
          )}
          <p class="text-muted">通过分数：{qualificationScore ?? 0}分</p>
        </div>
        <div class="grid justify-items-center gap-1 font-medium">
          <PassedMark passed={good} moving />
          {exam.saysPassed && <span class={good ? 'text-good' : 'text-bad'}>{good ? '通过' : '未通过'}</span>}
        </div>
      </section>
    )
  }
  // `score` here is the total of the whole paper and hides the outer function of that name; the
  // member's own points are `totalNum`. A missing `list` gives an empty card.
  const sheet = ({ list, score }: ExamResult) => (
    <section class="border-t-8 border-ground p-4">
      <header class="mb-4 flex items-baseline justify-between">
        <h2 class="text-lg font-medium">答题卡</h2>
        <span class="text-muted">总分{score}分</span>
      </header>
      <ol class="grid grid-cols-[repeat(auto-fill,minmax(44px,1fr))] gap-3">
        {(list ?? []).map((mark, at) => {
          // Anything other than "T" counts as wrong, so a list that starts with "T" and "F" shows
          // 1 in the good colour and 2 in the bad one.
          const right = mark === 'T'
          return (
            <li
              key={at}
              class={['grid justify-items-center rounded-lg py-1 *:last:size-4', right ? 'text-good' : 'text-bad']}
              style={{ background: `color-mix(in srgb, currentColor 10%, transparent)` }}
              aria-label={`第${at + 1}题${right ? '正确' : '错误'}`}
            >
              {at + 1}
              <Icon name={right ? 'done' : 'close'} />
            </li>
          )
        })}
      </ol>
    </section>
  )
  // The row with the ranking appears only for an exam with a single attempt, the kind whose result
  // carries `ranking` and `peopleNum`.
  const content = (shown: ExamResult) => (
    <>
      {score(shown)}
      {exam.once && (
        <button
          type="button"
          class="flex h-13 w-full items-center justify-between border-t border-line px-4"
          onClick={() => rank(shown)}
        >
          <span>
            目前排名
            <span class="font-medium text-theme">
              {shown.ranking}/{shown.peopleNum}
            </span>
          </span>
          <Icon name="next" class="text-faint" />
        </button>
      )}
      {sheet(shown)}
    </>
  )
  // The button for going on with answering leaves to the opener and is dropped when the exam
  // allows one attempt.
  const foot = () => (
    <div class="flex gap-3 *:flex-1">
      {!exam.once && <Button onClick={leave}>继续答题</Button>}
      <Button type="primary" onClick={review}>
        查看答案
      </Button>
    </div>
  )
  // `value` is read inside the render function, so the page is drawn again when a fetched result
  // arrives. Until then no slots are passed.
  return () => {
    const { value } = result
    return (
      <Page
        title={exam.titles.result ?? userName}
        missing={!value}
        v-slots={value && { default: () => content(value), foot }}
      />
    )
  }
})

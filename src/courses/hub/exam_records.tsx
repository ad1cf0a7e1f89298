/*
 * Tells the member in a small banner how the exams went so far. It asks for its record itself and
 * draws nothing until a successful answer is there.
 */
import { defineComponent } from 'vue'
import { type DataResult, recordOf } from '../../core/client/records'
import { cutText } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { useAnswer } from '../../core/kit/page/record'
import type { AssignedRecords } from '../exams/assigned_record'

/** The member's best result and the weakest one. */
export const ExamRecordsBanner = defineComponent(() => {
  const vek = useVek()
  // Before the first exam there is no record.
  const read = (answer: unknown): AssignedRecords | undefined =>
    (answer as DataResult<unknown>).success ? (recordOf<AssignedRecords>(answer) ?? {}) : undefined
  const records = useAnswer(vek, 'app/appExam/firstandLast', {}, read, undefined, { nowait: true })

  // A missing result draws nothing, so `first` may be absent while `last` is shown.
  const line = (exam: AssignedRecords['last'], praise = '') =>
    exam && (
      <p>
        恭喜您在《{cutText(exam.examPaper?.title, 7)}》中取得{exam.score}分{praise}
      </p>
    )
  return () => {
    const { first, last } = records.value ?? {}
    // No value means no successful answer, so the banner stays away. An empty object means success
    // without a record, and that gets the line "暂无答题记录。".
    if (!records.value) return null
    return (
      <div class="px-4 py-3">
        <div class="rounded-lg bg-theme-soft px-4 py-3 text-sm leading-relaxed text-theme">
          {last ? [line(last, '的优异成绩'), line(first)] : '暂无答题记录。'}
        </div>
      </div>
    )
  }
})

import { defineComponent, shallowRef } from 'vue'
import type { DataResult } from '../../core/client/records'
import { cutText } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import type { ExamRecords } from './hub_record'

/** The member's best result and the weakest one. */
export const ExamRecordsBanner = defineComponent(() => {
  const vek = useVek()
  const records = shallowRef<ExamRecords>()
  const take = (answer: DataResult<ExamRecords> | null) => {
    if (answer?.success) records.value = answer.data || {}
  }
  vek.ajax('app/appExam/firstandLast', {}, take, { nowait: true })

  const line = (exam: ExamRecords['last'], praise = '') =>
    exam && (
      <p>
        恭喜您在《{cutText(exam.examPaper?.title, 7)}》中取得{exam.score}分{praise}
      </p>
    )
  return () => {
    const { first, last } = records.value ?? {}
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

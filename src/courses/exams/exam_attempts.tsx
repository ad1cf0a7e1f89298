/*
 * Shows the member's earlier attempts for the exam named by the `exam` prop. The entry in `lists`
 * supplies the endpoint, the request fields and the extras. The answer goes through
 * `readAttempts`, and the render function turns it into a card, or into an empty notice when there
 * are no rows.
 */
import { Button, Empty } from 'vant'
import { defineComponent } from 'vue'
import type { Fields } from '../../core/client/request_client'
import { useVek, type Vek } from '../../core/client/vek'
import { momentText } from '../../core/kit/forms/moment_sheet'
import { Page } from '../../core/kit/page/page'
import { useAnswer } from '../../core/kit/page/record'
import { AttemptCard, type Attempts, readAttempts } from './attempts'
import { useExam } from './exams'

interface AttemptList {
  endpoint: string
  fields: (vek: Vek) => Fields
  /** How many are shown; all when left out. */
  most?: number
  /** Leads on to other days. */
  history?: true
}

const lists = {
  course: { endpoint: 'app/courseExam/findByCourseId', fields: vek => ({ courseId: vek.param('courseId') }) },
  daily: {
    endpoint: 'wx/diurExReGeneral/findByDate',
    // Evaluated once, during setup, so the date stays the same for as long as the screen is open.
    fields: () => ({ date: momentText(undefined, 'day') }),
    most: 3,
    history: true,
  },
} satisfies Record<string, AttemptList>

/** The attempts of a member at a course's exam, or at that of today. */
export default defineComponent((props: { exam: keyof typeof lists }) => {
  const vek = useVek()
  useExam(vek, props.exam)
  const { endpoint, fields, most, history }: AttemptList = lists[props.exam]
  const attempts = useAnswer(vek, endpoint, fields(vek), readAttempts)

  // `slice(0, undefined)` keeps the whole array, so a list without `most` is shown in full, while
  // five daily attempts with `most` 3 come down to the first three.
  const content = ({ entity, data }: Attempts) =>
    data.length ? (
      <AttemptCard attempts={{ entity, data: data.slice(0, most) }} />
    ) : (
      <Empty description="暂无答题记录" />
    )
  const foot = () => (
    <Button class="w-full" type="primary" onClick={() => vek.open('historyList.html')}>
      查看历史
    </Button>
  )
  return () => {
    const { value } = attempts
    // Spreading `undefined` adds no key, so a course has no `foot` slot at all rather than an
    // empty one.
    const slots = { default: () => value && content(value), ...(history && { foot }) }
    return <Page title="答题记录" missing={!value} v-slots={slots} />
  }
})

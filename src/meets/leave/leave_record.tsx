import { type LabelRow, LabelRows } from '../../core/kit/display/label_rows'
import type { StateLook } from '../../core/kit/display/state_badge'
import { attendanceStates, type LeaveEntry } from '../meeting_record'

/** How lists mark a request, by the state of whoever asked. */
export const leaveStates: Record<number, StateLook> = {
  4: { text: '通过', color: '#ffffff', background: '#f37d51' },
  6: { ...attendanceStates[6], text: '待审批' },
  7: { text: '驳回', color: '#666666', background: '#f3f3f3' },
}

interface Props {
  heading: string
  /** The request or the review; its time stands beside the heading. */
  entry?: LeaveEntry
  rows: LabelRow[]
  /** Drawn in the colour of a refusal. */
  refused?: boolean
}

/** A request or its review, as it was written. */
export function LeaveFacts({ heading, entry, rows, refused }: Props) {
  return (
    <section class={['mb-3 bg-white', refused && 'text-bad [&_dt]:text-bad']}>
      <header class="flex flex-wrap items-baseline justify-between gap-x-3 px-4 pt-4 pb-1">
        <h2 class="font-medium">{heading}</h2>
        <time class="text-sm text-muted">{entry?.formatCreateTime}</time>
      </header>
      <LabelRows rows={rows} />
    </section>
  )
}

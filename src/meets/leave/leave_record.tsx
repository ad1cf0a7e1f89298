import { type LabelRow, LabelRows } from '../../core/kit/display/label_rows'
import type { StateLook } from '../../core/kit/display/state_badge'
import { type AttendanceRecord, attendanceStates, type LeaveEntry } from '../meeting_record'

/** How lists mark a request, by the state of whoever asked. */
export const leaveStates: Record<number, StateLook> = {
  4: { text: '通过', color: '#ffffff', background: '#f37d51' },
  6: { ...attendanceStates[6], text: '待审批' },
  7: { text: '驳回', color: '#666666', background: '#f3f3f3' },
}

const conclusions: Record<string, string> = { 4: '【批准请假】', 7: '【驳回】' }

/** Whoever has not asked yet can; people are also put on leave without having asked. */
export const hasLeave = ({ leave, state }: AttendanceRecord) => !!leave?.length || !!conclusions[state]

interface Props {
  heading: string
  /** The request or the review; its time stands beside the heading. */
  entry?: LeaveEntry
  rows: LabelRow[]
  /** Drawn in the colour of a refusal. */
  refused?: boolean
}

function Facts({ heading, entry, rows, refused }: Props) {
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

interface RequestProps {
  of: AttendanceRecord
  withTitle?: boolean
  /** Says that nobody has decided yet. */
  waits?: boolean
}

/** What somebody asked for, as it was written. */
export function LeaveRequest({ of: { leave, state, conference, ...person }, withTitle, waits }: RequestProps) {
  const [request = { title: conference.title, content: '', ...person }, review] = leave ?? []
  return (
    <Facts
      heading="提交请假信息:"
      entry={leave?.[0]}
      refused={!!review && conclusions[state] === conclusions[7]}
      rows={[
        ...(withTitle ? [['标题:', request.title] as const] : []),
        ['申请人:', request.userName],
        ['所属支部：', request.bumenName],
        ['请假事由：', request.content],
        ...(waits ? [['审核结论：', '【待审核】'] as const] : []),
      ]}
    />
  )
}

/** A request and what has become of it. */
export function LeaveOutcome({ of: record }: { of: AttendanceRecord }) {
  const [, review] = record.leave ?? []
  const conclusion = conclusions[record.state]
  const decided = !!review || !!conclusion
  return (
    <>
      <LeaveRequest of={record} withTitle waits={!decided} />
      {decided && (
        <Facts
          heading="审核请假信息:"
          entry={review}
          rows={[['审核意见', review?.content || '无'], ...(conclusion ? [['审核结论：', conclusion] as const] : [])]}
        />
      )}
    </>
  )
}

/*
 * Sorts the people of a meeting into lists of names by their attendance state and shows each list
 * with its head count. `groups` lays out the sections, `names` picks the people for one list and
 * `nameList` draws it. Everything is derived anew from the props, and the reminder is left to the
 * parent.
 */
import { Button } from 'vant'
import { contains } from '../../core/client/records'
import type { AttendanceRecord, MeetingRecord } from '../meeting_record'

interface NameList {
  label: string
  /** States of the people listed; everyone invited when left out. */
  states?: number[]
}

/**
 * The lists overlap, so their counts do not add up to the number invited: someone in state 4 has
 * read the notice and is also listed twice as on leave.
 */
const groups: { title: string; reminds?: boolean; lists: NameList[] }[] = [
  {
    title: '会议通知',
    reminds: true,
    lists: [
      { label: '已阅人员列表', states: [1, 2, 3, 4, 5, 6, 7] },
      { label: '未阅人员列表', states: [0] },
    ],
  },
  {
    title: '请假管理',
    lists: [
      { label: '请假人员列表', states: [4] },
      { label: '待审批人员列表', states: [6] },
    ],
  },
  {
    title: '签到',
    lists: [
      { label: '应到人员列表' },
      { label: '实到人员列表', states: [2, 3] },
      { label: '请假人员列表', states: [4] },
      { label: '缺勤人员列表', states: [5] },
    ],
  },
]

interface Props {
  meeting?: MeetingRecord
  people: AttendanceRecord[]
  onRemind: () => void
}

/** Who has read of a meeting, who is on leave and who came. */
export function ManagementTab({ meeting, people, onRemind }: Props) {
  // Without states the names come from the meeting's own list of invited people, not from
  // `people`.
  const names = (states?: number[]) =>
    states
      ? people.filter(({ state }) => contains(states, state)).map(({ userName }) => userName)
      : (meeting?.toConferUser ?? []).map(({ name }) => name)
  // An empty list proves nothing, so the reminder stays on offer until people have arrived. With
  // states 1, 2 and 0 one person is unread and it stays; once that 0 becomes 1 it goes.
  const allHaveRead = people.length > 0 && !names([0]).length

  const nameList = ({ label, states }: NameList) => {
    const listed = names(states)
    return (
      <div key={label} class="border-t border-line px-4 py-3">
        <h3 class="text-muted">
          {label}
          {listed.length ? `（${listed.length}人）` : '(0人)'}
        </h3>
        <p class={['pt-1 break-keep wrap-anywhere', !listed.length && 'text-faint']}>{listed.join('、') || '无'}</p>
      </div>
    )
  }
  return (
    <div class="grid min-h-full content-start gap-3 bg-ground py-3">
      {groups.map(({ title, reminds, lists }) => (
        <section key={title} class="bg-white">
          <header class="flex h-13 items-center justify-between px-4">
            <h2 class="font-medium">{title}</h2>
            {reminds && !allHaveRead && (
              <Button size="small" type="primary" plain class="h-9!" onClick={onRemind}>
                再次提醒
              </Button>
            )}
          </header>
          {lists.map(nameList)}
        </section>
      ))}
    </div>
  )
}

import { PullRefresh } from 'vant'
import type { Vek } from '../../core/client/vek'
import { PersonRow } from '../../core/kit/display/person_row'
import { Badge, pending } from '../../core/kit/display/state_badge'
import { usePages } from '../../core/kit/lists/pages'
import { Nothing } from '../../core/kit/page/section'
import { type AttendanceRecord, type MeetingParams, type MeetingRecord, revisedMeetings } from '../meeting_record'
import { MeetingRow } from '../meeting_row'

interface Todo {
  title: string
  endpoint: string
  type: string
  /** Only for those who launch meetings. */
  organiser?: true
  /** What a row waits for. */
  label: string
  empty: string
  screen: string
  param: keyof MeetingParams
}

/**
 * Filter key for endpoints whose items hold their meeting under `conference`. The upload reminders
 * are meetings themselves and filter on their own `type` instead.
 */
const byMeeting = 'in:conference.type|array-integer'

const todos: Todo[] = [
  {
    title: '请假审批',
    endpoint: 'detail/findAllleave',
    type: byMeeting,
    organiser: true,
    label: '待审批',
    empty: '暂无请假审批',
    screen: 'leavedetail.html',
    param: 'detailId',
  },
  {
    title: '会议记录上传',
    endpoint: 'findUpRemin',
    type: 'in:type|array-integer',
    organiser: true,
    label: '待上传',
    empty: '暂无记录上传',
    screen: 'meetingdetails.html',
    param: 'detaillsId',
  },
  {
    title: '会议签到',
    endpoint: 'detail/findAllSignIn',
    type: byMeeting,
    label: '待签到',
    empty: '暂无会议签到',
    screen: 'myjoinmeetingdetails.html',
    param: 'detailId',
  },
]

type Item = AttendanceRecord | MeetingRecord

/** What waits for the user in the meetings of one family; nothing is asked before `load`. */
export function useTodos(vek: Vek, family: unknown) {
  const lists = todos.map(todo => {
    // A stored type is family × 100 + mode, so family 1 asks for "101": mode 1 only, which leaves
    // out meetings recorded afterwards.
    const asked = () => ({ [todo.type]: `${family}01` })
    return { ...todo, rows: usePages<Item>(vek, revisedMeetings + todo.endpoint, asked, { once: true, later: true }) }
  })
  return {
    lists,
    load(organiser: boolean) {
      // The flag of the to-do is renamed `others`; a list that has it is skipped for users who are
      // not organisers.
      for (const { rows, organiser: others } of lists) if (organiser || !others) rows.load()
    },
    dated: String(family) !== '4',
  }
}

interface Props {
  list: ReturnType<typeof useTodos>
  organiser: boolean
  /** Where the meetings bring no to-dos, nothing has been asked. */
  asked: boolean
  onOpen: (screen: string, params: MeetingParams) => void
}

export function MeetingTodos({ list: { lists, load, dated }, organiser, asked, onOpen }: Props) {
  // Must stay the same condition as in `load`, or a section would appear whose list was never
  // requested.
  const mine = lists.filter(todo => organiser || !todo.organiser)
  const row = (todo: Todo, item: Item) => {
    // The id is that of the item: an attendance record for leave and sign-in, the meeting for an
    // upload, which gives `{ detaillsId: item._id }`.
    const onTap = () => onOpen(todo.screen, { [todo.param]: item._id })
    // Leave requests are told by endpoint, because sign-in items have the same shape. Their row
    // names the person, with the department of the first leave entry if there is one.
    if (todo.endpoint === 'detail/findAllleave') {
      const { userName, avatar, leave } = item as AttendanceRecord
      return (
        <div key={item._id} class="rounded-xl bg-white">
          <PersonRow person={{ name: userName, avatar }} line={leave?.[0]?.bumenName} onTap={onTap}>
            <Badge look={pending(todo.label)} />
          </PersonRow>
        </div>
      )
    }
    return (
      <MeetingRow key={item._id} meeting={'conference' in item ? item.conference : item} dated={dated} onTap={onTap}>
        <Badge look={pending(todo.label)} />
      </MeetingRow>
    )
  }
  // The spinner stands for all visible lists together, and for a first load as well as a pull. An
  // empty list shows its own text once it is ready or when nothing was asked; a failed first load
  // shows the retry hint.
  return (
    <PullRefresh
      modelValue={mine.some(({ rows }) => rows.refreshing || (rows.loading && !rows.ready))}
      disabled={!asked}
      class="paged-list bg-ground"
      onUpdate:modelValue={pulled => {
        for (const { rows } of mine) rows.refreshing = pulled
      }}
      onRefresh={() => load(organiser)}
    >
      {mine.map(({ rows, ...todo }) => (
        <section key={todo.title} class="grid gap-3 p-3">
          <h2 class="px-1 font-medium">{todo.title}</h2>
          {rows.items.map(item => row(todo, item))}
          {(rows.ready || !asked) && !rows.items.length && <Nothing text={todo.empty} />}
          {rows.failed && !rows.ready && <Nothing text="没有加载成功，下拉重试" />}
        </section>
      ))}
    </PullRefresh>
  )
}

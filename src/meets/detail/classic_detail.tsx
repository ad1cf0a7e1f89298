/*
 * Shows one classic meeting in tabs, in one of two roles that is settled once at setup. The
 * organiser's screen loads the meeting itself and adds tabs for leave requests and attendance; a
 * member's loads the member's own attendance record, which carries the meeting inside it.
 * `meeting()` hides this difference, so the tabs are built the same way for both. The buttons at
 * the foot follow from the meeting's state and, for a member, from the own state too.
 */
import { Button } from 'vant'
import { defineComponent } from 'vue'
import type { Fields } from '../../core/client/request_client'
import { timeRange } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { LabelRows } from '../../core/kit/display/label_rows'
import { RichText } from '../../core/kit/display/rich_text'
import { finish, submit } from '../../core/kit/forms/submission'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { Section } from '../../core/kit/page/section'
import { TabPages } from '../../core/kit/page/tab_pages'
import { useSignTicket } from '../../core/kit/tickets/sign_ticket'
import { LeaveApproval } from '../leave/leave_approval'
import {
  type AttendanceRecord,
  classicMeetings,
  conferenceStates,
  isOrganiser,
  type MeetingParams,
  type MeetingRecord,
} from '../meeting_record'
import { leaveButton, organiserRights, signInButton } from './attendance_buttons'
import { ManagementTab } from './management_tab'
import { MaterialsTab } from './materials_tab'

const counts: [label: string, field: 'userCount' | 'isSin' | 'isNduty' | 'isLeave'][] = [
  ['应到人数：', 'userCount'],
  ['实到人数：', 'isSin'],
  ['缺席人数：', 'isNduty'],
  ['请假人数：', 'isLeave'],
]

/** One classic meeting, for its organiser or for a member who was invited. */
export default defineComponent(() => {
  const vek = useVek()
  // `category` is what remains of the parameters without the two ids; `change` passes part of it
  // on.
  const { detaillsId: conferId, userId, ...category } = vek.params<MeetingParams>()
  const organises = isOrganiser(vek, userId)
  // Converted first, since a parameter may be text. A recorded meeting keeps its change button in
  // states where others lose it.
  const recorded = Number(category.modelType) === 2
  // Exactly one of `led` and `joined` exists, so only the request that fits the role is made.
  const led = organises ? useRecord<MeetingRecord>(vek, `${classicMeetings}findById`, { conferId }) : undefined
  /** The member's own part. */
  const joined = organises
    ? undefined
    : useRecord<AttendanceRecord>(vek, `${classicMeetings}detail/findById`, { conferenceId: conferId })
  // A function and not a value, because both records are still empty during setup; each call reads
  // what has arrived by then.
  const meeting = () => led?.value ?? joined?.value?.conference
  // A member's tabs use neither of the lists made here, hence `later` for that role.
  const invited = (fields: Fields) =>
    usePages<AttendanceRecord>(
      vek,
      `${classicMeetings}detail/queryByConfer`,
      () => ({ 'conference._id': conferId, ...fields }),
      { later: !organises },
    )
  // Leave that was granted (4), refused (7) or still waits for an answer (6).
  const requests = invited({ 'in:state|array-integer': '4,7,6' })
  // The management tab sorts and counts the people itself, so it needs them on one page; a smaller
  // size would shorten its lists and falsify its counts.
  const people = invited({ size: 100000, 'in:state|array-integer': '' })

  const { SignTicket, showTicket, leaveTicket } = useSignTicket(vek, {
    kind: 'classicMeeting',
    id: conferId,
    // Read when asked for, as the title is not there yet when the ticket is set up.
    title: () => meeting()?.title ?? '',
    onUsed: () => vek.window.refresh(),
    // The ticket goes first, then the screen is refreshed, since the buttons depend on the
    // meeting's state.
    onEnd() {
      leaveTicket()
      vek.window.refresh()
    },
  })

  const open = (page: string, params: MeetingParams) => vek.open(`${page}.html`, { ...params })
  const change = () => {
    const { type, classifystate, classifystateText, modelType, actCode } = category
    open('changemsg', { meetid: conferId, type, classifystate, classifystateText, modelType, actCode })
  }
  const remove = () => submit(vek, `${classicMeetings}delById`, { conferId }, finish('删除成功'))
  const remind = () => submit(vek, `${classicMeetings}sedNotice`, { conferId }, () => vek.toast('提醒成功'))
  const scan = () => open('erweimatool', { detailId: conferId, conferId, title: meeting()?.title })
  const askForLeave = () => open('myleave', { detailsid: conferId })
  // This is the id of the attendance record, not of the meeting.
  const review = ({ _id }: AttendanceRecord) => open('approvaldetail', { mymeetid: _id })

  const button = (text: string, enabled: boolean, action: () => void, type?: 'primary' | 'danger') => (
    <Button block type={type} disabled={!enabled} onClick={action}>
      {text}
    </Button>
  )
  const managing = (state: number) => {
    // In state -1 deleting is all that is offered. Otherwise both buttons stay visible and are
    // merely disabled: state 0 allows the change but no ticket, state 1 the reverse unless the
    // meeting was recorded.
    if (state === -1) return button('删除', true, remove, 'danger')
    const may = organiserRights(state, recorded)
    return [button('变更', may.change, change), button('签到二维码', may.ticket, showTicket, 'primary')]
  }
  const joining = (state: number) => {
    // Returning nothing also leaves out the bar at the foot.
    if (state === -1) return
    // A missing own state becomes NaN, which matches no table entry, so both buttons keep their
    // default texts. With meeting state 2 and own state 3 the sign-in reads 迟到 and leave reads 请假,
    // both disabled.
    const own = Number(joined?.value?.state)
    const leave = leaveButton(state, own)
    const signIn = signInButton(state, own)
    return [button(leave.text, leave.enabled, askForLeave), button(signIn.text, signIn.enabled, scan, 'primary')]
  }

  const facts = (meeting: MeetingRecord) => {
    const buttons = (organises ? managing : joining)(Number(meeting.state))
    const names = meeting.toConferUser?.map(({ name }) => name).join('、')
    return (
      <div class="flex min-h-full flex-col">
        <h2 class="px-4 pt-4 pb-1 text-lg leading-snug font-medium wrap-anywhere">{meeting.title}</h2>
        <LabelRows
          rows={[
            ['时间：', timeRange(meeting.formatAttendtime, meeting.formatEndTime)],
            ['组织部门：', meeting.forbumname],
            ['主持人：', meeting.hostName || '无'],
            ['纪要人：', meeting.summaryName || '无'],
            ['会议类别：', meeting.meetTypeName],
            ['地点：', meeting.address],
            ['会议状态：', conferenceStates[Number(meeting.state)]?.text],
          ]}
        />
        <p class="grid grid-cols-2 gap-y-1 px-4 py-3 text-muted">
          {counts.map(([label, field]) => (
            <span key={field}>
              {label}
              <b class="font-medium text-ink">{meeting[field] ?? 0}</b>
            </span>
          ))}
        </p>
        <Section title="会议要求">
          <RichText markup={meeting.des || '无'} />
        </Section>
        <Section title="会议内容">
          <RichText markup={meeting.content || '无'} />
        </Section>
        <Section title="参会人员">参加人员列表：{names || '无'}</Section>
        {buttons && <div class="page-foot sticky bottom-0 mt-auto flex gap-3">{buttons}</div>}
      </div>
    )
  }

  const tabs = (meeting: MeetingRecord) => [
    { title: '会议详情', content: () => facts(meeting) },
    { title: '会议材料', content: () => <MaterialsTab meeting={meeting} /> },
    ...(organises
      ? [
          { title: '请假审批', content: () => <LeaveApproval requests={requests} onOpen={review} /> },
          {
            title: '会议管理',
            // `meeting` supplies everyone invited, `people` the state of each.
            content: () => <ManagementTab meeting={meeting} people={people.items} onRemind={remind} />,
          },
        ]
      : []),
  ]
  return () => {
    // Until the record is there no tab is built, so `facts` and the button functions can rely on a
    // meeting. The ticket stands outside that condition.
    const shown = meeting()
    return (
      <Page title="会议详情" fixed missing={!shown}>
        {shown && <TabPages pages={tabs(shown)} />}
        <SignTicket />
      </Page>
    )
  }
})

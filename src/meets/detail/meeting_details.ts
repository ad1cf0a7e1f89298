import { type DataResult, recordOf } from '../../core/client/records'
import { timeRange } from '../../core/client/texts'
import {
  type Act,
  type Block,
  type DetailButton,
  type DetailKind,
  type DetailPage,
  to,
} from '../../core/kit/details/detail_kind'
import { detailScreen } from '../../core/kit/details/detail_screen'
import type { StateLook } from '../../core/kit/display/state_badge'
import { finish, submit } from '../../core/kit/forms/submission'
import {
  type AttendanceRecord,
  conferenceStates,
  isRecord,
  type MeetingParams,
  type MeetingRecord,
  revisedMeetings,
} from '../meeting_record'

/** What a meeting is about, when and where; the badge tells its state. */
const facts = (meeting: MeetingRecord, state?: number | string): Block[] => [
  { heading: meeting.title, badge: conferenceStates[Number(state)] },
  {
    facts: [
      ['flag', meeting.forbumname],
      ['home', [meeting.meetTypeName, meeting.address].filter(Boolean).join('　')],
      ['clock', timeRange(meeting.formatAttendtime, meeting.formatEndTime)],
    ],
  },
  { title: '会议内容', text: meeting.content, none: '暂无' },
  { title: '图片', pictures: meeting.imageUrls, previews: meeting.imagePreviewUrls, none: '暂无' },
  { title: '会议材料', names: meeting.fileNames, hint: '请到PC端查看', none: '暂无' },
]

/** Who was invited, in figures; each entry opens its list. */
function people({ _id: meetid, ...meeting }: MeetingRecord, organises: boolean): Block[] {
  const { userCount = 0, noReader = 0, isSin, isLeave, istoLeave, isNduty } = meeting
  const leave: Block = {
    title: '请假管理',
    counts: [
      ['请假', isLeave],
      ['待审批', istoLeave],
    ],
    open: to('manageleave.html', { meetid } satisfies MeetingParams),
  }
  return [
    {
      title: '会议通知',
      counts: [
        ['已阅', userCount - noReader],
        ['未阅', noReader],
      ],
      open: to('informdetails.html', { meetid, launchuser: meeting.userId } satisfies MeetingParams),
    },
    ...(organises ? [leave] : []),
    {
      title: '会议签到',
      counts: [
        ['应到', userCount],
        ['实到', isSin],
        ['请假', isLeave],
        ['缺勤', isNduty],
      ],
      open: to('registration.html', { meetid } satisfies MeetingParams),
    },
  ]
}

interface Uploads {
  /** They are offered while there is nothing yet. */
  photos: Act
  minutes: Act
  /** Names of the attachments; those of the record when left out. */
  files?: string[]
  noFiles: string
}

/** What is left of a meeting once it is over: photos, minutes and attachments. Without uploads it can only be read. */
export function recordBlocks(meeting: MeetingRecord, uploads?: Uploads): Block[] {
  const { conferImagesUrls, conferImagesPreviewUrls, minCont, minutisgeUrls, minutisgePreviewUrls } = meeting
  const wanted = (text: string, act?: Act): Pick<Block, 'add' | 'none'> =>
    act ? { add: { text, act } } : { none: '暂无' }
  return [
    {
      title: '现场图片',
      note: uploads && '图片最多支持9张',
      pictures: conferImagesUrls,
      previews: conferImagesPreviewUrls,
      ...wanted('拍照上传', uploads?.photos),
    },
    {
      title: '会议记录',
      text: minCont,
      ...(!minutisgeUrls?.length && wanted('点击上传', uploads?.minutes)),
    },
    { pictures: minutisgeUrls, previews: minutisgePreviewUrls },
    {
      title: '会议附件',
      names: uploads?.files ?? meeting.minfileNames,
      hint: '请到PC端查看',
      none: uploads?.noFiles ?? '暂无',
    },
  ]
}

const pages = (meeting: MeetingRecord, state: number | string | undefined, uploads?: Uploads): DetailPage[] => [
  { title: '会议详情', blocks: facts(meeting, state) },
  { title: '参会人员', blocks: people(meeting, !!uploads) },
  { title: '会议记录', blocks: recordBlocks(meeting, uploads) },
]

/** Photos and minutes are written on screens of their own. */
export const uploadsFor = (meetingId: string, files: Pick<Uploads, 'files' | 'noFiles'>): Uploads => ({
  photos: to('upmeetingimg.html', { upmeetid: meetingId } satisfies MeetingParams),
  minutes: to('upmeetingrecord.html', { upmeetid: meetingId } satisfies MeetingParams),
  ...files,
})

/** What the organiser can do: a button that is left out does not show, one that is false does nothing. */
interface OrganiserButtons {
  change?: boolean
  ticket?: boolean
  remove?: true
}

const open: OrganiserButtons = { change: false, ticket: true }
const byState: Record<number, OrganiserButtons> = {
  [-1]: { remove: true },
  0: { change: true, ticket: false },
  1: open,
  2: open,
}

export function organiserButtons(meeting: Pick<MeetingRecord, 'type' | 'state'>): OrganiserButtons {
  return isRecord(meeting) ? {} : (byState[Number(meeting.state)] ?? { change: false, ticket: false })
}

/** With a colour it only tells what has become of the sign-in; without one it signs in. */
interface SignButton extends Partial<StateLook> {
  text: string
  /** It works only from half an hour before the start. */
  gated?: true
}

const signIn: SignButton = { text: '会议签到' }
const signed: SignButton = { text: '已签到', color: '#ffffff', background: '#e43a15' }
const over: SignButton = conferenceStates[3]
const ended = { 5: { ...over, text: '缺勤' }, other: over }

/** By the meeting's state, then by the member's own. */
const signButtons: Record<number, { [own: number]: SignButton; other: SignButton }> = {
  0: { other: { ...signIn, gated: true } },
  1: { 2: signed, other: signIn },
  2: { 2: signed, 3: { ...over, text: '迟到' }, 4: { ...over, text: '已请假' }, other: signIn },
  3: ended,
  4: ended,
  5: ended,
}

/** What a member can do, and what has become of the sign-in. */
export function memberButtons({ conference, state }: Pick<AttendanceRecord, 'state' | 'conference'>): {
  leave: boolean
  sign?: SignButton
} {
  if (isRecord(conference)) return { leave: false, sign: over }
  const meeting = Number(conference.state)
  const own = signButtons[meeting]
  return { leave: meeting === 0 || meeting === 1, sign: own?.[Number(state)] ?? own?.other }
}

const halfHour = 30 * 60_000

/** One meeting for whoever runs it. */
const organised: DetailKind<MeetingRecord, { meeting: DataResult<MeetingRecord> }> = {
  title: '会议详情',
  param: 'detaillsId',
  reads: conferId => ({ meeting: [`${revisedMeetings}findById`, { conferId }] }),
  record: ({ meeting }) => recordOf<MeetingRecord>(meeting),
  // Members come here too, from their notices.
  role: 'Orglife',
  pages: (meeting, { id, organises }) =>
    pages(
      meeting,
      isRecord(meeting) ? undefined : meeting.state,
      organises ? uploadsFor(id, { noFiles: '（请在PC端编辑提交）' }) : undefined,
    ),
  buttons(meeting, { id, organises }): (DetailButton | false)[] {
    if (!organises) return []
    const { change, ticket, remove } = organiserButtons(meeting)
    if (remove) {
      const act: Act = vek => submit(vek, `${revisedMeetings}delById`, { conferId: id }, finish('删除成功'))
      return [{ text: '删除', main: true, act }]
    }
    return [
      change !== undefined && { text: '变更', act: change && to('changemsg.html', { meetid: id }) },
      ticket !== undefined && { text: '签到二维码', main: true, act: ticket && 'ticket' },
    ]
  },
  signIn: 'meeting',
}

/** One meeting for a member who was invited, with the way to sign in or to ask for leave. */
const joined: DetailKind<AttendanceRecord, { mine: DataResult<AttendanceRecord> }> = {
  title: '会议详情',
  param: 'detailId',
  reads: detailId => ({ mine: [`${revisedMeetings}detail/findById`, { detailId }] }),
  record: ({ mine }) => recordOf<AttendanceRecord>(mine),
  pages: ({ conference }) => pages(conference, isRecord(conference) ? 3 : conference.state),
  buttons(mine, looking): (DetailButton | false | undefined)[] {
    const { leave, sign } = memberButtons(mine)
    const { _id: conferId, title, attendtime } = mine.conference
    const scan = to('erweimatool.html', { detailId: looking.id, conferId, title } satisfies MeetingParams)
    const told = sign?.color
    const open = !told && (!sign?.gated || looking.now >= Number(attendtime) - halfHour)
    return [
      leave && { text: '请假申请', act: to('askforleave.html', { detailsid: looking.id } satisfies MeetingParams) },
      sign && { text: sign.text, main: !told, look: told ? sign : undefined, act: open && scan },
    ]
  },
}

export default detailScreen({ organised, joined })

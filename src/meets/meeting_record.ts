import type { Vek } from '../core/client/vek'
import type { StateLook } from '../core/kit/display/state_badge'
import type { Chosen } from '../organization/organization_record'

/** One meeting, as both families of endpoints answer it. Lists of one group run parallel. */
export interface MeetingRecord {
  _id: string
  title: string
  /** Classic: the organisation system; revised: family × 100 + mode. */
  type: number | string
  /** Classic: 1 launched beforehand, 2 recorded afterwards. */
  modelType?: number | string
  meetType: string
  meetTypeName: string
  state: number | string
  /** Who launched it. */
  userId: string
  formatAttendtime: string
  formatEndTime: string
  /** The start in ms. */
  attendtime?: number | string
  address: string
  forBumenId: string
  forbumname: string
  hostId?: string
  hostName?: string
  summaryId?: string
  summaryName?: string
  toConferUser?: (Chosen & { bumenName?: string })[]
  forBumenUserIdsMap?: unknown[]
  userCount?: number
  isSin?: number
  isNduty?: number
  isLeave?: number
  istoLeave?: number
  noReader?: number
  content: string
  realContent?: string
  des?: string
  images?: string[]
  imageUrls?: string[]
  imagePreviewUrls?: string[]
  fileIds?: string[]
  fileNames?: string[]
  fileUrls?: string[]
  conferImages?: string[]
  conferImagesUrls?: string[]
  conferImagesPreviewUrls?: string[]
  minCont?: string
  minImges?: string[]
  minutisgeUrls?: string[]
  minutisgePreviewUrls?: string[]
  minfileid?: string[]
  minfileNames?: string[]
  minFileUrls?: string[]
  correlationIdList?: string
  toUserIdList?: string[]
  toUserMapList?: { userName: string }[]
  leaveUserIdList?: string[]
  leaveUserMapList?: { userName: string }[]
  noUserIdList?: string[]
  noUserMapList?: { userName: string }[]
}

/**
 * What the screens of meetings are opened with, also by messages, search and codes. A meeting goes by another name
 * nearly everywhere.
 */
export interface MeetingParams {
  /** A meeting: for its detail, for what is done with it, for its photos and minutes, and for a classic form. */
  detaillsId?: string
  meetid?: string
  upmeetid?: string
  editorid?: string
  conferId?: string
  /** What one member does about a meeting; the classic review has a name of its own. */
  detailId?: string
  mymeetid?: string
  /** Where leave is asked for: classic a meeting, revised a member's part in it. Materials are chosen for a meeting. */
  detailsid?: string
  /** Who launched it; the readers of its notice have another name for that. */
  userId?: string
  launchuser?: string
  /** Classic: the organisation system; revised: the family. */
  type?: number | string
  modelType?: number | string
  /** How the tenant holds the meetings of a revised family: "huiyi" or "jilu". */
  mode?: string
  /** The classic module and its category. */
  actCode?: string
  classifystate?: string
  classifystateText?: string
  /** The module whose categories are listed. */
  allid?: string
  alname?: string
  frameworkType?: number | string
  /** The branch whose meetings are listed. */
  peoplesectionid?: string
  title?: string
  /** The meeting itself, handed from step to step of a record. */
  conference?: MeetingRecord
}

/** What the choosers of a meeting's form are opened with: what there is, and what was chosen before. */
export interface ChoiceParams {
  /** Which of the attendance lists is chosen. */
  peopleType?: number
  selectArr?: Chosen[]
  peoplesectionid?: string[]
  /** Files for a meeting that is not stored yet. */
  nameArr?: string[]
  fileIdArr?: string[]
}

/** The same for the meetings that another one is linked to. */
export interface RelatedParams {
  selectArr?: { _id: string; name: string }[]
  selecteId?: string
}

export interface LeaveEntry {
  title: string
  userName: string
  bumenName: string
  content: string
  formatCreateTime: string
}

/** What someone invited does about a meeting. */
export interface AttendanceRecord {
  _id: string
  state: number | string
  userName: string
  bumenName: string
  avatar?: string
  conference: MeetingRecord
  /** Nothing, a request, or a request and its review. */
  leave: LeaveEntry[]
}

const waiting: StateLook = { text: '未开始', color: '#a17e4f', background: '#fef7ef' }
const ended: StateLook = { text: '已结束', color: '#666666', background: '#f3f3f3' }

export const conferenceStates: Record<number, StateLook> = {
  [-1]: { text: '已取消', color: '#a16a4f', background: '#ffeceb' },
  0: waiting,
  1: waiting,
  2: { text: '进行中', color: '#514fa1', background: '#eff3fe' },
  3: ended,
  4: ended,
  5: ended,
}

const unsigned: StateLook = { text: '未签到', color: '#f2a48a', border: '#ffe4db' }

export const attendanceStates: Record<number, StateLook> = {
  0: unsigned,
  1: unsigned,
  2: { text: '已签到', color: '#666666', border: '#d6d6d6' },
  3: { text: '迟到', color: '#fdb446', border: '#fdd79e' },
  4: { text: '请假', color: '#67b9ee', border: '#bbe3fd' },
  5: { text: '缺勤', color: '#e32216', border: '#ff8b84' },
  6: { text: '待审核', color: '#0084ff', border: '#72bafc' },
  7: { text: '驳回', color: '#ff0096', border: '#fe83cc' },
}

/** What lists of people can be narrowed to, with the states that the server is asked for. */
export const ownStates: Record<string, string> = {
  已签到: '2',
  未签到: '0,1',
  缺勤: '5',
  请假: '4',
  迟到: '3',
  待审核: '6',
  驳回: '7',
}

/** The same for meetings. */
export const meetingStates: Record<string, string> = { 未开始: '0,1', 进行中: '2', 已结束: '3,4,5', 已取消: '-1' }

/** The families of the revised edition. */
export const meetingFamilies: Record<number, string> = { 1: '三会一课', 2: '专题会议', 4: '理论中心组学习' }

/** Family and mode of a stored revised type; mode 2 is recorded afterwards. */
export function familyOf(type: unknown): { family: number; mode: number } {
  return { family: Math.floor(Number(type) / 100), mode: Number(type) % 100 }
}

/** A revised meeting that was entered after it had been held. */
export const isRecord = ({ type }: Pick<MeetingRecord, 'type'>) => familyOf(type).mode === 2

/** The two families of endpoints share their names. */
export type MeetingApi = 'app/newconference/' | 'app/conference/'
export const classicMeetings: MeetingApi = 'app/newconference/'
export const revisedMeetings: MeetingApi = 'app/conference/'

export const isOrganiser = (vek: Vek, userId: unknown) => String(vek.currentUser()?._id) === String(userId)

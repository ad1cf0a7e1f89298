import { textOf } from '../../core/client/texts'
import type { StateLook } from '../../core/kit/display/state_badge'
import { momentText } from '../../core/kit/forms/moment_sheet'

export interface RoomRecord {
  _id: string
  name: string
  content: string
  /** How many people it holds. */
  holdPeople: string
  /** File id of its picture. */
  image?: string
  state: number | string
  /** In ms, or written out. */
  createTime: number | string
}

/** Someone's wish to have a room for a time. */
export interface BookingRecord {
  _id: string
  meetingRoomId: string
  roomName: string
  userName: string
  /** File id. */
  userImage?: string
  /** What the room is needed for. */
  activityContent: string
  /** In ms, as all its times. */
  startTime: number
  endTime: number
  submitTime: number
  host: string
  phone: string
  joinNum: string
  userNameList: string
  remarks?: string
  state: number | string
}

/** What a room's page and the form for its booking are opened with. */
export interface RoomParams {
  detailId: string
}

export const roomStates: Record<number, StateLook> = {
  0: { text: '空闲', color: '#157347', background: '#e3f5ec' },
  1: { text: '有预约', color: '#a85505', background: '#fdf0e1' },
  2: { text: '使用中', color: '#c21f19', background: '#fdebea' },
  3: { text: '已停用', color: '#626770', background: '#ebecef' },
}

export const bookingStates: Record<number, StateLook> = {
  0: { text: '待审核', color: 'var(--color-ink)' },
  1: { text: '通过', color: '#F952B8' },
  [-1]: { text: '驳回', color: '#96A4F2' },
}

export const localTime = (time: unknown): string => (Number(time) ? momentText(Number(time)) : textOf(time))

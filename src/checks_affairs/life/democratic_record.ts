import dayjs from 'dayjs'
import { textOf, timeRange } from '../../core/client/texts'
import type { StateLook } from '../../core/kit/display/state_badge'

/** A democratic-life meeting, which many branches hold at the same time. */
export interface DemocraticMeeting {
  _id: string
  title: string
  stateDate: number | string
  endDate: number | string
  /** 3 or more: ended. */
  state?: number
  bumenNum?: number
  bumenFinishNum?: number
}

/** One branch in such a meeting. */
export interface MeetingBranch {
  _id: string
  bumenName: string
  /** 0 to 2: the stage that runs; 3: ended; 4: ended with files missing. */
  bumenState: number
  /** Files handed in for each stage. */
  oneNum: number
  twoNum: number
  threeNum: number
}

/** What its screens are opened with: the record as the list above received it. */
export interface RecordParams<T> {
  dataObj: T
}

const day = (time: unknown) => {
  const date = dayjs(Number(time) || textOf(time))
  return textOf(time) && date.isValid() ? date.format('YYYY-MM-DD') : ''
}
export const days = ({ stateDate, endDate }: Pick<DemocraticMeeting, 'stateDate' | 'endDate'>): string =>
  timeRange(day(stateDate), day(endDate))

const labels = ['进行中（第一阶段）', '进行中（第二阶段）', '进行中（第三阶段）', '已结束', '已结束（未提交完整资料）']
export const branchLabel = ({ bumenState }: MeetingBranch): string => labels[Number(bumenState)] ?? ''

export const chip = (state: unknown): StateLook => {
  const [text, color] = Number(state) >= 3 ? ['已结束', 'var(--color-muted)'] : ['进行中', 'var(--color-good)']
  return { text, color }
}

/** The colour in which a branch's files of a stage stand: how far it has come, or what is missing. */
export function fileColour(code: unknown, stage: number, count: number, required: number): string {
  const state = Number(code)
  if (state === 3) return '#333'
  if (state === 4 && Number(count) < Number(required)) return 'var(--color-bad)'
  return stage === 0 || (state < 3 && stage <= state) ? '#2198F1' : '#999999'
}

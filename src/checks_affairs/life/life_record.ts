import dayjs from 'dayjs'
import { same } from '../../core/client/records'
import { textOf, timeRange } from '../../core/client/texts'
import type { StateLook } from '../../core/kit/display/state_badge'

/** A branch's meeting of organisational life, with the appraisal of its participants. */
export interface LifeMeeting {
  _id: string
  title: string
  bumenName: string
  userIdSet?: string[]
  stateDate: string
  endDate: string
  reportSubmitStartDate: string
  reportSubmitEndDate: string
  appraisalStartDate: string
  appraisalEndDate: string
  /** 0 to 2: before, during and after the meeting; 3: ended; 4: ended with documents missing. */
  state: number
  /** Absent until the appraisal begins; 0: reports, 1: members evaluate one another, 2: results. */
  evaluateState?: number
  /** When members may begin to evaluate one another, in ms. */
  evalusteStatrDate?: number
}

export interface MeetingListParams {
  /** 0: own, 1: managed, 2: appraisals managed, 3: mutual evaluation, 4: results. */
  type: 0 | 1 | 2 | 3 | 4
}
export interface LifeMeetingParams {
  meetid: string
  meetname: string
}

/** A document that a stage of the meeting asks for. */
export interface StageFile {
  meetingFileType: { name: string }
  state: number
}
export interface DutyReport {
  userName: string
  createTime?: string
  state: number
}

/** The five things in which members evaluate one another. */
export const categories = [
  ['oneScore', '学习星'],
  ['twoScore', '服务星'],
  ['threeScore', '业绩星'],
  ['fourScore', '道德星'],
  ['fiveScore', '廉洁星'],
] as const
export type Scores = { [field in (typeof categories)[number][0]]?: number | string }

export interface StarResult extends Scores {
  userName: string
  rank?: number
}

interface Stage {
  stage: string
  label: string
  note: string
}

const running = (stage: string, note: string): Stage => ({ stage, label: '进行中', note })

const meetingStages: Stage[] = [
  running('第一阶段', '会前'),
  running('第二阶段', '会中'),
  running('第三阶段', '会后'),
  { stage: '会议结束', label: '已结束', note: '已完成' },
  { stage: '会议结束', label: '已结束', note: '未提交完整资料' },
]
const appraisalStages: Stage[] = [
  running('第一阶段', '进入评议阶段'),
  running('第二阶段', '党员述职报告全部提交'),
  { stage: '第三阶段', label: '结束', note: '党员互评结束' },
]
const notBegun: Stage = { stage: '未开始', label: '未开始', note: '未进入评议阶段' }

const isThere = (code: unknown) => textOf(code) !== ''

export const meetingStage = ({ state }: LifeMeeting): Stage | undefined => meetingStages[Number(state)]
export const appraisalStage = ({ evaluateState }: LifeMeeting): Stage | undefined =>
  isThere(evaluateState) ? appraisalStages[Number(evaluateState)] : notBegun
export const progress = (found?: Stage): string => (found ? `${found.stage}(${found.note})` : '')

const stars = ['零星', '一星', '二星', '三星', '四星', '五星']
export const starsOf = ({ rank }: { rank?: number }): string => (isThere(rank) ? (stars[Number(rank)] ?? '') : '')

const [open, sent] = ['#F37D51', '#67B9EE']
/** How far a document or a report is; `sent` tells which sign goes with it. */
export const fileStates: Record<number, StateLook & { sent: boolean }> = {
  0: { text: '未提交', color: open, sent: false },
  1: { text: '已提交', color: sent, sent: true },
  2: { text: '未通过', color: open, sent: false },
  3: { text: '已完成', color: sent, sent: true },
}
export const appraisalStates: Record<number, StateLook & { sent: boolean }> = {
  0: { text: '进入评议阶段', color: open, sent: false },
  1: { text: '全部已提交', color: sent, sent: true },
  2: { text: '结束', color: sent, sent: true },
}

/** To the minute. */
const minute = (time: unknown) => textOf(time).slice(0, 16)
export const period = (from: unknown, to: unknown): string => timeRange(minute(from), minute(to))

export const evaluationStart = ({ evalusteStatrDate }: LifeMeeting): string =>
  evalusteStatrDate ? dayjs(Number(evalusteStatrDate)).format('YYYY-MM-DD HH:mm:ss') : ''

/** Members may evaluate one another now. */
export const evaluationOpen = ({ evalusteStatrDate, state }: LifeMeeting): boolean =>
  !!evalusteStatrDate && Date.now() > Number(evalusteStatrDate) && same(state, 1)

/** What remains of a score while it is typed. A point stands until the score is saved: without it 8.5 would be 85. */
export const starScore = (text: string): string => text.replace(/[^\d.]/g, '').replace(/^0+/, '')

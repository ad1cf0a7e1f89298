import { recordOf } from '../../core/client/records'
import type { StateLook } from '../../core/kit/display/state_badge'

/** What a member brings to the office, which carries it through a series of steps. */
export interface AffairRecord {
  _id: string
  moduleCode: string
  state: number
  applyUserId: string
  applyUserName: string
  applyBumenName: string
  applyUID?: string
  applyAdress?: string
  applyPhone?: string
  title: string
  adress?: string
  formatStarTime?: string
}

/** What was recorded with one step, or said of it. */
export interface StageRecord {
  title?: string
  fillInName?: string
  adress?: string
  content?: string
  about?: string
  toUserIds?: string
  toUserNames?: string
  bumenId?: string
  bumenName?: string
  /** Why a matter was not taken, by number and in words. */
  option?: number
  formtOption?: string
  nextState?: number
  imageIds?: string[]
  formatStarTime?: string
  createTimeFormat?: string
}

/** By the state in which a step was taken: the step, and what the requester said of it. */
export type StageData = Record<number, [step: StageRecord, feedback?: StageRecord] | undefined>

export interface Affair {
  entity: AffairRecord
  data: StageData
}

/** The affair with what was recorded of it; one without a state says nothing. */
export function affairOf(answer: unknown): Affair | undefined {
  const { entity, data } = (answer ?? {}) as Partial<Affair>
  return recordOf(entity) && entity?.state !== undefined ? { entity, data: data ?? {} } : undefined
}

/** A time at which leaders receive members. */
export interface TimeSlot {
  _id: string
  formatOptime: string
  adress?: string
  about?: string
  /** 1: it can be booked. */
  state?: number
  createTimeFormat?: string
}

export interface ModuleParams {
  moduleCode: string
}
export interface AffairParams extends ModuleParams {
  /** Left out for a new one. */
  affairId?: string
}
export interface SlotParams extends ModuleParams {
  optionId?: string
}

const [red, blue, grey] = ['#d61d1d', '#007aff', '#ccc']
const looks = (states: Record<number, [text: string, background: string]>): Record<number, StateLook> =>
  Object.fromEntries(
    Object.entries(states).map(([state, [text, background]]) => [
      state,
      { text, background, color: background === grey ? 'var(--color-ink)' : '#fff' },
    ]),
  )

const common = {
  1: ['已结束', blue],
  2: ['待上报', red],
  3: ['待处理', red],
  4: ['已处理', red],
  8: ['待审批', red],
  9: ['记录提交', blue],
} satisfies Record<number, [string, string]>

/** Each module's code is also the role of its office. */
export const affairModules = {
  leadbespeak: {
    folder: 'bespeak',
    entry: '领导接待日预约',
    title: '预约管理',
    flow: '接待日事项流程详情',
    states: looks({
      ...common,
      4: ['已受理', red],
      5: ['不予受理', red],
      6: ['已处理', red],
      7: ['延期处理', red],
    }),
  },
  partyExperice: {
    folder: 'simpleone',
    entry: '联络保障需求',
    title: '联络需求保障',
    flow: '联络保障需求详情',
    states: looks(common),
  },
  appeal: {
    folder: 'simpletwo',
    entry: '意见诉求',
    title: '意见诉求',
    flow: '意见诉求详情',
    states: looks({ 1: ['已结束', grey], 2: common[2], 3: common[3], 4: common[4] }),
  },
}
export type AffairModule = keyof typeof affairModules

/** Why the office may not take a matter, as the paper form tells it. */
export const refusals = [
  '信访事项已经受理或正在办理且未超出规定办理时限的；',
  '来访人对信访事项处理（复查）意见不服，未提出复查（复核）申请的；',
  '属于各级人民代表大会以及县级以上各级人民代表大会常务委员会、人民法院、人民检察院职权范围内的；',
  '已经或依法应当通过诉讼、仲裁、行政复议等法定途径处理的；',
  '不属于Toverin受理范围的。',
]

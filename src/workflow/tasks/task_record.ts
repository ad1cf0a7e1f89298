import { textOf } from '../../core/client/texts'
import type { StateLook } from '../../core/kit/display/state_badge'

/** Work that an organisation hands to branches or people, who carry out its parts and collect a score. */
export interface TaskRecord {
  _id: string
  title: string
  state: number | string
  /** The state in the server's words. */
  stateName: string
}

/** As a list of tasks is narrowed to them; a state without a colour is still open. */
export const taskStates: readonly (readonly [code: string, text: string, color?: string])[] = [
  ['0', '未开始'],
  ['1', '进行中'],
  ['21', '按时完成', 'text-good'],
  ['22', '超时完成', 'text-warn'],
  ['20', '未完成', 'text-bad'],
]

/** What the page about a task is opened with. */
export interface TaskParams {
  dId: string
}

/** Whether somebody looks over what the executors did, and the types of branches among them. */
export interface AuditSettings {
  needAssess?: number | string
  bumenTypeName?: string[]
  /** Their codes, in the same order. */
  bumenTypeValue?: (number | string)[]
}

/** What one executor, a branch or a person, makes of a task. */
export interface ExecutionRow {
  _id: string
  rank: number
  targetName: string
  executeState: number | string
  score: number
  missionBasicsId: string
}

export const executionStates: Record<number, StateLook> = {
  0: { text: '进行中', color: 'var(--color-faint)' },
  1: { text: '按时完成', color: 'var(--color-good)' },
  2: { text: '超时完成', color: 'var(--color-warn)' },
  3: { text: '未完成', color: 'var(--color-bad)' },
}

export interface TaskSummary {
  title: string
  /** How many days it takes. */
  dateNmu: number | string
  stateName: string
  scopeNum: number
  missionDetailNum: number
  finishNameList?: string[]
  nofinishNameList?: string[]
  /** Those at the top and at the bottom of the ranking. */
  frontNameList?: string[]
  behindNameList?: string[]
}

/** A part of a task as one executor has done it. */
export interface ExecutionItem {
  _id: string
  /** "0" for those at the top. */
  parentId: string
  /** Its number, such as "1.1". */
  orderString: string
  sonTitle: string
  describe?: string
  practicalScore?: number | string
  auditScore?: number | string
  type: number | string
  /** "2": an audit is on record. */
  state?: number | string
  /** Names what the executor has handed in; there is none before that. */
  missionExecuteSonId?: string
  /** 1: the time for an audit is over. */
  auditEndDateBox?: number | string
}

/** The kind of item that the executor fills with text, pictures and files. */
export const filledKind = 6

export interface ExecutionDetail {
  title: string
  publishBumenName: string
  allScore: number | string
  /** The same with the points of all audits. */
  allPractical: number | string
  /** "1": the execution as a whole can be audited. */
  needEntiretyAssess?: number | string
  list?: ExecutionItem[]
}

/** What the pages about one execution are opened with. */
export interface ExecutionParams {
  ids: string
  missionBasicsId?: string
}

/** How many points an audit may give or take. */
export interface AuditBounds {
  missionScoreUp: number | string
  missionScoreDown: number | string
}

/** What the form of an audit is opened with: an item's record, or with type 2 an execution. */
export interface AuditParams extends AuditBounds {
  ids: string
  type?: 2
}

/** What an executor handed in for one item, and how it was audited. */
export interface HandedIn {
  _id: string
  content?: string
  imgList?: string[]
  filePathList?: string[]
  fileNameList?: string[]
  auditScore?: number | string
  auditDescribe?: string
  auditImgList?: string[]
}

/** An amount with its unit; nothing where there is none. */
export const amount = (value: unknown, unit: string): string => textOf(value) && `${textOf(value)}${unit}`

import { same } from '../../core/client/records'

/** Members answer for themselves by a tree of criteria, others score them, and an organisation has the last word. */
export interface Evaluation {
  _id: string
  name: string
  /** The options to choose from, where criteria are not answered by numbers. */
  ruleId?: string
  /** 1: nobody can assess themselves any more. */
  selfTimeState?: number | string
  selfStartTime?: string
  selfEndTime?: string
  organizationName?: string
  /** The user's own part. */
  democraticUserDetail?: { userId: string; userName: string; selfState: number | string }
}

/** An evaluation as lists tell of it. */
export interface ListedEvaluation {
  _id: string
  name: string
  finishState: number | string
  /** The organisation system. */
  frameworkType: number | string
  /** 1: of persons, else of organisations. */
  checkType: number | string
  selfTimeState: number | string
  otherTimeState: number | string
  ruleSettingType: number | string
}

export const selfStates: Record<number, string> = { 0: '未开始', 1: '进行中', 2: '已完成', 3: '未完成' }

/** What somebody may do in an evaluation; 1 grants it. */
export interface EvaluationRights {
  ziping?: number | string
  pingfen?: number | string
  heding?: number | string
  jieguo?: number | string
  /** The organisations to choose from, and the one that is chosen from the start. */
  hedingActCode?: string
  hedingOrgId?: string
  hedingOrgName?: string
  jieguoActCode?: string
  jieguoOrgId?: string
  jieguoOrgName?: string
  ruleId?: string
}

/** Somebody whom the user may score. */
export interface ScoredPerson {
  _id: string
  name: string
  userId: string
  userName: string
  organizationName?: string
  selfState: number | string
  /** 0: not scored by the user yet. */
  mutualState: number | string
  /** -1: scores can be given. */
  otherTimeState: number | string
  otherStartTime?: string
  otherEndTime?: string
  ruleId?: string
}

/** What came out for somebody. */
export interface PersonResult {
  basicId: string
  userId: string
  userName: string
  userDetailId: string
  organizationName?: string
  selfScore?: number | string
  /** In words, where criteria are answered by options. */
  result?: string
  totalScore?: number | string
  /** The organisation's own score. */
  organizationCheckScore?: number | string
}

/** What came out for an organisation: how often each option was chosen, and a score. */
export interface OrganizationResult {
  organizationId: string
  organizationName: string
  basicId: string
  optionCount?: Record<string, number>
  optionUserCount?: Record<string, number>
  totalScore?: number | string
}

export interface RuleOption {
  _id: string
  name: string
}

export interface QuotaClass {
  _id: string
  parentId: string
  name: string
  score?: number | string
}

/** One criterion. */
export interface Quota {
  _id: string
  sort: number | string
  detail: string
  score?: number | string
  democraticScoreRecord?: QuotaAnswer
  /** Of results: the score, or how often each option was chosen. */
  totalScore?: number | string
  resultMap?: Record<string, number>
}

export interface QuotaAnswer {
  _id: string
  score?: number | string
  ruleOptionId?: string
  ruleOptionName?: string
  content?: string
  images?: string[]
}

/** What an evaluation is opened with. */
export interface EvaluationParams {
  baseid: string
  /** 1: criteria are answered by options. */
  ruleType?: number | string
  /** From a scanned code. */
  issao?: boolean
}

/** What the criteria are opened with for one person. */
export interface QuotasParams {
  baseId: string
  title?: string
  peoplename?: string
  peopleid: string
  /** 1: answers are taken, 2: they can only be read. */
  types?: 1 | 2
  /** Empty where criteria are answered by numbers. */
  ruleid?: string
}

/** What one criterion is opened with. */
export interface QuotaParams {
  democraticBasicId: string
  quotaClassifyId: string
  mutualUserId: string
  types: 1 | 2
  /** 2: there may be an answer already. */
  seeTypes: 1 | 2
  ruleid?: string
  /** The criterion, and the answer to it. */
  zbid: string
  myid: string
}

/** What the people of an organisation are opened with. */
export interface PeopleParams {
  basicid: string
  organizationid?: string
  ruleType?: number | string
}

/** What the last word on somebody is opened with; 2 where there is one. */
export interface VerdictParams {
  userid: string
  seetype: '1' | '2'
}

export const hasOptions = ({ ruleType }: Pick<EvaluationParams, 'ruleType'>): boolean => same(ruleType, 1)

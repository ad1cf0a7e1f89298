import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import type { LabelRow } from '../../core/kit/display/label_rows'

/** Organisations or members are checked against a tree of rules. */
export interface PartyCheck {
  _id: string
  title: string
  /** Whose check it is. */
  bumenName: string
  /** 1: organisations, 2: members. */
  type: number
  /** Which organisations or members. */
  checkType: number
  markType: number
  formtStarCycle: string
  formtEndCycle: string
  totalScore: number
  /** 1: under way, 2: finished. */
  stats: number
  /** How many are checked, have handed in, and have been scored. */
  eadSum?: number
  esubSum?: number
  eadedSum?: number
}

/** What has been said of one term for one subject. */
export interface CheckTerm {
  cont?: string
  selfScore?: number | string
  /** 1: filled in. */
  fillSubm?: number
  files?: { fileId: string; fileName: string }[]
  images?: { fileId: string }[]
  evalScore?: number | string
  /** 1: scored. */
  evaluation?: number
}

/** One subject in one check. */
export interface CheckRecord {
  _id: string
  partyCheck: PartyCheck
  ckName: string
  /** -1: not open yet, 0: open, 1: done; the same for scoring. */
  fill: number
  check: number
  fillScore?: number
  checkScore?: number
  ranking?: number
  /** By the id of the term; those that nobody has touched are left out. */
  checkTermMap?: Record<string, CheckTerm>
}

export interface CheckRule {
  _id: string
  parentId: string
  /** 1: project, 2: part of one, 3: term. */
  type: number
  name: string
  score: number
  oder?: string
  standard?: string
  mode?: string
}

export interface KindParams {
  type: 1 | 2
}
export interface CheckParams {
  checkId: string
}
export interface RecordParams {
  recordId: string
}
export interface TermsParams extends RecordParams {
  parentId: string
}
export interface TermParams extends RecordParams {
  ruleId: string
}

export const isOfMembers = ({ type }: { type?: unknown }) => same(type, 2)

const organisations = ['党委', '党工委', '党总支', '党支部', '联合党支部']
const members = ['党员', '干部']

export const subjectKind = (check: PartyCheck): string | undefined =>
  (isOfMembers(check) ? members : organisations)[Number(check.checkType) - 1]

/** Whoever is checked gives a score of their own. */
export const scoresSelf = ({ markType }: PartyCheck): boolean => same(markType, 1)

const markings: Record<number, string> = { 1: '自查＋评分', 2: '评分' }
export const marking = ({ markType }: PartyCheck): string => markings[Number(markType)] ?? '未知方式'

export const worth = (score: unknown): string => `总分${textOf(score)}分`

export const cycleRow = ({ formtStarCycle, formtEndCycle }: PartyCheck): LabelRow => [
  '考核周期',
  [formtStarCycle, formtEndCycle].filter(Boolean).join(' ~ '),
]

/** A row that shows only where there is something to tell. */
export const rowsIf = (shown: unknown, ...rows: LabelRow[]): LabelRow[] => (shown ? rows : [])

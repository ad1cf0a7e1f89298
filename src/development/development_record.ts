import type { UserRecord } from '../core/client/records'

/** How far somebody has come on the way to membership. The codes are those of a person's type, not in order. */
export type StageCode = 5 | 1 | 2 | 3 | 4

/** "Y" is done, anything else is not. */
export type StepFlags = Record<string, string | undefined>

/** One person on the way to membership. */
export interface DevelopmentRecord {
  _id: string
  type: StageCode
  user: Partial<UserRecord> & { name: string; avatar?: string }
  applyUserName: string
  gender?: number
  contWay?: string
  bumenId: string
  bumenName: string
  /** The organisation that files an admission. */
  twBumenId?: string
  entialDate?: string
  rustDate?: string
  ruDate?: string
  probPartyDate?: string
  formtEntialDate?: string
  formtRustDate?: string
  formtRuDate?: string
  formtProbPartyDate?: string
  formtToPartyDate?: string
  /** 0: the basic information has not been submitted. */
  isEntial?: number
  isResume?: number
  /** Talker, development contacts, introducers. */
  adiUserNames?: string
  rusUserNames?: string
  rudUserNames?: string
  aditi?: StepFlags
  rustler?: StepFlags
  ruObject?: StepFlags
  probPartyMems?: StepFlags
  /** What the person has handed in. */
  userOper?: StepFlags
  /** Counts, sums and dates by step. */
  statistics?: Record<string, number | string | undefined>
  isDevPm?: number
  isPerpl?: number
  isfullMeter?: number
  /** Admitted by the fast track. */
  isPromotion?: number
}

type Named<T> = { [K in keyof T]-?: T[K] extends string | undefined ? K : never }[keyof T]

interface Stage {
  code: StageCode
  name: string
  /** What the last panel of a case file is called, where it differs. */
  panel?: string
  date: Named<DevelopmentRecord>
  /** Where the flags of its steps are. */
  flags?: 'aditi' | 'rustler' | 'ruObject' | 'probPartyMems'
}

/** In the order in which people go through them. */
export const stages: readonly Stage[] = [
  { code: 5, name: '入党申请人', date: 'formtEntialDate', flags: 'aditi' },
  { code: 1, name: '积极分子', date: 'formtRustDate', flags: 'rustler' },
  { code: 2, name: '发展对象', date: 'formtRuDate', flags: 'ruObject' },
  { code: 3, name: '预备党员', date: 'formtProbPartyDate', flags: 'probPartyMems' },
  { code: 4, name: '预备党员转正', panel: '正式党员', date: 'formtToPartyDate' },
]

/** A document of one step. */
export interface MaterialRecord {
  _id: string
  /** The development record that it belongs to. */
  recrutId: string
  /** The stage of its step; 0 for what the person has handed in. */
  type: number
  stKey: string
  crtTime?: string
  endTime?: string
  frmtCrtTime?: string
  frmtEndTime?: string
  title?: string
  content?: string
  userName?: string
  post?: string
  adress?: string
  bumenName?: string
  hours?: string
  achieve?: string
}

/** What the screens of one development record are opened with. */
export interface DevelopmentParams {
  /** A development record in a case file, a document in the screens that show one. */
  devId?: string
  /** The development record, in the screens of its documents. */
  _id?: string
  stKey?: string
  /** A stage; 0 for what the person has handed in. */
  type?: number
  /** In the approval view and the lists that lead to it the kind of approval; in others 1 hides what adds. */
  flag?: number
  status?: string
  /** The step of thought reports, and the months between two of them. */
  sx?: string
  perMonth?: number | string
}

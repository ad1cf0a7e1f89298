import { contains } from '../core/client/records'

/** A station of a transfer: the application, or an organisation that handles it on the way. */
export interface TransferNode {
  _id: string
  /** The same on all nodes of one transfer. */
  flowUUid: string
  /** 1: an application. */
  type?: number
  /** Which kind of station it is. */
  property: number
  /** 0 returned, 1 open, 2 done; on the application and in lists that of the whole transfer. */
  state: number
  /** 1 between branches, 2 out of the system, 3 into it. */
  orgType: number
  /** Nothing while the node is open, "end" where the transfer ended. */
  nextId?: string
  /** Whose node it is; the target may be named by `toBumenName` alone. */
  bumenName?: string
  toBumenId?: string
  toBumenName?: string
  /** Who has it now, in some of the applicant's lists. */
  nowBumenName?: string
  /** From where and to where, in the lists of those who handle transfers. */
  oldBumenName?: string
  oldToBumenName?: string
  /** Why somebody moves, or what an organisation says to it. */
  opinion?: string
  userName?: string
  applyUserId: string
  applyUserName: string
  applyGender?: number
  applyAge?: number | string
  applyVolk?: string
  applyUserID?: string
  applyTypeName?: string
  createTimeFormatData: string
  payment?: string
  paymentDateStr?: string
  isSubPeyment?: number
  isPayment?: number
  remarks?: string
  provinceName?: string
  cityName?: string
  districtName?: string
  province?: string
  city?: string
  district?: string
  referNumber?: string
  vilDay?: string
  partAdress?: string
  partPhone?: string
  partFax?: string
  zipCode?: string
  partToPhone?: string
}

/** What the screens about one transfer are opened with. */
export interface FlowParams {
  flowUUid?: string
  userId?: string
  /** 1: it is to be handled, 2: it is only looked at. */
  shenState?: number | string
}

/** What an introduction letter is written for. */
export interface LetterParams {
  /** Which fields it has. */
  flag?: number
  flowId?: string
}

/** Somebody taken in from outside the system, as officers look it up. */
export interface IntakeRow {
  _id: string
  applyUserId: string
  applyUserName: string
  bumenName: string
  toBumenName: string
  createTimeFormatData: string
}

/** The editions name the same thing in two ways. */
export const words = {
  classic: { transfer: '接转', inside: '系统内接转' },
  revised: { transfer: '转接', inside: '系统内转接' },
} as const
export type Edition = keyof typeof words

/** The kind of a transfer; `others` stands for whatever is neither of the first two. */
export const kindOf = ({ orgType }: Pick<TransferNode, 'orgType'>, inside: string, others = '转入系统'): string =>
  ({ 1: inside, 2: '转出系统外' })[Number(orgType)] ?? others

/** Stations where somebody arrives. */
export const targets = [4, 6]

/** The organisation whose node it is. */
export const holderOf = ({ property, bumenName, toBumenName }: TransferNode): string =>
  bumenName || (contains(targets, property) && toBumenName) || ''

export const flowState = ({ state }: Pick<TransferNode, 'state'>): string =>
  ({ 1: '办理中', 2: '已完成' })[Number(state)] ?? '已取消'

import { textOf } from '../../core/client/texts'

/** The fee of one month. */
export interface FeeRecord {
  _id: string
  userName: string
  bumenName: string
  yeartime: number | string
  /** Ends with the month as two digits. */
  monthtime?: string
  basefee?: number | string
  payable: number | string
  paid?: number | string
  paymenttime?: string
  handleName?: string
  /** 0: not paid yet. */
  status: number | string
}

/** The month of a fee, such as "2026-03"; in the record the year may stand by itself. */
export function feeMonth({ yeartime, monthtime }: Partial<FeeRecord>): string {
  const text = textOf(monthtime)
  const year = textOf(yeartime) || text.slice(0, -2).replace(/\D/, '')
  const month = text.slice(-2).replace(/\D/, '').padStart(2, '0')
  return text && [year, month].filter(Boolean).join('-')
}

/** What a receipt is opened with. */
export interface ReceiptParams {
  userName: string
  year: string
  month: string
  paid: string
  handleName: string
  paymenttime: string
  bumenName: string
}

/** What an order is opened with: the fee that it pays, and how much that is at least. */
export interface OrderParams {
  recordId: string
  price: number | string
}

/** Union dues of a branch for half a year. */
export interface DuesTotal {
  bumenId: string
  bumenName: string
  totalPayable?: number
  totalPaid?: number
}

/** Union dues of somebody for half a year. */
export interface DuesRecord {
  monthtime: string
  payable: number
  paid?: number
  paymenttime?: string
  status: number | string
}

/** A member of a branch with the dues of half a year. */
export interface MemberDues {
  userId: string
  userName: string
  payable: number
  paid?: number
}

/** Half a year, as the dues are counted; a branch or a member of it. */
export interface DuesParams {
  bumenId?: string
  bumenName?: string
  monthtime: string
  yeartime: string
  usId?: string
}

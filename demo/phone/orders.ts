import { collection } from '../answers'

/** What somebody pays on the phone. */
export interface Order {
  payRecordId: string
  totalFee: string
  paid: boolean
  /** The day on which the payment service said so. */
  paidAt?: string
}

/** Orders by id; the records that they pay for ask here whether that has been done. */
export const orders = collection(() => new Map<string, Order>())

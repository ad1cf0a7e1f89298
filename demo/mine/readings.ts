import dayjs from 'dayjs'
import { type Call, collection } from '../answers'
import type { Tenant } from '../tenant/tenant'

interface Reading {
  userId: string
  /** The kind of what was read, by its content code. */
  type: string
  typeId: string
  /** Seconds. */
  time: number
  createTime: string
}

/** How long members stayed with what they read, heard or watched since this server began. */
export const readings = collection((): Reading[] => [])

export function noteReading({ tenant, user, fields }: Call, type = fields.type): void {
  const { typeId, time } = fields
  const createTime = dayjs().format('YYYY-MM-DD HH:mm:ss')
  readings(tenant).push({ userId: user._id, type, typeId, time: Number(time), createTime })
}

/** How often something was read: before this server began, and since. */
export const timesRead = (tenant: Tenant, { _id, times = 0 }: { _id: string; times?: number }) =>
  times + readings(tenant).filter(({ typeId }) => typeId === _id).length

/** A record of a list with that number. */
export const counted =
  (tenant: Tenant) =>
  <T extends { _id: string; times?: number }>(record: T) => ({ ...record, times: timesRead(tenant, record) })

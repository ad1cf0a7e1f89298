import dayjs from 'dayjs'
import { type Call, collection } from '../answers'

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

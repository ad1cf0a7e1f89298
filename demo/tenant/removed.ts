import dayjs from 'dayjs'
import { collection } from '../answers'
import type { Tenant } from './tenant'

type Removed<T> = T & { removed: string }

const bins = new WeakMap<object, unknown[]>()

/** What people took back: gone from its list for everyone, while the server knows that it was there, and until when. */
export const removedFrom = <T>(list: T[]) => (bins.get(list) ?? []) as Removed<T>[]

/** The ids of all that. */
const removedIds = collection(() => new Set<string>())

export const isRemoved = (tenant: Tenant, id: string) => removedIds(tenant).has(id)

export function takeBack<T extends { _id: string }>(tenant: Tenant, list: T[], record: T): void {
  const at = list.indexOf(record)
  if (at < 0) return
  list.splice(at, 1)
  removedIds(tenant).add(record._id)
  bins.set(list, [...removedFrom(list), { ...record, removed: dayjs().format('YYYY-MM-DD HH:mm:ss') }])
}

import dayjs from 'dayjs'

type Removed<T> = T & { removed: string }

const bins = new WeakMap<object, unknown[]>()

/** What people took back: gone from its list for everyone, while the server knows that it was there, and until when. */
export const removedFrom = <T>(list: T[]) => (bins.get(list) ?? []) as Removed<T>[]

export function takeBack<T extends object>(list: T[], record: T): void {
  const at = list.indexOf(record)
  if (at < 0) return
  list.splice(at, 1)
  bins.set(list, [...removedFrom(list), { ...record, removed: dayjs().format('YYYY-MM-DD HH:mm:ss') }])
}

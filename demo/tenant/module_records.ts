import dayjs from 'dayjs'
import { collection } from '../answers'
import { type FunctionModule, functionModules } from './function_modules'
import type { Tenant } from './tenant'

/** The records that modules and categories of some kinds hold, made category by category. */
export function recordsOf<T>(
  kinds: number[],
  make: (category: FunctionModule, place: number, tenant: Tenant) => T[],
): (tenant: Tenant) => T[] {
  return collection(tenant =>
    functionModules(tenant)
      .filter(({ functionType }) => kinds.includes(functionType))
      .flatMap((category, place) => make(category, place, tenant)),
  )
}

export const recordId = (category: FunctionModule, at: number) => `${category._id}${String(at + 1).padStart(3, '0')}`

export const daysAgo = (days: number, format = 'YYYY-MM-DD') => dayjs().subtract(days, 'day').format(format)

/** A moment as most records write it; now when none is given. */
export const stamp = (time?: dayjs.ConfigType) => dayjs(time).format('YYYY-MM-DD HH:mm')

/** A title that names its time: YYYY, Q (the quarter) and M stand for those of a date, which is today when left out. */
export const titled = (title: string, time?: dayjs.ConfigType): string =>
  dayjs(time).format(title.replace('Q', '一二三四'[Math.floor(dayjs(time).month() / 3)]))

/** So many minutes from now; what is not today begins at an hour of work, which goes by its place. */
export function fromNow(minutes: number, place: number): dayjs.Dayjs {
  const time = dayjs().add(minutes, 'minute')
  return Math.abs(minutes) < 1440 ? time : time.hour([9, 14, 15][place % 3]).minute(30)
}

/** So many items from a list, beginning at a place of one's own and starting over at its end. */
export const takeFrom = <T>(list: readonly T[], start: number, count: number): T[] =>
  Array.from({ length: Math.min(count, list.length) }, (_, at) => list[(start + at) % list.length])

/** One record a line, its parts parted by "|". */
export const lines = (text: string): string[][] =>
  text
    .trim()
    .split('\n')
    .map(line => line.split('|'))

import dayjs from 'dayjs'
import { shallowReactive } from 'vue'
import { PickerSheet } from './picker_sheet'

const formats = { moment: 'YYYY-MM-DD HH:mm', day: 'YYYY-MM-DD', month: 'YYYY-MM', year: 'YYYY' }
export type Precision = keyof typeof formats

/** A time as forms write it, such as "2026-03-08 09:30" or "2026-03-08". These texts sort by time. */
export const momentText = (time?: dayjs.ConfigType, precision: Precision = 'moment'): string =>
  dayjs(time).format(formats[precision])

export interface MomentBounds {
  /** Where the sheet begins, whatever has been chosen. */
  opens?: string
  earliest?: string
  latest?: string
  /** Where the sheet opens while nothing is chosen; else at the earliest. */
  likely?: string
}

/** Whoever takes what the sheet offers gets an hour. */
export const endBounds = (start: string): MomentBounds =>
  start ? { earliest: start, likely: momentText(dayjs(start).add(1, 'hour')) } : {}

const numbers = (moment: string) => (moment.match(/\d+/g) ?? []).map(Number)
const units = ['年', '月', '日', '时', '分']

/** What each column offers between the bounds, and how near the wanted moment can be kept, column by column. */
export function momentColumns(wanted: number[], earliest: string, latest: string) {
  const low = numbers(earliest)
  const high = numbers(latest > earliest ? latest : earliest)
  const near: number[] = []
  // A bound counts for a column only while all columns before it stand on that bound.
  let atLow = true
  let atHigh = true
  const columns = low.map((_, at) => {
    const days = new Date(near[0], near[1], 0).getDate()
    const first = atLow ? low[at] : [0, 1, 1, 0, 0][at]
    const last = atHigh ? high[at] : [9999, 12, days, 23, 59][at]
    const value = Math.min(Math.max(wanted[at] ?? first, first), last)
    near.push(value)
    atLow &&= value === low[at]
    atHigh &&= value === high[at]
    return Array.from({ length: last - first + 1 }, (_, place) => ({
      text: `${String(first + place).padStart(2, '0')}${units[at]}`,
      value: first + place,
    }))
  })
  return { columns, near }
}

/** A sheet with a column for each part of a time: the screen draws `<MomentSheet />` once, and asks with `askMoment`. */
export function useMomentSheet(title: string, precision: Precision, onChoose: (moment: string) => void) {
  const sheet = shallowReactive({ show: false, left: false, earliest: '', latest: '', near: [] as number[] })
  const columnsFor = (wanted: (string | number)[]) => momentColumns(wanted.map(Number), sheet.earliest, sheet.latest)

  /** Begins with the value; left without a choice, it opens again as it was left. */
  function askMoment(value: string, { opens, earliest, latest, likely = earliest }: MomentBounds = {}): void {
    const cut = (moment: string) => moment.slice(0, formats[precision].length)
    sheet.earliest = cut(earliest || momentText(dayjs().subtract(100, 'year')))
    sheet.latest = cut(latest || momentText(dayjs().add(20, 'year')))
    const kept = value >= sheet.earliest && value
    const wanted = sheet.left && !opens ? sheet.near : numbers(opens || kept || likely || momentText())
    Object.assign(sheet, { show: true, near: columnsFor(wanted).near })
  }
  function choose(values: (string | number)[]): void {
    const [year, month = 1, ...rest] = columnsFor(values).near
    Object.assign(sheet, { show: false, left: false })
    onChoose(momentText(new Date(year, month - 1, ...rest), precision))
  }

  const MomentSheet = () => (
    <PickerSheet
      show={sheet.show}
      title={title}
      columns={columnsFor(sheet.near).columns}
      values={sheet.near}
      onValues={values => {
        sheet.near = columnsFor(values).near
      }}
      onConfirm={choose}
      onLeave={() => Object.assign(sheet, { show: false, left: true })}
    />
  )
  return { MomentSheet, askMoment }
}

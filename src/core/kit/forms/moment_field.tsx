import dayjs from 'dayjs'
import { defineComponent, type PropType, shallowReactive } from 'vue'
import { ChoiceField } from './choice_field'
import { PickerSheet } from './picker_sheet'

/** A date and time as forms write it, such as "2026-03-08 09:30". These texts sort by time. */
export const momentText = (time?: dayjs.ConfigType): string => dayjs(time).format('YYYY-MM-DD HH:mm')

export interface MomentBounds {
  earliest?: string
  latest?: string
}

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
  const columns = units.map((unit, at) => {
    const days = new Date(near[0], near[1], 0).getDate()
    const first = atLow ? low[at] : [0, 1, 1, 0, 0][at]
    const last = atHigh ? high[at] : [9999, 12, days, 23, 59][at]
    const value = Math.min(Math.max(wanted[at], first), last)
    near.push(value)
    atLow &&= value === low[at]
    atHigh &&= value === high[at]
    return Array.from({ length: last - first + 1 }, (_, place) => ({
      text: `${String(first + place).padStart(2, '0')}${unit}`,
      value: first + place,
    }))
  })
  return { columns, near }
}

/** A date and a time, chosen in one sheet between an earliest and a latest moment. */
export const MomentField = defineComponent({
  props: {
    label: { type: String, required: true },
    value: { type: String, default: '' },
    required: Boolean,
    /** Settled when the sheet opens; null keeps it closed, after the screen has said why. */
    bounds: { type: Function as PropType<() => MomentBounds | null>, default: () => ({}) },
    onChange: { type: Function as PropType<(moment: string) => void>, required: true },
  },
  setup(props) {
    const sheet = shallowReactive({ show: false, kept: false, earliest: '', latest: '', near: [] as number[] })
    const nearest = (wanted: number[]) => momentColumns(wanted, sheet.earliest, sheet.latest).near

    function open(): void {
      // Left without a choice, the sheet opens again as it was.
      if (!sheet.kept) {
        const bounds = props.bounds()
        if (!bounds) return
        sheet.earliest = bounds.earliest ?? momentText(dayjs().subtract(10, 'year'))
        sheet.latest = bounds.latest ?? momentText(dayjs().add(10, 'year'))
        sheet.near = nearest(numbers(props.value || bounds.earliest || momentText()))
      }
      Object.assign(sheet, { show: true, kept: true })
    }
    function choose(values: (string | number)[]): void {
      Object.assign(sheet, { show: false, kept: false })
      const [year, month, ...rest] = nearest(values.map(Number))
      props.onChange(momentText(new Date(year, month - 1, ...rest)))
    }

    return () => (
      <>
        <ChoiceField label={props.label} value={props.value} required={props.required} onTap={open} />
        {sheet.near.length > 0 && (
          <PickerSheet
            show={sheet.show}
            title={props.label}
            columns={momentColumns(sheet.near, sheet.earliest, sheet.latest).columns}
            values={sheet.near}
            onValues={values => {
              sheet.near = nearest(values.map(Number))
            }}
            onConfirm={choose}
            onLeave={() => {
              sheet.show = false
            }}
          />
        )}
      </>
    )
  },
})

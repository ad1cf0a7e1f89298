import dayjs from 'dayjs'
import { DatePicker, type PickerConfirmEventParams } from 'vant'
import { defineComponent, type PropType, shallowReactive } from 'vue'
import { useVek } from '../../client/vek'
import { FootSheet } from '../page/foot_sheet'

export interface Days {
  /** Such as "2026-03-08", empty while none is chosen. */
  start: string
  end: string
}

const names = { start: '开始时间', end: '结束时间' }
type Side = keyof Days

/** Two days with a "~" between them, each chosen in a sheet; the end never lies before the start when it is chosen. */
export const DayRange = defineComponent({
  props: {
    start: { type: String, required: true },
    end: { type: String, required: true },
    placeholders: { type: Object as PropType<Days>, default: () => ({ start: '请选择', end: '请选择' }) },
    /** The end waits until there is a start, and doesn't hold the start back. */
    startFirst: Boolean,
    /** Milliseconds that the sheet waits, where a keyboard has to go away first. */
    wait: { type: Number, default: 0 },
    onChange: { type: Function as PropType<(days: Days) => void>, required: true },
  },
  setup(props) {
    const vek = useVek()
    const sheet = shallowReactive({ show: false, side: 'start' as Side, values: [] as string[] })
    const leave = () => {
      sheet.show = false
    }

    /** The day that the other field sets as a bound. */
    const earliest = (side: Side) => (side === 'end' ? props.start : '')
    const latest = (side: Side) => (side === 'start' && !props.startFirst ? props.end : '')

    function open(side: Side): void {
      if (side === 'end' && props.startFirst && !props.start) return vek.toast(props.placeholders.start)
      const values = (props[side] || latest(side) || dayjs().format('YYYY-MM-DD')).split('-')
      setTimeout(() => Object.assign(sheet, { show: true, side, values }), props.wait)
    }
    function choose({ selectedValues }: PickerConfirmEventParams): void {
      sheet.show = false
      props.onChange({ start: props.start, end: props.end, [sheet.side]: selectedValues.join('-') })
    }
    const bounds = () => ({
      minDate: dayjs(earliest(sheet.side) || dayjs().subtract(100, 'year')).toDate(),
      maxDate: dayjs(latest(sheet.side) || dayjs().add(20, 'year')).toDate(),
    })

    const field = (side: Side) => (
      <button
        type="button"
        class={['h-11 min-w-0 flex-1 rounded-lg bg-ground px-2 text-sm', !props[side] && 'text-muted']}
        aria-label={names[side]}
        onClick={() => open(side)}
      >
        {props[side] || props.placeholders[side]}
      </button>
    )
    return () => (
      <div class="flex items-center gap-2">
        {field('start')}~{field('end')}
        <FootSheet show={sheet.show} onLeave={leave}>
          <DatePicker
            v-model={sheet.values}
            title={names[sheet.side]}
            {...bounds()}
            onConfirm={choose}
            onCancel={leave}
          />
        </FootSheet>
      </div>
    )
  },
})

import { defineComponent, type PropType } from 'vue'
import { useVek } from '../../client/vek'
import { type MomentBounds, useMomentSheet } from './moment_sheet'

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
    const sheet = (side: Side) =>
      useMomentSheet(names[side], 'day', day => props.onChange({ start: props.start, end: props.end, [side]: day }))
    const sheets = { start: sheet('start'), end: sheet('end') }

    function open(side: Side): void {
      if (side === 'end' && props.startFirst && !props.start) return vek.toast(props.placeholders.start)
      const bounds: MomentBounds =
        side === 'end' ? { earliest: props.start } : { latest: props.startFirst ? '' : props.end }
      setTimeout(() => sheets[side].askMoment(props[side], bounds), props.wait)
    }

    const field = (side: Side) => {
      const { MomentSheet } = sheets[side]
      return (
        <>
          <button
            type="button"
            class={[
              'min-h-12 min-w-0 flex-1 rounded-lg bg-ground px-4 py-1 text-left leading-tight',
              !props[side] && 'text-faint',
            ]}
            aria-label={names[side]}
            onClick={() => open(side)}
          >
            {props[side] || props.placeholders[side]}
          </button>
          <MomentSheet />
        </>
      )
    }
    return () => (
      <div class="flex items-center gap-2">
        {field('start')}~{field('end')}
      </div>
    )
  },
})

import { defineComponent, onBeforeUnmount, onMounted, shallowRef, watch } from 'vue'
import { textOf } from '../../client/texts'
import { IconButton } from '../display/icon_button'
import { RetryLine } from '../page/retry'
import type { DrawnChart } from './chart_engine'
import { type ChartRecord, pagesOf } from './chart_record'

interface Props {
  chart: ChartRecord
  /** Hears the place of a tapped bar or point in the whole data. */
  onTap?: (at: number) => void
}

/** Draws a chart as wide as its place; its height comes with the class. */
export const Chart = defineComponent((props: Props) => {
  const place = shallowRef<HTMLElement>()
  const failed = shallowRef(false)
  const page = shallowRef(1)
  const pressed = shallowRef(0)
  let engine: typeof import('./chart_engine') | null
  let drawn: DrawnChart | undefined

  /** The place gets its size with its page, and another one with larger letters or another width. */
  const observer = new ResizeObserver(() => {
    const { value: element } = place
    if (!engine || !element?.clientWidth || !element.clientHeight) return
    const tapped = (at: number) => props.chart.items[at] && props.onTap?.(at)
    drawn ??= engine.beginChart(element, props.onTap && tapped)
    drawn.draw(props.chart)
    showPage()
  })

  function showPage(): void {
    const { window } = props.chart
    if (window && page.value > 1) drawn?.turnTo((page.value - 1) * window, window)
  }

  async function begin(): Promise<void> {
    failed.value = false
    engine = await import('./chart_engine').catch(() => null)
    if (!engine) failed.value = true
    else if (place.value) observer.observe(place.value)
  }

  function turn(by: number): void {
    pressed.value = by
    const { window = 0 } = props.chart
    const next = Math.min(Math.max(page.value + by, 1), pagesOf(props.chart))
    if (next < 1) return
    page.value = next
    drawn?.turnTo((next - 1) * window, window)
  }

  onMounted(begin)
  onBeforeUnmount(() => {
    observer.disconnect()
    drawn?.end()
    drawn = undefined
    place.value = undefined
  })
  watch(
    () => props.chart,
    chart => {
      page.value = 1
      pressed.value = 0
      drawn?.draw(chart)
    },
  )

  const turner = (by: number, label: string) => (
    <IconButton
      class={['*:size-5!', pressed.value === by ? 'text-theme' : 'text-muted']}
      icon={by < 0 ? 'back' : 'next'}
      label={label}
      onTap={() => turn(by)}
    />
  )

  return () => {
    const { kind, items, caption = '', window, paged, percent } = props.chart
    const round = kind === 'pie' || kind === 'ring'
    const told = items.map(({ name, value }) => `${textOf(name)}${textOf(value)}${percent ? '%' : ''}`)
    // What is pulled sideways here does not turn the pages around it.
    const own = window && { onTouchstart: (event: TouchEvent) => event.stopPropagation() }
    return (
      <div class={['flex flex-col text-theme', paged ? 'h-80' : 'h-64', round && 'max-h-[72vw]']}>
        {failed.value && <RetryLine onTap={begin} />}
        <div
          ref={place}
          // A finger that begins on a bar would lose its way when the bar is drawn anew.
          class={['min-h-0 flex-1 [&_svg_*]:pointer-events-none', window && 'touch-pan-y']}
          role="img"
          aria-label={[caption, ...told].join(' ')}
          {...own}
        />
        {paged && (
          <div class="flex items-center justify-center gap-3 text-ink">
            {turner(-1, '上一页')}
            <span class="min-w-10 text-center tabular-nums">
              {items.length ? page.value : 0}/{pagesOf(props.chart)}
            </span>
            {turner(1, '下一页')}
          </div>
        )}
      </div>
    )
  }
})

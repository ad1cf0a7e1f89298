import { BarChart, LineChart, PieChart } from 'echarts/charts'
import { DataZoomInsideComponent, GridComponent, LegendScrollComponent, TooltipComponent } from 'echarts/components'
import { color, init, use } from 'echarts/core'
import { SVGRenderer } from 'echarts/renderers'
import { chartLook, type Ground } from './chart_look'
import type { ChartRecord } from './chart_record'

/** The drawing library, of which the app carries only this; it is loaded with the first chart. */
use([
  ...[BarChart, LineChart, PieChart],
  ...[GridComponent, LegendScrollComponent, TooltipComponent, DataZoomInsideComponent],
  SVGRenderer,
])

/** The golden angle: however many colours there are, none comes close to one before it. */
const turn = 137.5

function groundOf(element: HTMLElement): Ground {
  const style = getComputedStyle(element)
  const token = (name: string) => style.getPropertyValue(name).trim()
  const theme = color.parse(style.color) ? style.color : '#d61d1d'
  return {
    width: element.clientWidth,
    height: element.clientHeight,
    px: size => (size / 17) * Number.parseFloat(getComputedStyle(document.documentElement).fontSize),
    theme,
    ink: token('--color-ink'),
    muted: token('--color-muted'),
    line: token('--color-line'),
    slice: at =>
      color.modifyHSL(
        theme,
        hue => (hue + at * turn) % 360,
        hsl => Math.min(Number(hsl), 0.62),
        at % 2 ? 0.6 : 0.5,
      ) ?? theme,
  }
}

export interface DrawnChart {
  /** Draws a record, in the size and the colours that the page has now. */
  draw: (record: ChartRecord) => void
  /** Shows the window that begins at an item. */
  turnTo: (at: number, window: number) => void
  end: () => void
}

/** Begins a chart in an element. `onTap` hears which bar or point of the whole data has been tapped. */
export function beginChart(element: HTMLElement, onTap?: (at: number) => void): DrawnChart {
  const chart = init(element, null, { renderer: 'svg' })
  // A low bar is hard to hit, so all the height above it and its name count.
  if (onTap)
    chart.getZr().on('click', ({ offsetX }) => {
      const ground = chart.convertToPixel({ yAxisIndex: 0 }, 0)
      // Bars that are out of view lie on beside it.
      if (!chart.containPixel('grid', [offsetX, ground - 1])) return
      onTap(Math.round(chart.convertFromPixel({ xAxisIndex: 0 }, offsetX)))
    })
  return {
    draw(record) {
      chart.resize()
      chart.setOption(chartLook(record, groundOf(element)), true)
    },
    turnTo: (at, window) => chart.dispatchAction({ type: 'dataZoom', startValue: at, endValue: at + window - 1 }),
    end: () => chart.dispose(),
  }
}

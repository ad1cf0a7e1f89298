import { type EChartsCoreOption, format } from 'echarts/core'
import { textOf } from '../../client/texts'
import { type ChartItem, type ChartRecord, pagesOf } from './chart_record'

/** Colours and sizes of the page that a chart stands in, which the drawing library cannot read for itself. */
export interface Ground {
  /** Room in px. */
  width: number
  height: number
  /** A size of the layout in px, as large as the user's letters make it. */
  px: (size: number) => number
  theme: string
  ink: string
  muted: string
  line: string
  /** Colours that can be told apart, neighbours most of all. */
  slice: (at: number) => string
}

const inLines = (name: string, length: number) =>
  [...textOf(name)].map((letter, at) => (at && at % length === 0 ? `\n${letter}` : letter)).join('')

export const inPairs = (name: string) => inLines(name, 2)

/** Breaks a name that has no room into lines of one length, so that no letter is left alone. */
export function inEvenLines(name: string, room: number): string {
  const { length } = name
  // Figures are narrower, and a number is not broken.
  if (length <= room || !/^\p{Script=Han}+$/u.test(name)) return name
  return inLines(name, Math.ceil(length / Math.ceil(length / room)))
}

const share = (value: number, percent: number) => `${value}(${percent}%)`

interface Touched extends ChartItem {
  percent: number
}

/** How wide a text stands, in px. */
const widthOf = (text: string, size: number) => format.getTextRect(textOf(text), `${size}px sans-serif`).width

/** A legend that has no room turns its pages in columns of one width, so that no name is cut at the edge. */
function inColumns(items: ChartItem[], { width, px }: Ground): { width?: number; letters?: object } {
  const widths = items.map(({ name, short = name }) => widthOf(short, px(13)))
  const beside = px(12) + px(14) + 5
  if (widths.reduce((sum, name) => sum + name + beside, 0) <= width) return {}
  // The library keeps room for a page number of this length.
  const turners = px(14) * 1.2 + widthOf('xx/xx', px(12)) + 10
  const room = width - turners
  const widest = Math.max(...widths)
  const column = Math.min(widest, room - beside)
  const shown = Math.max(Math.floor(room / (column + beside)), 1)
  return {
    // A page reaches the next column by a hair, or the next page would begin with the last name of this one.
    width: turners + shown * (column + beside) + 0.01,
    // Only with a ground of its own a text is as wide as it is told to be.
    letters: { width: column, overflow: column < widest ? 'truncate' : undefined, backgroundColor: 'transparent' },
  }
}

function pie({ kind, items, caption, joint = '：', shares }: ChartRecord, ground: Ground): EChartsCoreOption {
  const { width, height, px, ink, muted, slice } = ground
  const labels = items.flatMap(({ name, value }) => (shares ? [name, share(value, 99.99)] : name))
  const widest = Math.min(Math.max(...labels.map(label => widthOf(label, px(12))), px(12)), px(12) * 8)
  // Long labels need the room at the sides.
  const room = (width / 2 - widest - px(8)) / (0.3 * Math.min(width, height) + px(14))
  const size = Math.min(Math.max(room, 0.42), 1)
  const { letters, ...columns } = inColumns(items, ground)
  const tip = ({ name, value, percent }: Touched) =>
    [caption, `${name}${joint}${share(value, percent)}`].filter(Boolean).join('\n')
  const label = ({ name, value, percent }: Touched) => (shares ? `${name}\n${share(value, percent)}` : name)
  return {
    color: items.map((_, at) => slice(at)),
    // Names come from the server: the tip is drawn, not made of markup.
    tooltip: { renderMode: 'richText', confine: true, formatter: tip, textStyle: { fontSize: px(13), color: ink } },
    legend: {
      type: 'scroll',
      left: 'center',
      bottom: 0,
      itemWidth: px(14),
      itemHeight: px(10),
      itemGap: px(12),
      pageButtonGap: 0,
      pageIconSize: px(14),
      pageIconColor: ink,
      pageTextStyle: { fontSize: px(12), color: muted },
      ...columns,
      textStyle: { fontSize: px(13), color: ink, ...letters },
      formatter: (name: string) => items.find(item => item.name === name)?.short ?? name,
    },
    series: {
      type: 'pie',
      radius: [kind === 'ring' ? `${40 * size}%` : 0, `${60 * size}%`],
      center: ['50%', '42%'],
      data: items,
      // What nobody counts for stands in the legend alone.
      minShowLabelAngle: 0.01,
      label: { formatter: label, overflow: 'break', bleedMargin: 0, fontSize: px(12), lineHeight: px(16), color: ink },
      labelLine: { length: px(10), length2: px(4 * size) },
    },
  }
}

/** The last page is filled up, or its window would close around the few that are left. */
function filled(record: ChartRecord): (ChartItem | undefined)[] {
  const { items, window = 0, paged } = record
  return paged ? Array.from({ length: pagesOf(record) * window }, (_, at) => items[at]) : items
}

function axes(record: ChartRecord, ground: Ground): EChartsCoreOption {
  const { kind, caption, along, percent, window, pairs, barWidth = 31 } = record
  const { width, px, theme, ink, muted, line } = ground
  const items = filled(record)
  const unit = percent ? '%' : ''
  const text = { fontSize: px(12), color: muted }
  const shown = Math.min(window ?? items.length, items.length) || 1
  // No name is broken into single letters.
  const place = Math.max((width - px(60)) / shown - px(4), px(25))
  const whole = { width: pairs ? undefined : place, overflow: 'break', lineHeight: px(15) }
  const room = window ? Number.POSITIVE_INFINITY : Math.floor(place / px(12))
  return {
    grid: { left: px(12), right: px(12), top: px(caption ? 4 : 24), bottom: px(8), outerBoundsMode: 'same' },
    xAxis: {
      type: 'category',
      name: along,
      nameTextStyle: text,
      data: items.map(item => (pairs ? inPairs(item?.name ?? '') : inEvenLines(item?.name ?? '', room))),
      boundaryGap: kind !== 'curve',
      axisTick: { show: false },
      // Below bars that reach under zero.
      axisLine: { onZero: false, lineStyle: { color: line } },
      axisLabel: { ...text, interval: 0, ...(window ? { rotate: 45 } : whole) },
    },
    yAxis: {
      type: 'value',
      name: caption,
      nameTextStyle: { ...text, align: 'left', padding: [0, 0, 0, -px(24)] },
      // Above the figure of a bar that is full.
      nameGap: px(24),
      minInterval: percent ? undefined : 1,
      ...(percent && { min: 0, max: 100 }),
      axisLabel: { ...text, formatter: `{value}${unit}` },
      splitLine: { lineStyle: { color: line } },
    },
    dataZoom: window && {
      type: 'inside',
      startValue: 0,
      endValue: window - 1,
      zoomLock: true,
      // The page around it still scrolls.
      preventDefaultMouseMove: false,
    },
    series: {
      type: kind === 'bars' ? 'bar' : 'line',
      name: caption,
      data: items.map(item => item?.value ?? '-'),
      barMaxWidth: px(barWidth),
      itemStyle: { color: theme, borderRadius: px(2) },
      lineStyle: { color: theme, width: px(3) },
      smooth: kind === 'curve',
      symbol: 'circle',
      symbolSize: px(8),
      areaStyle: kind === 'area' ? { color: theme, opacity: 0.15 } : undefined,
      label: {
        show: kind !== 'curve',
        position: 'top',
        formatter: `{c}${unit}`,
        fontSize: px(12),
        color: ink,
        // Lines run through some of them.
        textBorderColor: '#fff',
        textBorderWidth: px(2),
      },
    },
  }
}

/** A chart as the drawing library takes it. */
export function chartLook(record: ChartRecord, ground: Ground): EChartsCoreOption {
  const look = record.kind === 'pie' || record.kind === 'ring' ? pie(record, ground) : axes(record, ground)
  return { animationDuration: 400, animationDurationUpdate: 400, ...look }
}

/**
 * What a chart shows. A new record draws the chart anew, from its first page on: make it where the answer is read, not
 * while drawing.
 */
export interface ChartRecord {
  /** Bars, a line with the ground below it shaded, a smooth line, a pie, and a pie with a hole. */
  kind: 'bars' | 'area' | 'curve' | 'pie' | 'ring'
  items: ChartItem[]
  /** Over the value axis, or at the head of a slice's tip. */
  caption?: string
  /** Names what stands along the bottom. */
  along?: string
  /** Parts name and value in a slice's tip. */
  joint?: string
  /** The values are per cent of something. */
  percent?: boolean
  /** So many bars or points stand in view, and the others come with a pull; their names stand slanted. */
  window?: number
  /** Buttons below turn from one window to the next. */
  paged?: boolean
  /** Names stand in lines of two letters. */
  pairs?: boolean
  /** Bars are at most so wide, in px of the layout. */
  barWidth?: number
  /** Slices tell their value and share beside their name. */
  shares?: boolean
}

export interface ChartItem {
  name: string
  value: number
  /** What the legend shows for a long name. */
  short?: string
}

export const pagesOf = ({ items, window = items.length }: ChartRecord) => Math.ceil(items.length / window) || 0

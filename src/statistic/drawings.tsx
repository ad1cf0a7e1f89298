/*
 * Turns one drawing into a figure with an optional title. Drawings carry no tag for their kind:
 * the key that is present decides between rings, rows, a table and a chart. Only a chart can react
 * to a tap, by opening the page that its `opens` names.
 */
import { useVek } from '../core/client/vek'
import { Chart } from '../core/kit/charts/chart'
import { ProgressRing } from '../core/kit/display/progress_ring'
import type { Drawing, Ring } from './dashboard_record'

/**
 * Rings without figures are drawn too, with "--" for the count and 0%. Three stand in one row; any
 * other number is set in four columns, or two on narrow screens. The place of a ring also picks
 * its colour.
 */
const rings = (all: Ring[]) => (
  <ul class={['grid gap-y-3', all.length === 3 ? 'grid-cols-3' : 'grid-cols-4 max-[350px]:grid-cols-2']}>
    {all.map(({ name, count, percent = 0 }, at) => (
      <li key={at} class="flex flex-col items-center gap-1.5 text-sm">
        <ProgressRing percent={Number(percent)} colour={at}>
          <span class="font-medium">{count ?? '--'}人</span>
          <span>{percent}%</span>
        </ProgressRing>
        {name}
      </li>
    ))}
  </ul>
)

/**
 * Labels serve as keys, so they must differ within one drawing.
 */
const rows = (all: [label: string, value: unknown][]) => (
  <dl>
    {all.map(([label, value]) => (
      <div key={label} class="flex justify-between gap-4 border-b border-line py-3">
        <dt class="text-muted">{label}</dt>
        <dd class="font-medium tabular-nums">{value}</dd>
      </div>
    ))}
  </dl>
)

/**
 * The first line sets the number of columns, so the others should be as long. The last title spans
 * what is left: one title over lines of two cells gets 2 - 0 = 2, and three titles over five cells
 * give the third 5 - 2 = 3.
 */
const table = (head: string[], lines: unknown[][]) => (
  <table class="w-full text-center text-sm">
    <thead class="bg-theme-soft">
      <tr>
        {head.map((title, at) => (
          <th
            key={at}
            class="px-1 py-2.5 font-medium"
            colspan={at === head.length - 1 ? (lines[0]?.length ?? 0) - at : undefined}
          >
            {title}
          </th>
        ))}
      </tr>
    </thead>
    <tbody>
      {lines.map((cells, at) => (
        <tr key={at} class="border-b border-line">
          {cells.map((cell, at) => (
            <td key={at} class="px-1 py-2.5 wrap-anywhere tabular-nums">
              {cell}
            </td>
          ))}
        </tr>
      ))}
    </tbody>
  </table>
)

/** Draws what an answer holds. */
export function Drawn({ drawing }: { drawing: Drawing }) {
  const vek = useVek()
  const body = () => {
    if ('rings' in drawing) return rings(drawing.rings)
    if ('rows' in drawing) return rows(drawing.rows)
    if ('head' in drawing) return table(drawing.head, drawing.lines)
    // With the other three kinds ruled out, only a chart remains.
    const { chart, opens } = drawing
    return <Chart chart={chart} onTap={opens && (at => vek.open(...opens(at)))} />
  }
  return (
    <figure class={[!('rows' in drawing) && 'mb-4 last:mb-0']}>
      {drawing.title && <figcaption class="pb-2 font-medium">{drawing.title}</figcaption>}
      {body()}
    </figure>
  )
}

import { orNone } from '../../client/texts'
import { Dated } from './dated'
import type { LabelRow } from './label_rows'

/** Labels with their values right behind them, for long labels and short values. */
export function LabelLines({ rows }: { rows: LabelRow[] }) {
  return (
    <div class="grid gap-2 empty:hidden">
      {rows.map(([label, value]) => (
        <p key={label} class="leading-snug wrap-anywhere">
          <span class="text-muted">{label}</span>
          <Dated text={orNone(value)} />
        </p>
      ))}
    </div>
  )
}

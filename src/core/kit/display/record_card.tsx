import { useVek, type Vek } from '../../client/vek'
import type { LabelRow } from './label_rows'
import { type CardAction, LineCard } from './line_card'
import { Badge, type StateLook } from './state_badge'

/** What a card tells of a record, and where a tap on it leads. */
export interface Card {
  title?: string
  badge?: StateLook
  rows: LabelRow[]
  open?: (vek: Vek) => void
  /** Something else that can be done with it. */
  action?: CardAction
}

export function RecordCard({ title, badge, rows, open, action }: Card) {
  const vek = useVek()
  const aside = badge && <Badge look={badge} />
  return <LineCard title={title} aside={aside} rows={rows} onTap={open && (() => open(vek))} action={action} />
}

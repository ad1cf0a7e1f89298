import { type LabelRow, LabelRows } from './label_rows'

interface Props {
  title?: string
  /** Stands at the end of the title's line, such as a state. */
  aside?: unknown
  rows: LabelRow[]
  /** Without it the card cannot be tapped. */
  onTap?: () => void
}

/** A record in a list on grey ground: a white card with what it is called and a few lines about it. */
export function LineCard({ title, aside, rows, onTap }: Props) {
  const Card = onTap ? 'button' : 'article'
  return (
    <Card
      type={onTap && 'button'}
      class="mx-3 mt-3 block w-[calc(100%-24px)] rounded-xl bg-white px-4 py-3 text-left"
      onClick={onTap}
    >
      {title && (
        <header class="flex items-center justify-between gap-3 pb-1">
          <h2 class="text-lg font-medium wrap-anywhere">{title}</h2>
          {aside}
        </header>
      )}
      <LabelRows compact rows={rows} />
    </Card>
  )
}

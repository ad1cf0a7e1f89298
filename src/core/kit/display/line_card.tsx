import { type LabelRow, LabelRows } from './label_rows'

interface Props {
  title?: string
  /** Stands at the end of the title's line, such as a state. */
  aside?: unknown
  rows: LabelRow[]
  /** Without it the card cannot be tapped. */
  onTap?: () => void
  /** Something else that can be done with the record, at the card's foot. */
  action?: CardAction
}

export interface CardAction {
  label: string
  onTap: () => void
}

/** A record in a list on grey ground: a white card with what it is called and a few lines about it. */
export function LineCard({ title, aside, rows, onTap, action }: Props) {
  const Content = onTap ? 'button' : 'div'
  return (
    <article class="mx-3 mt-3 rounded-xl bg-white">
      <Content type={onTap && 'button'} class="block w-full px-4 py-3 text-left" onClick={onTap}>
        {title && (
          <header class="flex items-center justify-between gap-3 pb-1">
            <h2 class="text-lg font-medium wrap-anywhere whitespace-pre-line">{title}</h2>
            {aside}
          </header>
        )}
        <LabelRows compact rows={rows} />
      </Content>
      {action && (
        <button type="button" class="block min-h-11 w-full border-t border-line text-theme" onClick={action.onTap}>
          {action.label}
        </button>
      )}
    </article>
  )
}

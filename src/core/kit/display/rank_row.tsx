import type { FunctionalComponent } from 'vue'
import { PlaceMark } from './place_mark'

interface Props {
  /** Counted from 1. */
  place: number
  /** The first three get medals. */
  medals?: boolean
  name: string
  line?: string
  onTap?: () => void
}

/** A place in a ranking, whose it is, and at the right what earned it. */
export const RankRow: FunctionalComponent<Props> = ({ place, medals, name, line, onTap }, { slots }) => {
  const Row = onTap ? 'button' : 'div'
  return (
    <Row
      type={onTap && 'button'}
      class="flex min-h-16 w-full items-center gap-3 border-b border-line px-4 py-2 text-left"
      onClick={onTap}
    >
      <PlaceMark place={place} plain={!medals} />
      <span class="min-w-0 flex-1">
        <span class="block wrap-anywhere">{name}</span>
        {line && <span class="block text-sm text-muted wrap-anywhere">{line}</span>}
      </span>
      <span class="flex-none text-right">{slots.default?.()}</span>
    </Row>
  )
}

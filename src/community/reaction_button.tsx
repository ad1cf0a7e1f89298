import { useVek } from '../core/client/vek'
import { Icon } from '../core/kit/display/icon'
import type { ContentKind } from './content_kinds'
import { type Reacted, reactionsTo, toggleReaction } from './reactions'
import './reaction_button.css'

const marks = {
  zan: { label: '点赞', icon: 'like', flag: 'zaned', count: 'zanTimes' },
  favor: { label: '收藏', icon: 'star', flag: 'favored', count: 'favorTimes' },
} as const

export type Mark = keyof typeof marks

interface Props {
  mark: Mark
  kind: ContentKind
  record: Reacted
  /** Shows no number. */
  bare?: boolean
  /** Only shows how things stand. */
  still?: boolean
}

/** A like or a favourite, with the number of those who gave one; coloured for whoever is among them. */
export function ReactionButton({ mark, kind, record, bare, still }: Props) {
  const vek = useVek()
  const { label, icon, flag, count } = marks[mark]
  const reactions = reactionsTo(kind, record)
  const number = bare ? '' : (reactions[count] ?? 0)
  return (
    <button
      type="button"
      class={['reaction', reactions[flag] && 'text-theme']}
      aria-label={`${label}${number}`}
      aria-pressed={!!reactions[flag]}
      disabled={still}
      onClick={() => toggleReaction(vek, kind, record, mark)}
    >
      <Icon name={icon} />
      {number}
    </button>
  )
}

/*
 * Draws one letter of a list as a button with its title, its time and a badge for its state. The
 * list hands in the state as a text, usually from the table of names here, and says whether the
 * row is tinted.
 */
import { Icon } from '../../core/kit/display/icon'
import { Badge, pending, settled } from '../../core/kit/display/state_badge'
import type { LetterRecord } from './letter_record'

/**
 * Stands in the table and in the comparison that picks the badge, so both change together.
 */
const waiting = '未回复'

/** What the states are called. */
export const letterStates: Record<string, string | undefined> = { 0: waiting, 1: '已回复' }

interface Props {
  /**
   * Two fields are enough, so records other than letters can be shown too if they have them.
   */
  letter: Pick<LetterRecord, 'title' | 'createTime'>
  state?: string
  tinted: boolean
  onTap: () => void
}

/** A letter to the secretary: an envelope with a stamp, every other one on a tinted paper. */
export function LetterRow({ letter, state, tinted, onTap }: Props) {
  // State 0 is called 未回复 in the table and gets the pending badge; any other text gets the settled
  // one. Without a text there is no badge.
  return (
    <div class="px-3 pt-3 last:pb-3">
      <div class="rounded-xl bg-white">
        <button
          type="button"
          class={['flex w-full gap-3 rounded-xl p-4 text-left', tinted && 'bg-theme-soft']}
          onClick={onTap}
        >
          <span class="min-w-0 flex-1">
            <span class="block leading-snug font-medium wrap-anywhere">{letter.title}</span>
            <span class="mt-2 flex items-center justify-between gap-2 text-xs">
              <span class="text-muted">{letter.createTime}</span>
              {state && <Badge look={(state === waiting ? pending : settled)(state)} />}
            </span>
          </span>
          <span class="grid h-12 w-10 flex-none place-items-center border-2 border-dashed border-theme/40 bg-white text-theme *:size-5">
            <Icon name="mail" />
          </span>
        </button>
      </div>
    </div>
  )
}

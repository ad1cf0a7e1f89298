/*
 * Draws one card for a reaction to a text of the member: who reacted, the reaction itself from the
 * default slot, then the author and the shortened text it refers to, and the time. An optional
 * count slot fills the end of the last line.
 */
import type { FunctionalComponent } from 'vue'
import { cutText, textOf } from '../../core/client/texts'
import { Icon, type IconName } from '../../core/kit/display/icon'
import type { Root } from './own_record'

interface Props {
  name: string
  icon: IconName
  time: string
  root: Root
  onTap?: () => void
}

/** Who has done what about a text of the member, and the beginning of that text. */
export const ReceivedCard: FunctionalComponent<Props> = ({ name, icon, time, root, onTap }, { slots }) => {
  // With onTap the card is a real button that the keyboard reaches too; without it, an article,
  // whose type attribute stays undefined and is left out.
  const Card = onTap ? 'button' : 'article'
  const { rootuserName, rootcontent } = root
  return (
    <Card type={onTap && 'button'} class="block w-full border-b border-line px-4 py-3.5 text-left" onClick={onTap}>
      <span class="flex items-start gap-2">
        <span class="min-w-0 flex-1 font-medium wrap-anywhere">{name}</span>
        <Icon name={icon} class="size-5! text-theme" />
      </span>
      <span class="mt-1 block leading-relaxed wrap-anywhere whitespace-pre-line">{slots.default?.()}</span>
      <span class="mt-2 block rounded-lg bg-ground px-3 py-2 text-sm text-muted wrap-anywhere">
        {textOf(rootuserName)}: {cutText(rootcontent, 30, 28)}
      </span>
      <span class="mt-2 flex items-center gap-1 text-xs text-muted">
        <span class="mr-auto">{time}</span>
        {slots.count?.()}
      </span>
    </Card>
  )
}

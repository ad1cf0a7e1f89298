import type { FunctionalComponent, VNode } from 'vue'
import { same } from '../../client/records'
import { Avatar } from './avatar'

interface Props {
  person: { name: string; avatar?: string }
  /** What stands below the name. */
  line?: string | VNode
  onTap?: () => void
}

/** A person with picture and name, a line below, and room at the right; the whole row can be tapped. */
export const PersonRow: FunctionalComponent<Props> = ({ person, line, onTap }, { slots }) => {
  const Row = onTap ? 'button' : 'div'
  return (
    <Row type={onTap && 'button'} class="flex h-[60px] w-full items-center gap-3 px-4 text-left" onClick={onTap}>
      <Avatar class="size-10" fileId={person.avatar} />
      <span class="min-w-0 flex-1">
        <span class={line ? 'block truncate' : 'line-clamp-2 leading-tight wrap-anywhere'}>{person.name}</span>
        {line && <span class="block truncate text-sm text-muted">{line}</span>}
      </span>
      {slots.default?.()}
    </Row>
  )
}

interface HeadProps {
  /** Whoever is `anonymous` wants to be hidden, and shows neither name nor face. */
  person: { name?: string; avatar?: string; anonymous?: unknown }
  line?: string
  /** The words can be tapped. */
  onTap?: () => void
  /** So can the picture, unless it hides someone: then it belongs to the words, or is mute. */
  onFace?: () => void
  mute?: boolean
}

/** Whom a page is about, or whom a post is from; room at the right. */
export const PersonHead: FunctionalComponent<HeadProps> = ({ person, line, onTap, onFace, mute }, { slots }) => {
  const { name, avatar, anonymous } = person
  const hidden = same(anonymous, 1)
  const [shown, below, face] = hidden ? ['匿名', line === undefined ? line : '匿名'] : [name, line, avatar]
  const faceTapped = hidden ? !mute && onTap : onFace
  const picture = <Avatar class="size-11" fileId={face} />
  const Words = onTap ? 'button' : 'div'
  return (
    <div class="flex flex-none items-center gap-3">
      {faceTapped ? (
        <button type="button" class="flex-none" aria-label={hidden ? '详情' : name} onClick={faceTapped}>
          {picture}
        </button>
      ) : (
        picture
      )}
      <Words type={onTap && 'button'} class="min-w-0 flex-1 text-left" onClick={onTap}>
        <span class="block truncate font-medium">{shown}</span>
        <span class="block text-xs leading-snug text-muted">{below}</span>
      </Words>
      {slots.default?.()}
    </div>
  )
}

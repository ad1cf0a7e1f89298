import type { FunctionalComponent } from 'vue'
import { Avatar } from './avatar'

interface Props {
  person: { name: string; avatar?: string }
  /** What stands below the name. */
  line?: string
  onTap?: () => void
}

/** A person with picture and name, a line below, and room at the right; the whole row can be tapped. */
export const PersonRow: FunctionalComponent<Props> = ({ person, line, onTap }, { slots }) => {
  const Row = onTap ? 'button' : 'div'
  return (
    <Row type={onTap && 'button'} class="flex h-[60px] w-full items-center gap-3 px-4 text-left" onClick={onTap}>
      <Avatar class="size-10" fileId={person.avatar} />
      <span class="min-w-0 flex-1">
        <span class="block truncate">{person.name}</span>
        {line && <span class="block truncate text-sm text-muted">{line}</span>}
      </span>
      {slots.default?.()}
    </Row>
  )
}

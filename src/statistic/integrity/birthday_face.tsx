/*
 * Draws a member's avatar, or a person icon on a round tinted ground when the avatar is missing or
 * empty. Both branches have a single root element, which receives the caller's class.
 */
import { Avatar } from '../../core/kit/display/avatar'
import { Icon } from '../../core/kit/display/icon'

/** A member's picture; its size comes with the class. */
export function BirthdayFace({ person }: { person: { userName: string; avatar?: string } }) {
  return person.avatar ? (
    <Avatar fileId={person.avatar} name={person.userName} />
  ) : (
    <span class="grid flex-none place-items-center rounded-full bg-theme-soft text-theme *:size-3/5">
      <Icon name="person" />
    </span>
  )
}

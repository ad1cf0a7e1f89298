/*
 * Draws a room as a button with an icon, its name and a shortened description. Two optional props
 * steer it: look colours the icon and, if it has a text, adds a badge, while a missing onTap
 * disables the button and mutes the name.
 */
import { cutText } from '../../core/client/texts'
import { Icon } from '../../core/kit/display/icon'
import { Badge, type StateLook } from '../../core/kit/display/state_badge'
import type { RoomRecord } from './room_record'

interface Props {
  room: RoomRecord
  /** Its colours, with a text if it tells something. */
  look?: Partial<StateLook>
  /** Without it the room cannot be opened. */
  onTap?: () => void
}

export function RoomRow({ room, look, onTap }: Props) {
  // Without a look both are undefined, so the inline style sets nothing and the colours of the
  // classes apply.
  const { color, background } = look ?? {}
  return (
    <button
      type="button"
      class="mx-3 mt-3 flex w-[calc(100%-24px)] items-center gap-3 rounded-xl bg-white px-4 py-3 text-left"
      disabled={!onTap}
      onClick={onTap}
    >
      <span
        class="grid size-11 flex-none place-items-center rounded-xl bg-ground text-muted"
        style={{ color, background }}
      >
        <Icon name="building" />
      </span>
      <span class="min-w-0 flex-1">
        <span class={['block font-medium wrap-anywhere', !onTap && 'text-muted']}>{room.name}</span>
        <span class="block text-sm text-muted wrap-anywhere">{cutText(room.content, 0, 22)}</span>
      </span>
      {look?.text && <Badge look={look as StateLook} />}
    </button>
  )
}

import { Icon, type IconName } from './icon'

interface Props {
  icon: IconName
  /** What it does, for those who cannot see the sign. */
  label: string
  disabled?: boolean
  onTap: () => unknown
}

/** A sign to tap, where there is no room for a word. */
export function IconButton({ icon, label, disabled, onTap }: Props) {
  return (
    <button
      type="button"
      class="grid size-11 flex-none place-items-center"
      aria-label={label}
      disabled={disabled}
      onClick={() => onTap()}
    >
      <Icon name={icon} />
    </button>
  )
}

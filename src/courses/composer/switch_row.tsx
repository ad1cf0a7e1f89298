/**
 * Shows a labelled checkbox as a switch; the caller keeps `on` and gets the box's new state
 * through `onToggle`.
 */
interface Props {
  label: string
  on: boolean
  onToggle: (on: boolean) => void
}

export const SwitchRow = ({ label, on, onToggle }: Props) => (
  <label class="flex cursor-pointer items-center justify-between">
    {label}
    <input
      type="checkbox"
      class="switch"
      checked={on}
      onChange={event => onToggle((event.target as HTMLInputElement).checked)}
    />
  </label>
)

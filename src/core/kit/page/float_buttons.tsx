import { Icon, type IconName } from '../display/icon'

export interface FloatButton {
  label: string
  icon?: IconName
  /** Stands back behind the others. */
  quiet?: boolean
  disabled?: boolean
  onTap: () => void
}

/** Buttons over the lower right corner of a page, for what it offers to add. */
export function FloatButtons({ buttons }: { buttons: FloatButton[] }) {
  return (
    <div class="float-buttons pointer-events-none fixed right-4 bottom-6 z-10 grid justify-items-end gap-3">
      {buttons.map(({ label, icon = 'plus', quiet, disabled, onTap }) => (
        <button
          key={label}
          type="button"
          disabled={disabled}
          class={[
            'pointer-events-auto flex h-12 items-center gap-1 rounded-full pr-5 pl-4 font-medium shadow-lg *:size-5',
            disabled ? 'bg-white text-muted' : quiet ? 'bg-white text-theme' : 'bg-theme text-white',
          ]}
          onClick={onTap}
        >
          <Icon name={icon} />
          {label}
        </button>
      ))}
    </div>
  )
}

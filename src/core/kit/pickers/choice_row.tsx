import { textOf } from '../../client/texts'
import { Icon } from '../display/icon'

interface Props {
  title: string
  /** Stands beside the title. */
  aside?: string
  /** Stands below the title. */
  line?: string
  ticked: boolean
  disabled?: boolean
  /** Names the group of which only one row can be chosen. */
  group?: string
  /** How far the row stands in. */
  depth?: number
  onTick: () => void
  /** Leads on to what lies below this row. */
  onOpen?: () => void
  /** What lies below unfolds in place, and whether it is unfolded now. */
  open?: boolean
}

/** A row that can be ticked, with an arrow at its end where it leads on. */
export function ChoiceRow({ title, aside, line, ticked, disabled, group, depth = 0, onTick, onOpen, open }: Props) {
  /** The picker decides what is ticked, and may leave it as it was. */
  const tick = ({ target }: Event) => {
    ;(target as HTMLInputElement).checked = ticked
    onTick()
  }
  return (
    <div class="flex h-[60px] border-b border-line" style={{ paddingLeft: `calc(var(--spacing) * ${6 * depth})` }}>
      <label class="flex min-w-0 flex-1 items-center gap-3 px-4">
        <input
          type={group ? 'radio' : 'checkbox'}
          name={group}
          class="tick"
          checked={ticked}
          disabled={disabled}
          onChange={tick}
        />
        <span class={['min-w-0 flex-1', disabled && 'text-muted']}>
          <span class={line ? 'block truncate' : 'line-clamp-2 leading-tight'}>
            {title}
            {aside && <span class="pl-2 text-sm text-muted">{aside}</span>}
          </span>
          {line && <span class="block truncate text-sm text-muted">{line}</span>}
        </span>
      </label>
      {onOpen && (
        <button
          type="button"
          class="grid w-14 flex-none place-items-center text-faint"
          aria-label={`${open ? '收起' : '展开'}${textOf(title)}`}
          aria-expanded={open}
          onClick={onOpen}
        >
          <Icon name="next" class={open !== undefined && ['transition-transform', open ? 'rotate-90' : '-rotate-90']} />
        </button>
      )}
    </div>
  )
}

import { Button } from 'vant'
import { VList } from 'virtua/vue'

interface Choice {
  id: string
  name: string
}

interface Props {
  chosen: Choice[]
  /** Text of the button; the picker puts the count into it where it has one. */
  confirm?: string
  disabled?: boolean
  /** Greyed out, the button still takes taps, and the picker says what is missing. */
  answers?: boolean
  /** A tap anywhere on a chip removes it, not only on its "X". */
  wholeChips?: boolean
  /** Without it the choice is only shown. */
  onRemove?: (id: string) => void
  onConfirm: () => void
}

/** The foot of a picker: what is chosen, each with its "X", and the button that hands it back. */
export function ChoiceBar({ chosen, confirm = '确认', disabled, answers, wholeChips, onRemove, onConfirm }: Props) {
  return (
    <div class="flex h-11 items-center gap-3">
      <div class="@container h-full min-w-0 flex-1">
        <VList data={chosen} horizontal class="sideways choice-chips">
          {{
            default: ({ item: { id, name } }: { item: Choice }) => (
              // No wider than the bar, so that the "X" of a long name is in reach.
              <span key={id} class="flex h-11 max-w-[100cqw] items-center pr-2">
                <span
                  class={[
                    'relative flex h-9 min-w-0 items-center rounded-lg bg-theme-soft pl-3 text-theme',
                    onRemove || 'pr-3',
                  ]}
                >
                  <span class="truncate">{name}</span>
                  {onRemove && (
                    <button
                      type="button"
                      class={['size-11 flex-none', wholeChips && 'after:absolute after:inset-0']}
                      aria-label={`移除${name}`}
                      onClick={() => onRemove(id)}
                    >
                      X
                    </button>
                  )}
                </span>
              </span>
            ),
          }}
        </VList>
      </div>
      <Button
        class={['flex-none', answers && disabled && 'van-button--disabled']}
        type="primary"
        disabled={disabled && !answers}
        aria-disabled={answers && disabled}
        onClick={onConfirm}
      >
        {confirm}
      </Button>
    </div>
  )
}

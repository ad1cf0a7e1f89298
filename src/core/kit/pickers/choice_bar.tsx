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
  onRemove: (id: string) => void
  onConfirm: () => void
}

/** The foot of a picker: what is chosen, each with its "X", and the button that hands it back. */
export function ChoiceBar({ chosen, confirm = '确认', disabled, onRemove, onConfirm }: Props) {
  return (
    <div class="flex h-11 items-center gap-3">
      <div class="h-full min-w-0 flex-1">
        <VList data={chosen} horizontal class="choice-chips">
          {{
            default: ({ item: { id, name } }: { item: Choice }) => (
              <span key={id} class="flex h-11 items-center pr-2">
                <span class="flex items-center rounded-lg bg-theme-soft pl-3 whitespace-nowrap text-theme">
                  <span class="max-w-48 truncate">{name}</span>
                  <button type="button" class="h-9 w-9" aria-label={`移除${name}`} onClick={() => onRemove(id)}>
                    X
                  </button>
                </span>
              </span>
            ),
          }}
        </VList>
      </div>
      <Button class="flex-none" type="primary" disabled={disabled} onClick={onConfirm}>
        {confirm}
      </Button>
    </div>
  )
}

import { same } from '../../client/records'

interface Props<V> {
  choices: (readonly [value: V, text: string])[]
  chosen?: V
  /** Three to a line, in place of one row over a list that can be pulled sideways. */
  lines?: boolean
  onChoose: (value: V) => void
}

/** Choices of which one holds. */
export function Chips<V extends string | number>({ choices, chosen, lines, onChoose }: Props<V>) {
  return (
    <div class={lines ? 'grid grid-cols-3 gap-2.5' : 'chip-row sideways flex flex-none gap-x-1.5 px-3 py-1'}>
      {choices.map(([value, text]) => (
        <button
          key={value}
          type="button"
          class="chip"
          aria-pressed={same(value, chosen)}
          onClick={() => onChoose(value)}
        >
          {text}
        </button>
      ))}
    </div>
  )
}

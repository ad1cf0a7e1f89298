import { same } from '../../client/records'

interface Props<V> {
  choices: (readonly [value: V, text: string])[]
  chosen?: V
  /** In lines that fill a panel, or the width of a page, in place of one row over a list that can be pulled sideways. */
  lines?: 'grid' | 'spread' | false
  onChoose: (value: V) => void
}

const looks = {
  row: 'chip-row flex flex-none gap-x-1.5 overflow-x-auto px-3 py-1 [scrollbar-width:none]',
  spread: 'chip-row flex flex-none flex-wrap justify-between gap-x-1.5 px-3 py-1',
  grid: 'grid grid-cols-3 gap-2.5',
}

/** Choices of which one holds. */
export function Chips<V extends string | number>({ choices, chosen, lines, onChoose }: Props<V>) {
  return (
    <div class={looks[lines || 'row']}>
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

import { ChoiceRow } from './choice_row'

interface Props<T extends string> {
  /** Names the choice. */
  label: string
  options: (readonly [code: T, text: string])[]
  chosen?: T
  onChoose: (code: T) => void
}

/** One of a few choices, each a row of its own. */
export function ChoiceColumn<T extends string>({ label, options, chosen, onChoose }: Props<T>) {
  return (
    <div role="radiogroup" aria-label={label} class="bg-white">
      {options.map(([code, text]) => (
        <ChoiceRow key={code} group={label} title={text} ticked={code === chosen} onTick={() => onChoose(code)} />
      ))}
    </div>
  )
}

import { typedNumber } from '../../core/client/typed_number'
import { amountText } from './paper_draft'

interface Props {
  label: string
  value: string
  locked?: boolean
  onType: (text: string) => void
}

/** A number in a table; an empty field becomes 0 when it is left. */
export function AmountInput({ label, value, locked, onType }: Props) {
  const take = (input: HTMLInputElement, text: string) => {
    // The state may be the same as before, and then nothing draws the field anew.
    if (input.value !== text) input.value = text
    onType(text)
  }
  return (
    <input
      class="field w-full text-right"
      inputmode="decimal"
      autocomplete="off"
      aria-label={label}
      disabled={locked}
      value={value}
      onFocus={event => (event.target as HTMLInputElement).select()}
      onInput={event => {
        const input = event.target as HTMLInputElement
        take(input, amountText(typedNumber(input.value)))
      }}
      onBlur={event => {
        const input = event.target as HTMLInputElement
        take(input, String(Number(input.value)))
      }}
    />
  )
}

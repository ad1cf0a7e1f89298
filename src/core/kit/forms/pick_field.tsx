import { defineComponent, shallowReactive, watch } from 'vue'
import { ChoiceField } from './choice_field'
import { PickerSheet } from './picker_sheet'

interface Props {
  label: string
  /** The code of what is chosen. */
  value?: string
  required?: boolean
  placeholder?: string
  options: readonly (readonly [code: string, text: string])[]
  onChange: (code: string) => void
}

/** This year and the nine before it. */
export function lastYears(): [code: string, text: string][] {
  const now = new Date().getFullYear()
  return Array.from({ length: 10 }, (_, ago) => [String(now - ago), `${now - ago}年`])
}

/** One of a few words, from a sheet with a single column, which opens as it was left; without words it stays shut. */
export const PickField = defineComponent((props: Props) => {
  const sheet = shallowReactive({ show: false, values: [] as (string | number)[] })
  // The choice may come later, as with a stored record.
  watch(
    () => props.value,
    (value = '') => {
      sheet.values = [value]
    },
    { immediate: true },
  )
  const leave = () => {
    sheet.show = false
  }
  /** The words that ask for a choice are none themselves. */
  const chosen = () => {
    const text = props.options.find(([code]) => code === props.value)?.[1] ?? props.value
    return text === (props.placeholder ?? '请选择') ? '' : text
  }
  return () => (
    <>
      <ChoiceField
        label={props.label}
        value={chosen()}
        placeholder={props.placeholder}
        required={props.required}
        onTap={() => {
          sheet.show = props.options.length > 0
        }}
      />
      <PickerSheet
        show={sheet.show}
        title={props.label}
        columns={[props.options.map(([value, text]) => ({ text, value }))]}
        values={sheet.values}
        onValues={values => {
          sheet.values = values
        }}
        onConfirm={([code]) => {
          leave()
          props.onChange(String(code))
        }}
        onLeave={leave}
      />
    </>
  )
})

import { defineComponent, type PropType, shallowReactive } from 'vue'
import { ChoiceField } from './choice_field'
import { PickerSheet } from './picker_sheet'

export interface Option {
  _id: string | number
  name: string
}

/** One of a few choices, from a sheet with a single column. */
export const OptionField = defineComponent({
  props: {
    label: { type: String, required: true },
    /** The chosen name. */
    value: { type: String, default: '' },
    required: Boolean,
    options: { type: Array as PropType<Option[]>, required: true },
    /** The sheet opens: the time to ask for options that are still missing. */
    onOpen: Function as PropType<() => void>,
    onChange: { type: Function as PropType<(option: Option) => void>, required: true },
  },
  setup(props) {
    const sheet = shallowReactive({ show: false, values: [] as (string | number)[] })
    const leave = () => {
      sheet.show = false
    }

    function open(): void {
      props.onOpen?.()
      const chosen = props.options.find(({ name }) => name === props.value)
      Object.assign(sheet, { show: true, values: chosen ? [chosen._id] : [] })
    }
    function choose([id]: (string | number)[]): void {
      const option = props.options.find(({ _id }) => _id === id)
      if (option) props.onChange(option)
      leave()
    }

    return () => (
      <>
        <ChoiceField label={props.label} value={props.value} required={props.required} onTap={open} />
        <PickerSheet
          show={sheet.show}
          title={props.label}
          columns={[props.options.map(({ _id, name }) => ({ text: name, value: _id }))]}
          values={sheet.values}
          onValues={values => {
            sheet.values = values
          }}
          onConfirm={choose}
          onLeave={leave}
        />
      </>
    )
  },
})

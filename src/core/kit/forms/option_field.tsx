import { defineComponent, type PropType, shallowReactive } from 'vue'
import { same } from '../../client/records'
import type { Fields } from '../../client/request_client'
import { useVek } from '../../client/vek'
import { readPage } from '../lists/pages'
import { ChoiceField } from './choice_field'
import { PickerSheet } from './picker_sheet'

export interface Option {
  _id: string | number
  name: string
}

/** One of a few records of the server, from a sheet with a single column. */
export const OptionField = defineComponent({
  props: {
    label: { type: String, required: true },
    /** The chosen name, and its id, where there is one: names may be the same. */
    value: { type: String, default: '' },
    id: [String, Number],
    required: Boolean,
    placeholder: String,
    endpoint: { type: String, required: true },
    fields: Object as PropType<Fields>,
    /** Not every record is offered. */
    only: Function as PropType<(option: Option) => boolean>,
    /** What a record without a name is called. */
    nameOf: Function as PropType<(option: Option) => string>,
    onChange: { type: Function as PropType<(option: Option) => void>, required: true },
  },
  setup(props) {
    const vek = useVek()
    const sheet = shallowReactive({ show: false, options: [] as Option[], values: [] as (string | number)[] })
    const leave = () => {
      sheet.show = false
    }
    /** The sheet opens at the present choice. */
    function mark(): void {
      const chosen = sheet.options.find(({ _id, name }) => (props.id ? same(_id, props.id) : name === props.value))
      sheet.values = chosen ? [chosen._id] : []
    }
    function load(): void {
      const take = (answer: unknown) => {
        const found = readPage<Option>(answer)?.items
        if (!found) return
        const options = props.nameOf ? found.map(option => ({ ...option, name: props.nameOf!(option) })) : found
        sheet.options = props.only ? options.filter(props.only) : options
        if (!sheet.values.length) mark()
      }
      vek.ajax(props.endpoint, props.fields, take, { noload: sheet.options.length > 0 })
    }
    load()

    function open(): void {
      // Others may have taken what was free when the form opened.
      load()
      mark()
      sheet.show = true
    }
    function choose([id]: (string | number)[]): void {
      const option = sheet.options.find(({ _id }) => _id === id)
      if (option) props.onChange(option)
      leave()
    }

    return () => (
      <>
        <ChoiceField
          label={props.label}
          value={props.value}
          placeholder={props.placeholder}
          required={props.required}
          onTap={open}
        />
        <PickerSheet
          show={sheet.show}
          title={props.label}
          columns={[sheet.options.map(({ _id, name }) => ({ text: name, value: _id }))]}
          values={sheet.values}
          onConfirm={choose}
          onLeave={leave}
        />
      </>
    )
  },
})

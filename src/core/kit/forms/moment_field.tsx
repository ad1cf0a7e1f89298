import { defineComponent, type PropType } from 'vue'
import { ChoiceField } from './choice_field'
import { type MomentBounds, type Precision, useMomentSheet } from './moment_sheet'

/** A time, chosen in a sheet between an earliest and a latest one. */
export const MomentField = defineComponent({
  props: {
    label: { type: String, required: true },
    /** Stands over the sheet in place of the label. */
    title: String,
    value: { type: String, default: '' },
    precision: { type: String as PropType<Precision>, default: 'moment' },
    required: Boolean,
    placeholder: String,
    /** Settled when the sheet opens; null keeps it closed, after the screen has said why. */
    bounds: { type: Function as PropType<() => MomentBounds | null>, default: () => ({}) },
    onChange: { type: Function as PropType<(moment: string) => void>, required: true },
  },
  setup(props) {
    const { MomentSheet, askMoment } = useMomentSheet(props.title ?? props.label, props.precision, moment =>
      props.onChange(moment),
    )
    function open(): void {
      const bounds = props.bounds()
      if (bounds) askMoment(props.value, bounds)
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
        <MomentSheet />
      </>
    )
  },
})

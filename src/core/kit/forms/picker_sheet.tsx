import { Picker, type PickerColumn, type PickerConfirmEventParams, Popup } from 'vant'

interface Props {
  show: boolean
  title: string
  columns: PickerColumn[]
  values: (string | number)[]
  onValues: (values: (string | number)[]) => void
  onConfirm: (values: (string | number)[]) => void
  /** Left without a choice. */
  onLeave: () => void
}

/** Columns to choose from, in a sheet at the foot of the screen. */
export function PickerSheet({ show, title, columns, values, onValues, onConfirm, onLeave }: Props) {
  return (
    <Popup
      show={show}
      position="bottom"
      round
      safeAreaInsetBottom
      class="[--van-picker-option-font-size:15px]"
      onUpdate:show={onLeave}
    >
      <Picker
        title={title}
        columns={columns}
        visibleOptionNum={5}
        modelValue={values}
        onUpdate:modelValue={onValues}
        onConfirm={({ selectedValues }: PickerConfirmEventParams) => onConfirm(selectedValues)}
        onCancel={onLeave}
        v-slots={{ empty: () => <p class="py-16 text-center text-muted">暂无选项</p> }}
      />
    </Popup>
  )
}

import { Picker, type PickerColumn, type PickerConfirmEventParams } from 'vant'
import { FootSheet } from '../page/foot_sheet'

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
    <FootSheet show={show} onLeave={onLeave}>
      <Picker
        class="[--van-picker-option-font-size:15px]"
        title={title}
        columns={columns}
        visibleOptionNum={5}
        modelValue={values}
        onUpdate:modelValue={onValues}
        onConfirm={({ selectedValues }: PickerConfirmEventParams) => onConfirm(selectedValues)}
        onCancel={onLeave}
        v-slots={{ empty: () => <p class="py-16 text-center text-muted">暂无选项</p> }}
      />
    </FootSheet>
  )
}

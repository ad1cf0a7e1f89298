import { Picker, type PickerColumn, type PickerConfirmEventParams } from 'vant'
import { defineComponent, shallowRef, type VNode, watch } from 'vue'
import { FootSheet } from '../page/foot_sheet'

interface Props {
  show: boolean
  title: string
  columns: PickerColumn[]
  /** Where the columns stand when it opens. */
  values: (string | number)[]
  /** Hears every turn of a column; `values` then say at any time where they stand. */
  onValues?: (values: (string | number)[]) => void
  onConfirm: (values: (string | number)[]) => void
  /** Left without a choice. */
  onLeave: () => void
}

/** The columns are made of buttons, which no list may hold. */
function group({ el }: VNode): void {
  for (const column of (el as HTMLElement).querySelectorAll('ul')) column.role = 'group'
}

/** Columns to choose from, in a sheet at the foot of the screen. */
export const PickerSheet = defineComponent((props: Props) => {
  const own = shallowRef(props.values)
  // Options may come only after it has opened.
  watch(
    () => props.show && props.columns.some(options => options.length > 0),
    ready => {
      if (ready) own.value = props.values
    },
  )
  const turn = (values: (string | number)[]) => {
    own.value = values
  }
  return () => (
    <FootSheet label={props.title} show={props.show} onLeave={props.onLeave}>
      <Picker
        class="[--van-picker-option-font-size:15px]"
        title={props.title}
        columns={props.columns}
        visibleOptionNum={5}
        modelValue={props.onValues ? props.values : own.value}
        onUpdate:modelValue={props.onValues ?? turn}
        onConfirm={({ selectedValues }: PickerConfirmEventParams) => props.onConfirm(selectedValues)}
        onCancel={props.onLeave}
        onVnodeMounted={group}
        onVnodeUpdated={group}
        v-slots={{ empty: () => <p class="py-16 text-center text-muted">暂无选项</p> }}
      />
    </FootSheet>
  )
})

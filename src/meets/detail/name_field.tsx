import { Field, type FieldInstance } from 'vant'
import { defineComponent, onMounted, type PropType, ref } from 'vue'
import { type Lines, type Taken, useOwnText } from '../../core/kit/forms/saving_lines'

/** A name that is written in place: leaving the field saves it. What could not be saved says so. */
export const NameField = defineComponent({
  props: {
    name: { type: String, default: '' },
    /** Names the field, too. */
    placeholder: { type: String, required: true },
    readonly: Boolean,
    /** Has just been added, to be written at once. */
    fresh: Boolean,
    id: { type: String, required: true },
    lines: { type: Object as PropType<Lines>, required: true },
    /** Resolves to whether the server has taken the name. */
    save: { type: Function as PropType<(name: string) => Promise<Taken>>, required: true },
    /** The field has been left without a name, or somebody is about to give it one after all. */
    onEmpty: { type: Function as PropType<(isEmpty: boolean) => void>, required: true },
  },
  setup(props) {
    const { lines, id } = props
    const name = useOwnText({ lines, id, stored: () => props.name, save: name => props.save(name) })
    const field = ref<FieldInstance>()
    onMounted(() => props.fresh && field.value?.focus())
    function enter(): void {
      name.focus()
      props.onEmpty(false)
    }
    function leave(): void {
      if (props.readonly) return
      const isEmpty = !name.text.trim()
      if (isEmpty) props.onEmpty(true)
      name.leave(!isEmpty)
    }
    const again = () => (
      <button type="button" class="-mb-3 min-h-11 text-sm font-normal" onClick={leave}>
        没有保存，点这里重试
      </button>
    )
    return () => (
      <Field
        ref={field}
        v-model={name.text}
        class="focus-within:bg-theme-soft!"
        border={false}
        type="textarea"
        rows={1}
        autosize
        placeholder={props.placeholder}
        readonly={props.readonly}
        errorMessage={lines.isLost(id) ? ' ' : ''}
        v-slots={{ 'error-message': again }}
        // A name has one line, however long it is.
        onKeypress={(event: KeyboardEvent) => {
          if (event.key !== 'Enter') return
          event.preventDefault()
          ;(event.target as HTMLElement).blur()
        }}
        onFocus={enter}
        onBlur={leave}
      />
    )
  },
})

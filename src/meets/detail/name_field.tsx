import { Field, type FieldInstance } from 'vant'
import { defineComponent, onMounted, type PropType, ref, watch } from 'vue'

/**
 * A name that is written in place: leaving the field hands it on. What is being typed outlasts a redrawn list, and what
 * could not be saved says so.
 */
export const NameField = defineComponent({
  props: {
    name: { type: String, default: '' },
    /** Names the field, too. */
    placeholder: { type: String, required: true },
    readonly: Boolean,
    /** Has just been added, to be written at once. */
    fresh: Boolean,
    /** Is told what to call when the name could not be saved. */
    onLeave: { type: Function as PropType<(name: string, refused: () => void) => void>, required: true },
  },
  setup(props) {
    const text = ref(props.name)
    const refused = ref(false)
    const field = ref<FieldInstance>()
    onMounted(() => props.fresh && field.value?.focus())
    watch(
      () => props.name,
      name => {
        text.value = name
        refused.value = false
      },
    )
    function leave(): void {
      if (props.readonly) return
      refused.value = false
      props.onLeave(text.value, () => {
        refused.value = true
      })
      // A name that was only wiped out is still the stored one.
      if (!text.value.trim()) text.value = props.name
    }
    const again = () => (
      <button type="button" class="-mb-3 min-h-11 text-sm font-normal" onClick={leave}>
        没有保存，点这里重试
      </button>
    )
    return () => (
      <Field
        ref={field}
        v-model={text.value}
        class="focus-within:bg-theme-soft!"
        border={false}
        type="textarea"
        rows={1}
        autosize
        placeholder={props.placeholder}
        readonly={props.readonly}
        errorMessage={refused.value ? ' ' : ''}
        v-slots={{ 'error-message': again }}
        // A name has one line, however long it is.
        onKeypress={(event: KeyboardEvent) => {
          if (event.key !== 'Enter') return
          event.preventDefault()
          ;(event.target as HTMLElement).blur()
        }}
        onBlur={leave}
      />
    )
  },
})

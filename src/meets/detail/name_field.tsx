import { Field, type FieldInstance } from 'vant'
import { defineComponent, onMounted, ref, watch } from 'vue'

/** A name that is written in place: leaving the field hands it on. What is being typed outlasts a redrawn list. */
export const NameField = defineComponent({
  props: {
    name: { type: String, default: '' },
    /** Names the field, too. */
    placeholder: { type: String, required: true },
    readonly: Boolean,
    /** Has just been added, to be written at once. */
    fresh: Boolean,
    onLeave: { type: Function, required: true },
  },
  setup(props) {
    const text = ref(props.name)
    const field = ref<FieldInstance>()
    onMounted(() => props.fresh && field.value?.focus())
    watch(
      () => props.name,
      name => {
        text.value = name
      },
    )
    function leave(): void {
      if (props.readonly) return
      props.onLeave(text.value)
      // A name that was only wiped out is still the stored one.
      if (!text.value.trim()) text.value = props.name
    }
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

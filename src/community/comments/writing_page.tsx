import { defineComponent, onMounted, shallowRef } from 'vue'
import { Page } from '../../core/kit/page/page'
import { TitleButton } from '../../core/kit/page/title_button'

interface Props {
  hint: string
  /** Sends the text, unless it cannot be sent. */
  send: (text: string) => void
}

/** A page with room for a comment, and the button that sends it. */
export const WritingPage = defineComponent((props: Props) => {
  const text = shallowRef('')
  const field = shallowRef<HTMLTextAreaElement>()
  // The window has come to rest by then.
  onMounted(() => setTimeout(() => field.value?.focus(), 300))

  const actions = () => <TitleButton text="发布" onTap={() => props.send(text.value)} />
  const content = () => (
    <textarea
      ref={field}
      v-model={text.value}
      class="block h-full w-full resize-none p-4 leading-relaxed outline-none"
      placeholder={props.hint}
    />
  )
  return () => <Page title="添加评论" v-slots={{ actions, default: content }} />
})

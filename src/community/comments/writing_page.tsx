import { defineComponent, onMounted, shallowReactive, shallowRef } from 'vue'
import { Page } from '../../core/kit/page/page'
import { TitleButton } from '../../core/kit/page/title_button'

interface Props {
  hint: string
  /** Sends the text, unless it cannot be sent; `ended` is called in either case. */
  send: (text: string, ended: () => void) => void
}

/** A page with room for a comment, and the button that sends it. */
export const WritingPage = defineComponent((props: Props) => {
  const state = shallowReactive({ text: '', busy: false })
  const field = shallowRef<HTMLTextAreaElement>()
  // The window has come to rest by then.
  onMounted(() => setTimeout(() => field.value?.focus(), 300))

  function send(): void {
    if (state.busy) return
    state.busy = true
    props.send(state.text, () => {
      state.busy = false
    })
  }

  const actions = () => <TitleButton text="发布" onTap={send} />
  const content = () => (
    <textarea
      ref={field}
      v-model={state.text}
      class="block h-full w-full resize-none p-4 leading-relaxed outline-none"
      placeholder={props.hint}
    />
  )
  return () => <Page title="添加评论" v-slots={{ actions, default: content }} />
})

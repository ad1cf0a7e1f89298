import type DOMPurify from 'dompurify'
import { defineComponent, onMounted, shallowRef } from 'vue'
import { useVek } from '../../client/vek'

/** Loaded with the first text that needs it. */
const purifier = shallowRef<typeof DOMPurify>()

export const markupRules = {
  // Nothing that takes input or dresses the page: only what an article is made of.
  FORBID_TAGS: ['style', 'form', 'input', 'button', 'select', 'textarea', 'dialog'],
  ADD_TAGS: ['video', 'audio', 'source'],
}

/** Markup from the server or from users, cleaned. Its links open in a window of the app. */
export const RichText = defineComponent({
  props: { markup: { type: String, default: '' } },
  setup(props) {
    const vek = useVek()
    onMounted(async () => {
      purifier.value ??= (await import('dompurify')).default
    })

    function follow(event: MouseEvent): void {
      const link = (event.target as Element).closest('a')
      if (!link) return
      event.preventDefault()
      if (/^https?:$/.test(link.protocol)) vek.openWithTitle(link.href, undefined, {}, link.textContent.trim())
    }

    return () => {
      // Some forms send plain text; its lines stay, and a lone "<" opens no tag.
      const plain = !/<[a-z][^>]*>/i.test(props.markup)
      const markup = plain ? props.markup.replaceAll('<', '&lt;') : props.markup
      return (
        // biome-ignore lint/a11y/noStaticElementInteractions: the taps belong to the links inside
        // biome-ignore lint/a11y/useKeyWithClickEvents: links turn the key into a click by themselves
        <div
          class={['rich-text', plain && 'whitespace-pre-line']}
          innerHTML={purifier.value?.sanitize(markup, markupRules) ?? ''}
          onClick={follow}
        />
      )
    }
  },
})

import type DOMPurify from 'dompurify'
import { defineComponent, onMounted, shallowRef } from 'vue'
import { useVek } from '../../client/vek'
import { markupOf } from './plain_text'

const purifier = shallowRef<typeof DOMPurify>()

/** Loads what cleans the markup, with the first text that needs it. */
async function prepareTexts(): Promise<void> {
  purifier.value ??= (await import('dompurify')).default
}

export const markupRules = {
  // Nothing that takes input or dresses the page: only what an article is made of.
  FORBID_TAGS: ['style', 'form', 'input', 'button', 'select', 'textarea', 'dialog'],
  ADD_TAGS: ['video', 'audio', 'source'],
}

/** Where a text is only read it may not pass for a part of the app, nor play by itself what nobody sees. */
const readingRules = { ...markupRules, FORBID_ATTR: ['class', 'id', 'autoplay'], ALLOW_DATA_ATTR: false }

/** A text from the server or from users: its markup cleaned, or plain lines. Its links open in a window of the app. */
export const RichText = defineComponent({
  // Whatever a record holds in its place.
  props: { markup: null },
  setup(props) {
    const vek = useVek()
    onMounted(prepareTexts)

    function follow(event: MouseEvent): void {
      // A part of a picture or of a formula can be a link as well.
      const link = (event.target as Element).closest<HTMLAnchorElement>('a, area, [href]')
      if (!link) return
      event.preventDefault()
      if (/^https?:$/.test(link.protocol)) vek.openWithTitle(link.href, undefined, {}, link.textContent.trim())
    }

    return () => (
      // biome-ignore lint/a11y/noStaticElementInteractions: the taps belong to the links inside
      // biome-ignore lint/a11y/useKeyWithClickEvents: links turn the key into a click by themselves
      <div
        class="rich-text"
        innerHTML={purifier.value?.sanitize(markupOf(props.markup), readingRules) ?? ''}
        onClick={follow}
      />
    )
  },
})

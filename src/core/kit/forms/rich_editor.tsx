import { defineAsyncComponent } from 'vue'
import './editor.css'

/**
 * Formatted text to write: `value` is its markup, `onChange` hears the new markup, `tools` names the buttons in their
 * order. Whether there is any text tells `plainText`. The editor itself comes with the first screen that shows one.
 */
export const RichEditor = defineAsyncComponent({
  loader: async () => (await import('./editor_area')).EditorArea,
  loadingComponent: () => <div class="editor" />,
  delay: 0,
})

import { defineAsyncComponent } from 'vue'

export const textTools = [
  'bold',
  'underline',
  'italic',
  'strike',
  'clear',
  'color',
  'background',
  'quote',
  'heading',
  'bullets',
  'numbers',
  'left',
  'center',
  'right',
] as const

export type EditorTool = 'source' | (typeof textTools)[number]

/**
 * Formatted text to write: `value` is its markup, `onChange` hears the new markup, `tools` names the buttons in their
 * order. Whether there is any text tells `plainText`. The editor itself comes with the first screen that shows one.
 */
export const RichEditor = defineAsyncComponent({
  loader: async () => (await import('./editor_area')).EditorArea,
  loadingComponent: () => <div class="editor" />,
  delay: 0,
})

import { Editor, Node } from '@tiptap/core'
import Image from '@tiptap/extension-image'
import { TableKit } from '@tiptap/extension-table'
import TextAlign from '@tiptap/extension-text-align'
import { TextStyleKit } from '@tiptap/extension-text-style'
import StarterKit from '@tiptap/starter-kit'
import DOMPurify from 'dompurify'
import { defineComponent, onBeforeUnmount, onMounted, type PropType, ref, shallowRef, triggerRef, watch } from 'vue'
import { display } from '../../../platform/display'
import { Icon } from '../display/icon'
import { markupRules } from '../display/rich_text'
import { type Choice, editorTools } from './editor_tools'
import { type EditorTool, textTools } from './rich_editor'

const clean = (markup: string) => DOMPurify.sanitize(markup, markupRules)

/** Recordings inside a text cannot be edited here, and stay as they are. */
const Recording = Node.create({
  name: 'recording',
  group: 'block',
  atom: true,
  parseHTML: () => [{ tag: 'video' }, { tag: 'audio' }],
  addAttributes: () => ({ markup: { default: '', parseHTML: element => element.outerHTML } }),
  renderHTML: ({ node }) =>
    new DOMParser().parseFromString(clean(node.attrs.markup), 'text/html').body.firstElementChild!,
})

/** Keeps the cursor and the keyboard where they are while a tool is tapped. */
const stay = (event: Event) => event.preventDefault()

export const EditorArea = defineComponent({
  props: {
    value: { type: String, default: '' },
    label: String,
    tools: { type: Array as PropType<readonly EditorTool[]>, default: () => textTools },
    onChange: { type: Function as PropType<(markup: string) => void>, required: true },
  },
  setup(props) {
    const place = ref<HTMLElement>()
    const editor = shallowRef<Editor>()
    const open = ref<EditorTool | null>(null)
    const source = ref('')
    let last = props.value

    // Below a list or a table stands an empty line to write on; it is no part of the text.
    const written = () => editor.value!.getHTML().replace(/<p><\/p>$/, '')

    function tell(): void {
      last = written()
      props.onChange(last)
    }

    onMounted(() => {
      editor.value = new Editor({
        element: place.value,
        content: clean(props.value),
        extensions: [
          StarterKit.configure({ link: { openOnClick: false } }),
          TextStyleKit,
          TextAlign.configure({ types: ['heading', 'paragraph'] }),
          Image.configure({ inline: true, allowBase64: true }),
          TableKit,
          Recording,
        ],
        editorProps: {
          attributes: {
            class: 'rich-text',
            role: 'textbox',
            'aria-multiline': 'true',
            'aria-label': props.label ?? '',
          },
          transformPastedHTML: clean,
          // The tools stay over the text when it scrolls.
          scrollThreshold: { top: 120, right: 0, bottom: 30, left: 0 },
          scrollMargin: { top: 120, right: 0, bottom: 30, left: 0 },
        },
        onTransaction: () => triggerRef(editor),
        onUpdate: tell,
      })
    })
    onBeforeUnmount(() => editor.value?.destroy())

    watch(
      () => props.value,
      value => {
        if (value !== last) editor.value?.commands.setContent(clean(value), { emitUpdate: false })
        last = value
      },
    )
    // The keyboard has come and taken room.
    watch(
      () => display.height,
      () => editor.value?.isFocused && editor.value.commands.scrollIntoView(),
      { flush: 'post' },
    )

    function use(name: EditorTool): void {
      const { run, choices } = editorTools[name]
      if (name === 'source') source.value = written()
      if (run) run(editor.value!.chain().focus()).run()
      open.value = run || open.value === name ? null : name
      if (choices) editor.value!.commands.focus()
    }

    function choose({ run }: Choice): void {
      run(editor.value!.chain().focus()).run()
      open.value = null
    }

    function writeSource({ target }: Event): void {
      source.value = (target as HTMLTextAreaElement).value
      editor.value!.commands.setContent(clean(source.value))
    }

    const toolButton = (name: EditorTool) => {
      const { label, icon, active } = editorTools[name]
      const on = open.value === name || (active && editor.value?.isActive(...(active as [string])))
      return (
        <button
          key={name}
          type="button"
          class={['editor-tool', on && 'bg-theme-soft text-theme']}
          aria-label={label}
          aria-pressed={!!on}
          disabled={!editor.value || (open.value === 'source' && name !== 'source')}
          onMousedown={stay}
          onClick={() => use(name)}
        >
          <Icon name={icon} />
        </button>
      )
    }

    const choiceButton = (choice: Choice) => (
      <button
        key={choice.label}
        type="button"
        class="editor-tool"
        aria-label={choice.label}
        onMousedown={stay}
        onClick={() => choose(choice)}
      >
        {choice.color ? <span class="size-6 rounded-full" style={{ background: choice.color }} /> : choice.label}
      </button>
    )

    return () => {
      const choices = open.value && editorTools[open.value].choices
      const writesSource = open.value === 'source'
      return (
        <div class="editor">
          <div class="editor-tools">
            <div class="flex overflow-x-auto">{props.tools.map(toolButton)}</div>
            {choices && <div class="flex overflow-x-auto border-t border-line">{choices.map(choiceButton)}</div>}
          </div>
          <div ref={place} class="editor-text" v-show={!writesSource} />
          {writesSource && (
            <textarea
              class="editor-source"
              aria-label={props.label ?? '源码内容'}
              spellcheck="false"
              value={source.value}
              onInput={writeSource}
            />
          )}
        </div>
      )
    }
  },
})

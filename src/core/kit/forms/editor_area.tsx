/*
 * Draws a rich-text field with a row of tools and passes its markup to the parent on every edit.
 * Text flows both ways: an edit goes out through `tell`, a value from the parent comes in through
 * a watcher, and `last` keeps the two from chasing each other. The editor exists only between
 * mounting and unmounting. `open` names the one tool whose choices or source view are showing, and
 * `source` holds the markup typed by hand.
 */
import { Editor } from '@tiptap/core'
import { defineComponent, onBeforeUnmount, onMounted, type PropType, ref, shallowRef, triggerRef, watch } from 'vue'
import { display } from '../../../platform/display'
import { fillScreen } from '../../../platform/windows/full_screen'
import { useVek } from '../../client/vek'
import { Icon } from '../display/icon'
import { editable, textParts, writtenIn } from './editor_text'
import { type Choice, editorTools } from './editor_tools'
import { type EditorTool, textTools } from './text_tools'

/** Keeps the cursor and the keyboard where they are while a tool is tapped. */
const stay = (event: Event) => event.preventDefault()

export const EditorArea = defineComponent({
  props: {
    value: { type: String, default: '' },
    label: String,
    /** Stands there while nothing is written. */
    hint: String,
    tools: { type: Array as PropType<readonly EditorTool[]>, default: () => textTools },
    onChange: { type: Function as PropType<(markup: string) => void>, required: true },
  },
  setup(props) {
    const vek = useVek()
    const box = ref<HTMLElement>()
    const place = ref<HTMLElement>()
    const editor = shallowRef<Editor>()
    const open = ref<EditorTool | null>(null)
    const source = ref('')
    /** Ends the full screen. */
    const leave = shallowRef<() => void>()
    // The markup last sent or received. Nothing drawn depends on it, so it is a plain variable.
    let last = props.value

    function tell(): void {
      // Set before `onChange`, so that when the parent hands the same markup back, the watcher
      // finds it equal and leaves the content and the cursor alone.
      last = writtenIn(editor.value!)
      props.onChange(last)
    }

    onMounted(() => {
      editor.value = new Editor({
        element: place.value,
        content: editable(props.value),
        extensions: textParts,
        editorProps: {
          attributes: {
            class: 'rich-text',
            role: 'textbox',
            'aria-multiline': 'true',
            'aria-label': props.label || '正文',
          },
          transformPastedHTML: editable,
          // The tools stay over the text when it scrolls.
          scrollThreshold: { top: 120, right: 0, bottom: 30, left: 0 },
          scrollMargin: { top: 120, right: 0, bottom: 30, left: 0 },
        },
        // The editor changes inside while the ref keeps the same object, so Vue has to be told;
        // otherwise pressed tools and the hint would go stale.
        onTransaction: () => triggerRef(editor),
        onUpdate: tell,
      })
    })
    onBeforeUnmount(() => {
      leave.value?.()
      editor.value?.destroy()
    })

    watch(
      () => props.value,
      value => {
        // Only markup from elsewhere replaces the content, and silently: an update event would run
        // `tell` and send it straight back to the parent.
        if (value !== last) editor.value?.commands.setContent(editable(value), { emitUpdate: false })
        last = value
      },
    )
    // The keyboard has come and taken room.
    watch(
      () => display.height,
      () => editor.value?.isFocused && editor.value.commands.scrollIntoView(),
      { flush: 'post' },
    )

    function toggleFull(): void {
      if (leave.value) return leave.value()
      // `leave` is emptied only in this callback, so the button keeps its pressed look until the
      // full screen has ended.
      leave.value = fillScreen(vek.window, box.value!, () => {
        leave.value = undefined
      })
    }

    function use(name: EditorTool): void {
      if (name === 'full') return toggleFull()
      const { run, choices } = editorTools[name]
      // Filled before `open` changes, so the textarea starts with the current text.
      if (name === 'source') source.value = writtenIn(editor.value!)
      if (run) run(editor.value!.chain().focus()).run()
      // A tool with `run` acts at once and closes whatever was open. Others toggle: the first tap
      // on "source" sets `open` to "source", the second sets it back to null.
      open.value = run || open.value === name ? null : name
      if (choices) editor.value!.commands.focus()
    }

    function choose({ run }: Choice): void {
      run(editor.value!.chain().focus()).run()
      open.value = null
    }

    function writeSource({ target }: Event): void {
      // Keeps exactly what was typed, so a half-written tag stays in the textarea even though the
      // editor gets it through `editable`.
      source.value = (target as HTMLTextAreaElement).value
      editor.value!.commands.setContent(editable(source.value))
    }

    const toolButton = (name: EditorTool) => {
      const { label, icon, active } = editorTools[name]
      const full = name === 'full' && !!leave.value
      const on = full || open.value === name || (active && editor.value?.isActive(...(active as [string])))
      return (
        <button
          key={name}
          type="button"
          class={['editor-tool', on && 'bg-theme-soft text-theme']}
          aria-label={label}
          aria-pressed={!!on}
          disabled={!editor.value || (open.value === 'source' && name !== 'source' && name !== 'full')}
          onMousedown={stay}
          onClick={() => use(name)}
        >
          <Icon name={full ? 'shrink' : icon} />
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
      // While the source shows, the editor's place is hidden but not removed, because the editor
      // is mounted in that element. The textarea may come and go, as its text lives in `source`.
      const writesSource = open.value === 'source'
      return (
        <div ref={box} class="editor">
          <div class="editor-tools">
            <div class="tool-row sideways">{props.tools.map(toolButton)}</div>
            {choices && <div class="tool-row sideways border-t border-line">{choices.map(choiceButton)}</div>}
          </div>
          <div class="relative" v-show={!writesSource}>
            {props.hint && editor.value?.isEmpty && (
              <p class="pointer-events-none absolute p-3 text-faint">{props.hint}</p>
            )}
            <div ref={place} class="editor-text" />
          </div>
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

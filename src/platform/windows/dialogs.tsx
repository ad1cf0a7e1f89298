import { ActionSheet, Dialog, Field } from 'vant'
import { defineComponent, onUnmounted, reactive, shallowRef, watch } from 'vue'
import { BannerStack, dropBanners } from './banners'
import { leaveFullScreen } from './full_screen'

/** Boxes and toasts of the phone itself. They outlive the window that asked for them, and stand one after another. */

interface Box {
  kind: 'alert' | 'confirm' | 'prompt' | 'choice'
  title?: string
  text?: string
  placeholder?: string
  /** What is typed is a password. */
  secret?: boolean
  /** Other words on the button that agrees. */
  yes?: string
  no?: string
  options?: string[]
  input: string
  answer: (value: string | null) => void
}

const state = reactive({
  boxes: [] as Box[],
  /** A box has just been answered. */
  resting: false,
  toast: null as { text: string; serial: number } | null,
})
let toasts = 0

export function showToast(text: string, time = 2000): void {
  const serial = ++toasts
  state.toast = { text, serial }
  setTimeout(() => {
    if (state.toast?.serial === serial) state.toast = null
  }, time)
}

function ask({ input = '', ...box }: Omit<Box, 'answer' | 'input'> & { input?: string }): Promise<string | null> {
  leaveFullScreen()
  return new Promise(answer => state.boxes.push({ ...box, input, answer }))
}

/** Resolves when the box is closed, in whatever way. What already waits to be read is not said twice. */
export function showAlert(text: string, title?: string, yes?: string): Promise<unknown> {
  const same = state.boxes.find(box => box.kind === 'alert' && box.text === text && box.title === title)
  if (!same) return ask({ kind: 'alert', text, title, yes })
  return new Promise<void>(read => {
    const { answer } = same
    same.answer = value => {
      answer(value)
      read()
    }
  })
}

/** A question that stands already is not asked again: a second tap agrees to nothing. */
export async function showConfirm(text: string, title?: string, yes?: string, no?: string): Promise<boolean> {
  if (state.boxes.some(box => box.kind === 'confirm' && box.text === text && box.title === title)) return false
  return (await ask({ kind: 'confirm', text, title, yes, no })) !== null
}

/** The password that was entered, or null when the box was left. */
export function askPassword(text: string, title: string, placeholder: string): Promise<string | null> {
  return ask({ kind: 'prompt', text, title, placeholder, secret: true, yes: '确定' })
}

/** The words that were written, or null when the box was left; it opens with `input`. */
export function askWords(text: string, input = ''): Promise<string | null> {
  return ask({ kind: 'prompt', text, input, yes: '确定', no: '取消' })
}

/** The option that was picked, or null. */
export function showChoice(title: string, options: string[]): Promise<string | null> {
  return ask({ kind: 'choice', title, options })
}

function settle(box: Box, value: string | null): void {
  if (state.boxes[0] !== box) return
  state.boxes.shift()
  // The next box waits a moment, or a double tap would answer it unread.
  state.resting = true
  setTimeout(() => {
    state.resting = false
  }, 300)
  box.answer(value)
}

/** For the back key: leaves the box that is open, if any. One that is still to come cannot have been read. */
export function leaveDialog(): boolean {
  const [box] = state.boxes
  if (box && !state.resting) settle(box, null)
  return !!box
}

export const shownBox = (): Pick<Box, 'kind' | 'title' | 'text'> | null => state.boxes[0] ?? null
export const pendingToast = (): string | undefined => state.toast?.text

export function dropDialogs(): void {
  state.boxes.splice(0)
  state.resting = false
  state.toast = null
  dropBanners()
}

function PromptField({ box }: { box: Box }) {
  return (
    <div class="p-4">
      <p class="mb-3 text-center">{box.text}</p>
      <Field
        v-model={box.input}
        {...(box.secret ? { type: 'password' } : { type: 'textarea', rows: 2, autosize: { maxHeight: 160 } })}
        placeholder={box.placeholder}
        class="rounded-lg bg-ground"
      />
    </div>
  )
}

export const DialogLayer = defineComponent(() => {
  const layer = shallowRef<HTMLElement>()
  const current = () => (state.resting ? undefined : state.boxes[0])
  // An open box alone has the keys: the field of a question, else its most harmless button.
  const takeKeys = () =>
    layer.value
      ?.querySelector<HTMLElement>('.van-dialog :is(input, textarea, button), .van-action-sheet__cancel')
      ?.focus()
  const keepKeys = ({ target }: FocusEvent) => current() && !layer.value?.contains(target as Node) && takeKeys()
  watch(current, box => box && takeKeys(), { flush: 'post' })
  addEventListener('focusin', keepKeys)
  onUnmounted(() => removeEventListener('focusin', keepKeys))
  return () => {
    const box = current()
    return (
      <div class="dialogs window" ref={layer}>
        {state.resting && state.boxes.length > 0 && <div class="absolute inset-0" />}
        {box?.kind === 'choice' && (
          <ActionSheet
            show
            closeOnPopstate={false}
            title={box.title}
            actions={box.options?.map(name => ({ name }))}
            cancelText="取消"
            onSelect={({ name }: { name?: string }) => settle(box, name ?? null)}
            onUpdate:show={() => settle(box, null)}
          />
        )}
        {box && box.kind !== 'choice' && (
          <Dialog
            show
            closeOnPopstate={false}
            key={box.text}
            keyboardEnabled={false}
            title={box.title}
            message={box.text}
            showCancelButton={box.kind === 'confirm' || !!box.no}
            confirmButtonText={box.yes}
            cancelButtonText={box.no}
            // A tap beside it puts the keyboard away; what was written must not go with it.
            closeOnClickOverlay={!!box.secret}
            onConfirm={() => settle(box, box.input)}
            onCancel={() => settle(box, null)}
            onUpdate:show={() => settle(box, null)}
            v-slots={box.kind === 'prompt' ? { default: () => <PromptField box={box} /> } : {}}
          />
        )}
        {state.toast && (
          <div class="toast" role="status" key={state.toast.serial}>
            {state.toast.text}
          </div>
        )}
        <BannerStack />
      </div>
    )
  }
})

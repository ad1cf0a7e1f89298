import { defineComponent, onUnmounted, shallowReactive, watch } from 'vue'
import { scoreText } from '../assessment_record'

interface Props {
  label: string
  hint: string
  /** As the server has it. */
  value: string
  /** Resolves to whether the server has taken the score. */
  save: (score: string) => Promise<boolean>
  /** A score that was not taken has been given up. */
  forget: () => void
}

/** A score that is sent as soon as its field is left. One that has not been taken stays there, and says so. */
export const ScoreCell = defineComponent((props: Props) => {
  const cell = shallowReactive({ text: props.value, kept: props.value, sending: false, lost: false })
  watch(
    () => props.value,
    value => {
      if (cell.text === cell.kept) cell.text = value
      cell.kept = value
    },
  )

  async function send(): Promise<void> {
    if (cell.sending) return
    if (!cell.text) cell.text = cell.kept
    // After a failure nobody knows what the server holds: the old score is sent again, if there was one.
    if (cell.text === cell.kept && !(cell.lost && cell.text)) {
      if (cell.lost) props.forget()
      cell.lost = false
      return
    }
    const score = cell.text
    cell.sending = true
    const taken = await props.save(score)
    cell.sending = false
    cell.lost = !taken
    if (!taken) return
    cell.kept = score
    // Changed again while it was under way.
    if (cell.text !== score) send()
  }
  onUnmounted(() => props.forget())
  const type = (event: Event) => {
    const field = event.target as HTMLInputElement
    cell.text = field.value = scoreText(field.value)
  }
  return () => (
    <span class="block">
      <input
        class={[
          'h-11 w-full min-w-0 rounded-lg border bg-white px-1 text-center tabular-nums',
          cell.lost ? 'border-bad text-bad' : 'border-line',
        ]}
        aria-label={props.label}
        placeholder={props.hint}
        inputmode="decimal"
        value={cell.text}
        onInput={type}
        onBlur={send}
        onKeydown={(event: KeyboardEvent) => event.key === 'Enter' && (event.target as HTMLElement).blur()}
      />
      {cell.lost && (
        <button type="button" class="min-h-11 w-full text-xs text-bad" onClick={send}>
          未保存，点此重试
        </button>
      )}
    </span>
  )
})

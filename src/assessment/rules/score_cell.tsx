import { defineComponent, shallowReactive, watch } from 'vue'
import { typedNumber } from '../../core/client/typed_number'
import { scoreText } from '../assessment_record'
import type { Scores } from './scores'

interface Props {
  label: string
  hint: string
  /** As the server has it. */
  value: string
  rule: { _id: string }
  scores: Scores
  /** Resolves to whether the server has taken the score. */
  save: (score: string) => Promise<boolean>
}

/** A score that is sent as soon as its field is left. One that has not been taken stays there, and says so. */
export const ScoreCell = defineComponent((props: Props) => {
  const cell = shallowReactive({ text: props.value, kept: props.value, sending: false })
  const isLost = () => props.scores.isLost(props.rule)
  watch(
    () => props.value,
    value => {
      if (cell.text === cell.kept) cell.text = cell.kept = value
    },
  )
  // What was lost here has been given on the rule's own screen.
  watch(isLost, lost => {
    if (!lost && !cell.sending) cell.text = cell.kept = props.value
  })

  async function send(): Promise<void> {
    if (cell.sending) return
    if (!cell.text) cell.text = cell.kept
    // A score without an answer may have arrived all the same: the one before it is then sent again.
    if (cell.text === cell.kept && !(cell.kept && isLost())) {
      props.scores.forget(props.rule)
      return
    }
    const score = cell.text
    cell.sending = true
    const taken = await props.save(score)
    cell.sending = false
    if (!taken) return
    cell.kept = score
    // Changed again while it was under way.
    if (cell.text !== score) send()
  }
  const type = (event: Event) => {
    const field = event.target as HTMLInputElement
    cell.text = field.value = scoreText(typedNumber(field.value))
  }
  return () => (
    <span class="block">
      <input
        class={[
          'h-11 w-full min-w-0 rounded-lg border bg-white px-1 text-center tabular-nums',
          isLost() ? 'border-bad text-bad' : 'border-line',
        ]}
        aria-label={props.label}
        placeholder={props.hint}
        inputmode="decimal"
        value={cell.text}
        onInput={type}
        onBlur={send}
        onKeydown={(event: KeyboardEvent) => event.key === 'Enter' && (event.target as HTMLElement).blur()}
      />
      {isLost() && (
        <button type="button" class="min-h-11 w-full text-xs text-bad" onClick={send}>
          未保存，点此重试
        </button>
      )}
    </span>
  )
})

import { defineComponent } from 'vue'
import { typedNumber } from '../../core/client/typed_number'
import { type Lines, type Taken, useOwnText } from '../../core/kit/forms/saving_lines'
import { scoreText } from '../assessment_record'

interface Props {
  label: string
  hint: string
  /** As the server has it. */
  value: string
  rule: { _id: string }
  lines: Lines
  /** Resolves to whether the server has taken the score. */
  save: (score: string) => Promise<Taken>
}

export const notAllTaken = '有分数没有保存成功，请重试'

/** A score that is sent as soon as its field is left. One that has not been taken stays there, and says so. */
export const ScoreCell = defineComponent((props: Props) => {
  const { lines, rule } = props
  const score = useOwnText({ lines, id: rule._id, stored: () => props.value, save: text => props.save(text) })
  const type = (event: Event) => {
    const field = event.target as HTMLInputElement
    score.text = field.value = scoreText(typedNumber(field.value))
  }
  return () => {
    const isLost = lines.isLost(rule._id)
    return (
      <span class="block">
        <input
          class={[
            'h-11 w-full min-w-0 rounded-lg border bg-white px-1 text-center tabular-nums',
            isLost ? 'border-bad text-bad' : 'border-line',
          ]}
          aria-label={props.label}
          placeholder={props.hint}
          inputmode="decimal"
          value={score.text}
          onInput={type}
          onFocus={score.focus}
          onBlur={() => score.leave()}
          onKeydown={(event: KeyboardEvent) => event.key === 'Enter' && (event.target as HTMLElement).blur()}
        />
        {isLost && (
          <button type="button" class="min-h-11 w-full text-xs text-bad" onClick={() => score.leave()}>
            未保存，点此重试
          </button>
        )}
      </span>
    )
  }
})

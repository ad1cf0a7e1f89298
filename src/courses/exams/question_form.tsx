import { choose, optionsOf, type Question, questionKinds } from './exam_record'

interface Props {
  question: Question
  /** Numbers of the chosen options, or one text. */
  answer: string[]
  onAnswer: (answer: string[]) => void
}

/** The options of a question to choose from, or the field for its answer. */
export function QuestionForm({ question, answer, onAnswer }: Props) {
  const { _id, type, title } = question
  const { several, text } = questionKinds[type] ?? {}
  if (text) {
    return (
      <textarea
        key={_id}
        rows={4}
        class="block w-full rounded-lg border border-line p-3 resize-none text-base outline-none field-sizing-content focus:border-theme"
        placeholder="请输入内容……"
        value={answer[0] ?? ''}
        onInput={({ target }: Event) => onAnswer([(target as HTMLTextAreaElement).value])}
      />
    )
  }
  return (
    <fieldset key={_id} class="grid gap-3" aria-label={title}>
      {optionsOf(question).map(({ number, letter, text }) => {
        const chosen = answer.includes(number)
        return (
          <label
            key={number}
            class={[
              'relative flex min-h-12 items-center gap-3 rounded-xl border px-3 py-2 has-focus-visible:outline-2',
              chosen ? 'border-theme bg-theme-soft' : 'border-line',
            ]}
          >
            <input
              type={several ? 'checkbox' : 'radio'}
              name={_id}
              class="sr-only"
              checked={chosen}
              onChange={() => onAnswer(choose(answer, number, several))}
            />
            <span
              class={[
                'grid size-7 flex-none place-items-center text-sm font-medium',
                several ? 'rounded-md' : 'rounded-full',
                chosen ? 'bg-button text-white' : 'bg-ground text-muted',
              ]}
            >
              {letter}
            </span>
            <span class="min-w-0 flex-1 wrap-anywhere">{text}</span>
          </label>
        )
      })}
    </fieldset>
  )
}

/*
 * Shows one exam question, either as a text field or as a set of options, depending on its type.
 * It keeps no answer of its own: typing or tapping hands a complete new array to `onAnswer`, and
 * the parent passes it back in as `answer`.
 */
import { AnswerOption } from './answer_option'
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
  // A type that `questionKinds` doesn't list leaves both flags undefined, so options are drawn.
  const { several, text } = questionKinds[type] ?? {}
  if (text) {
    // Keyed by question, so the next text question gets a new field rather than this element with
    // its focus.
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
      {optionsOf(question).map(({ number, letter, text }) => (
        <AnswerOption
          key={number}
          {...{ letter, text, several }}
          question={_id}
          chosen={answer.includes(number)}
          onTap={() => onAnswer(choose(answer, number, several))}
        />
      ))}
    </fieldset>
  )
}

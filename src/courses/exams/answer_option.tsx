interface Props {
  letter: string
  text: string
  /** The question's id, which only one option of a single choice answers. */
  question: string
  several?: boolean
  chosen: boolean
  onTap: () => void
}

/** An option of a question, with its letter, to be chosen. */
export function AnswerOption({ letter, text, question, several, chosen, onTap }: Props) {
  return (
    <label
      class={[
        'relative flex min-h-12 items-center gap-3 rounded-xl border px-3 py-2 has-focus-visible:outline-2',
        chosen ? 'border-theme bg-theme-soft' : 'border-line',
      ]}
    >
      <input type={several ? 'checkbox' : 'radio'} name={question} class="sr-only" checked={chosen} onChange={onTap} />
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
}

import { Button } from 'vant'

interface InputProps {
  text: string
  /** What the field is for, where no placeholder tells. */
  label?: string
  hint?: string
  onText: (text: string) => void
  onFocus?: () => void
  onBlur?: () => void
}

/** A line to write in, at the foot of a page. */
export const LineInput = ({ text, label, hint, onText, onFocus, onBlur }: InputProps) => (
  <input
    value={text}
    class="h-11 min-w-0 flex-1 rounded-full bg-ground px-4 text-base outline-none"
    aria-label={label}
    placeholder={hint}
    enterkeyhint="send"
    onFocus={onFocus}
    onBlur={onBlur}
    // A word that the keyboard still composes counts as well, for sending does not end it.
    onInput={event => onText((event.target as HTMLInputElement).value)}
  />
)

interface Props extends InputProps {
  onSend: () => void
}

/** Such a line, and the button that sends what is more than blanks. */
export function SendBar({ text, label, hint, onText, onSend }: Props) {
  function send(event: Event): void {
    event.preventDefault()
    if (text.trim()) onSend()
  }
  return (
    <form class="flex items-center gap-3" onSubmit={send}>
      <LineInput {...{ text, label, hint, onText }} />
      <Button class="flex-none" type="primary" nativeType="submit" disabled={!text.trim()}>
        发送
      </Button>
    </form>
  )
}

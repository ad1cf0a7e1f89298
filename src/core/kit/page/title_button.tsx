interface Props {
  text: string
  disabled?: boolean
  onTap: () => unknown
}

/** A word in the title bar that does something. */
export function TitleButton({ text, disabled, onTap }: Props) {
  return (
    <button type="button" class="h-12 px-2 disabled:opacity-50" disabled={disabled} onClick={() => onTap()}>
      {text}
    </button>
  )
}

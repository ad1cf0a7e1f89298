import { Cell } from 'vant'

interface Props {
  label: string
  /** What is chosen, as text. */
  value?: string
  placeholder?: string
  required?: boolean
  onTap: () => void
}

/** A field of a form that is filled on another screen; it stands in line with the fields that are typed in. */
export function ChoiceField({ label, value, placeholder = '请选择', required, onTap }: Props) {
  return (
    <Cell
      title={label}
      titleClass="van-field__label"
      valueClass="text-left! wrap-anywhere"
      isLink
      required={required}
      onClick={onTap}
    >
      <span class={value ? 'text-ink' : 'text-faint'}>{value || placeholder}</span>
    </Cell>
  )
}

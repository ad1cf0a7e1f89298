/** What a field of a form must be. Lengths count as the field's text is, blanks included. */
export interface FieldRules {
  label?: string
  required?: boolean
  mobile?: boolean
  minlength?: number
  maxlength?: number
}

export type CheckedField = FieldRules & { value: string }

export function isMobile(text: string): boolean {
  return /^1[3-9]\d{9}$/.test(text)
}

/** The message for the first field that fails, by its first failing rule; null when all pass. */
export function firstFault(fields: CheckedField[]): string | null {
  for (const { value, label = '', required, mobile, minlength, maxlength } of fields) {
    if (!value) {
      if (required) return `请输入${label}`
      continue
    }
    if (mobile && !isMobile(value)) return '请输入正确的手机号'
    if (minlength !== undefined && value.length < minlength) return `${label}长度不能少于${minlength}`
    if (maxlength !== undefined && value.length > maxlength) return `${label}长度不能大于${maxlength}`
  }
  return null
}

import dayjs from 'dayjs'
import type { FieldValue } from '../../src/workflow/workflow_record'
import { Refusal } from '../answers'
import type { FormField } from './definitions'

/** What stands in the form of an instance, by field. */
export type Values = Record<string, FieldValue | undefined>

const isEmpty = (value: unknown) =>
  value === undefined || value === null || (Array.isArray(value) ? !value.length : !String(value).trim())

const isPlain = (value: unknown) => typeof value === 'string' || typeof value === 'number'

const isNumber = (value: unknown) => isPlain(value) && Number.isFinite(Number(value))

const isChoice = (value: unknown, { valueOptionList }: FormField) => !!valueOptionList?.includes(String(value))

/** What a filled field may hold, by its type; the others hold any text or number. */
const fits: Record<number, (value: unknown, field: FormField) => boolean> = {
  1: isNumber,
  2: isNumber,
  3: isNumber,
  4: value => /^\d{4}-\d\d-\d\d( \d\d:\d\d)?$/.test(String(value)) && dayjs(String(value)).isValid(),
  5: isChoice,
  6: (value, field) => Array.isArray(value) && value.every(option => isChoice(option, field)),
  8: isNumber,
  9: Array.isArray,
  10: value => Array.isArray(value) && value.every(id => typeof id === 'string'),
}

/** Takes over what may be filled in. Files are only added elsewhere, and are never sent. */
export function fill(fields: FormField[], held: Values, sent: Values, complete: boolean): Values {
  const values = { ...held }
  for (const field of fields) {
    const { name, nameDisp, required, dataType, after } = field
    if (Object.hasOwn(sent, name) && Number(dataType) !== 9) values[name] = sent[name]
    const value = values[name]
    if (isEmpty(value)) {
      if (complete && required) throw new Refusal(`请填写${nameDisp}`)
    } else if (!(fits[Number(dataType)] ?? isPlain)(value, field)) throw new Refusal(`${nameDisp}填写有误`)
    else if (after && String(value) < String(values[after] ?? '')) throw new Refusal(`${nameDisp}不能早于开始时间`)
  }
  return values
}

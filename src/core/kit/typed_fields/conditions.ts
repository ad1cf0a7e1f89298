import type { Fields } from '../../client/request_client'
import { type ConditionControl, type ConditionKind, fieldTypes } from './field_types'

/** Something that records can be searched by. */
export interface Condition {
  fileConditionType: string
  fileType: number | string
  /** The field of the request that carries the value. */
  conditionName: string
  conditionDisplayName: string
  /** The options; for persons and organisations, who can be chosen. */
  valueOptionList?: { name: string; value: string | number }[]
}

/** What a condition is filled in with so far. */
const blank = {
  /** A text, a number, an option's value, or the id of who was chosen. */
  value: '' as string | number,
  /** Name of who was chosen. */
  name: '',
  from: '',
  to: '',
}

export type ConditionRow = typeof blank & {
  /** Tells the rows apart. */
  key: string
  control: ConditionControl
  condition: Condition
}

/** A row for each condition; those that do not suit the type of their field have none. */
export function conditionRows(conditions: Condition[] = []): ConditionRow[] {
  return conditions.flatMap((condition, at) => {
    const control = fieldTypes[Number(condition.fileType)]?.[condition.fileConditionType as ConditionKind]
    return control ? { ...blank, key: `condition${at}`, control, condition } : []
  })
}

export const clear = (row: ConditionRow): void => void Object.assign(row, blank)

/** What a condition sends. The server tells the two kinds of ranges apart by the blanks. */
function sentValue({ control, value, from, to }: ConditionRow): string | number {
  if (control === 'range') return `${from}~${to}`
  if (control === 'days') return from || to ? `${from} ~ ${to}` : ''
  return value
}

export const sentFields = (rows: ConditionRow[]): Fields =>
  Object.fromEntries(rows.map(row => [row.condition.conditionName, sentValue(row)]))

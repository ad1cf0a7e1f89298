import type { Condition } from '../../src/core/kit/typed_fields/conditions'
import type { ConditionKind } from '../../src/core/kit/typed_fields/field_types'
import type { ShownField, TypedRecord } from '../../src/core/kit/typed_fields/typed_value'
import type { QueryDefinition } from '../../src/custom_pages/queries/data_queries'
import { type Call, page, result } from '../answers'
import type { Branch, Tenant } from '../tenant/tenant'

/** Searches over records of any kind by the fields that the tenant has defined for them. */

type Read<T> = (item: T, call: Call) => unknown

export interface QueryField<T> extends ShownField {
  fileType: number
  shown: Read<T>
  /** What a search compares, where that isn't what is shown. */
  raw: Read<T>
}

type Options = Condition['valueOptionList']

export interface FieldQuery<T> {
  fields: QueryField<T>[]
  /** Names of the fields in a row of the list. */
  listed: string[]
  conditions: [kind: ConditionKind, fileName: string, options?: Options][]
}

export const choices = (...names: string[]) => names.map(name => ({ name, value: name }))
export const whether = [
  { name: '有', value: 1 },
  { name: '没有', value: 0 },
]
/** For persons and organisations the list holds the branches to choose from, which the app only hands on. */
export const within = (...branchIds: string[]) => branchIds as unknown as Options

/** A branch and those that it belongs to: whoever looks for one of them finds it. */
export const above = (tenant: Tenant, branch?: Branch): Branch[] =>
  branch ? [branch, ...above(tenant, tenant.branch(branch.parentId))] : []

const fieldOf = <T>({ fields }: FieldQuery<T>, wanted: string) => fields.find(({ fileName }) => fileName === wanted)!

function described<T>({ fileName, fileDisplayName, fileType }: QueryField<T>): ShownField {
  return { fileName, fileDisplayName, fileType }
}

/** A field as a condition calls it: files and pictures are searched by how many there are. */
function conditionLabel<T>(kind: ConditionKind, { fileDisplayName, fileType }: QueryField<T>): string {
  const counts = kind === 'number' || (kind === 'scope' && [9, 10].includes(fileType))
  return counts ? `${fileDisplayName}数量` : fileDisplayName
}

export function definitionOf<T>(query: FieldQuery<T>): QueryDefinition {
  return {
    conditionManageList: query.conditions.map(([fileConditionType, fileName, valueOptionList = []]) => ({
      fileConditionType,
      fileType: fieldOf(query, fileName).fileType,
      conditionName: `${fileConditionType}:${fileName}`,
      conditionDisplayName: conditionLabel(fileConditionType, fieldOf(query, fileName)),
      valueOptionList,
    })),
    appFieldManageList: query.listed.map(name => described(fieldOf(query, name))),
    appDetailsFieldManageList: query.fields.map(described),
  }
}

/** Files and pictures count by how many there are, texts by their length. */
function amount(found: unknown): number {
  return Array.isArray(found) || Number.isNaN(Number(found)) ? (found as string).length : Number(found)
}

/** Whether a value lies within a range such as "30~40" or "2010-01-01 ~ ", open at the sides left empty. */
function inRange(found: unknown, range: string): boolean {
  const [from, to] = range.split('~').map(side => side.trim())
  if (!from && !to) return true
  if (found === undefined || found === null || found === '') return false
  const day = /^\d{4}-\d\d-\d\d/.exec(String(found))?.[0]
  const value = day ?? amount(found)
  const side = (text: string) => (day ? text : Number(text))
  return (!from || value >= side(from)) && (!to || value <= side(to))
}

const tests: Record<ConditionKind, (found: unknown, wanted: string) => boolean> = {
  precise: (found, wanted) => String(found) === wanted,
  include: (found, wanted) => (Array.isArray(found) ? found.includes(wanted) : String(found ?? '').includes(wanted)),
  number: (found, wanted) => amount(found ?? '') === Number(wanted),
  exists: (found, wanted) => (Array.isArray(found) ? found.length > 0 : !!found) === (wanted === '1'),
  scope: inRange,
}

export function recordOf<T extends { _id: string }>(
  { fields }: FieldQuery<T>,
  item: T,
  title: string,
  call: Call,
): TypedRecord {
  const values = fields.map(({ fileName, shown }) => [fileName, shown(item, call)])
  return { _id: item._id, title, ...Object.fromEntries(values) }
}

/** One page of the records that meet all conditions. */
export function answer<T extends { _id: string }>(
  query: FieldQuery<T>,
  items: readonly T[],
  title: (item: T) => string,
  call: Call,
) {
  const asked = query.conditions.flatMap(([kind, fileName]) => {
    const wanted = call.fields[`${kind}:${fileName}`]
    return wanted ? [{ ...fieldOf(query, fileName), kind, wanted }] : []
  })
  const found = items.filter(item => asked.every(({ kind, wanted, raw }) => tests[kind](raw(item, call), wanted)))
  return result(page(found, call.fields, item => recordOf(query, item, title(item), call)))
}

import type { DataResult, PageResult, SessionRecord } from '../src/core/client/records'
import type { Person, Tenant } from './tenant/tenant'

export type Fields = Record<string, string>

/** What every endpoint gets: the fields as text, who asks, and the records. */
export interface Call {
  fields: Fields
  /** Who is signed in; endpoints marked with `anyone` are also asked without a session. */
  user: Person
  tenant: Tenant
  /** What the address holds after the endpoint's name. */
  rest: string
  request: Request
  /** What was uploaded, by the names of the form's fields. */
  files: Map<string, File>
  /** Address of this server, ending in "/". */
  origin: string
  /** Begins a session and gives the answer to a login. */
  signIn: (person: Person) => SessionRecord
  /** Ends the session that the call came with. */
  signOut: () => void
  /** Ends all other sessions of a person. */
  signOutOthers: (person: Person) => void
}

export type Endpoint = ((call: Call) => unknown) & { anyone?: true }
export type Endpoints = Record<string, Endpoint>

/** All endpoints in one. A name that stands twice would silently hide what else is behind it. */
export function endpointTable(tables: Record<string, Endpoints>): Map<string, Endpoint> {
  const all = new Map<string, Endpoint>()
  for (const [name, endpoint] of Object.values(tables).flatMap(Object.entries<Endpoint>)) {
    if (all.has(name)) {
      const owners = Object.keys(tables).filter(table => tables[table][name])
      throw new Error(`The endpoint "${name}" stands in ${owners.join(' and in ')}: keep one of them.`)
    }
    all.set(name, endpoint)
  }
  return all
}

/** An endpoint that needs no session. */
export function anyone(endpoint: Endpoint): Endpoint {
  return Object.assign(endpoint, { anyone: true as const })
}

/** An order that needs no session. It counts only as a POST: any site can hold a link to its address. */
export const posted = (endpoint: Endpoint): Endpoint =>
  anyone(call => {
    if (call.request.method !== 'POST') throw new Refusal('请用 POST 提交')
    return endpoint(call)
  })

/** Ends a call with a message that the app shows. */
export class Refusal extends Error {}

/** The record of that id. Without one the call ends. */
export function byId<T extends { _id: string }>(list: readonly T[], id: string, lost = '内容不存在或已被删除'): T {
  const record = list.find(({ _id }) => _id === id)
  if (!record) throw new Refusal(lost)
  return record
}

/** Ends the call when a field that a form must fill is blank. */
export function needFields(fields: Fields, names: string[], blank: string): void {
  if (names.some(name => !fields[name]?.trim())) throw new Refusal(blank)
}

/** Ends the call of everybody but one person: whoever launched a meeting, wrote a letter … */
export function needPerson({ user }: Call, userId: string | undefined, others: string): void {
  if (user._id !== userId) throw new Refusal(others)
}

/** Ids and names travel joined by commas. */
export const listed = (text = '') => text.split(',').filter(Boolean)

export const done = { status: 1 }

/** The `dataResult` shape. It never carries a message, which the app would take for a refusal. */
export function result<T>(data: T): DataResult<T> {
  return { success: true, data }
}

/**
 * What nearly every list answers: one page of those that fit the fields. Only their records are built, so a list may
 * be long and a record large.
 */
export function query<T extends object, R = T>(
  list: readonly T[],
  fields: Fields,
  record?: (item: T) => R,
): PageResult<R> {
  return page(filter(list, fields), fields, record)
}

/** One page of a list. */
export function page<T, R = T>(
  list: readonly T[],
  fields: Fields,
  record: (item: T) => R = item => item as unknown as R,
): PageResult<R> {
  const size = Number(fields.size) || 10
  const at = Math.max(Number(fields.page) || 1, 1)
  return {
    data: list.slice((at - 1) * size, at * size).map(item => record(item)),
    page: at,
    pages: Math.max(Math.ceil(list.length / size), 1),
    total: list.length,
    size,
  }
}

/**
 * Filters records by fields whose names may carry an operator and a type, as in "in:state|array-integer" or
 * "regex:user.name". An empty value filters nothing. Fields named in `except` mean something else.
 */
export function filter<T extends object>(list: readonly T[], fields: Fields, except: string[] = []): T[] {
  const others = new Set(['access_token', 'page', 'size', ...except])
  const tests = Object.entries(fields)
    .filter(([name, value]) => value !== '' && !others.has(name))
    .map(([name, value]) => {
      const [, operator = 'eq', path, type = ''] = name.match(/^(?:(\w+):)?([^|]+)(?:\|(.+))?$/) ?? []
      const compare = comparisons[operator] ?? comparisons.eq
      return (record: T) => compare(at(record, path), value, type)
    })
  return list.filter(record => tests.every(test => test(record)))
}

const comparisons: Record<string, (found: unknown, wanted: string, type: string) => boolean> = {
  eq: (found, wanted) => text(found) === wanted,
  ne: (found, wanted) => text(found) !== wanted,
  in: (found, wanted) => wanted.split(',').includes(text(found)),
  // The user's own text is looked for as it stands, not as a pattern.
  regex: (found, wanted) => text(found).toLowerCase().includes(wanted.toLowerCase()),
  gte: (found, wanted, type) => order(found, type) >= order(wanted, type),
  lte: (found, wanted, type) => order(found, type) <= order(wanted, type),
}

const text = (value: unknown) => String(value ?? '')

function order(value: unknown, type: string): number {
  return type === 'date' ? new Date(value as string).getTime() : Number(value)
}

function at(record: object, path: string): unknown {
  return path
    .split('.')
    .reduce<unknown>((value, step) => (value as Record<string, unknown> | undefined)?.[step], record)
}

/** A collection that each demo server has for itself, filled when it is first asked for. */
export function collection<T>(seed: (tenant: Tenant) => T): (tenant: Tenant) => T {
  const all = new WeakMap<Tenant, T>()
  return tenant => {
    const known = all.get(tenant) ?? seed(tenant)
    all.set(tenant, known)
    return known
  }
}

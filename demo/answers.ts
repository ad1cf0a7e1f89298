import type { Person, Tenant } from './tenant/tenant'

/** What every endpoint gets: the fields as text, who asks, and the records. */
export interface Call {
  fields: Record<string, string>
  /** Who is signed in; endpoints marked with `anyone` are also asked without a session. */
  user: Person
  tenant: Tenant
  /** What the address holds after the endpoint's name. */
  rest: string
  request: Request
  /** Address of this server, ending in "/". */
  origin: string
  /** Begins a session and gives the answer to a login. */
  signIn: (person: Person) => unknown
}

export type Endpoint = ((call: Call) => unknown) & { anyone?: true }
export type Endpoints = Record<string, Endpoint>

/** An endpoint that needs no session. */
export function anyone(endpoint: Endpoint): Endpoint {
  return Object.assign(endpoint, { anyone: true as const })
}

/** Ends a call with a message that the app shows. */
export class Refusal extends Error {}

export const done = { status: 1 }

/** The `dataResult` shape. It never carries a message, which the app would take for a refusal. */
export function result<T>(data: T) {
  return { success: true, data }
}

/** One page of a list. */
export function page<T>(list: readonly T[], fields: Record<string, string>) {
  const size = Number(fields.size) || 10
  const at = Math.max(Number(fields.page) || 1, 1)
  return {
    data: list.slice((at - 1) * size, at * size),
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
export function filter<T extends object>(
  list: readonly T[],
  fields: Record<string, string>,
  except: string[] = [],
): T[] {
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

/** Records and answer shapes that every field of work shares. Field names are the server's. */

export interface UserRecord {
  _id: string
  name: string
  phone: string
  avatar?: string
  gender?: number
  type?: number
  bumenId?: string
  bumenName?: string
  partyBumenName?: string
  tenantId?: string
  tenantName?: string
  postName?: string
  /** 1: the classic edition, anything else the revised one. */
  edition?: number | string
  /** -1: the account must be activated. */
  valid?: number | string
  /** 1: the user belongs to no branch. */
  pub?: number | string
  /** 1: branch secretary. */
  isrec?: number | string
}

export interface TokenRecord {
  access_token: string
}

export interface SessionRecord {
  user: UserRecord
  token: TokenRecord
}

/** A refused login carries `me` in the session's place. */
export type LoginAnswer = Partial<SessionRecord> & { me?: string }

export interface PageResult<T> {
  data: T[]
  page: number
  pages: number
  total: number
  size: number
}

export interface DataResult<T> {
  success?: boolean
  message?: string
  data?: T
}

/** Codes and ids arrive as numbers or as digits in text. */
export function same(a: unknown, b: unknown): boolean {
  return a !== undefined && a !== null && b !== undefined && b !== null && String(a) === String(b)
}

/**
 * What the answer to a write holds: `success` or `status` unless it is bare. Of a bare one nothing is read, so that even
 * an empty text is a yes, unless it must be "filled".
 */
export type Bare = boolean | 'filled'

/** Whether the answer to a write says that it was done. No answer, as when offline, is never a yes. */
export function accepted(answer: unknown, { bare = false }: { bare?: Bare } = {}): boolean {
  if (answer === null || answer === undefined || answer === false) return false
  if (answer === '') return bare === true
  // A public network may put its own login page in the answer's place.
  if (typeof answer !== 'object') return !!bare && !/^\s*</.test(String(answer))
  const { _id, success, status } = answer as { _id?: unknown; success?: boolean; status?: unknown }
  if (success !== undefined) return success === true
  // A stored record may have a status of its own.
  const isRecord = !!bare && _id !== undefined
  return status === undefined || isRecord ? !!bare : same(status, 1)
}

export function contains(list: readonly unknown[], value: unknown): boolean {
  return list.some(item => same(item, value))
}

/** Removes the first item that is the value itself, and tells whether there was one. */
export function remove<T>(list: T[], value: T): boolean {
  const at = list.indexOf(value)
  if (at >= 0) list.splice(at, 1)
  return at >= 0
}

/** The record that an answer holds, bare or in `data`. Anything else, an empty record too, is none. */
export function recordOf<T extends object>(answer: unknown): T | undefined {
  if (typeof answer !== 'object' || answer === null) return
  const found = 'data' in answer || 'success' in answer ? (answer as { data?: unknown }).data : answer
  if (typeof found === 'object' && found !== null && !Array.isArray(found) && Object.keys(found).length)
    return found as T
}

const holdsNothing = (value: unknown) => typeof value === 'object' && value !== null && Object.keys(value).length === 0

/** Whether an answer says that there is no such record; one of the wrong shape says nothing. */
export function saysNone(answer: unknown): boolean {
  if (typeof answer !== 'object' || answer === null) return false
  const { success, data } = answer as Partial<DataResult<unknown>>
  return success !== false && ('data' in answer || success === true) && (!data || holdsNothing(data))
}

/** The record of an answer that may as well say that there is none, be it by an empty text; then it is empty. */
export const recordOrNone = <T extends object>(answer: unknown): Partial<T> | undefined =>
  recordOf<T>(answer) ??
  (answer === '' || saysNone(answer) || accepted(answer) || holdsNothing(answer) ? {} : undefined)

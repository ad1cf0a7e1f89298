import { credentials } from '../../platform/credentials'
import { files } from '../../platform/files'
import { readJson } from '../../platform/json'
import { onChange, phoneStore, storage } from '../../platform/storage'
import { type SessionRecord, same, type TokenRecord, type UserRecord } from './records'

/** Storage keys by name; the shapes behind them belong to the fields that write them. */
export const cacheKeys = {
  user: '_currentUser',
  settings: '_settings',
  newsSearch: '_news_search',
  search: 'searchHistory',
  ajaxForce: '_ajaxForce',
  downloads: '_downloads',
  studyDownloads: '_studyDownloads',
  curriclumDownloads: '_curriclumDownloads',
  datumDownloads: '_datumDownloads',
  intmdownloads: '_intmdownloads',
  labordownloads: '_labordownloads',
  meeringDownloads: '_meeringDownloads',
  ajaxCache: '_ajaxCache',
  playTime: '_playTime',
} as const

export function get(key: string): string | null {
  return storage.read(key)
}

/**
 * An empty value removes the key; a text is stored as it is, anything else as JSON. A full store drops the write, and
 * false says so.
 */
export function set(key: string, value: unknown): boolean {
  if (value) return storage.write(key, typeof value === 'string' ? value : JSON.stringify(value))
  storage.remove(key)
  return true
}

/** The stored record or list; nothing when there is none or it is neither. */
export function getObj<T>(key: string): T | null {
  const value = parse<T>(storage.read(key))
  return typeof value === 'object' ? value : null
}

/** The stored list; whatever else lies there is an empty one. */
export function getList<T>(key: string): T[] {
  const list = getObj<T[]>(key)
  return Array.isArray(list) ? list : []
}

export function parse<T>(text: string | null | undefined): T | null {
  try {
    return text ? readJson(text) : null
  } catch {
    return null
  }
}

const session = () => getObj<SessionRecord>(cacheKeys.user)

export function currentUser(): UserRecord | null {
  return session()?.user ?? null
}

export function currentToken(): TokenRecord | null {
  return session()?.token ?? null
}

/** What nobody should find on a lost phone; the screens that show it ask the server. */
const withoutPrivate = ({ user, ...session }: SessionRecord): SessionRecord => {
  const { userID, birthday, address, nativeAddress, nativePlace, homeplace, ...record } = (user ?? {}) as UserRecord &
    Record<'userID' | 'birthday' | 'address' | 'nativeAddress' | 'nativePlace' | 'homeplace', unknown>
  return { ...session, user: record }
}

/** What people leave while they use the phone: searches, downloads, where they stopped listening. */
const { user: _session, settings: _settings, ...traces } = cacheKeys

/** Whoever signs in finds only traces of their own. */
function dropTracesOfOthers(id: string): void {
  const before = currentUser()?._id ?? phoneStore.read('person')
  if (!same(before, id)) {
    for (const key of Object.values(traces)) set(key, null)
    files.removeAll().catch(reportError)
  }
  phoneStore.write('person', String(id))
}

/** Stores the session, or ends it when given nothing; false says that there was no room for it. */
export function currentUserSet(record: SessionRecord | null): boolean {
  const renewed = currentToken()?.access_token !== record?.token?.access_token
  // Cached answers and requests to be repeated carry the token that they were made under. They go first, to make room.
  if (renewed) {
    set(cacheKeys.ajaxCache, null)
    set(cacheKeys.ajaxForce, null)
  }
  if (record?.user?._id) dropTracesOfOthers(record.user._id)
  const stored = set(cacheKeys.user, record && withoutPrivate(record))
  // Nobody may go on as the person before.
  if (!stored && renewed) set(cacheKeys.user, null)
  return stored
}

/** Runs when another page of the app has signed the user out or somebody else in. */
export function onOtherUser(action: () => void): () => void {
  const idIn = (session: string | null) => String(parse<SessionRecord>(session)?.user?._id)
  return onChange(cacheKeys.user, (before, after) => idIn(before) !== idIn(after) && action())
}

export function isLogined(): boolean {
  return !!currentUser()?._id
}

export function logout(): void {
  currentUserSet(null)
}

/** The settings record holds gesture patterns, so it lies in the protected store. */
export function setting(): Record<string, unknown> {
  return parse<Record<string, unknown>>(credentials.read(cacheKeys.settings)) ?? {}
}

export function settingValue(name: string): unknown {
  return setting()[name]
}

export function settingSet(name: string, value: unknown): void {
  credentials.write(cacheKeys.settings, JSON.stringify({ ...setting(), [name]: value }))
}

export function settingRemove(name: string): void {
  const { [name]: _, ...rest } = setting()
  credentials.write(cacheKeys.settings, JSON.stringify(rest))
}

/** What the last password login left: it fills the forms and signs the user in again. */
export const storedLogin = {
  read: () => ({ phone: get('_phone'), password: credentials.read('_password') }),
  write(phone: string, password: string) {
    set('_phone', phone)
    credentials.write('_password', password)
  },
  /** The phone number still fills the form of the next login. */
  forgetPassword: () => credentials.remove('_password'),
  remove() {
    set('_phone', null)
    credentials.remove('_password')
  },
}

/**
 * A parameter from the query of a screen's address, its name in any case. Each value is decoded by itself, so one
 * that holds an escaped "&" or "=" arrives whole.
 */
export function readParam(address: string, name: string): string | null {
  const query = address.slice(address.indexOf('?') + 1)
  if (!address.includes('?') || query.indexOf('=') < 1) return null
  for (const pair of query.split('&')) {
    const [key, value] = pair.split('=')
    if (key && decode(key).toLowerCase() === name.toLowerCase() && pair.includes('=')) return decode(value) || null
  }
  return null
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

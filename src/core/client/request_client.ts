import { send } from '../../platform/http'
import { readJson } from '../../platform/json'
import { type Connection, connection } from '../../platform/network'
import { shownBox } from '../../platform/windows/dialogs'
import { type AppWindow, changesSoFar, countChange, inView } from '../../platform/windows/windows'
import { settings } from '../../settings'
import type { Dialogs } from './dialogs'
import { remove } from './records'
import { cacheKeys, currentToken, currentUser, getList, getObj, parse, set } from './session_store'
import { startAnew } from './sign_out'

export type Fields = Record<string, unknown>

export interface AjaxOptions {
  /** "GET" puts the fields into the address; anything else posts them as a form. */
  method?: string
  /**
   * No waiting dialog, and no word about a missing or broken network. It does not count for what is `present` after a
   * change.
   */
  noload?: boolean
  /** Like `noload`, and without a word about a refusal. */
  quiet?: boolean
  /** No waiting dialog, for screens that show the wait themselves; failures are told all the same. */
  nowait?: boolean
  /**
   * With `nowait`: the screen is empty until the answer comes, and nothing counts as missing before. False: what is
   * written next does not depend on it, so nobody waits for it after a change.
   */
  awaited?: boolean
  /** Gives up after so many ms, as on a broken network; 0 for a request that the server holds open on purpose. */
  limit?: number
  /** Runs when nobody knows what has become of it, which may have changed something. */
  lost?: () => void
  /** Runs when the server has refused it, which has been told. */
  refused?: () => void
  /** The answer is shown as the present state: it is asked for again, once, when a change has overtaken it. */
  present?: boolean
  /** No answer within 8 s counts as no network: what is on the phone can then be opened. */
  orOffline?: boolean
  /** Keeps the request in the retry list until an answer settles it. */
  force?: boolean
  /** The entry of the retry list that this request settles. */
  forceid?: string
  /** Keeps the answer, and answers from what was kept while there is no network. */
  cache?: boolean
  /** The answer concerns other screens too: it counts even when this one has been left meanwhile. */
  outlives?: boolean
  /**
   * For screens inside another screen, which shows the wait: always sent, with the client's cookies, and a failure ends
   * it without a word.
   */
  framed?: boolean
  /** Runs once however the request ends: the place to release a busy mark. */
  ended?: () => void
}

export interface PendingRequest {
  abort(): void
}

interface RetryEntry {
  url: string
  data: Fields
  forceid: string
}

// biome-ignore lint/suspicious/noExplicitAny: every endpoint has an answer of its own
export type Answered<T = any> = (answer: T | null) => void

const connectionNames: Partial<Record<Connection, string>> = {
  unknown: 'unknown',
  none: 'none',
  wired: 'ethernet',
  wireless: 'wifi',
  '2G': '2g',
  '3G': '3g',
  '4G': '4g',
}

function networkState(): string | undefined {
  return connectionNames[connection()]
}

export const apiRoot = `${settings.serverAddress}r/`

function endpointAddress(url: string): string {
  return url.startsWith('~') ? url.slice(1) : apiRoot + url.replace(/^\//, '')
}

/** Fields as a form; a field without a value is left out. */
export function formBody(fields: Fields): string {
  return Object.entries(fields)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value ?? ''))}`)
    .join('&')
}

export function formRequest(body: string): RequestInit {
  return { method: 'POST', body, headers: { 'Content-Type': 'application/x-www-form-urlencoded;charset=utf-8' } }
}

const failed = '网络请求失败！'
const offline = '无网络连接！'
/** Nobody can see yet what has come of a change. */
export const unsure = '没有收到回复，刚才的操作可能已经成功，请确认后再重试'
/** The change is known to have been taken, but not what the screen shows now. */
const outdated = '最新内容没有加载成功，请稍后重新进入查看'

/** The line broke, or the server behind the one that answers did not: nobody knows what has become of the request. */
const unheard = [0, 502, 504]

export function requestClient(window: AppWindow, dialogs: Dialogs, gone: () => boolean) {
  /** The session of this window has expired and has been dealt with. */
  let tokenExpire = false
  /** When each endpoint was last asked for what has come of a change. */
  const newest = new Map<string, number>()

  function prepare(url: string, fields: Fields | null | undefined, options: AjaxOptions) {
    const token = currentToken()?.access_token
    const data = { ...fields, ...(token ? { access_token: token } : {}) }
    const get = options.method === 'GET'
    const base = endpointAddress(url)
    const body = formBody(data)
    const address = get ? `${base}${base.includes('?') ? '&' : '?'}${body}` : base
    let { forceid } = options
    if (options.force) {
      forceid = String(Math.random()).slice(2)
      set(cacheKeys.ajaxForce, [...retryList(), { url, data, forceid } satisfies RetryEntry])
    }
    return { address, body, get, token, forceid, cacheKey: base + body }
  }

  type Sending = ReturnType<typeof prepare>

  /** What an answer of status 200 means: its value, or the message that stands in its way. */
  function interpret(text: string, sending: Sending, cache?: boolean): { answer?: unknown; refusal?: string } {
    const answer = readAnswer(text)
    const { fl, me, message, success } = (answer ?? {}) as Record<string, string>
    if (fl === 'error') return { refusal: me || failed }
    if (cache) keepAnswer(sending.cacheKey, text)
    if (sending.forceid) settle(sending.forceid)
    if (message && !success) return { refusal: message }
    // Null is kept for the missing network; a server that has nothing to tell may say so as an empty text too.
    return { answer: answer ?? '' }
  }

  function expire(token: string | undefined): void {
    console.log('token会话过期')
    // A late answer to an earlier session says nothing about the present one.
    if (tokenExpire || !currentUser() || token !== currentToken()?.access_token) return
    tokenExpire = true
    startAnew()
    dialogs.toast('会话过期，请重新登陆!')
  }

  /**
   * Sends one request. The callback gets an answer that can be used, or null while there is no network; what the
   * server refuses and what fails is shown here and never reaches it.
   */
  function ajax<T>(
    url: string,
    fields?: Fields | null,
    callback?: Answered<T>,
    options: AjaxOptions = {},
  ): PendingRequest | undefined {
    const {
      quiet = window.renewing === 'quietly',
      cache,
      outlives,
      framed,
      lost,
      ended,
      limit = options.orOffline ? 8000 : undefined,
    } = options
    const noload = (window.renewing && options.present ? undefined : options.noload) ?? quiet
    /** It shows what has come of a change; what is held open on purpose does not. */
    const tells = noload || limit === 0 || window.renewing === 'quietly' ? undefined : window.renewing
    const turn = window.renewals
    if (tells) newest.set(url, turn)
    const renews = options.awaited === false ? undefined : tells
    const sending = prepare(url, fields, options)
    const left = () => gone() && !outlives
    /** Of a change that outlives its screen whoever made it hears also elsewhere. */
    const untold = () => gone() && !(outlives && lost && sending.token === currentToken()?.access_token)
    const hand = (answer: unknown) => left() || callback?.(answer as T | null)
    const end = () => left() || ended?.()
    /** Whoever has gone on from a change hears it on the return, when what has come of it does not come then, either. */
    const tell = (say: () => void) => {
      // What has been asked for once more since then has a word of its own.
      if (tells && turn !== newest.get(url)) return
      if (tells && !inView(window)) window.refresh('late')
      else say()
    }
    /** What only brings up to date what is there already is not worth a word. */
    const refuse = (text: string) => {
      if (tells) window.outdated = true
      if (!quiet) tell(() => (framed ? dialogs.systemAlert : dialogs.alert)(text))
      if (!left()) options.refused?.()
    }
    const fail = (text: string) => {
      if (noload || untold()) return
      // One word about a broken line is enough.
      if (!tells || shownBox()?.text !== unsure) tell(() => dialogs.alert(tells ? outdated : text))
    }

    if (!framed && networkState() === 'none') {
      const kept = cache ? getObj<Record<string, string>>(cacheKeys.ajaxCache) : null
      const found = kept && Object.hasOwn(kept, sending.cacheKey)
      if (!found) fail(offline)
      queueMicrotask(() => {
        if (!found) window.outdated = true
        try {
          hand(found ? (readAnswer(kept[sending.cacheKey]) ?? '') : null)
        } finally {
          end()
        }
      })
      return
    }

    const silent = noload || options.nowait || renews
    const word = framed ? '加载中…' : undefined
    const asked = options.awaited || !silent ? 'asked' : undefined
    const wait = dialogs.wait(silent ? null : word, limit, renews ?? asked)
    if (tells) window.owed++
    print(sending, framed && sending.get)
    const init: RequestInit = sending.get ? {} : formRequest(sending.body)
    if (framed && !sending.get) init.credentials = 'include'

    const receive = async () => {
      let status = 0
      let text = ''
      const listen = async () => {
        try {
          const response = await send(sending.address, { ...init, signal: wait.signal })
          text = await response.text()
          status = response.status
        } catch {
          // No answer has come; status 0 says so.
          status = 0
        }
      }
      const changes = changesSoFar()
      await listen()
      if (options.present && status === 200 && changes !== changesSoFar() && !left()) {
        wait.renew()
        // The change is followed by a load of its own.
        if (renews === 'late') wait.free()
        await listen()
      }
      wait.end()
      if (tells && turn === window.renewals) window.owed--
      // What did not come is still owed to whoever comes back.
      if (status !== 200) window.outdated = true
      if (lost && (wait.cut() || unheard.includes(status))) {
        // What is held open on purpose only waits for one.
        if (limit !== 0) countChange()
        // Inside another screen a broken line ends it without a word.
        if (!untold() && (wait.cut() || !(framed || wait.left()))) lost()
        return
      }
      if (wait.left()) return
      if (status === 200) {
        if (settings.debug) console.log(framed ? '请求返回：' : 'xhr请求返回：', masked(text))
        const { answer, refusal } = interpret(text, sending, cache)
        if (refusal === undefined) hand(answer)
        else refuse(refusal)
      } else if (framed) {
        console.log('请求失败：', status)
      } else if (status === 400 || status === 401) {
        const problem = parse<{ errorMessage?: string; errorCode?: unknown }>(text)
        if (!problem) return
        if (status === 400) refuse(problem.errorMessage || failed)
        else if (Number(problem.errorCode) === 1003) expire(sending.token)
        else refuse('未授权的请求！')
      } else {
        if (settings.debug) console.log('xhr请求失败：', 4, '：http state:', status)
        const isOffline = !status && options.orOffline
        fail(isOffline ? offline : failed)
        if (isOffline) hand(null)
      }
    }
    receive().catch(reportError).finally(end)
    return { abort: wait.leave }
  }

  /** The same with `framed`; it cannot be aborted. */
  function ajax2<T>(url: string, fields?: Fields | null, callback?: Answered<T>, options?: AjaxOptions): void {
    ajax(url, fields, callback, { ...options, framed: true })
  }

  return { ajax, ajax2, networkState }
}

function readAnswer(text: string): unknown {
  try {
    return readJson(text)
  } catch {
    return text
  }
}

const retryList = () => getList<RetryEntry>(cacheKeys.ajaxForce)

function settle(forceid: string): void {
  const list = retryList()
  const entry = list.find(item => item?.forceid === forceid)
  if (entry && remove(list, entry)) set(cacheKeys.ajaxForce, list)
}

const cacheBound = 1_000_000

/** Answers are kept as they came. The newest stand last; the oldest go when there are too many. */
function keepAnswer(key: string, text: string): void {
  const { [key]: _, ...kept } = getObj<Fields>(cacheKeys.ajaxCache) ?? {}
  const entries = [...Object.entries(kept), [key, text] as const]
  let size = 0
  const fitting = entries.reverse().filter(entry => {
    const { length } = JSON.stringify(entry)
    const fits = size + length <= cacheBound
    if (fits) size += length
    return fits
  })
  set(cacheKeys.ajaxCache, Object.fromEntries(fitting.reverse()))
}

function print({ get, address, body }: Sending, always = false): void {
  if (!always && !settings.debug) return
  if (get) console.log('GET:', masked(address))
  else console.log('POST:', masked(address), 'POST data:', masked(body))
}

type Sending = { get: boolean; address: string; body: string }

const secretName = /token|pass|pwd|secret|sign|key|code|captcha/i

/** A text for the console without what must stay secret, be it a form or JSON. */
export function masked(text: string): string {
  const answer = readAnswer(text)
  if (typeof answer === 'object') {
    return JSON.stringify(answer, (name, value) => {
      if (name && secretName.test(name)) return '***'
      // Some answers hold a record as text.
      return typeof value === 'string' && /^\s*[{[]/.test(value) ? masked(value) : (value ?? null)
    })
  }
  return text.replace(/([^?&=\s]+)=([^&\s]*)/g, (pair, name) => (secretName.test(name) ? `${name}=***` : pair))
}

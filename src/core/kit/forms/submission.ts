import { accepted, type Bare, recordOf } from '../../client/records'
import type { AjaxOptions, Fields } from '../../client/request_client'
import type { Vek } from '../../client/vek'

const long = 3500

const unsure = '没有收到回复，刚才的操作可能已经成功，请确认后再重试'

const voices = {
  toast: (vek: Vek, text: string) => vek.toast(text),
  long: (vek: Vek, text: string) => vek.toast(text, long),
  alert: (vek: Vek, text: string) => vek.alert(text),
  /** A box without a title. */
  plain: (vek: Vek, text: string) => vek.systemAlert(text),
}
export type Voice = keyof typeof voices

export const say = (vek: Vek, text: string, voice: Voice = 'toast') => voices[voice](vek, text)

export interface Submission extends AjaxOptions {
  /** The endpoint's answer has neither `success` nor `status`. */
  bare?: Bare
  /** What comes next needs the saved record: `success` must be true, and the record in `data`. */
  record?: boolean
  /** What is said when the server answers that it was not done; an empty text is not said. */
  failed?: string
  voice?: Voice
  /** Goes out beside others, as where each row is saved by itself. */
  beside?: boolean
}

/** The change that a screen has under way. */
const underWay = new WeakMap<Vek, unknown>()

/** What follows once the server has taken a change. */
export type Done<T> = (vek: Vek, answer: T) => void

/**
 * Sends a change; `done` runs only when the server has taken it, and whatever else happens has been told. However it
 * ends, the screen asks anew for what it shows: what is refused somebody else may have done already. A screen sends one
 * change at a time: what a second tap asks for meanwhile is not sent, and ends at once.
 */
export function submit<T>(vek: Vek, endpoint: string, fields: Fields, done: Done<T>, how: Submission = {}): void {
  const { bare, record, failed = '提交失败，请稍后重试', voice, beside, ...options } = how
  if (!beside && underWay.has(vek)) return options.ended?.()
  const taken = (answer: unknown) =>
    record ? (answer as { success?: unknown })?.success === true && !!recordOf(answer) : accepted(answer, { bare })
  const free = () => underWay.get(vek) === settle && underWay.delete(vek)
  const settle = (answer: T | null) => {
    // `done` may send the next change.
    free()
    if (taken(answer)) done(vek, answer as T)
    // Without a network the client has said so.
    else if (answer !== null && failed) say(vek, failed, voice)
  }
  const ended = () => {
    free()
    options.ended?.()
    vek.window.refresh()
  }
  if (!beside) underWay.set(vek, settle)
  vek.ajax(endpoint, fields, settle, { ...options, unsure, ended })
}

interface Finish {
  /** What the screen beneath runs. */
  runs?: string
  /** An event that it gets. */
  fires?: string
  /** The text stands longer. */
  long?: boolean
}

/** What a form does once it is saved: says so and leaves. Without a text the record itself tells. */
export const finish =
  (text?: string, { runs, fires, long }: Finish = {}) =>
  (vek: Vek): void => {
    if (text) say(vek, text, long ? 'long' : 'toast')
    if (fires) vek.window.opener?.fire(fires)
    if (runs) vek.window.opener?.run(runs)
    vek.closeMe()
  }

import { countChange } from '../../../platform/windows/windows'
import { accepted, type Bare, recordOf } from '../../client/records'
import { type AjaxOptions, type Fields, unsure } from '../../client/request_client'
import type { Vek } from '../../client/vek'

type Said = (vek: Vek, text: string, read?: () => void) => void
const toast =
  (time?: number): Said =>
  (vek, text, read) => {
    vek.toast(text, time)
    read?.()
  }
const voices = {
  toast: toast(),
  long: toast(3500),
  alert: (vek, text, read) => vek.alert(text, read),
  /** A box without a title. */
  plain: (vek, text, read) => vek.systemAlert(text, read),
} satisfies Record<string, Said>
export type Voice = keyof typeof voices

/** `read` runs as soon as nothing covers the page any more. */
export const say = (vek: Vek, text: string, voice: Voice = 'toast', read?: () => void) => voices[voice](vek, text, read)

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
  /** What comes of it shows by itself, or nobody waits for it: nothing has to be asked for before the next one. */
  shown?: boolean
  /** It only asks whether something may be done, and changes nothing. */
  asks?: boolean
}

/** The change that a screen has under way. */
const underWay = new WeakMap<Vek, unknown>()

/** What follows once the server has taken a change. */
export type Done<T> = (vek: Vek, answer: T) => void

/**
 * Sends a change; `done` runs only when the server has taken it, and whatever else happens has been told. However it
 * ends, the screen asks anew for what it shows: what is refused somebody else may have done already. A screen sends one
 * change at a time, and the next once it shows the present state: what a tap asks for before is not sent, and ends at
 * once.
 */
export function submit<T>(vek: Vek, endpoint: string, fields: Fields, done: Done<T>, how: Submission = {}): void {
  const { bare, record, failed = '提交失败，请稍后重试', voice, beside, shown = beside, asks, ...options } = how
  if (!beside && (underWay.has(vek) || vek.window.page.state.waits['at once'])) return options.ended?.()
  let changed = false
  const taken = (answer: unknown) =>
    record ? (answer as { success?: unknown })?.success === true && !!recordOf(answer) : accepted(answer, { bare })
  const free = () => underWay.get(vek) === settle && underWay.delete(vek)
  const renew = () => vek.window.refresh(changed && !shown ? 'at once' : 'quietly')
  const settle = (answer: T | null) => {
    // `done` may send the next change.
    free()
    if (taken(answer)) {
      changed = !asks
      if (changed) countChange(shown ? vek.window : undefined)
      // What `done` leads to, or leaves to the screen beneath, may show what has come of it.
      if (!shown) renew()
      done(vek, answer as T)
    }
    // Without a network the client has said so.
    else if (answer !== null && failed) say(vek, failed, voice)
  }
  const ended = () => {
    free()
    options.ended?.()
    renew()
  }
  /** It may have been taken all the same. */
  const lost = () => {
    changed = true
    vek.alert(unsure)
    options.lost?.()
  }
  if (!beside) underWay.set(vek, settle)
  vek.ajax(endpoint, fields, settle, { ...options, lost: asks ? undefined : lost, ended })
}

interface Finish {
  /** What the screen beneath runs. */
  runs?: string
  /** An event that it gets. */
  fires?: string
  /** The text stands longer. */
  long?: boolean
  /** What the screen beneath opens goes by what it shows: nobody goes on there before that has come. */
  atOnce?: boolean
}

/** What a form does once it is saved: says so and leaves. Without a text the record itself tells. */
export const finish =
  (text?: string, { runs, fires, long, atOnce }: Finish = {}) =>
  (vek: Vek): void => {
    if (text) say(vek, text, long ? 'long' : 'toast')
    if (fires) vek.window.opener?.fire(fires)
    if (runs) vek.window.opener?.run(runs)
    if (atOnce) vek.window.opener?.refresh('at once')
    vek.closeMe()
  }

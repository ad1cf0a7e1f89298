import { findWindow } from '../../../platform/windows/windows'
import { accepted, recordOf } from '../../client/records'
import type { AjaxOptions, Fields } from '../../client/request_client'
import type { Vek } from '../../client/vek'

const long = 3500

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
  bare?: boolean
  /** What comes next needs the saved record: `success` must be true, and the record in `data`. */
  record?: boolean
  /** What is said when the server answers that it was not done; an empty text is not said. */
  failed?: string
  voice?: Voice
}

/** What follows once the server has taken a change. */
export type Done<T> = (vek: Vek, answer: T) => void

/**
 * Sends a change; `done` runs only when the server has taken it, and whatever else happens has been told. What the
 * server refuses somebody else may have done already, so whoever shows the record hears `refresh`.
 */
export function submit<T>(vek: Vek, endpoint: string, fields: Fields, done: Done<T>, how: Submission = {}): void {
  const { bare, record, failed = '提交失败，请稍后重试', voice, ...options } = how
  const taken = (answer: unknown) =>
    record ? (answer as { success?: unknown })?.success === true && !!recordOf(answer) : accepted(answer, { bare })
  let refused = true
  const settle = (answer: T | null) => {
    // Without a network the client has said so.
    refused = answer !== null && !taken(answer)
    if (taken(answer)) done(vek, answer as T)
    else if (refused && failed) say(vek, failed, voice)
  }
  const ended = () => {
    options.ended?.()
    if (refused) for (const window of [vek.window, vek.window.opener]) window?.fire('refresh')
  }
  vek.ajax(endpoint, fields, settle, { ...options, ended })
}

interface Finish {
  /** Ids of the windows that show the record; the first open one loads anew. The opener when left out. */
  shownBy?: string[]
  /** What that window runs to show it. */
  runs?: string
  /** An event that it gets instead. */
  fires?: string
  /** The text stands longer. */
  long?: boolean
}

/**
 * What a form does once it is saved: says so, has the screen that shows the record load anew, and leaves. Without a
 * text the record itself tells.
 */
export const finish =
  (text?: string, { shownBy, runs = 'refresh', fires, long }: Finish = {}) =>
  (vek: Vek): void => {
    if (text) say(vek, text, long ? 'long' : 'toast')
    const screen = shownBy ? shownBy.map(findWindow).find(window => window) : vek.window.opener
    if (fires) screen?.fire(fires)
    else screen?.run(runs)
    vek.closeMe()
  }

import { shallowReactive, watch } from 'vue'
import { appRun, changesSoFar } from '../../../platform/windows/windows'
import type { Fields } from '../../client/request_client'
import { currentToken } from '../../client/session_store'
import type { Vek } from '../../client/vek'
import { submit } from './submission'

/** Whether the server has taken a value; undefined for one that never went out, since a newer one has taken its place. */
export type Taken = boolean | undefined

/**
 * What saves by itself has one line for each record: the newest value waits and goes out once the one before has been
 * answered, whatever became of it, also when the screen has been left.
 */
export function useLines(vek: Vek) {
  const run = appRun()
  const sending = new Map<string, Promise<Taken>>()
  /** Records without their newest value; by id, as they may be loaded anew meanwhile. */
  const lost = shallowReactive(new Set<string>())
  let asked = 0
  /** The record whose own form was opened last, and how many changes there had been. */
  let opened: { id: string; changes: number } | undefined
  vek.window.offer({ recordSaved: () => opened && lost.delete(opened.id) })

  const send = (endpoint: string, fields: Fields, done: () => void): Promise<Taken> =>
    new Promise(resolve => {
      const take = () => {
        done()
        resolve(true)
      }
      const ended = () => resolve(false)
      // Its field says that it was lost.
      submit(vek, endpoint, fields, take, { nowait: true, beside: true, outlives: true, failed: '', ended })
    })

  return {
    /** Resolves to whether the server has taken this value; `done` runs only then. */
    save(id: string, endpoint: string, fields: Fields, done: () => void): Promise<Taken> {
      const before = sending.get(id)
      // Whoever signs in next does not speak for the one before.
      const token = currentToken()?.access_token
      const counts = () => sending.get(id) === sent && run === appRun() && token === currentToken()?.access_token
      const sent: Promise<Taken> = before
        ? before.then(() => (counts() ? send(endpoint, fields, done) : undefined))
        : send(endpoint, fields, done)
      sending.set(id, sent)
      opened = undefined
      sent.then(taken => {
        if (sending.get(id) !== sent) return
        sending.delete(id)
        if (taken) lost.delete(id)
        else lost.add(id)
      })
      return sent
    },
    /** Its own form opens: what is saved there takes the place of what was lost here. */
    open(id: string): void {
      opened = { id, changes: changesSoFar() }
    },
    /** Whether that form may have changed it, and nothing has been given here since. */
    mayHaveChanged: (id: string) => opened?.id === id && changesSoFar() > opened.changes,
    isLost: (id: string) => lost.has(id),
    /** The record has got its value in another way, or does without the one that was lost. */
    forget: (id: string) => lost.delete(id),
    /** Those who have been told of it may go on. */
    forgetAll: () => lost.clear(),
    /** Whether what is under way for one record has been taken; of several taps the last one is told so. */
    async arrived(id: string): Promise<boolean> {
      const mine = ++asked
      let taken: Taken = true
      while (sending.has(id)) taken = await sending.get(id)!
      return !!taken && mine === asked
    },
    /** Whether all has been taken, once nothing is under way any more. */
    async settled(): Promise<boolean> {
      // The field that was left by the tap that asks is still being saved, and one changed meanwhile is sent again.
      while (sending.size) await Promise.all(sending.values())
      return !lost.size
    },
  }
}

export type Lines = ReturnType<typeof useLines>

interface Saving {
  lines: Lines
  id: string
  /** As the server has it. */
  stored: () => string
  /** Resolves to whether the server has taken the text. */
  save: (text: string) => Promise<Taken>
}

/**
 * The text of a field that saves by itself: the user's while the field has the focus, while it is being sent and when it
 * was lost, else the server's.
 */
export function useOwnText({ lines, id, stored, save }: Saving) {
  const state = shallowReactive({
    typed: stored(),
    focused: false,
    sending: undefined as string | undefined,
    /** What the server is known to have. */
    kept: stored(),
  })
  let sent = 0

  async function send(text: string): Promise<void> {
    const mine = ++sent
    state.sending = text
    if (await save(text)) state.kept = text
    // The same text may be under way once more.
    if (mine === sent) state.sending = undefined
  }
  watch(stored, value => {
    if (state.focused) return
    state.kept = value
    if (state.sending !== undefined) return
    // It has arrived after all, perhaps as a number (3.50, 3.5), or another was given on the record's own form.
    const arrived = value === state.typed || (value !== '' && Number(value) === Number(state.typed))
    if (arrived || lines.mayHaveChanged(id)) lines.forget(id)
  })

  const text = () => (state.focused || state.sending !== undefined || lines.isLost(id) ? state.typed : state.kept)
  return {
    get text(): string {
      return text()
    },
    set text(typed: string) {
      state.typed = typed
    },
    focus(): void {
      state.typed = text()
      state.focused = true
    },
    /** What stands there as before is sent only if `always`. */
    leave(always = false): void {
      const { sending, kept } = state
      const before = sending ?? kept
      state.focused = false
      if (!state.typed.trim()) state.typed = before
      if (state.typed === sending) return
      // A text without an answer may have arrived all the same: the one before it is then sent again.
      if (always || state.typed !== before || (kept && lines.isLost(id))) send(state.typed)
      else {
        lines.forget(id)
        state.kept = stored()
      }
    },
  }
}

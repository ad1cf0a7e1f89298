import { shallowReactive, watch } from 'vue'
import { appRun } from '../../../platform/windows/windows'
import type { Fields } from '../../client/request_client'
import type { Vek } from '../../client/vek'
import { submit } from './submission'

/**
 * What saves by itself has one line for each record: the newest value waits and goes out once the one before has been
 * answered, whatever became of it, also when the screen has been left.
 */
export function useLines(vek: Vek) {
  const run = appRun()
  const sending = new Map<string, Promise<boolean>>()
  /** Records without their newest value; by id, as they may be loaded anew meanwhile. */
  const lost = shallowReactive(new Set<string>())
  let asked = 0

  const send = (endpoint: string, fields: Fields, done: () => void) =>
    new Promise<boolean>(resolve => {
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
    save(id: string, endpoint: string, fields: Fields, done: () => void): Promise<boolean> {
      const before = sending.get(id)
      // Whoever signs in next does not speak for the one before.
      const counts = () => sending.get(id) === sent && run === appRun()
      const sent: Promise<boolean> = before
        ? before.then(() => counts() && send(endpoint, fields, done))
        : send(endpoint, fields, done)
      sending.set(id, sent)
      sent.then(taken => {
        if (sending.get(id) !== sent) return
        sending.delete(id)
        if (taken) lost.delete(id)
        else lost.add(id)
      })
      return sent
    },
    isLost: (id: string) => lost.has(id),
    /** The record has got its value in another way, or does without the one that was lost. */
    forget: (id: string) => lost.delete(id),
    /** Those who have been told of it may go on. */
    forgetAll: () => lost.clear(),
    /** Whether what is under way for one record has been taken; of several taps the last one is told so. */
    async arrived(id: string): Promise<boolean> {
      const mine = ++asked
      let taken = true
      while (sending.has(id)) taken = await sending.get(id)!
      return taken && mine === asked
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
  save: (text: string) => Promise<boolean>
}

/** The text of a field that saves by itself: the user's while the field has the focus and until it has been saved. */
export function useOwnText({ lines, id, stored, save }: Saving) {
  let focused = false
  let sending: string | undefined
  /** What the server had when the text was last the same. */
  let kept = stored()

  const own = shallowReactive({ text: kept, focus, leave })
  function settle(): void {
    if (!focused && own.text === kept) own.text = kept = stored()
  }
  async function send(text: string): Promise<void> {
    sending = text
    const taken = await save(text)
    if (sending === text) sending = undefined
    if (taken) kept = text
  }
  function focus(): void {
    focused = true
  }
  /** What stands there as before is sent only if `always`. */
  function leave(always = false): void {
    focused = false
    if (!own.text.trim()) own.text = kept
    if (own.text === sending) return
    // A text without an answer may have arrived all the same: the one before it is then sent again.
    if (always || own.text !== kept || (kept && lines.isLost(id))) send(own.text)
    else {
      lines.forget(id)
      settle()
    }
  }
  watch(stored, value => {
    if (sending !== undefined) return
    // What was lost here has arrived after all, or another has been given elsewhere.
    if (lines.isLost(id) && value !== kept) {
      kept = focused ? value : own.text
      lines.forget(id)
    }
    settle()
  })
  return own
}

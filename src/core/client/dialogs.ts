import { effectScope } from 'vue'
import { showAlert, showConfirm, showToast } from '../../platform/windows/dialogs'
import { type AppWindow, appRun } from '../../platform/windows/windows'

/** How long a user waits for a silent server, in ms. */
export const waitLimit = 30_000

/** Something that the user waits for. */
export interface Wait {
  /** Ends the work when the user gives up or the time is over. */
  signal: AbortSignal
  /** The user has given up or ended the app, and wants to hear no more of it. */
  left: () => boolean
  leave: () => void
  /** It was ended from here, by the user or for want of time, so nobody knows how far it has come. */
  cut: () => boolean
  /** Something has moved, so the time begins anew; it may get another length. */
  renew: (limit?: number) => void
  /** The work has ended by itself. */
  end: () => void
}

export type Dialogs = ReturnType<typeof dialogs>

/** What a screen says to its user. Boxes outlast the screen; the waiting dialog belongs to its window. */
export function dialogs(window: AppWindow, gone: () => boolean) {
  const run = appRun()
  const unlessGone = (callback?: () => void) => () => {
    if (!gone()) callback?.()
  }
  const loading = (text = '加载中...') => {
    if (gone()) return
    const { state, renewing } = window
    state.late = renewing === 'late' && (state.waiting === null || state.late)
    state.waiting = text
  }
  const unload = () => {
    if (!gone()) window.state.waiting = null
  }
  return {
    toast: (text: string, time?: number) => showToast(text, time),
    alert: (text: string, callback?: () => void) => void showAlert(text, '提示').then(unlessGone(callback)),
    /** The plain box of the system, without a title. */
    systemAlert: (text: string, callback?: () => void) => void showAlert(text).then(unlessGone(callback)),
    confirm: (text: string, callback: () => void) =>
      void showConfirm(text, '确认').then(yes => yes && unlessGone(callback)()),
    /** One per window: the first `unload` closes it, whatever showed it. */
    loading,
    unload,
    /**
     * Waits with the dialog, or without one when there is no text; the window is idle meanwhile unless it is `awaited`.
     * A limit of 0 is none.
     */
    wait(text: string | null = '加载中...', limit = waitLimit, awaited = text !== null): Wait {
      const ending = new AbortController()
      const late = window.renewing === 'late'
      let left = false
      let timer: ReturnType<typeof setTimeout> | undefined
      let counted = awaited
      const settle = () => {
        if (counted) window.state.waits--
        counted = false
      }
      const leave = () => {
        left = true
        settle()
        ending.abort()
      }
      const renew = (time = limit) => {
        clearTimeout(timer)
        if (time) timer = setTimeout(() => ending.abort(), time)
      }
      // It may outlast the component that began it.
      const forget = text === null ? () => false : effectScope(true).run(() => window.on('giveUp', leave))!
      if (text !== null) loading(text)
      if (counted) window.state.waits++
      renew()
      return {
        signal: ending.signal,
        left: () => left || run !== appRun(),
        leave,
        cut: () => ending.signal.aborted && run === appRun(),
        renew,
        end() {
          clearTimeout(timer)
          forget()
          settle()
          // What has come of a change is waited for to the last answer, but no other wait ends with a late one.
          const { state, renewals } = window
          if (text !== null && !left && late === state.late && !renewals[late ? 'late' : 'at once']) unload()
        },
      }
    },
  }
}

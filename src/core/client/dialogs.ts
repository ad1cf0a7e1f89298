import { effectScope } from 'vue'
import { showAlert, showConfirm, showToast } from '../../platform/windows/dialogs'
import { type AppWindow, appRun, type Reason } from '../../platform/windows/windows'

/** How long a user waits for a silent server, in ms. */
export const waitLimit = 30_000

/** Something that the user waits for. */
export interface Wait {
  /** Ends the work when the user gives up or the time is over. */
  signal: AbortSignal
  /** The user has given up or ended the app, and wants to hear no more of it. */
  left: () => boolean
  leave: () => void
  /** It goes on, but nobody waits for it any more. */
  free: () => void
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
    if (!gone()) window.page.state.waiting = text
  }
  const unload = () => {
    if (!gone()) window.page.state.waiting = null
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
     * Waits with the dialog, or without one when there is no text; what has been asked for without one is not counted
     * unless `how` says so. What brings the screen up to date has no text of its own. A limit of 0 is none.
     */
    wait(
      text: string | null = '加载中...',
      limit = waitLimit,
      how: Reason | undefined = text === null ? undefined : 'asked',
    ): Wait {
      const ending = new AbortController()
      // It belongs to the page, which may outlast a module inside it.
      const { page } = window
      const { version, waits } = page.state
      let left = false
      let timer: ReturnType<typeof setTimeout> | undefined
      let counted = how
      const settle = () => {
        if (counted) waits[counted]--
        counted = undefined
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
      const giveUp = (asked: boolean) => {
        if (how !== 'asked') settle()
        // Once the dialog has closed nobody knows of it any more: it goes on.
        else if (asked && text !== null) leave()
      }
      // It may outlast the component that began it.
      const forget = effectScope(true).run(() => page.on('giveUp', giveUp))!
      if (text !== null) loading(text)
      if (counted) waits[counted]++
      renew()
      return {
        signal: ending.signal,
        left: () => left || run !== appRun(),
        leave,
        free: settle,
        cut: () => ending.signal.aborted && run === appRun(),
        renew,
        end() {
          clearTimeout(timer)
          forget()
          settle()
          if (text !== null && !left && !page.closed && page.state.version === version) page.state.waiting = null
        },
      }
    },
  }
}

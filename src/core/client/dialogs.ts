import { showAlert, showConfirm, showToast } from '../../platform/dialogs'
import type { AppWindow } from '../../platform/windows'

export type Dialogs = ReturnType<typeof dialogs>

/** What a screen says to its user. Boxes outlast the screen; the waiting dialog belongs to its window. */
export function dialogs(window: AppWindow, gone: () => boolean) {
  const unlessGone = (callback?: () => void) => () => {
    if (!gone()) callback?.()
  }
  return {
    toast: (text: string, time?: number) => showToast(text, time),
    alert: (text: string, callback?: () => void) => void showAlert(text, '提示').then(unlessGone(callback)),
    /** The plain box of the system, without a title. */
    systemAlert: (text: string) => void showAlert(text),
    confirm: (text: string, callback: () => void) =>
      void showConfirm(text, '确认').then(yes => yes && unlessGone(callback)()),
    /** One per window: the first `unload` closes it, whatever showed it. */
    loading: (text = '加载中...') => {
      window.state.waiting = text
    },
    unload: () => {
      window.state.waiting = null
    },
  }
}

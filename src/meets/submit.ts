import { accepted } from '../core/client/records'
import type { AjaxOptions, Fields } from '../core/client/request_client'
import type { Vek } from '../core/client/vek'
import { findWindow } from '../platform/windows'

/** Sends a change; `then` runs only when the server has taken it. */
export function submit(vek: Vek, endpoint: string, fields: Fields, then: () => void, options?: AjaxOptions): void {
  const settle = (answer: unknown) => {
    if (accepted(answer)) then()
    // Without a network the client has said so.
    else if (answer !== null) vek.toast('提交失败，请稍后重试')
  }
  vek.ajax(endpoint, fields, settle, options)
}

/**
 * Says that it is done, has the screen that shows it load anew, and leaves. That screen is the first open one of the
 * ids, or the opener where there are none.
 */
export function finish(vek: Vek, text: string, shownBy: string[] = [], duration?: number): void {
  vek.toast(text, duration)
  const screen = shownBy.length ? shownBy.map(findWindow).find(window => window) : vek.window.opener
  screen?.run('refresh')
  vek.closeMe()
}

import { accepted } from '../core/client/records'
import type { Fields } from '../core/client/request_client'
import type { Vek } from '../core/client/vek'
import { findWindow } from '../platform/windows'

/** Sends a change; `then` runs only when the server has taken it. */
export function submit(vek: Vek, endpoint: string, fields: Fields, then: () => void): void {
  vek.ajax(endpoint, fields, answer => {
    if (accepted(answer)) then()
    // Without a network the client has said so.
    else if (answer !== null) vek.toast('提交失败，请稍后重试')
  })
}

/**
 * Says that it is done, has the screen that shows it load anew, and leaves. That screen is the first open one of the
 * ids, or the opener where there are none.
 */
export function finish(vek: Vek, text: string, shownBy: string[] = []): void {
  vek.toast(text)
  const screen = shownBy.length ? shownBy.map(findWindow).find(window => window) : vek.window.opener
  screen?.run('refresh')
  vek.closeMe()
}

import { effectScope, type InjectionKey, inject, provide } from 'vue'
import { useWindow } from '../../platform/windows/window_layer'
import type { AppWindow } from '../../platform/windows/windows'
import { dialogs } from './dialogs'
import { downloadStore } from './download_store'
import { type Check, type Draft, firstFault } from './form_check'
import { mediaPlayers } from './media_player'
import { paymentCall } from './payment'
import { requestClient } from './request_client'
import * as session from './session_store'
import { shareClient } from './sharing'
import { applyTheme, setTheme } from './theme'
import { uploadClient } from './upload_client'
import { windowRouter } from './window_router'

export type Vek = ReturnType<typeof createVek>

/** The client library: one object per screen, with all that the screen needs of the phone and the server. */
export function createVek(window: AppWindow) {
  const { version } = window.state
  /** The screen has been left or built anew: nothing may call back into it any more. */
  const gone = () => window.closed || window.state.version !== version
  const talk = dialogs(window, gone)
  const requests = requestClient(window, talk, gone)
  return {
    window,
    gone,
    ...session,
    ...talk,
    ...windowRouter(window),
    ...requests,
    ...mediaPlayers(window, talk),
    ...uploadClient(talk, requests, gone),
    ...downloadStore(window, talk, gone),
    ...paymentCall(talk, gone),
    ...shareClient(window.path.startsWith('dy'), gone),
    /** A parameter from the query of this screen's address. */
    getParam: (name: string) => session.readParam(window.address, name),
    setTheme: (color?: string, button?: string, headerImg?: string) => setTheme(window, color, button, headerImg),
    applyTheme: () => applyTheme(window),
    /** Says what the first check that fails says; true when the form can be sent. */
    validate(draft: Draft, checks: Check[]): boolean {
      const fault = firstFault(draft, checks)
      if (fault) talk.toast(fault[1])
      return !fault
    },
  }
}

const screens = new WeakMap<AppWindow, Vek>()

const handed: InjectionKey<Vek> = Symbol('vek')

/** Gives the components inside the calling one another client than their window's own. */
export const handDown = (vek: Vek) => provide(handed, vek)

export function useVek(): Vek {
  const given = inject(handed, null)
  if (given) return given
  const window = useWindow()
  const known = screens.get(window)
  if (known && !known.gone()) return known
  // It serves the whole screen, whichever component asks first.
  const vek = effectScope(true).run(() => createVek(window))!
  screens.set(window, vek)
  return vek
}

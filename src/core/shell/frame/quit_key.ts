import { runtime } from '../../../platform/runtime'
import type { Vek } from '../../client/vek'

/** The back key of a screen that stands at the bottom: two presses within a second quit the app. */
export function takeQuitKey(vek: Vek): void {
  let presses = 0
  vek.window.backKey = () => {
    presses++
    if (presses >= 2) return runtime.quit()
    vek.toast('再按一次退出应用')
    setTimeout(() => {
      presses = 0
    }, 1000)
  }
}

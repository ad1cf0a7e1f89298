import { runtime } from '../../../platform/runtime'
import type { Vek } from '../../client/vek'

/**
 * The back key of a screen that stands at the bottom: two presses within a second quit the app. A press that `giveUp`
 * has a use for is none of them.
 */
export function takeQuitKey(vek: Vek, giveUp?: () => boolean): void {
  let presses = 0
  vek.window.backKey = () => {
    if (giveUp?.()) return
    presses++
    if (presses >= 2) return runtime.quit()
    vek.toast('再按一次退出应用')
    setTimeout(() => {
      presses = 0
    }, 1000)
  }
}

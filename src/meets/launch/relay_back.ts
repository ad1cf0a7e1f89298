import type { Vek } from '../../core/client/vek'

/** Whatever sends this screen back sends its opener back as well. */
export function relayBack(vek: Vek): void {
  vek.window.on('backFun', () => {
    vek.window.opener?.fire('backFun')
    vek.closeMe()
  })
}

import type { Vek } from '../../client/vek'

/** Leaving this screen, by whatever way, sends its opener back as well. */
export function leaveToOpener(vek: Vek): () => void {
  const leave = () => {
    vek.window.opener?.fire('backFun')
    vek.closeMe()
  }
  vek.window.backKey = leave
  return leave
}

/** Whatever sends this screen back sends its opener back as well. */
export function relayBack(vek: Vek): void {
  vek.window.on('backFun', () => {
    vek.window.opener?.fire('backFun')
    vek.closeMe()
  })
}

import type { Vek } from '../../core/client/vek'

/** Leaving this screen tells whoever opened it. */
export function leaveToOpener(vek: Vek): () => void {
  const leave = () => {
    vek.window.opener?.fire('MYworkbackFun')
    vek.closeMe()
  }
  vek.window.backKey = leave
  return leave
}

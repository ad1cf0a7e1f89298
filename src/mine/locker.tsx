/*
 * Takes a new unlock pattern, which has to be drawn twice alike, and stores it under the phone
 * number of the current user.
 */
import { defineComponent } from 'vue'
import { useVek } from '../core/client/vek'
import { GesturePad } from '../core/kit/forms/gesture_pad'
import { Page } from '../core/kit/page/page'
import type { MineParams } from './personal_tabs'

/** The pattern that unlocks the app is drawn twice before it counts. */
export default defineComponent(() => {
  const vek = useVek()
  const saved =
    vek.params<MineParams>().ischange === 'true'
      ? '图案修改成功！'
      : '解锁手势设定成功，以后用户只需使用手势解锁而无需输入密码登录。'
  let first = ''

  function refuse(text: string): false {
    vek.toast(text)
    return false
  }

  // The remembered drawing is cleared before any check, so each refusal starts over. After '1236'
  // a '1235' is refused and forgotten, and the next drawing counts as a first one again.
  function draw(pattern: string): unknown {
    const before = first
    first = ''
    if (pattern.length < 4) return refuse('设定的手势太简单了')
    if (!before) {
      first = pattern
      return vek.toast('请确认手势设定')
    }
    if (pattern !== before) return refuse('两次手势不一致,请重新设定')
    // The login settings look for the pattern under this same key.
    vek.settingSet(`locker${vek.currentUser()?.phone}`, pattern)
    vek.toast(saved)
    setTimeout(vek.closeMe, 200)
  }

  return () => (
    <Page title="手势密码设置" fixed>
      <div class="m-auto w-full">
        <GesturePad size={350} onDraw={draw} />
      </div>
    </Page>
  )
})

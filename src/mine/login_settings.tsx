/*
 * Switches the second login check and the unlock pattern on or off for the current member. Every
 * key ends in the phone number, which keeps members of one phone apart. The switches are 'true' or
 * 'false' behind vek.get and vek.set, while the pattern is a setting that the locker page writes.
 */
import { Cell, CellGroup, Switch } from 'vant'
import { defineComponent, reactive } from 'vue'
import { useVek } from '../core/client/vek'
import { Page } from '../core/kit/page/page'
import { askPassword } from '../platform/windows/dialogs'
import type { MineParams } from './personal_tabs'

/** Whether a phone that still holds a session asks again, and how. Each member of a shared phone chooses alone. */
export default defineComponent(() => {
  const vek = useVek()
  const phone = vek.currentUser()?.phone
  const isOn = (name: string) => vek.get(name + phone) === 'true'
  const hasPattern = () => !!vek.settingValue(`locker${phone}`)
  // The gesture counts as on only if a pattern exists too. Someone who switches it on and leaves
  // the locker page without saving finds it off after the next refresh.
  const stored = () => ({ check: isOn('logintype'), gesture: isOn('openlocker') && hasPattern() })
  const state = reactive(stored())
  vek.window.on('refresh', () => Object.assign(state, stored()))

  // Switching the check on puts the gesture back to off, so the second row starts from off each
  // time.
  function flipCheck(): void {
    state.check = !state.check
    vek.set(`logintype${phone}`, String(state.check))
    if (!state.check) return
    state.gesture = false
    vek.set(`openlocker${phone}`, 'false')
    vek.toast('开启后下次登录将需要重新输入账号密码,且可以使用手势密码校验登录。', 3500)
  }

  function flipGesture(): void {
    state.gesture = !state.gesture
    vek.set(`openlocker${phone}`, String(state.gesture))
    if (!state.gesture) return
    if (hasPattern()) vek.toast('设置成功')
    else vek.open('locker.html')
  }

  async function changePattern(): Promise<void> {
    if (!hasPattern()) return vek.toast('您还未设置过手势密码，无法修改手势密码')
    const password = await askPassword('修改手势前需要验证密码', '提示', '密码')
    // null means that no password was given, and the page may have been closed during the wait.
    if (password === null || vek.gone()) return
    if (password === vek.storedLogin.read().password) vek.open('locker.html', { ischange: 'true' } satisfies MineParams)
    else vek.toast('密码错误,请重试')
  }

  // The Switch only shows the state; the tap on the whole cell flips it.
  const row = (title: string, on: boolean, flip: () => void) => (
    <Cell
      title={title}
      center
      onClick={flip}
      v-slots={{ 'right-icon': () => <Switch modelValue={on} aria-label={title} /> }}
    />
  )

  return () => (
    <Page title="登录设置" ground>
      <CellGroup inset class="mt-3!">
        {row('开启二次登录校验', state.check, flipCheck)}
        {state.check && row('手势登录', state.gesture, flipGesture)}
      </CellGroup>
      {state.check && (
        <button type="button" class="mx-auto mt-2 block min-h-11 px-4 text-theme" onClick={changePattern}>
          忘记手势图案？
        </button>
      )}
    </Page>
  )
})

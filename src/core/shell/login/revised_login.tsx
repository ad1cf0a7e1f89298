import { defineComponent, reactive } from 'vue'
import { device } from '../../../platform/runtime'
import type { LoginAnswer } from '../../client/records'
import { defaultColor } from '../../client/theme'
import { useVek } from '../../client/vek'
import { takeQuitKey } from '../frame/quit_key'
import { checksOf, passwordField, phoneField } from './account_fields'
import { takeSession, toMain } from './edition_switch'
import { Emblem } from './emblem'
import { askForNotifications, dropOldPassword, LoginForm, storedValues } from './login_form'
import { LoginGround } from './login_ground'

/** Where the two revised logins differ. */
interface RevisedLogin {
  /**
   * A stored session opens the revised frame at once, and so does every login; the other screen signs in anew and
   * goes by the user's edition.
   */
  own?: boolean
}

const fields = [phoneField, passwordField]
const picture = (name: string) => `${import.meta.env.BASE_URL}images/${name}.svg`

export default defineComponent({
  props: { kind: { type: Object as () => RevisedLogin, required: true } },
  setup({ kind: { own = false } }) {
    const vek = useVek()
    const values = storedValues(vek)
    const state = reactive({ busy: false, remember: !!vek.get('_remember') })
    const enter = () => toMain(vek, { ownFrame: own, back: () => dropOldPassword(vek, values) })

    function signIn(phone: string, password: string, done: () => void): void {
      state.busy = true
      vek.ajax<LoginAnswer>(
        'user/login',
        { phone, password, ...device() },
        answer => {
          if (!takeSession(vek, answer)) return
          done()
          enter()
        },
        {
          ended: () => {
            state.busy = false
          },
        },
      )
    }

    function submit(): void {
      const { phone, password } = values
      if (state.busy || !vek.validate(values, checksOf(fields))) return
      signIn(phone, password, () => {
        vek.storedLogin.write(phone, password)
        if (own) vek.set('_remember', String(state.remember || ''))
      })
    }

    vek.setTheme(defaultColor, defaultColor)
    takeQuitKey(vek)
    askForNotifications(vek)
    if (vek.isLogined()) {
      const { phone, password } = vek.storedLogin.read()
      if (own) enter()
      else if (phone && password) signIn(phone, password, () => {})
    }

    return () => (
      <LoginGround picture={picture(own ? 'loginback' : 'loginbg')} whole={!own}>
        {own && (
          <div class="absolute inset-x-0 top-[9%]">
            <img class="mx-auto size-18" src={picture('logo')} alt="" />
            <Emblem class="mt-4 h-12 bg-white" />
          </div>
        )}
        <div class="absolute inset-x-5 top-[40%]">
          <LoginForm vek={vek} fields={fields} values={values} busy={state.busy} onSubmit={submit} />
          {/* Both stand ready, but the present layout shows neither. */}
          {own ? (
            <label hidden>
              <input type="checkbox" v-model={state.remember} />
              记住密码
            </label>
          ) : (
            <button type="button" hidden onClick={() => vek.open('register')}>
              新用户注册
            </button>
          )}
        </div>
      </LoginGround>
    )
  },
})

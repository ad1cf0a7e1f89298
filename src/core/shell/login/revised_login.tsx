/*
 * Draws a password login and signs the user in, in one of two variants picked by `kind`. The form
 * starts with what the last login stored; a submit checks the fields and asks the server, and then
 * the session is taken, the login stored and the main frame opened, in that order. A phone that
 * still has a session may skip the form: one variant opens the frame directly, the other signs in
 * again with the stored phone and password.
 */
import { defineComponent, ref } from 'vue'
import { device } from '../../../platform/runtime'
import type { LoginAnswer } from '../../client/records'
import { defaultColor } from '../../client/theme'
import { useVek } from '../../client/vek'
import { takeQuitKey } from '../frame/quit_key'
import { checksOf, passwordField, phoneField } from './account_fields'
import { takeSession, toMain } from './edition_switch'
import { Emblem } from './emblem'
import { askForNotifications, asksAgain, dropOldPassword, LoginForm, storedValues } from './login_form'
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
  // `own` is read once at setup, so a `kind` that changes later has no effect on a mounted login.
  setup({ kind: { own = false } }) {
    const vek = useVek()
    const values = storedValues(vek)
    const busy = ref(false)
    const enter = () => toMain(vek, { ownFrame: own, back: () => dropOldPassword(vek, values) })

    function signIn(phone: string, password: string, done: () => void): void {
      busy.value = true
      vek.ajax<LoginAnswer>(
        'user/login',
        { phone, password, ...device() },
        answer => {
          // A refused answer, or a session that could not be kept, ends here, so a wrong password
          // never reaches the stored login and no frame opens.
          if (!takeSession(vek, answer)) return
          done()
          enter()
        },
        {
          ended: () => {
            busy.value = false
          },
        },
      )
    }

    function submit(): void {
      const { phone, password } = values
      // `busy` keeps a second submit from sending another request while the first is under way.
      if (busy.value || !vek.validate(values, checksOf(fields))) return
      signIn(phone, password, () => vek.storedLogin.write(phone, password))
    }

    vek.setTheme(defaultColor, defaultColor)
    takeQuitKey(vek)
    askForNotifications(vek)
    if (vek.isLogined() && !asksAgain(vek)) {
      const { phone, password } = vek.storedLogin.read()
      // What is sent here came from the stored login, so there is nothing to write afterwards. If
      // the phone or the password is missing, the form simply stays.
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
          <LoginForm vek={vek} fields={fields} values={values} busy={busy.value} onSubmit={submit} />
        </div>
      </LoginGround>
    )
  },
})

import { defineComponent, reactive } from 'vue'
import { send } from '../../../platform/http'
import { device, pushClientId } from '../../../platform/runtime'
import type { Wait } from '../../client/dialogs'
import type { DataResult, LoginAnswer } from '../../client/records'
import { apiRoot, formBody, formRequest } from '../../client/request_client'
import { parse } from '../../client/session_store'
import { defaultColor, readColor, type ThemeRecord } from '../../client/theme'
import { useVek } from '../../client/vek'
import { GesturePad } from '../../kit/forms/gesture_pad'
import { takeQuitKey } from '../frame/quit_key'
import { type AccountField, checksOf, passwordField, phoneField } from './account_fields'
import { takeSession, toMain } from './edition_switch'
import { askForNotifications, asksAgain, dropOldPassword, LoginForm, storedValues } from './login_form'
import { LoginGround } from './login_ground'

/** How the login looks, as the server keeps it for everyone who is not signed in. */
export interface LoginLook {
  path: string
  placeState: number | string
  themecolor: string
  colorCode: string
  remarks?: string
  remarkscolor?: string
  headerImg?: string
}

const builtIn: LoginLook = {
  path: `${import.meta.env.BASE_URL}images/loginbg.svg`,
  placeState: 3,
  themecolor: defaultColor,
  colorCode: defaultColor,
}

const readText = (value: unknown) => (typeof value === 'string' && value) || undefined

/** What the look leaves out, or names wrongly, is as built in. */
const readLook = (look: Partial<LoginLook>): LoginLook => ({
  path: readText(look.path) ?? builtIn.path,
  placeState: look.placeState ?? builtIn.placeState,
  themecolor: readColor(look.themecolor) ?? builtIn.themecolor,
  colorCode: readColor(look.colorCode) ?? builtIn.colorCode,
  remarks: readText(look.remarks),
  remarkscolor: readColor(look.remarkscolor),
  headerImg: readText(look.headerImg),
})

/** How far the form is moved up from the middle of the screen, as a share of its own height. */
const lifted = (place: number | string) => ({ 0: 50, 1: 70 })[Number(place)] ?? 20

const captchaField: AccountField = {
  name: 'code',
  placeholder: '请输入验证码',
  icon: 'shield',
  label: '验证码',
}
const fields = [phoneField, passwordField, captchaField]

export default defineComponent(() => {
  const vek = useVek()
  const values = storedValues(vek)
  const state = reactive({
    look: builtIn,
    /** The look has come, or is late: until then the form would move. */
    ready: false,
    /** Numbers the captcha pictures, so that each address is new. */
    captcha: 2,
    busy: false,
    /** A login has succeeded here, and what it opened lies over this screen. */
    accepted: false,
    /** A stored session has led on: nobody sees this screen, and its pictures are not asked for. */
    passed: false,
    /** The pattern that unlocks the stored session, while it is asked for. */
    pattern: '',
  })

  const enter = () =>
    toMain(vek, {
      back() {
        state.accepted = false
        state.passed = false
        state.captcha++
        values.code = ''
        dropOldPassword(vek, values)
      },
    })

  function takeLook(answer: DataResult<LoginLook> | null): void {
    if (answer === null || typeof answer !== 'object') return
    const look = readLook(answer.data ?? {})
    const { themecolor: color, colorCode: btncolor, headerImg } = look
    state.look = look
    vek.set('Theme', { color, btncolor, ...(headerImg ? { headerImg } : {}) } satisfies ThemeRecord)
    vek.setTheme(color, btncolor)
  }

  /** A stored session opens the app at once, unless its owner wants to be asked again. */
  function resume(): void {
    const phone = vek.currentUser()?.phone
    if (!vek.isLogined()) return
    if (!asksAgain(vek)) {
      state.passed = true
      return enter()
    }
    if (vek.get(`openlocker${phone}`) === 'true') state.pattern = String(vek.settingValue(`locker${phone}`) ?? '')
  }

  let tries = 5
  function draw(pattern: string): unknown {
    // A tap on the pad is no try.
    if (pattern.length < 2) return
    if (pattern === state.pattern) return enter()
    tries--
    if (tries) vek.toast(`解锁手势错误，还能尝试 ${tries} 次。`)
    else state.pattern = ''
    return false
  }

  let wait: Wait | undefined
  function giveUp(): boolean {
    if (state.busy) wait?.leave()
    return state.busy
  }

  async function submit(): Promise<void> {
    if (state.busy) return
    if (state.accepted) return vek.toast('请勿重复提交!')
    if (!values.code.trim()) return vek.toast('请输入验证码!')
    if (!vek.validate(values, checksOf(fields))) return
    state.busy = true
    const { phone, password, code } = values
    const body = formBody({ phone, password, ...device(), code })
    const login = vek.wait(null)
    wait = login
    const { signal } = login
    const response = await send(`${apiRoot}user/login`, { ...formRequest(body), signal }).catch(() => null)
    const answer = parse<LoginAnswer & { errorMessage?: string }>(await response?.text().catch(() => ''))
    login.end()
    state.busy = false
    if (vek.gone() || login.left()) return
    if (response?.status !== 200 || !answer) return vek.systemAlert(answer?.errorMessage || '网络请求失败！')
    if (!takeSession(vek, answer)) {
      state.captcha++
      return
    }
    state.accepted = true
    vek.storedLogin.write(phone, password)
    enter()
  }

  takeQuitKey(vek, giveUp)
  const show = () => {
    state.ready = true
  }
  setTimeout(show, 150)
  askForNotifications(vek)
  resume()
  // Whoever is led on hears there that nothing answers.
  const how = { nowait: true, noload: state.passed, ended: show }
  vek.ajax('app/loginPage/queryByTenantId', { tenantId: '0' }, takeLook, how)

  const captcha = () => (
    <button type="button" aria-label="换一张验证码" onClick={() => state.captcha++}>
      <img
        class="h-10 w-25 rounded-md bg-ground"
        src={`${apiRoot}user/capt/image?fff=${state.captcha}&clientid=${pushClientId()}`}
        alt=""
      />
    </button>
  )

  return () => {
    if (state.passed) return <div />
    const { path, placeState, remarks, remarkscolor } = state.look
    return (
      <LoginGround picture={path}>
        {remarks && (
          <p
            class="absolute inset-x-5 bottom-[calc(16px+env(safe-area-inset-bottom))] text-center text-sm"
            style={{ color: remarkscolor }}
          >
            {remarks}
          </p>
        )}
        <div
          class={['absolute inset-x-5 top-1/2 transition-[opacity,transform]', !state.ready && 'opacity-0']}
          style={{ transform: `translateY(-${Math.max(lifted(placeState), state.pattern ? 32 : 0)}%)` }}
        >
          {state.pattern ? (
            <div class="rounded-2xl bg-white py-3 text-center shadow-lg">
              <GesturePad size={320} onDraw={draw} />
              <button type="button" class="p-3 text-muted" onClick={() => (state.pattern = '')}>
                切换登录方式
              </button>
            </div>
          ) : (
            <LoginForm
              vek={vek}
              fields={fields}
              values={values}
              busy={state.busy}
              onSubmit={submit}
              beside={{ code: captcha }}
            />
          )}
        </div>
      </LoginGround>
    )
  }
})

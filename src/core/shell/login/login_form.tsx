import { Button } from 'vant'
import { reactive, withModifiers } from 'vue'
import { notifications } from '../../../platform/notifications'
import { runtime } from '../../../platform/runtime'
import type { Vek } from '../../client/vek'
import { type AccountField, AccountFields, type Values } from './account_fields'

interface Props {
  vek: Vek
  fields: AccountField[]
  values: Values
  busy: boolean
  onSubmit: () => void
  beside?: Record<string, () => unknown>
}

/** The form of every password login, with the ways around it. */
export function LoginForm({ vek, fields, values, busy, onSubmit, beside }: Props) {
  const link = (text: string, screen: string, hide?: () => void) => (
    <button type="button" class="-mx-2 min-h-11 px-2 text-sm text-muted" onClick={() => vek.open(screen, {}, { hide })}>
      {text}
    </button>
  )
  return (
    <form
      class="rounded-2xl bg-white p-5 shadow-[0_8px_30px_rgb(60_20_20/0.12)]"
      onSubmit={withModifiers(onSubmit, ['prevent'])}
    >
      <AccountFields class="-mx-3" fields={fields} values={values} beside={beside} />
      <Button
        block
        type="primary"
        class="mt-5 text-lg tracking-[0.5em] indent-[0.5em]"
        loading={busy}
        nativeType="submit"
      >
        登录
      </Button>
      <div class="mt-1 -mb-2 flex justify-between">
        {link('忘记密码', 'forget', () => dropOldPassword(vek, values))}
        {link('动态密码登录', 'codelogin')}
      </div>
    </form>
  )
}

/** Whether the owner of a phone number wants to be asked again by a phone that knows them. */
export const asksAgain = (vek: Vek, phone = vek.currentUser()?.phone): boolean =>
  vek.get(`logintype${phone}`) === 'true'

/** What the last login left fills the form, but for a password that is to be asked again. */
export function storedValues(vek: Vek): Values {
  const { phone, password } = vek.storedLogin.read()
  const asked = asksAgain(vek) || asksAgain(vek, phone ?? '')
  return reactive({ phone: phone ?? '', password: (!asked && password) || '', code: '' })
}

/** A screen that set a new password has dropped the stored one; the form must not offer it any longer. */
export function dropOldPassword(vek: Vek, values: Values): void {
  if (!vek.storedLogin.read().password) values.password = ''
}

const ways = {
  android: '设置=>应用管理=>当前App名称=>通知',
  ios: '设置=>当前App名称=>通知',
}

/** Without notifications a member misses meetings, so each start of the login asks for them. */
export async function askForNotifications(vek: Vek): Promise<void> {
  if (runtime.system === 'other' || notifications.permission() === 'granted') return
  const { system } = runtime
  if (system === 'ios' && (await notifications.ask())) return
  const openSettings = system === 'android' ? () => void notifications.openSettings() : undefined
  vek.alert(`请开启接收通知权限：\n${ways[system]}`, openSettings)
}

import { Button } from 'vant'
import { defineComponent, reactive, shallowReactive, withModifiers } from 'vue'
import { isMobile } from '../../client/form_check'
import type { Bare } from '../../client/records'
import { useVek, type Vek } from '../../client/vek'
import { submit } from '../../kit/forms/submission'
import { Page } from '../../kit/page/page'
import { type AccountField, AccountFields, checksOf, phoneField, useCodeButton, type Values } from './account_fields'
import { Emblem } from './emblem'

/** A form that proves a phone number by an SMS code: for signing in, registering, activating or a new password. */
export interface AccountKind {
  title: string
  fields: AccountField[]
  submit: string
  code: {
    /** The text of the button before a code was asked for. */
    button?: string
    ask: (phone: string) => { url: string; fields?: Values }
    /** What is said once the code is on its way. */
    sent: string
    /** Only an answer that says yes counts as one. */
    plain?: boolean
    /** Said in a box instead of a toast. */
    inBox?: boolean
    /** Seconds until a new one may be asked for. */
    wait?: number
    /** What is said of anything but a mobile number, in place of the usual messages. */
    phoneFault?: string
  }
  /** The app's name stands above the form. */
  emblem?: boolean
  /** Whoever comes here is new, so no earlier phone number is filled in. */
  newcomer?: boolean
  /** Where the way back is named in words as well. */
  backLink?: string
  send: (vek: Vek, values: Values) => { url: string; fields: Values }
  /** The answer has neither `success` nor `status`. */
  bare?: Bare
  /** It changes nothing: whoever hears no answer has not signed in. */
  asks?: true
  failed: string
  done: (vek: Vek, answer: unknown, sent: Values) => void
}

export default defineComponent({
  props: { kind: { type: Object as () => AccountKind, required: true } },
  setup({ kind }) {
    const vek = useVek()
    const values: Values = reactive({ phone: (!kind.newcomer && vek.storedLogin.read().phone) || '' })
    const state = shallowReactive({ busy: false })
    const { button = '获取验证码', ask, sent, plain, inBox, wait = 60, phoneFault } = kind.code
    const code = useCodeButton(vek, button, { wait, plain })

    function askCode(): void {
      if (phoneFault && !isMobile(values.phone)) {
        vek.toast(phoneFault)
        return
      }
      if (!vek.validate(values, checksOf([phoneField]))) return
      const { url, fields = {} } = ask(values.phone)
      code.ask(url, fields, done => {
        if (!done) vek.alert('验证码发送失败！')
        else if (inBox) vek.alert(sent)
        else vek.toast(sent)
      })
    }

    function send(): void {
      if (state.busy || !vek.validate(values, checksOf(kind.fields))) return
      if (values.repassword !== undefined && values.repassword !== values.password) {
        vek.systemAlert('两次密码输入的不一致，请重新输入')
        return
      }
      const { url, fields } = kind.send(vek, values)
      state.busy = true
      const { bare, asks, failed, done } = kind
      const ended = () => {
        state.busy = false
      }
      submit(vek, url, fields, (_, answer) => done(vek, answer, fields), { bare, asks, failed, voice: 'alert', ended })
    }

    const codeButton = () => (
      <button
        type="button"
        class="h-11 text-sm text-theme disabled:text-faint"
        disabled={code.state.waiting}
        onClick={askCode}
      >
        <span class="inline-block min-w-20 border-l border-line pl-3">{code.label()}</span>
      </button>
    )

    return () => (
      <Page title={kind.title} ground>
        {kind.emblem && <Emblem class="mt-8 h-14 bg-theme" />}
        <form class="m-4" onSubmit={withModifiers(send, ['prevent'])}>
          <AccountFields fields={kind.fields} values={values} beside={{ code: codeButton }} />
          <Button block type="primary" nativeType="submit" class="mt-6" loading={state.busy}>
            {kind.submit}
          </Button>
          {kind.backLink && (
            <button type="button" class="mx-auto mt-2 block p-3 text-muted" onClick={vek.closeMe}>
              {kind.backLink}
            </button>
          )}
        </form>
      </Page>
    )
  },
})

import { Field } from 'vant'
import { shallowReactive } from 'vue'
import { useCountdown } from '../../client/countdown'
import { type Check, isMobile, type Rule, typed } from '../../client/form_check'
import { accepted } from '../../client/records'
import type { Vek } from '../../client/vek'
import { Icon, type IconName } from '../../kit/display/icon'
import './account_fields.css'

/** A field of the forms before and around the sign-in. */
export interface AccountField {
  name: string
  label: string
  /** What it must be once it is filled, and what is said otherwise. */
  rules?: [fault: string, rule: Rule][]
  placeholder: string
  icon: IconName
  type?: 'tel' | 'digit' | 'text' | 'password'
  /** How a phone may fill the field by itself. */
  autocomplete?: string
}

export type Values = Record<string, string>

export const phoneField: AccountField = {
  name: 'phone',
  placeholder: '请输入手机号',
  icon: 'phone',
  type: 'tel',
  autocomplete: 'tel',
  label: '手机号',
  rules: [['请输入正确的手机号', isMobile]],
}

export const passwordField: AccountField = {
  name: 'password',
  placeholder: '请输入密码',
  icon: 'lock',
  type: 'password',
  autocomplete: 'current-password',
  label: '密码',
}

/** All fields must be filled; blanks count. */
export const checksOf = (fields: AccountField[]): Check[] =>
  fields.flatMap(({ name, label, rules = [] }) => [
    [name, `请输入${label}`, typed] as const,
    ...rules.map(rule => [name, ...rule] as const),
  ])

interface Props {
  fields: AccountField[]
  values: Values
  /** What stands at the right of a field, such as a captcha or the button for a code. */
  beside?: Record<string, () => unknown>
}

/** The library's field keeps the key from its form. */
function submitOnEnter({ key, target }: KeyboardEvent): void {
  if (key === 'Enter') (target as HTMLInputElement).form?.requestSubmit()
}

export function AccountFields({ fields, values, beside = {} }: Props) {
  return (
    <div class="overflow-hidden rounded-xl bg-white">
      {fields.map(({ name, placeholder, icon, type, label, autocomplete = 'off' }) => (
        <Field
          key={name}
          v-model={values[name]}
          class="account-field"
          type={type}
          placeholder={placeholder}
          aria-label={label}
          autocomplete={autocomplete}
          center
          onKeypress={submitOnEnter}
          v-slots={{ 'left-icon': () => <Icon name={icon} />, ...(beside[name] ? { button: beside[name] } : {}) }}
        />
      ))}
    </div>
  )
}

/** The button that asks for a code: it counts the seconds until a new one may be asked for. */
export function useCodeButton(vek: Vek, text: string, { wait, plain }: { wait: number; plain?: boolean }) {
  const state = shallowReactive({ waiting: false, counted: false })
  const countdown = useCountdown(vek, () => {
    state.waiting = false
  })
  return {
    state,
    label() {
      const left = wait - countdown.passed
      if (!state.counted) return text
      return left > 0 ? `${left}秒` : '获取验证码'
    },
    /** Sends the request for a code, one at a time; the wait begins when the code is on its way. */
    ask(url: string, fields: Values, told: (sent: boolean) => void): void {
      if (state.waiting) return
      state.waiting = true
      let counting = false
      const answered = (answer: unknown) => {
        if (answer === null) return
        const sent = accepted(answer, { bare: !plain })
        counting = sent && wait > 0
        told(sent)
        if (!counting) return
        countdown.start(wait * 1000)
        state.counted = true
      }
      const ended = () => {
        state.waiting = counting
      }
      vek.ajax(url, fields, answered, { ended })
    },
  }
}

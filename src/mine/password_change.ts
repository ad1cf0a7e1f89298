/*
 * Describes the password change as data for the account screen: its fields, how the SMS code is
 * requested, what is sent and how the answer is told.
 */
import { accepted } from '../core/client/records'
import { type AccountField, passwordField, phoneField } from '../core/kit/account_fields'
import type { AccountKind } from '../core/kit/account_screen'

/**
 * Replaces the autocomplete of the shared password field, so that browsers offer a new password
 * and not the saved one.
 */
const field = { ...passwordField, autocomplete: 'new-password' }
const codeField: AccountField = {
  name: 'code',
  placeholder: '短信验证码',
  icon: 'shield',
  type: 'digit',
  autocomplete: 'one-time-code',
  label: '短信验证码',
  required: true,
  minlength: 1,
}

/** A signed-in member sets a new password; the session goes on. */
export const passwordChange: AccountKind = {
  title: '修改密码',
  fields: [
    phoneField,
    codeField,
    { ...field, placeholder: '请输入新的密码' },
    { ...field, name: 'repassword', placeholder: '请确认新的密码' },
  ],
  code: {
    ask: phone => ({ url: `user/verifycode/${phone}` }),
    sent: '验证码发送成功！',
    inBox: true,
    wait: 0,
    phoneFault: '请输入正确的手机号码！',
  },
  submit: '修改密码',
  // The repeated password is not sent; phone, code and password are.
  send: (_, { phone, code, password }) => ({ url: 'user/changePassword', fields: { phone, code, password } }),
  answered(vek, answer) {
    if (accepted(answer)) vek.toast('密码修改成功')
    else vek.alert('密码修改失败')
  },
}

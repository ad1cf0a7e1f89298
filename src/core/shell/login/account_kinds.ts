/*
 * Describes as data the forms that prove a phone number by a code; the account screen draws them
 * and runs their steps. It passes the checked phone to `code.ask`, turns the filled form into a
 * request with `send`, and calls `done` with the answer and the fields that were sent. Each `done`
 * decides what becomes of the stored login and whether the screen closes, stays or gives way to
 * the main one.
 */
import { device } from '../../../platform/runtime'
import { settings } from '../../../settings'
import type { LoginAnswer } from '../../client/records'
import { type AccountField, passwordField, phoneField } from './account_fields'
import type { AccountKind } from './account_screen'
import { takeSession, toMain } from './edition_switch'

/**
 * The screen places its button for asking a code beside the field with exactly this name.
 */
const codeField: AccountField = {
  name: 'code',
  placeholder: '请输入验证码',
  icon: 'shield',
  type: 'digit',
  autocomplete: 'one-time-code',
  label: '验证码',
}
/** Said before the code is sent, where it has a length of its own. */
const measuredCode: AccountField = {
  ...codeField,
  rules: [
    ['验证码长度不能少于4', code => code.length >= 4],
    ['验证码长度不能大于6', code => code.length <= 6],
  ],
}
const smsCodeField: AccountField = { ...codeField, label: '短信验证码' }
const newPassword: AccountField = { ...passwordField, placeholder: '请输入新密码', autocomplete: 'new-password' }
/**
 * The name matters: the screen compares `repassword` with `password` before it sends, wherever a
 * form has both.
 */
const repeated: AccountField = { ...newPassword, name: 'repassword', placeholder: '请确认新的密码' }

/** The code replaces the password; no credentials stay on the phone. */
export const smsLogin: AccountKind = {
  title: '短信登录',
  emblem: true,
  fields: [phoneField, { ...smsCodeField, placeholder: '请输入短信验证码' }],
  code: {
    button: '获取短信验证码',
    ask: phone => ({ url: 'user/SMSCode/sendSMSCode', fields: { phone } }),
    sent: '验证码发送成功，请注意接收短信信息！',
  },
  submit: '登录',
  backLink: '密码登录',
  // The code travels under the name `password`, together with what `device()` gives.
  send: (_, { phone, code }) => ({ url: 'user/SMSCode/codelogin', fields: { phone, password: code, ...device() } }),
  bare: 'filled',
  asks: true,
  failed: '登录失败，请稍后重试',
  // The stored login is removed only after the session has been taken; a refused answer leaves it
  // as it was.
  done(vek, answer) {
    if (!takeSession(vek, answer as LoginAnswer)) return
    vek.storedLogin.remove()
    toMain(vek, { ownFrame: true })
  },
}

export const registration: AccountKind = {
  title: '新用户注册',
  newcomer: true,
  fields: [
    phoneField,
    { name: 'name', placeholder: '请输入姓名', icon: 'person', label: '姓名', autocomplete: 'name' },
    codeField,
    { ...newPassword, placeholder: '请输入密码' },
    { ...repeated, placeholder: '请确认密码' },
  ],
  code: { ask: phone => ({ url: `user/registercode/${phone}` }), sent: '验证码发送成功!' },
  submit: '注册',
  // Fields are picked by name, so `repassword` stays in the form and the tenant comes from the
  // settings.
  send: (_, { phone, name, code, password }) => ({
    url: 'user/register',
    fields: { phone, name, code, password, tenantid: settings.registrationTenant },
  }),
  bare: true,
  failed: '注册失败，请稍后重试！',
  done(vek) {
    vek.toast('注册成功，请登录!')
    vek.closeMe()
  },
}

/**
 * The screen checks the phone before it calls this, so the path is not built from an empty one.
 */
const askCode = (phone: string) => ({ url: `user/verifycode/${phone}` })
const sendPassword: AccountKind['send'] = (_, { phone, code, password }) => ({
  url: 'user/changePassword',
  fields: { phone, code, password },
})

/** A new password, proved by a code. What was stored of the old one goes. */
const newPasswordKind = (title: string, fields: AccountField[], done: string): AccountKind => ({
  title,
  fields,
  code: { ask: askCode, sent: '验证码发送成功！' },
  submit: '完成',
  send: sendPassword,
  bare: true,
  failed: '操作失败，请检查验证码后重试',
  done(vek) {
    // This comes before `closeMe`, so the screen beneath no longer finds the old password in the
    // store.
    vek.storedLogin.forgetPassword()
    vek.toast(done)
    vek.closeMe()
  },
})

export const activation = newPasswordKind(
  '激活账号',
  [phoneField, measuredCode, newPassword, repeated],
  '激活成功，请登录',
)
/**
 * Without the repeated field `repassword` stays undefined, and the screen skips its comparison.
 */
export const passwordReset = newPasswordKind('重置密码', [phoneField, measuredCode, newPassword], '密码已重置，请登录')

/** A signed-in member sets a new password; the session goes on. */
export const passwordChange: AccountKind = {
  title: '修改密码',
  fields: [
    phoneField,
    { ...smsCodeField, placeholder: '短信验证码' },
    { ...newPassword, placeholder: '请输入新的密码' },
    { ...repeated, placeholder: '请确认新的密码' },
  ],
  code: {
    ask: askCode,
    sent: '验证码发送成功！',
    plain: true,
    inBox: true,
    wait: 0,
    phoneFault: '请输入正确的手机号码！',
  },
  submit: '修改密码',
  send: sendPassword,
  failed: '密码修改失败',
  // Phone and password are those that were sent, even if the form was edited while the request
  // ran. The store is updated only when it already holds a password for this very phone: a change
  // for another number leaves it alone, and a password that was not kept before is not kept now.
  // The screen stays open.
  done(vek, _, { phone, password }) {
    const kept = vek.storedLogin.read()
    if (kept.password && kept.phone === phone) vek.storedLogin.write(phone, password)
    vek.toast('密码修改成功')
  },
}

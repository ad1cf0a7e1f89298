/*
 * Answers what the app asks for around its start: captcha, login, registration, password reset,
 * the look of the login page and guide, and the user's own record. Login by password and by SMS
 * share signInByPhone, which reports failure in its answer, while most other checks throw a
 * Refusal. The captcha drawing and the code checks read the same constant, so the picture shows
 * what is accepted. Accounts are looked up by phone through the tenant.
 */
import dayjs from 'dayjs'
import type { LoginAnswer } from '../../src/core/client/records'
import type { Guide } from '../../src/core/shell/guide_kinds'
import type { LoginLook } from '../../src/core/shell/login/classic_login'
import { anyone, type Call, done, type Endpoints, needFields, posted, Refusal, result } from '../answers'
import { svg } from '../phone/files'
import { newcomer, rename, userRecord } from '../tenant/tenant'

/** Captcha and SMS code of every demo login. */
const code = '8888'

/**
 * Both ways of signing in send their proof in the field `password`: with 'code' it holds the SMS
 * code instead of a password. The phone is checked first, so an unknown one is reported before any
 * wrong code.
 */
function signInByPhone({ fields, tenant, signIn }: Call, proof: 'password' | 'code'): LoginAnswer {
  const person = tenant.account(fields.phone)
  if (!person) return { me: '该手机号尚未注册' }
  if (fields.code !== undefined && fields.code !== code) return { me: '验证码错误' }
  if (proof === 'password' && fields.password !== person.password) return { me: '手机号或密码错误' }
  if (proof === 'code' && fields.password !== code) return { me: '短信验证码错误' }
  return signIn(person)
}

/** A new password, proved by an SMS code; it also activates an account that waits for it. */
function resetPassword({ fields, tenant, request, signOutOthers }: Call) {
  const person = tenant.account(fields.phone)
  if (!person) throw new Refusal('该手机号尚未注册')
  // Any site can hold a link.
  if (fields.code !== code || request.method !== 'POST') throw new Refusal('短信验证码错误')
  person.password = fields.password
  // Comes after the new password is set, so sessions opened with the old one end once it no longer
  // works.
  signOutOthers(person)
  // Only -1 changes to 1; an account with another value of `valid` gets its password but keeps its
  // state.
  if (person.valid === -1) person.valid = 1
  return done
}

export const shell: Endpoints = {
  'user/capt/image': anyone(() =>
    svg(
      `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 40"><rect width="100" height="40" fill="#f3f1ea"/>${[
        ...code,
      ]
        .map(
          (digit, at) =>
            `<text x="${16 + at * 20}" y="${28 + (at % 2) * 4}" font-size="24" fill="#4b5b7a" transform="rotate(${at % 2 ? 9 : -12} ${20 + at * 20} 22)" font-family="serif">${digit}</text>`,
        )
        .join('')}<path d="M4 26Q30 6 54 22T98 14" fill="none" stroke="#b9785f" stroke-width="1.5"/></svg>`,
    ),
  ),
  'user/login': anyone(call => signInByPhone(call, 'password')),
  'user/logout'({ signOut }) {
    signOut()
    return done
  },
  'user/SMSCode/sendSMSCode': anyone(({ fields, tenant }) => {
    // No message goes out, because the code is the constant above; the call only tells whether the
    // phone has an account.
    if (!tenant.account(fields.phone)) throw new Refusal('该手机号尚未注册')
    return done
  }),
  'user/SMSCode/codelogin': anyone(call => signInByPhone(call, 'code')),
  'user/verifycode/': anyone(({ rest, tenant }) => ({ status: tenant.account(rest) ? 1 : 0 })),
  'user/changePassword': anyone(resetPassword),
  'user/registercode/': anyone(({ rest, tenant }) => {
    // The opposite of the test in sendSMSCode: here the phone must still be free.
    if (tenant.account(rest)) throw new Refusal('该手机号已注册')
    return done
  }),
  'user/register': posted(({ fields, tenant }) => {
    const { phone, name, password, tenantid } = fields
    if (tenantid !== tenant._id) throw new Refusal('该组织不开放注册')
    if (tenant.account(phone)) throw new Refusal('该手机号已注册')
    if (fields.code !== code) throw new Refusal('短信验证码错误')
    // Stands after all checks, so a refused registration leaves no person behind.
    tenant.join(newcomer(tenant, phone, name, password))
    return done
  }),
  'app/loginPage/queryByTenantId': anyone(({ origin }) =>
    result<LoginLook>({
      path: `${origin}images/loginbg.svg`,
      placeState: 3,
      themecolor: '#ce0000',
      colorCode: '#ce0000',
      remarks: '江岸集团党委组织部',
      remarkscolor: '#8a7f7b',
    }),
  ),
  'app/advertisingPage/queryByTenantId': anyone(({ origin }) =>
    result<Guide>({
      seconds: 2,
      adpics: [4, 3, 2, 1].map(sort => ({ sort, img: `${origin}images/guide${sort}.svg` })),
    }),
  ),
  'user/mine': ({ user }) => userRecord(user),
  'user/modifyUser'({ user, fields }) {
    const { name, gender, birthday, avatar, volk } = fields
    // Checked before anything is written, so a form without a name changes nothing.
    needFields(fields, ['name'], '请输入姓名')
    // A missing birthday counts as now and gives 0, and an unreadable one gives NaN. Both are
    // falsy, so the stored age stays.
    const age = dayjs().diff(birthday, 'year') || user.age
    rename(user, name)
    // An avatar or volk that is empty or missing adds nothing to the assignment and leaves what is
    // stored, while gender and birthday are written each time.
    Object.assign(user, { gender: Number(gender), birthday, age }, avatar && { avatar }, volk && { volk })
    return userRecord(user)
  },
  'user/getTenant': ({ tenant }) =>
    result({ _id: tenant._id, name: tenant.name, aboutname: tenant.name, hasAuditing: 1, promise: 1 }),
  'study/validopen': () => result(true),
}

import { storedLogin } from '../core/client/session_store'
import type { Vek } from '../core/client/vek'
import { submit } from '../core/kit/forms/submission'
import type { Question } from '../core/kit/tickets/scan_question'
import { signIn } from '../core/kit/tickets/sign_in'

/** What a scanner does with a text of one type. */
type Act = (vek: Vek, text: string, ask: (question: Question) => void) => void

/** The value of a name in a text of pairs like "type=3&id=7"; a pair right after a "?" has no name. */
export function getUrlPre(text: string, name: string): string | null {
  for (const pair of text.split('&')) {
    const at = pair.indexOf('=')
    if (at >= 0 && pair.slice(0, at).toLowerCase() === name.toLowerCase()) return pair.slice(at + 1)
  }
  return null
}

/** The id of an evaluation: the value of the first pair after the "?", whatever its name. */
export function firstValue(text: string): string | null {
  const [pair] = text.slice(text.indexOf('?') + 1).split('&')
  const value = pair.includes('=') ? pair.slice(pair.indexOf('=') + 1) : ''
  return ['', 'undefined', 'null'].includes(value) ? null : value
}

const computerLogin: Act = (vek, text, ask) => {
  const { phone, password } = storedLogin.read()
  ask({
    title: '二维码确认登录',
    icon: 'computer',
    text: '电脑端确认登录',
    // A login by SMS code leaves no password that could prove the user to the computer.
    obstacle: phone && password ? undefined : '手机上没有保存您的登录密码，请退出后用密码重新登录，再扫码确认。',
    button: '确认登录',
    agree() {
      const fields = { _id: getUrlPre(text, 'id'), type: getUrlPre(text, 'type'), phone, password }
      const done = () => {
        vek.alert('登录成功！')
        vek.closeMe()
      }
      submit(vek, 'user/qRcodeLogin', fields, done, { shown: true, failed: '登录失败，请稍后重试' })
    },
  })
}

/** A sign-in text is the ticket itself; the server tells what it signs in to. */
const signInTo =
  (family: string, { check = 'notice/sinQrv', field = 'conferId', said = '签到成功！' } = {}): Act =>
  (vek, text, ask) => {
    const done = () => {
      vek.toast(said)
      vek.closeMe()
    }
    signIn(vek, text, { check, confirm: `${family}/sinConfer`, field, title: '会议签到', shown: true, done }, ask)
  }

function openDetail(page: string): Act {
  return (vek, text) => {
    const baseid = firstValue(text)
    const [selfState, otherState, ruleType] = ['selfState', 'otherState', 'ruleType'].map(name => getUrlPre(text, name))
    if (baseid) vek.open(page, baseid, { baseid, selfState, otherState, ruleType, issao: true })
  }
}

type TextTypes = Record<number, Act>

const revised: TextTypes = {
  1: computerLogin,
  2: signInTo('app/conference'),
  3: signInTo('notice'),
  4: signInTo('manage/activity', { check: 'manage/activity/sinQrv', field: 'activityId' }),
}

const classic: TextTypes = {
  ...revised,
  5: signInTo('app/newconference', { said: '签到成功' }),
  21: openDetail('../../theme/partyCommit/detail.html'),
  22: openDetail('../../theme/partyAssess/detail.html'),
}

export const scannedTexts = { classic, revised }

/*
 * Serves a page of sample codes for the app's scanner and takes the sign-in that one of them leads
 * to. Each view of the page registers a fresh computer id with an empty name; `user/qRcodeLogin`
 * fills in the name, and the next view lists it. The other texts come from tickets, evaluations
 * and fixed samples; the `qrcode` library draws them, while the product barcode is drawn here bar
 * by bar.
 */
import QRCode from 'qrcode'
import { anyone, collection, type Endpoints, Refusal, result } from '../answers'
import { evaluations } from '../assessment/evaluations'
import { activities, activitySignIn } from '../notice/activities'
import { notices, signInOpen, signInTo } from '../notice/notices'
import { functionModules } from '../tenant/function_modules'
import { issueTicket, ticketTypes } from '../tenant/tickets'
import { escaped, webPage } from './hosted_pages'

/** Computers that wait for a phone to sign in on them, by the id in their QR code, with who has done so. */
const computers = collection(() => new Map<string, string>())

const { meeting, notice, activity, classicMeeting } = ticketTypes

/** The bars of an EAN-13 code: "1" is black. */
export function eanBars(digits: string): string {
  // Patterns of seven modules, at the index of their digit; 9 is added in `left`. The other two
  // sets are derived: the right half inverts a pattern, and G is that inverse read backwards. For
  // 0, L is 0001101, the right half 1110010 and G 0100111.
  const odd = ['0001101', '0011001', '0010011', '0111101', '0100011', '0110001', '0101111', '0111011', '0110111']
  const left = [...odd, '0001011']
  const inverse = (bars: string) => bars.replace(/./g, bar => (bar === '1' ? '0' : '1'))
  const backwards = (bars: string) => [...bars].reverse().join('')
  const mixes = ['LLLLLL', 'LLGLGG', 'LLGGLG', 'LLGGGL', 'LGLLGG', 'LGGLLG', 'LGGGLL', 'LGLGLG', 'LGLGGL', 'LGGLGL']
  const [first, ...rest] = [...digits].map(Number)
  // The first digit has no bars of its own: it chooses the mix of L and G for the next six. In
  // 6901234567892 the 6 picks LGGGLL, so 9, 3 and 4 are drawn as L and 0, 1 and 2 as G.
  const half = rest.slice(0, 6).map((digit, at) => {
    const right = inverse(left[digit])
    return mixes[first][at] === 'L' ? left[digit] : backwards(right)
  })
  // Guards of 3, 5 and 3 modules enclose two halves of 42, which makes 95 modules in all.
  return `101${half.join('')}01010${rest
    .slice(6)
    .map(digit => inverse(left[digit]))
    .join('')}101`
}

/**
 * Each black module is a vertical line one unit wide. The shift by half a unit puts its edges on
 * whole units, and the offset of 12 leaves equal blank margins: 12 + 95 + 12 fills the width of
 * 119.
 */
function drawBars(digits: string): string {
  const bars = [...eanBars(digits)].map((bar, at) => (bar === '1' ? `M${at + 12} 8v60` : '')).join('')
  return `<svg viewBox="0 0 119 119"><path fill="none" stroke="#000" d="${bars}" transform="translate(.5 22)"/></svg>`
}

export const codes: Endpoints = {
  'user/qRcodeLogin'({ tenant, user, fields }) {
    // Tests for the key and not for the value, since a waiting computer is stored with an empty
    // name, which is falsy.
    if (!computers(tenant).has(fields._id)) throw new Refusal('登录请求已失效，请刷新电脑上的二维码')
    if (fields.phone !== user.phone || fields.password !== user.password) throw new Refusal('手机号或密码错误')
    computers(tenant).set(fields._id, user.name)
    return result(null)
  },
  /** A page with a code of each type, to be scanned or copied into the scanner. */
  'demo/codes': anyone(async ({ tenant, origin }) => {
    // Empty names are computers still waiting, so they are left out of the list of those signed
    // in.
    const login = tenant.newId()
    const names = [...computers(tenant).values()].filter(Boolean)
    computers(tenant).set(login, '')
    const called = notices(tenant).find(signInOpen)
    const held = activities(tenant).find(activitySignIn.open)
    const evaluation = (type: number) => {
      const module = functionModules(tenant).find(({ functionType }) => functionType === type)
      const found = evaluations(tenant).find(({ functionCategoryId }) => functionCategoryId === module?._id)
      const states = `selfState=${found?.selfTimeState}&otherState=${found?.otherTimeState}`
      return `${origin}evaluation?baseid=${found?._id}&type=${type}&${states}&ruleType=${found?.ruleSettingType}`
    }
    // The callbacks use the notice and activity found for this view; with none found, the ticket
    // carries an empty id and its callback does nothing.
    const entries: [string, string][] = [
      ['1 电脑登录', `type=1&id=${login}`],
      ['2 会议签到（新版）', issueTicket(tenant, meeting, '9002')],
      [
        '3 通知会议签到（新版账号）',
        issueTicket(tenant, notice, called?._id ?? '', person => called && signInTo(called, person)),
      ],
      [
        '4 活动签到',
        issueTicket(tenant, activity, held?._id ?? '', person => held && activitySignIn.take(held, person)),
      ],
      ['5 会议签到（经典版）', issueTicket(tenant, classicMeeting, '9005')],
      ['21 民主评议（经典版）', evaluation(21)],
      ['22 党建考核（经典版）', evaluation(22)],
      ['其他二维码', '欢迎参观党建展厅'],
    ]
    const cards = await Promise.all(
      entries.map(async ([title, text]) => [title, text, await QRCode.toString(text, { type: 'svg', margin: 2 })]),
    )
    // Added after the others because its picture is not a QR code; it has the same three parts, so
    // `page` treats it alike.
    cards.push(['商品条码 EAN-13', '6901234567892', drawBars('6901234567892')])
    return webPage(page(cards, names))
  }),
}

/**
 * Titles and pictures go in as markup, so they must come from this code or the drawing library;
 * texts and names are escaped. The copy script takes the element just before each button, so
 * `code` and `button` must stay neighbours.
 */
function page(cards: string[][], signedIn: string[]): string {
  const drawn = cards.map(
    ([title, text, picture]) =>
      `<section><h2>${title}</h2>${picture}<code>${escaped(text)}</code><button>复制</button></section>`,
  )
  const names = signedIn.length ? `<p>已在电脑上登录：${escaped(signedIn.join('、'))}</p>` : ''
  return `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>演示二维码</title><style>
body{margin:0 auto;padding:24px 16px;max-width:1080px;font:15px/1.6 system-ui,sans-serif;color:#23262b;background:#f5f5f7}
h1{margin:0;font-size:22px}main{display:grid;gap:16px;grid-template-columns:repeat(auto-fill,minmax(230px,1fr));margin-top:20px}
section{display:flex;flex-direction:column;gap:8px;padding:16px;border-radius:12px;background:#fff}h2{margin:0;font-size:16px}
svg{width:100%}code{flex:1;font-size:12px;color:#6b7079;overflow-wrap:anywhere}
button{height:40px;border:1px solid #ddd;border-radius:8px;font:inherit;background:#fff;cursor:pointer}
</style><h1>演示二维码</h1><p>用应用的“扫一扫”扫描，或复制文字后在扫描页点“输入”。签到码每人一次，刷新页面换新码。</p>${names}
<main>${drawn.join('')}</main><script>
for (const button of document.querySelectorAll('button')) button.onclick = () => {
  const text = button.previousElementSibling
  getSelection().selectAllChildren(text)
  document.execCommand('copy')
  button.textContent = '已复制'
}
</script></html>`
}

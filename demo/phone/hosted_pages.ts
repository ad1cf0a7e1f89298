/*
 * Answers a fixed set of addresses with small HTML pages and supplies the helpers with which other
 * pages are made. `hostedPage` looks up the path and calls its entry with the URL; most entries go
 * through `article`, which escapes headings and texts, then `readingPage`, which adds the frame.
 * `webPage` finally wraps the markup in a response. The counselling page also checks a signature
 * over its query.
 */
import { md5 } from 'js-md5'

/** What the counselling service and this server alone know. */
export const counsellingSecret = 'quiet-harbour'

/**
 * Joins the fields in the order they arrive, with the secret last, so the signer must use the same
 * order: a=1&b=2 and b=2&a=1 give different results. The digest is in capitals, and the comparison
 * is exact.
 */
const signedBy = (visitor: Record<string, string>) =>
  md5(
    Object.entries({ ...visitor, qyxlAppSecret: counsellingSecret })
      .map(([name, value]) => `${name}=${value}`)
      .join('&'),
  ).toUpperCase()

/** Pages that the server shows by itself, by their path on its address. */
const pages: Record<string, (url: URL) => string> = {
  '/modulepc/argements/kestraagreement.html': () =>
    article('隐私协议', [
      ['我们收集哪些信息', '为向您提供党务服务，我们会使用您的姓名、手机号、所在支部以及您在应用中的学习和活动记录。'],
      ['信息如何使用', '这些信息只用于党员管理、组织生活、学习积分和通知提醒，不会提供给无关的第三方。'],
      ['信息如何保存', '登录凭据加密保存在您的手机上。退出登录后，手机上不再保留您的密码。'],
      ['您的权利', '您可以随时查看和更正自己的资料，也可以联系所在支部或管理员处理有关问题。'],
    ]),
  '/modulepc/lesson.html': url =>
    article(url.searchParams.get('title') ?? '', [
      ['校外学习平台', '本节课程由合作的学习平台提供。看完以后返回课程页，学习结果会自动同步。'],
      ['本讲要点', '一、把握原文原意；二、结合岗位实际；三、形成一条可以落实的改进措施。'],
    ]),
  '/modulepc/study.html': () =>
    article('学习平台', [
      ['今日推荐', '《江河万里》第三集：一条航道和两岸的人'],
      ['本周答题', '十道题，随时可以开始'],
      ['我的学习', '本月已学习六小时四十分'],
    ]),
  '/module/highLaw/question_add.html': () =>
    article('廉政调查问卷', [
      ['一、您是否了解廉洁从业的各项规定', '非常了解 / 了解 / 不太了解'],
      ['二、您身边是否有需要反映的问题', '没有 / 有，愿意说明'],
    ]),
  '/module/highLaw/secrecyLetter_content.html': () =>
    article('合作企业廉政保密承诺书', [
      ['廉洁往来', '不向对方人员赠送礼金、礼品，不以任何名义宴请。'],
      ['保守秘密', '合作期间知悉的商业和工作秘密，未经同意不向第三方透露。'],
    ]),
  '/modulepc/opinion/share.html': url =>
    article(url.searchParams.get('type') === '1' ? '监督举报' : '意见建议', [
      ['欢迎留言', '请在应用中打开“意见建议”填写，我们会认真对待每一条来信。'],
    ]),
  '/module/weChat/chat': url =>
    article(url.searchParams.get('history') === '1' ? '聊天记录' : '聊天室', [
      ['周志强', '会议材料已经发在通知里，请大家先看第二部分。'],
      ['林雪', '收到，我补充了上周的数据。'],
    ]),
  '/counselling/'({ searchParams }) {
    // The signature is taken out first because it cannot cover itself; all other parameters count,
    // including ones the page does not show.
    const { qyxlAppSign, ...visitor } = Object.fromEntries(searchParams)
    const valid = signedBy(visitor) === qyxlAppSign
    return article('心理服务', [
      ['来访者', valid ? visitor.userName : '签名无效，请从应用重新进入'],
      ['今日开放', '心理测评、睡眠课堂、预约咨询师'],
    ])
  },
  '/shop/': url =>
    article('积分商城', [
      ['会员', url.searchParams.get('access_token') ?? ''],
      ['本月可兑换', '党章笔记本（80分）、保温杯（150分）、红色教育基地门票（200分）'],
    ]),
}

/**
 * Replaces in a single pass, so the ampersands it adds are not escaped again: "<" becomes "&#60;".
 * Single quotes stay, so attributes holding such text need double quotes.
 */
export const escaped = (text: string) => text.replace(/[&<>"]/g, character => `&#${character.charCodeAt(0)};`)

/**
 * Given headers are spread last, so a `Content-Type` among them replaces the default.
 */
export const webPage = (markup: string, headers: Record<string, string> = {}, status = 200) =>
  new Response(markup, { status, headers: { 'Content-Type': 'text/html;charset=utf-8', ...headers } })

/** A page to be read; its body is markup. */
export const readingPage = (title: string, body: string) => `<!doctype html><html lang="zh"><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>${escaped(title)}</title>
<style>body{margin:20px;font:16px/1.7 sans-serif;color:#23262b}h1{font-size:22px}h2{margin:24px 0 4px;font-size:17px}p{margin:0}img,video{max-width:100%;height:auto}</style>
<h1>${escaped(title)}</h1>${body}</html>`

/**
 * Takes plain text for all its parts, which lets pages hand over query values as they are.
 */
const article = (title: string, sections: [heading: string, text: string][]) =>
  readingPage(title, sections.map(([heading, text]) => `<h2>${escaped(heading)}</h2><p>${escaped(text)}</p>`).join(''))

/**
 * Paths must match exactly: "/shop/" is found, "/shop" is not. An unknown path gives undefined
 * instead of an error page, leaving the answer to the caller.
 */
export function hostedPage(url: URL): Response | undefined {
  const page = Object.hasOwn(pages, url.pathname) ? pages[url.pathname] : undefined
  return page && webPage(page(url))
}

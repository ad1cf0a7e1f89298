/*
 * Shows a console page and carries out what its forms post. Each handler under `demo/` changes the
 * tenant's state or writes to its phones, then draws the same page again with a line saying what
 * happened. Wrapped handlers act on a POST alone; `demo/phoneLine` is the exception, as it opens
 * the line over which a phone is reached. State lives with the tenant, in the phones,
 * applications, failures and packages, and the page reads it afresh each time it is drawn.
 */
import { anyone, type Call, type Endpoints } from '../answers'
import { waitingAffairs } from '../checks_affairs/affairs'
import { groups } from '../community/groups'
import { isPartOf, letters } from '../community/letters'
import { notes } from '../community/notes'
import { posts } from '../community/posts'
import { everyComment } from '../community/social'
import { type Failure, fail, failures } from '../failures'
import { articles } from '../home/articles'
import { meetings } from '../meets/meetings'
import { applications } from '../mine/mine'
import { activities } from '../notice/activities'
import { noticesOf } from '../notice/notices'
import { sendLater, timedNotices } from '../notice/timed_notices'
import { studyItems } from '../study/study_library'
import { lines } from '../tenant/module_records'
import { moveTo, type Person, type Tenant } from '../tenant/tenant'
import { waiting } from '../workflow/engine'
import { instances } from '../workflow/instances'
import { escaped, webPage } from './hosted_pages'
import { notifyPerson, openLine, phones, sendPush } from './phones'
import { offerPackage, type PackageKind, packageKinds, packages } from './screen_packages'

/**
 * A page for whoever tries the app: sends push messages to its phones, takes people into the branches that they applied
 * to, as a branch's office would, offers new screen packages, and makes requests fail.
 */

type Fields = Record<string, string>

/**
 * Leaves out the closing tags, which HTML allows for options. When `chosen` is absent or matches
 * no entry, nothing is marked and the browser shows the first one.
 */
const options = (entries: [value: string, label: string][], chosen?: string) =>
  entries
    .map(
      ([value, label]) => `<option value="${escaped(value)}"${value === chosen ? ' selected' : ''}>${escaped(label)}`,
    )
    .join('')

/**
 * Both arguments go in as markup, so whoever calls this escapes what came from outside.
 */
const field = (label: string, control: string) => `<label><span>${label}</span>${control}</label>`

/**
 * Only the value is escaped: the label, name and hint must be fixed texts of this file.
 */
const input = (label: string, name: string, value: string, hint = '') =>
  field(label, `<input name="${name}" value="${escaped(value)}" placeholder="${hint}">`)

/** What the codes of messages mean. */
const kinds = lines(`
1|学习视频
2|学习音频
3|学习文档
4|考试
80|互动被评论
90|心得被评论
99|新闻
100|评论被点赞
101|互动被点赞
401|评论被回复
701|入群申请待审核
702|入群申请已通过
709|被移出群组
802|书记信箱回复
811|通知
812|会议通知
831|活动报名提醒
850|会议消息（850–880）
901|党费缴纳提醒
911|流程节点待处理
1101|工作通知
1200|发展党员提示
1201|入党申请人待处理
1202|我的入党进程
1220|工作计划提醒个人
1221|工作计划提醒支部
1230|事务办理
881|不认识的类型`).map(([code, meaning]): [string, string] => [code, `${code} ${meaning}`])

/**
 * Takes the reader as well, since some kinds of record differ from person to person. A push uses
 * the first record in the list, so its order decides what the message opens.
 */
type Records = (tenant: Tenant, reader: Person) => { _id: string }[]

/** Where the record of a message is looked for when the sender names none. */
const records: Record<string, Records> = {
  ...Object.fromEntries(
    [1, 2, 3].map(kind => [kind, tenant => studyItems(tenant).items.filter(({ type }) => type === kind)]),
  ),
  80: posts,
  90: notes,
  99: articles,
  100: everyComment,
  101: posts,
  401: everyComment,
  701: groups,
  702: groups,
  709: groups,
  802: (tenant, reader) => letters(tenant).filter(letter => isPartOf(letter, reader)),
  // Notices and meeting notices share one list: those with a falsy `mtype` belong to 811, the rest
  // to 812.
  811: (tenant, reader) => noticesOf(tenant, reader).filter(({ mtype }) => !mtype),
  812: (tenant, reader) => noticesOf(tenant, reader).filter(({ mtype }) => mtype),
  831: activities,
  850: (tenant, { _id }) =>
    meetings(tenant).filter(({ type, attendances }) => type > 100 && attendances.some(({ userId }) => userId === _id)),
  // A message about a workflow step needs two ids, joined by a comma: instance 12 with waiting
  // part 34 gives "12,34". Parts that wait for somebody else are left out.
  911: (tenant, { _id }) =>
    instances(tenant).flatMap(instance =>
      waiting(instance)
        .filter(({ userId }) => userId === _id)
        .map(part => ({ _id: `${instance._id},${part._id}` })),
    ),
  1101: timedNotices,
  1230: waitingAffairs,
}

/**
 * `fields` refills the forms and `said` is the status line. Handlers pass their own fields to keep
 * what was typed, or an empty object to start over.
 */
function page({ tenant }: Call, fields: Fields, said = ''): Response {
  // A phone counts as connected while it has a `write`; others remain in the map but are not
  // offered for choice.
  const connected = [...phones(tenant)]
    .filter(([, { write }]) => write)
    .map(([, { number, owner, device }]): [string, string] => [
      String(number),
      `${owner ? `${owner.name} ${owner.phone}` : `手机${number}`}（${device}）`,
    ])
  const { make, offer } = packages(tenant)
  // These defaults stand in for absent fields alone; a field that was sent empty stays empty.
  const { to, type = '811', typeId = '', title = '新的消息', text = '请点击查看', way } = fields
  // The form actions are relative, so they resolve beside the current address: from `demo/fail`,
  // "push" leads to `demo/push`. The script reaches the elements `network` and `offer` by their
  // ids as globals, so renaming an id means changing the script too. The network choice is kept in
  // this browser's storage and is not sent to the server.
  const markup = `<!doctype html><html lang="zh"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>演示控制台</title><style>${style}</style><h1>演示控制台</h1>
${said && `<p role="status">${escaped(said)}</p>`}
<form method="post" action="push"><h2>推送消息</h2>
${field('收件手机', `<select name="to">${options([['', `所有在线手机（${connected.length}）`], ...connected], to)}</select>`)}
${field('消息类型', `<select name="type">${options(kinds, type)}</select>`)}
${input('记录编号', 'typeId', typeId, '不填则打开最近一条')}${input('标题', 'title', title)}${input('内容', 'text', text)}
${field('送达方式', `<select name="way">${options(ways, way)}</select>`)}
<button>发送</button></form>
<form method="post" action="timedNotice"><h2>工作通知</h2>
${input('内容', 'text', '请查看新的工作安排。')}${input('几分钟后', 'minutes', '1')}<button>发给所有人</button></form>
<form method="post" action="application"><h2>加入支部的申请</h2>${waitingRoom(tenant)}</form>
<form method="post" action="package" id="offer"><h2>界面升级包</h2>
<p>${offer ? `正在提供 ${escaped(offer.version)}` : '没有提供升级包'}</p>
${field('内容', `<select name="kind">${options([...Object.entries(packageKinds), ['', '不再提供']])}</select>`)}
<button${make ? '' : ' disabled'}>提供</button></form>
<form method="post" action="fail"><h2>出错的请求</h2>
${input('请求', 'endpoint', fields.endpoint ?? '', '如 newsInteg/findNewsAllCategories，不填则为全部')}
${field('如何出错', `<select name="how">${options([['', '恢复正常'], ...Object.keys(failures).map((how): [string, string] => [how, how])], fields.how)}</select>`)}
<button>设置</button></form>
<form><h2>这个浏览器里的手机</h2>
${field('网络类型', `<select id="network">${options(networks)}</select>`)}</form>
<script>network.value = localStorage['phone/connection'] ?? ''
network.onchange = () => { localStorage['phone/connection'] = network.value }
// Screens are loaded over Wi-Fi alone, and browsers of a desktop do not tell what they use.
offer.onsubmit = () => { if (!network.value && !navigator.connection?.type) localStorage['phone/connection'] = 'wireless' }</script></html>`
  return webPage(markup)
}

/**
 * All applications share one form. The browser sends the value of the pressed button alone, and
 * that tells `takeIn` whose application is meant.
 */
const waitingRoom = (tenant: Tenant) =>
  applications(tenant)
    .map(({ userId, bumenId, content }) => {
      const names = `${tenant.person(userId)?.name} → ${tenant.branch(bumenId)?.name}`
      return `<p><b>${escaped(names)}</b><br>${escaped(content)}</p><button name="userId" value="${userId}">同意</button>`
    })
    .join('') || '<p>没有待处理的申请</p>'

/** The branch takes in who applied, and they hear of it. */
function takeIn(call: Call): Response {
  const { tenant, fields } = call
  const all = applications(tenant)
  const at = all.findIndex(({ userId }) => userId === fields.userId)
  const person = tenant.person(fields.userId)
  const branch = at < 0 ? undefined : tenant.branch(all[at].bumenId)
  // Checked before anything changes, so a second press on an outdated page reports that the
  // application is gone and neither moves nor notifies anyone again.
  if (!person || !branch) return page(call, {}, '申请已经处理过')
  // Edits the list itself, so the page drawn below no longer shows this application.
  all.splice(at, 1)
  const { _id: bumenId, name: bumenName } = branch
  moveTo(person, branch)
  const text = `您加入${bumenName}的申请已通过。`
  notifyPerson(tenant, person._id, { type: '900', typeId: bumenId, title: '加入支部', text })
  return page(call, {}, `${person.name}已加入${bumenName}`)
}

/**
 * `demo/push` compares with 'notify'; another value or none means direct delivery.
 */
const ways: [string, string][] = [
  ['notify', '通知栏通知，点击后打开'],
  ['direct', '直接交给运行中的应用'],
]

/**
 * The values are stored as they stand under `phone/connection`. The empty one leaves the decision
 * to the browser, and the script then writes 'wireless' on offering a package if the browser
 * cannot tell.
 */
const networks: [string, string][] = [
  ['', '由浏览器判断'],
  ['wireless', 'Wi-Fi'],
  ['4G', '4G'],
  ['3G', '3G'],
  ['2G', '2G'],
  ['wired', '有线'],
  ['none', '无网络'],
]

const style = `body{max-width:480px;margin:0 auto;padding:20px;font:16px/1.6 sans-serif;color:#23262b;background:#f5f5f7}
h1{margin:0 0 16px;font-size:22px}h2{margin:0 0 12px;font-size:17px}p{margin:0 0 12px;color:#6b7079}
form{margin-bottom:16px;padding:16px;border-radius:12px;background:#fff}label{display:flex;align-items:center;margin-bottom:10px}
label span{width:84px}input,select{flex:1;min-width:0;height:44px;padding:0 10px;border:1px solid #d9dbe0;border-radius:8px;font:inherit;background:#fff}
button{width:100%;height:44px;border:0;border-radius:8px;font:inherit;color:#fff;background:#d61d1d}button:disabled{opacity:.4}
[role=status]{padding:10px 16px;border-radius:8px;color:#1f7a4f;background:#e3f4ea}`

/** A form of this page does something. Whatever else leads here only shows the page: any site can hold a link to it. */
const form = (work: (call: Call) => Response | Promise<Response>) =>
  anyone(call => (call.request.method === 'POST' ? work(call) : page(call, call.fields)))

export const control: Endpoints = {
  'demo/phoneLine': anyone(({ tenant, fields, request }) => openLine(tenant, fields.clientid, request.signal)),
  'demo/push': form(call => {
    const { fields } = call
    const { to, type, typeId, title, text } = fields
    // An empty `to` selects all known phones. Otherwise the number is compared as text, because
    // form fields are strings.
    const known = [...phones(call.tenant)].filter(([, { number }]) => !to || String(number) === to)
    let count = 0
    for (const [id, { owner }] of known) {
      // A typed id wins, then the first record of this type for the phone's owner, then '1'. Type
      // 901 has no entry in `records`, so without a typed id it falls to '1', as does a phone
      // without an owner. It is worked out for each phone, since owners may see different records.
      const about = typeId || (owner && records[type]?.(call.tenant, owner)[0]?._id) || '1'
      count += sendPush(call.tenant, { type, typeId: about, title, text, notify: fields.way === 'notify' }, id)
    }
    return page(call, fields, count ? `已发送到 ${count} 部手机` : '没有在线的手机：请先在应用里登录')
  }),
  'demo/timedNotice': form(call => {
    const { text, minutes } = call.fields
    // Text that is no number, or an empty field, counts as 0 minutes; the message below repeats
    // the same conversion so that both agree.
    sendLater(call.tenant, text || '请查看新的工作安排。', Number(minutes) || 0)
    return page(call, {}, `工作通知将在 ${Number(minutes) || 0} 分钟后发出`)
  }),
  'demo/application': form(takeIn),
  'demo/fail': form(call => {
    const { endpoint, how } = call.fields
    // Looks at own keys, so an inherited name such as "toString" is refused as well. An empty
    // `how` passes, as it means back to normal.
    if (how && !Object.hasOwn(failures, how))
      return webPage(`unknown how ${escaped(how)}; there are ${Object.keys(failures).join(', ')}`, {}, 400)
    // An empty endpoint becomes '*', for all requests, and an empty `how` becomes null, which
    // lifts the failure.
    fail(call.tenant, endpoint || '*', (how as Failure) || null)
    return page(call, call.fields, `${endpoint || '所有请求'}：${how || '恢复正常'}`)
  }),
  'demo/package': form(async call => {
    const { tenant, fields } = call
    const all = packages(tenant)
    // Comes first, so while a package is being made even withdrawing the current offer has to
    // wait.
    if (all.making) return page(call, {}, '上一个升级包还在制作，请稍候')
    if (!fields.kind) all.offer = undefined
    else if (all.make) {
      // Set before the first await, so a request that arrives during the build sees it and cannot
      // start a second one.
      all.making = true
      try {
        offerPackage(tenant, await all.make(fields.kind as PackageKind))
      } finally {
        // Runs after a failed build too; otherwise every later request would be told to wait.
        all.making = false
      }
    }
    return page(call, {}, fields.kind ? '已提供：回到应用后开始下载' : '不再提供升级包')
  }),
}

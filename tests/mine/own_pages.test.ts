/*
 * Checks the pages about a person and a branch: profile, posts, notes, comments, branch record,
 * meetings and the question robot. Two tests call pure functions for counts and names, and the
 * others run the app against the demo server. They compare three sides with each other: what the
 * top window shows, what the requests carried, and what the server's tenant holds afterwards. The
 * small helpers below look inside the top window alone, so a card or field of a window underneath
 * cannot be mistaken for the one meant.
 */
import { expect, test } from 'vitest'
import { posts } from '../../demo/community/posts'
import { daysAgo } from '../../demo/tenant/module_records'
import { currentToken, currentUser, get } from '../../src/core/client/session_store'
import { conferenceCounts, noticeCounts } from '../../src/mine/branch/branch_meetings'
import { memberCount, parentName } from '../../src/mine/branch/branch_record'
import { maskedPhone } from '../../src/mine/people/profile'
import { topWindow } from '../../src/platform/windows/windows'
import { picture, willChoose } from '../media'
import {
  account,
  answered,
  answering,
  askAs,
  enter,
  find,
  gone,
  handTo,
  onScreen,
  openApp,
  openScreen,
  pullDown,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'

/**
 * Windows carry their serial in data-window. The elements are looked up anew at each call, which
 * matters because lists are redrawn after loading and deleting.
 */
const all = <T extends HTMLElement>(selector: string) => [
  ...document.querySelectorAll<T>(`[data-window="${topWindow()?.serial}"] ${selector}`),
]
const field = () => all<HTMLInputElement>('input')[0]
const cards = () => all('.post-card')
/**
 * Gives undefined when the card or the button is missing, so a test can wait for a button or state
 * its absence. The label may match just a part of aria-label.
 */
const inCard = (at: number, label: RegExp | string) =>
  [...(cards()[at]?.querySelectorAll<HTMLElement>('button') ?? [])].find(button =>
    button.getAttribute('aria-label')?.match(label),
  )

test('what a meeting tells of its people', () => {
  const words = { present: '实到', expected: '应到', read: '已读', unread: '未读' }
  const people = { isSin: 8, userCount: 12, noReader: 5 }
  const invited = [
    ['已读', 7],
    ['未读', 5],
  ]
  const there = [
    ['实到', 8],
    ['应到', 12],
  ]
  // Up to state 1 the reading counts are told: 12 invited less 5 who have not read makes 7. From
  // state 2 on it is attendance, 8 present of 12, and a state that comes as text counts like a
  // number.
  for (const state of [-1, 0, 1]) expect(conferenceCounts({ state, ...people }, words)).toEqual(invited)
  for (const state of [2, '3', 5]) expect(conferenceCounts({ state, ...people }, words)).toEqual(there)
  const counts = { tolReach: '8/12', tolRedaer: '3/10' }
  // For a notice the time decides. Once attendtime is past, 8/12 is split into present and
  // expected; before that, 3/10 becomes 3 read and 10 - 3 = 7 unread. The reading labels here are
  // the notice's own and not those passed in words.
  expect(noticeCounts({ attendtime: Date.now() - 1000, ...counts }, words)).toEqual(there)
  expect(noticeCounts({ attendtime: Date.now() + 60_000, ...counts }, words)).toEqual([
    ['已阅', 3],
    ['未阅', 7],
  ])
  // Without a usable pair of numbers there are no counts at all, rather than zeros.
  expect(noticeCounts({ attendtime: Date.now() + 60_000, tolReach: '8/12', tolRedaer: '' }, words)).toEqual([])
})

test('names, numbers and phone numbers as they are shown', () => {
  const fifteen = '一二三四五六七八九十甲乙丙丁戊'
  // Fifteen characters still fit. Of sixteen, the first three and the last eleven remain around
  // the ellipsis, which makes fifteen again.
  expect([parentName(fifteen), parentName(`${fifteen}己`), parentName(null)]).toEqual([
    fifteen,
    '一二三…六七八九十甲乙丙丁戊己',
    '暂无',
  ])
  // type3 and type4 are added, 2 + 5 = 7, with text read as a number; type1 does not count, and
  // without the map the result is 0.
  expect([
    memberCount({ name: '', additionalMap: { type3: '2', type4: 5, type1: 9 } }),
    memberCount({ name: '' }),
  ]).toEqual([7, 0])
  // The digits after the third are masked by place, four at most. This number repeats 1138, so
  // masking every match would also hide the ending.
  expect(['13811381138', '13812', ''].map(maskedPhone)).toEqual(['138****1138', '138**', ''])
})

test('hidden posts show on one’s own page alone, where they can be deleted', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const { _id: userId } = account(demo, '13800000003')
  const own = posts(demo.tenant).filter(post => post.userId === userId)
  const hidden = own.filter(({ anonymous }) => anonymous).length
  // Without a hidden post among them, the comparison of the two views below would prove nothing.
  expect(hidden).toBeGreaterThan(0)
  const page = openScreen('gaiban/mine/userSelf', { userId })
  await until(() => expect(cards().length).toBe(own.length))
  // With an answer it cannot make sense of, the page must keep the card.
  demo.fail('group/delMessage', 'odd')
  inCard(0, '删除')!.click()
  await tap('确认')
  await answered()
  expect(cards().length).toBe(own.length)
  demo.fail('group/delMessage', null)
  inCard(0, '删除')!.click()
  await see('你确定要删除该消息吗？')
  await tap('确认')
  await see('删除消息成功！')
  await until(() => expect(cards().length).toBe(own.length - 1))
  page.close()
  // The same page is now opened by another member: no anonymous post, no delete button, and the
  // number of cards equals the posts left on the server that are not anonymous.
  handTo(demo, '13800000004')
  openScreen('dy/mine/userSelf', { userId })
  await until(() => expect(cards().length).toBeGreaterThan(0))
  expect([find('匿名'), inCard(0, '删除')]).toEqual([undefined, undefined])
  const left = posts(demo.tenant).filter(post => post.userId === userId && !post.anonymous)
  expect(cards().length).toBe(left.length)
})

test('a profile is saved with the last picture, and everybody sees it', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const token = currentToken()
  const { birthday } = account(demo, '13800000001')
  const asked = watchRequests(demo)
  openScreen('dy/mine/material')
  // Two pictures one after the other, each awaited to the end, so that the second has to replace
  // the first.
  for (const wide of [40, 60]) {
    willChoose(await picture(wide, wide))
    await tap('更换头像')
    await answered()
    await settled()
  }
  await enter('请输入', '陈立新')
  await tap('性别')
  await tap('确认')
  await tap('确认修改')
  await see('修改资料成功')
  // Requests are recorded as pairs of endpoint and fields; the last call to user/modifyUser is the
  // one that was saved.
  const saved = asked.findLast(([endpoint]) => endpoint === 'user/modifyUser')![1]
  const person = account(demo, '13800000001')
  expect([person.name, person.avatar, saved.volk]).toEqual(['陈立新', saved.avatar, '汉族'])
  // The birthday was not touched and must survive saving. The pattern makes sure that there was
  // one, since two empty values would agree as well.
  expect([person.birthday, birthday]).toEqual([birthday, expect.stringMatching(/^19/)])
  expect(saved.avatar).toBeTruthy()
  // The stored user is renewed while the session keeps its token.
  expect([currentUser()?.name, currentToken()]).toEqual(['陈立新', token])
})

test('a new name stands on the personal tab as soon as the profile is left', async () => {
  const demo = await openApp({ phone: '13800000004' })
  const { birthday } = account(demo, '13800000004')
  openScreen('gaiban/index/me')
  await tap('个人资料')
  await enter('请输入', '林小雪')
  await tap('保存')
  await see('修改资料成功')
  // Closing the profile uncovers the tab, which has to show the new name without being opened
  // again.
  topWindow()?.close()
  await see('林小雪')
  expect([account(demo, '13800000004').birthday, birthday]).toEqual([birthday, expect.stringMatching(/^19/)])
})

test('a member without a birthday begins at today', async () => {
  const demo = await openApp({ phone: '13800000001' })
  account(demo, '13800000001').birthday = ''
  openScreen('dy/mine/material')
  await tap('出生时间')
  await tap('确认')
  await see(daysAgo(0))
})

test('nothing that only stands in for a value is saved, and an empty answer changes nothing', async () => {
  const demo = await openApp({ phone: '13800000003' })
  Object.assign(account(demo, '13800000003'), { birthday: '' })
  // The account is changed after signing in, so it is handed over again before the page reads it.
  handTo(demo, '13800000003')
  const before = get('_currentUser')
  openScreen('gaiban/mine/material')
  await tap('你还没有选择生日')
  await see('请选择生日')
  await see('2014年')
  // The date wheel stands at some date when it opens; cancelling must not turn that into a
  // birthday.
  await tap('取消')
  const asked = watchRequests(demo)
  // The function returned here ends the empty answer again, so the second attempt to save meets
  // the normal server.
  const usual = answering(demo, 'user/modifyUser', '')
  await tap('保存')
  await answered()
  usual()
  expect([get('_currentUser'), find('修改资料成功')]).toEqual([before, undefined])
  await tap('保存')
  await see('修改资料成功')
  const sent = asked.map(([, fields]) => fields).at(-1)!
  // An unset birthday goes out empty, and a missing avatar or volk is left out of the request
  // instead of being filled with what the page displays in its place.
  expect(sent).toMatchObject({ name: '周志强', birthday: '', gender: '0' })
  expect([sent.avatar, sent.volk]).toEqual([undefined, undefined])
})

test('own notes and posts are liked and deleted each by their own codes', async () => {
  const demo = await openApp({ phone: '13800000003' })
  openScreen('gaiban/mine/publishMessage')
  await until(() => expect(inCard(0, '点赞')).toBeDefined())
  const asked = watchRequests(demo)
  // The first tap likes and the second takes the like back. The wait between them lets the first
  // answer arrive, and both requests have to name the same type.
  inCard(0, '点赞')!.click()
  await answered()
  inCard(0, '点赞')!.click()
  await answered()
  expect(asked.map(([endpoint, { type }]) => [endpoint, type])).toEqual([
    ['zan/addZan', '90'],
    ['zan/deleZan', '90'],
  ])
  cards()[0].click()
  await onScreen('gaiban/study/gainedDetail')
  topWindow()?.close()
  // The text of the top card identifies it: once it is deleted, another card has to stand first.
  const [first] = cards().map(({ textContent }) => textContent)
  inCard(0, '删除')!.click()
  await see('你确定要删除吗？')
  await tap('确认')
  await see('删除成功！')
  await until(() => expect(cards()[0].textContent).not.toBe(first))
})

test('a comment is answered where it is listed, and an answer that failed can be sent again', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const [first] = (await askAs(demo, '13800000003', 'comment/queryByRootId')).data
  openScreen('gaiban/mine/mycomment')
  await until(() => expect(all('.paged-list button')[0]).toBeDefined())
  const open = () => all('.paged-list button')[0].click()
  open()
  await enter(`回复${first.userName}`, '谢谢关心')
  demo.fail('comment/reply', 'break')
  await tap('发送')
  await see('网络请求失败！')
  await tap('确认')
  demo.fail('comment/reply', null)
  // The failed answer is still in the field when the same comment is opened again, so sending
  // needs no new typing.
  open()
  await until(() => expect(field().value).toBe('谢谢关心'))
  const asked = watchRequests(demo)
  await tap('发送')
  await see('回复成功！')
  await gone(`回复${first.userName}`)
  const { type, typeId, _id: parentId } = first
  // The reply names the comment it answers as its parent and takes type and typeId from it. After
  // that the list is read again from its first page.
  expect(asked[0]).toEqual(['comment/reply', { type, typeId, parentId, content: '谢谢关心' }])
  await until(() => expect(asked.at(-1)).toEqual(['comment/queryByRootId', { page: '1' }]))
})

test('a branch shows a few of its meetings and then twenty, and people in two steps', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const ranked = (await askAs(demo, '13800000003', 'app/score/getRankBumen')).data.message
  // Places count from 1, hence the index plus one.
  const place = ranked.findIndex((branch: { bumenId: string }) => branch.bumenId === '2003') + 1
  const asked = watchRequests(demo)
  openScreen('gaiban/mine/bumenMine', { bumenId: '2003' })
  await see('办公室党支部')
  await see(`NO${place}`)
  await tap('支部委员会')
  await tap('查看更多')
  await answered()
  const sizes = asked.filter(([endpoint]) => endpoint === 'app/conference/query').map(([, { size }]) => size)
  // Four queries ask for 3 meetings each, and 查看更多 asks for 20.
  expect(sizes).toEqual(['3', '3', '3', '3', '20'])
  await tap('支部成员')
  await see('陈建国')
  const rows = () => all('section [aria-expanded=true] ~ div button').length
  // Counted before the second step, to show that the first one held some members back.
  const few = rows()
  await tap('查看更多')
  await until(() => expect(rows()).toBe(demo.tenant.members('2003').length))
  expect(few).toBeLessThan(rows())
  all('section [aria-expanded=true] ~ div button')[0].click()
  await onScreen('gaiban/mine/userSelf')
  expect(topWindow()?.params).toEqual({ userId: account(demo, '13800000001')._id })
})

test('what is still on its way is not said to have failed when something else has come', async () => {
  const demo = await openApp({ phone: '13800000003' })
  // This request stays without an answer while others bring content; waiting is not to be reported
  // as failure.
  demo.fail('mine/bumenDetail', 'silent')
  openScreen('gaiban/mine/bumenMine')
  await see('党员大会')
  expect(find('没有加载成功，点这里重试')).toBeUndefined()
})

test('a tenant without meetings of its own lists the notices that call them', async () => {
  const demo = await openApp({ phone: '13800000003' })
  answering(demo, 'app/conference/tenant/findTConf', { data: { mode: 0 } })
  // The name passed along is blank, and the page still shows the real name of the branch. Its rows
  // lead to the detail of a notice.
  openScreen('gaiban/mine/branchShaft', { bumenId: account(demo, '13800000003').bumenId, bumenName: ' ' })
  await see('软件研发党支部')
  await tap('党员大会：评选先进')
  await onScreen('gaiban/manage/AnnouncDetail')
})

test('the robot is asked, and earlier talks come page by page above its greeting', async () => {
  const demo = await openApp({ phone: '13800000002' })
  openScreen('dy/manage/IntelligentQA/index')
  await see(/^刘晓梅同志/)
  await enter('请输入您的问题', '   ')
  await tap('发送')
  await see('请输入问题内容')
  await enter('请输入您的问题', ' 党费<b>怎么</b>交 ')
  demo.fail('unti/utterance', 'break')
  await tap('发送')
  await tap('确认')
  // After a failure the field keeps the question just as typed, including the outer blanks.
  expect(field().value).toBe(' 党费<b>怎么</b>交 ')
  demo.fail('unti/utterance', null)
  await tap('发送')
  // The question appears trimmed and with its tags as plain text, whereas markup in the robot's
  // answer is rendered, as the B element shows.
  await see('党费<b>怎么</b>交')
  expect((await see('我的党费')).tagName).toBe('B')
  expect(field().value).toBe('')
  const asked = watchRequests(demo)
  const [pull] = all('.van-pull-refresh__track')
  // The first pull asks for page 1, so earlier talks are not loaded on opening.
  for (const page of ['1', '2']) {
    pullDown(pull)
    await until(() => expect(asked.at(-1)?.[1].page).toBe(page))
    await answered()
  }
  const said = all('article').map(bubble => bubble.textContent)
  // Two pages put twenty bubbles above the greeting, which therefore has index 20; the new
  // question and its answer stay at the end.
  expect(said.findIndex(text => text?.startsWith('刘晓梅同志'))).toBe(20)
  expect([said[0], said.at(-2)]).toEqual(['党费怎么交？', '党费<b>怎么</b>交'])
})

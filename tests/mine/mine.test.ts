/*
 * Drives the personal tabs, the settings, the address book and the application to a branch as a
 * user would, against a demo server that runs inside the test. A test usually signs an account in
 * with openApp, bends the server's data or answers through account, answering and demo.fail, opens
 * a screen by its path, and then taps and waits for text. What the screens left behind is read
 * from the session store, the window stack and the list of requests. Order matters: a failure or
 * changed account has to be in place before the step that asks for it, and watchRequests starts
 * just before the requests it should list.
 */
import { expect, test, vi } from 'vitest'
import { applications } from '../../demo/mine/mine'
import { moveTo } from '../../demo/tenant/tenant'
import {
  currentUser,
  currentUserSet,
  get,
  getObj,
  isLogined,
  set,
  storedLogin,
} from '../../src/core/client/session_store'
import { starRating, todayProgress } from '../../src/mine/points/today'
import { credentials, loadCredentials } from '../../src/platform/credentials'
import { runtime } from '../../src/platform/runtime'
import { shownBox } from '../../src/platform/windows/dialogs'
import { allWindows, topWindow } from '../../src/platform/windows/windows'
import {
  account,
  answered,
  answering,
  enter,
  find,
  frames,
  gone,
  handTo,
  onScreen,
  openApp,
  openScreen,
  pause,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'

// The rows fit one rule: a star for each full ten points, four at most, and the fifth once the
// total is reached. So 49.5 of 50 gives 4, 70 of 100 stays at 4, and 30 of 30 gives 5. Progress is
// a whole percentage held between 0 and 100. A total of 0 counts as reached, while a missing total
// still gives 25 points their 2 stars but leaves progress at 0.
test('stars and progress of a day', () => {
  const cases: [allScore: number, totalScore: number | undefined, stars: number, progress: number][] = [
    [35, 50, 3, 70],
    [50, 50, 5, 100],
    [9, 50, 0, 18],
    [10, 50, 1, 20],
    [49.5, 50, 4, 99],
    [23, 50, 2, 46],
    [80, 50, 5, 100],
    [30, 30, 5, 100],
    [70, 100, 4, 70],
    [-4, 50, 0, 0],
    [1, 3, 0, 33],
    [0, 0, 5, 100],
    [25, undefined, 2, 0],
  ]
  for (const [allScore, totalScore, stars, progress] of cases) {
    const today = { allScore, totalScore }
    // The input stands on both sides of the comparison so that a failing row names itself in the
    // message.
    expect([today, starRating(today), todayProgress(today)]).toEqual([today, stars, progress])
  }
})

// On the two me tabs the party branch name goes before bumenName, and a name longer than fifteen
// characters is cut to fifteen plus dots. The meParty tab shows bumenName even when both are
// filled.
test('the branch line of each tab', async () => {
  const fifteen = '一二三四五六七八九十一二三四五'
  const cases: [path: string, branch: object, line: string][] = [
    ['/gaiban/index/me', { partyBumenName: fifteen, bumenName: '行政部' }, fifteen],
    ['/gaiban/index/me', { partyBumenName: `${fifteen}六` }, `${fifteen}...`],
    ['/gaiban/index/me', { partyBumenName: '', bumenName: '行政部' }, '行政部'],
    ['/gaiban/index/me', { partyBumenName: '', bumenName: '', pub: 1 }, '所属支部:----'],
    ['/dy/index/me', { partyBumenName: `${fifteen}六七`, bumenName: '行政部' }, `${fifteen}...`],
    ['/dy/index/me', { partyBumenName: '', bumenName: '', pub: 1 }, '----'],
    ['/dy/index/meParty', { partyBumenName: '党支部', bumenName: '行政部' }, '行政部'],
  ]
  const demo = await openApp({ phone: '13800000004' })
  for (const [path, branch, line] of cases) {
    // The rows change one and the same account, so a field that a row leaves out keeps its value
    // from the row before. pub is the exception: it goes back to 0 unless the row sets it.
    Object.assign(account(demo, '13800000004'), { pub: 0, ...branch })
    handTo(demo, '13800000004')
    const tab = openScreen(path)
    await see(line)
    // Two rows expect the same shortened line, so a tab left open could satisfy the wait of a
    // later row.
    tab.close()
  }
})

test('what the server does not answer stays as it was', async () => {
  const demo = await openApp({ phone: '13800000004' })
  for (const endpoint of ['app/ScorePartyMember/getTodayScoreByUserId', 'app/score/getRankBumen', 'outcome/query']) {
    demo.fail(endpoint, 'refuse')
  }
  demo.fail('app/score/getUserCharts', 'break')
  demo.fail('user/mine', 'break')
  demo.fail('favor/favorcount', 'odd')
  set('_downloads', [1, 2])
  set('_studyDownloads', [3])
  // Kept to show that a failed user/mine leaves the stored user untouched.
  const before = get('_currentUser')
  openScreen('/gaiban/index/me')
  await tap('确认')
  // Two entries in one list and one in the other are added up to 3, without any request to the
  // server.
  await see('你下载了音频、视频、文档总共3个')
  await see('0颗星')
  await see('林雪')
  // The rank label stands without a number. The lookahead keeps places such as NO12 from matching,
  // so null means that no bare NO1 was made up for the missing answer.
  expect([find(/^个人排名/)?.textContent, document.body.textContent?.match(/NO1(?!\d)/g)]).toEqual(['个人排名', null])
  // A list that was not answered must not claim to be empty; the next test has the answered case,
  // where this text is right.
  await gone('暂无内容')
  expect(find(/^你总共收藏了/)).toBeUndefined()
  expect(get('_currentUser')).toBe(before)
})

test('whoever has done nothing yet reads so, and sees no empty places', async () => {
  const demo = await openApp({ phone: '13800000004' })
  answering(demo, 'app/curriculumrecord/queryByPersonalBaesId', { success: true, data: null })
  answering(demo, 'app/score/getUserCharts', { success: true, data: { sort: 9, user: null } })
  answering(demo, 'outcome/query', { success: true, data: { data: null, page: 1, pages: 0 } })
  openScreen('/gaiban/index/me')
  for (const text of ['你总共参与了0课程的学习', '恭喜你总共获得了0个积分', '暂无内容']) await see(text)
})

// The name comes from two sides here: first from the store, which shows without a network, then
// from the server, whose answer overwrites the stored name again.
test('a stored change shows with the tab, whatever the network does, and leaving the app refreshes the ranks', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const tab = openScreen('/gaiban/index/me')
  await see(/^你总共参与了\d+课程的学习$/)
  const { user, token } = getObj<NonNullable<Parameters<typeof currentUserSet>[0]>>('_currentUser')!
  currentUserSet({ user: { ...user, name: '周新名' }, token })
  // A tab stays when another one shows.
  tab.closeOnHide = false
  tab.hide()
  // Requests from opening the tab finish first, so that the failure set next meets the ones made
  // from here on.
  await answered()
  demo.fail('*', 'break')
  tab.show()
  await see('周新名')
  // Plays the app going to the background: the getter says hidden just while the event is handled,
  // and afterwards the page counts as visible again.
  const leave = () => {
    const hidden = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
    document.dispatchEvent(new Event('visibilitychange'))
    hidden.mockRestore()
  }
  leave()
  await answered()
  // A refresh that fails while the user is leaving raises no message box.
  expect(shownBox()).toBeNull()
  demo.fail('*', null)
  const asked = watchRequests(demo)
  leave()
  await see('周志强')
  expect(currentUser()?.name).toBe('周志强')
  // The order is part of the expectation, and so is the absence of further requests.
  expect(asked.map(([endpoint]) => endpoint)).toEqual([
    'user/mine',
    'app/score/getUserCharts',
    'app/score/getRankBumen',
  ])
})

test('on the way back to the tab it names the branch that the member has moved to', async () => {
  const demo = await openApp({ phone: '13800000004', enter: true })
  await tap('我的')
  await see('软件研发党支部')
  await tap('设置')
  await onScreen('gaiban/mine/settings')
  // The move happens on the server while the settings cover the tab, so the tab can learn of it
  // only by asking again when it comes back into view.
  moveTo(account(demo, '13800000004'), demo.tenant.branch('2003')!)
  topWindow()!.close()
  await see('办公室党支部')
  await tap('我的支部')
  await see('办公室党支部')
})

test('tapped again, the tab with totals reads them again', async () => {
  const demo = await openApp({ phone: '13800000002' })
  const tab = openScreen('/dy/index/meParty', { isBack: true })
  await see(/^成长总积分：-?\d+分$/)
  account(demo, '13800000002').name = '刘改名'
  const asked = watchRequests(demo)
  tab.refresh()
  await see('刘改名')
  // Sorted because the order of the requests does not matter here; a missing, additional or
  // doubled one would still fail.
  expect(asked.map(([endpoint]) => endpoint).sort()).toEqual([
    'app/ScorePartyMember/getTodayScoreByUserId',
    'app/score/getRankBumen',
    'app/score/getTotalScore',
    'app/score/getUserRank',
    'user/mine',
  ])
  await tap('返回')
  expect(tab.closed).toBe(true)
})

test('a member without a branch applies to one; what was written outlasts every failure', async () => {
  const demo = await openApp({ phone: '13800000005' })
  const tab = openScreen('/gaiban/index/me')
  await tap('我的支部')
  await see('您还没有加入支部，请选择申请加入')
  await tap('确认')
  await tap('中共江岸集团委员会')
  await tap('港务党总支')
  await tap('拖轮党支部')
  const field = '请介绍自己，并写下申请加入的理由'
  // Blanks and line breaks alone count as nothing written, and no application reaches the server.
  await enter(field, ' \n ')
  await tap('提交申请')
  await see('请填写消息内容')
  await tap('确认')
  expect(applications(demo.tenant)).toEqual([])

  const content = ' 我想加入拖轮党支部 '
  await enter(field, content)
  // Three ways to fail: the request breaks, the server refuses it, or the account's pub of 0 makes
  // the server turn the application down. Each has its own message.
  const failures: [() => void, string][] = [
    [() => demo.fail('application/add', 'break'), '网络请求失败！'],
    [() => demo.fail('application/add', 'refuse'), '演示服务器拒绝了这次请求'],
    [() => Object.assign(account(demo, '13800000005'), { pub: 0 }), '提交失败，请稍后重试！'],
  ]
  for (const [fail, told] of failures) {
    // Lifts the failure of the row before; otherwise the last row would meet the refusal again and
    // not the effect of pub.
    demo.fail('application/add', null)
    fail()
    await tap('提交申请')
    await see(told)
    await tap('确认')
    // The field keeps the text exactly, including the blanks at both ends, which also arrive at
    // the server in the end.
    expect(((await see(field)) as HTMLTextAreaElement).value).toBe(content)
  }
  account(demo, '13800000005').pub = 1
  await tap('提交申请')
  await see('申请已提交，请等待审核！')
  // After success the windows of the application are gone and the tab it started from is on top.
  expect(topWindow()).toBe(tab)
  const [application] = applications(demo.tenant)
  expect([demo.tenant.branch(application.bumenId)?.name, application.content]).toEqual(['拖轮党支部', content])
})

test('the address book opens and closes branches, also one of thousands', async () => {
  const demo = await openApp({ phone: '13800000003', crowd: 400 })
  account(demo, '13800000003').avatar = ''
  openScreen('/gaiban/mine/personList')
  await tap('机关党总支')
  await see('暂无人员')
  await tap('机关党总支')
  await gone('暂无人员')
  await tap('办公室党支部')
  // The branch is far larger than the number of pictures in the document, because rows are drawn
  // just around the visible part. The upper bound of 50 would break if all of them were drawn.
  await until(() => expect(document.querySelectorAll('img').length).toBeGreaterThan(5))
  expect(document.querySelectorAll('img').length).toBeLessThan(50)
  await scroll(9000)
  // The heading of the open branch must still be in the document after scrolling 9000 pixels into
  // its members, or there would be nothing to click.
  document.querySelector<HTMLElement>('[aria-expanded="true"]')!.click()
  await see('组织人事党支部')
  // The list brings the closed branch into view once it has measured its rows; nobody pulls on before that.
  await pause(300)
  await scrollTo('软件研发党支部')
  await tap('软件研发党支部')
  await scrollTo('周志强')
  const person = await see('周志强')
  // The avatar was emptied above, so the row falls back to the logo.
  expect(person.closest('button')?.querySelector('img')?.src).toMatch(/logo\.svg$/)
  await tap('周志强')
  await onScreen('gaiban/mine/userSelf')
  expect([topWindow()?.id, topWindow()?.params]).toEqual([
    'userSelf.html',
    { userId: account(demo, '13800000003')._id },
  ])
})

test('an address book that did not come is no empty one, and can be asked for again', async () => {
  const demo = await openApp({ phone: '13800000003' })
  demo.fail('user/twoquery', 'break')
  openScreen('/gaiban/mine/personList')
  await tap('确认')
  await see('没有加载成功')
  demo.fail('user/twoquery', null)
  await tap('重新加载')
  await see('机关党总支')
  await gone('没有加载成功')
})

test('signing out ends everything but the phone number', async () => {
  await openApp({ phone: '13800000001' })
  storedLogin.write('13800000001', 'demo1234')
  openScreen('/dy/main')
  const settings = openScreen('/dy/mine/settings')
  await answered()
  await tap('退出登录')
  await tap('取消')
  // Cancelling the question changes nothing: still signed in, and the settings still open.
  expect([isLogined(), settings.closed]).toEqual([true, false])
  await tap('退出登录')
  await tap('确认')
  await onScreen('dy/login_new')
  expect(isLogined()).toBe(false)
  // The main and settings windows are closed, and the login stands on top of what remains.
  expect(allWindows().map(window => window.path)).toEqual(['dy/index', 'dy/index', 'dy/login_new'])
  // Pending writes are awaited and the credentials loaded anew before reading, so that the result
  // does not rest on what was in memory.
  await credentials.settled()
  await loadCredentials()
  expect(storedLogin.read()).toEqual({ phone: '13800000001', password: null })
})

test('a new font size counts at once and asks for one restart, and only after a choice', async () => {
  await openApp({ phone: '13800000003' })
  const restart = vi.spyOn(runtime, 'restart').mockImplementation(() => {})
  // Clicks the overlay beside the sheet, leaving out overlays inside inert elements.
  const leave = () => document.querySelector<HTMLElement>('.van-overlay:not([inert] *)')!.click()
  openScreen('/gaiban/mine/settings')
  await tap('字体大小')
  await tap('大')
  await tap('小')
  expect(document.documentElement.style.fontSize).toBe('15px')
  leave()
  await tap('确认')
  // Two sizes were tapped, yet there is one restart, and the last choice is the stored one.
  expect([get('new_Font'), restart.mock.calls.length]).toEqual(['15', 1])
  await gone('小')
  await tap('字体大小')
  await see('小')
  leave()
  await gone('小')
  expect(find('字体大小设置完成，是否立即重启？')).toBeUndefined()
  restart.mockRestore()
})

test('an Android phone is asked for one store app after the other', async () => {
  await openApp({ phone: '13800000003' })
  const installed = new Set<string | undefined>(['com.qihoo.appstore'])
  // Opening a link succeeds just for an installed app. In the first round the second app answers,
  // which makes two calls; with the set emptied both fail, the message appears, and the calls add
  // up to four.
  const link = vi.spyOn(runtime, 'openLink').mockImplementation(async (_, app) => installed.has(app))
  openScreen('/gaiban/mine/settings')
  await tap('评分鼓励')
  await until(() => expect(link).toHaveBeenCalledTimes(2))
  installed.clear()
  await tap('评分鼓励')
  await see('360手机助手和应用宝，一个都没装，暂时无法评分，感谢支持')
  expect(link.mock.calls.map(([, app]) => app)).toEqual([
    'com.tencent.android.qqdownloader',
    'com.qihoo.appstore',
    'com.tencent.android.qqdownloader',
    'com.qihoo.appstore',
  ])
  link.mockRestore()
})

/** Moves the list in view. */
async function scroll(by: number): Promise<void> {
  // Takes the first element outside inert parts that scrolls vertically by its computed style;
  // without one the call throws.
  const all = [...document.querySelectorAll('main:not([inert] *) *')]
  all.find(element => getComputedStyle(element).overflowY === 'auto')!.scrollBy(0, by)
  // Rows are drawn with the next frame, however long that takes.
  await frames(3)
}

/** Moves down the list in view until the text shows. */
async function scrollTo(text: string): Promise<void> {
  // Gives up quietly after 50 steps of 500 pixels, so a text that is not there shows as a failure
  // in the caller's next step.
  for (let tries = 0; !find(text) && tries < 50; tries++) {
    await scroll(500)
    // Once the rows are measured, the list may draw others than at first.
    if (find(text)) await settled()
  }
}

/*
 * Exercises the main window in both its forms, '/dy/main' and '/gaiban/main', from the height of
 * the bar through the making of tabs and refused starts to the back key. Where a window is needed,
 * a test opens the demo app with openApp, bends its server by replacing fetch or through fail,
 * holding and answering, and opens the frame over it. Taps go in by visible label, and results are
 * read from the frame's child windows: their paths, their shown state and the one that topOf
 * returns. Answers come asynchronously, so until and see poll for a state, and settled stands
 * before checks that something did not happen.
 */
import { expect, test, vi } from 'vitest'
import { readParam } from '../../src/core/client/session_store'
import { tabAddress } from '../../src/core/shell/frame/classic_tabs'
import { barHeight } from '../../src/core/shell/frame/tab_bar'
import { useTransport } from '../../src/platform/http'
import { connection } from '../../src/platform/network'
import { phoneStore } from '../../src/platform/storage'
import { pressBack } from '../../src/platform/windows/back_key'
import { shownBox } from '../../src/platform/windows/dialogs'
import { type AppWindow, createWindow, topOf } from '../../src/platform/windows/windows'
import { screens } from '../../src/screens'
import { answered, answering, find, gone, holding, onScreen, openApp, see, settled, tap, until } from '../phone'

/**
 * The frame is shown before it is returned, so its start is already under way when the caller gets
 * it. A test that wants the first start to fail has to prepare the server or the network
 * beforehand.
 */
function openFrame(path: string): AppWindow {
  const frame = createWindow(path)
  frame.show()
  return frame
}

/**
 * Keeps the order of frame.children, so a comparison checks which tabs exist and in which order
 * they stand.
 */
const tabsOf = (frame: AppWindow) => frame.children.map(tab => tab.path)

test('the height of the bar follows the width of the phone', () => {
  // Each row holds drawn height, phone width and expected height. The result does not simply rise
  // with the width: 47 stays 47 at 320 and at 768, but becomes 54 at 375 and 62 at 1024.
  const cases = [
    [47, 375, 54],
    [47, 320, 47],
    [47, 768, 47],
    [47, 1024, 62],
    [49, 375, 56],
    [49, 1024, 65],
  ]
  for (const [drawn, width, height] of cases) expect(barHeight(drawn, width, 0)).toBe(height)
  // The third argument is added unscaled: 54 for this width plus 34 gives 88.
  expect(barHeight(47, 375, 34)).toBe(88)
})

test('each kind of button hosts its screen', () => {
  // The name contains & and =, which would split the query if it were not escaped, and the field
  // more must not turn up in the sonData expected below.
  const record = { _id: '1', name: 'A&B=C', functionType: 2, frameworkType: 0, actCode: 'x', more: 'dropped' }
  // The type may be a number, a string or absent. Without a type the page address decides; with
  // type 0 and an empty address the page id does, so the last row ends at theme/preview with
  // pageid 6.
  const cases: [Parameters<typeof tabAddress>[0], string, Record<string, string>][] = [
    [{ name: '页', type: 1, customPageId: '5' }, 'theme/preview', { pageid: '5' }],
    [{ name: '页', type: 2, customPageAddress: 'index/me' }, 'index/me', {}],
    [
      { name: '请假 & 报销', type: '3', customPageId: '8' },
      'theme/proposal/list',
      { pageId: '8', pageTitle: '请假 & 报销' },
    ],
    [
      { name: '页', type: 4, jsondata: JSON.stringify(record) },
      'theme/multistage',
      { sonData: '{"_id":"1","name":"A&B=C","functionType":2,"frameworkType":0,"actCode":"x"}' },
    ],
    [{ name: '页', customPageAddress: 'index/home' }, 'index/home', {}],
    [{ name: '页', type: 0, customPageAddress: '', customPageId: '6' }, 'theme/preview', { pageid: '6' }],
  ]
  for (const [button, path, params] of cases) {
    const address = tabAddress(button)
    expect(address.split('?')[0]).toBe(path)
    // Values are compared after readParam has decoded them, and noback=true is expected on top of
    // the parameters in each row.
    for (const [name, value] of Object.entries({ ...params, noback: 'true' })) {
      expect(readParam(address, name)).toBe(value)
    }
  }
})

test('classic tabs are made when first tapped, stay, and reload their totals', async () => {
  await openApp({ phone: '13800000001' })
  const frame = openFrame('/dy/main')
  // Just the first tab has a window now; the two taps below add the others in the order of
  // tapping.
  await until(() => expect(tabsOf(frame)).toEqual(['dy/theme/preview']))
  await tap('流程')
  await tap('我的')
  const me = topOf(frame.children)!
  expect(tabsOf(frame)).toEqual(['dy/theme/preview', 'dy/theme/proposal/list', 'dy/index/me'])
  // The listener is attached after 我的 has opened for the first time, so the single call counted
  // below belongs to the return from 首页.
  const reloaded = vi.fn()
  me.on('refresh', reloaded)
  await tap('首页')
  await tap('我的')
  await until(() => expect(reloaded).toHaveBeenCalledOnce())
  // Classic tabs stay shown on top of each other and the selected one is the topmost, whereas the
  // revised frame shows one child at a time.
  expect(frame.children.every(tab => tab.state.shown)).toBe(true)
  expect(topOf(frame.children)).toBe(me)
})

test.each(['none', 'wireless'])('without an answer (%s) the classic frame shows its own two tabs', async network => {
  await openApp({ phone: '13800000001' })
  phoneStore.write('connection', network)
  expect(connection()).toBe(network)
  // With 'none' the stored network state alone has to lead to the frame's own tabs. With
  // 'wireless' the phone claims a connection, but the requests are rejected.
  if (network !== 'none') useTransport(() => Promise.reject(new Error('tunnel')))
  const frame = openFrame('/dy/main')
  await until(() => expect(tabsOf(frame)).toEqual(['dy/index/home']))
  expect(frame.children).toHaveLength(1)
  await see('无网络连接！')
  await tap('确认')
  await tap('我的')
  expect(tabsOf(frame)).toEqual(['dy/index/home', 'dy/index/me'])
  // Once is enough.
  await settled()
  // The second tab was opened without an answer as well, yet it must not bring the dismissed box
  // back.
  expect(shownBox()).toBeNull()
})

test('the tabs of the tenant take the place of those that stood in for a lost answer', async () => {
  const demo = await openApp({ phone: '13800000001' })
  // The original fetch is taken off the object, so it is called with demo as its this further
  // down.
  const { fetch } = demo
  let lost = true
  // The flag is read at each request, so setting lost to false lets the next request for the tab
  // list through without replacing fetch again.
  demo.fetch = async request =>
    lost && /appqueryByTenantId$/.test(request.url) ? Response.error() : fetch.call(demo, request)
  const release = holding(demo, 'study/validopen')
  const frame = openFrame('/dy/main')
  await see('无网络连接！')
  await tap('确认')
  await settled()
  // No tab has a window yet, because the start still waits for study/validopen, whose answer is
  // held until release is called.
  expect(frame.children).toHaveLength(0)
  // The list has to be within reach again before the held answer is let go, since the tenant's own
  // label 流程 is awaited next.
  lost = false
  release()
  await see('流程')
  await until(() => expect(topOf(frame.children)?.path).toBe('dy/theme/preview'))
  await settled()
  const selected = [...document.querySelectorAll('.tab-bar [aria-current]')].map(tab => tab.textContent)
  // The marked label and the topmost window are compared together, because either could be left
  // behind when the tabs are exchanged.
  expect([selected, topOf(frame.children)?.path]).toEqual([['首页'], 'dy/theme/preview'])
})

test('a tab that is opened after one late answer at the start is waited for', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const { fetch } = demo
  demo.fetch = async request => (/validopen$/.test(request.url) ? Response.error() : fetch.call(demo, request))
  openFrame('/dy/main')
  await see('无网络连接！')
  await tap('确认')
  await see('集团要闻')
  // A promise that never settles keeps the new tab waiting. It has to say that it loads, and must
  // not offer a retry on account of the request that failed at the start.
  demo.fetch = () => new Promise(() => {})
  await tap('党建')
  await see('加载中...')
  expect(find('重新加载')).toBeUndefined()
})

test('a tab that is tapped again while its files still load does not say once more that there is no network', async () => {
  const demo = await openApp({ phone: '13800000001' })
  demo.fetch = async () => Response.error()
  // The index serves as label and as order: 第0页 leads to index/home and 第1页 to the screen named
  // slow.
  const navbuttons = ['index/home', 'slow'].map((customPageAddress, order) => ({
    name: `第${order}页`,
    type: 2,
    customPageAddress,
    order,
  }))
  answering(demo, 'app/navigationBar/appqueryByTenantId', { data: { navbuttons } })
  let arrive = () => {}
  const arrived = new Promise<void>(resolve => {
    arrive = resolve
  })
  const { load, options } = screens['dy/index/me']
  // The borrowed loader runs once arrive is called. The text 我的下载 then proves that the slow tab
  // has come up, and both taps fall into the time before that.
  screens['dy/slow'] = { load: () => arrived.then(load), options }
  openFrame('/dy/main')
  await see('无网络连接！')
  await tap('确认')
  await tap('第1页')
  await tap('第1页')
  await settled()
  arrive()
  await see('我的下载')
  await settled()
  expect(shownBox()).toBeNull()
  // The table of screens is shared by the tests in this module, so the temporary entry is taken
  // out again.
  delete screens['dy/slow']
})

test('a refused start can be tried again', async () => {
  const demo = await openApp({ phone: '13800000003' })
  demo.fail('study/validopen', 'refuse')
  const frame = openFrame('/gaiban/main')
  await tap('确认')
  expect(frame.children).toHaveLength(0)
  demo.fail('study/validopen', null)
  await tap('重新加载')
  // The revised frame makes its five tabs at the start, while the classic one makes a tab when it
  // is first tapped.
  await until(() => expect(frame.children).toHaveLength(5))
  await gone('重新加载')
})

test('a start that is refused at one request after the other can be tried until it works', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const frame = openFrame('/dy/main')
  const requests = ['study/validopen', 'app/navigationBar/appqueryByTenantId']
  frame.reload()
  // The rounds refuse the first request, then the second, and then neither, as the empty string
  // matches no endpoint. Only the first round reloads the frame; the later ones use the retry
  // button, and a box is confirmed just in the rounds with a refusal.
  for (const endpoint of [...requests, '']) {
    for (const request of requests) demo.fail(request, request === endpoint ? 'refuse' : null)
    await (endpoint === requests[0] ? frame.reload() : tap('重新加载'))
    if (endpoint) await tap('确认')
  }
  await until(() => expect(frame.children).toHaveLength(1))
  await gone('重新加载')
})

test('a badly configured button leaves the others alone, and one tab is selected', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const page = { type: 2, customPageAddress: 'index/me' }
  // The list mixes an empty entry, a button without an address and two usable ones. 甲 and 乙 lead
  // to the same address, so a selection kept by path would mark both.
  const navbuttons = [
    null,
    { name: '坏', type: 2, customPageAddress: null, order: 9 },
    { name: '甲', ...page, order: 1 },
  ]
  answering(demo, 'app/navigationBar/appqueryByTenantId', {
    data: { navbuttons: [...navbuttons, { name: '乙', ...page }] },
  })
  const frame = openFrame('/dy/main')
  await tap('乙')
  await settled()
  const selected = [...document.querySelectorAll('.tab-bar [aria-current]')].map(tab => tab.textContent)
  expect([selected, tabsOf(frame)]).toEqual([['乙'], ['dy/index/me']])
})

test('exactly one revised tab shows, and a member without a branch is led to apply', async () => {
  const demo = await openApp({ phone: '13800000005' })
  const frame = openFrame('/gaiban/main')
  await until(() => expect(frame.children).toHaveLength(5))
  const shown = () => frame.children.filter(tab => tab.state.shown).map(tab => tab.path)
  expect(shown()).toEqual(['gaiban/index/index1'])
  await tap('掌上党校')
  expect(shown()).toEqual(['gaiban/index/studyHome'])
  await tap('党务')
  await see('您还没有加入支部，请选择申请加入')
  await tap('取消')
  expect(shown()).toEqual(['gaiban/index/studyHome'])
  await tap('党务')
  await tap('确认')
  await onScreen('gaiban/rebmList')
  await answered()
  pressBack()
  // When the question about the member is refused, the refusal is told first, and the invitation
  // to apply follows all the same.
  demo.fail('user/mine', 'refuse')
  await tap('党务')
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  await see('您还没有加入支部，请选择申请加入')
  await tap('取消')
  demo.fail('user/mine', null)
  // Whoever gives up a slow question stays where they are.
  const release = holding(demo, 'user/mine')
  await tap('党务')
  await see('加载中...')
  // Going back while the answer is held gives the question up. The late answer may then neither
  // change the tab nor open a box.
  pressBack()
  release()
  await settled()
  expect([shown(), shownBox()]).toEqual([['gaiban/index/studyHome'], null])
  // The branch takes them in while the app is open.
  demo.tenant.account('13800000005')!.pub = 0
  await tap('党务')
  await until(() => expect(shown()).toEqual(['gaiban/index/partWork']))
})

test('the back key closes what lies over the frame, and quits on the second press', async () => {
  await openApp({ phone: '13800000003' })
  const frame = openFrame('/gaiban/main')
  await until(() => expect(frame.children).toHaveLength(5))
  const over = createWindow('some/screen')
  over.show()
  pressBack()
  // The first press is used up by the window on top. The frame gets the second, which merely
  // warns, and the third one quits.
  expect([over.closed, frame.closed]).toEqual([true, false])
  pressBack()
  await see('再按一次退出应用')
  expect(frame.closed).toBe(false)
  pressBack()
  await until(() => expect(document.body.textContent).toContain('已退出'))
  // The phone's next press leaves the page; an app that is opened anew takes the key again.
  await until(() => expect(history.state).toBeNull())
  document.querySelector<HTMLElement>('.phone > button')!.click()
  await until(() => expect(history.state).not.toBeNull())
})

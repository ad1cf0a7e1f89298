/*
 * Tests the pages that a tenant puts together from components: layout, the targets of buttons and
 * links, headers, loading, failures and subscriptions. openPage writes a page into the demo data
 * and opens it in a window, so a test runs through the same request for the page's definition as
 * the app does. Several tests replace demo.fetch to hold back, change or lose answers, and pass
 * the remaining requests on. Most lookups go through element, which confines them to one window,
 * as windows opened earlier may still be in the document.
 */
import { expect, test } from 'vitest'
import { designedPages } from '../../demo/custom_pages/custom_pages'
import type { Demo } from '../../demo/server'
import { functionModules } from '../../demo/tenant/function_modules'
import { buttonWidth } from '../../src/custom_pages/page/button_group'
import { linkTarget } from '../../src/custom_pages/page/link_page'
import { type AppWindow, createWindow, topWindow } from '../../src/platform/windows/windows'
import {
  answered,
  askAs,
  find,
  gone,
  moduleOf,
  onScreen,
  openApp,
  pullDown,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'

/**
 * Taken from the demo's own pages, so that the components in these tests must keep to the same
 * shape.
 */
type Components = ReturnType<ReturnType<typeof designedPages>[string]['components']>

/** A page with these components, as a tenant would have designed it. */
function openPage(demo: Demo, components: Components, record = {}): AppWindow {
  // The page has the same id in each call, so a new one replaces the definition before it. The
  // record is spread after hometab, and a record with hometab undefined therefore removes the
  // default of 0; the components come last and can't be overridden.
  designedPages(demo.tenant).test = { name: '测试页', hometab: 0, ...record, components: () => components }
  const window = createWindow('/dy/theme/preview?pageid=test')
  window.show()
  return window
}

const element = (window: AppWindow) => document.querySelector(`[data-window="${window.serial}"]`)!
const headings = (window: AppWindow) => [...element(window).querySelectorAll('h2')].map(heading => heading.textContent)
/**
 * Neither the type nor the code of this module has a screen of its own, so a button with it opens
 * the general one. Tests override single fields to get another.
 */
const module = { _id: '7099', name: '模块', functionType: 4, frameworkType: 0, actCode: 'x' }

test('buttons and their gaps fill the lines', async () => {
  // Only the gaps between buttons count: three gaps of 8 leave 331 of the 355, which is 82.75 for
  // each of four, and the result is the whole number below. A width rounded up would push the last
  // button off the line.
  expect(buttonWidth(355, 4, 8)).toBe(82)
  const demo = await openApp({ phone: '13800000001' })
  const button = (nameval: string, more = {}) => ({
    attrObj: { nameval, btnMargin: 8, btnHeight: 120, btnRadius: 34, ...more },
  })
  const window = openPage(demo, [
    {
      ftype: 'btns',
      attrObj: { row: 3, theLeft: 10, theRight: 10 },
      childObj: [button('一'), button('二', { isbg: true }), button('三'), button('四')],
    },
  ])
  await see('四')
  const drawn = [...element(window).querySelectorAll('main button')].map(button => {
    const { width, marginRight, height, borderRadius } = getComputedStyle(button)
    return [button.textContent, width, marginRight, height, borderRadius]
  })
  // The second button, marked isbg, is not drawn as a button but still takes its place: the third
  // ends the line and has no margin, the fourth begins the next. Three widths of 113 and two gaps
  // of 8 make 355.
  expect(drawn).toEqual([
    ['一', '113px', '8px', '120px', '34px'],
    ['三', '113px', '0px', '120px', '34px'],
    ['四', '113px', '8px', '120px', '34px'],
  ])
  const [third, fourth] = [find('三')!, find('四')!].map(text => text.getBoundingClientRect().top)
  expect(fourth).toBeGreaterThan(third)
})

test('each code of a button opens its screen', async () => {
  const demo = await openApp({ phone: '13800000001' })
  // Exactly these five fields are handed on to the screen; the extra field in the second case has
  // to be missing from its parameters.
  const { _id, name, functionType, frameworkType, actCode } = module
  const sonData = { _id, name, functionType, frameworkType, actCode }
  const titled = (upfunids: string) => ({ upfun: '标题', upfunids })
  // Codes come as numbers and as strings, and both must work. A case without an address is a
  // button that opens nothing. Honours are recognised by functionType 8 or 9, or else by the
  // actCode alone.
  const cases: [settings: object, address?: string, params?: object][] = [
    [{ selFun: '0', upfunids: '6002' }, 'dy/theme/preview?pageid=6002', {}],
    [{ selFun: 1, upfunjson: { ...module, more: 'dropped' } }, 'dy/theme/multistage', { sonData }],
    ...[8, 9, '9'].map((functionType): [object, string, object] => [
      { selFun: 1, upfunjson: { ...module, functionType } },
      'dy/theme/honour/list',
      { sonData: { ...sonData, functionType } },
    ]),
    [
      { selFun: 1, upfunjson: { ...module, actCode: 'rongYuQiang' } },
      'dy/theme/honour/list',
      { sonData: { ...sonData, actCode: 'rongYuQiang' } },
    ],
    [{ selFun: 3, ...titled('8002') }, 'dy/theme/proposal/list', { pageTitle: '标题', pageId: '8002' }],
    [{ selFun: '4', ...titled('8002') }, 'dy/theme/workflowdata/workflowdata', { pageTitle: '标题', pageId: '8002' }],
    [{ selFun: 5, ...titled('9001') }, 'dy/theme/search/searchlist', { pageTitle: '标题', pageId: '9001' }],
    [{ selFun: 6, ...titled('9001') }],
  ]
  const childObj = cases.map(([settings], at) => ({ attrObj: { nameval: `按钮${at}`, ...settings } }))
  const page = openPage(demo, [{ ftype: 'btns9', attrObj: { row: 4 }, childObj }])
  for (const [at, [, address, params]] of cases.entries()) {
    await tap(`按钮${at}`)
    const opened = topWindow()!
    // If nothing opened, the page itself is still on top, with its own address and no parameters.
    expect([opened.address, opened.params]).toEqual(address ? [address, params] : [page.address, {}])
    // Closing in the other case would take away the page with the buttons that are still to be
    // tapped.
    if (address) opened.close()
  }
})

test('a link opens an outside page in a frame or a screen of the app, and nothing else', async () => {
  // The name of the page is appended with & to an address that has a query and with ? to one that
  // has none. It is encoded, so the & within the name becomes %26 and does not begin another
  // parameter.
  expect(linkTarget('https://a.b/c?d=1', ' 甲&乙')).toEqual({
    load: 'https://a.b/c?d=1&pagename=%20%E7%94%B2%26%E4%B9%99',
  })
  expect(linkTarget('https://a.b/c', '甲')).toEqual({ load: 'https://a.b/c?pagename=%E7%94%B2' })
  // An address given as uu is framed as it stands, without the name, and ends where a second ?uu=
  // begins.
  expect(linkTarget('x?uu=https://a.b/?q=1?uu=y', '甲')).toEqual({ frame: 'https://a.b/?q=1' })
  await openApp({ phone: '13800000001' })
  const open = (pageHref: string) => {
    const window = createWindow('/dy/theme/openurl', { params: { pageHref, pagename: '链接' } })
    window.show()
    return window
  }
  const inside = open('../manage/partyMember/list.html')
  // The address is resolved against dy/theme, where the link screen lies, and loses its ending.
  // The same window turns into the screen; no second one is opened.
  await until(() => expect(inside.path).toBe('dy/manage/partyMember/list'))
  for (const address of ['http://localhost:1/', 'x?uu=http://localhost:1/']) {
    const window = open(address)
    await until(() => expect(element(window).querySelector('iframe')).not.toBeNull())
    // The address is outside the app both as given directly and as wrapped in uu, so both forms
    // must end in a restricted frame.
    const frame = element(window).querySelector('iframe')!
    expect(frame.src).toMatch(/^http:\/\/localhost:1\//)
    // Here the server's files share the app's address, and the page could lead its frame to one.
    expect(
      ['allow-top-navigation', 'allow-same-origin', 'allow-modals'].filter(right => frame.sandbox.contains(right)),
    ).toEqual([])
  }
  // Only web addresses may be loaded: script and data addresses and an empty one show the message
  // and leave no frame, also when wrapped in uu.
  for (const address of ['javascript:alert(1)', 'x?uu=javascript:alert(1)', 'data:text/html,x', '']) {
    const window = open(address)
    await see('这个链接的地址不正确，请联系管理员')
    expect(element(window).querySelector('iframe')).toBeNull()
    // Closed before the next round, which would otherwise find this message instead of its own.
    window.close()
  }
})

test('the header follows the page, and its counters the server', async () => {
  const demo = await openApp({ phone: '13800000001' })
  // Opens the page with the given hometab and returns what its header offers, in the order of the
  // document. A button with an icon is named by its label, the title by its text; without a header
  // the list is empty.
  const controls = async (hometab?: number | string, address = '') => {
    const window = openPage(demo, [{ ftype: 'news', attrObj: { nameval: '内容' } }], { hometab })
    // The extra parameter can only be given in an address, so the window loads the page a second
    // time.
    if (address) window.load(`preview?pageid=test${address}`)
    await see('内容')
    const header = element(window).querySelector('header.title-bar')
    const found = [...(header?.querySelectorAll('h1, button') ?? [])].map(
      control => control.getAttribute('aria-label') ?? control.textContent,
    )
    window.close()
    return found
  }
  // hometab counts the same as a number or a string. 0 gives back and title, noback takes the back
  // button away, 2 and 3 add the button to the account, and 4 or no value leaves the header
  // without any of these.
  expect(await controls(0)).toEqual(['返回', '测试页'])
  expect(await controls('0', '&noback=x')).toEqual(['测试页'])
  expect(await controls(2)).toEqual(['返回', '测试页', '我的'])
  expect(await controls(3)).toEqual(['返回', '测试页', '我的'])
  expect(await controls(4)).toEqual([])
  expect(await controls()).toEqual([])

  // The replaced fetch looks into this object at each request, so changing its values later
  // changes the next answers.
  const answers = { 'app/score/getTotalScore': 23456, 'systemMessage/queryUnreadMessageNum': 100 }
  const fetch = demo.fetch.bind(demo)
  // Bound to the server because it is called below as a plain function, which would lose its this.
  demo.fetch = request => {
    const name = new URL(request.url).pathname.slice('/r/'.length) as keyof typeof answers
    return name in answers ? Promise.resolve(Response.json({ success: true, data: answers[name] })) : fetch(request)
  }
  const home = openPage(demo, [], { hometab: '1' })
  const size = async (text: string) => Number.parseFloat(getComputedStyle(await see(text)).fontSize)
  // A total of five digits already has the size that is expected of three digits after the
  // refresh.
  expect(await size('23456')).toBeCloseTo(15)
  await see('99+')
  // An unread count of 100 was shown as 99+, while 99 is still shown as itself. These are the two
  // sides of that limit.
  Object.assign(answers, { 'app/score/getTotalScore': 340, 'systemMessage/queryUnreadMessageNum': 99 })
  home.refresh()
  // A total of three digits leaves the size as it was.
  expect(await size('340')).toBeCloseTo(15)
  await see('99')

  // Other screens find these two by the names of their files.
  for (const [label, id] of Object.entries({ 搜索: 'search.html', 扫一扫: 'barcode_scan2.html' })) {
    await tap(label)
    await until(() => expect(topWindow()!.id).toBe(id))
    topWindow()!.close()
  }
})

test('twenty components stand at once and fill in their own places, whenever their answers come', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const kinds = ['news', 'activity', 'notices', 'imgText', 'studys']
  // Twenty components in five kinds, so there are four of each: number 7 is of kind 7 % 5 = 2, a
  // notice strip.
  const components = Array.from({ length: 20 }, (_, at) => ({
    ftype: kinds[at % kinds.length],
    attrObj: { nameval: `第${at}块`, itemNums: 1, itemList: 1, upfunids: '7003' },
  }))
  const titles = { 'reuseSimilarNews/query': '文章', 'app/manage/newactivity/findActivitys': '活动' }
  const fetch = demo.fetch.bind(demo)
  const asked: string[] = []
  const answers: (() => void)[] = []
  // Holds back the answers to the components until the test lets them go. The definition of the
  // page passes at once, as without it there would be no component to ask anything.
  demo.fetch = async request => {
    const name = new URL(request.url).pathname.slice('/r/'.length)
    if (name === 'app/customPage/queryById') return fetch(request)
    // push returns the new length, so one less is the number of this request. It goes into the
    // texts of the answer and shows later whose answer a component has drawn.
    const at = asked.push(name) - 1
    const title = titles[name as keyof typeof titles] ?? '其他'
    // One record serves all five kinds: the components read title, name or the title within
    // newNotice.
    const record = { _id: `${at}`, title: `${title}${at}`, name: `课程${at}`, newNotice: { title: `通知${at}` } }
    // One row more than was asked for.
    await new Promise<void>(resolve => answers.push(resolve))
    return Response.json({ data: [record, { ...record, _id: 'more' }], page: 1, pages: 1 })
  }
  const window = openPage(demo, components)
  await until(() => expect(asked).toHaveLength(20))
  // The headings are there while not one component has been answered yet.
  expect(headings(window)).toEqual(components.map(({ attrObj }) => attrObj.nameval))
  // Released from last to first, so that a component that took whichever answer came first would
  // show the wrong number.
  for (const answer of answers.reverse()) answer()
  await see('文章0')
  const rows = () => [...element(window).querySelectorAll('section')].map(section => section.textContent)
  const expected = ['文章', '活动', '通知', '文章', '课程']
  await until(() => {
    // Splitting at the expected text gives two pieces only if it occurs exactly once. The second
    // row repeats the same text, so a component that drew it too would give three.
    for (const [at, text] of rows().entries()) expect(text?.split(`${expected[at % 5]}${at}`)).toHaveLength(2)
  })
})

test('a component that fails keeps its heading, the others are not touched, and so is a page that fails', async () => {
  const demo = await openApp({ phone: '13800000001' })
  demo.fail('app/manage/newactivity/findActivitys', 'break')
  const { _id: upfunids } = module
  // The first component is made to fail, the next two are to stay as they are, and the last has a
  // type that does not exist.
  const window = openPage(demo, [
    { ftype: 'activity', attrObj: { itemNums: 2, upfunids, upfunjson: module } },
    { ftype: 'news', attrObj: { upfunids, upfunjson: module } },
    { ftype: 'horseRaceLamp', attrObj: { itemNums: 1 } },
    { ftype: 'unknown', attrObj: {} },
  ])
  await see('网络请求失败！')
  await tap('确认')
  // Neither component has a nameval, so the headings are the names of their kinds. The ticker and
  // the unknown component have none.
  expect(headings(window)).toEqual(['活动', '新闻'])
  await see(/^三号泊位/)
  // The link to the rest is disabled for the failed component only, though both point to the same
  // module.
  const [more, works] = [...element(window).querySelectorAll<HTMLButtonElement>('main section header button')]
  expect([more.disabled, works.disabled]).toEqual([true, false])
  // Now the definition of the page itself is refused. No component is left after the reload, but
  // the back button must stay, or there would be no way out in the header.
  demo.fail('app/customPage/queryById', 'refuse')
  window.reload()
  await tap('确认')
  expect(element(window).querySelector('h2')).toBeNull()
  expect(element(window).querySelector('[aria-label=返回]')).not.toBeNull()
  demo.fail('app/customPage/queryById', null)
  await tap('重新加载')
  await see('测试页')
})

test('components without a heading and subscriptions can be asked for again', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const account = { ...module, _id: '1', name: '港口之声' }
  // Each case names the request to break and a selector for what appears once it succeeds. The
  // subscriptions take their accounts from the children of the module.
  const cases = [
    { endpoint: 'reuseSimilarNews/query', ftype: 'swipers', attrObj: { upfunids: '700200' }, shown: '.van-swipe' },
    { endpoint: 'news/marquee/queryAll', ftype: 'horseRaceLamp', attrObj: { itemNums: 1 }, shown: '.van-swipe' },
    {
      endpoint: 'subscribe/query',
      ftype: 'subscribe',
      attrObj: { upfunjson: { ...module, children: [account] } },
      shown: 'img + span',
    },
  ]
  for (const { endpoint, ftype, attrObj, shown } of cases) {
    demo.fail(endpoint, 'break')
    const window = openPage(demo, [{ ftype, attrObj }])
    await tap('确认')
    // Lifted before the retry, which sends the request again at once.
    demo.fail(endpoint, null)
    await tap('没有加载成功，点这里重试')
    await until(() => expect(element(window).querySelector(shown)).not.toBeNull())
    window.close()
  }
})

test('a carousel asks for five articles whatever the settings say, a list without a number for none', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const asked = watchRequests(demo)
  openPage(demo, [
    { ftype: 'swipers', attrObj: { itemNums: 2, upfunids: '700300' } },
    { ftype: 'news', attrObj: { upfunids: '7003' } },
    { ftype: 'threeSessions', attrObj: { itemNums: 3, upfunids: '7013' } },
  ])
  await see('会议')
  // The three are the definition of the page and one request for each of two components. The list
  // of news has no itemNums and sends none.
  await until(() => expect(asked).toHaveLength(3))
  // The first request, that of the page, is left out. The carousel asks for 5 although its
  // itemNums says 2, while the conferences ask for the 3 they were given.
  expect(asked.slice(1)).toEqual([
    ['reuseSimilarNews/query', { page: '1', size: '5', categoryId: '700300' }],
    ['app/newconference/queryme', { page: '1', size: '3', meetType: '7013' }],
  ])
})

test('subscriptions are the same on the page, in the list and on the account', async () => {
  const demo = await openApp({ phone: '13800000001', enter: true })
  // Finds the account wherever it is drawn, in any window, and reads the second button next to its
  // name. The page comes first in the document and the list after it, so the order of the result
  // is the order of the places.
  const toggles = (name: string) => {
    const all = [...document.querySelectorAll('img + span')].filter(label => label.textContent === name)
    return all.map(label => label.closest('div')!.querySelector('button + button')?.textContent)
  }
  // The one subscribed to stands first; the others keep their order.
  await see('订阅号')
  // Kept as an element, not looked up again: the last part of the test clicks in it once the other
  // windows are closed.
  const strip = (await see('清风江岸')).closest('.flex.h-full')!
  expect([...strip.querySelectorAll('img + span')].slice(0, 3).map(label => label.textContent)).toEqual([
    '清风江岸',
    '港口一线',
    '理论学习',
  ])
  const more = [...document.querySelectorAll('section')].find(section => section.textContent?.startsWith('订阅号'))
  more!.querySelector<HTMLElement>('header button')!.click()
  await onScreen('dy/theme/subscribe/branchlist')
  // Cut to eighteen letters.
  await see('江岸集团党员教育培训中心官方订阅号')
  await tap('港口一线')
  await onScreen('dy/theme/subscribe/index')
  await tap('订阅')
  await see('订阅成功！')
  await see('已订阅')
  // The subscription was made on the account's own screen, and both places behind it have to
  // follow without a reload.
  await until(() => expect(toggles('港口一线')).toEqual(['已订阅', '已订阅']))
  topWindow()!.close()
  await gone('全部文章')
  demo.fail('subscribe/sub', 'refuse')
  // The button of the first row in the list, which here is the same account that was just
  // subscribed to.
  const first = () => document.querySelectorAll<HTMLElement>('.van-list button + button')[0]
  first().click()
  await tap('确认')
  // A refused change must not leave the button in the state that was hoped for.
  expect(first().textContent).toBe('已订阅')
  demo.fail('subscribe/sub', null)
  first().click()
  await see('已取消订阅！')
  await until(() => expect(toggles('港口一线')).toEqual(['订阅', '订阅']))

  // What the server has taken shows, though its answer was lost.
  const usual = demo.fetch
  // The server handles the request first and only then is its answer replaced by a network error,
  // so the subscription has changed while the phone is told of a failure.
  demo.fetch = async request => {
    const answer = await usual.call(demo, request)
    return request.url.endsWith('/subscribe/sub') ? Response.error() : answer
  }
  first().click()
  await tap('确认')
  await until(() => expect(toggles('港口一线')).toEqual(['已订阅', '已订阅']))
  demo.fetch = usual
  first().click()
  await until(() => expect(toggles('港口一线')).toEqual(['订阅', '订阅']))

  // What another phone has changed meanwhile counts from the next reload on.
  const { _id: categoryId } = functionModules(demo.tenant).find(({ name }) => name === '港口一线')!
  // Sent past the app, so its screens learn nothing of the change until they ask again.
  await askAs(demo, '13800000001', 'subscribe/sub', { categoryId })
  pullDown(element(topWindow()!).querySelector('.van-pull-refresh__track')!)
  // Only the last place is checked, the list that was pulled down.
  await until(() => expect(toggles('港口一线').at(-1)).toBe('已订阅'))

  // Nothing else on the page changes with a subscription.
  topWindow()!.close()
  await gone('全部')
  // Requests still under way are waited for first, so that they are not counted as caused by the
  // click below.
  await answered()
  const asked = watchRequests(demo)
  strip.querySelector<HTMLElement>('button + button')!.click()
  await see('已取消订阅！')
  await answered()
  expect(asked.map(([endpoint]) => endpoint)).not.toContain('reuseSimilarNews/query')
})

test('a notice strip needs no module; the link to the rest can be left out', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const upfunjson = moduleOf(demo, 'tongZhiGongGao')
  // An id alone is enough to fill the strip but gives no link to the rest. The link needs the
  // module, and ismore set to false still hides it.
  const strips: [settings: object, more: boolean][] = [
    [{ upfunids: upfunjson._id }, false],
    [{ upfunjson }, true],
    [{ upfunjson, ismore: false }, false],
  ]
  for (const [settings, more] of strips) {
    const window = openPage(demo, [{ ftype: 'notices', attrObj: { itemNums: 3, ...settings } }])
    await see(/^关于/)
    expect(!!find('更多')).toBe(more)
    // Closed in each round, or the link of the second strip would be found when the third is
    // checked for having none.
    window.close()
  }
})

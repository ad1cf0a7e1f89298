/*
 * Tests the screen that shows one module with its tabs and chips: on its own, as a tab, inside
 * another screen and in a custom page. The tests change the demo server's records or make an
 * endpoint fail, then tap through the screen and compare the texts, the buttons and the requests
 * that follow. Changes to the server have to come before the step that loads them, and texts are
 * waited for, since lists arrive later than the tap.
 */
import { expect, test, vi } from 'vitest'
import { meetings } from '../../demo/meets/meetings'
import type { Demo } from '../../demo/server'
import { functionModules } from '../../demo/tenant/function_modules'
import { moduleParams } from '../../src/core/kit/modules/module_tiles'
import { pendingToast } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import { enter, find, gone, moduleOf, onScreen, openApp, openScreen, see, tap, until, watchRequests } from '../phone'

const officer = '13800000001'
const member = '13800000002'

const openModule = (demo: Demo, code: string) => openScreen('dy/theme/multistage', moduleParams(moduleOf(demo, code)))

/**
 * The labels are tried in a fixed order, so the result is the same wherever the buttons stand:
 * both on display always give 补录 before 发布.
 */
const publishing = () => ['补录', '发布'].filter(label => find(label))

// Five states per user, in the order of the visit: the page as it opens, the three chips, and the
// second tab. The member keeps just the button at 心得交流, which needs no right.
test.for([
  [officer, [[], ['发布'], ['补录', '发布'], ['发布'], []]],
  [member, [[], [], [], ['发布'], []]],
] as const)('the buttons to publish follow the page on display and the right: %s', async ([phone, expected]) => {
  const demo = await openApp({ phone })
  const module = moduleOf(demo, 'zhuanTiHuoDong')
  const folder = functionModules(demo.tenant).find(({ parentId }) => parentId === module._id)!
  // Adds a copy of the 党课 module below the first folder, under an id of its own, so that a chip
  // for meetings stands there too. It has to be in place before the module is opened and its
  // categories are asked for.
  functionModules(demo.tenant).push({ ...moduleOf(demo, 'threeLessonsDangKe'), _id: '99', parentId: folder._id })
  openModule(demo, 'zhuanTiHuoDong')
  await see('主题教育读书班顺利结业')
  const seen = [publishing()]
  for (const chip of ['专题活动', '党课', '心得交流']) {
    // The module's own name stands in the title too.
    await tap(chip)
    // The chip counts as chosen once it is marked as pressed; reading the buttons earlier could
    // still give those of the chip before.
    await until(() => expect(find(chip)?.closest('[aria-pressed]')?.ariaPressed).toBe('true'))
    seen.push(publishing())
  }
  document.querySelectorAll<HTMLElement>('[role=tab]:not([inert] *)')[1].click()
  // The state before this one was the single button 发布 at the chip 党课 or 心得交流, so the test waits
  // for it to go before it reads the buttons for the last time.
  await until(() => expect(publishing()).toEqual([]))
  expect([...seen, publishing()]).toEqual(expected)
})

test('what a form has saved stands in the list, and each button keeps its own sort of meeting', async () => {
  const demo = await openApp({ phone: officer })
  const browser = openModule(demo, 'threeLessons')
  const category = moduleOf(demo, 'threeLessonsDangYuanDaHui')
  for (const [button, screen, modelType] of [
    ['补录', 'addoldmeets/launch', 2],
    ['发布', 'launch', 1],
  ] as const) {
    await tap(button)
    await onScreen(`dy/theme/meets/${screen}`)
    expect(topWindow()!.params).toEqual({
      type: 0,
      classifystate: category._id,
      classifystateText: '党员大会',
      modelType,
      actCode: 'threeLessonsDangYuanDaHui',
    })
    // The first form is closed so that the next button can be reached. The second one stays open,
    // because it plays the form that saves below.
    if (modelType === 2) topWindow()!.close()
  }
  const held = meetings(demo.tenant).find(({ meetType }) => String(meetType) === category._id)!
  // Stands in for saving: the copy goes straight into the server's records under a new id, without
  // filling in the form.
  meetings(demo.tenant).push({ ...held, _id: 'new', title: '新的党员大会' })
  const form = topWindow()!
  expect(form.opener).toBe(browser)
  // The form tells the window it was opened from to refresh while it is still open itself, and
  // closes afterwards. Without this call the list would have no reason given here to load the new
  // meeting.
  form.opener!.run('refresh')
  form.close()
  await see('新的党员大会')
})

test('each chip pages by itself, and shows at once what it loaded before', async () => {
  const demo = await openApp({ phone: officer })
  const asked = watchRequests(demo)
  openModule(demo, 'zhuanTiHuoDong')
  await see('主题教育读书班顺利结业')
  await tap('专题活动')
  await see('沿江志愿清洁日')
  // Requests for a second page, whichever list they came from. This way a hidden chip that pages
  // along would show up too.
  const pulled = () => asked.filter(([, { page }]) => page === '2').map(([endpoint, fields]) => [endpoint, fields])
  const list = document.querySelector(
    `[data-window="${topWindow()!.serial}"] [role=tabpanel] .overflow-y-auto:not(.flex)`,
  )
  // Far more than the list is high; the browser limits it to the end of the list, which makes it
  // ask for the next page.
  list!.scrollTop = 1e6
  const category = moduleOf(demo, 'zhuTiHuoDong')
  // Exactly one request for page 2, with the id of the chip on display. The lists of the other
  // chips stay at page 1.
  await until(() =>
    expect(pulled()).toEqual([
      ['app/manage/newactivity/findActivitys', expect.objectContaining({ categoryId: category._id, page: '2' })],
    ]),
  )
  // From here on the articles cannot be loaded afresh, so what appears after the tap must come
  // from what the chip had loaded at the start.
  demo.fail('reuseSimilarNews/query', 'silent')
  await tap('专题学习')
  await see('主题教育读书班顺利结业')
  await gone('沿江志愿清洁日')
})

// Opening a module takes two requests, one for the modules of the user and one for the categories
// below; the failure of either must lead to the same message and the same way out.
test.for(['user/myfunction', 'reuseFunctionCategory/findCategoryAllByParentId'])(
  'a module that did not load can be asked for again: %s',
  async endpoint => {
    const demo = await openApp({ phone: officer })
    demo.fail(endpoint, 'break')
    openModule(demo, 'zhuanTiHuoDong')
    await tap('确认')
    await see('没有加载成功')
    demo.fail(endpoint, null)
    await tap('重新加载')
    await see('主题教育读书班顺利结业')
  },
)

test('the module comes as a parameter or in the address; as a tab it has no back button', async () => {
  const demo = await openApp({ phone: officer })
  // The address carries the module as JSON, encoded so that its quotes and braces survive in the
  // query.
  const query = `sonData=${encodeURIComponent(JSON.stringify(moduleParams(moduleOf(demo, 'shuJiXinXiang')).sonData))}`
  openScreen(`dy/theme/multistage?${query}&noback=false`)
  await see('书记信箱')
  // With noback=false in the address the back button is absent; the second address lacks it and
  // shows the button.
  expect(find('返回')).toBeUndefined()
  // The address names one module and the parameter another; the title that follows shows that the
  // parameter wins.
  openScreen(`dy/theme/multistage?${query}`, moduleParams(moduleOf(demo, 'huDongJiaoLiu')))
  await see('互动交流')
  await see('返回')
})

test('tasks are narrowed by what the filter holds when the search starts', async () => {
  const demo = await openApp({ phone: officer })
  // The spy lets requests through and records them, since the test needs the full address and not
  // just the fields.
  const asked = vi.spyOn(demo, 'fetch')
  // Reads the latest request of all, so the list must be the last thing asked for when this is
  // called.
  const sent = () => Object.fromEntries(new URL(asked.mock.lastCall![0].url).searchParams)
  openModule(demo, 'renWuZhongXin')
  await see('查看结果')
  await tap('筛选')
  await tap('结束时间')
  // An end cannot be chosen before a start: the tap brings a hint instead of the date picker.
  await until(() => expect(pendingToast()).toBe('请选择开始时间'))
  await tap('开始时间')
  await tap('确认')
  // The picker must be gone before the test goes on, as it covers the filter.
  await gone('确认')
  await enter('请输入', '机关')
  await tap('未完成')
  await tap('重置')
  // Choosing, typing and resetting ask for nothing: the one request is still that of the opening.
  expect(asked.mock.calls.filter(([{ url }]) => url.includes('getMissionList'))).toHaveLength(1)
  await tap('未完成')
  await tap('确定')
  await gone('按时完成')
  const none = { startDate: '', endDate: '', 'regex:publishBumenName': '', 'regex:title': '' }
  // After the reset just the state chosen since is sent, as 20; the date and 机关 entered earlier
  // are empty again.
  expect(sent()).toMatchObject({ ...none, executeState: '20', page: '1' })
  await enter('输入名称进行搜索', '花名册')
  await tap('搜索')
  await gone(/整理组织生活会材料/)
  // The search by name is added to the filter and does not replace it.
  expect(sent()).toMatchObject({ 'regex:title': '花名册', executeState: '20' })
})

test('a module in the page of another screen', async () => {
  const demo = await openApp({ phone: officer })
  openScreen('dy/theme/module?actCode=xueXiJiaoYu')
  await see('党章公开课')
  const module = moduleOf(demo, 'xueXiJiaoYu')
  const frame = document.getElementById(module._id)!
  // The height is set once the content has been laid out and follows it, so the two are compared
  // until they agree.
  await until(() => expect(Number(frame.getAttribute('height'))).toBe(frame.offsetHeight))
  expect(frame.offsetHeight).toBeGreaterThan(500)

  // The tab on display loads its list again; an expired session changes nothing on the page.
  const asked = watchRequests(demo)
  demo.fail('app/newresourcebase/appSort', 'expired')
  await tap('学习课堂')
  // A tap on the tab already on display makes one request and no more, and the categories are not
  // asked for again.
  await until(() => expect(asked.map(([endpoint]) => endpoint)).toEqual(['app/newresourcebase/appSort']))
  await gone('加载中…')
  await see('党章公开课')
  // An expired session would elsewhere be a reason to leave; here the list and the screen both
  // stay.
  await onScreen('dy/theme/module')
})

test('a module in a custom page: its top row stands first, and a tap on a tab loads its list again', async () => {
  const demo = await openApp({ phone: officer })
  const page = openScreen('dy/theme/preview?pageid=6003')
  await see('敬老院探访')
  const above = (first: HTMLElement, second: HTMLElement) =>
    expect(first.getBoundingClientRect().top).toBeLessThan(second.getBoundingClientRect().top)
  above(await see('书记信箱'), await see('关于党费收缴时间安排的通知'))
  const asked = watchRequests(demo)
  // Taken from this page's window alone, so tabs of other open windows cannot be hit. The clicks
  // below go straight to these elements, one after the other without a pause.
  const tabs = document.querySelectorAll<HTMLElement>(`[data-window="${page.serial}"] [role=tab]`)
  const tapTab = (name: string) => [...tabs].find(({ textContent }) => textContent === name)!.click()
  await tap('公益活动')
  await see('沿江志愿清洁日')
  tapTab('会议与活动')
  tapTab('组织生活')
  tapTab('支部风采')
  const { _id } = moduleOf(demo, 'gongYiHuoDong')
  const list = ['app/manage/newactivity/findActivitys', expect.objectContaining({ categoryId: _id, page: '1' })]
  // The log begins before the tap on the chip. In all there are two requests, both for page 1 of
  // that chip's category, although three tabs are clicked after it.
  await until(() => expect(asked).toEqual([list, list]))
})

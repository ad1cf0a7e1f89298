/*
 * Checks how windows are addressed, opened, found, told of their progress and closed, in a running
 * app. Most tests start it with `openApp`, take the window on top as the opener, act through
 * `createVek`, and read the outcome from the window, the page or a list that callbacks fill.
 * Screens that have to load in an odd way are put into the shared `screens` table under a key of
 * the test's own and deleted at the end, so that they do not reach later tests.
 */
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { createVek } from '../../src/core/client/vek'
import { runtime } from '../../src/platform/runtime'
import { screenPackage } from '../../src/platform/screen_package'
import { pressBack } from '../../src/platform/windows/back_key'
import { showConfirm } from '../../src/platform/windows/dialogs'
import { createWindow, findWindow, resolveAddress, topWindow } from '../../src/platform/windows/windows'
import { screens } from '../../src/screens'
import { find, openApp, see, tap, until } from '../phone'

// A bare name stays in the folder of `from`, `../` climbs one folder and a leading slash starts at
// the root. `.html` falls away from an inner address, while the query is kept as written, even
// with `/../` in it. An address with a scheme comes back whole, its `.html` included.
test('addresses resolve against the folder of the screen that names them', () => {
  const cases: [string, string, string][] = [
    ['login_new', 'dy/index', 'dy/login_new'],
    ['../mine/userSelf.html', 'gaiban/index/me', 'gaiban/mine/userSelf'],
    ['./detail.html?id=a/../b&x=?', 'dy/theme/meets/list', 'dy/theme/meets/detail?id=a/../b&x=?'],
    ['/gaiban/main', 'dy/login_new', 'gaiban/main'],
    ['https://example.org/a.html', 'dy/index', 'https://example.org/a.html'],
  ]
  for (const [address, from, expected] of cases) expect(resolveAddress(address, from)).toBe(expected)
})

test('a window that is left closes after its opener has been told, and reopens anew', async () => {
  await openApp()
  const vek = createVek(topWindow()!)
  const told: string[] = []
  const params = { list: [1] }
  const opened = vek.open('no/such/screen', 'detail.html', params, {
    show: () => told.push('show'),
    // The lookup runs inside the callback, so it shows whether the window can still be found at
    // that moment. The same lookup after `pressBack` has to fail.
    hide: () => told.push(findWindow('detail.html') === opened ? 'hide, still there' : 'hide, too late'),
  })
  // The array changes after opening, yet the window still reads [1]: parameters are taken over as
  // a copy.
  params.list.push(2)
  expect(createVek(opened).param('list')).toEqual([1])
  expect(createVek(opened).param('other')).toBeUndefined()
  pressBack()
  expect(told).toEqual(['show', 'hide, still there'])
  expect(findWindow('detail.html')).toBeUndefined()
  expect(vek.open('no/such/screen', 'detail.html')).not.toBe(opened)
})

test('a window is found by its own id, by its address as written, or by the file of a full path', async () => {
  await openApp()
  const vek = createVek(topWindow()!)
  // Without an id of its own a window goes by the address as written, dots and query included.
  // After a leading slash the last part of the path counts instead, with `.html` added:
  // `/gaiban/mine/no?a=/b` gives `no.html`, so the slash in the query must not be taken for a
  // folder.
  expect(vek.open('../mine/no.html?a=/b').id).toBe('../mine/no.html?a=/b')
  expect(vek.open('no.html', { a: 1 }).id).toBe('no.html')
  expect(vek.open('/gaiban/mine/no?a=/b', { a: 1 }).id).toBe('no.html')
  expect(vek.open('/gaiban/mine/no', 'own', { a: 1 }).id).toBe('own')
})

test('the opener hears how far a page has come', async () => {
  await openApp()
  const told: string[] = []
  const events = ['loading', 'rendering', 'rendered', 'loaded'] as const
  // True once a window that is not inert has a heading with something in it.
  const drawn = () => !!document.querySelector('[data-window]:not([inert]) h1:not(:empty)')
  const callbacks = Object.fromEntries(events.map(name => [name, () => told.push(`${name} ${drawn()}`)]))
  createVek(topWindow()!).open('/dy/mine/aboutUs', {}, callbacks)
  // Each entry joins the event with what was drawn when it came, so one comparison covers both the
  // order and the moment.
  await until(() => expect(told).toEqual(['loading false', 'rendering false', 'rendered true', 'loaded true']))
})

test('a screen whose files never come says that it loads, and can be left', async () => {
  await openApp()
  // The promise does not settle, which keeps the screen in its loading state until the member
  // leaves.
  screens['dy/endless'] = { load: () => new Promise(() => {}) }
  const opened = createVek(topWindow()!).open('endless')
  await see('加载中...')
  await tap('返回')
  expect(opened.closed).toBe(true)
  delete screens['dy/endless']
})

test('a screen that does not load is tried again, and then the app starts anew if the host has another build', async () => {
  await openApp()
  const restart = vi.spyOn(runtime, 'restart').mockImplementation(() => {})
  // `reportError` would raise an error event on the page for the failures that this test brings
  // about.
  vi.spyOn(globalThis, 'reportError').mockImplementation(() => {})
  const load = vi.fn(() => Promise.reject(new Error('404')))
  screens['dy/renamed'] = { load }
  createVek(topWindow()!).open('renamed')
  await see('页面没能打开，请检查网络后重试')
  expect(restart).not.toHaveBeenCalled()
  // The host is unreachable on the first retry, which must not restart the app, and says on the
  // second that it has another build. With the opening itself that makes three loads.
  const host = vi.spyOn(screenPackage, 'outdated').mockRejectedValueOnce(new Error('offline')).mockResolvedValue(true)
  await tap('重新加载')
  await until(() => expect(host).toHaveBeenCalledOnce())
  await see('页面没能打开，请检查网络后重试')
  expect(restart).not.toHaveBeenCalled()
  await tap('重新加载')
  await until(() => expect(restart).toHaveBeenCalledOnce())
  expect(load).toHaveBeenCalledTimes(3)
  delete screens['dy/renamed']
})

test('a screen whose files did not come the first time opens with the next try', async () => {
  await openApp()
  vi.spyOn(globalThis, 'reportError').mockImplementation(() => {})
  const arrive = vi
    .fn()
    .mockRejectedValueOnce(new Error('unreachable'))
    .mockResolvedValue({ default: () => h('p', '到了') })
  screens['dy/late'] = { load: arrive }
  createVek(topWindow()!).open('late')
  await tap('重新加载')
  await see('到了')
  delete screens['dy/late']
})

test('a window that its maker keeps survives hiding, and is found again by its id', async () => {
  await openApp()
  const vek = createVek(topWindow()!)
  const tab = vek.createWindow('some/tab?noback=true')
  tab.show()
  tab.hide()
  // Asking again for the same address hands back the kept window and makes no second one.
  expect(vek.createWindow('some/tab?noback=true')).toBe(tab)
  expect(tab.closed).toBe(false)
})

test('events arrive later and as copies, only at the window they were sent to', async () => {
  await openApp()
  const opener = topWindow()!
  const child = createWindow('x', { id: 'detail.html', opener })
  // Both children share id and opener, so the event can't be told apart by those: it has to reach
  // the very window it was fired at.
  const other = createWindow('y', { id: 'detail.html', opener })
  const heard: unknown[] = []
  opener.on('toBumen', detail => heard.push(detail))
  other.on('toBumen', () => heard.push('wrong window'))
  const detail = { sectionname: '支部' }
  child.opener?.fire('toBumen', detail)
  // Changing the object right after firing shows that it was copied then, and the empty list below
  // that no handler ran at once.
  detail.sectionname = 'changed'
  expect(heard).toEqual([])
  await until(() => expect(heard).toEqual([{ sectionname: '支部' }]))
})

test('a failing handler keeps neither the others nor the closing from running', async () => {
  await openApp()
  const errors = vi.spyOn(globalThis, 'reportError').mockImplementation(() => {})
  // Parsing a lone brace throws inside the callback. The window must close all the same, and the
  // error be reported once.
  const opened = createVek(topWindow()!).open('x', 'x', {}, { hide: () => JSON.parse('{') })
  opened.close()
  expect(opened.closed).toBe(true)
  expect(errors).toHaveBeenCalledOnce()
  errors.mockRestore()
})

test('a double tap answers one question, not the one behind it', async () => {
  await openApp()
  const answers = [showConfirm('第一个问题'), showConfirm('第二个问题')]
  await see('第一个问题')
  // The spot is measured once, on the first question. Both clicks go to whatever lies there at
  // their moment, as a finger would, so the second may meet the next question.
  const { x, y } = find('确认')!.getBoundingClientRect()
  for (const wait of [0, 20]) {
    await new Promise(resolve => setTimeout(resolve, wait))
    document.elementFromPoint(x + 9, y + 9)?.dispatchEvent(new MouseEvent('click', { bubbles: true }))
  }
  // The second question must still be open after both clicks, or cancelling could not make its
  // answer false.
  expect(await answers[0]).toBe(true)
  await tap('取消')
  expect(await answers[1]).toBe(false)
})

/*
 * Checks what the client keeps on the phone and what depends on it: plain values, settings,
 * credentials, the session, the font size and the colours of windows. Values go through
 * session_store into localStorage, while the sealed credentials lie in IndexedDB and are written
 * asynchronously, so tests wait for credentials.settled() before they read them back. The storage
 * is shared, and one test relies on a value that the test before it left there. Other pages of the
 * app are played by iframes, because a browser does not send a storage event to the page that made
 * the change. Some pure functions for server answers, addresses and colours are checked with
 * tables.
 */
import { createStore, get, set } from 'idb-keyval'
import { expect, test, vi } from 'vitest'
import { rootFontSize } from '../../src/core/client/page_setup'
import { accepted, recordOrNone, saysNone } from '../../src/core/client/records'
import * as store from '../../src/core/client/session_store'
import { hexToRgba } from '../../src/core/client/theme'
import { createVek } from '../../src/core/client/vek'
import { credentials, loadCredentials } from '../../src/platform/credentials'
import { files } from '../../src/platform/files'
import { runtime } from '../../src/platform/runtime'
import { openStore } from '../../src/platform/storage'
import { topWindow } from '../../src/platform/windows/windows'
import { openApp, see, settled, until } from '../phone'

test('an empty value removes a key; lists and records are kept as JSON, texts as they are', () => {
  // What counts as empty is what JavaScript treats as false: 0, an empty text, false and null
  // remove the key, while an empty list or record stays. Types are lost on the way, as true and
  // "true" both come back as "true".
  const cases: [unknown, string | null][] = [
    ['true', 'true'],
    [[], '[]'],
    [{}, '{}'],
    [7, '7'],
    [true, 'true'],
    [0, null],
    ['', null],
    [false, null],
    [null, null],
  ]
  for (const [value, kept] of cases) {
    // With a value in place first, a null afterwards proves that the key was removed and not
    // merely left unset.
    store.set('k', 'before')
    store.set('k', value)
    expect(store.get('k')).toBe(kept)
  }
})

test('a list that the store has lost is an empty one', () => {
  // A record in place of a list, JSON that cannot be parsed and a missing key all give an empty
  // list, so callers can loop without a check.
  const lists = [['a'], { a: 1 }, '[damaged', null].map(kept => {
    store.set('k', kept)
    return store.getList('k')
  })
  expect(lists).toEqual([['a'], [], [], []])
})

test('a write that does not fit leaves the old value', () => {
  store.set('k', 'old')
  // The method lives on the prototype of Storage, so it is replaced there. store.set must catch
  // the error, or the next call would end the test.
  const full = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  store.set('k', 'new')
  full.mockRestore()
  expect(store.get('k')).toBe('old')
})

test('a browser that denies its storage keeps texts for one visit', () => {
  const denied = vi.spyOn(globalThis, 'localStorage', 'get').mockImplementation(() => {
    throw new DOMException('denied', 'SecurityError')
  })
  const visit = openStore()
  // Access is allowed again before the first write, so the store must have settled on its
  // substitute when it was opened.
  denied.mockRestore()
  visit.setItem('k', 'text')
  // The "old" in the real storage comes from the test before; it shows that "text" was not written
  // there.
  expect([visit.getItem('k'), visit.getItem('none'), localStorage.getItem('k')]).toEqual(['text', null, 'old'])
})

test('parameters of an address', () => {
  const address =
    'dy/theme/preview?pageId=12&noback=true&empty=&a=1=2&son=%7B%22n%22%3A%22A%26B%3D%22%7D&pageid=13&bad=%'
  // Names match in any case and the first one wins, so pageid gives 12 and not 13. Decoding
  // follows the splitting, which keeps the "&" and "=" inside son. Unlike in getUrlPre, a value
  // ends at a second "=", and a broken escape such as "%" is returned as it stands.
  const cases = { pageid: '12', noback: 'true', empty: null, a: '1', son: '{"n":"A&B="}', bad: '%', none: null }
  for (const [name, value] of Object.entries(cases)) expect(store.readParam(address, name)).toBe(value)
  expect(store.readParam('dy/index', 'a')).toBeNull()
  // A first pair without a name makes even the later a unreadable.
  expect(store.readParam('dy/index?=x&a=1', 'a')).toBeNull()
})

test('settings and credentials come back after a restart, and lie nowhere in the clear', async () => {
  await openApp()
  store.settingSet('locker13800000001', '12369')
  store.settingSet('other', 1)
  store.settingRemove('other')
  store.storedLogin.write('13800000001', 'geheim-1')
  // The write is still under way when write() returns; loading before it has ended could bring
  // back an older state.
  await credentials.settled()
  await loadCredentials()
  expect(store.setting()).toEqual({ locker13800000001: '12369' })
  expect(store.storedLogin.read()).toEqual({ phone: '13800000001', password: 'geheim-1' })
  expect(JSON.stringify({ ...localStorage })).not.toMatch(/geheim|12369/)
})

test('a session counts only with a user id, and takes what was kept under it along', () => {
  store.currentUserSet({ user: { _id: '1', name: '', phone: '' }, token: { access_token: 'a' } })
  expect(store.isLogined()).toBe(true)
  store.set('_ajaxCache', { x: 1 })
  // Same id, new name: the session is replaced, but the cache that belongs to this user survives.
  // Signing out is what clears it.
  store.currentUserSet({ user: { _id: '1', name: '新名', phone: '' }, token: { access_token: 'a' } })
  expect(store.get('_ajaxCache')).not.toBeNull()
  store.logout()
  expect([store.isLogined(), store.currentUser(), store.get('_ajaxCache')]).toEqual([false, null, null])
  store.set('_currentUser', '{broken')
  expect(store.isLogined()).toBe(false)
})

test('which answers mean that something was saved', () => {
  const taken = { success: true }
  const stored = { _id: '1', status: 0 }
  // The columns are the answer and the verdicts without an option, with bare: true and with bare:
  // "filled". By default only an explicit success or a status of 1 counts. With bare a plain value
  // or a record will do, and "filled" differs just in refusing the empty text. A status of 0 means
  // refusal when it stands alone, but is a field of the record next to an _id. success: false
  // outweighs everything beside it.
  const cases: [answer: unknown, told: boolean, bare: boolean, filled: boolean][] = [
    [taken, true, true, true],
    [{ status: 1 }, true, true, true],
    [{ status: '1' }, true, true, true],
    [stored, false, true, true],
    [{ entity: stored }, false, true, true],
    [[], false, true, true],
    [0, false, true, true],
    ['ok', false, true, true],
    ['', false, true, false],
    [{ status: 0 }, false, false, false],
    [{ success: false, status: 1 }, false, false, false],
    [{ ...stored, success: false }, false, false, false],
    [false, false, false, false],
    ['<html>', false, false, false],
    [null, false, false, false],
    [undefined, false, false, false],
  ]
  for (const [answer, ...kinds] of cases) {
    const found = [accepted(answer), accepted(answer, { bare: true }), accepted(answer, { bare: 'filled' })]
    expect(found, JSON.stringify(answer)).toEqual(kinds)
  }
})

test('which answers say that there is no record yet', () => {
  // The first three are empty without any wrapping, so recordOrNone takes them as no record yet,
  // while saysNone does not; hence the slice(3) below.
  const none = ['', [], {}, { data: [] }, { data: {} }, { success: true }, { success: true, data: null }]
  const others = [null, '<html>', { success: false }, { success: false, data: [] }, [{ _id: '1' }]]
  expect([...none, ...others].map(recordOrNone)).toEqual([...none.map(() => ({})), ...others.map(() => undefined)])
  // What is on display goes only when the server says so.
  expect([...none, ...others].filter(saysNone)).toEqual(none.slice(3))
})

test('the layout grows with the phone, unless the user has chosen a size', async () => {
  // Below 768 pixels the size is 17 × width / 375, so 320 gives 14.507. From 768 on the base is
  // 768, and 1024 gives 22.667.
  const cases = { 320: 14.507, 375: 17, 414: 18.768, 767: 34.771, 768: 17, 1024: 22.667 }
  for (const [width, size] of Object.entries(cases)) expect(rootFontSize(Number(width))).toBeCloseTo(size, 3)
  await openApp()
  store.set('new_Font', '19')
  createVek(topWindow()!).open('some/screen')
  await until(() => expect(document.documentElement.style.fontSize).toBe('19px'))
})

test('a window has the colours that stood when it was opened', async () => {
  await openApp()
  store.set('Theme', { color: '#1155cc', btncolor: '#ee8800', headerImg: 'x.png' })
  const vek = createVek(topWindow()!)
  const classic = vek.open('/dy/some/screen').state.theme
  // The path decides: a window under /gaiban/ takes no stored colours, though the same theme is in
  // the store.
  const revised = vek.open('/gaiban/some/screen').state.theme
  expect(classic).toMatchObject({ '--theme': '#1155cc', '--theme-button': '#ee8800', '--theme-header': 'url("x.png")' })
  expect(revised).toEqual({})
  await see('当前版本没有这个页面')
  store.set('Theme', '{broken')
  expect(vek.open('/dy/other/screen').state.theme['--theme']).toBe('#ce0000')
})

test('a colour with opacity', () => {
  // The pairs of hex digits become decimal numbers, ce being 206. The short form with three digits
  // is not understood and gives an empty text, like a missing colour.
  const cases: [string | undefined, string][] = [
    ['#ce0000', 'rgba(206,0,0,0.2)'],
    [' #ce0000 ', 'rgba(206,0,0,0.2)'],
    ['#fff', ''],
    [undefined, ''],
  ]
  for (const [colour, expected] of cases) expect(hexToRgba(colour, 0.2)).toBe(expected)
})

test('a lost phone tells no identity number', () => {
  const user = { _id: '7', name: '林雪', phone: '13800000004', userID: '420102199901010025', address: '沿江大道1号' }
  store.currentUserSet({ user, token: { access_token: 'a' } })
  expect(localStorage.getItem('_currentUser')).toContain('林雪')
  // The identity number and the address are dropped before the session is written, whereas the
  // name is kept.
  expect(localStorage.getItem('_currentUser')).not.toMatch(/420102|沿江/)
})

test('what one person leaves on the phone is there for the same one, and for nobody else', async () => {
  // A random token for each sign-in shows that a person is recognised by the id and not by the
  // token.
  const signIn = (_id: string) =>
    store.currentUserSet({ user: { _id, name: '', phone: '' }, token: { access_token: String(Math.random()) } })
  const left = async () =>
    [...keys.map(key => store.get(key)), await files.read('_downloads/1.pdf')].filter(found => found).length
  const keys = ['searchHistory', '_news_search', '_downloads', '_studyDownloads', '_intmdownloads', '_playTime']
  signIn('1')
  for (const key of keys) store.set(key, '[1]')
  await files.write('_downloads/1.pdf', new Blob(['x']))
  store.logout()
  signIn('1')
  // Six keys and one file make seven. Signing out leaves them; they go when a different id signs
  // in.
  expect(await left()).toBe(keys.length + 1)
  store.logout()
  signIn('2')
  expect(await left()).toBe(0)
})

test('a page of the app starts anew when another one signs its user out or somebody else in', async () => {
  await openApp()
  const restart = vi.spyOn(runtime, 'restart').mockReturnValue()
  const other = document.body.appendChild(document.createElement('iframe')).contentWindow!
  const session = (_id: string, token: string) => JSON.stringify({ user: { _id }, token: { access_token: token } })
  // The numbers are running totals. A new token for the same user adds no restart, but another
  // user does, and so does the end of the session.
  const steps: [session: string | null, restarts: number][] = [
    [session('1', 'a'), 1],
    [session('1', 'b'), 1],
    [session('2', 'c'), 2],
    [null, 3],
  ]
  for (const [stored, restarts] of steps) {
    if (stored) other.localStorage.setItem('_currentUser', stored)
    else other.localStorage.removeItem('_currentUser')
    // Where the total stays the same, the check below would pass at once; this wait gives a wrong
    // restart the time to show.
    await settled()
    await until(() => expect(restart).toHaveBeenCalledTimes(restarts))
  }
  // One that the browser keeps for the way back hears of it only then.
  dispatchEvent(new PageTransitionEvent('pagehide'))
  // Written by this page itself, so no storage event announces it; the change has to be noticed on
  // pageshow.
  localStorage.setItem('_currentUser', session('3', 'd'))
  dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true }))
  expect(restart).toHaveBeenCalledTimes(4)
})

test('a page of the app reads a password anew that another one has changed', async () => {
  await openApp()
  const database = createStore('credentials', 'entries')
  const password = () => store.storedLogin.read().password
  store.storedLogin.write('13800000001', 'new')
  await credentials.settled()
  // The sealed entry for "new" is put aside and later written straight into the database, so the
  // page still holds "old" in memory.
  const changed = await get('sealed', database)
  store.storedLogin.write('13800000001', 'old')
  await credentials.settled()
  await set('sealed', changed, database)
  const other = document.body.appendChild(document.createElement('iframe')).contentWindow!
  // The change of this key is the signal to read the database again; its value here is no
  // credential at all.
  other.localStorage.setItem('phone/credentials', 'changed')
  await until(() => expect(password()).toBe('new'))
})

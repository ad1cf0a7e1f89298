/*
 * Follows an attachment from its address through the download and the registry of downloads to the
 * place where it is shown. The setup opens the app and empties the download folder, and replaces
 * both ways out of the page, `window.open` and a click on a link, so that `shown` lists what would
 * have left it. Tests count the demo's requests or cut the network to tell a stored copy from a
 * new download. As `shown` fills asynchronously, they wait for its entries.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Demo } from '../../demo/server'
import { localPath, type RemoteFile } from '../../src/core/client/download_store'
import { mimeType } from '../../src/core/client/file_types'
import { createVek, type Vek } from '../../src/core/client/vek'
import { files, openFile } from '../../src/platform/files'
import { useTransport } from '../../src/platform/http'
import { pendingToast, shownBox } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import { openApp, see, until } from '../phone'

let demo: Demo
let vek: Vek
/** What the system's viewer was handed, or the phone's downloads under a name. */
let shown: { type: string; text: string; saved: string }[]

const agenda: RemoteFile = { id: 'a1', address: `${location.origin}/files/reading.txt`, name: '学习提纲.txt' }

beforeEach(async () => {
  demo = await openApp({ phone: '13800000001' })
  vek = createVek(topWindow()!)
  // Stored files would otherwise reach the next test, where a leftover copy could pass for a fresh
  // download.
  for (const path of await files.list('_downloads')) await files.remove(path)
  shown = []
  // Reads the address back as a blob, so tests compare the type and text that a viewer would get.
  // Nobody awaits it, so an entry appears some time after the call that caused it.
  const take = async (address: string, saved = '') => {
    const content = await (await fetch(address)).blob()
    shown.push({ type: content.type, text: await content.text(), saved })
  }
  vi.spyOn(window, 'open').mockImplementation(address => {
    take(String(address))
    return {} as Window
  })
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    take(this.href, this.download)
  })
})

const asked = () => vi.spyOn(demo, 'fetch')
const offline = () => useTransport(() => Promise.reject(new TypeError('offline')))

test('an attachment is downloaded once and then opens without a network', async () => {
  const requests = asked()
  await vek.openOnce(agenda, 'meetings')
  expect(pendingToast()).toBe('下载完成！')
  const noted = { _id: 'a1', fileId: agenda.address, downUrl: localPath(agenda) }
  expect(vek.getObj(vek.cacheKeys.meeringDownloads)).toEqual([{ ...noted, fileNames: agenda.name }])
  // From here on any request rejects, so the second opening can succeed only from the stored copy.
  // The toast is cleared to show that no second one comes, and the spread makes a new object, so
  // the file has to be recognised by its values.
  offline()
  vek.toast('')
  await vek.openOnce({ ...agenda }, 'meetings')
  await until(() => expect(shown).toHaveLength(2))
  expect(shown[1]).toEqual({ type: 'text/plain;charset=utf-8', text: expect.stringContaining('学习提纲'), saved: '' })
  expect([requests.mock.calls.length, pendingToast(), vek.window.state.waiting]).toEqual([1, '', null])

  // Another registry knows nothing of it.
  useTransport(request => demo.fetch(request))
  // The copy is still on the phone, yet this registry has no record of it, so a second request
  // goes out. Its records hold the file's name as `name`, those of the meetings as `fileNames`.
  await vek.openOnce(agenda, 'articles')
  expect(requests).toHaveBeenCalledTimes(2)
  expect(vek.getObj(vek.cacheKeys.labordownloads)).toEqual([{ ...noted, name: agenda.name }])
})

test('a file opens where the browser can show it, and is saved under its name elsewhere', async () => {
  // Text gets a charset only if its bytes are valid UTF-8: 0xb5 cannot begin a character there, so
  // the second case stays plain. Where `saved` is filled, the name given is joined to the
  // extension of the stored path.
  const cases: [content: BlobPart, type: string, opened: string, saved: string][] = [
    ['党课', 'text/plain', 'text/plain;charset=utf-8', ''],
    [new Uint8Array([0xb5, 0xb3]), 'text/plain', 'text/plain', ''],
    ['', 'audio/x-mpeg', 'audio/mpeg', ''],
    ['', 'audio/x-ms-wmv', 'audio/x-ms-wmv', '名单.bin'],
    ['', 'image/heic', 'image/heic', '名单.bin'],
    ['<script>', 'text/html', 'text/html', '名单.bin'],
  ]
  for (const [content, type, opened, saved] of cases) {
    await files.write('_downloads/1.bin', new Blob([content]))
    await openFile('_downloads/1.bin', { type, name: '名单' })
    await until(() => expect(shown.at(-1)).toMatchObject({ type: opened, saved }))
    shown = []
  }
})

test('taps that overlap leave one record, and a copy that has gone is fetched again', async () => {
  // Both calls start before either has ended. An empty `more` means that there is exactly one
  // file.
  await Promise.all([vek.openOnce(agenda, 'meetings'), vek.openOnce(agenda, 'meetings')])
  const [path, ...more] = await files.list('_downloads')
  expect([more, vek.getObj<unknown[]>(vek.cacheKeys.meeringDownloads)!.length]).toEqual([[], 1])
  // Only the file goes, its record stays. The next opening has to notice this, store the file at
  // the same path and not add a second record.
  await files.remove(path)
  await vek.openOnce(agenda, 'meetings')
  expect(await files.read(path)).toBeDefined()
  expect(vek.getObj(vek.cacheKeys.meeringDownloads)).toHaveLength(1)
})

test('a download that fails says so, and leaves nothing behind', async () => {
  await vek.openOnce({ ...agenda, address: `${location.origin}/files/nothing.pdf` }, 'meetings')
  expect(pendingToast()).toBe('下载失败:404')
  offline()
  await vek.openOnce(agenda, 'meetings')
  expect(pendingToast()).toBe('下载失败:网络不通')
  // Null for the registry means that not even an empty list was written, and null for `waiting`
  // that the waiting dialog has closed.
  const left = [await files.list('_downloads'), vek.get(vek.cacheKeys.meeringDownloads), shown]
  expect([...left, vek.window.state.waiting]).toEqual([[], null, [], null])
})

test('addresses that are no files are refused', async () => {
  const requests = asked()
  for (const address of ['javascript:alert(1)', 'data:text/html,<script>alert(1)</script>', '../../dy/main']) {
    await vek.openOnce({ id: address, address, name: 'a.html' }, 'meetings')
    expect(shownBox()?.text).toBe('文件的地址不正确，请联系管理员')
    ;(await see('确认')).click()
  }
  expect([requests.mock.calls, shown]).toEqual([[], []])
})

test('names on the phone stay in their folder and keep the extension of the address', () => {
  // The id is left empty, so the path can depend on nothing but the address and the name.
  const path = (address: string, name = '') => localPath({ id: '', address, name })
  // The address decides on the extension without its query, so `film.wmv?sign=../../b.txt` stays a
  // film. The name helps out where the address has none. `constructor` must not be found as an
  // inherited property of a lookup table.
  const cases: [address: string, name: string, type: string][] = [
    ['https://a.example/x/议程.docx', '', 'application/msword'],
    ['https://a.example/x.PDF', '', 'application/octet-stream'],
    ['https://a.example/film.wmv?sign=../../b.txt', '', 'audio/x-ms-wmv'],
    ['https://a.example/500123', '名单.xls', 'application/vnd.ms-excel'],
    ['https://a.example/500123', '名单', 'application/octet-stream'],
    ['https://a.example/x.constructor', '', 'application/octet-stream'],
    ['https://a.example/..%2f..%2f_doc/x.png', '../../_doc/x.png', 'image/png'],
  ]
  for (const [address, name, type] of cases) {
    expect(path(address, name)).toMatch(/^_downloads\/[^/\\:?]+$/)
    expect(mimeType(path(address, name)), address).toBe(type)
  }
  // Turning slashes into underscores would give both addresses the path of one file.
  expect(path('https://a.example/a/b.txt')).not.toBe(path('https://a.example/a_b.txt'))
})

test('where the browser has forgotten the tap, a file asks before it opens', async () => {
  // A null from `window.open` is how a browser reports a blocked window. It holds for one call, so
  // the opening after the confirmation reaches the mock of the setup again.
  vi.mocked(window.open).mockReturnValueOnce(null)
  await vek.openOnce(agenda, 'meetings')
  expect([shownBox()?.text, shown]).toEqual(['下载完成，现在打开？', []])
  ;(await see('确认')).click()
  await until(() => expect(shown).toHaveLength(1))
})

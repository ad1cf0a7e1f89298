/*
 * Checks the study library: playing, timing of reading and watching, and downloads. The tests
 * share a demo, a request log, a clock and a list of opened files, which are renewed before each
 * test. The clock stands still unless a test adds to it, so the seconds in reports are exact while
 * real media and timers go on. Downloads consist of a file on the phone and an entry in the
 * session store, and the two can get out of step, which several tests bring about on purpose.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Demo } from '../../demo/server'
import { studyItems } from '../../demo/study/study_library'
import { getObj, set } from '../../src/core/client/session_store'
import { timedReading } from '../../src/core/client/study_time'
import { createVek } from '../../src/core/client/vek'
import { files } from '../../src/platform/files'
import { useTransport } from '../../src/platform/http'
import { topWindow } from '../../src/platform/windows/windows'
import { press, recording } from '../media'
import { gone, onScreen, openApp, openScreen, see, settled, tap, until, watchRequests } from '../phone'

let demo: Demo
let asked: ReturnType<typeof watchRequests>
/** What the phone's clock says, in ms. */
let time = 0
/**
 * One entry for each file shown or saved, whichever of the two ways was used.
 */
let opened: string[]

beforeEach(async () => {
  demo = await openApp({ phone: '13800000004' })
  // Files outlast a test, and a copy left over would make a download look done already.
  for (const path of await files.list('_downloads')) await files.remove(path)
  asked = watchRequests(demo)
  time = performance.now()
  // Only this clock is replaced. It reads the variable at each call, so adding to time moves it at
  // once.
  vi.spyOn(performance, 'now').mockImplementation(() => time)
  opened = []
  vi.spyOn(window, 'open').mockImplementation(() => {
    opened.push('shown')
    // A call that returns null means a blocked window, so an empty object stands for one that
    // opened.
    return {} as Window
  })
  // Saving works by a click on a link. The click is noted with the file's name, and the browser
  // downloads nothing.
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    opened.push(this.download)
  })
})

const ofType = (wanted: number) => studyItems(demo.tenant).items.filter(({ type }) => type === wanted)
/**
 * Evaluated anew at each call, so it can be polled until a report arrives.
 */
const reports = () => asked.filter(([name]) => name.endsWith('insertRecordMessage')).map(([, fields]) => fields)
const records = () => getObj<object[]>('_downloads')
const times = (endpoint: string) => asked.filter(([name]) => name.endsWith(endpoint)).length

/**
 * Screens beneath the top one stay in the document, so searches are limited to the window on top.
 */
const area = () => document.querySelector(`[data-window="${topWindow()?.serial}"]`)!
const media = () => [...area().querySelectorAll<HTMLMediaElement>('audio, video')]

/** Puts a recording of half a minute on the phone for every item of a kind, and waits until the screen can play. */
async function openPlayers(path: string, type: number, params = {}): Promise<HTMLElement[]> {
  const entries = ofType(type).map(({ _id }) => ({ type, typeId: _id, url: `_downloads/${_id}` }))
  // The files come before their entries and the screen, which then finds local copies to play.
  for (const { url } of entries) await files.write(url, recording(30))
  set('_downloads', entries)
  openScreen(path, params)
  // Waits for the second player where there is one, otherwise for the first. A readyState above 0
  // means that the length is known.
  await until(() => expect(media()[1]?.readyState ?? media()[0].readyState).toBeGreaterThan(0))
  return [...area().querySelectorAll<HTMLElement>('[aria-label="播放"]')]
}

test('one item plays at a time, and each stretch is reported for its own', async () => {
  const [first, second] = ofType(2)
  const controls = await openPlayers('gaiban/study/voiceList', 2)
  await press(controls[0])
  // Starting the second item ends this stretch at 0.9 seconds. That is no whole second, so no
  // report is expected for it.
  time += 900
  await press(controls[1])
  time += 2700
  await press(controls[0])
  // The 2.7 seconds of the second item are reported as 2, because parts of a second are cut.
  // Waiting here also fixes the order of the two reports.
  await until(() => expect(reports()).toHaveLength(1))
  time += 5000
  await press(controls[0])
  await until(() => expect(reports()).toHaveLength(2))
  await press(controls[1])
  time += 5000
  // A stretch that ends with the screen does not count.
  topWindow()!.close()
  await settled()
  const report = { type: '2', straight: '1' }
  expect(reports()).toEqual([
    { ...report, typeId: second._id, time: '2' },
    { ...report, typeId: first._id, time: '5' },
  ])
})

test('each screen counts a stretch in its own way, and one that a failure ends only in details', async () => {
  const [{ _id: typeId }] = ofType(1)
  const shared = { type: '1', typeId, time: '10' }
  // A case without a third entry expects no report at all. The two detail screens mark theirs with
  // different fields, straight and libSore.
  const cases: [path: string, params: object, report?: object][] = [
    ['videoList', {}],
    ['videoSub', { studyId: typeId }, { ...shared, straight: '1' }],
    ['videoSub1', { studyId: typeId }, { ...shared, libSore: '1' }],
    ['videoSub1', { studyId: '6102', type: true }],
  ]
  for (const [path, params, report] of cases) {
    // Empties the array in place, since the log goes on writing to the same one.
    asked.length = 0
    const [control] = await openPlayers(`gaiban/study/${path}`, 1, params)
    await press(control)
    await until(() => expect(control.ariaLabel).toBe('暂停'))
    time += 10_500
    // Ends the stretch after 10.5 seconds as a broken recording would. Where it counts, it is
    // reported as 10.
    media()[0].dispatchEvent(new Event('error'))
    await settled()
    expect(reports(), path).toEqual(report ? [report] : [])
    topWindow()!.close()
  }
})

test('the while that the phone slept is no reading time', async () => {
  const { show, hide } = timedReading(createVek(topWindow()!), 99, '7')
  const seen = vi.spyOn(document, 'visibilityState', 'get')
  // Replacing the getter tells nobody, so the event is sent by hand after it.
  const turn = (state: DocumentVisibilityState) => {
    seen.mockReturnValue(state)
    document.dispatchEvent(new Event('visibilitychange'))
  }
  show!()
  time += 5200
  turn('hidden')
  time += 3_600_000
  turn('visible')
  // 5.2 and 2.9 seconds make 8.1, reported as 8. Cutting each part on its own would give 7, so the
  // sum has to be made first. The hour between them is left out.
  time += 2900
  hide!()
  // Back leaves the screen at once, and the report is on its way all the same.
  expect(topWindow()!.endWait()).toBe(false)
  turn('hidden')
  // Neither hiding the page nor a second call may repeat the report, as the list below has one
  // entry.
  hide!()
  await settled()
  expect(reports()).toEqual([{ type: '99', straight: '1', typeId: '7', time: '8' }])
})

test('a film is downloaded once, and its detail opens and plays without a network', async () => {
  const [{ _id, title, duration, size, fileid }] = ofType(1)
  openScreen('gaiban/study/videoList')
  const row = (await see(title)).closest('article')!
  // The label changes once the film is on the phone, so the button is looked up at each call under
  // either name.
  const keep = () => row.querySelector<HTMLElement>('[aria-label="下载"], [aria-label="已下载"]')!.click()
  keep()
  await see('下载完成！')
  const entry = { type: 1, typeId: _id, title, url: `_downloads/${fileid}`, duration, size }
  // Comparing the JSON text also fixes the order of the keys and the type being a number, which a
  // comparison of objects would partly let pass.
  expect(JSON.stringify(records())).toBe(JSON.stringify([entry]))
  keep()
  await see('已下载过!')
  // A copy that has gone can be fetched anew.
  await files.remove(entry.url)
  keep()
  await until(async () => expect(await files.read(entry.url)).toBeDefined())

  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  // The browser says it is offline and requests fail as well, so nothing can come from the demo
  // unnoticed.
  useTransport(() => Promise.reject(new TypeError('offline')))
  await tap(title)
  await onScreen('gaiban/study/videoSub')
  await see('写评论...')
  await until(() => expect(media()[0]?.readyState).toBeGreaterThan(0))
  // A blob address shows that the player reads the stored copy.
  expect(media()[0].src).toMatch(/^blob:/)
})

test('a document is downloaded by its first tap and opened from the phone by later ones', async () => {
  const [{ _id, title, fileid }] = ofType(3)
  // The spy only counts; requests still reach the demo. Files are told from other requests by
  // their path.
  const file = vi.spyOn(demo, 'fetch')
  const fetched = () => file.mock.calls.filter(([{ url }]) => url.includes('/files/')).length
  openScreen('gaiban/study/docSub', { studyId: _id })
  await tap('打开')
  await until(() => expect(opened).toHaveLength(1))
  await tap('打开')
  await until(() => expect(opened).toHaveLength(2))
  const entry = { type: 3, typeId: _id, title, fileid, url: `_downloads/${fileid}`, size: '1.09KB' }
  // Two openings need one fetch and leave one entry.
  expect([fetched(), JSON.stringify(records())]).toEqual([1, JSON.stringify([entry])])
  await tap('下载')
  await see('已下载成功过!')
  await files.remove(entry.url)
  await tap('下载')
  await see('下载完成！')
  // Fetching a lost file again adds a second, equal entry; the first is not replaced.
  expect(records()).toEqual([entry, entry])
})

test('materials are sorted, narrowed and downloaded, and the server counts each download', async () => {
  openScreen('gaiban/funmodule/studys/datum')
  await see('第10期学习参考')
  // The latest query tells what the list was last asked for. It fails if there was none.
  const last = () => asked.filter(([name]) => name === 'docData/query').at(-1)![1]
  await tap('按发布时间排序')
  await tap('按人气排序')
  await until(() => expect(last()).toMatchObject({ page: '1', sortField: 'clicks', sortOrder: 'desc' }))
  await tap('全部')
  await tap('会议材料')
  await tap('通报')
  await gone('第10期学习参考')
  const title = '安全生产情况通报'
  // Looked up anew each time, because the row is read before and after the count changes.
  const row = () => see(title).then(found => found.closest('button')!.parentElement!)
  const clicks = Number((await row()).textContent!.match(/(\d+)次下载/)![1])
  ;(await row()).querySelector<HTMLElement>('[aria-label="下载"]')!.click()
  await until(async () => expect((await row()).textContent).toContain(`${clicks + 1}次下载`))
  // The row says that the file is on the phone, and the server was told of it once.
  expect([(await row()).textContent!.endsWith('已下载'), times('docData/addClicks')]).toEqual([true, 1])

  // The detail keeps a list of its own.
  await tap(title)
  expect(topWindow()).toMatchObject({ id: 'datumDetail.html', params: { downloadType: '1', datumId: { name: title } } })
  // Two rounds of the same tap, each of which has to end in an opened file.
  for (const _ of 'ab') {
    await see('介绍')
    area().querySelector<HTMLElement>('li button')!.click()
    await settled()
  }
  await until(() => expect(opened).toHaveLength(2))
  const { _id, fileId } = topWindow()!.params.datumId as { _id: string; fileId: string }
  const url = `_downloads/${fileId}`
  // The first entry comes from the list and the second from the detail, which uses other field
  // names for the same file.
  expect(getObj('_datumDownloads')).toMatchObject([
    { type: '2', typeId: _id, title, url, duration: '0' },
    { _id, downUrl: url },
  ])
})

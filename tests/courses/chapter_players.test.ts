/*
 * Plays recordings in the audio and video screens of both course editions and checks which times
 * the server is told, where playing begins and what the screen beneath hears. The setup signs a
 * member in, takes chapter and record from the server, stores a recording and puts `time` in the
 * place of `performance.now`. Time spent therefore grows by what `toggle` adds, while the media
 * element itself plays in real time. `play` opens a player with these shared values, and `reports`
 * turns the watched requests into rows that can be compared.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Demo } from '../../demo/server'
import { getObj, set } from '../../src/core/client/session_store'
import type { ChapterRecord } from '../../src/courses/course_record'
import { files } from '../../src/platform/files'
import { type AppWindow, createWindow, topWindow } from '../../src/platform/windows/windows'
import { press, recording } from '../media'
import { askAs, find, holding, openApp, see, settled, tap, until, watchRequests } from '../phone'

let demo: Demo
let asked: ReturnType<typeof watchRequests>
/** What the phone's clock says, in ms. */
let time = 0
/** A chapter that the member studies, and the record of it. */
let [chapterId, recordId] = ['', '']
/** What the screen beneath is told. */
let told: string[]
let opener: AppWindow

const folders = { classic: 'dy/theme/studys/', revised: 'gaiban/funmodule/studys/' }
const downurl = '_downloads/chapter'

beforeEach(async () => {
  demo = await openApp({ phone: '13800000003' })
  const { data } = await askAs(demo, '13800000003', 'app/curriculumrecord/queryByPersonalBaesId')
  recordId = data[0]._id
  chapterId = data[0].temChapters[0].chapterId
  asked = watchRequests(demo)
  // The clock takes over at its real value, so that code which read it while the app opened sees
  // no jump backwards.
  time = performance.now()
  vi.spyOn(performance, 'now').mockImplementation(() => time)
  await files.write(downurl, recording(40))
  told = []
  opener = topWindow()!
  // Events arrive later than they are fired, so tests wait for `told` to fill.
  opener.on('refresh', () => told.push('refresh'))
  opener.on('backFun2', () => told.push('backFun2'))
})

/**
 * Limited to the window on top, since other windows may hold players too.
 */
const media = () =>
  document.querySelector<HTMLMediaElement>(`[data-window="${topWindow()?.serial}"] :is(audio, video)`)!

async function play(path: string, chapter: Partial<ChapterRecord> = {}): Promise<AppWindow> {
  const data = JSON.stringify({ chapterId, title: '第一讲', allTime: 40, ...chapter })
  const window = createWindow(`/${path}`, { opener, params: { data, recordId, downurl } })
  window.closeOnHide = true
  window.show()
  // Above 0 the length and the other metadata are known, which the tests need before they move
  // `currentTime`.
  await until(() => expect(media()?.readyState).toBeGreaterThan(0))
  return window
}

/** Taps the control, and lets the clock run on. */
async function toggle(seconds = 0): Promise<void> {
  // The label names what a press will do, so it also tells whether the recording is playing now.
  const label = find('播放') ? '播放' : '暂停'
  await press(await see(label))
  await see(label === '播放' ? '暂停' : '播放')
  // The clock moves only after the label has changed. Otherwise the seconds could count for the
  // state before the press: `toggle(2.3)` from a pause means 2.3 seconds played, and the following
  // `toggle(100)` a pause of 100.
  time += seconds * 1000
}

const reports = () =>
  asked
    .filter(([name]) => /updateCurriculumRecord$|insertRecordMessage$/.test(name))
    .map(([name, { time, ...fields }]) => [name, fields, Number(time)] as const)

// The stretches played last 2.3, 3.1 and 5.7 seconds. Classic audio rounds each one up and sends
// 3, 4 and 6. Classic video sends their sum, 11.1, once as 12, or as 8 where `allTime` is 8.
// Revised video again sends 3, 4 and 6, and `allTime` does not cut them although they add up to
// 13.
test('each player counts started seconds in its own way, once as progress and once for points', async () => {
  const cases: [path: string, type: string, times: number[], chapter?: object][] = [
    [`${folders.classic}audio`, '2', [3, 4, 6]],
    // What still plays when a recording is left does not count there.
    [`${folders.revised}audio`, '2', [3, 4]],
    [`${folders.classic}video`, '1', [12]],
    [`${folders.classic}video`, '1', [8], { allTime: 8 }],
    [`${folders.revised}video`, '1', [3, 4, 6], { allTime: 8 }],
  ]
  for (const [path, type, times, chapter] of cases) {
    asked.length = 0
    told = []
    const window = await play(path, chapter)
    for (const seconds of [2.3, 3.1]) {
      await toggle(seconds)
      await toggle(100)
    }
    await toggle(5.7)
    window.close()
    // Each time is sent twice, as progress and for points. The wait is needed because the last
    // ones leave when the window closes.
    await until(() => expect(reports(), path).toHaveLength(2 * times.length))
    const family = path.startsWith('dy') ? 'app/new' : 'app/'
    expect(reports()).toEqual(
      times.flatMap(time => [
        [`${family}curriculumrecord/updateCurriculumRecord`, { chapterId, recordId }, time],
        ['app/score/insertRecordMessage', { type, straight: '1', typeId: chapterId }, time],
      ]),
    )
    // A set, because the number of refreshes does not matter here, only that nothing else is told.
    await until(() => expect(new Set(told), path).toEqual(new Set(['refresh'])))
  }
})

test('the screen beneath hears of it when the progress has arrived after the member', async () => {
  const window = await play(`${folders.classic}video`)
  await toggle(9.5)
  // Progress is held back until `arrive` is called. The first refresh thus belongs to leaving, and
  // the second to the progress that came after it.
  const arrive = holding(demo, 'app/newcurriculumrecord/updateCurriculumRecord')
  window.close()
  await until(() => expect(told).toEqual(['refresh']))
  arrive()
  await until(() => expect(told).toEqual(['refresh', 'refresh']))
})

test('a film that ends is reported then, and leaving it adds nothing', async () => {
  const window = await play(`${folders.classic}video`)
  await toggle(9.5)
  // This leaves 0.2 seconds to play in real time. The jump adds nothing to the report, which stays
  // at 10 for the 9.5 seconds on the clock.
  media().currentTime = 39.8
  await until(() => expect(reports()).toHaveLength(2))
  window.close()
  await settled()
  expect(reports().map(([, , time]) => time)).toEqual([10, 10])
})

test('a recording begins where the member stopped last time, then where it was paused', async () => {
  const cases: [finishedTime: number | undefined, begins: number][] = [
    [12, 12],
    [undefined, 0],
    // Heard to its end, it begins anew.
    [40, 0],
  ]
  for (const [finishedTime, begins] of cases) {
    const window = await play(`${folders.revised}audio`, { finishedTime })
    await see(`00:${String(begins).padStart(2, '0')}`)
    await toggle()
    await until(() => expect(media().currentTime).toBeGreaterThan(begins + 0.1))
    expect(media().currentTime).toBeLessThan(begins + 10)
    await toggle()
    // Moved while paused: the next press has to go on from 30 and not return to the place where
    // the recording began.
    media().currentTime = 30
    await toggle()
    expect(media().currentTime).toBeGreaterThanOrEqual(30)
    window.close()
  }
  // No place may stay behind in the session after the players have closed.
  expect(getObj('_playTime') ?? {}).toEqual({})
})

test('only the classic recording can be stepped through', async () => {
  for (const [edition, place] of [
    ['classic', 25],
    ['revised', 10],
  ] as const) {
    const window = await play(`${folders[edition]}audio`, { finishedTime: 10 })
    await see('00:10')
    ;(await see('前进')).click()
    // A step is 15 seconds, from 10 to 25. In the revised edition the control is there but the
    // place stays at 10.
    await until(() => expect(media().currentTime).toBe(place))
    window.close()
  }
})

test('time that was spent without a network is kept for later', async () => {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  // Empties the queue, so that what is found in it below comes from this test.
  set('_ajaxForce', null)
  await play(`${folders.classic}audio`)
  await toggle(4)
  await toggle()
  await see('无网络连接！')
  // The lengths of the arrays must match as well, so the progress is kept for later and the points
  // are not.
  expect(getObj('_ajaxForce')).toMatchObject([
    { url: 'app/newcurriculumrecord/updateCurriculumRecord', data: { chapterId, recordId, time: 4 } },
  ])
})

test('whoever opened a lesson on another platform hears when it is left; other addresses open nothing', async () => {
  for (const [chapterUrl, frames] of [
    [`${location.origin}/modulepc/lesson.html`, 1],
    ['javascript:parent.name="taken"', 0],
  ] as const) {
    told = []
    const params = { chapterName: '名师讲堂', chapterUrl }
    const window = createWindow(`/${folders.revised}chapterDetail`, { opener, params })
    window.show()
    await see('名师讲堂')
    // A page address gets one frame and a `javascript:` address none, though title and way back
    // work in both cases.
    expect(document.querySelectorAll(`[data-window="${window.serial}"] iframe`)).toHaveLength(frames)
    await tap('返回')
    await until(() => expect(told).toContain('backFun2'))
  }
})

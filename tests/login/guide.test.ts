/*
 * Follows the guide that comes before the first login: its slides, its countdown and the mark that
 * it has been seen. openGuide empties launchFlag and opens the guide directly; at its end the same
 * window turns into the login and the flag becomes 'true'. The classic guide asks the server for
 * slides, so the tests replace fetch or let the endpoint fail, while the revised one must ask for
 * nothing. Where seconds count, fake timers drive the countdown and are put back in a finally
 * block.
 */
import { expect, test, vi } from 'vitest'
import { json } from '../../demo/server'
import { phoneStore } from '../../src/platform/storage'
import { pressBack } from '../../src/platform/windows/back_key'
import { dropDialogs } from '../../src/platform/windows/dialogs'
import { allWindows, createWindow, topWindow } from '../../src/platform/windows/windows'
import { onScreen, openApp, see, tap } from '../phone'

const endpoint = 'app/advertisingPage/queryByTenantId'
/**
 * Windows that are inert do not count, and the list is a snapshot, so it has to be asked for anew
 * after a change.
 */
const shownSlides = () => [...document.querySelectorAll('section.root:not([inert]) .van-swipe-item')]
/**
 * The asynchronous form lets promises run between the timers, so answers and drawing keep up with
 * the faked clock.
 */
const seconds = (count: number) => vi.advanceTimersByTimeAsync(count * 1000)

function openGuide(path = '/dy/guide') {
  // An earlier run may have left 'true' here; emptied, the flag shows what this guide writes.
  phoneStore.write('launchFlag', '')
  const guide = createWindow(path)
  guide.show()
  return guide
}

test('the first start shows the guide, every later one the login', async () => {
  const demo = await openApp({ fresh: true })
  await onScreen('dy/guide')
  const guide = topWindow()
  await tap(/^跳过8$/)
  await onScreen('dy/login_new')
  expect(topWindow()).toBe(guide)
  // The window keeps the id guide although its path is now that of the login. After the next start
  // the login has an id of its own.
  expect(allWindows().map(({ id }) => id)).toEqual(['/dy/index', 'guide'])
  const asked = vi.spyOn(demo, 'fetch')
  await openApp({ again: demo })
  expect([topWindow()?.id, topWindow()?.path]).toEqual(['login_new', 'dy/login_new'])
  expect(asked.mock.calls.filter(([request]) => request.url.includes(endpoint))).toEqual([])
})

test('slides stand in their order; only addresses that end in mp4 are videos', async () => {
  const demo = await openApp()
  // Sorted by number the files are a.png, b.MP4, c.mp4 and d.mp4.jpg. The ending counts regardless
  // of case, and mp4 in the middle of a name does not make a video.
  const names = { 'b.MP4': 2, 'd.mp4.jpg': 4, 'a.png': 1, 'c.mp4': 3 }
  const adpics = Object.entries(names).map(([name, sort]) => ({ img: `/files/${name}`, sort }))
  vi.spyOn(demo, 'fetch').mockImplementation(async () => json({ success: true, data: { adpics, seconds: 30 } }))
  openGuide()
  // The seconds apply per slide: 30 times four slides gives 120.
  await see('跳过120')
  const kinds = shownSlides().map(slide => [...slide.querySelectorAll('img, video')].map(({ localName }) => localName))
  expect(kinds).toEqual([['img'], ['video'], ['video'], ['img']])
  // Neither can play.
  expect(shownSlides().map(slide => !!slide.querySelector('video.invisible'))).toEqual([false, true, true, false])
  expect(shownSlides().map(slide => slide.textContent)).toEqual(['', '', '', '开始体验'])
})

test('whatever becomes of the request, the guide leads to the login', async () => {
  const demo = await openApp()
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'setTimeout', 'clearTimeout'] })
  try {
    const own = { slides: 4, left: 2 }
    // Without a usable answer the guide falls back on its own four slides and a count of 2. An
    // empty list is a valid answer, and no slides times 3 seconds gives 0.
    const cases: [name: string, prepare: () => void, guide: { slides: number; left: number }][] = [
      ['refused', () => demo.fail(endpoint, 'refuse'), own],
      ['broken', () => demo.fail(endpoint, 'break'), own],
      ['silent', () => demo.fail(endpoint, 'silent'), own],
      ['offline', () => phoneStore.write('connection', 'none'), own],
      ['nothing', () => vi.spyOn(demo, 'fetch').mockImplementation(async () => json({ success: true })), own],
      [
        'a record in place of the list',
        () => vi.spyOn(demo, 'fetch').mockImplementation(async () => json({ data: { adpics: {}, seconds: 3 } })),
        own,
      ],
      [
        'empty',
        () => vi.spyOn(demo, 'fetch').mockImplementation(async () => json({ data: { adpics: [], seconds: 3 } })),
        { slides: 0, left: 0 },
      ],
    ]
    // A mocked fetch stays in place for the following rows, so the rows that rely on the demo
    // server's own behaviour have to come first.
    for (const [name, prepare, { slides, left }] of cases) {
      prepare()
      const guide = openGuide()
      // A request without an answer is given up after five seconds, and only then do the guide's
      // own slides come.
      if (name === 'silent') await seconds(5)
      await see(`跳过${left}`)
      expect([name, shownSlides().length]).toEqual([name, slides])
      // At a count of 0 the guide is still there and the flag still empty; one more second brings
      // the login.
      await seconds(left)
      expect([name, guide.path, phoneStore.read('launchFlag')]).toEqual([name, 'dy/guide', ''])
      await seconds(1)
      expect([name, guide.path, phoneStore.read('launchFlag')]).toEqual([name, 'dy/login_new', 'true'])
      dropDialogs()
      guide.close()
      demo.fail(endpoint, null)
      phoneStore.write('connection', '')
    }
  } finally {
    vi.useRealTimers()
  }
})

test('the revised guide asks nobody, stays when the back key is pressed and ends with the fifth second', async () => {
  const demo = await openApp()
  const asked = vi.spyOn(demo, 'fetch')
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  try {
    const guide = openGuide('/gaiban/guide')
    await see('跳过4')
    pressBack()
    expect([guide.closed, shownSlides().length, asked.mock.calls.length]).toEqual([false, 4, 0])
    // The count falls from 4 to 0 in four seconds, and the fifth changes the window.
    await seconds(4)
    await see('跳过0')
    await seconds(1)
    expect(guide.path).toBe('gaiban/login_new')
  } finally {
    vi.useRealTimers()
  }
})

/*
 * Plays generated recordings in a screen made for these tests and checks what MediaPlayer reports,
 * remembers and stops. openPlayers empties the log and shows the given players in a new window,
 * whose callbacks then add one line per event, so that tests compare both the events and their
 * order. Positions are read from the session store under '_playTime', keyed by an id from the
 * record. Each test starts with a fresh app, a two-minute file and a neutral system, because the
 * full screen test changes the system.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { defineComponent } from 'vue'
import type { PlayerKind } from '../../src/core/client/media_player'
import { getObj, set } from '../../src/core/client/session_store'
import { useVek, type Vek } from '../../src/core/client/vek'
import { MediaPlayer } from '../../src/core/kit/display/media_player'
import { Page } from '../../src/core/kit/page/page'
import { files } from '../../src/platform/files'
import { runtime } from '../../src/platform/runtime'
import { pressBack } from '../../src/platform/windows/back_key'
import { showAlert, shownBox } from '../../src/platform/windows/dialogs'
import { type AppWindow, createWindow, topWindow } from '../../src/platform/windows/windows'
import { screens } from '../../src/screens'
import { press, recording } from '../media'
import { gone, openApp, see, tap, until } from '../phone'

interface Shown {
  kind: PlayerKind
  name: string
  record?: object
  source?: string
}

/**
 * The screen's callbacks look this variable up when they fire, so a late event from an earlier
 * window lands in the newest log.
 */
let log: string[] = []
let vek: Vek
const positions = () => getObj<Record<string, number>>('_playTime') ?? {}
/**
 * Compares the whole log, so a surplus line fails just as a missing one does.
 */
const told = (...lines: string[]) => until(() => expect(log).toEqual(lines))

/** A screen with players in rows that open something when tapped. */
screens['test/players'] = {
  load: async () => ({
    default: defineComponent(() => {
      vek = useVek()
      const shown = vek.param<Shown[]>('shown')!
      // A row logs any tap that reaches it. A control that let its tap through would therefore
      // leave an 'opened' line among the expected ones.
      return () => (
        <Page title="播放">
          {shown.map(({ kind, name, record, source = '_downloads/two_minutes' }) => (
            // biome-ignore lint/a11y: stands for a row of a list
            <div key={name} data-name={name} onClick={() => log.push(`${name} opened`)}>
              <MediaPlayer
                kind={kind}
                source={source}
                record={record}
                onPlay={() => log.push(`${name} play`)}
                onPause={failed => log.push(`${name} ${failed ? 'failed' : 'pause'}`)}
                onEnd={() => log.push(`${name} end`)}
              />
            </div>
          ))}
        </Page>
      )
    }),
  }),
}

beforeEach(async () => {
  await openApp()
  await files.write('_downloads/two_minutes', recording(120))
  runtime.system = 'other'
})

const area = () => document.querySelector(`[data-window="${topWindow()?.serial}"]`)!
const media = () => [...area().querySelectorAll<HTMLMediaElement>('audio, video')]
/**
 * Searches the whole document and not just the top window, so a player left running in a hidden
 * window is found too.
 */
const playing = () => [...document.querySelectorAll<HTMLMediaElement>('audio, video')].filter(({ paused }) => !paused)
const control = (name: string) => area().querySelector(`[data-name="${name}"] button`)!

async function openPlayers(...shown: Shown[]): Promise<AppWindow> {
  log = []
  const window = createWindow('/test/players', { params: { shown } })
  window.show()
  await see('播放')
  // In these tests a source is named only when its file does not exist, and such a player never
  // gets ready. With two of three players missing, the wait is for 3 - 2 = 1 medium.
  const missing = shown.filter(({ source }) => source).length
  await until(() => expect(media().filter(({ readyState }) => readyState)).toHaveLength(shown.length - missing))
  return window
}

test('a medium goes on where it was left, and from its beginning after its end', async () => {
  // The ids expected below are 1, 2 and 3. The last record has both '_id' 9 and 'chapterId' 3, so
  // its position must be kept under the chapter.
  const cases: Shown[] = [
    { kind: 'audio', name: 'a', record: { _id: '1' } },
    { kind: 'video', name: 'b', record: { _id: '2' } },
    { kind: 'video2', name: 'c', record: { _id: '9', chapterId: '3' } },
  ]
  for (const [at, shown] of cases.entries()) {
    const { name } = shown
    const id = String(at + 1)
    // 'other' belongs to a different medium and must survive both the saving and the removal of
    // this one's position.
    set('_playTime', { [id]: 30, other: 7 })
    await openPlayers(shown)
    await press(control(name))
    // Going past 30.1 shows that playing began at the stored 30 and that the position is written
    // while it plays.
    await until(() => expect(positions()[id]).toBeGreaterThan(30.1))
    pressBack()
    // Checked without waiting: the pause must have been reported by the time pressBack returns.
    expect(log).toEqual([`${name} play`, `${name} pause`])
    const left = positions()[id]
    expect(left).toBeLessThan(100)

    await openPlayers(shown)
    await press(control(name))
    expect(media()[0].currentTime).toBeGreaterThanOrEqual(left)
    // A tenth of a second before the end of the 120 seconds, so the medium soon ends by itself.
    // That removes its entry.
    media()[0].currentTime = 119.9
    await told(`${name} play`, `${name} end`)
    expect(positions()).toMatchObject({ other: 7 })
    expect(positions()).not.toHaveProperty(id)
    await press(control(name))
    // The entry is absent at first, and the comparison fails on undefined, so this waits until a
    // new position is written. A value below 60 shows a start from the beginning.
    await until(() => expect(positions()[id]).toBeLessThan(60))
    pressBack()
  }
})

test('without a record nothing is kept, and a pause is where it goes on', async () => {
  // An entry that cannot be parsed must not keep the player from starting, and it reads as no
  // positions at all.
  set('_playTime', '{broken')
  await openPlayers({ kind: 'audio', name: 'a' })
  await press(control('a'))
  await until(() => expect(media()[0].currentTime).toBeGreaterThan(0.2))
  await press(control('a'))
  const { currentTime } = media()[0]
  await press(control('a'))
  expect(media()[0].currentTime).toBeGreaterThanOrEqual(currentTime)
  expect(log).toEqual(['a play', 'a pause', 'a play'])
  expect(positions()).toEqual({})
})

test('a recording whose line broke goes on from there', async () => {
  await openPlayers({ kind: 'audio', name: 'a' })
  await press(control('a'))
  const [sound] = media()
  sound.currentTime = 60
  await until(() => expect(sound.currentTime).toBeGreaterThan(60))
  // The element's own property hides the browser's getter, so the player sees code 2, the
  // standard's network error, when the event is sent by hand.
  Object.defineProperty(sound, 'error', { value: { code: 2 }, configurable: true })
  sound.dispatchEvent(new Event('error'))
  await told('a play', 'a failed')
  await press(control('a'))
  // The same element plays on, and at 60 or later, so the failure did not throw the position away.
  await until(() => expect(sound.currentTime).toBeGreaterThanOrEqual(60))
})

test('one player of a screen plays at a time, and a tap on its control opens nothing else', async () => {
  await openPlayers({ kind: 'audio', name: 'a' }, { kind: 'video', name: 'b' }, { kind: 'audio', name: 'c' })
  for (const name of ['a', 'b', 'c']) {
    await press(control(name))
    await until(() => expect(log.at(-1)).toBe(`${name} play`))
    expect(playing()).toHaveLength(1)
  }
  // Starting one player pauses the one before it, and the pause is reported first. No 'opened'
  // line appears, so the taps stayed within the controls.
  expect(log).toEqual(['a play', 'a pause', 'b play', 'b pause', 'c play'])
  // The phone's own controls may pause and start it too.
  playing()[0].pause()
  await until(() => expect(log.at(-1)).toBe('c pause'))
  area().querySelector('video')!.play()
  // The first five lines were checked above. Player c was already paused, so starting b must not
  // report its pause a second time.
  await until(() => expect(log.slice(5)).toEqual(['c pause', 'b play']))
  // So does what stands in the text of an article.
  const inText = document.createElement('audio')
  // A plain audio element outside MediaPlayer, which writes nothing to the log. The rule has to
  // work in both directions: it silences b, and a silences it.
  inText.src = URL.createObjectURL(recording(9))
  area().append(inText)
  await inText.play()
  await until(() => expect(log.at(-1)).toBe('b pause'))
  await press(control('a'))
  await until(() => expect(inText.paused).toBe(true))
  expect(log.at(-1)).toBe('a play')
})

test('leaving a screen in any way pauses its players once, before its own farewell, and frees their files', async () => {
  // These spies let the real calls through and only note the addresses, so that those made can be
  // compared with those freed.
  const made = vi.spyOn(URL, 'createObjectURL')
  const freed = vi.spyOn(URL, 'revokeObjectURL')
  const ways: [string, (window: AppWindow) => unknown][] = [
    ['back button', () => tap('返回')],
    ['back key', () => pressBack()],
    ['code', () => vek.closeMe()],
    ['hidden', window => window.hide()],
    ['built anew', window => window.reload()],
  ]
  for (const [way, leave] of ways) {
    made.mockClear()
    freed.mockClear()
    const window = await openPlayers({ kind: 'audio', name: 'a' }, { kind: 'video', name: 'b' })
    const addresses = made.mock.results.map(({ value }) => value)
    // The window's own hide listener writes 'left', which must come after the pause. Building the
    // window anew does not announce a hide, so that line is left out for it.
    window.on('hide', () => log.push('left'))
    await press(control('b'))
    await told('b play')
    await leave(window)
    // The way is put in front of the log so that a failed comparison names the round it came from.
    expect([way, ...log]).toEqual([way, 'b play', 'b pause', ...(way === 'built anew' ? [] : ['left'])])
    expect(playing()).toEqual([])
    // Hiding and building anew leave the window open, so it is closed here to have its files
    // freed. The last check of the round makes sure that this brings no second pause.
    window.close()
    await until(() => expect(freed.mock.calls.flat()).toEqual(expect.arrayContaining(addresses)))
    expect(log.filter(line => line === 'b pause')).toHaveLength(1)
  }
  made.mockRestore()
  freed.mockRestore()
})

test('what cannot be played says so, and a failure while playing is told to the screen alone', async () => {
  const source = '_downloads/gone'
  await openPlayers(
    { kind: 'audio', name: 'a', source },
    { kind: 'video1', name: 'b', source },
    { kind: 'video', name: 'c' },
  )
  await press(control('a'))
  await see('音频不可用，请稍后重试！')
  await tap('确认')
  await press(control('b'))
  await see('视频不可用，请稍后重试！')
  await tap('确认')
  // A player that never started reports neither play nor failure, the box being all there is.
  expect(log).toEqual([])
  await press(control('c'))
  await told('c play')
  // Here the medium was already playing, so only the callback tells of the error: no box appears,
  // and the player stops but can be started again.
  playing()[0].dispatchEvent(new Event('error'))
  await told('c play', 'c failed')
  expect([playing(), shownBox()]).toEqual([[], null])
  await press(control('c'))
  await told('c play', 'c failed', 'c play')
})

test('full screen: by itself or by a button, and the back key only leaves it', async () => {
  const full = () => area().querySelector('[popover]')
  // 'video1' goes full screen by itself on android, while on ios it neither does so nor offers a
  // button. The other two kinds wait for the button.
  const cases: [PlayerKind, typeof runtime.system, byItself: boolean, button: boolean][] = [
    ['video1', 'android', true, true],
    ['video1', 'ios', false, false],
    ['video', 'android', false, true],
    ['video2', 'android', false, true],
  ]
  for (const [kind, system, byItself, button] of cases) {
    runtime.system = system
    const window = await openPlayers({ kind, name: 'a' })
    await press(control('a'))
    await told('a play')
    expect([kind, system, !!full()]).toEqual([kind, system, byItself])
    if (!byItself && button) await tap('全屏')
    if (button) {
      // Held upright, the phone shows it lying on its side.
      expect(full()!.getBoundingClientRect().height).toBe(innerHeight)
      // clientWidth ignores transforms while the rectangle above includes them. Both can equal the
      // height of the window only if the element is that wide and turned by a quarter.
      expect(full()!.clientWidth).toBe(innerHeight)
      // What is said meanwhile must be seen.
      if (byItself) {
        showAlert('会话过期')
        expect(full()).toBeNull()
        await tap('确认')
      } else pressBack()
      expect([full(), window.closed]).toEqual([null, false])
    }
    // The first press or the alert has only ended full screen, so it takes this one to close the
    // window.
    pressBack()
    expect(window.closed).toBe(true)
  }
})

test('the bar of a chapter moves about in it and hides after two seconds', async () => {
  await openPlayers({ kind: 'video2', name: 'a', record: { chapterId: '5' } })
  await see('02:00')
  await userEvent.click(await see('播放进度'))
  // The click lands in the middle of the bar, and half of 120 seconds is 60. A precision of -0.5
  // allows a difference of about 1.6 seconds. The position is stored although nothing has played
  // yet.
  await until(() => expect(positions()['5']).toBeCloseTo(60, -0.5))
  await see('01:00')
  await press(control('a'))
  await told('a play')
  expect(media()[0].currentTime).toBeGreaterThan(55)
  await gone('02:00')
})

test('a length that the browser had lost shows again while it plays', async () => {
  await openPlayers({ kind: 'video2', name: 'a' })
  await see('02:00')
  const [film] = media()
  // An own property hides the real length, and the event makes the player read the infinite one,
  // for which no time is shown.
  Object.defineProperty(film, 'duration', { value: Number.POSITIVE_INFINITY, configurable: true })
  film.dispatchEvent(new Event('durationchange'))
  await gone('02:00')
  // Deleting it uncovers the real length again, but no event announces that, so the player has to
  // notice it while playing.
  Reflect.deleteProperty(film, 'duration')
  await press(control('a'))
  await see('02:00')
})

/*
 * Checks that one gesture or key press to go back has one effect, whichever way it arrives: as a
 * swipe, a tap on the arrow, a key or a step in the browser's history. Each test starts with a
 * form over a second screen over a frame, and looks at which window is on top afterwards. Swipes
 * and the browser's own step are imitated by events, while other tests move through the real
 * history.
 */
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { createVek } from '../../src/core/client/vek'
import { pressBack } from '../../src/platform/windows/back_key'
import { holdBackKey } from '../../src/platform/windows/browser_history'
import { showConfirm } from '../../src/platform/windows/dialogs'
import { type AppWindow, createWindow, topWindow } from '../../src/platform/windows/windows'
import { find, openApp, see, settled, tap, until } from '../phone'

let frame: AppWindow
let form: AppWindow

/** Two screens over one that nobody can swipe away. */
beforeEach(async () => {
  await openApp({ phone: '13800000003' })
  frame = createWindow('/some/frame')
  frame.show()
  // Both screens are opened from the frame's client, so the later one, the form, ends on top.
  const vek = createVek(frame)
  vek.open('/gaiban/mine/aboutUs')
  form = vek.open('/gaiban/mine/password')
  await see('修改密码')
})

function swipe(from: number, to: number): void {
  // The target is looked up once, so all three events reach the same element even if the window
  // closes on the way. At `touchend` no finger is left, and the last position stands in
  // `changedTouches`.
  const target = document.querySelector(`[data-window="${topWindow()!.serial}"]`)!
  const move = (type: string, clientX: number) => {
    const touch = new Touch({ identifier: 1, target, clientX, clientY: 400 })
    const touches = type === 'touchend' ? [] : [touch]
    target.dispatchEvent(new TouchEvent(type, { touches, changedTouches: [touch], bubbles: true }))
  }
  move('touchstart', from)
  move('touchmove', to)
  move('touchend', to)
}

/** What browsers do at their back key, and after a swipe that they take for one. */
const stepBack = () => dispatchEvent(new PopStateEvent('popstate', { state: null }))

test('a swipe from the edge leaves one screen, whether the browser takes part or not; no other swipe does', () => {
  // This swipe is long enough but starts 150 pixels in, so neither it nor the browser's step after
  // it may close anything. The next starts at 5 and is followed by such a step, and the two
  // together close one screen.
  swipe(150, 330)
  stepBack()
  expect(topWindow()).toBe(form)
  swipe(5, 250)
  stepBack()
  expect([form.closed, topWindow()?.path]).toEqual([true, 'gaiban/mine/aboutUs'])
  swipe(5, 250)
  expect(topWindow()).toBe(frame)
  swipe(5, 250)
  stepBack()
  expect(topWindow()).toBe(frame)
})

test('a screen that asks before it is left is asked by a swipe, too', () => {
  let asked = 0
  form.backKey = () => asked++
  swipe(5, 250)
  expect([form.closed, asked]).toEqual([false, 1])
})

test('a double tap on the back arrow leaves one screen', async () => {
  find('返回')!.setAttribute('data-testid', 'back')
  await userEvent.dblClick(page.getByTestId('back'))
  await settled()
  expect(topWindow()?.path).toBe('gaiban/mine/aboutUs')
})

test('an open box alone answers the keys, and none is left unread', async () => {
  find('请输入手机号')!.focus()
  const answers = [showConfirm('第一个问题'), showConfirm('第二个问题')]
  await until(() => expect(document.activeElement?.closest('.dialogs')).not.toBeNull())
  // The second Escape comes right after the first and must neither answer the second question,
  // which nobody has read, nor close the form beneath.
  await userEvent.keyboard('{Escape}{Escape}')
  expect([await answers[0], form.closed]).toEqual([false, false])
  await tap('确认')
  // The box has just been confirmed, so this press belongs to the form and closes it.
  pressBack()
  expect([await answers[1], form.closed]).toEqual([true, true])
  const next = [showConfirm('第三个问题'), showConfirm('第四个问题')]
  await tap('确认')
  // Here another question is still waiting, so the same press must not dismiss it before it shows.
  pressBack()
  await see('第四个问题')
  expect(await next[0]).toBe(true)
})

test('no step back is lost to a page of others that somebody has read on in', async () => {
  // Pages loaded in an iframe add entries to the history of the whole tab. They pile up above
  // those of the app, yet after the form has closed one step back has to leave the next screen.
  const reader = document.querySelector(`[data-window="${form.serial}"]`)!.appendChild(document.createElement('iframe'))
  for (const page of ['1', '2', '3']) {
    reader.src = `data:text/html,${page}`
    await new Promise(loaded => reader.addEventListener('load', loaded, { once: true }))
    // What follows within the same moment takes the place of the page before.
    await settled()
  }
  form.close()
  await settled()
  history.back()
  await until(() => expect(topWindow()).toBe(frame))
})

test('a tap makes room for the steps back until the next one: browsers pass over what is added without it', async () => {
  await userEvent.click(document.body)
  const { number } = history.state
  for (const screen of ['gaiban/mine/aboutUs', frame.path]) {
    history.back()
    await until(() => expect(topWindow()?.path).toBe(screen))
  }
  // Each step back lowered the number by one, which shows that no entry was skipped.
  expect(history.state.number).toBe(number - 2)
  // A reload during the start can leave this mark where nothing of the app lies below.
  holdBackKey()
  await userEvent.click(document.body)
  expect(history.state.number).toBeGreaterThan(number)
})

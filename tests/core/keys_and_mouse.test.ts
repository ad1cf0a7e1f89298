/*
 * Works the screens in a wide window with a real keyboard and mouse: a form with its choice
 * sheets, a row of tabs, and a list that can be pulled. Tests of the form begin with openForm,
 * which also fills the shared demo; the last test needs that to watch the requests of its list.
 * Focus and the window on top are what tell whether a key or a drag did the right thing.
 */
import { beforeEach, expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import type { Demo } from '../../demo/server'
import { topWindow } from '../../src/platform/windows/windows'
import { answered, gone, only, openApp, openScreen, see, until, watchRequests } from '../phone'

const focused = () => document.activeElement?.textContent
const column = (at: number) => document.querySelectorAll('.van-picker-column')[at]

beforeEach(async () => {
  await page.viewport(1000, 900)
  // Vitest runs a function returned from here after the test, so the narrow size is back even when
  // the test fails.
  return () => page.viewport(375, 812)
})

let demo: Demo

/** A form with choices, and the first of them. */
async function openForm(): Promise<HTMLElement> {
  demo = await openApp({ phone: '13800000003' })
  openScreen('gaiban/funmodule/conferActivities/meeting/meetinglaunch')
  const row = (await see('分类')).closest<HTMLElement>('[role=button]')!
  await answered()
  return row
}

test('a choice is made with the keys alone, which stay in its sheet and then go on with the next field', async () => {
  const row = await openForm()
  row.focus()
  await userEvent.keyboard('{Enter}')
  await until(() => expect(document.activeElement?.getAttribute('aria-label')).toBe('分类'))
  // Going backwards must not lead out behind the sheet. From the dialog three Tabs reach the first
  // column, and the arrow then moves on to its second option.
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}')
  expect(document.activeElement?.getAttribute('role')).toBe('dialog')
  await userEvent.keyboard('{Tab}{Tab}{Tab}{ArrowDown}')
  const chosen = focused()!
  expect(column(0).querySelectorAll('li')[1].textContent).toBe(chosen)
  // Past the last column the keys are with the browser, and come back to the sheet.
  ;(document.activeElement as HTMLElement).blur()
  await userEvent.keyboard('{Tab}')
  await until(() => expect(document.activeElement?.closest('[role=dialog]')).not.toBeNull())
  column(0).querySelectorAll('li')[1].focus()
  // One step back from the first column is the button that confirms, so Enter closes the sheet
  // with the choice made.
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}{Enter}')
  await gone('确认')
  expect(row.textContent).toContain(chosen)
  // What is no longer there loses the keys a little later.
  await until(() => expect(document.activeElement).toBe(document.body))
  await userEvent.keyboard('{Tab}')
  expect(focused()).toContain('开始时间')
  await userEvent.keyboard(' ')
  await see('确认')
  // Counted as in the sheet before, the third Tab reaches the first column and the seventh the
  // fifth, which holds the minutes.
  await userEvent.keyboard('{Tab}{Tab}{Tab}{Tab}{Tab}{Tab}{Tab}')
  expect(focused()).toMatch(/分$/)
})

test('arrows lead from tab to tab', async () => {
  await openApp({ phone: '13800000003' })
  openScreen('dy/mine/myCollection')
  const tabs = () => [...document.querySelectorAll<HTMLElement>('[role=tab]')]
  await until(() => expect(tabs().length).toBeGreaterThan(1))
  tabs()[0].focus()
  await userEvent.keyboard('{ArrowRight}')
  await until(() => expect(tabs()[1].getAttribute('aria-selected')).toBe('true'))
  // The focus has to move along with the selection, or the next arrow would start from the old
  // tab.
  expect(document.activeElement).toBe(tabs()[1])
})

test('an input method keeps its Escape, and a key that is held down leaves one screen', async () => {
  await openForm()
  const form = topWindow()!
  // The first two are how browsers mark a key that an input method is using, by flag or by the old
  // code 229; the third is a key held down. They are made by hand to carry those marks, and none
  // may close the form.
  for (const init of [{ isComposing: true }, { keyCode: 229 }, { repeat: true }]) {
    document.body.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, ...init }))
    expect(form.closed).toBe(false)
  }
  await userEvent.keyboard('{Escape}')
  expect(form.closed).toBe(true)
})

test('the mouse drags and turns columns, and pulls a list without opening the row that it holds', async () => {
  const row = await openForm()
  await userEvent.click(row)
  await see('确认')
  const options = [...column(0).querySelectorAll('li')]
  const chosen = () => options.findIndex(option => option.className.includes('selected'))
  // So far up it ends with the last option, whether or not the drag is quick enough to let it roll on.
  await userEvent.dragAndDrop(only(options[2]), only(await see('确认')))
  await until(() => expect(chosen()).toBe(options.length - 1))
  // One turn of the wheel goes one option back from the last.
  await userEvent.wheel(column(0), { direction: 'up' })
  await until(() => expect(chosen()).toBe(options.length - 2))

  const list = openScreen('gaiban/mine/myMessage')
  const message = await until(() => {
    // Windows opened before stay in the document, so the row is looked up inside the new window by
    // its number.
    const row = document.querySelector(`[data-window="${list.serial}"] .van-list button`)
    expect(row).not.toBeNull()
    return row!
  })
  await answered()
  // Watching starts after the first load is answered, so a request seen from here on comes from
  // the pull.
  const asked = watchRequests(demo)
  const marked = only(message)
  // Press and release fall on the same row, which a browser takes for a click. The pull has to
  // reload the list and keep that click from opening the message.
  await userEvent.dragAndDrop(marked, marked, {
    sourcePosition: { x: 50, y: 2 },
    targetPosition: { x: 50, y: message.clientHeight - 2 },
  })
  await until(() => expect(asked.length).toBeGreaterThan(0))
  expect(topWindow()).toBe(list)

  await answered()
  // A hand that trembles clicks all the same.
  await userEvent.dragAndDrop(marked, marked, { sourcePosition: { x: 50, y: 20 }, targetPosition: { x: 50, y: 22 } })
  await until(() => expect(topWindow()).not.toBe(list))
})

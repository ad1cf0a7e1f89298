import { expect } from 'vitest'
import { allWindows, createWindow, type Params, topWindow } from '../src/platform/windows/windows'
import { see, until } from './phone'

/** A form that opens a picker; what comes back is kept, event or function first. */
export function pick(path: string, params: Params = {}) {
  const form = createWindow('/test/form', { id: 'transferApplication.html' })
  form.show()
  const got: unknown[][] = []
  for (const event of ['toNames', 'toBumen']) form.on(event, detail => got.push([event, detail]))
  for (const name of ['setBum', 'setbum']) form.offer({ [name]: (...args) => got.push([name, ...args]) })
  createWindow(`/${path}`, { opener: form, params }).show()
  /** The form has got this, once, and no other window is left above it. */
  const returned = async (...expected: unknown[]) => {
    await until(() => expect(topWindow()).toBe(form))
    await until(() => expect(got, path).toEqual([expected]))
    await new Promise(resolve => setTimeout(resolve, 20))
    expect([allWindows().at(-1), got.length]).toEqual([form, 1])
  }
  return { form, got, returned }
}

/** The rows that can be ticked on the screen on top. */
export const rows = () => [...document.querySelectorAll('section:not([inert]) label')]
export const box = (name: string) =>
  until(
    () =>
      rows()
        .find(({ textContent }) => textContent!.startsWith(name))!
        .querySelector('input')!,
  )
/** A button that only says what is missing counts as greyed out, too. */
export const canConfirm = async () => !(await see('确认')).closest('button')!.matches(':disabled, [aria-disabled=true]')
export const tick = async (name: string) => (await box(name)).click()

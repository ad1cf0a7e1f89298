import { afterEach, expect, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { createDemo, type Demo } from '../demo/server'
import type { TenantSize } from '../demo/tenant'
import { startApp } from '../src/app'
import { dropCredentials } from '../src/platform/credentials'
import { useTransport } from '../src/platform/http'
import { phoneStore, storage } from '../src/platform/storage'
import { topOf, topWindow, windows } from '../src/platform/windows'

let end: (() => void) | null = null

afterEach(() => {
  end?.()
  end = null
  useTransport(null)
})

export interface PhoneState extends TenantSize {
  /** Who is signed in already; nobody when left out. The login screen stays on top, for the test to open others. */
  phone?: string
  /** The signed-in user is led on to the frame, as in a real start. */
  enter?: boolean
  /** The guide has not been seen yet. */
  fresh?: boolean
  /** Keeps what an earlier start left on the phone, and its server. */
  again?: Demo
}

/** Starts the app on a phone of its own, against a demo server of its own. */
export async function openApp({ phone, enter, fresh, again, ...size }: PhoneState = {}): Promise<Demo> {
  end?.()
  const demo = again ?? createDemo(size)
  useTransport(request => demo.fetch(request))
  if (!again) {
    localStorage.clear()
    await dropCredentials()
    if (!fresh) phoneStore.write('launchFlag', 'true')
    phoneStore.write('notifications', 'granted')
  }
  const signIn = async () => phone && storage.write('_currentUser', JSON.stringify(await demo.signIn(phone)))
  if (enter) await signIn()
  const app = document.createElement('div')
  app.id = 'app'
  document.body.replaceChildren(app)
  end = await startApp(app)
  // The launch screen opens the next one by itself, and that one may lead on.
  await vi.waitFor(() => expect(screenOnTop()).toMatch(enter ? /\/main$/ : /\/(guide|login_new|main|respwd)$/))
  await vi.waitFor(() => expect(inView()[0]?.childElementCount).toBeGreaterThan(0))
  if (!enter) await signIn()
  return demo
}

/** What a person sees and can reach now: the window on top, its tab on top, and what stands over them. */
function inView(): Element[] {
  const top = topWindow()
  const tab = top && topOf(top.children)
  const shown = [top, tab].map(window => document.querySelector(`[data-window="${window?.serial}"]`))
  return [...shown, document.querySelector('.dialogs')].filter(element => element !== null)
}

/** The innermost visible element that carries the text, as its label or placeholder too. */
export function find(text: string | RegExp): HTMLElement | undefined {
  const matches = (found: string | null) => {
    const clean = found?.replace(/\s+/g, ' ').trim() ?? ''
    return typeof text === 'string' ? clean === text : text.test(clean)
  }
  const all = inView().flatMap(area => [...area.querySelectorAll<HTMLElement>('*')])
  const hits = all.filter(
    element =>
      !element.closest('[inert]') &&
      element.checkVisibility({ visibilityProperty: true }) &&
      (matches(element.textContent) ||
        matches(element.getAttribute('aria-label')) ||
        matches(element.getAttribute('placeholder'))),
  )
  return hits.filter(element => !hits.some(other => other !== element && element.contains(other))).at(-1)
}

/** Waits until the text can be seen. */
export async function see(text: string | RegExp): Promise<HTMLElement> {
  return vi.waitFor(
    () => {
      const element = find(text)
      if (!element)
        throw new Error(
          `cannot see ${text}; there is: ${inView()
            .map(area => area.textContent)
            .join(' | ')}`,
        )
      return element
    },
    { timeout: 5000, interval: 20 },
  )
}

export async function gone(text: string | RegExp): Promise<void> {
  await vi.waitFor(() => expect(find(text)).toBeUndefined(), { timeout: 5000, interval: 20 })
}

let marks = 0

/** Windows beneath may hold the same text, so the element gets a name of its own. */
function only(element: Element) {
  const mark = `mark-${++marks}`
  element.setAttribute('data-testid', mark)
  return page.getByTestId(mark)
}

export async function tap(text: string | RegExp): Promise<void> {
  await userEvent.click(only(await see(text)))
}

/** Types into the field with this placeholder. */
export async function enter(placeholder: string, text: string): Promise<void> {
  await userEvent.fill(only(await see(placeholder)), text)
}

/** Draws straight lines from point to point on a gesture pad; its points are numbered row by row. */
export function draw(pad: Element, route: string, end = 'pointerup'): void {
  const { x, y, width } = pad.getBoundingClientRect()
  const fire = (type: string, point: string) => {
    const at = Number(point) - 1
    const clientX = x + (width * (1 + 2 * (at % 3))) / 6
    const clientY = y + (width * (1 + 2 * Math.floor(at / 3))) / 6
    pad.dispatchEvent(new PointerEvent(type, { pointerId: 1, clientX, clientY, bubbles: true }))
  }
  fire('pointerdown', route[0])
  for (const point of route.slice(1)) fire('pointermove', point)
  fire(end, route.slice(-1))
}

/** The endpoints that are asked from now on, with the fields sent to each. */
export function watchRequests(demo: Demo): [endpoint: string, fields: Record<string, string>][] {
  const asked: [string, Record<string, string>][] = []
  const answer = demo.fetch.bind(demo)
  vi.spyOn(demo, 'fetch').mockImplementation(async request => {
    const { pathname, search } = new URL(request.url)
    const fields = Object.fromEntries(new URLSearchParams((await request.clone().text()) || search))
    asked.push([pathname.slice('/r/'.length), fields])
    return answer(request)
  })
  return asked
}

/** The path of the screen on top. */
export function screenOnTop(): string | undefined {
  return topWindow()?.path
}

export async function onScreen(path: string): Promise<void> {
  await vi.waitFor(() => expect(screenOnTop()).toBe(path), { timeout: 5000, interval: 20 })
}

export { windows }

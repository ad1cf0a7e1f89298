import { expect, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { type Attendance, type Meeting, meetings } from '../demo/meets/meetings'
import { createDemo, type Demo } from '../demo/server'
import { functionModules } from '../demo/tenant/function_modules'
import type { Person, TenantSize } from '../demo/tenant/tenant'
import { startApp } from '../src/app'
import { currentUserSet } from '../src/core/client/session_store'
import { dropCredentials } from '../src/platform/credentials'
import { useTransport } from '../src/platform/http'
import { phoneStore } from '../src/platform/storage'
import { shownBox } from '../src/platform/windows/dialogs'
import { type AppWindow, allWindows, createWindow, topOf, topWindow } from '../src/platform/windows/windows'

// Popups are there at once.
document.documentElement.style.setProperty('--van-duration-base', '1ms')

/** Waits until the check no longer fails, and answers what it gives; long enough for a busy machine. */
export const until = <T>(check: () => T | Promise<T>): Promise<T> =>
  vi.waitFor(check, { timeout: 15_000, interval: 20 })

export const pause = (time = 0) => new Promise(resolve => setTimeout(resolve, time))

/** Waits until the page has been drawn so many times. */
export async function frames(count: number): Promise<void> {
  for (let frame = 0; frame < count; frame++) await new Promise(requestAnimationFrame)
}

/** Requests of the app that runs now which wait for their answer. */
let underWay = new Set<Request>()

/** What was sent together with the question whether to send it. */
export const hasty: string[] = []

/** A tap is being answered: what is sent now was not waiting for anything. */
let tapping = false

let end: (() => void) | null = null

export function closeApp(): void {
  underWay = new Set()
  end?.()
  end = null
  useTransport(null)
}

interface PhoneState extends TenantSize {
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
  const waiting = new Set<Request>()
  underWay = waiting
  useTransport(async request => {
    const box = shownBox()
    if (tapping && box?.kind === 'confirm') hasty.push(`${box.text}: ${new URL(request.url).pathname}`)
    waiting.add(request)
    try {
      const answer = await demo.fetch(request)
      const read = answer.text.bind(answer)
      // It has come once it has been read.
      answer.text = () => {
        waiting.add(request)
        return read().finally(() => waiting.delete(request))
      }
      return answer
    } finally {
      waiting.delete(request)
      // A phone that is off hears no answer, or it would be told to the next one.
      if (waiting !== underWay) await new Promise(() => {})
    }
  })
  if (!again) {
    localStorage.clear()
    await dropCredentials()
    if (!fresh) phoneStore.write('launchFlag', 'true')
    phoneStore.write('notifications', 'granted')
  }
  if (phone && enter) handTo(demo, phone)
  const app = document.createElement('div')
  app.id = 'app'
  document.body.replaceChildren(app)
  end = await startApp(app)
  // The launch screen opens the next one by itself, and that one may lead on.
  await until(() => expect(screenOnTop()).toMatch(enter ? /\/main$/ : /\/(guide|login_new|main|respwd)$/))
  await until(() => expect(inView()[0]?.querySelector(':scope > :not(.waiting)')).toBeTruthy())
  if (phone && !enter) handTo(demo, phone)
  return demo
}

/** Who is signed in on the phone from now on. */
export function handTo(demo: Demo, phone: string): void {
  currentUserSet(demo.signIn(phone))
}

/** Opens a screen as another screen does: it knows its opener, and ends when it is left. */
export function openScreen(path: string, params: object = {}): AppWindow {
  const id = `${path.split('?')[0].split('/').at(-1)}.html`
  const window = createWindow(`/${path}`, { id, params: { ...params }, opener: topWindow() })
  window.closeOnHide = true
  window.show()
  return window
}

export const account = (demo: Demo, phone: string): Person => demo.tenant.people.find(person => person.phone === phone)!

export const moduleOf = (demo: Demo, code: string) =>
  functionModules(demo.tenant).find(({ actCode }) => actCode === code)!

export const meetingCalled = (demo: Demo, title: string): Meeting =>
  meetings(demo.tenant).find(meeting => meeting.title === title)!

/** What someone did about a meeting. */
export const partOf = (demo: Demo, { attendances }: Meeting, phone: string): Attendance =>
  attendances.find(({ userId }) => userId === account(demo, phone)._id)!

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
      (matches(element.textContent) ||
        matches(element.getAttribute('aria-label')) ||
        matches(element.getAttribute('placeholder'))) &&
      !element.closest('[inert]') &&
      element.checkVisibility({ visibilityProperty: true }),
  )
  return hits.filter(element => !hits.some(other => other !== element && element.contains(other))).at(-1)
}

/** Waits until the text can be seen. */
export async function see(text: string | RegExp): Promise<HTMLElement> {
  return until(() => {
    const element = find(text)
    if (element) return element
    const shown = inView().map(area => area.textContent)
    throw new Error(`cannot see ${text}; there is: ${shown.join(' | ')}`)
  })
}

export async function gone(text: string | RegExp): Promise<void> {
  await until(() => expect(find(text)).toBeUndefined())
}

let marks = 0

/** Windows beneath may hold the same text, so the element gets a name of its own. */
export function only(element: Element) {
  const mark = `mark-${++marks}`
  element.setAttribute('data-testid', mark)
  return page.getByTestId(mark)
}

/** What a finger on the middle of an element hits, once that is the element or the control it belongs to. */
async function reach(text: string | RegExp): Promise<[hit: Element, at: MouseEventInit]> {
  await see(text)
  let block: ScrollLogicalPosition = 'nearest'
  return until(() => {
    const element = find(text)
    const control = element?.closest<HTMLElement>('button, a, label, [role=button]') ?? element
    if (!element || !control) throw new Error(`${text} has gone`)
    if (control.matches(':disabled')) throw new Error(`${text} is disabled`)
    element.scrollIntoView({ block, inline: 'nearest', behavior: 'instant' })
    const { x, y, width, height } = element.getBoundingClientRect()
    const at = { clientX: x + width / 2, clientY: y + height / 2 }
    const hit = document.elementFromPoint(at.clientX, at.clientY)
    if (!hit || !control.contains(hit)) {
      // A finger pulls the page on, out from under a button that floats over it.
      block = 'center'
      const box = document.querySelector('.dialogs')?.textContent
      throw new Error(`${text} lies under ${hit?.outerHTML.slice(0, 200)}, with the box "${box}"`)
    }
    return [hit, at]
  })
}

/** Taps as a finger does: only what can be reached, and the focus follows unless the page keeps it. */
export async function tap(text: string | RegExp): Promise<void> {
  const [hit, at] = await reach(text)
  const fire = (type: string) =>
    hit.dispatchEvent(new MouseEvent(type, { ...at, bubbles: true, cancelable: true, composed: true, detail: 1 }))
  if (fire('mousedown')) {
    const next = hit.closest<HTMLElement>('button, a, input, textarea, select, [tabindex], [contenteditable]')
    if (next) next.focus({ preventScroll: true })
    else (document.activeElement as HTMLElement | null)?.blur()
  }
  fire('mouseup')
  tapping = true
  fire('click')
  // What else has come meanwhile takes its turn only after these.
  for (let turn = 0; turn < 50; turn++) await null
  tapping = false
  // Nobody taps again before this one shows; what moves sets out two frames later. Where frames come late, toasts would
  // be gone by then.
  await Promise.race([frames(3), pause(500)])
}

/** Pulls a list down by its track, as far as it takes to load. */
export function pullDown(track: Element): void {
  for (const [type, clientY] of Object.entries({ touchstart: 100, touchmove: 400, touchend: 400 })) {
    const touch = new Touch({ identifier: 1, target: track, clientX: 100, clientY })
    track.dispatchEvent(new TouchEvent(type, { touches: [touch], bubbles: true, cancelable: true }))
  }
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

/** What requests carry. Read out of them, it would be known only after they have left. */
const bodies = new WeakMap<Request, unknown>()

globalThis.Request = class extends Request {
  constructor(input: RequestInfo | URL, init?: RequestInit) {
    super(input, init)
    bodies.set(this, init?.body)
  }
}

/**
 * The endpoints that are asked from now on, with the fields sent to each but for the session's token; of an upload
 * only whether it is private.
 */
export function watchRequests(demo: Demo): [endpoint: string, fields: Record<string, string>][] {
  const asked: [string, Record<string, string>][] = []
  const answer = demo.fetch
  demo.fetch = request => {
    const { pathname, search } = new URL(request.url)
    const isPrivate = request.headers.get('isPrivate')
    const sent = new URLSearchParams(isPrivate ? { isPrivate } : String(bodies.get(request) || search))
    sent.delete('access_token')
    asked.push([pathname.slice('/r/'.length), Object.fromEntries(sent)])
    return answer.call(demo, request)
  }
  return asked
}

/** From now on an endpoint answers this; the function that comes back ends it. */
export function answering(demo: Demo, endpoint: string, answer: unknown): () => void {
  const usual = demo.fetch
  demo.fetch = async request =>
    new URL(request.url).pathname === `/r/${endpoint}` ? Response.json(answer) : usual.call(demo, request)
  return () => {
    demo.fetch = usual
  }
}

/** From now on an endpoint keeps its answers back; the function that comes back lets them go. */
export function holding(demo: Demo, endpoint: string): () => void {
  const usual = demo.fetch
  let release = () => {}
  const released = new Promise<void>(resolve => {
    release = resolve
  })
  demo.fetch = async request => {
    if (new URL(request.url).pathname === `/r/${endpoint}`) await released
    return usual.call(demo, request)
  }
  return release
}

/** Asks the server as the phone of someone else would. */
export async function askAs(demo: Demo, phone: string, endpoint: string, fields: Record<string, string> = {}) {
  const { access_token } = demo.signIn(phone).token
  const body = new URLSearchParams({ ...fields, access_token })
  return (await demo.fetch(new Request(`http://demo/r/${endpoint}`, { method: 'POST', body }))).json()
}

/** Long enough for what must not happen to have happened. */
export const settled = () => pause(150)

/** Waits until every request has its answer and the page has taken that in. */
export async function answered(): Promise<void> {
  do {
    await until(() => expect(underWay.size).toBe(0))
    await pause(10)
    // On a busy machine the answer is read later; some screens wait for people, though.
    for (let turn = 0; turn < 20 && allWindows().some(window => !window.idle); turn++) await pause(20)
  } while (underWay.size)
}

/** The path of the screen on top. */
export function screenOnTop(): string | undefined {
  return topWindow()?.path
}

export async function onScreen(path: string): Promise<void> {
  await until(() => expect(screenOnTop()).toBe(path))
}

import { expect, test, vi } from 'vitest'
import { oddities } from '../demo/failures'
import type { Demo } from '../demo/server'
import type { Screens } from '../src/core/kit/screens'
import { pressBack } from '../src/platform/windows/back_key'
import { dropDialogs, shownBox } from '../src/platform/windows/dialogs'
import { type AppWindow, allWindows, createWindow, type Params } from '../src/platform/windows/windows'
import { answered, frames, handTo, openApp, openScreen, pause, until, watchRequests } from './phone'

type Opening = Params | `?${string}`

interface Openings {
  /** What screens are opened with, by the beginning of their path: parameters, or what stands in their address. */
  params?: (demo: Demo) => Record<string, Opening> | Promise<Record<string, Opening>>
  /** Screens that are empty at first, or that show an empty list beside other things. */
  bare?: string[]
  /** Screens at the bottom, which cannot be left. */
  bottom?: string[]
  /** Screens whose answers begin a draft or a choice, by the beginning of their path: on a return it stays as it is. */
  drafts?: string[]
}

const element = ({ serial }: AppWindow) => document.querySelector<HTMLElement>(`[data-window="${serial}"]`)

/** Why a screen does not show its record, if so. */
function lacking(window: AppWindow, bare: boolean): string | undefined {
  const page = element(window)
  const places = [...(page?.querySelectorAll('.van-empty') ?? [])].filter(place => {
    const { left } = place.getBoundingClientRect()
    return left >= 0 && left < innerWidth && !place.closest('[inert]') && place.checkVisibility()
  })
  const said = places.map(place => place.textContent ?? '').find(text => !bare || text.includes('没有加载成功'))
  const body = page?.cloneNode(true) as HTMLElement | undefined
  body?.querySelector('.title-bar')?.remove()
  const blank = !body?.textContent?.trim() && !body?.querySelector('img, svg, canvas, iframe, input, textarea')
  return shownBox()?.text || said || (blank && !bare ? 'blank' : undefined)
}

type Faults = Record<string, unknown[]>

/**
 * Opens every screen of a field of work as it should be, with every request failing, and with answers of the wrong
 * shape: it shows itself, throws nothing, and can be left.
 */
export function testScreens(
  screens: Screens,
  { params = () => ({}), bare = [], bottom = [], drafts = [] }: Openings = {},
): void {
  const paths = Object.keys(screens)

  async function start() {
    const demo = await openApp({ phone: '13800000003' })
    const given = Object.entries(await params(demo))
    /** What was downloaded stays, whoever is signed in. */
    const kept = { ...localStorage }
    const faults: Faults = {}
    const note = (path: string) => (fault: unknown) => {
      faults[path] = [...(faults[path] ?? []), String(fault)]
    }

    async function open(path: string, whole = false, inside?: (window: AppWindow) => Promise<void>): Promise<void> {
      const report = note(path)
      vi.spyOn(globalThis, 'reportError').mockImplementation(report)
      vi.spyOn(console, 'warn').mockImplementation(report)
      // A row that cannot be drawn is left out, which is a fault only where its record is whole.
      vi.spyOn(console, 'error').mockImplementation(fault => {
        if (whole && !String(fault).includes('ResizeObserver loop')) report(fault)
      })
      handTo(demo, path.startsWith('dy/') ? '13800000001' : '13800000003')
      for (const key in kept) if (!localStorage.getItem(key)) localStorage.setItem(key, kept[key])
      const own = given.filter(([start]) => path.startsWith(start)).map(([, opening]) => opening)
      const query = own.find(opening => typeof opening === 'string') ?? ''
      const all = Object.assign({}, ...own.filter(opening => typeof opening === 'object'))
      const window = createWindow(`/${path}${query}`, { params: all })
      window.show()
      await until(() => expect(window.closed || element(window)?.querySelector(':scope > :not(.waiting)')).toBeTruthy())
      await answered()
      let lack = whole && lacking(window, bare.includes(path))
      // Long lists take some frames to be drawn.
      for (let turn = 0; lack && turn < 30; turn++) {
        await frames(1)
        lack = lacking(window, bare.includes(path))
      }
      if (lack) report(lack)
      // Addresses of pictures that have none are no words.
      const { outerHTML = '', textContent = '' } = element(window) ?? {}
      const leak =
        outerHTML.match(/.{0,30}[^/](undefined|null|NaN|Invalid Date|\[object|class="false)/) ??
        textContent?.match(/.{0,30}data:/)
      if (leak) report(leak[0])
      await inside?.(window)
      dropDialogs()
      if (!bottom.includes(path)) {
        // What the page still waits for, or has popped up, is left first.
        for (let press = 0; press < 3 && !window.closed; press++) pressBack()
        if (!window.closed) report('cannot be left')
      }
      for (const opened of allWindows()) if (opened.serial >= window.serial) opened.close()
    }
    return { demo, faults, open }
  }

  test('every screen shows a record and can be left', async () => {
    const { faults, open } = await start()
    for (const path of paths) await open(path, true)
    expect(faults).toEqual({})
  })

  test('every screen asks once, quietly, for the present state when somebody comes back to it', async () => {
    const { demo, faults, open } = await start()
    const asked = watchRequests(demo)
    for (const path of paths) {
      // What the screen before has still sent is none of this one's.
      await answered()
      asked.splice(0)
      await open(path, false, async window => {
        const first = asked.splice(0).map(request => JSON.stringify(request))
        const report = (fault: string) => {
          faults[path] = [...(faults[path] ?? []), fault]
        }
        const areas = [...(element(window)?.querySelectorAll('*') ?? [])]
        for (const area of areas) area.scrollTop = 30
        // Lists load on when they are scrolled, and a map puts itself back.
        await pause(30)
        await answered()
        const places = areas.filter(area => area.scrollTop)
        const over = openScreen('dy/mine/settings')
        await answered()
        asked.splice(0)
        over.close()
        const still = window.stays || drafts.some(start => path.startsWith(start))
        // What its user may do is asked for once.
        const lacks = first.filter(request => !request.includes('user/myfunction'))
        let waited = false
        // On a busy machine it asks later.
        for (let turn = 0; turn < 5 || (turn < 200 && lacks.length && !still && !asked.length); turn++) {
          await pause()
          waited ||= !window.idle
        }
        await answered()
        const again = asked.splice(0).map(request => JSON.stringify(request))
        if (!again.length && lacks.length && !still) report(`does not ask again: ${lacks.join()}`)
        // Tabs that show parts of one answer ask for it one by one, as they did at first.
        const times = (all: string[], request: string) => all.filter(other => other === request).length
        const twice = again.filter(request => times(again, request) > Math.max(times(first, request), 1))
        // A frame makes its other tabs a second after the first one, which may fall into the return.
        if (twice.length && !bottom.includes(path)) report(`asks twice: ${twice.join()}`)
        if (waited) report('has its reader wait')
        if (places.some(area => area.isConnected && !area.scrollTop)) report('loses the place')
      })
    }
    expect(faults).toEqual({})
  })

  test('every screen shows itself and can be left while every request fails', async () => {
    const { demo, faults, open } = await start()
    demo.fail('*', 'break')
    for (const path of paths) await open(path)
    expect(faults).toEqual({})
  })

  for (const [answer, oddity] of Object.entries(oddities)) {
    test(`every screen shows itself and can be left when all answers are ${answer}`, async () => {
      const { demo, faults, open } = await start()
      const usual = demo.fetch
      demo.fetch = async request => oddity({ request, times: 0, work: () => usual.call(demo, request) })
      for (const path of paths) await open(path)
      expect(faults).toEqual({})
    })
  }
}

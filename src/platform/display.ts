import { reactive } from 'vue'

/** The phone's screen in px: the whole page on a phone, a phone of its own size on a desktop. */
export const display = reactive({
  width: 375,
  height: 812,
  /** The strip at the foot of a phone without a home button, as far as the page reaches under it. */
  strip: 0,
})

const turned = new Set<() => void>()

/** Tells when the screen got another width, as when the phone is turned. */
export function onTurn(listener: () => void): () => void {
  turned.add(listener)
  return () => turned.delete(listener)
}

function measureStrip(phone: HTMLElement): number {
  const probe = document.createElement('div')
  probe.style.paddingBottom = 'env(safe-area-inset-bottom)'
  phone.append(probe)
  const strip = Number.parseFloat(getComputedStyle(probe).paddingBottom)
  probe.remove()
  return strip
}

export function watchDisplay(phone: HTMLElement): void {
  const measure = () => {
    const { clientWidth: width, clientHeight: height } = phone
    const other = width !== display.width
    if (width) Object.assign(display, { width, height, strip: measureStrip(phone) })
    if (width && other) for (const listener of turned) listener()
  }
  measure()
  new ResizeObserver(measure).observe(phone)
}

/** Holds the screen upright where the browser can do that. */
export function lockPortrait(): void {
  const orientation = screen.orientation as ScreenOrientation & { lock?: (way: string) => Promise<void> }
  orientation?.lock?.('portrait-primary').catch(() => {})
}

export function setStatusBar(background: string): void {
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', background)
}

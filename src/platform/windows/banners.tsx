/*
 * Keeps one reactive list of notices, newest first, and draws the first three over the app.
 * `showBanner` adds a notice and starts its timer; the timer, a tap, the close button and a wipe
 * all remove it by its serial, so whichever comes later finds nothing. Notices beyond the third
 * stay in the list with their timers running, and appear when one above them goes.
 */
import { reactive, TransitionGroup } from 'vue'
import { inFront } from '../foreground'

/** Notifications that the phone shows at its upper edge while it shows the app. */
interface Banner {
  title: string
  text: string
  tapped: () => void
}

const banners = reactive<(Banner & { serial: number })[]>([])
let count = 0

export function showBanner(banner: Banner): void {
  const serial = ++count
  banners.unshift({ ...banner, serial })
  leaveLater(serial)
}

/** Time runs only while somebody may be looking. */
function leaveLater(serial: number): void {
  // If the page is hidden when the eight seconds end, the banner stays until `inFront` resolves,
  // and then gets another eight seconds.
  setTimeout(async () => {
    if (!document.hidden) return leave(serial)
    await inFront()
    leaveLater(serial)
  }, 8000)
}

function leave(serial: number): void {
  // Positions shift as banners come and go, so only the serial is reliable. A banner already gone
  // gives -1, and splicing there would remove the last one instead.
  const at = banners.findIndex(banner => banner.serial === serial)
  if (at >= 0) banners.splice(at, 1)
}

export const dropBanners = () => void banners.splice(0)

/** A finger wipes a banner away, in whatever direction. */
const touched = { x: 0, y: 0 }
const touch = ({ touches: [{ clientX: x, clientY: y }] }: TouchEvent) => void Object.assign(touched, { x, y })
const wipe = (serial: number) => (event: TouchEvent) => {
  const [{ clientX, clientY }] = event.changedTouches
  // From (100, 40) to (120, 60) is about 28 pixels and stays a tap; to (130, 40) is 30 and wipes.
  if (Math.hypot(clientX - touched.x, clientY - touched.y) < 30) return
  // Otherwise the browser may follow the touch with a click, which would run `tapped` as well.
  event.preventDefault()
  leave(serial)
}

export function BannerStack() {
  return (
    <TransitionGroup
      tag="div"
      // Below the title bar, which leads back.
      class="pointer-events-none absolute inset-x-2 top-[calc(56px+env(safe-area-inset-top))]"
      moveClass="transition"
      enterActiveClass="transition"
      enterFromClass="-translate-y-full opacity-0"
      leaveActiveClass="absolute inset-x-0 transition"
      leaveToClass="-translate-y-full opacity-0"
    >
      {banners.slice(0, 3).map(({ serial, title, text, tapped }) => (
        <div
          key={serial}
          class="pointer-events-auto mb-2 flex touch-none items-start rounded-xl bg-white shadow-[0_4px_24px_rgb(0_0_0/0.2)]"
          onTouchstart={touch}
          onTouchend={wipe(serial)}
        >
          <button
            type="button"
            class="flex min-w-0 flex-1 items-start gap-3 py-3 pl-3 text-left"
            onClick={() => {
              leave(serial)
              tapped()
            }}
          >
            <img src={`${import.meta.env.BASE_URL}images/logo.svg`} alt="" class="size-9 flex-none rounded-md" />
            <span class="min-w-0 flex-1">
              {/* A text that says its title needs none above it. */}
              {!text.startsWith(title) && <b class="block truncate font-medium">{title}</b>}
              <span class="line-clamp-2 break-words text-sm text-muted">{text}</span>
            </span>
          </button>
          <button
            type="button"
            aria-label="关闭通知"
            class="size-11 flex-none p-3 text-faint"
            onClick={() => leave(serial)}
          >
            <svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2" aria-hidden="true">
              <path d="M6 6l12 12M18 6 6 18" />
            </svg>
          </button>
        </div>
      ))}
    </TransitionGroup>
  )
}

import { watch } from 'vue'
import { runtime } from '../runtime'
import { leaveDialog } from './dialogs'
import { type AppWindow, allWindows, inView, topOf, topWindow, windows } from './windows'

/**
 * The phone's back key, the browser's back, Escape, and the arrow in a title bar. It leaves the box that is open, else
 * ends the wait, else leaves what has popped up in the window on top, else that window, unless the window has taken the
 * key over.
 */
export function pressBack(): void {
  if (leaveDialog() || endWait() || leavePopup()) return
  const top = topWindow()
  if (top?.backKey) top.backKey()
  else top?.close()
}

const endWait = () => allWindows().filter(window => inView(window) && window.endWait()).length > 0

/** The window on top or its tab on display. */
function pageInView(): AppWindow | undefined {
  const top = topWindow()
  // What stands in a frame is part of its parent's page.
  return top && (topOf(top.children.filter(({ style }) => !style.frame)) ?? top)
}

/** The ground of what has popped up last in the window on top; what has popped up follows it. */
export function openPopup(): HTMLElement | undefined {
  // One that is fading out has been left already, and one that a text brings along is none.
  const overlays = document.querySelectorAll<HTMLElement>(
    `[data-window="${pageInView()?.serial}"] .van-overlay:not(.van-fade-leave-active, .rich-text *)`,
  )
  return [...overlays].filter(overlay => overlay.style.display !== 'none').at(-1)
}

/** A popup closes as if the user had tapped beside it. */
function leavePopup(): boolean {
  const open = openPopup()
  open?.click()
  return !!open
}

/** What the last finger did. */
interface Swipe {
  fromEdge: boolean
  /** It has gone back already. */
  done: boolean
  /** When it last moved sideways. */
  time: number
}

const edge = 30

/**
 * Lets a finger pull a window away from the left edge. Browsers have swipes of their own that go back in their history;
 * what such a swipe does is decided here too, so that one swipe never leaves two screens.
 */
function watchSwipes() {
  // A touch itself would hold its screen in memory.
  let start: { x: number; y: number } | undefined
  let swipe: Swipe | undefined

  function goBack(): void {
    if (topWindow()?.style.swipeBack === 'hide') pressBack()
  }
  function onStart(event: TouchEvent): void {
    const { touches, target } = event
    // The mouse is told as a touch, too (mouse.ts); one that sets out there marks words.
    const finger = touches.length === 1 && !((event as UIEvent) instanceof MouseEvent)
    start = finger ? { x: touches[0].clientX, y: touches[0].clientY } : undefined
    const left = (target as Element).closest?.('.phone')?.getBoundingClientRect().left ?? 0
    swipe = start && { fromEdge: start.x - left < edge, done: false, time: Number.NEGATIVE_INFINITY }
  }
  function onMove({ changedTouches: [touch] }: TouchEvent): void {
    if (!start || !swipe || !touch) return
    const [right, down] = [touch.clientX - start.x, Math.abs(touch.clientY - start.y)]
    if (Math.abs(right) > 20 && Math.abs(right) > down) swipe.time = performance.now()
  }
  function onEnd(event: TouchEvent): void {
    onMove(event)
    const [touch] = event.changedTouches
    if (!start || !swipe?.fromEdge || !touch) return
    if (touch.clientX - start.x <= 80 || Math.abs(touch.clientY - start.y) >= 60) return
    start = undefined
    swipe.done = true
    goBack()
  }
  const options = { capture: true, passive: true }
  addEventListener('touchstart', onStart, options)
  addEventListener('touchmove', onMove, options)
  addEventListener('touchend', onEnd, options)
  return {
    /** Takes a step back of the browser that was a swipe; false when it was the back key. */
    take(): boolean {
      const seen = swipe && performance.now() - swipe.time < 500 ? swipe : undefined
      // There it is always a swipe from the edge, of which the page may hear nothing else.
      if (!seen && runtime.system !== 'ios') return false
      if (!seen || (seen.fromEdge && !seen.done)) goBack()
      if (seen) seen.done = true
      return true
    },
    stop() {
      removeEventListener('touchstart', onStart, options)
      removeEventListener('touchmove', onMove, options)
      removeEventListener('touchend', onEnd, options)
    },
  }
}

/** What the app writes on its entries in the browser's history. */
interface Entry {
  /** Greater than that of any entry below. */
  number: number
  /** How long the history was before the first of them. */
  before: number
}

const entryNow = () => history.state as Entry | null

/** The entry that the app stands on. */
let held: Entry = { number: 0, before: 0 }
/** Up to this one, entries may be missing or have pages of others among them. */
let floor = 0
/** How long the history was when the app last stood at its end. Browsers keep no more than fifty entries. */
let length = 0
const full = 50
/** How often somebody may step back without a tap. */
const reserve = 10

function addEntry(): void {
  const below = entryNow()?.number ?? 0
  floor = Math.min(floor, below)
  held = { number: below + 1, before: held.before || history.length }
  history.pushState(held, '')
  length = history.length
}

/** Browsers pass over what is added without a tap, so each tap makes room for all steps back until the next one. */
function fillUp(): void {
  while (held.number - floor < reserve) addEntry()
}

/** The app takes the browser's steps back as long as it runs. */
export function holdBackKey(): void {
  const entry = entryNow()
  if (!entry) return addEntry()
  // It still stands there after a reload; after one during the start there may be nothing of the app below.
  held = entry
  floor = entry.number
  length = history.length
}

/** The next step back leaves the page; an app on the home screen ends with it. */
export function releaseBackKey(): void {
  if (!entryNow()) return
  // It ends the history, whose length then tells how far the way back is, unless the first entries have been dropped.
  addEntry()
  history.go(-Math.min(Math.max(history.length - held.before, held.number), history.length - 1))
}

export function watchBackKey(): () => void {
  const swipes = watchSwipes()
  // Scripts press without a finger.
  const onTap = ({ isTrusted }: MouseEvent) => isTrusted && windows.length && fillUp()
  const onBack = ({ state }: PopStateEvent) => {
    const isBack = (state?.number ?? 0) < held.number
    if (state) {
      held = state
      length = history.length
    }
    if (!isBack || !windows.length) return
    if (!state) addEntry()
    if (!swipes.take()) pressBack()
  }
  const onKey = (event: KeyboardEvent) => {
    // An input method has its own use for the key, and marks it so in every browser.
    const composing = event.isComposing || event.keyCode === 229
    if (event.key === 'Escape' && !event.defaultPrevented && !composing && !event.repeat) pressBack()
  }
  // Pages of others lengthen the history. Once another screen shows, no step back may be lost to them.
  const stopWatching = watch(pageInView, (page, left) => {
    const isLonger =
      length < full ? history.length > length : document.querySelector(`[data-window="${left?.serial}"] iframe`)
    if (!page || !isLonger) return
    floor = held.number
    fillUp()
  })
  addEventListener('click', onTap, true)
  addEventListener('popstate', onBack)
  addEventListener('keydown', onKey)
  return () => {
    stopWatching()
    swipes.stop()
    removeEventListener('click', onTap, true)
    removeEventListener('popstate', onBack)
    removeEventListener('keydown', onKey)
  }
}

import { runtime } from '../runtime'
import { pressBack } from './back_key'
import { topWindow } from './windows'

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
export function watchSwipes() {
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

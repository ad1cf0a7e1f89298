/*
 * Closes a window when a finger starts near its left edge and pulls right; only a window whose
 * `swipeBack` is 'hide' gets the handlers.
 */
import type { AppWindow } from './windows'

const edge = 30

/** Lets a finger pull a window away from its left edge. */
export function swipeBack(window: AppWindow) {
  if (window.style.swipeBack !== 'hide') return {}
  let start: Touch | null = null
  return {
    onTouchstartPassive(event: TouchEvent) {
      const [touch] = event.touches
      const left = (event.currentTarget as HTMLElement).getBoundingClientRect().left
      start = touch.clientX - left < edge ? touch : null
    },
    onTouchendPassive(event: TouchEvent) {
      const [touch] = event.changedTouches
      // Begun at x 10, a pull lifted at 95 closes; at 90 not.
      if (start && touch.clientX - start.clientX > 80 && Math.abs(touch.clientY - start.clientY) < 60) window.close()
      start = null
    },
  }
}

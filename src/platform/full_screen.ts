import type { AppWindow } from './windows'

/**
 * Lays a box over everything until the back key or the answered function ends it. The place where it stood keeps
 * its height, so nothing moves behind it.
 */
export function fillScreen(window: AppWindow, box: HTMLElement, left: () => void): () => void {
  const root = window.parent ?? window
  const { backKey } = root
  const place = box.parentElement!
  const leave = () => {
    if (root.backKey === leave) root.backKey = backKey
    place.style.minHeight = ''
    box.removeAttribute('popover')
    left()
  }
  root.backKey = leave
  place.style.minHeight = `${box.offsetHeight}px`
  // Only the browser's top layer lies over every window and every moved ancestor.
  box.setAttribute('popover', 'manual')
  box.showPopover?.()
  return leave
}

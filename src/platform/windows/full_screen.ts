import type { AppWindow } from './windows'

const nothing = () => {}

/** Ends what fills the screen, if anything. */
let leaveNow = nothing

/** What is said to the user must be seen. */
export const leaveFullScreen = () => leaveNow()

/**
 * Lays a box over everything until the back key or the answered function ends it. The place where it stood keeps
 * its height, so nothing moves behind it.
 */
export function fillScreen(window: AppWindow, box: HTMLElement, left: () => void): () => void {
  let root = window
  while (root.parent) root = root.parent
  const { backKey } = root
  const place = box.parentElement!
  const leave = () => {
    if (root.backKey === leave) root.backKey = backKey
    leaveNow = nothing
    place.style.minHeight = ''
    box.removeAttribute('popover')
    left()
  }
  root.backKey = leave
  leaveNow = leave
  place.style.minHeight = `${box.offsetHeight}px`
  // Only the browser's top layer lies over every window and every moved ancestor.
  box.setAttribute('popover', 'manual')
  box.showPopover?.()
  return leave
}

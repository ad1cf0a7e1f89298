import { leaveDialog } from './dialogs'
import { type AppWindow, allWindows, inView, topOf, topWindow } from './windows'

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
export function pageInView(): AppWindow | undefined {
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

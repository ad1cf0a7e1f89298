import { leaveDialog } from './dialogs'
import { topOf, topWindow } from './windows'

/**
 * The phone's back key: the browser's back and Escape. It leaves the box that is open, else what has popped up
 * in the window on top, else that window, unless the window has taken the key over.
 */
export function pressBack(): void {
  if (leaveDialog() || leavePopup()) return
  const top = topWindow()
  if (top?.backKey) top.backKey()
  else top?.close()
}

/** A popup closes as if the user had tapped beside it. */
function leavePopup(): boolean {
  const top = topWindow()
  // What stands in a frame is part of its parent's page.
  const page = top && (topOf(top.children.filter(({ style }) => !style.frame)) ?? top)
  const overlays = document.querySelectorAll<HTMLElement>(`[data-window="${page?.serial}"] .van-overlay`)
  const open = [...overlays].filter(overlay => overlay.style.display !== 'none').at(-1)
  open?.click()
  return !!open
}

export function watchBackKey(): () => void {
  const stay = () => history.pushState('app', '')
  const onBack = (event: PopStateEvent) => {
    if (event.state === 'app') return
    stay()
    pressBack()
  }
  const onKey = (event: KeyboardEvent) => {
    if (event.key === 'Escape' && !event.defaultPrevented) pressBack()
  }
  if (history.state !== 'app') stay()
  addEventListener('popstate', onBack)
  addEventListener('keydown', onKey)
  return () => {
    removeEventListener('popstate', onBack)
    removeEventListener('keydown', onKey)
  }
}

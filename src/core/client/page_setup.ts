import { display, lockPortrait, onTurn, setStatusBar } from '../../platform/display'
import { type AppWindow, allWindows } from '../../platform/windows/windows'
import { get, set } from './session_store'
import { applyTheme } from './theme'

/** Root font sizes that a user can choose, by the name of their control. */
export const fontSizes = { big: 19, mid: 17, small: 15 } as const

/** Layouts grow with the screen: 17 px at a width of 375, and again at 768. */
export function rootFontSize(width: number): number {
  return (17 * width) / (width >= 768 ? 768 : 375)
}

/** The size that the user has chosen, if any. */
export const chosenFontSize = () => Object.values(fontSizes).find(size => String(size) === get('new_Font'))

/** Before its screen runs, a window gets its font size, its colours and the status bar of its edition. */
export function setUpPage(window: AppWindow): void {
  const classic = window.path.startsWith('dy')
  window.state.fontSize = chosenFontSize() ?? rootFontSize(display.width)
  if (classic) applyTheme(window)
  setStatusBar(classic ? '#CE0000' : '#d61d1d')
}

/** A turn of the phone brings back the size that the width gives. */
export function watchTurns(): () => void {
  lockPortrait()
  return onTurn(() => {
    for (const window of allWindows()) window.state.fontSize = rootFontSize(display.width)
  })
}

/** Applies a chosen size to this window at once and to every window opened from now on. */
export function chooseFontSize(window: AppWindow, size: keyof typeof fontSizes): void {
  window.state.fontSize = fontSizes[size]
  set('new_Font', String(fontSizes[size]))
}

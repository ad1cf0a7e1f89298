import type { AppWindow } from '../../platform/windows/windows'
import { getObj } from './session_store'

/** The look that the login screen got from the server; every classic screen takes its colours from it. */
export interface ThemeRecord {
  color?: string
  btncolor?: string
  headerImg?: string
}

export const defaultColor = '#ce0000'

/** A colour with an opacity; nothing unless it has the form "#rrggbb". */
export function hexToRgba(color: string | undefined, opacity: number): string {
  const text = (color ?? '').replace(/\s/g, '')
  if (text.length !== 7) return ''
  const part = (at: number) => Number.parseInt(text.slice(at, at + 2), 16)
  return `rgba(${part(1)},${part(3)},${part(5)},${opacity})`
}

/** Paints one window; its screens use the variables through the classes of `style.css`. */
export function setTheme(window: AppWindow, color?: string, button?: string, headerImg?: string): void {
  const values: Record<string, string | undefined> = {
    '--theme': color,
    '--theme-soft': hexToRgba(color, 0.08),
    '--theme-button': button,
    '--theme-header': headerImg && `url(${JSON.stringify(headerImg)})`,
  }
  const given = Object.entries(values).filter((entry): entry is [string, string] => !!entry[1])
  window.state.theme = Object.fromEntries(given)
}

/** What the server or the phone names as a colour, when it is one. */
export function readColor(value: unknown): string | undefined {
  return typeof value === 'string' && CSS.supports('color', value.trim()) ? value.trim() : undefined
}

export function applyTheme(window: AppWindow): void {
  const { color, btncolor, headerImg } = getObj<ThemeRecord>('Theme') ?? {}
  if (readColor(color)) setTheme(window, readColor(color), readColor(btncolor), headerImg)
  else setTheme(window, defaultColor, defaultColor)
}

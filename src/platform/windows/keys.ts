import { openPopup } from './back_key'
import { shownBox } from './dialogs'

/** What the component library draws as a control without it being one by nature. */
const drawn = ':is([role=button], [role=checkbox], [role=radio], [role=switch], [role=tab], [role=menuitem])'

const optionClass = '.van-picker-column__item'
const steps: Record<string, number> = { ArrowUp: -1, ArrowLeft: -1, ArrowDown: 1, ArrowRight: 1 }

const optionsOf = (column: Element) => [
  ...column.querySelectorAll<HTMLElement>(`${optionClass}:not(${optionClass}--disabled)`),
]
const chosenIn = (column: Element) => column.querySelector<HTMLElement>(`${optionClass}--selected`)

/** The column turns to what has the focus; scrolled as well it would stand askew. */
const focus = (control: HTMLElement | null | undefined) => control?.focus({ preventScroll: true })

/** Turns a column of choices by some options, and answers where it stands then. */
export function turnColumn(column: Element, by: number): HTMLElement | undefined {
  const options = optionsOf(column)
  const next = options[options.indexOf(chosenIn(column)!) + by]
  next?.click()
  return next
}

/** The control that an arrow key leads to: the next title of a row of tabs, the next option or column of a choice. */
function next(control: HTMLElement, key: string): HTMLElement | null | undefined {
  const by = steps[key]
  const sideways = key === 'ArrowLeft' || key === 'ArrowRight'
  const column = control.closest('.van-picker-column')
  if (column && !sideways) return turnColumn(column, by)
  if (column) {
    const beside = by < 0 ? column.previousElementSibling : column.nextElementSibling
    return beside && chosenIn(beside)
  }
  if (!sideways || !control.matches('[role=tab]')) return null
  const tabs = [...control.parentElement!.querySelectorAll<HTMLElement>('[role=tab]:not([aria-disabled])')]
  const tab = tabs[tabs.indexOf(control) + by]
  tab?.click()
  return tab
}

/** Whoever has no finger gets everywhere with the keys: what looks like a button is pressed like one. */
export function watchKeys(): () => void {
  /** Where the keys were in each window before something covered it. */
  const places = new WeakMap<Element, HTMLElement>()

  function onKey(event: KeyboardEvent): void {
    const { key, target, repeat } = event
    if (event.defaultPrevented || event.ctrlKey || event.metaKey || event.altKey) return
    const control = target as HTMLElement
    if (key === 'Tab') {
      document.documentElement.dataset.tabbed = ''
      const top = [...document.querySelectorAll('.window.root:not([inert])')].at(-1)
      if (top && !openPopup() && !shownBox()) {
        if (control === document.body) focus(places.get(top))
        // Whoever goes on past the last control begins anew.
        places.delete(top)
      }
      // A column is one stop on the way, however many options it has.
      const column = control.closest('.van-picker-column')
      if (column) focus(optionsOf(column).at(event.shiftKey ? 0 : -1))
    } else if (key in steps) {
      const found = next(control, key)
      if (found) event.preventDefault()
      focus(found)
    } else if ((key === 'Enter' || key === ' ') && control.matches(`${drawn}:not(button, a, input)`)) {
      event.preventDefault()
      if (!repeat) control.click()
    }
  }

  function onFocus({ target, relatedTarget }: FocusEvent): void {
    const control = target as HTMLElement
    if (control.closest('.dialogs')) return
    const popup = openPopup()?.nextElementSibling as HTMLElement | null | undefined
    // What has popped up keeps the keys until it is left.
    if (popup && !popup.contains(control)) return popup.focus()
    const column = control.closest('.van-picker-column')
    if (column && !column.contains(relatedTarget as Node | null)) {
      column.scrollTop = 0
      focus(chosenIn(column))
    }
    const window = control.closest('.window.root')
    if (window && !popup) places.set(window, control)
  }

  addEventListener('keydown', onKey)
  addEventListener('focusin', onFocus)
  return () => {
    removeEventListener('keydown', onKey)
    removeEventListener('focusin', onFocus)
  }
}

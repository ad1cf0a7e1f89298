import { watch } from 'vue'
import { pageInView, pressBack } from './back_key'
import { watchSwipes } from './swipes'
import { windows } from './windows'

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

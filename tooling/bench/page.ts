/*
 * Starts the app and puts hooks on `window` for timing it from outside. A `screen` in the query is
 * opened through `openScreen` once `startApp` resolves, so `standsAfter` then includes that
 * screen, in milliseconds since the page's time origin.
 */
import { nextTick } from 'vue'
import { startApp } from '../../src/app'
import { type AppWindow, createWindow, type Params } from '../../src/platform/windows/windows'

/** What the bench calls from outside: the app itself, with a way to open any screen and to tell when it stands. */
declare global {
  interface Window {
    openScreen: (path: string, params?: Params) => Promise<{ time: number; close: () => void }>
    standsAfter: Promise<number>
    /** How long something takes, the transfer of its answer aside. */
    timeWork: (action: () => Promise<unknown>) => Promise<number>
  }
}

const content = (window: AppWindow) => document.querySelector(`[data-window="${window.serial}"] > :not(.waiting)`)

async function stands(window: AppWindow): Promise<void> {
  await nextTick()
  // A timeout, unlike a resolved promise, lets the browser load and draw between two looks.
  while (!content(window)) await new Promise(resolve => setTimeout(resolve))
}

window.openScreen = async (path, params) => {
  const start = performance.now()
  const opened = createWindow(path, { params })
  opened.show()
  await stands(opened)
  return { time: performance.now() - start, close: () => opened.close() }
}

window.timeWork = async action => {
  let transfer = 0
  const fetched = window.fetch
  window.fetch = async (...request) => {
    const sent = performance.now()
    const response = await fetched(...request)
    // Reading the body here counts its whole transfer; it can be read only once, so `text` then
    // hands out the kept string.
    const text = await response.text()
    transfer = performance.now() - sent
    return Object.assign(response, { text: async () => text })
  }
  const start = performance.now()
  await action()
  window.fetch = fetched
  // If the action took 100 ms and its fetch 70, this gives 30.
  return performance.now() - start - transfer
}

const alone = new URLSearchParams(location.search).get('screen')
window.standsAfter = startApp(document.getElementById('app')!).then(async () => {
  if (alone) await window.openScreen(alone)
  return performance.now()
})

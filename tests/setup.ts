import { afterEach, beforeEach, expect, vi } from 'vitest'
import { runtime } from '../src/platform/runtime'
import { dropDialogs } from '../src/platform/windows/dialogs'
import { startClock } from './clock'
import { closeApp, hasty, pause } from './phone'

const { system } = runtime

beforeEach(() => {
  startClock()
  // An app that is quit would take the page of the tests along.
  vi.spyOn(history, 'go').mockImplementation(() => history.replaceState(null, ''))
})

// Test files follow each other in one page, which spares loading the app for each; so a test leaves nothing behind.
afterEach(async () => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  runtime.system = system
  closeApp()
  // An answer that had come already may still say something.
  await pause(5)
  dropDialogs()
  expect(hasty.splice(0), 'sent before the question was answered').toEqual([])
})

import { afterEach, beforeEach, vi } from 'vitest'
import { runtime } from '../src/platform/runtime'
import { dropDialogs } from '../src/platform/windows/dialogs'
import { startClock } from './clock'
import { closeApp, pause } from './phone'

const { system } = runtime

beforeEach(startClock)

// Test files follow each other in one page, which spares loading the app for each; so a test leaves nothing behind.
afterEach(async () => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  runtime.system = system
  closeApp()
  // An answer that had come already may still say something.
  await pause(5)
  dropDialogs()
})

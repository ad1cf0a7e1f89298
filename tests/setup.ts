import { afterEach, vi } from 'vitest'
import { runtime } from '../src/platform/runtime'
import { closeApp } from './phone'

const { system } = runtime

// Test files follow each other in one page, which spares loading the app for each; so a test leaves nothing behind.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  runtime.system = system
  closeApp()
})

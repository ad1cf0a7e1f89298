import { shallowRef } from 'vue'
import type { Vek } from './vek'

/** The time by the phone's clock, in ms. Whatever reads it while it is drawn is drawn anew every few seconds. */
export function useClock(vek: Vek): () => number {
  const now = shallowRef(Date.now())
  // Timers sleep with the phone, so the clock is read at every tick.
  const timer = setInterval(() => {
    now.value = Date.now()
  }, 5000)
  vek.window.on('unload', () => clearInterval(timer))
  return () => now.value
}

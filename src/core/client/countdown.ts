import { shallowReactive } from 'vue'
import { onForeground } from '../../platform/foreground'
import type { Vek } from './vek'

const second = 1000

/** How far the date is ahead of the page's own clock, which nobody can set but which rests while the phone sleeps. */
const lead = () => Date.now() - performance.now()

/** Time since now in ms. The date counts only for what has passed since the app was left, as it does for a sleep. */
function stopwatch() {
  const begun = performance.now()
  let slept = 0
  let leftAt = document.hidden ? lead() : undefined
  const asleep = () => (leftAt === undefined ? 0 : Math.max(0, lead() - leftAt))
  const stop = onForeground(inFront => {
    slept += asleep()
    leftAt = inFront ? undefined : lead()
  })
  return { stop, passed: () => performance.now() - begun + slept + asleep() }
}

/** Counts down from a moment, not tick by tick, so a busy page and a sleeping phone cost nobody a second. */
export function useCountdown(vek: Vek, onEnd: () => void) {
  let timer: ReturnType<typeof setInterval> | undefined
  let forget = () => {}
  const stop = () => {
    clearInterval(timer)
    forget()
  }

  const countdown = shallowReactive({
    /** What is shown, in ms: each second until it is over. */
    left: 0,
    /** Whole seconds since it began. */
    passed: 0,
    start(total: number) {
      stop()
      const { passed, stop: stopListening } = stopwatch()
      forget = stopListening
      Object.assign(countdown, { left: total, passed: 0 })
      timer = setInterval(() => {
        const left = total - passed()
        countdown.passed = Math.floor((total - left) / second)
        countdown.left = Math.min(total, (Math.ceil(Math.max(left, 0) / second) + 1) * second)
        if (left > 0) return
        stop()
        onEnd()
      }, second / 4)
    },
    stop,
  })
  vek.window.on('unload', stop)
  return countdown
}

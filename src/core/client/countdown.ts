import { shallowReactive } from 'vue'
import type { Vek } from './vek'

const second = 1000

/** Time since now in ms. The first clock goes on while the phone sleeps, the second one whatever the user sets. */
function stopwatch(): () => number {
  const [date, page] = [Date.now(), performance.now()]
  return () => Math.max(Date.now() - date, performance.now() - page)
}

/** Counts down from a moment, not tick by tick, so a busy page and a sleeping phone cost nobody a second. */
export function useCountdown(vek: Vek, onEnd: () => void) {
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)

  const countdown = shallowReactive({
    /** What is shown, in ms: each second until it is over. */
    left: 0,
    /** Whole seconds since it began. */
    passed: 0,
    start(total: number) {
      const passed = stopwatch()
      Object.assign(countdown, { left: total, passed: 0 })
      stop()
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

import { onBeforeUnmount, shallowReactive } from 'vue'

/** The time that a member waits between two posts. It runs on while other screens lie on top. */
export function usePause(seconds = 0) {
  let timer: ReturnType<typeof setInterval> | undefined
  const pause = shallowReactive({
    on: false,
    /** How long it still takes, from the first second on. */
    text: undefined as string | undefined,
    begin() {
      if (!seconds) return
      const begun = Date.now()
      pause.on = true
      timer = setInterval(() => {
        // By the clock, for the phone may have slept.
        const left = seconds - Math.round((Date.now() - begun) / 1000)
        pause.on = left >= 0
        pause.text = pause.on ? `剩余时间${left}s` : undefined
        if (!pause.on) clearInterval(timer)
      }, 1000)
    },
  })
  onBeforeUnmount(() => clearInterval(timer))
  return pause
}

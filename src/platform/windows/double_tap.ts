const span = 350
const reach = 30

/**
 * The later taps of a quick series count only at the control that the first one hit. Else they would press what has just
 * come to light there: a sheet or the ground beside it, the form beneath a picker, the back arrow of the screen below, a
 * row of the next page.
 */
export function watchDoubleTaps(): () => void {
  let last = { control: null as Element | null, x: 0, y: 0, time: Number.NEGATIVE_INFINITY }

  function onClick(event: MouseEvent): void {
    // Keys and scripts press without a finger.
    if (!event.isTrusted || !event.detail) return
    const { clientX: x, clientY: y, timeStamp: time } = event
    const control = (event.target as Element).closest('button, a, label, .van-popup, .van-overlay, .window')
    // Not every phone counts taps.
    const second = event.detail > 1 || (time - last.time < span && Math.hypot(x - last.x, y - last.y) < reach)
    const dropped = second && control !== last.control
    if (dropped) {
      event.stopImmediatePropagation()
      event.preventDefault()
    }
    // What has come to light stays out of reach of a third tap, too.
    last = { control: dropped ? last.control : control, x, y, time }
  }
  addEventListener('click', onClick, true)
  return () => removeEventListener('click', onClick, true)
}

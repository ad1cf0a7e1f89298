import { turnColumn } from './keys'

/** What the component library lets fingers pull, and nothing else. Tabs have titles to click, and words to mark. */
const pulled = '.van-picker-column, .van-pull-refresh__track, .van-swipe:not(.van-tabs__track) > .van-swipe__track'

/** Rows that run on sideways and show no bar for it. */
const rows = '.sideways, .van-tabs__nav--complete'

/** So far a hand trembles while it clicks. */
const slack = 5

/** How far a wheel turns for the next option. */
const notch = 40

/** The mouse pulls lists, pages and columns of choices as a finger does, and its wheel turns the columns. */
export function watchMouse(): () => void {
  let held: Element | null = null
  let start = { x: 0, y: 0, scrolled: 0 }
  /** What was pulled is not clicked as well. */
  let moved = false
  let turned = 0

  /** Answers whether somebody took the touch. */
  function touch(type: string, { clientX, clientY }: PointerEvent): boolean {
    const point = { identifier: 0, target: held, clientX, clientY }
    const touches = type === 'touchend' ? [] : [point]
    // Browsers of a desktop need not know touches; whoever must know a real finger asks for this type.
    const event = new MouseEvent(type, { cancelable: true })
    return !held!.dispatchEvent(Object.assign(event, { touches, changedTouches: [point] }))
  }

  function onDown(event: PointerEvent): void {
    const target = event.target as Element
    moved = false
    if (event.pointerType !== 'mouse' || event.button || target.closest('input, textarea, [contenteditable]')) return
    held = target.closest(`${pulled}, ${rows}`)
    if (!held) return
    start = { x: event.clientX, y: event.clientY, scrolled: held.scrollLeft }
    touch('touchstart', event)
  }
  function onMove(event: PointerEvent): void {
    if (!held) return
    // It was let go outside of the page.
    if (!event.buttons) return onUp(event)
    const [right, down] = [event.clientX - start.x, event.clientY - start.y]
    if (!moved && Math.hypot(right, down) < slack) return
    if (held.matches(rows)) held.scrollLeft = start.scrolled - right
    if (!touch('touchmove', event) && held.scrollLeft === start.scrolled) return
    moved = true
    getSelection()?.removeAllRanges()
  }
  function onUp(event: PointerEvent): void {
    if (held) touch('touchend', event)
    held = null
  }
  function onClick(event: MouseEvent): void {
    if (!moved || !event.detail) return
    event.stopImmediatePropagation()
    event.preventDefault()
  }
  /** A picture or a link would be carried away in place of the page. */
  function onDrag(event: DragEvent): void {
    if (held) event.preventDefault()
  }
  function onWheel({ target, deltaY }: WheelEvent): void {
    const column = (target as Element).closest('.van-picker-column')
    if (!column) return
    turned += deltaY
    if (Math.abs(turned) < notch) return
    turnColumn(column, Math.sign(turned))
    turned = 0
  }

  const stop = new AbortController()
  const options = { capture: true, signal: stop.signal }
  addEventListener('pointerdown', onDown, options)
  addEventListener('pointermove', onMove, options)
  addEventListener('pointerup', onUp, options)
  addEventListener('click', onClick, options)
  addEventListener('dragstart', onDrag, options)
  addEventListener('wheel', onWheel, { passive: true, ...options })
  return () => stop.abort()
}

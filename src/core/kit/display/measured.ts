interface Measuring {
  $el: Element
  resize: () => void
}

const sliding = new WeakMap<Element, Measuring>()
/** How wide each was when it could last be seen; 0 for one that has not been seen yet. */
const widths = new WeakMap<Element, number>()

const observer = new ResizeObserver(entries => {
  for (const { target, contentRect } of entries) {
    if (!target.isConnected) observer.unobserve(target)
    const { width } = contentRect
    const before = widths.get(target)
    if (width || before === undefined) widths.set(target, width)
    // A height changes while they slide.
    if (width && before !== undefined && before !== width) sliding.get(target)?.resize()
  }
})

/**
 * A `ref` for what slides sideways. By itself it measures its place only when the window changes, and only while it can
 * be seen: a phone may be turned while another tab is in front.
 */
export function measured(instance: unknown): void {
  const found = instance as Measuring | null
  if (!found || sliding.has(found.$el)) return
  sliding.set(found.$el, found)
  observer.observe(found.$el)
}

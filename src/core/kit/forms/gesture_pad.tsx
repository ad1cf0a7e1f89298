import { defineComponent, onUnmounted, reactive } from 'vue'

/** The points are numbered 1 to 9, row by row; they lie on a ground of 300 × 300. */
const points = [1, 2, 3, 4, 5, 6, 7, 8, 9]
const column = (point: number) => (point - 1) % 3
const place = (point: number) => ({ x: 50 + 100 * column(point), y: 50 + 100 * Math.floor((point - 1) / 3) })

/** The pattern with the next point, and before it the one that the straight line to it crosses. No point comes twice. */
function withPoint(pattern: number[], next: number): number[] {
  const last = pattern.at(-1) ?? next
  const between = (last + next) / 2
  const crossed = Number.isInteger(between) && (column(last) + column(next)) % 2 === 0 ? [between] : []
  return [...new Set([...pattern, ...crossed, next])]
}

/**
 * Nine points to draw a pattern over; tells the numbers of the points, in the order drawn, when the finger lifts.
 * A pattern that is answered with false stays for a moment, marked as wrong.
 */
export const GesturePad = defineComponent({
  props: {
    /** Width and height in px on a phone 375 px wide; never more than there is room for. */
    size: { type: Number, default: 320 },
    onDraw: Function as unknown as () => (pattern: string) => unknown,
  },
  setup(props) {
    const state = reactive({ pattern: [] as number[], finger: { x: 0, y: 0 }, wrong: false })
    let pointer: number | null = null
    let fading: ReturnType<typeof setTimeout> | undefined

    function clear(): void {
      clearTimeout(fading)
      state.pattern = []
      state.wrong = false
    }
    onUnmounted(clear)

    function follow(event: PointerEvent): void {
      if (event.pointerId !== pointer) return
      const pad = (event.currentTarget as Element).getBoundingClientRect()
      // A quick finger passes points between two frames.
      const passed = event.getCoalescedEvents?.() ?? []
      for (const { clientX, clientY } of [...passed, event]) {
        const finger = { x: ((clientX - pad.x) / pad.width) * 300, y: ((clientY - pad.y) / pad.height) * 300 }
        const near = points.find(point => Math.hypot(place(point).x - finger.x, place(point).y - finger.y) < 32)
        if (near) state.pattern = withPoint(state.pattern, near)
        state.finger = finger
      }
    }

    function start(event: PointerEvent): void {
      if (pointer !== null || event.button > 0) return
      clear()
      pointer = event.pointerId
      ;(event.currentTarget as Element).setPointerCapture(pointer)
      follow(event)
    }

    function end(event: PointerEvent): void {
      if (event.pointerId !== pointer) return
      const drawn = state.pattern.join('')
      pointer = null
      state.wrong = !!drawn && event.type === 'pointerup' && props.onDraw?.(drawn) === false
      if (state.wrong) fading = setTimeout(clear, 600)
      else clear()
    }

    return () => {
      const { pattern, wrong } = state
      const line = [...pattern.map(place), ...(wrong ? [] : [state.finger])]
      const ink = wrong ? 'fill-warn stroke-warn' : 'fill-theme stroke-theme'
      return (
        <svg
          class="mx-auto block aspect-square max-w-full touch-none select-none"
          style={{ width: `${props.size / 17}rem` }}
          viewBox="0 0 300 300"
          role="img"
          aria-label="手势图案，请用手指连接圆点"
          onPointerdown={start}
          onPointermove={follow}
          onPointerup={end}
          onPointercancel={end}
          // A pattern that begins at the edge of the screen does not swipe the screen away.
          onTouchstart={(event: TouchEvent) => event.stopPropagation()}
        >
          {points.map(point => {
            const { x, y } = place(point)
            const drawn = pattern.includes(point)
            return (
              <g key={point} class={drawn ? ink : 'fill-faint stroke-line'}>
                <circle cx={x} cy={y} r="30" fill-opacity={drawn ? 0.1 : 0} stroke-width="1.5" />
                <circle cx={x} cy={y} r={drawn ? 9 : 6} stroke="none" />
              </g>
            )
          })}
          {pattern.length > 0 && (
            <polyline
              class={ink}
              fill-opacity="0"
              points={line.map(({ x, y }) => `${x},${y}`).join(' ')}
              stroke-width="4"
              stroke-linecap="round"
              stroke-linejoin="round"
            />
          )}
        </svg>
      )
    }
  },
})

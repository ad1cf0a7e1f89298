/*
 * Draws a round stamp as inline SVG: a tick for a pass, a larger cross for a fail. Strokes use
 * currentColor, so the text class alone decides the colour of rings and sign.
 */
import './passed_mark.css'

/** A stamp that tells at a glance how an exam went. */
export function PassedMark({ passed, moving }: { passed: boolean; moving?: boolean }) {
  return (
    <svg
      class={['flex-none', passed ? 'size-20 text-good' : 'size-26 text-bad', moving && 'stamped']}
      viewBox="0 0 80 80"
      fill="none"
      stroke="currentColor"
      stroke-width="3"
      role="img"
      aria-label={passed ? '通过' : '未通过'}
    >
      <circle cx="40" cy="40" r="36" />
      <circle cx="40" cy="40" r="30" stroke-width="1" stroke-dasharray="2 4" />
      <path d={passed ? 'm26 41 10 10 18-21' : 'M29 29l22 22M51 29 29 51'} stroke-width="6" stroke-linecap="round" />
    </svg>
  )
}

/*
 * Draws the flag and the people before it as vector pictures without any state. Places and sizes
 * come from plain arithmetic, so each drawing looks the same.
 */
import type { FunctionalComponent } from 'vue'

/** A star with one point turned by some degrees. */
function star(x: number, y: number, size: number, turn = 0): string {
  // Ten corners, 36 degrees apart, lie in turn on the outer and the inner radius. As y grows
  // downwards, -90 puts the first one on top: star(5, 5, 3) begins at 5.00,2.00.
  return Array.from({ length: 10 }, (_, at) => {
    const angle = ((at * 36 - 90 + turn) * Math.PI) / 180
    const far = at % 2 ? size * 0.382 : size
    return `${(x + far * Math.cos(angle)).toFixed(2)},${(y + far * Math.sin(angle)).toFixed(2)}`
  }).join(' ')
}

/**
 * Each small star points at the centre of the large one, at 5,5. The added 90 cancels the -90 in
 * star: from 10,2 the direction is about 149 degrees, so the turn is about 239.
 */
const small = [
  [10, 2],
  [12, 4],
  [12, 7],
  [10, 9],
].map(([x, y]) => star(x, y, 1, (Math.atan2(5 - y, 5 - x) * 180) / Math.PI + 90))

export const Flag: FunctionalComponent = () => (
  <svg class="flag" viewBox="0 0 30 20" role="img" aria-label="国旗">
    <path d="M0 0h30v20H0Z" fill="#de2910" />
    {[star(5, 5, 3), ...small].map(points => (
      <polygon key={points} points={points} fill="#ffde00" />
    ))}
  </svg>
)

/** People who stand with their backs to the viewer and look up. */
export const People: FunctionalComponent = () => (
  <svg class="flag-people" viewBox="0 0 375 90" preserveAspectRatio="none" aria-hidden="true">
    {Array.from({ length: 13 }, (_, at) => {
      const x = 8 + at * 30
      // Heads take five heights from 24 to 36 in a repeating pattern: 24, 30, 36, 27, 33.
      const y = 24 + ((at * 7) % 5) * 3
      return (
        <g key={at} fill={at % 2 ? '#2c3e50' : '#34495e'}>
          <circle cx={x} cy={y} r="8.5" fill="#3a2a22" />
          <path d={`M${x - 15} 90V${y + 22}q0-11 15-11t15 11V90Z`} />
        </g>
      )
    })}
  </svg>
)

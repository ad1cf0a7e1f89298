/*
 * Draws a rating as a row of icons with a single spoken label for screen readers.
 */
import { Icon } from '../core/kit/display/icon'

/** Five stars, the first ones lit. */
export function Stars({ lit }: { lit: number }) {
  // With lit at 3, positions 0, 1 and 2 are coloured. NaN colours none and is read out as 0.
  return (
    <span class="flex" role="img" aria-label={`${lit || 0}颗星`}>
      {[0, 1, 2, 3, 4].map(at => (
        <Icon key={at} name="star" class={['size-5! fill-current', at < lit ? 'text-star' : 'text-line']} />
      ))}
    </span>
  )
}

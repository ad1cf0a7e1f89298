import { clockText } from '../../client/texts'
import './player.css'

interface Props {
  /** Both in seconds. */
  position: number
  duration: number
  /** Where the knob stands, from 0 to 1, when it is not at the position. */
  knob?: number
  onSeek: (part: number) => void
}

/** How far something has played, between its times; a finger moves it on or back. */
export function SeekBar({ position, duration, knob = duration && position / duration, onSeek }: Props) {
  function drag(event: PointerEvent): void {
    const track = event.currentTarget as HTMLElement
    if (event.type === 'pointerdown') track.setPointerCapture(event.pointerId)
    if (!duration || !track.hasPointerCapture(event.pointerId)) return
    onSeek(Math.min(Math.max(event.offsetX / track.clientWidth, 0), 1))
  }
  return (
    <>
      <span>{clockText(position)}</span>
      <div
        class="player-seek"
        role="progressbar"
        aria-label="播放进度"
        aria-valuemax={Math.floor(duration)}
        aria-valuenow={Math.floor(position)}
        style={{ '--played': knob }}
        onPointerdown={drag}
        onPointermove={drag}
        // The pages of the app do not move with it.
        onTouchstart={(event: TouchEvent) => event.stopPropagation()}
      />
      <span>{clockText(duration)}</span>
    </>
  )
}

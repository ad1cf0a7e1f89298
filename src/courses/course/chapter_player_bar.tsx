/*
 * Draws the controls of an audio player: a bar for the position, the times, and buttons to play
 * and to jump. `usePlayer` holds the player and its state, which the render reads anew, so the bar
 * keeps no position of its own. The slider is inert and merely shows where the recording stands.
 */
import { Slider } from 'vant'
import { defineComponent } from 'vue'
import type { PlayerOptions } from '../../core/client/media_player'
import { clockText } from '../../core/client/texts'
import { IconButton } from '../../core/kit/display/icon_button'
import { usePlayer } from '../../core/kit/display/use_player'

interface Props {
  source: string
  options: PlayerOptions
  /** Seconds that the buttons at the sides go; without any they stand there pale. */
  step?: number
  /** How a second that has not passed whole is shown. */
  round?: (seconds: number) => number
}

/** Plays a recording from the foot of its page. */
export const ChapterPlayerBar = defineComponent((props: Props) => {
  const { player, state, playButton } = usePlayer('audio', () => props.source, props.options)
  // `seek` takes a share of the whole, not seconds: at 50 of 60 seconds a step of 15 gives 65 /
  // 60, which is cut to 1, the end. Without a duration the button is disabled, so nothing is
  // divided by 0.
  const sideButton = (label: string, icon: 'rewind' | 'forward', step = 0) => {
    const { duration, position } = state()
    return (
      <IconButton
        class="size-12! disabled:text-faint"
        icon={icon}
        label={label}
        onTap={() => player.value?.seek(Math.min((position + step) / duration, 1))}
        disabled={!step || !duration}
      />
    )
  }
  return () => {
    // By default 61.7 seconds show as 61; with `Math.round` they show as 62.
    const { step = 0, round = Math.floor } = props
    const { duration, position } = state()
    return (
      <div class="py-2">
        <div class="py-2" inert>
          <Slider modelValue={position} max={duration || 1} step={0.1} buttonSize="0.8rem" />
        </div>
        <div class="flex justify-between text-sm text-muted tabular-nums">
          <span>{clockText(round(position))}</span>
          <span>{clockText(round(duration))}</span>
        </div>
        <div class="flex items-center justify-center gap-8">
          {sideButton('后退', 'rewind', -step)}
          {playButton('grid size-14 place-items-center rounded-full bg-theme text-white')}
          {sideButton('前进', 'forward', step)}
        </div>
      </div>
    )
  }
})

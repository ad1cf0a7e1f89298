/*
 * Draws a bar with a play button, title and seek bar for one recording; usePlayer holds the
 * playback, and the bar shows its state and passes seeks back to it.
 */
import { defineComponent } from 'vue'
import { IconButton } from './icon_button'
import { SeekBar } from './seek_bar'
import { usePlayer } from './use_player'

interface Props {
  title: string
  source: string
  /** Has a mark that ends it. */
  onClose?: () => void
}

/** Plays a recording from its beginning, or from wherever a finger moves it to. */
export const AudioBar = defineComponent((props: Props) => {
  // The source goes in as a function, so it is read from the props when asked for.
  const { player, state, playButton } = usePlayer('audio', () => props.source, {})
  return () => {
    // Read inside the render function, so the seek bar is drawn from the current position and
    // duration.
    const { position, duration } = state()
    return (
      <div class="flex items-center gap-3 rounded-lg bg-ground p-2">
        {playButton()}
        <div class="min-w-0 flex-1">
          <p class="truncate">{props.title}</p>
          <div class="-my-2 flex items-center gap-2.5 text-sm text-muted tabular-nums [&>.player-seek]:text-theme">
            <SeekBar position={position} duration={duration} onSeek={part => player.value?.seek(part)} />
          </div>
        </div>
        {props.onClose && <IconButton class="-mr-2" icon="close" label="关闭" onTap={props.onClose} />}
      </div>
    )
  }
})

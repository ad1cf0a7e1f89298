import { defineComponent } from 'vue'
import { clockText } from '../../client/texts'
import { IconButton } from './icon_button'
import { usePlayer } from './use_player'

interface Props {
  title: string
  source: string
  /** Has a mark that ends it. */
  onClose?: () => void
}

/** Plays a recording, with its position and its length; it goes on where it stopped. */
export const AudioBar = defineComponent((props: Props) => {
  const { state, playButton } = usePlayer('audio', () => props.source, {
    get record() {
      return { _id: props.source }
    },
  })
  return () => {
    const { position, duration } = state()
    return (
      <div class="flex items-center gap-3 rounded-lg bg-ground p-2">
        {playButton()}
        <span class="min-w-0 flex-1 truncate">{props.title}</span>
        <span class="flex-none text-sm text-muted tabular-nums">
          {clockText(position)}/{clockText(duration)}
        </span>
        {props.onClose && <IconButton class="-mr-2" icon="close" label="关闭" onTap={props.onClose} />}
      </div>
    )
  }
})

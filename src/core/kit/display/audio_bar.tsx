import { defineComponent, onBeforeUnmount, onMounted, shallowRef, watch } from 'vue'
import type { Player } from '../../client/media_player'
import { clockText } from '../../client/texts'
import { useVek } from '../../client/vek'
import { Icon } from './icon'

interface Props {
  title: string
  source: string
  /** Has a mark that ends it. */
  onClose?: () => void
}

/** Plays a recording, with its position and its length; it goes on where it stopped. */
export const AudioBar = defineComponent((props: Props) => {
  const vek = useVek()
  const control = shallowRef<HTMLElement>()
  const player = shallowRef<Player>()
  const bind = () => {
    player.value = vek.audio(control.value!, props.source, { record: { _id: props.source } })
  }
  onMounted(bind)
  watch(() => props.source, bind)
  onBeforeUnmount(() => player.value?.release())
  return () => {
    const { playing = false, position = 0, duration = 0 } = player.value ?? {}
    return (
      <div class="flex items-center gap-3 rounded-lg bg-ground p-2">
        <button
          ref={control}
          type="button"
          class="grid size-11 flex-none place-items-center rounded-full bg-theme-soft text-theme [&_path]:fill-current"
          aria-label={playing ? '暂停' : '播放'}
        >
          <Icon name={playing ? 'pause' : 'play'} />
        </button>
        <span class="min-w-0 flex-1 truncate">{props.title}</span>
        <span class="flex-none text-sm text-muted tabular-nums">
          {clockText(position)}/{clockText(duration)}
        </span>
        {props.onClose && (
          <button type="button" class="-mr-2 grid size-11 place-items-center" aria-label="关闭" onClick={props.onClose}>
            <Icon name="close" />
          </button>
        )}
      </div>
    )
  }
})

import { onBeforeUnmount, onMounted, shallowRef, watch } from 'vue'
import type { Player, PlayerKind, PlayerOptions } from '../../client/media_player'
import { useVek } from '../../client/vek'
import { Icon } from './icon'

const idle = { playing: false, full: false, duration: 0, position: 0 }

const round = 'grid size-11 flex-none place-items-center rounded-full bg-theme-soft text-theme'

/** A player and the button that starts and pauses it; another source gets a new player. */
export function usePlayer(kind: PlayerKind, source: () => string, options: PlayerOptions) {
  const vek = useVek()
  const control = shallowRef<HTMLElement>()
  const player = shallowRef<Player>()
  const bind = () => {
    player.value = vek[kind](control.value!, source(), options)
  }
  const state = () => player.value ?? idle
  onMounted(bind)
  watch(source, bind)
  onBeforeUnmount(() => player.value?.release())

  /** Small and round unless it gets a look of its own. */
  const playButton = (look: unknown = round) => {
    const { playing } = state()
    return (
      <button
        ref={control}
        type="button"
        class={['[&_path]:fill-current', look]}
        aria-label={playing ? '暂停' : '播放'}
      >
        <Icon name={playing ? 'pause' : 'play'} />
      </button>
    )
  }
  return { control, player, bind, state, playButton }
}

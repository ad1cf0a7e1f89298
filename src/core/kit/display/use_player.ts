import { onBeforeUnmount, onMounted, shallowRef, watch } from 'vue'
import type { Player, PlayerKind, PlayerOptions } from '../../client/media_player'
import { useVek } from '../../client/vek'

const idle = { playing: false, full: false, duration: 0, position: 0 }

/** The player of a control that a component draws; another source gets a new one. */
export function usePlayer(kind: PlayerKind, source: () => string, options: PlayerOptions) {
  const vek = useVek()
  const control = shallowRef<HTMLElement>()
  const player = shallowRef<Player>()
  const bind = () => {
    player.value = vek[kind](control.value!, source(), options)
  }
  onMounted(bind)
  watch(source, bind)
  onBeforeUnmount(() => player.value?.release())
  return { control, player, bind, state: () => player.value ?? idle }
}

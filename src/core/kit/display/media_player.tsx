import { defineComponent, onBeforeUnmount, type PropType, ref, watch, withModifiers } from 'vue'
import { runtime } from '../../../platform/runtime'
import type { PlayerKind, PlayerOptions } from '../../client/media_player'
import { Icon } from './icon'
import { SeekBar } from './seek_bar'
import { usePlayer } from './use_player'
import './player.css'

const ios = runtime.system === 'ios'

const stop = (event: Event) => event.stopPropagation()

/** Touches here neither move nor open what lies behind. */
const still = { onTouchstartPassive: stop, onClick: stop }

/**
 * Plays an address or a file of the app's folders. "audio" is a round button; a "video" follows the height of its
 * picture; "video1" and "video2" are as high as their class says, and "video2" has a bar with the time.
 */
export const MediaPlayer = defineComponent({
  props: {
    kind: { type: String as PropType<PlayerKind>, required: true },
    source: { type: String, required: true },
    record: Object,
    copy: String,
    poster: String,
    onPlay: Function as PropType<PlayerOptions['onPlay']>,
    onPause: Function as PropType<PlayerOptions['onPause']>,
    onEnd: Function as PropType<PlayerOptions['onEnd']>,
    onProgress: Function as PropType<PlayerOptions['onProgress']>,
  },
  setup(props) {
    const { player, bind, state, playButton } = usePlayer(props.kind, () => props.source, props)
    /** The user has touched it a moment ago. */
    const awake = ref(true)
    let timer: ReturnType<typeof setTimeout>

    const wake = () => {
      awake.value = true
      clearTimeout(timer)
      timer = setTimeout(() => {
        awake.value = false
      }, 2000)
    }
    // What plays is not interrupted.
    watch(
      () => props.copy,
      () => player.value?.playing || bind(),
    )
    onBeforeUnmount(() => clearTimeout(timer))

    return () => {
      const { kind } = props
      const { playing, full, duration, position } = state()
      if (kind === 'audio') return playButton()
      const barShown = awake.value || (ios && !full)
      const faded = kind === 'video2' ? !barShown && 'opacity-0' : ios ? 'opacity-0' : !awake.value && 'opacity-40'
      const fullButton = (
        <button
          type="button"
          class="grid size-11 flex-none place-items-center text-white"
          aria-label={full ? '退出全屏' : '全屏'}
          onClick={withModifiers(() => player.value?.setFull(!full), ['stop'])}
        >
          <Icon name={full ? 'shrink' : 'expand'} />
        </button>
      )
      return (
        <div class={['film-place', kind === 'video1' && 'aspect-video', kind === 'video2' && 'aspect-[376/210]']}>
          <div class="player-box" onPointerdown={wake} onPointermove={wake} {...(full ? still : {})}>
            {playButton(['player-control', playing && faded])}
            {kind === 'video2' ? (
              <div class={['player-bar', !barShown && 'invisible opacity-0']} {...still}>
                <SeekBar position={position} duration={duration} onSeek={part => player.value?.seek(part)} />
                {fullButton}
              </div>
            ) : (
              (full || (kind === 'video' && !ios)) && <div class="absolute right-0 bottom-0">{fullButton}</div>
            )}
          </div>
        </div>
      )
    }
  },
})

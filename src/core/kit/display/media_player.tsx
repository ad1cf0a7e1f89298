import { defineComponent, onBeforeUnmount, type PropType, ref, watch, withModifiers } from 'vue'
import { runtime } from '../../../platform/runtime'
import type { PlayerKind, PlayerOptions } from '../../client/media_player'
import { clockText } from '../../client/texts'
import { Icon } from './icon'
import { usePlayer } from './use_player'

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
    const { control, player, bind, state } = usePlayer(props.kind, () => props.source, props)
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
    const seek = (event: PointerEvent) => {
      const bar = event.currentTarget as HTMLElement
      if (event.type === 'pointerdown') bar.setPointerCapture(event.pointerId)
      if (bar.hasPointerCapture(event.pointerId)) player.value?.seek(event.offsetX / bar.clientWidth)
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
      const label = playing ? '暂停' : '播放'
      const icon = <Icon name={playing ? 'pause' : 'play'} />
      if (kind === 'audio') {
        const look =
          'grid size-11 flex-none place-items-center rounded-full bg-theme-soft text-theme [&_path]:fill-current'
        return (
          <button ref={control} type="button" class={look} aria-label={label}>
            {icon}
          </button>
        )
      }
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
        <div class={[kind === 'video1' && 'aspect-video', kind === 'video2' && 'aspect-[376/210]']}>
          <div class="player-box" onPointerdown={wake} onPointermove={wake} {...(full ? still : {})}>
            <button
              ref={control}
              type="button"
              class={['player-control [&_path]:fill-current', playing && faded]}
              aria-label={label}
            >
              {icon}
            </button>
            {kind === 'video2' ? (
              <div class={['player-bar', !barShown && 'invisible opacity-0']} {...still}>
                <span>{clockText(position)}</span>
                <div
                  class="player-seek"
                  role="progressbar"
                  aria-label="播放进度"
                  aria-valuemax={Math.floor(duration)}
                  aria-valuenow={Math.floor(position)}
                  style={{ '--played': duration ? position / duration : 0 }}
                  onPointerdown={seek}
                  onPointermove={seek}
                />
                <span>{clockText(duration)}</span>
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

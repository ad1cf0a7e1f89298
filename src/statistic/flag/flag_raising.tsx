import { defineComponent, shallowReactive } from 'vue'
import { clockText } from '../../core/client/texts'
import { Icon } from '../../core/kit/display/icon'
import { usePlayer } from '../../core/kit/display/use_player'
import { Page } from '../../core/kit/page/page'
import './flag_raising.css'
import { flagHeight, isOver } from './flag_height'
import { Flag, People } from './scene'

const anthem = new URL(`${import.meta.env.BASE_URL}dy/static/guoge.mp3`, location.href).href

/** The anthem plays, and the flag climbs its pole with it. */
export default defineComponent(() => {
  const state = shallowReactive({
    /** From the start of the anthem until its end. */
    begun: false,
    position: 0,
    /** Where the knob stands, from 0 to 1. */
    knob: 0,
    muted: false,
  })
  const {
    control,
    player,
    state: playing,
  } = usePlayer('audio', () => anthem, {
    onPlay() {
      state.begun = true
    },
    onProgress(duration, position) {
      if (!isOver(position, duration)) Object.assign(state, { position, knob: duration ? position / duration : 0 })
      else {
        player.value?.pause()
        state.begun = false
      }
    },
  })
  const over = () => isOver(playing().position, playing().duration)

  /** Once it is over, the anthem begins anew. */
  const rewind = () => over() && player.value?.seek(0)
  function start(): void {
    if (!playing().playing) control.value?.click()
  }
  function mute(): void {
    state.muted = !state.muted
    player.value?.mute(state.muted)
  }

  function drag(event: PointerEvent): void {
    const track = event.currentTarget as HTMLElement
    if (event.type === 'pointerdown') track.setPointerCapture(event.pointerId)
    if (!track.hasPointerCapture(event.pointerId) || !playing().duration) return
    const { left, width } = track.getBoundingClientRect()
    const part = Math.min(Math.max((event.clientX - left) / width, 0), 1)
    state.knob = part
    player.value?.seek(Math.round(part * 100) / 100)
  }
  // The pages of the app do not move with it.
  const still = { onTouchstart: (event: TouchEvent) => event.stopPropagation() }

  const bar = () => {
    const { duration, playing: plays } = playing()
    return (
      <div class="flag-bar">
        <button
          ref={control}
          type="button"
          class="grid h-full w-11 flex-none place-items-center [&_path]:fill-current"
          aria-label={plays ? '暂停' : '播放'}
          {...{ onClickCapture: rewind }}
        >
          <Icon name={plays ? 'pause' : 'play'} />
        </button>
        <span>{clockText(state.position)}</span>
        <div
          class="player-seek"
          role="progressbar"
          aria-label="播放进度"
          aria-valuemax={Math.floor(duration)}
          aria-valuenow={Math.floor(state.position)}
          style={{ '--played': state.knob }}
          onPointerdown={drag}
          onPointermove={drag}
          {...still}
        />
        <span>{clockText(duration)}</span>
        <button
          type="button"
          class="grid h-full w-11 flex-none place-items-center"
          aria-label={state.muted ? '打开声音' : '静音'}
          onClick={mute}
        >
          <Icon name={state.muted ? 'muted' : 'sound'} />
        </button>
      </div>
    )
  }
  return () => (
    <Page title="升国旗" fixed>
      <section class="flag-scene">
        <div class="flag-pole" />
        <Flag style={{ bottom: `${flagHeight(state.position, playing().duration)}em` }} />
        <People />
        {bar()}
        <button type="button" class={['flag-start', state.begun && 'begun']} onClick={start}>
          升国旗唱国歌
        </button>
      </section>
    </Page>
  )
})

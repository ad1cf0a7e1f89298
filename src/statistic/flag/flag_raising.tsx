/*
 * Plays the anthem and raises the flag along with it. The player reports its progress, which is
 * copied into the state, and the flag's height and the seek bar are drawn from there. The large
 * button and the small one in the bar both start the same player.
 */
import { defineComponent, shallowReactive } from 'vue'
import { Icon } from '../../core/kit/display/icon'
import { SeekBar } from '../../core/kit/display/seek_bar'
import { usePlayer } from '../../core/kit/display/use_player'
import { Page } from '../../core/kit/page/page'
import './flag_raising.css'
import { flagHeight, isOver } from './flag_height'
import { Flag, People } from './scene'

/**
 * Made absolute from the page's own address, so a relative base works as well.
 */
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
    playButton,
    state: playing,
  } = usePlayer('audio', () => anthem, {
    onPlay() {
      state.begun = true
    },
    onProgress(duration, position) {
      // The position that counts as the end is not stored, so the flag stays at the last height
      // before it. With a duration of 46.5 seconds, that end is reached at 46.
      if (!isOver(position, duration)) Object.assign(state, { position, knob: duration ? position / duration : 0 })
      else {
        player.value?.pause()
        state.begun = false
      }
    },
  })
  // Asks the player and not the state, whose position stops short of the end.
  const over = () => isOver(playing().position, playing().duration)

  /** Once it is over, the anthem begins anew. */
  const rewind = () => over() && player.value?.seek(0)
  // Does nothing while the anthem is playing.
  function start(): void {
    if (!playing().playing) control.value?.click()
  }
  function mute(): void {
    state.muted = !state.muted
    player.value?.mute(state.muted)
  }

  function seek(part: number): void {
    // The knob moves at once instead of waiting for the next progress. The player gets the share
    // rounded to hundredths: 0.4567 becomes 0.46.
    state.knob = part
    player.value?.seek(Math.round(part * 100) / 100)
  }

  const buttonLook = 'grid h-full w-11 flex-none place-items-center'
  // Rewind listens in the capture phase, so it runs before the button's own handler, and a
  // finished anthem is back at its start before it plays again.
  const bar = () => (
    <div class="flag-bar">
      <span class="h-full" {...{ onClickCapture: rewind }}>
        {playButton(buttonLook)}
      </span>
      <SeekBar position={state.position} duration={playing().duration} knob={state.knob} onSeek={seek} />
      <button type="button" class={buttonLook} aria-label={state.muted ? '打开声音' : '静音'} onClick={mute}>
        <Icon name={state.muted ? 'muted' : 'sound'} />
      </button>
    </div>
  )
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

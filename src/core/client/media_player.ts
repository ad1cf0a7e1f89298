import { shallowReactive } from 'vue'
import { files, isFilePath } from '../../platform/files'
import { runtime } from '../../platform/runtime'
import { fillScreen } from '../../platform/windows/full_screen'
import type { AppWindow } from '../../platform/windows/windows'
import { settings } from '../../settings'
import type { Dialogs } from './dialogs'
import { cacheKeys, getObj, set } from './session_store'

const video = { id: '_id', type: 'video/mp4', fault: '视频不可用，请稍后重试！' }

/** Each kind: under which id of the record a position is kept, what is played, and what is said when it cannot be. */
const kinds = {
  audio: { id: '_id', type: 'audio/mpeg', fault: '音频不可用，请稍后重试！' },
  video,
  video1: video,
  video2: { ...video, id: 'chapterId' },
}

export type PlayerKind = keyof typeof kinds

export interface PlayerOptions {
  /** What the control stands for; without it no position is kept. */
  record?: object
  /** A copy on the phone, played in place of the address as long as it is there. */
  copy?: string
  /** Where it begins, in seconds, when no position is kept; what was played to its end begins anew. */
  from?: number
  /** The picture that is shown before a video plays. */
  poster?: string
  onPlay?: () => void
  /** Runs once for every pause; `failed` says that playing could not go on. */
  onPause?: (failed: boolean) => void
  onEnd?: () => void
  /** Both in seconds; a length that is not known is 0. */
  onProgress?: (duration: number, position: number) => void
}

/** A player and its state, for screens that draw it. */
export interface Player {
  playing: boolean
  /** It fills the screen. */
  full: boolean
  /** In seconds; 0 while it is not known. */
  duration: number
  position: number
  setFull: (full: boolean) => void
  /** Goes to a part of the length, from 0 to 1. */
  seek: (part: number) => void
  mute: (muted: boolean) => void
  pause: (failed?: boolean) => void
  release: () => void
}

interface Screen {
  window: AppWindow
  talk: Dialogs
  players: Map<HTMLElement, Player>
}

/** What plays now, or has played last. A screen beneath goes on playing, but nobody hears two at once. */
let heard: Pick<Player, 'pause'> | undefined

function hear(now: Pick<Player, 'pause'>): void {
  if (heard !== now) heard?.pause()
  heard = now
}

const ownMedia = new WeakSet<HTMLMediaElement>()

/** What stands in the text of an article has controls of its own. */
function listen({ target }: Event): void {
  const media = target as HTMLMediaElement
  if (!ownMedia.has(media) && !media.muted) hear(media)
}
document.addEventListener('play', listen, true)

const positions = () => getObj<Record<string, number>>(cacheKeys.playTime) ?? {}

function createPlayer(
  kind: PlayerKind,
  control: HTMLElement,
  address: string,
  options: PlayerOptions,
  { window, talk, players }: Screen,
): Player {
  const { id, type, fault } = kinds[kind]
  const media = document.createElement(kind === 'audio' ? 'audio' : 'video')
  ownMedia.add(media)
  const bound = new AbortController()
  const { signal } = bound
  let ready = false
  /** A tap after a failure tries once more before it complains. */
  let retrying = false
  let leaveFull = () => {}
  let { from = 0 } = options

  const player = shallowReactive<Player>({
    playing: false,
    full: false,
    duration: 0,
    position: 0,
    setFull(full) {
      if (full === player.full) return
      player.full = full
      if (!full) return leaveFull()
      leaveFull = fillScreen(window, control.parentElement!, () => {
        player.full = false
      })
    },
    seek(part) {
      // A position of 0 would not take the place of the one that is kept.
      media.currentTime = Math.max(part, 1e-4) * player.duration
    },
    mute(muted) {
      media.muted = muted
    },
    pause(failed = false) {
      media.pause()
      if (!player.playing) return
      player.playing = false
      options.onPause?.(failed)
    },
    release() {
      player.setFull(false)
      player.pause()
      bound.abort()
      players.delete(control)
      media.removeAttribute('src')
      media.load()
      media.remove()
      if (heard === player) heard = undefined
    },
  })

  const mediaId = () => String((options.record as Record<string, unknown> | undefined)?.[id] ?? '')

  function started(): void {
    if (player.playing) return
    player.playing = true
    hear(player)
    options.onPlay?.()
  }

  function toggle(event: Event): void {
    event.stopPropagation()
    if (!ready) {
      player.setFull(false)
      talk.alert(fault)
      if (media.error) media.load()
    } else if (player.playing) player.pause()
    else {
      if (kind === 'audio') started()
      const position = Number(positions()[mediaId()])
      if (media.error) {
        retrying = true
        from = media.currentTime || from
        media.load()
      }
      if (position > 0 && Number.isFinite(position)) media.currentTime = position
      media.play().catch(() => media.paused && player.pause(true))
      if (kind === 'video1' && runtime.system !== 'ios') player.setFull(true)
    }
  }

  /** What is not known yet counts as 0. */
  function measure(): void {
    player.duration = Number.isFinite(media.duration) ? media.duration : 0
  }

  function progress(): void {
    const { currentTime: position, ended } = media
    // Some browsers lose it when playing begins, and don't tell that they know it again.
    measure()
    const key = mediaId()
    player.position = position
    if (key && !ended) {
      const kept = positions()
      if (position) set(cacheKeys.playTime, { ...kept, [key]: position })
      else if (kept[key]) return
    }
    options.onProgress?.(player.duration, position)
  }

  const events: Record<string, () => void> = {
    loadedmetadata: () => {
      ready = true
      retrying = false
      if (from > 0 && from < media.duration - 1) media.currentTime = from
    },
    // A browser that saves data loads nothing before the first play.
    suspend: () => {
      ready = true
    },
    durationchange: measure,
    // Both may also come from the phone's own controls, and late, when the opposite has been done since.
    play: () => media.paused || started(),
    pause: () => media.ended || !media.paused || player.pause(),
    timeupdate: progress,
    ended() {
      const { [mediaId()]: _, ...others } = positions()
      set(cacheKeys.playTime, others)
      player.playing = false
      options.onEnd?.()
    },
    error() {
      ready &&= !retrying
      retrying = false
      player.pause(true)
    },
  }

  async function load(): Promise<void> {
    const path = options.copy ?? address
    const file = isFilePath(path) ? await files.address(path, type) : null
    const source = file ?? (isFilePath(address) ? null : address)
    if (!source) return
    if (file) signal.addEventListener('abort', () => files.release(file))
    if (!signal.aborted) media.src = source
    else if (file) files.release(file)
  }

  for (const [event, handler] of Object.entries(events)) media.addEventListener(event, handler, { signal })
  control.addEventListener('click', toggle, { signal })
  media.preload = 'metadata'
  if (media instanceof HTMLVideoElement) {
    media.playsInline = true
    media.poster = options.poster || settings.videoPoster
    media.className = `player-video ${kind}`
    if (kind === 'video2') media.addEventListener('click', toggle, { signal })
    control.parentElement!.prepend(media)
  } else control.closest('section')?.append(media)
  // Of a long list only those that come into sight are loaded.
  const sight = new IntersectionObserver(entries => {
    if (!entries.some(entry => entry.isIntersecting)) return
    sight.disconnect()
    load().catch(reportError)
  })
  sight.observe(control)
  signal.addEventListener('abort', () => sight.disconnect())
  return player
}

/**
 * The players of one screen, each bound to its control for an address or a file of the app's folders. None plays once
 * the screen has been left.
 */
export function mediaPlayers(window: AppWindow, talk: Dialogs) {
  const players: Screen['players'] = new Map()

  /** Pauses every player but that of one control. */
  function audioPauseAll(except?: HTMLElement): void {
    for (const [control, player] of players) if (control !== except) player.pause()
  }

  const bind =
    (kind: PlayerKind) =>
    (control: HTMLElement, address: string, options: PlayerOptions = {}): Player => {
      players.get(control)?.release()
      const player = createPlayer(kind, control, address, options, { window, talk, players })
      players.set(control, player)
      return player
    }

  window.on('hide', () => {
    for (const player of players.values()) player.setFull(false)
    audioPauseAll()
  })
  window.on('unload', () => {
    for (const player of players.values()) player.release()
  })

  return { audioPauseAll, audio: bind('audio'), video: bind('video'), video1: bind('video1'), video2: bind('video2') }
}

import { defineComponent, shallowReactive } from 'vue'
import { libraryDownloads, notedCopy } from '../../core/client/download_store'
import { studyClock, type TimeReport } from '../../core/client/study_time'
import { clockText } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { MediaPlayer } from '../../core/kit/display/media_player'
import type { StudyItem } from './study_item'

interface Props {
  kind: 'audio' | 'video'
  item: StudyItem
  /** Where the time goes that it has played; without it nobody counts. */
  report?: TimeReport
  /** What has played before a failure counts as well. */
  failures?: boolean
}

/** Plays an item of the study library in its place, from the phone if it lies there. */
export const StudyPlayer = defineComponent((props: Props) => {
  const vek = useVek()
  const clock = studyClock(vek)
  const time = shallowReactive({ position: 0, length: 0 })
  const told = () => {
    if (props.report) clock.report(props.report)
  }
  const paused = (failed: boolean) => {
    // Leaving the screen pauses, too; what plays then does not count.
    if (vek.window.state.shown && (props.failures || !failed)) told()
  }
  const moved = (length: number, position: number) => {
    if (length && position) Object.assign(time, { length, position })
  }

  return () => {
    const { kind, item } = props
    const length = time.length || Number(item.duration) || 0
    const player = (
      <MediaPlayer
        kind={kind}
        source={item.fileidUrl ?? ''}
        copy={notedCopy(libraryDownloads, item._id)}
        record={item}
        poster={item.coverUrl}
        onPlay={clock.start}
        onPause={paused}
        onEnd={told}
        onProgress={moved}
      />
    )
    if (kind === 'video') return player
    return (
      <div class="flex items-center gap-3">
        {player}
        <span class="text-sm text-muted tabular-nums">
          {length > 0 && `${clockText(time.position)}/${clockText(length)}`}
        </span>
      </div>
    )
  }
})

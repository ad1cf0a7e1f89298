import { Empty } from 'vant'
import { defineComponent } from 'vue'
import { contentKinds } from '../../community/content_kinds'
import { parse } from '../../core/client/session_store'
import { studied, studyClock } from '../../core/client/study_time'
import { useVek } from '../../core/client/vek'
import { MediaPlayer } from '../../core/kit/display/media_player'
import { RichText } from '../../core/kit/display/rich_text'
import { Page } from '../../core/kit/page/page'
import { type ChapterParams, type ChapterRecord, courseEditions } from '../course_record'
import { chapterCopy } from './chapter_downloads'
import { ChapterPlayerBar } from './chapter_player_bar'

/** How the players of the two editions differ. */
interface Way {
  /** Stands in the title bar in place of the chapter's own title. */
  title?: string
  /** The whole visit is one report, of the film's length at most; else each stretch is one. */
  sums?: true
  /** The stretch that leaving the screen cuts off does not count. */
  dropsLast?: true
  step?: number
  round?: typeof Math.round
}

const ways: Record<keyof typeof courseEditions, Record<'audio' | 'video', Way>> = {
  classic: { audio: { step: 15, round: Math.round }, video: { sums: true } },
  revised: { audio: { dropsLast: true }, video: { title: '视频' } },
}

interface Props {
  edition: keyof typeof courseEditions
  kind: 'audio' | 'video'
}

/** Plays a chapter of a course, from the phone if it lies there, and reports for how long. */
export default defineComponent(({ edition, kind }: Props) => {
  const vek = useVek()
  const { data, recordId, downurl } = vek.params<ChapterParams>()
  const chapter = parse<ChapterRecord>(data)
  const { sums, dropsLast, step, round, ...way } = ways[edition][kind]
  const clock = studyClock(vek)

  function report(): void {
    const { _id, chapterId, allTime } = chapter ?? {}
    const time = Math.min(clock.take(Math.ceil), (sums && Number(allTime)) || Infinity)
    if (!time) return
    const progress = { chapterId, recordId: recordId || _id, time }
    const endpoint = `${courseEditions[edition].api}curriculumrecord/updateCurriculumRecord`
    // Whoever has left meanwhile looks at what was true before.
    const arrived = () => vek.window.opener?.refresh()
    vek.ajax(endpoint, progress, arrived, { noload: true, force: true, outlives: true })
    const points = studied(contentKinds[kind].type, chapterId)
    vek.ajax(points.endpoint, { ...points.fields, time }, undefined, { nowait: true })
  }
  function paused(): void {
    if (sums) clock.rest()
    // Leaving the screen pauses, too.
    else if (!dropsLast || vek.window.state.shown) report()
  }
  if (!dropsLast) vek.window.on('hide', report)

  return () => {
    const { title = '', downUrl, describe, finishedTime } = chapter ?? {}
    const source = downUrl ?? ''
    const copy = downurl || (chapter && chapterCopy(chapter)) || undefined
    const heard = { onPlay: clock.goOn, onPause: paused, onEnd: report }
    const bar = () => (
      <ChapterPlayerBar
        source={source}
        options={{ ...heard, copy, from: Number(finishedTime) }}
        step={step}
        round={round}
      />
    )
    return (
      <Page title={way.title ?? title} missing={!chapter} v-slots={kind === 'audio' && chapter ? { foot: bar } : {}}>
        {kind === 'video' && <MediaPlayer kind="video2" source={source} copy={copy} record={chapter!} {...heard} />}
        <article class="px-4 py-5">
          <h2 class="text-xl leading-snug font-medium wrap-anywhere">{title}</h2>
          {kind === 'audio' &&
            (describe ? <RichText class="mt-4" markup={describe} /> : <Empty description="抱歉！暂不支持文稿内容" />)}
        </article>
      </Page>
    )
  }
})

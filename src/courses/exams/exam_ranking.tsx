/*
 * Shows a ranking that was handed over in the window's parameters; nothing is requested here. The
 * member's own entry is split off for the box at the top, and the rest become the numbered list
 * below it.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { Avatar } from '../../core/kit/display/avatar'
import { RankRow } from '../../core/kit/display/rank_row'
import { Page } from '../../core/kit/page/page'
import type { RankedMember } from './assigned_record'
import { minutesText } from './exam_record'
import { useExam } from './exams'

interface RankingParams {
  /** The member's own place, and after it everyone's. */
  data: RankedMember[]
}

/** Who has answered an assigned paper, the best first. */
export default defineComponent(() => {
  const vek = useVek()
  useExam(vek, 'assigned')
  const { data } = vek.params<RankingParams>()
  // The first entry must be the member's own: `[own, a, b]` leaves `a` and `b` for places 1 and 2.
  // Anything but an array counts as empty, which leaves `own` undefined and the page marked as
  // missing.
  const [own, ...all] = Array.isArray(data) ? data : []

  const ownBox = ({ ranking, head, name, score, usTime }: RankedMember) => (
    <section class="grid justify-items-center gap-1 bg-theme-soft px-4 py-6 text-center">
      <p class="text-lg font-medium text-theme">第{ranking}名</p>
      <Avatar class="size-16" fileId={head} />
      <p class="font-medium">{name}</p>
      <p class="flex gap-6">
        <span>{score}分</span>
        <span>{minutesText(usTime)}</span>
      </p>
    </section>
  )
  // The place comes from the position in the array, not from `ranking`, so the order received
  // decides it. A `usTime` of 545000 reads as 9分5秒.
  const row = ({ name, bumenName, score, usTime }: RankedMember, at: number) => (
    <li key={at} class="[content-visibility:auto]">
      <RankRow place={at + 1} medals name={name} line={bumenName}>
        <span class="block text-sm font-medium">得分: {score}分</span>
        <span class="block text-sm text-muted">用时：{minutesText(usTime)}</span>
      </RankRow>
    </li>
  )
  return () => (
    <Page title="考试排名" missing={!own}>
      {own && ownBox(own)}
      <ol>{all.map(row)}</ol>
    </Page>
  )
})

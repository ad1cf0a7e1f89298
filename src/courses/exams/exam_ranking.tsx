import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { Avatar } from '../../core/kit/display/avatar'
import { PlaceMark } from '../../core/kit/display/place_mark'
import { Page } from '../../core/kit/page/page'
import type { RankedMember } from './assigned_record'
import { minutesText } from './exam_record'
import { useExam } from './exams'

export interface RankingParams {
  /** The member's own place, and after it everyone's. */
  data: RankedMember[]
}

/** Who has answered an assigned paper, the best first. */
export default defineComponent(() => {
  const vek = useVek()
  useExam(vek, 'assigned')
  const { data } = vek.params<RankingParams>()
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
  const row = ({ name, bumenName, score, usTime }: RankedMember, at: number) => (
    <li key={at} class="flex min-h-16 items-center gap-3 border-b border-line px-4 [content-visibility:auto]">
      <PlaceMark place={at + 1} />
      <span class="min-w-0 flex-1">
        <span class="block truncate">{name}</span>
        <span class="block truncate text-sm text-muted">{bumenName}</span>
      </span>
      <span class="flex-none text-right text-sm">
        <span class="block font-medium">得分: {score}分</span>
        <span class="block text-muted">用时：{minutesText(usTime)}</span>
      </span>
    </li>
  )
  return () => (
    <Page title="考试排名" missing={!own}>
      {own && ownBox(own)}
      <ol>{all.map(row)}</ol>
    </Page>
  )
})

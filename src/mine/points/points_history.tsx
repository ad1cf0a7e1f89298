/*
 * Shows the score entries of one member as a paged list, titled with the `userName` that the
 * window was opened with. `usePages` asks for them with that same name and the user's id, and
 * `row` draws what comes. The `describe` prop picks one of two ways to word an entry, while its
 * amount goes through `signed`.
 */
import { defineComponent } from 'vue'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import type { PointsHistoryParams } from './points_record'

interface HistoryEntry {
  /**
   * Goes through `signed` for display, which looks at the text and not the number: 5 shows as +5,
   * while -3 keeps its sign.
   */
  score: number
  createTime: string
  /** The name of the rule that gave the points. */
  scoreSetDetailName?: string
  /** The kind of what was done. */
  type: number | string
  remarks?: string
}

/**
 * A type without an entry here yields empty text, and `row` then leaves out the whole line of the
 * description.
 */
const kinds: Record<string, string> = {
  1: '观看视频',
  2: '听音频',
  3: '阅读文档',
  4: '考试',
  70: '参加活动',
  81: '三会一课',
  99: '学习新闻',
  201: '新增心得',
  202: '删除心得',
  401: '新增评论',
  402: '删除评论',
  403: '新增互动',
  404: '删除互动',
}

/**
 * Has no entry in `kinds`: such an entry is worded by its own remarks, with a fixed text where
 * they are empty. `Number(type)` lets 88 and '88' both match.
 */
const award = 88

const descriptions = {
  rule: ({ scoreSetDetailName }: HistoryEntry) => textOf(scoreSetDetailName),
  kind: ({ type, remarks }: HistoryEntry) =>
    Number(type) === award ? textOf(remarks) || '优秀党员' : (kinds[type] ?? ''),
}

/** Points gained say so; lost ones carry their sign already. */
export const signed = (score: unknown) => (/[+-]/.test(textOf(score)) ? textOf(score) : `+${textOf(score)}`)

/** What one member gained and lost in one category, entry by entry. */
export default defineComponent((props: { describe: keyof typeof descriptions }) => {
  const vek = useVek()
  const { userId, userName } = vek.params<PointsHistoryParams>()
  const entries = usePages<HistoryEntry>(vek, 'app/ScorePartyMember/getScoreDetail', () => ({
    'gte:createTime|date': '',
    'lte:createTime|date': '',
    userId,
    size: 20,
    name: userName,
  }))

  // The position serves as key, since an entry declares no id of its own.
  const row = (entry: HistoryEntry, at: number) => {
    const description = descriptions[props.describe](entry)
    return (
      <article key={at} class="flex min-h-16 items-center gap-3 border-b border-line px-4 py-2.5">
        <div class="min-w-0 flex-1">
          <p class="flex items-center gap-1.5 text-sm text-muted">
            <Icon name="clock" class="size-4!" />
            {entry.createTime}
          </p>
          {description && (
            <p class="mt-1 flex items-center gap-1.5">
              <Icon name="info" class="size-4! text-muted" />
              <span class="truncate">{description}</span>
            </p>
          )}
        </div>
        <span class="flex-none text-lg font-medium text-theme">{signed(entry.score)}</span>
      </article>
    )
  }
  return () => (
    <Page title={userName}>
      <PagedList pages={entries} row={row} />
    </Page>
  )
})

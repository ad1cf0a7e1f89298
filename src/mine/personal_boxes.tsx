/*
 * Draws three cards of a member's own page from values handed in: points, study counts with entry
 * buttons, and the latest reward. The cards ask the server for nothing and keep no state. Every
 * tap goes back through a callback, so the owner decides which screen opens. A value that is still
 * undefined leaves its place blank or at a fallback, which keeps "not told yet" apart from a real
 * zero.
 */
import { Badge, Button, Progress } from 'vant'
import { textOf } from '../core/client/texts'
import { Icon } from '../core/kit/display/icon'
import type { Entry, Told } from './personal_tabs'
import { starRating, todayProgress } from './points/today'
import { Stars } from './stars'

/** Today's points on their way to the day's target, with the stars or with the total of all time. */
export function PointsBox({ told, totals, onGo }: { told: Told; totals?: boolean; onGo: () => void }) {
  // Until `today` has come, the bar stands at 10 and the stars at 0. With `totals`, an undefined
  // total leaves the text after the colon blank, whereas a total of 0 is known and reads 0分.
  const { today, total } = told
  return (
    <section class="flex items-center gap-3 rounded-xl bg-white p-4">
      <div class="flex flex-col items-center gap-0.5 text-sm text-theme">
        <Icon name="points" class="size-8!" />
        积分
      </div>
      <div class="grid min-w-0 flex-1 gap-2">
        <p class="text-sm text-muted">
          {totals ? `成长总积分：${total === undefined ? '' : `${total}分`}` : '个人总积分情况'}
        </p>
        <Progress percentage={today ? todayProgress(today) : 10} showPivot={false} strokeWidth="6px" />
        {totals ? (
          <p class="text-sm text-muted">今日已累计：{textOf(today?.allScore) && `${today!.allScore}分`}</p>
        ) : (
          <div class="flex items-center justify-between">
            <span class="text-lg leading-6 font-semibold text-theme">{today?.allScore}</span>
            <Stars lit={today ? starRating(today) : 0} />
          </div>
        )}
      </div>
      <Button type="primary" round class="size-12 flex-none p-0 font-semibold" onClick={onGo}>
        GO
      </Button>
    </section>
  )
}

interface StudyProps {
  title?: string
  entries: Entry[]
  told: Told
  /**
   * Apart from `told`, because the tab counts it from noted entries and not from an answer. It is
   * a number from the start, so its line never waits.
   */
  downloads: number
  onTap: (entry: Entry) => void
}

/** What the member has done so far, and the ways to do more. */
export function StudyBox({ title, entries, told, downloads, onTap }: StudyProps) {
  // Text, count, text. The first text is also the key of its row, so no two rows may begin alike.
  // An undefined count leaves an empty box of the same least height, so the column keeps its shape
  // while answers come in; 0 is shown like any other count.
  const counts: [before: string, count: number | undefined, after: string][] = [
    ['你总共参与了', told.courses, '课程的学习'],
    ['你总共收藏了新闻心得等', told.favourites, '个内容'],
    ['恭喜你总共获得了', told.total, '个积分'],
    ['你下载了音频、视频、文档总共', downloads, '个'],
  ]
  // The buttons are keyed by label, so two entries in one list must not share a label.
  return (
    <section class="rounded-xl bg-white p-3">
      {title && <h2 class="px-1 pb-2 font-medium">{title}</h2>}
      <h3 class="px-1 pb-2 text-sm text-muted">信息统计</h3>
      <div class="grid grid-cols-[1.25fr_1fr] gap-3">
        <div class="flex flex-col gap-2">
          {counts.map(([before, count, after]) => (
            <p
              key={before}
              class="relative flex min-h-14 flex-1 items-center rounded-lg bg-ground px-2.5 py-2 text-[12px] text-pretty"
            >
              {count !== undefined && (
                <>
                  <span>
                    {before}
                    <b class="px-0.5 text-theme">{count}</b>
                    {after}
                  </span>
                  <Badge content="新" class="absolute top-0 right-0 [transform:translateY(-50%)]" />
                </>
              )}
            </p>
          ))}
        </div>
        <div class="flex flex-col gap-2">
          {entries.map(entry => (
            <button
              type="button"
              key={entry.label}
              class="flex min-h-11 flex-1 items-center gap-1.5 rounded-lg bg-theme-soft px-2 text-left text-sm"
              onClick={() => onTap(entry)}
            >
              <Icon name={entry.icon} class="size-5! text-theme" />
              {entry.label}
            </button>
          ))}
        </div>
      </div>
    </section>
  )
}

/**
 * Tells three states apart: undefined draws no line, null says 暂无内容, and a record shows `name`
 * above `toname`. The test for null has to be strict, since a loose one would announce an empty
 * result before any answer had come.
 */
export function RewardBox({ reward, onMore }: { reward: Told['reward']; onMore: () => void }) {
  return (
    <section class="rounded-xl bg-white p-4">
      <h2 class="pb-3 font-medium">我的互动</h2>
      <div class="flex items-center gap-3">
        <Icon name="award" class="text-theme" />
        <div class="min-w-0 flex-1">
          <p class="text-sm text-muted">我的奖惩</p>
          {reward === null && <p>暂无内容</p>}
          {reward && (
            <>
              <p class="truncate">{reward.name}</p>
              <p class="truncate text-sm text-muted">{reward.toname}</p>
            </>
          )}
        </div>
        <Button size="small" class="h-11 px-3" onClick={onMore}>
          查看更多
        </Button>
      </div>
    </section>
  )
}

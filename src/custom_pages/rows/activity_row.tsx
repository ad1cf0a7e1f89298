/*
 * Fits an activity into the common article row: the address stands as the summary, the period as
 * the time, and 12 sign-ups read 已报12. What a tap does is left to the caller.
 */
import { ArticleRow } from '../../core/kit/display/article_row'
import { pictureOf } from './listed_article'

export interface ActivityRecord {
  _id: string
  title: string
  address: string
  logo?: string
  banner?: string
  /** From when till when. */
  timeStr: string
  /** How many have signed up. */
  enrollTimes: number
}

export function ActivityRow({ activity, onTap }: { activity: ActivityRecord; onTap: () => void }) {
  const { title, address, timeStr, enrollTimes } = activity
  return (
    <ArticleRow
      picture={pictureOf(activity)}
      title={title}
      summary={address}
      time={timeStr}
      aside={<span class="flex-none">已报{enrollTimes}</span>}
      onTap={onTap}
    />
  )
}

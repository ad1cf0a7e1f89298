/*
 * Draws one activity as a list row, with its address as the summary and the number of enrolled
 * people at the side.
 */
import { pictureOf } from '../../core/client/stored_files'
import { ArticleRow } from '../../core/kit/display/article_row'
import { type ActivityRecord, enrolledIn } from './activity_record'

interface Props {
  activity: ActivityRecord
  /** The picture of its page does not stand in for that of lists. */
  logoOnly?: boolean
  onTap: () => void
}

export function ActivityRow({ activity, logoOnly, onTap }: Props) {
  const { title, address, timeStr, logo } = activity
  // With logoOnly the picture is sought in the logo alone, so an activity without one does not
  // fall back on its banner.
  return (
    <ArticleRow
      picture={pictureOf(logoOnly ? { logo } : activity)}
      title={title}
      summary={address}
      time={timeStr}
      aside={<span class="flex-none">已报{enrolledIn(activity)}</span>}
      onTap={onTap}
    />
  )
}

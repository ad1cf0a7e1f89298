import { pictureOf } from '../../core/client/stored_files'
import { ArticleRow } from '../../core/kit/display/article_row'
import { type ActivityRecord, enrolledIn } from './activity_record'

interface Props {
  activity: ActivityRecord
  onTap: () => void
}

export function ActivityRow({ activity, onTap }: Props) {
  const { title, address, timeStr } = activity
  return (
    <ArticleRow
      picture={pictureOf(activity)}
      title={title}
      summary={address}
      time={timeStr}
      aside={<span class="flex-none">已报{enrolledIn(activity)}</span>}
      onTap={onTap}
    />
  )
}

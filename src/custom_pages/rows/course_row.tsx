/*
 * Offers two looks for the same course record: an article row with the study state in words, and a
 * course line with a percentage. Both leave the tap to the caller.
 */
import { textOf } from '../../core/client/texts'
import { ArticleRow } from '../../core/kit/display/article_row'
import { CourseLine, percentDone, points } from '../../courses/course_line'
import type { CourseRecord } from '../../courses/course_record'

interface Props {
  course: CourseRecord
  onTap: () => void
}

/**
 * Progress is a fraction: 0 or none gives 未学习, 0.4 gives 未完成 and 1 gives 已学习. Whatever is neither
 * zero nor between 0 and 1 also ends as 已学习.
 */
function studyState(progress = 0): string {
  if (Number(progress) === 0) return '未学习'
  return progress > 0 && progress < 1 ? '未完成' : '已学习'
}

/** A course with its age and the member's state. */
export function CourseRow({ course, onTap }: Props) {
  // The state stands out in the theme colour only at a progress of exactly 1.
  const { image, name, createTime, heartNum, timeNum, userSpeedOfProgress } = course
  return (
    <ArticleRow
      picture={image}
      title={name}
      summary={`心得数：${heartNum ?? ''}`}
      time={`时间:${createTime ?? ''}`}
      aside={
        <>
          <span hidden>课时：{timeNum}</span>
          <span class={['flex-none', Number(userSpeedOfProgress) === 1 && 'font-medium text-theme']}>
            {studyState(userSpeedOfProgress)}
          </span>
        </>
      }
      onTap={onTap}
    />
  )
}

/** A course with its points and a ring of what the member has done. */
export const CourseRingRow = ({ course, exam, onTap }: Props & { exam?: boolean }) => (
  <CourseLine
    picture={course.image}
    name={course.name}
    facts={[points(course.score), `心得数：${textOf(course.heartNum)}`, ...(exam ? ['考试分数：0'] : [])]}
    percent={percentDone(course.userSpeedOfProgress)}
    onTap={onTap}
  />
)

import { ArticleRow } from '../../core/kit/display/article_row'
import { ProgressRing } from '../../core/kit/display/progress_ring'
import type { CourseRecord } from '../../courses/course_record'

interface Props {
  course: CourseRecord
  onTap: () => void
}

function studyState(progress?: number): string {
  if (progress === undefined) return ''
  if (Number(progress) === 0) return '未学习'
  return progress > 0 && progress < 1 ? '未完成' : '已学习'
}

/** A course with its age and the member's state. */
export function CourseRow({ course, onTap }: Props) {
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

/** Cut, not rounded, to two places. */
export const percentDone = (progress: number) => Math.floor(progress * 10000) / 100

/** A course with its points and a ring of what the member has done. */
export function CourseRingRow({ course, exam, onTap }: Props & { exam?: boolean }) {
  const percent = percentDone(Number(course.userSpeedOfProgress) || 0)
  return (
    <button
      type="button"
      class="flex w-full items-center gap-3 border-b border-line px-4 py-3 text-left"
      onClick={onTap}
    >
      {course.image ? (
        <img class="h-[72px] w-24 min-w-0 rounded-lg bg-ground object-cover" src={course.image} alt="" loading="lazy" />
      ) : (
        <span class="h-[72px] w-24 min-w-0 rounded-lg bg-theme-soft" />
      )}
      {/* On a narrow phone the picture gives way, not the words. */}
      <span class="min-w-[84px] flex-1">
        <span class="line-clamp-2 leading-snug font-medium">{course.name}</span>
        <span class="mt-1 block text-xs text-muted">学习积分：{course.score}</span>
        <span class="block text-xs text-muted">心得数：{course.heartNum}</span>
        {exam && <span class="block text-xs text-muted">考试分数：0</span>}
      </span>
      <ProgressRing percent={percent} label="已学习" />
    </button>
  )
}

import { textOf } from '../core/client/texts'
import { Icon, type IconName } from '../core/kit/display/icon'
import { plainText } from '../core/kit/display/plain_text'
import { ProgressRing } from '../core/kit/display/progress_ring'
import { RichText } from '../core/kit/display/rich_text'
import { RowPicture } from '../core/kit/display/row_picture'
import type { EnrolmentRecord } from './course_record'

/** What a list says of a course, or of a theme of study. */
export interface CourseFacts {
  /** Full address. */
  picture?: string
  /** Stands in for a picture. */
  icon?: IconName
  /** Markup. */
  name: string
  category?: string
  /** Lines of their own. */
  facts?: unknown[]
  /** How much of it the member has done. */
  percent?: number
}

interface Props extends CourseFacts {
  /** Without it the line cannot be tapped. */
  onTap?: () => void
}

/** A course in a list: what it is called, what is told of it, and how much of it is done. */
export function CourseLine({ picture, icon = 'study', name, category, facts, percent, onTap }: Props) {
  const Line = onTap ? 'button' : 'div'
  return (
    <Line
      type={onTap && 'button'}
      class="flex w-full items-center gap-3 border-b border-line px-4 py-3 text-left"
      onClick={onTap}
    >
      {/* On a narrow phone the picture gives way, not the words. */}
      <span class="grid h-[78px] w-[104px] min-w-0 place-items-center overflow-hidden rounded-lg bg-theme-soft text-theme">
        <RowPicture address={picture} icon={icon} />
      </span>
      <span class="min-w-[98px] flex-1">
        <span class="line-clamp-2 leading-snug font-medium wrap-anywhere">
          {plainText(name) === name ? name : <RichText class="rich-summary" markup={name} />}
        </span>
        {category && <span class="mt-0.5 block truncate text-xs text-muted">{category}</span>}
        {facts?.map((fact, at) => (
          <span key={at} class={['block text-xs text-muted', !at && 'mt-1']}>
            {fact}
          </span>
        ))}
      </span>
      {percent !== undefined && <ProgressRing percent={percent} label="已学习" />}
    </Line>
  )
}

/** How much there is to study. */
export const amount = (chapters?: number, hours?: number) => `共${chapters ?? 0}节\u3000${hours ?? 0}学时`

/** How many study a course, and how much there is to study. */
export const scope = (learners?: number, ...size: Parameters<typeof amount>) => (
  <span class="flex flex-wrap items-center gap-x-3">
    <span class="flex items-center gap-1 *:size-3.5" title="学习人数">
      <Icon name="people" />
      {learners ?? 0}
    </span>
    {amount(...size)}
  </span>
)

/** A part of 1 in percent: cut, not rounded, to two places. What a sum of parts lacks in its last digits is none. */
export const percentDone = (part: unknown) => Math.floor(Number(((Number(part) || 0) * 10000).toFixed(6))) / 100

export const points = (score: unknown) => `学习积分：${textOf(score)}`

/** What the line of a course says that the member has joined. */
export const joinedLine = (enrolment: EnrolmentRecord): CourseFacts => ({
  picture: enrolment.image,
  name: enrolment.personalBaseName,
  category: enrolment.baseClassficationName,
  facts: [scope(enrolment.allPeopleNum, enrolment.temChapters?.length, enrolment.allStudy)],
  percent: enrolment.speedOfProgress ?? 0,
})

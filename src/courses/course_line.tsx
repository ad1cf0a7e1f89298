import { Icon } from '../core/kit/display/icon'
import { plainText } from '../core/kit/display/plain_text'
import type { EnrolmentRecord } from './course_record'

interface Props {
  /** Full address. */
  picture?: string
  /** Markup. */
  name: string
  category?: string | null
  learners?: number | null
  chapters?: number | null
  hours?: number | null
  /** How much of it the member has done. */
  percent?: number
  onTap: () => void
}

/** A course in a list: what it is called, how large it is, and how many study it. */
export function CourseLine({ picture, name, category, learners, chapters, hours, percent, onTap }: Props) {
  return (
    <button
      type="button"
      class="flex w-full items-center gap-3 border-b border-line px-4 py-3 text-left"
      onClick={onTap}
    >
      <span class="grid h-[69px] w-[92px] flex-none place-items-center overflow-hidden rounded-lg bg-theme-soft text-theme">
        {picture ? <img class="size-full object-cover" src={picture} alt="" loading="lazy" /> : <Icon name="study" />}
      </span>
      <span class="min-w-0 flex-1">
        <span class="line-clamp-2 leading-snug font-medium wrap-anywhere">{plainText(name)}</span>
        {category && <span class="mt-0.5 block truncate text-xs text-muted">{category}</span>}
        <span class="mt-1 flex flex-wrap items-center gap-x-3 text-xs text-muted">
          <span class="flex items-center gap-1 *:size-3.5">
            <Icon name="people" />
            {learners ?? 0}
          </span>
          <span>
            共{chapters ?? 0}节　{hours ?? 0}学时
          </span>
        </span>
      </span>
      {percent !== undefined && (
        <span class="flex-none text-center text-xs leading-snug text-muted">
          <span class="block text-base font-medium text-theme">{percent}%</span>
          已学习
        </span>
      )}
    </button>
  )
}

/** What the line of a course says that the member has joined. */
export const joinedLine = (enrolment: EnrolmentRecord): Omit<Props, 'onTap'> => ({
  picture: enrolment.image,
  name: enrolment.personalBaseName,
  category: enrolment.baseClassficationName,
  learners: enrolment.allPeopleNum,
  chapters: enrolment.temChapters?.length,
  hours: enrolment.allStudy,
  percent: enrolment.speedOfProgress ?? 0,
})

import { collection } from '../answers'
import type { Person, Tenant } from '../tenant/tenant'
import { type Chapter, type Course, catalogue, courses } from './courses'

/** What members study. All progress follows from the seconds kept here. */

interface Study {
  /** Ids of the courses that the member has joined, the latest first. */
  joined: string[]
  /** How many of them were joined before this server began. */
  before: number
  collected: string[]
  /** Seconds played of each chapter. */
  played: Map<string, number>
  /** Documents that were fetched, and lessons on the outside platform: 1 begun there, 2 counted. */
  done: Map<string, 1 | 2>
}

/** Parts of their courses that members had done before this server began. */
const progress = [0, 0.35, 1, 0.12345, 0, 1, 0.57, 0.8]

const studies = collection(() => new Map<string, Study>())

export function studyOf(tenant: Tenant, user: Person): Study {
  const known = studies(tenant).get(user._id)
  if (known) return known
  const study: Study = { joined: [], before: 0, collected: [], played: new Map(), done: new Map() }
  const all = user.pub || !tenant.firstPeople.includes(user) ? [] : catalogue(courses(tenant))
  all.forEach(({ _id, chapters }, at) => {
    const part = progress[at % progress.length]
    if ([0, 1, 2, 4, 8].includes(at)) study.collected.push(_id)
    if (!part) return
    study.joined.push(_id)
    chapters.forEach((chapter, number) => {
      const share = Math.min(Math.max(part * chapters.length - number, 0), 1)
      if (chapter.seconds) study.played.set(chapter._id, Math.round(share * chapter.seconds))
      else if (share === 1) study.done.set(chapter._id, 2)
    })
  })
  study.before = study.joined.length
  studies(tenant).set(user._id, study)
  return study
}

/** From 0 to 1. */
export function chapterProgress({ played, done }: Study, { _id, seconds }: Chapter): number {
  return seconds ? Math.min((played.get(_id) ?? 0) / seconds, 1) : Number(done.get(_id) === 2)
}

export function courseProgress(study: Study, { chapters }: Course): number {
  return chapters.reduce((sum, chapter) => sum + chapterProgress(study, chapter), 0) / chapters.length
}

/** How many members have studied the course, and how many of them are not done yet; those of before included. */
export function learners(tenant: Tenant, course: Course): { all: number; now: number } {
  const since = [...studies(tenant).values()].filter(({ joined, before }) =>
    joined.slice(0, joined.length - before).includes(course._id),
  )
  return {
    all: course.earlierLearners + since.length,
    now: Math.ceil(course.earlierLearners * 0.4) + since.filter(study => courseProgress(study, course) < 1).length,
  }
}

/** One member's study of one course, by the id that progress is reported under. */
export const enrolmentId = (user: Person, course: Course) => `${user._id}${course._id}`

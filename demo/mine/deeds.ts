import { collection } from '../answers'
import { notes } from '../community/notes'
import { posts } from '../community/posts'
import { writtenComments } from '../community/social'
import { courseNotes } from '../courses/course_notes'
import { firstPasses } from '../courses/exam_store'
import { finishedDays } from '../courses/reading'
import { heldMeetings } from '../meets/held_meetings'
import { attendanceState, meetingState, meetings, meetingTypes } from '../meets/meetings'
import { activities } from '../notice/activities'
import { daysAgo } from '../tenant/module_records'
import { removedFrom } from '../tenant/removed'
import { dice, type Tenant, two } from '../tenant/tenant'
import { rewards } from './mine'
import { readings } from './readings'

/** Something that a member did and that points are given for or taken back. */
export interface Deed {
  userId: string
  /** The kind of the rule that it falls under. */
  type: number
  /** When the server heard of it. */
  at: string
  remarks?: string
  /** How long somebody studied. */
  seconds?: number
}

interface Written {
  userId: string
  createTime: string
}

/** What members write gives points, and costs them again when it is deleted. */
const writing =
  (listOf: (tenant: Tenant) => Written[], given: number, lost: number): Source =>
  tenant => {
    const list = listOf(tenant)
    const removed = removedFrom(list)
    return [
      ...[...list, ...removed].map(({ userId, createTime }) => ({ userId, type: given, at: createTime })),
      ...removed.map(({ userId, removed }) => ({ userId, type: lost, at: removed })),
    ]
  }

/** What people did in the two years before this server began, where no field of work has records of it. */
const usual = [99, 99, 99, 3, 1, 401, 2, 909, 99, 1, 401, 3, 402]

const studies = new Set([1, 2, 3, 99, 909])

const usually = collection(tenant => ({
  people: new Set(tenant.firstPeople.filter(({ pub }) => !pub).map(({ _id }) => _id)),
  /** The last two years, today first. */
  days: Array.from({ length: 730 }, (_, ago) => daysAgo(ago)),
  times: Array.from({ length: 1440 }, (_, minute) => `${two(minute / 60)}:${two(minute % 60)}`),
  /** How many minutes of today had gone. */
  gone: (Date.now() - new Date(`${daysAgo(0)}T00:00`).getTime()) / 60_000,
}))

export const usualPeople = (tenant: Tenant) => usually(tenant).people

/** The same for somebody each time, so that nobody has to keep what thousands of people did. */
export function usualDeeds(tenant: Tenant, userId: string): Deed[] {
  const { people, days, times, gone } = usually(tenant)
  if (!people.has(userId)) return []
  const random = dice(Number(userId))
  return Array.from({ length: 25 + Math.floor(random() * 45) }, (_, at) => {
    // Every other one is recent, so that there are some of today.
    const ago = Math.floor(random() ** (at % 2 ? 4 : 1) * days.length)
    const minute = Math.floor(random() * (ago ? 1439 : gone))
    const type = usual[Math.floor(random() * usual.length)]
    const seconds = studies.has(type) ? Math.round(120 + random() * 2400) : undefined
    return { userId, type, seconds, at: `${days[ago]} ${times[minute]}` }
  })
}

const lessons = new Set(meetingTypes[1].map(({ name }) => name))

/** Any other meeting counts as an activity. */
const ruleFor = (meetTypeName: string) => (lessons.has(meetTypeName) ? 81 : 70)

const cameToMeetings: Source = (tenant, from) =>
  heldMeetings(tenant)
    .filter(({ start }) => start >= from)
    .flatMap(({ present, start, meetTypeName }) => {
      const type = ruleFor(meetTypeName)
      return present.map(userId => ({ userId, type, at: start }))
    })

const attended: Source = (tenant, from) =>
  meetings(tenant).flatMap(meeting => {
    const state = meetingState(meeting)
    const type = ruleFor(meeting.meetTypeName)
    return meeting.attendances
      .filter(attendance => (attendance.since ?? meeting.start) >= from)
      .filter(attendance => [2, 3].includes(attendanceState(meeting, attendance, state)))
      .map(({ userId, since }) => ({ userId, type, at: since ?? meeting.start }))
  })

type Source = (tenant: Tenant, from: string) => Deed[]

/** Where deeds are read from. `from` spares a source the trouble with what is older, but it need not look. */
const sources: Source[] = [
  cameToMeetings,
  attended,
  tenant =>
    activities(tenant).flatMap(({ people }) =>
      people.flatMap(({ userId, signed }) => (signed ? { userId, type: 70, at: signed } : [])),
    ),
  tenant =>
    readings(tenant).map(({ userId, type, createTime, time }) => ({
      userId,
      type: Number(type),
      at: createTime,
      seconds: time,
    })),
  tenant => finishedDays(tenant).map(({ userId, createTime }) => ({ userId, type: 909, at: createTime })),
  (tenant, from) => firstPasses(tenant, from).map(({ userId, at }) => ({ userId, type: 4, at })),
  writing(notes, 201, 202),
  writing(courseNotes, 201, 202),
  writing(posts, 403, 404),
  writing(writtenComments, 401, 402),
  tenant =>
    rewards(tenant)
      .filter(({ status }) => status === '1')
      .map(({ userId, name, fromtRecordTime }) => ({
        userId,
        type: 88,
        at: `${fromtRecordTime} 09:00`,
        // Older ones were entered without a word.
        remarks: fromtRecordTime < '2025' ? '' : name,
      })),
]

/** All deeds from a moment on that are on record. */
export const deedsFrom = (tenant: Tenant, from: string): Deed[] =>
  sources.flatMap(source => source(tenant, from).filter(({ at }) => at >= from))

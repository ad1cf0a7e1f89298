import dayjs from 'dayjs'
import type { YearReport } from '../../src/mine/points/report_slides'
import { type Call, type Endpoints, result } from '../answers'
import { evaluations, totals } from '../assessment/evaluations'
import { endedIn, sittings } from '../courses/exam_store'
import { heldMeetings } from '../meets/held_meetings'
import { attendanceState, meetings } from '../meets/meetings'
import type { Tenant } from '../tenant/tenant'
import { feesOf, yuan } from '../transfer/fees'
import { type Deed, deedsFrom } from './deeds'
import { pointsFor } from './point_rules'

/** Sums by user or by day. */
function sums(deeds: Deed[], key: (deed: Deed) => string, value: (deed: Deed) => number): Map<string, number> {
  const all = new Map<string, number>()
  for (const deed of deeds) all.set(key(deed), (all.get(key(deed)) ?? 0) + value(deed))
  return all
}

/** A place counted from 1 by who has more. */
const placeOf = (all: Map<string, number>, userId: string) =>
  [...all.values()].filter(value => value > (all.get(userId) ?? 0)).length + 1

/** The kinds of meetings that somebody went to since a day. */
function attended(tenant: Tenant, userId: string, from: string): string[] {
  const held = heldMeetings(tenant).filter(({ present, start }) => start >= from && present.includes(userId))
  const own = meetings(tenant).filter(
    meeting =>
      meeting.start >= from &&
      meeting.attendances.some(
        attendance => attendance.userId === userId && [2, 3].includes(attendanceState(meeting, attendance)),
      ),
  )
  return [...held, ...own].map(({ meetTypeName }) => meetTypeName)
}

function reportOf({ tenant, user }: Call): YearReport {
  const from = dayjs().startOf('year').format('YYYY-MM-DD')
  const deeds = deedsFrom(tenant, from)
  const byUser = ({ userId }: Deed) => userId
  const seconds = sums(deeds, byUser, ({ seconds = 0 }) => seconds)
  const scores = sums(deeds, byUser, ({ type }) => pointsFor(type))
  const went = sums(deeds, byUser, ({ type }) => Number(type === 81))
  const studied = deeds.filter(({ userId, seconds }) => userId === user._id && seconds)
  const days = sums(
    studied,
    ({ at }) => at.slice(0, 10),
    ({ seconds = 0 }) => seconds,
  )
  const [longest] = [...days].sort(([, a], [, b]) => b - a)[0] ?? []
  const latest = [...studied].sort((a, b) => b.at.slice(11).localeCompare(a.at.slice(11)))[0]?.at
  const kinds = attended(tenant, user._id, from)
  const count = (kind: RegExp) => kinds.filter(name => kind.test(name)).length
  const exams = sittings(tenant).filter(
    sitting => sitting.userId === user._id && endedIn(sitting).some(({ ended }) => ended >= dayjs(from).valueOf()),
  )
  const over = evaluations(tenant).filter(({ finishState, checkType }) => finishState === 2 && checkType === 1)
  const day = (date?: string) => date && dayjs(date).format('M月D日')
  return {
    study: {
      studyTime: Math.round((seconds.get(user._id) ?? 0) / 360) / 10,
      sort: placeOf(seconds, user._id),
      day: day(longest),
      hourTime: day(latest),
      hour: latest ? Number(latest.slice(11, 13)) : undefined,
    },
    score: { totalScore: scores.get(user._id) ?? 0, scoreSort: placeOf(scores, user._id) },
    conference: {
      threeLessons1: count(/党员大会/),
      threeLessons2: count(/支部委员会/),
      threeLessons3: count(/党小组会/),
      threeLessons4: count(/党课/),
      thematicPartyDay: count(/主题党日/),
      organizationLifeMeet: count(/组织生活|政治生活/),
      sort: placeOf(went, user._id),
    },
    exam: exams.length,
    democratic: Math.max(0, ...over.map(found => totals(tenant, found, user._id).totalScore)),
    partyFee: yuan(feesOf(tenant, user, dayjs().year()).reduce((all, { paid }) => all + Number(paid ?? 0), 0)),
  }
}

export const yearReports: Endpoints = { 'app/yearReport/query': call => result(reportOf(call)) }

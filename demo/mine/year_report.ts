/*
 * Sums up a member's current year from the account book, meetings, exams, evaluations and fees.
 * reportOf compares the member with everybody in the tenant for the places, and looks at single
 * deeds for the longest and the latest study. Days are compared as text, which works because year,
 * month and day stand in that order with fixed width. The report itself is not kept; a query
 * builds it anew.
 */
import dayjs from 'dayjs'
import type { YearReport } from '../../src/mine/points/report_slides'
import { type Call, type Endpoints, result } from '../answers'
import { evaluations, totals } from '../assessment/evaluations'
import { endedIn, sittings } from '../courses/exam_store'
import { heldMeetings } from '../meets/held_meetings'
import { attendanceState, meetings } from '../meets/meetings'
import type { Tenant } from '../tenant/tenant'
import { feesOf, yuan } from '../transfer/fees'
import { bookOf } from './accounts'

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
  const { deeds, tallies } = bookOf(tenant)
  const everybody = tenant.people.map(({ _id }) => tallies(_id, dayjs().year()))
  /** What somebody did this year, and the place among all. */
  const standing = (what: 'seconds' | 'points' | 'lessons') => {
    const sums = everybody.map(done => done.reduce((all, tally) => all + tally[what], 0))
    // everybody follows the order of tenant.people, so the member's index fits both. Equal sums
    // share a place: with 50, 30, 30 and 10, both 30s are second and 10 is fourth.
    const own = sums[tenant.people.indexOf(user)]
    return { own, sort: sums.filter(other => other > own).length + 1 }
  }
  const [seconds, scores] = [standing('seconds'), standing('points')]
  const studied = deeds(user._id).filter(({ at, seconds }) => at >= from && seconds)
  const days = new Map<string, number>()
  // Adds up by calendar day, so two deeds of 600 and 900 seconds on one day count as 1500 when the
  // longest day is sought.
  for (const { at, seconds = 0 } of studied) days.set(at.slice(0, 10), (days.get(at.slice(0, 10)) ?? 0) + seconds)
  const [longest] = [...days].sort(([, a], [, b]) => b - a)[0] ?? []
  // Compares only the time of day: 23:10 in March beats 22:50 in June. The copy keeps sort from
  // reordering studied.
  const latest = [...studied].sort((a, b) => b.at.slice(11).localeCompare(a.at.slice(11)))[0]?.at
  const kinds = attended(tenant, user._id, from)
  const count = (kind: RegExp) => kinds.filter(name => kind.test(name)).length
  const exams = sittings(tenant).filter(
    sitting => sitting.userId === user._id && endedIn(sitting).some(({ ended }) => ended >= dayjs(from).valueOf()),
  )
  const over = evaluations(tenant).filter(({ finishState, checkType }) => finishState === 2 && checkType === 1)
  const day = (date?: string) => date && dayjs(date).format('M月D日')
  // 360 seconds are a tenth of an hour, so 5400 seconds give 15 and then 1.5 hours. Without any
  // study the day and hour fields stay undefined, and without finished evaluations democratic is
  // 0.
  return {
    study: {
      studyTime: Math.round(seconds.own / 360) / 10,
      sort: seconds.sort,
      day: day(longest),
      hourTime: day(latest),
      hour: latest ? Number(latest.slice(11, 13)) : undefined,
    },
    score: { totalScore: scores.own, scoreSort: scores.sort },
    conference: {
      threeLessons1: count(/党员大会/),
      threeLessons2: count(/支部委员会/),
      threeLessons3: count(/党小组会/),
      threeLessons4: count(/党课/),
      thematicPartyDay: count(/主题党日/),
      organizationLifeMeet: count(/组织生活|政治生活/),
      sort: standing('lessons').sort,
    },
    exam: exams.length,
    democratic: Math.max(0, ...over.map(found => totals(tenant, found, user._id).totalScore)),
    partyFee: yuan(feesOf(tenant, user, dayjs().year()).reduce((all, { paid }) => all + Number(paid ?? 0), 0)),
  }
}

export const yearReports: Endpoints = { 'app/yearReport/query': call => result(reportOf(call)) }

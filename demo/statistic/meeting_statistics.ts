/*
 * Compares the meetings that branches held with the number they had to hold, and lists the
 * meetings behind the figures. Each call is first turned into a scope of year and branches; doneBy
 * then yields one line per branch for the rates and the dashboard table. The counts by kind and
 * the list of meetings both start from lessonsHeld, so they agree with each other.
 */
import dayjs from 'dayjs'
import type { CompletionRow, HeldMeetingRecord, MeetingCount, RateItem } from '../../src/statistic/statistics_record'
import { byId, type Call, type Endpoints, result } from '../answers'
import { duties, meetingById, meetingsOf } from '../meets/held_meetings'
import { meetingCounts, meetingTypes } from '../meets/meetings'
import type { Branch } from '../tenant/tenant'
import { type Scope, scopeOf, share, thisYear } from './scope'

/**
 * Matches whole names only, while the two patterns below also match a part of a name.
 */
const lessons = /^(党员大会|支部委员会|党小组会|党课)$/
const partyDay = /主题党日/
const organizationLife = /组织生活|政治生活/

/** How many meetings of some kinds a branch has to have held by now, or by the end of an earlier year. */
function due(year: number, kind: RegExp): number {
  // The share of the year that has passed, in whole days; an earlier year counts in full.
  const gone = year < thisYear() ? 1 : dayjs().diff(dayjs().startOf('year'), 'day') / 365
  // Rounds up and asks for at least one meeting per duty. With 12 a year, day 73 gives 12 * 0.2 =
  // 2.4 and so 3; on the first of January it is 1.
  return duties
    .filter(({ name }) => kind.test(name))
    .reduce((sum, { yearly }) => sum + Math.max(Math.ceil(yearly * gone), 1), 0)
}

interface Done {
  branch: Branch
  should: number
  reality: number
}

/** What each branch held of what it had to; earlier years without any meeting on record know nothing. */
function doneBy({ tenant }: Call, { year, branches }: Scope, kind: RegExp): Done[] {
  const held = meetingsOf(tenant, year, new Set(branches.map(({ _id }) => _id)), kind)
  // No lines at all is different from lines of zero: the current year still lists each branch with
  // nothing held.
  if (!held.length && year !== thisYear()) return []
  const should = due(year, kind)
  return branches.map(branch => {
    // Capped at what was due, so five meetings where three were due count as three and no rate
    // passes 100 per cent.
    const reality = held.filter(({ forBumenId }) => forBumenId === branch._id).length
    return { branch, should, reality: Math.min(reality, should) }
  })
}

/**
 * Takes the kind when the table of endpoints is built and the call when a request arrives.
 */
const rates = (kind: RegExp) => (call: Call) =>
  result(
    doneBy(call, scopeOf(call), kind).map(
      ({ branch, should, reality }): RateItem => ({
        orgId: branch._id,
        orgName: branch.name,
        ratio: share(reality, should),
      }),
    ),
  )

const lessonsHeld = (call: Call) => {
  const { year, branches } = scopeOf(call)
  return meetingsOf(call.tenant, year, new Set(branches.map(({ _id }) => _id)), lessons)
}

/** How often each of the three meetings and the lesson took place. */
function byKind(call: Call) {
  const held = lessonsHeld(call)
  // Kinds that never took place are left out.
  return meetingTypes[1]
    .map(({ _id, name }) => ({ _id, name, count: held.filter(({ meetTypeName }) => meetTypeName === name).length }))
    .filter(({ count }) => count)
}

/** The kinds of meetings that the table of the dashboard can be narrowed to, by code. */
const narrowed = [lessons, ...meetingTypes[1].map(({ name }) => new RegExp(`^${name}$`))]

export const meetingStatistics: Endpoints = {
  'organizationLife/statistics/getThreeCurriculumRatio': rates(lessons),
  'organizationLife/statistics/getThematicPartyDayRatio': rates(partyDay),
  'organizationLife/statistics/getOrganizationLifeMeetRatio': rates(organizationLife),
  'organizationLife/statistics/getThreeCurriculumTimes': call =>
    result(byKind(call).map(({ _id, name, count }): MeetingCount => ({ typeId: _id, typeName: name, count }))),
  'organizationLife/statistics/getConferenceList'(call) {
    const { name } = byId(meetingTypes[1], call.fields.categoryId)
    const held = lessonsHeld(call).filter(({ meetTypeName }) => meetTypeName === name)
    return result(
      held.map((line): HeldMeetingRecord => {
        // The id comes from the same tenant's meetings, so the meeting is taken to exist.
        const meeting = meetingById(call.tenant, line._id)!
        const { _id, title, start: formatAttendtime, end: formatEndTime, address } = meeting
        const { isSin, userCount } = meetingCounts(meeting)
        return { _id, title, formatAttendtime, formatEndTime, address, isSin, userCount }
      }),
    )
  },
  'app/count/getThreeCurriculum'(call) {
    // Codes start at 1, which stands for all lessons; 2 is the first single type. A missing or
    // unknown code falls back to all lessons.
    const done = doneBy(call, scopeOf(call), narrowed[Number(call.fields.type) - 1] ?? lessons)
    return {
      data: done
        .sort((a, b) => b.reality - a.reality)
        .map(({ branch, should, reality }, at): CompletionRow => {
          return { sort: at + 1, bumename: branch.name, should, reality, finish: reality / should }
        }),
    }
  },
  'app/newConferenceStatistics/getCurriculum': call => ({
    data: byKind(call).map(({ name, count }) => ({ meetTypeName: name, reality: count })),
  }),
}

/*
 * Counts what the people in the scope of a call did in a year and answers with totals, monthly
 * curves and rankings. doneIn gathers their tallies; the study totals narrow them to the user's
 * own branch on request, the curves group them by month, and the rankings add up points per person
 * before they sort. Nothing is stored here: every call counts afresh.
 */
import dayjs from 'dayjs'
import type { CockpitBranch, CockpitPerson } from '../../src/mine/points/points_record'
import { type Call, type Endpoints, page, result } from '../answers'
import { bookOf, type Tally } from '../mine/accounts'
import { scopeOf, thisYear } from './scope'

/** What the people of an organisation did in a year, month by month. */
function doneIn(call: Call) {
  const scope = scopeOf(call)
  const { tallies } = bookOf(call.tenant)
  return { ...scope, done: scope.people.flatMap(({ _id }) => tallies(_id, scope.year)) }
}

type Counted = 'seconds' | 'notes' | 'posts' | 'comments'

/** More may have been taken back than was written in the same time. */
const sum = (done: Tally[], what: Counted) =>
  Math.max(
    0,
    done.reduce((all, tally) => all + tally[what], 0),
  )
const minutes = (seconds: number) => Math.round(seconds / 60)

/** Study is told for everybody whom the user may see, or for the user's own branch alone. */
const ownBranch = '2'
const studied = (call: Call) =>
  doneIn(call.fields.type === ownBranch ? { ...call, fields: { bumenId: call.user.bumenId } } : call)

/**
 * Minutes a day for each person, to one decimal: multiplying by 10 before rounding and dividing
 * after keeps it. 6500 minutes of 10 people in 100 days give 65, so 6.5. Today counts as a full
 * day, so 1 January makes 1 and not 0; without people the answer is 0 instead of a division by
 * zero.
 */
function perDay(call: Call): number {
  const { done, people, year } = studied(call)
  const days = year < thisYear() ? 365 : dayjs().diff(dayjs().startOf('year'), 'day') + 1
  return people.length ? Math.round((minutes(sum(done, 'seconds')) * 10) / people.length / days) / 10 : 0
}

/**
 * Months without a tally are missing from the result rather than 0.
 */
function byMonth(done: Tally[]): [month: string, done: Tally[]][] {
  const months = new Map<string, Tally[]>()
  for (const tally of done) {
    const others = months.get(tally.month)
    if (others) others.push(tally)
    else months.set(tally.month, [tally])
  }
  return [...months]
}

/** The points that were earned in the year, by who earned them. */
function scores(call: Call) {
  const { done, people, branches } = doneIn(call)
  const sums = new Map<string, number>()
  for (const { userId, points } of done) sums.set(userId, (sums.get(userId) ?? 0) + points)
  // Whoever has no tally scores 0 and still stays in the ranking.
  return { people, branches, scoreOf: ({ _id }: { _id: string }) => sums.get(_id) ?? 0 }
}

/**
 * The list must come sorted. The own place is looked up before page cuts the list, so it holds for
 * the whole ranking: index 24 gives 25 on whatever page is asked for, and someone not in the list
 * gets null.
 */
function ranked<T extends { _id: string }>(list: T[], own: string, { fields }: Call) {
  const at = list.findIndex(({ _id }) => _id === own)
  const { data, pages } = page(list, fields)
  return result({ list: data, sort: at < 0 ? null : at + 1, allPage: pages })
}

export const activityStatistics: Endpoints = {
  'app/count/dayBasicsumstudy': call => ({ data: { studysum: perDay(call) } }),
  'app/count/basicsumstudy': call => ({ data: { studysum: minutes(sum(studied(call).done, 'seconds')) } }),
  'app/count/basicsumgained': call => ({ data: { gainedsum: sum(studied(call).done, 'notes') } }),
  'app/count/basicsumgroup': call => ({ data: { interaction: sum(studied(call).done, 'posts') } }),
  'app/count/basicsumcomment': call => ({ data: { commentsum: sum(studied(call).done, 'comments') } }),
  'app/count/getCurve'(call) {
    // Until another organisation is chosen, the curves are those of the user's own branch.
    const bumenId = call.fields.bumenId || call.user.bumenId
    const months = byMonth(doneIn({ ...call, fields: { ...call.fields, bumenId } }).done)
    // The floor of 0 works month by month: posts of -5 and 20 show as 0 and 20, though together
    // they make 15.
    const curve = (count: (done: Tally[]) => number) =>
      Object.fromEntries(months.map(([month, done]) => [month, count(done)]))
    return {
      data: {
        a1: curve(done => minutes(sum(done, 'seconds'))),
        a2: curve(done => sum(done, 'notes')),
        a3: curve(done => sum(done, 'posts')),
        a4: curve(done => sum(done, 'comments')),
      },
    }
  },
  'scoreRanking/statistics/getUserScoreRanking'(call) {
    const { people, scoreOf } = scores(call)
    const list = people.map((person): CockpitPerson => {
      const { _id, name, bumenName } = person
      return { _id, name, bumenName, totalScore: scoreOf(person) }
    })
    return ranked(
      list.sort((a, b) => b.totalScore - a.totalScore),
      call.user._id,
      call,
    )
  },
  'scoreRanking/statistics/getBumenScoreRanking'(call) {
    const { people, branches, scoreOf } = scores(call)
    const list = branches.map(({ _id, name }): CockpitBranch => {
      const members = people.filter(({ bumenId }) => bumenId === _id)
      const scoreTotal = members.reduce((sum, person) => sum + scoreOf(person), 0)
      // 100 points among 3 members give 333, so 33.3; a branch without members divides by 1 and
      // gets 0.
      return { _id, name, scoreTotal, avgScore: Math.round((scoreTotal * 10) / (members.length || 1)) / 10 }
    })
    return ranked(
      list.sort((a, b) => b.avgScore - a.avgScore),
      call.user.bumenId,
      call,
    )
  },
}

import dayjs from 'dayjs'
import type { CockpitBranch, CockpitPerson } from '../../src/mine/points/points_record'
import { type Call, type Endpoints, page, result } from '../answers'
import { type Deed, deedsOfYear } from '../mine/deeds'
import { pointsFor } from '../mine/point_rules'
import { scopeOf, thisYear } from './scope'

/** What the people of an organisation did in a year. */
function deedsIn(call: Call) {
  const scope = scopeOf(call)
  const ids = new Set(scope.people.map(({ _id }) => _id))
  return { ...scope, deeds: deedsOfYear(call.tenant, scope.year).filter(({ userId }) => ids.has(userId)) }
}

const minutes = (deeds: Deed[]) => Math.round(deeds.reduce((sum, { seconds = 0 }) => sum + seconds, 0) / 60)
/** What was taken back counts no more. */
const written = (given: number, lost: number) => (deeds: Deed[]) =>
  Math.max(0, deeds.filter(({ type }) => type === given).length - deeds.filter(({ type }) => type === lost).length)
const notes = written(201, 202)
const posts = written(403, 404)
const comments = written(401, 402)

/** Study is told for everybody whom the user may see, or for the user's own branch alone. */
const ownBranch = '2'
const studied = (call: Call) =>
  deedsIn(call.fields.type === ownBranch ? { ...call, fields: { bumenId: call.user.bumenId } } : call)

function perDay(call: Call): number {
  const { deeds, people, year } = studied(call)
  const days = year < thisYear() ? 365 : dayjs().diff(dayjs().startOf('year'), 'day') + 1
  return people.length ? Math.round((minutes(deeds) * 10) / people.length / days) / 10 : 0
}

function byMonth(deeds: Deed[], count: (deeds: Deed[]) => number): Record<string, number> {
  const months = new Map<string, Deed[]>()
  for (const deed of deeds) {
    const month = deed.at.slice(0, 7)
    if (!months.has(month)) months.set(month, [])
    months.get(month)?.push(deed)
  }
  return Object.fromEntries([...months].map(([month, found]) => [month, count(found)]))
}

/** The points that were earned in the year, by who earned them. */
function scores(call: Call) {
  const { deeds, people, branches } = deedsIn(call)
  const sums = new Map<string, number>()
  for (const { userId, type } of deeds) sums.set(userId, (sums.get(userId) ?? 0) + pointsFor(type))
  return { people, branches, scoreOf: ({ _id }: { _id: string }) => sums.get(_id) ?? 0 }
}

function ranked<T extends { _id: string }>(list: T[], own: string, { fields }: Call) {
  const at = list.findIndex(({ _id }) => _id === own)
  const { data, pages } = page(list, fields)
  return result({ list: data, sort: at < 0 ? null : at + 1, allPage: pages })
}

export const activityStatistics: Endpoints = {
  'app/count/dayBasicsumstudy': call => ({ data: { studysum: perDay(call) } }),
  'app/count/basicsumstudy': call => ({ data: { studysum: minutes(studied(call).deeds) } }),
  'app/count/basicsumgained': call => ({ data: { gainedsum: notes(studied(call).deeds) } }),
  'app/count/basicsumgroup': call => ({ data: { interaction: posts(studied(call).deeds) } }),
  'app/count/basicsumcomment': call => ({ data: { commentsum: comments(studied(call).deeds) } }),
  'app/count/getCurve'(call) {
    // Until another organisation is chosen, the curves are those of the user's own branch.
    const bumenId = call.fields.bumenId || call.user.bumenId
    const { deeds } = deedsIn({ ...call, fields: { ...call.fields, bumenId } })
    const [a1, a2, a3, a4] = [minutes, notes, posts, comments].map(count => byMonth(deeds, count))
    return { data: { a1, a2, a3, a4 } }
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
      return { _id, name, scoreTotal, avgScore: Math.round((scoreTotal * 10) / (members.length || 1)) / 10 }
    })
    return ranked(
      list.sort((a, b) => b.avgScore - a.avgScore),
      call.user.bumenId,
      call,
    )
  },
}

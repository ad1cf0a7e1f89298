/*
 * Turns the book of deeds into what the points pages show: today's score, the history, totals by
 * category and the rankings. `ranking` adds up the points of each person, `branchRanking` averages
 * these by branch, and the endpoints pick a place, a page or some members from the result.
 * Rankings are made anew for each request, so a new deed counts at once. Study time is the one
 * thing written, and `spend` hands it to `noteReading`.
 */
import type { TodayScore } from '../../src/mine/points/today'
import { type Call, done, type Endpoints, page, query, result } from '../answers'
import type { Person, Tenant } from '../tenant/tenant'
import { bookOf } from './accounts'
import type { Deed } from './deeds'
import { categories, pointRules } from './point_rules'
import { noteReading } from './readings'

/** The day's target for every member. */
const target = 50

/** One gain or loss of points as the history tells it. */
function historyRecord({ userId, type, at, remarks = '' }: Deed) {
  // The fallbacks stand in for a type without a rule; the history request filters such deeds out
  // beforehand.
  const { category = '', rule = '', points = 0 } = pointRules.get(type) ?? {}
  return { userId, name: category, type, scoreSetDetailName: rule, score: points, createTime: at.slice(0, 16), remarks }
}

/** Who counts in an organisation system: everyone, but for the youth league. */
const inFramework = (person: Person, code = '0') => code !== '2' || person.age <= 28

/** People by their points, the best first. */
function ranking({ tenant, fields }: Pick<Call, 'tenant' | 'fields'>) {
  const { points } = bookOf(tenant)
  // The request names a category by id, but the book adds up by name, so '902' becomes '组织生活积分'.
  // An id that matches nothing leaves this undefined, and then the points of all categories count.
  const category = categories.find(({ _id }) => _id === fields.categoryId)?.name
  return tenant.people
    .filter(person => inFramework(person, fields.frameworkType))
    .map(({ _id, name, avatar, bumenId, bumenName }) => {
      return { _id, name, avatar, bumenId, bumenName, totalScore: points(_id, category) }
    })
    .sort((a, b) => b.totalScore - a.totalScore)
}

/** Branches by the average points of their members, the best first. */
function branchRanking(call: Pick<Call, 'tenant' | 'fields'>, ranked = ranking(call)) {
  const people = groups(ranked, person => person.bumenId)
  return call.tenant.branches
    .filter(({ _id }) => people.has(_id))
    .map(({ _id, name }) => {
      // The `!` holds because branches without ranked people were filtered out above, which also
      // rules out a division by zero.
      const scores = people.get(_id)!.map(person => person.totalScore)
      const all = scores.reduce((sum, score) => sum + score, 0)
      // The average keeps one decimal: 10, 15 and 15 give 40 / 3 = 13.33…, times ten and rounded
      // 133, so 13.3. The sort sees the rounded value, and branches that tie keep the tenant's
      // order.
      return { bumenId: _id, typeName: name, avgScore: Math.round((all / scores.length) * 10) / 10, total: all }
    })
    .sort((a, b) => b.avgScore - a.avgScore)
}

function groups<K, T>(list: T[], key: (item: T) => K): Map<K, T[]> {
  const found = new Map<K, T[]>()
  for (const item of list) {
    const group = found.get(key(item))
    if (group) group.push(item)
    else found.set(key(item), [item])
  }
  return found
}

/** A place counted from 1; nothing for who is not in the list. */
const place = (at: number) => (at < 0 ? null : at + 1)

/** Where a member stands among all, and the member's branch among the others. */
export function placesOf(tenant: Tenant, { _id, bumenId }: Person) {
  // Empty fields choose no category and no framework, so these places are among everyone and by
  // all points.
  const call = { tenant, fields: {} }
  // Handed on to `branchRanking` below, which would otherwise rank everybody a second time.
  const ranked = ranking(call)
  return {
    ranking: place(ranked.findIndex(person => person._id === _id)),
    rankingBumen: place(branchRanking(call, ranked).findIndex(branch => branch.bumenId === bumenId)),
  }
}

/** The time that a member spent on something. */
function spend(call: Call) {
  noteReading(call)
  return done
}

/**
 * Today's score stops at 0: deleting an older note for -3 and earning 1 makes -2, which is
 * answered as 0. The overall total has no such floor.
 */
export const points: Endpoints = {
  'app/ScorePartyMember/getTodayScoreByUserId': ({ tenant, user }) =>
    result<TodayScore>({ allScore: Math.max(bookOf(tenant).today(user._id), 0), totalScore: target }),
  'app/ScorePartyMember/getScoreDetail': ({ tenant, fields }) =>
    query(
      bookOf(tenant)
        .deeds(fields.userId)
        .filter(({ type }) => pointRules.has(type))
        .map(historyRecord),
      fields,
    ),
  'app/personnelIntegral/scoreCategoryList': ({ fields }) =>
    result(
      categories
        .filter(({ _id }) => !fields.categoryId || _id === fields.categoryId)
        .map(({ _id, name, rules }) => ({
          _id,
          name,
          scoreSetDetailList: rules.map(([, , fieldname, , describe]) => ({ fieldname, describe })),
        })),
    ),
  'app/score/processingIntegralInformation'({ tenant, fields }) {
    // Here the category comes by name, while `ranking` expects an id, so it is translated first.
    const categoryId = categories.find(({ name }) => name === fields.name)?._id ?? ''
    const ranked = ranking({ tenant, fields: { categoryId } })
    const at = ranked.findIndex(({ _id }) => _id === fields.userId)
    // For somebody outside the ranking `at` is -1, so `ranked[at]` is undefined, the score is 0
    // and the place is null.
    return result({ message: { titleMap: { [fields.name]: ranked[at]?.totalScore ?? 0 } }, sort: place(at) })
  },
  'app/score/getColumnPicture'({ tenant, fields }) {
    const category = categories.find(({ _id }) => _id === fields.scoreCategordId)
    const deeds = bookOf(tenant).deeds(fields.userId)
    // Each rule is added up on its own, so gains and losses stay apart: three notes written and
    // one deleted make a row of 9 and a row of -3.
    const totals = (category?.rules ?? []).map(([kind, typeName, , points]) => {
      return { typeName, total: points * deeds.filter(({ type }) => type === kind).length }
    })
    // Drops rules that no deed fell under; negative totals stay.
    return result(totals.filter(({ total }) => total))
  },
  'app/score/getUserCharts'({ tenant, fields, user }) {
    const ranked = ranking({ tenant, fields })
    // Looked up in the whole ranking before it is cut into pages, so the place is right whichever
    // page is asked for. A member older than 28 is not in the ranking for framework '2' and gets a
    // null place and no `user`.
    const at = ranked.findIndex(({ _id }) => _id === user._id)
    const { data, pages } = page(ranked, fields)
    return result({ sort: place(at), user: ranked[at], list: data, allPage: pages })
  },
  'app/score/getRankBumen'({ tenant, fields, user }) {
    const message = branchRanking({ tenant, fields })
    return result({ sort: place(message.findIndex(({ bumenId }) => bumenId === user.bumenId)), message })
  },
  'app/score/getgetRankBumenUser'({ tenant, fields }) {
    // Used only for the two category scores. The order of the members comes from `ranking`, by
    // their points in all categories.
    const { points } = bookOf(tenant)
    const members = ranking({ tenant, fields: {} }).filter(({ bumenId }) => bumenId === fields.bumenId)
    return result(
      members.map(person => ({
        ...person,
        scoreStudy: points(person._id, '学习积分'),
        scoreActivity: points(person._id, '组织生活积分'),
      })),
    )
  },
  'score/scoreRankingBumen': ({ tenant }) =>
    branchRanking({ tenant, fields: {} }).map(({ bumenId, typeName, avgScore }) => ({
      _id: bumenId,
      name: typeName,
      avgScore,
    })),
  'app/score/getUserRank': ({ tenant, user }) =>
    result(place(ranking({ tenant, fields: {} }).findIndex(({ _id }) => _id === user._id))),
  'app/score/getTotalScore': ({ tenant, fields }) => result(bookOf(tenant).points(fields.userId)),
  'app/score/insertRecordMessage': spend,
  'score/studyTimeScore': spend,
}

import { same } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import { cutText, orNone } from '../../core/client/texts'
import type { Vek } from '../../core/client/vek'
import type { Params } from '../../platform/windows/windows'
import type {
  BranchPointsParams,
  CockpitBranch,
  PersonPointsParams,
  PersonRanking,
  RankedBranch,
  RankedMember,
  RankedPerson,
  ScoreCategory,
} from './points_record'

/** A screen of the same edition, and what it is opened with. */
type Opening = readonly [page: string, params: Params]

interface RankLine {
  id: string
  name: string
  line?: string
  value: unknown
  opens?: Opening
}

/** What stands over a ranking: words in one line, or labels over figures. */
export interface RankHead {
  texts?: unknown[]
  figures?: [label: string, value: number][]
  opens?: Opening
}

interface Look {
  vek: Vek
  /** What the ranking was narrowed to at its last load; empty for all categories. */
  category?: Partial<ScoreCategory>
}

/** A list of persons or branches, the best first. `A` is the record that its rows come in. */
interface Ranking<R, A = unknown> {
  title?: string
  endpoint: string
  fields?: (vek: Vek) => Fields
  /** It comes whole, in one answer. */
  once?: true
  /** The name that the rows have in the answer, where it is one of their own. */
  under?: string
  medals?: true
  /** Can be narrowed to one system of organisations and one category of points. */
  narrowed?: true
  row: (record: R, look: Look) => RankLine
  head?: (look: Look, answer: A, rows: R[]) => RankHead | undefined
}

// biome-ignore lint/suspicious/noExplicitAny: each ranking has records of its own
export type AnyRanking = Ranking<any, any>

const personPoints = ({ _id, name }: { _id?: string; name?: string }, { category }: Look): Opening => [
  'scoreDetailUser.html',
  { userId: _id ?? '', userName: name ?? '', categoryData: category } satisfies PersonPointsParams,
]

const branchMembers = ({ bumenId, typeName }: RankedBranch): Opening => [
  'scoreDetailBumen.html',
  { bumenId, bumenName: typeName } satisfies BranchPointsParams,
]

const person =
  (line?: (person: RankedPerson) => string | undefined) =>
  (record: RankedPerson, look: Look): RankLine => ({
    id: record._id,
    name: record.name,
    line: line?.(record),
    value: record.totalScore,
    opens: personPoints(record, look),
  })

const branch = (record: RankedBranch): RankLine => ({
  id: record.bumenId,
  name: record.typeName,
  value: record.avgScore,
  opens: branchMembers(record),
})

/** Who does not stand in the ranking has neither place nor points in it. */
const ownPlace = (look: Look, { sort, user }: PersonRanking): RankHead => ({
  texts: [`我的排名：${sort ?? '--'}`, user?.totalScore ?? '--'],
  opens: personPoints(look.vek.currentUser() ?? {}, look),
})

function ownBranch({ vek }: Look, _: unknown, branches: RankedBranch[]): RankHead | undefined {
  const at = branches.findIndex(({ bumenId }) => same(bumenId, vek.currentUser()?.bumenId))
  if (at < 0) return
  const { typeName, total } = branches[at]
  return { texts: [typeName, `第${at + 1}名`, total], opens: branchMembers(branches[at]) }
}

export const average = (numbers: number[]) =>
  Math.trunc(numbers.reduce((sum, number) => sum + Number(number || 0), 0) / numbers.length)

function averages(_: Look, __: unknown, members: RankedMember[]): RankHead | undefined {
  if (!members.length) return
  return {
    figures: [
      ['平均总积分', average(members.map(({ totalScore }) => totalScore))],
      ['平均学习积分', average(members.map(({ scoreStudy }) => scoreStudy))],
      ['平均活动积分', average(members.map(({ scoreActivity }) => scoreActivity))],
    ],
  }
}

const people = {
  title: '个人排名',
  endpoint: 'app/score/getUserCharts',
  medals: true,
  head: ownPlace,
} satisfies Partial<AnyRanking>
const branches = {
  title: '支部排名',
  endpoint: 'app/score/getRankBumen',
  once: true,
  under: 'message',
} satisfies Partial<AnyRanking>
const members = {
  endpoint: 'app/score/getgetRankBumenUser',
  fields: vek => ({ bumenId: vek.params<BranchPointsParams>().bumenId }),
  once: true,
  medals: true,
} satisfies Partial<AnyRanking>

/** In the statistics, persons open nothing and branches their members. */
const plainPerson = ({ _id: id, name, bumenName, totalScore }: RankedPerson): RankLine => ({
  id,
  name,
  line: cutText(bumenName, 18),
  value: totalScore,
})

const statisticBranch = ({ _id, name, avgScore }: CockpitBranch): RankLine => ({
  id: _id,
  name: cutText(name, 12),
  value: avgScore,
  opens: ['../../mine/scoreDetailBumen.html', { bumenId: _id, bumenName: name } satisfies BranchPointsParams],
})

/** The cockpit speaks of the best only to the best. */
const toTheFirst =
  <R>(texts: (best: R, sort: unknown) => unknown[]) =>
  (_: Look, { sort }: { sort?: unknown }, [best]: R[]): RankHead | undefined =>
    best && same(sort, 1) ? { texts: texts(best, sort) } : undefined

function ownStatisticBranch({ vek }: Look, _: unknown, branches: CockpitBranch[]): RankHead | undefined {
  const at = branches.findIndex(({ _id }) => same(_id, vek.currentUser()?.bumenId))
  if (at < 0) return
  const { name, value, opens } = statisticBranch(branches[at])
  return { texts: [name, `第${at + 1}名`, value], opens }
}

export const rankings = {
  classicPeople: { ...people, narrowed: true, row: person(({ bumenName }) => orNone(cutText(bumenName, 18))) },
  revisedPeople: { ...people, row: person(({ bumenName }) => bumenName) },
  classicBranches: { ...branches, narrowed: true, row: branch },
  revisedBranches: { ...branches, row: branch, head: ownBranch },
  classicMembers: { ...members, row: person(({ bumenName }) => bumenName) },
  revisedMembers: { ...members, row: person(), head: averages },
  cockpitPeople: {
    endpoint: 'scoreRanking/statistics/getUserScoreRanking',
    medals: true,
    row: plainPerson,
    head: toTheFirst<RankedPerson>(({ totalScore }, sort) => [`我的排名：${sort}`, `总积分：${totalScore}`]),
  },
  cockpitBranches: {
    endpoint: 'scoreRanking/statistics/getBumenScoreRanking',
    medals: true,
    row: statisticBranch,
    head: toTheFirst<CockpitBranch>(({ scoreTotal }) => ['第一名', scoreTotal]),
  },
  dashboardPeople: {
    ...people,
    row: plainPerson,
    head: (look: Look, answer: PersonRanking) => ({ texts: ownPlace(look, answer).texts }),
  },
  dashboardBranches: {
    endpoint: 'score/scoreRankingBumen',
    once: true,
    medals: true,
    row: statisticBranch,
    head: ownStatisticBranch,
  },
} satisfies Record<string, AnyRanking>

import dayjs from 'dayjs'
import type { TodayScore } from '../../src/mine/points'
import { type Call, collection, done, type Endpoints, page, query, result } from '../answers'
import { daysAgo } from '../tenant/module_records'
import { dice, type Person, type Tenant, two } from '../tenant/tenant'

/** How long members stayed with what they read, heard or watched. */
export const readings = collection((): { userId: string; type: string; typeId: string; time: number }[] => [])

/** The day's target for every member. */
const target = 50

type Rule = [type: number, typeName: string, rule: string, points: number, describe: string]

/** Point categories in the order of display, with the rules by which points are earned and lost. */
const categories: { _id: string; name: string; rules: Rule[] }[] = [
  {
    _id: '901',
    name: '学习积分',
    rules: [
      [1, '视频', '观看视频', 2, '每观看一个视频加2分，每日最多10分'],
      [2, '音频', '收听音频', 1, '每收听一段音频加1分，每日最多5分'],
      [3, '文档', '阅读文档', 1, '每阅读一篇文档加1分，每日最多5分'],
      [99, '新闻', '学习新闻', 1, '每阅读一篇新闻加1分，每日最多6分'],
      [909, '每日一读', '完成每日一读', 5, '每完成一天的阅读任务加5分'],
      [4, '考试', '参加考试', 5, '每通过一次考试加5分'],
      [201, '心得', '发表心得', 3, '每发表一篇心得加3分'],
      [202, '心得', '删除心得', -3, '删除心得扣回3分'],
    ],
  },
  {
    _id: '902',
    name: '组织生活积分',
    rules: [
      [81, '三会一课', '参加三会一课', 10, '每按时参加一次会议加10分'],
      [70, '活动', '参加活动', 5, '每参加一次支部活动加5分'],
    ],
  },
  {
    _id: '903',
    name: '互动积分',
    rules: [
      [401, '评论', '发表评论', 1, '每发表一条评论加1分，每日最多5分'],
      [402, '评论', '删除评论', -1, '删除评论扣回1分'],
      [403, '互动', '发布互动', 2, '每发布一条互动加2分，每日最多6分'],
      [404, '互动', '删除互动', -2, '删除互动扣回2分'],
    ],
  },
  { _id: '904', name: '奖励积分', rules: [[88, '奖励', '组织奖励', 20, '受到上级党组织表彰加20分']] },
]

const rules = categories.flatMap(category => category.rules.map(rule => ({ category, rule })))

/** One gain or loss of points, in the shape of the points history. */
interface ScoreEntry {
  userId: string
  /** Name of the category. */
  name: string
  type: number
  typeName: string
  scoreSetDetailName: string
  score: number
  createTime: string
  remarks: string
}

function entryOf(userId: string, { category, rule }: (typeof rules)[number], createTime: string): ScoreEntry {
  const [type, typeName, scoreSetDetailName, score] = rule
  const remarks = type === 88 ? '优秀共产党员' : ''
  return { userId, name: category.name, type, typeName, scoreSetDetailName, score, createTime, remarks }
}

/** Everyone's entries, the newest first; most are from the last days. Who belongs to no branch begins with none. */
const entries = collection(tenant => {
  const days = Array.from({ length: 40 }, (_, ago) => daysAgo(ago))
  const today = dayjs().diff(dayjs().startOf('day'), 'minute')
  const seed = (person: Person) => {
    const random = dice(Number(person._id))
    const moment = () => {
      const ago = Math.floor(random() ** 3 * days.length)
      const minute = random() * Math.min(ago ? 1440 : today, 22 * 60)
      return `${days[ago]} ${two(minute / 60)}:${two(minute % 60)}`
    }
    return Array.from({ length: person.pub ? 0 : 25 + Math.floor(random() * 35) }, moment)
      .sort()
      .reverse()
      .map(time => entryOf(person._id, rules[Math.floor(random() * random() * rules.length)], time))
  }
  return new Map(tenant.people.map(person => [person._id, seed(person)]))
})

function entriesOf(tenant: Tenant, userId: string): ScoreEntry[] {
  const all = entries(tenant)
  const known = all.get(userId) ?? []
  all.set(userId, known)
  return known
}

/** What a rule is worth. */
export const pointsFor = (type: number): number => rules.find(({ rule }) => rule[0] === type)?.rule[3] ?? 0

/** Gives a member the points of a rule, named by the kind of what they did. */
export function earn(tenant: Tenant, userId: string, type: number): void {
  const known = rules.find(({ rule }) => rule[0] === type)
  if (known) entriesOf(tenant, userId).unshift(entryOf(userId, known, daysAgo(0, 'YYYY-MM-DD HH:mm')))
}

const sum = (list: ScoreEntry[]) => list.reduce((total, { score }) => total + score, 0)

function total(tenant: Tenant, userId: string, category?: string): number {
  return sum(entriesOf(tenant, userId).filter(({ name }) => !category || name === category))
}

/** Who counts in an organisation system: everyone, but for the youth league. */
const inFramework = (person: Person, code = '0') => code !== '2' || person.age <= 28

/** People by their points, the best first. */
function ranking({ tenant, fields }: Pick<Call, 'tenant' | 'fields'>) {
  const category = categories.find(({ _id }) => _id === fields.categoryId)?.name
  return tenant.people
    .filter(person => inFramework(person, fields.frameworkType))
    .map(({ _id, name, avatar, bumenId, bumenName }) => {
      return { _id, name, avatar, bumenId, bumenName, totalScore: total(tenant, _id, category) }
    })
    .sort((a, b) => b.totalScore - a.totalScore)
}

/** Branches by the average points of their members, the best first. */
function branchRanking(call: Pick<Call, 'tenant' | 'fields'>) {
  const people = groups(ranking(call), person => person.bumenId)
  return call.tenant.branches
    .filter(({ _id }) => people.has(_id))
    .map(({ _id, name }) => {
      const scores = people.get(_id)!.map(person => person.totalScore)
      const all = scores.reduce((sum, score) => sum + score, 0)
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

/** The time that a member spent on something. */
function spend({ tenant, user, fields }: Call) {
  const { type, typeId, time } = fields
  readings(tenant).push({ userId: user._id, type, typeId, time: Number(time) })
  earn(tenant, user._id, Number(type))
  return done
}

export const points: Endpoints = {
  'app/ScorePartyMember/getTodayScoreByUserId'({ tenant, user }) {
    const gained = entriesOf(tenant, user._id).filter(({ createTime }) => createTime.startsWith(daysAgo(0)))
    return result<TodayScore>({ allScore: Math.max(sum(gained), 0), totalScore: target })
  },
  'app/ScorePartyMember/getScoreDetail': ({ tenant, fields }) => query(entriesOf(tenant, fields.userId), fields),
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
    const categoryId = categories.find(({ name }) => name === fields.name)?._id ?? ''
    const ranked = ranking({ tenant, fields: { categoryId } })
    const at = ranked.findIndex(({ _id }) => _id === fields.userId)
    return result({ message: { titleMap: { [fields.name]: ranked[at]?.totalScore ?? 0 } }, sort: place(at) })
  },
  'app/score/getColumnPicture'({ tenant, fields }) {
    const category = categories.find(({ _id }) => _id === fields.scoreCategordId)
    const found = entriesOf(tenant, fields.userId).filter(({ name }) => name === category?.name)
    const kinds = groups(found, ({ type }) => type)
    return result([...kinds.values()].map(list => ({ typeName: list[0].typeName, total: sum(list) })))
  },
  'app/score/getUserCharts'({ tenant, fields, user }) {
    const ranked = ranking({ tenant, fields })
    const at = ranked.findIndex(({ _id }) => _id === user._id)
    const { data, pages } = page(ranked, fields)
    return result({ sort: place(at), user: ranked[at], list: data, allPage: pages })
  },
  'app/score/getRankBumen'({ tenant, fields, user }) {
    const message = branchRanking({ tenant, fields })
    return result({ sort: place(message.findIndex(({ bumenId }) => bumenId === user.bumenId)), message })
  },
  'app/score/getgetRankBumenUser': ({ tenant, fields }) =>
    result(
      ranking({ tenant, fields: {} })
        .filter(({ bumenId }) => bumenId === fields.bumenId)
        .map(person => ({
          ...person,
          scoreStudy: total(tenant, person._id, '学习积分'),
          scoreActivity: total(tenant, person._id, '组织生活积分'),
        })),
    ),
  'score/scoreRankingBumen': ({ tenant }) =>
    branchRanking({ tenant, fields: {} }).map(({ bumenId, typeName, avgScore }) => ({
      _id: bumenId,
      name: typeName,
      avgScore,
    })),
  'app/score/getUserRank': ({ tenant, user }) =>
    result(place(ranking({ tenant, fields: {} }).findIndex(({ _id }) => _id === user._id))),
  'app/score/getTotalScore': ({ tenant, fields }) => result(total(tenant, fields.userId)),
  'app/score/insertRecordMessage': spend,
  'score/studyTimeScore': spend,
}

import dayjs from 'dayjs'
import type { Indicator } from '../../src/assessment/assessment_record'
import { collection, Refusal } from '../answers'
import { daysAgo, lines, titled } from '../tenant/module_records'
import { type Branch, isMember, type Person, type Tenant } from '../tenant/tenant'

/** A rule on one of the leaves. */
export interface Rule {
  _id: string
  indexId: string
  order: number
  standard: string
  score: number
}

interface Given {
  score: string
  text: string
}

/** What one person has said of all rules, and whether it has been handed in. */
export interface Word {
  given: Map<string, Given>
  handedIn: boolean
}

/** One who is assessed: the own word, and those of others by who gave them. */
interface Subject {
  own: Word
  others: Map<string, Word>
}

export interface Assessment {
  _id: string
  title: string
  typeName: string
  cycleName: string
  /** Branches are assessed in place of people. */
  isForBranches: boolean
  scoresSelf: boolean
  /** What every rule is worth; each has its own worth without it. */
  fullScore?: number
  /** In days from today: the time to fill in, and the time to score. */
  filling: [from: number, to: number]
  scoring: [from: number, to: number]
  indicators: Indicator[]
  rules: Rule[]
  subjects: Map<string, Subject>
}

/** Number, name or text, and what it is worth. */
const forPeople = lines(`
1|政治素养|30
1.1|理论学习|
1.1.1|按时参加支部组织的学习，全年学习不少于32学时。|10
1.1.2|完成规定的网络课程，并撰写学习心得。|5
1.2|组织生活|
1.2.1|按时参加“三会一课”和主题党日，无故缺席一次扣2分。|10
1.2.2|认真开展批评和自我批评。|5
2|作用发挥|40
2.1|岗位工作|
2.1.1|按时保质完成本职工作，无责任事故。|15
2.1.2|主动承担急难险重任务。|10
2.2|联系群众|
2.2.1|参加志愿服务或结对帮扶活动，每次计5分。|15
3|纪律作风|30
3.1|遵守党的纪律和单位规章制度。|15
3.2|按时足额交纳党费。|15`)

const forBranches = lines(`
1|组织建设|50
1.1|班子建设|
1.1.1|支部委员会按期换届，分工明确。|10
1.1.2|每月召开支部委员会，记录完整。|15
1.2|党员管理|
1.2.1|党员信息完整准确，转接及时办理。|15
1.2.2|按计划发展党员，材料齐全。|10
2|组织生活|50
2.1|“三会一课”按期召开，到会率不低于90%。|20
2.2|主题党日每月开展，有方案、有记录、有照片。|20
2.3|党费按月收缴，公示及时。|10`)

/** Texts that are worth something and have nothing below them are rules, all others indicators. */
function measures(id: string, entries: string[][]): Pick<Assessment, 'indicators' | 'rules'> {
  const above = (number: string) => number.split('.').slice(0, -1).join('.')
  const isRule = ([number, , score]: string[]) => number.includes('.') && score !== ''
  const idOf = (number: string) => (number ? `${id}${number.replaceAll('.', '')}` : '0')
  const rules = entries.filter(isRule)
  const worth = (number: string) =>
    rules.filter(([below]) => below.startsWith(`${number}.`)).reduce((sum, [, , score]) => sum + Number(score), 0)
  return {
    indicators: entries
      .filter(entry => !isRule(entry))
      .map(([number, name]) => ({
        _id: idOf(number),
        parentId: idOf(above(number)),
        name,
        totalScore: worth(number),
      })),
    rules: rules.map(([number, standard, score]) => ({
      _id: idOf(number),
      indexId: idOf(above(number)),
      standard,
      score: Number(score),
      order: Number(number.split('.').at(-1)),
    })),
  }
}

type Kind = Omit<Assessment, '_id' | 'indicators' | 'rules' | 'subjects' | 'isForBranches'>

const people: Kind[] = [
  {
    title: 'YYYY年度党员考核',
    typeName: '年度',
    cycleName: 'YYYY年度',
    scoresSelf: true,
    filling: [-20, 10],
    scoring: [-10, 20],
  },
  {
    title: '第Q季度党员作风评价',
    typeName: '季度',
    cycleName: 'YYYY年第Q季度',
    scoresSelf: false,
    filling: [-6, 12],
    scoring: [-3, 15],
    fullScore: 10,
  },
  {
    title: '党员学习成果考核',
    typeName: '专项',
    cycleName: 'YYYY年M月',
    scoresSelf: true,
    filling: [8, 20],
    scoring: [15, 30],
  },
  {
    title: 'YYYY年度党员考核',
    typeName: '年度',
    cycleName: 'YYYY年度',
    scoresSelf: true,
    filling: [-386, -366],
    scoring: [-376, -356],
  },
]
const branches: Kind[] = [
  {
    title: 'YYYY年度党支部考核',
    typeName: '年度',
    cycleName: 'YYYY年度',
    scoresSelf: true,
    filling: [-15, 10],
    scoring: [-8, 20],
  },
  {
    title: '第Q季度党支部工作考核',
    typeName: '季度',
    cycleName: 'YYYY年第Q季度',
    scoresSelf: true,
    filling: [-90, -70],
    scoring: [-80, -60],
  },
]

export const assessments = collection((): Assessment[] =>
  [people, branches].flatMap((kinds, at) =>
    kinds.map((kind, place) => {
      const _id = `9${at}${place}`
      return {
        ...kind,
        _id,
        title: titled(kind.title, daysAgo(-kind.filling[0])),
        cycleName: titled(kind.cycleName, daysAgo(-kind.filling[0])),
        isForBranches: at > 0,
        ...measures(_id, at ? forBranches : forPeople),
        subjects: new Map(),
      }
    }),
  ),
)

const today = () => dayjs().startOf('day')
/** From the beginning of the first day to the end of the last. */
export const period = ([from, to]: [number, number]) =>
  [today().add(from, 'day'), today().add(to, 'day').endOf('day')] as const

/** Asked for thousands of people at a time. */
export function phase([from, to]: [number, number]): 'early' | 'open' | 'over' {
  const now = new Date()
  const begins = (days: number) => new Date(now.getFullYear(), now.getMonth(), now.getDate() + days)
  if (now < begins(from)) return 'early'
  return now < begins(to + 1) ? 'open' : 'over'
}

export const nameOf = (tenant: Tenant, id: string) => (tenant.person(id) ?? tenant.branch(id))?.name ?? ''

/** Those who score: the officers of a member's branch, or of the branches around a branch. */
export function isScorer(tenant: Tenant, { isForBranches }: Assessment, person: Person, id: string): boolean {
  const { officer, bumenId, _id } = person
  if (!officer || _id === id || bumenId === id) return false
  const around = (branch: string) => tenant.branch(branch)?.parentId
  return isForBranches ? around(bumenId) === around(id) : bumenId === tenant.person(id)?.bumenId
}

export const officers = collection(tenant => tenant.people.filter(({ officer }) => officer))

/** All that are assessed together with the user or the user's branch. */
export function subjectsNear(tenant: Tenant, { isForBranches }: Assessment, { bumenId }: Person): (Person | Branch)[] {
  return isForBranches ? tenant.below(tenant.branch(bumenId)?.parentId ?? '') : tenant.members(bumenId).filter(isMember)
}

const words = ['按要求完成，有记录可查。', '全部完成。', '基本完成，有一次因公请假。', '已完成，成效较好。']

function word(rules: Rule[], seed: number, some: boolean): Word {
  const given = rules.map((rule, at): [string, Given] => {
    const lost = (seed + at * 3) % 5 === 0 ? 1.5 : 0
    return [rule._id, { score: String(rule.score - lost), text: some ? words[(seed + at) % words.length] : '' }]
  })
  return { given: new Map(given), handedIn: true }
}

export const silent = (): Word => ({ given: new Map(), handedIn: false })

/** What has been said of somebody. Most have handed in their part by now; whoever signs in has not. */
export function subject(tenant: Tenant, assessment: Assessment, id: string): Subject {
  const { subjects, rules, filling, scoring, isForBranches } = assessment
  const known = subjects.get(id)
  if (known) return known
  const seed = Number(id.slice(-3))
  const isOver = phase(filling) === 'over'
  const isAccount = isForBranches
    ? officers(tenant).some(({ bumenId }) => bumenId === id)
    : tenant.person(id)?.phone.startsWith('1380000')
  const filled = isOver || (phase(filling) === 'open' && !isAccount && seed % 4 !== 0)
  const others = phase(scoring) === 'over' ? officers(tenant).filter(by => isScorer(tenant, assessment, by, id)) : []
  const made: Subject = {
    own: filled ? word(rules, seed, true) : silent(),
    others: new Map(others.map(({ _id }, at) => [_id, word(rules, seed + at + 1, false)])),
  }
  subjects.set(id, made)
  return made
}

/** Scores have decimals, which must not grow tails when they are added. */
export const sum = (scores: (string | number)[]): number =>
  Math.round(scores.reduce<number>((all, score) => all + Number(score) * 100, 0)) / 100

export const totalOf = ({ given }: Word): number => sum([...given.values()].map(({ score }) => score || 0))

/** The mean of what those have given who have handed in their scores; nothing before that. */
export function result({ others }: Subject): number | undefined {
  const totals = [...others.values()].filter(({ handedIn }) => handedIn).map(totalOf)
  return totals.length ? Math.round((sum(totals) / totals.length) * 100) / 100 : undefined
}

export function find(tenant: Tenant, id: string): Assessment {
  const found = assessments(tenant).find(({ _id }) => _id === id)
  if (!found) throw new Refusal('没有找到这次考核')
  return found
}

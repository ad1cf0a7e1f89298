import dayjs from 'dayjs'
import { kinds } from '../../src/courses/composer/paper_draft'
import { collection } from '../answers'
import { titled } from '../tenant/module_records'
import type { Tenant } from '../tenant/tenant'
import { courses } from './courses'
import { type Paper, paperFrom } from './papers'
import { questionBanks } from './question_banks'

interface Plan {
  title: string
  banks: string[]
  /** How many questions of each kind, in the order of their codes. */
  counts: [number, number, number, number]
  /** What one of each kind is worth. */
  points?: [number, number, number, number]
  minutes?: number
  pass?: number
  about?: string
  /** The result keeps the time to itself. */
  timeless?: true
}

/** Puts a paper together as the page for composing does: some questions of each kind from whole banks. */
function compose(tenant: Tenant, plan: Plan): Paper {
  const { title, banks, counts, points = [10, 15, 10, 5], minutes = 10, about = '', timeless } = plan
  const chosen = questionBanks(tenant).banks.filter(({ name }) => banks.includes(name))
  const full = counts.reduce((sum, count, at) => sum + count * points[at], 0)
  return paperFrom(tenant, title, {
    mode: '2',
    examStrs: chosen.map(({ _id }) => _id).join(','),
    ...Object.fromEntries(kinds.map(({ count }, at) => [count, String(counts[at])])),
    ...Object.fromEntries(kinds.map((kind, at) => [kind.points, String(points[at])])),
    missingFraction: String(Math.floor(points[1] / 3)),
    answerTime: String(minutes),
    qualfraction: String(plan.pass ?? Math.ceil(full * 0.6)),
    about,
    showTime: timeless ? '0' : '1',
  })
}

const courseAbout = '本卷考查课程的主要内容，可以多次作答，取最好成绩。'

/** Which bank suits courses of a category. */
const courseBanks: Record<string, string> = {
  党章党规: '党章党规',
  党史国史: '党史学习',
  支部实务: '支部工作',
  安全生产: '安全生产',
}

/** The papers of courses that end with an exam, by the course's id. */
export const courseExams = collection(
  tenant =>
    new Map(
      courses(tenant).flatMap(({ _id, name, categoryName, exam }): [string, Paper][] => {
        const banks = [courseBanks[categoryName ?? ''] ?? '廉洁从业', '党章党规']
        const plan: Plan = { title: `${name}结业考试`, banks, counts: [3, 2, 1, 2], minutes: 8, about: courseAbout }
        return exam ? [[_id, compose(tenant, plan)]] : []
      }),
    ),
)

const dayAbout = '每天一份小试卷，每人有三次机会，通过以后当天不再作答。题目从题库中抽取。'

/** Papers for single days; the last one is today's, and those before it had their days in turn. */
export const dailyPapers = collection(tenant =>
  [
    ['党章党规', '支部工作'],
    ['党史学习', '廉洁从业'],
    ['安全生产', '党章党规'],
  ].map(banks => compose(tenant, { title: '每日考试', banks, counts: [2, 1, 1, 1], minutes: 5, about: dayAbout })),
)

/** A paper that is put to all members for some time. */
export interface Assignment {
  paper: Paper
  /** Times in ms. */
  publish: number
  from: number
  to: number
  /** Somebody still has to let it go. */
  held?: boolean
  /** It was ended before its time. */
  cut?: boolean
}

const all = ['党章党规', '支部工作', '党史学习', '安全生产', '廉洁从业']
const notes = '请独立完成。每人只有一次机会，交卷后即可查看答案和排名。'

/** From when until when in days from now, and what else there is to say. */
const plans: [from: number, to: number, plan: Plan, more?: Partial<Assignment>][] = [
  [-3, 12, { title: '第Q季度党务知识测试', banks: all, counts: [4, 3, 2, 3], minutes: 15, about: notes }],
  [-1, 6, { title: '安全生产答题', banks: ['安全生产'], counts: [2, 2, 2, 2], minutes: 1, about: notes }],
  [-5, 2, { title: '一题速答', banks: ['党史学习'], counts: [1, 0, 0, 0], minutes: 1, about: '只有一道题。' }],
  [-20, 5, { title: '入党积极分子培训班结业考试', banks: all, counts: [3, 2, 1, 2], about: notes }, { cut: true }],
  [4, 9, { title: '廉洁从业知识测试', banks: ['廉洁从业'], counts: [2, 1, 0, 2], about: notes }],
  [8, 20, { title: '党员学习测试', banks: all, counts: [3, 2, 1, 2], about: notes }, { publish: 2 }],
  [-2, 9, { title: '支部书记应知应会测试', banks: ['支部工作'], counts: [2, 2, 1, 2] }, { held: true }],
  [-95, -80, { title: '第Q季度党务知识测试', banks: all, counts: [4, 2, 1, 3], about: notes }],
  [-40, -25, { title: '“学党史、守初心”知识竞赛', banks: ['党史学习'], counts: [3, 2, 1, 2], about: notes }],
  [
    -60,
    -45,
    { title: '廉洁教育月测试', banks: ['廉洁从业', '党章党规'], counts: [3, 2, 1, 2], pass: 70, timeless: true },
  ],
]

export const assignments = collection(tenant =>
  plans.map(([from, to, plan, { publish = -90, ...more } = {}]): Assignment => {
    const day = (days: number, hour: number) => dayjs().add(days, 'day').hour(hour).startOf('hour').valueOf()
    const times = { publish: day(publish, 8), from: day(from, 8), to: day(to, 18) }
    return { paper: compose(tenant, { ...plan, title: titled(plan.title, times.from) }), ...times, ...more }
  }),
)

/** State of an assigned paper, by the codes of the app's exam list. */
export function stateOf({ publish, from, to, held, cut }: Assignment, now = Date.now()): number {
  if (publish > now) return 0
  if (held) return 2
  if (from > now) return 1
  if (cut) return 5
  return to < now ? 4 : 3
}

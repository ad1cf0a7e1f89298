import dayjs from 'dayjs'
import {
  type ExamResult,
  type KeyMap,
  questionKinds,
  type Standing,
  passed as scorePassed,
} from '../../src/courses/exams/exam_record'
import { type Call, collection, Refusal } from '../answers'
import { daysAgo } from '../tenant/module_records'
import { dice, type Tenant } from '../tenant/tenant'
import { studyOf } from './enrolments'
import { assignments, courseExams, dailyPapers } from './exam_papers'
import { mark, type Paper, questionsOf, totalOf } from './papers'
import type { BankQuestion } from './question_banks'

export type ExamKind = 'course' | 'assigned' | 'daily'

export interface Attempt {
  _id: string
  /** Times in ms; an attempt that has not ended can be gone on with. */
  begun: number
  ended?: number
  answers: KeyMap
}

/** One member and one paper. All scores, states and places follow from the attempts. */
export interface Sitting {
  _id: string
  userId: string
  kind: ExamKind
  /** The course, the assigned paper or the day. */
  typeId: string
  paper: Paper
  attempts: Attempt[]
}

const allowed: Record<ExamKind, number> = { course: 5, assigned: 1, daily: 3 }

/** How someone who knows that much answers: wrong answers are near the right ones, or missing. */
function answerLike({ type, keys }: BankQuestion, random: () => number, knowledge: number): string {
  if (random() < knowledge) return keys
  if (questionKinds[type]?.text) return random() < 0.5 ? '' : '不清楚'
  return questionKinds[type]?.several ? keys.split(';').slice(1).join(';') : String((Number(keys) % 2) + 1)
}

interface Past extends Omit<Sitting, '_id' | 'attempts'> {
  /** When attempts ended, in ms. */
  times: number[]
  /** How many of the answers the member knows, from 0 to 1. */
  knowledge?: number
}

function sat(tenant: Tenant, { times, knowledge, ...sitting }: Past): Sitting {
  const _id = tenant.newId()
  const random = dice(Number(_id))
  const known = knowledge ?? 0.45 + random() * 0.55
  const attempts = times.map((ended): Attempt => {
    const used = sitting.paper.answerTime * 60_000 * (0.3 + random() * 0.6)
    const answers = questionsOf(tenant, sitting.paper).map(question => [
      question._id,
      answerLike(question, random, known),
    ])
    return { _id: tenant.newId(), begun: ended - used, ended, answers: Object.fromEntries(answers) }
  })
  return { _id, ...sitting, attempts }
}

/** Whoever has passed a day's paper does not try it again. */
function untilPassed(tenant: Tenant, sitting: Sitting): Sitting {
  const at = sitting.attempts.findIndex(attempt => scorePassed(resultOf(tenant, sitting, attempt)))
  return at < 0 ? sitting : { ...sitting, attempts: sitting.attempts.slice(0, at + 1) }
}

export const sittings = collection((tenant): Sitting[] => {
  const accounts = tenant.firstPeople.filter(({ phone, pub }) => phone.startsWith('138') && !pub)
  const papers = dailyPapers(tenant)
  /** Some days without a paper, some on which nobody found the time, and up to three tries on the others. */
  const days = accounts.flatMap(({ _id }, person) =>
    Array.from({ length: 70 }, (_, at) => at + 1)
      .filter(ago => (ago + person) % 6)
      .map(ago => {
        const day = daysAgo(ago)
        const noon = dayjs(`${day} 12:00`)
        const times = Array.from({ length: (ago + person) % 4 }, (_, at) => noon.add(at * 9, 'minute').valueOf())
        const paper = papers[ago % papers.length]
        return untilPassed(tenant, sat(tenant, { userId: _id, kind: 'daily', typeId: day, paper, times }))
      }),
  )
  /** Papers that have been open for some time were answered by some, those that are over by the accounts too. */
  const assigned = assignments(tenant).flatMap(({ paper, from, to, held }, place) => {
    const now = Date.now()
    if (from > now || held) return []
    const others = tenant.firstPeople.filter(
      (person, at) => !person.pub && !accounts.includes(person) && (at + place) % 7 === 0,
    )
    // One paper ended without them.
    const people = to < now && place % 2 ? [...accounts, ...others] : others
    const step = (Math.min(to, now) - from) / (people.length + 1)
    return people.map((person, at) => {
      // The accounts do well in one and badly in the next.
      const knowledge = accounts.includes(person) ? [0.4, 0.95][Math.floor(place / 2) % 2] : undefined
      const times = [from + step * (at + 1)]
      return sat(tenant, { userId: person._id, kind: 'assigned', typeId: paper._id, paper, times, knowledge })
    })
  })
  return [...days, ...assigned]
})

/** Attempts that members have made at the exams of courses that they have joined; at some they have used up all. */
const triesBefore = [0, 4, allowed.course, 1]

const hasJoined = ({ tenant, user }: Call, courseId: string) => studyOf(tenant, user).joined.includes(courseId)

function earlierTries(call: Call, kind: ExamKind, typeId: string): number[] {
  const tries = kind === 'course' && hasJoined(call, typeId) ? triesBefore[Number(typeId) % triesBefore.length] : 0
  return Array.from({ length: tries }, (_, at) =>
    dayjs()
      .subtract(at + 1, 'day')
      .valueOf(),
  )
}

/** The sitting of a member for something. Until it has begun, it takes the paper of now. */
function sittingOf(call: Call, kind: ExamKind, typeId: string, paper: Paper): Sitting {
  const { tenant, user } = call
  const all = sittings(tenant)
  const known = all.find(sitting => sitting.userId === user._id && sitting.kind === kind && sitting.typeId === typeId)
  if (known) {
    if (!known.attempts.length) known.paper = paper
    return known
  }
  const sitting = sat(tenant, { userId: user._id, kind, typeId, paper, times: earlierTries(call, kind, typeId) })
  all.push(sitting)
  return sitting
}

export function courseSitting(call: Call): Sitting {
  const { courseId } = call.fields
  const paper = courseExams(call.tenant).get(courseId)
  if (!paper) throw new Refusal('该课程没有考试')
  return sittingOf(call, 'course', courseId, paper)
}

export const assignedSitting = (call: Call, paper: Paper): Sitting => sittingOf(call, 'assigned', paper._id, paper)

export const todaysSitting = (call: Call): Sitting =>
  sittingOf(call, 'daily', daysAgo(0), dailyPapers(call.tenant).at(-1)!)

type Ended = Attempt & { ended: number }

export const endedIn = ({ attempts }: Sitting): Ended[] =>
  attempts.filter((attempt): attempt is Ended => attempt.ended !== undefined)

export function resultOf(tenant: Tenant, { paper }: Sitting, { begun, ended = begun, answers }: Attempt): ExamResult {
  const { total, list } = mark(tenant, paper, answers)
  return {
    totalNum: total,
    score: totalOf(tenant, paper),
    qualificationScore: paper.qualfraction,
    ustime: paper.showTime === '1' ? Math.round(ended - begun) : undefined,
    list,
  }
}

export function standingOf(tenant: Tenant, sitting: Sitting): Standing {
  const { _id, kind } = sitting
  const results = endedIn(sitting).map(attempt => resultOf(tenant, sitting, attempt))
  return {
    _id,
    sumfrequency: allowed[kind],
    frequency: results.length,
    couldAnswer: results.length < allowed[kind] ? '1' : '0',
    state: results.some(scorePassed) ? 1 : 0,
    score: Math.max(0, ...results.map(({ totalNum }) => totalNum)),
  }
}

/** Begins an attempt, or goes on with one that was never handed in. */
export function begin(call: Call, sitting: Sitting): Attempt {
  const { tenant } = call
  const { couldAnswer, state } = standingOf(tenant, sitting)
  if (sitting.kind === 'course' && !hasJoined(call, sitting.typeId)) throw new Refusal('加入学习以后才能答题')
  if (couldAnswer === '0') throw new Refusal('答题次数已经用完')
  if (sitting.kind === 'daily' && state) throw new Refusal('今天的考试已经通过，明天再来')
  const open = sitting.attempts.find(({ ended }) => ended === undefined)
  const attempt = open ?? { _id: tenant.newId(), begun: 0, answers: {} }
  attempt.begun = Date.now()
  if (!open) sitting.attempts.push(attempt)
  return attempt
}

/** Takes the answers of an attempt. What has been handed in once stays as it is. */
export function handIn(attempt: Attempt, answers: KeyMap): void {
  if (attempt.ended === undefined) Object.assign(attempt, { answers, ended: Date.now() })
}

/** Who passed what for the first time, and when; sittings that ended before a moment are not looked at. */
export function firstPasses(tenant: Tenant, from: string): { userId: string; at: string }[] {
  const since = from ? dayjs(from).valueOf() : 0
  return sittings(tenant).flatMap(sitting => {
    const all = endedIn(sitting)
    if (!all.some(({ ended }) => ended >= since)) return []
    const first = all.find(attempt => scorePassed(resultOf(tenant, sitting, attempt)))
    return first ? [{ userId: sitting.userId, at: dayjs(first.ended).format('YYYY-MM-DD HH:mm:ss') }] : []
  })
}

interface Place {
  sitting: Sitting
  attempt: Ended
  result: ExamResult
}

/** Everyone who has answered an assigned paper: the best first, and of two as good the faster one. */
export function rankingOf(tenant: Tenant, paperId: string): Place[] {
  return sittings(tenant)
    .filter(({ kind, typeId }) => kind === 'assigned' && typeId === paperId)
    .flatMap(sitting =>
      endedIn(sitting).map(attempt => ({ sitting, attempt, result: resultOf(tenant, sitting, attempt) })),
    )
    .sort(
      (a, b) =>
        b.result.totalNum - a.result.totalNum ||
        a.attempt.ended - a.attempt.begun - (b.attempt.ended - b.attempt.begun),
    )
}

import { kinds } from '../../src/courses/composer/paper_draft'
import {
  chosenIn,
  type ExamPaper,
  type KeyMap,
  type Question,
  type QuestionCounts,
  type QuestionPoints,
  questionKinds,
} from '../../src/courses/exams/exam_record'
import { type Fields, listed } from '../answers'
import { sum } from '../assessment/assessments'
import { dice, type Tenant } from '../tenant/tenant'
import { type BankQuestion, questionBanks } from './question_banks'

/** A paper as it is composed: which questions, how many of each kind, and what each is worth. */
export interface Paper extends QuestionPoints, QuestionCounts {
  _id: string
  title: string
  /** 1: `examStrs` names the questions. 2: it names banks, from which as many of each kind are drawn. */
  mode: number
  examStrs: string
  quest: number
  /** For a question of several options when only right ones are chosen, but not all. */
  missingFraction: number
  /** In minutes. */
  answerTime: number
  qualfraction: number
  about: string
  /** "1": the result tells the time that was used. */
  showTime: string
}

/** Reads a paper from the fields of the page that composes it. */
export function paperFrom(tenant: Tenant, title: string, fields: Fields): Paper {
  const { examStrs = '', about = '', showTime = '0' } = fields
  const number = (name: string) => Number(fields[name]) || 0
  const each = <K extends string>(names: readonly K[]) =>
    Object.fromEntries(names.map(name => [name, number(name)])) as Record<K, number>
  return {
    _id: tenant.newId(),
    title,
    examStrs,
    about,
    showTime,
    ...each(['mode', 'quest', 'missingFraction', 'answerTime', 'qualfraction']),
    ...each(kinds.map(({ count }) => count)),
    ...each(kinds.map(({ points }) => points)),
  }
}

const chosenBefore = new WeakMap<Paper, BankQuestion[]>()

/** The questions of a paper, the same ones whenever it is asked. */
export function questionsOf(tenant: Tenant, paper: Paper): BankQuestion[] {
  const questions = chosenBefore.get(paper) ?? chooseQuestions(tenant, paper)
  chosenBefore.set(paper, questions)
  return questions
}

function chooseQuestions(tenant: Tenant, paper: Paper): BankQuestion[] {
  const { questions } = questionBanks(tenant)
  const chosen = listed(paper.examStrs)
  if (paper.mode === 1) return chosen.flatMap(id => questions.find(({ _id }) => _id === id) ?? [])
  const random = dice(Number(paper._id))
  const mixed = questions
    .filter(({ bankId }) => chosen.includes(bankId))
    .map(question => ({ question, place: random() }))
    .sort((a, b) => a.place - b.place)
  return kinds.flatMap(({ type, count }) =>
    mixed.flatMap(({ question }) => (question.type === type ? question : [])).slice(0, paper[count]),
  )
}

/** What all questions of a paper are worth together. */
export const totalOf = (tenant: Tenant, paper: Paper): number =>
  sum(questionsOf(tenant, paper).map(({ type }) => worth(paper, type)))

const worth = (paper: Paper, type: number): number => paper[questionKinds[type]!.points]

/** A paper as members see it; right answers go out only with `keys`. */
export function paperRecord(tenant: Tenant, paper: Paper, { keys = false } = {}): ExamPaper {
  const questions = questionsOf(tenant, paper)
  const hidden = ({ _id, type, title, map }: Question): Question => ({ _id, type, title, map })
  return {
    ...paper,
    quest: questions.length,
    totalScore: totalOf(tenant, paper),
    examQuestions: keys ? questions : questions.map(hidden),
  }
}

/** The paper without its questions. */
export function paperFacts(tenant: Tenant, paper: Paper): Omit<ExamPaper, 'examQuestions'> {
  const { examQuestions: _, ...facts } = paperRecord(tenant, paper)
  return facts
}

type Verdict = 'right' | 'partly' | 'wrong'

/** The order in which options were chosen does not matter. */
export function verdictOn({ type, keys }: Pick<BankQuestion, 'type' | 'keys'>, answer = ''): Verdict {
  if (questionKinds[type]?.text) return answer.trim() === keys ? 'right' : 'wrong'
  const wanted = chosenIn(keys)
  const chosen = new Set(chosenIn(answer))
  if (!chosen.size || [...chosen].some(option => !wanted.includes(option))) return 'wrong'
  return chosen.size === wanted.length ? 'right' : 'partly'
}

interface Marks {
  total: number
  /** "T" or "F" for each question. */
  list: string[]
}

export function mark(tenant: Tenant, paper: Paper, answers: KeyMap): Marks {
  const marked = questionsOf(tenant, paper).map(question => {
    const verdict = verdictOn(question, answers[question._id])
    return { verdict, points: { right: worth(paper, question.type), partly: paper.missingFraction, wrong: 0 }[verdict] }
  })
  return {
    total: sum(marked.map(({ points }) => points)),
    list: marked.map(({ verdict }) => (verdict === 'right' ? 'T' : 'F')),
  }
}

import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'

export interface Question {
  _id: string
  /** See `questionKinds`. */
  type: number
  title: string
  /** Options by their number, counted from 1. */
  map?: Record<string, string>
  /** The right answer in the form in which answers are sent; told once the paper is in. */
  keys?: string
  analysis?: string
}

/** What one question of each kind is worth. */
export interface QuestionPoints {
  singleFraction: number
  multiFraction: number
  fillFraction: number
  judgeFraction: number
}

/** How many questions of each kind a paper or a bank has. */
export interface QuestionCounts {
  singleElection: number
  multiSelection: number
  fillAVacancy: number
  judge: number
}

/** What a paper says about itself before it is begun. */
export interface PaperFacts {
  totalScore: number
  /** From here on the paper is passed. */
  qualfraction: number
  /** How many questions there are. */
  quest: number
  /** In minutes. */
  answerTime: number
  about: string
}

export interface ExamPaper extends PaperFacts, QuestionPoints {
  _id: string
  title: string
  /** See `paperStates`. */
  state?: number
  examQuestions: Question[]
}

/** The paper of one day. */
interface DayIssue {
  dateStr: string
  diurExamPaper: Omit<ExamPaper, 'examQuestions'>
}

/** How a member stands with the paper that may be tried several times: that of a course, or of a day. */
export interface Standing {
  /** Begins an attempt. */
  _id: string
  /** Attempts allowed, and made. */
  sumfrequency: number
  frequency: number
  /** "0": no attempt may begin now. */
  couldAnswer: string
  /** 0: not passed yet. */
  state: number
  /** The best one. */
  score: number
}

export interface CourseStanding extends Standing {
  examPaper: Omit<ExamPaper, 'examQuestions'>
}

export interface DayStanding extends Standing {
  diurExPaperLog: DayIssue
}

/** One attempt; those of a daily paper have the questions beside the paper. */
export interface AttemptRecord {
  _id: string
  examPaper?: ExamPaper
  examQuestions?: Question[]
  diurExReGeneral?: DayStanding
}

/** Answers as they are sent, by the question's id. */
export type KeyMap = Record<string, string>

export interface ReviewRecord extends Omit<AttemptRecord, '_id'> {
  keyMap: KeyMap
}

export interface ExamResult {
  totalNum: number
  /** Of the whole paper. */
  score: number
  qualificationScore: number
  /** In ms. */
  ustime?: number
  /** "T" for each question that was answered rightly. */
  list: string[]
  /** An assigned paper tells these as well. */
  ranking?: number
  peopleNum?: number
  recordId?: string
  paperId?: string
}

export interface AttemptLine {
  _id?: string
  score: number
  createTimeFormat: string
}

interface QuestionKind {
  name: string
  count: keyof QuestionCounts
  points: keyof QuestionPoints
  /** Opens the bracket behind the question when the answers are read. */
  review: string
  several?: true
  /** Where every question of the kind has the same. */
  options?: Question['map']
  /** Answered with a text. */
  text?: true
}

export const questionKinds: Record<number, QuestionKind | undefined> = {
  1: { name: '单选题', count: 'singleElection', points: 'singleFraction', review: '(单选题，' },
  2: { name: '多选题', count: 'multiSelection', points: 'multiFraction', review: '(多选题，', several: true },
  3: { name: '填空题', count: 'fillAVacancy', points: 'fillFraction', review: ' (填空题,', text: true },
  4: { name: '判断题', count: 'judge', points: 'judgeFraction', review: ' (判断题，', options: { 1: '对', 2: '错' } },
}

/** The letter of an option by its number. */
export const letterOf = (option: number | string): string => String.fromCharCode(64 + Number(option))

interface Option {
  number: string
  letter: string
  text: string
}

export function optionsOf({ type, map }: Question): Option[] {
  const kind = questionKinds[type]
  if (!kind || kind.text) return []
  // An empty place is no option.
  return Object.entries(kind.options ?? map ?? {})
    .map(([number, text]) => ({ number, letter: letterOf(number), text: textOf(text) }))
    .filter(({ text }) => text)
}

/** What is chosen after a tap: several options stand in the order in which they were chosen. */
export function choose(chosen: readonly string[], option: string, several?: boolean): string[] {
  if (!several) return [option]
  return chosen.includes(option) ? chosen.filter(other => other !== option) : [...chosen, option]
}

export const chosenIn = (answer: unknown): string[] => textOf(answer).split(';').filter(Boolean)

/** Every question has its entry; one that is left open has an empty one. */
export const keyMapOf = (questions: readonly Question[], answers: readonly string[][]): KeyMap =>
  Object.fromEntries(questions.map(({ _id }, at) => [_id, (answers[at] ?? []).join(';')]))

/** The paper with its questions, wherever an answer holds them. */
export function paperOf(
  { examPaper, examQuestions, diurExReGeneral }: Partial<AttemptRecord>,
  day: DayStanding | undefined = diurExReGeneral,
): ExamPaper | undefined {
  const paper = examPaper ?? day?.diurExPaperLog?.diurExamPaper
  const questions = examQuestions ?? examPaper?.examQuestions
  if (!paper || !Array.isArray(questions)) return
  return { ...paper, examQuestions: questions.filter(question => question?._id) }
}

export const passed = ({ qualificationScore, totalNum }: ExamResult): boolean =>
  Number(qualificationScore ?? 0) <= Number(totalNum)

/** A length of time as it is told in exams, such as "9分5秒". */
export function minutesText(ms: unknown): string {
  const seconds = Math.floor((Number(ms) || 0) / 1000)
  return `${Math.floor(seconds / 60)}分${seconds % 60}秒`
}

interface PaperState {
  text: string
  /** The paper cannot be answered for now, or no more. */
  warns?: true
  /** Whoever begins it is told that it is not open. */
  shut?: true
}

const paperStates: Record<number, PaperState | undefined> = {
  0: { text: '定时发布', warns: true, shut: true },
  1: { text: '未开始', warns: true, shut: true },
  2: { text: '待操作', shut: true },
  3: { text: '进行中' },
  4: { text: '已结束', warns: true, shut: true },
  5: { text: '提前结束', warns: true },
}

export const paperState = (state: unknown): PaperState | undefined =>
  Object.entries(paperStates).find(([code]) => same(code, state))?.[1]

import { type QuestionCounts, type QuestionPoints, questionKinds } from '../exams/exam_record'

/** The kinds of question in the order of their codes. */
export const kinds = Object.entries(questionKinds).map(([type, kind]) => ({ ...kind!, type: Number(type) }))

export interface Bank extends QuestionCounts {
  _id: string
  name: string
}

export interface QuestionRow {
  _id: string
  title: string
  /** See `questionKinds`. */
  type: number
}

export const modes = [
  { mode: 1, name: '自定义选题' },
  { mode: 2, name: '后台随机选题' },
]

type AmountField = keyof QuestionCounts | keyof QuestionPoints

/** A paper that is being put together. What is typed stays text, and is sent as it stands. */
export interface PaperDraft extends Record<AmountField, string> {
  /** 1: single questions are chosen. 2: whole banks are, from which the server draws. */
  mode: number
  /** In the order in which they were ticked. */
  questions: QuestionRow[]
  banks: Bank[]
  /** For an answer that leaves out right options. */
  missingFraction: string
  /** In minutes. */
  answerTime: string
  qualfraction: string
  about: string
  /** "1": the result tells the time that was used. */
  showTime: string
}

const nothingChosen = (mode: number) => ({
  mode,
  questions: [] as QuestionRow[],
  banks: [] as Bank[],
  singleElection: '0',
  multiSelection: '0',
  fillAVacancy: '0',
  judge: '0',
  singleFraction: '0',
  multiFraction: '0',
  fillFraction: '0',
  judgeFraction: '0',
})

export const newDraft = (): PaperDraft => ({
  ...nothingChosen(1),
  missingFraction: '0',
  answerTime: '',
  qualfraction: '',
  about: '',
  showTime: '0',
})

/** The other mode begins with nothing chosen; what the paper says about itself stays. */
export function changeMode(draft: PaperDraft, mode: number): void {
  Object.assign(draft, nothingChosen(mode))
}

export const isChosen = (list: readonly { _id: string }[], { _id }: { _id: string }): boolean =>
  list.some(item => item._id === _id)

/** The list with some items added at its end, or taken out. */
function ticked<T extends { _id: string }>(list: T[], items: readonly T[], on: boolean): T[] {
  if (on) return [...list, ...items.filter(item => !isChosen(list, item))]
  return list.filter(item => !isChosen(items, item))
}

export function tickQuestions(draft: PaperDraft, rows: readonly QuestionRow[], on: boolean): void {
  draft.questions = ticked(draft.questions, rows, on)
  for (const { type, count } of kinds) {
    draft[count] = String(draft.questions.filter(question => question.type === type).length)
  }
}

export function tickBank(draft: PaperDraft, bank: Bank, on: boolean): void {
  draft.banks = ticked(draft.banks, [bank], on)
}

/** How many questions of a kind the chosen banks hold. */
export const bankTotal = ({ banks }: PaperDraft, count: keyof QuestionCounts): number =>
  banks.reduce((sum, bank) => sum + (Number(bank[count]) || 0), 0)

const sumOf = (amount: (kind: (typeof kinds)[number]) => number) => kinds.reduce((sum, kind) => sum + amount(kind), 0)

/** How many questions are chosen, or are in the chosen banks. */
export const chosenCount = (draft: PaperDraft): number =>
  draft.questions.length + sumOf(({ count }) => bankTotal(draft, count))

export function totalScore(draft: PaperDraft): number {
  const total = sumOf(({ count, points }) => Number(draft[count]) * Number(draft[points]))
  // Three times 0.1 is not quite 0.3.
  return Number(total.toFixed(6))
}

export type ScoreField = keyof QuestionPoints | 'missingFraction'

/** Whether a score field is locked: a kind without questions earns nothing, and nothing has no part. */
export function settingScoreFun(draft: PaperDraft, field: ScoreField): boolean {
  const kind = kinds.find(({ points }) => points === field)
  return !Number(draft[kind ? kind.count : 'multiFraction'])
}

/** A number as it may stand: what is negative or none becomes 0. */
export const amountText = (typed: string): string => (/^\d*\.?\d*$/.test(typed) && typed !== '.' ? typed : '0')

/** What keeps the paper from being released. */
export function problemOf(draft: PaperDraft): string | undefined {
  const total = totalScore(draft)
  const checks: [wrong: boolean, message: string][] = [
    [!chosenCount(draft), '请选择题目！'],
    [!total, '请设置题目分数！'],
    // Without a minute the phone would hand in an empty paper at once.
    [!Number(draft.answerTime), '请填写答题时长！'],
    [Number.isNaN(Number.parseFloat(draft.qualfraction)), '请填写合格分数！'],
    [Math.trunc(Number(draft.qualfraction)) > Math.trunc(total), '试卷合格分不能大于试卷总分！'],
    ...kinds.flatMap(({ name, count }): [boolean, string][] => [
      [!Number.isInteger(Number(draft[count])), `${name}题数必须是整数！`],
      [draft.mode === 2 && Number(draft[count]) > bankTotal(draft, count), `所选题库没有这么多${name}！`],
    ]),
    [
      !!Number(draft.multiSelection) && Number(draft.missingFraction) > Number(draft.multiFraction),
      '多选题漏选得分不能大于每题分值！',
    ],
  ]
  return checks.find(([wrong]) => wrong)?.[1]
}

/** The paper as it is sent. */
export function paperFields(draft: PaperDraft): Record<string, string> {
  const { mode, questions, banks, missingFraction, answerTime, qualfraction, about, showTime } = draft
  const totals = kinds.map(({ count }) => [`${count}Sum`, mode === 1 ? '' : String(bankTotal(draft, count))])
  const amounts = kinds.flatMap(({ count, points, several }) => [
    [count, draft[count]],
    [points, draft[points]],
    ...(several ? [['missingFraction', missingFraction]] : []),
  ])
  return {
    mode: String(mode),
    examStrs: (mode === 1 ? questions : banks).map(({ _id }) => _id).join(),
    quest: String(sumOf(({ count }) => Math.trunc(Number(draft[count])))),
    ...Object.fromEntries([...totals, ...amounts]),
    answerTime,
    qualfraction,
    about,
    showTime,
  }
}

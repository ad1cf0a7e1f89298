import { same } from '../../core/client/records'

/** Questionnaires and votes: papers of questions with one or several answers. Field names are the server's. */

export interface PaperRecord {
  _id: string
  paperTitle: string
  /** 1 a questionnaire, 2 a vote. */
  paperType: number
  /** 0 is listed nowhere, 2 has ended, anything else is open. */
  paperStatus: number | string
  paperEndDate: number
  /** How many members have answered. */
  paperCount: number
  /** 0: the member has not answered yet. */
  selfStatus: number | string
}

export interface PaperQuestion {
  _id: string
  qstTitle: string
  /** 1: only one option can be chosen. */
  qstType: number | string
}

export interface PaperOption {
  _id: string
  content: string
}

/** One chosen option: of which paper, of which question, and which. */
export interface PaperAnswer {
  pId: string
  qsId: string
  opId: string
}

/** For each question how many members chose an option; every entry holds one option's number by its id. */
export type OptionCounts = Record<string, Record<string, number>[] | undefined>

/** What answering and statistics are opened with; statistics without a paper let the member choose one. */
export interface PaperParams {
  thisIds?: string
  names?: string
  /** How many members have answered. */
  count?: number
}

export const isSingle = ({ qstType }: PaperQuestion) => same(qstType, 1)

export const countOf = (counts: OptionCounts, { _id }: PaperQuestion, option: PaperOption): number =>
  Number(counts[_id]?.find(entry => entry && Object.hasOwn(entry, option._id))?.[option._id]) || 0

/** How many have answered: at least as many as have chosen something in one question, since the counts may be newer. */
export function participants(known: number, counts: OptionCounts, questions: PaperQuestion[]): number {
  const chosen = questions.map(question => {
    const numbers = (counts[question._id] ?? []).flatMap(entry =>
      Object.values(entry ?? {}).map(number => Number(number) || 0),
    )
    return isSingle(question) ? numbers.reduce((sum, number) => sum + number, 0) : Math.max(0, ...numbers)
  })
  return Math.max(known, ...chosen)
}

/** In percent with two decimals, halves rounded up. */
export const percentText = (part: number, whole: number): string =>
  (whole > 0 ? Math.round((part * 10000) / whole) / 100 : 0).toFixed(2)

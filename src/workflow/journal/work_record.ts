import { textOf } from '../../core/client/texts'
import { momentText, type Precision } from '../../core/kit/forms/moment_sheet'

/** An entry of the journal. What it holds beside its date depends on its type. */
export interface WorkRecord {
  _id: string
  /** 1 to 12. */
  type: number | string
  /** A date text, or a time in ms. */
  subDate: string | number
  /** Whom it concerns. */
  toUserName?: string
  userName?: string
  place?: string
  jobName?: string
  remarks?: string
}

/** What the list and the form that serve several types are opened with. */
export interface JournalParams {
  type?: number
}

/** The date in the phone's own time; nothing for what is none. */
export function recordDate({ subDate }: Pick<WorkRecord, 'subDate'>, precision: Precision = 'day'): string {
  const text = textOf(subDate)
  const written = text && momentText(/^\d{9,}$/.test(text) ? Number(text) : text, precision)
  return written === 'Invalid Date' ? '' : written
}

/** What the records of each type are called. */
export const recordNames: Record<number, string> = {
  1: '队伍分析',
  2: '党建月报',
  3: '监督检查',
  4: '学习教育',
  5: '约谈问责',
  6: '听取汇报',
  7: '分析调研',
  8: '督导检查',
  9: '专题报告',
  10: '述职述廉',
  11: '业务工作',
  12: '其他',
}

/** The type that a shared screen was opened for. */
export const typeOf = ({ type }: JournalParams): number => (Number(type) in recordNames ? Number(type) : 4)

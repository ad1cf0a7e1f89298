import { same } from '../../core/client/records'
import type { CourseStanding, DayStanding, PaperFacts, Standing } from './exam_record'

/** What an assigned paper says before it is begun. */
interface AssignedNotice extends PaperFacts {
  formStarValidity: string
  formEndValidity: string
}

/** What a member reads before an attempt. An assigned paper has no standing: it can be answered once. */
export interface Notice extends PaperFacts, Partial<Standing> {
  /** From when until when the paper can be answered. */
  times?: readonly [from: string, to: string]
}

export type NoticeAnswer = CourseStanding | DayStanding | AssignedNotice

/** Reads the notice of any kind of exam. */
export function readNotice(answer: NoticeAnswer): Notice {
  if ('formStarValidity' in answer) return { ...answer, times: [answer.formStarValidity, answer.formEndValidity] }
  if (!('diurExPaperLog' in answer)) return { ...answer.examPaper, ...answer }
  const { dateStr, diurExamPaper } = answer.diurExPaperLog ?? {}
  return { ...diurExamPaper, ...answer, times: dateStr ? [`${dateStr} 08:00:00`, `${dateStr} 22:00:00`] : undefined }
}

/** A course leaves it to the server whether an attempt may begin. */
export const courseIsShut = ({ couldAnswer }: Notice): boolean => same(couldAnswer, 0)

export const dayIsShut = (notice: Notice): boolean =>
  courseIsShut(notice) || same(notice.state, 1) || Number(notice.frequency) >= Number(notice.sumfrequency)

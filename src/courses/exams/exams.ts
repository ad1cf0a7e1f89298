import type { Vek } from '../../core/client/vek'
import type { ExamResult } from './exam_record'

export interface Exam {
  /** Folder of the endpoints `startAnswer`, `submitExamRecord`, `findAnswerRecord` and `findhistory`. */
  api: string
  /** A screen without a title here is called after its paper. */
  titles: { answering?: string; result?: string; review?: string }
  /** The answer sheet fades in instead of sliding down. */
  sheetFades?: true
  /** The clock stops for good when the answers are sent, also when they are refused; else once they are taken. */
  stopsClockAtOnce?: true
  /** There is one attempt, and its result tells the place among all members; else the result offers another try. */
  once?: true
  /** The result says in words, too, whether the paper was passed. */
  saysPassed?: true
  /** Takes the colours of the tenant's theme. */
  themed?: true
  /** Opens the result of an attempt once its answers are taken. */
  showResult: (vek: Vek, recordId: string, answer: { data?: ExamResult }) => void
}

const exams = {
  course: {
    api: 'app/courseExam/',
    titles: { answering: '每日答题', result: '考试成绩' },
    showResult: (vek, recordId) => vek.open('achievement.html', { recordId }),
  },
  assigned: {
    api: 'app/appExam/',
    titles: {},
    once: true,
    sheetFades: true,
    stopsClockAtOnce: true,
    themed: true,
    showResult: (vek, _, { data }) => vek.open('achievement.html', { userName: vek.param('userName'), data }),
  },
  daily: {
    api: 'wx/diurExamRecord/',
    titles: { answering: '每日答题', result: '每日考试', review: '查看答案' },
    stopsClockAtOnce: true,
    saysPassed: true,
    themed: true,
    showResult: (vek, recordId) => vek.open(`achievement.html?id=${recordId}`),
  },
} satisfies Record<string, Exam>

export type ExamName = keyof typeof exams

/** The kind of exam that a screen is for, which may bring colours with it. */
export function useExam(vek: Vek, name: ExamName): Exam {
  const exam: Exam = exams[name]
  if (exam.themed) vek.applyTheme()
  return exam
}

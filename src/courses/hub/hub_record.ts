/** What the study hub reads about the exams that were put to the member. */

export interface AnsweredExam {
  /** The member's attempt. */
  recordId: string
  title: string
  score: number
}

export interface OpenExam {
  paperId: string
  title: string
  score?: number
}

interface Scored {
  score: number
  examPaper: { title: string }
}

/** The weakest result and the best one; neither before the first exam. */
export interface ExamRecords {
  first?: Scored
  last?: Scored
}

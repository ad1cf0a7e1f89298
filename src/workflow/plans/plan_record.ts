import type { StateLook } from '../../core/kit/display/state_badge'

/** What a branch has set out to do over a time. */
export interface WorkPlan {
  _id: string
  title: string
  bumenName: string
  formStarPlanDate: string
  formEndPlanDate: string
  /** How many terms it has. */
  sum: number
  /** Terms filled in; lists count those that came late apart, in `passSum`. */
  subSum: number
  passSum?: number
  /** Terms that are overdue. */
  passed: number
}

/** One piece of work of a plan. */
export interface WorkItem {
  content: string
  /** The name of its kind. */
  taskName: string
  formStarPlanDate: string
  formEndPlanDate: string
  planBasic?: Pick<WorkPlan, 'title' | 'bumenName'>
}

/** What one person has to report of a work item. */
export interface PlanTerm {
  _id: string
  vail: number | string
  planRule?: WorkItem
  /** What was done, once it has been filled in. */
  content?: string
  imgDatas?: { fileId: string }[]
}

/** What plans and terms are opened with: their id. */
export interface PlanParams {
  perId: string
}

interface TermState {
  /** In lists and plans. */
  listed: string
  /** On the term's own screens. */
  alone: string
  color: string
  /** The screen behind it. */
  opens: string
}

const form = 'taskDetail.html'
const view = 'finishedDetail.html'

export const termStates: Record<number, TermState> = {
  0: { listed: '未填报', alone: '未提交', color: 'var(--color-muted)', opens: form },
  1: { listed: '已完成', alone: '已提交', color: 'var(--color-good)', opens: view },
  2: { listed: '已越期', alone: '已越期', color: 'var(--color-bad)', opens: form },
  3: { listed: '越期完成', alone: '已越期提交', color: 'var(--color-warn)', opens: view },
}

export const isFilled = ({ vail }: PlanTerm): boolean => termStates[Number(vail)]?.opens === view

/** Nothing for a state that the table does not know. */
export function termBadge({ vail }: PlanTerm, words: 'listed' | 'alone'): StateLook | undefined {
  const state = termStates[Number(vail)]
  return state && { text: state[words], color: state.color }
}

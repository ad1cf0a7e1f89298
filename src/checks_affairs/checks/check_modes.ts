/** What one looks at a record for: to fill it in, to score it, or to see what came out. */
export interface CheckMode {
  /** Which of the record's two states decides what can be done. */
  state: 'fill' | 'check'
  /** What marks a term as done. */
  flag: 'fillSubm' | 'evaluation'
  /** How far projects and their parts are; results do not tell. */
  labels?: { done: string; open: string; early?: string }
  /** Hands in the record as a whole; without it the record is only looked at. */
  save?: string
  /** The record is left once it has been handed in. */
  leaves?: true
  showsScore?: true
  /** The screen that lists the terms. */
  list: string
  terms: {
    labels?: { done: string; open: string; early?: string }
    showsScore?: true
    action: string
    /** Only the button leads on, not the whole card. */
    byButton?: true
    form: string
    /** Said while it is too early. */
    early: string
    /** The list stays when one of its terms has been scored. */
    stays?: true
  }
}

const filling: CheckMode = {
  state: 'fill',
  flag: 'fillSubm',
  labels: { done: '已填报', open: '未填报' },
  save: 'checkRecord/saveFill',
  list: 'fillsolocheckList',
  terms: {
    labels: { done: '已填报', open: '未填报' },
    action: '填报',
    byButton: true,
    form: 'filltianContent',
    early: '还未开始填报，请在填报日期内进行填报！',
  },
}

const scoring: CheckMode = {
  state: 'check',
  flag: 'evaluation',
  labels: { done: '已考评', open: '待考评', early: '未填报' },
  save: 'checkRecord/saveEvaluate',
  list: 'checksolocheckList',
  terms: {
    labels: { done: '已考评', open: '待考评', early: '未提交' },
    showsScore: true,
    action: '考评',
    form: 'checktianContent',
    early: '还未填报，请在相关人员填报后进行考评！',
  },
}

const results: CheckMode = {
  ...scoring,
  labels: undefined,
  leaves: true,
  showsScore: true,
  list: 'solocheckList',
  terms: { ...scoring.terms, labels: undefined, stays: true },
}

const looking: CheckMode = { ...filling, save: undefined }

export const checkModes = { filling, scoring, results, looking }
export type CheckModeName = keyof typeof checkModes

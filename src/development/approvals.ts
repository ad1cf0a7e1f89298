import type { DevelopmentRecord } from './development_record'

/** What an approver sees of a state: a question whose answer leads to the next one, or what has been decided. */
export interface ApprovalState {
  /** The question's title and text, and the state that a yes leads to. */
  title?: string
  question?: string
  next?: number
  /** What has been decided, and when. */
  told?: string
  time?: (record: DevelopmentRecord) => unknown
  /** Only the organisation that files it is asked; all others are told this. */
  others?: Pick<ApprovalState, 'told' | 'time'>
}

export interface Approval {
  kind: 1 | 2 | 3
  name: string
  /** The approval view of one record. */
  viewTitle: string
  field: 'isDevPm' | 'isPerpl' | 'isfullMeter'
  /** States by which the lists ask for those that wait and those that do not. */
  waiting: string
  decided: string
  states: Record<number, ApprovalState>
  /** What any other state counts as; nothing: no bar at all. */
  otherwise?: ApprovalState
}

const becomesObject: ApprovalState = { title: '审批', question: '是否同意该同志列为发展对象', next: 2 }
const isMember: ApprovalState = { told: '审批通过', time: ({ formtToPartyDate }) => formtToPartyDate }
const at = (key: string) => (record: DevelopmentRecord) => record.statistics?.[key]

export const approvals: readonly Approval[] = [
  {
    kind: 1,
    name: '发展对象审批',
    viewTitle: '发转对象审批',
    field: 'isDevPm',
    waiting: '1',
    decided: '2',
    states: { 2: { told: '通过审批', time: ({ formtRuDate }) => formtRuDate } },
    otherwise: becomesObject,
  },
  {
    kind: 2,
    name: '预备党员审批',
    viewTitle: '预备党员审批',
    field: 'isPerpl',
    waiting: '1,3,4',
    decided: '2,5',
    states: {
      1: { title: '预审', question: '是否同意通过审核', next: 2 },
      2: { told: '预审通过', time: at('taudit2') },
      3: { title: '审核', question: '是否同意通过审核，并提交上一级党委备案', next: 4 },
      4: {
        title: '审核备案',
        question: '同意该同志列为预备党员',
        next: 5,
        others: { told: '审批通过，待备案', time: at('taudit4') },
      },
      5: { told: '审批通过', time: at('taudit5') },
    },
  },
  {
    kind: 3,
    name: '预备党员转正审批',
    viewTitle: '预备党员转正审批',
    field: 'isfullMeter',
    waiting: '1',
    decided: '2',
    states: { 1: { title: '审核', question: '同意该同志转为正式党员', next: 2 } },
    otherwise: isMember,
  },
]

/** How far an approval has come; nothing where there is nothing to show. */
export const approvalState = ({ field, states, otherwise }: Approval, record: DevelopmentRecord) =>
  states[Number(record[field])] ?? otherwise

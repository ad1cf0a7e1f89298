import type { StateLook } from '../core/kit/display/state_badge'

/** An instance of a workflow in the list of its definition. */
export interface WorkflowInstance {
  _id: string
  title?: string
  /** Rows that lack a title or a starter of their own take them from here. */
  workflow?: { _id?: string; title?: string; startUserName?: string }
  state: number | string
  workflowNodeId: string
  createTime: string
  startUserName?: string
  /** The latest step; `name` stands in for it. */
  newLog?: string
  name?: string
}

/** A new instance: its first node, and the name of its definition. */
export interface StartedWorkflow {
  _id: string
  name: string
  workflowId?: string
}

export const instanceStates: Record<number, StateLook> = {
  0: { text: '进行中', color: 'var(--theme)' },
  10: { text: '已结束', color: 'var(--color-good)' },
  12: { text: '已终止', color: 'var(--color-bad)' },
  [-1]: { text: '已取消', color: 'var(--color-faint)' },
}

interface ActionWords {
  /** What a handler chooses. */
  choice?: string
  /** What the timeline says that was done. */
  taken?: string
  /** What the log says. */
  logged?: string
  /** On a button of the log's own form, where nobody can be chosen. */
  button?: string
}

/** What can be done at a node, by its code: the same thing has other words in each place. */
export const nodeActions: Record<number, ActionWords> = {
  1: { choice: '同意', taken: '同意', logged: '同意', button: '确认' },
  2: { choice: '终止', taken: '终止', logged: '终止', button: '终止' },
  3: { choice: '回退', taken: '回退', logged: '回退', button: '回退' },
  4: { choice: '待定', taken: '待办', logged: '待办', button: '待办' },
  5: { logged: '流程开启' },
  6: { logged: '流程结束' },
  7: { choice: '撤回', taken: '撤销', button: '撤销' },
  8: { choice: '催办', taken: '催办', button: '催办' },
  9: { choice: '加签', taken: '加签' },
  10: { choice: '知会', taken: '知会' },
}

export const actionWord = (code: unknown, place: 'taken' | 'logged'): string =>
  nodeActions[Number(code)]?.[place] ?? '待处理'

/** A value of a node's form: a text or a number, option texts, files, or ids of pictures. */
export type FieldValue = string | number | (string | { path: string; name: string })[]

export interface NodeField {
  name: string
  nameDisp: string
  /** A code of the field types. */
  dataType: number | string
  /** 1 belongs to the form of the whole instance, anything else to that of the node. */
  workflowFromType?: number | string
  readOnly?: boolean
  required?: boolean
  value?: FieldValue
  valueOptionList?: string[]
}

export interface NodeDetails {
  extFieldList?: NodeField[]
  /** Codes of what the user may do here now. */
  executableActionList?: (number | string)[]
  /** What was done here before. */
  resultList?: { nameDisp: string; value?: string }[]
}

/** Whether a node waits for somebody to choose its one executor. */
export interface SoloAnswer {
  solo?: boolean
  workflowNodeId?: string
}

/** What the screen about a node is opened with. */
export interface NodeParams {
  workflowId?: string
  workflowNodeId?: string
  flowTitle?: string
  state?: string
}

/** What the form that starts an instance is opened with. */
export interface StartParams {
  workflowNodeId?: string
  title?: string
}

/** What the log of an instance is opened with. */
export interface LogParams extends StartParams {
  workflowId?: string
  state?: number | string
}

/** What the sheet of a node is opened with. */
export interface SheetParams extends LogParams {
  /** The instance has just begun, and gets its title along with the first node's form. */
  isNew?: boolean
}

/** A station of the way that an instance has gone. */
export interface NodeStep {
  nodeName: string
  nodeId: string
  executableAction: number | string
  /** 1: several people handle it side by side. */
  parallelType?: number | string
  paralleUserName?: string
  disposeUserName?: string
  disposeDateFormat?: string
  explain?: string
}

export type ParallelHandlerEntry = Pick<
  NodeStep,
  'nodeName' | 'disposeUserName' | 'disposeDateFormat' | 'explain' | 'executableAction'
>

/** What the log of the people who handle one node is opened with. */
export interface ParallelLogParams {
  workflowId: string
  worknodetitle: string
  nodeId: string
  workTitle?: string
}

export interface OpinionComment {
  _id: string
  typeId: string
  /** "0" answers the opinion itself, anything else another comment. */
  tparentId: number | string
  userName: string
  rootuserName?: string
  contentShort: string
  createTimeFormat: string
}

/** How somebody handled a node, and what others say to it. */
export interface WorkflowOpinion {
  workflowNodeId: string
  disposeUserName: string
  userAvatar?: string
  disposeDateFormat: string
  executableActionName: string
  explain?: string
  commentList?: OpinionComment[]
}

export interface WorkflowLogEntry {
  synopsis: string
  executableAction: number | string
  disposeUserName?: string
  disposeDateFormat?: string
  detail?: string
  /** The user may urge those who handle the step. */
  pressSbToDo?: boolean
  workflowNodeId?: string
}

export interface WorkflowLog {
  /** The user may revoke the instance. */
  revocation?: boolean
  data?: WorkflowLogEntry[]
}

/** Comments on how a node was handled. */
export const opinionType = 912

/** Somebody who may become the one executor of a node. */
export interface ExecutorCandidate {
  _id: string
  name: string
  duty?: string
  bumenName?: string
}

import type { Fields } from '../../core/client/request_client'
import type { PickerParams } from '../organization_record'

export interface PeoplePicker {
  title: string
  request: string
  /** What the request sends of the parameters that the form passed. */
  fields: (params: PickerParams) => Fields
  /** The user can go down the tree; without it everybody is listed at once. */
  levels?: boolean
  /** What has been typed outlasts a search where `keepsTyped` says so. */
  search?: { placeholder?: string; keepsTyped: true }
  selectAll?: boolean
  /** Boxes that tick members or others at one stroke. */
  memberKinds?: boolean
  /** A box that ticks all women; no form shows it for now. */
  women?: 'hidden'
  postNames?: boolean
  /**
   * When the choice can be confirmed: "ticked" while a row on screen is ticked, "any" always, "changed" once somebody
   * has been chosen, "chosen" while somebody is. It is settled anew with each change of the choice, not by leafing
   * through the tree.
   */
  confirm: 'ticked' | 'any' | 'changed' | 'chosen'
  /** Said when nobody is chosen. */
  nobody: string
  /** How the summary of the choice ends; without it none is sent. */
  summary?: string
  /** Hands back whole records in place of ids and names. */
  records?: boolean
}

const participants = {
  title: '参加人员',
  request: 'app/conference/tenant/queryBUbyId',
  fields: ({ peoplesectionid }) => ({ forbumenId: peoplesectionid }),
  levels: true,
  selectAll: true,
  confirm: 'ticked',
  nobody: '请至少选择一人参加会议！',
  summary: '人参加会议！',
} satisfies PeoplePicker

const revisedMeeting: PeoplePicker = participants

const classicMeeting: PeoplePicker = { ...participants, request: 'zTreeData/queryBUbyId' }

const activity: PeoplePicker = { ...classicMeeting, levels: false, women: 'hidden' }

/** Anybody of the tenant may be invited into a room. */
const room: PeoplePicker = {
  ...participants,
  fields: () => ({ forbumenId: '0' }),
  search: { keepsTyped: true },
  confirm: 'any',
  summary: undefined,
}

const notice: PeoplePicker = {
  title: '人员',
  request: 'zTreeData/queryBUbyActCode',
  fields: ({ actCode }) => ({ actCode: `${actCode}Manage` }),
  levels: true,
  search: { placeholder: '搜索', keepsTyped: true },
  memberKinds: true,
  postNames: true,
  confirm: 'changed',
  nobody: '请至少选择一人进行通知！',
  summary: '人参加会议！',
}

const transfer: PeoplePicker = {
  title: '选择人员',
  request: 'zTreeData/queryBUbyActCode',
  fields: ({ actCode }) => ({ actCode }),
  levels: true,
  selectAll: true,
  confirm: 'ticked',
  nobody: '请至少选择一人',
  summary: '人',
  records: true,
}

/** Those who join in at a station of a workflow, out of one organisation system. */
const workflow: PeoplePicker = {
  title: '人员选择',
  request: 'zTreeData/queryAllBU',
  fields: ({ branchid }) => ({ frameworkType: branchid }),
  levels: true,
  selectAll: true,
  confirm: 'chosen',
  nobody: '请至少选择一人！',
  summary: '人！',
}

export const peoplePickers = { revisedMeeting, classicMeeting, activity, room, notice, transfer, workflow }

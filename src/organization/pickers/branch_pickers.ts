import type { BranchRecord, PickerParams } from '../organization_record'

export interface BranchPicker {
  title: string
  request: string
  /** The role that limits the tree, out of the one that the form names; left out where the server decides alone. */
  role?: (actCode: string) => string
  /** The screen that the chosen branch leads to, instead of going back to the form. */
  leadsTo?: string
  /** Fields of the request, by the parameters that they come from. */
  asks?: Record<string, keyof PickerParams>
  /** What the form held stands from the start, and a second tap leaves a choice as it is. */
  steady?: boolean
  /** Branches that are shown but cannot be chosen. */
  closed?: (branch: BranchRecord) => boolean
}

/** Branches on which the user may manage the form's own module. */
const meeting: BranchPicker = {
  title: '选择支部',
  request: 'app/conference/tenant/queryRoleReuseBumenByCode',
  role: actCode => `${actCode}Manage`,
}

const activity: BranchPicker = { ...meeting, role: actCode => actCode }

const revisedMeeting: BranchPicker = {
  title: '选择支部',
  request: 'app/conference/tenant/queryRoleBumenByCode',
  role: () => 'Orglife',
}

const transfer: BranchPicker = { ...revisedMeeting, title: '目标支部', role: actCode => actCode }

const development: BranchPicker = { ...transfer, title: '选择组织' }

const branchMeetings: BranchPicker = {
  title: '选择部门',
  // The blank belongs to the name.
  request: 'notice/queryRoleBumenByCode ',
  leadsTo: 'meetlist',
}

/** Whose work plans are to be looked at. */
const workPlans: BranchPicker = { ...branchMeetings, request: 'notice/queryRoleBumenByCode', leadsTo: 'worklist' }

/** Whom or which organisation a query looks for, out of those that its condition allows. */
const queryCondition: BranchPicker = {
  title: '选择支部',
  request: 'zTreeData/getUserOrOrganizationTreeByUserScope',
  asks: { userScope: 'userScope', type: 'types' },
  steady: true,
  // Committees, general branches and branches stay open whatever the tree says.
  closed: ({ chkDisabled, bumenTypeId }) => !!chkDisabled && !['3', '4', '5'].includes(String(bumenTypeId)),
}

/** Whose figures the cockpit shows. */
const statistics: BranchPicker = {
  title: '选择组织',
  request: 'zTreeData/queryRoleReuseBumenByCode',
  role: () => 'organizationLifeStatistics',
}

/** Whose part in an evaluation is to be looked at. */
const evaluation: BranchPicker = { ...statistics, role: actCode => actCode }

export const branchPickers = {
  meeting,
  activity,
  revisedMeeting,
  transfer,
  development,
  branchMeetings,
  workPlans,
  queryCondition,
  statistics,
  evaluation,
}

export interface BranchPicker {
  title: string
  request: string
  /** The role that limits the tree, out of the one that the form names. */
  role: (actCode: string) => string
}

/** Branches on which the user may manage the form's own module. */
export const meeting: BranchPicker = {
  title: '选择支部',
  request: 'app/conference/tenant/queryRoleReuseBumenByCode',
  role: actCode => `${actCode}Manage`,
}

export const activity: BranchPicker = { ...meeting, role: actCode => actCode }

export const revisedMeeting: BranchPicker = {
  title: '选择支部',
  request: 'app/conference/tenant/queryRoleBumenByCode',
  role: () => 'Orglife',
}

export const transfer: BranchPicker = { ...revisedMeeting, title: '目标支部', role: actCode => actCode }

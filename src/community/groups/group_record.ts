/** A group of the forum. */
export interface GroupRecord {
  _id: string
  name: string
  /** What posts into it are filed under. */
  type: number | string
  /** File id. */
  logo?: string
  content?: string
  createDate?: string
  /** How many members it has. */
  count?: number
}

/** A group in the list of one's own. */
export interface OwnGroup {
  groupId: string
  groupName: string
  groupLogo?: string
}

export interface GroupMember {
  userName: string
  avatar?: string
  /** 0 owner, 1 administrator, 2 member. */
  role: number | string
}

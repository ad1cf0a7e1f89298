/** Records of the organisation's work for integrity. Field names are the server's. */

/** Someone who joined the party on this day of a year. */
export interface BirthdayListItem {
  /** Of the birthday, not of the member. */
  _id: string
  userName: string
  avatar?: string
  createTime: string
}

export interface BirthdayPerson {
  userId: string
  userName: string
  birthday: string
  avatar?: string
  /** What the member is wished. */
  wordTemplate?: string
  zanTimes: number
  /** 1: the user has liked it. */
  zaned: number
}

export interface BirthdayComment {
  comment: string
  commentUserName: string
}

export interface ProposalLetter {
  _id: string
  typeName: string
  createTime: string
}

/** What a birthday is opened with: its id, whatever the field is called. */
export interface BirthdayParams {
  name: string
}

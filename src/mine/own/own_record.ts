/** What a member wrote and what others made of it, as far as lists name it. */
export interface Root {
  /** The text, and who wrote it. */
  rootcontent?: string
  rootuserName?: string
}

export interface ReceivedComment extends Root {
  _id: string
  /** What it is about. */
  type: number | string
  typeId: string
  userName: string
  content: string
  createTimeStr: string
  /** How many have answered it. */
  commentTimes?: number
}

export interface ReceivedLike extends Root {
  userName: string
  createTime: string
}

export interface Reward {
  /** 1 a reward, anything else a punishment. */
  status?: number | string
  name: string
  /** The organisation that the record names. */
  toname: string
  fromtRecordTime: string
}

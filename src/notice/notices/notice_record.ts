/** A notice of the revised edition, as its pages read it. */
export interface NoticeRecord {
  _id: string
  /** Whoever has published it. */
  userId: string
  /** Markup, as the content. */
  title: string
  content?: string
  /** 0 an ordinary notice, 1 one that calls a meeting. */
  notType: number | string
  /** 1 a meeting of organisational life, 2 any other; ordinary notices have none. */
  mtype?: number | string
  /** The unit that publishes it, and the branch of the publisher. */
  forbumname?: string
  bumenName?: string
  forBumenId?: string
  updateTime?: string
  /** Where the pictures can be shown, small and in full size. */
  imageUrls?: string[]
  imagePreviewUrls?: string[]
  /** -1: revoked. */
  delMeet?: number | string
  // Of a meeting only.
  meettyName?: string
  address?: string
  /** From when until when, in ms and as texts. */
  attendtime?: number
  endTime?: number
  attendtimeFormat?: string
  attendtimeMinFormat?: string
  endTimeFormat?: string
  /** 0: minutes can still be written. */
  minType?: number | string
  minCont?: string
  minutisgeUrls?: string[]
  minutisgePreviewUrls?: string[]
  /** Address of the file that comes with the minutes. */
  fileidUrl?: string
  /** How many of how many were there, and have read it. */
  tolReach?: string
  tolRedaer?: string
}

export interface Recipient {
  _id?: string
  name: string
  /** A file id. */
  avatar?: string
}

/** What the server tells of a notice; asking counts as reading. */
export interface NoticeAnswer {
  notice: NoticeRecord
  /** 1: it was unread until now. */
  refresh: number | string
  readCount: number
  noReadCount: number
  readUsers?: Recipient[]
  noReadUsers?: Recipient[]
  reachCount: number
  noreachCount: number
  /** Who was at the meeting and who was not; a server may know only how many. */
  reachUsers?: Recipient[]
  noreachUsers?: Recipient[]
  /** 0: the user has not signed in to the meeting. */
  isdaoq: number | string
}

/** A notice as one of those it was sent to has it. */
export interface ReceivedNotice {
  _id: string
  noticeId: string
  noticeTitle: string
  notType?: number | string
  mtype?: number | string
  /** 0 unread, 1 read, -1 revoked. */
  state?: number | string
  /** -1: revoked. */
  delMeet?: number | string
  /** 1: signed in to the meeting. */
  isdao?: number | string
  address?: string
  /** Local times such as 2026-03-08 09:30. */
  startTimen?: string
  endTimen?: string
  createTime?: string
  updateTime?: string
}

/** A notice of the classic edition, which belongs to a module. */
export interface ClassicNotice {
  _id?: string
  title: string
  content?: string
  functionId?: string
  createTimeFormat?: string
  updateTimeFormat?: string
  postBumenName?: string
  /** File ids of the pictures, and where they can be shown. */
  images?: string[]
  imageUrls?: string[]
  imagePreviewUrls?: string[]
  fileIds?: string[]
  fileNames?: string[]
}

export interface ReceivedClassicNotice {
  _id: string
  /** 1: read. */
  state: number | string
  newNotice?: ClassicNotice
}

export interface ClassicNoticeAnswer {
  notice: ClassicNotice
  readCount: number
  noReadCount: number
  readUsers?: Recipient[]
  noReadUsers?: Recipient[]
}

/** A short text that the server sends at a time of its own. */
export interface TimedNotice {
  _id: string
  /** Markup. */
  content: string
  createTime: string
}

/** What the screens of notices are opened with. */
export interface NoticeParams {
  noticeId?: string
  noticeDetailId?: string
  /** A timed notice. */
  timId?: string
  /** A classic notice: one's own copy of it, or the notice itself. */
  detailid?: string
  /** The module of classic notices. */
  classsid?: string
  actCode?: string
  frameworkType?: number | string
}

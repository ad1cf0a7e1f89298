import type { Reactions } from '../reactions'

/** A comment, or an answer to one, as the asking member sees it. */
export interface CommentRecord extends Reactions {
  _id: string
  /** What it is about. */
  type: number | string
  typeId: string
  userId: string
  userName: string
  userAvatar?: string
  bumenName?: string
  content: string
  createTimeStr: string
  /** The text as it was written, and the time in another format. */
  realContent?: string
  createTimeFormat?: string
  /** The comment that this one answers, and its author; 0 or nothing when it answers none. */
  tparentId?: string | number
  rootuserName?: string
}

import type { Reactions } from '../reactions'

/** What a member has posted, as the asking member sees it. */
export interface PostRecord extends Reactions {
  _id: string
  userId: string
  userName: string
  avatar?: string
  bumenName?: string
  /** 1 hides who wrote it. */
  anonymous?: number | string
  groupId?: string
  groupName?: string
  type?: number | string
  content: string
  /** The text as its author sent it. */
  realContent?: string
  /** Full addresses of the small pictures, and of the same ones in full size. */
  imageUrls?: string[]
  imagePreviewUrls?: string[]
  /** Only the last one counts. */
  vedioUrls?: string[]
  coverUrl?: string
  createTime: string
  /** The course that a note is about: its name and its picture, a full address or the id of a file. */
  baseName?: string
  baseLogo?: string
  /** What it passes on, "news" or a "course", with its id and pictures. */
  forwardType?: string
  forwardTypeId?: string
  forwardImages?: string[]
}

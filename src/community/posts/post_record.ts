import type { Reactions } from '../reactions'

/** What a member has posted, as the asking member sees it. */
export interface PostRecord extends Reactions {
  _id: string
  userName: string
  avatar?: string
  bumenName?: string
  /** 1 hides who wrote it. */
  anonymous?: number | string
  groupId?: string
  groupName?: string
  type?: number | string
  content: string
  /** Full addresses of the small pictures, and of the same ones in full size. */
  imageUrls?: string[]
  imagePreviewUrls?: string[]
  vedioUrls?: string[]
  coverUrl?: string
  createTime: string
}

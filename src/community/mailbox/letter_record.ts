/** A letter to a secretary, who answers it once. */
export interface LetterRecord {
  _id: string
  title: string
  createTime: string
  /** 0: not answered yet, 1: answered. */
  state: number | string
  content: string
  userName: string
  /** The secretary that it is for. */
  masterId: string
  masterName: string
  /** Addresses of the small pictures, and of the same ones in full size. */
  imageUrls?: string[]
  imagePreviewUrls?: string[]
  replyContent?: string
  replyTime?: string
}

/** Someone whom members may write to. */
export interface SecretaryRecord {
  _id: string
  name: string
  /** Where they hold which office. */
  rolebumenName: string
  rolepostName: string
  /** What their mailbox is called, if it has a name. */
  mailname?: string
}

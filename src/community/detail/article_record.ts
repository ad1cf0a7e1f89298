import type { Reactions } from '../reactions'

/** An article of any source, with all that is told in it. Each source fills some of the fields. */
export interface FullArticle extends Reactions {
  _id: string
  title: string
  /** Markup. */
  content: string
  createTime?: string
  /** Where library news comes from, as markup, and when it was published there. */
  libSource?: string
  speTime?: string
  /** Whoever published it. */
  userId?: string
  /** A full address or a file id. */
  videoPath?: string
  bgMusic?: string
  /** Attachments: ids joined by commas, and lists of addresses and names in the same order. */
  filePathStrs?: string
  filePathList?: string[]
  fileNameList?: string[]
}

/** A document of the libraries with its one file. */
export interface FullDocument {
  _id: string
  name: string
  createTime: string
  /** Markup. */
  synopsis?: string
  fileId?: string
  fileidUrl?: string
  fileName?: string
}

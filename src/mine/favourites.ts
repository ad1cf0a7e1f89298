import type { PostRecord } from '../community/posts/post_record'
import type { Subject } from '../core/kit/subjects'
import type { CourseRecord } from '../courses/course_record'

/** An article that the member keeps. */
export interface KeptArticle {
  title: string
  /** File ids. */
  logo?: string
  banner?: string
  categoryName?: string
  createTime: string
  times?: number
}

export type KeptPost = PostRecord & { createTimeFormat: string }
export type KeptCourse = CourseRecord & { createTimeFormat?: string }

/** A favourite of the classic edition, with the whole record that is kept. */
export interface KeptRecord<T = KeptArticle | KeptPost | KeptCourse> {
  typeId: string
  relevanceData: T
}

/** A favourite of the revised edition. */
export interface KeptSummary extends Subject {
  title: string
  /** A second line of text. */
  address?: string
  crdata?: string
  /** Seconds of a film or a recording, KB of a document, a count of anything else. */
  datSose?: number | string
  typeName?: string
  /** A file id or a full address. */
  imgUrl?: string
}

import { type ContentKind, contentKinds } from '../community/content_kinds'
import type { PostRecord } from '../community/posts/post_record'
import { followPublished } from '../community/posts/published'
import { reactionsTo } from '../community/reactions'
import type { Vek } from '../core/client/vek'
import type { Pages } from '../core/kit/lists/pages'
import { openSubject, type Reader, type Subject } from '../core/kit/subjects'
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
  typeName: string | null
  /** A file id or a full address. */
  imgUrl?: string
}

/** What members react to, by the code that it is kept under. */
const kinds: Record<number, ContentKind | undefined> = {
  1: contentKinds.video,
  2: contentKinds.audio,
  91: contentKinds.note,
  99: contentKinds.news,
  101: contentKinds.message,
  999: contentKinds.article,
}

/** What its author deletes, or the member reports, is no favourite any more. */
export function followKept(
  vek: Vek,
  { refresh }: Pick<Pages<unknown>, 'refresh'>,
  types: (string | number)[] = Object.keys(kinds),
): void {
  for (const type of types) {
    const kind = kinds[Number(type)]
    if (kind) followPublished(vek, kind, refresh)
  }
}

/** Opens a favourite. Whoever drops it there does not find it in the list again. */
export function openKept<T>(vek: Vek, reader: Reader, subject: Subject, pages: Pages<T>, row: T): void {
  const kind = kinds[Number(subject.type)]
  const state = kind && reactionsTo(kind, { _id: subject.typeId, favored: true })
  openSubject(vek, reader, subject, () => {
    if (!state) pages.refresh()
    else if (!state.favored) pages.remove(row)
  })
}

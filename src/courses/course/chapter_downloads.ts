import { reactive } from 'vue'
import { notedCopy, notedEntries, noteEntries, type Registry, type RemoteFile } from '../../core/client/download_store'
import { contains, same } from '../../core/client/records'
import { cacheKeys } from '../../core/client/session_store'
import type { Vek } from '../../core/client/vek'
import { openDocument } from '../../study/items/open_document'
import type { ChapterRecord, EnrolmentRecord } from '../course_record'

/** Chapters on the phone and the courses that they are from. They stay when the member logs out. */

/** A chapter as it was when it was downloaded; `_id` is its course's, and `downUrl` its place on the phone. */
export type DownloadedChapter = ChapterRecord & { _id: string; chapterId: string; downUrl: string }

const chapterList = { key: cacheKeys.studyDownloads, id: 'chapterId', path: 'downUrl' }

const registryOf = (chapter: ChapterRecord, courseEntryId = chapter._id): Registry => ({
  ...chapterList,
  entry: (_, downUrl) => ({ ...chapter, _id: courseEntryId, downUrl }),
  typed: true,
  telling: 'words',
})

const fileOf = ({ chapterId, downUrl, title, fileId }: ChapterRecord): RemoteFile => ({
  id: String(chapterId),
  address: downUrl ?? '',
  name: title,
  fileId,
})

/** Where a chapter lies on the phone; nothing when it has not been downloaded. */
export const chapterCopy = ({ chapterId }: ChapterRecord): string | undefined => notedCopy(chapterList, chapterId)

const underWay = reactive(new Set<string>())

export const isDownloading = ({ chapterId }: ChapterRecord): boolean => underWay.has(String(chapterId))

/** Answers whether the chapter has come. It is noted also when its page has been left meanwhile. */
export async function downloadChapter(vek: Vek, chapter: ChapterRecord, course: EnrolmentRecord): Promise<boolean> {
  const file = fileOf(chapter)
  if (underWay.has(file.id)) return false
  underWay.add(file.id)
  try {
    if (!(await vek.downloadOnce(file, registryOf(chapter, course._id)))) return false
    const courses = downloadedCourses()
    if (!courses.some(({ _id }) => same(_id, course._id)))
      noteEntries(cacheKeys.curriclumDownloads, [...courses, course])
    return true
  } finally {
    underWay.delete(file.id)
  }
}

/** Shows a document that has been downloaded. */
export const openDownloaded = (vek: Vek, chapter: ChapterRecord): Promise<void> =>
  openDocument(vek, fileOf(chapter), registryOf(chapter))

/** Each as it was when its first chapter was downloaded. */
export const downloadedCourses = () => notedEntries<EnrolmentRecord>(cacheKeys.curriclumDownloads)

/** The chapters of one downloaded course, by the course's `_id` in the list. */
export const downloadedChapters = (courseEntryId: unknown): DownloadedChapter[] =>
  notedEntries<DownloadedChapter>(chapterList.key).filter(({ _id }) => same(_id, courseEntryId))

/** Takes chapters off the list, and their course with its last one. The files stay. */
export function forgetChapters(courseEntryId: unknown, chapterIds: unknown[]): void {
  const left = notedEntries<DownloadedChapter>(chapterList.key).filter(
    ({ chapterId }) => !contains(chapterIds, chapterId),
  )
  noteEntries(chapterList.key, left)
  if (downloadedChapters(courseEntryId).length) return
  const others = downloadedCourses().filter(({ _id }) => !same(_id, courseEntryId))
  noteEntries(cacheKeys.curriclumDownloads, left.length ? others : [])
}

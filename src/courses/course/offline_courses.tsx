/*
 * Merges two sources into one page: the courses found among the downloaded chapters, and the
 * entries noted under the key of the library's downloads. A tap on a course passes its `_id` on to
 * the detail page, while a tap on a library item goes through `open`, which chooses between a
 * player and the document viewer.
 */
import { Empty } from 'vant'
import { libraryDownloads, notedEntries, type Registry } from '../../core/client/download_store'
import { clockText, textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { openDocument } from '../../study/items/open_document'
import type { KeptItem, StudyParams } from '../../study/items/study_item'
import { CourseLine } from '../course_line'
import type { ChapterKind, OfflineCourseParams } from '../course_record'
import { downloadedChapters, downloadedCourses } from './chapter_downloads'
import { ChapterTitle } from './chapter_title'

/** The courses of which something has been downloaded, and what has been from the study library. */
export default function OfflineCourses() {
  const vek = useVek()
  const courses = downloadedCourses()
  const items = notedEntries<KeptItem>(libraryDownloads.key)

  // An item goes either to a player, which gets only the study's id, or to `openDocument`, which
  // gets all it needs from the noted entry.
  function open(item: KeptItem): void {
    const { type, typeId, title, fileid: fileId, url: address } = item
    // `Number` lets a type kept as text match too: "1" gives `videoSub`, 2 gives `voiceSub`, and 3
    // gives undefined, which leads to `openDocument`.
    const screen = { 1: 'videoSub', 2: 'voiceSub' }[Number(type)]
    // The lookup is replaced so that it yields the tapped item, whatever it is asked for.
    const registry: Registry = { ...libraryDownloads, entry: () => item, typed: true }
    if (screen) vek.open(`/gaiban/study/${screen}`, { studyId: typeId } satisfies StudyParams)
    else openDocument(vek, { id: typeId, address, name: title, fileId }, registry)
  }
  // The empty notice needs both lists to be empty. An item with a duration shows it as clock text;
  // with none, or 0, it shows its size.
  return (
    <Page title="离线课程">
      {!courses.length && !items.length && <Empty description="暂无数据" />}
      {courses.map(({ _id, image, personalBaseName }) => (
        <CourseLine
          key={_id}
          picture={image}
          name={personalBaseName}
          facts={[`${downloadedChapters(_id).length}个课件`]}
          onTap={() => vek.open('offLineCourseDetail.html', { ids: _id } satisfies OfflineCourseParams)}
        />
      ))}
      {items.length > 0 && <h2 class="px-4 pt-4 pb-1 text-base font-medium">学习资源</h2>}
      {items.map((item, at) => (
        <button
          key={at}
          type="button"
          class="flex min-h-16 w-full items-center gap-3 border-b border-line px-4 py-3 text-left"
          onClick={() => open(item)}
        >
          {/* The library counts the same kinds from 1. */}
          <ChapterTitle
            chapter={{ type: (Number(item.type) - 1) as ChapterKind, title: item.title }}
            facts={[item.duration ? clockText(Number(item.duration)) : textOf(item.size)]}
          />
        </button>
      ))}
    </Page>
  )
}

/*
 * Shows what the phone holds of one course, from the noted lists and without a request of its own.
 * The same component serves two pages: without `edits` a tap studies a chapter, with it the rows
 * become checkboxes and the foot deletes the marked ones. `marked` joins the rows, the box for all
 * and the delete button.
 */
import { Button, Empty } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { TitleButton } from '../../core/kit/page/title_button'
import { showConfirm } from '../../platform/windows/dialogs'
import { CourseLine } from '../course_line'
import type { ChapterParams, ChapterRecord, OfflineCourseParams } from '../course_record'
import {
  type DownloadedChapter,
  downloadedChapters,
  downloadedCourses,
  forgetChapters,
  openDownloaded,
} from './chapter_downloads'
import { ChapterTitle, kindOf } from './chapter_title'

/**
 * Adds up sizes in bytes, a missing one as 0: chapters of 1048576 and 524288 bytes give "1.50".
 */
const megabytes = (chapters: ChapterRecord[]) =>
  (chapters.reduce((sum, { size }) => sum + (Number(size) || 0), 0) / 1024 / 1024).toFixed(2)

function playingTime({ allTime, finishedTime }: ChapterRecord): string[] {
  const [length, played] = [Number(allTime) || 0, Number(finishedTime) || 0]
  // A length of 200 with 50 played gives 25.00%. With a length of 0 the `&&` stops before the
  // division and the share reads 0.00%.
  return [`时长${length}秒`, `已播${(length && (played / length) * 100).toFixed(2)}%`]
}

/** What has been downloaded of one course: to study it, or to take chapters off the list. */
export default defineComponent(({ edits }: { edits?: boolean }) => {
  const vek = useVek()
  const { ids } = vek.params<OfflineCourseParams>()
  /** Ids of the chapters that are to go. */
  const marked = shallowReactive(new Set<string>())

  function open(chapter: DownloadedChapter): void {
    const { player } = kindOf(chapter)
    if (!player) return void openDownloaded(vek, chapter)
    // In a downloaded chapter `_id` is the enrolment's, put there by the download, so it can serve
    // as the record for reporting; `downUrl` is the place on the phone and goes along as the copy
    // to play.
    const { _id: recordId, downUrl: downurl } = chapter
    vek.open(player, { downurl, recordId, data: JSON.stringify(chapter) } satisfies ChapterParams)
  }
  async function forget(): Promise<void> {
    const agreed = await showConfirm('确定删除所选内容吗？', undefined, '确定')
    if (!agreed) return vek.toast('删除失败！')
    // Works on a copy of the marks. Emptying them afterwards makes the page draw again, now from
    // the shortened list, and disables the button.
    forgetChapters(ids, [...marked])
    marked.clear()
    vek.toast('删除成功！')
  }

  const row = (chapter: DownloadedChapter) => {
    const { chapterId } = chapter
    const title = <ChapterTitle chapter={chapter} facts={kindOf(chapter).player ? playingTime(chapter) : []} />
    const look = 'flex min-h-16 w-full items-center gap-3 border-b border-line px-4 py-3 text-left'
    if (!edits)
      return (
        <button key={chapterId} type="button" class={look} onClick={() => open(chapter)}>
          {title}
        </button>
      )
    // `delete` answers true if the id was marked, and then `add` is skipped; otherwise it adds the
    // id. One expression thus turns the mark over.
    const mark = () => marked.delete(chapterId) || marked.add(chapterId)
    return (
      <label key={chapterId} class={look}>
        <input type="checkbox" class="tick" checked={marked.has(chapterId)} onChange={mark} />
        {title}
      </label>
    )
  }

  return () => {
    // Both lists are read at render, not kept from setup, so chapters that were taken off are gone
    // at the next drawing.
    const chapters = downloadedChapters(ids)
    const course = downloadedCourses().find(({ _id }) => same(_id, ids))
    // `every` is true for an empty list, so the length is checked first; otherwise the box would
    // be ticked with nothing to delete.
    const all = chapters.length > 0 && chapters.every(({ chapterId }) => marked.has(chapterId))
    function markAll(): void {
      // `all` is the state before the tap: a full set is emptied, a partial one is filled up, and
      // ids already marked stay single in the set.
      if (all) marked.clear()
      else for (const { chapterId } of chapters) marked.add(chapterId)
    }
    const foot = () => (
      <div class="flex items-center justify-between">
        <label class="flex h-11 items-center gap-3 pr-4 pl-1">
          <input type="checkbox" class="tick" checked={all} disabled={!chapters.length} onChange={markAll} />
          全选
        </label>
        <Button type="primary" disabled={!marked.size} onClick={forget}>
          删除({marked.size})
        </Button>
      </div>
    )
    const actions = () => <TitleButton text="编辑" onTap={() => vek.open('offLineCourseEdit.html', { ids })} />
    return (
      <Page title="离线课程" v-slots={edits ? { foot } : course ? { actions } : {}}>
        {course ? (
          <CourseLine
            picture={course.image}
            name={course.personalBaseName}
            facts={[`${chapters.length}个课件 ${megabytes(chapters)}MB`]}
          />
        ) : (
          <Empty description="暂无数据" />
        )}
        {chapters.map(row)}
      </Page>
    )
  }
})

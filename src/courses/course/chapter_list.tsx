/*
 * Draws the chapters of a course as rows and carries out what a tap on one does. The enrolment
 * supplies the member's record, the chapters and the way to load them again; without a record a
 * tap ends in an alert. With one, a chapter leads to a player page, to its copy on the phone, to a
 * download or, when it has no file address, to an address asked of the server. Finished downloads
 * are reported where the edition counts documents, and the enrolment then loads again.
 */
import { Empty, Loading } from 'vant'
import type { AjaxOptions } from '../../core/client/request_client'
import { clockText } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { ProgressRing } from '../../core/kit/display/progress_ring'
import { isOutside } from '../../platform/windows/windows'
import type {
  ChapterParams,
  ChapterRecord,
  CourseEdition,
  EnrolmentRecord,
  OutsideChapterParams,
} from '../course_record'
import { chapterCopy, downloadChapter, isDownloading, openDownloaded } from './chapter_downloads'
import { ChapterTitle, kindOf } from './chapter_title'
import type { Enrolment } from './use_enrolment'

/**
 * Turns a share into a percentage with two decimals: 0.456 gives "45.60". A share that is absent
 * or not a number counts as 0 and gives "0.00".
 */
const percent = (part: unknown) => ((Number(part) || 0) * 100).toFixed(2)

interface Props {
  name?: string
  edition: CourseEdition
  enrolment: Enrolment
}

/** The chapters of a course: those who have joined it study them from here. */
export function ChapterList({ name, edition, enrolment }: Props) {
  const { record, chapters = [] } = enrolment
  // Where documents are not counted, a single one among the chapters hides the ring. An empty list
  // passes `every`, so there the ring stands above the empty notice.
  const ring = edition.countsDocuments || chapters.every(chapter => kindOf(chapter).player)
  return (
    <>
      <header class="flex min-h-16 items-center gap-3 border-b-8 border-ground px-4 py-3">
        <h2 class="flex-1 text-lg font-medium wrap-anywhere">{name}</h2>
        {ring && (
          <ProgressRing
            percent={Number(percent(record?.speedOfProgress))}
            text={record && percent(record.speedOfProgress)}
          />
        )}
      </header>
      {!chapters.length && <Empty description="暂无课件" />}
      <ul>
        {chapters.map(chapter => (
          <ChapterRow
            key={chapter.chapterId ?? chapter._id}
            chapter={chapter}
            edition={edition}
            enrolment={enrolment}
          />
        ))}
      </ul>
    </>
  )
}

interface RowProps extends Omit<Props, 'name'> {
  chapter: ChapterRecord
}

function ChapterRow({ chapter, edition, enrolment }: RowProps) {
  const vek = useVek()
  const { record } = enrolment
  const { player } = kindOf(chapter)
  const { title, allTime, speedOfProgress, downUrl, chapterId } = chapter

  // The enrolment is handed over as the callback, so that the rows show the progress that the
  // report has changed.
  function reportDownload({ _id: recordId }: EnrolmentRecord, how: AjaxOptions = { nowait: true }): void {
    if (!edition.countsDocuments) return
    vek.ajax('app/newcurriculumrecord/updateCurriculumRecord2', { recordId, chapterId }, enrolment.load, how)
  }
  async function download(course: EnrolmentRecord): Promise<boolean> {
    const come = await downloadChapter(vek, chapter, course)
    if (come) reportDownload(course)
    return come
  }

  // A null answer ends here without a page or a message. Other answers are trimmed first and open
  // only if they are outside addresses.
  function visit({ resourceBaseId: courseId }: EnrolmentRecord): void {
    vek.ajax<unknown>('app/learn/gotoStudy', { courseId, chapterId }, answer => {
      if (answer === null) return
      const params: OutsideChapterParams = { chapterName: title, chapterUrl: String(answer).trim() }
      if (isOutside(params.chapterUrl)) vek.open('chapterDetail.html', { ...params })
      else vek.alert('课件的地址不正确，请联系管理员')
    })
  }

  // The order decides: a lacking file address comes first, then a player, then a copy on the
  // phone. A new document opens right after its download where documents are counted; elsewhere
  // the first tap fetches it and the next one shows it.
  async function open(course: EnrolmentRecord): Promise<void> {
    if (!downUrl) return visit(course)
    const params: ChapterParams = { data: JSON.stringify(chapter), recordId: course._id }
    if (player) vek.open(player, { ...params })
    else if (kept) {
      // Nothing else counts a document, so a report that was not taken goes out again.
      if (Number(speedOfProgress) !== 1) reportDownload(course, { noload: true })
      openDownloaded(vek, chapter)
    } else if ((await download(course)) && edition.countsDocuments) openDownloaded(vek, chapter)
  }

  /** Only those who have joined the course study it. */
  const member = (act: (course: EnrolmentRecord) => void) => () =>
    record ? act(record) : vek.alert('您还没有加入学习，无法阅读、下载文件！')

  // The handlers above read this when they are tapped, by which time the render has set it.
  const kept = chapterCopy(chapter)
  const length = !!downUrl && `时长 ${allTime ? clockText(allTime) : 0}`
  const played = !!edition.showsPlayed && !!record && `已播 ${percent(speedOfProgress)}%`
  // Stays false just for a chapter that can still be downloaded, and the download button hangs on
  // that. A copy on the phone counts before a lacking address.
  const state = kept ? '已下载' : !downUrl && '本视频不支持下载'

  return (
    <li class="flex items-center border-b border-line pr-4">
      <button
        type="button"
        class="flex min-h-16 min-w-0 flex-1 items-center gap-3 py-3 pl-4 text-left"
        onClick={member(open)}
      >
        <ChapterTitle chapter={chapter} facts={player ? [length, played] : []} />
        {state && <span class="flex-none text-xs text-muted">{state}</span>}
      </button>
      {!state && (
        <button
          type="button"
          class="grid size-11 flex-none place-items-center text-theme"
          aria-label={`下载${title}`}
          disabled={isDownloading(chapter)}
          onClick={member(download)}
        >
          {isDownloading(chapter) ? <Loading size="20px" /> : <Icon name="download" />}
        </button>
      )}
    </li>
  )
}

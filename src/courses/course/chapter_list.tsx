import { Empty, Loading } from 'vant'
import { clockText } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Icon, type IconName } from '../../core/kit/display/icon'
import { ProgressRing } from '../../core/kit/display/progress_ring'
import { isOutside } from '../../platform/windows/windows'
import type { ChapterRecord, CourseEdition, EnrolmentRecord } from '../course_record'
import { chapterCopy, downloadChapter, isDownloading, openDownloaded } from './chapter_downloads'
import type { Enrolment } from './use_enrolment'

interface ChapterKind {
  icon: IconName
  label: string
  /** The screen that plays it; without one the phone shows its file. */
  player?: string
}

const file: ChapterKind = { icon: 'file', label: '文档' }

/** By `type`. */
export const chapterKinds: Record<string, ChapterKind> = {
  0: { icon: 'video', label: '视频', player: 'video.html' },
  1: { icon: 'headphones', label: '音频', player: 'audio.html' },
  2: file,
}

const kindOf = ({ type }: ChapterRecord) => chapterKinds[type] ?? file

const percent = (part: unknown) => ((Number(part) || 0) * 100).toFixed(2)

interface Props {
  name?: string
  edition: CourseEdition
  enrolment: Enrolment
}

/** The chapters of a course: those who have joined it study them from here. */
export function ChapterList({ name, edition, enrolment }: Props) {
  const { record, chapters = [] } = enrolment
  const ring = edition.countsDocuments || chapters.every(chapter => kindOf(chapter) !== file)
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
  const kind = kindOf(chapter)
  const { icon, label, player } = kind
  const { title, allTime, speedOfProgress, downUrl, chapterId } = chapter

  async function download(course: EnrolmentRecord): Promise<boolean> {
    const come = await downloadChapter(vek, chapter, course)
    if (come && edition.countsDocuments) {
      const fields = { recordId: course._id, chapterId }
      vek.ajax('app/newcurriculumrecord/updateCurriculumRecord2', fields, enrolment.load)
    }
    return come
  }

  function visit({ resourceBaseId: courseId }: EnrolmentRecord): void {
    vek.ajax<unknown>('app/learn/gotoStudy', { courseId, chapterId }, answer => {
      if (answer === null) return
      const chapterUrl = String(answer).trim()
      if (isOutside(chapterUrl)) vek.open('chapterDetail.html', { chapterName: title, chapterUrl })
      else vek.alert('课件的地址不正确，请联系管理员')
    })
  }

  async function open(course: EnrolmentRecord): Promise<void> {
    if (!downUrl) return visit(course)
    if (player) return void vek.open(player, { data: JSON.stringify(chapter), recordId: course._id })
    if (kept || ((await download(course)) && edition.countsDocuments)) openDownloaded(vek, chapter)
  }

  /** Only those who have joined the course study it. */
  const member = (act: (course: EnrolmentRecord) => void) => () =>
    record ? act(record) : vek.alert('您还没有加入学习，无法阅读、下载文件！')

  const kept = chapterCopy(chapter)
  const state = kept ? '已下载' : !downUrl && '本视频不支持下载'

  return (
    <li class="flex items-center border-b border-line pr-4">
      <button
        type="button"
        class="flex min-h-16 min-w-0 flex-1 items-center gap-3 py-3 pl-4 text-left"
        onClick={member(open)}
      >
        <span class="grid size-10 flex-none place-items-center rounded-full bg-theme-soft text-theme" title={label}>
          <Icon name={icon} />
        </span>
        <span class="min-w-0">
          <span class="line-clamp-2 leading-snug wrap-anywhere">{title}</span>
          {player && (
            <span class="mt-0.5 flex flex-wrap gap-x-3 text-xs text-muted">
              {downUrl && <span>时长 {allTime ? clockText(allTime) : 0}</span>}
              {edition.showsPlayed && record && <span>已播 {percent(speedOfProgress)}%</span>}
            </span>
          )}
        </span>
        {state && <span class="ml-auto flex-none text-xs text-muted">{state}</span>}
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

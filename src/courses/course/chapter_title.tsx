import { Icon, type IconName } from '../../core/kit/display/icon'
import type { ChapterRecord } from '../course_record'

interface ChapterKind {
  icon: IconName
  label: string
  /** The screen that plays it; without one the phone shows its file. */
  player?: string
}

const file: ChapterKind = { icon: 'file', label: '文档' }

/** By `type`. */
const chapterKinds: Record<string, ChapterKind> = {
  0: { icon: 'video', label: '视频', player: 'video.html' },
  1: { icon: 'headphones', label: '音频', player: 'audio.html' },
  2: file,
}

type Titled = Pick<ChapterRecord, 'type' | 'title'>

export const kindOf = ({ type }: Titled) => chapterKinds[type] ?? file

/** What a chapter is and what it is called; what is known of it stands below. */
export function ChapterTitle({ chapter, facts }: { chapter: Titled; facts: (string | false)[] }) {
  const { icon, label } = kindOf(chapter)
  return (
    <>
      <span class="grid size-10 flex-none place-items-center rounded-full bg-theme-soft text-theme" title={label}>
        <Icon name={icon} />
      </span>
      <span class="min-w-0 flex-1">
        <span class="line-clamp-2 leading-snug wrap-anywhere">{chapter.title}</span>
        <span class="mt-0.5 flex flex-wrap gap-x-3 text-xs text-muted">
          {facts.map(fact => fact && <span>{fact}</span>)}
        </span>
      </span>
    </>
  )
}

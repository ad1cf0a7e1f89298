import type { VNode } from 'vue'
import { Dated } from './dated'
import { Icon } from './icon'
import { RowPicture } from './row_picture'

interface Props {
  /** Address of the picture; one of the app's own stands in for it. Null leaves out its place too. */
  picture?: string | null
  /** All of the picture counts, and none of it is cut away to fill its place. */
  whole?: boolean
  title: string
  /** All lines of the title stand there. */
  fullTitle?: boolean
  summary?: string | VNode
  /** The kind or the category. */
  label?: string
  time?: string
  /** How often it has been read. */
  times?: number
  /** Stands at the end of the last line. */
  aside?: unknown
  /** A word on the picture. */
  mark?: string
  /** How long it takes. */
  length?: string
  /** Without it the row cannot be tapped. */
  onTap?: () => void
}

/** Something to read, in a list: a picture, and beside it what it is about. */
export function ArticleRow({
  picture,
  whole,
  title,
  fullTitle,
  summary,
  label,
  time,
  times,
  aside,
  mark,
  length,
  onTap,
}: Props) {
  const Row = onTap ? 'button' : 'div'
  return (
    <Row type={onTap && 'button'} class="flex w-full gap-3 border-b border-line px-4 py-3 text-left" onClick={onTap}>
      {picture !== null && (
        <span class="relative grid aspect-4/3 w-[min(112px,29vw)] flex-none self-start place-items-center overflow-hidden rounded-lg bg-theme-soft text-theme">
          <RowPicture address={picture} icon="news" whole={whole} />
          {mark && (
            <span class="absolute top-0 left-0 rounded-br-lg bg-theme px-2 py-0.5 text-xs text-white">{mark}</span>
          )}
          {length && (
            <span class="absolute right-1 bottom-1 rounded-sm bg-black/60 px-1.5 text-xs text-white">{length}</span>
          )}
        </span>
      )}
      <span class="@container flex min-w-0 flex-1 flex-col">
        <span class={['flex-none leading-snug font-medium wrap-anywhere', !fullTitle && 'line-clamp-2']}>{title}</span>
        {summary && <span class="mt-0.5 line-clamp-2 flex-none text-sm leading-snug text-muted">{summary}</span>}
        <span class="mt-auto flex flex-wrap items-center gap-x-2.5 gap-y-1 pt-1.5 text-xs text-muted">
          {label && <span class="rounded-sm bg-theme-soft px-1.5 py-0.5 text-theme">{label}</span>}
          <span class="flex grow flex-wrap items-center justify-between gap-x-2.5">
            {time && (
              <span class="flex items-center gap-1 [&>svg]:size-3.5">
                <Icon name="clock" class="hidden @min-[150px]:block" />
                <Dated text={time} />
              </span>
            )}
            {times !== undefined && (
              <span class="ml-auto flex items-center gap-1 *:size-3.5" title="阅读次数">
                <Icon name="eye" />
                {times}
              </span>
            )}
            {aside}
          </span>
        </span>
      </span>
    </Row>
  )
}

/** Keeps the place of rows that are on their way. */
export function RowGhosts({ count = 5 }: { count?: number }) {
  return (
    <div class="animate-pulse" aria-hidden="true">
      {Array.from({ length: count }, () => (
        <div class="flex gap-3 border-b border-line px-4 py-3">
          <div class="aspect-4/3 w-[min(112px,29vw)] flex-none rounded-lg bg-ground" />
          <div class="flex-1 *:mt-2 *:h-4 *:rounded-sm *:bg-ground">
            <div />
            <div class="w-2/3" />
            <div class="w-1/2" />
          </div>
        </div>
      ))}
    </div>
  )
}

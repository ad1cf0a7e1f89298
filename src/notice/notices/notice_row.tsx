/*
 * Draws one entry of a notice list as a tappable row, and fits a classic notice record to that
 * row. A state goes through readLabel, which hands out one of two shared tuples. NoticeRow then
 * chooses the title's weight by comparing the tuple itself, and the badge by its second element.
 */
import { same } from '../../core/client/records'
import { Dated } from '../../core/kit/display/dated'
import { Badge, pending, settled } from '../../core/kit/display/state_badge'
import type { ReceivedClassicNotice } from './notice_record'

/** How things stand with a notice; a quiet one is settled. */
export type NoticeLabel = readonly [text: string, quiet?: boolean]

/**
 * NoticeRow recognises this very tuple by identity, so a copy with the same text would still get
 * its badge but lose the heavier title.
 */
const unread: NoticeLabel = ['未阅']
const read: NoticeLabel = ['已阅', true]

export const readLabel = (state: unknown): NoticeLabel => (same(state, 1) ? read : unread)

/** What a list tells of a notice. */
export interface NoticeLine {
  title?: string
  time?: string
  /** Where and when a meeting is. */
  place?: string
  start?: string
  label?: NoticeLabel
}

export function NoticeRow({ title, time, place, start, label, onTap }: NoticeLine & { onTap: () => void }) {
  return (
    <button
      type="button"
      class="flex w-full items-center gap-3 border-b border-line px-4 py-3 text-left"
      onClick={onTap}
    >
      <span class="min-w-0 flex-1 text-xs text-muted">
        <span class={['block text-base leading-snug text-ink wrap-anywhere', label === unread && 'font-medium']}>
          {title}
        </span>
        {place && <span class="mt-1 block wrap-anywhere">会议地点：{place}</span>}
        {start && (
          <span class="mt-1 block">
            <Dated text={`开始时间：${start}`} />
          </span>
        )}
        <span class="mt-1 block">{time}</span>
      </span>
      {label && <Badge look={(label[1] ? settled : pending)(label[0])} />}
    </button>
  )
}

interface ClassicProps {
  notice: ReceivedClassicNotice
  /** When it was written, unless another moment is given. */
  time?: string
  onTap: () => void
}

/**
 * An empty string in time still wins over the record's own time, since only null and undefined
 * fall through.
 */
export const ClassicNoticeRow = ({ notice: { state, newNotice }, time, onTap }: ClassicProps) => (
  <NoticeRow
    title={newNotice?.title}
    time={time ?? newNotice?.createTimeFormat}
    label={readLabel(state)}
    onTap={onTap}
  />
)

/*
 * Loads the papers of a tenant in pages, keeps those that the caller wants, and draws each as a
 * row that can be tapped. The row's tap decides by selfStatus between answering and statistics and
 * passes the paper's id and title on as page parameters.
 */
import dayjs from 'dayjs'
import { same } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import { Badge, pending, settled } from '../../core/kit/display/state_badge'
import { readPage, usePages } from '../../core/kit/lists/pages'
import type { PaperParams, PaperRecord } from './paper_record'

/** The papers of the member's tenant that are listed and wanted here. */
export const usePapers = (vek: Vek, wanted: (paper: PaperRecord) => boolean) =>
  usePages<PaperRecord>(vek, 'app/paper/queryPaperByTenantId', undefined, {
    once: true,
    nowait: false,
    read(answer) {
      const page = readPage<PaperRecord>(answer)
      // Filtering happens after a page has been read, so a page may end up shorter than it came,
      // or empty. An answer that gives no page is passed on as it is.
      return page && { ...page, items: page.items.filter(paper => paper.paperStatus !== 0 && wanted(paper)) }
    },
  })

/** Whoever has answered sees how all did, whether the paper has ended or not. */
function openPaper(vek: Vek, { _id, paperTitle, paperCount, selfStatus }: PaperRecord): void {
  const paper = { thisIds: _id, names: paperTitle } satisfies PaperParams
  if (same(selfStatus, 0)) vek.open('inTheAnswer.html', paper)
  else vek.open('questionStatistics.html', { ...paper, count: paperCount })
}

const closingDay = (time: unknown) => {
  // Milliseconds go to dayjs as a number, even when they come as digits in a text. A written date
  // gives NaN there and is parsed as text instead.
  const day = dayjs(Number(time) || String(time))
  // A time that is null, empty or 0 gives no text, and neither does one that dayjs cannot read.
  return time && day.isValid() ? `${day.format('YYYY-MM-DD')}截止` : ''
}

export const paperRow = (vek: Vek) => (paper: PaperRecord) => {
  return (
    <button
      key={paper._id}
      type="button"
      class="block w-full border-b border-line px-4 py-3 text-left"
      onClick={() => openPaper(vek, paper)}
    >
      <span class="flex items-start justify-between gap-3">
        <span class="font-medium wrap-anywhere">{paper.paperTitle}</span>
        <Badge look={same(paper.paperStatus, 2) ? settled('已结束') : pending('进行中')} />
      </span>
      <span class="mt-1.5 flex flex-wrap justify-between gap-x-3 text-sm text-muted">
        <span>{closingDay(paper.paperEndDate)}</span>
        <span>已参与{paper.paperCount}人</span>
      </span>
    </button>
  )
}

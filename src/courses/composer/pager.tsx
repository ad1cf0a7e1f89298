/**
 * Draws a row of page buttons between a back and a forward button, both held within 1 and the last
 * page. It keeps no page of its own: a click reports a number, and the mark moves when the parent
 * passes a new page. Page 7 of 20 shows 2 to 11, page 19 shows 11 to 20, and with 3 pages the
 * start is held at 1 and the row ends at 3.
 */
interface Props {
  page: number
  pages: number
  onPage: (page: number) => void
}

const most = 10

/** The numbers around a page, as many as have room. */
export function pagesAround(page: number, pages: number): number[] {
  const first = Math.max(1, Math.min(page - most / 2, pages - most + 1))
  return Array.from({ length: Math.min(most, pages) }, (_, at) => first + at)
}

export const Pager = ({ page, pages, onPage }: Props) => (
  <nav class="pager" aria-label="分页">
    <button type="button" class="page-button" onClick={() => onPage(Math.max(page - 1, 1))}>
      上一页
    </button>
    {pagesAround(page, pages).map(number => (
      <button
        key={number}
        type="button"
        class="page-button"
        aria-current={number === page}
        onClick={() => onPage(number)}
      >
        {number}
      </button>
    ))}
    <button type="button" class="page-button" onClick={() => onPage(Math.min(page + 1, pages))}>
      下一页
    </button>
  </nav>
)

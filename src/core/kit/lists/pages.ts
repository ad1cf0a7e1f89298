import { shallowReactive } from 'vue'
import type { Fields } from '../../client/request_client'
import type { Vek } from '../../client/vek'

export interface Page<T> {
  items: T[]
  /** Whether pages follow this one. */
  more: boolean
  /** How many rows the whole list has, where the server says so. */
  total?: number
}

export interface Pages<T> {
  items: T[]
  /** Rows of the whole list; unknown until an answer tells. */
  total?: number
  /** An answer has come; before that there is nothing to say about the list. */
  ready: boolean
  loading: boolean
  refreshing: boolean
  finished: boolean
  /** The last page did not come; a tap tries again. */
  failed: boolean
  refresh: () => void
  /** Empties the list first: what it held answered another question. */
  restart: () => void
  more: () => void
}

interface Options<T> {
  /** Reads answers of a shape of their own. */
  read?: (answer: unknown) => Page<T>
  /** Loads nothing until `refresh` is called, as a search does. */
  later?: boolean
  method?: 'GET'
}

/** Pages arrive bare, in a record's `data`, or one level deeper; a plain list is one page. */
export function readPage<T>(answer: unknown): Page<T> {
  if (Array.isArray(answer)) return { items: answer, more: false }
  const { data, page, pages, total } = (answer ?? {}) as Record<'data' | 'page' | 'pages', unknown> & { total?: number }
  if (Array.isArray(data)) return { items: data, more: Number(page) < Number(pages), total }
  return data ? readPage(data) : { items: [], more: false }
}

/**
 * A list that comes page by page. The fields are asked for with each first page, so a search text or a filter counts
 * from then on, and the pages that follow belong to the same question. An answer that a newer refresh has overtaken
 * is dropped; the old rows stay until the new ones are there.
 */
export function usePages<T>(
  vek: Vek,
  endpoint: string,
  fields: () => Fields = () => ({}),
  { read = readPage, later = false, method }: Options<T> = {},
): Pages<T> {
  let page = 0
  let turn = 0
  let asked: Fields = {}

  function load(next: number): void {
    const mine = ++turn
    // A first page that fails is what the next try begins with.
    page = next - 1
    if (next === 1) asked = fields()
    let answered = false
    pages.loading = true
    pages.failed = false
    vek.ajax(
      endpoint,
      { page: next, ...asked },
      answer => {
        // A refusal without a reason is no empty list.
        if (mine !== turn || answer === null || (answer as { success?: unknown }).success === false) return
        answered = true
        const { items, more, total } = read(answer)
        page = next
        pages.total = total
        pages.items = next === 1 ? items : [...pages.items, ...items]
        pages.finished = !more
        pages.ready = true
      },
      {
        method,
        nowait: true,
        ended() {
          if (mine !== turn) return
          pages.loading = false
          pages.refreshing = false
          pages.failed = !answered
        },
      },
    )
  }

  const pages: Pages<T> = shallowReactive({
    items: [],
    total: undefined,
    ready: false,
    loading: false,
    refreshing: false,
    finished: false,
    failed: false,
    refresh: () => load(1),
    restart() {
      Object.assign(pages, { items: [], ready: false, finished: false })
      load(1)
    },
    more: () => load(page + 1),
  })
  if (!later) load(1)
  return pages
}

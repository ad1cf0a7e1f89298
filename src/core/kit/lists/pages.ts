import { shallowReactive } from 'vue'
import type { AjaxOptions, Fields } from '../../client/request_client'
import type { Vek } from '../../client/vek'

export interface ListPage<T> {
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
  /** Asks anew for all that has been loaded, so that readers who come back keep their place. */
  renew: () => void
  /** Empties the list first: what it held answered another question. */
  restart: () => void
  more: () => void
  /** Takes out a row that is no more. */
  remove: (row: T) => void
}

interface Options<T> extends Omit<AjaxOptions, 'ended'> {
  /** Reads answers of a shape of their own; undefined for what is no page. */
  read?: (answer: unknown, asked: number) => ListPage<T> | undefined
  /** Loads nothing until `refresh` is called, as a search does. */
  later?: boolean
  /** One answer holds the whole list, and no page is asked for by its number. */
  once?: boolean
}

interface Paging {
  page?: unknown
  pages?: unknown
  total?: number
}

function pageOf<T>(rows: (T | undefined)[], { page, pages, total }: Paging = {}): ListPage<T> {
  return { items: rows.filter(row => row !== undefined), more: Number(page) < Number(pages), total }
}

/**
 * Reads a page in any shape that the server gives it: bare rows, a record with the rows in `data` or `list`, a row of
 * values of which the second holds the rows, or one of these inside `data`. No rows at all is an empty list. Anything
 * else, such as the login page of a public network, is no page.
 */
export function readPage<T>(answer: unknown, asked = 1): ListPage<T> | undefined {
  if (answer === '' || answer === null || answer === undefined) return pageOf<T>([])
  if (Array.isArray(answer)) return Array.isArray(answer[1]) ? pageOf(answer[1], answer[2]) : pageOf(answer)
  if (typeof answer !== 'object') return
  const { success, data, list, allPage, params, ...paging } = answer as Record<string, unknown>
  if (success === false) return
  // Such a page does not say its own number.
  if (Array.isArray(list)) return pageOf(list, { page: asked, pages: allPage })
  if (Array.isArray(data) && !Array.isArray(data[1])) return pageOf(data, { ...paging, ...(params as Paging) })
  if (success || 'data' in answer) return readPage(data, asked)
}

/** Rows that are new to a list: what comes in at its top meanwhile pushes others onto the next page. */
function unknownTo<T>(items: T[], rows: T[]): T[] {
  const idOf = (row: T) => (row as { _id?: unknown } | undefined)?._id
  const known = new Set(items.map(idOf))
  return rows.filter(row => !idOf(row) || !known.has(idOf(row)))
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
  { read = readPage, later = false, once = false, ...request }: Options<T> = {},
): Pages<T> {
  let page = 0
  let turn = 0
  /** Rows have moved up from the next page onto the last one, which is asked for again. */
  let moved = false
  let asked: Fields = {}

  /** Goes on up to the last page before anything shows; `before` holds the rows of those that have come. */
  function load(next: number, last = next, before?: T[]): void {
    const mine = ++turn
    // A first page that fails is what the next try begins with.
    page = next - 1
    moved = false
    if (next === 1) asked = fields()
    let found: ListPage<T> | undefined
    pages.loading = true
    pages.failed = false
    vek.ajax(
      endpoint,
      once ? asked : { page: next, ...asked },
      answer => {
        if (mine !== turn || answer === null) return
        found = read(answer, next)
        if (!found) return
        page = next
        const held = before ?? (next === 1 ? [] : pages.items)
        const items = [...held, ...unknownTo(held, found.items)]
        if (next < last && found.more) return load(next + 1, last, items)
        pages.total = found.total
        pages.items = items
        pages.finished = once || !found.more
        pages.ready = true
      },
      {
        nowait: true,
        ...request,
        ended() {
          if (mine !== turn) return
          pages.loading = false
          pages.refreshing = false
          pages.failed = !found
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
    renew: () => load(1, page),
    restart() {
      Object.assign(pages, { items: [], ready: false, finished: false })
      load(1)
    },
    more: () => load(moved ? page : page + 1),
    remove(row) {
      pages.items = pages.items.filter(item => item !== row)
      if (pages.total) pages.total--
      moved = page > 0
    },
  })
  if (!later) load(1)
  return pages
}

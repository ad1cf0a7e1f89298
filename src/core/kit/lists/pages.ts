import { shallowReactive } from 'vue'
import { inOrder } from '../../client/in_order'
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
  /** Asks for it from its first page on. */
  load: () => void
  /** Asks the question of the rows on display once more, for all that has been loaded: readers keep their place. */
  renew: () => void
  /** Empties the list first: what it held answered another question. */
  restart: () => void
  more: () => void
}

interface Options<T> extends Omit<AjaxOptions, 'ended'> {
  /** Reads answers of a shape of their own; undefined for what is no page. */
  read?: (answer: unknown, asked: number) => ListPage<T> | undefined
  /** Loads nothing until `load` is called, as a search does. */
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
 * values of which the second holds the rows, or one of these inside `data`. An answer that holds nothing is an empty
 * list. No answer is none, nor is anything else, such as the login page of a public network.
 */
export function readPage<T>(answer: unknown, asked = 1): ListPage<T> | undefined {
  if (answer === '') return pageOf<T>([])
  if (Array.isArray(answer)) return isFramed(answer) ? pageOf<T>(answer[1] ?? [], answer[2]) : pageOf(answer)
  if (typeof answer !== 'object' || answer === null) return
  const { success, data, list, allPage, params, ...paging } = answer as Record<string, unknown>
  if (success === false) return
  // Such a page does not say its own number.
  if (Array.isArray(list)) return pageOf(list, { page: asked, pages: allPage })
  if (Array.isArray(data) && !Array.isArray(data[1])) return pageOf(data, { ...paging, ...(params as Paging) })
  if (success || 'data' in answer) return readPage(data ?? '', asked)
}

/** A flag, the rows and the paging stand side by side. */
const isFramed = ([, rows, paging]: unknown[]) =>
  Array.isArray(rows) || (rows === undefined && typeof paging === 'object')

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
  const order = inOrder()
  let asked: Fields = {}
  /** What did not come, and is asked for again by a tap. */
  let again: (() => void) | undefined

  /** Asks for some pages at once; they show when all have come. */
  function ask(first: number, last = first): void {
    const counts = order.anew()
    const found = new Array<ListPage<T> | undefined>(last - first + 1)
    let missing = found.length
    /** What is there already stays as it was if it cannot be brought up to date. */
    const known = first <= page
    const mark = (failed: boolean) => {
      pages.failed = failed
      again = failed ? () => ask(first, last) : undefined
    }
    pages.loading = true
    if (!known) mark(false)
    const show = () => {
      pages.loading = false
      pages.refreshing = false
      // Rows may have gone meanwhile, so that there are fewer pages than before.
      const end = found.findIndex(page => !page?.more)
      const whole = end < 0 ? found : found.slice(0, end + 1)
      const newest = whole.at(-1)
      if (!newest) {
        if (!known) mark(true)
        return
      }
      mark(false)
      page = first + whole.length - 1
      let items = first === 1 ? [] : pages.items
      for (const { items: rows } of whole as ListPage<T>[]) items = [...items, ...unknownTo(items, rows)]
      pages.items = items
      pages.total = newest.total
      pages.finished = once || !newest.more
      pages.ready = true
    }
    for (let next = first; next <= last; next++) {
      vek.ajax(
        endpoint,
        once ? asked : { page: next, ...asked },
        answer => {
          if (answer !== null && counts()) found[next - first] = read(answer, next)
        },
        {
          nowait: true,
          present: true,
          ...request,
          ended() {
            if (counts() && --missing === 0) show()
          },
        },
      )
    }
  }

  function start(): void {
    page = 0
    asked = fields()
    ask(1)
  }

  const pages: Pages<T> = shallowReactive({
    items: [],
    total: undefined,
    ready: false,
    loading: false,
    refreshing: false,
    finished: false,
    failed: false,
    load: start,
    renew() {
      // The first answer will be the present state.
      if (pages.ready || pages.failed) ask(1, Math.max(page, 1))
    },
    restart() {
      Object.assign(pages, { items: [], ready: false, finished: false })
      start()
    },
    more: () => (again ? again() : ask(page + 1)),
  })
  vek.window.on('refresh', () => (vek.window.stays && pages.ready) || pages.renew())
  if (!later) start()
  return pages
}

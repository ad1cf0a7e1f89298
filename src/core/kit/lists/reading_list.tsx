import { cloneVNode, defineComponent, type VNode } from 'vue'
import type { Params, WindowCallbacks } from '../../../platform/windows/windows'
import type { Fields } from '../../client/request_client'
import { useVek, type Vek } from '../../client/vek'
import { ArticleRow } from '../display/article_row'
import { Page } from '../page/page'
import { PagedList } from './paged_list'
import { usePages } from './pages'

/** What a row says; `key` tells it from the others. */
export type ArticleLine = Omit<Parameters<typeof ArticleRow>[0], 'onTap'> & { key: string }

/** The screen behind a row, by its full path; a query may follow. */
export interface Opening {
  screen: string
  params: Params
  /** Hears when the screen is shown and left, as the clock of reading does. */
  on?: WindowCallbacks
}

/** Things to read, to hear or to watch, one below the other. */
export interface ReadingList<T> {
  title?: string
  endpoint: string
  fields?: Fields
  /** One answer holds the whole list. */
  once?: true
  /** What has come once is there without a network too, and a missing network is not spoken of. */
  kept?: true
  line: (record: T) => ArticleLine
  /** Without it, or where it answers nothing, a row cannot be tapped. */
  opens?: (record: T, vek: Vek) => Opening | undefined
  /** Puts beside a row what has taps of its own, such as a player or buttons. */
  dress?: (row: VNode, record: T) => VNode
}

export const openReading = (vek: Vek, { screen, params, on }: Opening) => vek.open(`/${screen}`, params, on)

interface Asked {
  /** What the user has typed or chosen, asked for with each first page. */
  more?: () => Fields
  /** Loads nothing until it is told to, as a search does. */
  later?: boolean
}

/** The pages of a list, and what draws one of its records. */
export function useReading<T>(vek: Vek, list: ReadingList<T>, { more, later }: Asked = {}) {
  const { endpoint, fields, once, kept, line, opens, dress } = list
  const pages = usePages<T>(vek, endpoint, () => ({ ...fields, ...more?.() }), {
    once,
    later,
    cache: kept,
    noload: kept,
  })
  function row(record: T): VNode {
    const opening = opens?.(record, vek)
    const drawn = <ArticleRow {...line(record)} onTap={opening && (() => openReading(vek, opening))} />
    // A player belongs to its record, wherever a newer answer puts the row.
    return dress ? cloneVNode(dress(drawn, record), { key: drawn.key ?? undefined }) : drawn
  }
  return { pages, row }
}

/** A screen for each list of a table; a list may go by what its screen was opened with. */
export function readingScreen<Name extends string>(lists: Record<Name, (vek: Vek) => ReadingList<never>>) {
  return defineComponent((props: { list: Name }) => {
    const vek = useVek()
    const list = lists[props.list](vek)
    const { pages, row } = useReading(vek, list)
    return () => (
      <Page title={list.title}>
        <PagedList pages={pages} row={row} />
      </Page>
    )
  })
}

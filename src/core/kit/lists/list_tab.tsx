import type { AjaxOptions, Fields } from '../../client/request_client'
import type { Vek } from '../../client/vek'
import { type Card, RecordCard } from '../display/record_card'
import type { TabPage } from '../page/tab_pages'
import { PagedList } from './paged_list'
import { type Pages, usePages } from './pages'
import { useServerSearch } from './server_search'

/** One of several lists that share a page. */
export interface ListTab<T> {
  title: string
  /** Where its records come from, or a list that several tabs share. */
  endpoint: string | Pages<T>
  fields?: Fields | ((search: string) => Fields)
  /** The placeholder of its search; without it there is none. */
  search?: string
  /** Stands above the records. */
  lead?: () => unknown
  /** Only the first record has a card. */
  first?: true
  /** The list holds more than belongs here. */
  keeps?: (record: T) => boolean
  /** A card on grey ground, which may go by all records that have come, or a row drawn by hand. */
  card?: (record: T, all: T[]) => Card
  row?: (record: T, at: number) => unknown
  empty?: string
  /** How its pages are asked for. */
  request?: AjaxOptions
}

/** The list loads at once, whether it is on display or not. */
export function useListTab<T extends { _id: string }>(vek: Vek, tab: ListTab<T>): TabPage {
  const { title, endpoint, fields, search, lead, first, keeps, card, row, request } = tab
  const seeking = useServerSearch(() => pages.restart())
  const asked = () => ({ ...(typeof fields === 'function' ? fields(seeking.text()) : fields) })
  const pages = typeof endpoint === 'string' ? usePages<T>(vek, endpoint, asked, { ...request, once: first }) : endpoint
  const draw = (record: T, at: number) => {
    if (first && at > 0) return null
    return card ? <RecordCard key={record._id} {...card(record, pages.items)} /> : row?.(record, at)
  }
  return {
    title,
    content: () => (
      <div class={['flex min-h-full flex-col', card && 'bg-ground pb-3']}>
        {search && seeking.bar(search)}
        {lead?.()}
        <PagedList pages={pages} keeps={keeps} row={draw} empty={tab.empty ?? '没有更多数据'} end={first && ''} />
      </div>
    ),
  }
}

import { defineComponent, shallowReactive } from 'vue'
import { runtime } from '../../../platform/runtime'
import { onReturn } from '../../client/on_return'
import type { Fields } from '../../client/request_client'
import { useVek, type Vek } from '../../client/vek'
import type { Act } from '../details/detail_kind'
import { type Card, RecordCard } from '../display/record_card'
import { FloatButtons } from '../page/float_buttons'
import { Page } from '../page/page'
import { PagedList } from './paged_list'
import { usePages } from './pages'
import { SearchBar } from './search_bar'

interface Common {
  title?: string
  endpoint: string
  /** Asked for with each first page; `search` is what was looked for, as it was typed. */
  fields?: (search: string) => Fields
  /** The placeholder of the search; without it there is none. */
  search?: string
  /** A line above the records, and their heading. */
  lead?: string
  heading?: string
  /** Always stands below the records. */
  note?: string
  /** What stands there when there are none. */
  empty?: string
  add?: { label: string; open: Act }
  /** An event after which the list is asked for again. */
  follows?: string
  /** What its rows open moves them to other lists: it is asked for again when that has been left. */
  moves?: true
  /** Asked for anew, it is empty until the first page has come; and whoever waits is told. */
  clears?: true
  /** One answer holds them all. */
  once?: true
  /** Neither waiting nor a missing network is spoken of. */
  quiet?: true
}

/** Records of one kind, as cards on grey ground or as rows drawn by hand. */
export type RecordList<T> = Common &
  ({ card: (record: T, at: number) => Card } | { row: (record: T, at: number) => unknown })

/** A screen for each list of a table; a list may go by what its screen was opened with. */
export function listScreen<Name extends string>(lists: Record<Name, (vek: Vek) => RecordList<never>>) {
  return defineComponent((props: { list: Name }) => {
    const vek = useVek()
    const list = lists[props.list](vek) as RecordList<{ _id?: string }>
    const { title, endpoint, fields, search, lead, heading, note, empty, add, follows, moves, clears, once, quiet } =
      list
    /** Later pages, and a pull, belong to what was looked for and not to what is being typed. */
    const text = shallowReactive({ typed: '', sought: '' })
    const pages = usePages<{ _id?: string }>(vek, endpoint, () => fields?.(text.sought) ?? {}, {
      ...{ nowait: !clears, once, noload: quiet },
    })
    if (clears) pages.refresh = pages.restart
    vek.window.offer({ refresh: pages.renew })
    if (follows) vek.window.on(follows, pages.renew)
    if (moves) onReturn(vek, pages.renew)

    function seek(): void {
      text.sought = text.typed
      pages.refresh()
    }
    function type(typed: string): void {
      text.typed = typed
      if (!typed && text.sought) seek()
    }
    /** The keyboard of an iPhone is also put away by a key that only says that typing is done. */
    function left(): void {
      if (runtime.system === 'ios' && text.typed !== text.sought) seek()
    }
    const isCards = 'card' in list
    const row = (record: { _id?: string }, at: number) =>
      isCards ? <RecordCard key={record._id} {...list.card(record, at)} /> : list.row(record, at)

    return () => (
      <Page title={title} fixed ground={isCards}>
        {search && (
          <div class="flex-none" onFocusout={left}>
            <SearchBar modelValue={text.typed} onUpdate:modelValue={type} placeholder={search} onSearch={seek} />
          </div>
        )}
        <div class={['min-h-0 flex-1 overflow-y-auto', add ? 'pb-20' : isCards && 'pb-3']}>
          {lead && <p class="px-4 pt-3 text-muted">{lead}</p>}
          {heading && <h2 class="px-4 pt-4 pb-1 text-base font-medium">{heading}</h2>}
          <PagedList pages={pages} row={row} empty={empty} />
        </div>
        {note && <p class="flex-none px-4 py-3 text-center text-muted">{note}</p>}
        {add && <FloatButtons buttons={[{ label: add.label, onTap: () => add.open(vek, pages.renew) }]} />}
      </Page>
    )
  })
}

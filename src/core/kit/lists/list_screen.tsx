import { defineComponent, shallowRef } from 'vue'
import type { Fields } from '../../client/request_client'
import { useVek, type Vek } from '../../client/vek'
import type { Act } from '../details/detail_kind'
import { type Card, RecordCard } from '../display/record_card'
import { FloatButtons } from '../page/float_buttons'
import { Page } from '../page/page'
import { TitleButton } from '../page/title_button'
import { Chips } from './chips'
import { PagedList } from './paged_list'
import { usePages } from './pages'
import { PanelBar, PanelChoices } from './panel_bar'
import { useServerSearch } from './server_search'

/** A list narrowed to records of one state: the field that asks for them, and what it can hold. */
export interface ListStates {
  field: string
  choices: readonly (readonly [code: number | '', text: string])[]
  /** Without it nothing is chosen, and all are asked for. */
  start?: number
  /** They fold out of a title, which says this at first, in place of standing side by side. */
  folded?: string
}

interface Common<T> {
  /** May be what the records belong to. */
  title?: string | ((records: T[]) => string | undefined)
  endpoint: string
  /** Asked for with each first page; `search` is what was looked for, as it was typed. */
  fields?: (search: string) => Fields
  /** The placeholder of the search; without it there is none. */
  search?: string
  /** Stands beside the search in place of its magnifier. */
  searchButton?: string
  states?: ListStates
  /** A line above the records, and their heading. */
  lead?: string
  heading?: string
  /** Always stands below the records. */
  note?: string
  /** What stands there when there are none. */
  empty?: string
  add?: { label: string; open: Act }
  /** Stands in the title bar. */
  bar?: { label: string; open: Act }
  /** Asked for anew, it is empty until the first page has come; and whoever waits is told. */
  clears?: true
  /** One answer holds them all. */
  once?: true
  /** Neither waiting nor a missing network is spoken of. */
  quiet?: true
}

/** Records of one kind, as cards on grey ground or as rows drawn by hand. */
export type RecordList<T> = Common<T> &
  ({ card: (record: T, at: number) => Card } | { row: (record: T, at: number) => unknown })

/** A screen for each list of a table; a list may go by what its screen was opened with. */
export function listScreen<Name extends string>(lists: Record<Name, (vek: Vek) => RecordList<never>>) {
  return defineComponent((props: { list: Name }) => {
    const vek = useVek()
    const list = lists[props.list](vek) as RecordList<{ _id?: string }>
    const { title, endpoint, fields, lead, heading, note, empty, add, bar, clears, once, quiet, states } = list
    const search = useServerSearch(() => pages.restart())
    const state = shallowRef<number | '' | undefined>(states?.start)
    const asked = () => ({
      ...fields?.(search.text()),
      ...(states && { [states.field]: state.value ?? '' }),
    })
    const pages = usePages<{ _id?: string }>(vek, endpoint, asked, { nowait: !clears, once, noload: quiet })
    if (clears) pages.load = pages.restart

    function choose(code: number | ''): void {
      state.value = code
      pages.restart()
    }
    let named: string | undefined
    /** What records belong to is still known when a choice finds none. */
    function titled(): string | undefined {
      named = (typeof title === 'function' ? title(pages.items as never[]) : title) ?? named
      return named
    }
    const isCards = 'card' in list
    const row = (record: { _id?: string }, at: number) =>
      isCards ? <RecordCard key={record._id} {...list.card(record, at)} /> : list.row(record, at)

    const records = () => (
      <div class={['min-h-0 flex-1 overflow-y-auto', add ? 'pb-20' : isCards && 'pb-3']}>
        {lead && <p class="px-4 pt-3 text-muted">{lead}</p>}
        {heading && <h2 class="px-4 pt-4 pb-1 text-base font-medium">{heading}</h2>}
        <PagedList pages={pages} row={row} empty={empty} />
      </div>
    )
    const folded = ({ choices, folded = '' }: ListStates) => (
      <PanelBar
        panels={[
          {
            title: choices.find(([code]) => code === state.value)?.[1] ?? folded,
            marked: typeof state.value === 'number',
            content: close => (
              <PanelChoices
                choices={choices}
                chosen={state.value}
                onChoose={code => {
                  close()
                  choose(code)
                }}
              />
            ),
          },
        ]}
      >
        {records()}
      </PanelBar>
    )
    const actions = () => bar && <TitleButton text={bar.label} onTap={() => bar.open(vek)} />

    return () => (
      <Page title={titled()} fixed ground={isCards} v-slots={{ actions }}>
        {list.search && search.bar(list.search, list.searchButton)}
        {states && !states.folded && (
          <Chips class="bg-white" choices={[...states.choices]} chosen={state.value} onChoose={choose} />
        )}
        {states?.folded ? folded(states) : records()}
        {note && <p class="flex-none px-4 py-3 text-center text-muted">{note}</p>}
        {add && <FloatButtons buttons={[{ label: add.label, onTap: () => add.open(vek) }]} />}
      </Page>
    )
  })
}

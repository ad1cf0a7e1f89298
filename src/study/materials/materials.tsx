import { Loading, TreeSelect } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { notedCopy } from '../../core/client/download_store'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { type ReadingList, useReading } from '../../core/kit/lists/reading_list'
import { Page } from '../../core/kit/page/page'
import { fileOf, listed, listRegistry, type MaterialDocument } from './material_document'

export interface MaterialClass {
  _id: string
  name: string
  /** "0" for those on top. */
  parentId: string
}

const orders = [
  { text: '按发布时间排序', sortField: 'updateTime' },
  { text: '按人气排序', sortField: 'clicks' },
]

interface KeepProps {
  document: MaterialDocument
  /** The server has counted one more download. */
  onCounted: () => void
}

/** Downloads a document of the list, and says so from then on. */
const Keep = defineComponent((props: KeepProps) => {
  const vek = useVek()
  const state = shallowReactive({ busy: false })
  async function keep(): Promise<void> {
    const { document, onCounted } = props
    state.busy = true
    const kept = await vek.downloadOnce(fileOf(document), listRegistry(document))
    state.busy = false
    if (!kept) return
    const counted = (answer: { success?: boolean } | null) => answer?.success && onCounted()
    vek.ajax('docData/addClicks', { docId: document._id }, counted, { nowait: true })
  }
  return () => {
    if (notedCopy(listed, props.document._id)) return <span class="flex-none text-sm text-muted">已下载</span>
    if (state.busy) return <Loading class="grid size-11 flex-none place-items-center" size="20px" aria-label="下载中" />
    return (
      <button
        type="button"
        class="grid size-11 flex-none place-items-center text-theme"
        aria-label="下载"
        onClick={keep}
      >
        <Icon name="download" />
      </button>
    )
  }
})

/** The documents that the organisation studies. */
export default defineComponent(() => {
  const vek = useVek()
  const classes = usePages<MaterialClass>(vek, 'dataClass/findTentClass', undefined, { once: true })
  const state = shallowReactive({
    panel: '' as '' | 'order' | 'class',
    order: orders[0],
    top: 0,
    class: '',
  })

  const list: ReadingList<MaterialDocument> = {
    endpoint: 'docData/query',
    line: ({ _id, name, clicks, createTimeFormat }) => ({
      key: _id,
      picture: null,
      title: name,
      aside: `${clicks ?? 0}次下载`,
      time: createTimeFormat,
    }),
    // Each edition has a detail beside its list.
    opens: document => ({
      screen: `${vek.window.path}Detail`,
      params: { datumId: document, downloadType: notedCopy(listed, document._id) ? '1' : '0' },
    }),
    dress: (row, document) => (
      <div class="flex items-center border-b border-line pr-3 *:first:border-0">
        {row}
        <Keep document={document} onCounted={pages.refresh} />
      </div>
    ),
  }
  const { pages, row } = useReading(vek, list, {
    more: () => ({
      'regex:name': '',
      'in:classIds|array': state.class,
      sortField: state.order.sortField,
      sortOrder: 'desc',
      size: 20,
    }),
  })

  const toggle = (panel: 'order' | 'class') => () => {
    state.panel = state.panel === panel ? '' : panel
    if (state.panel === 'class' && classes.failed) classes.refresh()
  }
  function choose(chosen: Partial<typeof state>): void {
    Object.assign(state, chosen, { panel: '' })
    pages.restart()
  }

  const caption = (panel: 'order' | 'class', text: string) => (
    <button
      type="button"
      class={['flex h-11 flex-1 items-center justify-center gap-1', state.panel === panel && 'text-theme']}
      aria-expanded={state.panel === panel}
      onClick={toggle(panel)}
    >
      {text}
      <Icon name="next" class={['size-4!', state.panel === panel ? '-rotate-90' : 'rotate-90']} />
    </button>
  )
  const orderPanel = () =>
    orders.map(order => (
      <button
        key={order.sortField}
        type="button"
        class={['block h-12 w-full px-4 text-left', order === state.order && 'text-theme']}
        aria-pressed={order === state.order}
        onClick={() => choose({ order })}
      >
        {order.text}
      </button>
    ))
  function classPanel() {
    const below = classes.items.filter(({ parentId }) => !same(parentId, 0))
    const tops = [undefined, ...classes.items.filter(({ parentId }) => same(parentId, 0))]
    const items = tops.map(top => ({
      text: top?.name ?? '全部',
      children: below
        .filter(({ parentId }) => !top || same(parentId, top._id))
        .map(({ _id, name }) => ({ id: _id, text: name })),
    }))
    return (
      <TreeSelect
        v-model:mainActiveIndex={state.top}
        items={items}
        activeId={state.class}
        onClickItem={({ id }: { id: string }) => choose({ class: id })}
      />
    )
  }

  return () => (
    <Page title="资料" fixed>
      <div class="flex flex-none border-b border-line">
        {caption('order', '按发布时间排序')}
        {caption('class', '全部')}
      </div>
      <div class="relative flex min-h-0 flex-1 flex-col">
        <PagedList class="flex-1" pages={pages} row={row} />
        {state.panel && (
          <div class="absolute inset-0 z-10">
            <button
              type="button"
              class="absolute inset-0 size-full bg-black/40"
              aria-label="收起"
              onClick={() => {
                state.panel = ''
              }}
            />
            <div class="relative bg-white">{state.panel === 'order' ? orderPanel() : classPanel()}</div>
          </div>
        )}
      </div>
    </Page>
  )
})

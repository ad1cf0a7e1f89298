/*
 * Lists the documents of the materials library, sorted and filtered by the panels above, with a
 * download button beside each line. `chosen` is the state that the panels and the list share:
 * `choose` changes it and restarts the pages, whose request reads it through `more`. A finished
 * download is noted on the phone under `listed`, reported to the server, and followed by a renewal
 * of the pages so that the new count can show.
 */
import { Loading } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { notedCopy } from '../../core/client/download_store'
import { useVek } from '../../core/client/vek'
import { IconButton } from '../../core/kit/display/icon_button'
import { type ListClass, ListPanels } from '../../core/kit/lists/list_panels'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { type ArticleLine, type ReadingList, useReading } from '../../core/kit/lists/reading_list'
import { Page } from '../../core/kit/page/page'
import { fileOf, listed, listRegistry, type MaterialDocument } from './material_document'

/**
 * `sortField` goes to the server as it stands, and the first entry is the order the screen starts
 * with.
 */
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
  // The server is told only of a download that succeeded, and the list is renewed only once the
  // server confirms the count. A null answer is passed over, so the file stays downloaded while
  // the shown number waits.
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
    // The note is looked up at each drawing and comes before `busy`, so a document downloaded
    // earlier shows as such from the start.
    if (notedCopy(listed, props.document._id)) return <span class="flex-none text-sm text-muted">已下载</span>
    if (state.busy) return <Loading class="grid size-11 flex-none place-items-center" size="20px" aria-label="下载中" />
    return <IconButton class="text-theme" icon="download" label="下载" onTap={keep} />
  }
})

/** The documents that the organisation studies. */
export default defineComponent(() => {
  const vek = useVek()
  const classes = usePages<ListClass>(vek, 'dataClass/findTentClass', undefined, { once: true })
  // An empty class stands for all classes, as in the panel's title 全部.
  const chosen = shallowReactive({ order: orders[0], class: '' })

  const list: ReadingList<MaterialDocument> = {
    endpoint: 'docData/query',
    line: ({ _id, name, clicks, createTimeFormat }): ArticleLine => ({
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
    // `pages` is declared further down; that works because this function runs only when rows are
    // drawn, after `useReading` has returned.
    dress: (row, document) => (
      <div class="flex items-center border-b border-line pr-3 *:first:border-0">
        {row}
        <Keep document={document} onCounted={pages.renew} />
      </div>
    ),
  }
  const { pages, row } = useReading(vek, list, {
    more: () => ({
      'regex:name': '',
      'in:classIds|array': chosen.class,
      sortField: chosen.order.sortField,
      sortOrder: 'desc',
      size: 20,
    }),
  })

  // The choice must be in place before the restart, since the new request reads it: ordering by 人气
  // sends `clicks` with `desc` and leaves the class as it was.
  function choose(choice: Partial<typeof chosen>): void {
    Object.assign(chosen, choice)
    pages.restart()
  }

  return () => (
    <Page title="资料" fixed>
      <ListPanels
        titles={{ order: '按发布时间排序', class: '全部' }}
        orders={orders}
        order={chosen.order}
        classes={classes.items}
        chosen={chosen.class}
        onSeek={() => classes.failed && classes.load()}
        onOrder={order => choose({ order })}
        onClass={id => choose({ class: id })}
      >
        <PagedList pages={pages} row={row} />
      </ListPanels>
    </Page>
  )
})

import { Empty, List, PullRefresh } from 'vant'
import { type ComponentPublicInstance, computed, defineComponent, nextTick, shallowRef, watch } from 'vue'
import { Retry } from '../page/retry'
import { scrollArea } from '../page/scroll_area'
import { InnerList, useLong } from './inner_list'
import type { Pages } from './pages'
import { useWholeRows } from './whole_rows'

interface Props<T> {
  pages: Pages<T>
  /** Without it all records belong here. */
  keeps?: (item: T) => boolean
  row: (item: T, at: number) => unknown
  /** What stands there when the list holds nothing. */
  empty?: string
  /** What stands below the last row of a long list. */
  end?: string
  /** Pulling down does nothing: the page around it has a pull of its own. */
  still?: boolean
}

/** A feed would hold articles; these rows may be buttons. */
const noFeed = { role: undefined }

/** Draws the rows of `usePages`: pulling down loads them anew, reaching the end loads the next page. */
export const PagedList = defineComponent(<T,>(props: Props<T>) => {
  const draw = useWholeRows()
  const items = computed(() => (props.keeps ? props.pages.items.filter(props.keeps) : props.pages.items))
  const long = useLong(() => items.value.length)
  const list = shallowRef<ComponentPublicInstance>()
  // A list that begins anew does so at its top: measured while it is empty, or a quick answer would leave the reader
  // far down in the new rows, and again with them, or what stands below would take the reader along.
  watch(
    () => props.pages.ready,
    ready => {
      const root: HTMLElement | undefined = list.value?.$el
      if (!root) return
      root.style.overflowAnchor = 'none'
      root.getBoundingClientRect()
      if (ready) root.style.overflowAnchor = ''
    },
    { flush: 'post' },
  )
  // Phones differ in whether rows that come in above push away what somebody reads: here they never do.
  watch(
    () => props.pages.items,
    async (_, rowsBefore) => {
      if (!rowsBefore.length) return
      let area: HTMLElement | null = list.value?.$el
      const rows = [...(area?.querySelector('.van-list')?.children ?? [])]
      while (area && !area.scrollTop) {
        // What happens on a page that is out of sight moves nothing around it.
        if (area.inert) return
        area = area.parentElement
      }
      if (!area) return
      const place = (row: Element) => row.getBoundingClientRect().top
      const top = place(area)
      const row = rows.filter(row => place(row) <= top).at(-1)
      if (!row) return
      const before = place(row)
      await nextTick()
      const moved = row.isConnected && place(row) - before
      // An iPhone that scrolls on by itself would stop.
      if (moved) area.scrollTop += moved
    },
  )

  const content = ({ pages, row, empty = '暂无内容', end = '没有更多了' }: Props<T>) => {
    if (pages.failed && !items.value.length) return <Retry onTap={pages.more} />
    if (pages.ready && pages.finished && !items.value.length) return <Empty description={empty} />
    return (
      <List
        {...noFeed}
        loading={pages.loading}
        finished={pages.finished}
        error={pages.failed}
        // Rows that were there before the list was drawn may leave room for more.
        immediateCheck={pages.items.length > 0}
        errorText="没有加载成功，点这里重试"
        finishedText={items.value.length > 5 ? end : ''}
        onLoad={pages.more}
        // A tap on the error text clears it; the list then asks for the page again.
        onUpdate:error={pages.more}
      >
        {long.value ? (
          <InnerList items={items.value} row={(item, at) => draw(row, item, at)} />
        ) : (
          items.value.map((item, at) => draw(row, item, at))
        )}
      </List>
    )
  }
  return () => (
    <PullRefresh
      ref={list}
      {...scrollArea}
      v-model={props.pages.refreshing}
      class="paged-list"
      disabled={props.still}
      onRefresh={props.pages.refresh}
    >
      {content(props)}
    </PullRefresh>
  )
})

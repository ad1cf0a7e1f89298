import { Empty, List, type ListInstance, PullRefresh } from 'vant'
import { computed, defineComponent, onBeforeUnmount, onMounted, shallowRef } from 'vue'
import { Retry } from '../page/retry'
import { scrollArea } from '../page/scroll_area'
import { InnerList, useLong } from './inner_list'
import type { Pages } from './pages'
import { useReadingPlace } from './reading_place'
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
  const list = useReadingPlace(props)
  const rows = shallowRef<ListInstance>()
  // With more room, such as on a phone that is turned, the next page may be in sight already.
  const sized = new ResizeObserver(() => props.pages.items.length && rows.value?.check())
  onMounted(() => sized.observe(list.value!.$el))
  onBeforeUnmount(() => sized.disconnect())

  const content = ({ pages, row, empty = '暂无内容', end = '没有更多了' }: Props<T>) => {
    if (pages.failed && !items.value.length) return <Retry onTap={pages.more} />
    if (pages.ready && pages.finished && !items.value.length) return <Empty description={empty} />
    return (
      <List
        ref={rows}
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
      onRefresh={props.pages.load}
    >
      {content(props)}
    </PullRefresh>
  )
})

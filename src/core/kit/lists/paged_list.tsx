import { Empty, List, PullRefresh } from 'vant'
import type { Pages } from './pages'

interface Props<T> {
  pages: Pages<T>
  row: (item: T, at: number) => unknown
  /** What stands there when the list holds nothing. */
  empty?: string
  /** Pulling down does nothing: the page around it has a pull of its own. */
  still?: boolean
}

/** Draws the rows of `usePages`: pulling down loads them anew, reaching the end loads the next page. */
export function PagedList<T>({ pages, row, empty = '暂无内容', still }: Props<T>) {
  const bare = pages.ready && pages.finished && !pages.items.length
  return (
    <PullRefresh v-model={pages.refreshing} class="min-h-full" disabled={still} onRefresh={pages.refresh}>
      {bare ? (
        <Empty description={empty} />
      ) : (
        <List
          loading={pages.loading}
          finished={pages.finished}
          error={pages.failed}
          immediateCheck={false}
          errorText="没有加载成功，点这里重试"
          finishedText={pages.items.length > 5 ? '没有更多了' : ''}
          onLoad={pages.more}
          // A tap on the error text clears it; the list then asks for the page again.
          onUpdate:error={pages.more}
        >
          {pages.items.map(row)}
        </List>
      )}
    </PullRefresh>
  )
}

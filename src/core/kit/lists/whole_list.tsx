import { Empty, PullRefresh } from 'vant'
import { defineComponent, type SetupContext, shallowRef } from 'vue'
import { Retry } from '../page/retry'
import { LongList } from './long_list'
import type { Pages } from './pages'

interface Props<T> {
  pages: Pages<T>
  row: (item: T, at: number) => unknown
  /** What stands there when the list holds nothing. */
  empty?: string
}

/** Draws a list that comes in one answer, thousands of rows too; pulling it down loads it anew. */
export const WholeList = defineComponent(<T,>(props: Props<T>, _: SetupContext) => {
  const scrolled = shallowRef(false)
  const onScroll = ({ target }: Event) => {
    scrolled.value = (target as HTMLElement).scrollTop > 0
  }
  const content = () => {
    const { items, failed, ready } = props.pages
    if (items.length) return <LongList items={items} row={props.row} />
    if (failed) return <Retry onTap={props.pages.load} />
    return ready && <Empty description={props.empty ?? '暂无内容'} />
  }
  return () => (
    <PullRefresh v-model={props.pages.refreshing} class="h-full" disabled={scrolled.value} onRefresh={props.pages.load}>
      <div class="h-full" {...{ onScrollCapture: onScroll }}>
        {content()}
      </div>
    </PullRefresh>
  )
})

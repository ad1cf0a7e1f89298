import { VList, type VListHandle } from 'virtua/vue'
import { type ComponentPublicInstance, defineComponent, type SetupContext, shallowRef } from 'vue'
import { settleKeys } from '../page/scroll_area'
import { useWholeRows } from './whole_rows'

interface Props<T> {
  items: T[]
  row: (item: T, at: number) => unknown
  /** Rows that stay at the top while the rows below them pass. */
  isHead?: (item: T) => boolean
}

export interface LongListHandle {
  /** Scrolls as far as it takes to bring a row into view, or to bring it to the top. */
  reveal: (at: number, align?: 'nearest' | 'start') => void
}

/** A scrolling list of any length, of which only the rows in view are drawn. Rows of one height suit it best. */
export const LongList = defineComponent(<T,>(props: Props<T>, { expose }: SetupContext) => {
  const list = shallowRef<VListHandle & ComponentPublicInstance>()
  expose({ reveal: (at, align = 'nearest') => list.value?.scrollToIndex(at, { align }) } satisfies LongListHandle)
  const first = shallowRef(0)
  const draw = useWholeRows()
  const onScroll = (offset: number) => {
    // The browser rounds where it scrolls to, and may stop a hair before the row that is meant.
    first.value = list.value?.findItemIndex(offset + 1) ?? 0
  }
  const headAbove = (at: number) => {
    while (at >= 0 && !(props.items[at] && props.isHead?.(props.items[at]))) at--
    return at
  }
  return () => {
    const head = props.isHead ? headAbove(first.value) : -1
    return (
      <VList
        ref={list}
        data={props.items}
        keepMounted={head < 0 ? undefined : [head]}
        itemProps={({ index }) => (index === head ? { style: { position: 'sticky', top: 0, zIndex: 1 } } : undefined)}
        onScroll={onScroll}
        // The rows have been drawn.
        onResize={() => settleKeys({ el: list.value!.$el })}
      >
        {{ default: ({ item, index }: { item: T; index: number }) => draw(props.row, item, index) }}
      </VList>
    )
  }
})

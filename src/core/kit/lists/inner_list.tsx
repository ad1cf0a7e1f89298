import { Virtualizer } from 'virtua/vue'
import { defineComponent, onMounted, type Ref, type SetupContext, shallowRef, watch } from 'vue'

interface Props<T> {
  items: T[]
  row: (item: T, at: number) => unknown
}

/** So many rows are drawn at once. */
const few = 100

/** They stand before the place for the rows has been measured. */
const firstRows = [...Array(10).keys()]

function scrollerOf(element: HTMLElement): HTMLElement {
  const parent = element.parentElement
  if (!parent || /auto|scroll/.test(getComputedStyle(element).overflowY)) return element
  return scrollerOf(parent)
}

/**
 * Whether so many rows have come at once that only those in view are drawn. A list that grows page by page goes on as it
 * began, or its reader would lose the place.
 */
export function useLong(count: () => number): Ref<boolean> {
  const long = shallowRef(count() > few)
  watch(count, (now, before) => {
    if (now - before > few) long.value = true
  })
  return long
}

/** Rows inside a page that scrolls as a whole. Of a long list only those in view are drawn. */
export const InnerList = defineComponent(<T,>(props: Props<T>, _: SetupContext) => {
  const long = useLong(() => props.items.length)
  const list = shallowRef<HTMLElement>()
  /** What scrolls, and how far down in it the list begins. */
  const place = shallowRef<{ scrollRef: HTMLElement; startMargin: number }>()
  /** Looked up again at each scroll, since what stands above may come late. */
  function measure(): void {
    const scrollRef = place.value?.scrollRef ?? scrollerOf(list.value!)
    const top = list.value!.getBoundingClientRect().top - scrollRef.getBoundingClientRect().top
    const startMargin = Math.round(top + scrollRef.scrollTop)
    if (startMargin !== place.value?.startMargin) place.value = { scrollRef, startMargin }
  }
  onMounted(measure)
  return () => (
    <div ref={list}>
      {!long.value
        ? props.items.map(props.row)
        : place.value && (
            <Virtualizer
              data={props.items}
              keepMounted={firstRows}
              {...place.value}
              itemProps={() => ({ class: 'inner-row' })}
              onScroll={measure}
            >
              {{ default: ({ item, index }: { item: T; index: number }) => props.row(item, index) }}
            </Virtualizer>
          )}
    </div>
  )
})

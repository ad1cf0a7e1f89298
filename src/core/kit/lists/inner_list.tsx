import { Virtualizer } from 'virtua/vue'
import { defineComponent, onMounted, type SetupContext, shallowRef } from 'vue'

interface Props<T> {
  items: T[]
  row: (item: T, at: number) => unknown
}

/** So many rows are drawn at once. */
const few = 100

function scrollerOf(element: HTMLElement): HTMLElement {
  const parent = element.parentElement
  if (!parent || /auto|scroll/.test(getComputedStyle(element).overflowY)) return element
  return scrollerOf(parent)
}

/** Rows inside a page that scrolls as a whole. Of a long list only those in view are drawn. */
export const InnerList = defineComponent(<T,>(props: Props<T>, _: SetupContext) => {
  const list = shallowRef<HTMLElement>()
  /** What scrolls, and how far down in it the list begins. */
  const place = shallowRef<{ scrollRef: HTMLElement; startMargin: number }>()
  onMounted(() => {
    const scrollRef = scrollerOf(list.value!)
    const startMargin = list.value!.getBoundingClientRect().top - scrollRef.getBoundingClientRect().top
    place.value = { scrollRef, startMargin: startMargin + scrollRef.scrollTop }
  })
  return () => (
    <div ref={list}>
      {props.items.length <= few
        ? props.items.map(props.row)
        : place.value && (
            <Virtualizer data={props.items} {...place.value}>
              {{ default: ({ item, index }: { item: T; index: number }) => props.row(item, index) }}
            </Virtualizer>
          )}
    </div>
  )
})

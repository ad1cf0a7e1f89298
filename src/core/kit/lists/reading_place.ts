import { type ComponentPublicInstance, nextTick, type Ref, shallowRef, watch } from 'vue'
import type { Pages } from './pages'

/** Keeps a reader at the same row whatever comes in above; what comes back stands on the list. */
export function useReadingPlace<T>(props: { pages: Pages<T> }): Ref<ComponentPublicInstance | undefined> {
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
  return list
}

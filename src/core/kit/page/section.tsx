import { Empty } from 'vant'
import type { FunctionalComponent } from 'vue'

interface Props {
  title: string
  /** Stands in brackets beside the title. */
  note?: string
}

/** A part of a long page under a heading of its own, with a band of ground above it. */
export const Section: FunctionalComponent<Props> = ({ title, note }, { slots }) => (
  <section class="border-t-8 border-ground px-4 py-4">
    <h2 class="mb-3 text-base font-medium">
      {title}
      {note && <span class="ml-1 text-sm font-normal text-muted">({note})</span>}
    </h2>
    {slots.default?.()}
  </section>
)

/** Stands where a section holds nothing. */
export function Nothing({ text = '暂无' }: { text?: string }) {
  return <Empty class="py-2!" imageSize="4.5rem" description={text} />
}

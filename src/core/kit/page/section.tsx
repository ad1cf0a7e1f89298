import type { FunctionalComponent } from 'vue'
import { Icon } from '../display/icon'

interface Props {
  title: string
  /** Stands in brackets beside the title. */
  note?: string
  /** Follows the title and its note. */
  mark?: string
  /** All of it can be tapped. */
  onOpen?: () => void
}

/** A part of a long page under a heading of its own, with a band of ground above it; room beside the heading. */
export const Section: FunctionalComponent<Props> = ({ title, note, mark, onOpen }, { slots }) => {
  const heading = (
    <>
      {title}
      {note && <span class="ml-1 text-sm font-normal text-muted">({note})</span>}
      {mark && <span class="ml-1 text-sm font-normal text-muted">{mark}</span>}
    </>
  )
  if (!onOpen)
    return (
      <section class="border-t-8 border-ground px-4 py-4">
        <header class="mb-3 flex items-center justify-between">
          <h2 class="text-base font-medium">{heading}</h2>
          {slots.aside?.()}
        </header>
        {slots.default?.()}
      </section>
    )
  return (
    <button type="button" class="block w-full border-t-8 border-ground px-4 py-4 text-left" onClick={onOpen}>
      <span class="mb-3 flex items-center justify-between font-medium">
        {heading}
        <Icon name="next" class="text-faint" />
      </span>
      {slots.default?.()}
    </button>
  )
}

/** Stands where a section holds nothing. */
export function Nothing({ text = '暂无' }: { text?: string }) {
  return <p class="py-1 text-muted">{text}</p>
}

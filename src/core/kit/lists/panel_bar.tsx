import { defineComponent, type SetupContext, shallowRef } from 'vue'
import { same } from '../../client/records'
import { Icon } from '../display/icon'

export interface Panel {
  title: string
  /** What it offers is in force. */
  marked?: boolean
  /** Opens below the title; a title without it acts by itself. */
  content?: (close: () => void) => unknown
  onTap?: () => void
}

/** A list under a row of titles, of which some open a panel over it. */
export const PanelBar = defineComponent((props: { panels: Panel[] }, { slots }: SetupContext) => {
  const open = shallowRef<number>()
  const close = () => {
    open.value = undefined
  }
  const title = ({ title, marked, content, onTap }: Panel, at: number) => {
    const shown = open.value === at
    return (
      <button
        key={at}
        type="button"
        class={['flex h-11 flex-auto items-center justify-center gap-1', (shown || marked) && 'text-theme']}
        aria-expanded={content && shown}
        aria-pressed={content ? undefined : marked}
        onClick={() => {
          open.value = shown || !content ? undefined : at
          if (!shown) onTap?.()
        }}
      >
        {title}
        {content && <Icon name="next" class={shown ? '-rotate-90' : 'rotate-90'} />}
      </button>
    )
  }
  return () => (
    <>
      <div class="flex flex-none border-b border-line">{props.panels.map(title)}</div>
      <div class="relative min-h-0 flex-1">
        {/* Neither the Tab key nor a screen reader strays into what lies beneath. */}
        <div class="flex size-full flex-col overflow-y-auto" {...{ inert: open.value !== undefined }}>
          {slots.default?.()}
        </div>
        {open.value !== undefined && (
          <div class="absolute inset-0 z-10">
            {/* Going back leaves it first, like any other popup. */}
            <button
              type="button"
              class="van-overlay absolute! z-auto! bg-black/40!"
              aria-label="收起"
              onClick={close}
            />
            <div class="relative bg-white">{props.panels[open.value].content?.(close)}</div>
          </div>
        )}
      </div>
    </>
  )
})

interface Choices<V> {
  choices: readonly (readonly [value: V, text: string])[]
  chosen?: V
  onChoose: (value: V) => void
}

/** What a panel offers, one below the other. */
export function PanelChoices<V extends string | number>({ choices, chosen, onChoose }: Choices<V>) {
  return (
    <div>
      {choices.map(([value, text]) => (
        <button
          key={value}
          type="button"
          class={['block h-12 w-full px-4 text-left', same(value, chosen) && 'text-theme']}
          aria-pressed={same(value, chosen)}
          onClick={() => onChoose(value)}
        >
          {text}
        </button>
      ))}
    </div>
  )
}

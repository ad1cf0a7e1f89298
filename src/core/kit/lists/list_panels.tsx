import { TreeSelect } from 'vant'
import { defineComponent, type SetupContext, shallowReactive } from 'vue'
import { same } from '../../client/records'
import { Icon } from '../display/icon'

export interface ListClass {
  _id: string
  name: string
  /** "0" for those on top; a list is narrowed to one of the others. */
  parentId: string
}

type Panel = 'order' | 'class'

interface Props<O extends { text: string }> {
  /** Stand above the list, whatever is chosen. */
  titles: Record<Panel, string>
  orders: readonly O[]
  order: O
  classes: ListClass[]
  /** Id of a class; empty for all of them. */
  chosen: string
  /** The user wants to see the classes. */
  onSeek?: () => void
  onOrder: (order: O) => void
  onClass: (id: string) => void
}

/** A list under two titles: one opens the orders that it can have, the other the classes that it can be narrowed to. */
export const ListPanels = defineComponent(<O extends { text: string }>(props: Props<O>, { slots }: SetupContext) => {
  const state = shallowReactive({ open: undefined as Panel | undefined, top: 0 })
  const close = () => {
    state.open = undefined
  }

  const title = (panel: Panel) => (
    <button
      type="button"
      class={['flex h-11 flex-1 items-center justify-center gap-1', state.open === panel && 'text-theme']}
      aria-expanded={state.open === panel}
      onClick={() => {
        state.open = state.open === panel ? undefined : panel
        if (state.open === 'class') props.onSeek?.()
      }}
    >
      {props.titles[panel]}
      <Icon name="next" class={['size-4!', state.open === panel ? '-rotate-90' : 'rotate-90']} />
    </button>
  )
  const isTop = ({ parentId }: ListClass) => same(parentId, 0)
  const below = (top?: ListClass) =>
    props.classes
      .filter(each => !isTop(each) && (!top || same(each.parentId, top._id)))
      .map(({ _id: id, name: text }) => ({ id, text }))
  const panels: Record<Panel, () => unknown> = {
    order: () =>
      props.orders.map(order => (
        <button
          key={order.text}
          type="button"
          class={['block h-12 w-full px-4 text-left', order === props.order && 'text-theme']}
          aria-pressed={order === props.order}
          onClick={() => {
            close()
            props.onOrder(order)
          }}
        >
          {order.text}
        </button>
      )),
    class: () => (
      <TreeSelect
        v-model:mainActiveIndex={state.top}
        items={[undefined, ...props.classes.filter(isTop)].map(top => ({
          text: top?.name ?? '全部',
          children: below(top),
        }))}
        activeId={props.chosen}
        onClickItem={({ id }: { id: string }) => {
          close()
          props.onClass(id)
        }}
      />
    ),
  }

  return () => (
    <>
      <div class="flex flex-none border-b border-line">
        {title('order')}
        {title('class')}
      </div>
      <div class="relative min-h-0 flex-1">
        <div class="flex size-full flex-col overflow-y-auto">{slots.default?.()}</div>
        {state.open && (
          <div class="absolute inset-0 z-10">
            <button type="button" class="absolute inset-0 size-full bg-black/40" aria-label="收起" onClick={close} />
            <div class="relative bg-white">{panels[state.open]()}</div>
          </div>
        )}
      </div>
    </>
  )
})

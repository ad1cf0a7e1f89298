import { TreeSelect } from 'vant'
import { defineComponent, type SetupContext, shallowRef } from 'vue'
import { same } from '../../client/records'
import { PanelBar, PanelChoices } from './panel_bar'

export interface ListClass {
  _id: string
  name: string
  /** "0" for those on top; a list is narrowed to one of the others. */
  parentId: string
}

interface Props<O extends { text: string }> {
  /** Stand above the list, whatever is chosen. */
  titles: { order: string; class: string }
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
  const top = shallowRef(0)
  const isTop = ({ parentId }: ListClass) => same(parentId, 0)
  const below = (top?: ListClass) =>
    props.classes
      .filter(each => !isTop(each) && (!top || same(each.parentId, top._id)))
      .map(({ _id: id, name: text }) => ({ id, text }))

  const orders = (close: () => void) => (
    <PanelChoices
      choices={props.orders.map(({ text }, at) => [at, text] as const)}
      chosen={props.orders.indexOf(props.order)}
      onChoose={at => {
        close()
        props.onOrder(props.orders[at])
      }}
    />
  )
  const classes = (close: () => void) => (
    <TreeSelect
      v-model:mainActiveIndex={top.value}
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
  )
  return () => (
    <PanelBar
      panels={[
        { title: props.titles.order, content: orders },
        { title: props.titles.class, content: classes, onTap: props.onSeek },
      ]}
    >
      {slots.default?.()}
    </PanelBar>
  )
})

import { defineComponent, shallowRef } from 'vue'
import { IconButton } from '../display/icon_button'
import { FootSheet } from '../page/foot_sheet'
import { Chips } from './chips'

/** Opens what a list can be narrowed by; coloured while the list is narrowed. */
export function Funnel({ active, onTap }: { active?: boolean; onTap: () => void }) {
  return <IconButton class={active ? 'text-theme' : 'text-muted'} icon="filter" label="筛选" onTap={onTap} />
}

interface Props {
  /** What a list can be narrowed to, the first item being all of it. */
  items: string[]
  chosen: string
  onChoose: (item: string) => void
}

/** A funnel that opens a panel of choices; tapping one narrows the list. */
export const FilterButton = defineComponent((props: Props) => {
  const open = shallowRef(false)
  const show = (shown: boolean) => {
    open.value = shown
  }
  const choose = (item: string) => {
    show(false)
    props.onChoose(item)
  }
  return () => (
    <>
      <Funnel active={props.chosen !== props.items[0]} onTap={() => show(true)} />
      <FootSheet label="筛选条件" show={open.value} onLeave={() => show(false)}>
        <h2 class="pt-4 text-center text-lg font-medium">筛选</h2>
        <Chips
          class="p-4 pb-6"
          lines
          choices={props.items.map(item => [item, item] as const)}
          chosen={props.chosen}
          onChoose={choose}
        />
      </FootSheet>
    </>
  )
})

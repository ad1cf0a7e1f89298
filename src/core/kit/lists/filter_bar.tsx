/*
 * Lets a user search a list and narrow it, while the text and the chosen item stay with the
 * parent. Both come in as props; typing goes out as `update:text`, a search or a choice through a
 * callback. The bar hands its filter props on to the funnel, whose only state of its own is
 * whether its panel is open.
 */
import { Search } from 'vant'
import { defineComponent, type PropType, shallowRef } from 'vue'
import { Icon } from '../display/icon'
import { FootSheet } from '../page/foot_sheet'
import { putKeyboardAway } from './list_search'

/**
 * Spread into both components, so the two keep the same contract. `as const` keeps `required:
 * true` literal, from which Vue infers props that cannot be undefined.
 */
const filtering = {
  /** What a list can be narrowed to, the first item being all of it. */
  items: { type: Array as PropType<string[]>, required: true },
  chosen: { type: String, required: true },
  onChoose: { type: Function as PropType<(item: string) => void>, required: true },
} as const

/** A funnel that opens a panel of choices; tapping one narrows the list. */
export const FilterButton = defineComponent({
  props: filtering,
  setup(props) {
    const open = shallowRef(false)
    // Tapping the item already chosen calls `onChoose` as well. The highlight moves only once the
    // parent passes a new `chosen`.
    const choose = (item: string) => {
      open.value = false
      props.onChoose(item)
    }
    // Props are read inside the render function, since `setup` runs once and a value taken out
    // there would go stale.
    return () => (
      <>
        <button
          type="button"
          class={[
            'grid size-11 flex-none place-items-center',
            props.chosen === props.items[0] ? 'text-muted' : 'text-theme',
          ]}
          aria-label="筛选"
          onClick={() => (open.value = true)}
        >
          <Icon name="filter" />
        </button>
        <FootSheet show={open.value} onLeave={() => (open.value = false)}>
          <h2 class="pt-4 text-center text-lg font-medium">筛选</h2>
          <div class="grid grid-cols-3 gap-3 p-4 pb-6">
            {props.items.map(item => (
              <button
                key={item}
                type="button"
                aria-pressed={item === props.chosen}
                class={['h-11 rounded-lg', item === props.chosen ? 'bg-theme-soft text-theme' : 'bg-ground']}
                onClick={() => choose(item)}
              >
                {item}
              </button>
            ))}
          </div>
        </FootSheet>
      </>
    )
  },
})

/** A search box over a list, with the funnel beside it. The keyboard's search key and the magnifier start the search. */
export const FilterBar = defineComponent({
  props: {
    ...filtering,
    text: { type: String, required: true },
    placeholder: { type: String, default: '请输入' },
    onSearch: { type: Function as PropType<() => void>, required: true },
  },
  emits: ['update:text'],
  setup(props, { emit }) {
    // Passes no text on: the parent searches with what it kept from `update:text`.
    const search = () => {
      putKeyboardAway()
      props.onSearch()
    }
    return () => (
      <div class="flex items-center border-b border-line pr-1">
        <Search
          modelValue={props.text}
          class="min-w-0 flex-1 pr-0!"
          shape="round"
          leftIcon=""
          placeholder={props.placeholder}
          onUpdate:modelValue={(text: string) => emit('update:text', text)}
          onSearch={search}
        />
        <button
          type="button"
          class="grid size-11 flex-none place-items-center text-muted"
          aria-label="搜索"
          onClick={search}
        >
          <Icon name="search" />
        </button>
        <FilterButton items={props.items} chosen={props.chosen} onChoose={props.onChoose} />
      </div>
    )
  },
})

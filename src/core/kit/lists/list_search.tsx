import { Search } from 'vant'
import { shallowReactive } from 'vue'
import { Icon } from '../display/icon'

export type ListSearch = ReturnType<typeof useListSearch>

export function putKeyboardAway(): void {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}

/** A search that narrows a list on the phone: `text` is what the rows must hold, empty while all are shown. */
export function useListSearch({ keepsTyped = false } = {}) {
  const state = shallowReactive({
    typed: '',
    text: '',
    active: false,
    start() {
      Object.assign(state, { text: state.typed.trim(), active: true })
      putKeyboardAway()
    },
    end() {
      Object.assign(state, { text: '', active: false, typed: keepsTyped ? state.typed : '' })
    },
  })
  return state
}

/** Stands in a search field, in the slot `right-icon`. */
export function SearchButton({ onTap }: { onTap: () => void }) {
  return (
    <button type="button" class="-my-2 -mr-2 grid size-11 place-items-center" aria-label="搜索" onClick={onTap}>
      <Icon name="search" />
    </button>
  )
}

interface Props {
  search: ListSearch
  placeholder?: string
  /** A button in the field starts the search; without it the keyboard's search key does. */
  button?: boolean
}

/** The field of a list search, with "全部" beside it while only a part is shown. */
export function ListSearchField({ search, placeholder = '请输入', button }: Props) {
  const slots = {
    action: () => (
      <button type="button" class="px-2 text-theme" onClick={search.end}>
        全部
      </button>
    ),
    ...(button && {
      'right-icon': () => <SearchButton onTap={search.start} />,
    }),
  }
  return (
    <Search
      v-model={search.typed}
      placeholder={placeholder}
      leftIcon={button ? '' : 'search'}
      clearable={!button}
      showAction={search.active}
      enterkeyhint="search"
      onSearch={search.start}
      v-slots={slots}
    />
  )
}

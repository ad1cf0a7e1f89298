import { shallowReactive } from 'vue'
import { SearchBar } from './search_bar'

export type ListSearch = ReturnType<typeof useListSearch>

interface Options {
  keepsTyped?: boolean
  /** Loads the list again, where the server looks through it. */
  ask?: () => void
}

/** A search that narrows a list: `text` is what the rows must hold, empty while all are shown. */
export function useListSearch({ keepsTyped = false, ask }: Options = {}) {
  const state = shallowReactive({
    typed: '',
    text: '',
    active: false,
    start() {
      Object.assign(state, { text: state.typed.trim(), active: true })
      ask?.()
    },
    end() {
      Object.assign(state, { text: '', active: false, typed: keepsTyped ? state.typed : '' })
      ask?.()
    },
  })
  return state
}

/** The field of a list search, with "全部" beside it while only a part is shown. */
export function ListSearchField({ search, placeholder }: { search: ListSearch; placeholder?: string }) {
  return (
    <SearchBar v-model={search.typed} placeholder={placeholder} onSearch={search.start}>
      {search.active && (
        <button type="button" class="h-11 flex-none px-3 text-theme" onClick={search.end}>
          全部
        </button>
      )}
    </SearchBar>
  )
}

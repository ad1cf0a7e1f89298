import { shallowRef } from 'vue'
import { runtime } from '../../../platform/runtime'
import { SearchBar } from './search_bar'

/** A search that the server answers: `ask` loads the list, and looks for the `text` that stands in the field by then. */
export function useServerSearch(ask: () => void) {
  const typed = shallowRef('')
  let sought = ''

  function type(text: string): void {
    typed.value = text
    if (!text && sought) ask()
  }
  /** The keyboard of an iPhone is also put away by a key that only says that typing is done. */
  function left(): void {
    if (runtime.system === 'ios' && typed.value !== sought) ask()
  }
  return {
    /** What to ask for now. */
    text(): string {
      sought = typed.value
      return sought
    },
    bar: (placeholder: string, button?: string) => (
      <div class="flex-none" onFocusout={left}>
        <SearchBar
          modelValue={typed.value}
          onUpdate:modelValue={type}
          placeholder={placeholder}
          button={button}
          onSearch={ask}
        />
      </div>
    ),
  }
}

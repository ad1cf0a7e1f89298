import { shallowReactive } from 'vue'
import { runtime } from '../../../platform/runtime'
import { SearchBar } from './search_bar'

/** A search that the server answers: what is typed counts once it is looked for, and `ask` then loads the list. */
export function useServerSearch(ask: () => void) {
  const text = shallowReactive({ typed: '', sought: '' })

  function seek(): void {
    text.sought = text.typed
    ask()
  }
  function type(typed: string): void {
    text.typed = typed
    if (!typed && text.sought) seek()
  }
  /** The keyboard of an iPhone is also put away by a key that only says that typing is done. */
  function left(): void {
    if (runtime.system === 'ios' && text.typed !== text.sought) seek()
  }
  return {
    text,
    bar: (placeholder: string, button?: string) => (
      <div class="flex-none" onFocusout={left}>
        <SearchBar
          modelValue={text.typed}
          onUpdate:modelValue={type}
          placeholder={placeholder}
          button={button}
          onSearch={seek}
        />
      </div>
    ),
  }
}

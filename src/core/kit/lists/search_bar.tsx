import { Search } from 'vant'
import { defineComponent, type SetupContext } from 'vue'
import { IconButton } from '../display/icon_button'

interface Props {
  modelValue?: string
  'onUpdate:modelValue'?: (text: string) => void
  placeholder?: string
  /** The keyboard's search key and the magnifier run it; without it typing alone narrows the list. */
  onSearch?: () => void
  /** Runs it in place of the magnifier. */
  button?: string
}

export function putKeyboardAway(): void {
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}

/** The search over a list, with room beside it for a funnel or other buttons. */
export const SearchBar = defineComponent((props: Props, { slots }: SetupContext) => {
  const search = () => {
    putKeyboardAway()
    props.onSearch?.()
  }
  const magnifier = () => <IconButton class="-my-2 -mr-2" icon="search" label="搜索" onTap={search} />
  return () => (
    <div class="flex flex-none items-center border-b border-line bg-white pr-1 last:pr-0">
      <Search
        modelValue={props.modelValue}
        class="min-w-0 flex-1 not-last:pr-2! [&_input]:text-ellipsis"
        shape="round"
        leftIcon={props.onSearch && !props.button ? '' : 'search'}
        placeholder={props.placeholder ?? '请输入'}
        enterkeyhint="search"
        onUpdate:modelValue={props['onUpdate:modelValue']}
        onSearch={search}
        v-slots={props.onSearch && !props.button ? { 'right-icon': magnifier } : {}}
      />
      {props.button && (
        <button type="button" class="h-11 flex-none px-3 text-theme" onClick={search}>
          {props.button}
        </button>
      )}
      {slots.default?.()}
    </div>
  )
})

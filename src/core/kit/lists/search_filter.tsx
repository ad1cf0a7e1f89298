import { Button } from 'vant'
import { defineComponent, type SetupContext, shallowRef } from 'vue'
import { FootSheet } from '../page/foot_sheet'
import { Funnel } from './filter_button'
import { SearchBar } from './search_bar'

interface Props {
  modelValue?: string
  'onUpdate:modelValue'?: (text: string) => void
  placeholder: string
  /** Asks for the list, with what was typed and what the filter holds. */
  onSearch: () => void
  onReset: () => void
}

/** A search over a list with a funnel beside it. What the funnel's sheet holds counts from the next search on. */
export const SearchFilter = defineComponent((props: Props, { slots }: SetupContext) => {
  const open = shallowRef(false)
  const show = (shown: boolean) => {
    open.value = shown
  }
  const search = () => {
    show(false)
    props.onSearch()
  }
  return () => (
    <SearchBar
      modelValue={props.modelValue}
      onUpdate:modelValue={props['onUpdate:modelValue']}
      placeholder={props.placeholder}
      onSearch={search}
    >
      <Funnel onTap={() => show(!open.value)} />
      <FootSheet label="筛选条件" show={open.value} onLeave={() => show(false)}>
        <div class="grid gap-3 p-4 pb-6">
          {slots.default?.()}
          <div class="mt-2 grid grid-cols-2 gap-3">
            <Button onClick={props.onReset}>重置</Button>
            <Button type="primary" onClick={search}>
              确定
            </Button>
          </div>
        </div>
      </FootSheet>
    </SearchBar>
  )
})

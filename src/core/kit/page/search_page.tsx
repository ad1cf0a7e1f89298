import { Search } from 'vant'
import { defineComponent, type SetupContext } from 'vue'
import { IconButton } from '../display/icon_button'
import { Page } from './page'
import { TitleButton } from './title_button'

interface Props {
  text: string
  /** What was looked for before, the oldest first. */
  known: string[]
  /** The content shows what has been found, in place of what was looked for before. */
  searching: boolean
  onType: (text: string) => void
  onSearch: () => void
  onFocus?: () => void
  onChoose: (text: string) => void
  onForget: () => void
}

/** A page that looks for something: the field stands in its title bar, and `head` above all else. */
export const SearchPage = defineComponent((props: Props, { slots }: SetupContext) => {
  const remembered = () => (
    <section class="p-4 pt-2">
      <header class="flex items-center justify-between">
        <h2 class="font-medium">历史搜索</h2>
        <IconButton class="-mr-3 text-muted" icon="trash" label="清空" onTap={props.onForget} />
      </header>
      {!props.known.length && <p class="py-8 text-center text-sm text-faint">暂无搜索记录</p>}
      <div class="flex flex-wrap gap-2.5">
        {props.known.map(text => (
          <button
            type="button"
            key={text}
            class="max-w-full truncate rounded-full bg-ground px-4 py-2.5 text-sm"
            onClick={() => props.onChoose(text)}
          >
            {text.trim() || <span class="text-faint">（空）</span>}
          </button>
        ))}
      </div>
    </section>
  )
  const parts = {
    bar: () => (
      <Search
        class="title-search"
        modelValue={props.text}
        placeholder="请输入关键字"
        shape="round"
        onUpdate:modelValue={props.onType}
        onSearch={props.onSearch}
        onFocus={props.onFocus}
      />
    ),
    actions: () => <TitleButton text="搜索" onTap={props.onSearch} />,
    default: () => (
      <div class="flex min-h-full flex-col">
        {slots.head?.()}
        {props.searching ? slots.default?.() : remembered()}
      </div>
    ),
  }
  return () => <Page v-slots={parts} />
})

import { Search } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { storedAddress } from '../core/client/stored_files'
import { useVek } from '../core/client/vek'
import { ArticleRow } from '../core/kit/display/article_row'
import { Icon } from '../core/kit/display/icon'
import { PagedList } from '../core/kit/lists/paged_list'
import { usePages } from '../core/kit/lists/pages'
import { putKeyboardAway } from '../core/kit/lists/search_bar'
import { Page } from '../core/kit/page/page'
import { type Hit, openHit, searchKinds } from './search_kinds'

const historyKey = 'searchHistory'

/** Finds what any module of the tenant holds, and remembers what was looked for. */
export default defineComponent(() => {
  const vek = useVek()
  const history = () => vek.getObj<string[]>(historyKey) ?? []
  const state = shallowReactive({ text: '', history: history(), searching: false })
  const hits = usePages<Hit>(vek, 'reuseRetrieveAll/search', () => ({ title: state.text, size: 10 }), { later: true })

  function find(text: string): void {
    Object.assign(state, { text, searching: true })
    putKeyboardAway()
    hits.restart()
  }
  function search(): void {
    const known = history()
    if (!known.includes(state.text)) vek.set(historyKey, [...known, state.text])
    state.history = history()
    find(state.text)
  }
  function type(text: string): void {
    Object.assign(state, { text, searching: text !== '' })
  }
  function forget(): void {
    vek.set(historyKey, '')
    state.history = history()
  }

  const row = (hit: Hit) => {
    const kind = searchKinds[hit.functionType]
    return (
      <ArticleRow
        key={`${hit.functionType} ${hit._id}`}
        picture={hit.functionLogo && storedAddress(hit.functionLogo)}
        title={hit.title}
        label={kind?.label}
        time={hit.createTime}
        onTap={kind && (() => openHit(vek, kind, hit))}
      />
    )
  }

  const slots = {
    bar: () => (
      <Search
        class="title-search"
        modelValue={state.text}
        placeholder="请输入关键字"
        shape="round"
        onUpdate:modelValue={type}
        onSearch={search}
      />
    ),
    actions: () => (
      <button type="button" class="h-12 px-1.5" onClick={search}>
        搜索
      </button>
    ),
    default: () => (state.searching ? <PagedList pages={hits} row={row} empty="没有找到相关内容" /> : remembered()),
  }

  const remembered = () => (
    <section class="p-4 pt-2">
      <header class="flex items-center justify-between">
        <h2 class="font-medium">历史搜索</h2>
        <button
          type="button"
          class="-mr-3 grid size-11 place-items-center text-muted"
          aria-label="清空"
          onClick={forget}
        >
          <Icon name="trash" />
        </button>
      </header>
      {!state.history.length && <p class="py-8 text-center text-sm text-faint">暂无搜索记录</p>}
      <div class="flex flex-wrap gap-2.5">
        {state.history.map(text => (
          <button
            type="button"
            key={text}
            class="max-w-full truncate rounded-full bg-ground px-4 py-2.5 text-sm"
            onClick={() => find(text.trim())}
          >
            {text.trim() || <span class="text-faint">（空）</span>}
          </button>
        ))}
      </div>
    </section>
  )
  return () => <Page v-slots={slots} />
})

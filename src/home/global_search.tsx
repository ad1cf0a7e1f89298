/*
 * Sends a typed text to the server's search and lists the hits. One shallow reactive state holds
 * the text, the remembered texts and whether results are wanted. The query reads state.text
 * through a function, so find has to set the text before it restarts the list. A submitted text is
 * remembered first and then goes through find, as does a remembered text that is chosen.
 */
import { defineComponent, shallowReactive } from 'vue'
import { cacheKeys } from '../core/client/session_store'
import { storedAddress } from '../core/client/stored_files'
import { useVek } from '../core/client/vek'
import { ArticleRow } from '../core/kit/display/article_row'
import { PagedList } from '../core/kit/lists/paged_list'
import { usePages } from '../core/kit/lists/pages'
import { putKeyboardAway } from '../core/kit/lists/search_bar'
import { SearchPage } from '../core/kit/page/search_page'
import { openPlace } from '../core/kit/subjects'
import { type Hit, searchKinds } from './search_kinds'

/** Finds what any module of the tenant holds, and remembers what was looked for. */
export default defineComponent(() => {
  const vek = useVek()
  const history = () => vek.getList<string>(cacheKeys.search)
  const state = shallowReactive({ text: '', history: history(), searching: false })
  const hits = usePages<Hit>(vek, 'reuseRetrieveAll/search', () => ({ title: state.text, size: 10 }), { later: true })

  function find(text: string): void {
    Object.assign(state, { text, searching: true })
    putKeyboardAway()
    hits.restart()
  }
  function search(): void {
    const known = history()
    // A known text keeps its place and is not added twice: with ['a', 'b'] stored, 'b' changes
    // nothing and 'c' gives ['a', 'b', 'c'].
    if (!known.includes(state.text)) vek.set(cacheKeys.search, [...known, state.text])
    state.history = history()
    find(state.text)
  }
  // Typing sends no request; clearing the field switches searching off.
  function type(text: string): void {
    Object.assign(state, { text, searching: text !== '' })
  }
  function forget(): void {
    vek.set(cacheKeys.search, '')
    state.history = history()
  }

  const row = (hit: Hit) => {
    // Undefined for a functionType that the table lacks; the hit is still listed, but without
    // label or tap.
    const kind = searchKinds[hit.functionType]
    return (
      <ArticleRow
        key={`${hit.functionType} ${hit._id}`}
        picture={hit.functionLogo && storedAddress(hit.functionLogo)}
        title={hit.title}
        label={kind?.label}
        time={hit.createTime}
        onTap={kind && (() => openPlace(vek, kind, { type: hit.functionType, typeId: hit._id }))}
      />
    )
  }

  return () => (
    <SearchPage
      text={state.text}
      known={state.history}
      searching={state.searching}
      onType={type}
      onSearch={search}
      onChoose={text => find(text.trim())}
      onForget={forget}
    >
      <PagedList class="min-h-0!" pages={hits} row={row} empty="没有找到相关内容" />
    </SearchPage>
  )
})

/*
 * Draws one account from what it was opened with: id, picture, title and toggle text come as page
 * parameters, so the header is there before any request. The tabs begin with 全部, and the answer to
 * the label request adds one for each label, with a paged list of its own. A tap on the toggle
 * goes to the server first; the text that comes back changes this screen and is then passed on to
 * the screens beneath.
 */
import { defineComponent, shallowReactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { type Pages, readPage, usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { TabPages } from '../../core/kit/page/tab_pages'
import { ContentArticleRow } from '../rows/content_row'
import type { ArticleRecord } from '../rows/listed_article'
import type { CustomPageParams } from './page_record'
import { logoAddress, SubscribeToggle, tellOpeners, toggleSubscription, toggleText } from './subscriptions'

interface AccountArticle extends ArticleRecord {
  categoryName?: string
}

interface Label {
  _id: string
  name: string
}

/** One account: its toggle, and its articles by label. */
export default defineComponent(() => {
  const vek = useVek()
  const { functioncategoryId: categoryId = '', avatarimg, title, issubscribes } = vek.params<CustomPageParams>()
  // Each call makes a separate list bound to one label id, so every tab keeps its own pages.
  const articles = (labelId: string) =>
    usePages<AccountArticle>(vek, 'reuseSimilarNews/query', () => ({ categoryId, size: 10, labelId }))
  // The state is shallow: a redraw follows when `text` or `tabs` is replaced, not when an entry is
  // pushed into the array.
  const state = shallowReactive({
    text: issubscribes ?? toggleText(false),
    tabs: [{ _id: '', name: '全部', list: articles('') }] as (Label & { list: Pages<AccountArticle> })[],
  })
  vek.ajax(
    'reuseSimilarNewsLabel/query',
    { functionCategoryId: categoryId },
    answer => {
      // An answer that holds no page counts as no labels, which leaves the tab 全部 alone.
      const labels = readPage<Label>(answer)?.items ?? []
      state.tabs = [...state.tabs, ...labels.map(({ _id, name }) => ({ _id, name, list: articles(_id) }))]
    },
    { nowait: true },
  )

  const toggle = () =>
    toggleSubscription(vek, categoryId, text => {
      state.text = text
      tellOpeners(vek, categoryId, text)
    })

  const row = (article: AccountArticle) => (
    <ContentArticleRow key={article._id} article={article} label={article.categoryName} formatted />
  )

  return () => (
    <Page title="订阅号" fixed>
      <header class="flex-none bg-linear-to-b from-theme from-50% to-white to-50% px-3 pt-1 pb-1">
        <div class="flex items-center gap-3 rounded-xl bg-white p-3 shadow-md">
          <img class="size-14 flex-none rounded-full bg-ground object-cover" src={avatarimg ?? logoAddress()} alt="" />
          <h2 class="min-w-0 flex-1 text-lg leading-snug font-medium">{title}</h2>
          <SubscribeToggle text={state.text} onTap={toggle} />
        </div>
      </header>
      <TabPages
        pages={state.tabs.map(({ _id, name, list }) => ({
          id: _id,
          title: name,
          content: () => <PagedList pages={list} row={row} empty="暂无文章" />,
        }))}
      />
    </Page>
  )
})

import { defineComponent, shallowRef, watch } from 'vue'
import { articleOpening, hotNews, type NewsItem, newsOf } from '../community/lists/news_items'
import type { CategoryParams } from '../community/lists/news_lists'
import { cutText } from '../core/client/texts'
import { useVek } from '../core/client/vek'
import { RowGhosts } from '../core/kit/display/article_row'
import { Icon } from '../core/kit/display/icon'
import { IconButton } from '../core/kit/display/icon_button'
import { type Pages, readPage, usePages } from '../core/kit/lists/pages'
import { type ArticleLine, openReading, useReading } from '../core/kit/lists/reading_list'
import { useWholeRows } from '../core/kit/lists/whole_rows'
import { Page } from '../core/kit/page/page'
import { RetryLine } from '../core/kit/page/retry'
import { TabPages } from '../core/kit/page/tab_pages'
import { type Headline, Headlines } from './headlines'
import { MoreHeading } from './more_heading'

export interface Category {
  _id: string
  name: string
  sliders?: Headline[]
}

type Section = Category & { news?: ReturnType<typeof useReading<NewsItem>> }

const picked = '为您精选'

/** The tenant's news: headlines, the latest of each category, and a few picked for the reader. */
export default defineComponent(() => {
  const vek = useVek()
  vek.window.renews = 'never'
  // The categories come all at once.
  const categories = usePages<Category>(vek, 'newsInteg/findNewsAllCategories', undefined, { once: true })
  const hot = useReading(vek, {
    ...hotNews,
    fields: { size: 5 },
    line: (item): ArticleLine => ({ ...hotNews.line(item), label: undefined, mark: picked }),
  })
  // One page is there before its category: if it came late, the reader would be thrown back to the top.
  const sections = shallowRef<Section[]>([{ _id: '', name: '' }])
  watch(
    () => categories.items,
    found => {
      sections.value = found.map((category, at): Section => {
        const list = newsOf(category._id)
        const line = (item: NewsItem): ArticleLine => ({ ...list.line(item), label: cutText(item.categoryName, 8) })
        const latest = { ...list, fields: { size: 5, ...list.fields }, line }
        return { ...category, news: useReading(vek, latest, { later: at > 0 }) }
      })
    },
  )
  /** The other tabs would take the line and the phone's time from the one that somebody sees. */
  function loadOthers(): void {
    for (const { news } of sections.value) {
      if (news && !news.pages.loading && !news.pages.ready && !news.pages.failed) news.pages.load()
    }
  }
  watch(
    () => sections.value[0]?.news?.pages.ready,
    // Once the first rows have been drawn. Without them a broken line would be told twice.
    ready => ready && requestAnimationFrame(() => setTimeout(loadOthers)),
  )

  const latest = ({ _id, name, news }: Section) => (
    <>
      {news ? <Preview news={news.pages} row={news.row} /> : <Preview news={categories} />}
      {(!news?.pages.ready || news.pages.items.length > 0) && (
        <button
          type="button"
          class={['h-12 w-full text-sm text-muted', !news?.pages.ready && 'invisible']}
          onClick={() => vek.open('newslist.html', { golistid: _id, Nav: name } satisfies CategoryParams)}
        >
          查看更多
        </button>
      )}
    </>
  )

  const slots = {
    lead: () => (
      <button type="button" class="title-back" aria-label="搜索" onClick={() => vek.open('../news/search.html')}>
        <Icon name="search" />
      </button>
    ),
    actions: () => (
      <IconButton
        class="-mr-2 size-12!"
        icon="scan"
        label="扫一扫"
        onTap={() => vek.open('../tools/barcode_scan2.html')}
      />
    ),
    default: () => (
      <>
        <Headlines
          // Those of the first category are not shown.
          list={sections.value.slice(1).flatMap(({ sliders }) => readPage<Headline>(sliders)?.items ?? [])}
          awaited={categories.loading}
          onTap={({ _id }) => openReading(vek, articleOpening(vek, _id))}
        />
        {sections.value.length > 0 && (
          <TabPages
            flow
            onChange={loadOthers}
            class={!categories.ready && '[--van-tabs-bottom-bar-width:0px]'}
            pages={sections.value.map((section, at) => ({
              id: String(at),
              title: section.name,
              content: () => latest(section),
            }))}
          />
        )}
        <section class="border-t-8 border-ground">
          <MoreHeading title={picked} onMore={() => vek.open('hostnews.html')} />
          <Preview news={hot.pages} row={hot.row} />
        </section>
      </>
    ),
  }
  return () => <Page title={vek.currentUser()?.tenantName} v-slots={slots} />
})

interface PreviewProps<T> {
  news: Pages<T>
  row?: (item: T) => unknown
}

/** The first items of a list; while they are not there, their place is kept, and a failure can be mended. */
const Preview = defineComponent(<T,>(props: PreviewProps<T>) => {
  const draw = useWholeRows()
  return () => {
    const { news, row } = props
    if (row && news.items.length) return <>{news.items.map((item, at) => draw(row, item, at))}</>
    if (news.failed) return <RetryLine class="h-40" onTap={news.load} />
    return news.ready ? <p class="py-16 text-center text-muted">暂无内容</p> : <RowGhosts />
  }
})

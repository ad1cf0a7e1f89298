/*
 * Searches the news by title and keeps the terms searched for, with a moving line of news flashes
 * above the page. Typing changes just the text of the field; search turns it into the term, stores
 * it and restarts the pages, whose request reads that term. The list of hits and the flashes are
 * loaded separately. Known terms live in the client's store, and the state holds a copy of them
 * for display, so whoever changes one has to change the other.
 */
import { NoticeBar } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { cacheKeys } from '../../core/client/session_store'
import { storedAddress } from '../../core/client/stored_files'
import { cutText } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { type ArticleLine, type ReadingList, useReading } from '../../core/kit/lists/reading_list'
import { putKeyboardAway } from '../../core/kit/lists/search_bar'
import { SearchPage } from '../../core/kit/page/search_page'
import { type NewsItem, newsOf, timesRead } from './news_items'

interface NewsFlash {
  _id: string
  title: string
}

/**
 * Spreads the list of news for the category 'All' and replaces its line; the way an item opens
 * stays that of the news.
 */
const hits: ReadingList<NewsItem> = {
  ...newsOf('All'),
  kept: true,
  // Type and id make up the key together, because own news and library news stand in one list and
  // could share an id. A title beside a picture gets less room than one without: the limits are 22
  // and 21 instead of 40 and 39.
  line: (item): ArticleLine => {
    const { typeId, type, logo, title, categoryName, releaseTime } = item
    return {
      key: `${type} ${typeId}`,
      picture: logo ? storedAddress(logo, 'news_logo') : null,
      title: logo ? cutText(title, 22, 21) : cutText(title, 40, 39),
      label: cutText(categoryName, 5, 4, ''),
      time: releaseTime,
      times: timesRead(item),
    }
  },
}

/** Looks through all news, and shows what is new in a line that moves by. */
export default defineComponent(() => {
  const vek = useVek()
  const history = () => vek.getList<string>(cacheKeys.newsSearch)
  // The text follows the field, while the term stays what was last searched for. The object is
  // shallow, so the history has to be replaced as a whole; pushing into the array would not redraw
  // the page.
  const state = shallowReactive({ text: '', term: '', history: history(), searching: false })
  // The title is given through a function, so that it is read from the state when called and not
  // fixed at setup.
  const { pages, row } = useReading(vek, hits, { more: () => ({ title: state.term }), later: true })
  const flashes = usePages<NewsFlash>(vek, 'news/marquee/queryAll', undefined, {
    once: true,
    noload: true,
    cache: true,
  })

  // The term has to be in the state before the pages restart, since their request takes it from
  // there. With ' abc ' in the field, 'abc' is searched for and appended to the history unless it
  // is there already. An empty term is not stored, but the search still runs.
  function search(): void {
    const term = state.text.trim()
    const known = history()
    if (term && !known.includes(term)) vek.set(cacheKeys.newsSearch, [...known, term])
    Object.assign(state, { term, history: history(), searching: true })
    putKeyboardAway()
    pages.restart()
  }
  // Clears the store and the copy in the state, as neither follows the other by itself.
  function forget(): void {
    vek.set(cacheKeys.newsSearch, [])
    state.history = []
    vek.alert('清除成功!')
  }
  // Serves typing and choosing a known term alike: a chosen term fills the field, and no search
  // starts from here.
  const type = (text: string) => {
    state.text = text
  }
  // Leaves the term and the loaded hits as they are; just the searching mark goes, until search
  // sets it again.
  const remember = () => {
    state.searching = false
  }

  // Without flashes this yields false, which Vue renders as nothing, so no empty bar stands above
  // the page.
  const head = () =>
    flashes.items.length > 0 && (
      <NoticeBar class="flex-none" scrollable color="var(--theme)" background="var(--theme-soft)">
        {{
          'left-icon': () => <Icon name="flash" class="mr-2" />,
          // Two non-breaking spaces go before each title but the first, as ordinary spaces could
          // collapse; three titles get two gaps.
          default: () =>
            flashes.items.map(({ _id, title }, at) => [
              at > 0 && '\u00a0\u00a0',
              <button
                key={_id}
                type="button"
                class="h-10"
                onClick={() => vek.open('detailMarquee.html', { marqueeId: _id })}
              >
                {title}
              </button>,
            ]),
        }}
      </NoticeBar>
    )
  return () => (
    <SearchPage
      text={state.text}
      known={state.history}
      searching={state.searching}
      onType={type}
      onSearch={search}
      onFocus={remember}
      onChoose={type}
      onForget={forget}
      v-slots={{ head, default: () => <PagedList class="min-h-0!" pages={pages} row={row} empty="没有找到相关内容" /> }}
    />
  )
})

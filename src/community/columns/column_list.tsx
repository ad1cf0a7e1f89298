/*
 * Shows the columns below the one named in the page parameters, one tab for each. A tab holds
 * either members' posts or a list of articles and links, in which chips choose among the tab's own
 * children. The index of the tab on display is kept beside the tabs, because the floating button
 * for asking depends on which one is open.
 */
import { Empty } from 'vant'
import { defineComponent, shallowRef } from 'vue'
import { same } from '../../core/client/records'
import { storedAddress } from '../../core/client/stored_files'
import { timedColumnReading } from '../../core/client/study_time'
import { useVek } from '../../core/client/vek'
import { plainText } from '../../core/kit/display/plain_text'
import { Chips } from '../../core/kit/lists/chips'
import { PagedList } from '../../core/kit/lists/paged_list'
import { type ArticleLine, type Opening, type ReadingList, useReading } from '../../core/kit/lists/reading_list'
import { FloatButtons } from '../../core/kit/page/float_buttons'
import { Page } from '../../core/kit/page/page'
import { useList } from '../../core/kit/page/record'
import { TabPages } from '../../core/kit/page/tab_pages'
import { type TreeNode, treeOf } from '../../core/kit/tree'
import { PostCard } from '../posts/post_card'
import { usePosts } from '../posts/posts'
import type { ColumnItem, ColumnParams, ColumnRecord, LinkParams } from './column_record'

const isForum = ({ functionType }: ColumnRecord) => same(functionType, 2)

const itemsWith = (pictures: boolean): ReadingList<ColumnItem> => ({
  endpoint: 'speciaColumnData/new/query',
  once: true,
  // The small picture wins, and an empty id falls through as well: logo "" with banner "b7" gives
  // "b7". The picture is set to null when the column shows none, whereas a missing id passes
  // through as it is.
  line({ _id, title, subheading, categoryName, logo, banner, createTime, times }): ArticleLine {
    const picture = logo || banner
    return {
      key: _id,
      picture: pictures ? picture && storedAddress(picture) : null,
      title,
      summary: subheading || categoryName,
      time: createTime,
      times,
    }
  },
  // For a link the text is stripped of its markup and handed over as `urls`, the parameter that
  // the link page reads. Other items open by id and carry the handler that times the reading.
  opens: ({ _id, onlyConnect, realContent }, vek): Opening =>
    same(onlyConnect, 1)
      ? { screen: 'gaiban/index/openUrl', params: { urls: plainText(realContent) } satisfies LinkParams }
      : { screen: 'gaiban/news/detail', params: { newsId: _id }, on: timedColumnReading(vek, _id) },
})

interface Props {
  column: TreeNode<ColumnRecord>
}

/** What hangs on a column, or on those below it, of which one is chosen. */
const Items = defineComponent(({ column: { record, children } }: Props) => {
  const vek = useVek()
  // Column 7 with children 71 and 72 starts on 71; without children it starts on 7 itself, and no
  // chips are drawn. The props are taken apart once in setup, so another column needs another
  // instance.
  const chosen = shallowRef((children[0]?.record ?? record)._id)
  const { pages, row } = useReading(vek, itemsWith(same(record.showBanner, 0)), {
    more: () => ({ categoryId: chosen.value }),
  })
  // The choice has to change before the restart, since the request takes its category from it.
  const choose = (id: string) => {
    chosen.value = id
    pages.restart()
  }
  return () => (
    <div class="flex min-h-full flex-col">
      {children.length > 0 && (
        <Chips
          class="sticky top-0 z-1 border-b border-line bg-white"
          choices={children.map(({ record: { _id, speciaColumnName } }) => [_id, speciaColumnName] as const)}
          chosen={chosen.value}
          onChoose={choose}
        />
      )}
      <PagedList class="min-h-0!" still pages={pages} row={row} empty="暂无数据" />
    </div>
  )
})

/** What members have posted in a column. */
const Posts = defineComponent(({ column }: Props) => {
  const vek = useVek()
  const fields = { speciaColumnId: column.record._id }
  const posts = usePosts(vek, 'speciaColumnData/group/messageList', () => fields)
  return () => <PagedList pages={posts} row={post => <PostCard key={post._id} post={post} look="column" />} />
})

/** The columns below one of the second level, as tabs. */
export default defineComponent(() => {
  const vek = useVek()
  const { pId, pName } = vek.params<ColumnParams>()
  // What is on display goes by its place among them.
  const columns = useList<ColumnRecord>(vek, 'speciaColumn/queryThreeAndFour', { parentId: pId }, undefined, {
    firm: true,
  })
  const shown = shallowRef(0)
  const show = (at: number) => {
    shown.value = at
  }

  const content = (tabs: TreeNode<ColumnRecord>[]) => {
    // With no columns at all, index 0 finds nothing and the empty note replaces tabs and button
    // alike.
    const tab = tabs[shown.value]?.record
    if (!tab) return <Empty description="暂无数据" />
    const ask = () => vek.open('/gaiban/forum/publish', { a: 2, isSpecial: tab._id })
    return (
      <>
        <TabPages
          pages={tabs.map(column => ({
            id: column.record._id,
            title: column.record.speciaColumnName,
            // Posts need both the forum type and no children. A forum column with two children
            // shows their items instead, yet keeps the button, which tests the type alone.
            content: () =>
              isForum(column.record) && !column.children.length ? <Posts column={column} /> : <Items column={column} />,
          }))}
          onChange={show}
        />
        {isForum(tab) && <FloatButtons buttons={[{ label: '提问', onTap: ask }]} />}
      </>
    )
  }
  // The tree is rooted at `pId`, because the topmost records here hang on that column and not on
  // "0".
  return () => (
    <Page title={pName} fixed missing={!columns.value}>
      {columns.value && content(treeOf(columns.value, pId))}
    </Page>
  )
})

/*
 * Loads the columns and the notices about them as two independent lists and draws both on one
 * page. The flat column records become a tree: its top nodes turn into tabs, and their direct
 * children into tiles that open the page of the tapped column. Pulling down and the retry button
 * share one refresh that reloads both lists, while the states for failed and empty look at the
 * columns alone.
 */
import { Empty, PullRefresh } from 'vant'
import { defineComponent } from 'vue'
import { storedAddress } from '../../core/client/stored_files'
import { useVek } from '../../core/client/vek'
import { RowPicture } from '../../core/kit/display/row_picture'
import { TickerStrip } from '../../core/kit/display/ticker'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { Retry } from '../../core/kit/page/retry'
import { TabPages } from '../../core/kit/page/tab_pages'
import { type TreeNode, treeOf } from '../../core/kit/tree'
import { noticeLists } from '../../notice/notices/notice_lists'
import type { ReceivedNotice } from '../../notice/notices/notice_record'
import type { ColumnParams, ColumnRecord } from './column_record'

/** The special columns: those at the top as tabs, those below them as tiles, and the notices about them. */
export default defineComponent(() => {
  const vek = useVek()
  const columns = usePages<ColumnRecord>(vek, 'speciaColumn/queryOneAndTwo', undefined, { once: true })
  const notices = usePages<ReceivedNotice>(vek, 'noticeDetail/mySpecialNoticeDetailList', undefined, { once: true })

  // The spinner of the pull is bound to the columns, so the notices reload alongside without
  // holding it.
  function refresh(): void {
    columns.load()
    notices.load()
  }

  const tile = ({ record: { _id, speciaColumnName, logo } }: TreeNode<ColumnRecord>) => (
    <button
      key={_id}
      type="button"
      class="overflow-hidden rounded-xl border border-line bg-white text-left"
      onClick={() => vek.open('specialList.html', { pId: _id, pName: speciaColumnName } satisfies ColumnParams)}
    >
      <span class="grid aspect-[16/9] place-items-center bg-theme-soft text-theme">
        <RowPicture address={logo && storedAddress(logo)} icon="flag" />
      </span>
      <span class="block px-3 py-2.5 leading-snug font-medium wrap-anywhere">{speciaColumnName}</span>
    </button>
  )
  const pulled = (content: unknown) => (
    <PullRefresh v-model={columns.refreshing} class="paged-list" onRefresh={refresh}>
      {content}
    </PullRefresh>
  )
  const content = () => {
    const { items, failed, ready } = columns
    // The key below joins the ids of these nodes, "a,b" for columns a and b. A refresh that adds,
    // drops or reorders tabs therefore builds TabPages anew, while a mere change of title keeps
    // it.
    const top = treeOf(items)
    // Failure is tested first, so an empty list after a failed load offers a retry. Until the list
    // is ready nothing stands in the pull area, which keeps the empty note from flashing up early.
    if (!top.length) return pulled(failed ? <Retry onTap={refresh} /> : ready && <Empty description="暂无数据" />)
    return (
      <TabPages
        // Other columns may have come.
        key={top.map(({ record }) => record._id).join()}
        pages={top.map(({ record, children }) => ({
          id: record._id,
          title: record.speciaColumnName,
          content: () =>
            pulled(
              children.length ? (
                <div class="grid grid-cols-2 gap-3 p-4">{children.map(tile)}</div>
              ) : (
                <Empty description="暂无数据。" />
              ),
            ),
        }))}
      />
    )
  }
  return () => (
    <Page title="专题" fixed>
      <TickerStrip
        class="border-b border-line"
        lines={
          notices.ready
            ? notices.items.map(notice => ({
                key: notice._id,
                title: notice.noticeTitle,
                onTap: () => vek.open(...noticeLists.special.opens(notice)),
              }))
            : undefined
        }
        onMore={() => vek.open('../manage/specialListNewnotice.html')}
      />
      {content()}
    </Page>
  )
})

/*
 * Lists the records for one kind of approval in two tabs, waiting and decided. The `type` that the
 * screen was opened with selects the approval, whose field and states then shape both requests.
 * `openApproval` leads from a row to the decision and is also used by the administration screen.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek, type Vek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { TabPages } from '../../core/kit/page/tab_pages'
import { type Approval, approvals } from '../approvals'
import type { DevelopmentParams, DevelopmentRecord } from '../development_record'
import { developmentRow } from './development_row'

/** Opens a record for a decision. */
export function openApproval(vek: Vek, { kind }: Approval, { _id: devId }: DevelopmentRecord): void {
  // The kind is sent twice: `flag` is where the approval view looks for it, according to
  // `DevelopmentParams`.
  vek.open('shenPiList.html', { devId, type: kind, flag: kind } satisfies DevelopmentParams)
}

/** The records that wait for one kind of approval, and those that have been decided. */
export default defineComponent(() => {
  const vek = useVek()
  const { type } = vek.params<DevelopmentParams>()
  const approval = approvals.find(({ kind }) => same(kind, type))
  // A type that matches no approval gives a blank page, and no list is set up.
  if (!approval) return () => <Page />

  const { field, waiting, decided, name } = approval
  const row = (record: DevelopmentRecord) => developmentRow(record, () => openApproval(vek, approval, record))
  function tab(title: string, states: string) {
    // Each tab has pages of its own, made during setup rather than in `content`, so drawing a tab
    // again does not create a new list.
    const pages = usePages<DevelopmentRecord>(vek, 'recruit/queryAudit', () => ({
      [`in:${field}|array-integer`]: states,
    }))
    return { title, content: () => <PagedList pages={pages} row={row} /> }
  }
  const tabs = [tab('待审核', waiting), tab('已审核', decided)]
  return () => (
    <Page title={name} fixed>
      <TabPages pages={tabs} />
    </Page>
  )
})

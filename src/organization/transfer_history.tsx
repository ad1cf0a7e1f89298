/*
 * Lists past transfers page by page, each as a card of labelled rows. One table of labels and
 * fields drives both the cards and the record type.
 */
import { defineComponent } from 'vue'
import { useVek } from '../core/client/vek'
import { LineCard } from '../core/kit/display/line_card'
import { PagedList } from '../core/kit/lists/paged_list'
import { usePages } from '../core/kit/lists/pages'
import { Page } from '../core/kit/page/page'
import type { OrganizationParams } from './organization_record'

/**
 * The rows appear in this order. `TransferRecord` takes its fields from the values, so a new entry
 * here extends the type and the card together.
 */
const lines = {
  '转接人：': 'executorUserName',
  '被转接人：': 'byTransfersUserName',
  '原组织：': 'oldOrganizationName',
  '目标组织：': 'targetOrganizationName',
  '转接时间：': 'createTimeFormat',
  '转接原因：': 'reason',
} as const

/** One person who was moved. */
export type TransferRecord = Record<(typeof lines)[keyof typeof lines], string>

/** Who was moved where, by whom and why, in one organisation system. */
export default defineComponent(() => {
  const vek = useVek()
  // Asks for ten records a page, limited to the `frameworkType` with which the window was opened.
  const transfers = usePages<TransferRecord>(
    vek,
    'organization/findOrganizationTransfersRecord',
    () => ({ size: 10, frameworkType: vek.params<OrganizationParams>().frameworkType }),
    { method: 'GET' },
  )
  const card = (transfer: Record<string, string>) => (
    <LineCard rows={Object.entries(lines).map(([label, field]) => [label, transfer[field]])} />
  )
  return () => (
    <Page title="转接历史" ground>
      <PagedList pages={transfers} row={card} empty="暂无转接记录" />
    </Page>
  )
})

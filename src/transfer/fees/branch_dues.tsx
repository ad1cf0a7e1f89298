/*
 * Lists the branches with what they owe and have paid in a chosen half-year. The choice lives in
 * `asked`; changing it restarts the paged list, and a tap on a branch opens its page for the same
 * period.
 */
import { Cell } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { owed, useHalfYear } from './dues_periods'
import type { DuesParams, DuesTotal } from './fee_record'

/** What the branches of the union owe and have paid for half a year. */
export default defineComponent(() => {
  const vek = useVek()
  // The callback may name `branches` before its declaration because it runs only on a choice, when
  // setup is over.
  const { asked, HalfYear } = useHalfYear(() => branches.restart())
  // Year 2026 and half 07 give `monthtime` 2026-07. Query and tap both build the period here, so
  // they cannot differ in form.
  const period = (): DuesParams => ({ monthtime: `${asked.year}-${asked.half}`, yeartime: asked.year })
  const branches = usePages<DuesTotal>(vek, 'memberfeerecord/twoqueryByListBumens', () => ({ ...period() }), {
    once: true,
  })
  const row = ({ bumenId, bumenName, totalPayable, totalPaid }: DuesTotal) => (
    <Cell
      key={bumenId}
      title={bumenName}
      label={owed(totalPayable, totalPaid)}
      isLink
      center
      onClick={() => vek.open('partyPayBumen.html', { bumenId, bumenName, ...period() } satisfies DuesParams)}
    />
  )
  return () => (
    <Page title="会费缴纳管理" fixed>
      <div class="flex-none">
        <HalfYear />
      </div>
      <div class="min-h-0 flex-1 overflow-y-auto border-t-8 border-ground">
        <PagedList pages={branches} row={row} empty="暂无数据。" />
      </div>
    </Page>
  )
})

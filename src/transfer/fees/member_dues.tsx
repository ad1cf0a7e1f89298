/*
 * Lists the members of one branch with what each owes and has paid in half a year. Branch and
 * period arrive as page parameters and stay fixed; they feed the paged query, and a tap on a
 * member passes the period on with that member's id.
 */
import { Cell } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { halfOf, owed } from './dues_periods'
import type { DuesParams, MemberDues } from './fee_record'

/** The members of a branch with their dues of half a year. */
export default defineComponent(() => {
  const vek = useVek()
  // The empty defaults keep both values strings. Without a `monthtime` the heading shows the
  // branch alone; with 2026-07 and 2026 it adds 2026年下半年.
  const { bumenId, bumenName, monthtime = '', yeartime = '' } = vek.params<DuesParams>()
  const members = usePages<MemberDues>(
    vek,
    'memberfeerecord/twoqueryByBumenId',
    () => ({ bumenId, monthtime, yeartime }),
    { once: true },
  )
  // The id is renamed to `usId`, the name under which the page of one person's dues reads it.
  const row = ({ userId: usId, userName, payable, paid }: MemberDues) => (
    <Cell
      key={usId}
      title={userName}
      label={owed(payable, paid)}
      isLink
      center
      onClick={() => vek.open('party_pay.html', { monthtime, yeartime, usId } satisfies DuesParams)}
    />
  )
  return () => (
    <Page title="会费缴费管理" fixed>
      <h2 class="flex-none bg-ground px-4 py-3 font-medium">
        {bumenName} {monthtime && `${yeartime}年${halfOf(monthtime)}`}
      </h2>
      <div class="min-h-0 flex-1 overflow-y-auto">
        <PagedList pages={members} row={row} empty="暂无数据。" />
      </div>
    </Page>
  )
})

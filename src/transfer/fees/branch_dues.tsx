import { Cell } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { PickField } from '../../core/kit/forms/pick_field'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { halves, lastYears, owed } from './dues_periods'
import type { DuesParams, DuesTotal } from './fee_record'

/** What the branches of the union owe and have paid for half a year. */
export default defineComponent(() => {
  const vek = useVek()
  const asked = shallowReactive({ year: lastYears[0][0], half: halves[0][0] as string })
  const period = (): DuesParams => ({ monthtime: `${asked.year}-${asked.half}`, yeartime: asked.year })
  const branches = usePages<DuesTotal>(vek, 'memberfeerecord/twoqueryByListBumens', () => ({ ...period() }), {
    once: true,
  })
  const choose = (what: keyof typeof asked) => (code: string) => {
    asked[what] = code
    branches.restart()
  }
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
        <p class="px-4 pt-3 text-muted">请选择时间：</p>
        <PickField label="年份" value={asked.year} options={lastYears} onChange={choose('year')} />
        <PickField label="半年" value={asked.half} options={halves} onChange={choose('half')} />
      </div>
      <div class="min-h-0 flex-1 overflow-y-auto border-t-8 border-ground">
        <PagedList pages={branches} row={row} empty="暂无数据。" />
      </div>
    </Page>
  )
})

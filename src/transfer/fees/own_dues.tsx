import { Empty } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { PickField } from '../../core/kit/forms/pick_field'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { Retry } from '../../core/kit/page/retry'
import { halfOf, lastYears } from './dues_periods'
import type { DuesParams, DuesRecord } from './fee_record'

const heads = ['时间', '应缴金额', '实缴金额', '缴纳日期', '缴纳', '查看凭证']

/** Somebody's dues of a year; one's own when nobody is named. */
export default defineComponent(() => {
  const vek = useVek()
  const { usId = vek.currentUser()?._id, yeartime = lastYears[0][0] } = vek.params<DuesParams>()
  const asked = shallowReactive({ year: yeartime })
  const dues = usePages<DuesRecord>(vek, 'memberfeerecord/querya', () => ({ yeartime: asked.year, userId: usId }), {
    once: true,
  })
  const choose = (year: string) => {
    asked.year = year
    dues.restart()
  }
  const showReceipt = ({ paid }: DuesRecord) => {
    if (!Number(paid)) vek.alert('您还没有缴纳本月的党费！')
  }
  const row = (record: DuesRecord) => {
    const { monthtime, payable, paid, paymenttime, status } = record
    const collected = !same(status, 0)
    return (
      <tr key={monthtime} class="border-b border-line">
        {[halfOf(monthtime), payable, Number(paid) ? paid : '--', paymenttime || '--'].map((value, at) => (
          <td key={at} class="px-0.5 py-3 wrap-anywhere">
            {textOf(value)}
          </td>
        ))}
        <td class="text-faint">{collected ? '已收缴' : '收缴会费'}</td>
        <td>
          <button
            type="button"
            class="min-h-12 w-full text-theme disabled:text-faint"
            disabled={!collected}
            onClick={() => showReceipt(record)}
          >
            缴纳凭证
          </button>
        </td>
      </tr>
    )
  }
  const table = () => {
    if (dues.failed) return <Retry onTap={dues.refresh} />
    if (!dues.items.length) return dues.ready && <Empty description="暂无数据。" />
    return (
      <table class="w-full table-fixed text-center text-sm">
        <thead class="bg-ground">
          <tr>
            {heads.map(head => (
              <th key={head} class="px-0.5 py-2 font-medium">
                {head}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>{dues.items.map(row)}</tbody>
      </table>
    )
  }
  return () => (
    <Page title="会费缴纳">
      <h2 class="px-4 pt-4 text-lg font-medium">缴费记录</h2>
      <PickField label="缴纳时间：" value={asked.year} options={lastYears} onChange={choose} />
      {table()}
    </Page>
  )
})

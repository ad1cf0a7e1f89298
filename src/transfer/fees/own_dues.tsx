/*
 * Shows one person's union dues for a chosen year, one row for each record. The person and the
 * first year come from the page parameters or their defaults, and choosing another year restarts
 * the paged query for the same person.
 */
import { defineComponent, shallowReactive } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { halfOf, PaidYear } from './dues_periods'
import type { DuesParams, DuesRecord } from './fee_record'
import { actCell, PaymentTable } from './payment_table'

const heads = ['时间', '应缴金额', '实缴金额', '缴纳日期', '缴纳', '查看凭证']
/**
 * Percentages that add up to 100, matched by position with the headings and with the cells of a
 * row.
 */
const widths = [15, 11, 11, 25, 20, 18]

/** Somebody's dues of a year; one's own when nobody is named. */
export default defineComponent(() => {
  const vek = useVek()
  // Each default stands in by itself: the current user for a missing person, this year for a
  // missing year.
  const { usId = vek.currentUser()?._id, yeartime = String(new Date().getFullYear()) } = vek.params<DuesParams>()
  const asked = shallowReactive({ year: yeartime })
  const dues = usePages<DuesRecord>(vek, 'memberfeerecord/querya', () => ({ yeartime: asked.year, userId: usId }), {
    once: true,
  })
  const choose = (year: string) => {
    // Set before the restart, since the query reads the year from `asked`.
    asked.year = year
    dues.restart()
  }
  const showReceipt = ({ paid }: DuesRecord) => {
    if (!Number(paid)) vek.alert('您还没有缴纳本月的党费！')
  }
  const cells = (record: DuesRecord) => {
    const { monthtime, payable, paid, paymenttime, status } = record
    // Any status but 0 counts as collected; this decides both the wording and whether the receipt
    // button can be tapped.
    const collected = !same(status, 0)
    return [
      ...[halfOf(monthtime), payable, Number(paid) ? paid : '--', paymenttime || '--'],
      <span class="text-faint">{collected ? '已收缴' : '收缴会费'}</span>,
      actCell('缴纳凭证', collected && (() => showReceipt(record))),
    ]
  }
  return () => (
    <Page title="会费缴纳">
      <PaidYear year={asked.year} onChange={choose} />
      <PaymentTable payments={dues} {...{ heads, widths, cells }} empty="暂无数据。" />
    </Page>
  )
})

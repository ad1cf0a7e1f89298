/*
 * Shows the fees of a chosen year as a table in one of two editions. The edition decides the
 * headings, the column widths, the endpoint and whether there is a column for paying. A new year
 * restarts the paged query, and each record becomes a row whose buttons lead to the order or the
 * receipt.
 */
import { Button } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { MomentField } from '../../core/kit/forms/moment_field'
import { type MomentBounds, momentText } from '../../core/kit/forms/moment_sheet'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import type { Edition } from '../transfer_record'
import { type FeeRecord, feeMonth, type OrderParams, type ReceiptParams } from './fee_record'
import { actCell, PaymentTable } from './payment_table'

/**
 * Headings, widths and the array from `cells` match by position, six of each. Both sets of widths
 * add up to 100 per cent, so a change to one column has to be made up in another.
 */
const editions = {
  classic: {
    heads: ['月份', '应缴金额', '实缴金额', '缴纳日期', '缴纳', '查看凭证'],
    widths: [19, 13, 13, 27, 12, 16],
    pays: true,
  },
  revised: {
    heads: ['月份', '党费缴纳基数', '应缴金额', '实缴金额', '缴纳日期', '查看凭证'],
    widths: [10, 17, 15, 15, 27, 16],
    pays: false,
  },
}

/** Months that lie ahead cannot be paid yet. */
export const isDue = (fee: FeeRecord): boolean => same(fee.status, 0) && feeMonth(fee) <= momentText()

/** The fees of a year, month by month; the classic edition takes payments. */
export default defineComponent((props: { edition: Edition }) => {
  const vek = useVek()
  // Read once in setup: a later change of the prop would not switch the table or its endpoint.
  const { heads, widths, pays } = editions[props.edition]
  const asked = shallowReactive({ year: String(new Date().getFullYear()) })
  // The page parameter wins over `getParam`; if neither gives a value, the classic query sends the
  // word 'null' as text.
  const frameworkType = vek.param('frameworkType') ?? vek.getParam('frameworkType')
  const fees = pays
    ? usePages<FeeRecord>(
        vek,
        'regularPayment/findMyPayRecord',
        () => ({ frameworkType: frameworkType ?? 'null', year: asked.year }),
        { once: true },
      )
    : usePages<FeeRecord>(vek, 'feerecord/query', () => ({ yeartime: asked.year }), { once: true })

  function choose(year: string): void {
    // The year is set first because the query function reads `asked.year` when it is called.
    asked.year = year
    fees.restart()
  }
  function showReceipt(fee: FeeRecord): void {
    // A missing amount gives NaN and a zero gives 0, so both end here.
    if (!Number(fee.paid)) return vek.alert('您还没有缴纳本月的党费！')
    // Reversing puts the month first: 2026-03 gives month 03 and year 2026, while a bare 03 takes
    // the chosen year.
    const [month, year = asked.year] = feeMonth(fee).split('-').reverse()
    vek.open('payCertificate.html', {
      userName: textOf(fee.userName),
      year,
      month,
      paid: textOf(fee.paid),
      handleName: textOf(fee.handleName),
      paymenttime: textOf(fee.paymenttime),
      bumenName: textOf(fee.bumenName),
    } satisfies ReceiptParams)
  }
  const pay = ({ _id, payable }: FeeRecord) =>
    vek.open('orderPay.html', { recordId: _id, price: payable } satisfies OrderParams)

  const cells = (fee: FeeRecord, at: number) => {
    const amounts = [fee.payable, Number(fee.paid) ? fee.paid : '', fee.paymenttime]
    // Passing `false` in place of a function leaves the button visible but disabled.
    const receipt = actCell('缴费凭证', !same(fee.status, 0) && (() => showReceipt(fee)))
    // The month loses its leading nought, so 2026-03 shows 3; if no month can be read, the row's
    // position counted from 1 stands in.
    if (!pays) return [Number(feeMonth(fee).slice(-2)) || at + 1, fee.basefee, ...amounts, receipt]
    // `isDue` compares months as text, which orders them rightly only while the year leads and the
    // month has two digits.
    const payment = actCell('缴费', isDue(fee) && (() => pay(fee)))
    return [feeMonth(fee), ...amounts, payment, receipt]
  }
  return () => (
    <Page title="党费缴纳">
      <div class="flex items-center justify-between gap-3 px-4 pt-4">
        <h2 class="text-lg font-medium">缴费记录</h2>
        <Button class="h-11!" onClick={() => vek.open('expain.html')}>
          党费缴纳标准
        </Button>
      </div>
      <MomentField
        label="缴纳年份"
        value={asked.year}
        precision="year"
        bounds={(): MomentBounds => ({ earliest: '2000', latest: String(new Date().getFullYear()) })}
        onChange={choose}
      />
      <PaymentTable payments={fees} {...{ heads, widths, cells }} empty="暂无缴费记录" />
    </Page>
  )
})

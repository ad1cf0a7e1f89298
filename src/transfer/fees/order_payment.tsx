/*
 * Takes an amount and a payment method for one fee and passes the order to the chat app. Both
 * inputs live in `order`. The button only starts a timer; when it runs out, the amount and then
 * the method are checked before `orderPay` is called. After payment the page closes and the one
 * that opened it is refreshed.
 */
import { Button, Field } from 'vant'
import { defineComponent, onUnmounted, shallowReactive } from 'vue'
import { typedNumber } from '../../core/client/typed_number'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { Page } from '../../core/kit/page/page'
import type { OrderParams } from './fee_record'

/** Nobody pays less than a fen. */
export const cutAmount = (text: string): string => text.replace(/(\d+\.\d{2})\d+/, '$1')

/** What stands in the way of a payment. */
export function amountFault(amount: string, price: number | string): string | undefined {
  // An equal amount passes: for a price of 20, 19.99 is refused and 20 goes on. Text that is no
  // number becomes NaN, which is never less, so it is left to the pattern below.
  if (Number(amount) < Number(price)) return '缴纳金额需大于应缴纳金额'
  if (!/^\d+(\.\d+)?$/.test(amount)) return '请输入正确的数字！'
}

/** A second tap within this time is part of the first. */
const rest = 1000

/** Pays a fee through the chat app. */
export default defineComponent(() => {
  const vek = useVek()
  const { recordId = '', price = 0 } = vek.params<OrderParams>()
  const order = shallowReactive({ amount: '', channel: '' })
  let timer: ReturnType<typeof setTimeout> | undefined
  // Leaving the page within the wait cancels the payment that was still to start.
  onUnmounted(() => clearTimeout(timer))

  /** The month still offers to be paid until the list beneath has come anew. */
  function paid(): void {
    vek.closeMe()
    // Without an opener the optional call does nothing.
    vek.window.opener?.refresh('at once')
  }
  function pay(): void {
    // Only the first fault is told, so a missing method shows up once the amount is right.
    const fault = amountFault(order.amount, price) ?? (order.channel ? undefined : '请选择支付方式')
    if (fault) return vek.toast(fault)
    // By now the amount is digits with at most one point and needs no encoding, unlike the id.
    vek.orderPay(
      'wxpay',
      `wxPay/unifiedOrder?totalFee=${order.amount}&payRecordId=${encodeURIComponent(recordId)}`,
      paid,
    )
  }
  function begin(): void {
    // Each tap starts the wait again: taps at 0 and 400 ms lead to one call of `pay`, at 1400 ms.
    clearTimeout(timer)
    timer = setTimeout(pay, rest)
  }
  const choose = () => {
    // Choosing again empties the channel, and `pay` then asks for a method.
    order.channel = order.channel ? '' : 'wx'
  }
  return () => (
    <Page title="订单支付" ground>
      <section class="m-3 rounded-xl bg-white p-4">
        <h2>支付总额</h2>
        <Field
          v-model={order.amount}
          class="mt-2 border-b border-line px-0! text-3xl!"
          label="¥"
          labelWidth="1.2em"
          inputmode="decimal"
          formatter={text => cutAmount(typedNumber(text))}
        />
        <p class="pt-3 text-sm text-muted">可在党费缴纳页面查看应缴费用总额</p>
      </section>
      <label class="m-3 flex cursor-pointer items-center gap-3 rounded-xl bg-white px-4 py-3">
        <span class="text-good">
          <Icon name="wallet" />
        </span>
        <span class="flex-1">微信支付</span>
        <input type="checkbox" class="tick" checked={order.channel === 'wx'} onChange={choose} />
      </label>
      <div class="p-3">
        <Button block type="primary" onClick={begin}>
          确认支付
        </Button>
      </div>
    </Page>
  )
})

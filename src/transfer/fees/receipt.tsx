/*
 * Writes a receipt from the page parameters alone, with no request of its own, giving the amount
 * in digits and again in capital numerals.
 */
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { digitUppercase } from './capital_amount'
import type { ReceiptParams } from './fee_record'

/** Says that a fee has been paid. */
export default function Receipt() {
  const vek = useVek()
  // The same `paid` feeds both forms of the amount: 12.5 is also written 壹拾贰元伍角.
  const { userName, year, month, paid = '', paymenttime, bumenName } = vek.params<ReceiptParams>()
  return (
    <Page title="缴纳凭证" ground>
      <article class="m-3 rounded-xl border-t-4 border-theme bg-white px-5 py-6 leading-loose">
        <h2 class="pb-4 text-center text-xl font-medium">党费收据</h2>
        <p class="indent-[2em] wrap-anywhere">
          兹收到{userName}同志交来{year}年{month}月党费￥{paid}(大写){digitUppercase(paid)}。
        </p>
        <p class="pt-6 text-right">日期:{paymenttime}</p>
        <p class="text-right">{bumenName}</p>
      </article>
    </Page>
  )
}

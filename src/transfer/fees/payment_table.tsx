import { Empty } from 'vant'
import { isVNode } from 'vue'
import { textOf } from '../../core/client/texts'
import type { Pages } from '../../core/kit/lists/pages'
import { Retry } from '../../core/kit/page/retry'

interface Props<T> {
  payments: Pages<T>
  heads: string[]
  /** Of the columns, in per cent; all alike when left out. */
  widths?: number[]
  /** What stands in a row; a cell may be drawn by hand. */
  cells: (payment: T, at: number) => unknown[]
  empty: string
}

/** What somebody has paid and still owes, period by period. */
export function PaymentTable<T>({ payments, heads, widths, cells, empty }: Props<T>) {
  if (!payments.items.length) {
    if (payments.failed) return <Retry onTap={payments.load} />
    return payments.ready ? <Empty description={empty} /> : null
  }
  const row = (payment: T, at: number) => (
    <tr key={at} class="border-b border-line">
      {cells(payment, at).map((cell, place) => (
        <td key={place} class={[!isVNode(cell) && 'px-0.5 py-2 wrap-anywhere tabular-nums']}>
          {isVNode(cell) ? cell : textOf(cell)}
        </td>
      ))}
    </tr>
  )
  return (
    <table class="mx-2 w-[calc(100%-16px)] table-fixed text-center text-cell text-balance">
      <thead class="bg-ground">
        <tr>
          {heads.map((head, at) => (
            <th key={head} class="px-0.5 py-2 text-xs font-medium" style={widths && { width: `${widths[at]}%` }}>
              {head}
            </th>
          ))}
        </tr>
      </thead>
      <tbody>{payments.items.map(row)}</tbody>
    </table>
  )
}

/** A cell that does something; without that it is there, but dead. */
export const actCell = (text: string, onTap: false | (() => void)) => (
  <button
    type="button"
    class="min-h-12 w-full text-theme disabled:text-faint"
    disabled={!onTap}
    onClick={onTap || undefined}
  >
    {text}
  </button>
)

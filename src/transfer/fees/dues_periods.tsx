import { shallowReactive } from 'vue'
import { textOf } from '../../core/client/texts'
import { lastYears, PickField } from '../../core/kit/forms/pick_field'

const halves = [
  ['01', '上半年'],
  ['07', '下半年'],
] as const

/** Dues are kept by half-years, which begin with January or July. */
export const halfOf = (monthtime: unknown): string => {
  const month = textOf(monthtime).at(-1)
  return month ? halves[Number(month) < 7 ? 0 : 1][1] : ''
}

export const owed = (payable: unknown, paid: unknown) => `应缴总数：${payable ?? 0}　实缴总数：${paid ?? 0}`

/** Half a year to choose; `onChoose` is told of another one. */
export function useHalfYear(onChoose?: () => void) {
  const asked = shallowReactive({ year: String(new Date().getFullYear()), half: halves[0][0] as string })
  const choose = (what: keyof typeof asked) => (code: string) => {
    asked[what] = code
    onChoose?.()
  }
  const HalfYear = () => (
    <>
      <p class="px-4 pt-3 text-muted">请选择时间：</p>
      <PickField label="年份" value={asked.year} options={lastYears()} onChange={choose('year')} />
      <PickField label="半年" value={asked.half} options={halves} onChange={choose('half')} />
    </>
  )
  return { asked, HalfYear }
}

/** Payments of one year, which can be changed. */
export const PaidYear = ({ year, onChange }: { year: string; onChange: (year: string) => void }) => (
  <>
    <h2 class="px-4 pt-4 text-lg font-medium">缴费记录</h2>
    <PickField label="缴纳时间：" value={year} options={lastYears()} onChange={onChange} />
  </>
)

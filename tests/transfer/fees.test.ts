/*
 * Checks party fees, from the amount in words to a paid month. The first two tests call the
 * helpers with tables of cases. The last one pays the current month on screen, breaks off the
 * first try, and then compares the demo's record and the dashboard's ratio with what they were
 * before.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { feesOf } from '../../demo/transfer/fees'
import type { RateItem } from '../../src/statistic/statistics_record'
import { digitUppercase } from '../../src/transfer/fees/capital_amount'
import { isDue } from '../../src/transfer/fees/fee_table'
import { amountFault, cutAmount } from '../../src/transfer/fees/order_payment'
import { account, askAs, onScreen, openApp, openScreen, see, tap, until, watchRequests } from '../phone'

test('receipts write amounts in capital numerals', () => {
  // Zeros inside a number keep their unit, as in 101, while zeros at its end are dropped, as in
  // 100. Amounts such as 0.57 and 1.15 are here because multiplying them by 100 falls just short
  // of the whole number, which would lose a 分 if it were cut.
  const amounts: [amount: number | string, text: string][] = [
    [0, ''],
    [0.05, '伍分'],
    [0.5, '伍角'],
    [0.57, '伍角柒分'],
    [1, '壹元'],
    [1.05, '壹元伍分'],
    [1.13, '壹元壹角叁分'],
    [1.15, '壹元壹角伍分'],
    [10, '壹拾元'],
    [12.5, '壹拾贰元伍角'],
    ['12.50', '壹拾贰元伍角'],
    [20.05, '贰拾元伍分'],
    [100, '壹佰元'],
    [101, '壹佰零拾壹元'],
    [300.08, '叁佰元捌分'],
    [1001, '壹仟零佰零拾壹元'],
    [10000, '壹万元'],
    [10000.5, '壹万元伍角'],
    [10001, '壹万零仟零佰零拾壹元'],
    [99999999.99, '玖仟玖佰玖拾玖万玖仟玖佰玖拾玖元玖角玖分'],
    [100000000, '壹亿元'],
    [-3, '欠叁元'],
  ]
  // The amount stands on both sides, so that a failure tells which case it was.
  for (const [amount, text] of amounts) expect([amount, digitUppercase(amount)]).toEqual([amount, text])
})

test('a payment needs the amount that is due, and months ahead cannot be paid', () => {
  // A case without a third entry is accepted. The exact amount passes, although the message speaks
  // of more than what is due.
  const faults: [typed: string, price: number, fault?: string][] = [
    ['', 5, '缴纳金额需大于应缴纳金额'],
    ['4.99', 5, '缴纳金额需大于应缴纳金额'],
    ['5', 5],
    ['6.5', 5],
    ['abc', 5, '请输入正确的数字！'],
    ['5.', 5, '请输入正确的数字！'],
  ]
  for (const [typed, price, fault] of faults) expect([typed, amountFault(typed, price)]).toEqual([typed, fault])
  // Digits after the second decimal are cut, not rounded.
  expect(['12.345', '12.3', '12'].map(cutAmount)).toEqual(['12.34', '12.3', '12'])
  // Counts months from the current one. The current month and unpaid ones before it are due; a
  // later month or one with status 1 is not.
  const due = (ahead: number, status = 0) => {
    const month = dayjs().startOf('month').add(ahead, 'month')
    const record = { _id: '', userName: '', bumenName: '', payable: 5, status }
    return isDue({ ...record, yeartime: month.year(), monthtime: month.format('MM') })
  }
  expect([due(0), due(1), due(-11), due(-1, 1)]).toEqual([true, false, true, false])
})

test('a month is paid once, also when the first try was broken off, and the dashboard knows', async () => {
  const demo = await openApp({ phone: '13800000002' })
  const member = account(demo, '13800000002')
  const year = dayjs().year()
  // Reads the record again at each call, so it shows the state after each step.
  const now = () => feesOf(demo.tenant, member, year)[dayjs().month()]
  const { payable } = now()
  const rate = async () => {
    const { data } = await askAs(demo, '13800000001', 'partyWork/statistics/countPartyFee')
    return data.obj.find(({ orgId }: RateItem) => orgId === member.bumenId).ratio
  }
  const before = await rate()
  openScreen('dy/manage/partyPay/Party_pay')
  await see(`${year}-${dayjs().format('MM')}`)
  const open = [...document.querySelectorAll<HTMLButtonElement>('td button')].filter(
    button => button.textContent === '缴费' && !button.disabled,
  )
  const table = open.at(-1)!.closest('table')!
  // The last open button is the current month's. Its column is checked by the heading, since the
  // cell itself says only 缴费.
  expect(table.tHead!.rows[0].cells[open.at(-1)!.closest('td')!.cellIndex].textContent).toBe('缴纳')
  open.at(-1)!.click()
  await onScreen('dy/manage/partyPay/orderPay')
  await see('微信支付')
  const input = document.querySelector<HTMLInputElement>(
    '[data-screen="dy/manage/partyPay/orderPay"] .van-field__control',
  )!
  input.value = String(payable)
  // Setting the value from code sends no event, so the screen would not learn of the amount
  // without this one.
  input.dispatchEvent(new Event('input', { bubbles: true }))
  await tap('确认支付')
  await see('请选择支付方式')
  await tap('微信支付')
  const asked = watchRequests(demo)
  await tap('确认支付')
  // A second tap while the first is under way must not make a second order; the log below holds
  // one.
  await tap('确认支付')
  await tap('取消支付')
  await see('取消支付!')
  expect(asked.filter(([name]) => name === 'wxPay/unifiedOrder').length).toBe(1)
  // Breaking off leaves the month unpaid, so it can be paid by the next try.
  expect(now().status).toBe(0)
  await tap('确认支付')
  await tap('支付成功')
  await onScreen('dy/manage/partyPay/Party_pay')
  await until(() => expect(now()).toMatchObject({ status: 1, paid: payable }))
  expect(await rate()).toBeGreaterThan(before)
  // Asks the server directly for a month that is paid by now. It has to refuse by itself, whatever
  // the screen offers.
  const order = new URLSearchParams({ totalFee: String(payable), payRecordId: now()._id })
  const again = await demo.fetch(new Request(`http://demo/r/wxPay/unifiedOrder?${order}`))
  expect(await again.json()).toMatchObject({ message: '该月党费已缴纳' })
})

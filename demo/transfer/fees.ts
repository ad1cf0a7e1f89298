import dayjs from 'dayjs'
import type { FeeRecord } from '../../src/transfer/fees/fee_record'
import { type Call, type Endpoints, Refusal, result } from '../answers'
import { memberSince } from '../development/developments'
import { type Order, orders } from '../phone/orders'
import { dice, isMember, type Person, type Tenant, two } from '../tenant/tenant'
import { flows, lastOf } from './engine'

/** What a member pays of the month's income, by how much that is. */
const rates: [upTo: number, share: number][] = [
  [3000, 0.005],
  [5000, 0.01],
  [10000, 0.015],
  [Number.POSITIVE_INFINITY, 0.02],
]

export const yuan = (amount: number) => Math.round(amount * 100) / 100

/** The income that somebody's fees are figured from, all of them whole yuan; it grows a little each year. */
function income({ _id }: Person, year: number): number {
  const first = 3800 + Math.floor(dice(Number(_id))() * 45) * 200
  return first + Math.max(year - 2020, 0) * 200
}

/** What somebody pays each month of a year, and the income that it is figured from. */
export function monthlyFee(person: Person, year = dayjs().year()) {
  const basefee = income(person, year)
  return { basefee, payable: yuan(basefee * rates.find(([upTo]) => basefee <= upTo)![1]) }
}

/** The order by which a record was paid on the phone. */
const paidBy = (tenant: Tenant, recordId: string): Order | undefined =>
  [...orders(tenant).values()].find(({ payRecordId, paid }) => paid && payRecordId === recordId)

/**
 * The treasurer has taken in what was due until two months ago, and a few people owe some months more; the rest is
 * paid on the phone. Whoever came from outside has paid there up to some month.
 */
function collecting(tenant: Tenant): (person: Person, month: string) => boolean {
  const [usual, late] = [1, 4].map(count => dayjs().startOf('month').subtract(count, 'month').format('YYYY-MM'))
  const intakes = flows(tenant).filter(({ nodes }) => nodes[0].orgType === 3)
  return (person, month) => {
    const elsewhere = intakes.find(({ user }) => user === person)?.nodes[0].paymentDateStr ?? ''
    return month < (Number(person._id) % 9 ? usual : late) || month <= elsewhere
  }
}

const recordId = ({ _id }: Person, month: string) => `fee${_id}-${month.replace('-', '')}`

/** The branch that somebody belonged to in a month: the one that the next transfer led away from. */
const branchIn = (tenant: Tenant, person: Person, month: string): string =>
  flows(tenant)
    .filter(flow => flow.user === person && flow.nodes[0].state === 2 && month < lastOf(flow).time.slice(0, 7))
    .sort((a, b) => lastOf(a).time.localeCompare(lastOf(b).time))[0]?.nodes[0].bumenName ?? person.bumenName

function feeOf(tenant: Tenant, person: Person, month: string): FeeRecord {
  const _id = recordId(person, month)
  const [year, monthtime] = month.split('-')
  const { basefee, payable } = monthlyFee(person, Number(year))
  const order = paidBy(tenant, _id)
  const collected = collecting(tenant)(person, month)
  const treasurer = tenant.people.find(({ isrec, bumenId }) => isrec && bumenId === person.bumenId)
  return {
    _id,
    userName: person.name,
    bumenName: branchIn(tenant, person, month),
    basefee,
    payable,
    yeartime: Number(year),
    monthtime,
    status: collected || order ? 1 : 0,
    paid: order ? Number(order.totalFee) : collected ? payable : undefined,
    paymenttime: order?.paidAt ?? (collected ? `${month}-12` : undefined),
    handleName: order ? '线上缴费' : collected ? (treasurer?.name ?? '') : undefined,
  }
}

/** The months of a year up to its end, as in "2026-03"; nobody has records from before they joined. */
function monthsIn(tenant: Tenant, year: number): (person: Person) => string[] {
  const known = year <= dayjs().year() && year >= 2020
  const months = Array.from({ length: known ? 12 : 0 }, (_, at) => `${year}-${two(at + 1)}`)
  const since = memberSince(tenant)
  return person => (isMember(person) ? months.filter(month => month >= since(person).slice(0, 7)) : [])
}

export const feesOf = (tenant: Tenant, person: Person, year: number): FeeRecord[] =>
  monthsIn(tenant, year)(person).map(month => feeOf(tenant, person, month))

/** Of the months that some people had to pay for by now, those that they have paid for. */
export function paidMonths(tenant: Tenant, people: Person[], year: number): { due: number; paid: number } {
  const onPhone = new Set([...orders(tenant).values()].filter(({ paid }) => paid).map(order => order.payRecordId))
  const [monthsOf, isCollected, now] = [monthsIn(tenant, year), collecting(tenant), dayjs().format('YYYY-MM')]
  const months = people.flatMap(person =>
    monthsOf(person)
      .filter(month => month <= now)
      .map(month => isCollected(person, month) || onPhone.has(recordId(person, month))),
  )
  return { due: months.length, paid: months.filter(Boolean).length }
}

/** What a record asks for, if there is such a record. */
export function feeById(tenant: Tenant, id: string): FeeRecord | undefined {
  const [, userId, year, month] = id.match(/^fee(\d+)-(\d{4})(\d{2})$/) ?? []
  const person = tenant.person(userId)
  return person && feeOf(tenant, person, `${year}-${month}`)
}

function ofYear({ tenant, user }: Call, text: string) {
  const year = Number(text)
  if (!year) throw new Refusal('请选择年份')
  return result(feesOf(tenant, user, year))
}

export const fees: Endpoints = {
  'regularPayment/findMyPayRecord': call => ofYear(call, call.fields.year),
  'feerecord/query': call => ofYear(call, call.fields.yeartime),
  /** Up to which month the fees are paid. */
  'feerecord/queryByUserId'({ tenant, user }) {
    const year = dayjs().year()
    const paid = [year - 1, year].flatMap(past => feesOf(tenant, user, past)).filter(({ status }) => status)
    return paid.at(-1) ?? {}
  },
}

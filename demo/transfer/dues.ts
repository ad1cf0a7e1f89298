import dayjs from 'dayjs'
import type { DuesRecord, DuesTotal, MemberDues } from '../../src/transfer/fees/fee_record'
import { type Endpoints, result } from '../answers'
import type { Person, Tenant } from '../tenant/tenant'

/** Half a year of union dues: five yuan a month. */
const half = 30

/** Dues are collected in the second month of each half; a few people still owe theirs. */
function duesOf({ _id }: Person, monthtime: string): DuesRecord {
  const collected = dayjs(`${monthtime}-01`).add(1, 'month')
  const owes = Number(_id) % 7 === 0 && dayjs().diff(collected, 'month') < 6
  const paid = collected.isBefore(dayjs()) && !owes
  return {
    monthtime,
    payable: half,
    paid: paid ? half : undefined,
    status: paid ? 1 : 0,
    paymenttime: paid ? collected.date(15).format('YYYY-MM-DD') : undefined,
  }
}

const unionists = (tenant: Tenant, branch: string) => tenant.members(branch).filter(({ pub }) => !pub)
const sum = (amounts: (number | undefined)[]) => amounts.reduce<number>((all, amount) => all + (amount ?? 0), 0)

export const dues: Endpoints = {
  'memberfeerecord/twoqueryByListBumens': ({ tenant, fields }) =>
    result(
      tenant.branches
        .filter(({ bumenTypeId }) => bumenTypeId === '5')
        .map(({ _id: bumenId, name }): DuesTotal => {
          const records = unionists(tenant, bumenId).map(person => duesOf(person, fields.monthtime))
          return {
            bumenId,
            bumenName: name.replace('党支部', '工会'),
            totalPayable: records.length ? sum(records.map(({ payable }) => payable)) : undefined,
            totalPaid: records.length ? sum(records.map(({ paid }) => paid)) : undefined,
          }
        }),
    ),
  'memberfeerecord/twoqueryByBumenId': ({ tenant, fields }) =>
    result(
      unionists(tenant, fields.bumenId).map((person): MemberDues => {
        const { payable, paid } = duesOf(person, fields.monthtime)
        return { userId: person._id, userName: person.name, payable, paid }
      }),
    ),
  'memberfeerecord/querya'({ tenant, user, fields }) {
    const person = tenant.person(fields.userId) ?? user
    const halves = [`${fields.yeartime}-01`, `${fields.yeartime}-07`]
    return result(halves.filter(month => dayjs(`${month}-01`).isBefore(dayjs())).map(month => duesOf(person, month)))
  },
}

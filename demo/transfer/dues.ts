/*
 * Answers requests about union dues with records figured afresh from the tenant's people and
 * today's date; nothing is stored. duesIn fixes what depends on the half-year and hands back a
 * function that makes one person's record, so a branch's totals, its list of people and somebody's
 * own year agree with each other.
 */
import dayjs from 'dayjs'
import type { DuesRecord, DuesTotal, MemberDues } from '../../src/transfer/fees/fee_record'
import { type Endpoints, result } from '../answers'
import type { Person, Tenant } from '../tenant/tenant'

/** Half a year of union dues: five yuan a month. */
const half = 30

/** Dues are collected in the second month of each half; a few people still owe theirs. */
function duesIn(monthtime: string): (person: Person) => DuesRecord {
  // For 2025-01 this is 1 February 2025. Until then nobody has paid; for six months after it the
  // people whose number divides by seven still owe, and from 1 August everybody counts as paid.
  const collected = dayjs(`${monthtime}-01`).add(1, 'month')
  const isDue = collected.isBefore(dayjs())
  const isRecent = dayjs().diff(collected, 'month') < 6
  const paymenttime = collected.date(15).format('YYYY-MM-DD')
  return ({ _id }) => {
    const paid = isDue && !(isRecent && Number(_id) % 7 === 0)
    return {
      monthtime,
      payable: half,
      paid: paid ? half : undefined,
      status: paid ? 1 : 0,
      paymenttime: paid ? paymenttime : undefined,
    }
  }
}

const unionists = (tenant: Tenant, branch: string) => tenant.members(branch).filter(({ pub }) => !pub)
const sum = (amounts: (number | undefined)[]) => amounts.reduce<number>((all, amount) => all + (amount ?? 0), 0)

export const dues: Endpoints = {
  'memberfeerecord/twoqueryByListBumens'({ tenant, fields }) {
    const duesOf = duesIn(fields.monthtime)
    return result(
      tenant.branches
        .filter(({ bumenTypeId }) => bumenTypeId === '5')
        .map(({ _id: bumenId, name }): DuesTotal => {
          // Without unionists both totals stay undefined, while a branch where nobody has paid yet
          // gets 0 as totalPaid, because sum counts a missing payment as nothing.
          const records = unionists(tenant, bumenId).map(duesOf)
          return {
            bumenId,
            bumenName: name.replace('党支部', '工会'),
            totalPayable: records.length ? sum(records.map(({ payable }) => payable)) : undefined,
            totalPaid: records.length ? sum(records.map(({ paid }) => paid)) : undefined,
          }
        }),
    )
  },
  'memberfeerecord/twoqueryByBumenId'({ tenant, fields }) {
    const duesOf = duesIn(fields.monthtime)
    return result(
      unionists(tenant, fields.bumenId).map((person): MemberDues => {
        const { payable, paid } = duesOf(person)
        return { userId: person._id, userName: person.name, payable, paid }
      }),
    )
  },
  'memberfeerecord/querya'({ tenant, user, fields }) {
    const person = tenant.person(fields.userId) ?? user
    const halves = [`${fields.yeartime}-01`, `${fields.yeartime}-07`]
    // A half is listed from its first day on, a month before its dues can count as paid.
    return result(halves.filter(month => dayjs(`${month}-01`).isBefore(dayjs())).map(month => duesIn(month)(person)))
  },
}

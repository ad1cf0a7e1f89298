import { collection } from '../answers'
import { daysAgo } from '../tenant/module_records'
import type { Tenant } from '../tenant/tenant'
import { type Deed, deedsFrom, usualDeeds, usualPeople } from './deeds'
import { pointRules, pointsFor } from './point_rules'

/** What somebody did in a month, added up: most answers are about thousands of people. */
export interface Tally {
  userId: string
  /** As in "2026-03". */
  month: string
  seconds: number
  points: number
  /** What was taken back counts no more. */
  notes: number
  posts: number
  comments: number
  lessons: number
}

const counted: Record<number, [what: 'notes' | 'posts' | 'comments' | 'lessons', times: number]> = {
  81: ['lessons', 1],
  201: ['notes', 1],
  202: ['notes', -1],
  403: ['posts', 1],
  404: ['posts', -1],
  401: ['comments', 1],
  402: ['comments', -1],
}

interface Account {
  /** The usual ones are left out. */
  deeds: Deed[]
  /** By category. */
  points: Record<string, number>
  /** The months of each year that something was done in, by their number. */
  years: Record<string, Tally[]>
}

function enter(account: Account, { userId, type, seconds = 0, at }: Deed): void {
  account.years[at.slice(0, 4)] ??= []
  const months = account.years[at.slice(0, 4)]
  const month = Number(at.slice(5, 7))
  months[month] ??= {
    userId,
    month: at.slice(0, 7),
    seconds: 0,
    points: 0,
    notes: 0,
    posts: 0,
    comments: 0,
    lessons: 0,
  }
  const tally = months[month]
  tally.seconds += seconds
  const [what, times] = counted[type] ?? []
  if (what && times) tally[what] += times
  const rule = pointRules.get(type)
  if (!rule) return
  tally.points += rule.points
  account.points[rule.category] = (account.points[rule.category] ?? 0) + rule.points
}

type Accounts = Map<string, Account>

function accountOf(accounts: Accounts, userId: string): Account {
  const account = accounts.get(userId) ?? { deeds: [], points: {}, years: {} }
  accounts.set(userId, account)
  return account
}

function accountsOf(deeds: Deed[]): Accounts {
  const accounts: Accounts = new Map()
  for (const deed of deeds) {
    const account = accountOf(accounts, deed.userId)
    account.deeds.push(deed)
    enter(account, deed)
  }
  return accounts
}

/** What days before today gave, which does not change any more. */
const settled = collection(() => ({ day: '', accounts: new Map() as Accounts }))

function pastAccounts(tenant: Tenant, day: string): Accounts {
  const past = settled(tenant)
  if (past.day === day) return past.accounts
  const accounts = accountsOf(deedsFrom(tenant, '').filter(({ at }) => at < day))
  for (const userId of usualPeople(tenant)) {
    const account = accountOf(accounts, userId)
    for (const deed of usualDeeds(tenant, userId)) enter(account, deed)
  }
  Object.assign(past, { day, accounts })
  return accounts
}

/** What everyone did, as it stands at this moment: the whole answer is made from one of these. */
export function bookOf(tenant: Tenant) {
  const day = daysAgo(0)
  const all = [accountsOf(deedsFrom(tenant, day)), pastAccounts(tenant, day)]
  const accounts = (userId: string) => all.flatMap(accounts => accounts.get(userId) ?? [])
  /** The newest first. */
  const deeds = (userId: string) =>
    [...accounts(userId).flatMap(({ deeds }) => deeds), ...usualDeeds(tenant, userId)].sort((a, b) =>
      b.at.localeCompare(a.at),
    )
  return {
    deeds,
    today: (userId: string) => deeds(userId).reduce((sum, { at, type }) => sum + (at >= day ? pointsFor(type) : 0), 0),
    /** All that somebody has, or those of one category. */
    points(userId: string, category?: string): number {
      let sum = 0
      for (const { points } of accounts(userId))
        for (const name in points) if (!category || name === category) sum += points[name]
      return sum
    },
    /** Somebody may have several tallies of one month. */
    tallies: (userId: string, year: number): Tally[] =>
      accounts(userId).flatMap(({ years }) => years[year]?.filter(Boolean) ?? []),
  }
}

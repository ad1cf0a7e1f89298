import dayjs from 'dayjs'
import type { Call } from '../answers'
import { subtree, tops } from '../organization/organization'
import type { Branch, Person } from '../tenant/tenant'

/** What a statistic is asked about: a year, and an organisation with all below it. */
export interface Scope {
  year: number
  /** Those without others below them. */
  branches: Branch[]
  people: Person[]
  /** A moment lies in the year. */
  within: (at: string) => boolean
}

export const thisYear = () => dayjs().year()

/** Each screen has its own names for the same fields. Without an organisation it is what the asking person may see. */
export function scopeOf({ tenant, user, fields }: Pick<Call, 'tenant' | 'user' | 'fields'>): Scope {
  const chosen = tenant.branch(fields.bumenId || fields.BumenId)
  const own = tenant.branch(user.bumenId)
  const seen = tops({ tenant, user })
  const above = chosen ? [chosen] : seen.length ? seen : own ? [own] : []
  const branches = above.flatMap(top => subtree(tenant, top)).filter(({ hasChild }) => !hasChild)
  const ids = new Set(branches.map(({ _id }) => _id))
  const year = Number((fields.year || fields.time || '').slice(0, 4)) || thisYear()
  return {
    year,
    branches,
    people: tenant.people.filter(({ bumenId }) => ids.has(bumenId)),
    within: at => at.startsWith(`${year}-`),
  }
}

/** A part of a whole in per cent, with one decimal at most. */
export const share = (part: number, all: number) => (all ? Math.round((part * 1000) / all) / 10 : 0)

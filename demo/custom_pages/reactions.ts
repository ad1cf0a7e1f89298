import { type Call, collection, type Endpoints } from '../answers'
import type { Tenant } from '../tenant/tenant'

/** Likes and favourites: who gave one to what. */
const given = collection(() => ({ zan: new Map<string, Set<string>>(), favor: new Map<string, Set<string>>() }))

type Kind = 'zan' | 'favor'

function giversOf(tenant: Tenant, kind: Kind, type: string | number, typeId: string): Set<string> {
  const all = given(tenant)[kind]
  const key = `${type}|${typeId}`
  if (!all.has(key)) {
    // Some people were there before this server began.
    const number = Number(typeId.slice(-4)) || 0
    const count = (number * (kind === 'zan' ? 7 : 3)) % (kind === 'zan' ? 23 : 9)
    const start = (number * 13) % tenant.people.length
    all.set(key, new Set(tenant.people.slice(start, start + count).map(({ _id }) => _id)))
  }
  return all.get(key)!
}

/** How many gave one, and whether the asking person is among them. */
export function reaction({ tenant, user }: Call, kind: Kind, type: string | number, typeId: string) {
  const givers = giversOf(tenant, kind, type, typeId)
  return { count: givers.size, mine: givers.has(user._id) }
}

/** Each answers the new count as a bare number. */
const change = (kind: Kind, how: 'add' | 'delete') => (call: Call) => {
  const givers = giversOf(call.tenant, kind, call.fields.type, call.fields.typeId)
  givers[how](call.user._id)
  return givers.size
}

export const reactions: Endpoints = {
  'zan/addZan': change('zan', 'add'),
  'zan/deleZan': change('zan', 'delete'),
  'favor/addFavor': change('favor', 'add'),
  'favor/deleFavor': change('favor', 'delete'),
}

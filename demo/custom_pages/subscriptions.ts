/*
 * Lists the subscription accounts of a tenant and keeps who subscribes to which. Accounts are not
 * stored here: they are the modules below one group, and their position there decides their sign
 * and whether they have labels. The subscriptions are sets of account ids by user, filled in by
 * `own` on first use, which the endpoints read and change directly.
 */
import type { SubscriptionAccount } from '../../src/custom_pages/page/subscriptions'
import { collection, type Endpoints, page, Refusal, result } from '../answers'
import { storeDrawing } from '../phone/files'
import { drawing, type Motif } from '../pictures/drawings'
import { functionModules } from '../tenant/function_modules'
import type { Tenant } from '../tenant/tenant'

const motifs: Motif[] = ['port', 'book', 'lotus', 'people', 'medal', 'farm', 'flag', 'tower']

/** The file id of an account's sign; every sixth account has none. */
export const accountLogo = (at: number) =>
  at % 6 === 5 ? '' : storeDrawing(`account${at % motifs.length}`, drawing(motifs[at % motifs.length], 'gold'))

/** Who subscribes to which accounts; everyone begins with the third of them. */
const subscriptions = collection(() => new Map<string, Set<string>>())

/**
 * The position is counted after filtering, within the group. Index 5 therefore gets no sign, and
 * index 8 starts again with the first motif.
 */
const accountsOf = (tenant: Tenant, groupId: string): SubscriptionAccount[] =>
  functionModules(tenant)
    .filter(({ parentId }) => parentId === groupId)
    .map(({ _id, name }, at) => ({ _id, name, logo: accountLogo(at) }))

/**
 * The tenant must have a module with this code; without one, reading its id throws.
 */
const group = (tenant: Tenant) => functionModules(tenant).find(({ actCode }) => actCode === 'dingYueHao')!._id

function own(tenant: Tenant, userId: string): Set<string> {
  const all = subscriptions(tenant)
  // The default is stored at once, so it is given only the first time. Whoever cancels everything
  // keeps an empty set, which still counts as known. The group needs at least three accounts for
  // this.
  const known = all.get(userId) ?? new Set([accountsOf(tenant, group(tenant))[2]._id])
  all.set(userId, known)
  return known
}

/** Labels of the articles of an account, for all but the last ones. */
const labels = ['动态', '故事', '提醒']

export const subscribing: Endpoints = {
  'subscribe/query': ({ tenant, user }) => result([...own(tenant, user._id)]),
  'subscribe/sub'({ tenant, user, fields }) {
    const { categoryId } = fields
    if (!accountsOf(tenant, group(tenant)).some(({ _id }) => _id === categoryId)) throw new Refusal('该订阅号已停用')
    const set = own(tenant, user._id)
    // One endpoint both subscribes and cancels: delete tells whether the account was in the set,
    // and only if it wasn't is it added.
    const cancelled = set.delete(categoryId)
    if (!cancelled) set.add(categoryId)
    return { success: true, message: cancelled ? '已取消订阅！' : '订阅成功！' }
  },
  'subscribe/queryList'({ tenant, user, fields }) {
    const set = own(tenant, user._id)
    const record = (account: SubscriptionAccount) => ({ ...account, sub: set.has(account._id) ? '1' : '0' })
    // The rows stand beside the other paging values here, which go into params of their own.
    const { data, ...params } = page(accountsOf(tenant, fields.categoryId), fields, record)
    return { data, params }
  },
  'reuseSimilarNewsLabel/query': ({ tenant, fields }) => {
    const at = accountsOf(tenant, group(tenant)).findIndex(({ _id }) => _id === fields.functionCategoryId)
    // An unknown account has index -1 and gets no labels, and neither does any account from the
    // tenth on.
    return result(at < 0 || at > 8 ? [] : labels.map((name, label) => ({ _id: `${label + 1}`, name })))
  },
}

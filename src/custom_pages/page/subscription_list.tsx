/*
 * Lists the accounts of the group whose id comes in as `ids`, page by page, with a toggle on each
 * row. The `sub` flag of an account is the one source of its toggle text. Taps here and changes
 * announced by other screens both end in `change`, which rewrites that flag.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { cutText, orNone } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import type { CustomPageParams } from './page_record'
import {
  hearSubscriptions,
  logoAddress,
  openAccount,
  SubscribeToggle,
  type SubscriptionAccount,
  toggleSubscription,
  toggleText,
} from './subscriptions'

/** All accounts of a group. */
export default defineComponent(() => {
  const vek = useVek()
  const { ids: categoryId } = vek.params<CustomPageParams>()
  const accounts = usePages<SubscriptionAccount>(vek, 'subscribe/queryList', () => ({
    size: 10,
    categoryId,
  }))
  // Turns the text back into the flag that the rows read: 已订阅 becomes "1" and any other text "0".
  // An id that is not among the loaded accounts changes nothing.
  function change(id: string, text: string): void {
    const sub = text === toggleText(true) ? '1' : '0'
    accounts.items = accounts.items.map(account => (same(account._id, id) ? { ...account, sub } : account))
  }
  hearSubscriptions(vek, change)

  function toggle({ _id }: SubscriptionAccount): void {
    toggleSubscription(vek, _id, text => {
      change(_id, text)
      // The event goes to the opener alone; this list needs none, as `change` has just updated it.
      vek.window.opener?.fire('subscribeState', { states: text, ids: _id })
    })
  }

  const row = (account: SubscriptionAccount) => {
    const text = toggleText(same(account.sub, 1))
    return (
      <div key={account._id} class="flex items-center border-b border-line pr-4">
        <button
          type="button"
          class="flex min-w-0 flex-1 items-center gap-3 py-3 pl-4 text-left"
          onClick={() => openAccount(vek, account, text)}
        >
          <img class="size-12 flex-none rounded-full bg-ground object-cover" src={logoAddress(account.logo)} alt="" />
          <span class="min-w-0">{orNone(cutText(account.name, 18, 18, ''))}</span>
        </button>
        <SubscribeToggle text={text} onTap={() => toggle(account)} />
      </div>
    )
  }

  return () => (
    <Page title="全部">
      <PagedList pages={accounts} row={row} empty="暂无订阅号" />
    </Page>
  )
})

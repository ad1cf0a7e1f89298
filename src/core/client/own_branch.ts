import { inOrder } from './in_order'
import { same, type UserRecord } from './records'
import type { AjaxOptions } from './request_client'
import type { Vek } from './vek'

const order = inOrder()

/** Takes over what the server now knows of the signed-in member. */
export function renewMember(vek: Vek, then?: (user: UserRecord) => void, options?: AjaxOptions): void {
  const asked = vek.currentToken()?.access_token
  const isNewest = order()
  const take = (user: UserRecord | null) => {
    const token = vek.currentToken()
    // Somebody else may have signed in meanwhile.
    if (!user?._id || !token || token.access_token !== asked) return
    if (isNewest()) vek.currentUserSet({ user, token })
    then?.(vek.currentUser()!)
  }
  vek.ajax('user/mine', {}, take, { noload: true, quiet: true, present: true, ...options })
}

/** Goes on for whoever belongs to a branch, perhaps since a moment ago; others are offered to apply to one. */
export function inBranch(vek: Vek, branches: string, go: () => void): void {
  const isOutside = () => same(vek.currentUser()?.pub, 1)
  const ask = () =>
    vek.confirm('您还没有加入支部，请选择申请加入', () => vek.open(branches, 'rebmList.html', { parentId: 0 }))
  if (!isOutside()) return go()
  const wait = vek.wait()
  const ended = () => {
    wait.end()
    if (wait.left()) return
    if (isOutside()) ask()
    else go()
  }
  renewMember(vek, undefined, { ended, noload: false, quiet: false })
}

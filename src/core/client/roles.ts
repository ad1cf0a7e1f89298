import { shallowReactive } from 'vue'
import { recordOf } from './records'
import type { AjaxOptions } from './request_client'
import type { Vek } from './vek'

interface Functions {
  /** Each role code that the user holds, mapped to itself. */
  userrole?: Record<string, string>
  /** The user's own branch and person type. */
  bumenId?: string
  bumenName?: string
  type?: number
}

export interface Roles extends Functions {
  /** The server has answered; until then no role is held. */
  known: boolean
  holds: (role: string) => boolean
  /** Whether the user may publish under a classic category; its code stands in that of the role. */
  manages: (actCode?: string) => boolean
  /** Asks again, for a tap that cannot go on without. */
  ask: (then?: () => void, options?: AjaxOptions) => void
}

/**
 * Asks once what the user may do, and again on a return while nobody has said so; the screen shows the answer as soon as
 * it is there. `then` runs with the answer, `ended` in every case.
 */
export function useRoles(vek: Vek, then?: () => void, ended?: () => void): Roles {
  const roles: Roles = shallowReactive({
    known: false,
    holds: (role: string) => roles.userrole?.[role] === role,
    manages: (actCode?: string) => !!actCode && JSON.stringify(roles.userrole ?? {}).includes(`${actCode}Manage`),
    ask(then?: () => void, options?: AjaxOptions) {
      const take = (answer: unknown) => {
        const found = recordOf<Functions>(answer)
        if (!found) return
        Object.assign(roles, found, { known: true })
        then?.()
      }
      vek.ajax('user/myfunction', {}, take, options)
    },
  })
  let asking = false
  function begin(): void {
    asking = true
    const done = () => {
      asking = false
      ended?.()
    }
    roles.ask(then, { nowait: true, awaited: true, ended: done })
  }
  begin()
  vek.window.on('refresh', () => roles.known || asking || begin())
  return roles
}

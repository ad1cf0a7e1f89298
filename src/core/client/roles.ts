import { shallowReactive } from 'vue'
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
}

/** Asks once what the user may do; the screen shows the answer as soon as it is there. */
export function useRoles(vek: Vek): Roles {
  const roles: Roles = shallowReactive({
    known: false,
    holds: (role: string) => roles.userrole?.[role] === role,
  })
  vek.ajax<Functions>('user/myfunction', {}, answer => answer && Object.assign(roles, answer, { known: true }), {
    nowait: true,
  })
  return roles
}

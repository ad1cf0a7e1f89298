import { shallowReactive } from 'vue'
import { inOrder } from '../../client/in_order'
import { recordOf } from '../../client/records'
import type { AjaxOptions, Fields } from '../../client/request_client'
import type { Vek } from '../../client/vek'
import { readPage } from '../lists/pages'

/** What a screen is about, undefined until it has come: `Page` offers another try when it is told of that. */
export interface Loaded<T> {
  value?: T
  /** It did not come when it was last asked for. */
  failed: boolean
  /** Asks for it again; the old one stays until the new one is there. */
  load: (options?: AjaxOptions) => void
}

interface Asking extends AjaxOptions {
  /** Asked for until it has come: a form or a choice begins with it, and goes its own way from there. */
  firm?: true
}

/** What `read` makes of one answer; undefined is none. */
export function useAnswer<T>(
  vek: Vek,
  endpoint: string,
  fields: Fields,
  read: (answer: unknown) => T | undefined,
  then?: (found: T) => void,
  { firm, ...always }: Asking = {},
): Loaded<T> {
  let turn = 0
  const order = inOrder()
  const loaded: Loaded<T> = shallowReactive({
    value: undefined,
    failed: false,
    load(options?: AjaxOptions) {
      const mine = ++turn
      const counts = order()
      let found: T | undefined
      const take = (answer: unknown) => {
        if (answer === null || !counts()) return
        found = read(answer)
        if (found === undefined) return
        loaded.value = found
        then?.(found)
      }
      const ended = () => {
        if (mine === turn) loaded.failed = found === undefined
        options?.ended?.()
      }
      loaded.failed = false
      vek.ajax(endpoint, fields, take, { present: true, ...always, ...options, ended })
    },
  })
  const stays = () => (firm || vek.window.stays) && !(loaded.failed && loaded.value === undefined)
  vek.window.on('refresh', () => stays() || loaded.load({ nowait: true }))
  loaded.load()
  return loaded
}

/** One record in one answer. `then` runs whenever it has come; `always` holds for every request. */
export const useRecord = <T extends object>(
  vek: Vek,
  endpoint: string,
  fields: Fields = {},
  then?: (record: T) => void,
  always?: Asking,
) => useAnswer<T>(vek, endpoint, fields, recordOf, then, always)

/** A whole list in one answer, for a screen that shows nothing without it; see `usePages` for any other list. */
export const useList = <T>(
  vek: Vek,
  endpoint: string,
  fields: Fields = {},
  then?: (rows: T[]) => void,
  always?: Asking,
) => useAnswer<T[]>(vek, endpoint, fields, answer => readPage<T>(answer)?.items, then, always)

import { shallowReactive } from 'vue'
import { recordOf } from '../../client/records'
import type { AjaxOptions, Fields } from '../../client/request_client'
import type { Vek } from '../../client/vek'
import { readPage } from '../lists/pages'

/** What a screen is about, undefined until it has come: `Page` offers another try when it is told of that. */
export interface Loaded<T> {
  value?: T
  /** Asks for it again; the old one stays until the new one is there. */
  load: (options?: AjaxOptions) => void
}

/** What `read` makes of one answer; undefined is none. */
export function useAnswer<T>(
  vek: Vek,
  endpoint: string,
  fields: Fields,
  read: (answer: unknown) => T | undefined,
  then?: (found: T) => void,
  always?: AjaxOptions,
): Loaded<T> {
  const loaded: Loaded<T> = shallowReactive({
    value: undefined,
    load(options?: AjaxOptions) {
      const take = (answer: unknown) => {
        const found = answer === null ? undefined : read(answer)
        if (found === undefined) return
        loaded.value = found
        then?.(found)
      }
      vek.ajax(endpoint, fields, take, { ...always, ...options })
    },
  })
  loaded.load()
  return loaded
}

/** One record in one answer. `then` runs whenever it has come; `always` holds for every request. */
export const useRecord = <T extends object>(
  vek: Vek,
  endpoint: string,
  fields: Fields = {},
  then?: (record: T) => void,
  always?: AjaxOptions,
) => useAnswer<T>(vek, endpoint, fields, recordOf, then, always)

/** A whole list in one answer, for a screen that shows nothing without it; see `usePages` for any other list. */
export const useList = <T>(vek: Vek, endpoint: string, fields: Fields = {}, then?: (rows: T[]) => void) =>
  useAnswer<T[]>(vek, endpoint, fields, answer => readPage<T>(answer)?.items, then)

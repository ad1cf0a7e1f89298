import type { Fields } from '../../core/client/request_client'
import type { Vek } from '../../core/client/vek'
import type { FunctionRecord } from '../../core/kit/modules/module_tiles'

/** What the list of tasks can be narrowed to. */
export interface TaskFilter {
  title: string
  state: string
  start: string
  end: string
  branch: string
}

/** What a row knows of the list that it stands in. */
export interface RowList {
  vek: Vek
  /** The category whose records these are. */
  category: FunctionRecord
  /** Asks for the first page again, in a list that does not follow by itself what its rows open. */
  reload?: () => void
}

/** How the records of one kind of category are asked for and shown; a category without a kind has no list. */
// biome-ignore lint/suspicious/noExplicitAny: each kind has records of its own
export interface ListKind<T = any> {
  endpoint: string
  method?: 'GET'
  /** All fields but the page, so the size too. */
  fields: (category: FunctionRecord, filter: TaskFilter) => Fields
  /** The first answer holds all that is shown. */
  once?: boolean
  /** `at` counts from 0 through all pages. */
  row: (item: T, list: RowList, at: number) => unknown
  /** The heading of a table. It comes with the first rows; a list with a filter has it always. */
  head?: () => unknown
  /** The rows are cards on a grey ground. */
  ground?: boolean
  /** Has the search and the filter of tasks above it. */
  filtered?: boolean
}

export type ListKinds = Record<number, ListKind>

import type { Fields } from '../core/client/request_client'
import type { ChartRecord } from '../core/kit/charts/chart_record'
import type { rankings } from '../mine/points/rankings'
import type { Params } from '../platform/windows/windows'

/** What a figure is asked for. */
export interface Scope {
  year: number
  /** Id of an organisation; empty for all that the user may see. */
  branch: string
  branchName: string
  /** A code that the server gives its own meaning. */
  kind: number
}

/** A year, an organisation out of the tree or found by its name, or one of some names, whose codes count from 1. */
export type Choice = 'year' | 'tree' | 'search' | 'chineseSearch' | string[]

export interface Ring {
  name: string
  count?: number | string
  /** The share as it is to be read. */
  percent?: number | string
}

/** What one answer is drawn as. */
export type Drawing = { title?: string } & (
  | { chart: ChartRecord; opens?: (at: number) => readonly [page: string, params: Params] }
  | { rings: Ring[] }
  | { rows: [label: string, value: unknown][] }
  /** Where titles are fewer than columns, the last spans the others. */
  | { head: string[]; lines: unknown[][] }
)

export interface Figure {
  endpoint: string
  fields?: (scope: Scope) => Fields
  /** Undefined when the answer is none; an empty list is drawn as such. */
  read: (answer: unknown, scope: Scope) => Drawing[] | undefined
  /** Stands until the first answer. */
  before?: Drawing[]
}

export interface Card {
  title: string
  note?: string | ((scope: Scope) => string)
  mark?: string
  choices?: Choice[]
  figures: Figure[]
}

export interface Section {
  title: string
  cards?: Card[]
  /** Of persons and of branches. */
  rankings?: [people: keyof typeof rankings, branches: keyof typeof rankings]
}

export interface Dashboard {
  title: string
  /** Hold for all sections: the one on display loads anew with each choice, and each one whenever it is shown. */
  choices?: Choice[]
  fields?: (scope: Scope) => Fields
  sections: Section[]
}

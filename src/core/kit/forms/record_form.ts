import type { Check, Draft } from '../../client/form_check'
import type { Bare } from '../../client/records'
import type { Fields } from '../../client/request_client'
import type { Vek } from '../../client/vek'
import { plainText } from '../display/plain_text'
import type { MomentBounds, Precision } from './moment_sheet'
import type { Voice } from './submission'
import type { EditorTool } from './text_tools'

/** Formatted text that says something. */
export const written = (markup: string): boolean => plainText(markup) !== ''

// biome-ignore lint/suspicious/noExplicitAny: every endpoint and every picker answers in its own way
type Answer = any

interface Common {
  /** The name under which the request carries it. */
  field: string
  label: string
  required?: boolean
  /** The placeholder, or a note beside the label of what has none. */
  hint?: string
  /** Further fields that it fills: what they lack is shown here. */
  faults?: readonly string[]
  /** A row that does not show is not checked; what it holds is sent all the same. */
  shown?: (draft: Draft) => unknown
  /** Other screens answer with events: what one brings goes into the draft. */
  hears?: Record<string, (detail: Answer, draft: Draft) => Draft>
}

interface Kinds {
  text: {
    /** What remains of a number after every keystroke. */
    keeps?: (text: string) => string
    /** So long that it stands below its label. */
    long?: true
    /** Only whole numbers are taken: the keyboard has no point. */
    whole?: true
    /** Numbers below zero are taken: the keyboard has a minus. */
    signed?: true
    /** Stands behind the text: what a number counts. */
    unit?: string
  }
  /** Room for so many lines at first. */
  area: {
    lines?: number
    /** Has the keyboard from the start. */
    first?: true
    /** A button beside the text, for what can be chosen as well as written. */
    chooser?: { text: string; open: (vek: Vek) => unknown }
  }
  /** Formatted text. */
  editor: { tools?: readonly EditorTool[] }
  /** Can only be read. */
  fact: object
  /** Sends 1 or 0; `text` stands beside the box when it says more than the label. */
  tick: { text?: string }
  radio: { options: readonly (readonly [code: string, text: string])[] }
  /** The same in a sheet, for more of them. */
  pick: { options: readonly (readonly [code: string, text: string])[] }
  /** Several words of a few; what is chosen is a list. */
  ticks: { options: readonly string[]; locked?: boolean }
  /** One of the records that an endpoint answers; `text` is the field that holds its name. */
  option: {
    text: string
    options: {
      endpoint: string
      fields?: (draft: Draft) => Fields
      only?: (record: Answer) => boolean
      /** What a record without a name is called. */
      nameOf?: (record: Answer) => string
    }
  }
  moment: {
    precision?: Precision
    /** Stands over the sheet in place of the label. */
    title?: string
    needs?: Check
    bounds?: (draft: Draft) => MomentBounds
  }
  /** Filled on another screen. */
  choice: {
    /** What must be there first. */
    needs?: Check
    open: (vek: Vek, draft: Draft) => unknown
    /** What was chosen can be put in other words. */
    typed?: true
  }
  /** New ones are uploaded when the form is sent. */
  pictures: {
    limit?: number | ((draft: Draft) => number)
    /** So many can be picked at once whatever room there is. */
    picks?: number
    /** They come from the gallery alone, as they do with `atOnce`. */
    gallery?: true
    /** They come from the gallery and are uploaded as soon as they are picked, into one of the two storages. */
    atOnce?: 'private' | 'public'
    /** With `atOnce`: they may also come from the camera, and show once they have arrived. */
    camera?: true
    /** The tile that adds stands first; it does so with `atOnce`, unless this says no. */
    addFirst?: boolean
    /** Those that are uploaded with the form go into the public storage. */
    isPublic?: true
    /** They are kept as they are, and not cut to squares. */
    uncut?: true
    /** What the record holds already stays; only new ones can be taken out again. */
    firm?: true
    /** The request names the new ones before those that were stored. */
    newFirst?: boolean
    /** A film may stand in place of the pictures; the request then carries it by this name. */
    film?: string
  }
}

/** Drawn by hand, below its label if it has one. */
interface OwnRow {
  kind: 'own'
  label?: string
  required?: boolean
  hint?: string
  /** The fields that it fills: what they lack is shown here. */
  faults?: readonly string[]
  draw: (draft: Draft) => unknown
  shown?: (draft: Draft) => unknown
}

export type RowOf<K extends keyof Kinds> = { kind: K } & Common & Kinds[K]
export type FieldRow = { [K in keyof Kinds]: RowOf<K> }[keyof Kinds]
export type Row<F extends string = string> = (FieldRow & { field: F }) | OwnRow

export interface Action<F extends string = string> {
  text: string
  /** Stands in the title bar. */
  bar?: boolean
  /** In the order in which they are told, one at a time. */
  checks?: readonly Check<F>[]
  /** Has to be agreed to. */
  question?: (draft: Draft) => string
  /** The question comes before the checks. */
  asksFirst?: boolean
  /** What comes before it is sent, such as another screen; `send` goes on. */
  first?: (vek: Vek, draft: Draft, send: () => void) => void
  /** The endpoint that saves. */
  save: string
  /** The request, where it is not just what is `sent` of the draft; there lists of pictures stand as their ids. */
  fields?: (sent: Draft, draft: Draft) => Fields
  /** The endpoint's answer has neither `success` nor `status`. */
  bare?: Bare
  /** `done` needs the saved record. */
  record?: boolean
  failed?: string
  /** How a failure is told, where faults are told otherwise. */
  voice?: Voice
  done: (vek: Vek, answer: Answer, draft: Draft) => void
}

/**
 * A form as data. What stands in it has the names of the request's fields, so that it is the request; names that begin
 * with "$" stay on the phone.
 */
export interface RecordForm<F extends string = string, S extends Draft = Draft> {
  title: string
  /** The title, where a record that was asked for gives it. */
  titled?: (draft: Draft) => string
  /** White blocks of rows; a text is the heading of its block. */
  rows: readonly (readonly (string | Row<F>)[])[]
  /** First values, and fields without a row. */
  start?: S
  /**
   * Records that are asked for first, and what they put into the form; nothing where one lacks what it must have. The
   * form waits for all that are not optional.
   */
  loads?: {
    endpoint: string
    fields?: Fields
    method?: 'GET'
    optional?: boolean
    /** The answer may say that there is no such record yet; a refusal, too, where it is "refused". */
    mayLack?: true | 'refused'
    take: (record: Answer, draft: Draft) => Draft | false | undefined
  }[]
  actions: Action<NoInfer<F> | Extract<keyof S, string>>[]
  /** Stands in the title bar and leads to another screen. */
  link?: { text: string; open: (vek: Vek) => unknown }
  /** What a button does that leaves the form without saving. */
  cancel?: (vek: Vek) => void
  /** What that button says in place of 取消. */
  cancelText?: string
  /** Drawn in place of rows and buttons. */
  instead?: (draft: Draft) => unknown
  /** What the questions of its actions are answered with. */
  answers?: { yes: string; no: string }
  /** How faults and failures are told. */
  voice?: Voice
  /** Said to a further tap while a request is under way. */
  busy?: string
}

/** Rows that several forms share. */
export const rowsOf = <F extends string>(...rows: Row<F>[]): Row<F>[] => rows

/** Has the compiler look at the names in checks. */
export const form = <F extends string, S extends Draft>(made: RecordForm<F, S>) => made as unknown as RecordForm

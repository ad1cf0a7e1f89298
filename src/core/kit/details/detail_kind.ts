import type { DownloadRegistry, RemoteFile } from '../../client/download_store'
import type { Fields } from '../../client/request_client'
import type { Vek } from '../../client/vek'
import type { IconName } from '../display/icon'
import type { Card } from '../display/record_card'
import type { StateLook } from '../display/state_badge'
import type { SignInName } from '../tickets/sign_in_kinds'

/** A page about one record: which answers it is made of, what it shows of them, and what can be done. */
export interface DetailKind<R, A> {
  title: string | ((record: R) => string)
  /** The parameter that names the record. */
  param: string
  /** What is asked, side by side; each answer gets the name that its request stands under. */
  reads: (id: string) => { [name in keyof A]: readonly [endpoint: string, fields: Fields, method?: 'GET'] }
  /** Nothing: the page offers another try. */
  record: (answers: Partial<A>) => R | undefined
  /** Several pages get titles and can be swiped. */
  pages: (record: R, look: Look<A>) => DetailPage[]
  /** They stand at the foot of the first page. */
  buttons?: (record: R, look: Look<A>) => (DetailButton | false | undefined)[]
  /** Who runs it, by user id; else the record's `userId`. */
  organiser?: (record: R) => unknown
  /** Whoever holds this role runs it as well. */
  role?: string
  /** What `ticket` buttons sign in to. */
  signIn?: SignInName
  /** The record has come for the first time. */
  arrived?: (record: R, look: Look<A>) => void
}

/** What a page depends on beside its record. */
export interface Look<A> {
  answers: Partial<A>
  vek: Vek
  /** The id that the page was opened with. */
  id: string
  /** The user runs what the page is about. */
  organises: boolean
  /** The phone's clock in ms; what reads it follows it. */
  readonly now: number
}

export interface DetailPage {
  title?: string
  /** Follows the title in brackets. */
  count?: number | string
  blocks: (Block | false | undefined)[]
}

/** What a tap does. */
export type Act = (vek: Vek) => void

interface BlockFrame {
  /** Begins a section; a block without one goes on in the section above. */
  title?: string
  /** In brackets beside the title. */
  note?: string
  /** Follows the title, in smaller letters. */
  mark?: string
  /** Stands there while the block holds nothing. */
  none?: string
  /** The same, as a button. */
  add?: { text: string; act: Act }
  /** All of the block can be tapped. */
  open?: Act
}

type Content =
  | { heading: string; badge?: StateLook; markup?: true }
  | { text: unknown }
  | { banner: string | undefined }
  | { facts: (readonly [icon: IconName, text: unknown])[] }
  | { pictures: string[] | undefined; previews?: string[]; group?: true | string[] }
  /** Stands where there is no picture. */
  | { blank: IconName }
  | { files: RemoteFile[]; registry?: DownloadRegistry }
  /** Files that only a computer opens. */
  | { names: string[] | undefined; hint: string }
  /** Of people, unless another unit is named. */
  | { counts: (readonly [label: string, count?: number])[]; unit?: string }
  | { people: DetailPerson[] | undefined; screen?: string }
  | { lines: string[] | undefined }
  | { cards: Card[] | undefined }
  /** Small figures side by side. */
  | { labels: string[] }
  /** What is told, below what it is. */
  | { label: string; value: string }
  /** The first of many, each with a screen of their own, and the way to them all. */
  | { faces: DetailPerson[]; label: string; screen: string; all: Act | false }

export type Block = BlockFrame & Content

export interface DetailPerson {
  _id?: string
  name: string
  avatar?: string
}

export interface DetailButton {
  text: string
  /** The one that is most likely wanted. */
  main?: boolean
  /** With colours it only tells how things stand. */
  look?: Partial<StateLook>
  /** Shows a sign-in ticket, sends a change, or whatever else. Without it the button cannot be tapped. */
  act?: 'ticket' | { send: string; fields: Fields; done: string } | Act | false
}

/** Opens a screen. */
export const to =
  (screen: string, params: object = {}): Act =>
  vek =>
    vek.open(screen, { ...params })

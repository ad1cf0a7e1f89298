import { cutText, orNone } from '../core/client/texts'

/** One branch of the organisation tree, as far as an answer fills it. */
export interface BranchRecord {
  _id: string
  name: string
  /** "0" for a branch of the top level. */
  parentId?: string
  hasChild?: boolean
  bumenTypeId?: string
  pname?: string
  /** The letter key of the name; its first character is the branch's letter in alphabetical lists. */
  upperCaseSpell?: string
  bumenList?: BranchRecord[]
  /** Trees that also hold people name a record by this instead. */
  id?: string
  /** Not to be chosen, where a picker heeds it. */
  chkDisabled?: boolean
}

/** Sub-branches by the id of their parent; the top level stands under "0". */
export type BranchTree = Record<string, BranchRecord[]>

export interface RoleTreeAnswer {
  tree: BranchTree
  bumen: BranchTree
}

/** One person, as lists and pickers show one. */
export interface PersonItem {
  _id: string
  name: string
  avatar?: string
  bumenName?: string
  postName?: string
  type?: number
  gender?: number
  upperCaseSpell?: string
  laborRepresentative?: boolean
  duty?: string
  youthOrganizationName?: string
}

/** A part of the tree with its people by branch; `url` is its top, or several tops. */
export interface SubtreeAnswer {
  bumen: BranchTree
  user: Record<string, PersonItem[]>
  url: BranchRecord | BranchRecord[]
}

/** A chosen person. */
export interface Chosen {
  id: string
  name: string
}

/** What the screens of the organisation and its people are opened with. */
export interface OrganizationParams {
  /** The module that the screen belongs to; it decides who is listed. */
  actCode?: string | null
  /** The organisation system. */
  frameworkType?: number | string
  /** A branch. */
  pageid?: string
  pagename?: string
  /** A person. */
  myid?: string
}

/** What pickers of branches and people are opened with. */
export interface PickerParams {
  /** The role, or the module, that limits what is offered. */
  actCode?: string | null
  type?: number | string
  /** What a query's condition allows. */
  userScope?: string[]
  types?: number | string
  /** The branch that the form holds, or whose people are offered. */
  peoplesectionid?: string
  sectionname?: string
  peoplesection?: string
  /** Tells several fields of one form apart. */
  selId?: string
  /** The same for the lists of an evaluation. */
  isresult?: boolean
  /** The people chosen so far; where one of them is wanted, all who can be. */
  selectArr?: (Chosen | PersonItem)[]
  selecteId?: string
  /** What the person is wanted for. */
  peopleType?: number
  /** The organisation system that people are chosen from. */
  branchid?: string
}

/** What a chain of branches is opened with, and the list of people that it may end in. */
export interface ChainParams {
  actCode?: string
  title?: string
  parentId?: number | string
  bumenId?: string
  bumenName?: string
  /** The people chosen so far, joined by commas. */
  ids?: string
  names?: string
}

const personTypes: Record<number, string> = {
  0: '群众',
  1: '积极分子',
  2: '发展对象',
  3: '预备党员',
  4: '正式党员',
  5: '入党申请人',
  6: '共青团员',
}

export const personType = (code: unknown): string => personTypes[Number(code)] ?? personTypes[0]

/** The organisation systems, and the field of a person that names the organisation in each. */
export const frameworkTypes = {
  0: { name: '党组织', field: 'bumenName' },
  1: { name: '工会', field: 'organizationName' },
  2: { name: '共青团', field: 'youthOrganizationName' },
  3: { name: '行政', field: 'partyBumenName' },
} as const

/** A post or an organisation, as far as it has room below a name. */
export const shortLine = (text: unknown): string => orNone(cutText(text, 15, 15, ''))

import { same } from '../core/client/records'
import { textOf } from '../core/client/texts'

/** People or branches are measured by rules, which hang on the leaves of a tree. */
export interface AssessmentRecord {
  _id: string
  title: string
  /** The name of its kind. */
  typeName: string
  assessState: number | string
  /** Who launched it, and for which time. */
  bumenName?: string
  cycleName?: string
  /** 1: whoever is assessed gives scores too. */
  yesNoSelf?: number | string
  /** 1: every rule is worth `fullScore`, and not its own. */
  scoreType?: number | string
  fullScore?: number | string
  /** When scores are given, in ms. */
  startMarkDate: number
  endMarkDate: number
  formtStartfillDate?: string
  formtEndfillDate?: string
  formtStartMarkDate?: string
  formtEndMarkDate?: string
}

export const assessmentStates: Record<number, { text: string; color: string }> = {
  0: { text: '未开始', color: '#f34838' },
  1: { text: '进行中', color: '#67b9ee' },
  2: { text: '已完成', color: '#21a018' },
  3: { text: '已结束', color: '#21a018' },
}

/** What somebody may do in an assessment; 1 grants it. */
export interface AssessmentRights {
  tianBao?: number | string
  pingYi?: number | string
  jieGuo?: number | string
  guanLi?: number | string
}

/** A person or a branch in an assessment. */
export interface AssessedRecord {
  _id: string
  /** Of the person or the branch itself. */
  ckid: string
  ckName: string
  /** 1: a person. */
  type: number | string
  ckBumenName?: string
  ckPhoto?: string
  /** -1 too early, 0 not handed in, 1 handed in. */
  fill: number | string
  /** 1: scored by whoever asks. */
  check?: number | string
  formtStartfillDate?: string
  formtEndfillDate?: string
  formtStartMarkDate?: string
  formtEndMarkDate?: string
  selfScoretotal?: number | string
  evalScoretotal?: number | string
  partyAssess: AssessmentRecord
}

/** What is done stands back behind what is still to do. */
export const stateColor = (state: unknown): string => (textOf(state).startsWith('已') ? 'text-muted' : 'text-theme')

export const fillStates: Record<number, string> = { '-1': '未开始', 0: '未填报', 1: '已填报' }

/** What is measured; the rules hang on those that nothing else hangs on. */
export interface Indicator {
  _id: string
  /** "0" for those at the top. */
  parentId: string
  name: string
  totalScore: number | string
}

/** A rule as it has been filled in and scored for one who is assessed. */
export interface RuleEntry {
  _id: string
  partyAssess: Pick<AssessmentRecord, 'yesNoSelf' | 'scoreType' | 'fullScore'>
  assessRule: { standard: string; score: number | string; oder?: number | string }
  selfScore?: number | string
  content?: string
  images?: { fileId: string }[]
  /** "1" filled in, "2" closed. */
  fillSubm?: number | string
  evalScore?: number | string
  scoreexplain?: string
  /** 0 scored, 1 closed. */
  check?: number | string
}

export const scoresSelf = ({ yesNoSelf }: Pick<AssessmentRecord, 'yesNoSelf'>): boolean => same(yesNoSelf, 1)

export interface AssessmentSummary {
  title: string
  assessState: number | string
  dayNum: number | string
  idsUserName?: string[]
  aduiIdUserName?: string[]
  aduiIdTrueUserName?: string[]
  aduiIdFalseUserName?: string[]
  qualifiedUserName?: string[]
  noQualifiedUserName?: string[]
  maxUser?: string
  minUser?: string
  fileNum?: number | string
  imgNum?: number | string
}

/** What the lists of a kind are opened with: 1 people, 2 branches. */
export interface ListParams {
  type?: 1 | 2
}

/** What an assessment is opened with. */
export interface AssessmentParams extends AssessmentRights {
  pageid: string
}

/** What the rules are opened with for one who is assessed. */
export interface SheetParams {
  /** The assessment, by either name. */
  pageid?: string
  relubigid?: string
  ckid: string
  ckname?: string
  type?: number | string
  title?: string
  fill?: number | string
  check?: number | string
  /** "jieguo": to look at the result, whose id is `scoreid`. */
  who?: string
  scoreid?: string
}

/** What one rule is opened with. */
export interface RuleParams {
  goid: string
  /** The text of what was tapped. */
  editor: string
  assessType?: number | string
  /** 2: to look at the result. */
  types?: 1 | 2
}

/** Only looked at. */
export const closed = '查看'

/** What a field for scores keeps of a text: one number with at most two decimals. */
export const scoreText = (text: string): string => text.match(/\d+(\.\d{0,2})?/)?.[0] ?? ''

/** From when until when; the second date goes without the year that both have. */
export const period = (start: unknown, end: unknown): string => {
  const [from, to] = [textOf(start), textOf(end)]
  // A line may end between the two, but not inside one.
  const whole = (time: string) => time.replaceAll('-', '-\u2060').replace(' ', '\u00a0')
  return `${whole(from)}-${whole(to.slice(from.slice(0, 5) === to.slice(0, 5) ? 5 : 0))}`
}

/** Without dots at its end. */
export const firstLetters = (text: unknown, most: number): string => [...textOf(text)].slice(0, most).join('')

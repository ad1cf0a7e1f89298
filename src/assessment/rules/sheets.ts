import { same } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import { textOf } from '../../core/client/texts'
import { closed, type RuleEntry, type RuleParams, type SheetParams, scoresSelf } from '../assessment_record'

/** What is done with the rules on a page: those who are assessed fill them in, others give scores. */
export interface Sheet {
  title: string
  /** Asked for with the rules. */
  asked: Fields
  hint: string
  worth: (entry: RuleEntry) => unknown
  score: (entry: RuleEntry) => unknown
  /** Whether the score can be given on the page itself. */
  isOpen: (entry: RuleEntry) => boolean
  /** What the way to the rule's own screen says. */
  way: (entry: RuleEntry) => string
  /** Screen and parameters of that way. */
  opens: [screen: string, params?: Partial<RuleParams>]
  /** Endpoint, fields, and what changes in the entry once the server has taken the score. */
  save: (entry: RuleEntry, score: string) => [endpoint: string, fields: Fields, changes: Partial<RuleEntry>]
  /** What has to be there before all of it is handed in. */
  isMissing: (entry: RuleEntry) => boolean
  /** What may be left as it is, but is asked about first. */
  isBlank?: (entry: RuleEntry) => boolean
  /** Nothing once it has been handed in. */
  handIn?: [endpoint: string, fields: Fields]
}

const lacks = (score: unknown) => textOf(score) === ''

const filling = ({ ckid, fill }: SheetParams, assessId?: string): Sheet => ({
  title: '考核填报',
  asked: {},
  hint: '请填报',
  opens: ['fill'],
  worth: ({ assessRule }) => assessRule.score,
  score: ({ partyAssess, selfScore }) => (scoresSelf(partyAssess) ? selfScore : '--'),
  isOpen: ({ partyAssess, selfScore, fillSubm }) => scoresSelf(partyAssess) && lacks(selfScore) && !same(fillSubm, 2),
  way: ({ fillSubm }) => (same(fillSubm, 1) ? '编辑' : same(fillSubm, 2) ? closed : '填报'),
  save: ({ _id }, selfScore) => [
    'assessRecord/fillForm',
    { selfScore, _id, fillSubm: 1 },
    { selfScore, fillSubm: '1' },
  ],
  isMissing: ({ partyAssess, selfScore, fillSubm }) =>
    scoresSelf(partyAssess) && lacks(selfScore) && !same(fillSubm, 2),
  isBlank: ({ fillSubm }) => !same(fillSubm, 1) && !same(fillSubm, 2),
  handIn: same(fill, 1) ? undefined : ['assessRecord/saveFill', { assessId, ckid }],
})

/** The server may fill in a nought where no score has been given yet. */
const given = ({ check, evalScore }: RuleEntry) => (same(check, 0) || same(check, 1) ? evalScore : undefined)

function scoring({ ckid, check, who }: SheetParams, assessId?: string): Sheet {
  const isResult = who === 'jieguo'
  const types = isResult ? 2 : 1
  return {
    title: isResult ? '考核结果查询' : '考核评分',
    asked: { type: types },
    hint: '请评分',
    opens: ['score', { types }],
    worth: ({ partyAssess, assessRule }) => (same(partyAssess.scoreType, 1) ? partyAssess.fullScore : assessRule.score),
    score: given,
    isOpen: entry => !same(entry.check, 1),
    way: entry => (same(entry.check, 1) ? closed : same(entry.check, 0) ? '编辑' : '评分'),
    save: ({ _id }, evalScore) => ['assessRecord/evaluate', { evalScore, _id }, { evalScore, check: 0 }],
    isMissing: entry => lacks(given(entry)) && !same(entry.check, 1),
    handIn: same(check, 1) ? undefined : ['assessRecord/saveEvaluate', { partAssessId: assessId, userId: ckid }],
  }
}

export const sheets = { filling, scoring }

/*
 * Builds the demo evaluations and works out scores from the answers given about each person.
 * Evaluations are generated per category, and all of them share one list of criteria, put under
 * ids of their own by measure. Answers live per tenant in said, and each way to them through
 * answersTo first lets seed invent some for that person and evaluation. Scores run from worth
 * through quotaScore to addUp, and totals keeps the outcome until keep stores another answer.
 */
import type {
  ListedEvaluation,
  Quota,
  QuotaClass,
  RuleOption,
} from '../../src/assessment/evaluations/evaluation_record'
import { collection, Refusal } from '../answers'
import { storeDrawing } from '../phone/files'
import { drawing } from '../pictures/drawings'
import { daysAgo, lines, recordId, recordsOf, titled } from '../tenant/module_records'
import { isMember, type Person, type Tenant } from '../tenant/tenant'
import { sum } from './assessments'

const checkNames = ['年度党建考核', '半年考核', '第Q季度党建考核', '专项工作考核', '示范支部创建考核', '安全履职考核']
const appraisalNames = ['年度民主评议', '半年评议', '支部班子民主评议', '党员互评']

export interface Evaluation extends ListedEvaluation {
  functionCategoryId: string
  /** In days from today. */
  begins: number
}

/** Assessments (22) and democratic appraisals (21), of persons and of organisations. */
export const evaluations = recordsOf<Evaluation>([21, 22], (category, place) => {
  const names = category.functionType === 22 ? checkNames : appraisalNames
  // A row past the end of the names has no name of its own; that absence is what gives it state 2,
  // a monthly title and an earlier start below.
  return Array.from({ length: category.actCode === 'dangJianKaoHe' ? 18 : names.length }, (_, at) => {
    // Below those of every state stand the ones of past months.
    const finishState = names[at] ? [1, 2, 0][at % 3] : 2
    // The array is indexed by state: 5 days ahead for 0, 10 days ago for 1, 60 days ago for 2.
    // Unnamed rows go back 30 days each: after six names, row 6 gives (6 - 6 - 2) * 30 = -60 and
    // row 7 gives -90.
    const begins = names[at] ? [5, -10, -60][finishState] : (names.length - at - 2) * 30
    return {
      _id: recordId(category, at),
      functionCategoryId: category._id,
      begins,
      name: titled(names[at] ?? 'M月考核', daysAgo(-begins)),
      frameworkType: at % 5 === 4 ? 3 : (at + place) % 3,
      checkType: at % 2 ? 2 : 1,
      finishState,
      selfTimeState: finishState === 2 ? 1 : 2,
      otherTimeState: finishState === 1 ? -1 : 1,
      ruleSettingType: 1 + (at % 2),
    }
  })
})

/**
 * An unknown id ends in a Refusal, so callers can use the result without checking it.
 */
export function evaluation(tenant: Tenant, id = ''): Evaluation {
  const found = evaluations(tenant).find(({ _id }) => _id === id)
  if (!found) throw new Refusal('没有找到这次评议')
  return found
}

export const optionRule = '8801'
/** With what each is worth when it is added up. */
export const options: (RuleOption & { worth: number })[] = [
  { _id: '1', name: '优秀', worth: 1 },
  { _id: '2', name: '合格', worth: 0.8 },
  { _id: '3', name: '基本合格', worth: 0.6 },
  { _id: '4', name: '不合格', worth: 0 },
]
/**
 * An evaluation is rated either by options or by points; rows with an even index get options.
 */
export const hasOptions = ({ ruleSettingType }: Evaluation) => ruleSettingType === 1

/**
 * The dotted number gives the tree. A dotted row with a score is a criterion, a row without one is
 * a class, and a top row is a class despite its score. Top scores equal what lies below them (30 =
 * 10 + 10 + 10) and add up to 100, which the grade limits in addUp count on.
 */
const criteria = lines(`
1|政治觉悟|30
1.1|理论学习|
1.1.1|坚持学习，在学懂弄通做实上下功夫。|10
1.1.2|在重大问题上立场坚定、旗帜鲜明。|10
1.2|遵守党章党规，执行组织决定。|10
2|履职尽责|40
2.1|爱岗敬业，按时完成各项任务。|20
2.2|勇于担当，主动解决难题。|20
3|廉洁自律|30
3.1|遵守廉洁从业规定，没有违规违纪行为。|30`)

/**
 * Shared by all tenants, as the outcome depends on nothing but the id and the fixed criteria.
 * Callers get the same objects each time and must not change them.
 */
const known = new Map<string, ReturnType<typeof measure>>()

/** The classes of an evaluation and the criteria in them have its id before their own. */
export function measured(id: string) {
  const found = known.get(id) ?? measure(id)
  known.set(id, found)
  return found
}

function measure(id: string) {
  // For an evaluation e, 1.1.2 becomes eq112. The empty number above a top row becomes '0', the
  // parent id by which top classes are recognised.
  const idOf = (number: string) => (number ? `${id}q${number.replaceAll('.', '')}` : '0')
  const above = (number: string) => number.split('.').slice(0, -1).join('.')
  // A criterion beside classes would be seen nowhere: it gets a class of its own.
  const hasClasses = (number: string) => criteria.some(([below, , score]) => above(below) === number && score === '')
  const classes: QuotaClass[] = []
  const quotas: (Quota & { quotaClassifyId: string; score: number })[] = []
  for (const [number, text, score] of criteria) {
    const parentId = idOf(above(number))
    if (!number.includes('.')) classes.push({ _id: idOf(number), parentId, name: text, score: Number(score) })
    else if (!score) classes.push({ _id: idOf(number), parentId, name: text })
    else {
      // Criterion 1.2 stands beside class 1.1, so it goes into a nameless class eq12c under eq1.
      // Criterion 2.1 has no class beside it and goes straight into eq2.
      const quotaClassifyId = hasClasses(above(number)) ? `${idOf(number)}c` : parentId
      if (quotaClassifyId !== parentId) classes.push({ _id: quotaClassifyId, parentId, name: '' })
      // Positions start again at 1 in each class, in the order of the rows.
      const before = quotas.filter(quota => quota.quotaClassifyId === quotaClassifyId).length
      quotas.push({ _id: idOf(number), quotaClassifyId, sort: before + 1, detail: text, score: Number(score) })
    }
  }
  return { classes, quotas }
}

/** What somebody answered to one criterion about somebody. */
interface Answer {
  _id: string
  /**
   * Points as text. When undefined, worth rates the answer by its option instead.
   */
  score?: string
  ruleOptionId?: string
  ruleOptionName?: string
  content?: string
  images: string[]
}

interface Verdict {
  organizationCheckScore: string
  organizationCheckContent: string
  organizationCheckImages: string[]
}

interface Totals {
  selfScore: number
  totalScore: number
  result: string
}

interface Said {
  /** By who is answered about and the criterion: what each one answered. */
  answers: Map<string, Map<string, Answer>>
  verdicts: Map<string, Verdict>
  /** By evaluation and who is answered about, until somebody answers once more. */
  totals: Map<string, Totals>
  /**
   * Pairs of evaluation and person already handled, also those left without answers.
   */
  seeded: Set<string>
}

export const said = collection(
  (): Said => ({ answers: new Map(), verdicts: new Map(), totals: new Map(), seeded: new Set() }),
)

export const members = (tenant: Tenant, bumenId: string) => tenant.members(bumenId).filter(isMember)

const photo = storeDrawing('evaluationWork', drawing('people', 'day'))

/**
 * Holds for the accounts that sample data looks up by phone, such as 13800000001.
 */
const isNewcomer = ({ phone }: Person) => phone.startsWith('1380000')

/** Most have answered already; whoever signs in has not, unless it is over. */
function seed(tenant: Tenant, found: Evaluation, person: Person): void {
  const { seeded } = said(tenant)
  const name = `${found._id}-${person._id}`
  if (seeded.has(name)) return
  // Marked before anything is decided, so a pair is handled once and answers stored later by keep
  // are not overwritten.
  seeded.add(name)
  const turn = Number(person._id.slice(-3))
  const isOver = found.finishState === 2
  // One that has not begun gets no answers. While one is running, newcomers and persons whose id
  // ends in a multiple of 4 stay open too.
  if (found.finishState === 0 || (!isOver && (isNewcomer(person) || turn % 4 === 0))) return
  // The person comes first, so index 0 below is the self-assessment, with text and photo; up to
  // three others of the same department follow.
  const givers = [person]
  for (const other of tenant.people) {
    if (givers.length === 4) break
    if (other.bumenId === person.bumenId && other !== person && isMember(other) && !isNewcomer(other))
      givers.push(other)
  }
  for (const [at, giver] of givers.entries()) {
    for (const [place, quota] of measured(found._id).quotas.entries()) {
      // The spread comes from positions and the id, not from chance. With points, turn 5, place 1
      // and giver 1 lose (15 % 7) / 2 + 0.5 = 1 point; the loss is at most 3.5.
      const option = options[(turn + at + place) % 5 === 0 ? 1 : 0]
      given(tenant, person._id, quota._id).set(giver._id, {
        _id: tenant.newId(),
        images: at ? [] : [photo],
        content: at ? undefined : '已按要求做到，具体情况见支部记录。',
        ...(hasOptions(found)
          ? { ruleOptionId: option._id, ruleOptionName: option.name }
          : { score: String(quota.score - ((turn * (place + 2)) % 7) / 2 - (at % 2) / 2) }),
      })
    }
  }
}

function given(tenant: Tenant, about: string, quota: string): Map<string, Answer> {
  const { answers } = said(tenant)
  // The criterion's id begins with that of its evaluation, so answers from different evaluations
  // do not meet under one key.
  const key = `${about}-${quota}`
  const found = answers.get(key) ?? new Map<string, Answer>()
  answers.set(key, found)
  return found
}

/** What was answered to one criterion about somebody, by who answered. */
function answersTo(tenant: Tenant, found: Evaluation, about: string, quota: string): Map<string, Answer> {
  const person = tenant.person(about)
  if (person) seed(tenant, found, person)
  return given(tenant, about, quota)
}

export const answer = (tenant: Tenant, found: Evaluation, about: string, by: string, quota: string) =>
  answersTo(tenant, found, about, quota).get(by)

export function keep(
  tenant: Tenant,
  found: Evaluation,
  about: string,
  by: string,
  quota: string,
  changes: Partial<Answer>,
): Answer {
  const answers = answersTo(tenant, found, about, quota)
  // Later parts win: an earlier answer keeps its id and whatever the changes leave out, and the
  // new id counts for a first answer only.
  const kept = { _id: tenant.newId(), images: [], ...answers.get(by), ...changes }
  answers.set(by, kept)
  // Otherwise totals would go on returning the sum from before this answer.
  said(tenant).totals.delete(`${found._id}-${about}`)
  return kept
}

/** 0 nothing yet, 1 some, 2 all, 3 not all in time. */
export function selfState(tenant: Tenant, found: Evaluation, about: string, by = about): number {
  const { quotas } = measured(found._id)
  // With six criteria, three answers give 1 while the evaluation runs and 3 once it is over.
  const count = quotas.filter(({ _id }) => answer(tenant, found, about, by, _id)).length
  if (count === quotas.length) return 2
  return found.finishState === 2 ? 3 : Math.sign(count)
}

/** Everyone else's answers about somebody, criterion by criterion. */
export const othersOn = (tenant: Tenant, found: Evaluation, about: string, quota: string): Answer[] =>
  [...answersTo(tenant, found, about, quota)].flatMap(([by, answer]) => (by === about ? [] : answer))

/**
 * Option 2 on a criterion of 10 points is worth 8. An unknown option or an empty score counts as
 * 0.
 */
const worth = (answer: Answer, full: number) =>
  answer.score === undefined
    ? full * (options.find(({ _id }) => _id === answer.ruleOptionId)?.worth ?? 0)
    : Number(answer.score || 0)

const mean = (values: number[]) => (values.length ? Math.round((sum(values) / values.length) * 100) / 100 : 0)

/**
 * The mean covers those who answered, so a missing answer does not lower it, and the person's own
 * answer stays out.
 */
export const quotaScore = (tenant: Tenant, found: Evaluation, about: string, quota: { _id: string; score: number }) =>
  mean(othersOn(tenant, found, about, quota._id).map(given => worth(given, quota.score)))

export function totals(tenant: Tenant, found: Evaluation, about: string): Totals {
  const all = said(tenant).totals
  const key = `${found._id}-${about}`
  const totals = all.get(key) ?? addUp(tenant, found, about)
  all.set(key, totals)
  return totals
}

function addUp(tenant: Tenant, found: Evaluation, about: string): Totals {
  const { quotas } = measured(found._id)
  // A criterion the person has not answered counts as 0 here.
  const own = quotas.map(quota => {
    const given = answer(tenant, found, about, about, quota._id)
    return given ? worth(given, quota.score) : 0
  })
  const total = sum(quotas.map(quota => quotaScore(tenant, found, about, quota)))
  // If all others choose option 2 throughout, the total is 80 and the grade index 1, the same
  // option again.
  const grade = total >= 90 ? 0 : total >= 75 ? 1 : total >= 60 ? 2 : 3
  // A total of 0 gets no grade, since it also arises when nobody else has answered.
  return { selfScore: sum(own), totalScore: total, result: total ? options[grade].name : '' }
}

/** How often each option was chosen, by its id. */
export const countOptions = (answers: Answer[]): Record<string, number> =>
  Object.fromEntries(options.map(({ _id }) => [_id, answers.filter(({ ruleOptionId }) => ruleOptionId === _id).length]))

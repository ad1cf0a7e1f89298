/*
 * Answers the app's requests about assessments of people and of branches: lists, rights, results,
 * and the writing of self-reports and scores. A request names an assessment or is asked of all of
 * them; the people or branches near the caller are then narrowed by a right, which is a function,
 * and turned into records. What is written lands in the words that `subject` keeps in memory for
 * each assessed one, so later reads see it. The order matters: a self-report has to be handed in
 * before anybody can score it, and a word that has been handed in can no longer be changed.
 */
import type {
  AssessedRecord,
  AssessmentRecord,
  AssessmentRights,
  AssessmentSummary,
  RuleEntry,
} from '../../src/assessment/assessment_record'
import { result as answer, type Call, type Endpoints, page, query, Refusal } from '../answers'
import { isMember, type Tenant } from '../tenant/tenant'
import {
  type Assessment,
  assessments,
  find,
  isScorer,
  nameOf,
  officers,
  period,
  phase,
  type Rule,
  result,
  silent,
  subject,
  subjectsNear,
  sum,
  totalOf,
  type Word,
} from './assessments'

const time = 'YYYY-MM-DD HH:mm:ss'

function record(tenant: Tenant, assessment: Assessment): AssessmentRecord {
  const { _id, title, typeName, cycleName, scoresSelf, fullScore, filling, scoring } = assessment
  const [[fillFrom, fillTo], [markFrom, markTo]] = [period(filling), period(scoring)]
  // The state spans both periods, from the first day of filling to the last day of scoring.
  // Filling [-20, 10] with scoring [-10, 20] is checked as [-20, 20], so it is open and gives 1;
  // filling [8, 20] with scoring [15, 30] has not begun and gives 0.
  const state = { early: 0, open: 1, over: 3 }[phase([filling[0], scoring[1]])]
  return {
    _id,
    title,
    typeName,
    cycleName,
    assessState: state,
    bumenName: tenant.branches[0].name,
    yesNoSelf: scoresSelf ? 1 : 0,
    scoreType: fullScore ? 1 : 2,
    fullScore: fullScore ?? 100,
    startMarkDate: markFrom.valueOf(),
    endMarkDate: markTo.valueOf(),
    formtStartfillDate: fillFrom.format(time),
    formtEndfillDate: fillTo.format(time),
    formtStartMarkDate: markFrom.format(time),
    formtEndMarkDate: markTo.format(time),
  }
}

/** One who is assessed, as the caller sees it. */
function assessed({ tenant, user }: Call, assessment: Assessment, ckid: string): AssessedRecord {
  const partyAssess = record(tenant, assessment)
  // The first call for somebody creates and stores their words; later calls return the same
  // object, so what is read here includes earlier writes.
  const found = subject(tenant, assessment, ckid)
  const person = tenant.person(ckid)
  const { formtStartfillDate, formtEndfillDate, formtStartMarkDate, formtEndMarkDate } = partyAssess
  // The id joins assessment and assessed one by "-", and `assessRecord/getScore` splits it again.
  // `fill` is -1 before filling begins, then 0 or 1 for handed in. `check` is about the caller's
  // own word only, while `evalScoretotal` stays undefined until somebody's scores have been handed
  // in.
  return {
    _id: `${assessment._id}-${ckid}`,
    ckid,
    ckName: nameOf(tenant, ckid),
    type: person ? 1 : 2,
    partyAssess,
    ...(person && { ckBumenName: person.bumenName, ckPhoto: person.avatar }),
    fill: phase(assessment.filling) === 'early' ? -1 : Number(found.own.handedIn),
    check: found.others.get(user._id)?.handedIn ? 1 : undefined,
    formtStartfillDate,
    formtEndfillDate,
    formtStartMarkDate,
    formtEndMarkDate,
    selfScoretotal: totalOf(found.own),
    evalScoretotal: result(found),
  }
}

/** Members speak for themselves, officers for their branch too. */
function fills({ user }: Call, { isForBranches }: Assessment, id: string): boolean {
  // In an assessment of branches the id is a branch, so only an officer of that very branch
  // passes. Otherwise it is a person, and being an officer gives no right to fill in for others.
  return isForBranches ? user.officer && user.bumenId === id : user._id === id
}
const scores = ({ tenant, user }: Call, assessment: Assessment, id: string) => isScorer(tenant, assessment, user, id)
/** Members of one branch score each other, and officers are members too. */
const scoresMutually = ({ tenant, user }: Call, assessment: Assessment, id: string) =>
  !assessment.isForBranches && isMember(user) && user._id !== id && tenant.person(id)?.bumenId === user.bumenId

/**
 * One shape for all rights, so that `near`, `everywhere` and `rightsIn` can take the rule to apply
 * as an argument.
 */
type Right = typeof fills

/** One who is assessed, before a page needs the record. */
interface Entry {
  /**
   * `query` filters entries by the names used here, before records are built, so a request can
   * filter by `ckid`, `type` or a path such as `assessment._id`.
   */
  assessment: Assessment
  ckid: string
  /** 1 a person, 2 a branch. */
  type: number
}

/**
 * `subjectsNear` sets the outer limit: members of the caller's branch, or the branches that share
 * its parent. The right can only narrow that down.
 */
const near = (call: Call, assessment: Assessment, right: Right): Entry[] =>
  subjectsNear(call.tenant, assessment, call.user)
    .filter(({ _id }) => right(call, assessment, _id))
    .map(({ _id: ckid }) => ({ assessment, ckid, type: assessment.isForBranches ? 2 : 1 }))

/** In all assessments that are for people, or for branches. */
const everywhere = (call: Call, right: Right, isForBranches?: boolean) =>
  assessments(call.tenant)
    .filter(assessment => isForBranches === undefined || assessment.isForBranches === isForBranches)
    .flatMap(assessment => near(call, assessment, right))

/**
 * Takes the call first, so that the inner function can be handed to `page`, which runs it just for
 * the rows it returns.
 */
const recordIn =
  (call: Call) =>
  ({ assessment, ckid }: Entry) =>
    assessed(call, assessment, ckid)

/** Results are for officers, and for each member the own one. */
const sees: Right = (call, assessment, id) =>
  (call.user.officer || fills(call, assessment, id)) && result(subject(call.tenant, assessment, id)) !== undefined

/**
 * Highest first. The entries must have passed `sees`, which drops those without a result; an
 * undefined result would become NaN and spoil the order. Sorting changes the given array, so pass
 * one that nobody else holds.
 */
function byScore({ tenant }: Call, entries: Entry[]): Entry[] {
  // Means are worked out once per entry here, not again at each comparison of the sort.
  const scores = new Map(
    entries.map(entry => [entry, Number(result(subject(tenant, entry.assessment, entry.ckid)))] as const),
  )
  return entries.sort((a, b) => scores.get(b)! - scores.get(a)!)
}

const known = (call: Call) => find(call.tenant, call.fields.partyAssessId)

/**
 * One rule as it stands for one assessed person or branch. With `isResult` it shows what all
 * scorers together gave, without it the caller's own score and text, even as a draft.
 */
function entry(call: Call, assessment: Assessment, rule: Rule, ckid: string, isResult: boolean): RuleEntry {
  const { own, others } = subject(call.tenant, assessment, ckid)
  const filled = own.given.get(rule._id)
  const mine = others.get(call.user._id)
  const handedIn = [...others.values()].filter(word => word.handedIn)
  const scored = isResult ? undefined : mine?.given.get(rule._id)
  // The mean for this rule over handed-in words, to two decimals: scores of 10, 9 and 9 give 28 /
  // 3, which becomes 9.33. With no word handed in it is undefined, which differs from a mean of 0.
  const mean = handedIn.length
    ? Math.round((sum(handedIn.map(({ given }) => given.get(rule._id)?.score ?? 0)) / handedIn.length) * 100) / 100
    : undefined
  const { yesNoSelf, scoreType, fullScore } = record(call.tenant, assessment)
  // `fillSubm` is "2" once the self-report is handed in, "1" while this rule has only a draft, and
  // undefined when nothing was written. `check` follows the same idea for the scorer with 1, 0 and
  // undefined. In a result, `scoreexplain` is the first text found that is not blank.
  return {
    _id: `${assessment._id}-${ckid}-${rule._id}`,
    partyAssess: { yesNoSelf, scoreType, fullScore },
    assessRule: { standard: rule.standard, score: rule.score, oder: rule.order },
    selfScore: filled?.score || undefined,
    content: filled?.text,
    images: [],
    fillSubm: own.handedIn ? '2' : filled && '1',
    evalScore: isResult ? mean : scored?.score,
    scoreexplain: isResult ? handedIn.map(({ given }) => given.get(rule._id)?.text).find(text => text) : scored?.text,
    check: isResult || mine?.handedIn ? 1 : scored && 0,
  }
}

/** The rule and the one who is assessed, from the id of an entry. */
function read({ tenant }: Call, id = ''): [Assessment, Rule, string] {
  // Reverses the id made in `entry`: "900-<ckid>-900111" is assessment 900 and its rule 1.1.1. No
  // part may contain "-" itself. An empty id ends in the refusal of `find`.
  const [assessId, ckid, ruleId] = id.split('-')
  const assessment = find(tenant, assessId)
  const rule = assessment.rules.find(({ _id }) => _id === ruleId)
  // `nameOf` gives an empty text for an id that is neither a person nor a branch, so this also
  // refuses unknown assessed ones.
  if (!rule || !nameOf(tenant, ckid)) throw new Refusal('没有找到这条评分细则')
  return [assessment, rule, ckid]
}

function needTime(times: [number, number], what: string): void {
  const now = phase(times)
  if (now !== 'open') throw new Refusal(now === 'early' ? `未到${what}时间` : `${what}时间已截至`)
}

/** The caller's own word on somebody, while it can still be changed. */
function openWord(call: Call, assessment: Assessment, ckid: string): Word {
  // Either way of scoring is enough: as an officer over the person or branch, or as a fellow
  // member.
  if (!scores(call, assessment, ckid) && !scoresMutually(call, assessment, ckid))
    throw new Refusal('没有为其评分的权限')
  needTime(assessment.scoring, '评分')
  const { own, others } = subject(call.tenant, assessment, ckid)
  // The two periods can overlap, so open scoring time does not mean that there is already
  // something to score.
  if (!own.handedIn) throw new Refusal('考核对象还未填报')
  const word = others.get(call.user._id) ?? silent()
  if (word.handedIn) throw new Refusal('评分已提交，不能再修改')
  // A new word has to be stored before it is returned, or what `write` puts into it would be lost.
  // It is stored only after the checks, and as long as it is not handed in, `result` leaves it
  // out.
  others.set(call.user._id, word)
  return word
}
/**
 * The counterpart of `openWord` for the self-report. It returns the stored word, not a copy, so
 * callers change it directly.
 */
function openOwn(call: Call, assessment: Assessment, ckid: string): Word {
  if (!fills(call, assessment, ckid)) throw new Refusal('没有为其填报的权限')
  needTime(assessment.filling, '填报')
  const { own } = subject(call.tenant, assessment, ckid)
  if (own.handedIn) throw new Refusal('填报已提交，不能再修改')
  return own
}

/** Fields that a request leaves out stay as they are. */
function write({ given }: Word, { fullScore }: Assessment, rule: Rule, score?: string, text?: string): void {
  const before = given.get(rule._id)
  const worth = fullScore ?? rule.score
  // Allows up to two decimals and no sign: "9.25" passes, "-1" and "9.255" do not. An empty score
  // skips the check and clears the earlier one below, whereas a missing score keeps it.
  if (score && !/^\d+(\.\d{0,2})?$/.test(score)) throw new Refusal('分数格式不正确')
  // A common worth goes before the rule's own: with a `fullScore` of 10, a rule listed at 15 takes
  // at most 10. A missing score becomes NaN, which is not greater than anything, so it passes.
  if (Number(score) > worth) throw new Refusal(`该项最高${worth}分`)
  given.set(rule._id, { score: score ?? before?.score ?? '', text: text ?? before?.text ?? '' })
}

function handIn(word: Word, { rules }: Assessment, needsScores: boolean): void {
  // Scores are kept as text, so "0" counts as given and only a missing or empty one stops the
  // call.
  if (needsScores && rules.some(({ _id }) => !word.given.get(_id)?.score)) throw new Refusal('还有评分细则没有分数')
  // Nothing here sets this back. From now on `openOwn` and `openWord` refuse the word, and a
  // scorer's word begins to count in `result`.
  word.handedIn = true
}

function rightsIn(call: Call, assessment: Assessment): AssessmentRights {
  // A right is 1 as soon as it holds for one person or branch near the caller; it does not say for
  // whom.
  const may = (right: Right) =>
    Number(subjectsNear(call.tenant, assessment, call.user).some(({ _id }) => right(call, assessment, _id)))
  return { tianBao: may(fills), pingYi: may(scores), jieGuo: may(sees), guanLi: Number(call.user.officer) }
}

function summary(call: Call, assessment: Assessment): AssessmentSummary {
  if (!call.user.officer) throw new Refusal('没有管理该考核的权限')
  const { tenant, user } = call
  const all = subjectsNear(tenant, assessment, user).map(({ _id }) => _id)
  // Looks through the officers of the whole tenant, since those who score a branch may belong to a
  // neighbouring one.
  const who = officers(tenant).filter(officer => all.some(id => isScorer(tenant, assessment, officer, id)))
  // One word handed in on anybody in `all` puts an officer among those who are done.
  const isDone = (scorer: string) => all.some(id => subject(tenant, assessment, id).others.get(scorer)?.handedIn)
  // Whoever has no result yet is left out, and so appears neither among those who passed nor among
  // those who failed. Best comes first, which `maxUser` and `minUser` rely on.
  const scored = all
    .map(id => ({ name: nameOf(tenant, id), score: result(subject(tenant, assessment, id)) }))
    .filter((found): found is { name: string; score: number } => found.score !== undefined)
    .sort((a, b) => b.score - a.score)
  const names = (people: { name: string }[]) => people.map(({ name }) => name)
  const told = (found?: { name: string; score: number }) => found && `${found.name} ${found.score}分`
  // `dayNum` counts both the first and the last day: filling from -20 and scoring up to 20 make 41
  // days. A score of exactly 60 passes.
  return {
    title: assessment.title,
    assessState: record(tenant, assessment).assessState,
    dayNum: assessment.scoring[1] - assessment.filling[0] + 1,
    idsUserName: all.map(id => nameOf(tenant, id)),
    aduiIdUserName: names(who),
    aduiIdTrueUserName: names(who.filter(({ _id }) => isDone(_id))),
    aduiIdFalseUserName: names(who.filter(({ _id }) => !isDone(_id))),
    qualifiedUserName: names(scored.filter(({ score }) => score >= 60)),
    noQualifiedUserName: names(scored.filter(({ score }) => score < 60)),
    maxUser: told(scored[0]),
    minUser: told(scored.at(-1)),
    fileNum: 0,
    imgNum: 0,
  }
}

/**
 * `queryAssessFill` and `queryAssessFillb` build every record before `query`, so that requests can
 * filter by fields of the finished record, such as `fill`. The other lists build only the page
 * they return.
 */
export const assessmentEndpoints: Endpoints = {
  'partyAssess/queryParytAssess': call =>
    page(assessments(call.tenant), call.fields, assessment => record(call.tenant, assessment)),
  'partyAssess/rightControl': call => answer(rightsIn(call, known(call))),
  'assessRecord/queryAssessFillAll': call => page(near(call, known(call), fills), call.fields, recordIn(call)),
  'assessRecord/queryAssKhFill': call =>
    call.fields.partyAssessId
      ? page(near(call, known(call), scores), call.fields, recordIn(call))
      : query(everywhere(call, scores), call.fields, recordIn(call)),
  'assessRecord/queryAssKhFillMutual'(call) {
    const places = { open: 1, over: 2, early: 3 }
    // A word handed in goes before the calendar, so it moves the entry to 2 even while scoring is
    // still open.
    const place = ({ assessment, ckid }: Entry) =>
      subject(call.tenant, assessment, ckid).others.get(call.user._id)?.handedIn ? 2 : places[phase(assessment.scoring)]
    const all = everywhere(call, scoresMutually, false)
    // Here `type` means the place worked out above, not the `type` of an entry. That is why the
    // list is filtered by hand and given to `page`; `query` would compare the field with the
    // entry's own. Without a `type` nothing matches.
    return page(
      all.filter(found => String(place(found)) === call.fields.type),
      call.fields,
      recordIn(call),
    )
  },
  'assessRecord/queryFillEndAll': call =>
    page(byScore(call, near(call, known(call), sees)), call.fields, recordIn(call)),
  'assessRecord/queryAssessFill': call => query(everywhere(call, fills, false).map(recordIn(call)), call.fields),
  'assessRecord/queryAssessFillb': call => query(everywhere(call, fills, true).map(recordIn(call)), call.fields),
  'assessRecord/queryFillEnd': call => page(everywhere(call, sees, false), call.fields, recordIn(call)),
  'assessRecord/queryFillEndb': call => page(everywhere(call, sees, true), call.fields, recordIn(call)),
  'assessRecord/getAssessManage': call => answer(summary(call, known(call))),
  'assessRecord/getScore'(call) {
    const [assessId, ckid] = (call.fields.assessSumId ?? '').split('-')
    const assessment = find(call.tenant, assessId)
    // `sees` also asks for a result, so officers too are refused until somebody has handed in
    // scores.
    if (!sees(call, assessment, ckid)) throw new Refusal('没有查看该结果的权限')
    return answer(assessed(call, assessment, ckid))
  },

  'assessIndex/findByAsId': ({ tenant, fields }) => find(tenant, fields.assessId).indicators,
  'assessRecord/findByInCkId'(call) {
    const { indexId, userId, type } = call.fields
    // The request names no assessment, so it is found through the indicator. Indicator ids begin
    // with the id of their assessment, so only one can match.
    const assessment = assessments(call.tenant).find(({ indicators }) => indicators.some(({ _id }) => _id === indexId))
    if (!assessment || !nameOf(call.tenant, userId)) return []
    const rules = assessment.rules.filter(rule => rule.indexId === indexId)
    return rules.map(rule => entry(call, assessment, rule, userId, type === '2'))
  },
  'assessRecord/findRecordId'(call) {
    const [assessment, rule, ckid] = read(call, call.fields.recordId)
    const gives = scores(call, assessment, ckid) || scoresMutually(call, assessment, ckid)
    // Whoever may not score this person or branch gets the common result in place of an own score,
    // whatever `type` says.
    return answer(entry(call, assessment, rule, ckid, call.fields.type === '2' || !gives))
  },
  'assessRecord/fillForm'(call) {
    const { _id, selfScore, content } = call.fields
    const [assessment, rule, ckid] = read(call, _id)
    // `openOwn` is evaluated first, so right, time and state are checked before the score is. This
    // saves a draft of one rule; `saveFill` hands in the whole.
    write(openOwn(call, assessment, ckid), assessment, rule, selfScore, content)
    return answer(_id)
  },
  'assessRecord/saveFill'(call) {
    const assessment = find(call.tenant, call.fields.assessId)
    // Own scores are demanded only where the assessment has people score themselves; elsewhere
    // texts are enough, and even they may be missing.
    handIn(openOwn(call, assessment, call.fields.ckid), assessment, assessment.scoresSelf)
    return answer(call.fields.ckid)
  },
  'assessRecord/evaluate'(call) {
    const { _id, evalScore, scoreexplain } = call.fields
    const [assessment, rule, ckid] = read(call, _id)
    write(openWord(call, assessment, ckid), assessment, rule, evalScore, scoreexplain)
    return answer(_id)
  },
  'assessRecord/saveEvaluate'(call) {
    const assessment = find(call.tenant, call.fields.partAssessId)
    // A scorer has to give every rule a score before handing in, whatever `scoresSelf` says.
    handIn(openWord(call, assessment, call.fields.userId), assessment, true)
    return answer(call.fields.userId)
  },
}

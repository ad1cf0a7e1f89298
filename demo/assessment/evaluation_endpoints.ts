/*
 * Answers the app's requests about evaluations, in which members of a branch judge themselves and
 * each other by criteria, and officers look at the results and add a verdict. Answers go in
 * through one function for both oneself and others, and are read back per criterion, per person or
 * per branch. The answers and verdicts themselves are held by the evaluations module; here the
 * rights are checked and the shapes built that the app reads. Members have to complete their own
 * part before others can answer about them.
 */
import dayjs from 'dayjs'
import type {
  EvaluationRights,
  Evaluation as Opened,
  OrganizationResult,
  PersonResult,
  ScoredPerson,
} from '../../src/assessment/evaluations/evaluation_record'
import { type Call, type Endpoints, listed, needFields, page, query, Refusal, result } from '../answers'
import { type Branch, isMember, type Person, type Tenant } from '../tenant/tenant'
import {
  answer,
  countOptions,
  type Evaluation,
  evaluation,
  evaluations,
  hasOptions,
  keep,
  measured,
  members,
  optionRule,
  options,
  othersOn,
  quotaScore,
  said,
  selfState,
  totals,
} from './evaluations'

const time = 'YYYY-MM-DD HH:mm:ss'
/**
 * Counts in whole days from today's midnight, so the times given to the app move along with the
 * calendar.
 */
const day = (days: number) => dayjs().startOf('day').add(days, 'day').format(time)

const ruleOf = (found: Evaluation) => (hasOptions(found) ? optionRule : '')

/** The days in which answers are given. */
const times = ({ begins }: Evaluation) => ({
  selfStartTime: day(begins),
  selfEndTime: day(begins + 20),
  otherStartTime: day(begins),
  otherEndTime: day(begins + 25),
})

function own({ tenant, user, fields }: Call): Opened {
  const found = evaluation(tenant, fields.basicId)
  const { _id, name, selfTimeState } = found
  return {
    _id,
    name,
    selfTimeState,
    ruleId: ruleOf(found),
    organizationName: user.bumenName,
    ...times(found),
    democraticUserDetail: { userId: user._id, userName: user.name, selfState: selfState(tenant, found, user._id) },
  }
}

/**
 * Leaves the caller out by comparing objects, not ids, so `user` has to be the same object that
 * `members` returns.
 */
const others = ({ tenant, user }: Call) => members(tenant, user.bumenId).filter(person => person !== user)

function toScore(call: Call) {
  const { tenant, user, fields } = call
  const found = evaluation(tenant, fields.democraticBasicId)
  // `_id` and `name` are those of the evaluation, the same in each row; the person is in `userId`
  // and `userName`. The remainder by 3 turns a state of 3 into 0 and leaves 0, 1 and 2 as they
  // are.
  const record = ({ _id: userId, name: userName, bumenName }: Person): ScoredPerson => ({
    _id: found._id,
    name: found.name,
    userId,
    userName,
    organizationName: bumenName,
    ruleId: ruleOf(found),
    selfState: selfState(tenant, found, userId),
    mutualState: selfState(tenant, found, userId, user._id) % 3,
    otherTimeState: found.otherTimeState,
    ...times(found),
  })
  return result(page(others(call), fields, record))
}

/** The branches at or below an organisation; all that an officer sees without one. */
function branchesBelow(tenant: Tenant, id?: string): Branch[] {
  // An unknown id is treated like a missing one: both start from the tenant's first branch.
  const at = (id && tenant.branch(id)) || tenant.branches[0]
  // Walks down to the ends of the tree. A branch with others below it is replaced by them, and one
  // with none stands for itself, so the starting branch appears only when it is such an end.
  const below = (branch: Branch): Branch[] => {
    const found = tenant.below(branch._id)
    return found.length ? found.flatMap(below) : [branch]
  }
  return below(at)
}

function needOfficer({ user }: Call): void {
  if (!user.officer) throw new Refusal('没有查看评议结果的权限')
}

/** Rows between a flag and what they are about. */
function positional<T, R>(call: Call, found: Evaluation, list: T[], record: (item: T) => R) {
  const { data, ...paging } = page(list, call.fields, record)
  // The app finds these by position: the flag, the rows, the paging without its rows, then the
  // evaluation's name and rule. Their order must stay.
  return result([1, data, paging, { basicName: found.name, ruleId: ruleOf(found) }])
}

/**
 * The key of a verdict. The app gets it as `userDetailId` and sends it back when an officer gives
 * the verdict, so a change of form would cut people off from verdicts already stored.
 */
const detailId = (found: Evaluation, person: Person) => `${found._id}-${person._id}`

function people(call: Call) {
  needOfficer(call)
  const { tenant, fields, user } = call
  const found = evaluation(tenant, fields.basicId)
  // Without an organisation an officer gets the own branch only, unlike in `organisations`, which
  // then starts from the first branch of the tenant.
  const branches = fields.organizationId ? branchesBelow(tenant, fields.organizationId) : [tenant.branch(user.bumenId)!]
  const all = branches.flatMap(({ _id }) => members(tenant, _id))
  return positional(call, found, all, (person): PersonResult => {
    const userDetailId = detailId(found, person)
    // Somebody without a verdict still gets a row; the empty object just leaves the score
    // undefined.
    const { organizationCheckScore } = said(tenant).verdicts.get(userDetailId) ?? {}
    return {
      basicId: found._id,
      userId: person._id,
      userName: person.name,
      userDetailId,
      organizationCheckScore,
      organizationName: person.bumenName,
      ...totals(tenant, found, person._id),
    }
  })
}

/**
 * Two endpoints give the same rows and differ only in the name of the property that holds the
 * counts, which is passed in here.
 */
const organisations = (counts: 'optionCount' | 'optionUserCount') => (call: Call) => {
  needOfficer(call)
  const { tenant, fields } = call
  const found = evaluation(tenant, fields.basicId)
  return positional(call, found, branchesBelow(tenant, fields.organizationId), (branch): OrganizationResult => {
    const there = members(tenant, branch._id)
    const results = there.map(({ _id }) => totals(tenant, found, _id))
    // People with a total of 0 are left out of the mean: totals of 90, 80 and 0 give 170 / 2 = 85.
    // When nobody has a total, the branch gets 0 and the division is avoided.
    const scores = results.map(({ totalScore }) => totalScore).filter(score => score)
    const all = scores.reduce((sum, score) => sum + score, 0)
    // Each option gets a count, 0 included, of the members whose overall result bears its name.
    // The match is by name, the key in the answer is the option's id.
    return {
      organizationId: branch._id,
      organizationName: branch.name,
      basicId: found._id,
      totalScore: scores.length ? Math.round((all / scores.length) * 100) / 100 : 0,
      [counts]: Object.fromEntries(
        options.map(({ _id, name }) => [_id, results.filter(found => found.result === name).length]),
      ),
    }
  })
}

/** The evaluation whose class or criterion an id names. */
const ofQuota = (tenant: Tenant, id = '') => evaluation(tenant, id.split('q')[0])

/** Answers one criterion: about oneself while that is open, about others once they are done. */
function assess(call: Call) {
  const { tenant, user, fields } = call
  // `mutualUserId` is whom the answer is about. It equals the caller's own id in a
  // self-assessment, and that alone tells the two cases apart, as both endpoints lead here.
  const { democraticBasicId, quotaDetailId, mutualUserId: about, score, ruleOptionId, content, images } = fields
  const found = evaluation(tenant, democraticBasicId)
  if (found.finishState === 0) throw new Refusal('评议还未开始')
  if (found.finishState === 2) throw new Refusal('评议已结束')
  // The criterion must belong to this very evaluation, or an answer could be kept under an id that
  // no list of its criteria shows.
  if (!measured(found._id).quotas.some(({ _id }) => _id === quotaDetailId)) throw new Refusal('没有找到这条评分细则')
  if (about !== user._id) {
    // Only fellow members of the caller's branch can be judged, the same people that `toScore`
    // lists.
    if (!others(call).some(({ _id }) => _id === about)) throw new Refusal('没有为其评分的权限')
    if (selfState(tenant, found, about) !== 2) throw new Refusal('未完成自评')
  }
  const option = options.find(({ _id }) => _id === ruleOptionId)
  // Where there are options, a known one must be chosen. Elsewhere a score is needed, without a
  // sign and with at most two decimals: "8.5" passes, "8.555" and an empty text do not.
  if (hasOptions(found) ? !option : !/^\d+(\.\d{0,2})?$/.test(score ?? '')) throw new Refusal('请填写评分')
  // Text and images are passed on only if the request holds them. An empty `images` is still
  // passed on, as an empty list, which differs from leaving it out.
  const { _id } = keep(tenant, found, about, user._id, quotaDetailId, {
    ...(option ? { ruleOptionId, ruleOptionName: option.name } : { score }),
    ...(content !== undefined && { content }),
    ...(images !== undefined && { images: listed(images) }),
  })
  return result(_id)
}

export const evaluationEndpoints: Endpoints = {
  'demo/partyCheck/queryAppBasicList': ({ tenant, fields }) => result(query(evaluations(tenant), fields)),
  'demo/partyCheck/rightControl'({ tenant, user, fields }) {
    evaluation(tenant, fields.basicId)
    // Verdicts and results are offered for the organisation above the caller's branch. If there is
    // none, the ids and names below stay undefined.
    const above = tenant.branch(tenant.branch(user.bumenId)?.parentId ?? '')
    const takesPart = Number(isMember(user))
    const officer = Number(user.officer)
    return result({
      ziping: takesPart,
      pingfen: takesPart,
      heding: officer,
      jieguo: officer,
      ruleId: optionRule,
      hedingActCode: 'MeetingEvaluationManag',
      jieguoActCode: 'MeetingEvaluationManag',
      hedingOrgId: above?._id,
      hedingOrgName: above?.name,
      jieguoOrgId: above?._id,
      jieguoOrgName: above?.name,
    } satisfies EvaluationRights)
  },
  'democratic/userDetail/queryDemocraticBasicDetail': call => result(own(call)),
  'demo/partyCheck/queryScopeList': toScore,
  'democratic/assessScore/queryMutualUserList': toScore,
  'democratic/ruleOptions/queryByRuleSettingId': ({ fields }) =>
    result(fields.ruleSettingId === optionRule ? options.map(({ _id, name }) => ({ _id, name })) : []),
  'democratic/quotaClassify/queryByBasicId': ({ tenant, fields }) =>
    result(measured(evaluation(tenant, fields.basicId)._id).classes),
  'democratic/quotaDetail/queryQuotaDetailAndRecord'({ tenant, user, fields }) {
    const found = ofQuota(tenant, fields.quotaClassifyId)
    const quotas = measured(found._id).quotas.filter(quota => quota.quotaClassifyId === fields.quotaClassifyId)
    // The caller's own answers about that person, so two members who ask about the same one get
    // different records.
    const record = (quota: string) => answer(tenant, found, fields.mutualUserId, user._id, quota)
    return result(quotas.map(quota => ({ ...quota, democraticScoreRecord: record(quota._id) })))
  },
  'democratic/assessScore/queryQuotaScoreRecord'({ tenant, fields }) {
    const { quotaDetailId, mutualUserId } = fields
    // The same person is passed twice, as the one judged and the one who judges, so this is the
    // self-assessment, whoever asks.
    return result(answer(tenant, ofQuota(tenant, quotaDetailId), mutualUserId, mutualUserId, quotaDetailId))
  },
  'democratic/userDetail/selfAssess': assess,
  'demo/partyCheck/assessScore': assess,
  'democratic/result/queryQuotaAndResult'(call) {
    needOfficer(call)
    const { tenant, fields } = call
    const found = ofQuota(tenant, fields.quotaClassifyId)
    const quotas = measured(found._id).quotas.filter(quota => quota.quotaClassifyId === fields.quotaClassifyId)
    // With options the answers of others are counted per option, as there is no number to add up;
    // otherwise the criterion gets a score.
    const told = (quota: (typeof quotas)[number]) =>
      hasOptions(found)
        ? { resultMap: countOptions(othersOn(tenant, found, fields.mutualUserId, quota._id)) }
        : { totalScore: quotaScore(tenant, found, fields.mutualUserId, quota) }
    return result(quotas.map(quota => ({ ...quota, ...told(quota) })))
  },
  'democratic/organizationCheck/queryUserResult': people,
  'democratic/organizationCheck/queryOrganizationResult': organisations('optionCount'),
  'democratic/result/queryOrganizationResult': organisations('optionUserCount'),
  'democratic/organizationCheck/queryOrganizationCheckByDetailId'(call) {
    needOfficer(call)
    // Before an officer has given a verdict this succeeds with undefined data and does not refuse.
    return result(said(call.tenant).verdicts.get(call.fields.userDetailId))
  },
  'democratic/organizationCheck/organizationCheck'(call) {
    needOfficer(call)
    const { content, organizationCheckScore, userDetailId, images } = call.fields
    needFields(call.fields, ['content', 'organizationCheckScore', 'userDetailId'], '请填写完整')
    // Replaces an earlier verdict as a whole: images that are not sent again are gone, since a
    // missing list becomes an empty one. `people` reads the score from this same map.
    said(call.tenant).verdicts.set(userDetailId, {
      organizationCheckScore,
      organizationCheckContent: content,
      organizationCheckImages: listed(images),
    })
    return result(userDetailId)
  },
}

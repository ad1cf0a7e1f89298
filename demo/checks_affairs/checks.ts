/*
 * Answers the requests about party checks in the demo server. The checks and their rules are built
 * from the tables below, while what a branch or member hands in is kept in the `standings` of its
 * check and made up when first asked for. Client records are worked out from those standings on
 * each request, so sums, states and rankings follow a write at once. A record moves one way: terms
 * are written, the filling is closed, an officer scores the terms, and the scoring is closed.
 * Writes rely on `checks` returning the same objects for a tenant.
 */
import dayjs from 'dayjs'
import type { CheckRecord, CheckRule, CheckTerm, PartyCheck } from '../../src/checks_affairs/checks/check_record'
import { byId, type Call, collection, done, type Endpoints, listed, query, Refusal, result } from '../answers'
import { sum } from '../assessment/assessments'
import { storeDrawing } from '../phone/files'
import { drawing } from '../pictures/drawings'
import { lines, titled } from '../tenant/module_records'
import { needRole } from '../tenant/roles'
import { isMember, type Tenant } from '../tenant/tenant'

/** What has been handed in for one subject. */
interface Standing {
  /**
   * By the `_id` of a rule of type 3.
   */
  terms: Record<string, CheckTerm>
  /**
   * Once true, the subject can write no more and an officer can begin to score.
   */
  filled: boolean
  /**
   * Set only on a standing that is also `filled`; `toScore` and `seed` both keep to this.
   */
  scored: boolean
}

/**
 * The sums and `stats` are left out because `records` derives them anew for each request.
 */
type Check = Omit<PartyCheck, 'eadSum' | 'esubSum' | 'eadedSum' | 'stats'> & {
  rules: CheckRule[]
  /** In days from today: when filling begins, and when the check ends. */
  period: [from: number, to: number]
  /**
   * By branch id for a check of type 1, by member id for type 2. Starts empty and is filled by
   * `standing`.
   */
  standings: Map<string, Standing>
}

/** Number, name and worth; a term also has its standard and the way it is checked. */
const forBranches = lines(`
1|组织建设|40
1.1|班子建设|25
1.1.1|班子配备|10|支部委员会按期换届，委员分工明确。|查阅换届批复
1.1.2|议事制度|15|每月召开支部委员会，重大事项集体研究。|查阅会议记录
1.2|队伍建设|15
1.2.1|发展党员|5|按计划发展党员，程序规范、材料齐全。|查阅个人档案
1.2.2|党员信息|10|党员信息完整准确，组织关系及时接转。|系统比对
2|组织生活|35
2.1|三会一课|20|按期召开，到会率不低于90%。|查阅会议记录
2.2|主题党日|15|每月开展，有方案、有记录、有照片。|查阅活动资料
3|作用发挥|25
3.1|中心工作|15|围绕生产经营开展党员先锋岗、责任区活动。|现场查看
3.2|群众评价|10
3.2.1|满意度|10|职工群众满意度不低于90%。|问卷调查`)

const forMembers = lines(`
1|政治素养|40
1.1|理论学习|20|全年学习不少于32学时，并撰写心得。|查阅学习笔记
1.2|组织生活|20|按时参加组织生活，无故不缺席。|查阅签到记录
2|作用发挥|60
2.1|岗位贡献|40
2.1.1|本职工作|15|按时保质完成本职工作，无责任事故。|部门评价
2.1.2|急难任务|25|主动承担急难险重任务。|部门评价
2.2|志愿服务|20|全年参加志愿服务不少于3次。|查阅活动记录`)

function rulesOf(checkId: string, entries: string[][]): CheckRule[] {
  // Drops the dots: in check 870, number 1.1.2 becomes 870112 and its parent 1.1 becomes 87011.
  // Ids stay distinct only while each part of a number is a single digit, as 1.11 and 1.1.1 would
  // give the same one. The parent of a top entry is the empty number, hence '0'.
  const idOf = (number: string) => (number ? `${checkId}${number.replaceAll('.', '')}` : '0')
  // An entry with a standard becomes type 3, the kind that takes content and scores. Without one
  // it is a heading: type 1 at the top, type 2 if its number has a dot.
  return entries.map(([number, name, score, standard, mode]) => ({
    _id: idOf(number),
    parentId: idOf(number.split('.').slice(0, -1).join('.')),
    name,
    score: Number(score),
    ...(standard ? { type: 3, oder: number, standard, mode } : { type: number.includes('.') ? 2 : 1 }),
  }))
}

/** Title, organisations or members, which of them, marking, and the days. */
const kinds: [string, 1 | 2, number, number, [number, number]][] = [
  ['YYYY年度党支部标准化建设检查', 1, 4, 1, [-12, 15]],
  ['第Q季度组织生活专项检查', 1, 4, 2, [-8, 10]],
  ['YYYY年M月党建工作检查', 1, 4, 1, [9, 40]],
  ['第Q季度党建工作检查', 1, 4, 1, [-100, -70]],
  ['YYYY年度党员考核检查', 2, 1, 1, [-10, 12]],
  ['党员学习检查', 2, 1, 2, [-6, 8]],
  ['党员作用发挥检查', 2, 1, 1, [12, 40]],
  ['党员半年考核检查', 2, 1, 1, [-200, -170]],
]

const day = (days: number) => dayjs().add(days, 'day').format('YYYY-MM-DD')

/**
 * In both rule lists the worths of the type 3 entries add up to 100, which `totalScore` repeats; a
 * changed worth has to be balanced by another.
 */
const checks = collection(({ branches: [top] }): Check[] =>
  kinds.map(([title, type, checkType, markType, period], at) => {
    // Must not contain a hyphen: record ids are check id, hyphen, subject id, and are split there
    // again.
    const _id = `87${at}`
    const rules = rulesOf(_id, type === 1 ? forBranches : forMembers)
    return {
      _id,
      title: titled(title, day(period[0])),
      type,
      checkType,
      markType,
      period,
      rules,
      bumenName: top.name,
      formtStarCycle: day(period[0]),
      formtEndCycle: day(period[1]),
      totalScore: 100,
      standings: new Map(),
    }
  }),
)

/**
 * Headings are left out, so nothing can be written or scored on them.
 */
const termsOf = ({ rules }: Check) => rules.filter(({ type }) => type === 3)
/**
 * Both ends belong to the check: an offset of 0 has begun as `from` and is not yet over as `to`.
 */
const [begun, over] = [({ period: [from] }: Check) => from <= 0, ({ period: [, to] }: Check) => to < 0]

const photo = storeDrawing('checkPhoto', drawing('flag', 'paper'))

/** What a subject has handed in before this server began: whoever signs in here has something left to do. */
function seed(tenant: Tenant, check: Check, id: string): Standing {
  const people = check.type === 2 ? [tenant.person(id)!] : tenant.members(id)
  // One such member is enough to make a whole branch count as own.
  const own = people.some(({ phone }) => phone.startsWith('138'))
  const place = Number(id.slice(-2)) % 4
  // Past checks are filled by everyone. In a running one, an own subject is left to fill it if
  // `markType` is 1; of the others, those whose id leaves 0 after division by 4 are still open.
  const filled = over(check) || (begun(check) && (own ? check.markType !== 1 : place > 0))
  // Implies `filled`. In a running check an id ending in 04 has handed in nothing, 05 is filled
  // but unscored, and 07 is filled and scored, provided none of them is own.
  const scored = over(check) || (filled && !own && place > 1)
  // Takes off 0, 6, 12, 18 or 24 percent by id and place, so the same subject gets the same score
  // each time: a worth of 15 with remainder 2 gives 13.2, rounded to 13.
  const given = (worth: number, at: number) => Math.round(worth * (1 - ((Number(id) + at) % 5) * 0.06))
  const terms = termsOf(check).map(({ _id, score }, at): [string, CheckTerm] => [
    _id,
    {
      cont: '已按要求落实，相关台账和记录齐全。',
      fillSubm: 1,
      selfScore: check.markType === 1 ? given(score, at) : '',
      images: at ? [] : [{ fileId: photo }],
      files: at ? [] : [{ fileId: 'details.pdf', fileName: '工作台账.pdf' }],
      ...(scored && { evalScore: given(score, at + 1), evaluation: 1 }),
    },
  ])
  // The terms of a subject that has not filled are dropped, so its form starts empty.
  return { filled, scored, terms: Object.fromEntries(filled ? terms : []) }
}

function standing(tenant: Tenant, check: Check, id: string): Standing {
  // Seeding happens once per subject. The result has to be stored, since later writes change this
  // very object and would be lost if it were made again.
  const found = check.standings.get(id) ?? seed(tenant, check, id)
  check.standings.set(id, found)
  return found
}

/** Whom a check is about, as far as the caller has to do with them: all branches, or the members of the own one. */
function subjects({ tenant, user }: Call, { type }: Check): { _id: string; name: string }[] {
  // Type 1 is the same for each caller, whereas type 2 depends on the caller's branch and stops at
  // 60 members. Sums and rankings of a member check therefore cover that branch alone.
  if (type === 1) return tenant.branches.filter(({ bumenTypeId }) => bumenTypeId === '5')
  return tenant.members(user.bumenId).filter(isMember).slice(0, 60)
}

/**
 * A missing or blank score counts as 0. Rounding to two decimals removes binary remainders, so 0.1
 * and 0.2 give 0.3.
 */
const total = (terms: CheckTerm[], field: 'selfScore' | 'evalScore') =>
  Math.round(sum(terms.map(term => Number(term[field]) || 0)) * 100) / 100

function records(call: Call, check: Check): CheckRecord[] {
  // Takes the rules, offsets and standings out, so that `of` holds just what a client record shows
  // of the check.
  const { rules: _, period: __, standings: ___, ...of } = check
  const all = subjects(call, check).map(({ _id, name }) => ({
    _id,
    name,
    standing: standing(call.tenant, check, _id),
  }))
  // Totals are needed for everyone before the first record is built, because a ranking compares
  // one with the rest.
  const scores = all.map(({ standing }) => total(Object.values(standing.terms), 'evalScore'))
  const partyCheck: PartyCheck = {
    ...of,
    stats: over(check) ? 2 : 1,
    eadSum: all.length,
    esubSum: all.filter(({ standing }) => standing.filled).length,
    eadedSum: all.filter(({ standing }) => standing.scored).length,
  }
  // `fill` is 1 when handed in, 0 when open and -1 before the check begins; `check` is 1 when
  // scored, 0 when waiting for it and -1 when not yet filled. A ranking is one more than the
  // number of higher totals, so equal ones share a place: 90, 85, 85, 70 rank 1, 2, 2, 4.
  return all.map(({ _id, name, standing: { terms, filled, scored } }, at) => ({
    _id: `${check._id}-${_id}`,
    partyCheck,
    ckName: name,
    checkTermMap: terms,
    fill: filled ? 1 : begun(check) ? 0 : -1,
    check: scored ? 1 : filled ? 0 : -1,
    fillScore: total(Object.values(terms), 'selfScore'),
    checkScore: scores[at],
    ranking: scores.filter(score => score > scores[at]).length + 1,
  }))
}

const all = (call: Call, type: number) =>
  checks(call.tenant)
    .filter(check => check.type === type)
    .flatMap(check => records(call, check))
/**
 * Counterpart of the `_id` built in `records`; relies on subject ids having no hyphen.
 */
const subjectOf = ({ _id }: CheckRecord) => _id.split('-')[1]
/** The own branch's records are for whoever may fill them in, those of a member for that member. */
const isOwn = ({ user }: Call, record: CheckRecord) =>
  record.partyCheck.type === 1 ? user.officer && subjectOf(record) === user.bumenId : subjectOf(record) === user._id

const sees = (call: Call, record: CheckRecord) => call.user.officer || isOwn(call, record)

/**
 * Returns the stored standing beside the derived record: callers test the record and write to the
 * standing.
 */
function find(call: Call, id = '') {
  const check = byId(checks(call.tenant), id.split('-')[0], '没有找到这次考核')
  const record = byId(records(call, check), id, '没有找到这条考核记录')
  if (!sees(call, record)) throw new Refusal('没有查看该考核的权限')
  return { check, record, standing: standing(call.tenant, check, subjectOf(record)) }
}

/**
 * Lets through the caller's own record while its `fill` is 0. Being an officer is not enough for a
 * member's record.
 */
function toFill(call: Call) {
  const found = find(call, call.fields.checkRecordId)
  if (!isOwn(call, found.record)) throw new Refusal('没有填报该考核的权限')
  if (found.record.fill !== 0) throw new Refusal(found.record.fill ? '填报已提交，不能再修改' : '还未开始填报')
  return found
}
function toScore(call: Call) {
  if (!call.user.officer) throw new Refusal('没有考评的权限')
  const found = find(call, call.fields.checkRecordId)
  // 1 means the scoring is closed and -1 that nothing has been handed in, hence two messages.
  if (found.record.check !== 0)
    throw new Refusal(found.record.check > 0 ? '考评已提交，不能再修改' : '还未填报，不能考评')
  return found
}

function writeTerm({ check, standing }: ReturnType<typeof find>, ruleId: string, said: CheckTerm): typeof done {
  const { score } = byId(termsOf(check), ruleId, '没有找到这条考核内容')
  // A call brings either a self score or an officer's score, so the first one present is compared.
  // The full worth is allowed: 15 passes for a worth of 15, 16 does not.
  if (Number(said.selfScore ?? said.evalScore ?? 0) > Number(score)) throw new Refusal(`该项最高${score}分`)
  // Later parts win: empty lists for a new term, then what is stored, then what is said now. An
  // officer's score thus leaves content, files and images as they were.
  standing.terms[ruleId] = { files: [], images: [], ...standing.terms[ruleId], ...said }
  return done
}

const branchRecords = (call: Call) => {
  needRole(call, 'PartyCheckFill')
  return all(call, 1)
}

export const checkEndpoints: Endpoints = {
  'checkRecord/queryFill': call =>
    query(
      branchRecords(call).filter(record => isOwn(call, record)),
      call.fields,
    ),
  'checkRecord/queryUserFill': call =>
    query(
      all(call, 2).filter(record => isOwn(call, record)),
      call.fields,
    ),
  'checkRecord/queryFillStatic': call => query(branchRecords(call), call.fields),
  'checkRecord/queryUserStatic': call =>
    query(
      all(call, 2).filter(record => sees(call, record)),
      call.fields,
    ),
  'checkRecord/queryScore': call => query(call.user.officer ? [...all(call, 1), ...all(call, 2)] : [], call.fields),
  'checkRecord/queryranking'(call) {
    // The spread makes a new array, which the sort below may reorder. Rankings are per check, so
    // the first places of different checks come together.
    const found = call.user.officer ? [...all(call, 1), ...all(call, 2)] : []
    return query(
      found.sort((a, b) => a.ranking! - b.ranking!),
      call.fields,
    )
  },
  'partyCheck/queryScore'(call) {
    const begunChecks = call.user.officer ? checks(call.tenant).filter(begun) : []
    // The records of a check share one `partyCheck`, so the first record is enough.
    return query(
      begunChecks.map(check => records(call, check)[0].partyCheck),
      call.fields,
    )
  },
  'checkReule/checkRules': ({ tenant, fields }) => byId(checks(tenant), fields.checkId, '没有找到这次考核').rules,
  'checkRecord/findRecordId': call => result(find(call, call.fields.recordId).record),
  'checkRecord/fillForm'(call) {
    const { checkRuleId, cont, selfScore, filas, imgs } = call.fields
    const found = toFill(call)
    if (!cont?.trim()) throw new Refusal('请填写填报内容')
    // `filas` can only keep files the term already has; an id not among them is ignored. Images
    // are replaced by those in `imgs`.
    const before = found.standing.terms[checkRuleId]?.files ?? []
    return writeTerm(found, checkRuleId, {
      cont,
      selfScore: selfScore && Number(selfScore),
      fillSubm: 1,
      files: before.filter(({ fileId }) => listed(filas).includes(fileId)),
      images: listed(imgs).map(fileId => ({ fileId })),
    })
  },
  'checkRecord/saveFill'(call) {
    // From here on `toFill` refuses this record and `toScore` accepts it.
    toFill(call).standing.filled = true
    return done
  },
  'checkRecord/evaluate'(call) {
    const score = Number(call.fields.evalScore)
    // A missing `evalScore` also ends up as NaN and is refused here, before the record is looked
    // up.
    if (Number.isNaN(score)) throw new Refusal('分数格式不正确')
    return writeTerm(toScore(call), call.fields.checkRuleId, { evalScore: score, evaluation: 1 })
  },
  'checkRecord/saveEvaluate'(call) {
    toScore(call).standing.scored = true
    return done
  },
}

/*
 * Makes up the work plans of each branch from the tables of text below and answers the calls that
 * list them, show them and fill them in. A plan holds items, and an item holds terms, each being
 * one person's share of the work. Whether a term is open, late or overdue is not stored but
 * derived from its filling date and the item's end. After the plans are made, only planTerm/upsert
 * changes a term, and records for the answers are built from them on each call.
 */
import dayjs from 'dayjs'
import type { PlanTerm, WorkItem, WorkPlan } from '../../src/workflow/plans/plan_record'
import { type Call, collection, done, type Endpoints, filter, listed, page, query, Refusal, result } from '../answers'
import { subtree } from '../organization/organization'
import { storeDrawing } from '../phone/files'
import { drawing, type Motif } from '../pictures/drawings'
import { daysAgo, lines } from '../tenant/module_records'
import { needRole } from '../tenant/roles'
import type { Branch, Person, Tenant } from '../tenant/tenant'

/**
 * The optional fields are set together when the work is filled in; the presence of filled is what
 * marks a term as done.
 */
interface Term {
  _id: string
  userId: string
  /** The day on which it was filled in. */
  filled?: string
  content?: string
  imgs?: string[]
}

/**
 * The item points back to its plan and the plan lists the item. JSON.stringify would throw on that
 * circle, so answers go through termRecord and planRecord.
 */
interface Item extends Pick<WorkItem, 'content' | 'taskName'> {
  plan: Plan
  start: string
  end: string
  terms: Term[]
}

interface Plan {
  _id: string
  title: string
  branch: Branch
  items: Item[]
}

/** A line that begins with "#" names a plan; below it: work, kind, first and last day from today on, what was done. */
const described = lines(`
#党支部标准化规范化建设计划
修订支部“三会一课”制度，明确考勤和请假要求|制度建设|-62|-40|制度已修订，经支委会讨论通过，印发全体党员执行。
核对党员基本信息，更新党员名册|组织建设|-50|-25|逐人核对身份信息、入党时间和联系方式，名册已更新并报上级党组织备案。|lotus
召开支部委员会，研究季度重点工作|组织生活|-30|-12|支委会已召开，确定了三项重点工作，并明确责任人和完成时间。|people
整理支部会议记录和活动资料，按目录归档|档案管理|-14|3|今年以来的会议记录和活动资料已全部整理归档。
对照标准开展自查，形成自查报告|自查整改|-5|20|自查发现问题两项，均已列出整改措施。
#党员教育培训工作计划
组织党员集中学习，每人提交一篇学习心得|学习教育|-90|-61|集中学习两次，全体党员参加，心得已收齐。|book
完成一次书记讲党课|学习教育|-45|-20|以“立足岗位作贡献”为题讲授党课，会后进行了交流讨论。|flag
组织青年党员参观红色教育基地|主题党日|-22|-4|参观了江岸革命历史纪念馆，重温入党誓词。|tower
每名党员完成二十学时网上课程|学习教育|-30|3|已完成二十学时的课程，成绩合格。
编印年度学习资料汇编|宣传工作|8|50|汇编已印发。
#党员先锋岗创建计划
梳理岗位职责，亮明党员身份|先锋岗|-48|-33|岗位牌已制作上墙，公开承诺书已签订。
围绕生产难题组织党员攻关|先锋岗|-33|-8|攻关小组解决了调度系统响应慢的问题，平均用时缩短一半。|port
走访慰问困难党员和老党员|关爱帮扶|-10|7|走访三户，送去慰问品，了解了生活上的困难。
开展一次志愿服务活动|志愿服务|0|30|组织党员到社区开展志愿服务，服务居民八十余人次。`)

/** What a committee hands to the secretaries below it. */
const ofCommittees = lines(`
#党风廉政建设工作计划
签订党风廉政建设责任书|廉政建设|-100|-80|责任书已逐级签订。
开展一次警示教育|廉政建设|-76|-52|组织观看警示教育片，全体党员参加。|flag
排查岗位廉洁风险，制定防控措施|廉政建设|-44|-15|共排查风险点十二处，防控措施已公示。
报送本季度廉政建设情况|情况报送|-9|2|本季度情况已形成书面材料报送。`)

/** What became of work whose time is over, and of work that is under way. */
type Fate = 'done' | 'late' | 'open'
const over: Fate[] = ['done', 'late', 'open', 'done']
const underWay: Fate[] = ['open', 'open', 'done']

const skies = ['day', 'paper'] as const

/**
 * Turns the tables' offsets into dates: 3 is three days ahead, -40 is forty days ago.
 */
const day = (from: number) => daysAgo(-from)

/** Hands out the work one by one. */
function makePlans(tenant: Tenant, branch: Branch, texts: string[][], people: Person[]): Plan[] {
  const plans: Plan[] = []
  const turns = new Map<string, number>()
  /** What became of the work goes round by person. */
  function next(fates: readonly Fate[], userId: string): Fate {
    // The length of the list tells the two cycles apart, so over and underWay must not become
    // equally long, or they would share one counter per person.
    const key = `${userId} ${fates.length}`
    const turn = turns.get(key) ?? 0
    turns.set(key, turn + 1)
    return fates[turn % fates.length]
  }
  for (const [at, [first, taskName, from, to, content, motif]] of texts.entries()) {
    // The first line of a table must be such a heading, as the work below it goes to the last plan
    // made.
    if (first.startsWith('#')) {
      plans.push({ _id: tenant.newId(), title: first.slice(1), branch, items: [] })
      continue
    }
    const plan = plans.at(-1)!
    const [start, end] = [Number(from), Number(to)]
    const term: Term = { _id: tenant.newId(), userId: people[at % people.length]._id }
    // Work that starts after today is open and uses up no turn. An end of 0 or later counts as
    // under way, so work from -14 to 3 draws from underWay.
    const fate = start > 0 ? 'open' : next(end < 0 ? over : underWay, term.userId)
    if (fate !== 'open') {
      // Late work is filled in two days after its end and other work one day before, but not later
      // than today: an end of -40 gives -38 or -41, and 20 gives 0 instead of 19.
      const filled = day(Math.min(fate === 'late' ? end + 2 : end - 1, 0))
      const imgs = motif && skies.map(sky => storeDrawing(`plan${motif}${sky}`, drawing(motif as Motif, sky)))
      Object.assign(term, { filled, content, imgs: imgs || [] })
    }
    plan.items.push({ plan, content: first, taskName, start: day(start), end: day(end), terms: [term] })
  }
  return plans
}

export const plans = collection((tenant): Plan[] =>
  tenant.branches.flatMap(branch => {
    // A branch with others below it gets the committee's table, shared out among the secretaries
    // found there; at least one is needed, since makePlans cannot share work among nobody.
    if (branch.hasChild) {
      const below = subtree(tenant, branch).flatMap(({ _id }) => tenant.members(_id))
      return makePlans(
        tenant,
        branch,
        ofCommittees,
        below.filter(({ isrec }) => isrec),
      )
    }
    // Those whom a newcomer signs in as have work to do.
    const members = tenant.members(branch._id)
    const first = members.filter(({ phone, isrec }) => isrec || phone.startsWith('138'))
    // The Set drops people listed twice and keeps first appearances, so the preferred ones come
    // first and other members only fill up to two.
    return makePlans(tenant, branch, described, [...new Set([...first, ...members])].slice(0, 2))
  }),
)

/** 0 open, 1 filled in, 2 overdue, 3 filled in late. */
const stateOf = ({ end }: Item, { filled }: Term) => (filled ? 1 : 0) + ((filled ?? daysAgo(0)) > end ? 2 : 0)

const itemsOf = (tenant: Tenant) => plans(tenant).flatMap(({ items }) => items)
const isFor = (user: Person) => (item: Item) => item.terms.some(({ userId }) => userId === user._id)

function planRecord(plan: Plan): Required<WorkPlan> {
  const { _id, title, branch, items } = plan
  // Counts go by term, not by item. The four states exclude each other, so what is still open and
  // not overdue is sum less the other three counts.
  const states = items.flatMap(item => item.terms.map(term => stateOf(item, term)))
  const count = (state: number) => states.filter(each => each === state).length
  return {
    _id,
    title,
    bumenName: branch.name,
    formStarPlanDate: items.map(({ start }) => start).sort()[0],
    formEndPlanDate: items
      .map(({ end }) => end)
      .sort()
      .at(-1)!,
    sum: states.length,
    subSum: count(1),
    passSum: count(3),
    passed: count(2),
  }
}

function termRecord(item: Item, term: Term): PlanTerm {
  // Two things are called content here: the item's is the work to be done and goes into planRule,
  // while term.content is what was reported.
  const { content, taskName, start: formStarPlanDate, end: formEndPlanDate, plan } = item
  const planBasic = { title: plan.title, bumenName: plan.branch.name }
  return {
    _id: term._id,
    vail: stateOf(item, term),
    content: term.content,
    planRule: { content, taskName, formStarPlanDate, formEndPlanDate, planBasic },
    imgDatas: term.imgs?.map(fileId => ({ fileId })),
  }
}

/** Somebody's own terms: first the open ones, the most urgent on top, then those filled in, the latest on top. */
function termsOf(items: Item[], user: Person): PlanTerm[] {
  const own = items.flatMap(item =>
    item.terms.filter(({ userId }) => userId === user._id).map(term => ({ item, term })),
  )
  // Dates are compared as text, which gives the right order only if they are written year first
  // with padded months and days.
  const open = own.filter(({ term }) => !term.filled).sort((a, b) => a.item.end.localeCompare(b.item.end))
  const filled = own.filter(({ term }) => term.filled).sort((a, b) => b.term.filled!.localeCompare(a.term.filled!))
  return [...open, ...filled].map(({ item, term }) => termRecord(item, term))
}

function planOf(call: Call): Plan {
  const plan = plans(call.tenant).find(({ _id }) => _id === call.fields.basicId)
  if (!plan) throw new Refusal('该计划不存在或已被删除')
  // Those with work in the plan may see it without the role; for others needRole decides.
  if (!plan.items.some(isFor(call.user))) needRole(call, 'gzjhckqx')
  return plan
}

/**
 * Checks no rights, so callers must compare term.userId with the user themselves.
 */
function termOf({ tenant }: Call, id: string): { item: Item; term: Term } {
  for (const item of itemsOf(tenant)) {
    const term = item.terms.find(({ _id }) => _id === id)
    if (term) return { item, term }
  }
  throw new Refusal('该工作不存在或已被删除')
}

/** What the server reminds somebody of: own work that is due within days, and a secretary of the branch's. */
export function planReminders(tenant: Tenant, user: Person) {
  // Work due today up to three days from now, both ends included.
  const soon = ({ end }: Item) => end >= daysAgo(0) && end <= day(3)
  const own = termsOf(itemsOf(tenant).filter(soon), user).filter(({ vail }) => vail === 0)
  // The reminder is dated three days before the end, so work due in three days is dated today and
  // work due today three days back.
  const due = own.map(({ _id: typeId, planRule }) => ({
    type: 1220,
    typeId,
    title: '工作计划提醒',
    content: `“${planRule!.content}”将于${planRule!.formEndPlanDate}到期，请及时填报。`,
    createTime: dayjs(planRule!.formEndPlanDate).subtract(3, 'day').format('YYYY-MM-DD 08:00'),
  }))
  // Only secretaries get these, one for each plan of their own branch that has overdue terms; work
  // filled in late no longer counts.
  const overdue = plans(tenant)
    .filter(({ branch }) => user.isrec && branch._id === user.bumenId)
    .map(planRecord)
    .filter(({ passed }) => passed)
    .map(({ _id: typeId, title, passed }) => ({
      type: 1221,
      typeId,
      title: '支部工作计划提醒',
      content: `本支部的《${title}》有${passed}项工作已越期，请督促落实。`,
      createTime: daysAgo(1, 'YYYY-MM-DD 08:00'),
    }))
  return [...due, ...overdue]
}

export const workPlans: Endpoints = {
  'planBasic/queryAllByUser'({ tenant, user, fields }) {
    const own = plans(tenant).filter(({ items }) => items.some(isFor(user)))
    return result(query(own, fields, planRecord))
  },
  'planBasic/queryByBumen'(call) {
    const { tenant, fields } = call
    needRole(call, 'gzjhckqx')
    const { bumenId, title = '' } = fields
    // Without a title the empty string matches every plan of the branch.
    const found = plans(tenant).filter(plan => plan.branch._id === bumenId && plan.title.includes(title))
    return page(found, fields, planRecord)
  },
  'planBasic/findPlanStatsById'(call) {
    // Three terms filled in on time and one late give a subSum of 4, and passSum is left out of
    // the answer.
    const { subSum, passSum, ...plan } = planRecord(planOf(call))
    // Here those that came late are counted with the others.
    return result({ ...plan, subSum: subSum + passSum })
  },
  'planTerm/queryAllByUser': ({ tenant, user, fields }) =>
    result(page(filter(termsOf(itemsOf(tenant), user), fields), fields)),
  'planTerm/findPlanByIdu': call => termsOf(planOf(call).items, call.user),
  'planTerm/findPlanById'(call) {
    // Asked before planOf, so here even people with work in the plan need the role, since they
    // would see everybody's terms.
    needRole(call, 'gzjhckqx')
    return planOf(call).items.flatMap(item => item.terms.map(term => termRecord(item, term)))
  },
  'planTerm/findRuleById'(call) {
    const { item, term } = termOf(call, call.fields.planTermId)
    if (term.userId !== call.user._id) needRole(call, 'gzjhckqx')
    return result(termRecord(item, term))
  },
  'planTerm/upsert'(call) {
    const { _id, content, imgs } = call.fields
    const { term } = termOf(call, _id)
    if (term.userId !== call.user._id) throw new Refusal('只能填报自己的工作')
    // A term can be filled in once; a second report is refused and the first stays unchanged.
    if (term.filled) throw new Refusal('该工作已经填报过了')
    if (!content?.trim()) throw new Refusal('请填写完成内容')
    // Today's date settles the state from now on: on the last day it is still 1, a day later it is
    // 3.
    Object.assign(term, { filled: daysAgo(0), content, imgs: listed(imgs) })
    return done
  },
}

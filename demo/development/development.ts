/*
 * Answers everything about people's way to party membership: applying, being added by an
 * organiser, moving through the steps, approvals and statistics. Each handler first settles
 * whether the caller may act, through managed, readable or needRole, then changes the record with
 * the moves of development_moves, and last notifies the people concerned. The records live in the
 * list from developments, one for each person at most, which needBeginner ensures before a new one
 * is put in front. The endpoints for single steps are generated from the table of steps.
 */
import dayjs from 'dayjs'
import { isMobile } from '../../src/core/client/form_check'
import { approvals } from '../../src/development/approvals'
import { type StageCode, stages } from '../../src/development/development_record'
import { type Step, steps } from '../../src/development/steps'
import { byId, type Call, type Endpoint, type Endpoints, needFields, query, Refusal, result } from '../answers'
import { subtree, tops } from '../organization/organization'
import { notifyPerson } from '../phone/phones'
import { daysAgo } from '../tenant/module_records'
import { needRole } from '../tenant/roles'
import { isMember, moveTo, newcomer, type Person, rename } from '../tenant/tenant'
import { arrive, begin, complete, type Development, decide, developmentRecord, stageName } from './development_moves'
import { developments } from './developments'
import { places } from './places'

/**
 * Throws for an unknown organisation, so that callers can filter by the set without checking for
 * an empty result of the lookup.
 */
const idsBelow = ({ tenant, fields }: Pick<Call, 'tenant' | 'fields'>) => {
  const top = tenant.branch(fields.bumenId)
  if (!top) throw new Refusal('没有找到这个组织')
  return new Set(subtree(tenant, top).map(({ _id }) => _id))
}

/** Officers manage everybody's way to membership, secretaries that of their branch. */
export function manages(call: Pick<Call, 'tenant' | 'user'>): (bumenId: string) => boolean {
  // The ids are gathered once and kept by the returned function, so a whole list can be filtered
  // without walking the tree for each row. A caller without tops manages nothing.
  const ids = new Set(tops(call).flatMap(top => subtree(call.tenant, top).map(({ _id }) => _id)))
  return bumenId => ids.has(bumenId)
}

export const developmentOf = ({ tenant }: Pick<Call, 'tenant'>, id: string) =>
  byId(developments(tenant), id, '没有找到该同志的发展档案')

/**
 * Compares the person objects themselves, not their ids, so a person must be changed in place and
 * never replaced by a copy.
 */
const ownDevelopment = ({ tenant, user }: Call) => developments(tenant).find(way => way.user === user)

/** Whoever leads it, decides about it, or walks it may read what is known of a way to membership. */
export function readable(call: Call, id: string): Development {
  const way = developmentOf(call, id)
  if (way.user !== call.user && !manages(call)(way.bumenId)) throw new Refusal('没有查看该同志发展档案的权限')
  return way
}

/**
 * Stricter than readable: being the person concerned is not enough to change the record.
 */
export function managed(call: Call, id: string): Development {
  const way = developmentOf(call, id)
  if (!manages(call)(way.bumenId)) throw new Refusal('没有管理该同志发展档案的权限')
  return way
}

/** Only the organisation above the branch files its admissions. */
function files({ tenant, user }: Call, organisation = ''): boolean {
  // True when the caller's own branch lies in the subtree of that organisation. An empty or
  // unknown id finds no organisation and gives false.
  const top = tenant.branch(organisation)
  return !!top && subtree(tenant, top).some(({ _id }) => _id === user.bumenId)
}

function tell({ tenant }: Call, way: Development, text: string): void {
  notifyPerson(tenant, way.user._id, { type: '1202', typeId: way._id, title: '入党进程更新', text })
}

/**
 * Turns a step into a pair of endpoint name and handler, ready for Object.fromEntries. It may only
 * be given steps that have an action, which the filter at the endpoints sees to.
 */
const action = (step: Step): [string, Endpoint] => [
  step.action!.endpoint,
  call => {
    const { tenant, fields } = call
    // Steps name the field with the record's id differently; 'recid' is the usual one. The right
    // is checked before the step is completed, and the message goes out only if completing didn't
    // throw.
    const way = managed(call, fields[step.action!.id ?? 'recid'])
    complete(tenant, way, step, fields)
    tell(call, way, `您的入党进程有了新的进展：${step.name}。`)
    return { success: true }
  },
]

/** Ends the call when somebody already is on the way, or has arrived. */
function needBeginner(call: Call, person: Person): void {
  // An existing record is looked for first, because its refusal can name the stage that the person
  // has reached.
  const way = developments(call.tenant).find(({ user }) => user === person)
  if (way) throw new Refusal(`${person.name}同志已有发展档案，当前为${stageName(way.type)}`)
  if (isMember(person)) throw new Refusal(`${person.name}同志已是党员`)
}

const personal = ['gender', 'volk', 'userID', 'birthday', 'education', 'address']
/**
 * Collects the six parts of an address from flat field names: for 'nativePlace' it reads
 * 'nativePlace.dProvince', 'nativePlace.dProvinceId' and so on. Parts not sent become empty
 * strings.
 */
const place = (fields: Call['fields'], name: string) =>
  Object.fromEntries(
    ['dProvince', 'dCity', 'dDistrict']
      .flatMap(part => [part, `${part}Id`])
      .map(part => [part, fields[`${name}.${part}`] ?? '']),
  )

function apply(call: Call) {
  const { tenant, user, fields } = call
  // All refusals come before the user is changed, so a failed application leaves the person as
  // before.
  needBeginner(call, user)
  needFields(fields, ['name', 'volk', 'userID', 'birthday', 'address', 'bumenId'], '请将信息填写完整')
  const branch = tenant.branch(fields.bumenId)
  if (!branch) throw new Refusal('没有找到这个党支部')
  const { gender = '0' } = fields
  rename(user, fields.name)
  // The later object overrides the earlier one, which is how the gender sent as text ends up as a
  // number. A birthday that can't be read gives an age of 0.
  Object.assign(user, Object.fromEntries(personal.map(name => [name, fields[name] ?? ''])), {
    gender: Number(gender),
    age: dayjs().diff(fields.birthday, 'year') || 0,
    perAdminInformation: {
      dutiesName: fields['perAdminInformation.dutiesName'],
      positionTitle: fields['perAdminInformation.positionTitle'],
    },
    nativePlace: place(fields, 'nativePlace'),
    homeplace: place(fields, 'homeplace'),
  })
  const way = begin(tenant, user, branch._id, daysAgo(0), 1)
  developments(tenant).unshift(way)
  // Asks for each person in turn what they would manage as the caller, and keeps those in charge
  // of the chosen branch.
  const organisers = tenant.people.filter(person => manages({ ...call, user: person })(branch._id))
  const push = { type: '1201', typeId: way._id, title: '入党申请人待处理' }
  for (const { _id } of organisers)
    notifyPerson(tenant, _id, { ...push, text: `${user.name}向${branch.name}申请入党。` })
  return { success: true }
}

/** The days that a record needs that begins at a stage, in their order. */
const days = [
  [5, 'entialDate'],
  [1, 'rustDate'],
  [2, 'ruDate'],
  [3, 'probPartyDate'],
] as const

/** Somebody whom the form describes as new, or who is known by the phone number. */
function beginner(call: Call): Person {
  const { tenant, fields } = call
  // The phone number decides both cases in opposite ways: type '2' needs somebody known who has a
  // branch, any other type needs a number that nobody uses yet.
  const known = tenant.account(fields.phone.trim())
  if (fields.addType === '2') {
    if (!known) throw new Refusal('系统中没有使用这个手机号的人员')
    if (!known.bumenId) throw new Refusal('该同志还不属于任何党支部，请由本人申请入党')
    return known
  }
  if (known) throw new Refusal('这个手机号已有用户，请选择“在系统选择”')
  if (!isMobile(fields.phone.trim())) throw new Refusal('请输入正确的手机号')
  needFields(fields, ['name', 'volk', 'userID', 'bumenId'], '请将信息填写完整')
  const branch = tenant.branch(fields.bumenId)
  if (!branch) throw new Refusal('没有找到这个党支部')
  const { name, volk, userID, gender, phone } = fields
  // The person is only built here; add lets them join the tenant once the remaining checks have
  // passed.
  const person = newcomer(tenant, phone.trim(), name.trim(), crypto.randomUUID())
  moveTo(person, branch)
  return Object.assign(person, { volk, userID: userID.trim(), gender: Number(gender) || 0 })
}

function add(call: Call) {
  const { tenant, fields } = call
  const stage = Number(fields.type) as StageCode
  // Takes every date up to the chosen stage. The codes are not in ascending order, so the order of
  // `days` counts: stage 2 sits at index 2 and needs the first three dates. An unknown stage gives
  // index -1, hence an empty slice and the refusal below.
  const passed = days.slice(0, days.findIndex(([code]) => code === stage) + 1)
  if (!passed.length) throw new Refusal('请选择发展阶段')
  needFields(fields, ['phone', ...passed.map(([, name]) => name)], '请将信息填写完整')
  const person = beginner(call)
  // Checked against the person's branch and not the form's, since somebody already known keeps the
  // branch on record.
  if (!manages(call)(person.bumenId)) throw new Refusal('没有管理这个党支部的权限')
  needBeginner(call, person)
  if (!tenant.person(person._id)) tenant.join(person)
  // Everybody starts with the first date, and the later stages are then reached one after another,
  // each with its own date from the form.
  const way = begin(tenant, person, person.bumenId, fields.entialDate, 0)
  for (const [code, name] of passed.slice(1)) arrive(tenant, way, code, fields[name])
  developments(tenant).unshift(way)
  return { success: true }
}

/** How many people of an organisation are at each stage, or came to it in one year. */
function statistics(call: Call) {
  needRole(call, 'DPartyMemberStatistics')
  const { tenant, fields } = call
  const ids = idsBelow(call)
  const ways = developments(tenant).filter(({ bumenId }) => ids.has(bumenId))
  // A year narrows the count to those who reached their present stage in it: "2023-05-01" counts
  // for 2023. Whoever passed a stage that year and has since moved on is not counted there.
  const count = (stage: StageCode) =>
    ways.filter(({ type, reached }) => type === stage && (!fields.year || reached[stage]?.startsWith(fields.year)))
      .length
  // Paired with the stages by position, so the order of both lists must match, and a sixth stage
  // would need a sixth name.
  const names = ['suma', 'sumb', 'sumc', 'sumd', 'sume']
  return result(Object.fromEntries(stages.map(({ code }, at) => [names[at], count(code)])))
}

export const developmentEndpoints: Endpoints = {
  ...places,
  'recruit/queryByRecId': call => result(developmentRecord(call.tenant, readable(call, call.fields.recId))),
  'recruit/queryme'(call) {
    // Having no record is an ordinary answer here, null, and not a refusal as it is when looking
    // one up by id.
    const own = ownDevelopment(call)
    return result(own ? developmentRecord(call.tenant, own) : null)
  },
  'recruit/queryAdmin'(call) {
    const mine = manages(call)
    const ways = developments(call.tenant).filter(({ bumenId }) => mine(bumenId))
    return query(ways, call.fields, way => developmentRecord(call.tenant, way))
  },
  'recruit/queryAudit'(call) {
    needRole(call, 'DPartyMemberAudit')
    return query(developments(call.tenant), call.fields, way => developmentRecord(call.tenant, way))
  },
  'recruit/memberAudit': call => result({ adsum: tops(call).length }),
  'recruit/findUserByBumenId'(call) {
    const ids = idsBelow(call)
    const members = call.tenant.people.filter(({ bumenId, type }) => type === 4 && ids.has(bumenId))
    return result(members.map(({ _id, name }) => ({ _id, name })))
  },
  'recruit/bumenToCode': call => ({ success: files(call, call.fields.bumenId) }),
  'recruit/upRecru': apply,
  'recruit/subRecru': add,
  ...Object.fromEntries(steps.filter(step => step.action).map(action)),
  'recruit/auditing'(call) {
    needRole(call, 'DPartyMemberAudit')
    const { tenant, fields } = call
    const way = developmentOf(call, fields.recid)
    const approval = approvals.find(({ kind }) => String(kind) === fields.type)
    if (!approval) throw new Refusal('没有这种审批')
    const { twBumenId } = developmentRecord(tenant, way)
    // A record without this approval yet counts as state 0. If the present state is marked
    // `others` and the wanted state is its next one, only somebody under the organisation in
    // twBumenId may take that step.
    const present = approval.states[way[approval.field] ?? 0]
    if (present?.others && present.next === Number(fields.state) && !files(call, twBumenId)) {
      throw new Refusal('只有上级备案组织可以备案')
    }
    decide(tenant, way, approval, Number(fields.state), daysAgo(0))
    tell(call, way, `您的${approval.name}有了新的结果。`)
    return { success: true }
  },
  'recruit/promotion/toProbParty'(call) {
    needRole(call, 'DPartyMemberAdmin')
    // The role alone does not suffice; the caller must also manage the person's branch. Stage 5,
    // an applicant, is refused before anything changes, while other stages go straight to 3.
    const way = managed(call, call.fields.recruitId)
    if (way.type === 5) throw new Refusal('入党申请人不能火线入党，请先列为积极分子')
    arrive(call.tenant, way, 3, daysAgo(0))
    way.isPromotion = 1
    tell(call, way, '您已成为预备党员。')
    return { success: true }
  },
  'recruit/recstatis': statistics,
  'recruit/recstatisByUser': statistics,
}

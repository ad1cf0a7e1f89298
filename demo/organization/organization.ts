/*
 * Answers the calls about the organisation tree, its people, their leaders and their transfers.
 * Most answers start from some top branches, often those that tops grants to the caller; subtree
 * walks down from them, and treeOf, withPeople or nested give the result the shape a client
 * expects. People pass through item, which limits what is shown of them. The bulk transfer changes
 * the people themselves and logs each move in transfers, so later answers reflect it.
 */
import dayjs from 'dayjs'
import type { Leader } from '../../src/organization/leadership_team'
import type { MemberRecord } from '../../src/organization/member_record'
import type {
  BranchRecord,
  BranchTree,
  PersonItem,
  RoleTreeAnswer,
  SubtreeAnswer,
} from '../../src/organization/organization_record'
import type { TransferRecord } from '../../src/organization/transfer_history'
import { type Call, collection, type Endpoints, filter, listed, page, query, Refusal, result } from '../answers'
import { processes } from '../development/processes'
import { placesOf } from '../mine/points'
import { memberDetails } from '../tenant/member_details'
import { daysAgo } from '../tenant/module_records'
import { needRole } from '../tenant/roles'
import { alphabetic } from '../tenant/spelling'
import { type Branch, moveTo, type Person, type Tenant, userRecord } from '../tenant/tenant'
import { jobs } from '../tenant/tenant_seeds'

/** How the person records name the organisation that someone belongs to in each system. */
const organizationFields = {
  0: { id: 'bumenId', name: 'bumenName' },
  1: { id: 'organizationId', name: 'organizationName' },
  2: { id: 'youthOrganizationId', name: 'youthOrganizationName' },
  3: { id: 'partyBumenId', name: 'partyBumenName' },
} as const

/** The tops of the part of the tree on which someone holds a role: an officer all, a secretary the own branch. */
export function tops({ tenant, user }: Pick<Call, 'tenant' | 'user'>): Branch[] {
  // Being an officer is tested first, so an officer who is also a secretary still gets everything.
  // Anybody else gets an empty list, which the bulk transfer below takes as having no permission.
  if (user.officer) return tenant.below('0')
  return user.isrec ? tenant.branches.filter(({ _id }) => _id === user.bumenId) : []
}

/** A branch and all below it, parents first. */
export function subtree(tenant: Tenant, top: Branch): Branch[] {
  // The recursion ends at branches with nothing below them, so the tree must not contain a loop.
  return [top, ...tenant.below(top._id).flatMap(branch => subtree(tenant, branch))]
}

/** The branches of a part of the tree by their parent; its tops stand under "0". */
function treeOf(tenant: Tenant, roots: Branch[]): BranchTree {
  const within = roots.flatMap(root => subtree(tenant, root))
  // Only branches with something below them get a key. For a root A with the leaves B and C the
  // result is 0: [A], A: [B, C], with no entry for B or C.
  const parents = within.filter(({ _id }) => tenant.below(_id).length)
  return { 0: roots, ...Object.fromEntries(parents.map(({ _id }) => [_id, tenant.below(_id)])) }
}

/** A part of the tree with its people, as the people pickers read it. */
function withPeople(tenant: Tenant, roots: Branch[], url: SubtreeAnswer['url']) {
  // The entry "0" is dropped here because the tops travel in url instead. peopleBelow puts it back
  // for the whole tenant.
  const { 0: _, ...bumen } = treeOf(tenant, roots)
  const branches = roots.flatMap(root => subtree(tenant, root))
  const people = branches.map(({ _id }) => [_id, tenant.members(_id).map(item)] as const)
  // Branches without people of their own get no entry, so a reader must expect a missing key.
  return result<SubtreeAnswer>({ bumen, user: Object.fromEntries(people.filter(([, list]) => list.length)), url })
}

function nested(tenant: Tenant, branch: Branch): BranchRecord {
  // Unlike in treeOf, a leaf is marked here by an empty bumenList.
  return { ...branch, bumenList: tenant.below(branch._id).map(below => nested(tenant, below)) }
}

function treeAnswer(tenant: Tenant, roots: Branch[]) {
  const tree = treeOf(tenant, roots)
  return result<RoleTreeAnswer>({ tree, bumen: tree })
}

const roleTree = (call: Call) => treeAnswer(call.tenant, tops(call))

const peopleBelow = ({ tenant, fields }: Call) => {
  const top = tenant.branch(fields.forbumenId)
  // "0" is no branch but the level above the tops, so it passes this check and is answered below
  // under the tenant's name.
  if (!top && fields.forbumenId !== '0') throw new Refusal('没有找到这个组织')
  if (top) return withPeople(tenant, [top], top)
  const answer = withPeople(tenant, tenant.below('0'), { _id: '0', name: tenant.name })
  // With "0" as the url, the picker needs an entry of that key to find the first level.
  return { ...answer, data: { ...answer.data, bumen: { 0: tenant.below('0'), ...answer.data?.bumen } } }
}

/** A person as lists and pickers show one. */
export function item(person: Person): PersonItem {
  // Fields are picked by name, so a new field of Person, or a private one such as the phone, does
  // not get out unless it is added here.
  const { _id, name, avatar, bumenName, postName, type, gender, upperCaseSpell, partyBumenName } = person
  const { organizationName, youthOrganizationName, laborRepresentative } = person
  const organizations = { partyBumenName, organizationName, youthOrganizationName }
  return { _id, name, avatar, bumenName, postName, type, gender, upperCaseSpell, laborRepresentative, ...organizations }
}

/**
 * Starts empty and is filled by the bulk transfer. The added frameworkType lets the record query
 * tell the systems apart.
 */
export const transfers = collection<(TransferRecord & { frameworkType: string })[]>(() => [])

/**
 * Handed out by position in leaders, so the order counts, and the length limits how many leaders
 * there are.
 */
const duties = ['书记', '副书记', '组织委员', '宣传委员', '纪检委员']

/** The leading people of a branch: its secretary first. */
function leaders(tenant: Tenant, bumenId: string): PersonItem[] {
  const branch = tenant.branch(bumenId)
  // An unknown branch has no leaders rather than causing an error.
  const people = branch ? subtree(tenant, branch).flatMap(({ _id }) => tenant.members(_id)) : []
  // Subtracting the flags puts secretaries first; the sort is stable, so the others keep the order
  // of the tree.
  const members = people.filter(({ type }) => type === 4).sort((a, b) => b.isrec - a.isrec)
  return members.slice(0, duties.length).map((person, at) => ({ ...item(person), duty: duties[at] }))
}

/** Some who led before, and when; the present ones took office in 2023. */
function leadershipTeam(tenant: Tenant, bumenId: string): Leader[] {
  // The team comes from the branch above the given one. The id reaches this point through the
  // endpoints below: findNowLeaderShip puts a 9 before it and queryBumenLeader cuts off that one
  // character, so branch 12 travels as 912.
  const present = leaders(tenant, tenant.branch(bumenId)?.parentId ?? '')
  const terms = [
    { status: 1, startTime: dayjs('2023-03-05').valueOf(), byway: '选举' },
    { status: 0, startTime: dayjs('2019-03-05').valueOf(), endTime: dayjs('2023-03-04').valueOf(), byway: '任命' },
  ]
  // The present term lists everybody, the former one leaves out the first. Five leaders therefore
  // give nine entries, five with status 1 and four with status 0.
  return terms.flatMap((term, at) =>
    [...present].slice(at ? 1 : 0).map(({ duty, ...person }) => ({ ...person, jobName: duty, ...term })),
  )
}

export const organization: Endpoints = {
  // All of them are valid.
  'manage/bumen/query': ({ tenant, fields: { 'valid|integer': _, ...fields } }) => query(tenant.branches, fields),
  'manage/bumen/findBumens': ({ tenant, fields }) => tenant.below(fields.parentId || '0'),
  'manage/bumen/queryRoleBumenByCode': tops,
  'manage/bumen/findByUBumen': ({ tenant }) =>
    [...tenant.branches].sort((a, b) => a.upperCaseSpell.localeCompare(b.upperCaseSpell, 'en')),
  'manage/bumen/findTenant': ({ tenant }) => result(tenant.branches[0]),
  'app/conference/tenant/queryRoleBumenByCode': roleTree,
  'notice/queryRoleBumenByCode': roleTree,
  // The app's name for it ends in a blank, which only some clients send.
  'notice/queryRoleBumenByCode%20': roleTree,
  'app/conference/tenant/queryRoleReuseBumenByCode': roleTree,
  'zTreeData/queryRoleReuseBumenByCode': roleTree,
  'zTreeData/queryLeadershipTeam': ({ tenant }) => treeAnswer(tenant, tenant.below('0')),
  'zTreeData/queryTreeByCode': call => tops(call).map(top => nested(call.tenant, top)),
  'zTreeData/queryBUbyActCode'(call) {
    const roots = tops(call)
    // A single top is sent as an object; several, or none, as an array.
    return withPeople(call.tenant, roots, roots.length === 1 ? roots[0] : roots)
  },
  'zTreeData/queryBUbyId': peopleBelow,
  'app/conference/tenant/queryBUbyId': peopleBelow,
  'zTreeData/findUserRoleBumenByActCode'(call) {
    const [top] = tops(call)
    // Whoever holds no role falls back to the own branch.
    return result({ bumenId: top?._id ?? call.user.bumenId, bumenName: top?.name ?? call.user.bumenName })
  },
  'zTreeData/reuseFindBumen'({ tenant, fields }) {
    const kind = fields.frameworkType === '1' ? '工会' : '团支部'
    const branches = tenant.branches.filter(({ bumenTypeId }) => bumenTypeId === '5')
    // The copies differ from the party branches in name only. The ids stay the same, and the
    // tenant's own branches are not renamed.
    return branches.map(branch => ({ ...branch, name: branch.name.replace('党支部', kind) }))
  },
  'user/findBybumenId'({ tenant, fields }) {
    const branch = tenant.branch(fields.bumenId)
    if (!branch) return {}
    // leaders returns items without a phone number, so the full person is fetched again by id.
    const [secretary, deputy] = leaders(tenant, branch._id).map(({ _id }) => tenant.person(_id))
    return {
      name: secretary?.name,
      phone: secretary?.phone,
      bumenName: branch.name,
      contactName: deputy?.name,
      contactPhone: deputy?.phone,
    }
  },
  'user/queryBumenId': ({ tenant, fields }) => alphabetic(tenant.members(fields.bumenId)).map(item),
  'user/findUserList': ({ tenant }) => alphabetic(tenant.people.filter(({ pub }) => !pub)).map(item),
  'user/queryUserList'(call) {
    const { tenant, fields } = call
    const { queryTitle = '', sartAge, endAge, bumenId, actCode } = fields
    const isProcess = actCode === 'pmpManage'
    if (isProcess) needRole(call, 'pmpManage')
    // Whoever is no officer finds the members of the own branch.
    const own = call.user.officer ? tenant.people : tenant.members(call.user.bumenId)
    // For pmpManage the search runs over the people with a development process, whatever branch
    // the caller belongs to; the role check above guards that wider view.
    const people = isProcess ? processes(tenant).map(({ user }) => user) : own
    const branch = tenant.branch(bumenId)
    // Without a known branch this stays undefined and the search is not narrowed. Otherwise people
    // in the branches further down count too.
    const within = branch && new Set(subtree(tenant, branch).map(({ _id }) => _id))
    // Both age limits are inclusive, and a missing one does not apply: from 30 to 40 keeps people
    // of 30 and of 40. The search text may match name, phone or volk.
    const found = people.filter(
      ({ name, phone, volk, age, bumenId, pub }) =>
        !pub &&
        [name, phone, volk].some(text => text.includes(queryTitle)) &&
        (!sartAge || age >= Number(sartAge)) &&
        (!endAge || age <= Number(endAge)) &&
        (!within || within.has(bumenId)),
    )
    return page(filter(found, fields, ['queryTitle', 'sartAge', 'endAge', 'bumenId', 'actCode']), fields, item)
  },
  'user/queryBumenIds'({ tenant, fields }) {
    const young = tenant.people.filter(({ age, pub }) => !pub && age <= 40)
    return page(young, fields, item)
  },
  'user/findUserById'({ tenant, user, fields }): MemberRecord {
    const person = tenant.person(fields.userId)
    if (!person) throw new Refusal('没有找到这位党员')
    const places = placesOf(tenant, person)
    // Here the post stands for the kind of work.
    const codes = { joinParty: person.regParty, postId: jobs.indexOf(person.oneJob) + 1 }
    // The codes are spread after the two records so that their postId wins. It is the place in
    // jobs counted from 1, and 0 for a job that is not in the list.
    if (user.officer || user._id === person._id)
      return { ...memberDetails(person), ...userRecord(person), ...codes, ...places }
    // Others see who somebody is, not the private part of the record.
    return { ...item(person), ...places }
  },
  'user/findUserByIdAndActCode': ({ user }) => ({ success: user.officer }),
  'user/queryLeadership': ({ tenant, fields }) => result(leaders(tenant, fields.bumenId)),
  'user/getUserByBumenId': ({ tenant, fields }) =>
    result(tenant.members(fields.bumenId).map(person => ({ ...item(person), duty: person.postName }))),
  'leadership/findNowLeaderShip': ({ tenant, user }) =>
    result(tenant.branch(user.bumenId) ? { _id: `9${user.bumenId}` } : {}),
  'leadership/queryBumenLeader': ({ tenant, fields }) =>
    page(leadershipTeam(tenant, fields.leadershipId?.slice(1)), fields),
  'organization/organizaeBulkTransfers'(call) {
    const { tenant, user, fields } = call
    const { frameworkType = '0', reason, toOrganizationId, userIdList } = fields
    // A missing or unknown type is treated as system 0. The cast only satisfies the compiler; at
    // run time the key is the string that was sent.
    const { id, name } = organizationFields[frameworkType as unknown as 0] ?? organizationFields[0]
    const target = tenant.branch(toOrganizationId)
    const people = listed(userIdList).map(userId => tenant.person(userId))
    if (!tops(call).length) throw new Refusal('没有接转组织关系的权限')
    // All checks stand before the loop, so one bad id, or one person who is already in the target,
    // stops the whole list before anybody has been moved.
    if (!target || people.some(person => !person)) throw new Refusal('目标组织或人员已不存在，请重新选择')
    if (people.some(person => person![id] === target._id)) throw new Refusal('所选人员中有人已在目标组织，请重新选择')
    for (const person of people as Person[]) {
      // The entry must be written before the move, because it reads the old organisation from the
      // person. The other way round, old and target name would be the same.
      transfers(tenant).unshift({
        frameworkType,
        executorUserName: user.name,
        byTransfersUserName: person.name,
        oldOrganizationName: String(person[name] ?? ''),
        targetOrganizationName: target.name,
        createTimeFormat: daysAgo(0, 'YYYY-MM-DD HH:mm'),
        reason,
      })
      // System 0 goes through moveTo; in the other three a membership is just an id and a name on
      // the person.
      if (id === 'bumenId') moveTo(person, target)
      else Object.assign(person, { [id]: target._id, [name]: target.name })
    }
    return { success: true }
  },
  'organization/findOrganizationTransfersRecord': ({ tenant, fields }) =>
    result(
      page(
        transfers(tenant).filter(({ frameworkType }) => frameworkType === (fields.frameworkType || '0')),
        fields,
      ),
    ),
}

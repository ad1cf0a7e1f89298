import dayjs from 'dayjs'
import { personType } from '../../src/organization/organization_record'
import type { TransferNode } from '../../src/transfer/transfer_record'
import { collection, Refusal } from '../answers'
import { notifyPerson } from '../phone/phones'
import { stamp } from '../tenant/module_records'
import { type Branch, moveTo, newcomer, type Person, type Tenant } from '../tenant/tenant'
import { password } from '../tenant/tenant_seeds'

/** One transfer of one person: the application, and a node for each organisation that has had it. */
export interface Flow {
  user: Person
  nodes: FlowNode[]
}

/** A node as the server keeps it; `at` is the organisation that handles it. */
export type FlowNode = TransferNode & { at?: string; time: string; bumenName: string }

/** The organisations above a branch, the nearest first. */
function above(tenant: Tenant, branch: Branch): Branch[] {
  const parent = tenant.branch(branch.parentId)
  return parent ? [parent, ...above(tenant, parent)] : []
}

type Station = readonly [property: number, organisation: Branch]

/**
 * The organisations on the way, each with the kind of its node: the own branch, the committees above it and above the
 * target, and the target. Out of the system the topmost committee has the last word.
 */
export function route(tenant: Tenant, from?: Branch, to?: Branch): Station[] {
  if (!from) return to ? [[6, to]] : []
  const [ours, ...higher] = above(tenant, from)
  const first: Station[] = [[1, from], ...(ours ? [[2, ours] as const] : [])]
  if (!to) return [...first, ...(higher.length ? [[5, higher.at(-1)!] as const] : [])]
  const [theirs] = above(tenant, to)
  const between: Station[] = higher.slice(0, 1).map(top => [3, top])
  if (theirs && theirs !== ours) return [...first, ...between, [7, theirs], [4, to]]
  return [...first, [4, to]]
}

export const isRunning = ({ nodes }: Flow): boolean => nodes[0].state === 1
export const lastOf = ({ nodes }: Flow): FlowNode => nodes.at(-1)!

const applicant = ({ _id, name, gender, age, volk, userID, type }: Person) => ({
  applyUserId: _id,
  applyUserName: name,
  applyGender: gender,
  applyAge: age,
  applyVolk: volk,
  applyUserID: userID,
  applyTypeName: personType(type),
})

/** Puts the transfer before an organisation; whoever leads it hears of it. */
function reach(tenant: Tenant, flow: Flow, [property, organisation]: Station, time: string, silent?: boolean): void {
  const [{ flowUUid, orgType, toBumenId }] = flow.nodes
  const before = lastOf(flow)
  const node: FlowNode = {
    _id: tenant.newId(),
    flowUUid,
    property,
    state: 1,
    orgType,
    toBumenId,
    // What an organisation has written of the destination counts for the next ones.
    toBumenName: before.toBumenName,
    ...applicant(flow.user),
    bumenName: organisation.name,
    at: organisation._id,
    time,
    createTimeFormatData: time,
  }
  before.nextId = node._id
  flow.nodes.push(node)
  const leads = tenant.people.find(({ isrec, bumenId }) => isrec && bumenId === organisation._id)
  if (!silent && leads) {
    const text = `${flow.user.name}同志的组织关系转接等待办理。`
    notifyPerson(tenant, leads._id, { type: '900', typeId: flowUUid, title: '组织关系转接', text })
  }
}

type Application = Partial<TransferNode> & Pick<TransferNode, 'orgType' | 'toBumenName'>

/** Begins a transfer. An intake from outside comes from no branch of the system. */
export function apply(
  tenant: Tenant,
  user: Person,
  told: Application,
  time = stamp(),
  silent = false,
  branch = user.bumenId,
): Flow {
  const from = told.orgType === 3 ? undefined : tenant.branch(branch)
  const to = tenant.branch(told.toBumenId ?? '')
  const [first] = route(tenant, from, to)
  if (!first) throw new Refusal('没有可以办理的组织，请联系管理员')
  const application: FlowNode = {
    _id: tenant.newId(),
    flowUUid: tenant.newId(),
    type: 1,
    property: 0,
    state: 1,
    bumenName: from?.name ?? '',
    userName: user.name,
    ...applicant(user),
    createTimeFormatData: time,
    time,
    ...told,
  }
  const flow: Flow = { user, nodes: [application] }
  reach(tenant, flow, first, time, silent)
  return flow
}

/** What an organisation says to the node before it, and what then becomes of the transfer. */
export function decide(
  tenant: Tenant,
  flow: Flow,
  officer: string,
  state: 0 | 2,
  said: Partial<TransferNode>,
  time = stamp(),
  silent = false,
): void {
  const [application] = flow.nodes
  const node = lastOf(flow)
  Object.assign(node, said, { state, userName: officer, createTimeFormatData: time })
  const from = application.orgType === 3 ? undefined : tenant.branch(flow.nodes[1].at ?? '')
  const stations = route(tenant, from, tenant.branch(application.toBumenId ?? ''))
  const next = state === 2 ? stations[flow.nodes.length - 1] : undefined
  if (next) return reach(tenant, flow, next, time, silent)
  node.nextId = 'end'
  application.state = state
  // Who has left the system belongs to no branch, and keeps the account until it is closed.
  if (state === 2) moveTo(flow.user, tenant.branch(application.toBumenId ?? ''))
  if (silent) return
  const text = state ? '您的组织关系转接已办理完成。' : `您的组织关系转接被${node.bumenName}退回：${node.opinion}`
  notifyPerson(tenant, flow.user._id, { type: '900', typeId: application.flowUUid, title: '组织关系转接', text })
}

const reasons = ['工作调动到新单位', '随配偶迁居，工作单位变更', '岗位调整，所在支部变更', '借调期满，回原单位工作']

const leavers = ['罗志远', '谢秀兰']

/** Transfers at every station, for the officers of both editions, and some that have ended. */
export const flows = collection((tenant): Flow[] => {
  const found: Flow[] = []
  const officers = ['13800000001', '13800000003'].map(phone => tenant.account(phone)!)
  const people = tenant.people.filter(
    person => person.type === 4 && !person.officer && !person.isrec && person.bumenId && person.phone[2] === '9',
  )
  const used = new Set<string>()
  const take = (bumenId: string) => {
    const person = people.find(({ _id, bumenId: own }) => own === bumenId && !used.has(_id))
    if (person) used.add(person._id)
    return person
  }
  const branches = tenant.branches.filter(({ bumenTypeId }) => bumenTypeId === '5')
  const place = { provinceName: '湖北省', cityName: '武汉市', districtName: '江岸区', province: '42', city: '4201' }

  function walk(
    from: string,
    to: Branch | undefined,
    steps: number,
    last: 0 | 1 | 2,
    days: number,
    user = take(from),
    more: Partial<TransferNode> = {},
  ): void {
    if (!user) return
    const at = (step: number) =>
      dayjs()
        .subtract(days - step, 'day')
        .format('YYYY-MM-DD 09:20')
    const orgType = to ? 1 : 2
    const told: Application = {
      orgType,
      toBumenId: to?._id,
      toBumenName: to?.name ?? '武汉市江岸区后湖街道党工委',
      ...place,
      opinion: reasons[found.length % reasons.length],
      payment: '30',
      paymentDateStr: at(0).slice(0, 7),
      isSubPeyment: 1,
      isPayment: 1,
      remarks: '',
      ...more,
    }
    const flow = apply(tenant, user, told, at(0), true, from)
    for (let step = 1; step <= steps; step++) {
      const state = step === steps && last !== 1 ? (last as 0 | 2) : 2
      const { property, bumenName } = lastOf(flow)
      const secretary = tenant.people.find(({ isrec, bumenName: own }) => isrec && own === bumenName)
      const letter = {
        referNumber: `${at(0).slice(0, 4)}${100 + found.length}`,
        vilDay: '90',
        partPhone: '13800138000',
      }
      decide(
        tenant,
        flow,
        secretary?.name ?? officers[0].name,
        state,
        {
          opinion: state ? '同意办理' : '材料不全，请补充后重新申请',
          ...(property === 1 && { payment: '30', paymentDateStr: at(0).slice(0, 7) }),
          ...(state && [2, 3, 7].includes(property) ? letter : {}),
        },
        at(step),
        true,
      )
      if (!isRunning(flow)) break
    }
    found.unshift(flow)
  }

  for (const [at, { bumenId }] of officers.entries()) {
    const own = tenant.branch(bumenId)!
    const near = branches.find(({ _id, parentId }) => parentId === own.parentId && _id !== bumenId)!
    const far = branches.find(({ parentId }) => parentId !== own.parentId)!
    // Waiting at each station: the own branch, the committees on the way, the target.
    walk(bumenId, far, 0, 1, 2)
    walk(bumenId, near, 1, 1, 6)
    walk(bumenId, far, 2, 1, 9)
    walk(bumenId, far, 3, 1, 12)
    walk(bumenId, undefined, 2, 1, 8)
    walk(far._id, own, 4, 1, 15)
    walk(near._id, own, 2, 1, 11)
    // Ended: arrived, returned, out of the system. Who has arrived stands in the branch already, who has left in none.
    walk(near._id, own, 3, 2, 60, take(bumenId))
    walk(bumenId, near, 1, 0, 40)
    const leaver = newcomer(tenant, `1359000000${at}`, leavers[at], password)
    tenant.join(Object.assign(leaver, { type: 4, gender: at, age: 43, volk: '汉族' }))
    walk(bumenId, undefined, 3, 2, 90, leaver)
    // Taken in from outside, one just now.
    const nowhere = { provinceName: undefined, cityName: undefined, districtName: undefined }
    const outside = { ...nowhere, orgType: 3, bumenName: '宜昌市西陵区学院街道第三党支部', opinion: '系统外转入' }
    walk('', own, 1, 2, 120, take(bumenId), outside)
    walk('', own, 0, 1, 1, take(near._id), outside)
    // How the officers themselves and their colleagues came here.
    for (const person of tenant.people.filter(({ phone }) => /^1380000000[1-4]$/.test(phone))) {
      if (person.bumenId === bumenId) walk(near._id, own, 3, 2, 800, person)
    }
  }
  return found
})

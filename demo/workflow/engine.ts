import dayjs from 'dayjs'
import { instanceStates, type NodeField, nodeActions } from '../../src/workflow/workflow_record'
import { Refusal } from '../answers'
import { freshId } from '../community/social'
import { notifyPerson } from '../phone/phones'
import type { Person, Tenant } from '../tenant/tenant'
import type { Definition, FormField, Station } from './definitions'
import { fill, type Values } from './field_values'

/**
 * Moves instances along their definitions. An instance comes to a station with a visit, and everyone who handles it
 * there has a part of that visit: a part's id is what the app calls `workflowNodeId`, a visit's id the `nodeId`.
 */

/** Something that somebody did. */
export interface Deed {
  visit: Visit
  /** Missing where it concerns the whole visit. */
  part?: Part
  userId: string
  action: number
  explain: string
  time: string
}

export interface Part {
  _id: string
  /** Missing until the handler before has chosen somebody. */
  userId?: string
  /** Called in by another handler. */
  added?: boolean
  values: Values
  /** What passed, stopped or sent back the instance here, or holds it as a to-do. */
  decision?: Deed
}

export interface Visit {
  _id: string
  station: number
  parts: Part[]
  /** Chooses who handles it. */
  chooserId?: string
}

export interface Instance {
  _id: string
  definition: Definition
  starterId: string
  title: string
  /** A code of `instanceStates`. */
  state: number
  createTime: string
  /** What the form of the whole instance holds. */
  values: Values
  /** The last one is where it stands. */
  visits: Visit[]
  /** Taken back from those who had been called there: they still find it, with nothing to do. */
  withdrawn: Visit[]
  deeds: Deed[]
  /** Who was notified and may read it. */
  readers: Set<string>
}

/** Where deeds are done: at a time, and with phones that ring or stay silent. */
interface Desk {
  tenant: Tenant
  time: string
  silent?: boolean
}

export const deskOf = (tenant: Tenant): Desk => ({ tenant, time: dayjs().format('YYYY-MM-DD HH:mm:ss') })

export const lost = '流程节点不存在或已被撤回'

export const everyVisit = ({ visits, withdrawn }: Instance) => [...visits, ...withdrawn]

export const current = ({ visits }: Instance) => visits[visits.length - 1]

export const stationOf = ({ definition }: Instance, { station }: Visit): Station => definition.stations[station]

const decided = ({ decision }: Part) => !!decision && decision.action !== 4

/** Somebody of those who may each do it alone has done it. */
const taken = (instance: Instance, visit: Visit) =>
  !stationOf(instance, visit).together && visit.parts.some(part => !part.added && decided(part))

export function isOpen(instance: Instance, visit: Visit, part: Part): boolean {
  if (instance.state !== 0 || visit !== current(instance) || decided(part)) return false
  return !!part.added || !taken(instance, visit)
}

/** Several people act on it, each for himself. */
export const isParallel = (instance: Instance, visit: Visit) =>
  !!stationOf(instance, visit).together || visit.parts.some(({ added }) => added)

/** Who has, or had, something to do there: when one acts for all, or sends it back, the others are out of it. */
export const involved = (instance: Instance, visit: Visit) =>
  visit.parts.filter(part => part.decision || isOpen(instance, visit, part))

/** Whose turn it is. */
export function waiting(instance: Instance): Part[] {
  const visit = current(instance)
  return visit.parts.filter(part => isOpen(instance, visit, part))
}

/** Urging changes nothing about whose turn it is. */
const touched = (instance: Instance, visit: Visit) =>
  instance.deeds.some(deed => deed.visit === visit && deed.action !== 8)

const hasHandled = ({ deeds }: Instance, userId: string) => deeds.some(deed => deed.userId === userId)

export const mayRead = (instance: Instance, userId: string) =>
  instance.starterId === userId ||
  instance.readers.has(userId) ||
  everyVisit(instance).some(
    ({ parts, chooserId }) => chooserId === userId || parts.some(part => part.userId === userId),
  )

/** Whoever has done his own share may remind those whose turn it is. */
export const mayUrge = (instance: Instance, userId: string) =>
  instance.state === 0 &&
  (instance.starterId === userId || hasHandled(instance, userId)) &&
  waiting(instance).some(part => (part.userId ?? current(instance).chooserId) !== userId)

/** The starter may give it up until the first handler has acted, and whenever it has come back to him. */
export function mayRevoke(instance: Instance, userId: string): boolean {
  const visit = current(instance)
  if (instance.state !== 0 || instance.starterId !== userId) return false
  return visit.station === 0 || (visit.station === 1 && !touched(instance, visit))
}

/** What was passed on can be taken back until somebody acts on it. */
function mayWithdraw(instance: Instance, visit: Visit, { decision }: Part): boolean {
  if (decision?.action !== 1) return false
  const last = current(instance)
  return visit === last || (visit === instance.visits.at(-2) && !touched(instance, last))
}

/** The codes of what somebody may do with a part now. */
export function offered(instance: Instance, visit: Visit, part: Part, userId: string): number[] {
  if (instance.state !== 0 || part.userId !== userId || instance.withdrawn.includes(visit)) return []
  if (isOpen(instance, visit, part)) return stationOf(instance, visit).actions
  return [...(mayWithdraw(instance, visit, part) ? [7] : []), ...(mayUrge(instance, userId) ? [8] : [])]
}

/** The last of what stands at a station; what was withdrawn no longer does. */
export const lastDecision = ({ deeds }: Instance, parts: Part[]) =>
  deeds.findLast(deed => parts.some(({ decision }) => decision === deed))

function whyNot({ tenant }: Desk, instance: Instance, visit: Visit, part: Part, userId: string): string {
  if (!isOpen(instance, visit, part)) {
    if (decided(part) && part.userId === userId) return '您已处理过该节点'
    const first = lastDecision(instance, visit.parts.filter(decided))
    if (first) return `该节点已由${tenant.person(first.userId)?.name}处理`
  }
  if (instance.state !== 0) return `该流程${instanceStates[instance.state].text}，不能再处理`
  return part.userId === userId ? '该节点不能进行此操作' : '您不是该节点的处理人'
}

const fillable = ({ definition }: Instance, { station }: Visit) =>
  definition.form.filter(field => (field.station ?? 0) === station && !field.fixed)

/** The form as a part shows it: what came before is read, what belongs to it is filled in when it is one's turn. */
export function nodeFields(instance: Instance, visit: Visit, part: Part, userId: string): NodeField[] {
  const own = isOpen(instance, visit, part) && part.userId === userId
  const show = ({ station = 0, initial: _, fixed, ...field }: FormField, held: Values, here: boolean): NodeField => ({
    ...field,
    readOnly: !own || !!fixed || !here,
    value: held[field.name],
  })
  const form = instance.definition.form.filter(({ station = 0 }) => station <= visit.station)
  // Where one has acted for all, the others read what he entered.
  const { values } =
    decided(part) || part.added || !taken(instance, visit)
      ? part
      : visit.parts.find(other => !other.added && decided(other))!
  return [
    ...form.map(field => show(field, instance.values, (field.station ?? 0) === visit.station)),
    ...(stationOf(instance, visit).fields ?? []).map(field => show(field, values, true)),
  ]
}

function tell({ tenant, silent }: Desk, instance: Instance, part: Part, userId: string | undefined, text: string) {
  if (silent || !userId) return
  const typeId = `${instance._id},${part._id}`
  notifyPerson(tenant, userId, { type: '911', typeId, title: instance.definition.name, text })
}

/** Tells everyone whose turn it is, but not whoever has brought that about. */
function callUp(desk: Desk, instance: Instance, userId: string, text: string): void {
  const { chooserId } = current(instance)
  for (const part of waiting(instance)) {
    const called = part.userId ?? chooserId
    if (called !== userId) tell(desk, instance, part, called, text)
  }
}

/** Who comes back to a station finds what he had entered there. */
function newPart({ tenant }: Desk, instance: Instance, station: number, userId?: string, added?: boolean): Part {
  const earlier = instance.visits.filter(visit => visit.station === station).flatMap(({ parts }) => parts)
  const values = userId ? earlier.findLast(part => part.userId === userId)?.values : undefined
  return { _id: freshId(tenant), userId, added, values: { ...values } }
}

function enter(desk: Desk, instance: Instance, station: number, userId: string, again?: Part[]): void {
  const { tenant } = desk
  const { chosen, people } = instance.definition.stations[station]
  const choose = chosen && !again
  const handlers: Pick<Part, 'userId' | 'added'>[] =
    again ?? (choose ? [{}] : people(tenant, tenant.person(instance.starterId)!).map(({ _id }) => ({ userId: _id })))
  const parts = handlers.map(handler => newPart(desk, instance, station, handler.userId, handler.added))
  instance.visits.push({ _id: tenant.newId(), station, parts, chooserId: choose ? userId : undefined })
  callUp(desk, instance, userId, again ? `${instance.title}被退回，请重新处理` : `${instance.title}等待您处理`)
}

/** Who has no part of it yet. */
const joining = ({ parts }: Visit, people: string[]) => people.filter(id => !parts.some(({ userId }) => userId === id))

interface Turn {
  desk: Desk
  instance: Instance
  visit: Visit
  part: Part
  user: Person
  deed: Deed
  /** Who was chosen for it. */
  people: string[]
}

/** What each action does once it is allowed. */
const moves: Record<number, (turn: Turn) => void> = {
  1({ desk, instance, visit, part, user, deed }) {
    part.decision = deed
    if (waiting(instance).length) return
    if (visit.station + 1 < instance.definition.stations.length) enter(desk, instance, visit.station + 1, user._id)
    else instance.state = 10
  },
  2({ instance, part, deed }) {
    part.decision = deed
    instance.state = 12
  },
  3({ desk, instance, visit, part, user, deed }) {
    part.decision = deed
    const before = instance.visits.findLast(({ station }) => station === visit.station - 1)!
    enter(desk, instance, before.station, user._id, before.parts.filter(decided))
  },
  4({ part, deed }) {
    part.decision = deed
  },
  7({ instance, visit, part }) {
    part.decision = undefined
    if (visit !== current(instance)) instance.withdrawn.push(instance.visits.pop()!)
  },
  8({ desk, instance, user }) {
    callUp(desk, instance, user._id, `${user.name}催您尽快处理：${instance.title}`)
  },
  9({ desk, instance, visit, user, people }) {
    for (const userId of joining(visit, people)) {
      const part = newPart(desk, instance, visit.station, userId, true)
      visit.parts.push(part)
      tell(desk, instance, part, userId, `${user.name}请您加签：${instance.title}`)
    }
  },
  10({ desk, instance, part, user, people }) {
    for (const userId of people) {
      instance.readers.add(userId)
      if (userId !== user._id) tell(desk, instance, part, userId, `${user.name}知会您：${instance.title}`)
    }
  },
}

export function startInstance(desk: Desk, definition: Definition, starter: Person): Instance {
  const values = definition.form.flatMap(({ name, initial }) => (initial ? [[name, initial(starter)]] : []))
  const instance: Instance = {
    _id: desk.tenant.newId(),
    definition,
    starterId: starter._id,
    state: 0,
    createTime: desk.time,
    title: `${starter.name}的${definition.name}`,
    values: Object.fromEntries(values),
    visits: [],
    withdrawn: [],
    deeds: [],
    readers: new Set(),
  }
  enter(desk, instance, 0, starter._id)
  return instance
}

/** What somebody sends from a node. */
export interface Handling {
  action: number
  explain?: string
  people?: string[]
  form?: Values
  nodeForm?: Values
  title?: string
}

export function handle(desk: Desk, instance: Instance, part: Part, user: Person, sent: Handling): void {
  const { action, explain = '', people = [], form = {}, nodeForm = {}, title = '' } = sent
  const visit = instance.visits.find(({ parts }) => parts.includes(part))
  if (!visit) throw new Refusal(lost)
  if (!moves[action] || !offered(instance, visit, part, user._id).includes(action)) {
    throw new Refusal(whyNot(desk, instance, visit, part, user._id))
  }
  if (action !== 1 && !explain.trim()) throw new Refusal('请填写处理说明')
  if (action === 9 || action === 10) {
    if (!people.length) throw new Refusal('请选择人员')
    if (people.some(id => !desk.tenant.person(id))) throw new Refusal('所选人员不存在')
  }
  if (action === 9 && !joining(visit, people).length) throw new Refusal('所选人员已在该节点的处理人中')
  if (isOpen(instance, visit, part)) {
    const values = fill(fillable(instance, visit), instance.values, form, action === 1)
    part.values = fill(stationOf(instance, visit).fields ?? [], part.values, nodeForm, action === 1)
    instance.values = values
    if (visit.station === 0 && title.trim()) instance.title = title.trim()
  }
  const deed: Deed = { visit, part, userId: user._id, action, explain, time: desk.time }
  moves[action]({ desk, instance, visit, part, user, deed, people })
  instance.deeds.push(deed)
}

/** Gives up the whole instance. */
export function revoke({ time }: Desk, instance: Instance, user: Person): void {
  if (!mayRevoke(instance, user._id)) {
    throw new Refusal(instance.starterId === user._id ? '流程已被处理，不能撤销' : '只有发起人可以撤销流程')
  }
  instance.state = -1
  instance.deeds.push({ visit: current(instance), userId: user._id, action: 7, explain: '', time })
}

export function urge(desk: Desk, instance: Instance, user: Person): void {
  if (!mayUrge(instance, user._id)) throw new Refusal('当前没有需要催办的处理人')
  callUp(desk, instance, user._id, `${user.name}催您尽快处理：${instance.title}`)
  instance.deeds.push({ visit: current(instance), userId: user._id, action: 8, explain: '', time: desk.time })
}

/** The node that waits for this person to choose who handles it. */
export function unassigned(instance: Instance, userId: string): Part | undefined {
  if (instance.state !== 0 || current(instance).chooserId !== userId) return undefined
  return waiting(instance).find(part => !part.userId)
}

/** Among whom somebody may choose the one who goes on with it. */
export function candidates({ tenant }: Desk, instance: Instance, part: Part, user: Person): Person[] {
  if (part.userId) throw new Refusal(`执行人已确定为${tenant.person(part.userId)?.name}`)
  if (unassigned(instance, user._id) !== part) throw new Refusal('您不能选择该节点的执行人')
  return stationOf(instance, current(instance)).people(tenant, tenant.person(instance.starterId)!)
}

export function assign(desk: Desk, instance: Instance, part: Part, user: Person, executorId: string): void {
  if (!candidates(desk, instance, part, user).some(({ _id }) => _id === executorId)) {
    throw new Refusal('该人员不能作为执行人')
  }
  part.userId = executorId
  if (executorId !== user._id) tell(desk, instance, part, executorId, `${instance.title}等待您处理`)
}

export const actionName = (action: number) => nodeActions[action]?.taken ?? '待处理'

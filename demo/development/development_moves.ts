import dayjs from 'dayjs'
import { firstFault } from '../../src/core/client/form_check'
import { type Approval, approvals } from '../../src/development/approvals'
import {
  type DevelopmentRecord,
  type MaterialRecord,
  type StageCode,
  type StepFlags,
  stages,
} from '../../src/development/development_record'
import type { ResumeRecord } from '../../src/development/resume_record'
import { obstacle, type Step, stepOf, steps } from '../../src/development/steps'
import { type Fields, Refusal } from '../answers'
import { daysAgo } from '../tenant/module_records'
import { moveTo, type Person, type Tenant } from '../tenant/tenant'

/** Somebody on the way to membership. What screens read of it is derived by `developmentRecord`. */
export interface Development {
  _id: string
  user: Person
  readonly bumenId: string
  type: StageCode
  /** The day on which each stage was reached. */
  reached: Partial<Record<StageCode, string>>
  /** What was sent to complete each step that needs no documents: a day, names, a number of months. */
  completed: Record<string, string>
  /** The documents of each step, in the order in which they came. */
  documents: Record<string, MaterialRecord[] | undefined>
  resume?: ResumeRecord
  isEntial: number
  isPromotion?: number
  isDevPm?: number
  isPerpl?: number
  isfullMeter?: number
  /** When each state of an admission was decided. */
  decided: Record<number, string>
}

/** The state in which a submission leaves its approval. */
const submissions: Record<string, Partial<Development>> = {
  f1k: { isDevPm: 1 },
  f2e: { isPerpl: 1 },
  f2i: { isPerpl: 3 },
  f3h: { isfullMeter: 1 },
}
/** Steps that lead out of their stage. */
const waysOut = ['f5e', ...Object.keys(submissions)].map(key => stepOf(key)!)

const order = stages.map(({ code }) => code)
export const hasReached = ({ type }: Development, stage: StageCode) => order.indexOf(stage) <= order.indexOf(type)
export const stageName = (stage: StageCode) => stages.find(({ code }) => code === stage)?.name ?? ''

const leadsTo = ({ kind }: Approval): StageCode => (kind + 1) as StageCode
const lastState = ({ decided }: Approval) => Number(decided.split(',').at(-1))

function isComplete(way: Development, { key, material }: Step): boolean {
  if (key === 'resume') return way.resume?.type === 1
  return key in (material ? way.documents : way.completed)
}

/** Hours or pieces; nothing where there is nothing to count. */
function amountOf({ documents }: Development, { key, amount }: Step): number | undefined {
  const own = documents[key]
  return amount === 'hours' ? own?.reduce((hours, each) => hours + Number(each.hours), 0) : own?.length
}

export function developmentRecord(tenant: Tenant, way: Development): DevelopmentRecord {
  const { _id, type, user, bumenId, reached, completed, decided, isEntial, isPromotion } = way
  const { isDevPm, isPerpl, isfullMeter } = way
  const branch = tenant.branch(bumenId)
  const flags = (which: (step: Step) => unknown): StepFlags =>
    Object.fromEntries(steps.filter(which).map(step => [step.key, isComplete(way, step) ? 'Y' : 'N']))
  const ofStage = (stage: StageCode) => flags(step => step.stage === stage && !step.own)
  const counted = steps.filter(({ amount }) => amount).map(step => [step.key, amountOf(way, step)])
  return {
    _id,
    type,
    isEntial,
    isPromotion,
    isDevPm,
    isPerpl,
    isfullMeter,
    bumenId,
    user: { _id: user._id, name: user.name, avatar: user.avatar },
    applyUserName: user.name,
    gender: user.gender,
    contWay: user.phone,
    bumenName: branch?.name ?? '',
    twBumenId: tenant.branch(branch?.parentId ?? '')?._id ?? bumenId,
    entialDate: reached[5],
    rustDate: reached[1],
    ruDate: reached[2],
    probPartyDate: reached[3],
    formtEntialDate: reached[5],
    formtRustDate: reached[1],
    formtRuDate: reached[2],
    formtProbPartyDate: reached[3],
    formtToPartyDate: reached[4],
    isResume: Number(way.resume?.type === 1),
    adiUserNames: completed.f5b,
    rusUserNames: completed.f1a,
    rudUserNames: completed.f2a,
    aditi: ofStage(5),
    rustler: ofStage(1),
    ruObject: ofStage(2),
    probPartyMems: ofStage(3),
    // Whose book the branch has received has handed it in.
    userOper: { ...flags(({ own, material }) => own && material), ...(completed.f2f && { Volbook: 'Y' }) },
    statistics: {
      ...Object.fromEntries(counted),
      f5a: completed.f5a,
      f1l: completed.f1l,
      taudit2: decided[2],
      taudit4: decided[4],
      taudit5: decided[5],
    },
  }
}

export function begin(tenant: Tenant, user: Person, branch: string, day: string, isEntial: number): Development {
  user.type = 5
  const { bumenId: before } = user
  return {
    _id: tenant.newId(),
    user,
    type: 5,
    isEntial,
    reached: { 5: day },
    completed: {},
    documents: {},
    decided: {},
    /** The file goes along with whoever moves to another branch. */
    get bumenId() {
      return user.bumenId === before ? branch : user.bumenId
    },
  }
}

/**
 * The only way into a stage, and there is none back. What leads out of the stages behind it counts as done and decided,
 * so that nothing waits for an approval that has become pointless.
 */
export function arrive(tenant: Tenant, way: Development, stage: StageCode, day: string): void {
  if (hasReached(way, stage)) throw new Refusal(`该同志已是${stageName(way.type)}`)
  for (const code of order.slice(order.indexOf(way.type) + 1, order.indexOf(stage) + 1)) way.reached[code] ??= day
  way.type = way.user.type = stage
  for (const { key, stage: behind } of waysOut) {
    if (behind !== stage && hasReached(way, behind)) way.completed[key] ??= day
  }
  for (const approval of approvals) {
    if (hasReached(way, leadsTo(approval))) way[approval.field] = lastState(approval)
  }
  if (way.isPerpl === 5) for (const state of [2, 4, 5]) way.decided[state] ??= day
  if (stage === 3) joinBranch(tenant, way)
  if (stage === 4) way.user.regParty = day
}

/** Whoever is admitted belongs to the branch that admitted them. */
function joinBranch(tenant: Tenant, { user, bumenId }: Development): void {
  const branch = tenant.branch(bumenId)
  if (branch && !user.bumenId) moveTo(user, branch)
}

/** Ends the call when a step may not be done yet. */
function needOpen(tenant: Tenant, way: Development, step: Step): void {
  if (!hasReached(way, step.stage)) throw new Refusal(`该同志还不是${stageName(step.stage)}，不能办理“${step.name}”`)
  const missing = step.needs && obstacle(step, developmentRecord(tenant, way))
  if (missing) throw new Refusal(missing)
}

/** One of the steps that a request completes. */
export function complete(tenant: Tenant, way: Development, step: Step, fields: Fields): void {
  const { fields: asked = [], checks = [] } = step.action!
  if (isComplete(way, step)) throw new Refusal(`“${step.name}”已经办理`)
  needOpen(tenant, way, step)
  const fault = firstFault(fields, checks)
  if (fault) throw new Refusal(fault[1])
  const sent = asked.map(({ kind, field }) => {
    if (kind === 'date' && !dayjs(fields[field]).isValid()) throw new Refusal('请选择日期')
    if (kind !== 'person') return fields[field].trim()
    const person = tenant.person(fields[field])
    if (!person || person === way.user) throw new Refusal('请选择本支部的其他同志')
    return person.name
  })
  if (step.key === 'f5e') arrive(tenant, way, 1, sent[0])
  way.completed[step.key] = sent.join('、') || daysAgo(0)
  Object.assign(way, submissions[step.key])
}

/** What must be written in each kind of document. */
const contents: Record<NonNullable<Step['material']>, (keyof MaterialRecord)[]> = {
  opinion: ['crtTime', 'content'],
  check: ['crtTime', 'content'],
  talk: ['crtTime', 'adress', 'userName', 'post', 'content'],
  training: ['title', 'crtTime', 'endTime', 'bumenName', 'hours', 'achieve'],
  report: ['title', 'content'],
  text: ['content'],
}

/** Who signs an opinion: whom its label names, or the secretary, who mostly writes it. */
function signer(tenant: Tenant, { completed, bumenId }: Development, { signer }: Step, writer: Person): string {
  const named = { '培养联系人：': completed.f1a, '介绍人：': completed.f2a, '签名：': writer.name }[signer ?? '']
  const isSecretary = (person: Person) => person.isrec && person.bumenId === bumenId
  return named ?? (isSecretary(writer) ? writer : (tenant.people.find(isSecretary) ?? writer)).name
}

/** A document of a step. */
export function handIn(tenant: Tenant, way: Development, step: Step, fields: Fields, writer: Person): void {
  const names = contents[step.material!]
  if (!step.many && isComplete(way, step)) throw new Refusal(`“${step.title ?? step.name}”已经提交`)
  needOpen(tenant, way, step)
  if (names.some(name => !fields[name]?.trim())) throw new Refusal('请将内容填写完整')
  if (step.amount === 'hours' && !/^\s*\d+\s*$/.test(fields.hours)) throw new Refusal('请填写正整数')
  const { crtTime = daysAgo(0) } = fields
  const document: MaterialRecord = {
    _id: tenant.newId(),
    recrutId: way._id,
    type: step.own ? 0 : step.stage,
    stKey: step.key,
    ...Object.fromEntries(names.map(name => [name, fields[name]])),
    crtTime,
    frmtCrtTime: crtTime,
    frmtEndTime: fields.endTime,
    ...(['opinion', 'check'].includes(step.material!) ? { userName: signer(tenant, way, step, writer) } : {}),
  }
  way.documents[step.key] = [...(way.documents[step.key] ?? []), document]
}

/** An approval goes on to its next state; the last one ends the stage. */
export function decide(tenant: Tenant, way: Development, approval: Approval, state: number, day: string): void {
  const { field, waiting, states, otherwise } = approval
  const present = way[field] ?? 0
  if (present >= state) throw new Refusal('该申请已经审批过了')
  if (!waiting.split(',').includes(String(present))) throw new Refusal('该同志没有待审批的申请')
  if ((states[present] ?? otherwise)?.next !== state) throw new Refusal('审批状态已经变化')
  way[field] = state
  if (field === 'isPerpl') way.decided[state] = day
  if (state === lastState(approval)) arrive(tenant, way, leadsTo(approval), day)
}

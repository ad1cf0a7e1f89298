/*
 * Serves the process view of the way to membership: what somebody has reached, their materials,
 * and the submissions that officers decide on. Changes to a procedure pass through `open`, which
 * finds process and procedure and refuses what may not be done yet. A decision is made on the
 * process first, then told to the person, and last carried over to their development, which is
 * kept separately. The statistics count from the processes alone.
 */
import { stages } from '../../src/development/development_record'
import type {
  ProcessAudit,
  ProcessCounts,
  ProcessRecord,
  ProcessRights,
} from '../../src/development_process/process_record'
import { byId, type Call, type Endpoints, query, Refusal, result } from '../answers'
import { subtree } from '../organization/organization'
import { notifyPerson } from '../phone/phones'
import { daysAgo } from '../tenant/module_records'
import { needRole } from '../tenant/roles'
import { userRecord } from '../tenant/tenant'
import { arrive, hasReached } from './development_moves'
import { developments } from './developments'
import { allProcedures, isSubmission, type PlannedProcedure, stagePlan } from './procedures'
import {
  decide,
  keep,
  materialsOf,
  obstacle,
  type Process,
  processes,
  type Submission,
  stateOf,
  submit,
} from './processes'

/** The process of somebody, for themselves and for organisers. */
function processOf(call: Call, userId: string): Process {
  // People reach their own process without a role; anybody else's takes `pmpManage`.
  if (userId !== call.user._id) needRole(call, 'pmpManage')
  const process = processes(call.tenant).find(({ user }) => user._id === userId)
  if (!process) throw new Refusal('该同志还没有入党历程')
  return process
}

const procedureOf = ({ fields }: Call) => byId(allProcedures, fields.procedureId, '该事项不存在或已被删除')

/** The process and the procedure of a change, once both allow it. */
function open(call: Call, userId: string): [Process, PlannedProcedure] {
  const process = processOf(call, userId)
  const procedure = procedureOf(call)
  // Own procedures are open to the person and to whoever `processOf` lets through, the rest to
  // officers only. An applicant may hand in 入党申请书 but not settle 指定谈话人.
  if (!procedure.own && !call.user.officer) throw new Refusal(`“${procedure.name}”由党支部办理`)
  const reason = obstacle(process, procedure)
  if (reason) throw new Refusal(reason)
  return [process, procedure]
}

/**
 * `reached` holds one date per stage, in the order of `stagePlan`. With three dates the title is
 * that of the third stage, 发展对象, the first three stages get `userState` 1, and the last two get 0
 * and an empty date. It needs at least one date, or there is no title to read.
 */
function record(process: Process): ProcessRecord {
  const { user, reached } = process
  return {
    userId: user._id,
    stageName: stagePlan[reached.length - 1].title,
    user: { ...userRecord(user), partyBumenId: user.bumenId },
    stageList: stagePlan.map(({ title, procedures }, stage) => ({
      title,
      updateTimeFormat: reached[stage] ?? '',
      userState: Number(stage < reached.length),
      procedureList: procedures.map(procedure => ({
        _id: procedure._id,
        name: procedure.name,
        type: procedure.type,
        remarks: procedure.remarks,
        userExecuteState: stateOf(process, procedure),
      })),
    })),
  }
}

/**
 * Of the two kinds of submission, an approval (6) becomes type 1 and a record (7) type 0.
 */
const audit = ({ user }: Process, { _id, procedure, state, auditTime }: Submission): ProcessAudit => ({
  _id,
  type: Number(procedure.type === 6),
  state,
  auditTime,
  targetUserId: user._id,
  targetUserName: user.name,
  targetUserAvatar: user.avatar,
  organizationName: user.bumenName,
})

/** What waits comes first, then the newest. */
function audits(call: Call): ProcessAudit[] {
  needRole(call, 'DPartyMemberAudit')
  // `Math.sign` puts all positive states on one level, so that decided ones are ordered by time
  // alone. Times are compared as text, which works as long as they start with the year and are
  // padded with zeros.
  return processes(call.tenant)
    .flatMap(process => process.submissions.map(submission => audit(process, submission)))
    .sort((a, b) => Math.sign(a.state) - Math.sign(b.state) || b.auditTime.localeCompare(a.auditTime))
}

const family: Endpoints = {
  getRole: ({ user }) => {
    const { officer } = user
    return result<ProcessRights>({ manage: officer, audit: officer, statistics: officer })
  },
  getJoinPartyRetrospect(call) {
    // Somebody without a process gets null here, where `processOf` would refuse.
    const own = processes(call.tenant).find(({ user }) => user === call.user)
    return result(own ? record(own) : null)
  },
  getPartyMemberProgressManageDetailByApp: call => result(record(processOf(call, call.fields.userId))),
  verifyProcedure(call) {
    // Nothing is changed: the call only succeeds if `open` does not throw.
    open(call, call.fields.userId)
    return { success: true }
  },
  getPMPDeveRecordByProcedure(call) {
    const procedure = procedureOf(call)
    const materials = materialsOf(processOf(call, call.fields.userId), procedure)
    // One document (1) and people (5) are answered as a single material or null, the other types
    // as a list in reverse order.
    return result([1, 5].includes(procedure.type) ? (materials[0] ?? null) : materials.toReversed())
  },
  // Searches only the materials of the person asked for, so the id must belong to them.
  getPMPDeveRecordById: call => result(byId(processOf(call, call.fields.userId).materials, call.fields.deveRecordId)),
  addOrUpdateDeveRecord(call) {
    const [process, procedure] = open(call, call.fields.appUserId)
    if (isSubmission(procedure)) throw new Refusal('该事项没有材料')
    keep(call.tenant, process, procedure, call.fields)
    return { success: true }
  },
  startAuditOrRecord(call) {
    const [process, procedure] = open(call, call.fields.userId)
    if (!isSubmission(procedure)) throw new Refusal('该事项不需要审批')
    submit(call.tenant, process, procedure, daysAgo(0, 'YYYY-MM-DD HH:mm'))
    return { success: true }
  },
  getAuditList: call => result(query(audits(call), call.fields)),
  auditOrRecord(call) {
    needRole(call, 'DPartyMemberAudit')
    // Renamed because `result` is also the helper that wraps answers. Any decision but '1' counts
    // as a refusal.
    const { auditId, result: decision } = call.fields
    const process = processes(call.tenant).find(({ submissions }) => submissions.some(({ _id }) => _id === auditId))
    if (!process) throw new Refusal('该事项不存在或已被删除')
    const submission = byId(process.submissions, auditId)
    const granted = decision === '1'
    decide(process, submission, granted, daysAgo(0))
    const text = `您的“${submission.procedure.name}”${granted ? '已通过。' : '未通过，请补充材料后重新提交。'}`
    notifyPerson(call.tenant, process.user._id, { type: '1202', typeId: auditId, title: '入党进程更新', text })
    // The case file, and with it every count and the person, is led on as well.
    const way = developments(call.tenant).find(({ user }) => user === process.user)
    // Read after `decide`, so that a stage added by the decision counts. The position in `reached`
    // serves as an index into `stages`, so both must keep the same order.
    const { code } = stages[process.reached.length - 1]
    // `arrive` throws for a stage already reached, which would fail the call after the decision
    // and the notice have gone through.
    if (way && !hasReached(way, code)) arrive(call.tenant, way, code, daysAgo(0))
    return { success: true }
  },
  statisticsPMP(call) {
    needRole(call, 'DPartyMemberStatistics')
    const { year, organizationId } = call.fields
    const top = call.tenant.branch(organizationId)
    if (!top) throw new Refusal('没有找到这个组织')
    const ids = new Set(subtree(call.tenant, top).map(({ _id }) => _id))
    const within = processes(call.tenant).filter(({ user }) => ids.has(user.bumenId))
    // Dates start with the year, so '2024' matches '2024-05-10'; a stage not reached has no date
    // and is not counted. Somebody who reached two stages in one year appears in both numbers.
    const came = (stage: number) => within.filter(({ reached }) => reached[stage]?.startsWith(year)).length
    const counts = { rustDateNum: came(1), ruDateNum: came(2), probPartyDateNum: came(3), toPartyDateNum: came(4) }
    return result<ProcessCounts>(counts)
  },
}

/** The app asks for some of them by the one name and for some by the other. */
export const processEndpoints: Endpoints = Object.fromEntries(
  ['partyMemberProgress/', 'partyMenberProgress/'].flatMap(prefix =>
    Object.entries(family).map(([name, endpoint]) => [prefix + name, endpoint]),
  ),
)

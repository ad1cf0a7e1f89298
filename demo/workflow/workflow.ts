/*
 * Answers the workflow requests from the instances held for a tenant. A request names its target
 * by the id of an instance, which instanceOf looks up, or by the id of a node, which placeOf turns
 * into instance, visit and part. Steps such as handling, revoking or assigning are left to the
 * engine; the code here reshapes what the engine holds into the records the app reads. Rows,
 * steps, opinions and logs are derived anew at each request from the visits, parts and deeds of
 * the instance, so a change made by the engine shows in the next answer.
 */
import type {
  ExecutorCandidate,
  NodeDetails,
  NodeStep,
  OpinionComment,
  ParallelHandlerEntry,
  SoloAnswer,
  StartedWorkflow,
  WorkflowInstance,
  WorkflowLog,
  WorkflowLogEntry,
  WorkflowOpinion,
} from '../../src/workflow/workflow_record'
import { opinionType } from '../../src/workflow/workflow_record'
import { byId, type Call, type Endpoints, listed, query, Refusal, result } from '../answers'
import { commentsOn } from '../community/social'
import type { Person, Tenant } from '../tenant/tenant'
import { definitions } from './definitions'
import {
  actionName,
  assign,
  candidates,
  current,
  type Deed,
  deskOf,
  handle,
  type Instance,
  involved,
  isOpen,
  isParallel,
  lastDecision,
  lost,
  mayRead,
  mayRevoke,
  mayUrge,
  nodeFields,
  offered,
  type Part,
  revoke,
  startInstance,
  stationOf,
  unassigned,
  urge,
  type Visit,
  waiting,
} from './engine'
import type { Values } from './field_values'
import { instances, minute, nameOf, placeOf, standing } from './instances'
import { processSheet } from './sheet'

/** An instance that the asking person may read. */
function instanceOf({ tenant, user, fields }: Call): Instance {
  // The lookup has to come first, since mayRead judges the instance and not its id. A missing
  // instance and a forbidden one are refused in different words.
  const instance = byId(instances(tenant), fields.workflowId, '流程不存在或已被删除')
  if (!mayRead(instance, user._id)) throw new Refusal('您没有查看该流程的权限')
  return instance
}

/**
 * For requests that carry workflowNodeId and no workflowId. The user goes along to placeOf, as
 * mayRead isn't called on this path.
 */
const place = ({ tenant, user, fields }: Call) => placeOf(tenant, user, fields.workflowNodeId)

/** Where somebody has, or last had, something to do with it. */
function nearestPart(instance: Instance, userId: string): Part {
  // Visits are kept in order, so the last of these parts is the one the person had most recently.
  const own = instance.visits.flatMap(({ parts }) => parts).filter(part => part.userId === userId)
  const turn = waiting(instance)
  // The choice falls, in this order, on an own part that is waiting, the last own part, the first
  // part waiting for somebody else, and the first part of the current visit, which serves when
  // nobody is waiting. The includes test compares objects, so waiting must hand out the very parts
  // held in the visits.
  return turn.find(part => own.includes(part)) ?? own.at(-1) ?? turn[0] ?? current(instance).parts[0]
}

/** One's own instances name themselves; those of others carry what is told about them. */
const instanceRow =
  ({ tenant, user }: Call) =>
  (instance: Instance): WorkflowInstance => {
    // The row links to the node nearest to the asking person, so two people can get different node
    // ids for one instance. The newLog appears only while state is 0 and something has been done;
    // an instance just started has no deeds and goes without it.
    const { _id, title, state, createTime, starterId, deeds } = instance
    const about = { title, startUserName: tenant.person(starterId)?.name ?? '' }
    const last = deeds.at(-1)
    return {
      _id,
      state,
      createTime: minute(createTime),
      workflowNodeId: nearestPart(instance, user._id)._id,
      ...(starterId === user._id ? about : { workflow: about }),
      name: standing(instance),
      ...(last && state === 0 && { newLog: `${standing(instance)}（${waitingNames(tenant, instance)}）` }),
    }
  }

/**
 * A waiting part for which no name is found still takes its place in the text, so two parts, one
 * of them unassigned, read as the name, then 、, then 待选择执行人.
 */
const waitingNames = (tenant: Tenant, instance: Instance) =>
  waiting(instance)
    .map(({ userId }) => nameOf(tenant, userId) || '待选择执行人')
    .join('、')

/**
 * The part of a deed that steps, opinions, parallel entries and log lines have in common. Callers
 * spread it into their record, so its keys have to match the names in those records.
 */
const handling = (tenant: Tenant, { userId, time, explain }: Deed) => ({
  disposeUserName: nameOf(tenant, userId),
  disposeDateFormat: minute(time),
  explain,
})

/** What was done last at a station, unless somebody beside has yet to act on it. */
function outcome(instance: Instance, visit: Visit): Deed | undefined {
  // With three parts side by side and two of them decided, the result is undefined and the step
  // reports action 0; the third decision makes the last one count. A station that isn't parallel
  // skips this test.
  const unfinished = isParallel(instance, visit) && visit.parts.some(part => isOpen(instance, visit, part))
  return unfinished ? undefined : lastDecision(instance, visit.parts)
}

/**
 * Takes the visit as a separate last argument, so that it can be handed straight to map over the
 * visits.
 */
const nodeStep =
  ({ tenant }: Call, instance: Instance) =>
  (visit: Visit): NodeStep => {
    // Without an outcome the step has action 0 and neither handler, date nor explanation, though
    // the names of those involved are still given for a parallel station.
    const deed = outcome(instance, visit)
    const names = involved(instance, visit)
      .map(({ userId }) => nameOf(tenant, userId))
      .join('、')
    return {
      nodeName: stationOf(instance, visit).name,
      nodeId: visit._id,
      executableAction: String(deed?.action ?? 0),
      ...(isParallel(instance, visit) ? { parallelType: 1, paralleUserName: names } : { parallelType: 0 }),
      ...(deed && handling(tenant, deed)),
    }
  }

/** A comment on how a node was handled, the earliest first. */
function opinionComments(tenant: Tenant, part: Part): OpinionComment[] {
  // The comments arrive newest first and are turned round at the end. One that answers no other
  // has no root and gets 0 as its parent id.
  return commentsOn(tenant, opinionType, part._id)
    .map(({ _id, typeId, root, userId, content, createTime }) => ({
      _id,
      typeId,
      tparentId: root?._id ?? '0',
      contentShort: content,
      createTimeFormat: minute(createTime),
      userName: nameOf(tenant, userId),
      rootuserName: nameOf(tenant, root?.userId),
    }))
    .reverse()
}

/**
 * Gives a list of one or none, so that flatMap leaves out the parts on which nobody has decided.
 */
const opinion =
  (tenant: Tenant) =>
  ({ decision, ...part }: Part): WorkflowOpinion[] =>
    decision
      ? [
          {
            workflowNodeId: part._id,
            userAvatar: tenant.person(decision.userId)?.avatar,
            ...handling(tenant, decision),
            executableActionName: actionName(decision.action),
            commentList: opinionComments(tenant, part),
          },
        ]
      : []

/** What was explained at a station before, and why the instance has come back to it. */
function earlierResults(tenant: Tenant, instance: Instance, visit: Visit): NodeDetails['resultList'] {
  // For the first visit the index is -1, which yields undefined and so adds no deeds of an earlier
  // visit.
  const before = instance.visits[instance.visits.indexOf(visit) - 1]
  // Deeds are matched by the visit object and not by the station: an older visit to the same
  // station doesn't count, and the visit directly before adds only its deeds with action 3.
  return instance.deeds
    .filter(deed => deed.visit === visit || (deed.visit === before && deed.action === 3))
    .map(({ userId, action, explain }) => ({
      nameDisp: `${nameOf(tenant, userId)} ${actionName(action)}`,
      value: explain,
    }))
}

/**
 * The log runs from the start through the deeds to either the parts still waiting, while state is
 * 0, or one closing line.
 */
function logOf({ tenant, user }: Call, instance: Instance): WorkflowLogEntry[] {
  const { starterId, createTime, state, deeds } = instance
  const entry = ({ visit, part, action, ...deed }: Deed): WorkflowLogEntry => {
    const { explain: detail, ...who } = handling(tenant, { visit, action, ...deed })
    // Only actions above 6 are named in the synopsis: a deed with action 7 reads as the station's
    // name with the action's name in brackets, one with action 3 as the station's name alone.
    const what = action > 6 ? `（${actionName(action)}）` : ''
    return {
      synopsis: stationOf(instance, visit).name + what,
      executableAction: action,
      ...who,
      detail,
      workflowNodeId: part?._id,
    }
  }
  const started = { disposeUserName: nameOf(tenant, starterId), disposeDateFormat: minute(createTime) }
  // A line for a part that is still to be handled. The button to urge is offered only to someone
  // who may urge, and not on that person's own part.
  const open = (part: Part): WorkflowLogEntry => ({
    synopsis: `${stationOf(instance, current(instance)).name}（${nameOf(tenant, part.userId) || '待选择执行人'}）`,
    executableAction: 0,
    workflowNodeId: part._id,
    pressSbToDo: mayUrge(instance, user._id) && part.userId !== user._id,
  })
  // The closing line borrows person, time and node from the last deed and then overrides its text,
  // action and detail. The order of the spread matters: put last, it would bring the deed's own
  // values back. Without deeds only the three overrides remain.
  const ended = { ...deeds.map(entry).at(-1), synopsis: standing(instance), executableAction: 6, detail: '' }
  return [
    { synopsis: instance.title, executableAction: 5, ...started },
    ...deeds.map(entry),
    ...(state === 0 ? waiting(instance).map(open) : [ended]),
  ]
}

/**
 * Reads a JSON object sent as text. Missing or empty text counts as an empty object, while an
 * array such as [1], a bare number or null is refused.
 */
function parsed<T extends object>(text = '{}'): T {
  try {
    const value = JSON.parse(text || '{}')
    if (value && typeof value === 'object' && !Array.isArray(value)) return value
  } catch {}
  // Broken JSON ends here too: the empty catch lets it fall through to the same refusal as a value
  // of the wrong kind.
  throw new Refusal('提交的内容有误')
}

/** Whether somebody has still to choose who goes on with it. */
function solo(instance: Instance, user: Person, part: Part): SoloAnswer {
  // A part that this person has yet to assign takes precedence over the part asked about, and its
  // id is what the app needs for the choice.
  const open = unassigned(instance, user._id)
  return { solo: !!open, workflowNodeId: (open ?? part)._id }
}

export const workflowEndpoints: Endpoints = {
  'workflow/queryRelevanceWorkflow'(call) {
    const { tenant, user, fields } = call
    // The definition is matched here, so its id is taken out before the remaining fields go on to
    // query.
    const { workflowDefId, ...others } = fields
    const own = instances(tenant).filter(
      instance => instance.definition._id === workflowDefId && mayRead(instance, user._id),
    )
    return result(query(own, others, instanceRow(call)))
  },
  'workflow/startWorkflow'({ tenant, user, fields }) {
    const definition = byId(definitions, fields.workflowDefId, '流程不存在或已停用')
    const instance = startInstance(deskOf(tenant), definition, user)
    // Put at the front, so that the newest instance comes first in the lists.
    instances(tenant).unshift(instance)
    // Here _id is the id of the first part, which later requests send as workflowNodeId; the
    // instance itself goes by workflowId.
    const started: StartedWorkflow = {
      _id: current(instance).parts[0]._id,
      name: definition.name,
      workflowId: instance._id,
    }
    return result(started)
  },
  'workflow/verifySolo'(call) {
    const { instance, part } = place(call)
    return result(solo(instance, call.user, part))
  },
  'workflow/getNodeDetails'(call) {
    const { instance, visit, part } = place(call)
    const details: NodeDetails = {
      extFieldList: nodeFields(instance, visit, part, call.user._id),
      executableActionList: offered(instance, visit, part, call.user._id),
      resultList: earlierResults(call.tenant, instance, visit),
    }
    return result(details)
  },
  'workflow/processWorkflow'(call) {
    const { tenant, user, fields } = call
    const { instance, part } = place(call)
    const context = parsed<{ executableAction?: string; explain?: string; endorseUserChooseRule?: string }>(
      fields.contextJSONStr,
    )
    // A person named twice is passed on once, and a missing explanation becomes empty text. Both
    // forms are parsed before handle runs, so malformed JSON is refused before the instance
    // changes.
    handle(deskOf(tenant), instance, part, user, {
      action: Number(context.executableAction),
      explain: String(context.explain ?? ''),
      people: [...new Set(listed(String(context.endorseUserChooseRule ?? '')))],
      form: parsed<Values>(fields.formDataJSONStr),
      nodeForm: parsed<Values>(fields.nodeFormDataJSONStr),
      title: fields.workflowName,
    })
    // Asked after handle, because the step just taken can leave a part for which this person must
    // choose somebody.
    return result(solo(instance, user, part))
  },
  'workflow/revocation'(call) {
    revoke(deskOf(call.tenant), instanceOf(call), call.user)
    return result(true)
  },
  'workflow/pressSbToDo'(call) {
    urge(deskOf(call.tenant), place(call).instance, call.user)
    return result(true)
  },
  'workflow/getFinishAndUnderwayNode'(call) {
    const instance = instanceOf(call)
    return result(instance.visits.map(nodeStep(call, instance)))
  },
  'workflow/getParallelNodeLog'(call) {
    const instance = instanceOf(call)
    // The nodeId is the id of a visit, as nodeStep gives it out, and not that of a part. Searching
    // only this instance's visits refuses the id of a visit elsewhere.
    const visit = byId(instance.visits, call.fields.nodeId, lost)
    const nodeName = stationOf(instance, visit).name
    // Those who haven't decided are listed as well, with action 0 and no date.
    return result(
      involved(instance, visit).map(
        ({ userId, decision }): ParallelHandlerEntry => ({
          nodeName,
          disposeUserName: nameOf(call.tenant, userId),
          executableAction: String(decision?.action ?? 0),
          ...(decision && handling(call.tenant, decision)),
        }),
      ),
    )
  },
  'workflow/getWorkflowCommentList'(call) {
    const instance = instanceOf(call)
    return result(instance.visits.flatMap(({ parts }) => parts.flatMap(opinion(call.tenant))))
  },
  'workflow/getWorkflowLogByWorkflowId'(call) {
    const instance = instanceOf(call)
    const log: WorkflowLog = { revocation: mayRevoke(instance, call.user._id), data: logOf(call, instance) }
    return result(log)
  },
  'workflow/getSoloUserList'(call) {
    const { instance, part } = place(call)
    const userList = candidates(deskOf(call.tenant), instance, part, call.user).map(
      ({ _id, name, postName: duty, bumenName }): ExecutorCandidate => ({ _id, name, duty, bumenName }),
    )
    return result({ userList })
  },
  'workflow/soloUpdateUser'(call) {
    const { instance, part } = place(call)
    assign(deskOf(call.tenant), instance, part, call.user, call.fields.userId)
    return result(true)
  },
  'client/flow/mp/': processSheet,
}

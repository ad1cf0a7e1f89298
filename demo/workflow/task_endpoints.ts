/*
 * Answers the calls about tasks: listing them, ranking their executions, showing what was handed
 * in and taking audits. Tasks are found through tasks(tenant), and states, totals and ranks are
 * worked out anew for each answer. The two audit calls write onto the item or execution they
 * found, so a total computed from that object afterwards includes the new audit.
 */
import {
  type AuditSettings,
  type ExecutionDetail,
  type ExecutionItem,
  type ExecutionRow,
  filledKind,
  type HandedIn,
  type TaskRecord,
  type TaskSummary,
  taskStates,
} from '../../src/workflow/tasks/task_record'
import { byId, type Call, done, type Endpoints, filter, listed, page, Refusal, result } from '../answers'
import type { Tenant } from '../tenant/tenant'
import {
  type Audit,
  bounds,
  counted,
  type Execution,
  executionState,
  type Item,
  pictures,
  scoreOf,
  sum,
  type Task,
  taskState,
  tasks,
  term,
} from './tasks'

/**
 * Audits add to or take from the score: items scoring 80 with audits of "2" and "-1" make 81.
 * Audit scores are stored as text, hence the Number, without which they would be joined and not
 * added.
 */
const totalOf = (execution: Execution) =>
  sum([scoreOf(execution), ...[execution, ...execution.items].map(({ audit }) => Number(audit?.auditScore ?? 0))])

/**
 * A state that has no entry in taskStates makes this throw, so each number that taskState can
 * return needs one there.
 */
const nameOf = (state: number) => taskStates.find(([code]) => Number(code) === state)![1]

function taskRecord(task: Task): TaskRecord {
  const state = taskState(task)
  return { _id: task._id, title: task.title, state, stateName: nameOf(state) }
}

/** Branches are ranked among those of their type, where one is asked for. */
function ranking(task: Task, type = ''): ExecutionRow[] {
  // The type is filtered before ranks are given, so they count from 1 within it. The sort works on
  // the new array made by map and leaves task.executions in order. Equal scores keep that order
  // and still get different ranks: 90, 80, 80 become 1, 2, 3.
  return task.executions
    .filter(({ target }) => !type || target.bumenTypeId === type)
    .map(execution => ({ execution, score: totalOf(execution) }))
    .sort((a, b) => b.score - a.score)
    .map(({ execution, score }, at) => ({
      _id: execution._id,
      rank: at + 1,
      score,
      missionBasicsId: task._id,
      targetName: execution.target.name,
      executeState: executionState(task, execution),
    }))
}

const lost = '任务不存在或已被删除'

const taskOf = ({ tenant, fields }: Call) => byId(tasks(tenant), fields.missionBasicsId, lost)

function executionOf({ tenant, fields }: Call): [Task, Execution] {
  const task = tasks(tenant).find(({ executions }) => executions.some(({ _id }) => _id === fields.missionExecuteId))
  if (!task) throw new Refusal(lost)
  return [task, byId(task.executions, fields.missionExecuteId)]
}

/**
 * This differs from the _id in itemRecord by its dash, which handedIn relies on to tell where the
 * execution's id ends.
 */
const handedInId = ({ _id }: Execution, { part }: Item) => `${_id}-${part.order}`

function handedIn(tenant: Tenant, id: string): [Task, Item] {
  for (const task of tasks(tenant)) {
    const execution = task.executions.find(({ _id }) => id.startsWith(`${_id}-`))
    const item = execution?.items.find(item => item.filled && handedInId(execution, item) === id)
    if (item) return [task, item]
  }
  throw new Refusal('该子任务还没有填报')
}

/**
 * The last day still counts: part 1.1 with 9 days can be audited at age 9 but not at 10.
 */
const isOver = ({ age }: Task, { part }: Item) => age > part.audited

function itemRecord(task: Task, execution: Execution, item: Item): ExecutionItem {
  const { order, above, title, describe, kind } = item.part
  // A part's score includes those below it: with 4 for 1.2.1 and 7 for 1.2.2, part 1.2 shows 11.
  // The added dot keeps "1" from also matching "10". As parents repeat their children's points,
  // these scores must not be summed for the total.
  const below = execution.items.filter(({ part }) => part.order === order || part.order.startsWith(`${order}.`))
  return {
    _id: `${execution._id}${order}`,
    parentId: above ? `${execution._id}${above}` : '0',
    orderString: order,
    sonTitle: title,
    describe,
    type: kind,
    practicalScore: sum(below.map(({ score }) => score)),
    auditScore: item.audit?.auditScore ?? 0,
    state: item.audit ? '2' : '1',
    missionExecuteSonId: item.filled ? handedInId(execution, item) : undefined,
    auditEndDateBox: isOver(task, item) ? 1 : 0,
  }
}

function auditFrom({ user, fields }: Call): Audit {
  if (!user.officer) throw new Refusal('没有审核任务的权限')
  // An empty score must become NaN, since Number('') would be 0 and pass as a valid score.
  const score = fields.auditScore ? Number(fields.auditScore) : Number.NaN
  // Comparisons with NaN are false, so the negated form also refuses missing or unreadable scores.
  // Both limits are allowed.
  if (!(score <= Number(bounds.missionScoreUp) && score >= Number(bounds.missionScoreDown)))
    throw new Refusal('审核分数不在允许的范围内')
  return { auditScore: String(score), auditDescribe: fields.auditDescribe, auditImgList: listed(fields.auditImgList) }
}

export const taskEndpoints: Endpoints = {
  'mission/getMissionList'({ tenant, fields }) {
    // These three need comparisons of their own, so they are taken out before filter sees the
    // rest. Both dates are inclusive.
    const { startDate, endDate, executeState, ...rest } = fields
    const found = filter(tasks(tenant), rest).filter(
      task =>
        (!startDate || task.date >= startDate) &&
        (!endDate || task.date <= endDate) &&
        (!executeState || taskState(task) === Number(executeState)),
    )
    return result(page(found, fields, taskRecord))
  },
  'mission/verifyMissionAudit'(call) {
    const { isAudited, isForBranches } = taskOf(call)
    return result<AuditSettings>({
      needAssess: isAudited && call.user.officer ? '1' : '0',
      bumenTypeName: isForBranches ? ['党支部', '党总支'] : [],
      bumenTypeValue: isForBranches ? ['5', '4'] : [],
    })
  },
  'mission/missionExecuteRanking'(call) {
    const { name = '', executeState = '', bumenType = '' } = call.fields
    const ranked = ranking(taskOf(call), bumenType)
    // Filtering comes after ranking, so a branch found by name keeps its true rank.
    return result(page(filter(ranked, { 'regex:targetName': name, executeState }), call.fields))
  },
  'mission/getMissionManageMessage'(call) {
    const task = taskOf(call)
    const all = ranking(task)
    const names = (rows: ExecutionRow[]) => rows.map(({ targetName }) => targetName)
    // Done in time and done late both count as finished.
    const isFinished = ({ executeState }: ExecutionRow) => executeState === 1 || executeState === 2
    return result<TaskSummary>({
      title: task.title,
      stateName: nameOf(taskState(task)),
      dateNmu: term,
      scopeNum: all.length,
      missionDetailNum: counted.length,
      finishNameList: names(all.filter(isFinished)),
      nofinishNameList: names(all.filter(row => !isFinished(row))),
      frontNameList: names(all.slice(0, 5)),
      behindNameList: names(all.slice(-5).reverse()),
    })
  },
  'mission/getMissionDetailExecute'(call) {
    const [task, execution] = executionOf(call)
    return result<ExecutionDetail>({
      title: task.title,
      publishBumenName: execution.target.name,
      allScore: scoreOf(execution),
      allPractical: totalOf(execution),
      needEntiretyAssess: task.isAuditedWhole ? '1' : '0',
      list: execution.items.map(item => itemRecord(task, execution, item)),
    })
  },
  'mission/getMissionConfig': () => result(bounds),
  'mission/getMissionExcuteSon'({ tenant, fields }) {
    // Throws for a part that was not handed in, so what follows can assume it was.
    const [, { part, audit }] = handedIn(tenant, fields.missionExecuteSonId)
    const isLarge = part.points > 5
    return result<HandedIn>({
      _id: fields.missionExecuteSonId,
      ...audit,
      ...(part.kind === filledKind && {
        content: `${part.title}已完成。\n支部按要求组织落实，${isLarge ? '有关图片和文件附后。' : '无其他说明。'}`,
        imgList: isLarge ? pictures : [],
        filePathList: isLarge ? ['agenda.pdf', 'reading.txt'] : [],
        fileNameList: isLarge ? [`${part.title}.pdf`, '补充说明.txt'] : [],
      }),
    })
  },
  'mission/auditMissionExcuteSon'(call) {
    const [task, item] = handedIn(call.tenant, call.fields._id)
    // Of the parts with points, only 2.3 has kind 0; it is calculated and not audited by hand.
    if (!item.part.kind || isOver(task, item)) throw new Refusal('该子任务的审核时间已结束')
    // auditFrom throws before the assignment, so a refused audit leaves the earlier one standing,
    // while an accepted one replaces it.
    item.audit = auditFrom(call)
    return done
  },
  'mission/auditMissionExcute'(call) {
    const [task, execution] = executionOf(call)
    if (!task.isAuditedWhole) throw new Refusal('该任务不需要整体审核')
    execution.audit = auditFrom(call)
    return done
  },
}

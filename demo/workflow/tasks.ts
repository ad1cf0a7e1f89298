import dayjs from 'dayjs'
import type { AuditBounds } from '../../src/workflow/tasks/task_record'
import { storeDrawing } from '../phone/files'
import { drawing } from '../pictures/drawings'
import { daysAgo, lines, recordId, recordsOf } from '../tenant/module_records'
import type { Person } from '../tenant/tenant'

export interface Audit {
  auditScore: string
  auditDescribe: string
  auditImgList: string[]
}

/** What one executor has done of a part of a task. */
export interface Item {
  part: Part
  /** How many days into the task it was handed in. */
  filled?: number
  score: number
  audit?: Audit
}

export interface Execution {
  _id: string
  target: { _id: string; name: string; bumenTypeId?: string }
  items: Item[]
  /** Days beyond the task's own. */
  extended: number
  /** Of the execution as a whole. */
  audit?: Audit
}

export interface Task {
  _id: string
  reuseFunctionCategoryId: string
  title: string
  publishBumenName: string
  /** The day on which it begins. */
  date: string
  /** How many days ago that was. */
  age: number
  isAudited: boolean
  isAuditedWhole: boolean
  isForBranches: boolean
  executions: Execution[]
}

/** How many days a task takes. */
export const term = 30

export const bounds: AuditBounds = { missionScoreUp: 10, missionScoreDown: -5 }

/** Title, who looks over it, and whether branches or people carry it out. */
const subjects = lines(`
上报党员大会记录|审核、整体审核|支部
更新党员花名册||支部
整理组织生活会材料|审核|党员
提交谈心谈话记录||党员
完成党费收缴台账|审核|支部
上传主题党日照片|审核、整体审核|党员
填报发展党员计划||支部
核对流动党员信息|审核|支部`)

interface Part {
  order: string
  above: string
  title: string
  describe: string
  kind: number
  points: number
  /** So many days into the task it can be audited. */
  audited: number
}

/** What every task is made of: number, title, description, kind, points, days for the audit. */
const parts = lines(`
1|部署准备||0|0|365
1.1|制订工作方案|结合支部实际制订工作方案，明确责任人和完成时间，上传方案文件。|6|10|9
1.2|召开部署会议|召开支部会议传达任务要求，作出具体安排。|0|0|365
1.2.1|会议通知||6|5|365
1.2.2|会议记录和现场照片||6|10|365
2|过程落实||0|0|365
2.1|按周上报进度||6|15|365
2.2|完成配套课程学习|全体参与党员完成“任务中心”配套课程。|2|15|365
2.3|信息完整率|由系统按填报情况自动计算。|0|10|365
3|总结提升||0|0|365
3.1|提交工作总结|总结做法、成效和不足，附图片和有关文件。|6|25|365
3.2|参加交流评议|在支部交流会上汇报，由到会党员评议。|3|10|365`).map(
  ([order, title, describe, kind, points, audited]): Part => ({
    order,
    title,
    describe,
    above: order.split('.').slice(0, -1).join('.'),
    kind: Number(kind),
    points: Number(points),
    audited: Number(audited),
  }),
)

export const counted = parts.filter(({ points }) => points)

export const pictures = [
  storeDrawing('taskMeeting', drawing('people', 'day')),
  storeDrawing('taskFlag', drawing('flag', 'paper')),
  storeDrawing('taskPort', drawing('port', 'dusk')),
]

/** Days from one part to the next, by executor; who has 0 stops halfway. */
const paces = [
  [2, 3, 2, 3],
  [3, 2, 4, 2, 5],
  [2, 4, 3, 0, 2, 3, 0],
]

export function execution(
  _id: string,
  target: Execution['target'],
  task: number,
  place: number,
  age: number,
): Execution {
  const all = paces[task % paces.length]
  const pace = all[place % all.length]
  const items = parts.map((part): Item => {
    const turn = counted.indexOf(part) + 1
    const filled = (pace || 2) * turn
    const isFilled = turn > 0 && filled <= age && (pace > 0 || turn < 5)
    const score = isFilled ? Math.round((part.points * (10 - ((place * 3 + turn) % 4))) / 10) : 0
    return { part, score, filled: isFilled ? filled : undefined }
  })
  return { _id, target, items, extended: pace || place % 2 ? 0 : 15 }
}

/** Some have been looked over from the start. */
function auditSome({ executions }: Task): void {
  for (const { items } of executions.filter((_, place) => place % 3 === 0)) {
    const audits: Record<string, Audit> = {
      1.1: { auditScore: '2', auditDescribe: '方案具体、责任到人，予以加分。', auditImgList: pictures.slice(0, 2) },
      2.1: { auditScore: '-1', auditDescribe: '第二周的进度上报较晚。', auditImgList: [] },
    }
    for (const item of items) if (item.filled) item.audit = audits[item.part.order]
  }
}

/** Fifty tasks, five days apart, so that there are three pages of them; the first ones have not begun. */
export const tasks = recordsOf<Task>([19], (category, _, tenant) =>
  Array.from({ length: 50 }, (_, at) => {
    const [title, audits, executors] = subjects[at % subjects.length]
    const age = (at - 3) * 5
    const isForBranches = executors === '支部'
    const targets = isForBranches
      ? tenant.branches.filter(({ bumenTypeId }) => bumenTypeId !== '3')
      : tenant.members(tenant.account('13800000001')!.bumenId)
    const _id = recordId(category, at)
    const date = daysAgo(age)
    const task: Task = {
      _id,
      reuseFunctionCategoryId: category._id,
      date,
      age,
      isForBranches,
      title: `${dayjs(date).format('M月')}${title}`,
      publishBumenName: tenant.branches[at % 4].name,
      isAudited: audits !== '',
      isAuditedWhole: audits.includes('整体'),
      executions: targets.map((target, place) => execution(`${_id}${target._id}`, target, at, place, age)),
    }
    if (task.isAudited) auditSome(task)
    return task
  }),
)

export const sum = (numbers: number[]) => numbers.reduce((all, one) => all + one, 0)

export const scoreOf = ({ items }: Execution) => sum(items.map(({ score }) => score))

/** In progress, done in time, done late, or not done. */
export function executionState({ age }: Task, { items, extended }: Execution): 0 | 1 | 2 | 3 {
  const days = items.filter(({ part }) => part.points).map(({ filled }) => filled ?? Number.POSITIVE_INFINITY)
  const finished = Math.max(...days)
  if (finished <= age) return finished <= term + extended ? 1 : 2
  return age <= term + extended ? 0 : 3
}

export function taskState(task: Task): number {
  if (task.age < 0) return 0
  const states = task.executions.map(execution => executionState(task, execution))
  if (states.every(state => state === 1)) return 21
  if (states.every(state => state === 1 || state === 2)) return 22
  return task.age <= term ? 1 : 20
}

export const isExecutor = ({ executions }: Task, { _id, bumenId }: Person) =>
  executions.some(({ target }) => target._id === _id || target._id === bumenId)

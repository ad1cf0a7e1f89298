import dayjs from 'dayjs'
import { stages } from '../../src/development/development_record'
import type { ProcedureMaterial } from '../../src/development/materials/material_view'
import { byId, collection, type Fields, listed, needFields, Refusal } from '../answers'
import { detailsOf } from '../pictures/sample_files'
import { daysAgo } from '../tenant/module_records'
import type { Person, Tenant } from '../tenant/tenant'
import { hasReached } from './development_moves'
import { developments } from './developments'
import { allProcedures, isSubmission, type PlannedProcedure, stageOf, stagePlan } from './procedures'

/** Somebody's way through the stages. What screens show of it is derived. */
export interface Process {
  user: Person
  /** The day on which each stage was reached; the last one is the present. */
  reached: string[]
  materials: StoredMaterial[]
  submissions: Submission[]
}

interface StoredMaterial extends ProcedureMaterial {
  procedureId: string
  designatedIdList?: string[]
  designatedNameList?: string[]
}

export interface Submission {
  _id: string
  procedure: PlannedProcedure
  /** 0 waits, 1 was granted, 2 was refused. */
  state: number
  auditTime: string
}

export const materialsOf = ({ materials }: Process, procedure: PlannedProcedure): StoredMaterial[] =>
  materials.filter(({ procedureId }) => procedureId === procedure._id)

const lastSubmission = ({ submissions }: Process, procedure: PlannedProcedure) =>
  submissions.findLast(submission => submission.procedure === procedure)

/** 0 before anything has been done; of a submission 1 waits, 2 was refused and 3 was granted. */
export function stateOf(process: Process, procedure: PlannedProcedure): number {
  if (!isSubmission(procedure)) return materialsOf(process, procedure).length ? 1 : 0
  const last = lastSubmission(process, procedure)
  return last ? [1, 3, 2][last.state] : 0
}

const isDone = (process: Process, procedure: PlannedProcedure) =>
  stateOf(process, procedure) === (isSubmission(procedure) ? 3 : 1)

/** Why a procedure cannot be carried out now, if so. */
export function obstacle(process: Process, procedure: PlannedProcedure): string | undefined {
  const stage = stageOf(procedure)
  const present = process.reached.length - 1
  if (stage > present) return `“${stagePlan[stage].title}”阶段尚未开始，不能办理“${procedure.name}”`
  if (stage < present) return `“${stagePlan[stage].title}”阶段已经完成，不能再修改“${procedure.name}”`
  const state = stateOf(process, procedure)
  if (!isSubmission(procedure)) {
    const last = stagePlan[stage].procedures.at(-1)!
    return stateOf(process, last) === 1 ? `“${last.name}”正在等待审批，不能修改材料` : undefined
  }
  if (state === 1) return `“${procedure.name}”已经提交，请等待审批`
  const missing = stagePlan[stage].procedures.find(other => other !== procedure && !isDone(process, other))
  return missing && `请先完成“${missing.name}”`
}

/** What must be filled in for each kind. */
const contents: Record<number, (keyof StoredMaterial)[]> = {
  1: ['crtTime', 'content'],
  2: ['crtTime'],
  3: ['crtTime', 'adress', 'userName', 'post', 'content'],
  4: ['title', 'crtTime', 'endTime', 'bumenName', 'hours', 'achieve'],
  5: ['designatedIdList', 'designatedNameList'],
}
const texts = ['title', 'content', 'adress', 'userName', 'post', 'bumenName', 'hours', 'achieve'] as const

/** A day as screens show it. */
function shownDay(day: string): string {
  if (!/^\d{4}-\d{2}-\d{2}$/.test(day)) throw new Refusal('日期格式不正确')
  return dayjs(day).format('YYYY年MM月DD日')
}

/** Keeps a document; of one text, and of who is designated, there is one that changes. */
export function keep(tenant: Tenant, process: Process, procedure: PlannedProcedure, fields: Fields): StoredMaterial {
  needFields(fields, contents[procedure.type] ?? [], '请将内容填写完整')
  const own = materialsOf(process, procedure)
  const known = [1, 5].includes(procedure.type) ? own[0] : fields._id ? byId(own, fields._id) : undefined
  const { crtTime, endTime } = fields
  const material: StoredMaterial = {
    ...(known ?? { _id: tenant.newId(), procedureId: procedure._id }),
    ...Object.fromEntries(texts.filter(name => name in fields).map(name => [name, fields[name]])),
    ...(procedure.type === 5
      ? { designatedIdList: listed(fields.designatedIdList), designatedNameList: listed(fields.designatedNameList) }
      : { frmtCrtTime: shownDay(crtTime), frmtEndTime: endTime && shownDay(endTime), images: listed(fields.images) }),
  }
  if (known) Object.assign(known, material)
  else process.materials.push(material)
  return known ?? material
}

export function submit(tenant: Tenant, process: Process, procedure: PlannedProcedure, auditTime: string): Submission {
  const submission = { _id: tenant.newId(), procedure, state: 0, auditTime }
  process.submissions.push(submission)
  return submission
}

/** What is granted leads to the next stage. */
export function decide(process: Process, submission: Submission, granted: boolean, day: string): void {
  if (submission.state !== 0) throw new Refusal('该事项已经处理')
  if (!granted && submission.procedure.type === 7) throw new Refusal('备案事项只能确认')
  submission.state = granted ? 1 : 2
  if (granted) process.reached[stageOf(submission.procedure) + 1] ??= day
}

/** How many procedures lie behind the people that a newcomer signs in as. */
const accounts: Record<string, number> = { 13800000001: allProcedures.length, 13800000002: 15, 13700000001: 6 }
/** The stages by the type of a person. */
const stageOfType: Record<number, number> = { 5: 0, 1: 1, 2: 2, 3: 3 }

const said: Record<string, string> = {
  入党申请书: '敬爱的党组织：我志愿加入中国共产党，愿意为共产主义事业奋斗终身。请党组织在实践中考验我。',
  政治审查: '经函调和本人谈话，该同志历史清楚，直系亲属和主要社会关系无政治问题，政治审查合格。',
  支部大会决议: '应到会党员十五人，实到十四人，经讨论和无记名投票，一致同意接收该同志为预备党员。',
  转正申请书: '我的预备期即将届满，现申请按期转为正式党员，请组织审查。',
}

/** What has been written about a procedure by a day. */
function sample([secretary, other]: Person[], { name, type }: PlannedProcedure, crtTime: string): Fields {
  const kinds: Record<number, Fields> = {
    1: { content: said[name] },
    2: {
      title: '坚定信念，立足岗位',
      content: '近期我认真学习党章，在抢修任务中主动加班，也看到了自己在理论上的不足。',
    },
    3: {
      adress: '党员活动室',
      userName: secretary.name,
      post: '支部书记',
      content: '该同志入党动机端正，对党的认识比较清楚，表示愿意接受组织的培养和考验。',
    },
    4: { title: '党章学习专题党课', endTime: crtTime, bumenName: secretary.bumenName, hours: '24', achieve: '合格' },
    5: {
      designatedIdList: `${secretary._id},${other._id}`,
      designatedNameList: `${secretary.name},${other.name}`,
    },
  }
  return { crtTime, images: type === 1 ? 'seats.png' : '', ...kinds[type] }
}

/** Sends somebody on until so many procedures lie behind them. */
function walk(tenant: Tenant, user: Person, passed: number): Process {
  const day = (at: number) => daysAgo((passed - at) * 45 + 3)
  const members = tenant.members(user.bumenId).filter(person => person.type === 4 && person !== user)
  const leaders = [members.find(({ isrec }) => isrec) ?? members[0], members.at(-1)!]
  const process: Process = { user, reached: [day(0)], materials: [], submissions: [] }
  for (const [at, procedure] of allProcedures.slice(0, passed).entries()) {
    if (isSubmission(procedure)) {
      const submission = submit(tenant, process, procedure, `${day(at)} 10:20`)
      const isLast = at === passed - 1 && user.type !== 4
      // Of the last ones some wait and some were refused.
      if (!isLast) decide(process, submission, true, day(at + 0.5))
      else if (procedure.type === 6 && Number(user._id) % 3 === 0) decide(process, submission, false, day(at))
      continue
    }
    const material = keep(tenant, process, procedure, sample(leaders, procedure, day(at)))
    if (procedure.type !== 1) continue
    const files = [detailsOf(procedure.name)]
    material.fileids = files.map(([id]) => id)
    material.fileNames = files.map(([, name]) => name)
  }
  return process
}

const begun = collection((tenant): Process[] => {
  const met: number[] = []
  return tenant.people.flatMap(user => {
    const stage = stageOfType[user.type]
    const known = accounts[user.phone]
    if (!user.bumenId || (known === undefined && stage === undefined)) return []
    if (known !== undefined) return walk(tenant, user, known)
    const { procedures } = stagePlan[stage]
    const before = allProcedures.indexOf(procedures[0])
    met[stage] = (met[stage] ?? 0) + 1
    return walk(tenant, user, before + (met[stage] % (procedures.length + 1)))
  })
})

/** Everybody whose way to membership the tenant follows. Whoever a case file has led on has come as far here. */
export function processes(tenant: Tenant): Process[] {
  const all = begun(tenant)
  const known = new Map(all.map(process => [process.user, process]))
  for (const way of developments(tenant)) {
    const process = known.get(way.user) ?? { user: way.user, reached: [], materials: [], submissions: [] }
    if (!known.has(way.user)) all.push(process)
    for (const [place, { code }] of stages.entries()) {
      if (hasReached(way, code)) process.reached[place] = way.reached[code]!
    }
  }
  return all
}

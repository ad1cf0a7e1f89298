/*
 * Makes up plausible contents for the demo's development records: the documents gathered in a
 * step, what people told about themselves, and a finished resume. Times are given in days before
 * today, so a larger number lies further back and the samples age along with the calendar.
 * Documents and resumes are returned for the caller to store, whereas personal details are written
 * straight onto the person.
 */
import dayjs from 'dayjs'
import type { ResumeRecord } from '../../src/development/resume_record'
import type { Step } from '../../src/development/steps'
import type { Fields } from '../answers'
import { daysAgo } from '../tenant/module_records'
import type { Person, Tenant } from '../tenant/tenant'
import type { Development } from './development_moves'
import { somePlace } from './places'

const lessons = [
  '党章学习专题党课',
  '党的历史和优良传统',
  '坚定理想信念',
  '党的组织原则和组织制度',
  '党员的权利和义务',
  '党的纪律与廉洁自律',
]
const places = ['党员活动室', '三楼会议室', '支部办公室', '培训中心']

/** What is written in the documents of each step; the others get a word of consent. */
const texts: Record<string, string> = {
  f5c: '该同志入党动机端正，对党的认识比较清楚，表示愿意接受组织的培养和考验。',
  f1b: '谈了近期的思想和工作情况，肯定了进步，要求加强理论学习，主动承担急难任务。',
  f1d: '本季度学习认真，按时参加组织生活，工作中能带头承担任务；需要进一步加强理论学习。',
  f1e: '经支部委员会考察，该同志思想稳定，表现良好，同意继续培养。',
  f2b: '经函调和本人谈话，该同志历史清楚，直系亲属和主要社会关系无政治问题，政治审查合格。',
  f2h: '该同志对党的性质、纲领和党员义务认识明确，符合党员条件，同意提交上级党委审批。',
  f3a: '优点：工作踏实，乐于助人。不足：理论学习不够系统。今后将坚持学习，严格要求自己。',
  Volbook: '我志愿加入中国共产党，拥护党的纲领，遵守党的章程，履行党员义务，执行党的决定，严守党的纪律。',
  XXNEW: '敬爱的党组织：我的预备期即将届满。一年来，我按照党员标准严格要求自己，现申请按期转为正式党员，请组织审查。',
  aidea: '通过近期的学习，我对党的宗旨有了更深的理解。今后我将把学习成果用到工作中，争取早日达到党员标准。',
  bidea: '成为发展对象以来，我更加注意用党员标准检查自己，在重点工程中主动加班，也发现了自己在沟通上的不足。',
  cidea: '作为一名预备党员，我坚持参加组织生活，认真完成支部交给的任务，并帮助新同事尽快熟悉岗位。',
}

/** Days between two documents of steps that hold several. */
const rhythm: Record<string, number> = { f1c: 30, f1d: 91, f1e: 182, aidea: 91, bidea: 91, cidea: 91 }

/** When a stage began and ended, and when a step of it was done, in days before today. */
export interface StepTime {
  /**
   * As days count backwards, start is normally larger than end.
   */
  start: number
  end: number
  /**
   * Used only for steps without an entry in rhythm; the others spread their documents over the
   * stage.
   */
  at: number
}

/** Who leads somebody through the steps. */
export interface BranchPeople {
  secretary: Person
  contacts: Person[]
}

/** The documents that a step has gathered since its stage began. */
export function sampleDocuments(
  { user }: Development,
  step: Step,
  { start, end, at }: StepTime,
  { secretary }: BranchPeople,
): Fields[] {
  const every = rhythm[step.key]
  // With f1d, a start of 400 and an end of 30, 370 / 91 gives 4 documents. A stage shorter than
  // one interval still gets one.
  const count = every ? Math.max(Math.floor((start - end) / every), 1) : 1
  return Array.from({ length: count }, (_, number) => {
    // Documents run from oldest to newest: in that example 309, 218, 127 and 36 days ago. The
    // lower bound matters for short stages: from 80 to 30, 80 - 91 would be a day in the future,
    // so 30 is taken.
    const crtTime = daysAgo(every ? Math.max(start - (number + 1) * every, end) : at)
    const content = texts[step.key] ?? '该同志思想积极上进，工作认真负责，群众基础好，同意。'
    const talk = { adress: places[number % places.length], userName: secretary.name, post: '支部书记' }
    const training = {
      endTime: crtTime,
      bumenName: user.bumenName,
      hours: step.key === 'f2c' ? '24' : '4',
      achieve: '合格',
    }
    const title = step.material === 'report' ? `第${number + 1}次思想汇报` : lessons[number % lessons.length]
    // Every document carries the fields of all kinds, whichever its step needs.
    return { crtTime, content, title, ...talk, ...training }
  })
}

/** What somebody told about themselves when they applied. */
export function tellOfThemselves(user: Person): void {
  const seed = Number(user._id)
  // Each detail is filled in only where it is null or undefined, so a second call changes nothing
  // that is already there.
  user.perAdminInformation ??= { dutiesName: '公有经济控制企业专业技术岗位', positionTitle: user.postName }
  user.nativePlace ??= somePlace(seed)
  user.homeplace ??= somePlace(seed + 7)
  user.address ??= '武汉市江岸区沿江大道188号'
}

export function sampleResume(tenant: Tenant, { _id: recrutId, user }: Development): ResumeRecord {
  const born = dayjs(user.birthday)
  // Counts from the year of birth alone: for somebody born in 1995, month(15, '09') is 2010-09.
  const month = (age: number, of: string) => `${born.year() + age}-${of}`
  // All ids are drawn first because each entry refers to resId. Array.from calls newId detached
  // from its tenant, so newId must not depend on “this”.
  const [resId, first, second, third, father, mother] = Array.from({ length: 6 }, tenant.newId)
  const study = { service: `学生（${user.education}）`, reterence: '王老师' }
  const family = { memPolitical: '群众', memService: '其他从业人员' }
  // With type 1 the resume counts as handed in, so its owner can read but no longer change it. The
  // job runs up to the current month, and the father shares the first character of the user's
  // name.
  return {
    _id: resId,
    recrutId,
    type: 1,
    userAbout: '2023年获公司“先进工作者”称号；未受过处分。',
    experiences: [
      { _id: first, resId, startStr: month(15, '09'), endStr: month(18, '06'), company: '市第一中学', ...study },
      { _id: second, resId, startStr: month(18, '09'), endStr: month(22, '06'), company: '武汉理工大学', ...study },
      {
        _id: third,
        resId,
        startStr: month(22, '07'),
        endStr: dayjs().format('YYYY-MM'),
        company: tenant.name,
        service: user.postName,
        reterence: '李主任',
      },
    ],
    memberships: [
      { _id: father, resId, memUserName: `${user.name[0]}建民`, memCompany: '长江航运公司', nexus: '父亲', ...family },
      { _id: mother, resId, memUserName: '李桂兰', memCompany: '已退休', nexus: '母亲', ...family },
    ],
  }
}

/*
 * Answers requests about the resume that belongs to a person's development, along with its two
 * lists of entries. Resumes have no collection of their own: each hangs on a development record,
 * and whatever is changed here changes that record in place. Reading goes through resumeOf and
 * changing through open, so an endpoint that starts from an entry's id first finds the resume
 * holding it and then passes that check. A resume must be begun before entries can be saved, and
 * filled in before it can be handed in.
 */
import type { ResumeExperience, ResumeMember, ResumeRecord } from '../../src/development/resume_record'
import { byId, type Call, type Endpoint, type Endpoints, needFields, needPerson, Refusal, result } from '../answers'
import { developmentOf, readable } from './development'
import type { Development } from './development_moves'
import { developments } from './developments'

type Entries = 'experiences' | 'memberships'

/** What each kind of entry consists of. */
const contents: { experiences: (keyof ResumeExperience)[]; memberships: (keyof ResumeMember)[] } = {
  experiences: ['startStr', 'endStr', 'company', 'service', 'reterence'],
  memberships: ['memUserName', 'memCompany', 'memService', 'nexus', 'memPolitical'],
}

/**
 * Developments without a resume contribute an empty list and so drop out.
 */
const resumes = ({ tenant }: Call) => developments(tenant).flatMap(({ resume }) => resume ?? [])

/** A resume that the asking person may read. */
function resumeOf(call: Call, id: string): ResumeRecord {
  const resume = byId(resumes(call), id)
  // The right to read hangs on the development, so the resume has to be found first to learn its
  // recrutId.
  readable(call, resume.recrutId)
  return resume
}

/** A resume for its own person, who may change it until it is handed in. */
function open(call: Call, id: string): ResumeRecord {
  const resume = byId(resumes(call), id)
  needPerson(call, developmentOf(call, resume.recrutId).user._id, '个人简历由本人填写')
  if (resume.type === 1) throw new Refusal('个人简历已提交，不能再修改')
  return resume
}

/** The resume with an entry of that id. */
function holding(call: Call, kind: Entries, id: string): ResumeRecord {
  const resume = resumes(call).find(resume => resume[kind].some(({ _id }) => _id === id))
  if (!resume) throw new Refusal('内容不存在或已被删除')
  return resume
}

const list =
  (kind: Entries): Endpoint =>
  call =>
    result(resumeOf(call, call.fields.resId)[kind])

const one =
  (kind: Entries, field: string): Endpoint =>
  call => {
    const id = call.fields[field]
    const resume = resumeOf(call, holding(call, kind, id)._id)
    return result(byId<{ _id: string }>(resume[kind], id))
  }

const save =
  (kind: Entries): Endpoint =>
  call => {
    const { tenant, fields } = call
    const resume = open(call, fields.resId)
    needFields(fields, contents[kind], '请将内容填写完整')
    // Only the named fields are copied, so neither _id nor resId can be overwritten by what the
    // request sends along.
    const entry = Object.fromEntries(contents[kind].map(name => [name, fields[name]]))
    if (fields._id) Object.assign(byId<{ _id: string }>(resume[kind], fields._id), entry)
    else (resume[kind] as object[]).push({ _id: tenant.newId(), resId: resume._id, ...entry })
    return { success: true }
  }

const drop =
  (kind: Entries): Endpoint =>
  call => {
    const resume = open(call, holding(call, kind, call.rest)._id)
    // An entry with this id was found by holding, so the index is not -1, which splice would take
    // as the last entry.
    const at = resume[kind].findIndex(({ _id }) => _id === call.rest)
    resume[kind].splice(at, 1)
    return { success: true, message: '删除成功！' }
  }

/** Begins somebody's resume, or finds it. */
function begun({ tenant }: Call, way: Development): ResumeRecord {
  // A repeated request without an id gets the resume already begun, with its entries kept.
  way.resume ??= { _id: tenant.newId(), recrutId: way._id, experiences: [], memberships: [] }
  return way.resume
}

export const resumeEndpoints: Endpoints = {
  'reResume/upsertResume'(call) {
    const { _id, recrutId, userAbout, type } = call.fields
    if (!_id) {
      const way = developmentOf(call, recrutId)
      needPerson(call, way.user._id, '个人简历由本人填写')
      return result(begun(call, way))
    }
    const resume = open(call, _id)
    // This holds whatever type is sent: one empty list, or a text of nothing but spaces, refuses
    // the request.
    if (!resume.experiences.length || !resume.memberships.length || !userAbout?.trim()) {
      throw new Refusal('请将个人简历填写完整')
    }
    // The strict comparison with 1 in open needs a number; a stored text “1” would leave the
    // resume open to changes.
    Object.assign(resume, { userAbout, type: Number(type) })
    return result(resume)
  },
  'reResume/findExpers': list('experiences'),
  'reResume/findExperById': one('experiences', 'experId'),
  'reResume/upsertExper': save('experiences'),
  'reResume/remeExper/': drop('experiences'),
  'reResume/findMembers': list('memberships'),
  'reResume/findMemberById': one('memberships', 'memberId'),
  'reResume/upsertMember': save('memberships'),
  'reResume/remeMember/': drop('memberships'),
  'reResume/findResumeById': call => result(resumeOf(call, call.fields.resId)),
  'reResume/findMemberByRecId': call =>
    result(readable(call, call.fields.recrutId).resume ?? { experiences: [], memberships: [] }),
}

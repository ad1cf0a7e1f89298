/*
 * Answers the app's requests about what is written for a meeting: its minutes, the materials its
 * organiser groups into stages, and ready-made template texts. Stages and their materials are laid
 * out from the meeting's title, while minutes join the same list on first request and are told
 * apart by having no stage. Handlers fetch these records by tenant, check who is asking and then
 * change them in place, so later requests see the result. Reading and notifying also draw on the
 * meeting's attendances, whose states depend on the clock.
 */
import type { MaterialList, SummaryAnswer, SummaryEntry } from '../../src/meets/summary/summary_record'
import {
  byId,
  type Call,
  collection,
  type Endpoints,
  listed,
  needFields,
  page,
  query,
  Refusal,
  result,
} from '../answers'
import { notifyPerson } from '../phone/phones'
import { attached } from '../pictures/sample_files'
import type { Tenant } from '../tenant/tenant'
import { attendanceState, type Meeting, meetingRecord, meetings, needOrganiser, threeLessons } from './meetings'

/** What is written about a meeting: its minutes, or a material of one of its stages. */
interface Summary {
  _id: string
  name: string
  /**
   * Compared by identity, so this must be the very object that the meetings collection holds, not
   * a copy.
   */
  meeting: Meeting
  /** None for the minutes. */
  stage?: Stage
  /** 1 saved, 2 submitted. */
  state?: number
  content: string
  files: [id: string, name: string][]
  pictures: string[]
}

interface Stage {
  _id: string
  name: string
  /**
   * Organiser rights over the stage and its materials are checked against this meeting.
   */
  meeting: Meeting
}

/** How the organiser of a classic meeting has laid out its materials, by the meeting's title. */
const layouts: Record<string, Record<string, [name: string, content?: string][]>> = {
  办公室党支部党员大会: {
    会前准备: [['会议议程', '<p>一、传达学习；</p><p>二、通报工作；</p><p>三、讨论表决。</p>'], ['学习资料']],
    会后落实: [['任务分工表']],
  },
  '党课：廉洁从家出发': { 课后作业: [['家书选登', '<p>愿家风如江风，清清朗朗。</p>']] },
}

/**
 * Deleting replaces these arrays, so take them from here anew for each request instead of keeping
 * hold of one.
 */
interface Records {
  stages: Stage[]
  summaries: Summary[]
}

/**
 * A meeting whose title has no layout gets no stages. 办公室党支部党员大会 gets two, with three materials
 * between them.
 */
const records = collection((tenant): Records => {
  const all: Records = { stages: [], summaries: [] }
  for (const meeting of meetings(tenant)) {
    for (const [name, items] of Object.entries(layouts[meeting.title] ?? {})) {
      const stage = { _id: tenant.newId(), name, meeting }
      all.stages.push(stage)
      for (const [title, content = ''] of items) {
        // Only items with a text start as submitted. 学习资料 has none, so its state stays unset and
        // only its writer can open it.
        const told = content ? { state: 2, content, files: attached(2) } : {}
        all.summaries.push({ ...blank(tenant, title, meeting, stage), ...told })
      }
    }
  }
  return all
})

/**
 * The records callback above uses this constant, so that callback must not run before the module
 * has finished loading.
 */
const blank = (tenant: Tenant, name: string, meeting: Meeting, stage?: Stage): Summary => ({
  _id: tenant.newId(),
  name,
  meeting,
  stage,
  content: '',
  files: [],
  pictures: [],
})

/** Every meeting has minutes; they begin when somebody first asks for them. */
function minutes(tenant: Tenant, meeting: Meeting): Summary {
  // Must be the current list, since the new minutes are pushed into it and have to be found there
  // next time.
  const { summaries } = records(tenant)
  const known = summaries.find(summary => summary.meeting === meeting && !summary.stage)
  if (known) return known
  const written = meeting.minutes ? { state: 2, content: meeting.minutes, files: attached() } : {}
  const summary = { ...blank(tenant, '会议纪要', meeting), ...written }
  // Keeping the entry fixes its id, by which the app later reads and saves the minutes.
  summaries.push(summary)
  return summary
}

/** Minutes are written by whoever takes them, materials by the organiser. */
const writes = ({ user }: Call, { meeting, stage }: Summary) =>
  user._id === (stage ? meeting.userId : meeting.summaryId)

interface Template {
  _id: string
  templateName: string
  categoryId: string
  entries: { _id: string; content: string }[]
}

const templates = collection((tenant): Template[] => {
  const sets: Record<string, string[]> = {
    会议流程: [
      '清点到会人数，宣布开会',
      '通报上次会议决议的落实情况',
      '逐项讨论本次议题',
      '举手表决并宣布结果',
      '宣布散会',
    ],
    学习内容: ['集体学习党章有关条款', '传达上级党委最新通知', '观看专题片并交流体会'],
    工作要求: ['各党小组一周内制定落实计划', '缺席人员三日内补学', '下次会议通报完成情况'],
  }
  // One template for each pairing of lesson and set: a lesson named 党课 gets 党课会议流程, 党课学习内容 and
  // 党课工作要求.
  return threeLessons(tenant).flatMap(({ _id: categoryId, name }) =>
    Object.entries(sets).map(([set, entries]) => ({
      _id: tenant.newId(),
      templateName: `${name}${set}`,
      categoryId,
      entries: entries.map(content => ({ _id: tenant.newId(), content })),
    })),
  )
})

export const summaries: Endpoints = {
  'summary/getConferenceMaterial'({ tenant, fields }) {
    const meeting = byId(meetings(tenant), fields.conferenceId)
    const { stages, summaries } = records(tenant)
    const entry = ({ _id, name, state }: Summary): SummaryEntry => ({ _id, name, state })
    // The minutes are created here if need be. Having no stage, they never turn up in the material
    // list as well.
    return result<MaterialList>({
      summary: entry(minutes(tenant, meeting)),
      materialList: stages
        .filter(stage => stage.meeting === meeting)
        .map(stage => ({
          templateId: stage._id,
          templateName: stage.name,
          summaryList: summaries.filter(summary => summary.stage === stage).map(entry),
        })),
    })
  },
  'summary/updateSummaryTemplate'(call) {
    const { tenant, fields } = call
    const { _id, templateName: name, classifyId } = fields
    needFields(fields, ['templateName'], '请填写名称')
    const { stages } = records(tenant)
    // With an id this renames a stage, and its own meeting counts, whatever classifyId says.
    // Without one, classifyId names the meeting that gets the new stage.
    const stage = _id ? byId(stages, _id) : { _id: tenant.newId(), name, meeting: byId(meetings(tenant), classifyId) }
    needOrganiser(call, stage.meeting)
    stage.name = name
    // Added only once the organiser check has passed, so a refused call leaves nothing behind.
    if (!_id) stages.push(stage)
    return result(null)
  },
  'summary/updateSummaryName'(call) {
    const { tenant, fields } = call
    const { _id, name, summaryTemplateId } = fields
    needFields(fields, ['name'], '请填写名称')
    const { stages, summaries } = records(tenant)
    const stage = byId(stages, summaryTemplateId)
    needOrganiser(call, stage.meeting)
    // Narrowed to the stage whose organiser was just checked, so an id from another stage or of
    // the minutes is not among the candidates.
    const items = summaries.filter(summary => summary.stage === stage)
    if (_id) byId(items, _id).name = name
    else summaries.push(blank(tenant, name, stage.meeting, stage))
    return result(null)
  },
  'summary/delSummaryTemplate'(call) {
    const all = records(call.tenant)
    const stage = byId(all.stages, call.fields.summaryTemplateId)
    needOrganiser(call, stage.meeting)
    // Assigned through the whole record; reassigning a destructured array would leave the stored
    // one unchanged.
    all.stages = all.stages.filter(other => other !== stage)
    // Materials go with their stage, or they would stay reachable by id with no list showing them.
    all.summaries = all.summaries.filter(summary => summary.stage !== stage)
    return result(null)
  },
  'summary/delSummary'(call) {
    const all = records(call.tenant)
    const summary = byId(all.summaries, call.fields.summaryId)
    needOrganiser(call, summary.meeting)
    // Minutes are recognised by the missing stage. Were they removed, the next request for the
    // materials would start them over from the meeting's own text.
    if (!summary.stage) throw new Refusal('会议纪要不能删除')
    all.summaries = all.summaries.filter(other => other !== summary)
    return result(null)
  },
  'summary/getSummaryAndConferenceById'(call) {
    const { tenant, fields, origin } = call
    const summary = byId(records(tenant).summaries, fields.summaryId)
    // Anything saved but not submitted, or never written, opens only for its writer: the summary
    // taker for minutes, the organiser for materials.
    if (summary.state !== 2 && !writes(call, summary)) throw new Refusal('内容尚未提交')
    // The meeting and stage are left out of the plain fields; the meeting travels separately as
    // the conference.
    const { meeting, files, pictures, stage: _, ...plain } = summary
    const ids = files.map(([id]) => id)
    const names = files.map(([, name]) => name)
    // Names of those in one attendance state, or an empty string if there are none. Unless
    // recorded afterwards, nobody counts as 5 before the meeting has ended.
    const people = (state: number) =>
      meeting.attendances
        .filter(attendance => attendanceState(meeting, attendance) === state)
        .map(({ userId }) => tenant.person(userId)?.name)
        .join('、')
    return result<SummaryAnswer>({
      summary: {
        ...plain,
        filePathArrStr: ids.join(','),
        fileNameArrStr: names.join(','),
        filePathList: ids,
        fileNameList: names,
        picturePathList: pictures,
      },
      conference: meetingRecord(tenant, meeting, origin),
      leaveUserName: people(4),
      noLeaveUserName: people(5),
    })
  },
  'summary/addSummaryFile'(call) {
    const { tenant, fields } = call
    const summary = byId(records(tenant).summaries, fields._id)
    const { meeting } = summary
    if (!writes(call, summary)) throw new Refusal('您不能修改这份材料')
    const names = listed(fields.fileNameArrStr)
    // The new values replace the old ones, so content left out becomes empty. Names pair with file
    // ids by position, and a file without a name shows its id: ids a and b with the one name x
    // give a as x and b as b.
    Object.assign(summary, {
      state: Number(fields.state),
      content: fields.content ?? '',
      files: listed(fields.filePathArrStr).map((id, at) => [id, names[at] ?? id]),
      pictures: listed(fields.picturePathArrStr),
    })
    const news = { type: '850', typeId: meeting._id, title: '会议材料', text: `${meeting.title}：${summary.name}` }
    // States 4 and 5, excused or stayed away: the people who missed the meeting and need its
    // material.
    const absent = meeting.attendances.filter(attendance => [4, 5].includes(attendanceState(meeting, attendance)))
    if (fields.sendInform === '1') for (const { userId } of absent) notifyPerson(tenant, userId, news)
    return result(null)
  },
  'summary/getSummaryTemplateList'({ tenant, fields }) {
    const line = ({ _id, templateName }: Template) => ({ _id, templateName })
    // The size comes after the spread so that it overrides whatever page size the request carries.
    return result(query(templates(tenant), { ...fields, size: '100' }, line))
  },
  'summary/findDetailsListBySummaryTemplateId': ({ tenant, fields }) =>
    result(page(byId(templates(tenant), fields.summaryTemplateId).entries, { size: '100' })),
}

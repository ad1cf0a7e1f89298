import type { Fields } from '../../core/client/request_client'
import type { Vek } from '../../core/client/vek'
import { classicMeetings, familyOf, type MeetingApi, type MeetingRecord, revisedMeetings } from '../meeting_record'
import { finish } from '../submit'
import type { meetingChoices } from './meeting_choices'
import { attendanceGroups, type Checks, groupText, joined, type MeetingDraft } from './meeting_draft'

/** One row of a form: how it is filled, its label, and whether it is marked as required. */
export interface FormRow {
  kind: 'text' | 'area' | 'start' | 'end' | 'category' | 'choice' | 'editor' | 'pictures' | 'materials'
  label: string
  required?: boolean
  /** What a row to type in fills. */
  field?: 'title' | 'address' | 'des' | 'content'
  /** What a row that opens a picker asks for. */
  choice?: keyof typeof meetingChoices
}

export interface MeetingForm {
  meetings: MeetingApi
  /** The folder that holds the pickers. */
  pickers: string
  /** The endpoint that saves. */
  save: string
  title: string
  button: string
  /** Rows in white blocks. */
  rows: FormRow[][]
  checks: Checks
  /** The parameter that names the meeting to be changed, and what the form is called then. */
  changes?: { param: string; title: string; question?: string }
  /** What stands in the form at first. */
  start: (vek: Vek) => Partial<MeetingDraft>
  /** What a stored meeting puts into it, beside what all forms take over. */
  load?: (meeting: MeetingRecord) => Partial<MeetingDraft>
  /** Ends the line that sums up the people of a stored meeting. */
  ending: string
  /** What it sends beside what all forms send. */
  fields: (draft: MeetingDraft, pictures: string) => Fields
  failed: string
  /** Said to a further tap while a save is under way. */
  busy: string
  done: (vek: Vek, saved: MeetingRecord) => void
}

const checks = (place: string, signed: Checks = []): Checks => [
  ['title', '请填会议标题'],
  ['meetTypeName', '请选择会议分类'],
  ['attendtime', '请选择会议开始时间'],
  ['endTime', '请选择会议结束时间'],
  ['address', place],
  ['forbumname', '请选择会议组织部门'],
  ['people', '请选择参与人员'],
  ...signed,
  ['content', '请填写会议内容'],
]

const facts: FormRow[] = [
  { kind: 'text', label: '标题', required: true, field: 'title' },
  { kind: 'start', label: '开始时间', required: true },
  { kind: 'end', label: '结束时间', required: true },
  { kind: 'text', label: '会议地点', required: true, field: 'address' },
  { kind: 'area', label: '会议要求', field: 'des' },
  { kind: 'choice', label: '关联会议', choice: 'related' },
]
const invited: FormRow[] = [
  { kind: 'choice', label: '组织部门', required: true, choice: 'branch' },
  { kind: 'choice', label: '参与人员', required: true, choice: 'people' },
]
const attendance: FormRow[] = [
  { kind: 'choice', label: '签到人员', required: true, choice: 'signed' },
  { kind: 'choice', label: '请假人员', choice: 'leave' },
  { kind: 'choice', label: '未参会人员', choice: 'absent' },
]
const contents: FormRow[] = [
  { kind: 'area', label: '会议内容', required: true, field: 'content' },
  { kind: 'choice', label: '纪要人', required: true, choice: 'minuteTaker' },
  { kind: 'choice', label: '主持人', required: true, choice: 'host' },
]

/** The classic form: a meeting of a module's category, to be held. */
const classicLaunch: MeetingForm = {
  meetings: classicMeetings,
  pickers: '/dy/theme/meets/',
  save: 'upBasic',
  title: '发起',
  button: '提交',
  rows: [facts, invited, contents],
  checks: checks('请填写会议地点'),
  ending: '人参加！',
  changes: { param: 'editorid', title: '变更' },
  start(vek) {
    const { _id = '', name = '' } = vek.currentUser() ?? {}
    return {
      type: String(vek.param('type') ?? 0),
      modelType: String(vek.param('modelType') ?? 1),
      meetType: vek.param('classifystate') ?? '',
      meetTypeName: vek.param('classifystateText') ?? '',
      ...{ summaryId: _id, summaryName: name, hostId: _id, hostName: name },
    }
  },
  load: ({ modelType, des = '', summaryId, summaryName, hostId, hostName }) => ({
    modelType: String(modelType),
    des,
    ...(summaryId && { summaryId, summaryName }),
    ...(hostId && { hostId, hostName }),
  }),
  fields: ({ _id, modelType, des, summaryId, summaryName, hostId, hostName, ...draft }) => ({
    ...{ _id, modelType, des, summaryId, summaryName, hostId, hostName },
    ...{ correlationIdList: draft.correlationIdList, fleIds: draft.fleIds, fleNames: draft.fleNames },
    imges: draft.imges,
  }),
  failed: '提交失败',
  busy: '请勿重复提交',
  done: vek => finish(vek, '提交成功', [], 3500),
}

/** The classic form for a meeting that was held without the app, with who was there. */
const classicRecord: MeetingForm = {
  ...classicLaunch,
  save: 'addConference',
  title: '补录',
  rows: [facts, invited, attendance, contents],
  checks: checks('请填写会议地点', [['toUserIds', '请选择签到人员']]),
  load(meeting) {
    const { toUserIdList, toUserMapList, leaveUserIdList, leaveUserMapList, noUserIdList, noUserMapList } = meeting
    const lists = {
      1: [toUserIdList, toUserMapList],
      2: [leaveUserIdList, leaveUserMapList],
      3: [noUserIdList, noUserMapList],
    } as const
    const groups = Object.entries(attendanceGroups).map(([peopleType, { ids, text, ending }]) => {
      const [list, people] = lists[Number(peopleType) as 1]
      return { [ids]: joined(list), [text]: groupText(people?.[0]?.userName, list?.length ?? 0, ending) }
    })
    const related = meeting.correlationIdList ?? ''
    return Object.assign(
      {
        ...classicLaunch.load!(meeting),
        content: meeting.realContent ?? '',
        // The form shows none of these, and hands them back as they were.
        ...{ imges: joined(meeting.images), fleIds: joined(meeting.fileIds), fleNames: joined(meeting.fileNames, '/') },
        correlationIdList: related,
        relatedText: related && `${related.split(',').length}个会议`,
      },
      ...groups,
    )
  },
  fields: (draft, pictures) => ({
    ...classicLaunch.fields(draft, pictures),
    ...{ toUserIds: draft.toUserIds, leaveUserIds: draft.leaveUserIds, noUserIds: draft.noUserIds },
  }),
}

const revisedRows: FormRow[][] = [
  [
    { kind: 'text', label: '标题', required: true, field: 'title' },
    { kind: 'category', label: '分类', required: true },
    { kind: 'start', label: '开始时间', required: true },
    { kind: 'end', label: '结束时间', required: true },
    { kind: 'text', label: '地点', required: true, field: 'address' },
  ],
  invited,
  [{ kind: 'editor', label: '主要内容', required: true }],
  [{ kind: 'pictures', label: '图片' }],
  [{ kind: 'materials', label: '会议材料' }],
]

/** The kind of all theory meetings, which nobody has to pick. */
export const theory = { meetType: '12', meetTypeName: '理论中心组学习' }

/** Family and mode as one type; a missing family is the first. */
const startOf = (vek: Vek, mode: '01' | '02') => ({ _id: '', type: `${Number(vek.param('type')) || 1}${mode}` })

/** The revised form: a meeting of a family, to be held. */
const revisedLaunch: MeetingForm = {
  meetings: revisedMeetings,
  pickers: '/gaiban/funmodule/conferActivities/meeting/',
  save: 'upBasic',
  title: '发起',
  button: '发布',
  rows: revisedRows,
  checks: checks('请填写会议地址'),
  ending: '人参加会议！',
  start(vek) {
    const start = startOf(vek, '01')
    return { ...start, ...(familyOf(start.type).family === 4 && theory) }
  },
  // A meeting that is stored already has to hear that its last picture is gone.
  fields: ({ _id }, pictures) => ({ _id, imges: pictures || _id ? pictures : undefined }),
  failed: '发布失败',
  busy: '请勿重复提交！',
  done: vek => finish(vek, '发布成功'),
}

const revisedChange: MeetingForm = {
  ...revisedLaunch,
  button: '提交',
  changes: {
    param: 'meetid',
    title: '变更会议信息',
    question:
      '信息变更提交后将更新信息并重新发送会议通知。若已有人员签到，则签到信息无效，需要重新签到。是否确认提交变更',
  },
  busy: '请勿重复提交',
  done(vek) {
    const chooser = vek.window.opener
    vek.toast('会议信息已变更')
    chooser?.close()
    chooser?.opener?.run('refresh')
    vek.closeMe()
  },
}

/** The first step of putting a meeting on record; who was there follows on the next screen. */
const revisedRecord: MeetingForm = {
  ...revisedLaunch,
  button: '下一步',
  start: vek => startOf(vek, '02'),
  busy: '请勿重复提交',
  done: (vek, conference) => void vek.open('recordlaunchcase.html', { conference }),
}

export const meetingForms = { classicLaunch, classicRecord, revisedLaunch, revisedChange, revisedRecord }

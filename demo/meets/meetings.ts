import dayjs from 'dayjs'
import type { AttendanceRecord, LeaveEntry, MeetingRecord } from '../../src/meets/meeting_record'
import { type Call, collection, Refusal } from '../answers'
import { storeDrawing } from '../phone/files'
import { drawing, type Motif } from '../pictures/drawings'
import { attached } from '../pictures/sample_files'
import { type FunctionModule, functionModules } from '../tenant/function_modules'
import { fromNow, stamp, titled } from '../tenant/module_records'
import type { Person, Tenant } from '../tenant/tenant'

/** What someone invited to a meeting did about it; the state that the app sees follows from this and the clock. */
export interface Attendance {
  _id: string
  userId: string
  /** The notice has been opened. */
  read?: boolean
  signed?: 'in time' | 'late'
  leaveState?: 'asked' | 'granted' | 'refused'
  leave: LeaveEntry[]
  /** Recorded afterwards: state 2, 4 or 5. */
  recorded?: number
  /** When the server heard who was there, where that was not at the start. */
  since?: string
}

/** A meeting of either family. Stored types from 101 on belong to the revised one. */
export interface Meeting {
  _id: string
  title: string
  type: number
  /** 1 launched beforehand, 2 recorded afterwards. */
  modelType: number
  meetType: string
  meetTypeName: string
  userId: string
  /** Local time, as the forms write it: 2026-03-08 09:30. */
  start: string
  end: string
  address: string
  forBumenId: string
  hostId?: string
  summaryId?: string
  content: string
  des?: string
  cancelled?: boolean
  images: string[]
  /** Files by id and name. */
  materials: [id: string, name: string][]
  scenePhotos: string[]
  minutes?: string
  minutePictures: string[]
  attachments: [id: string, name: string][]
  correlationIdList?: string
  attendances: Attendance[]
}

/** Whoever came half an hour early can sign in. */
const doors = 30

export const isRecorded = ({ type, modelType }: Meeting) => (type >= 100 ? type % 100 === 2 : modelType === 2)

export function meetingState(meeting: Meeting): number {
  if (meeting.cancelled) return -1
  if (isRecorded(meeting) || !dayjs().isBefore(meeting.end)) return 3
  if (!dayjs().isBefore(meeting.start)) return 2
  return dayjs().add(doors, 'minute').isBefore(meeting.start) ? 0 : 1
}

export function attendanceState(
  meeting: Meeting,
  { recorded, signed, leaveState, read }: Attendance,
  state = meetingState(meeting),
): number {
  if (recorded) return recorded
  if (signed) return signed === 'late' ? 3 : 2
  if (leaveState === 'granted') return 4
  if (state >= 3) return 5
  if (leaveState) return leaveState === 'asked' ? 6 : 7
  return read ? 1 : 0
}

/** The meeting as lists show it: how many people it has, not who they are. */
export function meetingLine(tenant: Tenant, meeting: Meeting): MeetingRecord {
  const { _id, title, type, modelType, meetType, meetTypeName, userId, start, end, address, forBumenId } = meeting
  return {
    _id,
    title,
    type,
    modelType,
    meetType,
    meetTypeName,
    userId,
    address,
    forBumenId,
    content: meeting.content,
    state: meetingState(meeting),
    attendtime: dayjs(start).valueOf(),
    formatAttendtime: start,
    formatEndTime: end,
    forbumname: tenant.branch(forBumenId)?.name ?? '',
    // Only the revised lists count them.
    ...(type >= 100 && { forBumenUserIdsMap: meeting.attendances.map(({ userId }) => ({ userId })) }),
  }
}

/** How many people of a meeting did what. */
export function meetingCounts(meeting: Meeting) {
  const { attendances } = meeting
  const now = meetingState(meeting)
  const states = attendances.map(attendance => attendanceState(meeting, attendance, now))
  const count = (...wanted: number[]) => states.filter(state => wanted.includes(state)).length
  return {
    userCount: attendances.length,
    isSin: count(2, 3),
    isNduty: count(5),
    isLeave: count(4),
    istoLeave: count(6),
    noReader: count(0),
  }
}

/** The whole meeting as the app reads it. */
export function meetingRecord(tenant: Tenant, meeting: Meeting, origin: string): MeetingRecord {
  const { attendances, images, materials, scenePhotos, minutes, minutePictures, attachments } = meeting
  const { hostId, summaryId, content, des, correlationIdList } = meeting
  const name = (id = '') => tenant.person(id)?.name
  const group = (recorded: number) => attendances.filter(attendance => attendance.recorded === recorded)
  const people = (list: Attendance[]) => list.map(({ userId }) => ({ userName: name(userId) ?? '' }))
  const address = (id: string) => `${origin}files/${id}`
  const names = (files: [string, string][]) => files.map(([, name]) => name)
  const ids = (files: [string, string][]) => files.map(([id]) => id)
  return {
    ...meetingLine(tenant, meeting),
    ...meetingCounts(meeting),
    hostId,
    summaryId,
    des,
    correlationIdList,
    images,
    hostName: name(hostId),
    summaryName: name(summaryId),
    realContent: content,
    toConferUser: attendances.flatMap(({ userId }) => {
      const person = tenant.person(userId)
      return person ? [{ id: userId, name: person.name, bumenName: person.bumenName }] : []
    }),
    imageUrls: images.map(address),
    imagePreviewUrls: images.map(address),
    fileIds: ids(materials),
    fileNames: names(materials),
    fileUrls: ids(materials).map(address),
    conferImages: scenePhotos,
    conferImagesUrls: scenePhotos.map(address),
    conferImagesPreviewUrls: scenePhotos.map(address),
    minCont: minutes,
    minImges: minutePictures,
    minutisgeUrls: minutePictures.map(address),
    minutisgePreviewUrls: minutePictures.map(address),
    minfileid: ids(attachments),
    minfileNames: names(attachments),
    minFileUrls: ids(attachments).map(address),
    ...(isRecorded(meeting) && {
      toUserIdList: group(2).map(({ userId }) => userId),
      toUserMapList: people(group(2)),
      leaveUserIdList: group(4).map(({ userId }) => userId),
      leaveUserMapList: people(group(4)),
      noUserIdList: group(5).map(({ userId }) => userId),
      noUserMapList: people(group(5)),
    }),
  }
}

/** Someone's part in a meeting. All who are in one meeting share its record, which is made once for them. */
export function attendanceRecord(
  tenant: Tenant,
  meeting: Meeting,
  attendance: Attendance,
  conference: MeetingRecord,
): AttendanceRecord {
  const { _id, userId, leave } = attendance
  const { name: userName = '', bumenName = '', avatar = '' } = tenant.person(userId) ?? {}
  return {
    _id,
    userName,
    bumenName,
    avatar,
    conference,
    leave,
    state: attendanceState(meeting, attendance, Number(conference.state)),
  }
}

/** Kinds of meetings by family. */
export const meetingTypes: Record<string, { _id: string; name: string }[]> = {
  1: ['党员大会', '支部委员会', '党小组会', '党课'].map((name, at) => ({ _id: `${at + 1}`, name })),
  2: ['专题研讨', '主题党日', '警示教育'].map((name, at) => ({ _id: `${at + 5}`, name })),
  4: [{ _id: '12', name: '理论中心组学习' }],
}

export const invite = (tenant: Tenant, people: { _id: string }[]): Attendance[] =>
  people.map(({ _id }) => ({ _id: tenant.newId(), userId: _id, leave: [] }))

/** Who opened the notice, came, was excused or stayed away, in a believable mix. */
function lived(tenant: Tenant, people: Person[], over: boolean, recorded: boolean): Attendance[] {
  const did = (at: number): Partial<Attendance> => {
    if (recorded) return { recorded: at % 9 === 4 ? 4 : at % 11 === 7 ? 5 : 2 }
    if (!over) return { read: at % 3 !== 2 }
    if (at % 9 === 4) return { read: true, leaveState: 'granted' }
    return at % 11 === 7 ? {} : { read: true, signed: at % 8 === 3 ? 'late' : 'in time' }
  }
  return invite(tenant, people).map((attendance, at) => Object.assign(attendance, did(at)))
}

interface Seed {
  title: string
  /** Minutes from now until it starts. */
  in: number
  kind: number
  address?: string
  launcher?: string
  cancelled?: boolean
  minutes?: string
  /** Put on record afterwards, in the classic edition. */
  recorded?: boolean
}

const day = 1440
export const agenda = ['一、传达学习上级会议精神；', '二、通报本季度支部工作；', '三、讨论下阶段重点任务分工。']

/** What the two revised officers and the classic one have launched, by stored type. */
const seeds: Record<number, Seed[]> = {
  101: [
    { title: '第Q季度党员大会', in: 25, kind: 0 },
    { title: '支部委员会：研究近期工作', in: -30, kind: 1, address: '三楼会议室' },
    { title: '党课：读懂高质量发展', in: 3 * day, kind: 3, address: '培训中心' },
    { title: '党小组会：夜班安全提醒', in: -4 * day, kind: 2, minutes: '<p>大家一致同意夜间双人值守。</p>' },
    { title: '支部委员会（M月）', in: -31 * day, kind: 1 },
    { title: '第Q季度党员大会', in: -92 * day, kind: 0, minutes: '<p>通过了发展党员两名的决议。</p>' },
    { title: '党课：港口的红色记忆', in: -40 * day, kind: 3, cancelled: true },
  ],
  201: [
    { title: '主题党日：江滩志愿服务', in: 6 * day, kind: 1, address: '江滩公园三号门' },
    { title: '警示教育专题会', in: -9 * day, kind: 2 },
  ],
  402: [
    { title: '理论中心组第六次学习', in: -12 * day, kind: 0, minutes: '<p>围绕新质生产力交流发言。</p>' },
    { title: '理论中心组第五次学习', in: -45 * day, kind: 0 },
  ],
  0: [
    { title: '办公室党支部党员大会', in: 20, kind: 0 },
    { title: '支部委员会：布置近期工作', in: -40, kind: 1, address: '二楼小会议室' },
    { title: '组织生活会准备会', in: 5 * day, kind: 2 },
    { title: '党课：廉洁从家出发', in: -7 * day, kind: 3, minutes: '<p>请各位党员写一封家书。</p>' },
    { title: 'M月党员大会', in: -60 * day, kind: 0, cancelled: true },
    { title: 'M月党课（补录）', in: -95 * day, kind: 3, recorded: true },
    ...Array.from({ length: 24 }, (_, at) => ({
      title: 'YYYY年M月政治生活专题会',
      in: dayjs()
        .subtract(at + 1, 'month')
        .diff(undefined, 'minute'),
      kind: 4,
      recorded: at % 5 === 2,
    })),
  ],
}

/** A classic meeting belongs to whoever launched it; the others to all officers, whose role reaches every branch. */
export const organises = ({ user }: Call, { userId, type }: Meeting) =>
  userId === user._id || (type >= 100 && user.officer)

export function needOrganiser(call: Call, meeting: Meeting): void {
  if (!organises(call, meeting)) throw new Refusal('只有会议组织者可以操作')
}

export const threeLessons = (tenant: Tenant): FunctionModule[] => {
  const parent = functionModules(tenant).find(({ actCode }) => actCode === 'threeLessons')
  return functionModules(tenant).filter(({ parentId }) => parentId === parent?._id)
}

/** Classic meetings belong to these and to a module of their own. */
const classicKinds = (tenant: Tenant): FunctionModule[] => [
  ...threeLessons(tenant),
  ...functionModules(tenant).filter(({ actCode }) => actCode === 'zhengZhiShengHuo'),
]

const scenes: Motif[] = ['people', 'book', 'port']

export const meetings = collection((tenant): Meeting[] =>
  Object.entries(seeds).flatMap(([code, list]) => {
    const type = Number(code)
    const classic = type < 100
    const launcher = tenant.people.find(({ phone }) => phone === (classic ? '13800000001' : '13800000003'))!
    const people = tenant.members(launcher.bumenId).filter(({ type, valid }) => type >= 3 && valid === 1)
    const kinds = classic ? classicKinds(tenant) : meetingTypes[Math.floor(type / 100)]
    return list.map((seed, at) => {
      const start = fromNow(seed.in, at)
      const over = seed.in < -120
      const photo = () => storeDrawing(`scene${type}${at}`, drawing(scenes[at % scenes.length], 'paper'))
      return {
        _id: tenant.newId(),
        title: titled(seed.title, start),
        type,
        modelType: seed.recorded ? 2 : 1,
        meetType: kinds[seed.kind]._id,
        meetTypeName: kinds[seed.kind].name,
        userId: launcher._id,
        start: stamp(start),
        end: stamp(start.add(90, 'minute')),
        address: seed.address ?? '一楼党员活动室',
        forBumenId: launcher.bumenId,
        hostId: launcher._id,
        summaryId: people.find(({ phone }) => phone === (classic ? '13800000002' : '13800000004'))?._id,
        // The classic forms write plain text.
        content: classic ? agenda.join('\n') : agenda.map(line => `<p>${line}</p>`).join(''),
        des: classic ? '请提前十分钟到场，带好学习笔记。' : '',
        cancelled: seed.cancelled,
        images: seed.recorded ? [photo()] : [],
        materials: seed.minutes || seed.recorded || at === 0 ? attached(2) : [],
        scenePhotos: seed.minutes ? [photo()] : [],
        minutes: seed.minutes,
        minutePictures: [],
        attachments: seed.minutes ? attached() : [],
        attendances: lived(tenant, people, over && !seed.cancelled, type % 100 === 2 || !!seed.recorded),
      }
    })
  }),
)

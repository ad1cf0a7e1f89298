/*
 * Answers the calls about meetings for two editions of the app, the classic one under
 * app/newconference/ and the other under app/conference/. Most handlers first find a meeting or
 * someone's attendance and check who is asking, then change the stored object in place and answer
 * a record built from it. What the editions share goes through `both`; what differs is listed
 * after it. Types below 100 belong to the classic edition, and the hundreds of higher types name a
 * family of meetings.
 */
import dayjs from 'dayjs'
import type { AttendanceRecord } from '../../src/meets/meeting_record'
import {
  type Call,
  collection,
  type Endpoints,
  listed,
  needFields,
  needPerson,
  page,
  posted,
  query,
  Refusal,
  result,
} from '../answers'
import { notifyPerson } from '../phone/phones'
import { functionModules } from '../tenant/function_modules'
import { stamp } from '../tenant/module_records'
import type { Person } from '../tenant/tenant'
import { signInEndpoints, ticketTypes } from '../tenant/tickets'
import { meetingById } from './held_meetings'
import {
  type Attendance,
  attendanceRecord,
  attendanceState,
  invite,
  isRecorded,
  type Meeting,
  meetingLine,
  meetingRecord,
  meetingState,
  meetings,
  meetingTypes,
  needOrganiser,
  organises,
} from './meetings'

/**
 * The default applies whenever the id is undefined, so `part` may pass a missing conferenceId and
 * the call's conferId is still tried.
 */
function meetingOf({ tenant, fields }: Call, id = fields.conferId ?? fields.conferenceId): Meeting {
  const meeting = meetingById(tenant, id)
  if (!meeting) throw new Refusal('会议不存在或已被删除')
  return meeting
}

/** The meeting, for its organiser. */
function own(call: Call): Meeting {
  // Handlers that write to a meeting as its organiser fetch it here. The result of needOrganiser
  // is not used, so it can stop a call only by throwing, which happens before the handler has
  // written anything.
  const meeting = meetingOf(call)
  needOrganiser(call, meeting)
  return meeting
}

const record = (call: Call, meeting: Meeting) => result(meetingRecord(call.tenant, meeting, call.origin))

/** Someone's part in a meeting, by its own id, or the asking person's by that of the meeting. */
function part(call: Call): { meeting: Meeting; attendance: Attendance } {
  const { tenant, fields, user } = call
  // With a detailId that id alone decides, whoever asks, so handlers that are meant for one person
  // check the userId themselves. Without it, the user's own attendance is taken.
  const fits = ({ _id, userId }: Attendance) => (fields.detailId ? _id === fields.detailId : userId === user._id)
  const meeting = fields.detailId
    ? meetings(tenant).find(({ attendances }) => attendances.some(fits))
    : meetingOf(call, fields.conferenceId)
  const attendance = meeting?.attendances.find(fits)
  // Covers both misses: no such meeting for the detailId, or a meeting whose list does not have
  // the user.
  if (!meeting || !attendance) throw new Refusal('会议已删除，或您已不在参会名单中')
  return { meeting, attendance }
}

const attendanceAnswer = ({ tenant, origin }: Call, { meeting, attendance }: ReturnType<typeof part>) =>
  result(attendanceRecord(tenant, meeting, attendance, meetingRecord(tenant, meeting, origin)))

/**
 * Copies before sorting, as the argument may be the tenant's own list. Starts are compared as
 * text, the latest first.
 */
const newest = (all: Meeting[]) => [...all].sort((a, b) => b.start.localeCompare(a.start))

/** Everybody's parts in the meetings that fit, the next meeting first. */
function parts({ tenant }: Call, fits: (meeting: Meeting, attendance: Attendance) => boolean): AttendanceRecord[] {
  return newest(meetings(tenant)).flatMap(meeting => {
    // Made once for a meeting and shared by the records of all its attendances.
    const conference = meetingLine(tenant, meeting)
    return meeting.attendances
      .filter(attendance => fits(meeting, attendance))
      .map(attendance => attendanceRecord(tenant, meeting, attendance, conference))
  })
}

/** Meetings as a list shows them, the next one first. */
const lines = ({ tenant }: Call, fits: (meeting: Meeting) => boolean) =>
  newest(meetings(tenant).filter(fits)).map(meeting => meetingLine(tenant, meeting))

/** Lists that come whole. */
const whole = { size: '100' }

/** Saves what a form sends. A field that is missing leaves what is stored. */
function save(call: Call, modelType: number): Meeting {
  // Without an _id this makes a new meeting; with one it changes the stored object. All refusals
  // come before the first write, so a refused form leaves the stored meeting as it was.
  const { tenant, user, fields } = call
  const { title, meetType, meetTypeName, attendtime, endTime, address, forBumenId, content, type } = fields
  const needed = ['title', 'meetType', 'attendtime', 'endTime', 'address', 'forBumenId', 'content']
  needFields(fields, needed, '请把会议信息填写完整')
  // Equal times pass; only an end before the start is refused.
  if (dayjs(endTime).isBefore(attendtime)) throw new Refusal('结束时间不能早于开始时间')
  if (!tenant.branch(forBumenId)) throw new Refusal('组织部门已不存在，请重新选择')
  const userIds = listed(fields.userIds)
  if (!userIds.length) throw new Refusal('请选择参与人员')
  const classic = Number(type) < 100
  // `own` looks for conferId, so the _id of the form is handed over under that name. This also
  // limits changes to the organiser.
  const stored = fields._id ? own({ ...call, fields: { conferId: fields._id } }) : undefined
  if (stored?.cancelled) throw new Refusal('会议已取消，不能再变更')
  // A meeting recorded afterwards can be corrected at any time, an announced one only until its
  // state rises above 0.
  if (stored && !isRecorded(stored) && meetingState(stored) > 0) throw new Refusal('会议已开始签到，不能再变更')
  // These three may be missing from a form. Taking them from the stored meeting first keeps them,
  // as `facts` is assigned whole and an undefined value would erase them.
  const { hostId, summaryId, des } = { ...stored, ...fields }
  const facts = {
    title,
    meetType,
    meetTypeName,
    start: stamp(attendtime),
    end: stamp(endTime),
    address,
    forBumenId,
    content,
    type: Number(type),
    modelType,
    hostId,
    summaryId,
    des,
  }
  // The classic forms know nothing of pictures, materials and links, and send them empty.
  const images = fields.imges === undefined || (classic && !fields.imges) ? stored?.images : listed(fields.imges)
  // Here an empty string also keeps what is stored, whichever edition sends it.
  const correlationIdList = fields.correlationIdList || stored?.correlationIdList
  const people = userIds.map(_id => ({ _id }))
  // For a new meeting there is nothing to go through, and the map stays empty.
  const before = new Map(stored?.attendances.map(attendance => [attendance.userId, attendance]))
  // A changed meeting is announced anew, but whoever asked leave need not ask again; a record keeps who was there.
  const attendances = invite(tenant, people).map(fresh => {
    const earlier = before.get(fresh.userId)
    // In a recorded meeting whoever was on the list keeps the whole attendance, and only newcomers
    // get a fresh one.
    if (!earlier || (stored && isRecorded(stored))) return earlier ?? fresh
    const { _id, leaveState, leave } = earlier
    // Otherwise the id and the leave are carried over, so a detailId already handed out still
    // finds the attendance, while reading and signing in start anew. People missing from userIds
    // drop out, because the list is built from the form.
    return { ...fresh, _id, leaveState, leave }
  })
  const rest = { materials: [], scenePhotos: [], minutePictures: [], attachments: [] }
  // A new meeting begins with its id, its maker and empty lists. The assignment below supplies the
  // remaining fields, which is why the cast has to go through unknown.
  const meeting = stored ?? ({ _id: tenant.newId(), userId: user._id, ...rest } as unknown as Meeting)
  Object.assign(meeting, facts, { images: images ?? [], correlationIdList, attendances })
  // A changed meeting is already in the list; pushing it too would show it twice.
  if (!stored) meetings(tenant).push(meeting)
  const news = {
    type: '850',
    typeId: meeting._id,
    title: stored ? '会议变更通知' : '会议通知',
    text: `${meeting.start} ${title}`,
  }
  // Recorded meetings are not announced, and the person who saves is not told of their own change.
  if (!isRecorded(meeting)) for (const userId of userIds) if (userId !== user._id) notifyPerson(tenant, userId, news)
  return meeting
}

/** Who was there, on leave and absent, of a meeting recorded afterwards. */
function sort(meeting: Meeting, groups: Record<number, string | undefined>): void {
  for (const attendance of meeting.attendances) {
    // Number-like keys come in ascending order, so someone named in groups 2 and 5 gets 2. Who is
    // in no group gets undefined, which clears an earlier mark.
    const [state] = Object.entries(groups).find(([, ids]) => listed(ids).includes(attendance.userId)) ?? []
    const recorded = state ? Number(state) : undefined
    // `since` moves only when the state really changes, so sending the same groups again keeps the
    // old time.
    if (recorded !== attendance.recorded) Object.assign(attendance, { recorded, since: stamp() })
  }
}

/**
 * Sign-in is possible in states 1 and 2; `take` counts state 2 as late.
 */
const signInOpen = (meeting: Meeting) => [1, 2].includes(meetingState(meeting))

/**
 * Shared by the sign-in endpoints of both editions, which add only their own ticket type.
 */
const signInTo = {
  find: meetingOf,
  need: needOrganiser,
  open: signInOpen,
  // Both refusals come before the first write. The method does not test the state of the meeting
  // itself: whatever is not state 2 counts as in time, so `open` has to be asked first.
  take(meeting: Meeting, person: Person) {
    const attendance = meeting.attendances.find(({ userId }) => userId === person._id)
    if (!attendance) throw new Refusal('您不在本次会议的参会名单中')
    // Only granted leave stands in the way; someone whose request is waiting or refused can still
    // sign in.
    if (attendance.leaveState === 'granted') throw new Refusal('您已请假，无需签到')
    attendance.signed = meetingState(meeting) === 2 ? 'late' : 'in time'
    attendance.read = true
    attendance.since = stamp()
  },
}

function both(endpoints: Endpoints): Endpoints {
  const entries = Object.entries(endpoints)
  // Registers the same function under both prefixes, so findById answers
  // app/newconference/findById and app/conference/findById. A handler that needs to know the
  // edition has to look at the address.
  return Object.fromEntries(
    ['app/newconference/', 'app/conference/'].flatMap(prefix => entries.map(([name, it]) => [prefix + name, it])),
  )
}

/** How the tenant holds the meetings of a family: launched beforehand (1) or recorded afterwards (2). */
const modes = collection((): Record<string, number> => ({ 1: 1, 2: 1, 4: 2 }))

export const meetingEndpoints: Endpoints = {
  ...both({
    findById: call => record(call, meetingOf(call)),
    queryme(call) {
      const { user, fields } = call
      const classic = call.request.url.includes('newconference')
      // The classic edition has no other list for those who are invited.
      const own = ({ userId, attendances }: Meeting) =>
        userId === user._id || (classic && attendances.some(({ userId }) => userId === user._id))
      // The comparison with 100 is evaluated before `===`: a meeting of type 1 shows only in the
      // classic edition, one of type 101 only in the other.
      return result(
        query(
          lines(call, meeting => meeting.type < 100 === classic && own(meeting)),
          fields,
        ),
      )
    },
    // A modelType that is missing, 0 or not a number becomes 1, a meeting announced beforehand.
    upBasic: call => record(call, save(call, Number(call.fields.modelType) || 1)),
    disById(call) {
      const meeting = own(call)
      if (meetingState(meeting) > 0) throw new Refusal('会议已开始签到，不能再取消')
      // Only marks the meeting; it stays in the list until delById takes it out.
      meeting.cancelled = true
    },
    delById(call) {
      const meeting = own(call)
      if (!meeting.cancelled) throw new Refusal('取消后的会议才能删除')
      // The flag tested above exists only on objects of this list, so indexOf finds the meeting.
      // That matters, because a miss gives -1 and splice would then remove the last meeting.
      meetings(call.tenant).splice(meetings(call.tenant).indexOf(meeting), 1)
      return result(null)
    },
    sedNotice(call) {
      const meeting = meetingOf(call)
      // Narrower than `own`: the person who made the meeting, by userId.
      needPerson(call, meeting.userId, '只有会议发起人可以提醒')
      for (const attendance of meeting.attendances) {
        // Reminds only those whose attendance is still in state 0.
        if (attendanceState(meeting, attendance)) continue
        const message = { type: '850', typeId: meeting._id, title: '会议提醒', text: `请及时查看：${meeting.title}` }
        notifyPerson(call.tenant, attendance.userId, message)
      }
      return result(null)
    },
    sceneUpfile(call) {
      // Replaces the whole list, so photos missing from the call are gone.
      own(call).scenePhotos = listed(call.fields.images)
      return result(null)
    },
    upRecord(call) {
      const { minImges, minCont } = call.fields
      Object.assign(own(call), { minutePictures: listed(minImges), minutes: minCont })
      return result(null)
    },
    'detail/findById'(call) {
      const mine = part(call)
      // Opening marks as read only for the invited person, not for someone else who opens it by
      // detailId. It is set before the answer is built.
      if (mine.attendance.userId === call.user._id) mine.attendance.read = true
      return attendanceAnswer(call, mine)
    },
    'detail/queryByConfer'(call) {
      const id = call.fields['conference._id']
      return result(
        query(
          parts(call, ({ _id }) => _id === id),
          call.fields,
        ),
      )
    },
    'detail/userLeave'(call) {
      const mine = part(call)
      needPerson(call, mine.attendance.userId, '只能为自己请假')
      // Leave can be asked in states 0 and 1, and no longer after signing in.
      if (![0, 1].includes(meetingState(mine.meeting)) || mine.attendance.signed) throw new Refusal('现在不能请假')
      // Any earlier request blocks a second one, even a refused one.
      if (mine.attendance.leaveState) throw new Refusal('您已经提交过请假申请')
      const { title, userName, bumenName, content = '' } = call.fields
      mine.attendance.leaveState = 'asked'
      // Starts the list with the request; audLeave appends the decision, so the request stands
      // first and the answer second.
      mine.attendance.leave = [{ title, userName, bumenName, content, formatCreateTime: stamp() }]
      return result(null)
    },
    'detail/audLeave'(call) {
      const { meeting, attendance } = part(call)
      needOrganiser(call, meeting)
      // Only a waiting request can be decided, so a decision is final.
      if (attendance.leaveState !== 'asked') throw new Refusal('该请假已经审批')
      const { name: userName, bumenName } = call.user
      const { content = '' } = call.fields
      // Exactly "1" grants the leave; any other value, or none, refuses it.
      attendance.leaveState = call.fields.state === '1' ? 'granted' : 'refused'
      attendance.leave.push({ title: meeting.title, userName, bumenName, content, formatCreateTime: stamp() })
      return result(null)
    },
  }),
  ...signInEndpoints('app/newconference/', { ...signInTo, type: ticketTypes.classicMeeting }),
  ...signInEndpoints('app/conference/', { ...signInTo, type: ticketTypes.meeting }),
  'app/newconference/detail/findById2': call => attendanceAnswer(call, part(call)),
  'app/newconference/addConference'(call) {
    // Has to come first, because it creates the attendances that `sort` marks. Someone who is in a
    // group but not in userIds is passed over.
    const meeting = save(call, 2)
    const { toUserIds, leaveUserIds, noUserIds, imges, fleIds, fleNames, correlationIdList } = call.fields
    sort(meeting, { 2: toUserIds, 4: leaveUserIds, 5: noUserIds })
    // A record is kept as it is sent, with nothing added to it.
    const names = (fleNames ?? '').split('/')
    // Names belong to ids by position. An id without a name stands in for it: two ids with the
    // names "x.pdf" leave the second one named after its id.
    const materials = listed(fleIds).map((id, at): [string, string] => [id, names[at] ?? id])
    // Overrides what `save` had kept from the stored meeting, so an empty field clears the value
    // here.
    Object.assign(meeting, { images: listed(imges), materials, correlationIdList })
    return record(call, meeting)
  },
  'app/newconference/upRecordFile'(call) {
    const { minfileids, minfileNames } = call.fields
    const names = listed(minfileNames)
    own(call).attachments = listed(minfileids).map((id, at) => [id, names[at] ?? id])
    return result(null)
  },
  'app/conference/upUserRecoud'(call) {
    const meeting = own(call)
    const { toUserIds, levaUserIds, noUserIds } = call.fields
    sort(meeting, { 2: toUserIds, 4: levaUserIds, 5: noUserIds })
    return record(call, meeting)
  },
  'app/conference/findbyConferId': call => ({ entity: record(call, meetingOf(call)).data, data: [] }),
  'app/conference/detail/query'(call) {
    const mine = parts(call, ({ type }, { userId }) => type >= 100 && userId === call.user._id)
    return result(query(mine, call.fields))
  },
  'app/conference/detail/findAllleave'(call) {
    const waiting = parts(
      call,
      (meeting, attendance) => organises(call, meeting) && attendanceState(meeting, attendance) === 6,
    )
    // `whole` is spread last, so its size of 100 wins over the size in the call.
    return result(query(waiting, { ...call.fields, ...whole }))
  },
  'app/conference/detail/findAllSignIn'(call) {
    const open = parts(
      call,
      (meeting, attendance) =>
        attendance.userId === call.user._id &&
        signInOpen(meeting) &&
        [0, 1, 7].includes(attendanceState(meeting, attendance)),
    )
    return result(query(open, { ...call.fields, ...whole }))
  },
  'app/conference/findUpRemin'(call) {
    // Meetings of the organiser that have reached state 3 and have neither written minutes nor
    // pictures of them.
    const bare = lines(
      call,
      meeting =>
        organises(call, meeting) &&
        meeting.type > 100 &&
        meetingState(meeting) >= 3 &&
        !meeting.minutes &&
        !meeting.minutePictures.length,
    )
    return result(query(bare, { ...call.fields, ...whole }))
  },
  'app/conference/queryByBumenId'(call) {
    const { fields } = call
    // Two filters stand for several states, 1 for 0 and 1, and 3 for 3 to 5. Any other number
    // means itself, so "2" becomes [2], and without a state the test is skipped.
    const states: Record<string, number[]> = { 1: [0, 1], 3: [3, 4, 5] }
    const wanted = fields.state && (states[fields.state] ?? [Number(fields.state)])
    // The hundreds of the type are the family: 201 belongs to family 2. Without a type in the
    // call, family 1 is listed.
    const fits = lines(
      call,
      meeting =>
        meeting.forBumenId === fields.bumenId &&
        Math.floor(meeting.type / 100) === Number(fields.type || 1) &&
        meeting.title.includes(fields.title ?? '') &&
        (!wanted || wanted.includes(meetingState(meeting))),
    )
    return page(fits, fields)
  },
  'app/conference/type/findTypes': ({ fields }) => result(meetingTypes[fields.type] ?? []),
  'app/conference/tenant/findTConf': ({ tenant, fields }) =>
    result({ mode: Number(fields.type) * 100 + (modes(tenant)[fields.type] ?? 0) }),
  /** Switches how a family is held, for trying: a POST to /r/demo/meetingMode?type=4&mode=1 */
  'demo/meetingMode': posted(({ tenant, fields }) => {
    // Takes effect at the next findTConf, which adds the mode to the family's hundreds: family 4
    // answers 402 at first and 401 after mode=1.
    modes(tenant)[fields.type] = Number(fields.mode)
    return modes(tenant)
  }),
  'reuseFunctionCategory/getThreeLessons'({ tenant, fields }) {
    const held = newest(meetings(tenant)).filter(({ meetType }) => meetType === fields.categoryId)
    return result(held.map(({ _id, title }) => ({ _id, name: title })))
  },
  'reuseFunctionCategory/getConferenceRelevantParameter'(call) {
    const { userId, type, meetType, meetTypeName } = meetingOf(call)
    // Empty when the kind of the meeting is not the id of a function module.
    const actCode = functionModules(call.tenant).find(({ _id }) => _id === meetType)?.actCode ?? ''
    return result({ userId, type, classifystate: meetType, classifystateText: meetTypeName, actCode })
  },
}

/*
 * Serves notices to both editions from one store per tenant: lists, details, publishing,
 * reminders, minutes and sign-in. Both ways of publishing check the fields of their own request
 * and then meet in publish, which fills in the rest, stores the notice and messages the receivers.
 * The details mark a notice as read for a receiver who opens it, and the lists and counts of
 * readers follow from that set. Meetings about the columns are no notices; they are turned into
 * the same shape when a list asks for them.
 */
import type {
  ClassicNoticeAnswer,
  NoticeAnswer,
  NoticeRecord,
  ReceivedNotice,
  Recipient,
} from '../../src/notice/notices/notice_record'
import {
  byId,
  type Call,
  done,
  type Endpoints,
  filter,
  listed,
  needFields,
  needPerson,
  page,
  query,
  Refusal,
  result,
} from '../answers'
import { meetingState, meetings, meetingTypes } from '../meets/meetings'
import { functionModules } from '../tenant/function_modules'
import { stamp } from '../tenant/module_records'
import { needRole } from '../tenant/roles'
import { signInEndpoints, ticketTypes } from '../tenant/tickets'
import {
  announce,
  calledAt,
  classicNotice,
  isUnread,
  markRead,
  type Notice,
  noticeBy,
  noticeRecord,
  notices,
  noticesOf,
  receivedClassicNotice,
  receivedNotice,
  signInOpen,
  signInTo,
} from './notices'

/**
 * A notice can be named by its own id or by the id of the user's copy, which is why noticeBy needs
 * the user.
 */
const noticeOf = ({ tenant, fields, user }: Call, id = fields.noticeId) => noticeBy(tenant, id, user)

const needPublisher = (call: Call, { userId }: Notice) => needPerson(call, userId, '只有发布人可以操作')

/** The receivers, parted by whether they stand in a list. */
function parted({ tenant }: Call, { to }: Notice, list: Set<string>): [inside: Recipient[], outside: Recipient[]] {
  // Ids that the tenant does not know drop out here, so the two parts together can be fewer than
  // the receivers.
  const people = [...to].flatMap(id => tenant.person(id) ?? [])
  const some = (inside: boolean) =>
    people.filter(({ _id }) => list.has(_id) === inside).map(({ _id, name, avatar }) => ({ _id, name, avatar }))
  return [some(true), some(false)]
}

function readers(call: Call, notice: Notice) {
  const [readUsers, noReadUsers] = parted(call, notice, notice.read)
  return { readUsers, noReadUsers, readCount: readUsers.length, noReadCount: noReadUsers.length }
}

function noticeAnswer(call: Call): NoticeAnswer {
  const notice = noticeOf(call)
  // Comes before readers, so that a receiver who opens the notice already counts among its
  // readers. refresh is 1 only when it was unread; a publisher who is no receiver gets 0.
  const refresh = Number(markRead(notice, call.user))
  // Only meetings have somebody to reach; an ordinary notice gets two empty lists and counts of 0.
  const [reachUsers, noreachUsers] = notice.meeting ? parted(call, notice, notice.signed) : [[], []]
  return {
    notice: noticeRecord(call.tenant, notice, call.origin),
    refresh,
    ...readers(call, notice),
    reachUsers,
    noreachUsers,
    reachCount: reachUsers.length,
    noreachCount: noreachUsers.length,
    isdaoq: Number(notice.signed.has(call.user._id)),
  }
}

function classicAnswer(call: Call): ClassicNoticeAnswer {
  const notice = noticeOf(call, call.fields.newDetailId)
  markRead(notice, call.user)
  const { content, images, files } = notice
  const addresses = images.map(id => `${call.origin}files/${id}`)
  return {
    notice: {
      ...classicNotice(notice),
      content,
      imageUrls: addresses,
      imagePreviewUrls: addresses,
      fileIds: files.map(([id]) => id),
      fileNames: files.map(([, name]) => name),
    },
    ...readers(call, notice),
  }
}

function publish({ tenant, user }: Call, notice: Partial<Notice> & Pick<Notice, 'title' | 'content' | 'to'>): void {
  // One unknown id refuses the whole notice, before anything is stored or sent.
  if (!notice.to.size || [...notice.to].some(id => !tenant.person(id))) throw new Refusal('请选择通知人员')
  // What the caller gives is spread last and wins over these defaults, for instance the functionId
  // of a classic notice.
  const made: Notice = {
    _id: tenant.newId(),
    userId: user._id,
    unit: '',
    forBumenId: '',
    sent: stamp(),
    functionId: '',
    mtype: 0,
    images: [],
    files: [],
    read: new Set(),
    signed: new Set(),
    ...notice,
  }
  notices(tenant).unshift(made)
  announce(tenant, made, made.to)
}

function remind(call: Call): void {
  const notice = noticeOf(call)
  // Looks at the read set as it stands now, so a later reminder leaves out those who have opened
  // the notice since.
  const unread = [...notice.to].filter(id => !notice.read.has(id))
  if (!unread.length) throw new Refusal('所有人都已阅读')
  announce(call.tenant, notice, unread, `请及时查看：${notice.title}`)
}

/** Meetings about the columns stand among the notices by their own ids. */
const columnMeetings = ({ tenant, user }: Call): ReceivedNotice[] =>
  meetings(tenant).flatMap(meeting => {
    const { _id, title, type, address, start, end, attendances } = meeting
    const own = attendances.find(({ userId }) => userId === user._id)
    // Lets through only meetings of a type from 100 on that have the user among their attendances;
    // the empty array makes flatMap skip the others.
    if (type < 100 || !own) return []
    return {
      _id,
      noticeId: _id,
      noticeTitle: title,
      notType: 1,
      mtype: 2,
      address,
      startTimen: start,
      endTimen: end,
      state: Number(!!own.read),
      isdao: Number(!!own.signed),
      createTime: calledAt(start),
      delMeet: meetingState(meeting) === -1 ? -1 : 0,
    }
  })

/**
 * At most four meetings are put before the special notices, whatever their dates.
 */
const columnNotices = (call: Call): ReceivedNotice[] => [
  ...columnMeetings(call).slice(0, 4),
  ...noticesOf(call.tenant, call.user)
    .filter(({ special }) => special)
    .map(notice => receivedNotice(notice, call.user)),
]

export const noticeEndpoints: Endpoints = {
  'noticeDetail/myNoticeDetailList': ({ tenant, user, fields }) =>
    query(noticesOf(tenant, user), fields, notice => receivedNotice(notice, user)),
  'noticeDetail/mySpecialNoticeDetailList': call => query(columnNotices(call), call.fields),
  'notice/findNotUser': ({ tenant, user }) =>
    result(noticesOf(tenant, user).filter(notice => isUnread(notice, user)).length),
  'notice/meetingTypes': () => [1, 2].flatMap(type => meetingTypes[type].map(({ _id, name }) => ({ _id, name, type }))),
  'notice/noticeMeetDetail'({ tenant, fields, origin }) {
    const held = notices(tenant).filter(
      ({ meeting, forBumenId }) => meeting?.meetId === fields.meetId && forBumenId === fields.forBumenId,
    )
    return page(held, fields, (notice): NoticeRecord => noticeRecord(tenant, notice, origin))
  },
  'notice/noticeDetail': noticeAnswer,
  'notice/insert'(call) {
    const { fields } = call
    const { title, realContent: content, forbumname: unit, userIds, images, address, meetId = '' } = fields
    // Without notType 1 any mtype sent is ignored and the notice is an ordinary one. The 0 then
    // skips the meeting checks and adds no meeting below.
    const mtype = fields.notType === '1' ? Number(fields.mtype) : 0
    needRole(call, mtype === 1 ? 'Orglife' : 'addnotice')
    needFields(fields, ['title', 'realContent', 'forbumname', 'userIds'], '通知内容不完整')
    if (mtype) needFields(fields, ['attTime', 'endTimeFormat', 'address'], '会议时间和地点不完整')
    // Called for its refusal alone: the meeting has to belong to a known kind, from which
    // noticeRecord takes meettyName.
    if (mtype === 1) byId(meetingTypes[1], meetId, '没有这个会议分类')
    publish(call, {
      title,
      content,
      unit,
      mtype,
      to: new Set(listed(userIds)),
      images: listed(images),
      forBumenId: fields.forBumenId ?? '',
      ...(mtype && { meeting: { meetId, address, start: fields.attTime, end: fields.endTimeFormat } }),
    })
    return done
  },
  'noticeDetail/reAllPNotice'(call) {
    needPublisher(call, noticeOf(call))
    remind(call)
    return done
  },
  'notice/upMinutes'(call) {
    const { _id, minCont, minImges } = call.fields
    const notice = noticeOf(call, _id)
    needPublisher(call, notice)
    needFields(call.fields, ['minCont'], '请填会议简要记录内容')
    // Replaces the minutes as a whole: a file attached to earlier ones goes with them.
    notice.minutes = { text: minCont, pictures: listed(minImges) }
    return done
  },
  ...signInEndpoints('notice/', {
    type: ticketTypes.notice,
    // The general scanner does not know what a code signs in to, and asks here about meetings too.
    checks: [ticketTypes.meeting, ticketTypes.classicMeeting],
    find: noticeOf,
    open: signInOpen,
    take: signInTo,
  }),
  'newnotice/newNoticeDetail'({ tenant, user, fields }) {
    // Taken out because the dotted name is no field of a notice; the rest goes to filter. With a
    // module only its notices count, without one all that call no meeting, from either edition.
    const { 'newNotice.functionId': module, ...others } = fields
    // Invitations to meetings have pages only in the revised edition.
    const own = noticesOf(tenant, user).filter(({ mtype, functionId }) => (module ? functionId === module : !mtype))
    return page(filter(own, others), fields, notice => receivedClassicNotice(notice, user))
  },
  'newnotice/findByNewDetailId': classicAnswer,
  'newnotice/insert'(call) {
    const { functionId, title, postBumenName: unit, content, userIds = '' } = call.fields
    // The module is looked up first, as its name goes into the refusal for those who are no
    // officers.
    const module = byId(functionModules(call.tenant), functionId, '没有找到这个通知公告模块')
    if (!call.user.officer) throw new Refusal(`没有在${module.name}中发布的权限`)
    needFields(call.fields, ['title', 'postBumenName', 'content', 'userIds'], '通知内容不完整')
    // This form sends the ids separated by semicolons, and the set drops repeated ones.
    publish(call, { functionId, title, unit, content, to: new Set(userIds.split(';')) })
    return result(null)
  },
  'newnotice/reAllPNotice'(call) {
    remind(call)
    return result(null)
  },
  /** The modules of one kind that the user may publish under. */
  'reuseFunctionCategory/findReuseFunctionListFunctionType': ({ tenant, user, fields }) =>
    result(
      functionModules(tenant).filter(({ functionType }) => user.officer && `${functionType}` === fields.functionType),
    ),
}

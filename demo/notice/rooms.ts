/*
 * Answers the meeting room calls: listing rooms, finding free ones, applying for one, and
 * approving or refusing an application. Rooms and bookings are lists per tenant that the handlers
 * change in place, so a new application or a decision shows up in later calls. An application
 * enters with state 0 and decide turns that into 1 or -1. Whether a room is taken is not stored:
 * holding, isFree and stateOf work it out from the bookings and the clock. roomRecord and
 * bookingRecord then turn the stored shapes into those that are sent.
 */
import dayjs from 'dayjs'
import type { BookingRecord, RoomRecord } from '../../src/notice/rooms/room_record'
import { byId, type Call, collection, type Endpoints, needFields, query, Refusal, result } from '../answers'
import { storeDrawing } from '../phone/files'
import { notifyPerson } from '../phone/phones'
import { drawing, type Motif } from '../pictures/drawings'
import { lines } from '../tenant/module_records'
import { needRole } from '../tenant/roles'
import type { Tenant } from '../tenant/tenant'

/**
 * The state is left out because stateOf works it out for each answer; a stored one would go stale
 * as time passes.
 */
interface Room extends Omit<RoomRecord, 'state'> {
  /** Nobody can have it. */
  closed?: boolean
}

/**
 * Keeps ids only. bookingRecord looks up the names and the picture when it answers.
 */
interface Booking extends Omit<BookingRecord, 'roomName' | 'userName' | 'userImage'> {
  userId: string
}

/**
 * Name, number of people, description and, for some, a motif; without one the room has no picture.
 * The wording matters: a description that contains 暂停使用 closes the room, and the bookings below
 * find their room by its exact name.
 */
const described = lines(`
党员活动室|120|三楼东侧，配有投影、音响和入党誓词墙，适合开展主题党日和集中学习。|flag
第一会议室|24|办公楼二楼，椭圆会议桌，可接入视频会议。|city
第二会议室|12|办公楼二楼，小型讨论用。|book
谈心谈话室|4|安静、私密。
多功能报告厅|260|一楼大厅右侧，阶梯座位，配有舞台灯光和同声传译设备，使用前请联系后勤部门调试。|people
书记接待室|8|周一上午为领导接待日，其余时间可以预约。
港区现场会议室|30|调度中心旁，进入港区请佩戴安全帽。|port
培训教室|60|配有六十个座位和两块白板。|tower
青年之家|40|团委活动场地，有乒乓球桌和图书角。|lotus
老干部活动中心会议室|35|一楼无障碍通道直达。
项目部板房会议室|16|空调维修中，暂停使用。
视频会商室|10|双屏会议终端，支持二十方同时接入。|bridge`)

export const rooms = collection(() =>
  described.map(
    ([name, holdPeople, content, motif], at): Room => ({
      _id: String(6100 + at),
      name,
      holdPeople,
      content,
      image: motif && storeDrawing(`room${motif}`, drawing(motif as Motif, at % 2 ? 'day' : 'paper')),
      createTime: dayjs()
        .subtract(200 - at, 'day')
        .startOf('day')
        .hour(9)
        .valueOf(),
      closed: content.includes('暂停使用'),
    }),
  ),
)

const hour = 3_600_000
const hosts = ['周志强', '林雪', '陈建国']

/** Room, hours from now, length, state, what for, and a remark. */
const booked = lines(`
第一会议室|-1|3|1|季度安全生产例会|
第一会议室|22|2|0|船舶调度系统需求评审|需要投影和白板
第二会议室|26|2|0|支委会|
党员活动室|48|3|0|“重温入党誓词”主题党日|请提前打开音响
多功能报告厅|72|4|1|先进事迹报告会|
培训教室|50|6|1|新员工岗前培训|
青年之家|30|2|-1|部门联欢|该时段已安排团委活动
第二会议室|-30|2|1|合同评审会|
谈心谈话室|-50|1|1|组织谈话|
培训教室|-75|3|1|消防知识培训|
党员活动室|-98|2|1|党小组会|
视频会商室|-120|2|-1|个人面试|会议室仅供单位会议使用
视频会商室|-146|2|1|集团视频调度会|
书记接待室|-170|1|1|来访接待|
港区现场会议室|-200|3|1|防汛演练部署会|`)

/** The newest first. */
const bookings = collection((tenant): Booking[] => {
  // The bookings take turns among these two accounts and one person without a picture. All three
  // must exist in the tenant, or the destructuring below fails.
  const people = ['13800000004', '13800000003'].map(phone => tenant.account(phone)!)
  // Most people have a picture.
  people.push(tenant.people.find(({ avatar }) => !avatar)!)
  const now = dayjs().startOf('hour').valueOf()
  return booked.map(([room, from, length, state, activityContent, remarks], at) => {
    // At 10:40 the base is 10:00, so the first line (-1, 3) runs from 9:00 to 12:00. It is
    // approved and under way, which puts its room in state 2.
    const startTime = now + Number(from) * hour
    const { _id: userId, name, phone } = people[at % people.length]
    return {
      _id: String(6200 + at),
      userId,
      activityContent,
      remarks,
      state: Number(state),
      phone,
      startTime,
      endTime: startTime + Number(length) * hour,
      submitTime: now - (at + 1) * 3 * hour,
      meetingRoomId: rooms(tenant).find(({ name }) => name === room)!._id,
      host: hosts[at % hosts.length],
      joinNum: String(6 + at),
      userNameList: [...new Set([name, ...hosts])].join('、'),
    }
  })
})

/** A booking holds its room until it is refused or over. */
const holding = (tenant: Tenant, roomId: string) =>
  bookings(tenant).filter(
    ({ meetingRoomId, state, endTime }) => meetingRoomId === roomId && state !== -1 && endTime > Date.now(),
  )

/** One may begin when another ends. */
const isFree = (tenant: Tenant, { _id, closed }: Room, start: number, end: number) =>
  !closed && !holding(tenant, _id).some(({ startTime, endTime }) => startTime < end && endTime > start)

/**
 * The order decides: 3 for a closed room whatever its bookings, 2 while an approved booking is
 * running, 1 if it is only held by pending or later ones, 0 if nothing holds it.
 */
function stateOf(tenant: Tenant, { _id, closed }: Room): number {
  if (closed) return 3
  const held = holding(tenant, _id)
  // Checking the start is enough, as holding has already dropped what is over.
  if (held.some(({ state, startTime }) => state === 1 && startTime <= Date.now())) return 2
  return held.length ? 1 : 0
}

/**
 * The answer must not carry closed, but stateOf needs it, so the stored room is looked up again by
 * its id.
 */
const roomRecord =
  ({ tenant }: Call) =>
  ({ closed: _, ...room }: Room): RoomRecord => ({ ...room, state: stateOf(tenant, byId(rooms(tenant), room._id)) })

const bookingRecord =
  ({ tenant }: Call) =>
  ({ userId, ...booking }: Booking): BookingRecord => ({
    ...booking,
    roomName: byId(rooms(tenant), booking.meetingRoomId).name,
    userName: tenant.person(userId)?.name ?? '',
    userImage: tenant.person(userId)?.avatar,
  })

function span({ startTime, endTime }: Call['fields']): [start: number, end: number] {
  const [start, end] = [startTime, endTime].map(time => dayjs(time).valueOf())
  // Written as a negation so that a time that cannot be parsed, which gives NaN, is refused too.
  // Equal times are refused as well.
  if (!(end > start)) throw new Refusal('结束时间应在开始时间之后')
  return [start, end]
}

const decide = (state: 1 | -1) => (call: Call) => {
  const { tenant, fields } = call
  needRole(call, 'meetingManager')
  const booking = byId(bookings(tenant), fields.meetApplyForId)
  // Only a pending application can be decided, so a decision is final and the applicant is told
  // once.
  if (booking.state !== 0) throw new Refusal('该申请已经审批过了')
  if (state === -1) needFields(fields, ['remarks'], '请填写不同意的理由')
  // An approval without a remark keeps what the applicant wrote; a refusal replaces it with the
  // reason.
  Object.assign(booking, { state, remarks: fields.remarks || booking.remarks })
  const room = byId(rooms(tenant), booking.meetingRoomId).name
  const text = state === 1 ? `您预约的${room}已通过` : `您预约的${room}被驳回：${fields.remarks}`
  notifyPerson(tenant, booking.userId, { type: '900', typeId: booking._id, title: '会议室预约', text })
  return { success: true }
}

export const roomBooking: Endpoints = {
  'app/meetingRoom/query': call => result(query(rooms(call.tenant), call.fields, roomRecord(call))),
  'app/meetingRoom/queryById': call => result(roomRecord(call)(byId(rooms(call.tenant), call.fields.roomId))),
  'app/meetingRoom/upsert'(call) {
    const { tenant, fields } = call
    const { name, content, holdPeople, image } = fields
    needRole(call, 'meetingManager')
    needFields(fields, ['name', 'content', 'holdPeople'], '请填写会议室的名称、人数和描述')
    // A room added here has no closed flag, whatever its description says, so it can be booked at
    // once.
    rooms(tenant).unshift({ _id: tenant.newId(), name, content, holdPeople, image, createTime: Date.now() })
    return { success: true }
  },
  'app/meetingApplyFor/getCanUserAppointmentList'(call) {
    const [start, end] = span(call.fields)
    const free = rooms(call.tenant).filter(room => isFree(call.tenant, room, start, end))
    return result(free.map(roomRecord(call)))
  },
  'app/meetingApplyFor/getAppointmentList'(call) {
    const held = holding(call.tenant, call.fields.roomId)
    // Sorting in place does not disturb the stored order, because holding returns a fresh array.
    return result(held.sort((a, b) => a.startTime - b.startTime).map(bookingRecord(call)))
  },
  'app/meetingApplyFor/upsert'({ tenant, user, fields }) {
    const { meetingRoomId, activityContent, host, phone, joinNum, userNameList, remarks } = fields
    needFields(fields, ['activityContent', 'host', 'phone', 'joinNum', 'userNameList'], '请填写完整')
    const [startTime, endTime] = span(fields)
    const room = byId(rooms(tenant), meetingRoomId)
    if (endTime < Date.now()) throw new Refusal('预约的时间已经过去')
    // Pending applications count too. With 9:00 to 11:00 held, 10:00 to 12:00 is refused and 11:00
    // to 12:00 is accepted.
    if (!isFree(tenant, room, startTime, endTime)) throw new Refusal('该时段会议室已被预约，请另选时间')
    bookings(tenant).unshift({
      _id: tenant.newId(),
      userId: user._id,
      meetingRoomId,
      activityContent,
      startTime,
      endTime,
      host,
      phone,
      joinNum,
      userNameList,
      remarks,
      submitTime: Date.now(),
      state: 0,
    })
    return { success: true }
  },
  'app/meetingApplyFor/query'(call) {
    needRole(call, 'meetingManager')
    return result(query(bookings(call.tenant), call.fields, bookingRecord(call)))
  },
  'app/meetingApplyFor/pass': decide(1),
  'app/meetingApplyFor/noPass': decide(-1),
}

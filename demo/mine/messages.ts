/*
 * Works out what a person has been told and what of it is unread, anew on each request.
 * `messagesOf` joins the pushes that were sent with what `derived` reads from notices, letters,
 * meetings, tasks and other records, and drops what would stand there twice. Type and record id
 * together tell messages apart, so a derived message has the same id each time although it is not
 * stored. The one thing kept here is `opened`, the marks of what people have opened, which the
 * list and the unread count both consult.
 */
import dayjs from 'dayjs'
import type { SystemMessage } from '../../src/mine/messages'
import { collection, type Endpoints, page, result } from '../answers'
import { waitingAffairs } from '../checks_affairs/affairs'
import { groups } from '../community/groups'
import { letters } from '../community/letters'
import { assignments, stateOf } from '../courses/exam_papers'
import { endedIn, sittings } from '../courses/exam_store'
import { manages } from '../development/development'
import { developments } from '../development/developments'
import { meetings } from '../meets/meetings'
import { activities } from '../notice/activities'
import { notices, noticesOf } from '../notice/notices'
import { timedNotices } from '../notice/timed_notices'
import { sentPushes } from '../phone/phones'
import { daysAgo, stamp } from '../tenant/module_records'
import type { Person, Tenant } from '../tenant/tenant'
import { feesOf } from '../transfer/fees'
import { isExecutor, taskState, tasks } from '../workflow/tasks'
import { planReminders } from '../workflow/work_plans'

/**
 * A message before it is known whether this reader has seen it; `compType` is added only when the
 * list is answered.
 */
type Message = Omit<SystemMessage, 'compType'>

/**
 * The `_id` is built from the type and the record, not drawn at random: type 811 about record 7 is
 * "811-7" on each request. The marks in `opened` and the check for duplicates depend on that.
 */
const message = (type: number, typeId: string, createTime: string, title: string, content: string): Message => ({
  _id: `${type}-${typeId}`,
  type,
  typeId,
  title,
  content,
  createTime,
})

/** What somebody still has to do. */
function reminders(tenant: Tenant, user: Person): Message[] {
  const at = (days: number) => daysAgo(days, 'YYYY-MM-DD 08:00')
  // A sitting in which nothing has ended does not count as an answer, so an exam that was only
  // begun is still reminded of.
  const answered = sittings(tenant).filter(
    sitting => sitting.userId === user._id && sitting.kind === 'assigned' && endedIn(sitting).length,
  )
  const exam = assignments(tenant).find(
    assignment => stateOf(assignment) === 3 && !answered.some(({ typeId }) => typeId === assignment.paper._id),
  )
  // dayjs counts months from 0, so March comes as 2 and has to be 3 to compare with `monthtime`.
  // The first unpaid fee of this year up to the current month is the one reminded of.
  const month = dayjs().month() + 1
  const fee = feesOf(tenant, user, dayjs().year()).find(
    ({ status, monthtime }) => !status && Number(monthtime) <= month,
  )
  // Takes the first that is due; with none, `notice` is undefined and its message is left out.
  const [notice] = timedNotices(tenant).filter(({ due }) => due <= Date.now())
  const earlier = [
    ...(notice ? [message(1101, notice._id, at(10), '工作通知', notice.content.replace(/<[^>]*>/g, ''))] : []),
    // What was reported is no more, so nothing else tells of it.
    message(900, '1', at(5), '举报处理结果', '您举报的评论已核实删除，感谢您维护良好的交流环境。'),
  ]
  return [
    ...(exam ? [message(4, exam.paper._id, at(1), '考试提醒', `“${exam.paper.title}”即将截止，请尽快完成。`)] : []),
    ...(fee
      ? [message(901, fee._id, at(6), '党费缴纳提醒', `您${Number(fee.monthtime)}月的党费尚未缴纳，请在月底前完成。`)]
      : []),
    ...(tenant.firstPeople.includes(user) ? earlier : []),
  ]
}

/**
 * Gives at most one message for each group, and the order of the tests decides which. Removal
 * comes first. A role other than 0 tells of the accepted application. Role 0 is a member too, but
 * falsy, so it gets past that test and hears of the first applicant instead. Somebody without a
 * role hears nothing.
 */
function aboutGroups(tenant: Tenant, { _id: userId }: Person): Message[] {
  return groups(tenant).flatMap(({ _id, name, members, applied, removed }, place) => {
    const at = daysAgo(place + 2, 'YYYY-MM-DD 08:00')
    const [applicant] = [...applied].map(id => tenant.person(id)?.name)
    if (removed.has(userId)) return message(709, _id, at, '群组通知', `您已被移出“${name}”。`)
    const role = members.get(userId)
    if (role) return message(702, _id, at, '入群申请', `您加入“${name}”的申请已通过。`)
    return role === 0 && applicant ? message(701, _id, at, '入群申请', `${applicant}申请加入“${name}”，等待审核。`) : []
  })
}

/** What those who lead others to membership hear, and those who are led there. */
function aboutMembership(tenant: Tenant, user: Person): Message[] {
  // `manages` gives a test for this user, which is then put to the branch of each record. For
  // somebody who leads no branch `led` is empty, and only the message about their own way can
  // remain.
  const leads = manages({ tenant, user })
  const led = developments(tenant).filter(({ bumenId }) => leads(bumenId))
  const applicant = led.find(({ type }) => type === 5)
  const activist = led.find(({ type, reached }) => type === 1 && (reached[1] ?? '') < daysAgo(365))
  const own = developments(tenant).find(way => way.user === user && way.type !== 4)
  const at = (days: number) => daysAgo(days, 'YYYY-MM-DD 08:00')
  return [
    ...(activist
      ? [
          message(
            1200,
            activist._id,
            at(7),
            '发展党员提示',
            `入党积极分子${activist.user.name}培养考察满一年，请及时召开支委会研究，并将会议记录归入个人档案。`,
          ),
        ]
      : []),
    ...(applicant
      ? [message(1201, applicant._id, at(8), '入党申请人待处理', `入党申请人${applicant.user.name}等待处理。`)]
      : []),
    ...(own ? [message(1202, own._id, at(9), '入党进程更新', '您的入党进程有了新的进展。')] : []),
  ]
}

/** What the records of a tenant say that somebody must have been told, a few of each kind beside what was sent. */
function derived(tenant: Tenant, user: Person, sent: Set<string>): Message[] {
  // Leaves out records that a push of one of these types has already told of. This has to happen
  // before the lists are cut: if one of five notices was pushed, the other four still fill the
  // four places.
  const others = <T extends { _id: string }>(records: T[], ...types: number[]) =>
    records.filter(({ _id }) => !types.some(type => sent.has(`${type}-${_id}`)))
  const received = others(noticesOf(tenant, user), 811, 812).filter(({ to }) => to.has(user._id))
  const answered = others(letters(tenant), 802).filter(({ userId, replyTime }) => userId === user._id && replyTime)
  const invited = others(activities(tenant), 831).filter(({ invited }) => invited?.includes(user._id))
  const called = others(meetings(tenant), 850).filter(({ attendances }) =>
    attendances.some(({ userId }) => userId === user._id),
  )
  // Nothing is checked against `sent` here or for waiting affairs; `messagesOf` drops those
  // duplicates afterwards, so a pushed task can leave fewer than two derived ones.
  const running = tasks(tenant).filter(task => isExecutor(task, user) && taskState(task) === 1)
  return [
    ...received
      .slice(0, 4)
      .map(({ _id, mtype, sent, title }) =>
        message(mtype ? 812 : 811, _id, sent, mtype ? '会议通知' : '通知公告', title),
      ),
    ...answered
      .slice(0, 3)
      .map(({ _id, title, replyTime }) => message(802, _id, replyTime!, '书记信箱', `您的来信《${title}》已有回复`)),
    ...invited
      .slice(0, 2)
      .map(({ _id, title, start, createTime }) =>
        message(831, _id, `${createTime.slice(0, 10)} 08:20`, '活动报名提醒', `${start} ${title}`),
      ),
    ...called
      .slice(0, 3)
      .map(({ _id, title, start }, at) =>
        message(850, _id, daysAgo(at, 'YYYY-MM-DD 09:15'), '会议提醒', `${start} ${title}`),
      ),
    // Each edition has only one of the two.
    ...(user.edition === 1
      ? running
          .slice(0, 2)
          .map(({ _id, title, date }) => message(1600, _id, `${date} 08:10`, '任务提醒', `新任务：${title}`))
      : planReminders(tenant, user).map(reminder => ({ ...reminder, _id: `${reminder.type}-${reminder.typeId}` }))),
    ...waitingAffairs(tenant, user)
      .slice(0, 2)
      .map(({ _id, title }, at) =>
        message(1230, _id, daysAgo(at + 1, 'YYYY-MM-DD 10:30'), '事务办理', `“${title}”等待您处理。`),
      ),
    ...reminders(tenant, user),
    ...aboutGroups(tenant, user),
    ...aboutMembership(tenant, user),
  ]
}

/** All that somebody has been told, the newest first. */
function messagesOf(tenant: Tenant, user: Person): Message[] {
  const sent = sentPushes(tenant)
    // Nodes that wait for somebody stand in the lists of their workflow.
    .filter(({ userId, type }) => userId === user._id && type && type !== '911')
    .map(({ text: content, ...push }): Message => ({ ...push, content }))
  // Made from type and record instead of the push's own `_id`, because this is the form that the
  // `_id` of a derived message has.
  const known = new Set(sent.map(({ type, typeId }) => `${type}-${typeId}`))
  // What its day has still to bring counts as told when the day began, or it would stand over what happens now.
  const [now, today] = [stamp(), daysAgo(0, 'YYYY-MM-DD 00:00')]
  // The times of derived messages are set by rule and can lie ahead: at 08:30 a meeting reminder
  // dated 09:15 today is moved to 00:00 today. Without that it would sort above a push sent at
  // 08:30.
  const earlier = derived(tenant, user, known)
    .filter(({ _id }) => !known.has(_id))
    .map(message => (message.createTime > now ? { ...message, createTime: today } : message))
  // The sort keeps the order of equals, so a push stands before a derived message of the same
  // time.
  return [...sent, ...earlier].sort((a, b) => b.createTime.localeCompare(a.createTime))
}

/**
 * What people have opened, as texts made by `key`. Entries are only added, and opening a message
 * again changes nothing.
 */
const opened = collection(() => new Set<string>())

/**
 * The person is part of the key because one message id can belong to many: everyone who gets
 * notice 7 has "811-7".
 */
const key = ({ _id: userId }: Person, messageId: string) => `${userId} ${messageId}`

/** The notice or meeting itself has been opened, from wherever. */
function isKnown(tenant: Tenant, { _id: userId }: Person, { type, typeId }: Message): boolean {
  // These are functions so that a message of another kind searches neither list. The type is
  // turned into text below because it is a number in derived messages but may be text in pushes.
  const notice = () => notices(tenant).find(({ _id }) => _id === typeId)
  const meeting = () => meetings(tenant).find(({ _id }) => _id === typeId)
  if (['811', '812'].includes(`${type}`)) return !!notice()?.read.has(userId)
  return `${type}` === '850' && !!meeting()?.attendances.some(own => own.userId === userId && own.read)
}

/** Whatever is older has been read. */
const isUnread = (tenant: Tenant, user: Person, message: Message) =>
  message.createTime > daysAgo(7) && !opened(tenant).has(key(user, message._id)) && !isKnown(tenant, user, message)

/**
 * The list and the unread count put the same messages to the same `isUnread`, so they agree.
 * Opening a message changes no message, it only adds a mark that the next request sees.
 */
export const messageCentre: Endpoints = {
  'systemMessage/query': ({ tenant, user, fields }) =>
    page(
      messagesOf(tenant, user),
      fields,
      (message): SystemMessage => ({ ...message, compType: isUnread(tenant, user, message) ? '1' : '2' }),
    ),
  'systemMessage/getSystemMessage'({ tenant, user, fields }) {
    opened(tenant).add(key(user, fields.messageId))
    return { success: true }
  },
  'systemMessage/queryUnreadMessageNum': ({ tenant, user }) =>
    result(messagesOf(tenant, user).filter(message => isUnread(tenant, user, message)).length),
}

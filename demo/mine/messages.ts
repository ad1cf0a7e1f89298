import type { SystemMessage } from '../../src/mine/messages'
import { collection, type Endpoints, page, result } from '../answers'
import { letters } from '../community/letters'
import { meetings } from '../meets/meetings'
import { activities } from '../notice/activities'
import { notices, noticesOf } from '../notice/notices'
import { tops } from '../organization/organization'
import { sentPushes } from '../phone/phones'
import { daysAgo, lines } from '../tenant/module_records'
import type { Person, Tenant } from '../tenant/tenant'
import { isExecutor, taskState, tasks } from '../workflow/tasks'
import { planReminders } from '../workflow/work_plans'

type Message = Omit<SystemMessage, 'compType'>

const message = (type: number, typeId: string, createTime: string, title: string, content: string): Message => ({
  ...{ _id: `${type}-${typeId}`, type, typeId, title, content },
  createTime,
})

/** Messages about work that has no records here: code, id, title, text. */
const unrecorded = lines(`
4|1|考试提醒|您有一场考试即将截止，请尽快完成。
701|881|入群申请|有同志申请加入“读书”，等待审核。
702|882|入群申请|您加入“书友会”的申请已通过。
709|884|群组通知|您已被移出“摄影爱好者”。
900|1|举报处理结果|您举报的评论已核实删除，感谢您维护良好的交流环境。
901|1|党费缴纳提醒|您本月的党费尚未缴纳，请在月底前完成。
1200|1|发展党员提示|您支部有一名入党积极分子培养考察满一年，请及时召开支委会研究，并将会议记录归入个人档案。
1201|1|入党申请人待处理|有新的入党申请人等待处理。
1202|1|入党进程更新|您的入党进程有了新的进展。
1230|1|事务办理|您预约的事务有新的处理结果。
1101|1|工作通知|请在手机端查看本周工作安排。`)

/** Whom some of them are sent to: those who lead others to membership, and those who are led there. */
const concerns: Record<string, (tenant: Tenant, user: Person) => boolean> = {
  1201: (tenant, user) => tops({ tenant, user }).length > 0,
  1202: (_, { type }) => [5, 1, 2, 3].includes(type),
}

/** What the records of a tenant say that somebody must have been told, a few of each kind beside what was sent. */
function derived(tenant: Tenant, user: Person, sent: Set<string>): Message[] {
  const others = <T extends { _id: string }>(records: T[], ...types: number[]) =>
    records.filter(({ _id }) => !types.some(type => sent.has(`${type}-${_id}`)))
  const received = others(noticesOf(tenant, user), 811, 812).filter(({ to }) => to.has(user._id))
  const answered = others(letters(tenant), 802).filter(({ userId, replyTime }) => userId === user._id && replyTime)
  const invited = others(activities(tenant), 831).filter(({ invited }) => invited?.includes(user._id))
  const called = others(meetings(tenant), 850).filter(({ attendances }) =>
    attendances.some(({ userId }) => userId === user._id),
  )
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
    ...unrecorded
      .filter(([type]) => concerns[type]?.(tenant, user) ?? true)
      .map(([type, typeId, title, content], at) =>
        message(Number(type), typeId, daysAgo(at + 1, 'YYYY-MM-DD 08:00'), title, content),
      ),
  ]
}

/** All that somebody has been told, the newest first. */
function messagesOf(tenant: Tenant, user: Person): Message[] {
  const sent = sentPushes(tenant)
    // Nodes that wait for somebody stand in the lists of their workflow.
    .filter(({ userId, type }) => userId === user._id && type && type !== '911')
    .map(({ text: content, ...push }): Message => ({ ...push, content }))
  const earlier = derived(tenant, user, new Set(sent.map(({ type, typeId }) => `${type}-${typeId}`)))
  return [...sent, ...earlier].sort((a, b) => b.createTime.localeCompare(a.createTime))
}

const opened = collection(() => new Set<string>())

const key = ({ _id: userId }: Person, messageId: string) => `${userId} ${messageId}`

/** The notice or meeting itself has been opened, from wherever. */
function isKnown(tenant: Tenant, { _id: userId }: Person, { type, typeId }: Message): boolean {
  const notice = () => notices(tenant).find(({ _id }) => _id === typeId)
  const meeting = () => meetings(tenant).find(({ _id }) => _id === typeId)
  if (['811', '812'].includes(`${type}`)) return !!notice()?.read.has(userId)
  return `${type}` === '850' && !!meeting()?.attendances.some(own => own.userId === userId && own.read)
}

/** Whatever is older has been read. */
const isUnread = (tenant: Tenant, user: Person, message: Message) =>
  message.createTime > daysAgo(7) && !opened(tenant).has(key(user, message._id)) && !isKnown(tenant, user, message)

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

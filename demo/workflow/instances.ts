/*
 * Plays short scripts of people and steps through the engine to give each tenant a history of
 * workflows, and finds the place of a node in it for whoever asks. A script names people by a mark
 * that becomes a tenant's account, and its days count from today, so the dates move along with the
 * calendar. `goThrough` runs the written scripts and `colleaguesLeave` makes a graded series of
 * leave requests; `instances` joins and sorts both. Since the steps pass the engine's own checks,
 * a script must keep the order of the stations and fill what they require.
 */
import dayjs from 'dayjs'
import { opinionType } from '../../src/workflow/workflow_record'
import { byId, collection, Refusal } from '../answers'
import { commentsOn, freshId } from '../community/social'
import { storeDrawing } from '../phone/files'
import { drawing } from '../pictures/drawings'
import type { Person, Tenant } from '../tenant/tenant'
import { definitions, storekeeper } from './definitions'
import {
  assign,
  current,
  everyVisit,
  type Handling,
  handle,
  type Instance,
  lost,
  mayRead,
  type Part,
  revoke,
  startInstance,
  stationOf,
  unassigned,
  type Visit,
  waiting,
} from './engine'
import type { Values } from './field_values'

/** What happened before this server began: each instance went its way through the engine, with silent phones. */

const accounts = { 陈: '13800000001', 刘: '13800000002', 仓: storekeeper }
type Who = keyof typeof accounts

/**
 * The rest of `Handling` (title, explanation and both forms) goes to the engine as written. An
 * explanation may be left out only when agreeing, as `handle` refuses every other action without
 * one.
 */
interface Step extends Omit<Handling, 'action' | 'people'> {
  by: Who
  /** Agrees, unless it says otherwise. */
  action?: number
  /**
   * Needed for actions 9 and 10, which the engine refuses without people.
   */
  people?: Who[]
  /** Then chooses who handles the next station. */
  chooses?: Who
  /** What others say to it, each after the one before; a mark answers that one. */
  said?: [who: Who, text: string, answers?: 'it'][]
}

interface Past {
  flow: string
  by: Who
  days: number
  steps: Step[]
  /** Files are added in the administration's own pages. */
  files?: Values
  /** The starter gives it up at last. */
  revoked?: true
}

/**
 * Negative days lie in the past. The result has the shape that date fields accept, and because it
 * sorts as text, `fill` can compare an end with its start.
 */
const day = (days: number, time = '09:00') => `${dayjs().add(days, 'day').format('YYYY-MM-DD')} ${time}`

/**
 * Days count from today, not from the filing, and `length` is added to the first day: 6 and 4 run
 * from the sixth to the tenth day ahead, five days with both ends. A negative length would be
 * refused, as the end may not lie before the start.
 */
const leave = (kind: string, days: number, length: number, reason: string) => ({
  kind,
  reason,
  from: day(days, '08:30'),
  to: day(days + length, '17:30'),
})
const purchase = (goods: string, amount: string, budget: string, purpose: string) => ({
  goods,
  amount,
  budget,
  purpose,
})

/**
 * Stores the drawings anew with each call, so it is called while a script is built and not when
 * the module loads.
 */
const pictures = () => [
  storeDrawing('flowport', drawing('port', 'day')),
  storeDrawing('flowtower', drawing('tower', 'paper')),
]
const lists = [
  { path: 'agenda.pdf', name: '采购需求清单.pdf' },
  { path: 'reading.txt', name: '规格说明.txt' },
]

/**
 * Answers for the form of 8003 that the scripts spread and partly override. The choices must match
 * the options in the definition letter for letter, and `needs` must be a list because its field
 * takes several.
 */
const event = {
  subject: '港区开放日',
  headcount: '60',
  contact: '02785550123',
  cost: '35.5',
  moment: day(12, '14:00'),
  place: '港区现场',
  needs: ['音响', '横幅'],
  plan: '一、参观集装箱码头\n二、座谈交流\n三、合影留念',
  importance: '4',
  person: '30001',
  unit: '2003',
  urgent: '0',
  scope: '2',
}

/**
 * A function, so that dates and drawings are made when a history is built. Where the steps stop
 * early, the instance stays open: in the leave of seven days ago the colleague called in has
 * answered, but the secretary's own part still waits.
 */
const past = (): Past[] => [
  {
    flow: '8001',
    by: '刘',
    days: 1,
    steps: [{ by: '刘', title: '年休假五天', form: leave('年休假', 6, 4, '回老家探望父母。') }],
  },
  {
    flow: '8001',
    by: '刘',
    days: 20,
    steps: [
      {
        by: '刘',
        title: '病假两天',
        form: { ...leave('病假', -19, 1, '感冒发烧，医生建议休息。'), proof: pictures().slice(1) },
      },
      {
        by: '陈',
        explain: '好好休息，工作先交给朱琪。',
        said: [
          ['刘', '谢谢书记，已经和朱琪交接好了。'],
          ['陈', '好的，早日康复！', 'it'],
        ],
      },
      { by: '刘', nodeForm: { number: 'QJ-0117' } },
    ],
  },
  {
    flow: '8001',
    by: '刘',
    days: 33,
    steps: [
      { by: '刘', title: '事假半个月', form: leave('事假', -30, 15, '家中装修。') },
      {
        by: '陈',
        action: 2,
        explain: '正值财务决算，时间太长，请另行安排。',
        said: [['刘', '明白，我改到下个月。']],
      },
    ],
  },
  {
    flow: '8001',
    by: '刘',
    days: 40,
    revoked: true,
    steps: [{ by: '刘', title: '探亲假', form: leave('探亲假', -36, 7, '行程有变。') }],
  },
  {
    flow: '8001',
    by: '陈',
    days: 3,
    steps: [
      { by: '陈', title: '外出学习三天', form: leave('事假', 2, 2, '参加党务干部培训班。') },
      { by: '刘', explain: '已安排值班。' },
    ],
  },
  {
    flow: '8001',
    by: '刘',
    days: 5,
    steps: [
      { by: '刘', title: '婚假', form: leave('婚假', 20, 9, '筹备婚礼。') },
      { by: '陈', action: 3, explain: '请补充结婚证照片。', said: [['刘', '周一去拿，拿到就传。']] },
    ],
  },
  {
    flow: '8001',
    by: '刘',
    days: 7,
    steps: [
      { by: '刘', title: '探亲假一周', form: leave('探亲假', 10, 6, '探望外地的父母。') },
      { by: '陈', action: 10, people: ['仓'], explain: '月底盘点请提前与刘晓梅对账。' },
      { by: '陈', action: 9, people: ['仓'], explain: '请确认不影响月底盘点。' },
      { by: '仓', explain: '盘点改到二十号，不影响。' },
    ],
  },
  {
    flow: '8002',
    by: '刘',
    days: 2,
    files: { list: lists },
    steps: [
      {
        by: '刘',
        title: '会议室投影仪',
        explain: '旧投影仪灯泡已停产。',
        form: {
          ...purchase('激光投影仪', '2', '15800', '更换第一、第二会议室的旧设备。'),
          samples: pictures(),
        },
      },
      {
        by: '仓',
        explain: '库房没有同类设备，同意采购。',
        nodeForm: { stock: '没有', price: '7600' },
        said: [
          ['刘', '请问以前那台备用机还在吗？'],
          ['仓', '去年已经报废了。', 'it'],
        ],
      },
    ],
  },
  {
    flow: '8002',
    by: '陈',
    days: 6,
    files: { list: lists.slice(0, 1) },
    steps: [
      {
        by: '陈',
        title: '防汛物资补充',
        form: purchase('编织袋', '5000', '9000', '汛期前补足库存。'),
      },
      { by: '仓', explain: '现存约八百条。', nodeForm: { stock: '不足', price: '1.7' } },
      { by: '刘', explain: '预算内，同意。', nodeForm: { stock: '没有' } },
      { by: '陈', nodeForm: { stock: '没有' } },
    ],
  },
  {
    flow: '8002',
    by: '刘',
    days: 15,
    steps: [
      {
        by: '刘',
        title: '党员活动室书架',
        form: { ...purchase('实木书架', '4', '6400', '摆放新到的学习书籍。'), samples: pictures() },
      },
      { by: '刘', nodeForm: { stock: '没有' } },
      { by: '仓', explain: '同意。', nodeForm: { stock: '没有', price: '1500' } },
      { by: '陈', explain: '选环保板材。', nodeForm: { stock: '没有' }, chooses: '刘' },
      { by: '刘', explain: '已验收入库。', nodeForm: { paid: '6120', arrival: day(-9, '10:30') } },
    ],
  },
  {
    flow: '8003',
    by: '刘',
    days: 1,
    steps: [{ by: '刘', title: '港区开放日方案', form: { ...event, pictures: pictures() } }],
  },
  {
    flow: '8003',
    by: '陈',
    days: 9,
    steps: [
      { by: '陈', title: '重温入党誓词活动方案', form: { ...event, subject: '重温入党誓词', place: '党员活动室' } },
      { by: '刘', action: 4, explain: '等场地确认后再核对。' },
    ],
  },
]

function goThrough(tenant: Tenant, { flow, by, days, steps, files, revoked }: Past): Instance {
  const person = (who: Who) => tenant.account(accounts[who])!
  // Step `at` happens `at * 95 + days` minutes after nine. For a script of 15 days ago the start
  // falls at 09:15 and the fifth step at 17:10, still on the same day.
  const begun = dayjs().subtract(days, 'day').startOf('day').add(9, 'hour')
  // Everything lies in the past, however early it is today.
  const desk = (at: number) => ({
    tenant,
    silent: true,
    time: begun.add(at * 95 + days, 'minute').format('YYYY-MM-DD HH:mm:ss'),
  })
  const instance = startInstance(desk(0), byId(definitions, flow), person(by))
  // `fill` skips file fields in what is sent, so they are put straight into the values. Later
  // steps keep them, because `fill` starts from a copy of what is held.
  Object.assign(instance.values, files)
  steps.forEach(({ by, action = 1, people = [], chooses, said = [], ...sent }, at) => {
    const user = person(by)
    // Must be found before `handle`, which may move the instance on; the remarks below belong to
    // this part. If it is not this person's turn, nothing is found and `handle` refuses the step.
    const part = waiting(instance).find(({ userId }) => userId === user._id)!
    handle(desk(at + 1), instance, part, user, { ...sent, action, people: people.map(who => person(who)._id) })
    // Works only when this step has just brought the instance to a station with a chosen handler,
    // as whoever completes the visit before becomes its chooser. The person chosen must be among
    // that station's candidates.
    if (chooses) assign(desk(at + 1), instance, unassigned(instance, user._id)!, user, person(chooses)._id)
    const comments = commentsOn(tenant, opinionType, part._id)
    said.forEach(([who, content, answers], place) => {
      // Remarks follow the step after 20, 32, 44 minutes and so on; up to seven of them come
      // before the next step, 95 minutes later.
      const createTime = dayjs(desk(at + 1).time)
        .add(20 + place * 12, 'minute')
        .format('YYYY-MM-DD HH:mm:ss')
      // Built before the new remark goes to the front, so `comments[0]` is still the one just
      // before it.
      const about = { type: String(opinionType), typeId: part._id, root: answers && comments[0] }
      comments.unshift({ _id: freshId(tenant), userId: person(who)._id, content, createTime, ...about })
    })
  })
  // Succeeds only while the first handler has not acted or the instance is back with its starter,
  // so such a script ends after its first step.
  if (revoked) revoke(desk(steps.length + 1), instance, person(by))
  return instance
}

/** The branch's own leave, so that its secretary has a list to go through. */
function colleaguesLeave(tenant: Tenant): Instance[] {
  const secretary = tenant.account(accounts.陈)!
  const clerk = tenant.account(accounts.刘)!
  // The phones left out include those of the secretary and the clerk, so neither files a request
  // that they would also handle here.
  const colleagues = tenant.members(secretary.bumenId).filter(({ phone }) => !phone.startsWith('138'))
  const definition = definitions[0]
  return colleagues.slice(0, 12).map((starter, at) => {
    // Each request is four days older than the one before: the first was filed four days ago, the
    // twelfth 48. Hours count from eight in the morning.
    const time = (hours: number) =>
      dayjs()
        .subtract(at * 4 + 4, 'day')
        .startOf('day')
        .add(8 + hours, 'hour')
        .format('YYYY-MM-DD HH:mm:ss')
    const desk = (hours: number) => ({ tenant, silent: true, time: time(hours) })
    const instance = startInstance(desk(0), definition, starter)
    const act = (user: Person, hours: number, sent: Omit<Handling, 'action'>) =>
      handle(desk(hours), instance, waiting(instance).find(({ userId }) => userId === user._id)!, user, {
        action: 1,
        ...sent,
      })
    act(starter, 1, {
      form: leave(at % 3 ? '年休假' : '事假', 3 - at * 4, 1 + (at % 3), at % 3 ? '休年假。' : '家中有事。'),
    })
    // The first two requests still wait for the secretary, the next two for the record number, and
    // the rest are finished. The clerk has a part only once the secretary has agreed, so the order
    // matters. Request 4 gets QJ-0112, and older ones get lower numbers.
    if (at > 1) act(secretary, 3, { explain: at % 2 ? '同意' : '' })
    if (at > 3) act(clerk, 6, { nodeForm: { number: `QJ-${String(116 - at).padStart(4, '0')}` } })
    return instance
  })
}

/** Every instance of a tenant, the newest first. */
export const instances = collection((tenant): Instance[] =>
  [...past().map(one => goThrough(tenant, one)), ...colleaguesLeave(tenant)].sort((a, b) =>
    b.createTime.localeCompare(a.createTime),
  ),
)

/** Everything that was filled in, by the names of the fields: the form of the instance and that of each node. */
export const valuesOf = ({ values, visits }: Instance) =>
  Object.assign({}, ...visits.flatMap(({ parts }) => parts.map(part => part.values)), values)

/**
 * State 0 is left out on purpose of the lookup below: a running instance is described by the name
 * of its station.
 */
const endings: Record<number, string> = { 10: '流程结束', 12: '流程已终止', [-1]: '流程已取消' }

/** Where it stands, in words. */
export const standing = (instance: Instance): string =>
  endings[instance.state] ?? stationOf(instance, current(instance)).name

export const nameOf = (tenant: Tenant, userId?: string) => (userId && tenant.person(userId)?.name) || ''

/** Times stand without their seconds. */
export const minute = (time = '') => time.slice(0, 16)

export interface Place {
  instance: Instance
  visit: Visit
  part: Part
}

/**
 * Looks through withdrawn visits too, so a node taken back can still be opened. The right to read
 * is judged for the whole instance, not for this one part, and an unknown id is refused just like
 * a node that is gone.
 */
export function placeOf(tenant: Tenant, user: Person, workflowNodeId: string): Place {
  for (const instance of instances(tenant)) {
    for (const visit of everyVisit(instance)) {
      const part = visit.parts.find(({ _id }) => _id === workflowNodeId)
      if (!part) continue
      if (!mayRead(instance, user._id)) throw new Refusal('您没有查看该流程的权限')
      return { instance, visit, part }
    }
  }
  throw new Refusal(lost)
}

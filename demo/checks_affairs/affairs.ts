/*
 * Runs the demo's affairs, requests that pass between a requester, the office and a chosen leader.
 * An affair has a state and, in data, the step taken at each stage with the requester's reply
 * behind it. From these awaits derives whose turn it is, and mayAct, waitingAffairs and tellNext
 * build on that. A request enters through begin and moves through goOn; tellNext must run after
 * the change, as it reads the new state. Whether an appointment slot is free is not stored but
 * worked out from its time and the affairs that hold its id.
 */
import dayjs from 'dayjs'
import {
  type Affair,
  type AffairModule,
  type AffairRecord,
  affairModules,
  type StageData,
  type StageRecord,
  type TimeSlot,
} from '../../src/checks_affairs/affairs/affair_record'
import {
  byId,
  type Call,
  collection,
  done,
  type Endpoints,
  listed,
  needFields,
  query,
  Refusal,
  result,
} from '../answers'
import { notifyPerson } from '../phone/phones'
import { needRole } from '../tenant/roles'
import type { Person, Tenant } from '../tenant/tenant'

/**
 * Text in this form sorts in the order of time, which slotRecord relies on when it compares two of
 * them.
 */
const now = () => dayjs().format('YYYY-MM-DD HH:mm')
const moment = (days: number, hour: number) => dayjs().add(days, 'day').hour(hour).minute(0).format('YYYY-MM-DD HH:mm')

/**
 * The state is left out because slotRecord works it out at each reading.
 */
type Slot = Omit<TimeSlot, 'state'> & { moduleCode: string }

/**
 * The samples get the ids 8401 to 8404. The last lies six days back, so it is never offered.
 */
const slots = collection((): Slot[] =>
  [
    [3, 9, '党委接待室', '听取职工对生产安全和劳动保护的意见'],
    [5, 14, '党委接待室', '听取党员对支部工作的意见和建议'],
    [10, 9, '一号会议室', '接待离退休党员'],
    [-6, 9, '党委接待室', '听取一线职工的困难和诉求'],
  ].map(([days, hour, adress, about], at) => ({
    _id: `${8401 + at}`,
    moduleCode: 'leadbespeak',
    formatOptime: moment(Number(days), Number(hour)),
    adress: String(adress),
    about: String(about),
    createTimeFormat: moment(-9, 8),
  })),
)

interface Stored extends AffairRecord {
  data: StageData
  /**
   * The slot asked for. Holding its id here is what books it; nothing is marked on the slot
   * itself.
   */
  optionId?: string
}

const isLeader = ({ officer, postName, isrec }: Person) => officer || (isrec && postName === '党委委员')
const leaders = ({ people, branches }: Tenant) => [
  ...people.filter(isLeader),
  // General branches are led by the secretaries of their first branches.
  ...branches
    .filter(({ bumenTypeId }) => bumenTypeId === '4')
    .flatMap(({ _id }) => {
      // Whoever is a leader already is passed over, so that nobody is listed twice. A general
      // branch without a match adds nothing.
      const first = branches.find(({ parentId }) => parentId === _id)
      return people.find(person => person.isrec && !isLeader(person) && person.bumenId === first?._id) ?? []
    }),
]

/**
 * A step without a reply, dated three days back unless told otherwise; a creation time in the
 * record itself would win.
 */
const step = (record: StageRecord, days = -3): [StageRecord] => [{ createTimeFormat: moment(days, 10), ...record }]

/** One of each module to begin with, and others at every point where somebody has to act. */
const affairs = collection((tenant): Stored[] => {
  // The samples need these accounts and the leader's below to exist in the tenant.
  const [member, officer, classic] = ['13800000004', '13800000003', '13800000002'].map(phone => tenant.account(phone)!)
  const leader = tenant.account('13800000001')!
  const chosen = { toUserIds: leader._id, toUserNames: leader.name }
  const begin = (
    _id: string,
    moduleCode: AffairModule,
    state: number,
    { _id: applyUserId, name: applyUserName, bumenName: applyBumenName, phone: applyPhone }: Person,
    title: string,
    data: StageData,
  ): Stored => {
    // Only appointments have a start time on the affair itself; the other modules carry times in
    // their steps.
    const formatStarTime = moduleCode === 'leadbespeak' ? moment(-6, 9) : undefined
    return {
      _id,
      moduleCode,
      state,
      title,
      applyUserId,
      applyUserName,
      applyBumenName,
      applyPhone,
      formatStarTime,
      data: { 0: step({ title, fillInName: applyUserName, formatStarTime }, -8), ...data },
    }
  }
  // These sets build on each other, each adding the stage just finished: booked goes with state 8,
  // agreed with 3 and taken with 4.
  const booked = { 2: step({ ...chosen, content: '建议由分管领导当面听取情况。', formatStarTime: moment(-6, 9) }, -7) }
  const agreed = { ...booked, 8: step({ content: '1', formatStarTime: moment(-6, 9) }, -7) }
  const taken = {
    ...agreed,
    3: step({
      nextState: 4,
      formatStarTime: moment(20, 17),
      content: '情况属实，予以受理。',
      bumenId: officer.bumenId,
      bumenName: officer.bumenName,
      toUserIds: officer._id,
      toUserNames: officer.name,
    }),
  }
  // Branches off from agreed as taken does, but its stage 3 leads to state 5.
  const refused = {
    ...agreed,
    3: step({
      nextState: 5,
      option: 4,
      formtOption: '四',
      adress: '劳动争议仲裁委员会',
      content: '该事项应通过仲裁解决。',
    }),
  }
  // No sample holds a slot id, so all future slots start out free. 8416 shows the rarer case of
  // state 1 with stage 4 filled, where the office has to act again.
  return [
    begin('1', 'leadbespeak', 6, member, '希望解决作业区夜间照明不足的问题', {
      ...taken,
      4: step({ nextState: 6, content: '已安排工程部更换照明设备，本月内完成。' }, -1),
    }),
    begin('2', 'partyExperice', 4, member, '申请协调外出培训的场地和车辆', {
      2: step({ ...chosen, content: '拟由后勤部门协调，请审批。' }, -6),
      8: step({ content: '1', formatStarTime: moment(-4, 15) }, -5),
      3: step({ adress: '已办结', content: '场地和车辆均已落实。', formatStarTime: moment(-2, 9) }, -2),
    }),
    begin('3', 'appeal', 3, member, '建议延长党员活动中心周末开放时间', {
      2: step({ adress: '已采纳', content: '自下月起周末开放至二十一时。', formatStarTime: moment(-2, 9) }, -2),
    }),
    begin('8411', 'leadbespeak', 2, classic, '反映班组排班不合理', {}),
    begin('8412', 'leadbespeak', 8, member, '反映食堂餐费结算问题', booked),
    begin('8413', 'leadbespeak', 3, officer, '咨询技能津贴发放标准', agreed),
    begin('8414', 'leadbespeak', 4, member, '反映宿舍楼供暖问题', taken),
    begin('8415', 'leadbespeak', 5, member, '要求重新认定工伤等级', refused),
    begin('8416', 'leadbespeak', 1, member, '反映班车站点设置问题', {
      ...taken,
      3: [taken[3][0], { content: '同意。' }],
      4: [step({ nextState: 7, formatStarTime: moment(-3, 9), content: '15' })[0], { content: '理解，请尽快办理。' }],
    }),
    begin('8421', 'partyExperice', 2, officer, '申请协调党员实践基地讲解员', {}),
    begin('8431', 'appeal', 2, officer, '建议增加文件学习的音频版本', {}),
  ]
})

const isOffice = ({ user }: Pick<Call, 'user'>, moduleCode: string) => user.officer && moduleCode in affairModules
/**
 * The leader is whoever the office named in stage 2; before that there is none.
 */
const leaderOf = ({ data }: Stored) => data[2]?.[0]?.toUserIds

/** Who has to do something now: the office, the chosen leader, or the requester. */
function awaits(affair: Stored): 'office' | 'leader' | 'requester' | undefined {
  const { moduleCode, state, data } = affair
  if (state === 8) return 'leader'
  // One number can mean different turns: state 3 is the office's except in an appeal, and state 4
  // is the office's in leadbespeak alone.
  if (state === 2 || (state === 3 && moduleCode !== 'appeal')) return 'office'
  // State 1 normally awaits nobody, but an appointment that has been through stage 4 comes back to
  // the office.
  if (moduleCode === 'leadbespeak' && (state === 4 || (state === 1 && data[4]))) return 'office'
  // What is left over falls to the requester, such as states 5 and 6, or state 3 of an appeal.
  return state === 1 || state === 9 ? undefined : 'requester'
}
function mayAct(call: Pick<Call, 'user'>, affair: Stored): boolean {
  const who = awaits(affair)
  if (who === 'office') return isOffice(call, affair.moduleCode)
  // When nobody is awaited the right side is undefined, which equals no user's id.
  return call.user._id === (who === 'leader' ? leaderOf(affair) : who && affair.applyUserId)
}
export const waitingAffairs = (tenant: Tenant, user: Person) =>
  affairs(tenant).filter(affair => mayAct({ user }, affair) && toldOf(affair, user._id))
const sees = (call: Call, affair: Stored) =>
  isOffice(call, affair.moduleCode) || [affair.applyUserId, leaderOf(affair)].includes(call.user._id)

function find(call: Call, id: string): Stored {
  const affair = byId(affairs(call.tenant), id, '没有找到这个事项')
  // Visible to the office, the requester and the chosen leader; an affair that exists is still
  // refused to others.
  if (!sees(call, affair)) throw new Refusal('没有查看该事项的权限')
  return affair
}

/**
 * The steps travel beside the entity, and the slot id is left out of the answer.
 */
const answerOf = ({ data, optionId: _, ...entity }: Stored): Affair => ({ entity, data })

/** Who asked for something does not wait for himself as one of the office. */
const toldOf = (affair: Stored, userId: string) => awaits(affair) !== 'office' || affair.applyUserId !== userId

/** The next one hears that it is their turn. */
function tellNext(tenant: Tenant, affair: Stored): void {
  // Undefined when nobody is awaited, in which case no one is notified.
  const who = awaits(affair)
  const office = tenant.people.filter(({ officer }) => officer).map(({ _id }) => _id)
  const next = { office, leader: listed(leaderOf(affair)), requester: [affair.applyUserId] }
  for (const id of who ? next[who] : []) {
    // An officer who filed the request is passed over while the office is awaited; the other
    // officers still hear of it.
    if (!toldOf(affair, id)) continue
    notifyPerson(tenant, id, {
      type: '1230',
      typeId: affair._id,
      title: '事务办理',
      text: `“${affair.title}”等待您处理。`,
    })
  }
}

const isBooked = (tenant: Tenant, { _id }: Slot) => affairs(tenant).some(({ optionId }) => optionId === _id)
const slotRecord = (tenant: Tenant, slot: Slot): TimeSlot => ({
  ...slot,
  state: slot.formatOptime > now() && !isBooked(tenant, slot) ? 1 : 0,
})

const stepOf = (fields: Call['fields']): StageRecord => {
  const { title, fillInName, adress, content, about, toUserIds, toUserNames, bumenId, bumenName } = fields
  const { option, nextState, startTime, imageIdStr } = fields
  // Option, next state and images are set only when sent, so that a missing number does not turn
  // into NaN. Option '4' is kept as 4 together with '四'.
  const images = listed(imageIdStr)
  return {
    title,
    fillInName,
    adress,
    content,
    about,
    toUserIds,
    toUserNames,
    bumenId,
    bumenName,
    ...(option && { option: Number(option), formtOption: '一二三四五'[Number(option) - 1] }),
    ...(nextState && { nextState: Number(nextState) }),
    ...(images.length && { imageIds: images }),
    formatStarTime: startTime,
    createTimeFormat: now(),
  }
}

function begin(call: Call): Stored {
  const { tenant, user, fields } = call
  const { moduleCode, title, adress, startTime, optionId, applyUID, applyAdress, applyPhone } = fields
  if (!(moduleCode in affairModules)) throw new Refusal('没有找到这个事务模块')
  needFields(fields, ['title', 'fillInName', 'applyPhone'], '请将信息填写完整')
  if (moduleCode === 'leadbespeak') {
    const slot = byId(slots(tenant), optionId, '请选择预约时间')
    // Checked before the affair is stored, since storing it books the slot. A slot whose time has
    // passed is refused with the same message.
    if (slotRecord(tenant, slot).state !== 1) throw new Refusal('该时间已被预约，请选择其他时间')
  }
  // Starts in state 2, the office's turn, with the request itself as stage 0.
  const affair: Stored = {
    _id: tenant.newId(),
    moduleCode,
    state: 2,
    title,
    adress,
    optionId,
    formatStarTime: startTime,
    applyUserId: user._id,
    applyUserName: user.name,
    applyBumenName: user.bumenName,
    applyUID,
    applyAdress,
    applyPhone,
    data: { 0: [stepOf(fields)] },
  }
  affairs(tenant).unshift(affair)
  return affair
}

/** What the requester says of a step that has been taken, once. */
function answerStep({ user, fields }: Call, affair: Stored): void {
  const key = Number(fields.stage)
  // A stage holds the step first and the reply second. Without a step there is nothing to reply
  // to, and an existing reply is not replaced.
  const [taken, said] = affair.data[key] ?? []
  if (!taken || user._id !== affair.applyUserId) throw new Refusal('只有申请人可以反馈')
  if (said) throw new Refusal('该事项已反馈')
  affair.data[key] = [taken, stepOf(fields)]
}

/** A step is only taken from the state that the affair is in, so that nobody takes it twice. */
function goOn(call: Call, affair: Stored): void {
  const { stage, state, nextState } = call.fields
  const key = Number(stage)
  // The presence of nextState tells the two uses apart: with it a step is taken, without it the
  // requester replies to one.
  if (!nextState) answerStep(call, affair)
  else {
    // An affair in state 3 takes stage 3 and no other, and only while that is empty. A page opened
    // before somebody else acted is refused here.
    if (key !== affair.state || affair.data[key]) throw new Refusal('该事项已被处理，请返回后重新打开')
    if (!mayAct(call, affair) && key !== 1) throw new Refusal('没有处理该事项的权限')
    affair.data[key] = [stepOf(call.fields)]
  }
  // Both ways end here: the state field moves the affair on, while nextState is merely recorded in
  // the step.
  affair.state = Number(state)
}

/**
 * Rows carry just what a list shows; steps and the requester's details come with the single
 * affair.
 */
const rows = (call: Call, suits: (affair: Stored) => boolean) =>
  result(
    query(
      affairs(call.tenant).filter(suits),
      call.fields,
      ({ _id, title, adress, formatStarTime, state }): Partial<AffairRecord> => ({
        _id,
        title,
        adress,
        formatStarTime,
        state,
      }),
    ),
  )

export const affairEndpoints: Endpoints = {
  'app/affair/fidAffair': call => answerOf(find(call, call.fields.affairId)),
  'app/affair/upsert'(call) {
    const { _id } = call.fields
    // With an id the affair is looked up with its rights and moved on; without one a request is
    // created.
    const affair = _id ? find(call, _id) : begin(call)
    if (_id) goOn(call, affair)
    tellNext(call.tenant, affair)
    return { entity: answerOf(affair).entity }
  },
  'app/affair/upStage'(call) {
    // Adds the reply alone: the state stays as it is and nobody is notified.
    answerStep(call, find(call, call.fields.affairId))
    return done
  },
  'app/affair/query': call => rows(call, ({ applyUserId }) => applyUserId === call.user._id),
  'app/affair/queryAdmin': call => rows(call, affair => mayAct(call, affair)),
  'app/affair/queryuser': ({ tenant, fields: { bumenId, ...fields } }) =>
    result(query(tenant.members(bumenId), fields, ({ _id, name, bumenName }) => ({ _id, name, bumenName }))),
  'app/affair/option/findLeader': ({ tenant }) =>
    result(leaders(tenant).map(({ _id, name, bumenName }) => ({ _id, name, bumenName }))),
  'app/affair/option/findNowOption': ({ tenant, fields }) =>
    result(
      slots(tenant)
        .filter(({ moduleCode }) => moduleCode === fields.moduleCode)
        .map(slot => slotRecord(tenant, slot))
        .filter(({ state }) => state === 1),
    ),
  'app/affair/option/query': ({ tenant, fields }) =>
    result(query(slots(tenant), fields, slot => slotRecord(tenant, slot))),
  'app/affair/option/findById': ({ tenant, fields }) =>
    result(slotRecord(tenant, byId(slots(tenant), fields.optionId, '没有找到这个时间'))),
  'app/affair/option/upsert'(call) {
    const { tenant, fields } = call
    const { _id, moduleCode, optime: formatOptime, adress, about } = fields
    needRole(call, 'leadbespeak')
    needFields(fields, ['optime'], '请选择开始时间')
    const all = slots(tenant)
    // An existing slot takes all of these values, also undefined ones, and a new creation time.
    // Affairs that booked it keep the start time they were filed with.
    const slot = { _id: _id || tenant.newId(), moduleCode, formatOptime, adress, about, createTimeFormat: now() }
    if (_id) Object.assign(byId(all, _id, '没有找到这个时间'), slot)
    else all.unshift(slot)
    return done
  },
  'web/affair/fidAffById': ({ tenant, fields }) => {
    // Tells which module an affair belongs to and gives the folder of that module; its contents
    // are not part of the answer.
    const { moduleCode } = byId(affairs(tenant), fields.affairId, '没有找到这个事项')
    return result({ tempCode: affairModules[moduleCode as AffairModule].folder, moduleCode })
  },
}

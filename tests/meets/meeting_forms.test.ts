/*
 * Fills in, sends, changes and calls off meetings through the forms of both editions, and checks
 * the limits for their start and end on their own. A table of named row fillers drives the forms,
 * so each test lists the rows it needs in order. Events that the pickers would fire are mostly
 * fired at the top window directly, which must therefore be the form, with a short wait before the
 * next step. What was sent is read from the watched requests, what was stored from the demo's
 * records.
 */
import { expect, test, vi } from 'vitest'
import { meetingState, meetings, threeLessons } from '../../demo/meets/meetings'
import type { Demo } from '../../demo/server'
import { daysAgo, titled } from '../../demo/tenant/module_records'
import { momentColumns, momentText } from '../../src/core/kit/forms/moment_sheet'
import { endOffer, startOffer } from '../../src/meets/launch/meeting_rows'
import { phoneStore } from '../../src/platform/storage'
import { dropDialogs, pendingToast } from '../../src/platform/windows/dialogs'
import { type Params, topWindow } from '../../src/platform/windows/windows'
import { take, type, write } from '../form_filling'
import { picture, willChoose } from '../media'
import {
  account,
  answering,
  enter,
  find,
  gone,
  handTo,
  openApp,
  openScreen,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'
import { tick } from '../picker_form'

const classic = 'dy/theme/meets/'
const revised = 'gaiban/funmodule/conferActivities/meeting/'
const officers = { classic: '13800000001', revised: '13800000003' }

/** The category of a classic module, as its list hands it to the forms. */
function category(demo: Demo) {
  // Takes the first of the three lessons; its name comes back as meetTypeName in the classic
  // requests below.
  const [{ _id, name, actCode }] = threeLessons(demo.tenant)
  return { type: 0, actCode, classifystate: _id, classifystateText: name }
}

/** Until it is stopped, a request comes to nothing: by this answer, or for want of a network. */
function failing(demo: Demo, endpoint: string, answer: object | null): () => void {
  // Either way the caller gets a function that ends the failure, and must call it before a request
  // is meant to succeed.
  if (answer) return answering(demo, endpoint, answer)
  phoneStore.write('connection', 'none')
  return () => phoneStore.write('connection', 'wireless')
}

async function addPicture(): Promise<void> {
  // The choice has to be prepared before the tap, because the file input is answered at the moment
  // it is clicked.
  willChoose(await picture(20, 10))
  await tap('添加图片')
  await tap('从手机相册选择')
  await see('删除图片1')
}

async function said(text: string): Promise<void> {
  await until(() => expect(pendingToast()).toBe(text))
}

/** The form has what it asked for at its start. */
async function ready(): Promise<void> {
  await see('开始时间')
  await gone('加载中...')
}

/** Events reach a form a little later. */
const arrived = () => new Promise(resolve => setTimeout(resolve, 20))

/**
 * A start in the next year lies ahead on whatever day the tests run.
 */
const nextYear = String(new Date().getFullYear() + 1)

const people = [
  { id: '30001', name: '陈建国' },
  { id: '30007', name: '曹宁' },
]

/** Fills the rows of the form on top, one after the other; each row's name leads to what a person does there. */
const fill: Record<string, () => unknown> = {
  // The blanks around the title are deliberate: they are sent as typed, while those around the
  // branch name below are cut off.
  title: () => type('标题', ' 支部大会 '),
  category: () => take('分类'),
  start: () => take('开始时间'),
  // Turns only the year and confirms; waiting for the button to go makes sure the sheet is closed
  // before the next row.
  async nextYear() {
    await tap('开始时间')
    await tap(`${nextYear}年`)
    await tap('确认')
    await gone('确认')
  },
  end: () => take('结束时间'),
  classicPlace: () => type('会议地点', '三楼'),
  place: () => type('地点', '三楼'),
  branch: () => topWindow()!.fire('toBumen', { sectionname: ' 办公室党支部 ', peoplesectionid: '2003' }),
  people: () => topWindow()!.fire('joinpeople', { selectArr: people, joinpeople: '陈建国...等2人参加会议！' }),
  // Here selectArr holds bare ids, whereas the event for the participants carries objects with id
  // and name.
  signed: () => topWindow()!.fire('signpeople', { selectArr: ['30001'], joinpeople: '陈建国...等1人已签到！' }),
  text: () => type('会议内容', '学习'),
  editor: () => write('学习'),
}

/**
 * Checks the form of a moment only, since its value depends on when the test runs.
 */
const moment = expect.stringMatching(/^\d{4}-\d\d-\d\d \d\d:\d\d$/)
/**
 * What both editions send for the rows filled above. The people become one text of ids joined by
 * commas: 30001 and 30007 give 30001,30007.
 */
const sent = {
  title: ' 支部大会 ',
  attendtime: moment,
  endTime: moment,
  address: '三楼',
  forbumname: '办公室党支部',
  forBumenId: '2003',
  userIds: '30001,30007',
}
/**
 * No step enters a host or a summary writer, so the form has to supply both itself. Rows left
 * alone are sent as empty texts and not left out.
 */
const classicSent = {
  ...sent,
  meetTypeName: '党员大会',
  meetType: expect.any(String),
  content: '学习',
  type: '0',
  des: '',
  summaryId: '30001',
  summaryName: '陈建国',
  hostId: '30001',
  hostName: '陈建国',
  correlationIdList: '',
  fleIds: '',
  fleNames: '',
  imges: '',
}
/**
 * An empty _id means a new meeting. The editor wraps its text in a paragraph, while the plain
 * field of the classic form sends it bare.
 */
const revisedSent = { ...sent, _id: '', content: '<p>学习</p>' }

const common = [
  ['title', '请填会议标题'],
  ['start', '请选择会议开始时间'],
  ['end', '请选择会议结束时间'],
] as const
/**
 * Split after the title, because the category of the revised form is asked for between the title
 * and the times.
 */
const [first, ...times] = common

/**
 * Each step names a row of the fillers and the message that appears while that row is the first
 * one still empty.
 */
type Case = [path: string, params: Params, steps: (readonly [row: string, fault: string])[], request: [string, object]]

/**
 * The row for those who signed in exists only on a record and comes between the participants and
 * the text.
 */
const classicSteps = (...signed: (readonly [string, string])[]) => [
  ...common,
  ['classicPlace', '请填写会议地点'] as const,
  ['branch', '请选择会议组织部门'] as const,
  ['people', '请选择参与人员'] as const,
  ...signed,
  ['text', '请填写会议内容'] as const,
]
const revisedSteps = (...kind: (readonly [string, string])[]) => [
  first,
  ...kind,
  ...times,
  ['place', '请填写会议地址'] as const,
  ['branch', '请选择会议组织部门'] as const,
  ['people', '请选择参与人员'] as const,
  ['editor', '请填写会议内容'] as const,
]
const kind = ['category', '请选择会议分类'] as const

/**
 * In the revised cases the type sent is the type opened followed by 01 for a meeting to be held or
 * 02 for a record: 4 becomes 401 on meetinglaunch and 402 on recordlaunch. A category step is
 * listed only where somebody has to choose one.
 */
const cases: Case[] = [
  [
    `${classic}launch`,
    { modelType: 1 },
    classicSteps(),
    ['app/newconference/upBasic', { ...classicSent, modelType: '1' }],
  ],
  [
    `${classic}addoldmeets/launch`,
    { modelType: 2 },
    classicSteps(['signed', '请选择签到人员']),
    [
      'app/newconference/addConference',
      { ...classicSent, modelType: '2', toUserIds: '30001', leaveUserIds: '', noUserIds: '' },
    ],
  ],
  [
    `${revised}meetinglaunch`,
    { type: 2 },
    revisedSteps(kind),
    ['app/conference/upBasic', { ...revisedSent, type: '201', meetType: '5', meetTypeName: '专题研讨' }],
  ],
  [
    `${revised}meetinglaunch`,
    { type: 4 },
    revisedSteps(),
    ['app/conference/upBasic', { ...revisedSent, type: '401', meetType: '12', meetTypeName: '理论中心组学习' }],
  ],
  [
    `${revised}recordlaunch`,
    { type: 4, mode: 'jilu' },
    revisedSteps(kind),
    ['app/conference/upBasic', { ...revisedSent, type: '402', meetType: '12', meetTypeName: '理论中心组学习' }],
  ],
]

/**
 * Windows below the top one are inert and therefore skipped; of several buttons in the foot the
 * last one counts.
 */
const button = () => [...document.querySelectorAll<HTMLElement>('section:not([inert]) .page-foot button')].at(-1)!

test.for(cases)(
  '%s %o says what is missing, row by row, and sends what was entered',
  async ([path, params, steps, request]) => {
    const edition = path.startsWith('dy') ? 'classic' : 'revised'
    const demo = await openApp({ phone: officers[edition] })
    // Without a default branch it has to be picked.
    demo.fail('zTreeData/findUserRoleBumenByActCode', 'refuse')
    // Watching starts before the form opens, so no request of the form can slip by.
    const asked = watchRequests(demo)
    openScreen(path, { ...(edition === 'classic' && category(demo)), ...params })
    // The classic form reports the refused default branch in a dialog, which would cover the rows
    // until it is confirmed.
    if (edition === 'classic') await tap('确认')
    await ready()
    for (const [row, fault] of steps) {
      // Sending comes before filling: each round proves that exactly the next empty row is named.
      // With nothing entered it asks for the title, after the title for the following row, and so
      // on.
      button().click()
      await said(fault)
      await fill[row]()
      // Without this pause the next press could come before the picker's event, and the form would
      // name the same row again.
      await arrived()
    }
    button().click()
    await until(() => expect(topWindow()!.path).not.toBe(path))
    const saves = asked.filter(([endpoint]) => /(upBasic|addConference)$/.test(endpoint))
    // One single save in the whole run also shows that none of the presses on an incomplete form
    // sent anything.
    expect(saves).toEqual([request])
  },
)

// Each case gives a wanted moment and two bounds, then the nearest moment allowed and the last
// entry of each of the five columns.
test('the columns of a moment offer what lies between the bounds', () => {
  // Units are fitted one by one from the year down. With 2026-05-01 00:00 wanted and 2026-03-08
  // 09:30 as latest, May becomes March but day 1 stays; as that is before the 8th, the hours still
  // run to 23. The 31st of February 2028 becomes the 29th. If the earliest lies after the latest,
  // the earliest wins.
  const cases: [wanted: number[], earliest: string, latest: string, near: number[], ends: string[]][] = [
    [
      [2026, 3, 8, 9, 30],
      '2026-03-08 09:30',
      '2036-03-08 09:30',
      [2026, 3, 8, 9, 30],
      ['2036年', '12月', '31日', '23时', '59分'],
    ],
    // A bound holds back the smaller units only on its own day, hour and minute.
    [
      [2026, 5, 1, 0, 0],
      '2020-01-01 00:00',
      '2026-03-08 09:30',
      [2026, 3, 1, 0, 0],
      ['2026年', '03月', '08日', '23时', '59分'],
    ],
    [
      [2026, 3, 8, 23, 50],
      '2020-01-01 00:00',
      '2026-03-08 09:30',
      [2026, 3, 8, 9, 30],
      ['2026年', '03月', '08日', '09时', '30分'],
    ],
    [
      [2028, 2, 31, 8, 0],
      '2020-01-01 00:00',
      '2030-01-01 00:00',
      [2028, 2, 29, 8, 0],
      ['2030年', '12月', '29日', '23时', '59分'],
    ],
    [
      [2026, 3, 8, 9, 0],
      '2026-03-08 09:30',
      '2026-03-08 09:10',
      [2026, 3, 8, 9, 30],
      ['2026年', '03月', '08日', '09时', '30分'],
    ],
  ]
  for (const [wanted, earliest, latest, near, ends] of cases) {
    // The last entry is enough to show an upper bound, because every column runs upwards.
    const found = momentColumns(wanted, earliest, latest)
    expect([found.near, found.columns.map(column => column.at(-1)!.text)]).toEqual([near, ends])
  }
})

test('a coming meeting lies ahead, one on record is over, and no meeting ends before it starts', () => {
  // Only the date is faked, so timers go on running; month 2 is March, as months count from 0.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 8, 9, 30) })
  // The form was opened fifteen minutes before now, which tells apart the bound that stays at the
  // opening and the one that follows the clock.
  const [opened, now, attendtime] = ['2026-03-08 09:15', '2026-03-08 09:30', '2026-03-07 08:00']
  // The end may not lie before the start and is offered an hour after it: 08:00 gives 09:00.
  const end = { earliest: attendtime, likely: '2026-03-07 09:00' }
  const coming = [{ earliest: opened }, end]
  // On a record neither moment may lie after now, and the start is offered an hour earlier, at
  // 08:30.
  const over = [
    { latest: now, likely: '2026-03-08 08:30' },
    { ...end, latest: now },
  ]
  // The classic types tell a record by modelType 2. The revised ones have no modelType here and
  // tell it by the type: 401 is coming, 102 is over.
  const cases = [
    ['0', '1', coming],
    ['0', '2', over],
    ['401', '', coming],
    ['102', '', over],
  ] as const
  for (const [type, modelType, bounds] of cases) {
    const draft = { type, modelType, attendtime }
    expect([startOffer(draft, opened), endOffer(draft)]).toEqual(bounds)
  }
  // Gives the tests after this one the real clock back.
  vi.useRealTimers()
})

test('a sheet left without a choice opens again as it was', async () => {
  const demo = await openApp({ phone: officers.classic })
  openScreen(`${classic}launch`, { ...category(demo), modelType: 1 })
  await ready()
  // The end depends on the start, so without one the row gives a message in place of a sheet.
  await tap('结束时间')
  await said('请选择会议开始时间')
  await take('开始时间')
  await tap('结束时间')
  await tap('取消')
  await gone('确认')
  await tap('开始时间')
  // The year is turned but then cancelled, so the row takes no value, while the sheet remembers
  // where it stood.
  await tap(`${nextYear}年`)
  await tap('取消')
  await gone('确认')
  await take('开始时间')
  // The end goes by the new start.
  await take('结束时间')
  const moments = await until(() => [...document.querySelectorAll('section:not([inert]) .van-cell__value')])
  // Start and end both fall in next year although no confirmed step turned the year: the reopened
  // sheet still stood there, and the end followed the start.
  expect(moments.filter(({ textContent }) => textContent.startsWith(nextYear))).toHaveLength(2)
})

/** Opens a form for a meeting that is to be held, and fills it. */
async function fillLaunch(demo: Demo, edition: 'classic' | 'revised'): Promise<string> {
  const path = edition === 'classic' ? `${classic}launch` : `${revised}meetinglaunch`
  openScreen(path, edition === 'classic' ? { ...category(demo), modelType: 1 } : { type: 1 })
  await ready()
  // Uses the start in the next year, so that the meeting is still to come when it is looked at or
  // called off.
  const rows = {
    classic: ['title', 'nextYear', 'end', 'classicPlace', 'branch', 'people', 'text'],
    revised: ['title', 'category', 'nextYear', 'end', 'place', 'branch', 'people', 'editor'],
  }
  for (const row of rows[edition]) {
    await fill[row]()
    await arrived()
  }
  // The caller compares this path with that of the top window to see whether the form has closed.
  return path
}

test.for(['classic', 'revised'] as const)('%s: launched, seen by a member, changed and called off', async edition => {
  const demo = await openApp({ phone: officers[edition] })
  const form = await fillLaunch(demo, edition)
  const member = account(demo, edition === 'classic' ? '13800000002' : '13800000004')
  // Replaces the two people chosen before by the member who will look at the meeting. The text x
  // is there to be waited for, as proof that the form has taken the event.
  topWindow()!.fire('joinpeople', { selectArr: [{ id: member._id, name: member.name }], joinpeople: 'x' })
  await see('x')
  button().click()
  await until(() => expect(topWindow()!.path).not.toBe(form))
  // A new meeting is added at the end of the demo's list.
  const meeting = meetings(demo.tenant).at(-1)!
  expect(meetingState(meeting)).toBe(0)

  handTo(demo, member.phone)
  // The member is the only participant, so the first attendance is the member's own.
  const [{ _id: detailId }] = meeting.attendances
  if (edition === 'classic') openScreen(`${classic}detail`, { detaillsId: meeting._id, userId: meeting.userId })
  else openScreen(`${revised}myjoinmeetingdetails`, { detailId })
  await see('支部大会')

  handTo(demo, officers[edition])
  const params = { detaillsId: meeting._id, userId: meeting.userId, ...category(demo), modelType: 1 }
  // Kept so that the steps below can check that they return to this very window and not to a
  // second one like it.
  const detail = openScreen(edition === 'classic' ? `${classic}detail` : `${revised}meetingdetails`, params)
  await tap('变更')
  // The revised edition asks what to change and insists on a choice. The pattern is anchored so
  // that a longer text containing these words does not match.
  if (edition === 'revised') {
    await tap('确定')
    await said('请选择')
    await tap(/^变更会议信息$/)
  }
  await tap('确定')
  await ready()
  await type('标题', '支部大会改期')
  button().click()
  if (edition === 'revised') await tap('确定')
  await said(edition === 'classic' ? '提交成功' : '会议信息已变更')
  await until(() => expect(topWindow()).toBe(detail))
  // The new title has to appear in the detail that was open all along, so it must load again when
  // the form closes.
  await see('支部大会改期')

  await tap('变更')
  await tap('取消会议')
  const cancel = `app/${edition === 'classic' ? 'new' : ''}conference/disById`
  // Calling off fails twice, first without a network, which needs a dialog confirmed, then by the
  // server's answer, which only shows a passing message.
  for (const answer of [null, { success: false }]) {
    const stop = failing(demo, cancel, answer)
    await tap('确定')
    if (answer) await said('会议取消失败')
    else await tap('确认')
    stop()
  }
  // The choice to call off has not been made again, so it must have outlived both failures.
  await tap('确定')
  await said('会议信息已取消')
  await until(() => expect(topWindow()).toBe(detail))
  await see('删除')
  expect(meetingState(meeting)).toBe(-1)
})

test('a launch that fails keeps the form, says why, and never leaves out a picture', async () => {
  const demo = await openApp({ phone: officers.revised })
  const asked = watchRequests(demo)
  const saves = () => asked.filter(([endpoint]) => endpoint === 'app/conference/upBasic').length
  const form = await fillLaunch(demo, 'revised')
  await addPicture()
  // If the picture cannot be uploaded, the meeting must not be sent at all, or it would be stored
  // without it.
  demo.fail('file/uploadPublic', 'break')
  button().click()
  await see('上传失败！')
  await tap('确认')
  expect(saves()).toBe(0)
  demo.fail('file/uploadPublic', null)

  // The server's own message is shown in a dialog; without one a general text passes by. An answer
  // that does not say success at all counts as a failure too.
  const failures: [answer: object | null, said: string, alert: boolean][] = [
    [null, '无网络连接！', true],
    [{ success: false, message: '结束时间不能早于开始时间' }, '结束时间不能早于开始时间', true],
    [{ success: false }, '发布失败', false],
    [{}, '发布失败', false],
  ]
  for (const [answer, text, alert] of failures) {
    const stop = failing(demo, 'app/conference/upBasic', answer)
    button().click()
    await see(text)
    if (alert) await tap('确认')
    // The last two cases show the same text, so what is left of one must be cleared before the
    // next, or it would be taken for the new message.
    dropDialogs()
    await gone(text)
    stop()
  }
  expect(topWindow()!.path).toBe(form)
  // The failed attempts have been counted as well, so only the difference tells how often the
  // final send went out.
  const before = saves()
  button().click()
  // Pressed again with no wait in between, while the first send is still under way: it is turned
  // down, and only one request leaves.
  button().click()
  expect(pendingToast()).toBe('请勿重复提交！')
  await said('发布成功')
  expect([saves() - before, meetings(demo.tenant).at(-1)!.images.length]).toEqual([1, 1])
})

test.for([
  ['classic', '提交成功'],
  ['revised', '发布成功'],
] as const)(
  '%s: a meeting lasts an hour unless someone says otherwise, and never ends before it has begun',
  async ([edition, done]) => {
    const demo = await openApp({ phone: officers[edition] })
    await fillLaunch(demo, edition)
    // A year after the start that was filled in, and so also after the end, which the form then
    // has to object to.
    const later = Number(nextYear) + 1
    await take('开始时间', `${later}年`)
    button().click()
    await said('结束时间应在开始时间之后')
    // Taking the end again without turning anything accepts what the sheet offers, which now goes
    // by the later start.
    await fill.end()
    button().click()
    await said(done)
    const { start, end } = meetings(demo.tenant).at(-1)!
    // An hour is 3,600,000 milliseconds.
    expect([start.slice(0, 4), Date.parse(end) - Date.parse(start)]).toEqual([String(later), 3_600_000])
  },
)

test('a changed record keeps what its form does not show', async () => {
  const demo = await openApp({ phone: officers.classic })
  const meeting = meetings(demo.tenant).find(({ modelType }) => modelType === 2)!
  // Gives the record something that the form shows only as a number of meetings, to see that the
  // ids survive the change.
  meeting.correlationIdList = '11,12'
  const before = structuredClone(meeting)
  // A record without pictures and materials could not show that they are kept, so this makes sure
  // of them first.
  expect([meeting.images.length, meeting.materials.length]).toEqual([1, 2])
  openScreen(`${classic}changemsg`, { ...category(demo), meetid: meeting._id, modelType: 2 })
  await see('变更会议信息')
  // What is on record has already taken place, so calling it off is not offered.
  expect(find('取消会议')).toBeUndefined()
  await tap('确定')
  await ready()
  await see('2个会议')
  await type('标题', '九月党课')
  button().click()
  await said('提交成功')
  // Compares the whole record, so that any other field the form emptied or rewrote would show.
  expect(meeting).toEqual({ ...before, title: '九月党课' })
})

test('a change loads the meeting before it can be sent, and touches only what the organiser did', async () => {
  const demo = await openApp({ phone: officers.revised })
  // A meeting still to come is needed, hence the comparison with the present moment as text.
  const meeting = meetings(demo.tenant).find(({ type, start }) => type === 201 && start > momentText())!
  Object.assign(meeting, { images: ['1', '2'], materials: [['3', '议程.docx']] })
  // Whoever has asked leave has not asked in vain, and can go on in the screen that is open.
  meeting.attendances[0].leaveState = 'asked'
  // Sets aside the id and the attendances: the rest is compared as a whole, the attendances
  // separately below.
  const { _id: __, attendances, ...before } = structuredClone(meeting)
  demo.fail('app/conference/findById', 'break')
  openScreen(`${revised}changemsgdetails`, { meetid: meeting._id })
  await see('网络请求失败！')
  await tap('确认')
  demo.fail('app/conference/findById', null)
  // The first load has failed, and the form offers to load again instead of empty rows that could
  // overwrite the meeting.
  await tap('重新加载')
  await tap('删除图片1')
  await tap('议程.docx')
  // A document can only be looked at here: the tap brings a hint and leaves it attached.
  await said('请到PC端编辑')
  await tap('提交')
  await tap('确定')
  await said('会议信息已变更')
  expect(meeting).toMatchObject({ ...before, images: ['2'] })
  // Equal ids and leave states mean that the attendances were kept and not created anew for the
  // same people.
  const parts = (list: typeof attendances) => list.map(({ _id, leaveState }) => [_id, leaveState])
  expect(parts(meeting.attendances)).toEqual(parts(attendances))
})

test('the first step of a record can be taken again, for the same meeting', async () => {
  const demo = await openApp({ phone: officers.revised })
  const count = meetings(demo.tenant).length
  openScreen(`${revised}recordlaunch`, { type: 1, mode: 'jilu' })
  await ready()
  for (const row of ['title', 'category', 'start', 'end', 'place', 'branch', 'people', 'editor']) {
    await fill[row]()
    await arrived()
  }
  await addPicture()
  await tap('下一步')
  await see('应出席人员2人，已选择0人')
  // The first step already stores the meeting, before anybody has been marked as present.
  expect(meetings(demo.tenant).at(-1)).toMatchObject({ type: 102, title: ' 支部大会 ', images: [expect.any(String)] })
  await tap('上一步')
  await tap('删除图片1')
  await type('标题', '支部大会记录')
  await tap('下一步')
  await see('应出席人员2人，已选择0人')
  // Going back and on again changes that same record, and the removed picture is gone from it as
  // well.
  expect(meetings(demo.tenant).at(-1)).toMatchObject({ title: '支部大会记录', images: [] })
  // Taking the step twice must add one meeting and not two.
  expect(meetings(demo.tenant)).toHaveLength(count + 1)
})

test('what the pickers of a record hand back', async () => {
  const demo = await openApp({ phone: officers.classic })
  const asked = watchRequests(demo)
  openScreen(`${classic}addoldmeets/launch`, { ...category(demo), modelType: 2 })
  await ready()
  await tap('签到人员')
  await said('请先选择参会人员')
  // The default branch was picked by nobody: the first pick clears the people, the same one again does not.
  for (const kept of [false, true]) {
    await fill.people()
    await see('陈建国...等2人参加会议！')
    await fill.branch()
    await arrived()
    // The first round clears the people because the branch changes hands from the default to a
    // choice; the second picks the same branch and leaves them.
    expect(!!find('陈建国...等2人参加会议！')).toBe(kept)
  }
  await tap('签到人员')
  // Ticked against the order of the participants: the text names whoever was ticked first, and the
  // ids are sent in that order, 30007 before 30001.
  await tap('曹宁')
  await tap('陈建国')
  await tap('确认')
  await see('曹宁...等2人已签到！')
  await tap('请假人员')
  // The second tick on 曹宁 takes the first one back, which leaves one person on leave.
  for (const name of ['曹宁', '陈建国', '曹宁']) await tick(name)
  await tap('确认')
  await see('陈建国...等1人已请假！')
  await tap('关联会议')
  await tap(titled('M月党员大会', daysAgo(60)))
  await enter('请输入', '办公室')
  await tap('搜索')
  // The search hides the meeting ticked before, yet it stays chosen: the row counts two in the
  // end.
  await until(() => expect(document.querySelectorAll('section:not([inert]) label')).toHaveLength(1))
  await tap('办公室党支部党员大会')
  await tap('确认')
  await see('办公室党支部党员大会…2个会议')
  for (const row of ['title', 'start', 'end', 'classicPlace', 'text']) await fill[row]()
  button().click()
  await said('提交成功')
  // The expected order is not that of ticking: the meeting ticked last comes first, both in the
  // row's text and in the ids sent.
  const related = ['办公室党支部党员大会', titled('M月党员大会', daysAgo(60))].map(
    title => meetings(demo.tenant).find(it => it.title === title)!._id,
  )
  expect(asked.find(([endpoint]) => endpoint.endsWith('addConference'))![1]).toMatchObject({
    toUserIds: '30007,30001',
    leaveUserIds: '30001',
    correlationIdList: related.join(),
  })
})

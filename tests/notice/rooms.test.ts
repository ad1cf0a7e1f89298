/*
 * Tests the booking of meeting rooms: finding a free one, applying, the manager's answer, and
 * adding a room. The first and last tests work the screens, while the one on overlaps talks to the
 * server alone, with times counted in hours from now. The state of a room is not set by anybody
 * but follows from its bookings, so tests read it again after each decision.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { rooms } from '../../demo/notice/rooms'
import type { Demo } from '../../demo/server'
import { momentText } from '../../src/core/kit/forms/moment_sheet'
import { joinedNames } from '../../src/notice/rooms/room_forms'
import { pendingToast } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import { take } from '../form_filling'
import { picture, willChoose } from '../media'
import {
  answered,
  answering,
  askAs,
  find,
  gone,
  handTo,
  onScreen,
  openApp,
  openScreen,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'

const folder = 'gaiban/manage/room/'
const [manager, member, other] = ['13800000003', '13800000004', '13800000005']
/**
 * Screens beneath are inert but still in the document; this keeps their rows and cards out.
 */
const inView = (selector: string) => [...document.querySelectorAll<HTMLElement>(`section:not([inert]) ${selector}`)]

async function type(label: string, text: string): Promise<void> {
  const named = await see(label)
  await userEvent.fill(named.closest('.van-field')!.querySelector('input, textarea')!, text)
}
/**
 * Waits for the message that is on show, so a test can go on as soon as it appears.
 */
const said = (text: string) => until(() => expect(pendingToast()).toBe(text))

const year = (later: number) => `${new Date().getFullYear() + later}年`

/** From now until a year later. */
async function chooseYear(): Promise<void> {
  await take('开始时间')
  await take('结束时间', year(1))
}

const roomCalled = (demo: Demo, wanted: string) => rooms(demo.tenant).find(({ name }) => name === wanted)!._id

const request = { activityContent: '读书会', host: '林雪', phone: '1', joinNum: '2', userNameList: '林雪' }
const soon = (hours: number) => momentText(Date.now() + hours * 3_600_000)
/**
 * Books past the screens, from and to being hours from now; -1 began an hour ago and 0.5 is in
 * thirty minutes.
 */
const book = (demo: Demo, phone: string, room: string, from: number, to: number) =>
  askAs(demo, phone, 'app/meetingApplyFor/upsert', {
    ...request,
    meetingRoomId: roomCalled(demo, room),
    startTime: soon(from),
    endTime: soon(to),
  })

/**
 * As the tests below show, 0 is a free room, 1 one with a booking that waits for an answer, and 2
 * one whose booking was granted.
 */
async function stateOf(demo: Demo, wanted: string): Promise<number> {
  const { data } = await askAs(demo, member, 'app/meetingRoom/queryById', { roomId: roomCalled(demo, wanted) })
  return data.state
}

test('a member finds a free room, books it, and hears what the manager says', async () => {
  const demo = await openApp({ phone: member })
  openScreen(`${folder}applyRoom`)
  await see('申请会议室')
  await answered()
  expect([find('预约审批'), find('添加会议室')]).toEqual([undefined, undefined])
  await tap('申请会议室')
  await tap('按时间找空闲')
  await tap('结束时间')
  await said('请选择会议开始时间')
  // No picker may have opened behind the message.
  expect(find('确认')).toBeUndefined()
  await chooseYear()
  await see('谈心谈话室')
  // Neither those that are booked nor one that is out of use.
  expect(inView('.paged-list button').map(row => row.querySelector('.font-medium')!.textContent)).toEqual([
    ...['谈心谈话室', '书记接待室', '港区现场会议室', '青年之家', '老干部活动中心会议室', '视频会商室'],
  ])
  await tap('谈心谈话室')
  await see('暂无预约')
  await tap('申请使用')
  const form = topWindow()!
  await type('活动标题', '青年读书会')
  await take('开始时间')
  await take('结束时间')
  // Moves the start a year past the end; both are then taken again in the right order.
  await take('开始时间', year(1))
  await tap('提交')
  await said('结束时间应在开始时间之后')
  await take('开始时间', year(0))
  await take('结束时间', year(1))
  for (const label of ['主持人', '联系电话']) await type(label, '林雪')
  // Only the digits are kept, so '12' is sent.
  await type('参与人数', '约12人')
  await tap('提交')
  await said('请选择参与人员')
  await type('参与人员', '外请专家')
  await tap('选择')
  await onScreen(`${folder}joinpeople`)
  // Fired at the opener, the form beneath, which takes the names and puts them before the guest
  // typed by hand.
  topWindow()!.opener!.fire('joinpeople', {
    selectArr: [
      { id: '1', name: '何晨' },
      { id: '2', name: '马瑞' },
    ],
  })
  topWindow()!.close()
  await answered()

  // Somebody else has been faster.
  const stop = answering(demo, 'app/meetingApplyFor/upsert', { success: false })
  // The refusal must leave the form open with all its fields, as the second attempt sends them
  // without typing anything again.
  await tap('提交')
  await said('发布失败')
  stop()
  const asked = watchRequests(demo)
  await tap('提交')
  await said('发布成功')
  expect(asked[0][1]).toMatchObject({ joinNum: '12', userNameList: '何晨、马瑞、外请专家', remarks: '' })
  expect(form.closed).toBe(true)
  await onScreen(`${folder}roomdetail`)
  await gone('暂无预约')
  topWindow()!.close()
  await see('书记接待室')
  // The list of free rooms lay beneath all this time, and has to drop the room that was just
  // booked.
  await gone('谈心谈话室')

  handTo(demo, manager)
  openScreen(`${folder}applyRoom`)
  await tap('预约审批')
  await see('待审批(4)')
  // Looked up on each call, because an answer moves the card to another place.
  const card = () => inView('article').find(({ textContent }) => textContent!.includes('青年读书会'))
  const press = (at: number) => card()!.querySelectorAll<HTMLElement>('footer button')[at].click()
  await until(() => expect(card()).toBeTruthy())
  // Blanks are no reason, and a refusal needs one.
  await userEvent.fill(card()!.querySelector('textarea')!, '  ')
  press(0)
  await said('请填写不同意的理由')
  await userEvent.fill(card()!.querySelector('textarea')!, '时间太长')
  const refused = answering(demo, 'app/meetingApplyFor/noPass', { success: false })
  press(0)
  await settled()
  // An answer that did not arrive must not cost the manager the text.
  expect(card()!.querySelector('textarea')!.value).toBe('时间太长')
  refused()
  press(0)
  await said('已拒绝')
  await see('待审批(3)')
  // Another card has just moved to where the finger is.
  inView('article footer button')[1].click()
  await settled()
  await see('待审批(3)')
  // It now stands among those that have an answer.
  await until(() => expect(card()!.textContent).toMatch(/驳回.*时间太长$/))
  // A refused booking no longer holds the room.
  expect(await stateOf(demo, '谈心谈话室')).toBe(0)
})

test('two bookings of a room never overlap, and its state follows them', async () => {
  const demo = await openApp()
  const room = '书记接待室'
  expect(await stateOf(demo, room)).toBe(0)
  expect((await book(demo, member, room, 0, 2)).success).toBe(true)
  expect(await stateOf(demo, room)).toBe(1)
  // Tried against the booking from 0 to 2. The first four overlap its end, its start, all of it
  // and a part within; the fifth has no length. From 2 to 3 just touches it and is accepted, but
  // not twice, since it then stands in its own way.
  const tries: [from: number, to: number, done: boolean][] = [
    [1, 3, false],
    [-1, 1, false],
    [-1, 5, false],
    [0.5, 1, false],
    [3, 3, false],
    [2, 3, true],
    [2, 3, false],
  ]
  for (const [from, to, done] of tries) {
    const free = await askAs(demo, other, 'app/meetingApplyFor/getCanUserAppointmentList', {
      startTime: soon(from),
      endTime: soon(to),
    })
    // The search for free rooms and the booking itself have to agree on every row.
    expect(!!free.data?.some(({ name }: { name: string }) => name === room)).toBe(done)
    expect((await book(demo, other, room, from, to)).success === true).toBe(done)
  }
  const pending = await askAs(demo, manager, 'app/meetingApplyFor/query', { 'state|integer': '0', size: '10' })
  // The newest comes first, so the booking from 2 to 3 stands before the one from 0 to 2.
  const [later, first] = pending.data.data
  const decide = (how: string, { _id }: { _id: string }, phone = manager) =>
    askAs(demo, phone, `app/meetingApplyFor/${how}`, { meetApplyForId: _id, remarks: '改期' })
  expect((await decide('pass', first, member)).success).toBeFalsy()
  await decide('pass', first)
  expect(await stateOf(demo, room)).toBe(2)
  await decide('noPass', later)
  // A refusal is final, even for the manager, and it frees the time for the next booking.
  expect((await decide('pass', later)).success).toBeFalsy()
  expect((await book(demo, other, room, 2, 3)).success).toBe(true)
})

test('another choice of participants replaces the last one and keeps what was typed', () => {
  const none: string[] = []
  const cases: [text: string, before: string[], chosen: string[], names: string][] = [
    ['', none, ['甲', '乙'], '甲、乙'],
    ['丙、', none, ['甲'], '甲、丙'],
    ['甲、乙、丙', ['甲', '乙'], ['乙'], '乙、丙'],
    ['甲、丁、、丙', ['甲', '乙'], ['戊', '甲'], '戊、甲、丁、丙'],
  ]
  // Names of the last choice are taken out of the text, the new ones go in front, and the typed
  // ones stay. From 甲、丁、、丙 with 甲 and 乙 chosen before, 丁 and 丙 remain, the empty place is dropped,
  // and 戊、甲 lead.
  for (const [userNameList, $chosen, chosen, names] of cases) {
    expect(joinedNames(chosen, { userNameList, $chosen }).userNameList).toBe(names)
  }
})

test('a manager adds a room with its picture; a room that is out of use opens nothing', async () => {
  const demo = await openApp({ phone: manager })
  openScreen(`${folder}applyRoom`)
  await tap('添加会议室')
  await type('名称', '江景会议室')
  // The written numeral is no digit here, so just the '0' is kept.
  await type('可容纳人数', '二0人')
  await tap('提交')
  await said('请填写会议室描述')
  await type('描述', '临<b>江</b>')
  willChoose(await picture(20, 10))
  await tap('添加图片')
  await tap('从手机相册选择')
  await see('删除图片1')
  await tap('添加图片')
  await tap('从手机相册选择')
  await see('对不起您不能再添加图片了')
  await tap('确认')
  const asked = watchRequests(demo)
  await tap('提交')
  await said('添加成功')
  // The picture is uploaded on submitting, before the room, which needs its number.
  expect(asked.map(([endpoint]) => endpoint)).toEqual(['file/uploadPublic', 'app/meetingRoom/upsert'])
  await tap('申请会议室')
  await tap('临<b>江</b>...')
  await see('临<b>江</b>')
  await see(/^\d{4}-\d\d-\d\d \d\d:\d\d添加$/)
  topWindow()!.close()
  expect(rooms(demo.tenant)[0]).toMatchObject({ holdPeople: '0', image: expect.stringMatching(/^\d+$/) })
  const list = topWindow()
  // The list grows as it is scrolled, so each try scrolls on until the row that is out of use has
  // been loaded.
  const closed = await until(() => {
    inView('.paged-list')[0].parentElement!.scrollTo(0, 10_000)
    const row = inView('.paged-list button').find(({ textContent }) => textContent!.includes('已停用'))
    expect(row).toBeTruthy()
    return row!
  })
  closed.click()
  await settled()
  expect(topWindow()).toBe(list)
})

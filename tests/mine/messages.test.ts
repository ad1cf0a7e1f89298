/*
 * Checks the message centres of both styles: which window each type of message opens, which types
 * only speak in a box, and when a message counts as read. The opening tests replace the answer to
 * systemMessage/query with a list built from their cases, so a case's position links its row, its
 * message id and the expected window. The others use messages that the demo itself produces, and
 * compare the unread number on the server with what the list shows.
 */
import { expect, test } from 'vitest'
import { meetings } from '../../demo/meets/meetings'
import { notices } from '../../demo/notice/notices'
import { notifyPerson } from '../../demo/phone/phones'
import { dropDialogs } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import {
  account,
  answered,
  answering,
  askAs,
  find,
  gone,
  moduleOf,
  onScreen,
  openApp,
  openScreen,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'

/**
 * path is the screen and id the window's name without .html. The revised test takes the path as
 * the id where none is given.
 */
type Case = [type: number | string, typeId: string, path: string, params?: object, id?: string]

/**
 * The position runs through id, title and content: case 3 is m3 and is tapped as 第3条.
 */
const listOf = (cases: [type: number | string, typeId: string, ...unknown[]][]) => ({
  data: cases.map(([type, typeId], at) => ({
    _id: `m${at}`,
    type,
    typeId,
    title: `第${at}条`,
    content: `内容${at}`,
    createTime: '2026-03-08 09:30',
  })),
  page: 1,
  pages: 1,
})

test('the revised centre opens each record under the window that others look for', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const [meeting] = meetings(demo.tenant).filter(({ type }) => type === 201)
  // One screen can serve under several names: type 1230 opens the general simpleone/index, but its
  // window is called partyExperice after the module.
  const cases: Case[] = [
    [4, '5', 'exam/header', {}, '../exam/header'],
    [701, '5', 'forum/groupDetail', { groupId: '5' }],
    [802, '5', 'manage/mailboxDetail', { mailboxId: '5' }],
    ['811', '5', 'manage/commentNotice', { noticeId: '5' }],
    [812, '5', 'manage/AnnouncDetail', { noticeId: '5' }],
    [831, '5', 'manage/activityDetail', { activityId: '5' }],
    [880, meeting._id, 'funmodule/conferActivities/meeting/myagenda', { type: 2 }, 'myagenda'],
    [1201, '5', 'manage/partyMemberDeveloper/joinApplyer', { type: 5 }, 'joinApplyer'],
    [1220, '5', 'manage/workPlan/finishWait', {}, 'finishWait'],
    [1230, '2', 'funmodule/affair/simpleone/index', { moduleCode: 'partyExperice' }, 'partyExperice'],
  ]
  // These follow the ten cases above, so their positions start at 10. Where 内容 and a number is
  // expected, the box repeats the message's own content; the other types have fixed words.
  const spoken: [number, string][] = [
    [900, '内容10'],
    [901, '党费缴纳提醒不支持点击奥！'],
    [1200, '内容12'],
    [1221, '内容13'],
    [1600, '不支持的消息类型!'],
    [849, '不支持的消息类型!'],
    [881, '不支持的消息类型!'],
  ]
  answering(demo, 'systemMessage/query', listOf([...cases, ...spoken]))
  const centre = openScreen('/gaiban/mine/myMessage')
  for (const [at, [, , path, params = {}, id = path]] of cases.entries()) {
    await tap(`第${at}条`)
    await onScreen(`gaiban/${path}`)
    expect(topWindow()).toMatchObject({ id: `${id}.html`, params })
    // The ids are mostly made up, so a detail may answer with a box. Waiting first lets
    // dropDialogs remove it before the next row is tapped.
    await answered()
    dropDialogs()
    topWindow()!.close()
  }
  for (const [at, [, said]] of spoken.entries()) {
    await tap(`第${at + cases.length}条`)
    await see('提示')
    expect(document.querySelector('.dialogs')?.textContent).toContain(said)
    await tap('确认')
    expect(topWindow()).toBe(centre)
  }
})

test('the classic centre tells the server first, and looks again when a record is left', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const meeting = meetings(demo.tenant).find(({ type }) => type < 100)!
  const cases: Required<Case>[] = [
    [4, '5', 'gaiban/exam/header', {}, 'header'],
    [802, '5', 'dy/theme/consultation/mailboxDetail', { mailboxId: '5' }, 'mailboxDetail'],
    [811, '5', 'dy/manage/inform/detail', { detailid: '5' }, 'detail'],
    [831, '5', 'dy/theme/activity/detail', { activityid: '5' }, 'detail'],
    [850, meeting._id, 'dy/theme/meets/detail', { detaillsId: meeting._id, modelType: 1 }, 'detail'],
    [1202, '5', 'dy/manage/partyMemberDeveloper/myjoinExperise', {}, 'myjoinExperise'],
    [1600, '5', 'dy/theme/task/detail', { dId: '5' }, 'task/detail'],
  ]
  // Behind the seven cases stand 812, 99 and 1230 at 7 to 9, which open nothing here, and 901 at
  // 10, which only speaks.
  answering(demo, 'systemMessage/query', listOf([...cases, [812, '5'], [99, '5'], [1230, '1'], [901, '5']]))
  const centre = openScreen('/dy/mine/myMessage')
  await see('第0条')
  const asked = watchRequests(demo)
  const names = () => asked.map(([name]) => name)
  for (const [at, [, , path, params, id]] of cases.entries()) {
    // Emptied for each row, so that asked[0] is the first request this tap caused.
    asked.length = 0
    await tap(`第${at}条`)
    await onScreen(path)
    expect(topWindow()).toMatchObject({ id: `${id}.html`, params })
    expect(asked[0]).toMatchObject(['systemMessage/getSystemMessage', { messageId: `m${at}` }])
    // No record has that id.
    await answered()
    dropDialogs()
    topWindow()!.close()
    // Leaving the record must make the centre load its list again. The path is in the array only
    // to name the failing case.
    await until(() => expect([path, ...names()]).toContain('systemMessage/query'))
  }
  asked.length = 0
  for (const at of [7, 8, 9]) await tap(`第${at}条`)
  await tap('第10条')
  await see('党费缴纳提醒不支持点击奥！')
  await tap('确认')
  // The server is told of all four even though no window opens, and the list is not loaded again,
  // since nothing was left.
  expect([topWindow(), names()]).toEqual([centre, Array(4).fill('systemMessage/getSystemMessage')])
  demo.fail('systemMessage/getSystemMessage', 'break')
  // This type normally opens a screen, but if the server cannot be told, the centre stays on top.
  await tap('第2条')
  await see('网络请求失败！')
  await tap('确认')
  expect(topWindow()).toBe(centre)
})

test('a message that was opened is read from the next load on, and a new one stands on top', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const { _id } = account(demo, '13800000001')
  const text = '您申请加入“江滩合唱团”已通过'
  // Type 901 speaks in a box, so the centre is not left and does not reload by itself, which keeps
  // the old state visible below.
  notifyPerson(demo.tenant, _id, { type: '901', typeId: '7', title: '刚刚到达', text })
  const unread = async () => (await askAs(demo, '13800000001', 'systemMessage/queryUnreadMessageNum')).data
  const before = await unread()
  openScreen('/dy/mine/myMessage')
  const state = async () => (await see('刚刚到达')).closest('button')!.textContent
  expect(await state()).toContain('未阅')
  await tap('刚刚到达')
  await tap('确认')
  // The server counts one unread less at once, while the row still says 未阅 until the list is
  // loaded again.
  expect([await state(), await unread()]).toEqual([expect.stringContaining('未阅'), before - 1])
  topWindow()!.reload()
  await until(async () => expect(await state()).toContain('已阅'))
})

test('a list that did not come says nothing of the network, and can be asked for again', async () => {
  const demo = await openApp({ phone: '13800000003' })
  demo.fail('systemMessage/query', 'break')
  openScreen('/gaiban/mine/myMessage')
  await see('没有加载成功')
  // The failure is shown in place of the list, with a button to retry, and not as the usual
  // network message.
  expect(find('网络请求失败！')).toBeUndefined()
  demo.fail('systemMessage/query', null)
  await tap('重新加载')
  await gone('没有加载成功')
  await see('党费缴纳提醒')
})

test('a new notice adds one unread message, and opening it anywhere takes that away', async () => {
  const demo = await openApp()
  const member = '13800000002'
  const unread = async () => (await askAs(demo, member, 'systemMessage/queryUnreadMessageNum')).data
  const before = await unread()
  // Just this one member receives the notice, so the unread number must rise by exactly one.
  const { _id: userIds } = account(demo, member)
  const { _id: functionId } = moduleOf(demo, 'tongZhiGongGao')
  const sent = { functionId, title: '值守安排', postBumenName: '办公室', content: '今晚八点前请回复。', userIds }
  await askAs(demo, '13800000001', 'newnotice/insert', sent)
  expect(await unread()).toBe(before + 1)
  const [{ _id }] = notices(demo.tenant)
  // The notice is opened by its own endpoint without going through the message centre, and its
  // message must still count as read.
  await askAs(demo, member, 'newnotice/findByNewDetailId', { newDetailId: _id })
  expect(await unread()).toBe(before)
})

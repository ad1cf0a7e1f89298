/*
 * Checks what the classic meeting screens offer a member and an organiser, first as a bare table
 * of states and then by tapping through list, detail and launch. The screen tests run against one
 * demo server per test, whose records they read for the expected numbers and sometimes alter
 * before a screen opens. A failure set on an endpoint holds until it is set back to null, so a
 * retry has to come after that.
 */
import { expect, test } from 'vitest'
import { attendanceState } from '../../demo/meets/meetings'
import { daysAgo, titled } from '../../demo/tenant/module_records'
import { leaveButton, organiserRights, signInButton } from '../../src/meets/detail/attendance_buttons'
import { useTransport } from '../../src/platform/http'
import { topWindow } from '../../src/platform/windows/windows'
import { askAs, enter, find, gone, meetingCalled, onScreen, openApp, openScreen, see, tap, until } from '../phone'

const officer = '13800000001'

const open = (page: string, params: object) => openScreen(`dy/theme/meets/${page}`, params)
const category = { allid: '7012', alname: '三会一课', frameworkType: '0', modelType: 1 }

test('what a member can tap follows from the states of the meeting and of the member', () => {
  const off = (text: string) => ({ text, enabled: false })
  const signIn = { text: '会议签到', enabled: true }
  // The index is the member's own state, 0 to 7: whoever signed in or came late keeps that word
  // after the end, and states 5 to 7 all read as absent.
  const ended = [
    off('会议签到'),
    off('会议签到'),
    off('已签到'),
    off('迟到'),
    off('已请假'),
    ...Array(3).fill(off('缺勤')),
  ]
  // Each row is a meeting state with eight buttons by the member's own state. Own state 3, for
  // example, can still sign in while the meeting is in state 1, but reads 迟到 and is disabled in
  // state 2.
  const cases: [meeting: number, byOwnState: { text: string; enabled: boolean }[]][] = [
    [0, Array(8).fill(off('会议签到'))],
    [1, [signIn, signIn, off('已签到'), signIn, signIn, signIn, signIn, signIn]],
    [2, [signIn, signIn, off('已签到'), off('迟到'), signIn, signIn, signIn, signIn]],
    [3, ended],
    [4, ended],
    [5, ended],
  ]
  for (const [meeting, expected] of cases) {
    // The meeting state stands on both sides only so that a failed comparison shows which row it
    // was.
    expect([meeting, expected.map((_, own) => signInButton(meeting, own))]).toEqual([meeting, expected])
    for (const [own, text] of [
      [4, '已通过'],
      [6, '待审核'],
      [7, '请假驳回'],
    ] as const)
      expect(leaveButton(meeting, own)).toEqual({ text, enabled: true })
    // Without a request for leave the button is enabled in meeting state 0 alone, while an
    // answered or waiting request above can be opened in every state.
    for (const own of [0, 1, 2, 3, 5])
      expect(leaveButton(meeting, own)).toEqual({ text: '请假', enabled: meeting === 0 })
  }
  const rights = [0, 1, 2, 3].map(meeting => organiserRights(meeting, false))
  expect(rights.map(({ change }) => change)).toEqual([true, false, false, false])
  expect(rights.map(({ ticket }) => ticket)).toEqual([false, true, true, false])
  // With the second argument true, a change is allowed even in state 5, which lies outside the
  // four states above.
  expect(organiserRights(5, true).change).toBe(true)
})

test('each category has its own list and search, and a launch button for those who manage it', async () => {
  const demo = await openApp({ phone: officer })
  demo.fail('reuseFunctionCategory/findCategoryByParentId', 'break')
  open('list', category)
  await tap('确认')
  demo.fail('reuseFunctionCategory/findCategoryByParentId', null)
  await tap('重新加载')
  await tap('党课')
  await see('党课：廉洁从家出发')
  // The text belongs to a meeting of another category, so the empty result shows that a search
  // stays within the chosen one.
  await enter('请输入', titled('M月党员', daysAgo(60)))
  await tap('搜索')
  await see('暂无会议')
  await tap('党员大会')
  await see(titled('M月党员大会', daysAgo(60)))

  await tap('党小组会')
  await see('组织生活会准备会')
  // The launch button goes by category: this officer gets it for 支部委员会 but not for 党小组会.
  await gone('发布')
  await tap('支部委员会')
  await see('支部委员会：布置近期工作')
  await tap('发布')
  // The launch form must get exactly these params, while the detail screen may get more, hence the
  // looser match below.
  const handedOn = {
    type: 0,
    classifystate: '701201',
    classifystateText: '支部委员会',
    modelType: 1,
    actCode: 'threeLessonsZhiBuWeiYuanHui',
  }
  await onScreen('dy/theme/meets/launch')
  expect(topWindow()?.params).toEqual(handedOn)
  topWindow()?.close()
  await tap('支部委员会：布置近期工作')
  await onScreen('dy/theme/meets/detail')
  expect(topWindow()?.params).toMatchObject(handedOn)

  // With frameworkType 1 the screen carries the name it was given and has no category 党员大会 to
  // choose.
  open('list', { ...category, frameworkType: 1, classifystateText: '工会会议' })
  await see('工会会议')
  expect(find('党员大会')).toBeUndefined()
})

test('a cancelled meeting can only be deleted; while the server refuses, it stays', async () => {
  const demo = await openApp({ phone: officer })
  open('list', category)
  await tap(titled('M月党员大会', daysAgo(60)))
  await see('已取消')
  expect(find('变更')).toBeUndefined()
  demo.fail('app/newconference/delById', 'refuse')
  await tap('删除')
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  await onScreen('dy/theme/meets/detail')
  demo.fail('app/newconference/delById', null)
  await tap('删除')
  await onScreen('dy/theme/meets/list')
  await gone(titled('M月党员大会', daysAgo(60)))
  // A list that failed to load would lack the deleted meeting too; another meeting still being
  // there rules that out.
  await see('办公室党支部党员大会')
})

test('the management tab lists everybody once as read or unread, and reminds until all have read', async () => {
  const demo = await openApp({ phone: officer })
  const meeting = meetingCalled(demo, '党课：廉洁从家出发')
  // Counts from the demo's records rather than fixed numbers, so the expectations follow when the
  // records change. States 2 and 3 together make up those present.
  const inState = (...states: number[]) =>
    meeting.attendances.filter(part => states.includes(attendanceState(meeting, part))).length
  const all = meeting.attendances.length
  const params = { detaillsId: meeting._id, userId: meeting.userId, modelType: 1 }
  open('detail', params)
  await see(`实到人数：${inState(2, 3)}`)
  await tap('会议管理')
  for (const [label, count] of [
    ['已阅人员列表', all],
    ['应到人员列表', all],
    ['实到人员列表', inState(2, 3)],
    ['缺勤人员列表', inState(5)],
  ] as const) {
    const heading = await see(`${label}（${count}人）`)
    // The names stand in the element after the heading, joined by 、. An empty text would still
    // split into one part, so this works only while every count is at least 1.
    expect(heading.nextElementSibling?.textContent?.split('、')).toHaveLength(count)
  }
  await see('未阅人员列表(0人)')
  expect(find('再次提醒')).toBeUndefined()

  const next = meetingCalled(demo, '组织生活会准备会')
  open('detail', { ...params, detaillsId: next._id })
  await tap('会议管理')
  await tap('再次提醒')
  await see('提醒成功')
})

test('whoever has signed in counts at once; putting the ticket away keeps a half-written opinion', async () => {
  const demo = await openApp({ phone: officer })
  const meeting = meetingCalled(demo, '办公室党支部党员大会')
  const entry = { title: '', userName: '', bumenName: '', content: '出差在外', formatCreateTime: '' }
  // A waiting request has to exist before the screen opens, or there would be no row in which to
  // begin an opinion.
  Object.assign(meeting.attendances.at(-1)!, { leaveState: 'asked', leave: [entry] })
  let singId = ''
  useTransport(request => {
    // Picks the sign-in code out of the address the ticket asks for. A request without qrSinId/
    // yields an empty text, and the code found before is kept.
    singId = decodeURIComponent(request.url.split('qrSinId/')[1] ?? '') || singId
    return demo.fetch(request)
  })
  open('detail', { detaillsId: meeting._id, userId: meeting.userId, modelType: 1 })
  await tap('请假审批')
  await tap('驳回请假')
  await enter('请输入', '请线上参加')
  await tap('会议详情')
  await see('实到人数：0')
  await tap('签到二维码')
  await until(() => expect(singId).not.toBe(''))
  // Another member signs in by a direct request while the officer's ticket stays open, so the
  // screen has to learn of it by itself.
  await askAs(demo, '13800000002', 'app/newconference/sinConfer', { conferId: meeting._id, singId })
  await see(/刘晓梅签到成功/)
  await tap('取消')
  await see('实到人数：1')
  await tap('请假审批')
  // The words typed before the change of tab and the ticket are still in the field, so neither may
  // build the row anew.
  expect(((await see('请输入')) as HTMLTextAreaElement).value).toBe('请线上参加')
  await tap('会议管理')
  await see('实到人员列表（1人）')
})

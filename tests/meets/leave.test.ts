/*
 * Follows a request for leave from the member who asks to the officer who decides and back, in the
 * classic and the revised screens. Where both people take part, the app is opened again on the
 * same demo, so the second finds what the first left behind. The later tests write the state of an
 * attendance straight into the records to reach cases that are long to tap to: leave nobody asked
 * for, a decision made meanwhile, and deciding in the row.
 */
import { expect, test } from 'vitest'
import { attendanceState, meetings } from '../../demo/meets/meetings'
import type { Demo } from '../../demo/server'
import { daysAgo } from '../../demo/tenant/module_records'
import { pendingToast } from '../../src/platform/windows/dialogs'
import { askAs, enter, find, gone, handTo, onScreen, openApp, openScreen, partOf, see, tap } from '../phone'

const classic = { folder: 'dy/theme/meets/', officer: '13800000001', member: '13800000002' }
const revised = {
  folder: 'gaiban/funmodule/conferActivities/meeting/',
  officer: '13800000003',
  member: '13800000004',
}

/** A meeting for which nobody can sign in yet, at whatever time of day. */
const ahead = (demo: Demo, type: number) =>
  meetings(demo.tenant).find(meeting => meeting.type === type && !meeting.cancelled && meeting.start > tomorrow)!
/**
 * Compared as text, which orders moments rightly because the larger units come first at a fixed
 * width. The function above reads it only when called, after it has been set.
 */
const tomorrow = daysAgo(-1, 'YYYY-MM-DD HH:mm')

/**
 * Takes an approval form from empty to decided, and expects it on top with nothing filled in. Both
 * faults are named together at first, then only the one that is left; the confirmation repeats the
 * choice.
 */
async function decide(demo: Demo, endpoint: string, choice: string, opinion: string): Promise<void> {
  await tap('提交')
  expect(pendingToast()).toBe('请填写审核意见\n请选择审核结果')
  await enter('请输入', opinion)
  await tap('提交')
  expect(pendingToast()).toBe('请选择审核结果')
  await tap(choice)
  await tap('提交')
  await see(new RegExp(`的请假申请结果为 【${choice}】`))
  demo.fail(endpoint, 'refuse')
  await tap('确定')
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  demo.fail(endpoint, null)
  // Nothing is entered again after the refusal, so this passes only if the form has kept both the
  // opinion and the choice.
  await tap('提交')
  await tap('确定')
}

test('classic: leave is asked for, refused with a reason, and the member reads it', async () => {
  const demo = await openApp({ phone: classic.member })
  const { _id: detaillsId, userId } = ahead(demo, 0)
  const detail = { detaillsId, userId, modelType: 1 }
  openScreen(`${classic.folder}detail`, detail)
  await tap('请假')
  await enter('请输入', '出差在外')
  demo.fail('app/newconference/detail/userLeave', 'refuse')
  await tap('提交')
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  // A refused request must leave the member on the form; the next attempt sends the reason without
  // typing it again.
  await onScreen('dy/theme/meets/myleave')
  demo.fail('app/newconference/detail/userLeave', null)
  await tap('提交')
  // The button on the detail screen now shows the state of the request and leads to its text,
  // where nothing can be sent a second time.
  await tap('待审核')
  await see('【待审核】')
  expect(find('提交')).toBeUndefined()

  // Passing the demo on keeps its records; a fresh one would know nothing of the request.
  await openApp({ phone: classic.officer, again: demo })
  openScreen(`${classic.folder}detail`, detail)
  await tap('请假审批')
  await tap('出差在外')
  await onScreen('dy/theme/meets/approvaldetail')
  await decide(demo, 'app/newconference/detail/audLeave', '驳回请假', '请线上参加')
  await onScreen('dy/theme/meets/detail')
  await see('驳回')
  // What has been decided can be read, and not decided again.
  await tap('出差在外')
  await see('审核意见')
  expect(find('提交')).toBeUndefined()

  await openApp({ phone: classic.member, again: demo })
  openScreen(`${classic.folder}detail`, detail)
  await tap('请假驳回')
  await see('【驳回】')
  await see('请线上参加')
})

test('revised: leave without a reason is asked for and granted, and the counts follow', async () => {
  const demo = await openApp({ phone: revised.member })
  const meeting = ahead(demo, 101)
  // The revised screen for a member is opened by the id of the attendance, not by that of the
  // meeting, which the officer's screen below takes.
  const detailId = partOf(demo, meeting, revised.member)._id
  openScreen(`${revised.folder}myjoinmeetingdetails`, { detailId })
  await tap('请假申请')
  await see('提交请假信息')
  // No reason is entered here: unlike the opinion of whoever decides, it may stay empty in this
  // edition.
  await tap('提交')
  await tap('请假申请')
  await see('【待审核】')

  await openApp({ phone: revised.officer, again: demo })
  openScreen(`${revised.folder}manageleave`, { meetid: meeting._id })
  await see('待审批(1)')
  await tap('林雪')
  await decide(demo, 'app/conference/detail/audLeave', '批准请假', '同意')
  await see('待审批(0)')
  await tap('已审批(1)')
  await see('通过')
  await tap('林雪')
  await see('【批准请假】')

  await openApp({ phone: revised.member, again: demo })
  openScreen(`${revised.folder}myjoinmeetingdetails`, { detailId })
  await tap('请假申请')
  await see('【批准请假】')
})

test('who was put on leave without asking reads so, and nobody has to decide', async () => {
  const demo = await openApp({ phone: classic.member })
  const meeting = meetings(demo.tenant).find(({ modelType }) => modelType === 2)!
  const part = partOf(demo, meeting, classic.member)
  // Sets the state on record without any request text, so the screens have to show the approval
  // from this alone.
  part.recorded = 4
  openScreen(`${classic.folder}myleave`, { detailsid: meeting._id })
  await see('【批准请假】')
  expect(find('提交')).toBeUndefined()
  handTo(demo, classic.officer)
  // This screen is given the attendance itself, whereas the member's screen above goes by the
  // meeting and finds the member's own part.
  openScreen(`${classic.folder}approvaldetail`, { mymeetid: part._id })
  await see('刘晓梅')
  await see('【批准请假】')
  expect(find('提交')).toBeUndefined()
})

test('whoever decides too late reads what somebody else has decided', async () => {
  const demo = await openApp({ phone: classic.officer })
  const meeting = ahead(demo, 0)
  const part = partOf(demo, meeting, classic.member)
  const entry = { title: meeting.title, userName: '刘晓梅', bumenName: '', content: '出差在外', formatCreateTime: '' }
  Object.assign(part, { leaveState: 'asked', leave: [entry] })
  openScreen(`${classic.folder}approvaldetail`, { mymeetid: part._id })
  await enter('请输入', '同意')
  await tap('批准请假')
  const decided = { detailId: part._id, state: '0', content: '请线上参加' }
  // The other decision arrives after the form has been filled but before it is sent, which is the
  // moment the server has to turn the second one down.
  await askAs(demo, classic.officer, 'app/newconference/detail/audLeave', decided)
  await tap('提交')
  await tap('确定')
  await see('该请假已经审批')
  await tap('确认')
  // Once the message is confirmed, the form gives way to the opinion that was recorded first, and
  // the one typed here is dropped.
  await see('请线上参加')
  expect(find('提交')).toBeUndefined()
})

test('in the row only a refusal needs words, and they stay when the server says no', async () => {
  const demo = await openApp({ phone: classic.officer })
  const meeting = ahead(demo, 0)
  const part = partOf(demo, meeting, classic.member)
  const entry = { title: meeting.title, userName: '刘晓梅', bumenName: '', content: '出差在外', formatCreateTime: '' }
  Object.assign(part, { leaveState: 'asked', leave: [entry] })
  openScreen(`${classic.folder}detail`, { detaillsId: meeting._id, userId: meeting.userId, modelType: 1 })
  await tap('请假审批')
  await tap('驳回请假')
  // Blanks and line breaks alone do not count as an opinion.
  await enter('请输入', ' \n ')
  await tap('提交')
  expect(pendingToast()).toBe('请填写驳回意见')
  await enter('请输入', '请线上参加')
  demo.fail('app/newconference/detail/audLeave', 'refuse')
  await tap('提交')
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  expect(((await see('请输入')) as HTMLTextAreaElement).value).toBe('请线上参加')

  demo.fail('app/newconference/detail/audLeave', null)
  // A tap on the ticked box turns to the other one.
  await tap('驳回请假')
  await gone('请输入')
  // The two boxes exclude each other, and turning to approval also takes the field for words away.
  expect(['已通过', '驳回请假'].map(box => find(box)!.querySelector('input')!.checked)).toEqual([true, false])
  await tap('提交')
  await see('通过')
  await gone('提交')
  // Looks at the demo's record as well, so the new word on the screen cannot come from the screen
  // alone.
  expect(attendanceState(meeting, part)).toBe(4)
  await tap('会议管理')
  await see('待审批人员列表(0人)')
  await see('请假人员列表（1人）')
})

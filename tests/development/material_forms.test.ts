/*
 * Checks the forms that write documents, first as bare lists of checks and then on the screen. A
 * store that carries either a step or a procedure is given to a member of materialKinds, and
 * firstFault runs the resulting checks over a draft. The last test follows one talk record through
 * typing, refusal and acceptance, and shows that the opening parameters and folder decide which
 * endpoint receives it. Dates are reckoned from today, except where the clock itself is under
 * test.
 */
import dayjs from 'dayjs'
import { expect, test, vi } from 'vitest'
import { cdp } from 'vitest/browser'
import { type Check, type Draft, firstFault } from '../../src/core/client/form_check'
import { hasBegun } from '../../src/development/day_rules'
import { materialKinds } from '../../src/development/materials/material_forms'
import type { MaterialStore } from '../../src/development/materials/material_store'
import { stepOf } from '../../src/development/steps'
import { answered, answering, enter, openApp, openScreen, screenOnTop, see, tap, until, watchRequests } from '../phone'

const store = { endpoint: '', belongs: {} }
const procedure = { ...store, procedure: { procedureId: '1', userId: '2', names: '政治审查' } }
const step = (key: string): MaterialStore => ({ ...store, step: stepOf(key) })

/**
 * Counts backwards, so day(9) is nine days ago and day(-1) is tomorrow.
 */
const day = (ago: number) => dayjs().subtract(ago, 'day').format('YYYY-MM-DD')

test('each form says its first fault, in its own order', () => {
  const training = {
    title: '党章',
    crtTime: day(9),
    endTime: day(8),
    bumenName: '机关党委',
    hours: '8',
    achieve: '合格',
  }
  // The date lies thirty days ahead and still passes: a talk may be dated in the future, while a
  // training may not.
  const talk = { crtTime: day(-30), adress: '会议室', userName: '陈建国', post: '书记', content: '积极' }
  const { training: asTraining, talk: asTalk, opinion, report, text, single } = materialKinds
  // Several drafts spoil more than one field, and the message expected is that of the check that
  // runs first. An end on the same day as the start (day(9)) is allowed, an earlier one (day(10))
  // is not. Hours that do not begin with a digit, such as 'a1' or ' 12', are not a number; '1.5'
  // and '12a' get past that check but are not whole, while '0' and '12 ' pass. A single blank
  // counts as a title in a report, though not in a training.
  const cases: [fault: string | undefined, kind: { checks: readonly unknown[] }, draft: Draft][] = [
    [undefined, asTraining(step('f1c')), training],
    ['请填写培训主题', asTraining(step('f1c')), { ...training, title: ' ', crtTime: '' }],
    // A procedure asks for the topic last.
    ['请选择开始时间', asTraining(procedure), { ...training, title: ' ', crtTime: '', endTime: '' }],
    ['请填写培训主题', asTraining(procedure), { ...training, title: ' ' }],
    ['请选择正确开始时间', asTraining(procedure), { ...training, crtTime: day(-1) }],
    ['结束时间应该在开始之后', asTraining(procedure), { ...training, endTime: day(10) }],
    ['请选择正确结束时间', asTraining(procedure), { ...training, endTime: day(-1) }],
    ['请选择结束时间', asTraining(procedure), { ...training, endTime: '' }],
    ['请填写培训单位', asTraining(procedure), { ...training, bumenName: '' }],
    [undefined, asTraining(procedure), { ...training, endTime: day(9), hours: '0' }],
    [undefined, asTraining(procedure), { ...training, hours: '12 ' }],
    ['请填写累计学时', asTraining(procedure), { ...training, hours: '' }],
    ['请填写学时为数字', asTraining(procedure), { ...training, hours: 'a1' }],
    ['请填写学时为数字', asTraining(procedure), { ...training, hours: ' 12' }],
    ['请填写正整数', asTraining(procedure), { ...training, hours: '1.5' }],
    ['请填写正整数', asTraining(procedure), { ...training, hours: '12a' }],
    ['请填写结业成绩', asTraining(procedure), { ...training, achieve: '' }],
    [undefined, asTalk(), talk],
    ['请选择时间', asTalk(), { ...talk, crtTime: '', adress: '' }],
    ['请填写地点', asTalk(), { ...talk, adress: ' ', userName: ' ' }],
    ['请填写谈话人姓名', asTalk(), { ...talk, userName: ' ', post: ' ' }],
    ['请填写谈话人职务', asTalk(), { ...talk, post: ' ', content: ' ' }],
    ['请填写谈话内容', asTalk(), { ...talk, content: ' ' }],
    ['请选择时间', opinion(), { crtTime: '', content: '' }],
    ['请填写内容', opinion(), { crtTime: day(0), content: '  ' }],
    ['请选择日期', report(), { crtTime: '', title: '', content: '' }],
    ['请填写思想报告标题', report(), { crtTime: day(0), title: '', content: '' }],
    ['请填写思想报告内容', report(), { crtTime: day(0), title: ' ', content: '' }],
    ['请填写转正申请书内容', text(step('XXNEW')), { content: ' ' }],
    ['请填写政治审查内容', text(step('f2b')), { content: ' ' }],
    ['请选择政治审查时间', single(procedure), { crtTime: '', content: '' }],
    ['请填写政治审查内容', single(procedure), { crtTime: day(0), content: ' ' }],
  ]
  for (const [fault, kind, draft] of cases) {
    // The message is the second item of what firstFault returns; without a fault there is nothing
    // to index and the result is undefined.
    expect(firstFault(draft, kind.checks as Check[])?.[1], JSON.stringify(draft)).toBe(fault)
  }
})

test('a day begins at the phone’s midnight', async () => {
  // The zone has to be set before Date.parse, which reads a time without an offset as local. Seven
  // in the morning in Shanghai is 23:00 UTC on the day before, so a rule that took '2026-05-13' as
  // UTC midnight, 08:00 local, would call that day not yet begun.
  await cdp().send('Emulation.setTimezoneOverride', { timezoneId: 'Asia/Shanghai' })
  vi.spyOn(Date, 'now').mockReturnValue(Date.parse('2026-05-13T07:00'))
  // A bare month counts from its first day, so May has begun and June has not. An empty date
  // counts as begun.
  const begun = ['2026-05-13', '2026-05', '2026-05-14', '2026-06', ''].map(date => hasBegun(date, {}))
  // Put back before the expectation, so that a failing one does not leave the zone changed for
  // other tests.
  await cdp().send('Emulation.setTimezoneOverride', { timezoneId: '' })
  expect(begun).toEqual([true, true, false, false, true])
})

const classic = 'dy/manage/partyMemberDeveloper/'
const revised = 'gaiban/manage/partyMemberDeveloper/'

test('the forms of a step are called after it', async () => {
  await openApp({ phone: '13800000001' })
  // The title depends on the step as well as on the form: uploadBranchYIJI alone has a different
  // one for each of the three keys tried in the main folder.
  const titles: [form: string, stKey: string, title: string][] = [
    ['uploadBranchYIJI', 'f5d', '上传支委会意见'],
    ['uploadBranchYIJI', 'f1d', '上传培养考察情况'],
    ['uploadBranchYIJI', 'f2g', '支部大会决议'],
    ['promotion/uploadBranchYIJI', 'f3g', '支部大会意见'],
    ['uploadTalkRecord', 'f1b', '上传谈话记录'],
    ['promotion/uploadTalkRecord', 'f2h', '上传党组织谈话记录'],
    ['transferFormalShu', 'XXNEW', '转正申请书'],
    ['promotion/transferFormalShu', 'f2b', '政治审查'],
    ['addThoughtReport', 'aidea', '添加思想汇报'],
  ]
  for (const [form, stKey, title] of titles) {
    const window = openScreen(revised + form, { _id: '1', stKey, type: 1 })
    await see(title)
    window.close()
  }
})

test('one address writes for a procedure and for a step, and keeps what was typed until it is taken', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const opener = openScreen(`${classic}partyMemberProcessManage`)
  const handedIn = vi.fn()
  await see('党员发展')
  // The screen underneath offers this callback to the form opened over it; its calls show whether
  // the form took the answer for a success.
  opener.offer({ handedIn })
  let asked: ReturnType<typeof watchRequests> = []
  // Starts a new recording along with the new answer, so sent() cannot pick up a request from an
  // earlier attempt.
  const answers = (endpoint: string, answer: unknown) => {
    answering(demo, endpoint, answer)
    asked = watchRequests(demo)
  }
  // The content starts with a blank, which must arrive as typed, since the same object is part of
  // the expected request.
  const written = { adress: '会议室', userName: '陈建国', post: '党委委员', content: ' 工作积极' }

  async function write(params: object, folder = classic): Promise<void> {
    openScreen(`${folder}uploadTalkRecord`, params)
    await tap('谈话时间')
    await tap('确认')
    await enter('请填写谈话地点', written.adress)
    await enter('请填写谈话人姓名', written.userName)
    await enter('请填写谈话人职务', written.post)
    await enter('请输入谈话内容', written.content)
    await tap('确定')
    await answered()
  }
  const sent = () => asked.find(([endpoint]) => /upsert|addOrUpdate/.test(endpoint))
  // The date picker is confirmed without a choice, which gives today.
  const crtTime = dayjs().format('YYYY-MM-DD')
  const step = { _id: '7', stKey: 'f1b', type: 1 }
  // The opening _id is sent as recrutId, and the numeric type becomes a string.
  const kept = { recrutId: '7', stKey: 'f1b', type: '1', crtTime, ...written }

  // A no is no success, however it is said.
  await write(step)
  await see('没有找到该同志的发展档案')
  await tap('确认')
  // The form is not filled in again between attempts. Both kinds of refusal must leave it on top
  // and the callback uncalled.
  for (const answer of [{ success: false }, false]) {
    answers('deveRecord/upsert', answer)
    await tap('确定')
    await answered()
    expect([screenOnTop(), handedIn.mock.calls.length]).toEqual([`${classic}uploadTalkRecord`, 0])
  }
  answers('deveRecord/upsert', { success: true })
  await tap('确定')
  await until(() => expect(handedIn).toHaveBeenCalledTimes(1))
  // After three refusals the request still carries everything typed at the start.
  expect(sent()).toEqual(['deveRecord/upsert', kept])

  answers('recruit/promotion/upsert', { success: true })
  await write(step, `${revised}promotion/`)
  expect(sent()).toEqual(['recruit/promotion/upsert', kept])

  answers('partyMemberProgress/addOrUpdateDeveRecord', { success: true })
  // A procedure has its own endpoint and field names: userId goes out as appUserId, and images is
  // sent empty.
  await write({ procedureId: '8', userId: '9', names: '组织谈话' })
  expect(sent()).toEqual([
    'partyMemberProgress/addOrUpdateDeveRecord',
    { procedureId: '8', appUserId: '9', images: '', crtTime, ...written },
  ])
})

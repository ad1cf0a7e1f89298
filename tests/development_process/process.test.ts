/*
 * Plays officers and members in the running app against the demo server: taps and typed text lead
 * through the screens, and the checks read both what is shown and what the demo holds. The tests
 * cover submitting and deciding, refused and lost answers, pictures, members' own rights, counts,
 * the menu and designating people. Each test opens an app and demo of its own. Since the screens
 * work asynchronously, steps wait with see, gone, answered or onScreen before the next one relies
 * on their effect.
 */
import { expect, test } from 'vitest'
import { allProcedures } from '../../demo/development/procedures'
import { processes, stateOf } from '../../demo/development/processes'
import type { Demo } from '../../demo/server'
import type { ProcessAudit } from '../../src/development_process/process_record'
import { pressBack } from '../../src/platform/windows/back_key'
import { picture, willChoose } from '../media'
import {
  account,
  answered,
  answering,
  askAs,
  enter,
  find,
  gone,
  holding,
  onScreen,
  openApp,
  openScreen,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'

const folder = 'dy/manage/partyMemberDeveloper/'
const officer = '13800000001'
const activist = '13700000001'

/**
 * Users are matched by identity, so this yields the demo's live process, in which changes made
 * through the app can be read afterwards.
 */
const processOf = (demo: Demo, phone: string) =>
  processes(demo.tenant).find(({ user }) => user === account(demo, phone))!
const procedure = (name: string) => allProcedures.find(procedure => procedure.name === name)!
/**
 * In the checks below, 1 stands for submitted and waiting, 3 for approved.
 */
const state = (demo: Demo, name: string, phone = activist) => stateOf(processOf(demo, phone), procedure(name))

/** Fills the fields of a form by their placeholders. */
async function fill(texts: Record<string, string>): Promise<void> {
  for (const [placeholder, text] of Object.entries(texts)) await enter(placeholder, text)
}
/**
 * Only the year is changed in the picker. Waiting for 确认 to go keeps the next tap on that word
 * from hitting the closing picker.
 */
async function aYearAgo(label: string): Promise<void> {
  await tap(label)
  await tap(`${new Date().getFullYear() - 1}年`)
  await tap('确认')
  await gone('确认')
}

test('an organiser leads an activist through every kind of procedure, and an approver on to the next stage', async () => {
  const demo = await openApp({ phone: officer })
  const { _id, name } = account(demo, activist)
  openScreen(`${folder}partyMemberProcessManage`)
  await tap('党员发展管理')
  await enter('请输入', name)
  await tap('搜索')
  // Anchored at the start and followed by the bar, so a longer name that contains this one does
  // not match.
  await tap(new RegExp(`^${name} \\|`))
  await see('入党积极分子')

  // What is missing keeps the submission back.
  await tap('提交：列为发展对象审批')
  await see('请先完成“党课培训”')
  await tap('确认')

  const asked = watchRequests(demo)
  await tap('设置：培养联系人')
  await answered()
  const known = processOf(demo, activist).materials.find(
    ({ procedureId }) => procedureId === procedure('培养联系人')._id,
  )!
  // String joins a list with commas, as in '1,2', which is the form that the request carries.
  const people = {
    designatedIdList: String(known.designatedIdList),
    designatedNameList: String(known.designatedNameList),
  }
  // Confirmed without a change, the form must send back the same people and the existing _id, so
  // that the known material is updated and no second one is added.
  await tap('确定')
  await gone('确定')
  const saved = asked.filter(([endpoint]) => endpoint.endsWith('addOrUpdateDeveRecord'))
  expect(saved).toEqual([
    [
      'partyMemberProgress/addOrUpdateDeveRecord',
      { procedureId: procedure('培养联系人')._id, appUserId: _id, _id: known._id, ...people },
    ],
  ])

  await tap('编辑：党课培训')
  await tap('添加')
  await fill({ 请填写培训主题名称: '支部工作条例', 请填写培训举办单位: '办公室党支部' })
  await fill({ 请填写累计学习时间: '8', 请填写结业成绩: '优秀' })
  await aYearAgo('培训时间')
  await aYearAgo('至')
  await tap('确定')
  await tap('支部工作条例')
  await see('办公室党支部')
  pressBack()
  await onScreen(`${folder}materialUploadSinMore3`)
  pressBack()

  await tap('编辑：培养谈话')
  await tap('添加')
  await aYearAgo('谈话时间')
  await fill({ 请填写谈话地点: '会议室', 请填写谈话人姓名: '陈建国', 请填写谈话人职务: '委员', 请输入谈话内容: '积极' })
  await tap('确定')
  await see('会议室')
  pressBack()
  await onScreen(`${folder}joinPartyProcess`)
  await until(() => expect(find('培养谈话')!.parentElement!.querySelector('[aria-label=已完成]')).toBeTruthy())

  await tap('提交：列为发展对象审批')
  await until(() => expect(state(demo, '列为发展对象审批')).toBe(1))
  await answered()
  pressBack()
  await onScreen(`${folder}partyManageActcode`)
  pressBack()

  await tap('党员发展审批')
  await enter('请输入', name)
  await tap('搜索')
  await tap('待审核')
  await tap('审批')
  await see(`是否同意通过“${name}”的审核`)
  await tap('通过')
  await see('操作成功！')
  await gone('审批')
  expect(state(demo, '列为发展对象审批')).toBe(3)
  await see('发展对象')
  // The decision also reaches the development record that recruit/queryme serves: type 2 is the
  // next stage, isDevPm 2 the approval.
  expect((await askAs(demo, activist, 'recruit/queryme')).data).toMatchObject({ type: 2, isDevPm: 2 })
  pressBack()
  await see('已通过')
})

test('a decision that the server refuses can be tried again, unless somebody else has taken it', async () => {
  const demo = await openApp({ phone: officer })
  const { data } = await askAs(demo, officer, 'partyMenberProgress/getAuditList', { page: '1', size: '500' })
  // A waiting approval has type 1 and state 0. The large page is there to hold the demo's whole
  // list.
  const { _id, targetUserId: userId } = data.data.find((row: ProcessAudit) => row.type === 1 && row.state === 0)
  openScreen(`${folder}joinPartyProcess`, { userId, types: 1, _id, isExamine: 'true' })
  const refusing = answering(demo, 'partyMenberProgress/auditOrRecord', { success: false, message: '请稍后再试' })
  await tap('审批')
  await tap('通过')
  await see('请稍后再试')
  await tap('确认')
  await answered()
  refusing()
  await see('审批')
  // Decides the matter behind the screen's back; the screen still offers 审批 and learns of the
  // decision only from its next attempt.
  await askAs(demo, officer, 'partyMenberProgress/auditOrRecord', { auditId: _id, result: '2' })
  await tap('审批')
  await tap('通过')
  await see('该事项已经处理')
  await tap('确认')
  await gone('审批')
})

test('after a decision whose answer was lost no other one goes out before it is known what has become of it', async () => {
  const demo = await openApp({ phone: officer })
  const { data } = await askAs(demo, officer, 'partyMenberProgress/getAuditList', { page: '1', size: '500' })
  const { _id, targetUserId: userId } = data.data.find((row: ProcessAudit) => row.type === 1 && row.state === 0)
  openScreen(`${folder}joinPartyProcess`, { userId, types: 1, _id, isExamine: 'true' })
  await see('审批')
  // Begun only once the screen has loaded, this holds back the list from which the screen learns
  // what became of the decision, until arrive is called.
  const arrive = holding(demo, 'partyMenberProgress/getAuditList')
  const answer = demo.fetch
  demo.fetch = async request => {
    // The demo carries out the decision first and only its answer is replaced by an empty 504, so
    // the decision stands although the app sees a failure.
    const answered = await answer.call(demo, request)
    return request.url.endsWith('auditOrRecord') ? new Response('', { status: 504 }) : answered
  }
  const asked = watchRequests(demo)
  await tap('审批')
  await tap('通过')
  await see('没有收到回复，刚才的操作可能已经成功，请确认后再重试')
  await tap('确认')
  // Both buttons are pressed while the list is still held back, and neither press may send a
  // second decision.
  for (const next of ['审批', '拒绝']) (await see(next)).click()
  arrive()
  await gone('审批')
  expect(asked.filter(([endpoint]) => endpoint.endsWith('auditOrRecord'))).toHaveLength(1)
})

test('a document of its own is written further, with the pictures that remain and the new ones', async () => {
  const demo = await openApp({ phone: officer })
  const review = procedure('政治审查')
  // Somebody with three stages reached and the review written, but the following approval not yet
  // submitted, so that the material can still be edited.
  const { user, materials } = processes(demo.tenant).find(
    process =>
      process.reached.length === 3 && stateOf(process, review) && !stateOf(process, procedure('接收预备党员审批')),
  )!
  const material = materials.find(({ procedureId }) => procedureId === review._id)!
  material.images = ['seats.png', 'agenda.pdf']
  openScreen(`${folder}joinPartyProcess`, { userId: user._id })
  await tap('编辑：政治审查')
  await tap('删除图片1')
  willChoose(await picture(20, 10))
  await tap('添加图片')
  await tap('从手机相册选择')
  // A second picture to delete exists only once the new one has joined the one that remained.
  await see('删除图片2')
  const failing = answering(demo, 'file/uploadPublic', {})
  await tap('确定')
  await see('上传失败！')
  await tap('确认')
  await onScreen(`${folder}materialUploadSin`)
  // The count is 2 before and after, so it is the first entry turning into agenda.pdf below that
  // shows the saving worked.
  expect(material.images).toHaveLength(2)
  failing()
  await tap('确定')
  await onScreen(`${folder}joinPartyProcess`)
  await until(() => expect(material.images?.[0]).toBe('agenda.pdf'))
  expect(material.images).toHaveLength(2)
  expect(materials.filter(({ procedureId }) => procedureId === review._id)).toHaveLength(1)

  await tap('政治审查')
  await see('政治审查.pdf')
})

test('a record can only be confirmed, and what is decided is only to be read', async () => {
  const demo = await openApp({ phone: officer })
  const { data } = await askAs(demo, officer, 'partyMenberProgress/getAuditList', { page: '1', size: '500' })
  const waiting = data.data.find((row: { type: number; state: number }) => row.type === 0 && row.state === 0)
  const open = { userId: waiting.targetUserId, types: 0, _id: waiting._id }
  openScreen(`${folder}joinPartyProcess`, { ...open, isExamine: 'true' })
  await tap('审批')
  await see(`是否确认备案“${waiting.targetUserName}”`)
  const asked = watchRequests(demo)
  await tap('取消')
  await settled()
  expect(asked).toEqual([])
  await tap('审批')
  await tap('确定')
  await see('操作成功！')
  expect(asked[0]).toEqual(['partyMenberProgress/auditOrRecord', { auditId: waiting._id, result: '1' }])

  openScreen(`${folder}joinPartyProcess`, { ...open, isExamine: 'false' })
  await see('入党申请书')
  // find does not wait, so the screen has to be seen loaded first, or the absence of the buttons
  // would prove nothing.
  expect([find('编辑'), find('提交'), find('审批')]).toEqual([undefined, undefined, undefined])
  await tap('组织谈话')
  await tap('无标题')
  await see('无')
})

test('members see their own way, do what is theirs, and nothing that officers do', async () => {
  const demo = await openApp({ phone: activist })
  openScreen(`${folder}partyMemberProcessManage`)
  // Without waiting for the answers, the entry could be missing simply because nothing had loaded
  // yet.
  await answered()
  expect(find('党员发展管理')).toBeUndefined()
  const asked = watchRequests(demo)
  await tap('我的入党历程')
  await tap('编辑：党课培训')
  await see('“党课培训”由党支部办理')
  await tap('确认')
  expect(asked.find(([endpoint]) => endpoint.endsWith('verifyProcedure'))![1].verifyType).toBe('2')
  await tap('编辑：思想汇报')
  await tap('添加')
  await aYearAgo('提交日期')
  await fill({ 请填写标题: '学习体会', 请输入: ' 认真学习 ' })
  await tap('确定')
  await see('思想汇报记录')
  // The blanks around the typed text are gone from what is stored, and the new material comes
  // last.
  await until(() => expect(processOf(demo, activist).materials.at(-1)).toMatchObject({ content: '认真学习' }))
})

test('counts belong to an organisation and a year', async () => {
  const demo = await openApp({ phone: officer })
  openScreen(`${folder}partyManageStatic`)
  await tap('查询')
  await see('请选择党支部')
  await tap('党组织：')
  await tap('中共江岸集团委员会')
  await tap('确认')
  await see('中共江岸集团委员会')
  const asked = watchRequests(demo)
  await tap('查询')
  await answered()
  const year = String(new Date().getFullYear())
  // reached[2] holds the date of arrival at the third stage, and its beginning is compared with
  // the year. People who have not come that far have no such entry and are left out.
  const came = processes(demo.tenant).filter(({ reached }) => reached[2]?.startsWith(year)).length
  expect(asked[0][1].year).toBe(year)
  expect((await see('发展对象')).closest('.van-cell')?.textContent).toBe(`发展对象${came}`)
})

test('the menu offers what the server grants, and nothing else', async () => {
  const demo = await openApp({ phone: officer })
  // manage is the text 'true' and not the boolean, and must not count as granted.
  answering(demo, 'partyMenberProgress/getRole', { success: true, data: { audit: true, manage: 'true' } })
  openScreen(`${folder}partyMemberProcessManage`)
  await see('党员发展审批')
  await see('我的入党历程')
  expect([find('党员发展管理'), find('党员发展统计')]).toEqual([undefined, undefined])
})

test('people are designated from the branch, the first one first', async () => {
  const demo = await openApp({ phone: officer })
  const { user, materials } = processOf(demo, activist)
  // Emptied in place, because the demo itself holds this array.
  materials.splice(0)
  openScreen(`${folder}joinPartyProcess`, { userId: user._id })
  demo.fail('partyMemberProgress/getPMPDeveRecordByProcedure', 'refuse')
  await tap('设置：培养联系人')
  await tap('确认')
  demo.fail('partyMemberProgress/getPMPDeveRecordByProcedure', null)
  await tap('没有加载成功，点这里重试')
  await answered()
  const fields = () => [...document.querySelectorAll<HTMLElement>('.van-popup .van-cell')]
  const choose = async (at: number) => {
    fields()[at].click()
    await tap('确认')
    await gone('确认')
  }
  // Filling only the second place is refused and stores nothing; adding the first one then saves
  // two people.
  await choose(1)
  await tap('确定')
  await see('请选择培养联系人')
  expect(materials).toHaveLength(0)
  await choose(0)
  await tap('确定')
  await until(() => expect(materials[0]?.designatedIdList).toHaveLength(2))
  await gone('确定')

  materials.splice(0)
  await tap('设置：培养联系人')
  await answered()
  const asked = watchRequests(demo)
  await choose(0)
  await tap('确定')
  await gone('确定')
  const [, sent] = asked.find(([endpoint]) => endpoint.endsWith('addOrUpdateDeveRecord'))!
  // With the first place alone filled, a single id goes out, without a trailing comma.
  expect(sent.designatedIdList).toMatch(/^\d+$/)
})

/*
 * Checks the steps of a development case at two levels. The first test feeds made-up records to
 * caseRow and compares name, link and moves without opening a screen. The others open case files
 * on the demo and follow approvals, dialogs, the fast track and the filing of an admission,
 * watching both the requests and the stored record. Several replace an answer for a while and then
 * restore it, to show that a refusal changes nothing and that the same action works afterwards.
 */
import { expect, test } from 'vitest'
import { developmentRecord } from '../../demo/development/development_moves'
import { developments } from '../../demo/development/developments'
import { type CaseMode, caseRow, type Move } from '../../src/development/case_file/case_rows'
import type { DevelopmentRecord } from '../../src/development/development_record'
import { stepOf } from '../../src/development/steps'
import { pressBack } from '../../src/platform/windows/back_key'
import { shownBox } from '../../src/platform/windows/dialogs'
import {
  answered,
  answering,
  askAs,
  enter,
  find,
  gone,
  holding,
  openApp,
  openScreen,
  see,
  tap,
  watchRequests,
} from '../phone'

/**
 * A record on which no step is done yet. The fields in more replace whole top-level values and are
 * not merged, so a row that gives aditi has to list all its flags.
 */
const record = (more: Partial<DevelopmentRecord>): DevelopmentRecord => ({
  _id: '7',
  type: 2,
  user: { name: '甲' },
  applyUserName: '甲',
  bumenId: '1',
  bumenName: '一支部',
  isResume: 0,
  statistics: { f1l: 3, f1c: 40, aidea: 2, bidea: 5 },
  adiUserNames: '乙',
  aditi: {},
  rustler: {},
  ruObject: {},
  ...more,
})

/**
 * Marks several steps of a stage as done: flags(5, 'ad') gives { f5a: 'Y', f5d: 'Y' }.
 */
const flags = (stage: number, keys: string) =>
  Object.fromEntries([...keys].map(key => [`f${stage}${key}`, 'Y'])) as Record<string, string>
/**
 * 864e5 is the number of milliseconds in a day, and the Swedish locale writes dates as
 * year-month-day. The rows use 364 and 366 days, one on either side of the year that the approval
 * demands.
 */
const daysAgo = (days: number) => new Date(Date.now() - days * 864e5).toLocaleDateString('sv')

/** The row of a step, and where a tap leads: on the whole row, or on the words at its right. */
const rows: [
  string,
  Partial<DevelopmentRecord>,
  CaseMode,
  name: string,
  link?: string,
  tap?: unknown,
  act?: unknown,
][] = [
  ['f5a', {}, 'organiser', '入党申请书', '确定', undefined, 'dialog'],
  ['f5a', { aditi: { f5a: 'Y' } }, 'organiser', '入党申请书'],
  ['resume', {}, 'organiser', '个人简历'],
  ['resume', { isResume: 1 }, 'fast', '个人简历', '查看', ['../resumeList', { _id: '7' }]],
  ['f5b', { aditi: { f5b: 'Y' } }, 'organiser', '指定谈话人:乙'],
  ['f5c', {}, 'organiser', '上传谈话记录', undefined, ['uploadTalkRecord', { _id: '7', stKey: 'f5c', type: 5 }]],
  ['f5c', { aditi: { f5c: 'Y' } }, 'organiser', '谈话记录', '查看', ['talkRecod', { _id: '7', stKey: 'f5c', type: 5 }]],
  [
    'f5c',
    { aditi: { f5c: 'Y' } },
    'approver',
    '上传谈话记录',
    '查看',
    ['talkRecod', { _id: '7', stKey: 'f5c', type: 5 }],
  ],
  ['f5e', { aditi: flags(5, 'ad'), isResume: 2 }, 'organiser', '列为积极分子', undefined, '请补全申请人资料！'],
  ['f5e', { aditi: flags(5, 'ad'), isResume: 1 }, 'organiser', '列为积极分子', undefined, 'dialog'],
  [
    ...(['aidea', { userOper: { aidea: 'Y' } }, 'fast', '思想汇报', '已提交2份'] as const),
    ['../thoughtReport', { _id: '7', type: 0, sx: 'aidea', perMonth: 3, flag: 1 }],
  ],
  [
    ...(['bidea', { userOper: { bidea: 'Y' } }, 'fast', '思想汇报', '已提交5份'] as const),
    ['thoughtReport', { _id: '7', type: 0, sx: 'bidea', perMonth: 3, flag: 1 }],
  ],
  ['bidea', {}, 'organiser', '思想汇报', '尚未添加'],
  [
    ...(['f1c', { rustler: { f1c: 'Y' } }, 'approver', '党课培训记录', '已完成40学时'] as const),
    ['multitermData', { _id: '7', stKey: 'f1c', type: 1, flag: 1 }],
  ],
  ['f1k', { rustler: flags(1, 'abcdefghi') }, 'organiser', '上级党委审批', undefined, '资料不齐全，请补全后提交审核！'],
  ['f1k', { rustler: flags(1, 'abcdefghij') }, 'organiser', '上级党委审批', undefined, 'dialog'],
  ['f2f', { isPerpl: 1 }, 'organiser', '入党志愿书', '确定', undefined, '预审尚未通过'],
  ['f2g', { isPerpl: 1 }, 'organiser', '支部大会决议', undefined, '预审尚未通过'],
  ['f2g', { isPerpl: 2 }, 'fast', '支部大会决议', undefined, ['uploadBranchYIJI', { _id: '7', stKey: 'f2g', type: 2 }]],
  [
    ...(['f2i', { ruObject: flags(2, 'abcdefgh'), formtRuDate: daysAgo(364) }, 'organiser'] as const),
    ...(['上级党委审批', undefined, '时间不满一年，不能进行审批'] as const),
  ],
  [
    ...(['f2i', { ruObject: flags(2, 'abcdefgh'), formtRuDate: daysAgo(366) }, 'organiser'] as const),
    ...(['上级党委审批', undefined, 'dialog'] as const),
  ],
  ['f2i', { ruObject: flags(2, 'abcdefgh') }, 'organiser', '上级党委审批', undefined, '时间不满一年，不能进行审批'],
]

test('each step says how it stands, and leads on when its gates are open', () => {
  // Turns a move into something comparable: the text that it says, or the screen with its params,
  // or the word dialog for everything else.
  const told = (move: Move) => ('says' in move ? move.says : 'opens' in move ? [move.opens, move.params] : 'dialog')
  for (const [key, more, mode, name, link, onRow, onLink] of rows) {
    let moved: unknown
    const row = caseRow(stepOf(key)!, record(more), mode, move => {
      moved = told(move)
    })
    // Clears the last move before running the next. Otherwise a row without an action would seem
    // to repeat what the tap before it did.
    const after = (run?: () => void) => {
      moved = undefined
      run?.()
      return moved
    }
    const found = [row.name, row.link, after(row.tap), after(row.act)]
    // Key and mode stand on both sides only so that a failing comparison shows which row it
    // belongs to.
    expect([key, mode, ...found]).toEqual([key, mode, name, link, onRow, onLink])
  }
})

test('an admission takes the approver’s yes and the filing of the organisation above', async () => {
  const demo = await openApp({ phone: '13800000003' })
  // Picks an admission that awaits its decision, of a person from another branch than the
  // officer's own.
  const way = developments(demo.tenant).find(
    way => way.isPerpl === 3 && way.user.bumenId !== demo.tenant.account('13800000003')!.bumenId,
  )!
  openScreen('gaiban/manage/partyMemberDeveloper/shenPiList', { devId: way._id, type: 2, flag: 2 })
  await see('预备党员审批')
  const asked = watchRequests(demo)
  await tap('审批')
  await see('是否同意通过审核，并提交上一级党委备案')
  // Cancelling must send nothing; the single auditing request expected below covers this attempt
  // too.
  await tap('取消')
  await tap('审批')
  // Only the lookup that follows the decision fails. The approval is already stored by then, so no
  // error box may appear and the row has to show the new state.
  demo.fail('recruit/bumenToCode', 'break')
  await tap('确定')
  await answered()
  expect(shownBox()).toBeNull()
  await see('审批通过，待备案')
  const decided = asked.filter(([endpoint]) => endpoint === 'recruit/auditing')
  expect(decided).toEqual([['recruit/auditing', { recid: way._id, type: '2', state: '4' }]])
  expect(developmentRecord(demo.tenant, way).isPerpl).toBe(4)
})

test('a dialog is sent once, and keeps what stands in it until the server has taken it', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const way = developments(demo.tenant).find(({ type, completed }) => type === 1 && !completed.f1l)!
  openScreen('dy/manage/partyMemberDeveloper/joinApperList', { devId: way._id, type: 1 })
  await tap('思想汇报提交要求')
  // Each input has its own message, and a single blank counts as nothing filled in.
  for (const [months, fault] of [
    [' ', '请填写多少个月'],
    ['三', '请填写数字'],
    ['3.5', '请填写正整数'],
  ]) {
    await enter('请输入', months)
    await tap('确定')
    await see(fault)
  }
  await enter('请输入', '4')
  // A refusal without a message of its own brings the general text.
  const refusing = answering(demo, 'recruit/setUpdata', { success: false })
  await tap('确定')
  await see('提交失败，请稍后重试')
  refusing()
  await tap('取消')
  await gone('设置思想汇报提交要求')
  await tap('思想汇报提交要求')
  // The dialog was cancelled and opened again, and nothing is typed now: the 4 that is sent below
  // was kept from before.
  const asked = watchRequests(demo)
  const send = await see('确定')
  // Two clicks without a pause between them, as in a double tap. The list below allows one change
  // and one reading of the record after it.
  send.click()
  send.click()
  await see('思想汇报提交要求:每4个月提交一篇')
  expect(asked).toEqual([
    ['recruit/setUpdata', { recid: way._id, msum: '4' }],
    ['recruit/queryByRecId', { recId: way._id }],
  ])
})

test('a case file follows what another officer has done, and keeps what stands in other dialogs', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const way = developments(demo.tenant).find(({ type, completed }) => type === 1 && !completed.f1l)!
  // Acts as a second officer directly on the server, so the open screen knows nothing of the
  // change.
  const other = (fields: Record<string, string>) =>
    askAs(demo, '13800000003', 'recruit/setUpdata', { recid: way._id, ...fields })
  openScreen('dy/manage/partyMemberDeveloper/joinApperList', { devId: way._id, type: 1 })
  await tap('思想汇报提交要求')
  await enter('请输入', '4')
  const refusing = answering(demo, 'recruit/setUpdata', { success: false, message: '暂时不能办理' })
  await tap('确定')
  await tap('确认')
  await answered()
  refusing()
  // The back key closes the dialog, not the case file, and what was typed has to be there when it
  // opens again.
  pressBack()
  await gone('设置思想汇报提交要求')
  await tap('思想汇报提交要求')
  expect(await see('请输入')).toHaveProperty('value', '4')

  await other({ msum: '6' })
  // Sends 4 for a step that the other officer has just settled with 6. The earlier value stands,
  // the user is told, and the row is brought up to date.
  await tap('确定')
  await see('“思想汇报提交要求”已经办理')
  await see('思想汇报提交要求:每6个月提交一篇')
})

test('the fast track admits an activist at once, unless the server refuses', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const way = developments(demo.tenant).find(({ type }) => type === 1)!
  openScreen('gaiban/manage/partyMemberDeveloper/promotion/joinApperList', { devId: way._id, type: 1 })
  // The whole way through the confirmation, used once against a refusal and once for real.
  const admit = async () => {
    await tap('火线入党')
    await see('确认要将当前党员火线入党吗?')
    await tap('确认')
    await answered()
  }
  const refusing = answering(demo, 'recruit/promotion/toProbParty', { success: false })
  await admit()
  await see('提交失败，请稍后重试')
  refusing()
  await admit()
  await see('党员火线入党成功成功，党员信息补全请在已火线入党人员管理中做补充处理！')
  // The record moves from type 1 straight to type 3 and is marked as a promotion.
  expect(way).toMatchObject({ type: 3, isPromotion: 1 })
})

test('only the organisation above files an admission; all others see that it waits', async () => {
  const demo = await openApp({ phone: '13800000003' })
  // The organisation directly above the officer's branch. An admission belongs to this officer's
  // filing when its branch has the same parent.
  const own = demo.tenant.branch(demo.tenant.account('13800000003')!.bumenId)!.parentId
  const waits = developments(demo.tenant).filter(({ isPerpl }) => isPerpl === 4)
  const isOwn = ({ bumenId }: { bumenId: string }) => demo.tenant.branch(bumenId)!.parentId === own
  const open = (devId: string) =>
    openScreen('gaiban/manage/partyMemberDeveloper/shenPiList', { devId, type: 2, flag: 2 })
  // First an admission from under another parent: the officer sees that it waits for filing.
  open(waits.find(way => !isOwn(way))!._id)
  await see('审批通过，待备案')
  const way = waits.find(isOwn)!
  open(way._id)
  await see('审批')
  // A refusal is not told on a return, and takes nothing away.
  const comeBack = async () => {
    const above = openScreen('dy/mine/settings')
    await see('设置')
    above.close()
    await answered()
  }
  const refusing = answering(demo, 'recruit/bumenToCode', { success: false, message: '没有这个组织' })
  await comeBack()
  expect(find('没有这个组织')).toBeUndefined()
  refusing()
  // The button is still there after the refused lookup, so a failed refresh has not withdrawn the
  // right to file.
  await tap('审批')
  await see('同意该同志列为预备党员')
  // Holds back the record that is read after the filing. The button must vanish before it arrives,
  // so that nobody can file twice in between.
  const arrive = holding(demo, 'recruit/queryByRecId')
  await tap('确定')
  await gone('审批')
  arrive()
  await see('审批通过')
  // Filing completes the admission: the state goes from 4 to 5 and the record becomes type 3.
  expect(way).toMatchObject({ type: 3, isPerpl: 5 })
})

/*
 * Opens the development screens on a simulated phone against the demo's data and checks both what
 * they show and which requests they send. Tests that look at requests start watchRequests before
 * the step they check, wait with see and answered until the screen has settled, and then compare
 * the recorded fields. Expected names and counts are mostly worked out from the demo's own
 * developments, while answering and demo.fail replace the reply of a single endpoint. The table of
 * drafts for a new record needs no screen, because it runs the form's checks directly.
 */
import { expect, test } from 'vitest'
import { developments } from '../../demo/development/developments'
import type { Draft } from '../../src/core/client/form_check'
import { faultIn } from '../../src/core/kit/forms/use_form'
import { newRecord } from '../../src/development/lists/new_record'
import { pressBack } from '../../src/platform/windows/back_key'
import { topWindow } from '../../src/platform/windows/windows'
import {
  account,
  answered,
  answering,
  askAs,
  enter,
  find,
  gone,
  onScreen,
  openApp,
  openScreen,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'

const classic = 'dy/manage/partyMemberDeveloper/'
const revised = 'gaiban/manage/partyMemberDeveloper/'
const [admin, audit, statistics] = ['DPartyMemberAdmin', 'DPartyMemberAudit', 'DPartyMemberStatistics']

/** The entries of a menu, by their names. */
const entries = (window = topWindow()!) =>
  [...document.querySelectorAll(`[data-window="${window.serial}"] .van-cell__title`)].map(cell => cell.textContent)
/**
 * Label and count stand in one cell with nothing between them, so the result reads like "发展对象3".
 */
const lineOf = async (name: string) => (await see(name)).closest('.van-cell')!.textContent

test('each door opens for those who may go through it', async () => {
  const demo = await openApp({ phone: '13800000003' })
  type Door = [screen: string, type: number, roles: string[], adsum: unknown, offered: string[]]
  // A number in adsum opens management even without the admin role, but 0, the string '0' and a
  // missing value must not. The string matters because '0' is truthy in JavaScript.
  const doors: Door[] = [
    [`${revised}partyMemberDeveloping`, 6, [], 0, ['申请入党']],
    [`${revised}partyMemberDeveloping`, 5, [], '0', ['我的入党历程']],
    [`${revised}partyMemberDeveloping`, 4, [audit], 2, ['我的入党历程', '发展党员管理', '发展党员审批']],
    [`${revised}partyMemberDeveloping`, 4, [admin], 0, ['我的入党历程', '发展党员管理', '火线入党管理']],
    [`${classic}partyMemberDeveloping`, 4, [admin, statistics], 0, ['我的入党历程', '发展党员统计', '发展党员管理']],
    [`${classic}partyMemberManage`, 0, [audit], 0, ['申请入党', '党员发展管理']],
    [`${classic}partyMemberManage`, 4, [], 1, ['我的入党历程', '党员发展管理']],
    [`${classic}partyMemberManage`, 4, [], undefined, ['我的入党历程']],
  ]
  for (const [screen, type, roles, adsum, offered] of doors) {
    const userrole = Object.fromEntries(roles.map(role => [role, role]))
    // Each call gives back a function that lifts the prepared answer. They are run in reverse at
    // the end of the turn, so no door inherits the answers of the one before.
    const ends = [
      answering(demo, 'user/myfunction', { userrole, type }),
      answering(demo, 'recruit/memberAudit', { success: true, data: { adsum } }),
    ]
    const asked = watchRequests(demo)
    const window = openScreen(screen)
    await see(offered[0])
    // Entries that hang on recruit/memberAudit can come later than the first one, so the menu is
    // read only when the requests are done.
    await answered()
    expect(entries(), `${screen} ${type} ${roles}`).toEqual(offered)
    // On the Manage screen any role is enough, on the other only the admin role. Whoever holds
    // enough is not asked about through recruit/memberAudit; the audit role alone on
    // partyMemberDeveloping still leads to the request.
    const isHeld = screen.endsWith('Manage') ? roles.length > 0 : roles.includes(admin)
    expect(asked.map(([name]) => name).includes('recruit/memberAudit')).toBe(!isHeld)
    window.close()
    for (const end of ends.reverse()) end()
  }
})

test('the hubs count who is at each stage and who waits', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const count = (fits: (way: ReturnType<typeof developments>[number]) => boolean) =>
    developments(demo.tenant).filter(fits).length
  const asked = watchRequests(demo)
  openScreen(`${revised}developPartymanage`)
  await see('入党申请人')
  await answered()
  // The comparison is exact, so it also fixes the order, with stage 5 ahead of 1 to 4, and rules
  // out further requests.
  expect(asked).toEqual(
    [5, 1, 2, 3, 4].map(type => ['recruit/queryAdmin', { page: '0', 'type|integer': String(type), size: '1' }]),
  )
  expect(await lineOf('发展对象')).toBe(`发展对象${count(({ type }) => type === 2)}`)

  // Emptied in place, because the watcher keeps adding to this same array.
  asked.splice(0)
  openScreen(`${revised}developMemberList`)
  await see('发展对象审批')
  await answered()
  expect(asked).toEqual([
    ['recruit/queryAudit', { 'in:isDevPm|array-integer': '1' }],
    ['recruit/queryAudit', { 'in:isPerpl|array-integer': '1,3,4' }],
    ['recruit/queryAudit', { 'in:isfullMeter|array-integer': '1' }],
  ])
  // These states must match the list sent in the second request above, or the number shown and the
  // number expected would count different people.
  const waiting = count(({ isPerpl }) => [1, 3, 4].includes(isPerpl!))
  expect(await lineOf('预备党员审批')).toBe(`预备党员审批${waiting}`)
})

test('lists of people are looked through by name and open each case file at its stage', async () => {
  const demo = await openApp({ phone: '13800000003' })
  // Without a second argument this finds only somebody whose isPromotion is undefined, so at(3, 1)
  // and at(3) are different people.
  const at = (stage: number, promoted?: number) =>
    developments(demo.tenant).find(({ type, isPromotion }) => type === stage && isPromotion === promoted)!
  // A single stage is sent as 'type|integer', whereas a list such as '1,2' needs the 'in:' prefix
  // and 'array-integer'.
  const lists: [screen: string, type: unknown, title: string, filter: object, at: ReturnType<typeof at>][] = [
    [`${classic}joinApplyer`, 4, '预备党员转正', { 'type|integer': '4' }, at(4)],
    [`${revised}joinApplyer`, 5, '入党申请人', { 'type|integer': '5' }, at(5)],
    [`${revised}promotion/joinApplyer`, '1,2', '可火线入党人员管理', { 'in:type|array-integer': '1,2' }, at(1)],
    [
      ...([`${revised}promotion/joinApplyer`, 3, '已火线入党人员管理'] as const),
      ...([{ 'type|integer': '3', 'isPromotion|integer': '1' }, at(3, 1)] as const),
    ],
  ]
  for (const [screen, type, title, filter, way] of lists) {
    const asked = watchRequests(demo)
    openScreen(screen, { type })
    await see(title)
    await answered()
    // A name that nobody has comes first: the empty list shows that the search really narrows,
    // which finding the right person alone would not.
    await enter('搜索人名', '没有这个人')
    await tap('搜索')
    await see('暂无内容')
    await enter('搜索人名', way.user.name)
    await tap('搜索')
    await tap(`${way.user.name} | ${way.user.bumenName}`)
    await onScreen(screen.replace('joinApplyer', 'joinApperList'))
    // The type handed on is the person's own stage, not the list's parameter: from the list of
    // '1,2' the file opens with 1.
    expect(topWindow()).toMatchObject({ id: 'joinApperList.html', params: { devId: way._id, type: way.type } })
    // Whether the first page fills the screen depends on how many there are.
    const searches = asked.filter(([name, { page }]) => name === 'recruit/queryAdmin' && page === '1')
    // One first page for each search: the empty name on opening, the unknown name, then the real
    // one. Later pages were filtered out above.
    expect(searches.map(([, fields]) => fields)).toEqual(
      ['', '没有这个人', way.user.name].map(name => ({ page: '1', 'regex:user.name': name, ...filter })),
    )
    await answered()
    // The first press leaves the case file, the second the list, so the next turn starts from the
    // same place.
    pressBack()
    pressBack()
  }
})

test('approvers see what waits and what has been decided', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const asked = watchRequests(demo)
  const inState = (state: number) => developments(demo.tenant).find(({ isPerpl }) => isPerpl === state)!
  const row = (state: number) => `${inState(state).user.name} | ${inState(state).user.bumenName}`

  openScreen(`${classic}developSpTotal`, { type: 2 })
  await see('预备党员审批')
  await answered()
  const states = ['1,3,4', '2,5']
  expect(asked).toEqual(states.map(all => ['recruit/queryAudit', { page: '1', 'in:isPerpl|array-integer': all }]))
  await see(row(4))
  // State 2 belongs to the decided list, which has been requested too, yet its row must not be
  // found while the waiting list is in view.
  expect(find(row(2))).toBeUndefined()
  await tap(row(4))
  await onScreen(`${classic}shenPiList`)
  expect(topWindow()!.params).toEqual({ devId: inState(4)._id, type: 2, flag: 2 })
  await answered()
  pressBack()
  pressBack()

  // All of one kind in one list, each with its state.
  const one = (isPerpl: number) => ({
    _id: `r${isPerpl}`,
    user: { name: `某${isPerpl}` },
    bumenName: '党支部',
    entialDate: '2026-01-02',
    isPerpl,
  })
  // The demo need not hold all five states, so a fixed answer supplies one person for each. It is
  // not lifted again within this test.
  answering(demo, 'recruit/queryAudit', { data: [1, 2, 3, 4, 5].map(one), page: 1, pages: 1, total: 5 })
  const asks = watchRequests(demo)
  openScreen(`${classic}partyManage`)
  await tap('预备党员审批')
  await answered()
  expect(asks.at(-1)).toEqual(['recruit/queryAudit', { page: '1', 'in:isPerpl|array-integer': '1,2,3,4,5' }])
  // The position plus one is the isPerpl of the row: the second label belongs to 某2. States 2 and
  // 5 count as decided, while 1, 3 and 4 still wait.
  const labels = ['待审核', '已审核', '待审核', '待审核', '已审核']
  for (const [at, label] of labels.entries()) {
    expect((await see(`某${at + 1} | 党支部`)).closest('button')!.textContent).toContain(`2026-01-02${label}`)
  }
})

test('the administration has a tab for each role, an archive of all stages, and counts by year', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const end = answering(demo, 'user/myfunction', { userrole: { [audit]: audit }, type: 4 })
  // Who leads people without a role for it looks after their files.
  for (const [adsum, offered] of [
    [0, false],
    [1, true],
  ]) {
    const lends = answering(demo, 'recruit/memberAudit', { success: true, data: { adsum } })
    const limited = openScreen(`${classic}partyManage`)
    await see('党员发展审批')
    await answered()
    // With only the audit role, adsum 1 brings the archive tab, but the statistics tab stays away
    // in both turns.
    expect([!!find('党员发展档案查询'), !!find('党员发展统计')]).toEqual([offered, false])
    limited.close()
    lends()
  }
  // From here on the account's own roles apply again; the archive and statistics tabs tapped below
  // depend on that.
  end()

  const asked = watchRequests(demo)
  openScreen(`${classic}partyManage`)
  await tap('党员发展档案查询')
  await answered()
  // The other tabs send requests of their own, so this looks for one among them instead of
  // comparing the whole array.
  expect(asked).toContainEqual(['recruit/queryAdmin', { page: '1', 'type|integer': '5', 'regex:user.name': '' }])
  await tap('发展阶段')
  await tap('全部')
  await tap('确认')
  // Somebody at stage 2 would not be in the archive's first list, which asks for stage 5. Finding
  // them proves that choosing 全部 took effect, sent as an empty type.
  const way = developments(demo.tenant).find(({ type }) => type === 2)!
  await enter('请输入', way.user.name)
  await tap('搜索')
  await tap(`${way.user.name} | ${way.user.bumenName}`)
  await onScreen(`${classic}joinApperList`)
  expect(topWindow()!.params).toEqual({ devId: way._id, type: 2 })
  expect(asked).toContainEqual([
    'recruit/queryAdmin',
    { page: '1', 'type|integer': '', 'regex:user.name': way.user.name },
  ])
  await answered()
  pressBack()

  await tap('党员发展统计')
  // Asking without a branch must bring the prompt to choose one.
  await tap('查询')
  await see('请选择党支部')
  await tap('党组织：')
  await tap('中共江岸集团委员会')
  await tap('确认')
  await see('中共江岸集团委员会')
  const year = new Date().getFullYear()
  for (const [choice, sent] of [
    ['全部', ''],
    [`${year}年`, String(year)],
  ]) {
    asked.splice(0)
    // The first turn leaves the year untouched and expects an empty year to be sent; only the
    // second opens the picker.
    if (sent) {
      await tap('年份')
      await tap(choice)
      await tap('确认')
    }
    await tap('查询')
    await answered()
    const bumenId = demo.tenant.branches.find(({ name }) => name === '中共江岸集团委员会')!._id
    // The lists of the other tabs may still load anew.
    expect(asked).toContainEqual(['recruit/recstatisByUser', { year: sent, bumenId, 'type|integer': '5' }])
  }

  openScreen(`${classic}developCount`)
  await tap('党组织：')
  await tap('中共江岸集团委员会')
  await tap('确认')
  await see('中共江岸集团委员会')
  asked.splice(0)
  await tap('查询')
  await answered()
  const { _id: bumenId } = demo.tenant.branches.find(({ name }) => name === '中共江岸集团委员会')!
  expect(asked).toEqual([['recruit/recstatis', { bumenId, 'type|integer': '5' }]])
})

/**
 * A complete record at stage 3 that passes every check, from which the cases below take fields
 * away. Its userID has blanks around it and a small x at the end, and is still accepted.
 */
const whole = {
  addType: '1',
  name: '何晨',
  gender: '0',
  volk: '汉族',
  userID: ' 42010219980101001x ',
  phone: '13912345678',
  bumenId: '7',
  bumenName: '党支部',
  type: '3',
  entialDate: '2023-01-01',
  rustDate: '2024-01-01',
  ruDate: '2025-01-01',
  probPartyDate: '2026-01-01',
}

test('a new record lacks nothing that its stage asks for', () => {
  // Where a draft spoils two fields, the expected message belongs to the one checked first, so the
  // table fixes the order as well. An identity number of 15 digits passes and one of 16 does not.
  // The dates asked for grow with the stage: 5 does without the three later ones, 2 also asks for
  // ruDate, and 3 for probPartyDate.
  const cases: [fault: string | undefined, draft: Draft][] = [
    [undefined, {}],
    ['请输入姓名', { name: ' ', phone: '' }],
    ['请选择民族', { volk: '', userID: '' }],
    ['请输入身份证号', { userID: ' ' }],
    ['请输入正确的身份证号', { userID: '4201021998010100', bumenName: '' }],
    [undefined, { userID: '420102980101001' }],
    ['请选择党支部名称', { bumenName: '', phone: '' }],
    ['请输入手机号', { phone: ' ', type: '' }],
    ['请选择发展阶段', { type: '', entialDate: '' }],
    ['请选择入党申请人日期', { type: '5', entialDate: '' }],
    ['请选择入积极分子日期', { type: '1', rustDate: '', ruDate: '' }],
    ['请选择列为积极分子日期', { type: '2', rustDate: '', ruDate: '' }],
    ['请选择列为发展对象日期', { type: '2', ruDate: '', probPartyDate: '' }],
    ['请选择列为预备党员日期', { probPartyDate: '' }],
    [undefined, { type: '5', rustDate: '', ruDate: '', probPartyDate: '' }],
    // Somebody whom the system knows is told by the phone number alone.
    [undefined, { addType: '2', name: '', volk: '', userID: '', bumenName: '' }],
  ]
  const [{ checks = [] }] = newRecord.actions
  for (const [fault, draft] of cases) {
    expect(faultIn(newRecord, checks, { ...whole, ...draft }), JSON.stringify(draft)).toBe(fault)
  }
})

test('an officer enters somebody whom the system knows, and the hub counts them', async () => {
  const demo = await openApp({ phone: '13800000003' })
  // The person must have no development yet, compared as the same object, or saving could not be
  // relied on to raise the count by one.
  const known = demo.tenant.people.find(
    person => person.type === 0 && person.bumenId && !developments(demo.tenant).some(({ user }) => user === person),
  )!
  openScreen(`${revised}developPartymanage`)
  await see('积极分子')
  await answered()
  // The label is four characters long, so "积极分子12" leaves 12.
  const before = Number((await lineOf('积极分子'))!.slice(4))
  await tap('添加')
  // What is chosen for a new user stays in the form, and is sent, when its row no longer shows.
  await tap('党支部名称')
  await tap('中共江岸集团委员会')
  await see('中共江岸集团委员会')
  await tap('添加类型:')
  await tap('在系统选择')
  await tap('确认')
  await gone('姓名:')
  await enter('请填写手机号', known.phone)
  await tap('发展阶段')
  await tap('积极分子')
  await tap('确认')
  for (const day of ['申请入党日期', '列为积极分子日期']) {
    await tap(day)
    await tap('确认')
  }
  const asked = watchRequests(demo)
  // The first save is refused and must leave the form open with its entries. The second then
  // succeeds without anything being typed again.
  demo.fail('recruit/subRecru', 'refuse')
  await tap('保存')
  await tap('确认')
  expect(topWindow()!.path).toBe(`${revised}add`)
  demo.fail('recruit/subRecru', null)
  await tap('保存')
  await see('保存成功')
  await onScreen(`${revised}developPartymanage`)
  await answered()
  // The last matching request is the accepted one. The name and identity fields go out empty for a
  // known person, but the branch chosen before the switch is still sent.
  expect(asked.filter(([name]) => name === 'recruit/subRecru').at(-1)![1]).toMatchObject({
    addType: '2',
    name: '',
    gender: '0',
    volk: '',
    userID: '',
    phone: known.phone,
    type: '1',
    bumenName: '中共江岸集团委员会',
    ruDate: '',
    probPartyDate: '',
  })
  expect(await lineOf('积极分子')).toBe(`积极分子${before + 1}`)
})

test('lists and their counts follow what was done on the screens over them', async () => {
  const demo = await openApp({ phone: '13800000003' })
  openScreen(`${revised}developPartymanage`)
  // Number turns the match ['12'] into 12, and a line without digits, whose match is null, into 0.
  // The wait below therefore lasts until a real count has arrived.
  const counted = async () => Number((await lineOf('入党申请人'))?.match(/\d+/))
  await until(async () => expect(await counted()).toBeGreaterThan(0))
  const before = await counted()
  await tap('入党申请人')
  await onScreen(`${revised}joinApplyer`)
  await answered()
  const file = openScreen(`${revised}joinApperList`, { devId: developments(demo.tenant)[0]._id, type: 5 })
  await answered()
  // The newcomer gets the branch of the account that is looking on, so that the record belongs to
  // the people this account lists.
  const branch = { bumenId: account(demo, '13800000003').bumenId, 'nativePlace.dProvince': '湖北省' }
  const facts = { name: '何晨', gender: '0', volk: '汉族', userID: '420102199801010012', birthday: '1998-01-01' }
  const rest = { education: '大学', address: '武汉市', 'homeplace.dProvince': '湖南省' }
  // Sent as another account while the case file covers the list, so no screen here learns of the
  // new record from its own request.
  await askAs(demo, '13800000005', 'recruit/upRecru', { ...facts, ...rest, ...branch })
  file.close()
  await see(/^何晨/)
  pressBack()
  await onScreen(`${revised}developPartymanage`)
  // The hub may show its old number for a moment after coming back, so the comparison is repeated
  // until the new one is there.
  await until(async () => expect(await counted()).toBe(before + 1))
})

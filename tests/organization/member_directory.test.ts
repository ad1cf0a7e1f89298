/*
 * Covers the member directory, the transfer of people between organisations, and the screens for
 * organisations and their leadership. Most tests open a screen directly and play the part of a
 * picker by firing its event at the form. Results are read from the screen, from the recorded
 * requests or from the demo tenant's data. Failures, late answers and very long lists are produced
 * by replacing or holding server answers before the screen asks.
 */
import { expect, test } from 'vitest'
import { cardRows, partyRows } from '../../src/organization/member_record'
import { pressBack } from '../../src/platform/windows/back_key'
import { pendingToast } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import {
  account,
  answering,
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

const officer = '13800000001'

test('codes of a record become texts; what the record lacks is not claimed', () => {
  // Several codes may lead to one text, as numbers or as strings. An unknown or missing `type`
  // reads 群众, whereas a missing `outContact` stays empty and does not become 否.
  const cases: [field: string, codes: unknown[], text: string][] = [
    ['type', [0, 9, undefined], '群众'],
    ['type', [5, '5'], '入党申请人'],
    ['type', [6], '共青团员'],
    ['recordState', [0, 7], '有党员档案'],
    ['recordState', ['4'], '其他'],
    ['joinBumenType', [0], '新发展'],
    ['joinBumenType', [3], '追认'],
    ['outContact', [0, '0'], '否'],
    ['outContact', [1, 2], '是'],
    ['outContact', [undefined, null, ''], ''],
  ]
  for (const [field, codes, text] of cases) {
    // The second element of a row definition names the field, so one definition can be tested
    // apart from the rest of the card.
    const rows = partyRows.filter(row => row[1] === field)
    for (const code of codes)
      expect([field, code, cardRows(rows, { name: '', [field]: code })[0][1]]).toEqual([field, code, text])
  }
})

test('the filter panel narrows the search, and a chosen branch counts from the next search on', async () => {
  const demo = await openApp({ phone: officer })
  // Must stand before the screen opens, or its first search would not be recorded.
  const asked = watchRequests(demo)
  const search = openScreen('dy/manage/partyMember/list')
  await see('蔡斌晨')
  // Every filter is sent even when unset, as an empty string, so the comparison is exact.
  const all = {
    page: '1',
    size: '15',
    queryTitle: '',
    'gender|integer': '',
    'type|integer': '',
    educationno: '',
    'postOrganization|integer': '',
    sartAge: '',
    endAge: '',
    bumenId: '',
  }
  /** The fields of the last search; further pages may follow by themselves. */
  const last = () => {
    const searches = asked.filter(([endpoint, { page }]) => endpoint === 'user/queryUserList' && page === '1')
    return searches.at(-1)![1]
  }
  expect(last()).toEqual(all)

  await enter('请输入姓名、手机号、民族', '汉')
  await tap('筛选')
  // 男性 and 女性 belong to one group, in which the later tap wins; the search therefore carries the
  // single value '1' for gender.
  for (const option of ['男性', '女性', '预备党员', '本科', '技能岗位']) await tap(option)
  await enter('最小年龄', '30')
  search.fire('toBumen', { sectionname: ' 港务党总支 ', peoplesectionid: '2007' })
  await see('港务党总支')
  // Typing, ticking and choosing a branch have sent no search so far; only the confirm button
  // does.
  expect(last()).toEqual(all)
  await tap('确定')
  const chosen = { 'gender|integer': '1', 'type|integer': '3', educationno: '3', 'postOrganization|integer': '3' }
  const wanted = { ...all, ...chosen, queryTitle: '汉', sartAge: '30', bumenId: '2007' }
  await until(() => expect(last()).toEqual(wanted))
  await gone('蔡斌晨')

  await tap('筛选')
  await tap('重置')
  // The reset clears the fields of the panel and searches at once, but keeps the text of the
  // search box and the chosen branch.
  await until(() => expect(last()).toEqual({ ...all, queryTitle: '汉', bumenId: '2007' }))
  await tap(/党支部$/)
  await onScreen('dy/manage/partyMember/detail')
  await see('身份证号')
})

/**
 * Each person lacks some of the organisation names, which tests the fallback text. The markup in
 * the first name must appear as plain characters.
 */
const people = [
  { _id: '30010', name: '<i>王</i>"伟', bumenName: '甲支部', organizationName: '甲工会' },
  { _id: '30011', name: '李芳', bumenName: '乙支部', youthOrganizationName: '乙团支部', partyBumenName: '乙部' },
]
const choice = { selectArr: people, joinpeople: '王伟...等2人' }
const port = { sectionname: '港务党总支', peoplesectionid: '2007' }

test('another target drops the chosen people; the same one keeps them', async () => {
  await openApp({ phone: officer })
  const form = openScreen('dy/manage/organizationTranser/index?actCode=adparty&frameworkType=0')
  await see('中共江岸集团委员会')
  // The people come first and the target second, because it is the arrival of a target that may
  // drop them.
  const choose = async (target: typeof port) => {
    form.fire('joinpeople', choice)
    await see('王伟...等2人')
    form.fire('toBumen', target)
    await see(target.sectionname)
  }
  // Even the organisation that stood there at first is a new choice the first time.
  await choose({ sectionname: '中共江岸集团委员会', peoplesectionid: '2001' })
  await see('请选择人员')
  await choose(port)
  await see('请选择人员')
  // The target equals the one set just before, so this time the people stay.
  await choose(port)
  await see('王伟...等2人')
})

test('people are asked about by name and old organisation, as each system has it', async () => {
  await openApp({ phone: officer })
  // The number decides which field holds the old organisation: `bumenName`, `organizationName`,
  // `youthOrganizationName` or `partyBumenName`. A person without that field is listed with 暂无.
  for (const [system, first, second] of [
    [0, '甲支部', '乙支部'],
    [1, '甲工会', '暂无'],
    [2, '暂无', '乙团支部'],
    [3, '暂无', '乙部'],
  ] as const) {
    const form = openScreen(`dy/manage/organizationTranser/index?actCode=adparty&frameworkType=${system}`)
    await see('中共江岸集团委员会')
    form.fire('toBumen', port)
    form.fire('joinpeople', choice)
    await see('王伟...等2人')
    await enter('请填写转接原因', '调动')
    await tap('转出')
    await see(`确定要将[<i>王</i>"伟]，从组织[${first}],接转到[港务党总支]`)
    await see(`确定要将[李芳]，从组织[${second}],接转到[港务党总支]`)
    form.close()
  }
})

test('a batch is checked, refused, sent again and found in the history', async () => {
  const demo = await openApp({ phone: officer })
  const form = openScreen('dy/manage/organizationTranser/index?actCode=adparty&frameworkType=0')
  await see('中共江岸集团委员会')
  // Blanks alone are no reason, and the reason is checked before the people. Further down, ' 调动 '
  // is sent without its blanks.
  await enter('请填写转接原因', '  ')
  await tap('转出')
  expect(pendingToast()).toBe('请输入原因')
  await enter('请填写转接原因', ' 调动 ')
  await tap('转出')
  expect(pendingToast()).toBe('请选择人员')

  form.fire('toBumen', port)
  form.fire('joinpeople', choice)
  await see('王伟...等2人')
  const asked = watchRequests(demo)
  // A hasty second tap sends nothing more.
  const send = async () => {
    await tap('转出')
    const yes = await see('确定')
    // Both clicks go to the same button with no wait between them, before the dialog has had time
    // to react.
    yes.click()
    yes.click()
  }
  demo.fail('organization/organizaeBulkTransfers', 'refuse')
  await send()
  await see('演示服务器拒绝了这次请求')
  await tap('确认')
  // After a refusal the form keeps its people, so the batch can be sent again without choosing
  // anew.
  await see('王伟...等2人')
  expect(form.closed).toBe(false)

  demo.fail('organization/organizaeBulkTransfers', null)
  await send()
  await see('接转成功')
  expect(form.closed).toBe(true)
  // Two rounds of two clicks make two requests, not four: the refused one and the accepted one.
  expect(asked.map(([endpoint]) => endpoint)).toEqual(Array(2).fill('organization/organizaeBulkTransfers'))
  expect(asked[1][1]).toMatchObject({
    frameworkType: '0',
    reason: '调动',
    toOrganizationId: '2007',
    userIdList: '30010,30011',
  })
  // The transfer shows in the tenant's own data: both people now belong to the target branch.
  expect(people.map(({ _id }) => demo.tenant.person(_id)?.bumenId)).toEqual(['2007', '2007'])

  openScreen('dy/manage/organizationTranser/historyList', { frameworkType: '0' })
  // The name is taken from the tenant, since the server knows these ids under its own names, not
  // those fired at the form.
  await see(demo.tenant.person('30010')!.name)
  expect(find('转接原因：')?.nextElementSibling?.textContent).toBe('调动')
  // The history is kept apart by system, so a transfer in system 0 does not appear in system 2.
  openScreen('dy/manage/organizationTranser/historyList', { frameworkType: '2' })
  await see('暂无转接记录')
})

test('without a preset the target is asked for before the people', async () => {
  const demo = await openApp({ phone: officer })
  // With this request failing, no target is filled in, and asking for people only brings a hint
  // instead of opening a picker.
  demo.fail('zTreeData/findUserRoleBumenByActCode', 'break')
  const form = openScreen('dy/manage/organizationTranser/index?actCode=adparty&frameworkType=0')
  await tap('确认')
  await tap('转接人员')
  expect(pendingToast()).toBe('请选择目标组织')
  expect(topWindow()).toBe(form)
})

test('a preset that comes late leaves the target that the officer has picked', async () => {
  const demo = await openApp({ phone: officer })
  const release = holding(demo, 'zTreeData/findUserRoleBumenByActCode')
  const form = openScreen('dy/manage/organizationTranser/index?actCode=adparty&frameworkType=0')
  await see('目标组织')
  form.fire('toBumen', port)
  await see(port.sectionname)
  release()
  // The late answer must have been dealt with before the check, or the test would pass without it
  // having had a chance to overwrite the target.
  await settled()
  expect(find(port.sectionname)).toBeDefined()
})

test('of thousands only those in view are drawn, and all can be reached', async () => {
  const demo = await openApp({ phone: officer })
  const crowd = Array.from({ length: 5000 }, (_, at) => ({ _id: `p${at}`, name: `第${at + 1}位`, bumenName: '甲支部' }))
  const branches = Array.from({ length: 10_000 }, (_, at) => ({ _id: `b${at}`, name: `第${at + 1}位` }))
  // The tree maps a parent id to its children: key 0 holds the top branch, and key 1 the 10,000
  // below it.
  const tree = { 0: [{ _id: '1', name: '顶' }], 1: branches }
  answering(demo, 'user/getUserByBumenId', { success: true, data: crowd })
  answering(demo, 'zTreeData/reuseFindBumen', branches)
  answering(demo, 'zTreeData/queryLeadershipTeam', { success: true, data: { tree } })
  answering(demo, 'manage/bumen/findBumens', branches)

  async function toTheEnd(first: string, last: string): Promise<void> {
    const row = await see(first)
    // Counts the elements of the whole document, so the limit also covers the frame around the
    // list.
    expect(document.querySelectorAll('*').length).toBeLessThan(2500)
    let list = row.parentElement!
    // Climbs from the row to the first ancestor whose content is taller than itself, which is the
    // element that scrolls.
    while (list.scrollHeight <= list.clientHeight) list = list.parentElement!
    await until(() => {
      // The browser stops at the real end, so an oversized number will do. Scrolling is repeated
      // with each attempt, in case the list grows as rows are drawn.
      list.scrollTo(0, 1e7)
      expect(find(last)).toBeDefined()
    })
  }
  for (const [path, first, last] of [
    ['dy/manage/organization/userList', '第1位', '第5000位'],
    ['dy/manage/organization/memberleague', '第1位', '第10000位'],
    ['dy/manage/organization/organizationBuild', '1、第1位', '10000、第10000位'],
    ['gaiban/manage/bumenList', '第1位', '第10000位'],
  ]) {
    const screen = openScreen(path, { parentId: 0 })
    await toTheEnd(first, last)
    screen.close()
  }
  const form = openScreen('dy/manage/organizationTranser/index?actCode=adparty&frameworkType=0')
  await see('中共江岸集团委员会')
  // The confirmation lists one sentence per person, so it has to cope with the same 5000 entries.
  form.fire('joinpeople', { selectArr: crowd, joinpeople: '第1位...等5000人' })
  await see('第1位...等5000人')
  await enter('请填写转接原因', '调动')
  await tap('转出')
  await toTheEnd(
    '确定要将[第1位]，从组织[甲支部],接转到[中共江岸集团委员会]',
    '确定要将[第5000位]，从组织[甲支部],接转到[中共江岸集团委员会]',
  )
})

test('the leadership tree is left level by level', async () => {
  const demo = await openApp({ phone: officer })
  const { branches } = demo.tenant
  // The demo data needs one more level below 装卸一队党支部, so a copied branch is hung under its id,
  // 2008.
  branches.push({ ...branches[2], _id: '2900', name: '码头党小组', parentId: '2008', hasChild: false })
  const tree = openScreen('dy/manage/organization/organizationBuild')
  await see('一级单位')
  await tap('港务党总支的下级单位')
  await gone('一级单位')
  await see('2、装卸二队党支部')
  await tap('装卸一队党支部的下级单位')
  // A branch with nothing below it opens its list of people instead of another level.
  await tap('1、码头党小组')
  await onScreen('dy/manage/organization/userList')
  expect(topWindow()?.params).toEqual({ pagename: '码头党小组', pageid: '2900', actCode: 'adparty' })
  pressBack()
  // The button on the page and the back key do the same: each goes up one level within the window.
  // Only at the first level does back close it.
  await tap('返回')
  await see('2、装卸二队党支部')
  pressBack()
  await see('一级单位')
  await see('2、港务党总支')
  pressBack()
  expect(tree.closed).toBe(true)
})

test('of several top branches the last shows its children first, and back shows those before it', async () => {
  const demo = await openApp({ phone: officer })
  const { branches } = demo.tenant
  // A second top branch with two levels of its own. The screen opens on its children, as the last
  // in the list.
  const second = { ...branches[0], _id: '2900', name: '中共江岸股份委员会' }
  branches.push(second, { ...branches[2], _id: '2901', name: '股份办公室党支部', parentId: '2900' })
  branches.push({ ...branches[2], _id: '2902', name: '股份党小组', parentId: '2901' })
  const tree = openScreen('dy/manage/organization/organizationBuild')
  await tap('股份办公室党支部的下级单位')
  await see('1、股份党小组')
  pressBack()
  await see('一级单位')
  await see('1、股份办公室党支部')
  pressBack()
  // Back at the children of the second top branch, another press leads to those of the first and
  // does not close the screen yet.
  await see('1、机关党总支')
  pressBack()
  expect(tree.closed).toBe(true)
})

test('the league shows its young people, whose cards need a right; the union shows its organisations only', async () => {
  const demo = await openApp({ phone: '13800000002' })
  demo.tenant.people[0].age = 30
  // The name has 16 characters, and the screen shows the first 15, which is the text tapped below.
  demo.tenant.people[0].youthOrganizationName = '一二三四五六七八九十一二三四五六'
  const league = openScreen('dy/manage/organization/memberleague', { frameworkType: 2, actCode: 'youthUnionLook' })
  await tap('青年信息')
  await tap('一二三四五六七八九十一二三四五')
  await see('没有查看权限')
  expect(topWindow()).toBe(league)
  // The parameters may also stand in the path. The encoded `pagename` must be decoded, as the
  // heading 工会 shows.
  openScreen('dy/manage/organization/memberleague?frameworkType=1&actCode=laborUnionLook&pagename=%E5%B7%A5%E4%BC%9A')
  await see('工会')
  await gone('青年信息')
  await tap('拖轮工会')
  await onScreen('dy/manage/organization/userList')
  expect(topWindow()?.params).toMatchObject({ pagename: '拖轮工会', actCode: 'laborUnionLook' })
})

test('the leadership team with posts and terms, and the word that there is none', async () => {
  const demo = await openApp({ phone: officer })
  openScreen('gaiban/manage/vote')
  await see('在任')
  // Picks the `main` that is not inside an inert element, so it is the front window that scrolls
  // to its end, where the former members are looked for.
  document.querySelector('main:not([inert] *)')?.scrollTo(0, 1e6)
  await see('离职')
  // The day is shown without a leading zero, though the month has one.
  await see('2019-03-5')
  // An account without a branch has no team to show, and the screen says so.
  account(demo, officer).bumenId = ''
  openScreen('gaiban/manage/vote')
  await see('没有该组织的班子信息')
})

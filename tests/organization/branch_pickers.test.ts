/*
 * Drives the branch pickers from the outside: a form opens a picker, taps walk through the levels,
 * and the event that comes back to the form is compared with the expected one. Some pickers are
 * chains with one window per level, others show a tree within one window. The tests change the
 * demo tenant or replace server answers before a picker opens, because its first request goes out
 * on opening. They also cover what happens on going back, on empty answers and on failed requests.
 */
import { expect, test } from 'vitest'
import { pressBack } from '../../src/platform/windows/back_key'
import { type Params, topWindow } from '../../src/platform/windows/windows'
import { account, answered, answering, find, gone, onScreen, openApp, see, tap, until, watchRequests } from '../phone'
import { box, canConfirm, pick, tick } from '../picker_form'

/**
 * Quotes, a comma and markup in one name: it would come back changed if any step split, escaped or
 * rendered it.
 */
const odd = '装卸"一队",<b>党支部</b>'
const top = '中共江岸集团委员会'

test('a branch chosen three levels down reaches the form once, its name unchanged, and the chain closes', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const { _id } = demo.tenant.branches.find(({ name }) => name === '装卸一队党支部')!
  // Renamed in the tenant before any picker opens, so the server's answers already carry the odd
  // name.
  demo.tenant.branch(_id)!.name = odd
  const asked = watchRequests(demo)
  const byRole = 'manage/bumen/queryRoleBumenByCode'
  const below = 'manage/bumen/findBumens'
  const names = ['toNames', { id: _id, name: odd }]
  // The last column is the event name followed by its arguments. They differ by picker: one object
  // with `id` and `name`, one with `bumenId` and `bumenName`, or two plain values for `setBum`.
  const chains: [path: string, params: Params, request: string, returned: unknown[]][] = [
    ['dy/manage/connectionTransfer/bumenList', { parentId: 0 }, below, names],
    ['dy/manage/connectionTransfer/bumenListByCode', { actCode: 'InPartyOrganization' }, byRole, names],
    ['gaiban/manage/connectionTransfer/bumenList', { parentId: 0 }, below, names],
    ['gaiban/manage/connectionTransfer/bumenListByCode', { actCode: 'InPartyOrganization' }, byRole, names],
    ['gaiban/manage/partyMemberDeveloper/bumenList', { parentId: 0 }, below, names],
    ['gaiban/manage/trans/bumenList', { parentId: 0 }, below, ['setBum', _id, odd]],
    [
      'gaiban/manage/notice/abumByCodeList',
      { actCode: 'Orglife' },
      byRole,
      ['toBumen', { bumenId: _id, bumenName: odd }],
    ],
  ]
  for (const [path, params, request, expected] of chains) {
    // Emptied in place, because the recorder keeps writing to this same array. Assigning a new one
    // would cut the connection.
    asked.splice(0)
    const { returned } = pick(path, params)
    await tap(top)
    await tap('港务党总支')
    await tap(odd)
    await returned(...expected)
    // Parameters arrive at the server as text, so the number 0 in `parentId` is expected as '0'.
    const fields = Object.fromEntries(Object.entries(params).map(([name, value]) => [name, String(value)]))
    expect(asked[0]).toEqual([request, expect.objectContaining(fields)])
    // Opening makes the first request, and the two taps on the way down make one each. The tap on
    // the last branch makes none, so a third entry here would mean that a choice also tried to
    // open a level.
    expect(asked.slice(1).map(([name]) => name)).toEqual([below, below])
  }
})

test('in some chains the name chooses any branch, and the arrow leads down', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const chosen = (name: string) => ({ id: demo.tenant.branches.find(branch => branch.name === name)!._id, name })
  const folder = 'gaiban/manage/partyMemberDeveloper/'
  const byRole = pick(`${folder}bumenListByCode`, { actCode: 'DPartyMemberAdmin' })
  // The arrow opens the next list and leaves the choice open, while a tap on the name ends the
  // chain, even for a branch that has others below it.
  await tap(`展开${top}`)
  await onScreen(`${folder}bumenList1`)
  await tap('港务党总支')
  await byRole.returned('toNames', chosen('港务党总支'))
  // The lower list also works when opened directly, given only the id of the parent.
  const below = pick(`${folder}bumenList1`, { parentId: chosen('港务党总支').id })
  await tap('选择装卸一队党支部')
  await below.returned('toNames', chosen('装卸一队党支部'))
})

test('a tenant without branches is chosen itself', async () => {
  const demo = await openApp({ phone: '13800000001' })
  // Both answers are needed: the empty list makes the picker ask for the tenant, and the tenant's
  // `_id` and `name` become the choice. Nothing is tapped in between.
  answering(demo, 'manage/bumen/findBumens', [])
  answering(demo, 'manage/bumen/findTenant', { success: true, data: { _id: '9', name: '集团' } })
  const { returned } = pick('dy/manage/partyMemberDeveloper/bumenList', { parentId: 0 })
  await returned('toNames', { id: '9', name: '集团' })
})

test('back closes one level of a chain at a time and chooses nothing', async () => {
  await openApp({ phone: '13800000001' })
  const { form, got } = pick('gaiban/manage/trans/bumenList', { parentId: 0 })
  await tap(top)
  await tap('港务党总支')
  await see('拖轮党支部')
  // Each press uncovers the list before it: from the branches below 港务党总支 to its sibling 机关党总支,
  // then to the top branch, then to the form. The empty `got` shows that no level sent an event on
  // closing.
  pressBack()
  await see('机关党总支')
  pressBack()
  await see(top)
  pressBack()
  expect([topWindow(), got]).toEqual([form, []])
})

test('who may act for no branch gets the own one, or is told', async () => {
  const demo = await openApp({ phone: '13800000002' })
  const { bumenId, bumenName, _id, name } = account(demo, '13800000002')

  // This picker reports the missing right and then stays open with an empty list. The next one
  // hands back the account's own branch without a tap.
  const transfer = pick('dy/manage/connectionTransfer/bumenListByCode', { actCode: 'InPartyOrganization' })
  await see('你的权限查询不到部门！')
  await tap('确认')
  await see('暂无内容')
  pressBack()
  expect([topWindow(), transfer.got]).toEqual([transfer.form, []])

  await pick('gaiban/manage/notice/abumByCodeList', { actCode: 'Orglife' }).returned('toBumen', { bumenId, bumenName })

  // With only the own branch to choose from, the list of its people opens straight away. The
  // button counts the ticks of this list alone, hence 1, although '7' was already held; the result
  // is the held entry followed by the new one.
  const recipients = pick('gaiban/manage/notice/bumByCodeList', { actCode: 'addnotice', ids: '7', names: '王伟' })
  await onScreen('gaiban/manage/notice/person-List-select')
  await tick(name)
  await tap('确认(1)')
  await recipients.returned('toNames', { ids: `7,${_id}`, names: `王伟,${name}` })

  // The failure is lifted only after its message has been confirmed, so the reload button is what
  // brings the page, not a late first answer.
  demo.fail('user/myfunction', 'break')
  pick('gaiban/manage/bumByCodeList', { actCode: 'Orglife' })
  await tap('确认')
  demo.fail('user/myfunction', null)
  await tap('重新加载')
  // The first round checks the page that opened by itself, the second the page opened by tapping
  // the branch name after going back. Both must carry the same single parameter.
  for (const leave of [pressBack, pressBack]) {
    await onScreen('gaiban/mine/bumenMine')
    await see('支部成员')
    await answered()
    expect(topWindow()?.params).toEqual({ bumenId })
    leave()
    await tap(bumenName)
  }
})

test('the directory leads to the pages of branches, of the tenant itself when it has none', async () => {
  const demo = await openApp({ phone: '13800000001' })
  pick('gaiban/manage/bumenList', { parentId: 0 })
  await see('支部动态')
  await tap(top)
  await tap('港务党总支')
  await tap('拖轮党支部')
  await onScreen('gaiban/mine/bumenMine')
  await see('支部成员')
  await answered()
  pressBack()
  await see('调度中心党支部')

  // An empty top level leads to the page of the tenant, whose `_id` takes the place of a branch
  // id.
  answering(demo, 'manage/bumen/findBumens', [])
  answering(demo, 'manage/bumen/findTenant', { success: true, data: { _id: '2001' } })
  pick('gaiban/manage/bumenList', { parentId: 0 })
  await onScreen('gaiban/mine/bumenMine')
  expect(topWindow()?.params).toEqual({ bumenId: '2001' })
  await answered()
  answering(demo, 'manage/bumen/findTenant', { success: false })
  pick('gaiban/manage/bumenList', { parentId: 0 })
  await see('信息获取异常！')
  await tap('确认')
  // Further down an empty level is just that.
  pick('gaiban/manage/bumenList', { parentId: '2001' })
  await see('暂无内容')
  // The tenant request is still set to fail here, so asking for it on a lower level would have
  // brought this message up.
  expect(find('信息获取异常！')).toBeUndefined()
})

test('every tree picker asks for the branches of its role and hands one back', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const asked = watchRequests(demo)
  const reuse = 'app/conference/tenant/queryRoleReuseBumenByCode'
  const plain = 'app/conference/tenant/queryRoleBumenByCode'
  // `actCode` is what the server must receive. Every picker is opened with 'code': three pass it
  // on, the others send a fixed value of their own, such as 'Orglife'.
  const pickers: [path: string, title: string, request: string, actCode: string][] = [
    ['dy/theme/meets/generalBranch', '选择支部', reuse, 'codeManage'],
    ['dy/manage/inform/generalBranch', '选择支部', reuse, 'codeManage'],
    ['dy/theme/activity/generalBranch', '选择支部', reuse, 'code'],
    ['dy/manage/organizationTranser/generalBranch', '目标支部', plain, 'code'],
    ['gaiban/funmodule/conferActivities/meeting/generalBranch', '选择支部', plain, 'Orglife'],
    ['dy/manage/partyMember/generalBranch', '组织选择', 'zTreeData/queryTreeByCode', 'adparty'],
  ]
  for (const [path, title, request, actCode] of pickers) {
    asked.splice(0)
    const { returned } = pick(path, { actCode: 'code' })
    await see(title)
    expect(await canConfirm()).toBe(false)
    await tap(`展开${top}`)
    // The second tap replaces the first choice, so just one branch is handed back.
    await tap('港务党总支')
    await tap('科技党总支')
    await tap('确认')
    await returned('toBumen', { sectionname: '科技党总支', peoplesectionid: '2022' })
    // Exactly one request: the whole tree comes with the first answer, and going down a level asks
    // for nothing.
    expect(asked).toEqual([[request, expect.objectContaining({ actCode })]])
  }
})

test('down a tree and back, with the branch that the form held', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const path = 'dy/manage/organizationTranser/generalBranch'
  const held = { peoplesectionid: '2007', sectionname: '港务党总支' }
  const { form, got } = pick(path, held)
  await see('移除港务党总支')
  await tap(`展开${top}`)
  // Its own level shows it ticked, and a ticked branch hides the ways down.
  expect((await box('港务党总支')).checked).toBe(true)
  // The name of the parent as heading tells which level is showing; at the start it was a row.
  expect(find(top)?.tagName).toBe('H1')
  expect(find('展开机关党总支')).toBeUndefined()
  await tick('机关党总支')
  await see('移除机关党总支')
  expect((await box('港务党总支')).checked).toBe(false)
  // Unticking returns to what the form held, as often as one likes.
  for (const name of ['机关党总支', '港务党总支']) {
    // The first round unticks 机关党总支 and the held branch takes its place. The second unticks the
    // held branch itself, which is ticked again at once.
    await tick(name)
    await see('移除港务党总支')
    expect((await box('港务党总支')).checked).toBe(true)
  }
  // The arrows are back although the held branch shows as ticked. They were hidden when the screen
  // opened on it, so a return to the held branch differs from the first state.
  await tap('展开机关党总支')
  await see('审计法务党支部')
  expect(find('机关党总支')?.tagName).toBe('H1')
  pressBack()
  // Unlike unticking, removing the chip also drops what the form held: no tick, no chip and
  // nothing to confirm.
  await tap('移除港务党总支')
  await see('展开港务党总支')
  expect([(await box('港务党总支')).checked, await canConfirm()]).toEqual([false, false])
  await tap('返回')
  await see('目标支部')
  pressBack()
  expect([topWindow(), got]).toEqual([form, []])

  // What was held can be confirmed at once.
  const { returned } = pick(path, held)
  // The tree has to be there first, since the button does not work without it, even with a held
  // branch.
  await see(top)
  await tap('确认')
  await returned('toBumen', held)

  // Without the tree there is nothing to confirm.
  demo.fail('app/conference/tenant/queryRoleBumenByCode', 'break')
  pick(path, held)
  await see('网络请求失败！')
  await tap('确认')
  expect(await canConfirm()).toBe(false)
  demo.fail('app/conference/tenant/queryRoleBumenByCode', null)

  // Nothing was held: nothing remains.
  pick(path)
  await tick(top)
  await tick(top)
  await gone(`移除${top}`)
  expect(await canConfirm()).toBe(false)
  // The button still reacts to a tap while it counts as disabled: it explains what is missing, and
  // the window stays open.
  await tap('确认')
  await see('请选择部门')
  await onScreen(path)
})

test('a whole tree folds open and shut around one choice', async () => {
  await openApp({ phone: '13800000001' })
  pick('dy/manage/partyMember/generalBranch', { peoplesectionid: '2007', sectionname: '港务党总支' })
  await see(top)
  // This picker ignores the branch passed to it: no chip appears, and nothing can be confirmed
  // until a tap.
  expect([find('移除港务党总支'), await canConfirm()]).toEqual([undefined, false])
  await tap(`展开${top}`)
  await tap('展开港务党总支')
  await tap('拖轮党支部')
  await tap('机关党总支')
  expect((await box('拖轮党支部')).checked).toBe(false)
  await gone('移除拖轮党支部')
  // What lay open inside lies open again.
  await tap(`收起${top}`)
  await gone('拖轮党支部')
  // One tap is enough to see 拖轮党支部 again, two levels further down, because 港务党总支 kept its open
  // state while its parent was shut.
  await tap(`展开${top}`)
  await see('拖轮党支部')
  // Here the whole chip takes the choice away, however long its name.
  const { left, top: above, height } = (await see('移除机关党总支')).parentElement!.getBoundingClientRect()
  ;(document.elementFromPoint(left + 5, above + height / 2) as HTMLElement).click()
  // The click went to whatever lies 5 pixels inside the left edge at half height, so it proves
  // that the chip itself reacts there, not only its "X".
  await gone('移除机关党总支')
  expect([(await box('机关党总支')).checked, await canConfirm()]).toEqual([false, false])
})

test('the "X" of a chip with a long name is in reach', async () => {
  await openApp({ phone: '13800000001' })
  const sectionname = '江岸港务集团有限公司装卸作业第一分公司机关党总支'
  pick('dy/manage/organizationTranser/generalBranch', { peoplesectionid: '1', sectionname })
  await tap(`移除${sectionname}`)
  await gone(`移除${sectionname}`)
})

test('what did not come is no empty organisation: nothing can be confirmed, and it can be asked for again', async () => {
  const demo = await openApp({ phone: '13800000001' })
  // The last column is something that shows only once the repeated request has succeeded.
  const cases: [path: string, request: string, content: string][] = [
    ['gaiban/manage/bumenList', 'manage/bumen/findBumens', top],
    ['dy/theme/activity/generalBranch', 'app/conference/tenant/queryRoleReuseBumenByCode', top],
    ['dy/manage/partyMember/generalBranch', 'zTreeData/queryTreeByCode', top],
    ['dy/manage/organization/organizationBuild', 'zTreeData/queryLeadershipTeam', top],
    ['gaiban/manage/bumen-list-select', 'manage/bumen/findByUBumen', '报关党支部'],
    ['gaiban/manage/person-List-select', 'user/findUserList', '搜索'],
    ['dy/manage/organizationTranser/joinpeople', 'zTreeData/queryBUbyActCode', top],
    ['gaiban/manage/vote', 'leadership/findNowLeaderShip', '在任'],
  ]
  for (const [path, request, content] of cases) {
    demo.fail(request, 'break')
    // One set of parameters serves every path, whichever of the two a picker reads.
    const { got, form } = pick(path, { actCode: 'adparty', parentId: 0 })
    // The picker has a button of that name too.
    await see('网络请求失败！')
    await tap('确认')
    await see('没有加载成功')
    expect(find('暂无内容'), path).toBeUndefined()
    // A screen without such a button passes too, since the chain then gives undefined. Only a
    // button that is enabled and not marked `aria-disabled` fails the check.
    await until(() =>
      expect(find('确认')?.closest('button')?.matches(':enabled:not([aria-disabled=true])'), path).not.toBe(true),
    )
    // Lifted before the tap, so that the second request gets a real answer.
    demo.fail(request, null)
    await tap('重新加载')
    await see(content)
    await gone('没有加载成功')
    pressBack()
    expect([topWindow(), got], path).toEqual([form, []])
  }
})

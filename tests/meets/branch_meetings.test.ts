/*
 * Walks from the branch tree to one branch's meetings, then through such a list by state and by
 * search text. Both tests enter through a window opened by path, so its params stand in for what
 * the screen before it would pass on. The second takes the branch from the demo's own data, since
 * the requests must carry that id.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { daysAgo, titled } from '../../demo/tenant/module_records'
import { pressBack } from '../../src/platform/windows/back_key'
import { createWindow } from '../../src/platform/windows/windows'
import { find, gone, onScreen, openApp, see, tap, watchRequests } from '../phone'
import { canConfirm, tick } from '../picker_form'

const folder = 'gaiban/funmodule/conferActivities'
const top = '中共江岸集团委员会'

test('a branch leads to its meetings, and is still chosen on return', async () => {
  await openApp({ phone: '13800000003' })
  createWindow(`/${folder}/bumenmeeting/generalBranch`, { params: { type: 2 } }).show()
  await tap(`展开${top}`)
  await see('机关党总支')
  pressBack()
  await tap(`展开${top}`)
  await tap('展开科技党总支')
  expect(await canConfirm()).toBe(false)
  await tick('软件研发党支部')
  await tap('确认')
  await see('其他会议')
  await see('警示教育专题会')
  // The other test finds this meeting under the same branch with type 1; its absence here shows
  // that type 2 reached the list.
  expect(find(titled('第Q季度党员大会'))).toBeUndefined()
  pressBack()
  await see('科技党总支')
  expect(await canConfirm()).toBe(true)
  await tap('移除软件研发党支部')
  expect(await canConfirm()).toBe(false)
})

test('the meetings of a branch by state and text', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const branch = demo.tenant.branches.find(({ name }) => name === '软件研发党支部')!
  createWindow(`/${folder}/bumenmeeting/meetlist`, { params: { peoplesectionid: branch._id } }).show()
  await see(titled('第Q季度党员大会'))
  const asked = watchRequests(demo)
  const cases: [filter: string, state: string, listed: string, left: string][] = [
    ['未开始', '1', titled('第Q季度党员大会'), '支部委员会：研究近期工作'],
    ['进行中', '2', '支部委员会：研究近期工作', titled('第Q季度党员大会')],
    ['已取消', '-1', '党课：港口的红色记忆', '支部委员会：研究近期工作'],
    ['已结束', '3', titled('第Q季度党员大会', daysAgo(92)), '党课：港口的红色记忆'],
  ]
  // From the second case on, what must go is what the case before listed, so a list that only grew
  // would fail.
  for (const [filter, state, listed, left] of cases) {
    await tap('筛选')
    await see('全部')
    await tap(filter)
    await see(listed)
    await gone(left)
    await gone('全部')
    expect(asked.at(-1)![1]).toMatchObject({ state, page: '1', type: '1', bumenId: branch._id })
  }
  await userEvent.fill(document.querySelector('[placeholder=搜索]')!, '党员大会')
  // Typing alone leaves the list as it is; Enter starts the search.
  expect(find('党小组会：夜班安全提醒')).toBeDefined()
  await userEvent.keyboard('{Enter}')
  await gone('党小组会：夜班安全提醒')
  await tap(titled('第Q季度党员大会', daysAgo(92)))
  await onScreen(`${folder}/meeting/meetingdetails`)
  await see(titled('第Q季度党员大会', daysAgo(92)))
})

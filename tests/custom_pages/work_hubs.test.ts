/*
 * Opens the hub screens as a user of the demo and checks where their tiles lead, how the line of
 * notices behaves, and what is told when the lookup of a module finds nothing or fails. Each test
 * creates a window, taps what is visible and then reads the path or params of the top window.
 * Tests that need a special module replace the answer of findCategoryByActCode, so the real tiles
 * can stay in use.
 */
import { expect, test } from 'vitest'
import { pressBack } from '../../src/platform/windows/back_key'
import { dropDialogs } from '../../src/platform/windows/dialogs'
import { createWindow, type Params, topWindow } from '../../src/platform/windows/windows'
import { answered, answering, find, gone, onScreen, openApp, see, tap, watchRequests } from '../phone'

/**
 * Told when the lookup succeeds but brings no module. A failed request must not lead to it, which
 * the last test checks.
 */
const missing = '该功能模块未在后台配置，请联系管理员进行配置！'
const path = (hub: string) => `dy/theme/${hub}`
const [masses, members, cadres] = [
  'massWork/massWork',
  'partyMember/partyMemberManages',
  'personnelManagement/personnelManagement',
].map(path)

/** The module's record as the next screen gets it. */
const sonData = (name: string, functionType: number, actCode: string, frameworkType = 0) => ({
  sonData: { _id: expect.any(String), name, functionType, frameworkType, actCode },
})

test('tiles lead to their screen, with the module that they work for', async () => {
  await openApp({ phone: '13800000001' })
  // The params are compared with toEqual, so an additional field with a defined value fails the
  // row too. Ids are matched only as strings, since they come from the tenant.
  const tiles: [hub: string, tile: string, screen: string, params: Params][] = [
    [masses, '光荣榜', 'theme/honour/list', sonData('光荣榜', 0, 'GHGuangRongBang', 1)],
    [masses, '工会要闻', 'theme/multistage', sonData('工会要闻', 1, 'GHGongHuiYaoWen', 1)],
    [masses, '组织建设', 'manage/organization/memberleague', { frameworkType: 1, actCode: 'laborUnionLook' }],
    [masses, '会费收缴', 'manage/membership/Party_pay_mange', {}],
    [masses, '工会咨询', 'index/defer', {}],
    [members, '专题教育', 'theme/activity/secondList', { pIds: expect.any(String), pname: '专题教育' }],
    [
      members,
      '三会一课',
      'theme/meets/list',
      { allid: expect.any(String), alname: '三会一课', frameworkType: 0, actCode: 'threeLessons', modelType: 1 },
    ],
    [members, '党员统计', 'manage/partyMember/list', {}],
    [cadres, '学习园地', 'theme/multistage', sonData('学习园地', 0, 'GBRSGLXueXiYuanDi')],
    [cadres, '党建考核', 'manage/partyAssess/list', {}],
  ]
  for (const [hub, tile, screen, params] of tiles) {
    createWindow(`/${hub}`).show()
    await see(tile)
    // Other groups have tiles of the same name further down.
    const shown = document.querySelectorAll<HTMLElement>(
      `[data-window="${topWindow()!.serial}"] :is(button, .van-cell)`,
    )
    ;[...shown].find(({ textContent, ariaLabel }) => [textContent, ariaLabel].includes(tile))!.click()
    await onScreen(`dy/${screen}`)
    expect(topWindow()!.params, tile).toEqual(params)
    // Closes the screen that the tile opened and then the hub beneath it, so that the next row
    // does not pile up on old windows.
    topWindow()!.close()
    topWindow()!.close()
  }
})

test('a module of honours opens the browser from any hub but that of the masses', async () => {
  const demo = await openApp({ phone: '13800000001' })
  createWindow(`/${cadres}`).show()
  await see('更多')
  const record = { _id: '1', name: '荣誉', functionType: 9, frameworkType: 0, actCode: 'x' }
  // Replaced only once the hub is drawn. From here on the lookup yields this record whichever tile
  // asks, so the tile's own module no longer decides where the tap leads.
  answering(demo, 'reuseFunctionCategory/findCategoryByActCode', { success: true, data: record })
  await tap('工作动态')
  await onScreen('dy/theme/multistage')
})

test('the newest notices run along the top where the tenant has such a module', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const asked = watchRequests(demo)
  createWindow(`/${members}`).show()
  await see('更多')
  await answered()
  await tap('更多')
  await onScreen('dy/manage/inform/list')
  expect(topWindow()!.params).toMatchObject({ actCode: 'DYGLTongZhiGongGao', classsid: expect.any(String) })
  expect(asked).toContainEqual(['newnotice/newNoticeDetail', expect.objectContaining({ page: '1', size: '5' })])
  // The first step back leaves the list of notices, the second the hub, so the hub below is built
  // afresh with the new answer.
  pressBack()
  pressBack()

  // Success without data means that the tenant lacks the module. The hub says so, still shows its
  // other tiles, and leaves out the link to more notices.
  answering(demo, 'reuseFunctionCategory/findCategoryByActCode', { success: true })
  createWindow(`/${members}`).show()
  await see(missing)
  await see('党员学习')
  expect(find('更多')).toBeUndefined()
  // The message of the opening has to be gone first; otherwise the check after the tap would find
  // the old one and prove nothing.
  dropDialogs()
  await gone(missing)
  await tap('党章问答')
  await see(missing)
  expect(topWindow()!.path).toBe(members)
})

test('a request that fails is told, and the hub stays as it was', async () => {
  const demo = await openApp({ phone: '13800000001' })
  demo.fail('reuseFunctionCategory/findCategoryByActCode', 'break')
  createWindow(`/${masses}`).show()
  await tap('会员论坛')
  await see('网络请求失败！')
  await tap('确认')
  expect(topWindow()!.path).toBe(masses)
  // A broken request says nothing about the tenant's configuration, so the two messages must stay
  // apart.
  expect(find(missing)).toBeUndefined()
})

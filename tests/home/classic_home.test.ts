/*
 * Presses the tiles of the tab 工作 and compares the window that opens, its parameters and the
 * modules asked for by `actCode`. The expected parameters are built from the demo tenant's own
 * module objects. The second test tells two failures apart: a module that does not exist gets a
 * message of its own, while a broken request gets only the network message. In both cases the user
 * stays on `dy/main`.
 */
import { expect, test } from 'vitest'
import { functionModules } from '../../demo/tenant/function_modules'
import { dropDialogs } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import { find, gone, onScreen, openApp, see, tap, watchRequests } from '../phone'

test('a tile opens its area, told only what it needs of the module', async () => {
  const demo = await openApp({ phone: '13800000001', enter: true })
  await tap('工作')
  const asked = watchRequests(demo)
  // The choice of the screen is the tile's, whatever kind its module is of.
  const modules = functionModules(demo.tenant)
  modules.find(({ actCode }) => actCode === 'rongYuQiang')!.functionType = 1
  modules.find(({ actCode }) => actCode === 'danWeiYaoQing')!.functionType = 9
  const browser = 'theme/multistage'
  const hub = 'theme/personnelManagement/personnelManagement'
  // Without an `actCode` a tile passes no parameters. With one it passes the module as `sonData`,
  // unless the fourth entry says that only the id, or the id and the name, are handed over.
  const tiles: [label: string, path: string, actCode?: string, hub?: 'pIds' | 'pname'][] = [
    ['组织设置', 'manage/organization/organizationBuild'],
    ['党建要闻', browser, 'dangJianYaoWen'],
    ['单位要情', browser, 'danWeiYaoQing'],
    ['干部人事管理', hub, 'ganBuRenShiGuanLi', 'pIds'],
    ['专题活动', 'theme/activity/secondList', 'zhuanTiHuoDong', 'pname'],
    ['荣誉墙', 'theme/honour/list', 'rongYuQiang'],
    ['资源库', 'index/defer'],
  ]
  for (const [label, path, actCode, hubOf] of tiles) {
    await tap(label)
    await onScreen(`dy/${path}`)
    const module = modules.find(module => module.actCode === actCode)
    // The screen gets the module without its `parentId`, so that field is taken out before
    // comparing.
    const { parentId: _, ...sonData } = module ?? {}
    const params = {
      none: {},
      module: { sonData },
      pIds: { pIds: module?._id },
      pname: { pIds: module?._id, pname: module?.name },
    }[hubOf ?? (actCode ? 'module' : 'none')]
    expect(topWindow(), label).toMatchObject({ id: `${path.split('/').at(-1)}.html` })
    expect(topWindow()!.params, label).toEqual(params)
    // The screens behind the tiles ask for modules of their own.
    const forTiles = asked
      .splice(0)
      .flatMap(([, { actCode }]) => (tiles.some(([, , own]) => own && own === actCode) ? actCode : []))
    // One press asks for its module exactly once: ['dangJianYaoWen'] for 党建要闻, nothing for 组织设置.
    // The `splice(0)` above empties the notes, so the next tile starts from zero.
    expect(forTiles, label).toEqual(actCode ? [actCode] : [])
    topWindow()!.close()
  }
})

test('a module that the tenant has not set up is told, one that cannot be asked for is not', async () => {
  const demo = await openApp({ phone: '13800000001', enter: true })
  await tap('工作')
  const missing = '该功能模块未在后台配置，请联系管理员进行配置！'
  await tap('党建刊物')
  await see(missing)
  await onScreen('dy/main')
  dropDialogs()
  // The old message has to be gone first, or the last check for its absence could meet this one.
  await gone(missing)
  demo.fail('reuseFunctionCategory/findCategoryByActCode', 'break')
  await tap('党建要闻')
  await see('网络请求失败！')
  await tap('确认')
  expect(find(missing)).toBeUndefined()
  await onScreen('dy/main')
})

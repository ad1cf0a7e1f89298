import { expect, test } from 'vitest'
import type { Menu } from '../src/core/kit/modules/menu_screen'
import { readers } from '../src/core/kit/subjects'
import { hubSections } from '../src/courses/hub/hub_sections'
import { hubTiles } from '../src/courses/hub/hub_tiles'
import { studyTiles } from '../src/courses/lists/my_studies'
import { publishButtons } from '../src/custom_pages/modules/publish_buttons'
import { branchEntries } from '../src/home/branch_life'
import { searchKinds } from '../src/home/search_kinds'
import { personalTabs } from '../src/mine/personal_tabs'
import { resolveAddress } from '../src/platform/windows/windows'
import { screens } from '../src/screens'

const everyButton = Array.from({ length: 30 }, (_, functionType) =>
  publishButtons({ _id: '', name: '', frameworkType: 0, actCode: 'x', functionType }, () => true),
)

type Table = [from: string, table: unknown]

/** What leads to screens without being a menu, by the screen that its paths start from. */
const tables: Table[] = [
  ['dy/', everyButton],
  ['gaiban/index/interaction', branchEntries],
  ['gaiban/index/me', personalTabs.revised],
  ['dy/index/me', [personalTabs.classic, personalTabs.classicTotals]],
  ['gaiban/index/studyHome', [hubTiles, hubSections]],
  ['dy/theme/studys/myStudys', studyTiles],
  ['gaiban/funmodule/studys/myStudys', studyTiles],
  ['', [readers, searchKinds]],
]

/** The menu of every screen that is one. */
async function menuTables(): Promise<Table[]> {
  const found = Object.entries(screens).map(async ([path, { load, options }]): Promise<Table> => {
    const { menus } = (await load()).default as { menus?: Record<string, Menu> }
    return [path, menus?.[(options as { menu: string }).menu]]
  })
  return (await Promise.all(found)).filter(([, menu]) => menu)
}

/** The paths in a table, however deep they lie. */
const pathsIn = (table: unknown): string[] =>
  Object.entries(table ?? {}).flatMap(([name, value]) => {
    if (typeof value === 'object') return pathsIn(value)
    return ['page', 'screen'].includes(name) && value && typeof value === 'string' ? [value] : []
  })

test('whatever menus, messages and search lead to is a screen', async () => {
  const menus = await menuTables()
  expect(menus.length).toBeGreaterThan(6)
  const led = [...menus, ...tables].flatMap(([from, table]) =>
    pathsIn(table).map(path => resolveAddress(path, from).split('?')[0]),
  )
  const missing = [...new Set(led)].filter(path => !Object.hasOwn(screens, path))
  expect(missing).toEqual([])
})

test('every field of work tries its own screens', () => {
  const fields = (files: object) => Object.keys(files).map(file => file.split('/').at(-2))
  const tried = fields(import.meta.glob('./*/screens.test.ts'))
  expect(fields(import.meta.glob('../src/*/screens.ts')).filter(field => !tried.includes(field))).toEqual([])
})

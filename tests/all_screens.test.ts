/*
 * Checks that the app's tables, source text and screen registry agree with each other. Paths are
 * gathered from the menus of loaded screens and from the tables below, resolved against the screen
 * they start from, and looked up in the registry. Other checks read the sources for screen names,
 * compare tile labels with the demo tenant's modules, and match screen folders with test folders.
 * Each test collects its offenders and expects an empty list, so a failure names them.
 */
import { expect, test } from 'vitest'
import { functionModules } from '../demo/tenant/function_modules'
import { createTenant } from '../demo/tenant/tenant'
import type { Menu } from '../src/core/kit/modules/menu_screen'
import type { Screens } from '../src/core/kit/screens'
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

/**
 * Function types 0 to 29 are tried and the callback agrees to everything, so buttons that depend
 * on either come up too.
 */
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
  // A screen without menus, or without the one its options name, gives undefined here and is
  // filtered out below.
  const found = Object.entries(screens).map(async ([path, { load, options }]): Promise<Table> => {
    const { menus } = (await load()).default as { menus?: Record<string, Menu> }
    return [path, menus?.[(options as { menu: string }).menu]]
  })
  return (await Promise.all(found)).filter(([, menu]) => menu)
}

/** The paths in a table, however deep they lie. */
const pathsIn = (table: unknown): string[] =>
  Object.entries(table ?? {}).flatMap(([name, value]) => {
    // null counts as an object too and ends as an empty list through the ?? {} above.
    if (typeof value === 'object') return pathsIn(value)
    return ['page', 'screen'].includes(name) && value && typeof value === 'string' ? [value] : []
  })

test('whatever menus, messages and search lead to is a screen', async () => {
  const menus = await menuTables()
  expect(menus.length).toBeGreaterThan(6)
  // The query is cut off after resolving, so a/b?type=1 is looked up as a/b.
  const led = [...menus, ...tables].flatMap(([from, table]) =>
    pathsIn(table).map(path => resolveAddress(path, from).split('?')[0]),
  )
  const missing = [...new Set(led)].filter(path => !Object.hasOwn(screens, path))
  expect(missing).toEqual([])
})

test('a screen that is named in the code is one of its field', async () => {
  const sources = import.meta.glob<string>('../src/*/**/*.{ts,tsx}', { query: '?raw', import: 'default' })
  const fields = import.meta.glob<Screens>('../src/*/screens.ts', { import: 'default', eager: true })
  const missing = Object.entries(sources).map(async ([file, load]) => {
    // src/home/x/y.ts is judged by src/home/screens.ts; a folder without such a file falls back to
    // the whole registry.
    const own = fields[file.replace(/(src\/\w+)\/.*/, '$1/screens.ts')] ?? screens
    // Finds only names written as a single-quoted literal, up to a question mark; a computed name
    // goes unchecked.
    const names = [...(await load()).matchAll(/vek\.open\(\s*'([^'?]+)/g)].map(([, name]) => name)
    return names
      .filter(name => !Object.keys(own).some(from => Object.hasOwn(screens, resolveAddress(name, from))))
      .map(name => `${file}: ${name}`)
  })
  expect((await Promise.all(missing)).flat()).toEqual([])
})

test('an entry that leads into a module is called like it', async () => {
  const modules = functionModules(createTenant())
  // Gives back the table itself and the objects nested in it, since a tile can lie at any depth.
  const tilesIn = (table: unknown): { label?: string; actCode?: string }[] =>
    table && typeof table === 'object' ? [table, ...Object.values(table).flatMap(tilesIn)] : []
  // The tenant has not set up the journal.
  const tiles = tilesIn(await menuTables()).filter(tile => tile.label && tile.actCode && tile.label !== '党建刊物')
  expect(tiles.length).toBeGreaterThan(20)
  const named = ({ label, actCode }: (typeof tiles)[number]) =>
    modules.some(module => module.actCode === actCode && module.name === label)
  expect(tiles.filter(tile => !named(tile)).map(({ label, actCode }) => [label, actCode])).toEqual([])
})

test('every field of work tries its own screens', () => {
  // ./home/screens.test.ts and ../src/home/screens.ts both come down to home.
  const fields = (files: object) => Object.keys(files).map(file => file.split('/').at(-2))
  const tried = fields(import.meta.glob('./*/screens.test.ts'))
  expect(fields(import.meta.glob('../src/*/screens.ts')).filter(field => !tried.includes(field))).toEqual([])
})

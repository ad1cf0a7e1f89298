/*
 * Collects the paths out of the tables behind menus, hubs, messages, search and personal tabs,
 * resolves each against the screen it starts from, and compares the result with the registered
 * screens. A path without a screen must be listed in screensToCome.
 */
import { expect, test } from 'vitest'
import { classicMessages, revisedMessages } from '../src/core/kit/message_kinds'
import { hubs } from '../src/custom_pages/hubs/hub_tiles'
import { publishButtons } from '../src/custom_pages/modules/publish_buttons'
import { homeTiles } from '../src/home/home_tiles'
import { menus } from '../src/home/party_work_menus'
import { searchKinds } from '../src/home/search_kinds'
import { personalTabs } from '../src/mine/personal_tabs'
import { resolveAddress } from '../src/platform/windows'
import { screens } from '../src/screens'
import { screensToCome } from './screens_to_come'

/**
 * Covers function types 0 to 29, with a callback that says yes to everything so that no button is
 * held back.
 */
const everyKind = Array.from({ length: 30 }, (_, functionType) =>
  publishButtons({ _id: '', name: '', frameworkType: 0, actCode: 'x', functionType }, () => true),
)

/** Tables of what opens a screen, by the screen that their paths start from. */
const tables: [from: string, table: unknown][] = [
  ['dy/', [homeTiles, hubs, searchKinds, everyKind]],
  ['gaiban/index/partWork', menus],
  ['gaiban/index/me', personalTabs.revised],
  ['dy/index/me', [personalTabs.classic, personalTabs.classicTotals]],
  ['', [classicMessages, revisedMessages]],
]

/** The paths in a table, however deep they lie. */
const pathsIn = (table: unknown): string[] =>
  Object.entries(table ?? {}).flatMap(([name, value]) => {
    // null is an object to typeof as well; the fallback to an empty object above turns it into no
    // paths.
    if (typeof value === 'object') return pathsIn(value)
    return ['page', 'screen'].includes(name) && value ? [value] : []
  })

test('whatever menus, messages and search lead to is a screen, or one that is still to come', () => {
  const led = tables.flatMap(([from, table]) => pathsIn(table).map(path => resolveAddress(path, from).split('?')[0]))
  expect(led.length).toBeGreaterThan(150)
  const missing = [...new Set(led)].filter(path => !Object.hasOwn(screens, path))
  // Equality works both ways: an entry whose screen now exists has to be taken out, and the list
  // must stay sorted.
  expect(missing.sort()).toEqual(screensToCome)
})

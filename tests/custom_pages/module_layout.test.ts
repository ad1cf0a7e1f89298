/*
 * Checks without a screen how a flat list of categories becomes tabs, chips and strips, and which
 * buttons to publish a record gets. Categories are written as short lines and turned into records;
 * the layout made from them is written back as a short text, so that a case fits on one line. The
 * parent ids tie the two ends together, since they alone say what stands below what.
 */
import { expect, test } from 'vitest'
import type { FunctionRecord } from '../../src/core/kit/modules/module_tiles'
import { type Category, firstShown, type ModulePart, moduleLayout } from '../../src/custom_pages/modules/module_layout'
import { publishButtons } from '../../src/custom_pages/modules/publish_buttons'

/**
 * Id and name are the same, so a parent can be given by its name, and the code for rights follows
 * from it: x has xCode.
 */
const record = (name: string, functionType: number): FunctionRecord => ({
  _id: name,
  name,
  functionType,
  frameworkType: 2,
  actCode: `${name}Code`,
})

/** Categories as "name kind", or "name kind parent" below another; the server lists them flat. */
const categories = (...lines: string[]): Category[] =>
  lines.map(line => {
    // 'c 1 a' gives c of kind 1 below a, while 'b 5' gets the parent 'module', which is the id of
    // the module under test.
    const [name, kind, parentId = 'module'] = line.split(' ')
    return { ...record(name, Number(kind)), parentId }
  })

/** A layout in short: strips as !name, tabs in brackets, chips in braces, one list as a dot. */
function outline({ strips, tabs, chips }: ModulePart): string {
  const above = strips.map(({ name }) => `!${name} `).join('')
  // A tab is a part with strips, tabs or chips of its own, so the same function writes it: a
  // folder a with c and d below gives [a: {c d}].
  if (tabs) return `${above}[${tabs.map(tab => `${tab.category.name}: ${outline(tab)}`).join(', ')}]`
  // Chips that are there but empty give {}, which differs from the dot of a part without chips.
  return above + (chips ? `{${chips.map(({ name }) => name).join(' ')}}` : '.')
}

// The last column is the category whose list is seen first. It is found by following the first tab
// down: in [a: [d: ., c: {e}]] that is d. Where this way ends in chips or in nothing, it is
// undefined. In the case with strangers, b falls away because a is itself a list, and c because
// its parent is not among the categories.
test.each<[why: string, kind: number, lines: string[], outline: string, offered: string | undefined]>([
  ['no category has others below it', 0, ['a 1', 'b 5'], '[a: ., b: .]', 'a'],
  ['chips below a folder', 0, ['a 0', 'b 5', 'c 1 a', 'd 5 a'], '[a: {c d}, b: .]', undefined],
  ['a folder without categories', 0, ['a 0', 'b 0', 'c 1 b'], '[a: ., b: {c}]', 'a'],
  ['three levels', 0, ['a 0', 'b 1', 'c 0 a', 'd 1 a', 'e 1 c', 'f 0'], '[a: [c: {e}, d: .], b: ., f: []]', undefined],
  ['three levels, the first tab a list', 0, ['b 1', 'a 0', 'c 0 a', 'e 1 c'], '[b: ., a: [c: {e}]]', 'b'],
  ['three levels, the second row a list first', 0, ['a 0', 'd 1 a', 'c 0 a', 'e 1 c'], '[a: [d: ., c: {e}]]', 'd'],
  ['four levels show two', 0, ['a 0', 'b 0 a', 'c 0 b', 'd 1 c'], '[a: {b}]', undefined],
  ['tiles, strips among them', 2, ['a 1', 'b 10', 'c 0', 'd 1 c'], '{a b c}', undefined],
  ['tiles with three levels are no tiles', 2, ['a 0', 'b 0 a', 'c 1 b'], '[a: [b: {c}]]', undefined],
  ['strips, the last one on top', 0, ['a 10', 'b 10', 'c 1'], '!b !a [c: .]', 'c'],
  ['strips on a page with chips', 0, ['a 0', 's 10 a', 'b 1 a'], '[a: !s {b}]', undefined],
  ['nothing but strips on a page', 0, ['a 0', 's 10 a', 'b 1'], '[a: !s {}, b: .]', undefined],
  ['categories of lists and of strangers', 0, ['a 1', 'b 1 a', 'c 1 gone'], '[a: .]', 'a'],
  ['no categories', 0, [], '[]', undefined],
  ['no tiles', 2, [], '{}', undefined],
])('a module with %s', (_, kind, lines, expected, offered) => {
  const layout = moduleLayout({ ...record('module', kind) }, categories(...lines))
  expect(outline(layout)).toBe(expected)
  expect(firstShown(layout)?.name).toBe(offered)
})

test('what can be published, by kind and right', () => {
  // The right is granted for the code xCode alone, so asking with anything but the record's own
  // code would give no button. Pages are cut to their last two parts: a path ending in
  // meets/launch gives just that.
  const offered = (kind: number, right: boolean) =>
    publishButtons(record('x', kind), code => right && code === 'xCode').map(
      ({ label, page }) => `${label} ${page.split('/').slice(-2).join('/')}`,
    )
  const all = Array.from({ length: 23 }, (_, kind) => kind)
  // Kinds without a button are dropped from the table, so comparing it as a whole also shows that
  // the remaining kinds from 0 to 22 offer nothing.
  const table = (right: boolean) =>
    Object.fromEntries(all.map(kind => [kind, offered(kind, right)] as const).filter(([, buttons]) => buttons.length))
  const free = { 5: ['发布 interaction/publish'], 13: ['发布 consultation/mailboxNew'] }
  // Without the right two kinds still have a button; with it they keep exactly the same one.
  expect(table(false)).toEqual(free)
  expect(table(true)).toEqual({
    ...free,
    3: ['发布 activity/launch'],
    4: ['补录 addoldmeets/launch', '发布 meets/launch'],
    6: ['发布 activity/launch'],
    7: ['发布 activity/upban'],
    11: ['发布 inform/launch'],
  })
})

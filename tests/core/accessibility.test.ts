import axe from 'axe-core'
import { expect, test } from 'vitest'
import { answered, openApp, openScreen, pause, tap } from '../phone'

const form = 'gaiban/funmodule/conferActivities/meeting/meetinglaunch'

/** Screens that show the kit's pieces between them, and what is tapped there first. */
test.each<[pieces: string, path: string, ...taps: string[]]>([
  ['fields, an editor and pictures', form],
  ['a sheet of columns', form, '开始时间'],
  ['a tree to choose from', form, '组织部门'],
  ['people to choose from', form, '参与人员'],
  ['a list of buttons', 'gaiban/mine/myMessage'],
  ['a list of plain rows', 'gaiban/mine/historyrecords'],
  ['rows in tabs', 'dy/mine/myCollection'],
  ['a tree of branches', 'gaiban/rebmList'],
  ['tiles and cards', 'gaiban/index/interaction'],
])('%s can be used by everybody', async (_, path, ...taps) => {
  await openApp({ phone: '13800000003' })
  openScreen(path)
  await answered()
  for (const text of taps) await tap(text)
  await answered()
  // Fading colours are not yet those that count.
  await pause(300)
  // The empty layer for dialogs lies over everything and would hide what has too little contrast.
  if (!taps.length) document.querySelector('.dialogs')?.remove()
  // What shows that a screen waits may be fading.
  const shown = { include: '.phone', exclude: '.waiting' }
  const { violations } = await axe.run(shown, {
    runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'],
    rules: { 'label-content-name-mismatch': { enabled: true } },
  })
  expect(violations.map(({ id, nodes }) => `${id}: ${nodes[0].html}`)).toEqual([])
})

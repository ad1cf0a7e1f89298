/*
 * Checks how people are chosen from a tree of branches, on two levels. The first tests call the
 * tree functions directly on a small hand-made `tree`; the rest start the app against a demo
 * server, open a picker above a form with `pick`, and tap through it. A choice goes in as
 * `selectArr` and comes back as an event on that form, so the array from `pick` shows what was
 * handed back, or that nothing was. `openApp` has to run before `pick`, and a replaced server
 * answer must be in place before the picker asks for it.
 */
import { expect, test } from 'vitest'
import type { SubtreeAnswer } from '../../src/organization/organization_record'
import {
  peopleOf,
  recordsOf,
  selectionOf,
  summary,
  withKind,
  withoutPeople,
  withPeople,
} from '../../src/organization/pickers/people_tree'
import { pressBack } from '../../src/platform/windows/back_key'
import { createWindow, type Params } from '../../src/platform/windows/windows'
import { answering, enter, find, gone, openApp, screenOnTop, see, tap, until, watchRequests } from '../phone'
import { box, rows } from '../picker_form'

const branch = (_id: string) => ({ _id, name: `支部${_id}` })
/**
 * `bumenName` is deliberately none of the branches in the tree, so a result that still carried it
 * would show.
 */
const person = (_id: string, name: string, type = 4) => ({ _id, name, type, bumenName: '别处' })

// 1 holds 2 and 4, 2 holds 3; 5 is a top of its own. Two people are called 王伟.
const tree: SubtreeAnswer = {
  bumen: { 1: [branch('2'), branch('4')], 2: [branch('3')] },
  user: {
    1: [person('a', '张敏')],
    2: [person('b', '王伟')],
    3: [person('c', ' 李,"强" ', 3)],
    4: [person('d', '王伟', 0)],
    5: [person('e', '赵云', 5)],
  },
  url: branch('1'),
}

test('people are listed branch by branch, under the branch that lists them', () => {
  // A place is one branch or a list of tops, and the two differ in order. For branch 1 alone, its
  // sub-branches 2 and 4 are gone through as a list, giving b, c, d, and its own person a comes
  // last.
  const order = (place: Parameters<typeof peopleOf>[1]) => peopleOf(tree, place).map(({ _id }) => _id)
  // Below a branch come first those of its sub-branches; of several tops each comes before what lies below it.
  expect(order(branch('1'))).toEqual(['b', 'c', 'd', 'a'])
  expect(order([branch('1'), branch('5')])).toEqual(['a', 'b', 'c', 'd', 'e'])
  expect(order([branch('1')])).toEqual(['a', 'b', 'c', 'd'])
  expect(order(branch('9'))).toEqual([])
  // The name is taken from the branch that lists the person and replaces the one in the record. c
  // comes before b here, because 3 lies below 2.
  expect(peopleOf(tree, branch('2')).map(({ bumenName }) => bumenName)).toEqual(['支部3', '支部2'])
})

test('a choice goes by ids and keeps its order', () => {
  const all = peopleOf(tree, tree.url)
  // Entries may carry `id` or `_id`. x is not in the tree, which shows below that people from
  // elsewhere survive changes to the listed ones.
  const before = selectionOf([
    { id: 'd', name: '王伟' },
    { _id: 'x', name: '外人' },
  ])
  const ids = (selection: ReturnType<typeof selectionOf>) => [...selection.keys()].join('')
  // People already chosen keep their place and new ones are appended: d, x plus b, c, d, a gives
  // d, x, b, c, a, and a repeat adds nothing. `withKind` sets the listed people anew: 2 takes
  // types 3 and 4 and drops d, whose type is 0, while 1 leaves d and adds none of the others. x
  // stays in every case.
  const cases = [
    [before, 'dx'],
    [withPeople(before, all), 'dxbca'],
    [withPeople(before, [...all, ...all]), 'dxbca'],
    [withoutPeople(withPeople(before, all), [{ _id: 'd' }]), 'xbca'],
    [withoutPeople(withPeople(before, all), peopleOf(tree, branch('2'))), 'dxa'],
    [withKind(before, all, 0), 'dxbca'],
    [withKind(before, all, 2), 'xbca'],
    [withKind(before, all, 1), 'dx'],
  ] as const
  for (const [selection, expected] of cases) expect(ids(selection)).toBe(expected)
  // Blanks around a name go, but a comma and quotes inside it stay.
  expect(withPeople(new Map(), all).get('c')).toEqual({ id: 'c', name: '李,"强"' })
  // Records come in the order of the tree, not of the choice, and x is left out because the tree
  // has no record of it.
  expect(recordsOf(withPeople(before, all), tree).map(({ _id }) => _id)).toEqual(['b', 'c', 'd', 'a'])
  expect(summary(before, '人')).toBe('王伟...等2人')
})

/** Opens a picker as a form does, and keeps what comes back. */
function pick(path: string, params: Params = {}, event = 'joinpeople'): Params[] {
  // The form lies beneath the picker, so its path on top again means that the picker has closed.
  // It listens before the picker exists and so misses no event.
  const form = createWindow('/test/form')
  form.show()
  const details: Params[] = []
  form.on(event, detail => details.push(detail))
  createWindow(`/${path}`, { opener: form, params }).show()
  return details
}

const notice = 'dy/manage/inform/joinpeople'
const transfer = 'dy/manage/organizationTranser/joinpeople'
const classicMeeting = 'dy/theme/meets/joinpeople'
const room = 'gaiban/manage/room/joinpeople'
const office = { peoplesectionid: '2002' }
const pair = { id: '30001', name: '陈建国' }

test('every people picker asks for its part of the tree and hands back the choice once', async () => {
  // Watching starts after the app is up, so requests of the start are not in the list, which grows
  // as the pickers ask.
  const asked = watchRequests(await openApp({ phone: '13800000001' }))
  const meeting = { selectArr: [pair], joinpeople: '陈建国...等1人参加会议！' }
  const record = { _id: '30001', name: '陈建国', type: 4, bumenName: '办公室党支部' }
  // The pickers differ in what they send and return: `notice` turns the code `tz` into `tzManage`
  // while `transfer` sends it as it is, and `transfer` returns whole records where the others
  // return pairs of id and name.
  const screens: [path: string, params: Params, request: string, fields: object, detail: object][] = [
    [notice, { actCode: 'tz' }, 'zTreeData/queryBUbyActCode', { actCode: 'tzManage' }, meeting],
    [
      transfer,
      { actCode: 'tz' },
      'zTreeData/queryBUbyActCode',
      { actCode: 'tz' },
      { selectArr: [expect.objectContaining(record)], joinpeople: '陈建国...等1人' },
    ],
    ['dy/theme/activity/joinpeople', office, 'zTreeData/queryBUbyId', { forbumenId: '2002' }, meeting],
    [classicMeeting, office, 'zTreeData/queryBUbyId', { forbumenId: '2002' }, meeting],
    [
      'gaiban/funmodule/conferActivities/meeting/joinpeople',
      office,
      'app/conference/tenant/queryBUbyId',
      { forbumenId: '2002' },
      meeting,
    ],
    [room, {}, 'app/conference/tenant/queryBUbyId', { forbumenId: '0' }, { selectArr: [pair] }],
    [
      'dy/theme/proposal/joinpeople',
      { branchid: '0' },
      'zTreeData/queryAllBU',
      { frameworkType: '0' },
      { selectArr: [pair], joinpeople: '陈建国...等1人！' },
    ],
  ]
  for (const [path, params, request, fields, detail] of screens) {
    const details = pick(path, params)
    // Name and branch together meet the person's row; the name alone could also be found elsewhere
    // on the screen.
    await tap(/^陈建国.*党支部$/)
    await tap('确认(1)')
    await until(() => expect(screenOnTop()).toBe('test/form'))
    await until(() => expect(details, path).toEqual([detail]))
    // The picker's request must still be the last one after confirming, so neither choosing nor
    // handing back may ask the server again.
    expect(asked.at(-1), path).toEqual([request, expect.objectContaining(fields)])

    // What came back goes in again and comes back once more.
    const again = pick(path, { ...params, ...details[0] })
    expect((await box('陈建国')).checked, path).toBe(true)
    ;(await see('确认(1)')).click()
    await until(() => expect(again, path).toEqual([detail]))
  }
})

test('down the tree and back, branches ticked as a whole', async () => {
  await openApp({ phone: '13800000001' })
  const details = pick(classicMeeting, office)
  await tap(/^陈建国.*党支部$/)
  await tap('展开机关党总支')
  await tap('办公室党支部')
  // The button carries the number of people chosen, so the size of a ticked branch can be read
  // from it.
  const [, count] = (await see(/^确认\(/)).textContent!.match(/\((\d+)\)/)!
  expect(Number(count)).toBeGreaterThan(10)
  // A leaf shows its people, all of them ticked now.
  await tap('展开办公室党支部')
  await see('取消全选')
  pressBack()
  await see('展开财务党支部')
  // A branch's box is a tick of its own and is not worked out from its people: they are all
  // chosen, yet it is unticked after coming back.
  expect((await box('办公室党支部')).checked).toBe(false)
  // Ticked and unticked again, the branch takes its people away, also the one chosen by hand.
  await tap('办公室党支部')
  await tap('办公室党支部')
  await see('确认(0)')
  pressBack()
  await see('全选')
  // Back climbs one level at a time and closes the picker only from the top, in which case the
  // form hears nothing.
  pressBack()
  await until(() => expect(screenOnTop()).toBe('test/form'))
  expect(details).toEqual([])
})

test('several tops are listed one after the other, and each leads down', async () => {
  const demo = await openApp({ phone: '13800000001' })
  const data = { ...tree, url: [branch('1'), branch('5')] }
  // `url` is a list here, where the shared tree has a single branch.
  answering(demo, 'zTreeData/queryBUbyActCode', { success: true, data })
  pick(notice)
  await see('支部5')
  await tap('展开支部1')
  await see('展开支部4')
  await gone('支部5')
  // "全部人员" chooses the people of the listed branches, never a branch, and clears all when unticked.
  await tap('全部人员')
  // Branches 2 and 4 are listed, with b, c and d in and below them. The person a, listed by branch
  // 1 itself, is not counted.
  await see('确认(3)')
  await tap('全体党员')
  await see('确认(3)')
  expect((await box('支部4')).checked).toBe(false)
  await tap('全体党员')
  await see('确认(0)')
})

test('a search narrows the rows and leaves the choice alone', async () => {
  await openApp({ phone: '13800000001' })
  pick(transfer, { selectArr: [{ _id: '30001', name: '陈建国' }] })
  await see('确认(1)')
  // The blanks around the text must not keep the search from finding the name.
  await enter('请输入', ' 晓梅 ')
  await tap('搜索')
  await gone(/^陈建国.*党支部$/)
  // Choosing all is not offered while a search narrows the rows.
  await gone('全选')
  await tap(/^刘晓梅.*党支部$/)
  await see('确认(2)')
  await enter('请输入', '没有这个人')
  await tap('搜索')
  await see('暂无内容')
  await see('确认(2)')
  await tap('全部')
  await see(/^陈建国.*党支部$/)
  for (const name of ['陈建国', '刘晓梅']) expect((await box(name)).checked).toBe(true)
  expect((await box('曹宁')).checked).toBe(false)
  await tap('全选')
  await tap('取消全选')
  await see('确认(0)')
})

test('people of one name are told apart, in the rows and in the bar', async () => {
  await openApp({ phone: '13800000001' })
  const other = { id: '77', name: '陈建国' }
  const details = pick(room, { selectArr: [other] })
  await see('确认(1)')
  // The id decides: 77 is chosen, but the row belongs to 30001 and stays unticked in spite of the
  // same name.
  expect((await box('陈建国')).checked).toBe(false)
  await tap(/^陈建国.*党支部$/)
  await see('确认(2)')
  // Both buttons have the same label, and `tap` would take the last one. The first belongs to 77,
  // who was chosen earlier.
  const [first] = document.querySelectorAll<HTMLElement>('[aria-label="移除陈建国"]')
  first.click()
  await see('确认(1)')
  expect((await box('陈建国')).checked).toBe(true)
  await tap('确认(1)')
  await until(() => expect(details).toEqual([{ selectArr: [pair] }]))
})

test('nobody chosen before is no choice, and nothing on screen is nothing to choose', async () => {
  const demo = await openApp({ phone: '13800000001' })
  pick(transfer, { selectArr: null })
  await see('全选')
  await see('确认(0)')
  answering(demo, 'zTreeData/queryBUbyId', { success: true, data: { bumen: {}, user: {}, url: branch('1') } })
  pick(classicMeeting, office)
  await see('暂无内容')
  // `find` looks only at the window on top, so the buttons of the picker still open beneath do not
  // count.
  expect([find('全选'), find('取消全选')]).toEqual([undefined, undefined])
})

test('when a choice can be confirmed', async () => {
  await openApp({ phone: '13800000001' })
  const disabled = async (text: string) => (await see(text)).closest('button')!.disabled
  // The two flags say whether the button is disabled before anyone was chosen, and after the last
  // person was removed. `notice` differs between the two: disabled at first, but enabled once
  // emptied.
  const cases: [path: string, nobody: string, atFirst: boolean, emptied: boolean][] = [
    [notice, '请至少选择一人进行通知！', true, false],
    [room, '请至少选择一人参加会议！', false, false],
    [transfer, '', true, true],
    [classicMeeting, '', true, true],
  ]
  for (const [path, nobody, atFirst, emptied] of cases) {
    const details = pick(path, office)
    await see(/^陈建国.*党支部$/)
    expect(await disabled('确认(0)'), path).toBe(atFirst)
    await tap(/^陈建国.*党支部$/)
    expect(await disabled('确认(1)'), path).toBe(false)
    await tap('移除陈建国')
    expect(await disabled('确认(0)'), path).toBe(emptied)
    expect((await box('陈建国')).checked).toBe(false)
    // A button left enabled with nobody chosen answers with a message, and the form gets nothing.
    if (!emptied) {
      await tap('确认(0)')
      await see(nobody)
    }
    expect(details).toEqual([])
  }
})

test('the hidden box chooses all women of an activity', async () => {
  await openApp({ phone: '13800000001' })
  pick('dy/theme/activity/joinpeople', office)
  await see(/^刘晓梅.*党支部$/)
  // `tap` needs something visible, so the box is taken from the page and clicked directly.
  const women = await box('全部女职工')
  women.click()
  await see('移除刘晓梅')
  expect((await box('陈建国')).checked).toBe(false)
  women.click()
  await see('确认(0)')
})

test('one person is chosen out of those handed in', async () => {
  await openApp()
  const picker = 'dy/theme/summary/people'
  const selectArr = [pair, { id: '2', name: ' 李"强" ' }]
  const kinds: [peopleType: number, title: string, event: string][] = [
    [1, '纪要人', 'summaryPeople'],
    [2, '主持人', 'hostPeople'],
  ]
  // `peopleType` decides both the title and the event that the form hears.
  for (const [peopleType, title, event] of kinds) {
    const details = pick(picker, { peopleType, selectArr, selecteId: '30001' }, event)
    await see(title)
    await see('移除陈建国')
    await enter('请输入', '强')
    await tap('搜索')
    await until(() => expect(rows()).toHaveLength(1))
    // The search hides the chosen person, who stays chosen.
    await see('移除陈建国')
    await tap('全部')
    await tap('移除陈建国')
    expect((await see('确认')).closest('button')!.disabled).toBe(true)
    await tap('陈建国')
    // Choosing a second person replaces the first, so the bar loses the earlier name without a tap
    // on its button.
    await tap('李"强"')
    await gone('移除陈建国')
    await tap('确认')
    // The person goes in with `id` but comes back with `_id`, and with the blanks around the name
    // removed.
    await until(() => expect(details).toEqual([{ obj: { name: '李"强"', _id: '2' } }]))
  }
  // The id 3 is not among those handed in, so nobody is chosen and confirming is disabled.
  pick(picker, { selectArr, selecteId: '3' })
  await see('参加人员')
  expect((await see('确认')).closest('button')!.disabled).toBe(true)
})

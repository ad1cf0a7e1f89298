/*
 * Checks the lists that are ordered by letter, and the pickers for people and lowest branches
 * built on them. The first tests call the grouping, the splitting of held recipients and the
 * search for leaf branches directly with small inputs. The others open the pickers on the demo
 * tenant, tick rows and compare the ids and names handed back. Ids and names travel as
 * comma-joined text, so their order matters throughout.
 */
import { expect, test } from 'vitest'
import { newcomer } from '../../demo/tenant/tenant'
import { inGroups } from '../../src/core/kit/lists/letter_list'
import { leafBranches } from '../../src/organization/pickers/leaf_branches'
import { takeOut } from '../../src/organization/pickers/recipients'
import { pressBack } from '../../src/platform/windows/back_key'
import { answered, askAs, enter, find, gone, openApp, see, tap, until } from '../phone'
import { canConfirm, pick, rows, tick } from '../picker_form'

test('entries stand in runs of one letter, and a search looks at name and letter key', () => {
  const entries = [
    ['安然', 'AR'],
    ['白,"云"', 'BY'],
    ['无名', ''],
    ['边疆', 'BJ'],
    ['Anna陈', 'CAN'],
    ['艾青', 'AQ'],
  ].map(([name, upperCaseSpell]) => ({ name, upperCaseSpell }))
  // Headings are plain strings and entries are objects, so mapping to names gives the list as it
  // is read from top to bottom.
  const rows = (text?: string) => inGroups(entries, text).map(row => (typeof row === 'string' ? row : row.name))
  // Nothing is sorted: a heading starts wherever the letter changes, so A appears twice. 无名 has an
  // empty key and is left out.
  expect(rows()).toEqual(['A', '安然', 'B', '白,"云"', '边疆', 'C', 'Anna陈', 'A', '艾青'])
  // The blank is trimmed and case ignored. An "a" anywhere in the key counts, as in CAN, not just
  // at its start.
  expect(rows(' a')).toEqual(['A', '安然', 'C', 'Anna陈', 'A', '艾青'])
  expect(rows(',"')).toEqual(['B', '白,"云"'])
  expect(rows('x')).toEqual([])
})

test('the people of a list leave a choice by their place in it', () => {
  const listed = [
    { _id: '1', name: '王伟' },
    { _id: '2', name: '李,明' },
  ]
  // Names may contain commas, so splitting by comma does not line up with the ids. In the fifth
  // case three ids face four pieces, and the listed name 李,明 is cut out whole. In the fourth, id 1
  // stands first, so the first name goes although it is outdated, and the equal name 王伟 stays with
  // id 8.
  const cases: [ids: string, names: string, taken: string, restIds: string, restNames: string][] = [
    ['', '', '', '', ''],
    ['8,9', '张敏,王伟', '', '8,9', '张敏,王伟'],
    ['8,9,1', '王伟,张敏,王伟', '1', '8,9', '王伟,张敏'],
    ['1,8', '旧名,王伟', '1', '8', '王伟'],
    ['8,2,9', '张敏,李,明,赵云', '2', '8,9', '张敏,赵云'],
    ['8,1,9', '欧阳,"娜",王伟,赵,云', '1', '8,9', '欧阳,"娜",赵,云'],
  ]
  for (const [ids, names, taken, restIds, restNames] of cases) {
    expect(takeOut({ ids, names }, listed), names).toEqual({
      taken: new Set(taken ? taken.split(',') : []),
      rest: { ids: restIds, names: restNames },
    })
  }
})

test('recipients of one branch change, those of others stay', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const members = demo.tenant.members('2003')
  // Two people now share a name, and a third has no letter key, so no row shows that person.
  const [first, second, third, unlisted] = members
  second.name = first.name
  unlisted.upperCaseSpell = ''
  const held = {
    ids: [second._id, '77', unlisted._id].join(),
    names: [second.name, first.name, unlisted.name].join(),
  }
  const { returned } = pick('gaiban/manage/notice/bumByCodeList', { actCode: 'Orglife', ...held })
  await tap('中共江岸集团委员会')
  await tap('机关党总支')
  // Nobody held belongs to this branch, so the button has no number.
  await tap('财务党支部')
  await see('确认')
  await answered()
  pressBack()
  await tap('办公室党支部')
  await see('确认(1)')
  // Read anew on each call, because rows may be redrawn after a tick or a search.
  const boxes = () => rows().map(row => row.querySelector('input')!)
  await until(() => expect(boxes().flatMap(({ checked }, at) => (checked ? at : []))).toEqual([1]))
  expect(find(unlisted.name)).toBeUndefined()
  boxes()[1].click()
  // Nobody of this branch is a choice, too.
  await see('确认')
  // An empty choice is allowed here, since it takes away recipients that were held before.
  expect(await canConfirm()).toBe(true)
  boxes()[2].click()
  await enter('搜索', '没有这个人')
  await see('没有数据')
  // Ticked stays ticked, seen or not.
  await tap('确认(1)')
  // The untouched entries keep their order and the new tick goes to the end. The person without a
  // row stays, as nobody could have unticked that entry.
  await returned('toNames', {
    ids: ['77', unlisted._id, third._id].join(),
    names: [first.name, unlisted.name, third.name].join(),
  })
})

test('a list of the whole tenant starts empty, and a letter leads to its people', async () => {
  const demo = await openApp({ phone: '13800000003', crowd: 400 })
  const { returned } = pick('gaiban/manage/person-List-select', { ids: '7', names: '王伟' })
  // The letter jumps down the list. The held '7' is missing from the result below, so this picker
  // starts without it.
  await tap('X')
  const [last] = demo.tenant.people.filter(({ upperCaseSpell }) => upperCaseSpell.startsWith('X'))
  await tick(last.name)
  // Only part of the 400 people is drawn at a time.
  expect(rows().length).toBeLessThan(40)
  await tap('确认(1)')
  await returned('toNames', { ids: last._id, names: last.name })
  // Nothing ticked yet, an empty choice can be handed back.
  const second = pick('gaiban/manage/person-List-select')
  await tap('确认')
  await second.returned('toNames', { ids: '', names: '' })

  pick('gaiban/manage/person-List-select')
  const first = await until(() => rows()[0].querySelector('input')!)
  first.click()
  await see('确认(1)')
  first.click()
  // A choice ticked and then emptied cannot be confirmed, unlike the untouched list above.
  await until(async () => expect(await canConfirm()).toBe(false))
})

test('a branch without others below it is handed to the screen that asked', async () => {
  // Each pair is id and parent: 1 is the parent of 2 and drops out, while 3 stays although its
  // parent 9 is not in the list.
  const branches = ['1:0', '2:1', '3:9'].map(pair => ({ _id: pair[0], parentId: pair[2], name: pair }))
  expect(leafBranches(branches).map(({ _id }) => _id)).toEqual(['2', '3'])

  const demo = await openApp({ phone: '13800000003' })
  const branch = demo.tenant.branches.find(({ name }) => name === '报关党支部')!
  const odd = '报关"一",<b>党支部</b>'
  branch.name = odd
  const { returned } = pick('gaiban/manage/bumen-list-select')
  await see('办公室党支部')
  expect(find('港务党总支')).toBeUndefined()
  // Small letters find the branch by its letter key, under its changed name as well.
  await enter('搜索党支部', 'bg')
  await gone('仓储党支部')
  await tap(odd)
  await returned('setbum', branch._id, odd)
})

test('somebody new, and whoever has a new name, stand under their letters', async () => {
  const demo = await openApp({ phone: '13800000003' })
  const person = newcomer(demo.tenant, '13500000001', '欧阳晓', 'demo1234')
  demo.tenant.join(Object.assign(person, { bumenId: '2003', pub: 0 }))
  await askAs(demo, '13800000002', 'user/modifyUser', { name: '安晓梅', gender: '1', birthday: '1989-04-11' })
  const people: { name: string; upperCaseSpell: string }[] = await askAs(demo, '13800000003', 'user/queryBumenId', {
    bumenId: '2003',
  })
  const rows = inGroups(people)
  const under = (name: string) =>
    rows.slice(
      0,
      rows.findIndex(row => typeof row !== 'string' && row.name === name),
    )
  // The nearest string above a person is the heading that the person stands under.
  const letter = (name: string) => under(name).findLast(row => typeof row === 'string')
  expect([letter('欧阳晓'), letter('安晓梅')]).toEqual(['O', 'A'])
  const letters = rows.filter(row => typeof row === 'string')
  // Grouping does not sort, so headings that are unique and in order prove that the server's
  // answer was sorted by letter.
  expect(letters).toEqual([...new Set(letters)].sort())
})

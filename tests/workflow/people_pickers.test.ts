/*
 * Checks the screens on which a node has people chosen, from the side of the node that waits for
 * them. A bare window plays the node and collects whatever the pickers report, so a test can tell
 * a confirmed choice from a page that was merely left. The first test adds up people across
 * organisation systems, the second walks through a small tree step by step, and the third covers
 * the choice of a single executor, including refusals by the server.
 */
import { expect, test } from 'vitest'
import { pressBack } from '../../src/platform/windows/back_key'
import { createWindow, type Params } from '../../src/platform/windows/windows'
import { answered, answering, enter, openApp, screenOnTop, see, tap, until, watchRequests } from '../phone'
import { box, rows, tick } from '../picker_form'

const summary = 'dy/theme/proposal/branch'
const tree = 'dy/theme/proposal/joinpeople'
const alone = 'dy/theme/proposal/alone'

/** A node that asks for people; what it is told is kept. */
function ask(path: string, params: Params = {}): unknown[] {
  const node = createWindow('/test/node')
  node.show()
  const told: unknown[] = []
  node.on('joinpeople', detail => told.push(detail))
  // Both ways of reporting end in one array: people arrive as an object through the event, the
  // outcome of choosing an executor as a bare number.
  node.offer({ executorAsked: outcome => told.push(outcome) })
  createWindow(`/${path}`, { opener: node, params }).show()
  // The array is returned while still empty and fills up later, so tests have to look at it again
  // after each act.
  return told
}

const chen = { id: '30001', name: '陈建国' }
const liu = { id: '30002', name: '刘晓梅' }

async function search(text: string): Promise<void> {
  await enter('请输入', text)
  await tap('搜索')
}

test('people of several organisation systems add up, and leaving a page drops only what was done there', async () => {
  const asked = watchRequests(await openApp({ phone: '13800000001' }))
  const told = ask(summary, { selectArr: [] })
  await tap('确认(0)')
  await see('请至少选择一人！')

  await tap('党组织')
  await tap(/^陈建国.*党支部$/)
  await tap('确认(1)')
  await until(() => expect(screenOnTop()).toBe(summary))
  await see('陈建国')

  await tap('工会组织')
  // The page must have asked for its own system before anything is ticked, or the rows could still
  // be those of the one before.
  await until(() => expect(asked.at(-1)).toEqual(['zTreeData/queryAllBU', { frameworkType: '1' }]))
  // Chosen in the party organisation and already ticked here: the choice follows the person and
  // not the list.
  expect((await box('陈建国')).checked).toBe(true)
  await search('晓梅')
  await tap(/^刘晓梅.*工会小组$/)
  // Leaves without confirming, so the person ticked on this page is dropped and the count stays at
  // one.
  pressBack()
  await until(() => expect(screenOnTop()).toBe(summary))
  await see('确认(1)')
  await tap('工会组织')
  await search('晓梅')
  await tap(/^刘晓梅.*工会小组$/)
  // Confirms the page of the union; the same text is tapped once more on the summary, and only
  // that reports to the node.
  await tap('确认(2)')
  await until(() => expect(screenOnTop()).toBe(summary))
  await tap('确认(2)')
  // People stand in the order in which they were chosen. The text names the first of them and
  // gives the total.
  await until(() => expect(told).toEqual([{ selectArr: [chen, liu], joinpeople: '陈建国...等2人！' }]))
})

const branch = (_id: string) => ({ _id, name: `支部${_id}` })
const person = (_id: string) => ({ _id, name: `人员${_id}` })
// 1 holds 2 and 4, 2 holds 3; b is filed under 2 and 4.
const data = {
  url: branch('1'),
  bumen: { 1: [branch('2'), branch('4')], 2: [branch('3')], 4: [] },
  user: { 1: [person('a')], 2: [person('b')], 3: [person('c')], 4: [person('b'), person('d')] },
}

test('each step through the tree lists, ticks and chooses what it says', async () => {
  const demo = await openApp({ phone: '13800000001' })
  answering(demo, 'zTreeData/queryAllBU', { success: true, data })
  const told = ask(tree, { selectArr: [{ id: 'b', name: '人员b' }], branchid: '0' })
  // Each step starts from the state the one before left, so they cannot be reordered. At first b
  // is listed under 2, c under 3, b and d under 4, and a under 1; b is ticked in both places. A
  // branch counts as ticked once everybody in and below it is chosen: ticking 2 adds c, as b is
  // there already. Ticking 4 after b was removed adds only b, and unticking it removes d and b.
  const steps: [what: string, act: () => unknown, rows: string, chosen: string, all: string][] = [
    ['at first everybody, sub-branches before the branch', () => see('支部1'), 'B c B d a', 'b', '全选'],
    ['a search', () => search(' 人员b '), 'B B', 'b', ''],
    ['its end', () => tap('全部'), 'B c B d a', 'b', '全选'],
    ['everybody', () => tap('全选'), 'B C B D A', 'bcda', '取消全选'],
    ['a removed person', () => tap('移除人员c'), 'B c B D A', 'bda', '全选'],
    ['the branches below', () => tap('展开支部1'), '2 4', 'bda', '全选'],
    ['a branch', () => tap('支部2'), '2! 4', 'bdac', '全选'],
    ['all branches', () => tap('全选'), '2! 4!', 'bdac', '取消全选'],
    ['a person removed from two branches', () => tap('移除人员b'), '2 4', 'dac', '全选'],
    ['a branch again, for those who lack', () => tap('支部4'), '2 4!', 'dacb', '全选'],
    ['and off', () => tap('支部4'), '2 4', 'ac', '全选'],
    ['a branch without others below', () => tap('展开支部4'), 'b d', 'ac', '全选'],
    ['back', pressBack, '2 4', 'ac', '全选'],
    ['back at the top', pressBack, 'b C b d A', 'ac', '全选'],
  ]
  /** People by their letter, large when ticked; ticked branches with a mark. */
  const listed = () =>
    rows().map(row => {
      // Rows of branches begin with 支部 and are cut after it; for people the third character is
      // their letter.
      const name = row.textContent!
      const { checked } = row.querySelector('input')!
      if (name.startsWith('支部')) return name.slice(2) + (checked ? '!' : '')
      return checked ? name[2].toUpperCase() : name[2]
    })
  // Pages further down stay in the document but are inert, so the selector reads just the page on
  // top.
  const chips = () => [...document.querySelectorAll('section:not([inert]) [aria-label^="移除人员"]')]
  const toggle = () => document.querySelector('section:not([inert]) .title-actions')!.textContent
  for (const [what, act, rowsThen, chosen, all] of steps) {
    await act()
    const now = () => [
      listed().join(' '),
      chips()
        .map(({ ariaLabel }) => ariaLabel!.at(-1))
        .join(''),
      toggle(),
    ]
    // The page is read afresh at every attempt, and a failure carries the name of the step.
    await until(() => expect(now(), what).toEqual([rowsThen, chosen, all]))
  }
  pressBack()
  await until(() => expect(screenOnTop()).toBe('test/node'))
  // Going back from the top discards all the ticks, and the node hears nothing.
  expect(told).toEqual([])
})

test('a node hears whether its executor was chosen or the picker left', async () => {
  const demo = await openApp({ phone: '13800000001' })
  // One id is a string and one a number; the chosen number 8 is sent as the string 8.
  const userList = [
    { _id: '7', name: '张敏', duty: '会计', bumenName: '办公室党支部' },
    { _id: 8, name: '王伟' },
  ]
  answering(demo, 'workflow/getSoloUserList', { success: true, data: { userList } })

  const left = ask(alone, { workflowNodeId: '5' })
  await tick('张敏')
  pressBack()
  await until(() => expect([screenOnTop(), left]).toEqual(['test/node', [2]]))

  const chosen = ask(alone, { workflowNodeId: '5' })
  await see('张敏会计')
  await tap('确认')
  await see('请选择人员')
  await tick('张敏')
  // Replaces the first choice, since there is one executor: the request at the end names only this
  // person.
  await tick('王伟')
  for (const refusal of [{ success: false }, { success: false, message: '执行人已确定' }]) {
    const end = answering(demo, 'workflow/soloUpdateUser', refusal)
    await tap('确认')
    await see(refusal.message ?? '提交失败，请稍后重试')
    // A refusal with a message of its own has to be confirmed away, while the general text has no
    // button to tap.
    if (refusal.message) await tap('确认')
    end()
  }
  await answered()
  expect([screenOnTop(), chosen]).toEqual([alone, []])
  // The choice outlives both refusals, so the next tap on confirm can send it without ticking
  // again.
  await see('移除王伟')
  answering(demo, 'workflow/soloUpdateUser', { success: true })
  const asked = watchRequests(demo)
  await tap('确认')
  await until(() => expect([screenOnTop(), chosen]).toEqual(['test/node', [1]]))
  expect(asked).toEqual([['workflow/soloUpdateUser', { workflowNodeId: '5', userId: '8' }]])
})

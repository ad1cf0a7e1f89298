/*
 * Plays through work plans as a member and as an officer: filling in a term, being refused,
 * looking into other branches and searching. Screens are opened by path and stay in the document
 * beneath the ones opened later, so rows are looked up inside the screen they belong to. The tests
 * compare what is shown with the requests gathered by watchRequests, and go back with pressBack to
 * see whether the screens beneath have been brought up to date.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { plans } from '../../demo/workflow/work_plans'
import { runtime } from '../../src/platform/runtime'
import { pressBack } from '../../src/platform/windows/back_key'
import { topWindow } from '../../src/platform/windows/windows'
import { picture, willChoose } from '../media'
import {
  account,
  answered,
  answering,
  askAs,
  enter,
  find,
  gone,
  handTo,
  onScreen,
  openApp,
  openScreen,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'

const folder = 'gaiban/manage/workPlan/'
const officer = '13800000003'
const member = '13800000004'

/**
 * Limited to one screen, since the same title or content may also stand on another that is still
 * open. Without a match it gives undefined.
 */
const rowOf = (screen: string, text: string) =>
  [...document.querySelectorAll(`[data-screen="${folder}${screen}"] button`)].find(it => it.textContent?.includes(text))

test('a term that is filled in with pictures changes its state and the counts wherever they stand', async () => {
  const demo = await openApp({ phone: member })
  // What is overdue and what is under way end in two different states.
  const open = plans(demo.tenant)
    .flatMap(({ items }) => items)
    .filter(({ terms }) => terms.some(({ userId, filled }) => userId === account(demo, member)._id && !filled))
  // The Swedish locale writes dates as year-month-day with leading zeros, so comparing them as
  // strings, as below with end, follows the calendar.
  const today = new Date().toLocaleDateString('sv')
  // Each case holds the item, then its state in the list and on its own screen, first before and
  // then after it is filled in. An item that ends today is not yet overdue.
  const cases = [
    [open.find(({ end }) => end < today)!, '已越期', '已越期', '越期完成', '已越期提交'],
    [open.find(({ end }) => end >= today)!, '未填报', '未提交', '已完成', '已提交'],
  ] as const
  openScreen(`${folder}workPlanList`)
  for (const [item, listed, alone, after, afterAlone] of cases) {
    const { title } = item.plan
    await tap('全部计划')
    await see(title)
    const before = Number(rowOf('allWork', title)!.textContent!.match(/已完成(\d+)项/)![1])
    await tap(title)
    await see(item.content)
    expect(rowOf('allWorkDetail', item.content)!.textContent).toContain(listed)
    await tap(item.content)
    await onScreen(`${folder}taskDetail`)
    await see(alone)
    await enter('请填写完成情况', ' 第一行\n<b>第二行</b> ')
    willChoose(await picture(20, 10), await picture(10, 20), await picture(10, 10))
    await tap('点击上传图片')
    // Three pictures are chosen and the second is removed, so two ids have to be sent and two
    // images shown in the end.
    await tap('删除图片2')
    const asked = watchRequests(demo)
    await tap('提交')
    await onScreen(`${folder}allWorkDetail`)
    await until(() => expect(rowOf('allWorkDetail', item.content)!.textContent).toContain(after))
    await see(`已完成 ${before + 1}项`)
    const { imgs, ...sent } = asked.find(([endpoint]) => endpoint === 'planTerm/upsert')![1]
    // The text goes out with its blanks and line break untouched. It is shown later as text as
    // well: the tags can be read on the page instead of making anything bold.
    expect(sent).toEqual({ _id: item.terms[0]._id, content: ' 第一行\n<b>第二行</b> ' })
    expect(imgs).toMatch(/^\d+,\d+$/)
    await tap(item.content)
    await see(afterAlone)
    expect((await see(/第一行/)).textContent).toContain('<b>第二行</b>')
    expect(document.querySelectorAll(`[data-screen="${folder}finishedDetail"] img`)).toHaveLength(2)
    // The first step back leaves the finished term, the second the plan. The list beneath must
    // then show the new count, though it was loaded before the term was filled in.
    pressBack()
    pressBack()
    await until(() => expect(rowOf('allWork', title)!.textContent).toContain(`已完成${before + 1}项`))
    pressBack()
  }
  await tap('待完成工作')
  await answered()
  for (const [item] of cases) expect(find(item.content)).toBeUndefined()
})

test('what was written of a term stays until the server takes it', async () => {
  const demo = await openApp({ phone: officer })
  openScreen(`${folder}finishWait`)
  await see(/已越期/)
  const row = document.querySelector<HTMLElement>(`[data-screen="${folder}finishWait"] .paged-list button`)!
  const content = row.querySelector('h2')!.textContent!
  await tap(content)
  // Blanks alone count as empty, and the form says so without sending a request.
  await enter('请填写完成情况', '  ')
  const asked = watchRequests(demo)
  await tap('提交')
  await see('请填写完成内容')
  expect(asked).toEqual([])
  await enter('请填写完成情况', '已经完成')
  // The submission fails twice, first by an answer with status 0 and then by a broken connection.
  // The text is typed only once, so equal fields in all the requests show that neither failure
  // cost the user anything.
  const lift = answering(demo, 'planTerm/upsert', { status: 0 })
  await tap('提交')
  await see('发布失败')
  await tap('确认')
  lift()
  demo.fail('planTerm/upsert', 'break')
  await tap('提交')
  await see('网络请求失败！')
  await tap('确认')
  demo.fail('planTerm/upsert', null)
  await tap('提交')
  await onScreen(`${folder}finishWait`)
  await gone(content)
  const sent = asked.filter(([endpoint]) => endpoint === 'planTerm/upsert').map(([, fields]) => fields)
  expect(sent).toEqual(sent.map(() => ({ _id: expect.any(String), content: '已经完成', imgs: '' })))
  // Somebody else's term, and one that has been filled in, are refused.
  const again = { ...sent[0], content: '再次' }
  expect((await askAs(demo, officer, 'planTerm/upsert', again)).message).toBe('该工作已经填报过了')
  expect((await askAs(demo, member, 'planTerm/upsert', again)).message).toBe('只能填报自己的工作')
  // A form that is still open then gives way to what has been filled in.
  document.querySelector<HTMLElement>(`[data-screen="${folder}finishWait"] .paged-list button`)!.click()
  await enter('请填写完成情况', '第二次')
  // perId is the id of the term. Filling it in by a direct request makes the open form outdated;
  // its own attempt is then refused, and confirming shows the text that was taken first, without a
  // button to submit.
  const { perId: _id } = topWindow()!.params as { perId: string }
  await askAs(demo, officer, 'planTerm/upsert', { _id, content: '第一次', imgs: '' })
  await tap('提交')
  await see('该工作已经填报过了')
  await tap('确认')
  await see('第一次')
  expect(find('提交')).toBeUndefined()
})

test('an officer looks into the plans of any branch, where open work opens nothing', async () => {
  const demo = await openApp({ phone: member })
  openScreen(`${folder}workPlanList`)
  await answered()
  expect(find('各支部计划')).toBeUndefined()
  topWindow()!.close()

  handTo(demo, officer)
  openScreen(`${folder}workPlanList`)
  const asked = watchRequests(demo)
  await tap('各支部计划')
  await tap('展开中共江岸集团委员会')
  await tap('展开科技党总支')
  await tap('软件研发党支部')
  await tap('确认')
  await onScreen(`${folder}worklist`)
  const { _id: bumenId } = demo.tenant.branches.find(({ name }) => name === '软件研发党支部')!
  expect(topWindow()!.params).toEqual({ peoplesectionid: bumenId, sectionname: '软件研发党支部', type: 1 })
  await see('党员先锋岗创建计划')
  // The blank at the end is sent as typed, so '教育 ' does not match 党员教育培训工作计划 and the list stays
  // empty.
  await userEvent.fill(document.querySelector(`[data-screen="${folder}worklist"] input`)!, '教育 ')
  await tap('搜索')
  await see('该支部暂无工作计划')
  // The comparison covers the whole list: unfolding the tree and confirming the branch must not
  // cause requests of their own.
  expect(asked).toEqual([
    ['user/myfunction', {}],
    ['notice/queryRoleBumenByCode', {}],
    ['planBasic/queryByBumen', { bumenId, page: '1', title: '' }],
    ['planBasic/queryByBumen', { bumenId, page: '1', title: '教育 ' }],
  ])
  // An emptied field asks for all of them.
  await userEvent.fill(document.querySelector(`[data-screen="${folder}worklist"] input`)!, '')
  await tap('党员教育培训工作计划')
  // Repeated until more than three cards stand there, because they arrive after the screen has
  // opened.
  const rows = await until(() => {
    const cards = [...document.querySelectorAll(`[data-screen="${folder}bumenWorkDetail"] h2 + .rounded`)]
    expect(cards.length).toBeGreaterThan(3)
    return cards.map(state => [state.textContent, !!state.closest('button')])
  })
  const opens = { 未填报: false, 已越期: false, 已完成: true, 越期完成: true }
  // A state that is missing from opens gives undefined and fails, so a new state needs an entry
  // there.
  for (const [state, tappable] of rows) expect(tappable).toBe(opens[state as keyof typeof opens])
  // Back over the plan and the list of plans to the choice of branches, where the chosen one must
  // still be marked.
  for (let level = 0; level < 2; level++) pressBack()
  await see('移除软件研发党支部')
})

test('a search goes out trimmed, and on an iPhone also when the keyboard is put away', async () => {
  const demo = await openApp({ phone: member })
  // runtime is shared by everything on the page, so the system is put back in finally even when an
  // expectation fails.
  const { system } = runtime
  openScreen(`${folder}allWork`)
  await see('党支部标准化规范化建设计划')
  const asked = watchRequests(demo)
  const field = await see('搜索计划名称')
  try {
    for (const [text, phone, sent] of [
      ['教育', 'android', false],
      [' 教育 ', 'ios', true],
    ] as const) {
      runtime.system = phone
      await userEvent.fill(field, text)
      field.blur()
      await answered()
      // splice empties the record, so each round sees only its own requests. On Android leaving
      // the field sends nothing; on iOS ' 教育 ' goes out as '教育'.
      expect(asked.splice(0)).toEqual(sent ? [['planBasic/queryAllByUser', { page: '1', 'regex:title': '教育' }]] : [])
    }
  } finally {
    runtime.system = system
  }
  await gone('党支部标准化规范化建设计划')
  await see('党员教育培训工作计划')
})

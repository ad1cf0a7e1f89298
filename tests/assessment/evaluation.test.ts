/*
 * Follows evaluations of party members and the appeals against their results through the screens
 * of the app, with a demo server answering. One person assesses himself, an officer scores him,
 * and the organisation adds its own score; other cases cover answers by options, published results
 * and two-step appeals. Where the phone passes between member and officer within a test, the later
 * part relies on what the earlier one has saved. Results are checked on the page, in the requests,
 * and by asking the server directly.
 */
import { expect, test } from 'vitest'
import { type Evaluation, evaluations, measured } from '../../demo/assessment/evaluations'
import { appeals } from '../../demo/assessment/publications'
import type { Demo } from '../../demo/server'
import { functionModules } from '../../demo/tenant/function_modules'
import { decisionOn } from '../../src/assessment/appeals/appeal_forms'
import { publicPeriod } from '../../src/assessment/appeals/publication_page'
import type { PersonResult } from '../../src/assessment/evaluations/evaluation_record'
import { topWindow } from '../../src/platform/windows/windows'
import {
  account,
  answered,
  answering,
  askAs,
  enter,
  find,
  handTo,
  holding,
  onScreen,
  openApp,
  openScreen,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'

const [officer, member] = ['13800000001', '13800000002']

/** A running evaluation, by scores or by options. */
function running({ tenant }: Demo, kind: 21 | 22, ruleSettingType: 1 | 2): Evaluation {
  // An evaluation does not tell its kind itself; it points to a module, whose functionType does.
  // Setting type 1 stands for options and 2 for scores. The demo tenant must have a running one,
  // as the result is not checked.
  const modules = functionModules(tenant).filter(({ functionType }) => functionType === kind)
  return evaluations(tenant).find(
    found =>
      found.finishState === 1 &&
      found.ruleSettingType === ruleSettingType &&
      modules.some(({ _id }) => _id === found.functionCategoryId),
  )!
}

const fieldsOf = (screen: string) => [
  ...document.querySelectorAll<HTMLInputElement>(`[data-screen$="${screen}"] li input`),
]

async function giveAll(screen: string, score: string, count: number): Promise<void> {
  // Waits for the fields, since a loop over a list that is still loading would give no scores and
  // raise no error.
  await until(() => expect(fieldsOf(screen)).toHaveLength(count))
  for (const field of fieldsOf(screen)) {
    field.focus()
    field.value = score
    field.dispatchEvent(new Event('input', { bubbles: true }))
    field.blur()
  }
}

test('a member assesses himself, is scored, and the organisation has the last word', async () => {
  const demo = await openApp({ phone: member })
  const found = running(demo, 22, 2)
  const { length } = measured(found._id).quotas
  const { _id, name } = account(demo, member)
  const params = { baseid: found._id, ruleType: '2' }

  handTo(demo, officer)
  openScreen('dy/theme/partyAssess/detail', params)
  await tap('评分')
  await tap(name)
  // An officer cannot score before the member has assessed himself, so the tap ends in a notice.
  await see('未完成自评')

  handTo(demo, member)
  openScreen('dy/theme/partyAssess/detail', params)
  await tap(name)
  await onScreen('dy/theme/partyAssess/filldetail')
  await giveAll('partyAssess/filldetail', '0.1', length)
  await answered()
  // One criterion is told in words, too.
  const [way] = document.querySelectorAll<HTMLElement>('[data-screen$="partyAssess/filldetail"] li > span > button')
  way.click()
  await onScreen('dy/theme/partyAssess/fill')
  await tap('提交')
  await see('请填写自评内容！')
  await enter('请输入....', '全年学习40学时')
  // Kept so that the hold can be taken off below; the held answer itself is let go by arrive.
  const usual = demo.fetch
  const arrive = holding(demo, 'democratic/quotaDetail/queryQuotaDetailAndRecord')
  await tap('提交')
  await onScreen('dy/theme/partyAssess/filldetail')
  await settled()
  // The form would begin empty while the page does not know of the words.
  expect(topWindow()!.idle).toBe(false)
  arrive()
  demo.fetch = usual
  await tap('保存')
  await onScreen('dy/theme/partyAssess/detail')
  await see('已完成')

  handTo(demo, officer)
  openScreen('dy/theme/partyAssess/detail', params)
  await tap('评分')
  await tap(name)
  await onScreen('dy/theme/partyAssess/scoredetail')
  await giveAll('partyAssess/scoredetail', '0.2', length)
  await tap('保存')
  await onScreen('dy/theme/partyAssess/detail')
  const results = async () => {
    // Asks for 99 at once so that the member is not left on a later page.
    const { data } = await askAs(demo, officer, 'democratic/organizationCheck/queryUserResult', {
      basicId: found._id,
      size: '99',
    })
    return (data as [number, PersonResult[]])[1].find(({ userId }) => userId === _id)!
  }
  // With 10 criteria, ten times 0.1 makes 1 and ten times 0.2 makes 2. The total is the officer's
  // sum alone, and it has to be exact: adding 0.1 three times as floats would give
  // 0.30000000000000004.
  expect(await results()).toMatchObject({ selfScore: length / 10, totalScore: length / 5 })

  const { userDetailId: userid } = await results()
  openScreen('dy/theme/partyAssess/partysScore', { userid, seetype: '1' })
  await enter('请输入', '88')
  await tap('提交')
  await see('请填写内容！')
  await enter('请输入....', '表现良好')
  await tap('提交')
  await until(async () => expect((await results()).organizationCheckScore).toBe('88'))

  // Another officer's list may know of none yet.
  openScreen('dy/theme/partyAssess/partysScore', { userid, seetype: '1' })
  await until(() => expect((find('请输入') as HTMLInputElement).value).toBe('88'))

  // Nor may a broken line pass for none; only a server that refuses says so.
  demo.fail('democratic/organizationCheck/queryOrganizationCheckByDetailId', 'break')
  openScreen('dy/theme/partyAssess/partysScore', { userid, seetype: '1' })
  await tap('确认')
  await see('重新加载')
  // Without knowing whether a score exists, the page offers a reload in place of the form.
  expect(find('提交')).toBeUndefined()
  demo.fail('democratic/organizationCheck/queryOrganizationCheckByDetailId', null)
  await tap('重新加载')
  await until(() => expect((find('请输入') as HTMLInputElement).value).toBe('88'))
  demo.fail('democratic/organizationCheck/queryOrganizationCheckByDetailId', 'refuse')
  openScreen('dy/theme/partyAssess/partysScore', { userid, seetype: '1' })
  await tap('确认')
  // A refusal counts as no score yet, so the form opens for a new one.
  await see('提交')
})

test('a score that was not taken holds nobody back once it has been given up', async () => {
  const demo = await openApp({ phone: member })
  const { _id: baseId } = running(demo, 22, 2)
  openScreen('dy/theme/partyAssess/detail', { baseid: baseId, ruleType: 2 })
  await tap(account(demo, member).name)
  await onScreen('dy/theme/partyAssess/filldetail')
  const { length } = measured(baseId).quotas
  await until(() => expect(fieldsOf('partyAssess/filldetail')).toHaveLength(length))
  // Refused to the end of the test, so the final save can succeed only because the score was taken
  // back.
  answering(demo, 'democratic/userDetail/selfAssess', { success: false, message: '稍后再试' })
  const [field] = fieldsOf('partyAssess/filldetail')
  const give = (score: string) => {
    field.focus()
    field.value = score
    field.dispatchEvent(new Event('input', { bubbles: true }))
    field.blur()
  }
  give('7')
  await see('未保存，点此重试')
  await tap('确认')
  await tap('保存')
  await see('有分数没有保存成功，请重试')
  give('')
  await tap('保存')
  await onScreen('dy/theme/partyAssess/detail')
})

test('where criteria are answered by options, a choice is sent at once', async () => {
  const demo = await openApp({ phone: member })
  const { _id: baseId } = running(demo, 21, 1)
  const asked = watchRequests(demo)
  openScreen('dy/theme/partyCommit/detail', { baseid: baseId, ruleType: 1 })
  await tap(account(demo, member).name)
  await onScreen('dy/theme/partyCommit/filldetail')
  await see('请选择')
  // The last criterion of a class stands first.
  const numbers = [...document.querySelectorAll('[data-screen$="partyCommit/filldetail"] li > span:first-child')]
  expect(numbers.slice(0, 2).map(({ textContent }) => textContent)).toEqual(['1.1.2', '1.1.1'])
  await tap('请选择')
  await tap('合格')
  await tap('确认')
  await see('评分成功')
  // The first choice alone, as find stops at the first match; its ids serve again for the question
  // at the end.
  const sent = asked.find(([endpoint]) => endpoint === 'democratic/userDetail/selfAssess')?.[1]
  expect(sent).toMatchObject({ democraticBasicId: baseId, ruleOptionId: '2', ruleOptionName: '合格' })
  expect(sent).not.toHaveProperty('_id')
  await see('合格')

  // Of two quick choices the second one counts, however slow the first one is.
  const choose = async (before: string, option: string) => {
    await tap(before)
    await tap(option)
    await tap('确认')
  }
  const usual = demo.fetch
  const arrive = holding(demo, 'democratic/userDetail/selfAssess')
  await choose('合格', '优秀')
  demo.fetch = usual
  // The cell still shows 合格 while 优秀 is held, which is why the second choice starts from 合格 too.
  await choose('合格', '不合格')
  await settled()
  arrive()
  await see('不合格')
  await answered()
  // The page could show 不合格 while the server kept 优秀, so the record itself is read.
  const { quotaDetailId, mutualUserId } = sent!
  const { data } = await askAs(demo, member, 'democratic/assessScore/queryQuotaScoreRecord', {
    quotaDetailId,
    mutualUserId,
  })
  expect(data).toMatchObject({ ruleOptionName: '不合格' })
})

test('results without people list none, whatever else the answer tells', async () => {
  const demo = await openApp({ phone: officer })
  // People would stand in the second place, which is null here; the objects after it must not be
  // taken for rows.
  const data = [null, null, { page: 1, pages: 0, total: 0, size: 10 }, { basicName: '年度评议' }]
  answering(demo, 'democratic/organizationCheck/queryUserResult', { success: true, data })
  openScreen('dy/theme/partyCommit/partyPeopleList', { basicid: '1', organizationid: '1', ruleType: 2 })
  await see('暂无人员')
})

test('without options to choose from, criteria are not asked for', async () => {
  const demo = await openApp({ phone: member })
  const { _id: baseId } = running(demo, 21, 1)
  const asked = watchRequests(demo)
  // No options belong to this ruleid, and without them the criteria could not be answered.
  openScreen('dy/theme/partyCommit/filldetail', { baseId, peoplename: '王明', types: 1, ruleid: 'unknown' })
  await see('评议对象：王明')
  await answered()
  expect(asked.map(([endpoint]) => endpoint)).not.toContain('democratic/quotaClassify/queryByBasicId')
})

test('a published result is appealed against, and the appeal is decided in two steps', async () => {
  const demo = await openApp({ phone: member })
  const module = functionModules(demo.tenant).find(({ functionType }) => functionType === 22)!
  openScreen('dy/theme/partyAssess/publish', { functionCategoryId: module._id })
  // The optional click below would pass silently over a missing button, so its arrival is waited
  // for here.
  await until(() => expect(document.querySelector('[data-screen$="/publish"] article button')).toBeTruthy())
  document.querySelector<HTMLElement>('[data-screen$="/publish"] article button')?.click()
  await onScreen('dy/theme/partyAssess/publishList')
  await see('左右滑动查看更多')
  await tap('申诉')
  await onScreen('dy/theme/partyAssess/appealForm')
  await tap('提交')
  await see('请输入内容')
  await enter('请输入....', '请核实学时')
  await tap('提交')
  await see('申诉提交成功')

  handTo(demo, officer)
  const { name } = account(demo, member)
  // Type 0 accepts the appeal and type 1 examines it; the second round needs the state left by the
  // first.
  for (const [type, refusal, decision] of [
    ['0', '拒绝受理', '同意受理'],
    ['1', '拒绝审定', '同意审定'],
  ]) {
    openScreen('dy/theme/partyAssess/appealContent', { type, functionCategoryId: module._id })
    await tap(name)
    await onScreen('dy/theme/partyAssess/appealSee')
    await tap('提交')
    await see('请选择')
    // A refusal asks for a reason. Changing to consent removes that field, so the form can go out
    // without one.
    await tap(refusal)
    await see('拒绝原因：')
    await tap(decision)
    expect(find('拒绝原因：')).toBeUndefined()
    await tap('提交')
    await onScreen('dy/theme/partyAssess/appealContent')
  }
  await see('已审定')
})

test('an appeal that somebody else has accepted meanwhile is decided by what is on the screen', async () => {
  const demo = await openApp({ phone: officer })
  const { _id: appealId } = appeals(demo.tenant).find(({ state }) => state === 0)!
  // Opened for examining, but the appeal is still in state 0, so accepting is offered first.
  openScreen('dy/theme/partyAssess/appealSee', { appealId, type: '1' })
  await tap('同意受理')
  await askAs(demo, officer, 'demo/partyCheckAppeal/dealAppeal', { appealId, state: '1' })
  await tap('提交')
  await see('该申诉已处理，请刷新后查看')
  await tap('确认')
  await see('同意审定')
  const asked = watchRequests(demo)
  // The consent chosen earlier was for accepting and does not carry over to examining, so nothing
  // is sent.
  await tap('提交')
  await see('请选择')
  expect(asked).toEqual([])
})

test('what can be decided on an appeal, and how long results are public', () => {
  // Takes the label of the first option, or undefined where nothing can be decided.
  const offered = (state: number, type: '0' | '1') => decisionOn({ state }, type)?.[0][1]
  const all = [-1, 0, 1, 2, 3, 4].map(state => [offered(state, '0'), offered(state, '1')])
  const [accept, examine] = ['同意受理', '同意审定']
  const none = [undefined, undefined]
  // States -1 and 0 offer accepting for both types, 1 and 2 offer examining for type 1 only, and 3
  // and 4 offer nothing.
  expect(all).toEqual([[accept, accept], [accept, accept], [undefined, examine], [undefined, examine], none, none])
  // Hours are dropped, and the end goes without its year even when it falls in the next one.
  expect(publicPeriod('2019-12-20 08:00', '2020-01-05 18:00')).toBe('2019年12月20日-01月05日')
})

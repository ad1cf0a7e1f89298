/*
 * Plays whole assessments through the app's own screens against a demo server: members fill in
 * rules, officers score them, and both hand in. Steps find elements by their visible text and then
 * check the page, the requests sent or the server's own records. Most cases are about scores that
 * are refused, lost, late or overtaken, which is staged by making an endpoint fail, holding its
 * answer back or replacing the server's fetch. Such a disturbance lasts until it is lifted, so the
 * order of staging, typing and lifting matters.
 */
import { expect, test } from 'vitest'
import { assessments } from '../../demo/assessment/assessments'
import type { Demo } from '../../demo/server'
import { type AssessedRecord, scoreText } from '../../src/assessment/assessment_record'
import { shortName } from '../../src/assessment/lists/own_lists'
import { pressBack } from '../../src/platform/windows/back_key'
import { shownBox } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import {
  account,
  answered,
  answering,
  askAs,
  enter,
  find,
  gone,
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

const folder = 'gaiban/manage/partyAssess'
const [officer, member] = ['13800000003', '13800000004']

/**
 * Looks the field up anew at each call, as the sheet may have been drawn again. The cast holds
 * once the field is there, which give waits for.
 */
const cell = (rule: string) => find(`${rule} 分数`) as HTMLInputElement

/** Types a score and leaves its field. */
async function give(rule: string, score: string): Promise<void> {
  await see(`${rule} 分数`)
  cell(rule).focus()
  // Setting the value from a script fires no input event, so one is sent by hand. The blur
  // afterwards is what makes the sheet send the score.
  cell(rule).value = score
  cell(rule).dispatchEvent(new Event('input', { bubbles: true }))
  cell(rule).blur()
}

test('a score is one number with two decimals at most', () => {
  // Further decimals are cut, not rounded, and reading stops at a second dot or a comma. A dot at
  // the front is dropped, so .5 becomes 5, while one at the end stays because decimals may still
  // follow.
  const cases = {
    '12.345': '12.34',
    '-3': '3',
    '.5': '5',
    '5.': '5.',
    '1.2.3': '1.2',
    '1,5': '1',
    abc: '',
    '007': '007',
  }
  for (const [typed, left] of Object.entries(cases)) expect(scoreText(typed), typed).toBe(left)
  // The long name keeps its first 3 and last 11 characters; the short one, with 6, comes back
  // whole.
  expect(shortName('中共江岸集团委员会机关第一党总支办公室党支部')).toBe('中共江...第一党总支办公室党支部')
  expect(shortName('办公室党支部')).toBe('办公室党支部')
})

test('a member fills in all rules, an officer scores them, and the member sees the result', async () => {
  const demo = await openApp({ phone: member })
  const { title, rules } = assessments(demo.tenant)[0]
  const { name } = account(demo, member)
  openScreen(`${folder}/list`)
  await tap(title)
  await onScreen(`${folder}/detail`)
  await tap(name)
  await onScreen(`${folder}/filldetail`)

  // A score that has not been taken stays where it is until it has.
  demo.fail('assessRecord/fillForm', 'break')
  // Cut to 9.10 by the two-decimal rule, which enters the total below as 9.1.
  await give('1.1.1', '9.105')
  const again = await see('未保存，点此重试')
  expect(cell('1.1.1').value).toBe('9.10')
  await tap('确认')
  await tap('提交')
  await see('有分数没有保存成功，请重试')
  demo.fail('assessRecord/fillForm', null)
  again.click()
  await gone('未保存，点此重试')

  await tap('提交')
  await see('第1.1.2条还没有分数，请填报')
  const asked = watchRequests(demo)
  // Seven rules get 0.1 each; with 1.1.1 before them and 3.2 after them the sheet is complete.
  const others = ['1.1.2', '1.2.1', '1.2.2', '2.1.1', '2.1.2', '2.2.1', '3.1']
  for (const rule of others) await give(rule, '0.1')
  // The last one is filled in on its own screen, with words.
  await until(() => expect(document.querySelectorAll('[data-screen$="filldetail"] li').length).toBe(rules.length))
  const [last] = [...document.querySelectorAll('[data-screen$="filldetail"] li button')].slice(-1)
  ;(last as HTMLElement).click()
  await onScreen(`${folder}/fill`)
  await tap('保存')
  await see('请填写填报内容！')
  await enter('请输入....', '已按时交纳')
  await tap('保存')
  await see('请填写自查分！')
  await enter('请输入大于等于0的数值', '0.2')
  await tap('保存')
  await onScreen(`${folder}/filldetail`)
  await answered()
  // Left by the very tap that hands in, a score counts all the same.
  await give('3.1', '0.3')
  await tap('提交')
  await onScreen(`${folder}/detail`)
  await see('已填报')
  // Watching began after the refused attempts, so this counts the hand-in of the last tap alone.
  expect(asked.filter(([endpoint]) => endpoint === 'assessRecord/saveFill')).toHaveLength(1)

  handTo(demo, officer)
  openScreen(`${folder}/scorelist`, { type: 1 })
  // Both the title and the name must match, since other people and other assessments can share the
  // list. It is looked up again after each return to the list.
  const rowOf = () =>
    [...document.querySelectorAll<HTMLElement>('article')].find(({ textContent }) =>
      [title, name].every(word => textContent?.includes(word)),
    )
  await until(() => expect(rowOf()).toBeTruthy())
  // Its three tabs share one list.
  expect(asked.filter(([endpoint]) => endpoint === 'assessRecord/queryAssKhFill')).toHaveLength(1)
  rowOf()?.querySelector('button')?.click()
  await onScreen(`${folder}/scoredetail`)
  for (const rule of ['1.1.1', ...others, '3.2']) await give(rule, '0.1')
  await tap('提交')
  await onScreen(`${folder}/scorelist`)
  // What has been scored can still be looked at.
  await answered()
  await tap('已评分')
  await until(() => expect(rowOf()).toBeTruthy())
  rowOf()?.querySelector('button')?.click()
  await onScreen(`${folder}/scoredetail`)
  await see('0.1')
  expect(find('提交')).toBeUndefined()

  const { data } = await askAs(demo, member, 'assessRecord/queryFillEnd')
  const result = (data as AssessedRecord[]).find(({ partyAssess }) => partyAssess.title === title)
  // The member gave 9.1 for 1.1.1, 0.1 for six rules, 0.3 for 3.1 after the correction and 0.2 for
  // 3.2, which makes 10.2. The officer gave 0.1 for nine rules, which makes 0.9.
  expect(result).toMatchObject({ selfScoretotal: 10.2, evalScoretotal: 0.9 })
  handTo(demo, member)
  openScreen(`${folder}/gradelist`, { type: 1 })
  await see('10.2')
  await see('0.9')
})

test('a score that was lost does not stand in the way once the rule has got another one', async () => {
  const demo = await openApp({ phone: member })
  const [{ _id: pageid, title }] = assessments(demo.tenant)
  const { _id: ckid } = account(demo, member)
  openScreen(`${folder}/filldetail`, { pageid, ckid, title, type: 1, fill: 0 })
  demo.fail('assessRecord/fillForm', 'break')
  for (const rule of ['1.1.1', '1.1.2']) {
    await give(rule, '4')
    await see('未保存，点此重试')
    await tap('确认')
  }
  demo.fail('assessRecord/fillForm', null)
  // One is given on the rule's own screen, the other is taken back.
  const [first] = [...document.querySelectorAll<HTMLElement>('[data-screen$="filldetail"] li > span > button')]
  first.click()
  await onScreen(`${folder}/fill`)
  await enter('请输入....', '已按时参加')
  await enter('请输入大于等于0的数值', '5')
  await tap('保存')
  await onScreen(`${folder}/filldetail`)
  await answered()
  await give('1.1.2', '')
  await gone('未保存，点此重试')
  // Were either lost score still remembered, this would complain of unsaved scores. Instead 1.1.1
  // counts with its 5 and 1.1.2 is simply empty.
  await tap('提交')
  await see('第1.1.2条还没有分数，请填报')
})

test('a score that was lost leaves its cell once the rule has got another one, and branches have lists of their own', async () => {
  const demo = await openApp({ phone: officer })
  const [{ _id: pageid }] = assessments(demo.tenant)
  const { data } = await askAs(demo, officer, 'assessRecord/queryAssKhFill', { partyAssessId: pageid })
  // Handed in by the member and not yet scored, the state in which an officer can give scores.
  const { ckid } = (data as AssessedRecord[]).find(({ fill, check }) => fill === 1 && check !== 1)!
  openScreen(`${folder}/scoredetail`, { pageid, ckid })
  demo.fail('assessRecord/evaluate', 'break')
  await give('1.1.1', '4')
  await see('未保存，点此重试')
  await tap('确认')
  demo.fail('assessRecord/evaluate', null)
  document.querySelector<HTMLElement>('[data-screen$="scoredetail"] li > span > button')!.click()
  await onScreen(`${folder}/score`)
  await enter('请评分', '5')
  await tap('提交')
  await onScreen(`${folder}/scoredetail`)
  await until(() => expect(cell('1.1.1').value).toBe('5'))

  // What is typed over a lost one counts, whatever comes meanwhile.
  demo.fail('assessRecord/evaluate', 'break')
  // Holds back the next reading of the sheet, so that it arrives while 8 is being typed over the
  // lost 6.
  const arrive = holding(demo, 'assessRecord/findByInCkId')
  await give('1.1.1', '6')
  await see('未保存，点此重试')
  await tap('确认')
  demo.fail('assessRecord/evaluate', null)
  const [{ _id: first }] = assessments(demo.tenant)[0].rules
  // The server now has 7, given past the open sheet. Neither that nor the lost 6 may replace the 8
  // in the field.
  await askAs(demo, officer, 'assessRecord/evaluate', { _id: `${pageid}-${ckid}-${first}`, evalScore: '7' })
  cell('1.1.1').focus()
  cell('1.1.1').value = '8'
  cell('1.1.1').dispatchEvent(new Event('input', { bubbles: true }))
  arrive()
  await answered()
  const asked = watchRequests(demo)
  cell('1.1.1').blur()
  await until(() => expect(asked.map(([, { evalScore }]) => evalScore)).toEqual(['8']))

  openScreen(`${folder}/fillList`, { type: 2 })
  await tap(/党支部考核/)
  await onScreen(`${folder}/filldetail`)
})

test('the last of several scores goes out whatever became of the one before, also when the sheet has been left', async () => {
  const demo = await openApp({ phone: member })
  const [{ _id: pageid }] = assessments(demo.tenant)
  openScreen(`${folder}/fillList`, { type: 1 })
  await answered()
  openScreen(`${folder}/filldetail`, { pageid, ckid: account(demo, member)._id, fill: 0 })
  await see('1.1.1 分数')
  const asked = watchRequests(demo)
  const arrive = holding(demo, 'assessRecord/fillForm')
  // 99 goes out and is held, 5 waits behind it and is replaced by 6, so the requests are 99 and 6.
  for (const score of ['99', '5', '6']) await give('1.1.1', score)
  // The release is not kept: what asks for this endpoint from here on stays unanswered, and the
  // window must count as idle at the end all the same.
  holding(demo, 'assessRecord/queryAssessFill')
  pressBack()
  await gone('1.1.1 分数')
  arrive()
  // 99 is over the limit of 10 for this rule, and its refusal must not stop the 6.
  await see('该项最高10分')
  const given = () => asked.flatMap(([, { selfScore }]) => selfScore ?? [])
  await until(() => expect(given()).toEqual(['99', '6']))
  // Whoever reads on is not held up by it.
  await tap('确认')
  await settled()
  expect(topWindow()!.idle).toBe(true)
})

test('a score shows what the server has, or says that it was not taken', async () => {
  const demo = await openApp({ phone: member })
  const [{ _id: pageid }] = assessments(demo.tenant)
  const { _id: ckid } = account(demo, member)
  openScreen(`${folder}/filldetail`, { pageid, ckid, fill: 0 })
  const usual = demo.fetch
  // Each row holds the rule, a name, the scores typed in turn with what befalls their requests,
  // the value shown, the value the server keeps, and whether the cell is marked. In the last row
  // the server took 5 but never got 6, so 6 stays in the cell, marked.
  const cases = [
    ['2.1.1', 'put back', ['8', '9 late', '8'], '8', 8, false],
    ['2.1.2', 'emptied while it is under way', ['8', '9 late', ''], '9', 9, false],
    ['2.2.1', 'taken, with a lost answer', ['5 lost'], '5', 5, false],
    ['3.1', 'corrected, and never arrived', ['5 lost', '6 never'], '6', 5, true],
  ] as const
  await see('3.1 分数')
  for (const [rule, name, given, shown, kept, marked] of cases) {
    let arrive = () => {}
    const late = new Promise<void>(resolve => {
      arrive = resolve
    })
    // An emptied field takes no fate from the queue, so 8, 9 late and an empty one give undefined
    // and late.
    const fates = given.filter(Boolean).map(score => score.split(' ')[1])
    demo.fetch = async request => {
      if (!request.url.endsWith('/fillForm')) {
        // Reading the sheet again has to wait as well, or it could settle the cell before all
        // scores are typed.
        if (request.url.endsWith('/findByInCkId')) await late
        return usual.call(demo, request)
      }
      const fate = fates.shift()
      if (fate === 'never') return Response.error()
      // Late and lost requests still reach the server, so it keeps their score; only never ends
      // before this call.
      const answer = await usual.call(demo, request)
      if (fate === 'late') await late
      return fate === 'lost' ? Response.error() : answer
    }
    for (const score of given) {
      await give(rule, score.split(' ')[0])
      await settled()
      if (/lost|never/.test(score)) await tap('确认')
    }
    arrive()
    await answered()
    // The id of a rule is that of its sheet followed by its digits, so 2.1.1 ends in 211.
    const { data } = await askAs(demo, member, 'assessRecord/findRecordId', {
      recordId: `${pageid}-${ckid}-${pageid}${rule.replaceAll('.', '')}`,
    })
    const isMarked = cell(rule).classList.contains('text-bad')
    expect([cell(rule).value, Number(data.selfScore), isMarked], name).toEqual([shown, kept, marked])
  }
})

test('whoever has left a sheet hands in nothing more and is led nowhere', async () => {
  const demo = await openApp({ phone: member })
  const [{ _id: pageid, rules }] = assessments(demo.tenant)
  const { _id: ckid } = account(demo, member)
  // Every rule but the first is scored beforehand, so the held score is all that the hand-in waits
  // for.
  for (const { _id } of rules.slice(1))
    await askAs(demo, member, 'assessRecord/fillForm', { _id: `${pageid}-${ckid}-${_id}`, selfScore: '1' })
  const asked = watchRequests(demo)
  for (const goOn of ['填报', '提交']) {
    openScreen(`${folder}/filldetail`, { pageid, ckid, fill: 0 })
    const arrive = holding(demo, 'assessRecord/fillForm')
    await give('1.1.1', '3')
    find(goOn)!.click()
    await settled()
    pressBack()
    await gone('考核填报')
    // The same serial after the answer arrives means that the reader still has the same window in
    // front of him.
    const { serial } = topWindow()!
    arrive()
    await answered()
    expect([topWindow()!.serial, asked.map(([endpoint]) => endpoint)]).toEqual([
      serial,
      expect.not.arrayContaining(['assessRecord/saveFill']),
    ])
    // Takes the score out of the server's records, so that the second round also starts with 1.1.1
    // missing.
    const { own } = assessments(demo.tenant)[0].subjects.get(ckid)!
    own.given.delete(rules[0]._id)
  }
})

test('what may be left empty is asked about before it is handed in for good', async () => {
  const demo = await openApp({ phone: member })
  const { _id: pageid, rules } = assessments(demo.tenant).find(({ scoresSelf }) => !scoresSelf)!
  const { _id: ckid } = account(demo, member)
  await askAs(demo, member, 'assessRecord/fillForm', { _id: `${pageid}-${ckid}-${rules[0]._id}`, content: '已完成' })
  const asked = watchRequests(demo)
  openScreen(`${folder}/filldetail`, { pageid, ckid, fill: 0 })
  await tap('提交')
  // One rule has words already, so a sheet of 5 rules would ask about 4.
  await see(`还有${rules.length - 1}项未填报，提交后不能再修改，确定提交吗？`)
  expect(asked.map(([endpoint]) => endpoint)).not.toContain('assessRecord/saveFill')
  await tap('确认')
  await see('提交成功')
  expect(
    assessments(demo.tenant)
      .find(({ _id }) => _id === pageid)!
      .subjects.get(ckid)!.own.handedIn,
  ).toBe(true)
})

/** The first rule of a sheet is filled in on its own screen, and not saved yet. */
async function fillFirstRule(): Promise<Demo> {
  const demo = await openApp({ phone: member })
  const [{ _id: pageid }] = assessments(demo.tenant)
  openScreen(`${folder}/filldetail`, { pageid, ckid: account(demo, member)._id, fill: 0 })
  await see('1.1.1 分数')
  document.querySelector<HTMLElement>('[data-screen$="filldetail"] li > span > button')!.click()
  await onScreen(`${folder}/fill`)
  await enter('请输入....', '已按时参加')
  await enter('请输入大于等于0的数值', '5')
  return demo
}

test('a sheet shows what was saved on the screen of a rule without an answer', async () => {
  const demo = await fillFirstRule()
  const usual = demo.fetch
  demo.fetch = async request => {
    const answer = await usual.call(demo, request)
    if (!request.url.endsWith('/fillForm')) return answer
    // The server has saved by now, but the form gets no answer; the promise ends only when the
    // request is aborted.
    return new Promise((_, reject) => request.signal.addEventListener('abort', reject))
  }
  await tap('保存')
  await settled()
  // The first one ends the wait.
  pressBack()
  await tap('确认')
  pressBack()
  await onScreen(`${folder}/filldetail`)
  await see('编辑')
})

test('a score that was saved is not called missing because it did not come', async () => {
  const demo = await fillFirstRule()
  demo.fail('assessRecord/findByInCkId', 'break')
  await tap('保存')
  await onScreen(`${folder}/filldetail`)
  await tap('确认')
  demo.fail('assessRecord/findByInCkId', null)
  await answered()
  // With the sheet unread, 1.1.1 must not be reported as missing. After a successful reading the
  // complaint moves on to 1.1.2, so the saved 5 was found.
  await tap('提交')
  await see('还有评分细则没有加载成功，请重试')
  await answered()
  await tap('提交')
  await see('第1.1.2条还没有分数，请填报')
})

test('a score that is lost after its sheet has been left is told to whoever gave it, and to nobody else', async () => {
  const demo = await openApp({ phone: member })
  const [{ _id: pageid }] = assessments(demo.tenant)
  for (const reader of [member, officer]) {
    handTo(demo, member)
    openScreen(`${folder}/filldetail`, { pageid, ckid: account(demo, member)._id, fill: 0 })
    await see('1.1.1 分数')
    const arrive = holding(demo, 'assessRecord/fillForm')
    for (const score of ['5', '6']) await give('1.1.1', score)
    await settled()
    pressBack()
    await gone('1.1.1 分数')
    // The phone changes hands before the answer is let go, so the loss comes to light under the
    // other account.
    if (reader !== member) handTo(demo, reader)
    demo.fail('assessRecord/fillForm', 'break')
    arrive()
    await answered()
    if (reader === member) await tap('确认')
    await settled()
    expect(shownBox()).toBeNull()
    demo.fail('assessRecord/fillForm', null)
  }
})

test('what somebody else has handed in is closed, and a score that was lost stays while it can be given', async () => {
  const demo = await openApp({ phone: officer })
  const [{ _id: pageid }] = assessments(demo.tenant)
  const { data } = await askAs(demo, officer, 'assessRecord/queryAssKhFill', { partyAssessId: pageid })
  const { ckid } = (data as AssessedRecord[]).find(({ fill, check }) => fill === 1 && check !== 1)!
  openScreen(`${folder}/scoredetail`, { pageid, ckid })
  demo.fail('assessRecord/evaluate', 'break')
  await give('1.1.1', '4')
  await see('未保存，点此重试')
  await tap('确认')
  await answered()
  expect(cell('1.1.1').value).toBe('4')
  demo.fail('assessRecord/evaluate', null)
  const { rules } = assessments(demo.tenant)[0]
  // Scores and closes the sheet past the open screen, which still shows the lost 4 and offers to
  // send it again.
  for (const { _id } of rules)
    await askAs(demo, officer, 'assessRecord/evaluate', { _id: `${pageid}-${ckid}-${_id}`, evalScore: '3' })
  await askAs(demo, officer, 'assessRecord/saveEvaluate', { partAssessId: pageid, userId: ckid })
  await tap('未保存，点此重试')
  await see('评分已提交，不能再修改')
  await tap('确认')
  await gone('提交')
  expect(find('1.1.1 分数')).toBeUndefined()
})

test('each right opens its own tab, and whoever has none is told', async () => {
  const demo = await openApp({ phone: member })
  openScreen(`${folder}/list`)
  await tap(assessments(demo.tenant).find(({ isForBranches }) => isForBranches)!.title)
  await see('您没有查看该考核的权限')
  const restore = answering(demo, 'partyAssess/rightControl', { success: true, data: { jieGuo: '1', pingYi: 0 } })
  openScreen(`${folder}/list`)
  await tap(assessments(demo.tenant)[3].title)
  await onScreen(`${folder}/detail`)
  const tabs = [...document.querySelectorAll('[data-screen$="/detail"]:last-of-type [role=tab]')].slice(-4)
  // Only jieGuo is granted. A pingYi of 0 and rights that are not named leave their tabs disabled,
  // and null stands for a tab without the attribute, hence open.
  expect(tabs.map(tab => tab.getAttribute('aria-disabled'))).toEqual(['true', 'true', null, 'true'])
  restore()
  const restoreAgain = answering(demo, 'partyAssess/rightControl', { success: true, data: {} })
  openScreen(`${folder}/list`)
  await tap(assessments(demo.tenant)[3].title)
  await see('您没有查看该考核的权限')
  restoreAgain()
})

test('a nought that stands in for a missing score is none', async () => {
  const demo = await openApp({ phone: officer })
  // Has a score of 0 and nothing to show that somebody gave it, so the cell stays empty and the
  // rule still counts as missing.
  const entry = { _id: '1', partyAssess: {}, assessRule: { standard: '按时参加学习', score: 10 }, evalScore: 0 }
  answering(demo, 'assessRecord/findByInCkId', { success: true, data: [entry] })
  openScreen(`${folder}/scoredetail`, { pageid: assessments(demo.tenant)[0]._id, ckid: account(demo, member)._id })
  await see('1.1.1 分数')
  expect(cell('1.1.1').value).toBe('')
  await tap('提交')
  await see('第1.1.1条还没有分数，请评分')
})

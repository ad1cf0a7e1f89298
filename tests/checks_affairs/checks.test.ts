/*
 * Follows checks of members from filling in to scoring, with the member and the officer taking
 * turns on the same demo server. A record holds terms, and it is handed in separately from them,
 * so the tests look at the form of a term, the record above it and the lists above that. Some
 * steps are sent with askAs to let a record change under an open screen. Answers are replaced or
 * held to see what the screens show meanwhile.
 */
import { expect, test } from 'vitest'
import { daysAgo, titled } from '../../demo/tenant/module_records'
import type { CheckRecord, PartyCheck } from '../../src/checks_affairs/checks/check_record'
import { shownBox } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import {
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
  pause,
  see,
  settled,
  tap,
  until,
  watchRequests,
} from '../phone'

const folder = 'gaiban/manage/partyorganizationCheck'
const [officer, member] = ['13800000003', '13800000004']
/**
 * The title depends on the current day, so the tests look the check up by this value and not by
 * fixed text.
 */
const title = titled('YYYY年度党员考核检查', daysAgo(10))

test('a member fills in a check term by term and hands it in, an officer scores it, and the member sees the rank', async () => {
  const demo = await openApp({ phone: member })
  openScreen(`${folder}/check`)
  await tap('考核填报')
  await see('党员考核填报')
  // That something is missing proves nothing while answers are still on their way, so the screen
  // settles first.
  await settled()
  expect(find('党组织考核填报')).toBeUndefined()
  await tap('党员考核填报')
  await tap(title)
  await tap('岗位贡献')
  await tap('填报')
  await onScreen(`${folder}/filltianContent`)
  await tap('提交')
  await see('请填写填报内容！')
  await tap('确认')
  await enter('请输入填报内容', ' 全年无差错 ')
  // A number in words is refused: '二十' has to be typed as '20'.
  await enter('请输入分数', '二十')
  await tap('提交')
  await see('评分请填写数字')
  await tap('确认')
  await enter('请输入分数', '20')

  // Whatever goes wrong, the form keeps what was written.
  const end = answering(demo, 'checkRecord/fillForm', { status: 0 })
  await tap('提交')
  await see('发布失败')
  await tap('确认')
  end()
  expect((find('请输入填报内容') as HTMLTextAreaElement).value).toBe(' 全年无差错 ')
  // Watching starts after the failed attempt, which makes asked[0] the retry.
  const asked = watchRequests(demo)
  await tap('提交')
  // The list of terms closes with the form, and the record tells how far it is.
  await onScreen(`${folder}/fillbranchCheck`)
  expect(asked[0]).toEqual([
    'checkRecord/fillForm',
    expect.objectContaining({ cont: ' 全年无差错 ', selfScore: '20', fillSubm: '1', filas: '', imgs: '' }),
  ])
  await until(() => expect(find('自查得分')?.nextElementSibling?.textContent).toBe('20'))
  // A record that is not whole is handed in only after a question.
  await tap('提交')
  await see('还有4项未填报，提交后不能再修改，确定提交吗？')
  await tap('取消')
  await answered()
  // Declining the question must not hand the record in.
  expect(asked.map(([endpoint]) => endpoint)).not.toContain('checkRecord/saveFill')
  await tap('提交')
  await tap('确认')
  await see('填报提交成功！')
  await tap('确认')
  await gone('提交')
  await tap('岗位贡献')
  await tap('查看')
  await onScreen(`${folder}/checkingLook`)
  await see('全年无差错')

  handTo(demo, officer)
  openScreen(`${folder}/checkExam`)
  await tap('党员考核评分')
  // Reads the digits behind 已考评数 on the card, so '已考评数3' gives 3. Without the card it gives NaN,
  // which is why the title is awaited before the first reading.
  const scored = () =>
    Number(
      find(title)
        ?.closest('article')
        ?.textContent?.match(/已考评数(\d+)/)?.[1],
    )
  await see(title)
  const before = scored()
  await tap(title)
  await onScreen(`${folder}/checkSearch`)
  await see('未填报')
  await tap('考评状态')
  await tap('待考评')
  await tap('林雪')
  await tap('岗位贡献')
  await tap('考评')
  await see('全年无差错')
  for (const wrong of [' ', '二十']) {
    await enter('请输入分数', wrong)
    await tap('提交')
    await see('评分请填写数字')
    await tap('确认')
  }
  // The officer's 24 differs from the member's own 20, so the results can show which of the two
  // counts.
  await enter('请输入分数', '24')
  await tap('提交')
  await onScreen(`${folder}/checkbranchCheck`)
  await tap('提交')
  await see(/^还有4项未考评/)
  await tap('确认')
  await see('填报提交成功！')
  await tap('确认')
  await gone('提交')
  await tap('返回')
  await tap('返回')
  await onScreen(`${folder}/checkingState`)
  // The list has to catch up after the way back, so the count is read again until it is one
  // higher.
  await until(() => expect(scored()).toBe(before + 1))

  handTo(demo, member)
  openScreen(`${folder}/checkResult`, { type: 2 })
  await enter('搜索考核名称', title)
  await tap('搜索')
  await until(() => expect(find('考评得分')?.nextElementSibling?.textContent).toBe('24'))
  expect(find('排名')?.nextElementSibling?.textContent).toMatch(/^\d+$/)
})

test('a record that another officer has handed in meanwhile can no longer be', async () => {
  const demo = await openApp({ phone: officer })
  const { data } = await askAs(demo, officer, 'checkRecord/queryScore', { size: '100' })
  // A check of 0 marks a record that has not been scored yet. The rows are kept, as a second one
  // is taken from them below.
  const { _id: recordId, partyCheck } = data.find(({ check }: { check: number }) => check === 0)
  openScreen(`${folder}/checkbranchCheck`, { recordId })
  await tap('提交')
  await see(/^还有\d+项未考评/)
  // The other officer hands the record in while the question is open, so the confirmation comes
  // too late and is refused.
  await askAs(demo, '13800000001', 'checkRecord/saveEvaluate', { checkRecordId: recordId, partCheckId: partyCheck._id })
  await tap('确认')
  await see('考评已提交，不能再修改')
  await tap('确认')
  await gone('提交')

  // The rows date from before the first record was handed in and still show it with 0, so it is
  // left out by its id.
  const other = data.find(({ _id, check }: CheckRecord) => check === 0 && _id !== recordId)
  openScreen(`${folder}/checkbranchCheck`, { recordId: other._id })
  await see('提交')
  const whole = { checkRecordId: other._id, partCheckId: other.partyCheck._id }
  await askAs(demo, '13800000001', 'checkRecord/saveEvaluate', whole)
  await tap('提交')
  // This time the record changed before the tap. The button goes without the question about open
  // terms or an error, so no box may be left.
  await gone('提交')
  expect(shownBox()).toBeNull()
})

test('after a term of a part within a project one is back on the record', async () => {
  const demo = await openApp({ phone: member })
  openScreen(`${folder}/filling`, { type: 2 })
  await tap(title)
  await tap('作用发挥')
  await tap('查看')
  await tap('填报')
  await enter('请输入填报内容', '全年无差错')
  await enter('请输入分数', '20')
  // The record's new answer is held back, so the test can look at the screen between saving and
  // reloading.
  const arrive = holding(demo, 'checkRecord/findRecordId')
  await tap('提交')
  await onScreen(`${folder}/fillbranchCheck`)
  // Without this pause a window that is busy for a moment would pass as well.
  await settled()
  // It does not look as if nothing had been saved.
  expect(topWindow()!.idle).toBe(false)
  arrive()
})

test('terms that are not open yet say why, and a score from the results leaves its list open', async () => {
  const demo = await openApp({ phone: member })
  openScreen(`${folder}/filling`, { type: 2 })
  await tap('未开始')
  await tap('党员作用发挥检查')
  await tap('岗位贡献')
  await tap('填报')
  await see('还未开始填报，请在填报日期内进行填报！')
  await tap('确认')

  handTo(demo, officer)
  openScreen(`${folder}/checkResult`, { type: 2 })
  await enter('搜索考核名称', '党员学习检查')
  await tap('搜索')
  await gone(title)
  // The card's text runs together from the check's title to the person, so one pattern picks 林雪
  // among the cards of that check.
  await tap(/^党员学习检查考核单位.*林雪/)
  await onScreen(`${folder}/branchCheck`)
  await tap('岗位贡献')
  await tap('考评')
  // A minus sign is accepted in a score: '-1' is saved and shown in the list.
  await enter('请输入分数', '-1')
  await tap('提交')
  await onScreen(`${folder}/solocheckList`)
  await see('-1')
  // A tap anywhere on a card opens its term again.
  await pause(300)
  await tap('评分标准')
  await onScreen(`${folder}/checktianContent`)
})

test('a list that finds nothing is still called after its check', async () => {
  const demo = await openApp({ phone: officer })
  const fields = { 'type|integer': '2', 'stats|integer': '2' }
  const [check]: PartyCheck[] = (await askAs(demo, officer, 'partyCheck/queryScore', fields)).data
  // The title has to come from the check itself, since the filter below leaves no record to read
  // it from.
  openScreen(`${folder}/checkSearch`, { checkId: check._id })
  await see(check.title)
  await tap('考评状态')
  await tap('未填报')
  await see('暂无考核对象')
  await see(check.title)
})

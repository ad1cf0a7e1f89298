/*
 * Checks questionnaires from the list through the answers to the statistics. The demo starts with
 * 38 participants, so an accepted answer shows as 39 in the list and in the shares. The second
 * test covers leaving the answer screen, where going back submits and a failed submission leads to
 * a second question.
 */
import { expect, test } from 'vitest'
import { topWindow } from '../../src/platform/windows/windows'
import { percentText } from '../../src/statistic/papers/paper_record'
import { answered, answering, gone, onScreen, openApp, openScreen, see, tap, watchRequests } from '../phone'

const folder = 'gaiban/manage/questionnaireSurvey'
const paper = '党员学习需求调查'

// Two decimals are written out even for whole numbers. 1 of 800 is 0.125 and is rounded up to
// 0.13, and a whole of 0 gives 0.00 instead of NaN.
test.each([
  [3, 7, '42.86'],
  [1, 2, '50.00'],
  [1, 800, '0.13'],
  [2, 0, '0.00'],
])('%i of %i are %s percent', (part, whole, text) => expect(percentText(part, whole)).toBe(text))

test('a member answers once, and then sees how all did', async () => {
  const demo = await openApp({ phone: '13800000004' })
  const asked = watchRequests(demo)
  openScreen(`${folder}/questionnaireSurveyList`)
  await see('已参与38人')
  expect(document.body.textContent).not.toMatch('待发布')
  await tap(paper)
  // Of a single choice the last one counts; several ones go in the order of the options.
  for (const option of ['集中学习', '线上课程', '法律法规', '安全生产', '理论原著', '安全生产']) await tap(option)
  await tap('提交')
  await onScreen(`${folder}/questionnaireSurveyList`)
  const records = asked.find(([endpoint]) => endpoint === 'app/questionRecord/insertRecord')![1].records
  // The answers travel as JSON text in one field. Six taps leave three records.
  expect(JSON.parse(records)).toHaveLength(3)
  await see('已参与39人')
  await tap(paper)
  await onScreen(`${folder}/questionStatistics`)
  // 19 of 39 is 48.72 percent, so the new answer is part of the whole.
  await see('19人(48.72%)')
  // Whoever has answered since the list came counts, too.
  openScreen(`${folder}/questionStatistics`, { ...topWindow()!.params, count: 20 })
  await see('19人(48.72%)')
})

test('answers that were not taken stay, and whoever wants to leave may', async () => {
  const demo = await openApp({ phone: '13800000004' })
  openScreen(`${folder}/questionnaireSurveyList`)
  await tap(paper)
  await tap('线上课程')
  // A page of text in place of JSON must count as a failed submission.
  const works = answering(demo, 'app/questionRecord/insertRecord', '<html>login</html>')
  await tap('返回')
  await tap('取消')
  await gone('返回将自动提交，请问是否确认提交？')
  await tap('返回')
  await tap('确定')
  await see('可能没有提交成功，仍要离开吗？没有提交的选择不会保留。')
  await tap('取消')
  works()
  // Refusing to leave keeps the screen open. The next try needs no new taps on options, as the
  // choices are still there.
  await onScreen(`${folder}/inTheAnswer`)
  await tap('返回')
  await tap('确定')
  await onScreen(`${folder}/questionnaireSurveyList`)
  await answered()
  await see('已参与39人')
})

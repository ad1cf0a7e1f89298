/*
 * Mounts the composer page in a real browser against a demo server, and checks both what the page
 * shows and what it sends to publish a paper. Each page test starts with a new server and a newly
 * mounted page; `asked` records the requests, from which `saved` picks the publishing ones.
 * Failures are switched on and off by endpoint to follow the retry button. The last tests call the
 * draft check, the pager and the recipient tree directly, without using the page.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { type App, createApp } from 'vue'
import { questionBanks } from '../../demo/courses/question_banks'
import { createDemo, type Demo } from '../../demo/server'
import styles from '../../src/courses/composer/composer.css?inline'
import { ComposerPage } from '../../src/courses/composer/composer_page'
import { savePaper } from '../../src/courses/composer/office'
import { pagesAround } from '../../src/courses/composer/pager'
import { amountText, type Bank, newDraft, type PaperDraft, problemOf } from '../../src/courses/composer/paper_draft'
import { peopleIn, recipientTree } from '../../src/courses/composer/recipient_tree'
import { useTransport } from '../../src/platform/http'
import { openApp, openScreen, see, until, watchRequests } from '../phone'

let demo: Demo
let asked: ReturnType<typeof watchRequests>
let app: App

beforeEach(async () => {
  await page.viewport(1280, 800)
  // The phone that answers the paper later knows nobody yet.
  localStorage.clear()
  demo = createDemo()
  asked = watchRequests(demo)
  // `demo.fetch` is looked up at each request, so a function put in its place later is used as
  // well.
  useTransport(request => demo.fetch(request))
  const room = document.createElement('div')
  room.style.cssText = 'height: 100vh; overflow: auto'
  const style = document.createElement('style')
  style.textContent = styles
  // This clears what the test before left in the body. The room must stay the last child, since
  // the failed start test mounts into `lastElementChild`.
  document.body.replaceChildren(style, room)
  app = createApp(ComposerPage)
  app.mount(room)
})

afterEach(async () => {
  // `app` is whichever page was mounted last, because a test may replace the one from the setup.
  app.unmount()
  await page.viewport(375, 812)
})

const button = (name: string) => page.getByRole('button', { name, exact: true })
const box = (name: string) => page.getByRole('checkbox', { name, exact: true })
const field = (name: string) => page.getByRole('textbox', { name, exact: true })
const shown = (text: string) => expect.element(page.getByText(text, { exact: true })).toBeVisible()
/**
 * Attempts that failed are listed too, in order of sending, so a retry is the second entry.
 */
const saved = () => asked.filter(([endpoint]) => endpoint === 'diurExamPaper/upsert.do').map(([, fields]) => fields)
/**
 * Questions come in the demo's own order, and the tests count on the page listing them in that
 * order. An unknown bank name throws.
 */
const questionsIn = (bank: string) => {
  const { banks, questions } = questionBanks(demo.tenant)
  const { _id } = banks.find(({ name }) => name === bank)!
  return questions.filter(({ bankId }) => bankId === _id)
}

/**
 * Must start from the step with the questions, as it presses 下一步 first. Empty strings are allowed,
 * to provoke the page's complaints.
 */
async function finish(minutes: string, pass: string): Promise<void> {
  await button('下一步').click()
  await field('答题时长').fill(minutes)
  await field('合格分数').fill(pass)
  await button('发布试卷').click()
}

test('questions from several banks and pages make the paper that members answer today', async () => {
  const [first, second, ...rest] = questionsIn('党章党规')
  const [other] = questionsIn('支部工作')
  await box(second.title).click()
  await button('支部工作').click()
  await box(other.title).click()
  await button('党章党规').click()
  await button('下一页').click()
  // The last question stands on the second page, so ticks have to survive turning pages as well as
  // changing banks.
  const last = rest.at(-1)!
  await box(last.title).click()
  await button('上一页').click()
  await expect.element(box(second.title)).toBeChecked()
  // The whole page, and then one less.
  await box('题目标题').click()
  await box(first.title).click()
  await expect.element(box('题目标题')).not.toBeChecked()
  await field('单选题每题分值').fill('10')
  await field('判断题每题分值').fill('-')
  await expect.element(field('判断题每题分值')).toHaveValue('0')
  // Order of ticking decides the order in the paper: three single ticks, then the page's remaining
  // eight once `first` is taken off again, 11 in all.
  const chosen = [second, other, last, ...rest.slice(0, 8)]
  const singles = chosen.filter(({ type }) => type === 1).length
  await finish('5', '20')
  await shown('试卷已发布')
  expect(saved()).toMatchObject([
    { mode: '1', examStrs: chosen.map(({ _id }) => _id).join(), quest: '11', singleElectionSum: '', judgeSum: '' },
  ])
  await page.viewport(375, 812)
  // The phone is opened on the same demo server, so it finds the paper just published.
  await openApp({ phone: '13800000003', again: demo })
  openScreen('gaiban/funmodule/examDaily/readRule')
  // Only single-choice questions were given points, so the total is their number times 10.
  await see(`试卷总分：${singles * 10}分`)
  await see('总题数：11题')
})

test('another mode begins anew; a bank counts once wherever it is ticked, and a lost paper is sent again', async () => {
  await box(questionsIn('党章党规')[0].title).click()
  // Changing the mode drops the question ticked before, which is why publishing then asks for
  // questions.
  await page.getByRole('combobox').selectOptions('后台随机选题')
  await finish('', '')
  await shown('请选择题目！')
  await button('确定').click()
  await button('上一步').click()
  await box('安全生产').click()
  await box('党史学习').click()
  await button('历史学习').click()
  await expect.element(box('安全生产')).not.toBeInTheDocument()
  // 党史学习 was ticked under the first category and shows as ticked under this one, too. Its id must
  // appear once in `examStrs`.
  await expect.element(box('党史学习')).toBeChecked()
  await field('单选题题数').fill('5')
  await field('单选题每题分值').fill('3')
  await field('多选题题数').fill('2')
  await field('多选题每题分值').fill('3')
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  // No answer arrives at all, so the page can't tell whether the paper was published and says just
  // that.
  demo.fail('diurExamPaper/upsert.do', 'break')
  await finish('5', '18')
  await shown('没有收到服务器的确认，试卷可能没有发布')
  demo.fail('diurExamPaper/upsert.do', null)
  await button('重试').click()
  await shown('试卷已发布')
  const both = [...questionsIn('安全生产'), ...questionsIn('党史学习')]
  const { banks } = questionBanks(demo.tenant)
  const ids = ['安全生产', '党史学习'].map(name => banks.find(bank => bank.name === name)!._id)
  const single = String(both.filter(({ type }) => type === 1).length)
  // Entry 0 is the lost attempt. `quest` is 5 + 2 = 7 drawn questions, while `singleElectionSum`
  // counts all single-choice questions the two banks hold. The pass mark of 18 fits into 5 × 3 + 2
  // × 3 = 21 points.
  expect(saved()[1]).toMatchObject({
    mode: '2',
    examStrs: ids.join(),
    quest: '7',
    singleElectionSum: single,
    singleElection: '5',
    singleFraction: '3',
    multiSelection: '2',
    multiFraction: '3',
    qualfraction: '18',
  })
})

test('whatever the office says to a paper it takes, but for a refusal or a login page', async () => {
  // An empty or plain text answer counts as success. JSON is refused for a false `success` or an
  // `fl` of false or "error", and a body that starts as HTML is refused as well.
  for (const [answer, taken] of [
    ['', true],
    ['ok', true],
    ['{"success":false}', false],
    ['{"fl":"error","me":"忙"}', false],
    ['{"fl":false}', false],
    ['{"fl":true}', true],
    ['<html>', false],
  ]) {
    useTransport(async () => new Response(String(answer)))
    const saving = savePaper({}).then(
      () => true,
      () => false,
    )
    // The answer is compared along with the result so that a failing case names itself.
    expect([answer, await saving]).toEqual([answer, taken])
  }
})

test.each([
  ['web/examQuestions/findAllExamQuestions.do', '党史学习'],
  ['web/managementQuestionBank/findAllBankByClassifId.do', '历史学习'],
])('without an answer from %s the page stays as it was', async (endpoint, name) => {
  const [question] = questionsIn('党章党规')
  await expect.element(box(question.title)).toBeVisible()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  demo.fail(endpoint, 'odd')
  await button(name).click()
  await shown('加载失败')
  await expect.element(box(question.title)).toBeVisible()
  // The mark for the current bank may move only once the new content has arrived; otherwise it
  // would disagree with the questions still shown.
  await expect.element(button('党章党规')).toHaveAttribute('aria-current', 'true')
  demo.fail(endpoint, null)
  await button('重试').click()
  // Both cases end here: one picks the bank itself, the other a category that opens with this
  // bank.
  await expect.element(box(questionsIn('党史学习')[0].title)).toBeVisible()
  await button('以后开放').click()
  await shown('暂无题库')
  await shown('暂无题目')
})

test('after a failed start one tap brings all that is missing, however late it comes', async () => {
  // The page from the setup loaded without trouble, so it is replaced by one whose very first
  // requests fail.
  app.unmount()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  demo.fail('*', 'break')
  // Only timeouts are faked, so the minute can pass at once while other timers and the clock run
  // as usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  app = createApp(ComposerPage)
  app.mount(document.body.lastElementChild!)
  await shown('加载失败')
  vi.advanceTimersByTime(60_000)
  demo.fail('*', null)
  // A single retry has to bring the categories and the questions, though both failed.
  await button('重试').click()
  await expect.element(button('历史学习')).toBeVisible()
  await expect.element(box(questionsIn('党章党规')[0].title)).toBeVisible()
  await expect.element(button('重试')).not.toBeInTheDocument()
})

test('a double click releases one paper, a refusal says why, and the browser steps back to the questions', async () => {
  await box(questionsIn('党章党规')[0].title).click()
  await field('单选题每题分值').fill('10')
  await button('下一步').click()
  await expect.element(field('答题时长')).toHaveFocus()
  // Typed without choosing a field: the digit lands in 答题时长 only because that step puts the focus
  // there.
  await userEvent.keyboard('5')
  await field('合格分数').fill('5')
  await button('发布试卷').dblClick()
  await shown('试卷已发布')
  expect(saved()).toHaveLength(1)
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  demo.fail('diurExamPaper/upsert.do', 'refuse')
  await button('发布试卷').click()
  await shown('演示服务器拒绝了这次请求')
  demo.fail('diurExamPaper/upsert.do', null)
  await button('重试').click()
  history.back()
  await expect.element(button('下一步')).toBeVisible()
})

test('recipients are the ticked people, not their branches', async () => {
  await button('下一步').click()
  await button('添加').click()
  const [root] = demo.tenant.branches
  await box(root.name).click()
  await button('确定').click()
  const names = demo.tenant.people.filter(({ pub }) => !pub).map(({ name }) => name)
  const chosen = () => (field('接收人').element() as HTMLInputElement).value.split(',')
  // The field ends in a comma, so the split leaves an empty last piece that is cut off. Sorting
  // both sides leaves the order of names open.
  await until(() => expect(chosen().slice(0, -1).sort()).toEqual(names.sort()))
})

const bank: Bank = { _id: '1', name: '', singleElection: 3, multiSelection: 0, fillAVacancy: 0, judge: 0 }

/**
 * One single-choice question worth 99.5 points, so the total is 99.5. Each case below changes only
 * the fields it is about.
 */
const ready: Partial<PaperDraft> = {
  questions: [{ _id: '1', title: '', type: 1 }],
  singleElection: '1',
  singleFraction: '99.5',
  answerTime: '5',
  qualfraction: '60',
}

// Rows with two faults fix the order of the checks: questions, points, time, pass mark. Zero is
// refused as a time but allowed as a pass mark. Against a total of 99.5 a pass mark of 100 is too
// high, while 99.7 still goes through. In mode 2 the bank's three single-choice questions are the
// limit. The score for a missed option is compared only when multiple-choice questions are in use,
// so the last row passes with 2.5 over 0.
test.each<[Partial<PaperDraft>, string | undefined]>([
  [{ questions: [], answerTime: '' }, '请选择题目！'],
  [{ singleFraction: '0', answerTime: '' }, '请设置题目分数！'],
  [{ answerTime: '', qualfraction: '' }, '请填写答题时长！'],
  [{ answerTime: '0' }, '请填写答题时长！'],
  [{ qualfraction: '' }, '请填写合格分数！'],
  [{ qualfraction: '100' }, '试卷合格分不能大于试卷总分！'],
  [{ qualfraction: '99.7' }, undefined],
  [{ qualfraction: '0' }, undefined],
  [{ mode: 2, banks: [bank], singleElection: '3' }, undefined],
  [{ mode: 2, banks: [bank], singleElection: '4' }, '所选题库没有这么多单选题！'],
  [{ mode: 2, banks: [bank], singleElection: '1.5' }, '单选题题数必须是整数！'],
  [{ multiSelection: '1', multiFraction: '2', missingFraction: '2.5' }, '多选题漏选得分不能大于每题分值！'],
  [{ multiFraction: '0', missingFraction: '2.5' }, undefined],
])('a paper with %o is checked: %s', (fields, problem) => {
  expect(problemOf({ ...newDraft(), ...ready, ...fields })).toBe(problem)
})

test('scores, page numbers and trees', () => {
  // Negative or unreadable input becomes 0, but an empty field stays empty.
  expect(['-3', 'x', '.', '2.5', '7', ''].map(amountText)).toEqual(['0', '0', '0', '2.5', '7', ''])
  // At most ten page numbers are shown. Page 12 of 30 gets five before it and four after, 7 to 16;
  // at the end the range shifts back to 21 to 30.
  expect([pagesAround(1, 3), pagesAround(12, 30), pagesAround(30, 30)].map(all => [all[0], all.at(-1)])).toEqual([
    [1, 3],
    [7, 16],
    [21, 30],
  ])
  const nodes = [
    { id: '2', pId: '1', name: '甲' },
    { id: '1', pId: '0', name: '支部', isParent: true },
    { id: '3', name: '乙' },
    { id: '4', parentId: '1', name: '丙' },
  ]
  // Node 2 comes before its parent and must still be placed under it. `parentId` works like `pId`;
  // node 1, whose parent isn't in the list, and node 3, which names none, become roots. The branch
  // itself isn't counted among the people.
  expect(recipientTree(nodes).map(node => peopleIn(node).map(({ name }) => name))).toEqual([['甲', '丙'], ['乙']])
})

/*
 * Takes course, assigned and daily exams from the first question to result, history and ranking,
 * with the clock, the network and other windows interfering. `Date.now` is shifted by `later`,
 * which `sleep` raises while the page is hidden, so long waits cost no real time. `begin` opens a
 * paper above a window that counts returns, `composePaper` supplies one with known questions, and
 * `sent` and `answersSent` read the submissions from the watched requests. The last two tests
 * check the rules for options, passing and marking without a screen.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { courseExams, dailyPapers } from '../../demo/courses/exam_papers'
import { endedIn, sittings } from '../../demo/courses/exam_store'
import { paperFrom, questionsOf, verdictOn } from '../../demo/courses/papers'
import { questionBanks } from '../../demo/courses/question_banks'
import type { Demo } from '../../demo/server'
import { optionsOf, passed, type Question } from '../../src/courses/exams/exam_record'
import type { FormParams } from '../../src/courses/forms/form_record'
import { storage } from '../../src/platform/storage'
import { pressBack } from '../../src/platform/windows/back_key'
import { type AppWindow, createWindow, topWindow } from '../../src/platform/windows/windows'
import {
  account,
  answering,
  askAs,
  enter,
  find,
  gone,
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

const phone = '13800000003'
const minute = 60_000

let demo: Demo
let asked: ReturnType<typeof watchRequests>
/** How far the phone's clock has been turned on. */
let later: number

beforeEach(async () => {
  demo = await openApp({ phone })
  asked = watchRequests(demo)
  later = 0
  // The real function is kept before it is replaced. The clock still runs on, just ahead by
  // `later`, and timers are not touched.
  const now = Date.now
  vi.spyOn(Date, 'now').mockImplementation(() => now() + later)
})

/** The phone goes to sleep for a while, which its page's own clock does not notice. */
function sleep(time: number): void {
  // A page can't set its own visibility, so the property is mocked and the event sent by hand. The
  // clock jumps between the two events, which is how the page can tell sleep from a clock that
  // somebody sets.
  const seen = vi.spyOn(document, 'visibilityState', 'get')
  for (const state of ['hidden', 'visible'] as const) {
    seen.mockReturnValue(state)
    document.dispatchEvent(new Event('visibilitychange'))
    if (state === 'hidden') later += time
  }
}

const sent = () => asked.filter(([endpoint]) => endpoint.endsWith('submitExamRecord')).map(([, fields]) => fields)
/**
 * The answers travel as JSON in one field. Only their values are kept, one for each question, and
 * an empty text where nothing was answered.
 */
const answersSent = () => sent().map(({ keyMap }) => Object.values(JSON.parse(keyMap)))

/** A paper for today with the first question of each kind, in the order of their codes. */
function composePaper(minutes = '10') {
  const { questions } = questionBanks(demo.tenant)
  // One question for each code from 1 to 4, in that order: callers take them apart by position.
  const chosen = [1, 2, 3, 4].map(type => questions.find(question => question.type === type)!)
  const counts = { singleElection: '1', multiSelection: '1', fillAVacancy: '1', judge: '1' }
  const points = {
    singleFraction: '1',
    multiFraction: '2',
    fillFraction: '3',
    judgeFraction: '4',
    missingFraction: '1',
  }
  // The points add up to 1 + 2 + 3 + 4 = 10, with 9 needed to pass.
  const fields = { mode: '1', examStrs: chosen.map(({ _id }) => _id).join(), answerTime: minutes, qualfraction: '9' }
  // `begin('daily')` gets this paper only if it was added before, so `composePaper` has to run
  // first.
  dailyPapers(demo.tenant).push(paperFrom(demo.tenant, '今日一卷', { ...counts, ...points, ...fields, showTime: '1' }))
  return chosen
}

/** Opens a paper from a screen that hears when the member comes back. */
async function begin(kind: 'course' | 'assigned' | 'daily'): Promise<{ opener: AppWindow; back: () => number }> {
  const opener = createWindow('/some/opener')
  // Counted in a closure, which is why `back` is a function: a plain number would stay at 0.
  let times = 0
  opener.on('backFun', () => times++)
  opener.show()
  const ask = async (endpoint: string, fields = {}) => (await askAs(demo, phone, endpoint, fields)).data
  if (kind === 'course') {
    const [courseId] = courseExams(demo.tenant).keys()
    await ask('app/newcurriculumrecord/parameterLearning', { personalBaseId: courseId })
    const { _id: curriclumId } = await ask('app/courseExam/findNowEx', { courseId, couldAnswer: '1' })
    openScreen('gaiban/funmodule/studys/inTheAnswer', { curriclumId })
  } else if (kind === 'assigned') {
    const [{ paperId, title: userName }] = await ask('app/appExam/testEvaluation')
    openScreen('gaiban/exam/ksdt', { data: await ask('app/appExam/startAnswer', { paperId }), userName })
  } else {
    const { _id } = await ask('wx/diurExReGeneral/findNowEx')
    openScreen(`gaiban/funmodule/examDaily/inTheAnswer?id=${_id}`)
  }
  await see(/^1\/\d+$/)
  // Emptied in place, because the watcher goes on writing to this same array.
  asked.length = 0
  return { opener, back: () => times }
}

test('all four kinds of question are answered, marked and reviewed', async () => {
  const [single, several, text] = composePaper()
  const { back } = await begin('daily')
  await see(`1、${single.title}（单选题，1分）`)
  expect([find('上一题'), find('提交')]).toEqual([undefined, undefined])
  await tap(single.map!['1'])
  // The second choice replaces the first, as the question takes one answer.
  await tap(single.map![single.keys])
  await tap('下一题')
  // Option 2 is ticked and then unticked. What stays is 3 and 1, sent as `3;1` in the order of
  // tapping.
  for (const option of ['3', '2', '1', '2']) await tap(several.map![option])
  await tap('下一题')
  await enter('请输入内容……', ` ${text.keys}; & `)
  await tap('3/4')
  await tap('4')
  await tap('错')
  await tap('提交')
  await see('提交后将不能继续答题或修改答案。是否确认提交？')
  await tap('返回')
  await tap('上一题')
  await enter('请输入内容……', ` ${text.keys} `)
  // Leaving hands the paper in as well, but asks in other words than the button does.
  pressBack()
  await see('返回将自动提交试卷，请问是否确认提交？')
  await tap('确认')
  await onScreen('gaiban/funmodule/examDaily/achievement')
  // The blanks around the text are sent as typed, and yet it is marked right. With the multiple
  // choice incomplete and the last question wrong, at most 6 of 10 points are left, which is below
  // 9.
  expect(answersSent()).toEqual([[single.keys, '3;1', ` ${text.keys} `, '2']])
  await see('通过分数：9分')
  await see('未通过')
  expect(document.querySelectorAll('[aria-label$="题正确"]')).toHaveLength(2)
  await tap('查看答案')
  await see(`2、${several.title}(多选题，2分)`)
  await see(`3、${text.title} (填空题,3分)`)
  await see('正确答案【A】【B】【C】')
  await see(`正确答案：${text.keys}`)
  // One tick for the single choice, two for the multiple choice and one for the last question. The
  // text has none.
  expect(document.querySelectorAll('[data-screen$=ckda] input:checked')).toHaveLength(4)
  pressBack()
  await tap('继续答题')
  await onScreen('some/opener')
  await until(() => expect(back()).toBe(1))
})

test.each([
  ['course', true],
  ['assigned', false],
  ['daily', false],
] as const)('a refused paper of the %s exam is kept and can be sent again', async (kind, goesOn) => {
  const { back } = await begin(kind)
  const first = document.querySelector<HTMLElement>('[data-screen$="inTheAnswer"] label, [data-screen$="ksdt"] label')!
  first.click()
  // The server refuses the paper until `work` is called.
  const work = answering(demo, sentTo(kind), { success: false, message: '服务器忙' })
  pressBack()
  await tap('确认')
  await see('服务器忙')
  // Whoever wanted to get away is not held by a paper that nobody takes.
  await gone('返回将自动提交试卷，请问是否确认提交？')
  await tap('确认')
  await see('试卷可能没有提交成功，仍要离开吗？没有提交的答案不会保留。')
  // Staying keeps the paper, so there is still something to send once the server takes it.
  await tap('取消')
  work()
  // Where the clock has stopped, no time runs out any more.
  sleep(20 * minute)
  if (goesOn) await onScreen('gaiban/funmodule/studys/achievement')
  else {
    // Real time for a submission that should not come. The refused one does not show in `asked`,
    // so zero means that nothing was sent after `work`.
    await new Promise(resolve => setTimeout(resolve, 600))
    expect(sent()).toHaveLength(0)
    pressBack()
    await tap('确认')
  }
  await see('答题卡')
  // Unanswered questions are dropped, since the papers differ in length. The one option tapped
  // before the refusal must have survived it.
  expect(answersSent().map(answers => answers.filter(Boolean))).toEqual([['1']])
  pressBack()
  await until(() => expect([topWindow()?.path, back()]).toEqual(['some/opener', 1]))
})

function sentTo(kind: 'course' | 'assigned' | 'daily'): string {
  const folder = { course: 'app/courseExam', assigned: 'app/appExam', daily: 'wx/diurExamRecord' }[kind]
  return `${folder}/submitExamRecord`
}

test('a double tap onto the last question does not ask to hand the paper in', async () => {
  await begin('daily')
  for (const at of [2, 3, 4]) {
    await tap('下一题')
    await see(`${at}/5`)
  }
  const next = find('下一题')!.closest('button')!
  // The first click may change the button's label, so it is held by a mark of its own. The first
  // click leads to 5/5, and the second then falls where the paper would be handed in.
  next.setAttribute('data-testid', 'next')
  await userEvent.dblClick(page.getByTestId('next'))
  await see('5/5')
  await settled()
  expect(find('提交后将不能继续答题或修改答案。是否确认提交？')).toBeUndefined()
})

test('time runs out while the phone sleeps and another window lies above: what is being typed counts', async () => {
  composePaper('1')
  await begin('daily')
  await see('1分0秒')
  // Somebody sets the clock, which is no time that has passed.
  later += 10 * minute
  await settled()
  // Uses up most of the minute and leaves a little for typing.
  sleep(57_900)
  await see(/^0分[34]秒$/)
  await tap('下一题')
  await tap('下一题')
  await enter('请输入内容……', '还没写完')
  await tap('下一题')
  // The question whether to hand in stays open, and another window covers it. Neither may hold up
  // the end of the time.
  await tap('提交')
  openScreen('gaiban/mine/about')
  sleep(10 * minute)
  await see('答题卡')
  expect(answersSent()).toEqual([['', '', '还没写完', '']])
  // The result had come up above the other window, so going back uncovers that one.
  pressBack()
  await onScreen('gaiban/mine/about')
  // The time is over a second time, but the paper is already handed in and must not be sent again.
  sleep(10 * minute)
  await settled()
  expect(sent()).toHaveLength(1)
})

test.each([
  ['taken', 1],
  ['lost', 2],
])(
  'time that runs out while answers are on their way sends no others unless they are lost: %s',
  async (fate, times) => {
    await begin('course')
    const tries = () => {
      const { _id } = account(demo, phone)
      // The number of this member's finished attempts at the course exam, as the server counts
      // them.
      return endedIn(sittings(demo.tenant).find(({ userId, kind }) => userId === _id && kind === 'course')!).length
    }
    const before = tries()
    const usual = demo.fetch
    let arrive = () => {}
    const held = new Promise<void>(resolve => {
      arrive = resolve
    })
    demo.fetch = async request => {
      // Decided before the request goes on, because passing it on adds it to `sent`.
      const first = request.url.endsWith('submitExamRecord') && !sent().length
      // The server takes the answers first and only the reply is held back. In the lost case the
      // paper is therefore already counted when the phone receives a 502.
      const answer = await usual.call(demo, request)
      if (first) await held
      return first && fate === 'lost' ? new Response('', { status: 502 }) : answer
    }
    pressBack()
    await tap('确认')
    await until(() => expect(sent()).toHaveLength(1))
    sleep(20 * minute)
    await new Promise(resolve => setTimeout(resolve, 600))
    expect(sent()).toHaveLength(1)
    arrive()
    await onScreen('gaiban/funmodule/studys/achievement')
    expect(sent()).toHaveLength(times)
    // Even where the paper was sent twice, the server counts one attempt.
    expect(tries()).toBe(before + 1)
  },
)

test('an assigned paper moves to the answered ones, and result and ranking agree', async () => {
  openScreen('gaiban/exam/header')
  await tap('党员学习测试')
  await tap('开始答题')
  await see('目前尚未开始，清于开始后进行作答。')
  await tap('确认')
  pressBack()
  await tap('一题速答')
  await tap('开始答题')
  await see('1/1')
  expect([find('下一题'), find('上一题')]).toEqual([undefined, undefined])
  // The question comes from this member's own sitting, so the right option can be tapped and full
  // points expected.
  const [right] = sittings(demo.tenant).flatMap(({ userId, paper }) =>
    userId === account(demo, phone)._id && paper.title === '一题速答' ? questionsOf(demo.tenant, paper) : [],
  )
  await tap(right.map![right.keys])
  await tap('提交')
  await tap('确认')
  // The place is read from the result page, so that the ranking can be held against it.
  const place = (await see(/^目前排名\d+\/59$/)).textContent!.match(/\d+/)![0]
  await tap(/^目前排名/)
  await see(`第${place}名`)
  pressBack()
  await tap('查看答案')
  await see(new RegExp(right.title))
  // Once from the answers to the result, and once from there to the list, which must have moved
  // the paper by then.
  pressBack()
  pressBack()
  await onScreen('gaiban/exam/header')
  await gone('一题速答')
  await tap('已答题')
  await see('一题速答')
  await see('10分 通过')
})

test('the daily exam counts attempts, and begins no more than are allowed', async () => {
  openScreen('gaiban/funmodule/examDaily/readRule?pagename=每日一练')
  await see('每日一练')
  for (const made of [1, 2, 3]) {
    await tap('开始答题')
    await see('1/5')
    pressBack()
    await tap('确认')
    await tap('继续答题')
    await see(`已考次数：${made}次`)
  }
  // After three attempts the button is still shown but can't be pressed.
  expect((await see('开始答题')).closest('button')?.disabled).toBe(true)
  await tap('答题记录')
  await see('第三名')
  await tap('查看历史')
  await see('得0分')
  expect(document.querySelectorAll('[data-screen$=historyList] [aria-label$=名]')).toHaveLength(3)
  topWindow()!.close()

  // No data is a proper answer that means no attempts, unlike the failure further down, which has
  // to offer another try.
  const end = answering(demo, 'wx/diurExReGeneral/findByDate', { success: true, data: null })
  openScreen('gaiban/funmodule/examDaily/historyList')
  await see('暂无考试记录。')
  topWindow()!.close()
  end()
  // A day whose attempts do not come is not one without any.
  demo.fail('wx/diurExReGeneral/findByDate', 'break')
  openScreen('gaiban/funmodule/examDaily/historyList')
  await see('没有加载成功，点这里重试')
  demo.fail('wx/diurExReGeneral/findByDate', null)
  // Closes the message about the failed request, which lies above the retry.
  await tap('确认')
  await tap('没有加载成功，点这里重试')
  await see('得0分')
})

test('only a form that runs and is not filled in yet can be opened, and it learns which list shows it', async () => {
  openScreen('gaiban/study/examList')
  await see('进行中【已填写】')
  // None of these three may open anything, so the list is still on top after the taps.
  for (const title of ['新《安全生产法》学习测试', '消防设施操作小考', '信息安全意识测试']) await tap(title)
  await onScreen('gaiban/study/examList')
  await tap('港口安全知识问卷考试')
  await onScreen('gaiban/formDetail')
  const { parentWebviewId, form } = topWindow()!.params as unknown as FormParams
  // The form gets the id of the window that lists it, here its file name with `.html`.
  expect([parentWebviewId, form.title]).toEqual(['examList.html', '港口安全知识问卷考试'])
})

test('the list of exams has the chosen font size, also after the page was resized', async () => {
  storage.write('new_Font', '19')
  const list = openScreen('gaiban/exam/header')
  await see('未答题')
  dispatchEvent(new Event('resize'))
  // Gives a delayed answer to the resize time to run. The size was stored as text and must still
  // be the number 19.
  await pause(250)
  expect(list.state.fontSize).toBe(19)
})

test('an option goes by its own number, and a paper without a pass mark is passed', () => {
  // Option 2 has no text and is left out, but option 3 keeps its letter C and does not move up to
  // B.
  const map = { 1: '甲', 2: undefined, 3: '丙' } as unknown as Question['map']
  const options = optionsOf({ _id: '', title: '', type: 1, map })
  expect(options.map(({ number, letter, text }) => number + letter + text)).toEqual(['1A甲', '3C丙'])
  const result = { totalNum: 5, score: 10, list: [] }
  // `totalNum` is what counts: 5 passes without a mark and with a mark of 5, and fails with 6,
  // although `score` is 10.
  const marks = [undefined, 5, 6] as number[]
  expect(marks.map(qualificationScore => passed({ ...result, qualificationScore }))).toEqual([true, true, false])
})

test('answers earn full points as a set, some for a part of it, and none with a wrong one among them', () => {
  const several = { type: 2, keys: '1;3' }
  const text = { type: 3, keys: '长江' }
  // The order of the chosen options does not matter, and a subset is partly right. One wrong
  // option spoils the set, and blanks around a text are ignored.
  const cases: [Parameters<typeof verdictOn>[0], string, string][] = [
    [several, '3;1', 'right'],
    [several, '3', 'partly'],
    [several, '1;2;3', 'wrong'],
    [several, '', 'wrong'],
    [text, ' 长江 ', 'right'],
    [text, '', 'wrong'],
    [{ type: 4, keys: '2' }, '2', 'right'],
    [{ type: 1, keys: '2' }, '1', 'wrong'],
  ]
  // The answer is compared along with the verdict, so that a failure shows which case it was.
  for (const [question, answer, verdict] of cases)
    expect([answer, verdictOn(question, answer)]).toEqual([answer, verdict])
})

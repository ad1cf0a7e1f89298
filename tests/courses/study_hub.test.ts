/*
 * Tests the study hub, the tab whose sections fold out to a few entries and a button that leads to
 * the rest. openHub starts the app on a demo server that a test may change first, and returns the
 * server with the list of its requests. The small finders below read the page anew on each call,
 * so they can be polled while sections fill. The tests compare what is shown with the server's own
 * data, then follow entries into their windows.
 */
import { expect, test } from 'vitest'
import { courseNotes } from '../../demo/courses/course_notes'
import { subjects } from '../../demo/courses/courses'
import { studyOf } from '../../demo/courses/enrolments'
import type { Demo } from '../../demo/server'
import { pressBack } from '../../src/platform/windows/back_key'
import { topWindow } from '../../src/platform/windows/windows'
import { account, answered, answering, askAs, find, onScreen, openApp, see, tap, until, watchRequests } from '../phone'

const phone = '13800000003'

/** Opens the hub as the tab that it is. */
async function openHub(prepare?: (demo: Demo) => void) {
  // The app is opened twice: the first time only to get the server, the second time to enter with
  // it. Whatever prepare changes is therefore in place before the hub asks for anything, and asked
  // holds the requests of the start too.
  const demo = await openApp({ phone })
  const asked = watchRequests(demo)
  prepare?.(demo)
  await openApp({ phone, enter: true, again: demo })
  await tap('掌上党校')
  await see('每周金句')
  await answered()
  return { demo, asked }
}

/**
 * Searches stay inside the hub's own screen, since other windows may hold the same texts.
 */
const hub = () => document.querySelector('[data-screen="gaiban/index/studyHome"]')!
const section = (title: string) =>
  [...hub().querySelectorAll('.van-collapse-item')].find(item => item.textContent!.startsWith(title))!
/**
 * Counts the buttons in the content of a section, not its heading, so the button that leads to the
 * rest is included.
 */
const ways = (title: string) => section(title).querySelectorAll('.van-collapse-item__content button').length

test('the third tab shows the first few of everything, folded until it is tapped', async () => {
  // The titles stand on both sides of a limit: seven letters are shown whole, while the one of
  // eight is cut to seven and dots. The scores of 20 and 90 bring out two different wordings.
  const paper = (title: string, score: number) => ({ score, examPaper: { title } })
  const records = { first: paper('七个字的题目名', 20), last: paper('八个字的试卷题目', 90) }
  const { demo, asked } = await openHub(demo =>
    answering(demo, 'app/appExam/firstandLast', { success: true, data: records }),
  )
  const order = asked.map(([name]) => name).filter(name => name.endsWith('Evaluation'))
  expect(order).toEqual(['app/appExam/finishEvaluation', 'app/appExam/testEvaluation'])
  // The same lists are asked for directly, in the order just checked, so the first is that of
  // finished exams and the second that of waiting ones.
  const [[exam, ...others], [open, ...waiting]] = await Promise.all(
    order.map(async endpoint => (await askAs(demo, phone, endpoint)).data),
  )
  await see(/^——/)
  expect(find('查看全部')).toBeUndefined()
  const { collected } = studyOf(demo.tenant, account(demo, phone))
  // With five subjects or fewer, a count of five would not show that the section cuts its list.
  expect(subjects(demo.tenant).length).toBeGreaterThan(5)
  // At most three exams of each list are shown. The 2 at the end stands for exam and open, which
  // were split off above: with five finished and two waiting it is 2 + 1 + 2 = 5, and six buttons
  // with the one below.
  const exams = Math.min(others.length, 2) + Math.min(waiting.length, 2) + 2
  // The way to all of them is one more.
  const shown = [5, 3, exams, collected.length].map(count => count + 1)
  await until(() => expect(['主题学习', '课程学习', '我的考试', '我的收藏'].map(ways)).toEqual(shown))

  await tap('我的考试')
  await see('恭喜您在《八个字的试卷题...》中取得90分的优异成绩')
  await see('恭喜您在《七个字的题目名》中取得20分')
  // A finished exam leads to its result, a waiting one to the notice before the start. Back is
  // pressed in between because the second title stands in the hub.
  await tap(exam.title)
  await onScreen('gaiban/exam/achievement')
  await see(String(exam.score))
  pressBack()
  await tap(open.title)
  await onScreen('gaiban/exam/yd')
  await see('开始答题')
})

test('whatever is not there says so, and what did not come can be asked for again', async () => {
  // Emptiness comes in different forms: an object without first and last, empty lists, and a
  // collection emptied on the server. The refused list of subjects is the one real failure among
  // them.
  const { demo } = await openHub(demo => {
    answering(demo, 'app/appExam/firstandLast', { success: true, data: {} })
    for (const list of ['finish', 'test']) answering(demo, `app/appExam/${list}Evaluation`, { success: true, data: [] })
    demo.fail('app/subject/getSubjectList', 'refuse')
    studyOf(demo.tenant, account(demo, phone)).collected = []
  })
  await tap('确认')
  for (const title of ['我的考试', '我的收藏']) {
    expect(section(title).textContent).toContain('暂无内容。')
    // An empty section has not even the button that leads to the rest.
    expect(ways(title)).toBe(0)
  }
  expect(section('我的考试').textContent).toContain('暂无答题记录。')
  // The refusal is lifted before the retry is tapped, because the tap asks again at once.
  demo.fail('app/subject/getSubjectList', null)
  await tap('主题学习')
  await tap('没有加载成功，点这里重试')
  await tap('党史学习教育')
  expect(topWindow()!.params).toEqual({ thisId: subjects(demo.tenant)[0]._id, thisType: 1 })
})

test('a note on a course opens in a window of its own, and a like shows in the hub', async () => {
  const { demo } = await openHub()
  const [{ _id, content }] = courseNotes(demo.tenant)
  await tap('心得体会')
  // Looked up on each call, so that the count is read from what stands on the page after a change.
  const like = () => section('心得体会').querySelector<HTMLElement>('[aria-label^=点赞]')!
  const before = Number(like().textContent)
  const given = like().ariaPressed === 'true'
  // Clicked inside the section rather than found by its label, as other parts of the page may have
  // such a button.
  section('心得体会').querySelector<HTMLElement>('article [aria-label^=评论]')!.click()
  await see('输入评论内容')
  await see(content)
  // The id of the window contains the id of the note, so two notes have windows of different
  // names.
  expect(topWindow()!.id).toBe(`gainedDetail${_id}.html`)
  await tap(/^\d+$/)
  // A like is a switch: from 4 the count goes to 5 if none was given before, and to 3 if one was.
  // The hub behind has to follow without being opened again.
  await until(() => expect(like().textContent).toBe(String(before + (given ? -1 : 1))))
})

/*
 * Tests the course page, partly in both editions: joining, collecting, downloading, outside
 * lessons, notes, passing on and exams. Each test starts with a signed-in member and an emptied
 * download folder, picks a course from the demo data that is in the state it needs, and often
 * changes that state through `study` before opening the page. Outcomes are read from the screen as
 * well as from the demo's data.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { posts } from '../../demo/community/posts'
import { courseNotes } from '../../demo/courses/course_notes'
import { courses } from '../../demo/courses/courses'
import { studyOf } from '../../demo/courses/enrolments'
import { courseExams } from '../../demo/courses/exam_papers'
import type { Demo } from '../../demo/server'
import { getObj } from '../../src/core/client/session_store'
import { downloadedCourses } from '../../src/courses/course/chapter_downloads'
import { files } from '../../src/platform/files'
import { pressBack } from '../../src/platform/windows/back_key'
import { dropDialogs, shownBox } from '../../src/platform/windows/dialogs'
import { topWindow } from '../../src/platform/windows/windows'
import {
  account,
  answered,
  answering,
  askAs,
  find,
  gone,
  onScreen,
  openApp,
  openScreen,
  see,
  tap,
  until,
  watchRequests,
} from '../phone'

const phone = '13800000003'
let demo: Demo

beforeEach(async () => {
  demo = await openApp({ phone })
  // Files outlast the app that wrote them, so downloads of one test would still lie there in the
  // next.
  for (const path of await files.list('_downloads')) await files.remove(path)
})

/**
 * Looked up at each call, because `demo` is a new one for every test.
 */
const study = () => studyOf(demo.tenant, account(demo, phone))

/** A course of four chapters, the last of them on the outside platform, that the member has joined or not. */
function courseOf(joined: boolean) {
  return courses(demo.tenant).find(
    ({ _id, chapters }) => chapters.length === 4 && study().joined.includes(_id) === joined,
  )!
}

const open = (curriclumid: string, folder = 'gaiban/funmodule/studys') =>
  openScreen(`${folder}/curriculumDetail`, { curriclumid })

/**
 * Waits for a message with exactly this text and then drops the dialogs, so that the next tap
 * reaches the page again.
 */
const said = async (text: string) => {
  await until(() => expect(shownBox()?.text).toBe(text))
  dropDialogs()
}

test.each(['gaiban/funmodule/studys', 'dy/theme/studys'])('in %s a member studies only after joining', async folder => {
  const { _id, name, chapters } = courseOf(false)
  // Starting from an empty collection, the first tap has to add the course and the second to
  // remove it.
  study().collected = []
  open(_id, folder)
  await tap('收藏')
  await until(() => expect(study().collected).toEqual([_id]))
  // The first change must be through before the same button is tapped again.
  await answered()
  await tap('收藏')
  await until(() => expect(study().collected).toEqual([]))

  await tap('课件')
  // Opening a film, downloading a document and tapping a chapter that has no download are all
  // refused with the same words.
  for (const label of [chapters[0].title, `下载${chapters[2].title}`, '本视频不支持下载']) {
    await tap(label)
    await said('您还没有加入学习，无法阅读、下载文件！')
  }
  await tap('心得')
  await see(/没有人写心得|评论/)
  expect(find('发布')).toBeUndefined()

  await tap('详情')
  await tap('加入学习')
  await gone('加入学习')
  // The course joined last stands first.
  expect(study().joined[0]).toBe(_id)
  await see(name)
  await tap('心得')
  await tap('发布')
  expect(topWindow()!.params).toEqual({ baseId: _id })
})

test('a downloaded document opens at once and counts in the classic edition, and waits for a second tap in the other', async () => {
  const shown = vi.spyOn(window, 'open').mockReturnValue({} as Window)
  const course = courseOf(true)
  const [film, , document] = course.chapters
  // Takes back an earlier completion, so that a later one can be seen.
  study().done.delete(document._id)

  const asked = watchRequests(demo)
  open(course._id)
  await tap('课件')
  await tap(document.title)
  await see('已下载')
  // In this edition the first tap only fetches the file and the second opens it, without any
  // progress being sent.
  expect(shown).not.toHaveBeenCalled()
  await tap(document.title)
  await until(() => expect(shown).toHaveBeenCalledTimes(1))
  expect(asked.filter(([endpoint]) => endpoint.includes('updateCurriculumRecord'))).toEqual([])
  topWindow()!.close()

  // Forgets the downloads noted so far, so that the two expected below come from the classic
  // edition.
  localStorage.removeItem('_studyDownloads')
  open(course._id, 'dy/theme/studys')
  await tap('课件')
  // Both downloads run at once. Two entries in the list show that neither overwrote the other's,
  // and `downloadedCourses` has to gather them under one course.
  await Promise.all([tap(document.title), tap(`下载${film.title}`)])
  await until(() => expect(shown).toHaveBeenCalledTimes(2))
  await until(() => expect(study().done.get(document._id)).toBe(2))
  await until(() => expect(getObj('_studyDownloads')).toHaveLength(2))
  const [{ _id }, ...others] = downloadedCourses()
  expect(others).toEqual([])
  expect(getObj('_studyDownloads')).toContainEqual(
    expect.objectContaining({ _id, chapterId: document._id, downUrl: `_downloads/${document.fileId}` }),
  )
})

test('a document that was not counted with its download counts when it is opened again', async () => {
  vi.spyOn(window, 'open').mockReturnValue({} as Window)
  const course = courseOf(true)
  const document = course.chapters[2]
  study().done.delete(document._id)
  // The counting fails while the file itself arrives. The document must not pass for counted
  // because it is already on the phone: the second tap sends the progress again.
  demo.fail('app/newcurriculumrecord/updateCurriculumRecord2', 'break')
  open(course._id, 'dy/theme/studys')
  await tap('课件')
  await tap(document.title)
  await said('网络请求失败！')
  demo.fail('app/newcurriculumrecord/updateCurriculumRecord2', null)
  await tap(document.title)
  await until(() => expect(study().done.get(document._id)).toBe(2))
})

test('a download that fails is not noted and can be tried again', async () => {
  const course = courseOf(true)
  const { title, fileId } = course.chapters[0]
  const usual = demo.fetch
  // Only the chapter's file is missing; other requests go the usual way. `call` keeps `this` for
  // the method that was taken off its object.
  demo.fetch = async request =>
    request.url.endsWith(fileId!) ? new Response('', { status: 404 }) : usual.call(demo, request)
  open(course._id, 'dy/theme/studys')
  await tap('课件')
  const asked = watchRequests(demo)
  await tap(`下载${title}`)
  await see('下载失败:404')
  // One attempt, nothing noted and no mark on the page. A failed download leaves no trace that
  // could stop the next one.
  expect([asked.length, localStorage.getItem('_studyDownloads'), find('已下载')]).toEqual([1, null, undefined])
  demo.fetch = usual
  await tap(`下载${title}`)
  await see('已下载')
})

test('a lesson on the outside platform opens in a frame, and its results are asked for', async () => {
  const course = courseOf(true)
  const lesson = course.chapters[3]
  study().done.delete(lesson._id)
  open(course._id)
  await see(course.name)
  await answered()
  await tap('课件')
  // The platform answers with something that is no web address. The page must say so and stay, and
  // after `end` the same tap works.
  const end = answering(demo, 'app/learn/gotoStudy', 'javascript:alert(1)')
  await tap(lesson.title)
  await said('课件的地址不正确，请联系管理员')
  end()
  await tap(lesson.title)
  await onScreen('gaiban/funmodule/studys/chapterDetail')
  const { params, opener } = topWindow()!
  expect(params).toEqual({ chapterName: lesson.title, chapterUrl: expect.stringMatching(/^https?:.*lesson/) })
  expect(study().done.get(lesson._id)).toBe(1)
  topWindow()!.close()
  // The course page asks for the results when it hears this event: the lesson stands at 1 after
  // opening and at 2 once they have come.
  opener!.fire('backFun2')
  await until(() => expect(study().done.get(lesson._id)).toBe(2))
  // Searched for anew at each try, since the list may have been drawn again.
  const row = () => find(lesson.title)?.closest('li')
  await until(() => expect(row()?.textContent).toContain('已播 100.00%'))
})

test('whoever comes back from studying sees how far they are', async () => {
  const course = courseOf(true)
  const film = course.chapters[0]
  study().played.set(film._id, 0)
  const window = open(course._id)
  await tap('课件')
  await see('已播 0.00%')
  // Half of the film's seconds have to show as 50.00% after the refresh, up from 0.00%.
  study().played.set(film._id, film.seconds! / 2)
  window.refresh()
  await see('已播 50.00%')
})

test('notes are read by those who study the course, and liked by everyone', async () => {
  // Finds a note with a picture, on a course that the member has joined or has not.
  const noted = (joined: boolean) =>
    courseNotes(demo.tenant).find(
      ({ baseId, pictures }) => pictures.length && study().joined.includes(baseId) === joined,
    )!
  for (const joined of [false, true]) {
    const { _id: messageId, baseId } = noted(joined)
    // Moves the chosen note to the front: where `b` is that note the result is 1, which sorts it
    // before `a`. The taps on the like and the picture then meet this note.
    courseNotes(demo.tenant).sort((a, b) => Number(b._id === messageId) - Number(a._id === messageId))
    const window = open(baseId)
    await tap('心得')
    const asked = watchRequests(demo)
    await tap(/^点赞\d+$/)
    await until(() => expect(asked).toContainEqual(['zan/addZan', { type: '91', typeId: expect.any(String) }]))
    await tap('图片')
    // Liking worked in both rounds, but the note itself opens only for those who joined the
    // course.
    if (joined) await onScreen('gaiban/funmodule/studys/gainedDetail')
    else await said('您还未加入学习，无法进行评论回复。')
    window.close()
  }
})

test('a course is passed on to the members’ circle', async () => {
  const { _id, name } = courseOf(true)
  const { data } = await askAs(demo, phone, 'app/resourcebase/queryPersonalIndex', { personalId: _id })
  // The answer lacks the course's id, so the post can only be right if the page passes on the id
  // it was opened with.
  answering(demo, 'app/resourcebase/queryPersonalIndex', { success: true, data: { ...data, _id: undefined } })
  open(_id)
  await tap('转发')
  await see(new RegExp(`^《${name}》`))
  await tap('发表')
  await onScreen('gaiban/funmodule/studys/curriculumDetail')
  expect(posts(demo.tenant)[0]).toMatchObject({ forwardType: 'course', forwardTypeId: _id })
})

test('whoever comes back from an exam sees that it was tried; a course without one asks for none', async () => {
  const asked = watchRequests(demo)
  const { joined } = study()
  const plain = open(joined.find(id => !courseExams(demo.tenant).has(id))!)
  await see('课程介绍')
  await answered()
  // Without an exam there is neither a button nor a request about one.
  expect([find('考试'), asked.filter(([endpoint]) => endpoint.includes('courseExam'))]).toEqual([undefined, []])
  plain.close()

  const untried = async (courseId: string) =>
    (await askAs(demo, phone, 'app/courseExam/findNowEx', { courseId, couldAnswer: '1' })).data.frequency === 0
  // `Promise.all` keeps the order, so a position in `states` is also one in `joined`. A course
  // without an exam gives false before anything is asked.
  const states = await Promise.all(joined.map(async id => courseExams(demo.tenant).has(id) && untried(id)))
  open(joined[states.indexOf(true)])
  await tap('考试')
  await tap('开始答题')
  await see(/^剩余时间/)
  // Leaving an exam hands it in after a confirmation, which makes it an attempt that the course
  // page has to count.
  pressBack()
  await tap('确认')
  await see('查看答案')
  pressBack()
  await see('已答次数：1次')
  await tap('答题记录')
  await onScreen('gaiban/funmodule/studys/answerRecord')
})

test('a page whose chapters did not come asks for them again', async () => {
  // Set before the page opens, so that its first question about the chapters fails. The list must
  // then offer another try and not look empty.
  demo.fail('app/curriculumrecord/isSignUp', 'break')
  const course = courseOf(true)
  open(course._id)
  await said('网络请求失败！')
  await tap('课件')
  demo.fail('app/curriculumrecord/isSignUp', null)
  await tap('重新加载')
  await see(course.chapters[0].title)
})

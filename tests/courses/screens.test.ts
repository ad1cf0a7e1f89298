/*
 * Collects from the demo server what the course and exam screens are opened with, and hands it to
 * testScreens together with the screens. The helpers ask the endpoints in the order an exam goes
 * through: find or start it, then read its result, its answers and its ranking. The ids of one
 * answer feed the next request, so these steps can't be reordered. Nothing is asserted here; a
 * helper that finds no suitable record fails on reading it, before a screen is opened.
 */
import { courseNotes } from '../../demo/courses/course_notes'
import { subjects } from '../../demo/courses/courses'
import { courseExams } from '../../demo/courses/exam_papers'
import type { Demo } from '../../demo/server'
import { set } from '../../src/core/client/session_store'
import type { EnrolmentRecord } from '../../src/courses/course_record'
import screens from '../../src/courses/screens'
import { testScreens } from '../every_screen'
import { askAs } from '../phone'

/** What the exam of a course is opened with by someone who has tried it before. */
async function courseExam(demo: Demo, phone: string) {
  const ask = (endpoint: string, fields: Record<string, string>) =>
    askAs(demo, phone, `app/courseExam/${endpoint}`, fields)
  // The position in this list ties a course to its standing below, because Promise.all keeps the
  // order of the requests.
  const courses = [...courseExams(demo.tenant).keys()]
  const standings = await Promise.all(courses.map(courseId => ask('findNowEx', { courseId, couldAnswer: '1' })))
  // Only a course that has been tried and can be answered again will do, as its id must open both
  // the running exam and the past results. Without a match the index is -1, and reading data of
  // standings[-1] throws.
  const at = standings.findIndex(({ data }) => data.frequency && data.couldAnswer === '1')
  const [courseId, standing] = [courses[at], standings[at].data]
  const [{ _id: recordId }] = (await ask('findByCourseId', { courseId })).data
  const { data } = await ask('findhistory', { recordId })
  // The exam is opened by the id of its standing, the result by the id of the first record, the
  // list of attempts by the course. The review gets the fetched answers themselves, not an id.
  return { answering: { curriclumId: standing._id }, result: { recordId }, review: { data }, attempts: { courseId } }
}

/**
 * Goes through two lists of exams: the first one still to be taken is started, the first finished
 * one gives the result and the review.
 */
async function assignedExam(demo: Demo) {
  const ask = (endpoint: string, fields = {}) => askAs(demo, '13800000003', `app/appExam/${endpoint}`, fields)
  const [{ paperId, title: userName }] = (await ask('testEvaluation')).data
  const [{ recordId }] = (await ask('finishEvaluation')).data
  // None of these three needs an answer of the others, so they run side by side. Whole answers are
  // kept here, which is why the parameters below read data from them.
  const [attempt, result, review] = await Promise.all([
    ask('startAnswer', { paperId }),
    ask('findAnswerRecord', { recordId }),
    ask('findhistory', { recordId }),
  ])
  // The ranking has to wait, since the paper it is asked for is named only in the result. That is
  // the finished paper, not the one started above.
  const { data: ranking } = await ask('rankings', { paperId: result.data.paperId })
  // The notice takes the id of the paper under the name userId and the title of the paper under
  // userName.
  return { notice: { userId: paperId, userName }, userName, attempt, result, review, ranking }
}

/**
 * Starts a daily exam and hands it in at once with no answers, so that there is a closed attempt
 * to show. Each request needs the id from the one before it.
 */
async function dailyExam(demo: Demo) {
  const ask = (endpoint: string, fields = {}) => askAs(demo, '13800000003', `wx/${endpoint}`, fields)
  const { data: day } = await ask('diurExReGeneral/findNowEx')
  const { data } = await ask('diurExamRecord/startAnswer', { genId: day._id })
  await ask('diurExamRecord/submitExamRecord', { recordId: data._id, keyMap: '{}' })
  // These screens take a query string instead of an object. With "as const" the type keeps the
  // leading ?id=, where it would otherwise widen to string.
  return { answering: `?id=${day._id}`, attempt: `?id=${data._id}` } as const
}

/** Puts a course with chapters of each kind among the phone's downloads. */
async function chapters(demo: Demo) {
  const { data } = await askAs(demo, '13800000003', 'app/curriculumrecord/queryByPersonalBaesId')
  // More than three chapters are asked for because the first three are taken apart by position
  // below.
  const course: EnrolmentRecord = data.find(({ temChapters }: EnrolmentRecord) => temChapters!.length > 3)
  const { _id: recordId, temChapters = [] } = course
  set('_curriclumDownloads', [course])
  // The id is written after the spread, so it replaces the id of the chapter: stored chapters
  // carry the id of their enrolment record.
  set(
    '_studyDownloads',
    temChapters.map(chapter => ({ ...chapter, _id: recordId })),
  )
  // The kinds are told apart by order alone. Another order of chapters in the demo data would hand
  // a video to the audio screen.
  const [video, audio, document] = temChapters
  const params = {
    video: { data: JSON.stringify(video), recordId },
    audio: { data: JSON.stringify(audio), recordId },
    chapterDetail: { chapterName: '名师讲堂', chapterUrl: `${location.origin}/modulepc/lesson.html` },
    offLineCourseDetail: { ids: recordId },
    offLineCourseEdit: { ids: recordId },
    pdf: { src: document.downUrl },
    downLoad: { urls: document.downUrl },
  }
  // Both folders have the same screens with the same parameters, so the seven entries become
  // fourteen: video gives dy/theme/studys/video and gaiban/funmodule/studys/video.
  return Object.fromEntries(
    Object.entries(params).flatMap(([name, given]) =>
      ['dy/theme', 'gaiban/funmodule'].map(folder => [`${folder}/studys/${name}`, given]),
    ),
  )
}

/** An exam asks before it is left, and again. */
const answering = ['dy/theme/studys/', 'gaiban/funmodule/studys/', 'gaiban/funmodule/examDaily/']

testScreens(screens, {
  // An attempt goes on, and so does the reading of a file.
  drafts: [...answering.map(folder => `${folder}inTheAnswer`), 'dy/theme/studys/pdf', 'gaiban/funmodule/studys/pdf'],
  bottom: [...answering.map(folder => `${folder}inTheAnswer`), 'gaiban/exam/ksdt'],
  // The helpers run one after another, as they start and hand in exams on the same demo server.
  // Two phones are used for the course exam, one for each of the two sets of screens.
  async params(demo) {
    const classic = await courseExam(demo, '13800000001')
    const revised = await courseExam(demo, '13800000003')
    const { notice, userName, attempt, result, review, ranking } = await assignedExam(demo)
    const daily = await dailyExam(demo)
    const [{ _id: messageId, baseId }] = courseNotes(demo.tenant)
    const theme = { thisId: subjects(demo.tenant)[0]._id, thisType: 1 }
    // Keys are the paths of screens; a value is either an object of parameters or a query string
    // that begins with a question mark.
    return {
      ...(await chapters(demo)),
      'dy/theme/studys/curriculumDetail': { curriclumid: classic.attempts.courseId },
      'gaiban/funmodule/studys/curriculumDetail': { curriclumid: revised.attempts.courseId },
      'dy/theme/studys/learningCurrList': theme,
      'gaiban/funmodule/studys/learningCurrList': theme,
      'dy/theme/studys/gainedDetail': { messageId },
      'gaiban/funmodule/studys/gainedDetail': { messageId },
      'dy/theme/studys/publish': { baseId },
      'gaiban/funmodule/studys/publish': { baseId },
      'gaiban/funmodule/rudDtuy/dailyDetails': '?id=6801',
      'gaiban/funmodule/rudDtuy/detailsChallenge': '?id=680103&integral=5&title=1',
      'gaiban/funmodule/rudDtuy/comment': '?id=680103&parentId=1',
      'gaiban/study/mywordDetail': { newsid: '660008' },
      'dy/theme/studys/inTheAnswer': classic.answering,
      'dy/theme/studys/achievement': classic.result,
      'dy/theme/studys/ckda': classic.review,
      'dy/theme/studys/answerRecord': classic.attempts,
      'gaiban/funmodule/studys/inTheAnswer': revised.answering,
      'gaiban/funmodule/studys/achievement': revised.result,
      'gaiban/funmodule/studys/ckda': revised.review,
      'gaiban/funmodule/studys/answerRecord': revised.attempts,
      'gaiban/exam/yd': notice,
      'gaiban/exam/ksdt': { userName, data: attempt.data },
      'gaiban/exam/achievement': { userName, data: result.data },
      'gaiban/exam/ckda': { data: review.data },
      'gaiban/exam/kspm': { data: ranking },
      'gaiban/funmodule/examDaily/inTheAnswer': daily.answering,
      'gaiban/funmodule/examDaily/achievement': daily.attempt,
      'gaiban/funmodule/examDaily/ckda': daily.attempt,
    }
  },
})

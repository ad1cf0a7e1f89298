/*
 * Maps the addresses of the course, reading, exam and study screens to the page that draws them
 * and the values that page is given. Many pages serve two families of addresses, dy/theme and
 * gaiban/funmodule, and tell them apart, where they need to, by a value such as edition. An
 * address is the key by which a screen is found, so its spelling, odd or not, has to match the
 * links that lead to it. The closing satisfies checks the table against Screens and still keeps
 * its exact keys.
 */
import { type Screens, screen } from '../core/kit/screens'
import { settings } from '../settings'

/**
 * The import stands inside a function, so the page's code is loaded when the function is called. A
 * bare import() here would start loading as soon as this table is evaluated. Loaders with a name
 * serve more than one entry or a shared screen; a page with a single address has its import
 * written in the table.
 */
const coursePage = () => import('./course/course_page')
const myCourses = () => import('./course/my_courses')
/**
 * One player for four addresses: edition tells the family and kind tells audio from video, so both
 * values have to be given.
 */
const player = () => import('./course/chapter_player')
const outsideChapter = () => import('./course/outside_chapter')
const offlineCourses = () => import('./course/offline_courses')
/**
 * Detail and edit addresses open the same page; edits: true is what sets the second apart, and the
 * detail entries leave it out.
 */
const offlineCourse = () => import('./course/offline_course')
/**
 * The choice between classic and revised travels as detail here and as form for noteForm, not as
 * edition, so an entry copied from the course pages needs its key changed.
 */
const noteDetail = () => import('./course/note_detail')
const studyList = () => import('../study/lists/study_lists')
const outsidePage = () => import('../community/columns/column_link')
const noteForm = () => import('./course/note_form')
/**
 * One page for three lists, picked by list. Note that themes and theme are two different values,
 * one letter apart.
 */
const courseList = () => import('./lists/course_list')
const catalogue = () => import('./lists/catalogue')
const myStudies = () => import('./lists/my_studies')
/**
 * Built once and shared by two addresses. The site's address is read from settings while this
 * table is evaluated, so a later change to settings would not reach it.
 */
const studySite = screen(outsidePage, { title: '学习强国', address: settings.studySite })
/**
 * The exam pages share one set of values: course, assigned or daily. The same value has to be used
 * along the whole way from notice to answering, result and review, or a member would pass from one
 * sort of exam to another. Course exams have no notice entry, and assigned ones have no attempts
 * entry.
 */
const answering = () => import('./exams/exam_answering')
const result = () => import('./exams/exam_result')
const review = () => import('./exams/exam_review')
const notice = () => import('./exams/exam_notice')
const attempts = () => import('./exams/exam_attempts')

export default {
  'dy/theme/studys/curriculumDetail': screen(coursePage, { edition: 'classic' }),
  'gaiban/funmodule/studys/curriculumDetail': screen(coursePage, { edition: 'revised' }),
  'dy/theme/studys/mycurriclum': screen(myCourses, { edition: 'classic' }),
  'gaiban/funmodule/studys/mycurriclum': screen(myCourses, { edition: 'revised' }),

  'dy/theme/studys/audio': screen(player, { edition: 'classic', kind: 'audio' }),
  'dy/theme/studys/video': screen(player, { edition: 'classic', kind: 'video' }),
  'gaiban/funmodule/studys/audio': screen(player, { edition: 'revised', kind: 'audio' }),
  'gaiban/funmodule/studys/video': screen(player, { edition: 'revised', kind: 'video' }),
  'dy/theme/studys/chapterDetail': screen(outsideChapter),
  'gaiban/funmodule/studys/chapterDetail': screen(outsideChapter),
  'dy/theme/studys/offLineCourse': screen(offlineCourses),
  'gaiban/funmodule/studys/offLineCourse': screen(offlineCourses),
  'dy/theme/studys/offLineCourseDetail': screen(offlineCourse),
  'gaiban/funmodule/studys/offLineCourseDetail': screen(offlineCourse),
  'dy/theme/studys/offLineCourseEdit': screen(offlineCourse, { edits: true }),
  'gaiban/funmodule/studys/offLineCourseEdit': screen(offlineCourse, { edits: true }),
  'dy/theme/studys/pdf': screen(() => import('./course/pdf_page')),
  'dy/theme/studys/downLoad': screen(() => import('./course/download_page')),

  'gaiban/funmodule/rudDtuy/oneDay': screen(() => import('./reading/reading_themes'), { list: 'themes' }),
  'gaiban/funmodule/rudDtuy/dailyDetails': screen(() => import('./reading/reading_theme')),
  'gaiban/funmodule/rudDtuy/detailsChallenge': screen(() => import('./reading/reading_article')),
  'gaiban/funmodule/rudDtuy/comment': screen(() => import('./reading/reading_reply')),

  'gaiban/study/mywordDetail': screen(() => import('../community/detail/content_details'), { detail: 'saying' }),
  'gaiban/study/partyDiscipline': screen(studyList, { list: 'partyRules' }),
  'gaiban/study/work': screen(studyList, { list: 'work' }),
  'gaiban/study/strongstudy': studySite,
  'gaiban/study/qiantao': studySite,

  'dy/theme/studys/inTheAnswer': screen(answering, { exam: 'course' }),
  'gaiban/funmodule/studys/inTheAnswer': screen(answering, { exam: 'course' }),
  'gaiban/exam/ksdt': screen(answering, { exam: 'assigned' }),
  'gaiban/funmodule/examDaily/inTheAnswer': screen(answering, { exam: 'daily' }),
  'dy/theme/studys/achievement': screen(result, { exam: 'course' }),
  'gaiban/funmodule/studys/achievement': screen(result, { exam: 'course' }),
  'gaiban/exam/achievement': screen(result, { exam: 'assigned' }),
  'gaiban/funmodule/examDaily/achievement': screen(result, { exam: 'daily' }),
  'dy/theme/studys/ckda': screen(review, { exam: 'course' }),
  'gaiban/funmodule/studys/ckda': screen(review, { exam: 'course' }),
  'gaiban/exam/ckda': screen(review, { exam: 'assigned' }),
  'gaiban/funmodule/examDaily/ckda': screen(review, { exam: 'daily' }),
  'gaiban/exam/yd': screen(notice, { exam: 'assigned' }),
  'gaiban/funmodule/examDaily/readRule': screen(notice, { exam: 'daily' }),
  'dy/theme/studys/answerRecord': screen(attempts, { exam: 'course' }),
  'gaiban/funmodule/studys/answerRecord': screen(attempts, { exam: 'course' }),
  'gaiban/funmodule/examDaily/answerRecord': screen(attempts, { exam: 'daily' }),
  'gaiban/funmodule/examDaily/historyList': screen(() => import('./exams/daily_history')),
  'gaiban/exam/header': screen(() => import('./exams/assigned_exams')),
  'gaiban/exam/kspm': screen(() => import('./exams/exam_ranking')),
  'gaiban/study/examList': screen(() => import('./forms/form_list'), { title: '考试列表', type: 2 }),

  'gaiban/index/studyHome': screen(() => import('./hub/study_hub')),
  'dy/theme/studys/curriculumList': screen(catalogue),
  'gaiban/funmodule/studys/curriculumList': screen(catalogue),
  'dy/theme/studys/themelist': screen(courseList, { list: 'themes' }),
  'gaiban/funmodule/studys/themelist': screen(courseList, { list: 'themes' }),
  'dy/theme/studys/learningCurrList': screen(courseList, { list: 'theme' }),
  'gaiban/funmodule/studys/learningCurrList': screen(courseList, { list: 'theme' }),
  'dy/theme/studys/myStudys': screen(myStudies),
  'gaiban/funmodule/studys/myStudys': screen(myStudies),
  'dy/theme/studys/collection': screen(courseList, { list: 'collection' }),
  'gaiban/funmodule/studys/collection': screen(courseList, { list: 'collection' }),
  'dy/theme/studys/gainedDetail': screen(noteDetail, { detail: 'classic' }),
  'gaiban/funmodule/studys/gainedDetail': screen(noteDetail, { detail: 'revised' }),
  'dy/theme/studys/publish': screen(noteForm, { form: 'classic' }),
  'gaiban/funmodule/studys/publish': screen(noteForm, { form: 'revised' }),
} satisfies Screens

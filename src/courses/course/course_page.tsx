/*
 * Loads a course and lays it out in tabs for details, chapters, notes and, where there is one, the
 * exam. The course record comes first, and its arrival loads the enrolment, which the tabs share.
 * `joined` has three states: undefined while it is not known, false for those who may still join,
 * and true for members. The title of the shown tab also governs the picture above the tabs and the
 * button for publishing a note.
 */
import { defineComponent, shallowRef } from 'vue'
import type { ForwardParams } from '../../community/posts/post_forms'
import { same } from '../../core/client/records'
import type { Answered } from '../../core/client/request_client'
import { useVek } from '../../core/client/vek'
import { IconButton } from '../../core/kit/display/icon_button'
import { plainText } from '../../core/kit/display/plain_text'
import { RichText } from '../../core/kit/display/rich_text'
import { FloatButtons } from '../../core/kit/page/float_buttons'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { Retry } from '../../core/kit/page/retry'
import { Nothing, Section } from '../../core/kit/page/section'
import { type TabPage, TabPages } from '../../core/kit/page/tab_pages'
import { type CourseEdition, type CourseParams, type CourseRecord, courseEditions } from '../course_record'
import { CourseExam } from '../exams/course_exam'
import { ChapterList } from './chapter_list'
import { CourseNotes } from './course_notes'
import { JoinBar } from './join_bar'
import { useEnrolment } from './use_enrolment'

/** A course: what it is about, its chapters, what members have written about it, and its exam. */
export default defineComponent((props: { edition: keyof typeof courseEditions }) => {
  const vek = useVek()
  const edition: CourseEdition = courseEditions[props.edition]
  const { curriclumid: courseId = '' } = vek.params<CourseParams>()
  const enrolment = useEnrolment(vek, edition, courseId)
  const course = useRecord<CourseRecord>(
    vek,
    `${edition.api}resourcebase/queryPersonalIndex`,
    { personalId: courseId },
    course => {
      // Lists show it with its markup.
      course.name = plainText(course.name)
      // Runs whenever the course record arrives, so the enrolment is fetched after the course and
      // not beside it.
      enrolment.load()
    },
  )
  const shown = shallowRef('详情')

  // Asks for the results of chapters studied outside, by the course's `outsideId`. Without `then`
  // the answer is not used here.
  const bringResults = (then?: Answered) =>
    vek.ajax('app/learn/studyResult', { courseId: enrolment.outsideId }, then, { nowait: true })
  // The enrolment loads after the results have been answered, since loading at the same time could
  // still show the old progress. A null answer leaves it alone.
  vek.window.on('backFun2', () => bringResults(answer => answer === null || enrolment.load()))

  function turnTo(title: string): void {
    shown.value = title
    // Chapters without a file address are the ones studied outside, so a course that has none of
    // them skips the request.
    if (title === '课件' && enrolment.chapters?.some(({ downUrl }) => !downUrl)) bringResults()
  }
  function forward({ describe = '', image }: CourseRecord): void {
    // The form gets its pictures as JSON text: a list with the one image, or "[]" without any.
    const imga = JSON.stringify(image ? [image] : [])
    vek.open('/gaiban/forum/publish2', {
      a: 4,
      content: describe,
      imga,
      newsId: courseId,
    } satisfies ForwardParams)
  }

  // Nothing shows while the enrolment is loading; afterwards, if what a tab needs is still
  // lacking, the user can try again.
  const again = () => !enrolment.loading && <Retry onTap={enrolment.load} />
  const people = (label: string, count = 0) => (
    <span>
      {label}
      <b class="mx-1 font-medium text-theme">{count}</b>人
    </span>
  )
  // The bar for joining waits for an explicit false. With a mere falsy check it would flash up for
  // members while the enrolment is still unknown.
  const details = ({ name, nofinishNum, studyNum, describe }: CourseRecord) => (
    <div class="flex min-h-full flex-col">
      <div class="flex-1">
        <h2 class="px-4 pt-4 text-lg font-medium wrap-anywhere">{name}</h2>
        <p class="flex flex-wrap gap-x-6 px-4 pt-1 pb-4 text-sm text-muted">
          {people('正在学习', nofinishNum)}
          {people('累计学习', studyNum)}
        </p>
        <Section title="课程介绍">
          <RichText markup={describe} />
        </Section>
      </div>
      {enrolment.joined === false && <JoinBar courseId={courseId} edition={edition} />}
    </div>
  )
  const chapters = ({ name }: CourseRecord) =>
    enrolment.chapters ? <ChapterList name={name} edition={edition} enrolment={enrolment} /> : again()
  const exam = ({ isExamPaper }: CourseRecord) => {
    // The tab appears for any number but 0, while the exam itself needs exactly 1: a value of 2
    // gives a tab with the empty notice.
    if (!same(isExamPaper, 1)) return <Nothing class="px-4 pt-4" />
    if (enrolment.joined === undefined) return again()
    // The key changes with `joined`, so joining builds the exam anew instead of keeping what it
    // set up for a visitor.
    return <CourseExam key={String(enrolment.joined)} courseId={courseId} joined={enrolment.joined} />
  }

  const content = (found: CourseRecord) => {
    const pages: TabPage[] = [
      { title: '详情', content: () => details(found) },
      { title: '课件', content: () => chapters(found) },
      {
        title: '心得',
        content: () => <CourseNotes courseId={courseId} edition={edition} joined={enrolment.joined} />,
      },
    ]
    // Added last, so the places of the other tabs stay the same with or without an exam.
    if (Number(found.isExamPaper)) pages.push({ title: '考试', content: () => exam(found) })
    return (
      <>
        <div
          class="flex-none overflow-hidden bg-theme-soft transition-[height] duration-300"
          style={{ height: shown.value === '详情' ? `min(${200 / 17}rem, 30%)` : 0 }}
        >
          {found.image && <img class="size-full object-cover" src={found.image} alt="" />}
        </div>
        <TabPages pages={pages} onChange={at => turnTo(pages[at].title)} />
        {shown.value === '心得' && enrolment.joined && (
          <FloatButtons buttons={[{ label: '发布', onTap: () => vek.open('publish.html', { baseId: courseId }) }]} />
        )}
      </>
    )
  }
  // Until the course is there the slots give nothing, and the page is marked as missing under a
  // general title.
  return () => {
    const found = course.value
    const slots = {
      default: () => found && content(found),
      actions: () => found && edition.forwards && <IconButton icon="share" label="转发" onTap={() => forward(found)} />,
    }
    return <Page title={found?.name ?? '课程页'} fixed missing={!found} v-slots={slots} />
  }
})

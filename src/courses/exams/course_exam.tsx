/*
 * Loads the exam notice of one course and shows it above a foot with the buttons to begin and to
 * see earlier attempts. Nothing but the loading and the two ways out is decided here; the notice
 * view and its buttons get the same `notice`.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { useRecord } from '../../core/kit/page/record'
import { part } from '../../core/kit/page/retry'
import { type NoticeAnswer, readNotice } from './notice_record'
import { NoticeButtons, NoticeView } from './notice_view'

interface Props {
  courseId: string
  /** The member has joined the course, without which nobody may begin. */
  joined: boolean
}

/** The exam of a course, as a part of the course's page. */
export const CourseExam = defineComponent(({ courseId, joined }: Props) => {
  const vek = useVek()
  // Built once in setup, so the request carries the value of `joined` that the component was
  // mounted with, as 1 or 0.
  const fields = { courseId, couldAnswer: joined ? 1 : 0 }
  const loaded = useRecord<NoticeAnswer>(vek, 'app/courseExam/findNowEx', fields)
  const content = (answer: NoticeAnswer) => {
    // Beginning needs the `_id` of this notice, whereas the attempts are looked up by the course.
    const notice = readNotice(answer)
    return (
      <div class="flex min-h-full flex-col">
        <div class="flex-1">
          <NoticeView exam="course" notice={notice} />
        </div>
        <div class="page-foot sticky bottom-0">
          <NoticeButtons
            exam="course"
            notice={notice}
            onBegin={() => vek.open('inTheAnswer.html', { curriclumId: notice._id })}
            onAttempts={() => vek.open('answerRecord.html', { courseId })}
          />
        </div>
      </div>
    )
  }
  return () => <>{part(loaded, content)}</>
})

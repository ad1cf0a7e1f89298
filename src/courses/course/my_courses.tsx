/*
 * Lists the joined courses page by page and opens the course that is tapped. The edition picks the
 * endpoint, the page to open and the function that turns an enrolment into the facts of a line;
 * the rest is shared.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { type CourseFacts, CourseLine, joinedLine } from '../course_line'
import type { CourseParams, EnrolmentRecord } from '../course_record'

/** The revised edition tells less of a course, and opens the classic course page. */
const editions = {
  classic: { endpoint: 'app/curriculumrecord/queryByPersonalBaesId', page: 'curriculumDetail.html', line: joinedLine },
  revised: {
    endpoint: 'app/newcurriculumrecord/queryByPersonalBaesId',
    page: '/dy/theme/studys/curriculumDetail',
    // The undefined fields must follow the spread, or the values of `joinedLine` would win over
    // them.
    line: (enrolment: EnrolmentRecord): CourseFacts => ({
      ...joinedLine(enrolment),
      category: undefined,
      percent: undefined,
    }),
  },
}

/** The courses that the member has joined. */
export default defineComponent((props: { edition: keyof typeof editions }) => {
  const vek = useVek()
  const { endpoint, page, line } = editions[props.edition]
  vek.applyTheme()
  const courses = usePages<EnrolmentRecord>(vek, endpoint, undefined, { once: true })
  // Takes the course's `personalBaseId`, not the `_id` of the enrolment: the course page looks its
  // course up by this parameter.
  const open = (curriclumid: string) => vek.open(page, { curriclumid } satisfies CourseParams)
  return () => (
    <Page title="我的课程">
      <PagedList
        pages={courses}
        empty="暂无数据"
        row={course => <CourseLine key={course._id} {...line(course)} onTap={() => open(course.personalBaseId)} />}
      />
    </Page>
  )
})

/*
 * Draws any entry of `courseLists` as a page of its own. The name is read once in setup, so
 * another list needs a new instance.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { Page } from '../../core/kit/page/page'
import { type CourseListName, useCourseRows } from './course_rows'

/** Courses or themes, one below the other. */
export default defineComponent((props: { list: CourseListName }) => {
  const { title, pages, row } = useCourseRows(useVek(), props.list)
  return () => (
    <Page title={title}>
      <PagedList pages={pages} row={row} empty="" />
    </Page>
  )
})

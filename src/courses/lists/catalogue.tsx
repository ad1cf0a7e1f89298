/*
 * Shows the course catalogue with panels for order and category. Both choices live in `chosen`,
 * which the list's request reads; a new choice is stored and then the list starts over. Categories
 * come from a request of their own.
 */
import { defineComponent, shallowReactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { ListPanels } from '../../core/kit/lists/list_panels'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import type { CourseCategory } from '../course_record'
import { useCourseRows } from './course_rows'

const orders = [
  { num: 1, text: '综合排序' },
  { num: 2, text: '按发布时间排序' },
  { num: 3, text: '按人气排序' },
  { num: 4, text: '按课时排序' },
]

/** All courses, in the order and of the category that the member wants. */
export default defineComponent(() => {
  const vek = useVek()
  const categories = usePages<CourseCategory>(vek, 'app/resourcebase/queryByTenantId', undefined, { once: true })
  const chosen = shallowReactive({ order: orders[0], category: '' })
  // Passed as a function so that a request reads the choices of that moment, not those of setup.
  const { title, pages, row } = useCourseRows(vek, 'catalogue', () => ({
    num: chosen.order.num,
    classificationId: chosen.category,
  }))
  // Assign before restarting, or the request would still carry the old choice. A partial choice
  // leaves the other one as it was: a new order keeps the category.
  function choose(choice: Partial<typeof chosen>): void {
    Object.assign(chosen, choice)
    pages.restart()
  }

  // Category groups are flattened for the panel: a `first` with two `second` entries gives three
  // classes, the first one with `parentId` '0'. Seeking reloads the categories only if they
  // failed.
  return () => (
    <Page title={title} fixed>
      <ListPanels
        titles={{ order: '综合排序', class: '全部课程' }}
        orders={orders}
        order={chosen.order}
        classes={categories.items.flatMap(({ first, second }) => [{ ...first, parentId: '0' }, ...(second ?? [])])}
        chosen={chosen.category}
        onSeek={() => categories.failed && categories.load()}
        onOrder={order => choose({ order })}
        onClass={category => choose({ category })}
      >
        <PagedList pages={pages} row={row} empty="" />
      </ListPanels>
    </Page>
  )
})

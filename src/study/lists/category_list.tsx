/*
 * Lists the categories of the study library, asking for up to 10,000 at a time, and hands the id
 * and name of the tapped one to the next screen, which takes its title from that name.
 */
import { Cell } from 'vant'
import { listScreen } from '../../core/kit/lists/list_screen'
import type { CategoryParams } from '../items/study_item'

interface Category {
  _id: string
  categoryName: string
}

/** The categories of the study library, each leading to what it holds. */
export default listScreen({
  categories: vek => ({
    title: '分类学习',
    endpoint: 'studyresource/tenantlist',
    fields: () => ({ size: 10_000 }),
    once: true,
    row: ({ _id: studyId, categoryName: title }: Category) => (
      <Cell
        key={studyId}
        title={title}
        isLink
        onClick={() => vek.open('classifyList.html', { studyId, title } satisfies CategoryParams)}
      />
    ),
  }),
})

/*
 * Shows the member's own study page: tiles that lead to the full lists, then the first three
 * joined courses. Title, records and row renderer all come from the `joined` entry of the course
 * lists.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { type Tile, TileMenu } from '../../core/kit/display/tile_menu'
import { useWholeRows } from '../../core/kit/lists/whole_rows'
import { Page } from '../../core/kit/page/page'
import { RetryLine } from '../../core/kit/page/retry'
import { useCourseRows } from './course_rows'

/**
 * The page rides along in the tile, since `onTap` gets the tapped tile back and opens what it
 * names. The names are relative, so they depend on the folder of the window.
 */
export const studyTiles: (Tile & { page: string })[] = [
  { label: '我的课程', icon: 'study', page: 'mycurriclum.html' },
  { label: '离线课程', icon: 'download', page: 'offLineCourse.html' },
  { label: '我的收藏', icon: 'star', page: 'collection.html' },
]

/** What the member studies: the ways to it, and the latest three courses. */
export default defineComponent(() => {
  const vek = useVek()
  const { title, pages, row } = useCourseRows(vek, 'joined')
  const draw = useWholeRows()
  // Only a failed request adds a line below the heading; while courses are loading, or when there
  // are none, nothing stands there.
  return () => (
    <Page title={title}>
      <TileMenu tiles={studyTiles} columns={3} large onTap={({ page }) => vek.open(page)} />
      <header class="flex items-baseline gap-2 border-t-8 border-ground px-4 pt-4 pb-1">
        <h2 class="text-base font-medium">我的课程</h2>
        {/* It leads nowhere, so it stands where no link would. */}
        <span class="text-xs text-muted">更多</span>
      </header>
      {pages.items.slice(0, 3).map((course, at) => draw(row, course, at))}
      {pages.failed && <RetryLine onTap={pages.load} />}
    </Page>
  )
})

/*
 * Lists the notes on a course and reminds members who have not handed in their own. The list and
 * the check for an own note are separate requests to the edition's API, both by the id of the
 * course. Whether the reader has joined decides if a note opens or an alert refuses.
 */
import { defineComponent, shallowRef } from 'vue'
import { PostCard } from '../../community/posts/post_card'
import type { PostLook } from '../../community/posts/post_looks'
import { usePosts } from '../../community/posts/posts'
import { type DataResult, same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import type { CourseEdition } from '../course_record'

interface Props {
  courseId?: string
  edition: CourseEdition
  /** Those who have joined the course read a note with its comments. */
  joined?: boolean
}

/** What members have written about a course. */
export const CourseNotes = defineComponent((props: Props) => {
  const vek = useVek()
  // Taken once at setup, so another course needs a new component; `joined` is read from the props
  // at render and may change.
  const { courseId: baseId, edition } = props
  const { api, note: kind } = edition
  const look: PostLook = { kind, detail: 'gainedDetail.html', whole: true, counts: ['comment', 'zan'], still: 'all' }
  const notes = usePosts(vek, `${api}bsaegained/list`, () => ({ baseId }))
  const lacking = shallowRef(false)

  function checkOwn(): void {
    const take = (answer: DataResult<unknown> | null) => {
      // A null answer leaves the reminder as it was.
      if (answer) lacking.value = same(answer.data, 0)
    }
    vek.ajax(`${api}bsaegained/check`, { baseId }, take, { nowait: true })
  }
  checkOwn()
  // Coming back with a new note thus takes the reminder away.
  vek.window.on('refresh', checkOwn)

  const refuse = () => vek.systemAlert('您还未加入学习，无法进行评论回复。')
  return () => (
    <>
      {lacking.value && <p class="bg-theme-soft px-4 py-2.5 text-sm text-theme">您尚未提交学习心得，记得提交哦~</p>}
      <PagedList
        pages={notes}
        empty="还没有人写心得"
        row={note => <PostCard key={note._id} post={note} look={look} onOpen={props.joined ? undefined : refuse} />}
      />
    </>
  )
})

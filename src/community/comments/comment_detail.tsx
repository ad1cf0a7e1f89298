/*
 * Looks up one comment by the id in the page parameters and separately pages through the answers
 * that have it as their parent. The comment must be found before its answers or the box are drawn,
 * as the box takes the kind and id of the record from it.
 */
import { Empty } from 'vant'
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { useList } from '../../core/kit/page/record'
import { Section } from '../../core/kit/page/section'
import { CommentBox } from './comment_box'
import { CommentRow } from './comment_list'
import type { CommentRecord } from './comment_record'
import { removeComment } from './comments'

/** A comment with the answers to it, and room for one more. */
export default defineComponent(() => {
  const vek = useVek()
  const parentId = vek.param('parentId') ?? ''
  const found = useList<CommentRecord>(vek, 'comment/query', { page: 1, _id: parentId }, undefined, { awaited: false })
  const answers = usePages<CommentRecord>(vek, 'comment/query', () => ({ parentId }), { noload: true, awaited: false })
  // Decides which answers get a delete button. The comment at the top is drawn without one, even
  // for its author.
  const own = ({ userId }: CommentRecord) => same(userId, vek.currentUser()?._id)

  const content = (comment: CommentRecord) => (
    <>
      <div class="px-4">
        <CommentRow comment={comment} />
      </div>
      <Section title="全部回复" note={answers.total?.toString()}>
        <PagedList
          class="min-h-0!"
          still
          pages={answers}
          empty="暂无回复"
          end=""
          row={answer => (
            <CommentRow
              key={answer._id}
              comment={answer}
              onRemove={own(answer) ? () => removeComment(vek, answer) : undefined}
            />
          )}
        />
      </Section>
    </>
  )
  return () => {
    const comment = found.value?.find(({ _id }) => same(_id, parentId))
    // An empty result counts as deleted; a result that holds only other ids counts as not found.
    const missing = found.value?.length ? '没有找到这条评论' : '这条评论已被删除'
    const slots = {
      default: () => (comment ? content(comment) : <Empty description={missing} />),
      ...(comment && {
        // The parent id makes `sendComment` post to the reply endpoint. Without a comment this
        // slot is left out altogether.
        foot: () => (
          <CommentBox target={{ type: comment.type, typeId: comment.typeId, parentId }} hint="评论" button="确定" />
        ),
      }),
    }
    return <Page title="评论详情" missing={!found.value} v-slots={slots} />
  }
})

import { defineComponent, shallowReactive } from 'vue'
import { CommentBox } from '../../community/comments/comment_box'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import type { ReceivedComment } from './own_record'
import { ReceivedCard } from './received_card'

/** What others have said about the member's own texts; a tap on it answers. */
export default defineComponent(() => {
  const vek = useVek()
  const comments = usePages<ReceivedComment>(vek, 'comment/queryByRootId', undefined, {
    noload: true,
    awaited: false,
  })
  const answer = shallowReactive({ to: undefined as ReceivedComment | undefined, open: false })

  const row = (comment: ReceivedComment) => {
    const { _id, userName, createTimeStr, content, commentTimes = 0 } = comment
    const slots = {
      default: () => content,
      count: () => [<Icon name="message" class="size-4.5!" />, commentTimes],
    }
    return (
      <ReceivedCard
        key={_id}
        name={userName}
        icon="discussion"
        time={createTimeStr}
        root={comment}
        // A second tap on the same one opens the bar again.
        onTap={() => Object.assign(answer, { to: { ...comment }, open: true })}
        v-slots={slots}
      />
    )
  }
  return () => {
    const { type = '', typeId = '' } = answer.to ?? {}
    return (
      <Page title="收到的评论" fixed>
        <div class="flex min-h-0 flex-1 flex-col overflow-y-auto">
          <PagedList pages={comments} row={row} />
        </div>
        {/* It stays while it is out of sight, with what could not be sent. */}
        <div class={['page-foot', !answer.open && 'hidden']}>
          <CommentBox
            target={{ type, typeId }}
            field="content"
            answered={answer.to}
            button="发送"
            onSent={() => vek.toast('回复成功！')}
            onLeft={() => {
              answer.open = false
            }}
          />
        </div>
      </Page>
    )
  }
})

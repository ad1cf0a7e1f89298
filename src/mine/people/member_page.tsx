/*
 * Shows another member's page, or the member's own: picture, name, branch and two rankings above
 * the posts. Two requests with the same userId run side by side, one for the member and one for
 * the posts, and the head is drawn before either has answered. Posts are reshaped as they arrive,
 * so that the common PostCard can draw them.
 */
import { defineComponent } from 'vue'
import { contentKinds } from '../../community/content_kinds'
import { PostCard } from '../../community/posts/post_card'
import type { PostLook } from '../../community/posts/post_looks'
import type { PostRecord } from '../../community/posts/post_record'
import { same } from '../../core/client/records'
import { cutText, textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Avatar } from '../../core/kit/display/avatar'
import { PagedList } from '../../core/kit/lists/paged_list'
import { readPage, usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { part } from '../../core/kit/page/retry'
import type { PersonParams } from './person_record'

interface Member {
  name?: string
  avatar?: string
  bumenName?: string
  /** Places among all members and among all branches. */
  ranking?: number | string
  /**
   * The place of the member's branch among the branches, while ranking is the member's own place.
   */
  rankingBumen?: number | string
}

/** This answer has a name of its own for the number of comments. */
type ListedPost = PostRecord & { commentCount?: number }

/** A member as others see them: who it is, how they stand, and what they have posted. */
export default defineComponent((props: { detail: string }) => {
  const vek = useVek()
  const { userId = '' } = vek.params<PersonParams>()
  // Decides whether anonymous posts stay in the list below.
  const isOwn = same(userId, vek.currentUser()?._id)
  const member = useRecord<Member>(vek, 'user/findUserById', { userId })
  const posts = usePages<PostRecord>(vek, 'group/messageListByUser', () => ({ userId }), {
    once: true,
    read(answer) {
      // An unreadable answer leaves found empty and is returned as such. Otherwise the filter
      // drops anonymous posts for other viewers: of three posts with one anonymous, a visitor sees
      // two and the author all three. The other fields of the page still describe what the server
      // sent.
      const found = readPage<ListedPost>(answer)
      // Who wants to be hidden is not found out on their own page.
      const shown = found?.items.filter(({ anonymous }) => isOwn || !same(anonymous, 1))
      // shown is set whenever found is, which is what the assertion relies on. PostCard reads
      // commentTimes, so commentCount is copied there, and the film addresses are blanked.
      return (
        found && {
          ...found,
          items: shown!.map(post => ({
            ...post,
            commentTimes: post.commentCount,
            vedioUrls: undefined,
          })),
        }
      )
    },
  })
  const look: PostLook = {
    kind: contentKinds.message,
    detail: props.detail,
    whole: true,
    counts: ['zan', 'comment'],
    // No branch on the cards, as the head already names it.
    branchText: () => undefined,
    groupText: name => cutText(name, 5),
    removal: ['你确定要删除该消息吗？', '删除消息成功！'],
  }

  // A ranking without text shows as 0, so the box reads NO0 until the member has loaded, and NO3
  // for a ranking of 3.
  const place = (label: string, number: unknown) => (
    <p class="rounded-lg bg-theme-soft px-2 py-3 text-center text-sm">
      {label}： <span class="font-semibold whitespace-nowrap text-theme">NO{textOf(number) || 0}</span>
    </p>
  )
  const head = () => {
    // The empty object lets the head draw while the member is still undefined.
    const { name, avatar, bumenName, ranking, rankingBumen } = member.value ?? {}
    return (
      <header class="grid justify-items-center gap-1 border-b-8 border-ground px-4 pt-5 pb-4">
        <Avatar class="size-20" fileId={avatar} />
        <h2 class="min-h-7 text-xl font-medium">{name}</h2>
        <p class="text-center text-sm text-muted">所属支部：{bumenName}</p>
        <div class="mt-2 grid w-full grid-cols-2 gap-3">
          {place('个人排名', ranking)}
          {place('支部排名', rankingBumen)}
        </div>
      </header>
    )
  }
  return () => (
    <Page title="用户详情">
      {head()}
      {/* The head stands there from the start. */}
      {part(member, () => undefined)}
      <PagedList
        class="min-h-0!"
        still
        pages={posts}
        empty="暂无相关动态"
        row={post => <PostCard key={post._id} post={post} look={look} />}
      />
    </Page>
  )
})

/*
 * Shows what the current member has published, on one tab for study notes and one for posts. Each
 * kind pairs an endpoint with a look, and the same PostCard draws both. The pages pass through
 * read, which drops the film addresses before a card sees them.
 */
import { defineComponent } from 'vue'
import { PostCard } from '../../community/posts/post_card'
import { type PostLook, postLooks } from '../../community/posts/post_looks'
import type { PostRecord } from '../../community/posts/post_record'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { readPage, usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { TabPages } from '../../core/kit/page/tab_pages'

/**
 * Spread after the shared looks, so these values win over theirs.
 */
const own = { branchText: () => undefined, counts: ['zan', 'comment'], whole: true } satisfies Partial<PostLook>

/**
 * Later keys win here as well: the notes take gainedId as their id and clear person, and both
 * kinds bring their own question and success text for a removal.
 */
const kinds: { title: string; endpoint: string; look: PostLook }[] = [
  {
    title: '学习心得',
    endpoint: 'study/gained/gainedList',
    look: {
      ...postLooks.note,
      ...own,
      id: 'gainedId',
      person: undefined,
      removal: ['你确定要删除吗？', '删除成功！'],
    },
  },
  {
    title: '朋友圈动态',
    endpoint: 'group/messageList',
    look: { ...postLooks.circle, ...own, removal: ['你确定要删除该消息吗？', '删除消息成功！'] },
  },
]

/** Films stay with the page of their post. */
function read(answer: unknown, asked: number) {
  // A page that could not be read is handed on as it is, so usePages still sees the failure.
  const page = readPage<PostRecord>(answer, asked)
  return page && { ...page, items: page.items.map(({ vedioUrls: _, ...post }) => post) }
}

/** What the member has written: notes on the board, and posts. */
export default defineComponent(() => {
  const vek = useVek()
  const userId = vek.currentUser()?._id
  const pages = kinds.map(({ title, endpoint, look }) => {
    // Called once per kind during setup, which gives each tab its own list and position.
    const posts = usePages<PostRecord>(vek, endpoint, () => ({ userId }), { noload: true, read })
    const card = (post: PostRecord) => <PostCard key={post._id} post={post} look={look} />
    return { title, content: () => <PagedList pages={posts} row={card} /> }
  })
  return () => (
    <Page title="我的发布" fixed>
      <TabPages pages={pages} />
    </Page>
  )
})

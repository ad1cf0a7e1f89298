/*
 * Builds the page of one branch from three requests: its details, its contact and the ranking. The
 * details feed the head and the posts; contact and ranking are drawn inside the head, so they show
 * only after the details have come. Meetings and members need just the branch id and load by
 * themselves. That id comes from the parameters or, without one, from the user's own branch.
 */
import { defineComponent } from 'vue'
import { contentKinds } from '../../community/content_kinds'
import { PostCard } from '../../community/posts/post_card'
import type { PostLook } from '../../community/posts/post_looks'
import { recordOrNone, same } from '../../core/client/records'
import { cutText, textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { LabelRows } from '../../core/kit/display/label_rows'
import { Page } from '../../core/kit/page/page'
import { useAnswer, useRecord } from '../../core/kit/page/record'
import { part } from '../../core/kit/page/retry'
import { Nothing } from '../../core/kit/page/section'
import type { RankedBranch } from '../points/points_record'
import { BranchMembers } from './branch_members'
import { type BranchContact, type BranchDetail, type BranchParams, memberCount, parentName } from './branch_record'
import { MeetingTabs } from './meeting_tabs'

const look: PostLook = {
  kind: contentKinds.message,
  detail: '/gaiban/forum/messageDetail',
  counts: ['zan', 'favor', 'comment'],
  calm: true,
  branchText: name => cutText(name, 12),
  groupText: () => '',
}

const words = { present: '实到', expected: '应到', read: '已读', unread: '未读' }

/** One branch: where it belongs and how it stands, its meetings, its people and what they have posted. */
export default defineComponent(() => {
  const vek = useVek()
  const own = vek.currentUser()?.bumenId
  // The default steps in only for an undefined `bumenId`; any other value from the parameters is
  // kept.
  const { bumenId = own } = vek.params<BranchParams>()
  const branch = useRecord<BranchDetail>(vek, 'mine/bumenDetail', { bumenId }, ({ groupMessages }) => {
    // Whoever is hidden here still belongs to a branch.
    for (const post of groupMessages ?? []) {
      // A post without a user name is treated like an anonymous one. The flag is cleared along
      // with the name and picture, so the post goes on as an ordinary one whose author is called
      // 匿名.
      if (same(post.anonymous, 1) || !post.userName)
        Object.assign(post, { anonymous: 0, userName: '匿名', avatar: undefined })
    }
  })
  const contact = useAnswer(vek, 'user/findBybumenId', { bumenId }, recordOrNone<BranchContact>)
  const ranking = useRecord<{ sort?: number; message?: RankedBranch[] }>(vek, 'app/score/getRankBumen')

  /** The member's own branch has its place told by itself, any other one stands in the list. */
  function place(): string {
    const { sort, message = [] } = ranking.value ?? {}
    // Positions count from 1, so index 4 gives 5. A branch that is not in the list gives -1 + 1 =
    // 0, which `||` turns into an empty text; `head` then leaves the figure blank instead of
    // writing NO0.
    const at = message.findIndex(other => same(other.bumenId, bumenId))
    return textOf(same(bumenId, own) ? sort : at + 1 || '')
  }
  // `min-h-7` keeps the height of an empty value, so the boxes do not jump when the ranking
  // arrives after the details.
  const figure = (label: string, value: string) => (
    <p class="rounded-lg bg-theme-soft px-2 py-3 text-center text-sm text-muted">
      <span class="block min-h-7 text-xl font-semibold text-theme">{value}</span>
      {label}
    </p>
  )
  // The phone number shown belongs to the contact person; the secretary's own `phone` is not used
  // here.
  const contacts = ({ name, contactName, contactPhone }: BranchContact) => (
    <LabelRows
      class="-mt-2"
      rows={[
        ['支部书记', name],
        ['联系人', contactName],
        ['联系电话', contactPhone],
      ]}
    />
  )
  const head = (found: BranchDetail) => (
    <header class="pt-5">
      <h2 class="px-4 text-center text-xl font-medium wrap-anywhere">{found.name}</h2>
      <div class="grid grid-cols-2 gap-3 px-4 pt-4 pb-2">
        {figure('党员人数', `${memberCount(found)}人`)}
        {figure('支部排名', place() && `NO${place()}`)}
      </div>
      <LabelRows rows={[['上级组织', parentName(found.pname)]]} />
      {part(contact, contacts)}
    </header>
  )
  const posts = ({ groupMessages }: BranchDetail) => (
    <section class="border-t-8 border-ground">
      <h2 class="px-4 pt-4 font-medium">支部动态</h2>
      {groupMessages?.length ? (
        groupMessages.map(post => <PostCard key={post._id} post={post} look={look} />)
      ) : (
        <Nothing class="px-4" text="暂无动态" />
      )}
    </section>
  )
  // The posts are guarded by `branch.value` and do not go through `part` again, so the state of
  // the details request is shown once, in the head, and not a second time at the bottom.
  return () => (
    <Page title={same(bumenId, own) ? '我的支部' : '支部详情'}>
      {part(branch, head)}
      <section class="border-t-8 border-ground">
        <h2 class="px-4 pt-4 pb-1 font-medium">三会一课</h2>
        <MeetingTabs flow bumenId={bumenId} words={words} />
      </section>
      <BranchMembers bumenId={bumenId} />
      {branch.value && posts(branch.value)}
    </Page>
  )
})

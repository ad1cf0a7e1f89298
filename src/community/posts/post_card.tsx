/*
 * Draws one post as an article: its body, the course it is about where the look asks for it, and a
 * footer with the time, a delete button for its own author and the counted reactions. The look, a
 * name from postLooks or an object given whole, decides which of these appear and where taps lead.
 * One function opens the detail for the head, the text, the comment count and, with `whole`, the
 * card itself. Counts are not kept here: they come from the shared state of reactionsTo.
 */
import { same } from '../../core/client/records'
import { fileAddress } from '../../core/client/stored_files'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { ReactionButton } from '../reaction_button'
import { reactionsTo } from '../reactions'
import { PostBody } from './post_body'
import { type PostLook, postLooks } from './post_looks'
import type { PostRecord } from './post_record'
import { removePost } from './remove_post'
import './post_card.css'

interface Props {
  post: PostRecord
  look: keyof typeof postLooks | PostLook
  /** A tap on the post does this instead of opening its detail. */
  onOpen?: () => void
}

/** For a card that can be tapped anywhere: what lies on it keeps its own taps, and its words are there for keys. */
export const elsewhere = (tap: () => void) => ({
  // For a tap inside a button or a player box `closest` finds that element and `||` stops there;
  // elsewhere it gives null and `tap` runs. Without this, a tap on the like button would bubble up
  // and open the post too.
  onClick: ({ target }: Event) => (target as Element).closest('button, .player-box') || tap(),
})

/** A post in a list, with what members think of it. */
export function PostCard({ post, look, onOpen }: Props) {
  const vek = useVek()
  const {
    kind,
    detail,
    id = 'messageId',
    person,
    whole,
    group,
    counts,
    still,
    mute,
    course,
    calm,
    removal,
    branchText,
    groupText,
  }: PostLook = typeof look === 'string' ? postLooks[look] : look
  const { _id, userId, bumenName, groupId, groupName, type, baseName, baseLogo } = post
  // The caller's onOpen wins over the page of the look. The id travels under the name that the
  // look gives: groupNote sends gainedId, a look without `id` sends messageId.
  const openDetail = onOpen ?? (() => vek.open(detail, { [id]: _id, pbumname: bumenName }))
  const comments = () => {
    // Reading the shared reactive state while drawing lets the number follow when a newer record
    // of the same post arrives. A count that was not sent shows as 0.
    const { commentTimes = 0 } = reactionsTo(kind, post)
    return (
      <button type="button" class="reaction" aria-label={`评论${commentTimes}`} onClick={openDetail}>
        <Icon name="message" />
        {commentTimes}
      </button>
    )
  }
  return (
    <article class={['post-card', whole && 'tappable']} {...(whole && elsewhere(openDetail))}>
      <PostBody
        post={post}
        still={still}
        mute={mute}
        branchText={branchText}
        groupText={groupText}
        onHead={calm ? undefined : openDetail}
        onText={calm ? undefined : openDetail}
        // Whoever is hidden has no page to go to.
        onFace={person ? (userId ? () => vek.open(person, { userId }) : openDetail) : undefined}
        onGroup={group ? () => vek.open(group, { groupId, groupName, pbumname: bumenName, type }) : undefined}
      />
      {course && (baseName || baseLogo) && (
        <p class="mt-2.5 flex items-center gap-2 text-sm text-muted">
          {baseLogo && (
            <img class="size-7 flex-none rounded-sm object-cover" src={fileAddress(baseLogo)} alt="" loading="lazy" />
          )}
          {baseName && <span class="truncate">《{baseName}》</span>}
        </p>
      )}
      <footer class="-mr-2 flex items-center text-xs text-muted">
        <span class="mr-auto">{post.createTime}</span>
        {removal && same(userId, vek.currentUser()?._id) && (
          <button type="button" class="reaction" aria-label="删除" onClick={() => removePost(vek, kind, _id, removal)}>
            <Icon name="trash" />
          </button>
        )}
        {counts.map(mark =>
          mark === 'comment' ? comments() : <ReactionButton mark={mark} kind={kind} record={post} />,
        )}
      </footer>
    </article>
  )
}

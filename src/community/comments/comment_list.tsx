import { same } from '../../core/client/records'
import { cutText, textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Avatar } from '../../core/kit/display/avatar'
import { Icon } from '../../core/kit/display/icon'
import { PagedList } from '../../core/kit/lists/paged_list'
import type { Pages } from '../../core/kit/lists/pages'
import { showChoice } from '../../platform/windows/dialogs'
import { type ContentKind, contentKinds } from '../content_kinds'
import { ReactionButton } from '../reaction_button'
import type { CommentRecord } from './comment_record'
import { removeComment } from './comments'

/** What comments lead to. */
export interface CommentScreens {
  /** Where an answer is written, and a comment reported. Without the first a comment cannot be tapped. */
  reply?: string
  report?: string
  /** The page of a member; without one the pictures do nothing. */
  person?: string
  /** The names of branches stand in full. */
  wholeBranches?: true
  /** Whoever likes a comment is told so. */
  tells?: true
  /** Pulling down loads the comments anew. */
  pulled?: true
  /** They show `realContent` and `createTimeFormat`. */
  asWritten?: true
}

interface RowProps {
  comment: CommentRecord
  kind?: ContentKind
  wholeBranch?: boolean
  asWritten?: boolean
  onTap?: () => void
  onFace?: () => void
  /** Has a button that deletes it. */
  onRemove?: () => void
}

/** A comment with its likes. An answer names whom it answers. */
export function CommentRow({
  comment,
  kind = contentKinds.comment,
  wholeBranch,
  asWritten,
  onTap,
  onFace,
  onRemove,
}: RowProps) {
  const { userName, userAvatar, bumenName, tparentId, rootuserName } = comment
  const answers = tparentId && !same(tparentId, 0)
  const Face = onFace ? 'button' : 'div'
  const Words = onTap ? 'button' : 'div'
  return (
    <article class="flex gap-3 border-b border-line py-3 last:border-0">
      <Face type={onFace && 'button'} class="flex-none self-start" aria-label={onFace && userName} onClick={onFace}>
        <Avatar class="size-9" fileId={userAvatar} />
      </Face>
      <div class="min-w-0 flex-1">
        <Words type={onTap && 'button'} class="block w-full text-left" onClick={onTap}>
          <span class="block text-sm font-medium wrap-anywhere">
            {answers ? `${textOf(userName)}回复${textOf(rootuserName)}` : userName}
          </span>
          <span class="block text-xs text-muted">{wholeBranch ? bumenName : cutText(bumenName, 28, 27)}</span>
          <span class="mt-1.5 block leading-relaxed wrap-anywhere whitespace-pre-line">
            {asWritten ? comment.realContent : comment.content}
          </span>
        </Words>
        <footer class="-mb-2 flex items-center text-xs text-muted">
          <span class="mr-auto">{asWritten ? comment.createTimeFormat : comment.createTimeStr}</span>
          {onRemove && (
            <button type="button" class="reaction" aria-label="删除" onClick={onRemove}>
              <Icon name="trash" />
            </button>
          )}
          <ReactionButton mark="zan" kind={kind} record={comment} />
        </footer>
      </div>
    </article>
  )
}

interface Props {
  comments: Pages<CommentRecord>
  screens: CommentScreens
  /** Sent along with an answer, which is about the same record. */
  type: number
  typeId: string
  /** Answers are written on this page: a tap begins one, and one's own comments have a button that deletes them. */
  onAnswer?: (comment: CommentRecord) => void
}

/** The comments on a record. A tap on one offers what can be done about it. */
export function CommentList({ comments, screens, type, typeId, onAnswer }: Props) {
  const vek = useVek()
  const { reply, report, person, wholeBranches, tells, pulled, asWritten } = screens
  const isOwn = ({ userId }: CommentRecord) => same(userId, vek.currentUser()?._id)

  const offer = (reply: string) => async (comment: CommentRecord) => {
    const { _id, userName } = comment
    const acts: Record<string, () => unknown> = {
      回复: () => vek.open(reply, `reply.html${typeId}`, { commenterName: userName, type_id: typeId, _pid: _id, type }),
      ...(isOwn(comment)
        ? { 删除: () => removeComment(vek, comment) }
        : report && { 举报: () => vek.open(report, { type: 2, typeId: _id }) }),
    }
    const chosen = await showChoice('', Object.keys(acts))
    if (chosen && !vek.gone()) acts[chosen]()
  }
  const tap = onAnswer ?? (reply ? offer(reply) : undefined)

  return (
    <PagedList
      class="min-h-0!"
      still={!pulled}
      pages={comments}
      empty="暂无评论"
      end=""
      row={comment => (
        <CommentRow
          key={comment._id}
          comment={comment}
          kind={{ ...contentKinds.comment, tells }}
          wholeBranch={wholeBranches}
          asWritten={asWritten}
          onTap={tap && (() => tap(comment))}
          onFace={person ? () => vek.open(person, { userId: comment.userId }) : undefined}
          onRemove={onAnswer && isOwn(comment) ? () => removeComment(vek, comment, '确定删除？', '确认') : undefined}
        />
      )}
    />
  )
}

import { watch } from 'vue'
import type { Vek } from '../../core/client/vek'
import { submit } from '../../core/kit/forms/submission'
import { type Pages, usePages } from '../../core/kit/lists/pages'
import { showConfirm } from '../../platform/windows/dialogs'
import type { ContentKind } from '../content_kinds'
import { reactionsTo } from '../reactions'
import type { CommentRecord } from './comment_record'

/** Where a comment goes. */
export interface CommentTarget {
  /** Kind of what it is about, and its id. */
  type: number | string
  typeId: string
  /** The comment that it answers. */
  parentId?: string
}

interface Sending {
  /** The request calls the text so. */
  field?: 'realContent' | 'content'
  ended?: () => void
}

/** Sends a comment, or an answer to one. */
export function sendComment(
  vek: Vek,
  { parentId, ...target }: CommentTarget,
  text: string,
  done: () => void,
  { field = 'realContent', ended }: Sending = {},
): void {
  const [endpoint, parent] = parentId ? ['comment/reply', { parentId }] : ['comment/add', {}]
  submit(vek, endpoint, { ...target, ...parent, [field]: text }, done, {
    bare: true,
    failed: '评论失败，请稍后重试',
    ended,
  })
}

/** The comments on a record. How many there are shows wherever the record does. */
export function useComments(vek: Vek, kind: ContentKind, typeId: string): Pages<CommentRecord> {
  const { type, commentType = type } = kind
  const comments = usePages<CommentRecord>(
    vek,
    'comment/query',
    () => ({ parentId: '0', 'type|integer': commentType, typeId }),
    { noload: true, awaited: false },
  )
  const reactions = reactionsTo(kind, { _id: typeId })
  watch(
    () => comments.total,
    total => {
      if (total !== undefined) reactions.commentTimes = total
    },
  )
  return comments
}

export const lostForever = '消息删除后将无法恢复，您确认删除吗？'

/** Asks, and deletes a comment of one's own. */
export async function removeComment(
  vek: Vek,
  comment: CommentRecord,
  question = lostForever,
  title?: string,
): Promise<void> {
  if (!(await showConfirm(question, title)) || vek.gone()) return
  const how = { bare: true, failed: '删除失败，请稍后重试' }
  submit(vek, 'comment/remove', { id: comment._id }, () => vek.toast('删除成功!'), how)
}

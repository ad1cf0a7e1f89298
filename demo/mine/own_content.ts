/*
 * Gathers the comments and likes that other people gave to the asking member's texts, and answers
 * them in pages, the newest first. Both lists start from `ownTexts`; the comments also take in
 * answers to what the member wrote under texts of others. Nothing is stored here.
 */
import { type ContentKind, contentKinds } from '../../src/community/content_kinds'
import type { ReceivedComment, ReceivedLike } from '../../src/mine/own/own_record'
import { type Call, type Endpoints, page } from '../answers'
import { notes } from '../community/notes'
import { type Post, postKind, posts } from '../community/posts'
import { type Comment, commentsOn, everyComment, givers } from '../community/social'
import { courseNotes } from '../courses/course_notes'

/** What others make of the asking member's posts, notes and comments. */

const ownTexts = ({ tenant, user }: Call) => {
  const of = (list: Post[], kindOf: (post: Post) => ContentKind) =>
    list
      .filter(({ userId }) => userId === user._id)
      .map(post => {
        // Likes are looked up by `type` and comments by `commentType`. A kind that names no
        // `commentType` uses its `type` for both.
        const { type, commentType = type } = kindOf(post)
        return { ...post, type, commentType }
      })
  return [...of(posts(tenant), postKind), ...of([...notes(tenant), ...courseNotes(tenant)], () => contentKinds.note)]
}

/**
 * Sorts the given list itself and hands it back, so pass only a list made for the purpose, as both
 * callers do.
 */
const newest = <T>(list: T[], time: (item: T) => string) => list.sort((a, b) => time(b).localeCompare(time(a)))

function received(call: Call): (Comment & { about: { userId: string; content: string } })[] {
  const { tenant, user } = call
  const onTexts = ownTexts(call).flatMap(text =>
    commentsOn(tenant, text.commentType, text._id).map(comment => ({ ...comment, about: comment.root ?? text })),
  )
  // An answer to the member's comment under the member's own text is already in `onTexts`. Without
  // this set it would be listed twice.
  const known = new Set(onTexts.map(({ _id }) => _id))
  const answers = everyComment(tenant).flatMap(comment =>
    comment.root?.userId === user._id && !known.has(comment._id) ? { ...comment, about: comment.root } : [],
  )
  // The member's own comments go last, since they can come from either list.
  return [...onTexts, ...answers].filter(({ userId }) => userId !== user._id)
}

export const ownContent: Endpoints = {
  'comment/queryByRootId'(call) {
    const { tenant, fields } = call
    const nameOf = (userId: string) => tenant.person(userId)?.name ?? ''
    // Sorted as a whole before `page` cuts it, or only the rows within a page would be in order.
    const all = newest(received(call), ({ createTime }) => createTime)
    return page(
      all,
      fields,
      ({ _id, type, typeId, userId, content, createTime, about }): ReceivedComment => ({
        _id,
        type,
        typeId,
        content,
        userName: nameOf(userId),
        createTimeStr: createTime.slice(0, 16),
        commentTimes: everyComment(tenant).filter(({ root }) => root?._id === _id).length,
        rootcontent: about.content,
        rootuserName: nameOf(about.userId),
      }),
    )
  },
  'zan/queryByRootId'(call) {
    const { tenant, user, fields } = call
    // `givers` yields pairs of a user id and a time; the member's own likes are passed over.
    const likes = ownTexts(call).flatMap(({ type, _id, content }) =>
      [...givers(tenant, 'zan', type, _id)]
        .filter(([userId]) => userId !== user._id)
        .map(([userId, time]): ReceivedLike => {
          const userName = tenant.person(userId)?.name ?? ''
          return { userName, createTime: time.slice(0, 16), rootcontent: content, rootuserName: user.name }
        }),
    )
    return page(
      newest(likes, ({ createTime }) => createTime),
      fields,
    )
  },
}

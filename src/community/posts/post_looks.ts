import { type ContentKind, contentKinds } from '../content_kinds'
import type { Mark } from '../reaction_button'
import type { PostNames, PostTaps } from './post_body'

/** How posts are shown in a list, and what their parts lead to. */
export interface PostLook extends PostNames {
  kind: ContentKind
  detail: string
  /** The detail is told of the post under this name. */
  id?: string
  /** The page of an author, and of a group; the group belongs to the post when it has none. */
  person?: string
  /** A tap opens the post wherever nothing else answers it. */
  whole?: true
  group?: string
  /** What is counted below a post, in this order. */
  counts: readonly (Mark | 'comment')[]
  still?: PostTaps['still']
  mute?: PostTaps['mute']
  /** Names the course that it is about. */
  course?: true
  /** Only the number of its comments leads to the post. */
  calm?: true
  /** Whoever wrote it can delete it here: what is asked, and what is said once it is gone. */
  removal?: readonly [question: string, done: string]
}

const classicGroup: PostLook = {
  kind: contentKinds.message,
  detail: '/dy/theme/interaction/messageDetail',
  counts: ['zan', 'comment', 'favor'],
}
const classic: PostLook = { ...classicGroup, group: '/dy/theme/interaction/groupMessage' }

const group = {
  kind: contentKinds.message,
  detail: '/gaiban/forum/messageDetail',
  person: '/gaiban/mine/userSelf',
  counts: ['favor', 'comment', 'zan'],
} satisfies PostLook
const circle: PostLook = { ...group, group: '/gaiban/forum/groupMessage' }

const note: PostLook = {
  kind: contentKinds.note,
  detail: '/gaiban/study/gainedDetail',
  counts: ['zan', 'favor', 'comment'],
}

export const postLooks = {
  /** In the forum modules of the classic edition. */
  classic: { ...classic, still: 'film', mute: 'face' },
  framed: { ...classic, still: 'film', mute: 'all' },
  classicGroup,
  /** In the members' circle. */
  circle,
  /** In a special column. */
  column: { ...circle, still: 'film' },
  group,
  promise: { ...group, kind: contentKinds.promise, detail: '/gaiban/news/messageDetail' },
  /** On the notes board, and in one of its groups. */
  note: { ...note, person: '/gaiban/mine/userSelf', group: '/gaiban/study/gainedGroup' },
  groupNote: { ...note, id: 'gainedId', whole: true },
} satisfies Record<string, PostLook>

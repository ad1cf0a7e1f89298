import { type ContentKind, contentKinds } from '../content_kinds'

/** How posts are shown in a list. */
export interface PostLook {
  kind: ContentKind
  /** The screens of a post and of its group. */
  detail: string
  group: string
  /** Pictures only show: taps on them do nothing. */
  still?: boolean
}

const classic: PostLook = {
  kind: contentKinds.message,
  detail: '/dy/theme/interaction/messageDetail',
  group: '/dy/theme/interaction/groupMessage',
}

export const postLooks = { classic, framed: { ...classic, still: true } } satisfies Record<string, PostLook>

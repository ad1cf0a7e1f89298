import type { CommentScreens } from './comment_list'

/** Where comments lead to in the classic edition. */
export const classicComments: CommentScreens = {
  reply: '/dy/theme/interaction/reply',
  report: '/dy/theme/interaction/report',
  wholeBranches: true,
}

/** The same in the revised one, where each field has pages of its own. */
export const revisedComments = (folder: 'news' | 'forum' | 'study'): CommentScreens => ({
  reply: `/gaiban/${folder}/reply`,
  report: `/gaiban/${folder}/report`,
  person: '/gaiban/mine/userSelf',
})

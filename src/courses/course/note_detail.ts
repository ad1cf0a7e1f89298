/*
 * Sets up the screen of a single note for both editions. One builder gives them the same title,
 * body and lookup; the API, the kind of note and the comment screens come from the edition.
 */
import type { CommentScreens } from '../../community/comments/comment_list'
import { classicComments, revisedComments } from '../../community/comments/comment_screens'
import { type ContentDetail, contentScreen } from '../../community/detail/content_screen'
import { notePost } from '../../community/posts/post_body'
import type { PostRecord } from '../../community/posts/post_record'
import { type CourseEdition, courseEditions } from '../course_record'

/** What a member has learnt in a course. */
const note = ({ api, note: kind }: CourseEdition, screens: CommentScreens): ContentDetail<PostRecord> => ({
  title: '心得详情',
  id: ['messageId'],
  find: basegainedId => [`${api}bsaegained/detail`, { basegainedId }],
  body: notePost,
  social: { kind, screens: { ...screens, wholeBranches: true }, stays: true },
})

/**
 * The classic edition replaces the `person` screen; it stands after the spread so that it wins.
 */
export default contentScreen({
  classic: note(courseEditions.classic, { ...classicComments, person: '/dy/mine/userSelf' }),
  revised: note(courseEditions.revised, revisedComments('forum')),
})

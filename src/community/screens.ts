/*
 * Maps the paths of the community's screens to the components that draw them. Each entry hands a
 * loader to `screen`, often with props that pick a variant, so one component can serve several
 * paths in both the dy and the gaiban folders. A loader is a function around a dynamic import, so
 * its module is fetched when the loader is called, not when this table is read. Modules that serve
 * several paths have a named loader; the others are imported in place.
 */
import { type Screens, screen } from '../core/kit/screens'

/**
 * post_looks opens several of these by path: the look `group` leads to
 * /gaiban/forum/messageDetail, which is circleMessage here. A path changed in one place must be
 * changed in the other.
 */
const detail = () => import('./detail/content_details')
/**
 * The feed prop must be a key of postFeeds, for the page takes its settings apart at once and
 * would throw on an unknown one.
 */
const feed = () => import('./posts/post_feed')
/**
 * The folder decides which form a name means: publish is `classic` under dy/theme/interaction,
 * `circle` under gaiban/forum and `note` under gaiban/study.
 */
const form = () => import('./posts/post_forms')
/**
 * Opened by name from the group row of the post forms; `of` tells the choice for posts from the
 * one for notes.
 */
const groupChoice = () => import('./posts/group_choice')
/**
 * The type goes by folder: 99 under gaiban/news, 80 under gaiban/forum and dy/theme/interaction.
 * Within a gaiban folder addComments and reply get the same props.
 */
const writer = () => import('./comments/comment_writer')
const newsLists = () => import('./lists/news_lists')
/**
 * The last part of these paths must match, letter for letter, the groupSearh that post_feeds
 * opens. Only the gaiban path sets `chats`.
 */
const groups = () => import('./groups/group_list')
const group = () => import('./groups/group_detail')
/**
 * Both paths pass the same form, so the props do not tell the component from which folder it was
 * opened.
 */
const groupForm = () => import('./groups/group_form')
const groupSearch = () => import('./groups/group_search')
/**
 * The two paths differ in `people` alone: `letter` under dy/theme/consultation, `answer` under
 * gaiban/manage.
 */
const letter = () => import('./mailbox/letter_detail')
const letterForm = () => import('./mailbox/letter_forms')
const report = () => import('./comments/report')

/**
 * Keys have neither a leading slash nor an ending, although looks open paths with the slash and
 * feeds add .html to the name. `satisfies` checks the entries against Screens and still keeps the
 * exact keys in the type.
 */
export default {
  'dy/theme/interaction/messageDetail': screen(detail, { detail: 'classicMessage' }),
  'gaiban/forum/messageDetail': screen(detail, { detail: 'circleMessage' }),
  'gaiban/news/messageDetail': screen(detail, { detail: 'promise' }),
  'gaiban/news/detail': screen(detail, { detail: 'news' }),
  'gaiban/news/librarydetail': screen(detail, { detail: 'libraryNews' }),
  'dy/theme/imgtext/librarydetail': screen(detail, { detail: 'libraryReading' }),
  'gaiban/manage/partyAffairs/partyAffairsdetails': screen(detail, { detail: 'partyAffair' }),
  'dy/theme/imgtext/imgtext': screen(detail, { detail: 'moduleArticle' }),
  'dy/theme/imgtext/detailMarquee': screen(detail, { detail: 'flash' }),
  'gaiban/news/detailMarquee': screen(detail, { detail: 'flash' }),
  'dy/theme/imgtext/videodetail': screen(detail, { detail: 'similarNews' }),
  'dy/theme/imgtext/lilbraryNews': screen(detail, { detail: 'document' }),

  'gaiban/index/hostnews': screen(newsLists, { list: 'hot' }),
  'gaiban/index/newslist': screen(newsLists, { list: 'category' }),
  'gaiban/manage/partyAffairs/newslist': screen(newsLists, { list: 'partyAffairs' }),
  'gaiban/news/search': screen(() => import('./lists/news_search')),
  'gaiban/index/special': screen(() => import('./columns/column_home')),
  'gaiban/index/specialList': screen(() => import('./columns/column_list')),
  'gaiban/index/openUrl': screen(() => import('./columns/column_link')),

  'gaiban/forum/tab-webview-subpage-forum': screen(feed, { feed: 'circle' }),
  'gaiban/forum/groupMessage': screen(feed, { feed: 'group' }),
  'dy/theme/interaction/groupMessage': screen(feed, { feed: 'classicGroup' }),
  'gaiban/news/promiseMessage': screen(feed, { feed: 'promises' }),

  'dy/theme/interaction/publish': screen(form, { form: 'classic' }),
  'gaiban/forum/publish': screen(form, { form: 'circle' }),
  'gaiban/forum/messagePublish': screen(form, { form: 'group' }),
  'gaiban/forum/publish2': screen(form, { form: 'forward' }),
  'gaiban/news/promisepublish': screen(form, { form: 'promise' }),
  'gaiban/forum/lookGroup': screen(groupChoice, { of: 'posts' }),

  'gaiban/study/gainedList': screen(feed, { feed: 'notes' }),
  'gaiban/study/gainedGroup': screen(feed, { feed: 'noteGroup' }),
  'gaiban/study/gainedDetail': screen(detail, { detail: 'note' }),
  'gaiban/study/publish': screen(form, { form: 'note' }),
  'gaiban/study/gainedPublish': screen(form, { form: 'plainNote' }),
  'gaiban/study/classify': screen(groupChoice, { of: 'notes' }),
  'gaiban/study/gainedGroupList': screen(() => import('./posts/note_groups')),

  'dy/theme/interaction/groupSearh': screen(groups),
  'gaiban/forum/groupSearh': screen(groups, { chats: true }),
  'dy/theme/interaction/groupDetail': screen(group),
  'gaiban/forum/groupDetail': screen(group),
  'dy/theme/interaction/creatGroup': screen(groupForm, { form: 'application' }),
  'gaiban/forum/creatGroup': screen(groupForm, { form: 'application' }),
  'dy/theme/interaction/groupMore': screen(groupSearch),
  'gaiban/forum/groupMore': screen(groupSearch),
  'gaiban/forum/forword': screen(() => import('./groups/group_chat')),

  'gaiban/manage/mailboxList': screen(() => import('./mailbox/sent_letters')),
  'dy/theme/consultation/mailboxNew': screen(letterForm, { form: 'module' }),
  'gaiban/manage/mailboxNew': screen(letterForm, { form: 'partyWork' }),
  'dy/theme/consultation/mailboxDetail': screen(letter, { people: 'letter' }),
  'gaiban/manage/mailboxDetail': screen(letter, { people: 'answer' }),

  'gaiban/news/addComments': screen(writer, { type: 99 }),
  'gaiban/forum/addComments': screen(writer, { type: 80 }),
  'gaiban/news/reply': screen(writer, { type: 99 }),
  'gaiban/forum/reply': screen(writer, { type: 80 }),
  'dy/theme/interaction/reply': screen(writer, { type: 80, trimmed: true }),
  'gaiban/news/report': screen(report),
  'gaiban/forum/report': screen(report),
  'dy/theme/interaction/report': screen(report),
  'gaiban/commentDetail': screen(() => import('./comments/comment_detail')),
} satisfies Screens

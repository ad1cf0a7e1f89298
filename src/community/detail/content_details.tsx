/*
 * Ties the name of each detail to a recipe: which parameters may name the record, which request
 * finds it, which body draws it and, under social, what members can do about it. contentScreen
 * turns the table into one screen component, whose detail prop picks the entry. The first
 * parameter given becomes the id that find puts into its request. The record found goes to body,
 * and to share or forward once the menu needs them. Entries without social are for reading only:
 * they get no menu, comments or foot.
 */
import type { Shared } from '../../core/client/sharing'
import { plainText } from '../../core/kit/display/plain_text'
import { classicComments, revisedComments } from '../comments/comment_screens'
import { contentKinds } from '../content_kinds'
import { circlePost, classicPost, notePost, promisePost } from '../posts/post_body'
import type { ForwardParams } from '../posts/post_forms'
import type { PostRecord } from '../posts/post_record'
import type { Reacted } from '../reactions'
import { flashBody, introduction, libraryBody, moduleBody, newsBody } from './article_body'
import type { FullArticle, FullDocument } from './article_record'
import { type ContentDetail, contentScreen } from './content_screen'
import { documentBody } from './document_body'
import { type Saying, sayingBody } from './saying_body'

/** Has the compiler look at what a detail makes of its record. */
const detail = <T extends Reacted>(made: ContentDetail<T>) => made

/** The endpoint knows the record by a field of that name. */
const by =
  (endpoint: string, field = 'newsId') =>
  (id: string) =>
    [endpoint, { [field]: id }] as const

/**
 * The pattern drops non-breaking spaces anywhere, and blanks and bars where a line ends. As blanks
 * include line breaks, empty lines go too: "a |", an empty line and "b" become "a" and "b" on two
 * adjoining lines.
 */
const shareNews = ({ _id, title, content }: FullArticle): Shared => ({
  title,
  link: `share/news/${_id}`,
  summary: plainText(content).replace(/\u00a0|[\s|]+$/gm, ''),
})

/** In a post stand its title and its first picture. */
function forwardNews({ _id, title, content }: FullArticle): ForwardParams {
  // The parsed document is never put on the page. Reading src rather than the attribute gives a
  // resolved address, so a relative one is completed from the address of this page before it is
  // tested below.
  const picture = new DOMParser().parseFromString(content, 'text/html').querySelector('img')?.src
  // The pictures travel as a JSON string, "[]" when there are none. Only the first picture is
  // looked at: if it is a data address, the list stays empty even when a web picture follows.
  return { a: 3, content: title, imga: JSON.stringify(picture?.startsWith('http') ? [picture] : []), newsId: _id }
}

/**
 * Shared by the three details of posts. Each spreads it first and adds its title, body and social;
 * an id of 7 asks group/messageDetail for { messageId: '7' }.
 */
const message = { id: ['messageId'], find: by('group/messageDetail', 'messageId') }
/**
 * What three details of library and party news have in common. It lacks find, which each of them
 * must add.
 */
const reading = {
  title: '新闻详情',
  id: ['newsId'],
  kept: true,
  body: libraryBody,
} satisfies Partial<ContentDetail<FullArticle>>

/**
 * The type parameter alone picks the endpoint, not the parameter that gave the id: an id that came
 * as newsId still goes out as marqueeId when there is no type.
 */
const flash = detail<FullArticle>({
  title: '详情',
  id: ['newsId', 'marqueeId'],
  // A flash comes without a type, an article with one.
  find: (id, vek) =>
    vek.param('type')
      ? ['similarNews/findSimilarNewsById', { newsId: id }]
      : ['news/marquee/findMarqueeById', { marqueeId: id }],
  body: flashBody,
})

/**
 * Each entry passes through detail because contentScreen accepts a body for whatever record; there
 * alone are body, share and forward held to the same type. Where social has write, the foot opens
 * that page, otherwise it holds the comment box. The comment code comes from the kind: a promise
 * sends 99, a circle message 80.
 */
export default contentScreen({
  classicMessage: detail<PostRecord>({
    ...message,
    title: '详情',
    body: classicPost,
    social: { kind: contentKinds.message, screens: classicComments },
  }),
  circleMessage: detail<PostRecord>({
    ...message,
    title: '互动',
    body: circlePost,
    social: { kind: contentKinds.message, screens: revisedComments('forum') },
  }),
  promise: detail<PostRecord>({
    ...message,
    title: '党员承诺',
    body: promisePost,
    social: {
      kind: contentKinds.promise,
      screens: revisedComments('news'),
      write: '/gaiban/news/addComments',
      unlisted: true,
    },
  }),
  note: detail<PostRecord>({
    title: '心得详情',
    id: ['messageId', 'gainedId'],
    find: by('study/gained/gainedDetail', 'gainedId'),
    body: notePost,
    social: { kind: contentKinds.note, screens: { ...revisedComments('study'), wholeBranches: true } },
  }),
  news: detail<FullArticle>({
    title: '新闻详情',
    id: ['newsId'],
    find: by('news/findNewsById'),
    kept: true,
    body: newsBody,
    social: {
      kind: contentKinds.news,
      screens: revisedComments('news'),
      write: '/gaiban/news/addComments',
      share: shareNews,
      forward: forwardNews,
      edited: true,
    },
  }),
  libraryNews: detail<FullArticle>({
    ...reading,
    find: by('libraryNews/findLibraryNewsById'),
    social: {
      kind: contentKinds.libraryNews,
      screens: revisedComments('news'),
      answersHere: true,
      field: 'content',
      hint: '评论',
      sent: ['评论成功！', '回复成功！'],
      share: shareNews,
    },
  }),
  libraryReading: detail<FullArticle>({ ...reading, find: by('libraryNews/findLibraryNewsById') }),
  partyAffair: detail<FullArticle>({ ...reading, find: by('partyAffairs/findPartyAffairsById') }),
  moduleArticle: detail<FullArticle>({
    // Taken from the parameters, so it is there before the article arrives; the article's own
    // title stands in the body.
    title: vek => vek.param('titles'),
    id: ['newsId'],
    find: by('reuseSimilarNews/findSimilarNewsById'),
    body: moduleBody,
    social: {
      kind: contentKinds.article,
      screens: { ...classicComments, reply: '/gaiban/news/reply' },
      unmarked: true,
      sent: ['评论成功！', ''],
      empty: '请输入评论内容！',
    },
  }),
  flash,
  /** An article of the modules under its own title, to be read only. */
  similarNews: detail<FullArticle>({
    title: vek => vek.param('titles'),
    id: ['newsId'],
    find: by('similarNews/findSimilarNewsById'),
    body: introduction,
  }),
  saying: detail<Saying>({
    title: '每周金句',
    id: ['newsid'],
    find: by('app/celebratedDictum/getCelebratedDictumById', 'dictumId'),
    body: sayingBody,
    social: {
      kind: contentKinds.saying,
      screens: { wholeBranches: true, tells: true, pulled: true, asWritten: true },
      sent: ['评论成功', ''],
      empty: '评论内容不能为空',
      trimmed: true,
      counted: true,
    },
  }),
  document: detail<FullDocument>({
    // The record is undefined until the answer arrives, and so is the title until then.
    title: (_, document) => document?.name,
    id: ['newsId'],
    find: by('docData/findById', 'docId'),
    body: documentBody,
  }),
})

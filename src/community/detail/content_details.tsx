import type { Fields } from '../../core/client/request_client'
import type { Shared } from '../../core/client/sharing'
import type { Vek } from '../../core/client/vek'
import { plainText } from '../../core/kit/display/plain_text'
import { type CourseEdition, courseEditions } from '../../courses/course_record'
import { studyDetails, studyScreens } from '../../study/items/study_details'
import type { CommentScreens } from '../comments/comment_list'
import { type ContentKind, contentKinds } from '../content_kinds'
import { circlePost, classicPost, notePost, promisePost } from '../posts/post_body'
import type { ForwardParams } from '../posts/post_forms'
import type { PostRecord } from '../posts/post_record'
import type { Reacted } from '../reactions'
import { flashBody, introduction, libraryBody, moduleBody, newsBody } from './article_body'
import type { FullArticle, FullDocument } from './article_record'
import { documentBody } from './document_body'
import { type Saying, sayingBody } from './saying_body'

/** What members can do about a record. */
interface Social<T> {
  kind: ContentKind
  screens: CommentScreens
  /** A page to write comments on; they are written at the foot of the detail when left out. */
  write?: string
  /** Comments are written here but not read. */
  unlisted?: true
  /** Takes neither likes nor favourites. */
  unmarked?: true
  /** A tap on a comment begins an answer at the foot of the page. */
  answersHere?: true
  /** The request calls the text of a comment so. */
  field?: 'content'
  /** Stands in the empty box. */
  hint?: string
  /** What is said after a comment and after an answer, and to whoever sends nothing. */
  sent?: readonly [comment: string, answer: string]
  empty?: string
  /** A comment of blanks alone is none. */
  trimmed?: true
  /** Whoever has reported it goes on reading. */
  stays?: true
  /** The body tells how many comments there are. */
  counted?: true
  share?: (record: T) => Shared
  /** Can be passed on in a post. */
  forward?: (record: T) => ForwardParams
  /** Its author may change it while the tenant's news is not audited. */
  edited?: true
}

export interface ContentDetail<T> {
  title: string | ((vek: Vek, record?: T) => string | undefined)
  /** Parameters that may name the record; the first one given counts. */
  id: readonly string[]
  find: (id: string, vek: Vek) => readonly [endpoint: string, fields: Fields]
  /** What has been read once can be read without a network. */
  kept?: true
  body: (record: T, vek: Vek) => unknown
  social?: Social<T>
}

/** Has the compiler look at what a detail makes of its record. */
const detail = <T extends Reacted>(made: ContentDetail<T>) => made as unknown as ContentDetail<Reacted>

/** The endpoint knows the record by a field of that name. */
const by =
  (endpoint: string, field = 'newsId') =>
  (id: string) =>
    [endpoint, { [field]: id }] as const

const classic: CommentScreens = {
  reply: '/dy/theme/interaction/reply',
  report: '/dy/theme/interaction/report',
  wholeBranches: true,
}
const revised = (folder: 'news' | 'forum'): CommentScreens => ({
  reply: `/gaiban/${folder}/reply`,
  report: `/gaiban/${folder}/report`,
  person: '/gaiban/mine/userSelf',
})

const shareNews = ({ _id, title, content }: FullArticle): Shared => ({
  title,
  link: `share/news/${_id}`,
  logo: new URL(`${import.meta.env.BASE_URL}images/logo.svg`, location.href).href,
  summary: plainText(content).replace(/\u00a0|[\s|]+$/gm, ''),
})

/** In a post stand its title and its first picture. */
function forwardNews({ _id, title, content }: FullArticle): ForwardParams {
  const picture = new DOMParser().parseFromString(content, 'text/html').querySelector('img')?.src
  return { a: 3, content: title, imga: JSON.stringify(picture?.startsWith('http') ? [picture] : []), newsId: _id }
}

const message = { id: ['messageId'], find: by('group/messageDetail', 'messageId') }
const reading = { title: '新闻详情', id: ['newsId'], kept: true, body: libraryBody } as const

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

/** What a member has learnt in a course. */
const courseNote = ({ api, note: kind }: CourseEdition, screens: CommentScreens) =>
  detail<PostRecord>({
    title: '心得详情',
    id: ['messageId'],
    find: by(`${api}bsaegained/detail`, 'basegainedId'),
    body: notePost,
    social: { kind, screens: { ...screens, wholeBranches: true }, stays: true },
  })

/** A table of details that are about records of one type. */
const details = <Name extends string, T extends Reacted>(made: Record<Name, ContentDetail<T>>) =>
  made as unknown as Record<Name, ContentDetail<Reacted>>

export const contentDetails = {
  ...details(studyDetails),
  classicMessage: detail<PostRecord>({
    ...message,
    title: '详情',
    body: classicPost,
    social: { kind: contentKinds.message, screens: classic },
  }),
  circleMessage: detail<PostRecord>({
    ...message,
    title: '互动',
    body: circlePost,
    social: { kind: contentKinds.message, screens: revised('forum') },
  }),
  promise: detail<PostRecord>({
    ...message,
    title: '党员承诺',
    body: promisePost,
    social: {
      kind: contentKinds.promise,
      screens: revised('news'),
      write: '/gaiban/news/addComments',
      unlisted: true,
    },
  }),
  note: detail<PostRecord>({
    title: '心得详情',
    id: ['messageId', 'gainedId'],
    find: by('study/gained/gainedDetail', 'gainedId'),
    body: notePost,
    social: { kind: contentKinds.note, screens: { ...studyScreens, wholeBranches: true } },
  }),
  courseNote: courseNote(courseEditions.revised, revised('forum')),
  classicCourseNote: courseNote(courseEditions.classic, { ...classic, person: '/dy/mine/userSelf' }),
  news: detail<FullArticle>({
    title: '新闻详情',
    id: ['newsId'],
    find: by('news/findNewsById'),
    kept: true,
    body: newsBody,
    social: {
      kind: contentKinds.news,
      screens: revised('news'),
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
      screens: revised('news'),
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
    title: vek => vek.param('titles'),
    id: ['newsId'],
    find: by('reuseSimilarNews/findSimilarNewsById'),
    body: moduleBody,
    social: {
      kind: contentKinds.article,
      screens: { ...classic, reply: '/gaiban/news/reply' },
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
      screens: { wholeBranches: true, tells: true, pulled: true },
      sent: ['评论成功', ''],
      empty: '评论内容不能为空',
      trimmed: true,
      counted: true,
    },
  }),
  document: detail<FullDocument>({
    title: (_, document) => document?.name,
    id: ['newsId'],
    find: by('docData/findById', 'docId'),
    body: documentBody,
  }),
}

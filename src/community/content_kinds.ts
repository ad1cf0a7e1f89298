/** Something that members react to, by the codes under which the server files what they do. */
export interface ContentKind {
  /** Liked and commented on under this code. */
  type: number
  /** Kept among the favourites under another one. */
  favorType?: number
  /** Commented on under another one. */
  commentType?: number
  /** It can be reached as a record of this other kind too. */
  also?: number
  /** Reported under this code, which is one of a list of its own. */
  report?: number
  /** How its author deletes it: the endpoint, and the field that names the record. */
  remove?: readonly [endpoint: string, id: string]
  /** Likes or favourites that go through endpoints of their own, which say that it is done and give no number. */
  marks?: { zan?: MarkEndpoints; favor?: MarkEndpoints }
  /** Whoever gives or takes back a like or a favourite is told so. */
  tells?: true
}

type MarkEndpoints = readonly [give: string, takeBack: string]

const message: ContentKind = { type: 80, favorType: 101, report: 4, remove: ['group/delMessage', 'messageId'] }

export const contentKinds = {
  /** A post in the members' circle, a group or a forum module. */
  message,
  /** A post on the promise board. */
  promise: { ...message, commentType: 99 },
  /** A note on the notes board. */
  note: { type: 90, report: 3, remove: ['study/gained/delMessage', 'gainedId'] },
  /** A note on a course, one in each edition. */
  courseNote: { type: 91, also: 90, report: 3, remove: ['app/bsaegained/delMessage', 'gainedId'] },
  classicCourseNote: { type: 92, report: 3, remove: ['app/newbsaegained/delMessage', 'basegainedId'] },
  news: { type: 99, report: 1, remove: ['news/remove', 'newId'] },
  libraryNews: { type: 99 },
  /** An article of a function module. */
  article: { type: 999 },
  /** Films and recordings of the study library. */
  video: { type: 1 },
  audio: { type: 2 },
  comment: { type: 100, report: 2, remove: ['comment/remove', 'id'] },
  /** The saying of the week. */
  saying: { type: 911, marks: { favor: ['partyAffairs/favor', 'partyAffairs/delFavor'] }, tells: true },
} satisfies Record<string, ContentKind>

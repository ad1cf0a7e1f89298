import { type ContentKind, contentKinds } from '../community/content_kinds'

/** A course as lists and the course page read it. */
export interface CourseRecord {
  _id: string
  name: string
  /** Full address. */
  image?: string
  createTime?: string
  baseClassificationName?: string
  /** The same in the answer for one theme. */
  baseClassficationName?: string
  /** Members who have studied it, and who are studying it now. */
  studyNum?: number
  nofinishNum?: number
  chapterNum?: number
  /** Hours: in the catalogue, and everywhere else. */
  timeNum?: number
  allTime?: number
  /** Markup. */
  describe?: string
  /** 1: it ends with an exam. */
  isExamPaper?: number | string
  /** Notes written. */
  heartNum?: number
  /** Points to be earned. */
  score?: number
  /** How much of it the member has done, from 0 to 1. */
  userSpeedOfProgress?: number
}

/** 0 video, 1 audio, 2 document. */
export type ChapterKind = 0 | 1 | 2

/** A chapter; a member who has joined the course gets it with progress and under another id. */
export interface ChapterRecord {
  /** The chapter's id before joining; in the registry of downloads the enrolment's. */
  _id?: string
  /** The chapter's id after joining. */
  chapterId?: string
  resourceBaseId?: string
  title: string
  type: ChapterKind | `${ChapterKind}`
  /** Seconds. */
  allTime?: number
  finishedTime?: number
  /** From 0 to 1. */
  speedOfProgress?: number
  /** None: it is studied on an outside platform. */
  downUrl?: string
  /** Names the copy on the phone. */
  fileId?: string
  /** Bytes. */
  size?: number
  /** Markup. */
  describe?: string
}

/** One member's study of one course. */
export interface EnrolmentRecord {
  _id: string
  personalBaseId: string
  personalBaseName: string
  resourceBaseId: string
  image?: string
  baseClassficationName?: string
  allPeopleNum?: number
  /** Hours. */
  allStudy?: number
  /** From 0 to 1 when one course is asked for, in percent in the list of all. */
  speedOfProgress?: number
  temChapters?: ChapterRecord[]
}

export interface CollectionRecord {
  personalBaseId: string
  /** The study hub reads its name as `personalBaseName`. */
  personalBase: CourseRecord & { personalBaseName?: string }
}

/** A theme of study. */
export interface SubjectRecord {
  _id: string
  name: string
  /** File id. */
  img?: string
  score?: number
  /** Its courses; only their number counts. */
  personName?: string[]
  /** In percent. */
  speedOfProgress?: number
}

/** What the courses of a theme are asked for with. */
export interface ThemeParams {
  thisId: string
  /** 1 those that must be taken, 2 those that may be. */
  thisType: number
}

export interface CourseCategory {
  first: { _id: string; name: string }
  second: { _id: string; parentId: string; name: string }[]
}

/** Both editions have the same course pages over endpoints of the same names. */
export interface CourseEdition {
  /** Stands before "curriculumrecord/…", "resourcebase/…" and "bsaegained/…". */
  api: 'app/new' | 'app/'
  note: ContentKind
  /** A document counts as studied once it is downloaded, and opens then. */
  countsDocuments?: true
  /** Each chapter shows how much of it was played. */
  showsPlayed?: true
  /** A course can be passed on to the members' circle. */
  forwards?: true
}

export const courseEditions = {
  classic: { api: 'app/new', note: contentKinds.classicCourseNote, countsDocuments: true },
  revised: { api: 'app/', note: contentKinds.courseNote, showsPlayed: true, forwards: true },
} satisfies Record<string, CourseEdition>

/** What the course page is opened with. */
export interface CourseParams {
  curriclumid: string
}

/** What the players of chapters are opened with. */
export interface ChapterParams {
  /** The chapter as JSON text. */
  data: string
  /** The enrolment that the time counts for. */
  recordId: string
  /** Where a downloaded chapter lies on the phone. */
  downurl?: string
}

/** What a course of the phone is opened with: its `_id` in the list of downloads. */
export interface OfflineCourseParams {
  ids: string
}

export interface OutsideChapterParams {
  chapterName: string
  chapterUrl: string
}

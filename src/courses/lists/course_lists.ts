/*
 * Holds a table of course and theme lists: where each gets its records, how a record becomes the
 * facts of a line, and which page it opens. `useCourseRows` looks an entry up by name and turns it
 * into pages and rows. `list` checks an entry against its record type before hiding that type, so
 * all entries can be used alike.
 */
import type { Fields } from '../../core/client/request_client'
import { storedAddress } from '../../core/client/stored_files'
import type { Vek } from '../../core/client/vek'
import type { Params } from '../../platform/windows/windows'
import { type CourseFacts, joinedLine, points, scope } from '../course_line'
import type {
  CollectionRecord,
  CourseParams,
  CourseRecord,
  EnrolmentRecord,
  SubjectRecord,
  ThemeParams,
} from '../course_record'

/** Courses or themes that come in one answer. The screens behind them lie in the list's own folder. */
interface CourseList<T> {
  title: string
  endpoint: string
  /**
   * Gets `vek` because a list may depend on what its window was opened with.
   */
  fields?: (vek: Vek) => Fields
  line: (record: T) => CourseFacts
  opens: (record: T) => readonly [page: string, params: Params]
}

/** Has the compiler look at what a list makes of its records. */
const list = <T>(made: CourseList<T>) => made as unknown as CourseList<object>

const coursePage = (curriclumid: string) => ['curriculumDetail.html', { curriclumid } satisfies CourseParams] as const

/**
 * `hours` defaults to `allTime`; a caller can hand in another field. The category may arrive under
 * either of two spellings, and the first one present wins.
 */
const courseFacts = (course: CourseRecord, hours = course.allTime): CourseFacts => ({
  picture: course.image,
  name: course.name,
  category: course.baseClassificationName ?? course.baseClassficationName,
  facts: [scope(course.studyNum, course.chapterNum, hours)],
})

/**
 * Without `img` no address is built. The course count is the length of `personName`: three entries
 * read "课程数量:3", a missing list reads 0.
 */
export const themeFacts = ({ img, name, score, personName, speedOfProgress }: SubjectRecord): CourseFacts => ({
  picture: img && storedAddress(img),
  icon: 'flag',
  name,
  facts: [points(score), `课程数量:${personName?.length ?? 0}`],
  percent: speedOfProgress ?? 0,
})

/** The courses of a theme that must be taken. */
export const themeParams = ({ _id }: SubjectRecord) => ({ thisId: _id, thisType: 1 }) satisfies ThemeParams

/**
 * The keys make up `CourseListName`, so a new entry here can be used by name at once.
 */
export const courseLists = {
  catalogue: list<CourseRecord>({
    title: '课程列表',
    endpoint: 'app/resourcebase/appSort',
    // The catalogue takes its hours from `timeNum`, unlike the other course lists, which use
    // `allTime`.
    line: course => courseFacts(course, course.timeNum),
    opens: ({ _id }) => coursePage(_id),
  }),
  themes: list<SubjectRecord>({
    title: '主题列表',
    endpoint: 'app/subject/getSubjectList',
    line: themeFacts,
    opens: theme => ['learningCurrList.html', themeParams(theme)],
  }),
  theme: list<CourseRecord>({
    title: '课程列表',
    endpoint: 'app/subject/getPersonBaseList',
    // Turns the window's parameters into the server's names. A theme opened through `themeParams`
    // has `thisType` 1, so `type` 1 is sent.
    fields(vek) {
      const { thisId, thisType } = vek.params<ThemeParams>()
      return { type: thisType, subjectId: thisId }
    },
    line: course => courseFacts(course),
    opens: ({ _id }) => coursePage(_id),
  }),
  collection: list<CollectionRecord>({
    title: '我的收藏',
    endpoint: 'app/curriculumrecord/queryCollectionList',
    line: ({ personalBase }) => courseFacts(personalBase),
    // Opens the course inside the favourite, by the course's id and not the favourite's.
    opens: ({ personalBase }) => coursePage(personalBase._id),
  }),
  joined: list<EnrolmentRecord>({
    title: '我的学习',
    endpoint: 'app/curriculumrecord/queryByPersonalBaesId',
    line: joinedLine,
    // An enrolment names its course in `personalBaseId`, which is what the course page needs.
    opens: ({ personalBaseId }) => coursePage(personalBaseId),
  }),
}

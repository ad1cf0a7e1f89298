/*
 * Answers the requests about courses, enrolments, collections and study themes. A handler finds
 * its course or chapter by id, takes the member's study from studyOf and either builds a record
 * from both or changes that study in place, so the next request sees the change. Progress is not
 * stored but worked out afresh from seconds played and lessons done. Reports of progress pass
 * through reported, which ties them to the asking member.
 */
import type {
  ChapterRecord,
  CollectionRecord,
  CourseRecord,
  EnrolmentRecord,
  SubjectRecord,
} from '../../src/courses/course_record'
import { byId, type Call, done, type Endpoint, type Endpoints, page, Refusal, result } from '../answers'
import { noteReading } from '../mine/readings'
import { courseNotes } from './course_notes'
import { type Chapter, type Course, catalogue, categories, courses, subjects } from './courses'
import { chapterProgress, courseProgress, enrolmentId, learners, studyOf } from './enrolments'

const courseOf = (call: Call, id: string) => byId(courses(call.tenant), id, '该课程已下架')

export const courseRecord =
  (call: Call) =>
  (course: Course): CourseRecord => {
    const { tenant, user, origin } = call
    const { _id, name, picture, createTime, categoryName, hours, score, exam, describe, chapters } = course
    // Both counts start from the earlier learners: 37 of them show as 37 in all and ceil(14.8) =
    // 15 unfinished, before the members who joined since are added.
    const { all: studyNum, now: nofinishNum } = learners(tenant, course)
    return {
      _id,
      name,
      createTime,
      score,
      describe,
      studyNum,
      nofinishNum,
      image: `${origin}files/${picture}`,
      baseClassificationName: categoryName,
      baseClassficationName: categoryName,
      chapterNum: chapters.length,
      timeNum: hours,
      allTime: hours,
      isExamPaper: Number(exam),
      heartNum: courseNotes(tenant).filter(({ baseId }) => baseId === _id).length,
      userSpeedOfProgress: courseProgress(studyOf(tenant, user), course),
    }
  }

/**
 * The chapter's own id is left out because callers name it differently: _id in a chapter list,
 * chapterId in an enrolment. A chapter without a file gets no downUrl.
 */
const chapterRecord = ({ origin }: Call, course: Course, chapter: Chapter): ChapterRecord => ({
  resourceBaseId: course._id,
  title: chapter.title,
  type: chapter.type,
  size: chapter.size,
  allTime: chapter.seconds,
  downUrl: chapter.fileId ? `${origin}files/${chapter.fileId}` : undefined,
  fileId: chapter.fileId,
  describe:
    chapter.type === 1 && chapter.title !== '课后回听'
      ? `<p>${chapter.title}：请先完整听一遍，再对照提纲记下要点。</p>`
      : '',
})

/**
 * With percent, two decimals are kept: 2/3 becomes round(6666.67) / 100 = 66.67. The chapters
 * inside stay parts of 1 either way.
 */
const enrolmentRecord =
  (call: Call, percent: boolean) =>
  (course: Course): EnrolmentRecord => {
    const study = studyOf(call.tenant, call.user)
    const progress = courseProgress(study, course)
    return {
      _id: enrolmentId(call.user, course),
      personalBaseId: course._id,
      personalBaseName: course.name,
      resourceBaseId: course._id,
      image: `${call.origin}files/${course.picture}`,
      baseClassficationName: course.categoryName,
      allStudy: course.hours,
      allPeopleNum: learners(call.tenant, course).all,
      speedOfProgress: percent ? Math.round(progress * 10000) / 100 : progress,
      temChapters: course.chapters.map(chapter => ({
        ...chapterRecord(call, course, chapter),
        chapterId: chapter._id,
        finishedTime: study.played.get(chapter._id) ?? 0,
        speedOfProgress: chapterProgress(study, chapter),
      })),
    }
  }

/** The chapter of a report, which must come from the member who studies it. */
function reported(call: Call): Chapter {
  const { chapterId, recordId } = call.fields
  // The course is found through the chapter; its enrolment id, made from the asking member's id
  // and the course id, must then equal recordId. Another member's record id is refused just like
  // an unknown chapter.
  const course = courses(call.tenant).find(({ chapters }) => chapters.some(({ _id }) => _id === chapterId))
  if (!course || enrolmentId(call.user, course) !== recordId) throw new Refusal('没有找到学习记录')
  return byId(course.chapters, chapterId)
}

/** Both families of endpoints answer from the same records. */
const family: Record<string, Endpoint> = {
  'resourcebase/queryPersonalIndex': call => result(courseRecord(call)(courseOf(call, call.fields.personalId))),
  'resourcebase/queryByResourceBaseId'(call) {
    const course = courseOf(call, call.fields.resourceBaseId)
    return result(course.chapters.map(chapter => ({ _id: chapter._id, ...chapterRecord(call, course, chapter) })))
  },
  'curriculumrecord/isSignUp': ({ tenant, user, fields }) =>
    result(studyOf(tenant, user).joined.includes(fields.personalBaseId) ? '1' : '-1'),
  'curriculumrecord/parameterLearning'(call) {
    const { joined } = studyOf(call.tenant, call.user)
    const { _id } = courseOf(call, call.fields.personalBaseId)
    // New ids must go to the front, because learners takes all but the last `before` entries as
    // joined since the start. Joining twice changes nothing.
    if (!joined.includes(_id)) joined.unshift(_id)
    return { success: true }
  },
  /** One course with its progress as a part of 1, or all of the member's with percentages. */
  'curriculumrecord/queryByPersonalBaesId'(call) {
    const { personalBaseId: one } = call.fields
    const { joined } = studyOf(call.tenant, call.user)
    const found = joined.filter(id => !one || id === one).map(id => courseOf(call, id))
    return result(found.map(enrolmentRecord(call, !one)))
  },
  'curriculumrecord/queryCollectionList'(call) {
    const { collected } = studyOf(call.tenant, call.user)
    const record = courseRecord(call)
    return result(
      collected.map((id): CollectionRecord => {
        const course = record(courseOf(call, id))
        return { personalBaseId: id, personalBase: { ...course, personalBaseName: course.name } }
      }),
    )
  },
  'curriculumrecord/upsertConllection'(call) {
    const { collected } = studyOf(call.tenant, call.user)
    const { _id } = courseOf(call, call.fields.personalBaseId)
    if (!collected.includes(_id)) collected.unshift(_id)
    return { success: true }
  },
  'curriculumrecord/delConllection'({ tenant, user, fields }) {
    const study = studyOf(tenant, user)
    // filter makes a new array, so it has to be assigned back to the study; that is why
    // `collected` is not destructured here.
    study.collected = study.collected.filter(id => id !== fields.personalBaseId)
    return { success: true }
  },
  'curriculumrecord/updateCurriculumRecord'(call) {
    const { played } = studyOf(call.tenant, call.user)
    const { _id, seconds = 0 } = reported(call)
    // The reported time is added to what is kept, negative or unreadable values counting as 0, and
    // the sum is held at the chapter's length: 60 seconds played plus 30 on a 75-second recording
    // gives 75. A chapter without a length stays at 0.
    played.set(_id, Math.min((played.get(_id) ?? 0) + Math.max(Number(call.fields.time) || 0, 0), seconds))
    return { success: true }
  },
}

/**
 * Each family handler is entered twice, so 'app/resourcebase/queryPersonalIndex' and
 * 'app/newresourcebase/queryPersonalIndex' run the same function on the same study.
 */
export const courseEndpoints: Endpoints = {
  ...Object.fromEntries(
    Object.entries(family).flatMap(([name, endpoint]) => [
      [`app/${name}`, endpoint],
      [`app/new${name}`, endpoint],
    ]),
  ),
  /** A document counts as studied once it is on the phone. */
  'app/newcurriculumrecord/updateCurriculumRecord2'(call) {
    const { _id: typeId, type } = reported(call)
    const study = studyOf(call.tenant, call.user)
    // Documents have no seconds, so chapterProgress counts them by the 2 set here. Checking for an
    // earlier 2 keeps a repeated report from noting the reading again. Other kinds of chapter
    // change nothing.
    if (type === 2 && study.done.get(typeId) !== 2) {
      study.done.set(typeId, 2)
      noteReading({ ...call, fields: { typeId, time: '0' } }, '3')
    }
    return { success: true }
  },
  /** What a function module lists, ordered as the whole tenant sees it; the page's list comes bare. */
  'app/newresourcebase/appSort'(call) {
    const found = courses(call.tenant).filter(({ typeId }) => typeId === call.fields.typeId)
    return result(page(found, call.fields, courseRecord(call)).data)
  },
  'app/resourcebase/queryByTenantId': () => result(categories),
  /** The whole catalogue: 1 as it stands, 2 the newest first, 3 by learners, 4 by hours. */
  'app/resourcebase/appSort'(call) {
    const { num, classificationId } = call.fields
    const found = catalogue(courses(call.tenant)).filter(
      ({ categoryId }) => !classificationId || categoryId === classificationId,
    )
    const orders: Record<string, (a: Course, b: Course) => number> = {
      2: (a, b) => b.createTime.localeCompare(a.createTime),
      3: (a, b) => learners(call.tenant, b).all - learners(call.tenant, a).all,
      4: (a, b) => b.hours - a.hours,
    }
    // sort works in place, which touches only the array that filter made and not the tenant's
    // shared list. An unknown num compares all courses as equal and so keeps the catalogue's
    // order.
    return result(found.sort(orders[num] ?? (() => 0)).map(courseRecord(call)))
  },
  'app/subject/getSubjectList'({ tenant, user }) {
    const study = studyOf(tenant, user)
    // A theme's progress is the mean over its required courses in whole percent: parts of 1, 0.35
    // and 0 give 1.35 / 3, so 45. Electives do not count, and without a required course the
    // division would give NaN.
    return result(
      subjects(tenant).map(
        ({ _id, name, img, required }): SubjectRecord => ({
          _id,
          name,
          img,
          personName: required.map(({ name }) => name),
          score: required.reduce((sum, { score }) => sum + score, 0),
          speedOfProgress: Math.round(
            (required.reduce((sum, course) => sum + courseProgress(study, course), 0) / required.length) * 100,
          ),
        }),
      ),
    )
  },
  'app/subject/getPersonBaseList'(call) {
    const { subjectId, type } = call.fields
    const { required, elective } = byId(subjects(call.tenant), subjectId, '该主题已删除')
    return result((type === '2' ? elective : required).map(courseRecord(call)))
  },
  /** Answers the lesson's address on the outside platform as a bare text. */
  'app/learn/gotoStudy'(call) {
    const { chapters } = courseOf(call, call.fields.courseId)
    const { _id, title } = byId(chapters, call.fields.chapterId, '该课件已下架')
    const { done } = studyOf(call.tenant, call.user)
    // Opening a lesson marks it 1, which adds no progress yet. An entry already there is kept, or
    // reopening a counted lesson would take it back from 2 to 1.
    if (!done.has(_id)) done.set(_id, 1)
    return `${call.origin}modulepc/lesson.html?title=${encodeURIComponent(title)}`
  },
  /** Brings over what was learnt on the outside platform. */
  'app/learn/studyResult'(call) {
    const study = studyOf(call.tenant, call.user)
    // Chapters without an entry in done are passed over, so a lesson never opened gains nothing; 1
    // becomes 2, and from then on chapterProgress counts it whole.
    for (const { _id } of courseOf(call, call.fields.courseId).chapters) if (study.done.has(_id)) study.done.set(_id, 2)
    return done
  },
}

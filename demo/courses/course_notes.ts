/*
 * Keeps the notes that members write about courses, in one list for each tenant, and answers for
 * it under two folders of endpoints. The list starts with sample notes, newest on top; sending
 * adds to its front and deleting takes out of it, so reading needs no further sorting. Both
 * folders work on that same list and differ in the content kind they pass on.
 */
import dayjs from 'dayjs'
import { type ContentKind, contentKinds } from '../../src/community/content_kinds'
import type { PostRecord } from '../../src/community/posts/post_record'
import {
  byId,
  type Call,
  collection,
  done,
  type Endpoints,
  listed,
  needFields,
  needPerson,
  page,
  result,
} from '../answers'
import { type Post, post, shownPost } from '../community/posts'
import { freshId } from '../community/social'
import { lines } from '../tenant/module_records'
import { takeBack } from '../tenant/removed'
import { courses } from './courses'

/** What members have learnt in a course. */
interface CourseNote extends Post {
  baseId: string
}

/**
 * The sample notes pick from these by a remainder of 6, so adding or dropping a line means
 * changing that number too.
 */
const written = lines(`
把课里的“三问工作法”用在了班前会上，问完以后，大家的话多了起来。|port|
第二讲看了两遍。原来支部记录不是写给检查的人看的，是写给后来人看的。||
学完才知道，入党誓词前后改过好几次，每一次都有当时的历史。|book,flag|
建议把案例做成小卡片，贴在交接班室。|people|
老师讲到码头工人夜校那一段，我爷爷就在那里认的字。||
边听边记了四页，回头整理好发给支部的同志。|city,book,tower|`)

/**
 * The course at `place` gets (place * 7) % 19 notes: none for the first, 7 for the second, 14 for
 * the third, 2 for the fourth. At most 18 can come of it, so two digits are enough to number them
 * within a course.
 */
export const courseNotes = collection(tenant =>
  courses(tenant)
    .flatMap(({ _id: baseId }, place) =>
      Array.from({ length: (place * 7) % 19 }, (_, at): CourseNote => {
        const author = tenant.firstPeople[(place * 11 + at * 31 + 7) % tenant.firstPeople.length]
        const where = { groupId: '0', type: 0 }
        return {
          ...post(
            `${baseId}${String(at + 1).padStart(2, '0')}`,
            at * 3 + place,
            author,
            written[(at + place) % 6],
            where,
          ),
          baseId,
        }
      }),
    )
    .sort((a, b) => b.createTime.localeCompare(a.createTime)),
)

const noteRecord = (call: Call, kind: ContentKind) => {
  const known = courses(call.tenant)
  return (note: CourseNote): PostRecord => {
    const course = known.find(({ _id }) => _id === note.baseId)
    return {
      ...shownPost(call, kind, note),
      baseName: course?.name,
      baseLogo: course && `${call.origin}files/${course.picture}`,
    }
  }
}

const noteEndpoints = (folder: string, kind: ContentKind): Endpoints => ({
  /** 0 until the member has written one. */
  [`${folder}check`]: ({ tenant, user, fields }) =>
    result(courseNotes(tenant).filter(({ baseId, userId }) => baseId === fields.baseId && userId === user._id).length),
  [`${folder}list`](call) {
    const { baseId } = call.fields
    const found = courseNotes(call.tenant).filter(note => !baseId || note.baseId === baseId)
    return page(found, call.fields, noteRecord(call, kind))
  },
  [`${folder}detail`]: call => noteRecord(call, kind)(byId(courseNotes(call.tenant), call.fields.basegainedId)),
  [`${folder}sendMessage`]({ tenant, user, fields }) {
    const { baseId, realContent, images, anonymous } = fields
    needFields(fields, ['realContent'], '请填写消息内容')
    // Called only for its refusal when the course is not there, before anything is stored.
    byId(courses(tenant), baseId, '该课程已下架')
    // The fresh id ends in 0000, which seeds no likes, favourites or comments for the new note.
    courseNotes(tenant).unshift({
      _id: freshId(tenant),
      userId: user._id,
      baseId,
      speciaColumnId: '',
      groupId: '0',
      type: 0,
      content: realContent,
      anonymous: Number(anonymous) || 0,
      pictures: listed(images),
      createTime: dayjs().format('YYYY-MM-DD HH:mm:ss'),
    })
    return done
  },
  /** The number of notes follows from the notes themselves. */
  [`${folder}updateHeartNum`]: () => done,
  [`${folder}delMessage`](call) {
    const { tenant, fields } = call
    // The kind names the request field that carries the id of the note to delete, so a kind used
    // here must have `remove`.
    const note = byId(courseNotes(tenant), fields[kind.remove![1]])
    needPerson(call, note.userId, '只能删除自己的心得')
    takeBack(tenant, courseNotes(tenant), note)
    return done
  },
})

export const courseNoteEndpoints: Endpoints = {
  ...noteEndpoints('app/bsaegained/', contentKinds.courseNote),
  ...noteEndpoints('app/newbsaegained/', contentKinds.classicCourseNote),
}

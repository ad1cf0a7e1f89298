/*
 * Keeps the board of notes that members write about what they have learnt, using the Post shape
 * and the helpers of the forum. Notes live in one array per tenant, filled with samples at first;
 * sending adds to its front and deleting takes from it. Answers pass through noteRecord, which
 * hides the author of an anonymous note after the shared shownPost has filled in the names. The
 * list filter must keep to the same secrecy, since a match on the author would give the name away.
 */
import dayjs from 'dayjs'
import { contentKinds } from '../../src/community/content_kinds'
import type { GroupRecord } from '../../src/community/groups/group_record'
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
import { courseNotes } from '../courses/course_notes'
import { lines } from '../tenant/module_records'
import { takeBack } from '../tenant/removed'
import type { Person } from '../tenant/tenant'
import { ownPast, type Post, post, shownPost } from './posts'
import { freshId } from './social'

/** The notes board: what members have learnt, in groups or in none. */

const groups: GroupRecord[] = [
  { _id: '921', name: '党史学习', type: 1 },
  { _id: '922', name: '专题党课心得', type: 2 },
  { _id: '923', name: '读书笔记', type: 0 },
]

const written = lines(`
听完“码头工人夜校”，最打动我的是那盏煤油灯。条件再差，也要学。|tower,port|
读《实践论》第二遍，做了八页笔记。知道和做到之间，隔着每天的早班。|book|
参观纪念馆之后，我们班组把“老码头精神”写进了交接班本。|flag,people,city,bridge|视频
说实话，第一次讲党课很紧张。讲自己的事，比念稿子容易。||匿名
船上没有网络，我把党课下载下来，在锚地听了三遍。||
这次培训让我明白，安全不是口号，是每一根缆绳。|port|`)

/**
 * There are three groups but the remainder is by four, so every fourth note stands in none: at 5
 * gives group 922 with type 2, at 7 gives groupId "0" with type 0. These values replace the
 * defaults that post sets.
 */
function note(id: string, at: number, author: Person): Post {
  const group = groups[at % 4]
  const where = { groupId: group?._id ?? '0', type: Number(group?.type ?? 0) }
  return post(id, at, author, written[at % written.length], where)
}

/**
 * The first 23 reach back 22 days, one a day, while those from ownPast begin at 30 days, so they
 * follow as older ones.
 */
export const notes = collection(tenant => [
  ...Array.from({ length: 23 }, (_, at) =>
    note(`${640101 + at}`, at, tenant.firstPeople[(at * 31 + 3) % tenant.firstPeople.length]),
  ),
  ...ownPast(tenant, 660101, note),
])

const isOwn = ({ user }: Call, { userId }: Post) => userId === user._id

/** Who is hidden stays so: the answer carries another name, and only the authors themselves get their id. */
function noteRecord(call: Call) {
  // The anonymous flag is taken out of the answer in both cases. The blank values come after the
  // spread so that they replace the real ones.
  return (note: Post): PostRecord => {
    const group = groups.find(({ _id }) => _id === note.groupId)
    const { anonymous, ...shown } = shownPost(call, contentKinds.note, note, group?.name)
    if (!anonymous) return shown
    const userId = isOwn(call, note) ? note.userId : ''
    return { ...shown, userId, userName: '匿名', avatar: '', bumenName: '' }
  }
}

export const notesBoard: Endpoints = {
  'study/gained/gainedList'(call) {
    const { groupId, userId } = call.fields
    const found = notes(call.tenant).filter(
      note =>
        (!groupId || note.groupId === groupId) &&
        (!userId || (note.userId === userId && (!note.anonymous || isOwn(call, note)))),
    )
    return page(found, call.fields, noteRecord(call))
  },
  /** Notes on courses are read here too. */
  'study/gained/gainedDetail': call =>
    noteRecord(call)(byId([...notes(call.tenant), ...courseNotes(call.tenant)], call.fields.gainedId)),
  'study/gained/selectGroupList': () => result(groups),
  'study/gained/sendMessage'({ tenant, user, fields }) {
    // The text may arrive as realContent or as content. The default applies when realContent is
    // absent, not when it is empty.
    const { content, realContent = content, images, groupId, type, anonymous } = fields
    // Checks the resolved text in an object of its own, since fields may hold it under the other
    // name.
    needFields({ realContent }, ['realContent'], '请填写消息内容')
    notes(tenant).unshift({
      _id: freshId(tenant),
      userId: user._id,
      speciaColumnId: '',
      groupId: groupId || '0',
      content: realContent,
      type: Number(type) || 0,
      anonymous: Number(anonymous) || 0,
      pictures: listed(images),
      createTime: dayjs().format('YYYY-MM-DD HH:mm:ss'),
    })
    return done
  },
  'study/gained/delMessage'(call) {
    const { tenant, fields } = call
    // Searches the notes board alone, so a note on a course cannot be deleted here although it can
    // be read. The check uses the stored userId, which is kept for anonymous notes too.
    const note = byId(notes(tenant), fields.gainedId)
    needPerson(call, note.userId, '只能删除自己的心得')
    takeBack(tenant, notes(tenant), note)
    return done
  },
}

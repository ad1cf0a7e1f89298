/*
 * Answers what a member has kept as favourites, either as short summaries or as whole records,
 * with one table of type codes for each form. An entry of either table finds the asking member's
 * items and pairs a time with a function that builds the answer. The endpoints sort these pairs
 * newest first and page them, while the count takes just their number and so builds no record.
 * Marks are read from the givers of the social module, except for courses, whose marks stand in
 * the member's study data.
 */
import type { KeptRecord, KeptSummary } from '../../src/mine/favourites'
import { type Call, type Endpoints, page, result } from '../answers'
import { courseRecord } from '../courses/course_endpoints'
import { courseNotes } from '../courses/course_notes'
import { courses } from '../courses/courses'
import { studyOf } from '../courses/enrolments'
import { moduleNews } from '../custom_pages/module_articles'
import { articles } from '../home/articles'
import { counted, timesRead } from '../mine/readings'
import { studyItems } from '../study/study_library'
import { notes } from './notes'
import { type Post, postRecord, readable } from './posts'
import { givers } from './social'

/** Something that somebody keeps, and how it is answered. */
interface Kept<T> {
  /**
   * Compared as text by newest. For a course it is the creation time of the course.
   */
  at: string
  record: () => T
}

/** What the asking member keeps of a kind. */
function kept<R extends { _id: string }, T>({ tenant, user }: Call, type: number, all: R[], record: (kept: R) => T) {
  // An empty array makes flatMap drop the item, so one pass both filters and maps.
  return all.flatMap((each): Kept<T> | [] => {
    const at = givers(tenant, 'favor', type, each._id).get(user._id)
    return at ? { at, record: () => record(each) } : []
  })
}

const newest = <T>(all: Kept<T>[]) => all.sort((a, b) => b.at.localeCompare(a.at))

/**
 * Shared by posts and notes. Likes are counted under another code than favourites: 80 for type
 * 101, 90 for type 91. A picture given as a file id gets a square address under the origin, a
 * whole address stays as it is, and no picture gives an empty text.
 */
const written =
  ({ tenant, origin }: Call, type: number) =>
  ({ _id: typeId, content, anonymous, userId, pictures: [picture], createTime }: Post): KeptSummary => ({
    typeId,
    type,
    title: content,
    crdata: createTime.slice(0, 16),
    address: anonymous ? '匿名' : (tenant.person(userId)?.name ?? ''),
    datSose: givers(tenant, 'zan', type === 101 ? 80 : 90, typeId).size,
    imgUrl: picture && !picture.startsWith('http') ? `${origin}files/${picture}!square` : (picture ?? ''),
  })

/** The favourites of the revised edition by their code. */
const summaries: Record<string, (call: Call) => Kept<KeptSummary>[]> = {
  99: call =>
    kept(call, 99, articles(call.tenant), article => ({
      typeId: article._id,
      type: 99,
      title: article.title,
      address: article.summary,
      crdata: article.createTime,
      datSose: timesRead(call.tenant, article),
      typeName: article.categoryName,
      imgUrl: article.logo,
    })),
  // Starting from readable leaves out a kept post that the member may not read at the moment, in
  // the list as well as in the count.
  101: call => kept(call, 101, readable(call), written(call, 101)),
  91: call => kept(call, 91, [...notes(call.tenant), ...courseNotes(call.tenant)], written(call, 91)),
  ...Object.fromEntries(
    [1, 2, 3].map(type => [
      type,
      (call: Call) => {
        const { categories, items } = studyItems(call.tenant)
        // For type 2 this finds the items of that type; their typeName is then index 1, 音频, and
        // datSose is the duration. Type 3 shows the size there instead.
        const found = items.filter(item => Number(item.type) === type)
        return kept(call, type, found, ({ _id, title, categoryId, createTime, duration, size, cover }) => ({
          typeId: _id,
          type,
          title,
          crdata: createTime,
          datSose: type === 3 ? size! : duration!,
          address: categories.find(({ _id }) => _id === categoryId)?.categoryName ?? '',
          typeName: ['视频', '音频', '文档'][type - 1],
          imgUrl: type === 1 ? `${call.origin}files/${cover}` : '',
        }))
      },
    ]),
  ),
}

const everySummary = (call: Call) => Object.values(summaries).flatMap(list => list(call))

/** Those of the classic edition, each with its whole record. */
const records: Record<string, (call: Call) => Kept<KeptRecord>[]> = {
  999: call =>
    kept(call, 999, moduleNews(call.tenant), article => ({
      typeId: article._id,
      relevanceData: counted(call.tenant)(article),
    })),
  101: call =>
    kept(call, 101, readable(call), post => {
      const record = postRecord(call)(post)
      return { typeId: post._id, relevanceData: { ...record, createTimeFormat: record.createTime } }
    }),
  1001(call) {
    // The collected ids carry no time, so courses are ordered by their own creation time.
    const { collected } = studyOf(call.tenant, call.user)
    const found = courses(call.tenant).filter(({ _id }) => collected.includes(_id))
    return found.map(course => ({
      at: course.createTime,
      record: () => ({
        typeId: course._id,
        relevanceData: { ...courseRecord(call)(course), createTimeFormat: course.createTime },
      }),
    }))
  },
}

export const favourites: Endpoints = {
  'favor/favorcount': call =>
    (call.user.edition === 1 ? Object.values(records).flatMap(list => list(call)) : everySummary(call)).length,
  'favor/fpByUserId'(call) {
    const { type } = call.fields
    // An unknown type gives an empty page, not a refusal.
    const found = type === 'all' ? everySummary(call) : (summaries[type]?.(call) ?? [])
    return page(newest(found), call.fields, ({ record }) => record())
  },
  'favor/getMyFavor': call =>
    result(page(newest(records[call.fields.type]?.(call) ?? []), call.fields, ({ record }) => record())),
}

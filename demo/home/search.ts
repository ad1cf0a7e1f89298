/*
 * Searches titles across the tenant's kinds of records and answers one page of hits. Each source
 * is made by `from`, which drops what the user may not open and brings the remaining records into
 * one common shape. The endpoint then joins all sources, filters by title, sorts by day and
 * removes repeated titles before it cuts the page, so that paging counts only what is really
 * shown.
 */
import type { Hit } from '../../src/home/search_kinds'
import { type Call, type Endpoints, page, result } from '../answers'
import { isPartOf, letters } from '../community/letters'
import { mayRead, posts } from '../community/posts'
import { courses } from '../courses/courses'
import { honours } from '../custom_pages/honours'
import { libraryNews, moduleDocuments, moduleNews } from '../custom_pages/module_articles'
import { meetings } from '../meets/meetings'
import { activities, concerns } from '../notice/activities'
import { moduleNotices } from '../notice/notices'
import { functionModules } from '../tenant/function_modules'
import type { Person, Tenant } from '../tenant/tenant'
import { tasks } from '../workflow/tasks'

/** How a record shows among the hits; its kind is that of its category. */
type Shown = [categoryId: string, title: string, createTime?: string, picture?: string]

/**
 * Ties the three functions to one record type and hides that type in what it returns, so sources
 * of different records can stand in one list. Without `open`, all records count as readable.
 */
function from<T extends { _id: string }>(
  records: (tenant: Tenant) => T[],
  shown: (record: T) => Shown,
  open: (record: T, user: Person, tenant: Tenant) => boolean = () => true,
) {
  return ({ tenant, user }: Call) => {
    const kinds = new Map(functionModules(tenant).map(({ _id, functionType }) => [_id, functionType]))
    const readable = records(tenant).filter(record => open(record, user, tenant))
    return readable.map((record): Hit => {
      const [categoryId, title, createTime = '', functionLogo = ''] = shown(record)
      // The category has to be the id of one of the tenant's function modules, since a hit has no
      // other source for its functionType.
      const functionType = kinds.get(categoryId)!
      // Ten characters keep the day and drop the time, so the later sort compares days; a record
      // without a date keeps an empty string and sorts last.
      return { _id: record._id, title, functionType, functionLogo, createTime: createTime.slice(0, 10) }
    })
  }
}

/** What can be searched: a line for each kind of record. */
const sources = [
  from(
    meetings,
    it => [it.meetType, it.title, it.start],
    ({ type }) => type < 100,
  ),
  from(moduleNews, it => [it.categoryId, it.title, it.createTime, it.banner]),
  from(libraryNews, it => [it.categoryId, it.title, it.createTime, it.banner]),
  from(moduleDocuments, it => [it.classIds, it.name, it.createTime]),
  from(activities, it => [it.categoryId, it.title, it.createTime, it.banner], concerns),
  from(moduleNotices, it => [it.functionId, it.title, it.sent]),
  from(courses, it => [it.typeId, it.name, it.createTime, it.picture]),
  from(tasks, it => [it.reuseFunctionCategoryId, it.title, it.date]),
  from(
    posts,
    it => [it.speciaColumnId, it.content, it.createTime, it.pictures[0]],
    (post, user, tenant) => !!post.speciaColumnId && mayRead(tenant, user, post),
  ),
  from(honours, it => [it.reuseFunctionCategoryId, `${it.name}：${it.objectiveName}`, it.fromtRecordTime]),
  from(
    letters,
    it => [it.type, it.title, it.createTime],
    (letter, user) => !!letter.type && isPartOf(letter, user),
  ),
]

export const search: Endpoints = {
  'reuseRetrieveAll/search'(call) {
    // Without a title in the call, the empty string matches everything.
    const found = sources
      .flatMap(source => source(call))
      .filter(({ title }) => title.includes(call.fields.title ?? ''))
      .sort((a, b) => b.createTime.localeCompare(a.createTime))
    // What stands in several modules shows once.
    const titles = new Set<string>()
    // `add` returns the set, which is truthy, so one expression both lets a title pass and
    // remembers it. Since sorting came first, the newest of several equal titles stays.
    const hits = found.filter(({ title }) => !titles.has(title) && titles.add(title))
    return result(page(hits, call.fields))
  },
}

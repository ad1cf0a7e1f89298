/*
 * Adds up what the tenant's other modules hold, one record for each kind of work, and answers the
 * records as a list. Nothing is stored here: every request counts afresh from the same lists that
 * the other endpoints use, so a newly published article or a new like shows at once. The helper
 * sum does the adding, and a kind leaves out the measures that it does not have.
 */
import { contentKinds } from '../../src/community/content_kinds'
import type { StatisticsRecord } from '../../src/custom_pages/rows/statistics_row'
import { type Call, type Endpoints, result } from '../answers'
import { posts } from '../community/posts'
import { reactionsTo } from '../community/social'
import { courses } from '../courses/courses'
import { learners } from '../courses/enrolments'
import { heldMeetings } from '../meets/held_meetings'
import { meetings } from '../meets/meetings'
import { activities } from '../notice/activities'
import { moduleNews } from './module_articles'

const sum = <T>(list: T[], count: (item: T) => number) => list.reduce((all, item) => all + count(item), 0)

/** The tenant's work by kind of module. A kind without measures stands there by name only. */
function statistics(call: Call): StatisticsRecord[] {
  const { tenant } = call
  // Meetings come from two sources that record attendance differently, so their people are counted
  // separately and added up below.
  const [called, held] = [meetings(tenant), heldMeetings(tenant)]
  // Worked out once for all posts, because the three forum sums read the same figures.
  const reactions = posts(tenant).map(({ _id }) => reactionsTo(call, contentKinds.message, _id))
  // Of those called to a meeting only the ones who signed in count; for meetings already held, the
  // list of those present is taken as it is.
  const came = sum(called, ({ attendances }) => attendances.filter(({ signed }) => signed).length)
  const all = activities(tenant)
  return [
    { name: '新闻', functionType: 1, newNum: moduleNews(tenant).length },
    { name: '活动', functionType: 3, num: all.length, userNum: sum(all, ({ people }) => people.length) },
    {
      name: '会议',
      functionType: 4,
      num: called.length + held.length,
      userNum: came + sum(held, ({ present }) => present.length),
    },
    {
      name: '论坛',
      functionType: 5,
      dianZanNum: sum(reactions, ({ zanTimes }) => zanTimes),
      pingLunNum: sum(reactions, ({ commentTimes }) => commentTimes),
      shouCangNum: sum(reactions, ({ favorTimes }) => favorTimes),
    },
    {
      name: '学习',
      functionType: 12,
      num: courses(tenant).length,
      userNum: sum(courses(tenant), course => learners(tenant, course).all),
    },
    { name: '数据统计', functionType: 14 },
  ]
}

/**
 * The records have no ids of their own, so each gets the category's id followed by its position
 * from 1: the third record of category "a" becomes "a3".
 */
export const moduleStatistics: Endpoints = {
  'reuseStatistics/getReuseStatistics': call =>
    result(
      statistics(call).map((record, at) => ({ _id: `${call.fields.reuseFunctionCategoryId}${at + 1}`, ...record })),
    ),
}

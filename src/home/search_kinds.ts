/*
 * Tells, for the kind number of a search hit, which label it carries and which screen opens it
 * under which parameter name. Kinds that open alike share a constant, so a change to one of these
 * reaches every number that uses it.
 */
import { classicMeeting, type Place } from '../core/kit/subjects'

export interface Hit {
  _id: string
  title: string
  /** Kind of the module that it belongs to. */
  functionType: number | string
  functionLogo?: string
  createTime: string
}

interface Kind extends Place {
  label: string
}

/**
 * Without a label, because 1 and 7 open the same screen under different ones.
 */
const article: Place = { screen: 'dy/theme/imgtext/imgtext', params: 'newsId' }
const activity: Kind = { label: '活动', screen: 'dy/theme/activity/detail', params: 'activityid' }
const meeting: Kind = { label: '会议', ...classicMeeting }
const notice: Kind = { label: '通知公告', screen: 'dy/manage/inform/detail', params: 'detailid' }
const libraryItem: Place = { screen: 'dy/theme/imgtext/lilbraryNews', params: 'newsId' }

/**
 * Object keys are text, so a `functionType` of 4 and of "4" find the same entry. Numbers such as
 * 14 and 17 have none; the `undefined` in the type makes callers handle that.
 */
export const searchKinds: Record<string, Kind | undefined> = {
  1: { label: '新闻', ...article },
  3: activity,
  4: meeting,
  5: { label: '论坛', screen: 'dy/theme/interaction/messageDetail', params: 'messageId' },
  6: activity,
  7: { label: '活动', ...article },
  8: { label: '奖惩', screen: 'dy/theme/honour/sectiondetail', params: 'activityid' },
  9: { label: '奖惩', screen: 'dy/theme/honour/peopledetail', params: 'activityid' },
  10: notice,
  11: notice,
  12: { label: '学习', screen: 'dy/theme/studys/curriculumDetail', params: 'curriclumid' },
  13: { label: '信箱', screen: 'dy/theme/consultation/mailboxDetail', params: 'mailboxId' },
  15: { label: '本地资源库', ...libraryItem },
  16: { label: '网络学习资源库', ...libraryItem },
  18: { label: '网络新闻资源库', screen: 'dy/theme/imgtext/librarydetail', params: 'newsId' },
  19: { label: '任务', screen: 'dy/theme/task/detail', params: 'dId' },
}

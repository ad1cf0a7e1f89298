import { shallowReactive } from 'vue'

/** An activity as its list and its page show it. */
export interface ActivityRecord {
  _id: string
  title: string
  categoryId?: string
  categoryName?: string
  /** When it is, as a text. */
  timeStr: string
  address: string
  /** Markup. */
  content?: string
  /** File ids of the picture in lists and of that at the top of the page. */
  logo?: string
  banner?: string
  /** Whoever has launched it. */
  userId: string
  userName?: string
  avatar?: string
  /** How many have enrolled. */
  enrollTimes?: number
  /** How often it has been looked at. */
  times?: number
  /** 0: nobody can sign in yet, 1: everybody can, 2: it is over. */
  sinState?: number | string
  /** Until when one can enrol, and "1" while that is so; the classic edition goes by them. */
  enrollTimeStr?: string
  enrollState?: number | string
  /** What the user did: enrolled, and signed in (1). */
  enrolled?: boolean
  isSign?: number | string
  /** What is written about it afterwards, with pictures. */
  activitRecoud?: string
  images?: string[]
}

const enrolments = shallowReactive(new Map<string, number>())
const read = new WeakSet<ActivityRecord>()

/** How many have enrolled: one number on all screens. A record that has just come brings it up to date. */
export function enrolledIn(activity: ActivityRecord): number {
  const { _id, enrollTimes } = activity
  if (!read.has(activity)) {
    read.add(activity)
    enrolments.set(_id, Number(enrollTimes) || 0)
  }
  return enrolments.get(_id) ?? 0
}

/** Someone who has enrolled. */
export interface EnrollRecord {
  userId: string
  userName: string
  userAvatar?: string
}

/** What the screens of an activity are opened with; the classic page has a spelling of its own. */
export interface ActivityParams {
  activityId?: string
  activityid?: string
}

/** What the classic forms are opened with, by the module that they write for. */
export interface ActivityFormParams {
  /** The organisation system. */
  type?: number | string
  /** 6: for chosen people only. */
  functionType?: number | string
  categoryId?: string
  /** The right to publish there. */
  womanlaunch?: string
}

/** Where each edition asks. */
export const classicActivities = 'app/manage/newactivity/'
export const revisedActivities = 'manage/activity/'
export const enrolledPeople = 'manage/activityEnroll/queryByActivity'
export const activityCategories = `${revisedActivities}findActivityCategorys`

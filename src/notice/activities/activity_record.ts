import { sharedFigure } from '../../core/client/shared_figures'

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

const figure = (read: (activity: ActivityRecord) => unknown) => {
  const shared = sharedFigure<ActivityRecord>(
    ({ _id }) => _id,
    activity => Number(read(activity)) || 0,
  )
  return (activity: ActivityRecord) => shared(activity) ?? 0
}

export const enrolledIn = figure(({ enrollTimes }) => enrollTimes)
export const viewsOf = figure(({ times }) => times)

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

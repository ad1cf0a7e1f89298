/*
 * Maps the paths of the notice, activity and meeting room screens to the modules that draw them.
 * An entry joins a loader with, where needed, the parameters that tell a shared module which
 * variant to show, so several paths can rest on one module. The loaders wrap dynamic imports in
 * functions: a module is asked for when its loader is called, not when this table is read.
 */
import { type Screens, screen } from '../core/kit/screens'

/**
 * The constants inbox and organizationLife repeat two of the paths below letter for letter, so a
 * renamed key has to change there as well.
 */
const noticeList = () => import('./notices/notice_list')
const notice = () => import('./notices/notice_details')
const noticeForm = () => import('./notices/notice_forms')
const noticeKinds = () => import('./notices/kind_choice')
/**
 * Notices and both sorts of activity share one scanner, and the kind parameter tells them apart.
 */
const scanner = () => import('../core/kit/tickets/ticket_scanner')

const activityDetail = () => import('./activities/activity_details')
const activityForm = () => import('./activities/activity_forms')
/**
 * The personPage given to it is relative to the screen's own path: from 'gaiban/manage/' one step
 * up leads to 'gaiban/mine/', while 'dy/theme/activity/' needs two steps to reach 'dy/mine/'.
 */
const enrolledPeople = () => import('./activities/enrolled_people')

/**
 * The form parameter has to equal a key handed to formScreen, here booking or room. The same goes
 * for the room detail and the room menu, with the keys room and rooms.
 */
const roomForm = () => import('./rooms/room_forms')

/**
 * The room screens open one another by bare names such as 'roomdetail.html', which fit only while
 * their keys share a folder and keep their letter case.
 */
export default {
  // Notices
  'gaiban/manage/Newnotice': screen(noticeList, { list: 'general' }),
  'gaiban/manage/noticeList': screen(noticeList, { list: 'general' }),
  'gaiban/manage/MeetNotice': screen(noticeList, { list: 'organizationLife' }),
  'gaiban/manage/specialListNewnotice': screen(noticeList, { list: 'special' }),
  'gaiban/manage/newNoticeList': screen(noticeKinds, { choice: 'revised' }),
  'gaiban/manage/commentN': screen(noticeForm, { form: 'ordinary' }),
  'gaiban/manage/mettingN': screen(noticeForm, { form: 'otherMeeting' }),
  'gaiban/manage/MeetN': screen(noticeForm, { form: 'organizationMeeting' }),
  'gaiban/manage/commentNotice': screen(notice, { detail: 'ordinary' }),
  'gaiban/manage/noticeDetail': screen(notice, { detail: 'ordinary' }),
  'gaiban/manage/AnnouncDetail': screen(notice, { detail: 'meeting' }),
  'gaiban/manage/AnnouncDetail_one': screen(notice, { detail: 'meeting' }),
  'gaiban/manage/presentP': screen(notice, { detail: 'readers' }),
  'gaiban/manage/mettingP': screen(notice, { detail: 'attendance' }),
  'gaiban/manage/publishMessage': screen(noticeForm, { form: 'minutes' }),
  'gaiban/manage/notice/erweimatool': screen(scanner, { kind: 'notice' }),
  'gaiban/manage/timin/timinMessage': screen(noticeList, { list: 'timed' }),
  'gaiban/manage/timin/timinDateil': screen(notice, { detail: 'timed' }),
  'dy/manage/inform/list': screen(noticeList, { list: 'classic' }),
  'dy/manage/inform/classlist': screen(noticeKinds, { choice: 'classic' }),
  'dy/manage/inform/launch': screen(noticeForm, { form: 'classic' }),
  'dy/manage/inform/detail': screen(notice, { detail: 'classic' }),
  'dy/manage/inform/people': screen(notice, { detail: 'classicReaders' }),

  // Activities
  'gaiban/manage/activityList': screen(() => import('./activities/activity_list')),
  'gaiban/manage/activitylaunch': screen(activityForm, { form: 'revisedLaunch' }),
  'gaiban/manage/activityDetail': screen(activityDetail, { detail: 'revised' }),
  'gaiban/manage/activityEnrollDetail': screen(enrolledPeople, { personPage: '../mine/userSelf.html' }),
  'gaiban/manage/activityErweimaTool': screen(scanner, { kind: 'activity' }),
  'gaiban/manage/activitypublishday': screen(activityForm, { form: 'revisedRecord' }),
  'dy/theme/activity/launch': screen(activityForm, { form: 'classicLaunch' }),
  'dy/theme/activity/upban': screen(activityForm, { form: 'topicPost' }),
  'dy/theme/activity/secondList': screen(() => import('./activities/topic_list')),
  'dy/theme/activity/detail': screen(activityDetail, { detail: 'classic' }),
  'dy/theme/activity/applypeople': screen(enrolledPeople, { personPage: '../../mine/userSelf.html' }),
  'dy/theme/activity/activityErweimaTool': screen(scanner, { kind: 'classicActivity' }),
  'dy/theme/activity/record': screen(activityForm, { form: 'classicRecord' }),

  // Meeting rooms
  'gaiban/manage/room/applyRoom': screen(() => import('./rooms/room_menu'), { menu: 'rooms' }),
  'gaiban/manage/room/RoomList': screen(() => import('./rooms/room_list')),
  'gaiban/manage/room/applyOne': screen(() => import('./rooms/free_rooms')),
  'gaiban/manage/room/roomdetail': screen(() => import('./rooms/room_detail'), { detail: 'room' }),
  'gaiban/manage/room/upRoom': screen(roomForm, { form: 'booking' }),
  'gaiban/manage/room/addRoom': screen(roomForm, { form: 'room' }),
  'gaiban/manage/room/mangelist': screen(() => import('./rooms/booking_approval')),
} satisfies Screens

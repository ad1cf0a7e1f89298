/*
 * Maps the paths of the meeting and summary screens to the modules that draw them. Each module
 * sits behind a function with a dynamic import, so it is fetched when that function is called and
 * not when this table is read. Where one module serves several paths, the second argument of
 * `screen` tells it which variant to be. Loaders used by more than one path are named first and
 * shared.
 */
import { type Screens, screen } from '../core/kit/screens'
import { classicMeetings, revisedMeetings } from './meeting_record'

/**
 * Serves a classic and a revised path, told apart by `kind`.
 */
const scanner = () => import('../core/kit/tickets/ticket_scanner')

/**
 * One module for both sides of a meeting: `organised` and `joined` choose between them.
 */
const detail = () => import('./detail/meeting_details')

/**
 * Holds four forms: asking for leave and deciding on it, each in a classic and a revised variant.
 */
const leaveForms = () => import('./leave/leave_forms')

/**
 * Photos and minutes, again once for each edition.
 */
const recordForms = () => import('./launch/record_forms')
const meetingForms = () => import('./launch/meeting_forms')
/**
 * The two entries differ in the endpoint prefix they pass, `classicMeetings` or `revisedMeetings`,
 * so swapping them would send one edition's changes to the other's endpoints.
 */
const changeChoice = () => import('./launch/change_choice')

/**
 * The keys are page paths without `.html`, and other screens open them by name: the template list
 * opens `second.html`, which stands here as `dy/theme/summary/second`. Renaming a key therefore
 * means changing its callers too. The `form` value has to match a name the form module exports
 * under, as `summary` does in the summary form. `satisfies` checks the table against `Screens`
 * while keeping its exact keys in the type.
 */
export default {
  'dy/theme/meets/list': screen(() => import('./lists/launched_list')),
  'dy/theme/meets/detail': screen(() => import('./detail/classic_detail')),
  'dy/theme/meets/myleave': screen(leaveForms, { form: 'classicRequest' }),
  'dy/theme/meets/approvaldetail': screen(leaveForms, { form: 'classicDecision' }),
  'gaiban/funmodule/conferActivities/meeting/askforleave': screen(leaveForms, { form: 'revisedRequest' }),
  'gaiban/funmodule/conferActivities/meeting/leavedetail': screen(leaveForms, { form: 'revisedDecision' }),
  'gaiban/funmodule/conferActivities/meeting/manageleave': screen(() => import('./leave/leave_lists')),
  'dy/theme/meets/erweimatool': screen(scanner, { kind: 'classicMeeting' }),
  'gaiban/funmodule/conferActivities/meeting/erweimatool': screen(scanner, { kind: 'meeting' }),
  'dy/theme/meets/upmeetingimg': screen(recordForms, { form: 'classicPhotos' }),
  'dy/theme/meets/upmeetingrecord': screen(recordForms, { form: 'classicMinutes' }),
  'gaiban/funmodule/conferActivities/meeting/upmeetingimg': screen(recordForms, { form: 'revisedPhotos' }),
  'gaiban/funmodule/conferActivities/meeting/upmeetingrecord': screen(recordForms, { form: 'revisedMinutes' }),
  'gaiban/funmodule/conferActivities/meeting/recordlaunchcase': screen(() => import('./launch/attendance_lists')),
  'gaiban/funmodule/conferActivities/meeting/recordjoinpeople': screen(() => import('./launch/attendance_list')),
  'gaiban/funmodule/conferActivities/meeting/recordupmeetingdata': screen(() => import('./launch/record_materials')),
  'dy/theme/meets/launch': screen(meetingForms, { form: 'classicLaunch' }),
  'dy/theme/meets/addoldmeets/launch': screen(meetingForms, { form: 'classicRecord' }),
  'dy/theme/meets/addoldmeets/joinpeople': screen(() => import('./launch/attendance_picker')),
  'dy/theme/meets/selectMeet': screen(() => import('./launch/related_meetings')),
  'dy/theme/meets/changemsg': screen(changeChoice, { meetings: classicMeetings, title: '变更', classic: true }),
  'gaiban/funmodule/conferActivities/meeting/meetinglaunch': screen(meetingForms, { form: 'revisedLaunch' }),
  'gaiban/funmodule/conferActivities/meeting/changemsgdetails': screen(meetingForms, { form: 'revisedChange' }),
  'gaiban/funmodule/conferActivities/meeting/recordlaunch': screen(meetingForms, { form: 'revisedRecord' }),
  'gaiban/funmodule/conferActivities/meeting/changemsg': screen(changeChoice, {
    meetings: revisedMeetings,
    title: '变更会议信息',
  }),
  'dy/theme/summary/up': screen(() => import('./summary/summary_form'), { form: 'summary' }),
  'dy/theme/summary/detail': screen(() => import('./summary/summary')),
  'dy/theme/summary/first': screen(() => import('./summary/entry_templates')),
  'dy/theme/summary/second': screen(() => import('./summary/template_entries')),
  'gaiban/funmodule/conferActivities/bumenmeeting/meetlist': screen(() => import('./lists/branch_meetings')),
  'gaiban/funmodule/conferActivities/menu': screen(() => import('./lists/meeting_menu'), { menu: 'organizationLife' }),
  'gaiban/funmodule/conferActivities/meeting/myagenda': screen(() => import('./lists/meeting_hub')),
  'gaiban/funmodule/conferActivities/meeting/meetingdetails': screen(detail, { detail: 'organised' }),
  'gaiban/funmodule/conferActivities/meeting/myjoinmeetingdetails': screen(detail, { detail: 'joined' }),
  'gaiban/funmodule/conferActivities/meeting/informdetails': screen(() => import('./detail/notice_readers')),
  'gaiban/funmodule/conferActivities/meeting/registration': screen(() => import('./detail/sign_in_list')),
  'dy/theme/meets/materialCheck': screen(() => import('./launch/material_choice')),
} satisfies Screens

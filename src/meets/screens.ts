import { type Screens, screen } from '../core/kit/screens'
import { classicMeetings, revisedMeetings } from './meeting_record'

const scanner = () => import('../core/kit/tickets/ticket_scanner')

const leaveRequest = () => import('./leave/leave_request')
const leaveDecision = () => import('./leave/leave_decision')

const recordUpload = () => import('./launch/record_upload')
const classicUpload = { meetings: classicMeetings, busy: '请勿重复提交！' }
const revisedUpload = { meetings: revisedMeetings, busy: '请稍等正在提交数据中！', addFirst: true }

const meetingForm = () => import('./launch/meeting_form')
const changeChoice = () => import('./launch/change_choice')

export default {
  'dy/theme/meets/list': screen(() => import('./lists/launched_list')),
  'dy/theme/meets/detail': screen(() => import('./detail/classic_detail')),
  'dy/theme/meets/myleave': screen(leaveRequest, {
    meetings: classicMeetings,
    title: '我的请假',
    subject: 'conferenceId',
  }),
  'dy/theme/meets/approvaldetail': screen(leaveDecision, { meetings: classicMeetings }),
  'gaiban/funmodule/conferActivities/meeting/askforleave': screen(leaveRequest, {
    meetings: revisedMeetings,
    title: '请假审核',
    subject: 'detailId',
    shownBy: ['myjoinmeetingdetails.html'],
  }),
  'gaiban/funmodule/conferActivities/meeting/leavedetail': screen(leaveDecision, { meetings: revisedMeetings }),
  'gaiban/funmodule/conferActivities/meeting/manageleave': screen(() => import('./leave/leave_lists')),
  'dy/theme/meets/erweimatool': screen(scanner, { api: classicMeetings, title: '签到' }),
  'gaiban/funmodule/conferActivities/meeting/erweimatool': screen(scanner, { api: revisedMeetings, title: '会议签到' }),
  'dy/theme/meets/upmeetingimg': screen(recordUpload, { ...classicUpload, title: '现场图片', stored: true }),
  'dy/theme/meets/upmeetingrecord': screen(recordUpload, {
    ...classicUpload,
    title: '会议纪要',
    text: 'plain',
    empty: '请记录或图片至少上传一样！',
  }),
  'gaiban/funmodule/conferActivities/meeting/upmeetingimg': screen(recordUpload, {
    ...revisedUpload,
    title: '现场图片',
  }),
  'gaiban/funmodule/conferActivities/meeting/upmeetingrecord': screen(recordUpload, {
    ...revisedUpload,
    title: '会议记录',
    text: 'formatted',
    empty: '请记录或者图片信息至少上传一样！',
  }),
  'gaiban/funmodule/conferActivities/meeting/recordlaunchcase': screen(() => import('./launch/attendance_lists')),
  'gaiban/funmodule/conferActivities/meeting/recordjoinpeople': screen(() => import('./launch/attendance_list')),
  'gaiban/funmodule/conferActivities/meeting/recordupmeetingdata': screen(() => import('./launch/record_materials')),
  'dy/theme/meets/launch': screen(meetingForm, { form: 'classicLaunch' }),
  'dy/theme/meets/addoldmeets/launch': screen(meetingForm, { form: 'classicRecord' }),
  'dy/theme/meets/addoldmeets/joinpeople': screen(() => import('./launch/attendance_picker')),
  'dy/theme/meets/selectMeet': screen(() => import('./launch/related_meetings')),
  'dy/theme/meets/changemsg': screen(changeChoice, { meetings: classicMeetings, title: '变更', classic: true }),
  'gaiban/funmodule/conferActivities/meeting/meetinglaunch': screen(meetingForm, { form: 'revisedLaunch' }),
  'gaiban/funmodule/conferActivities/meeting/changemsgdetails': screen(meetingForm, { form: 'revisedChange' }),
  'gaiban/funmodule/conferActivities/meeting/recordlaunch': screen(meetingForm, { form: 'revisedRecord' }),
  'gaiban/funmodule/conferActivities/meeting/changemsg': screen(changeChoice, {
    meetings: revisedMeetings,
    title: '变更会议信息',
  }),
  'dy/theme/summary/up': screen(() => import('./summary/summary'), { writes: true }),
  'dy/theme/summary/detail': screen(() => import('./summary/summary')),
  'dy/theme/summary/first': screen(() => import('./summary/entry_templates')),
  'dy/theme/summary/second': screen(() => import('./summary/template_entries')),
  'gaiban/funmodule/conferActivities/bumenmeeting/meetlist': screen(() => import('./lists/branch_meetings')),
  'gaiban/funmodule/conferActivities/menu': screen(() => import('./lists/meeting_menu'), { menu: 'organizationLife' }),
  'gaiban/funmodule/conferActivities/meeting/myagenda': screen(() => import('./lists/meeting_hub')),
  'gaiban/funmodule/conferActivities/meeting/meetingdetails': screen(() => import('./detail/organiser_detail')),
  'gaiban/funmodule/conferActivities/meeting/myjoinmeetingdetails': screen(() => import('./detail/participant_detail')),
  'gaiban/funmodule/conferActivities/meeting/informdetails': screen(() => import('./detail/notice_readers')),
  'gaiban/funmodule/conferActivities/meeting/registration': screen(() => import('./detail/sign_in_list')),
  'dy/theme/meets/materialCheck': screen(() => import('./launch/material_choice')),
} satisfies Screens

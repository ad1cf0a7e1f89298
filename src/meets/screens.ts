import type { Screens } from '../core/kit/screens'
import { classicMeetings, revisedMeetings } from './meeting_record'

const scanner = () => import('./detail/meeting_scanner')

const leaveRequest = () => import('./leave/leave_request')
const leaveDecision = () => import('./leave/leave_decision')

const recordUpload = () => import('./launch/record_upload')
const classicUpload = { meetings: classicMeetings, busy: '请勿重复提交！' }
const revisedUpload = { meetings: revisedMeetings, busy: '请稍等正在提交数据中！', addFirst: true }

const meetingForm = () => import('./launch/meeting_form')
const changeChoice = () => import('./launch/change_choice')

export default {
  'dy/theme/meets/list': [() => import('./lists/launched_list')],
  'dy/theme/meets/detail': [() => import('./detail/classic_detail')],
  'dy/theme/meets/myleave': [leaveRequest, { meetings: classicMeetings, title: '我的请假', subject: 'conferenceId' }],
  'dy/theme/meets/approvaldetail': [leaveDecision, { meetings: classicMeetings }],
  'gaiban/funmodule/conferActivities/meeting/askforleave': [
    leaveRequest,
    { meetings: revisedMeetings, title: '请假审核', subject: 'detailId', shownBy: ['myjoinmeetingdetails.html'] },
  ],
  'gaiban/funmodule/conferActivities/meeting/leavedetail': [leaveDecision, { meetings: revisedMeetings }],
  'gaiban/funmodule/conferActivities/meeting/manageleave': [() => import('./leave/leave_lists')],
  'dy/theme/meets/erweimatool': [scanner, { meetings: classicMeetings, title: '签到' }],
  'gaiban/funmodule/conferActivities/meeting/erweimatool': [
    scanner,
    { meetings: revisedMeetings, title: '会议签到', shownBy: ['myjoinmeetingdetails.html'] },
  ],
  'dy/theme/meets/upmeetingimg': [recordUpload, { ...classicUpload, title: '现场图片', stored: true }],
  'dy/theme/meets/upmeetingrecord': [
    recordUpload,
    { ...classicUpload, title: '会议纪要', text: 'plain', empty: '请记录或图片至少上传一样！' },
  ],
  'gaiban/funmodule/conferActivities/meeting/upmeetingimg': [recordUpload, { ...revisedUpload, title: '现场图片' }],
  'gaiban/funmodule/conferActivities/meeting/upmeetingrecord': [
    recordUpload,
    { ...revisedUpload, title: '会议记录', text: 'formatted', empty: '请记录或者图片信息至少上传一样！' },
  ],
  'gaiban/funmodule/conferActivities/meeting/recordlaunchcase': [() => import('./launch/attendance_lists')],
  'gaiban/funmodule/conferActivities/meeting/recordjoinpeople': [() => import('./launch/attendance_list')],
  'gaiban/funmodule/conferActivities/meeting/recordupmeetingdata': [() => import('./launch/record_materials')],
  'dy/theme/meets/launch': [meetingForm, { form: 'classicLaunch' }],
  'dy/theme/meets/addoldmeets/launch': [meetingForm, { form: 'classicRecord' }],
  'dy/theme/meets/addoldmeets/joinpeople': [() => import('./launch/attendance_picker')],
  'dy/theme/meets/selectMeet': [() => import('./launch/related_meetings')],
  'dy/theme/meets/changemsg': [changeChoice, { meetings: classicMeetings, title: '变更', classic: true }],
  'gaiban/funmodule/conferActivities/meeting/meetinglaunch': [meetingForm, { form: 'revisedLaunch' }],
  'gaiban/funmodule/conferActivities/meeting/changemsgdetails': [meetingForm, { form: 'revisedChange' }],
  'gaiban/funmodule/conferActivities/meeting/recordlaunch': [meetingForm, { form: 'revisedRecord' }],
  'gaiban/funmodule/conferActivities/meeting/changemsg': [
    changeChoice,
    { meetings: revisedMeetings, title: '变更会议信息' },
  ],
  'dy/theme/summary/up': [() => import('./summary/summary'), { writes: true }],
  'dy/theme/summary/detail': [() => import('./summary/summary')],
  'dy/theme/summary/first': [() => import('./summary/entry_templates')],
  'dy/theme/summary/second': [() => import('./summary/template_entries')],
  'gaiban/funmodule/conferActivities/bumenmeeting/meetlist': [() => import('./lists/branch_meetings')],
  'gaiban/funmodule/conferActivities/menu': [() => import('./lists/meeting_menu')],
  'gaiban/funmodule/conferActivities/meeting/myagenda': [() => import('./lists/meeting_hub')],
  'gaiban/funmodule/conferActivities/meeting/meetingdetails': [() => import('./detail/organiser_detail')],
  'gaiban/funmodule/conferActivities/meeting/myjoinmeetingdetails': [() => import('./detail/participant_detail')],
  'gaiban/funmodule/conferActivities/meeting/informdetails': [() => import('./detail/notice_readers')],
  'gaiban/funmodule/conferActivities/meeting/registration': [() => import('./detail/sign_in_list')],
  'dy/theme/meets/materialCheck': [() => import('./launch/material_choice')],
} satisfies Screens

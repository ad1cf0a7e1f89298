import type { Screens } from '../core/kit/screens'
import { classicMeetings, revisedMeetings } from './meeting_record'

const scanner = () => import('./meeting_scanner')

const leaveRequest = () => import('./leave_request')
const leaveDecision = () => import('./leave_decision')

const recordUpload = () => import('./record_upload')
const classicUpload = { meetings: classicMeetings, busy: '请勿重复提交！' }
const revisedUpload = { meetings: revisedMeetings, busy: '请稍等正在提交数据中！', addFirst: true }

const meetingForm = () => import('./meeting_form')
const changeChoice = () => import('./change_choice')

export default {
  'dy/theme/meets/list': [() => import('./launched_list')],
  'dy/theme/meets/detail': [() => import('./classic_detail')],
  'dy/theme/meets/myleave': [leaveRequest, { meetings: classicMeetings, title: '我的请假', subject: 'conferenceId' }],
  'dy/theme/meets/approvaldetail': [leaveDecision, { meetings: classicMeetings }],
  'gaiban/funmodule/conferActivities/meeting/askforleave': [
    leaveRequest,
    { meetings: revisedMeetings, title: '请假审核', subject: 'detailId', shownBy: ['myjoinmeetingdetails.html'] },
  ],
  'gaiban/funmodule/conferActivities/meeting/leavedetail': [leaveDecision, { meetings: revisedMeetings }],
  'gaiban/funmodule/conferActivities/meeting/manageleave': [() => import('./leave_lists')],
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
  'gaiban/funmodule/conferActivities/meeting/recordlaunchcase': [() => import('./attendance_lists')],
  'gaiban/funmodule/conferActivities/meeting/recordjoinpeople': [() => import('./attendance_list')],
  'gaiban/funmodule/conferActivities/meeting/recordupmeetingdata': [() => import('./record_materials')],
  'dy/theme/meets/launch': [meetingForm, { form: 'classicLaunch' }],
  'dy/theme/meets/addoldmeets/launch': [meetingForm, { form: 'classicRecord' }],
  'dy/theme/meets/addoldmeets/joinpeople': [() => import('./attendance_picker')],
  'dy/theme/meets/selectMeet': [() => import('./related_meetings')],
  'dy/theme/meets/changemsg': [changeChoice, { meetings: classicMeetings, title: '变更', classic: true }],
  'gaiban/funmodule/conferActivities/meeting/meetinglaunch': [meetingForm, { form: 'revisedLaunch' }],
  'gaiban/funmodule/conferActivities/meeting/changemsgdetails': [meetingForm, { form: 'revisedChange' }],
  'gaiban/funmodule/conferActivities/meeting/recordlaunch': [meetingForm, { form: 'revisedRecord' }],
  'gaiban/funmodule/conferActivities/meeting/changemsg': [
    changeChoice,
    { meetings: revisedMeetings, title: '变更会议信息' },
  ],
  'dy/theme/summary/up': [() => import('./summary'), { writes: true }],
  'dy/theme/summary/detail': [() => import('./summary')],
  'dy/theme/summary/first': [() => import('./entry_templates')],
  'dy/theme/summary/second': [() => import('./template_entries')],
  'gaiban/funmodule/conferActivities/bumenmeeting/meetlist': [() => import('./branch_meetings')],
  'gaiban/funmodule/conferActivities/menu': [() => import('./meeting_menu')],
  'gaiban/funmodule/conferActivities/meeting/myagenda': [() => import('./meeting_hub')],
  'gaiban/funmodule/conferActivities/meeting/meetingdetails': [() => import('./organiser_detail')],
  'gaiban/funmodule/conferActivities/meeting/myjoinmeetingdetails': [() => import('./participant_detail')],
  'gaiban/funmodule/conferActivities/meeting/informdetails': [() => import('./notice_readers')],
  'gaiban/funmodule/conferActivities/meeting/registration': [() => import('./sign_in_list')],
  'dy/theme/meets/materialCheck': [() => import('./material_choice')],
} satisfies Screens

import { endpointTable } from './answers'
import { assessmentEndpoints } from './assessment/assessment_endpoints'
import { evaluationEndpoints } from './assessment/evaluation_endpoints'
import { publicationEndpoints } from './assessment/publications'
import { affairEndpoints } from './checks_affairs/affairs'
import { checkEndpoints } from './checks_affairs/checks'
import { democraticEndpoints } from './checks_affairs/democratic_meetings'
import { lifeEndpoints } from './checks_affairs/life_endpoints'
import { specialColumns } from './community/columns'
import { favourites } from './community/favourites'
import { groupEndpoints } from './community/groups'
import { mailbox } from './community/letters'
import { newsDetails } from './community/news_details'
import { notesBoard } from './community/notes'
import { forum } from './community/posts'
import { sayings } from './community/sayings'
import { social } from './community/social'
import { courseEndpoints } from './courses/course_endpoints'
import { courseNoteEndpoints } from './courses/course_notes'
import { exams } from './courses/exam_endpoints'
import { paperComposer } from './courses/paper_composer'
import { readingChallenge } from './courses/reading'
import { timedForms } from './courses/timed_forms'
import { customPages } from './custom_pages/custom_pages'
import { customQueries } from './custom_pages/custom_queries'
import { honourRoll } from './custom_pages/honours'
import { moduleArticles } from './custom_pages/module_articles'
import { moduleStatistics } from './custom_pages/module_statistics'
import { subscribing } from './custom_pages/subscriptions'
import { developmentEndpoints } from './development/development'
import { materialEndpoints } from './development/materials'
import { processEndpoints } from './development/process'
import { resumeEndpoints } from './development/resumes'
import { news } from './home/articles'
import { processVideos } from './home/process_videos'
import { search } from './home/search'
import { shell } from './home/shell'
import { tabBar } from './home/tab_bar'
import { meetingEndpoints } from './meets/meeting_endpoints'
import { summaries } from './meets/summaries'
import { branchPage } from './mine/branch_page'
import { messageCentre } from './mine/messages'
import { mine } from './mine/mine'
import { ownContent } from './mine/own_content'
import { points } from './mine/points'
import { robot } from './mine/robot'
import { yearReports } from './mine/year_report'
import { activityEndpoints } from './notice/activities'
import { noticeEndpoints } from './notice/notice_endpoints'
import { roomBooking } from './notice/rooms'
import { timingNotices } from './notice/timed_notices'
import { organization } from './organization/organization'
import { organizationSystems } from './organization/systems'
import { codes } from './phone/codes'
import { control } from './phone/control_page'
import { files } from './phone/files'
import { payment } from './phone/payment'
import { updates } from './phone/screen_packages'
import { videoMeetings } from './phone/video_meetings'
import { activityStatistics } from './statistic/activity_statistics'
import { counselling } from './statistic/counselling'
import { integrity } from './statistic/integrity'
import { branchMaps } from './statistic/maps'
import { meetingStatistics } from './statistic/meeting_statistics'
import { memberStatistics } from './statistic/member_statistics'
import { opinions } from './statistic/opinions'
import { paperEndpoints } from './statistic/papers'
import { studyColumns } from './study/columns'
import { studyMaterials } from './study/materials'
import { studyLibrary } from './study/study_library'
import { functionCategories } from './tenant/function_modules'
import { rights } from './tenant/roles'
import { dues } from './transfer/dues'
import { fees } from './transfer/fees'
import { transferEndpoints } from './transfer/transfers'
import { taskEndpoints } from './workflow/task_endpoints'
import { workPlans } from './workflow/work_plans'
import { workRecords } from './workflow/work_records'
import { workflowEndpoints } from './workflow/workflow'
import { workflowData } from './workflow/workflow_data'

/**
 * Every endpoint of the demo server. A new kind of record takes one file: its records, and below them a table of the
 * endpoints that answer them, which is named here.
 */
export const endpoints = endpointTable({
  // assessment/
  assessmentEndpoints,
  evaluationEndpoints,
  publicationEndpoints,
  // checks_affairs/
  affairEndpoints,
  checkEndpoints,
  democraticEndpoints,
  lifeEndpoints,
  // community/
  specialColumns,
  favourites,
  forum,
  groupEndpoints,
  mailbox,
  newsDetails,
  notesBoard,
  sayings,
  social,
  // courses/
  courseEndpoints,
  courseNoteEndpoints,
  readingChallenge,
  exams,
  paperComposer,
  timedForms,
  // custom_pages/
  customPages,
  customQueries,
  honourRoll,
  moduleArticles,
  moduleStatistics,
  subscribing,
  // development/
  developmentEndpoints,
  materialEndpoints,
  resumeEndpoints,
  processEndpoints,
  // home/
  news,
  processVideos,
  search,
  shell,
  tabBar,
  // meets/
  meetingEndpoints,
  summaries,
  // mine/
  messageCentre,
  mine,
  branchPage,
  ownContent,
  points,
  robot,
  yearReports,
  // notice/
  noticeEndpoints,
  timingNotices,
  activityEndpoints,
  roomBooking,
  // organization/
  organization,
  organizationSystems,
  // phone/
  codes,
  control,
  files,
  payment,
  updates,
  videoMeetings,
  // statistic/
  activityStatistics,
  counselling,
  meetingStatistics,
  memberStatistics,
  integrity,
  branchMaps,
  opinions,
  paperEndpoints,
  // study/
  studyColumns,
  studyLibrary,
  studyMaterials,
  // tenant/
  functionCategories,
  rights,
  // transfer/
  transferEndpoints,
  fees,
  dues,
  // workflow/
  workflowEndpoints,
  workflowData,
  taskEndpoints,
  workPlans,
  workRecords,
})

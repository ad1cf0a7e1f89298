/*
 * Holds the menus of the party work screen as plain data. The screen picks a menu by its key in
 * menus, draws its groups, and on a tap opens the entry's page with its id and params. An entry
 * without a page starts a video meeting instead, so leaving page out is a choice with an effect.
 */
import type { Tile, TileGroup } from '../core/kit/display/tile_menu'
import type { Params } from '../platform/windows'

export interface Entry extends Tile {
  /** The screen that it opens; the video meeting has none. */
  page?: string
  /** Id of the window; the page as written here when left out. */
  id?: string
  /**
   * A fixed object, handed to vek.open as it stands; nothing is worked out at the tap.
   */
  params?: Params
}

/**
 * Spread into three entries that differ in params.type, so a change of address here moves all
 * three.
 */
const meetings = { page: '../funmodule/conferActivities/meeting/myagenda.html', id: 'myagenda.html' }
/**
 * One object in two menus: among the applications, and alone in videoMeetings.
 */
const videoMeeting: Entry = { label: '视频会议', icon: 'video' }

const partyEntries: Entry[] = [
  { label: '专题会议', icon: 'presentation', ...meetings, params: { type: 2 } },
  { label: '三会一课', icon: 'assembly', ...meetings, params: { type: 1 } },
  { label: '组织生活会\n民主评议', icon: 'discussion', page: '../funmodule/organization/menu.html', id: 'menu.html' },
  { label: '理论中心组\n学习', icon: 'study', ...meetings, params: { type: 4 } },
  { label: '党费缴纳', icon: 'fee', page: '../manage/Party_pay.html' },
  { label: '党员发展', icon: 'join', page: '../manage/partyMemberDeveloper/partyMemberDeveloping.html' },
  { label: '党组织关系\n转移', icon: 'transfer', page: '../manage/connectionTransfer/TransferPage.html' },
  { label: '换届选举', icon: 'ballot', page: '../manage/vote.html' },
  { label: '统计查询', icon: 'report', page: '../manage/statistic/statistics.html' },
  { label: '考核', icon: 'checklist', page: '../manage/partyAssess/list.html' },
]

const applications: Entry[] = [
  { label: '文件学习', icon: 'file', page: '../funmodule/studys/datum.html' },
  { label: '工作计划', icon: 'calendar', page: '../manage/workPlan/workPlanList.html' },
  { label: '投票管理', icon: 'poll', page: '../manage/questionnaireSurvey/vote.html', id: 'vote.html' },
  {
    label: '问卷调查',
    icon: 'survey',
    page: '../manage/questionnaireSurvey/questionnaireSurveyList.html',
    id: 'questionnaireSurveyList.html',
  },
  {
    label: '随手拍',
    icon: 'camera',
    page: '../forum/tab-webview-subpage-forum.html',
    id: 'forum/tab-webview-subpage-forum.html',
  },
  { label: '书记信箱', icon: 'mail', page: '../manage/mailboxList.html', id: 'mailboxList.html' },
  videoMeeting,
]

export interface Menu {
  title: string
  groups: TileGroup<Entry>[]
  /**
   * Applies to the whole menu, not to one group; partyWork leaves it undefined.
   */
  columns?: number
}

const partyWork: Menu = {
  title: '党务',
  groups: [
    { title: '党务工作管理', tiles: partyEntries },
    { title: '应用', tiles: applications },
  ],
}

const videoMeetings: Menu = { title: '视频会议', groups: [{ tiles: [videoMeeting] }], columns: 1 }

/**
 * The keys are the values that the screen's menu property accepts, through keyof typeof menus.
 */
export const menus = { partyWork, videoMeetings }

/*
 * Describes three menus as plain data and turns them into one screen component with menuScreen.
 * Entries are gathered in arrays by subject, and each menu arranges these arrays in groups with
 * their own title or number of columns. Shared pieces, such as the page of the meeting list and
 * the video meeting entry, are declared once and reused. Nothing is opened or requested here; the
 * entries merely carry the page, id and parameters.
 */
import { honourRoll, type Menu, type MenuEntry, menuScreen, moduleBrowser } from '../core/kit/modules/menu_screen'
import { unbuilt } from '../core/kit/modules/module_tiles'
import { Skyline } from './skyline'
import { useVideoMeeting } from './video_meeting'

/** The areas of the classic edition. */
const areas: MenuEntry[] = [
  { label: '组织设置', icon: 'organization', page: '/dy/manage/organization/organizationBuild' },
  { label: '党建要闻', icon: 'news', actCode: 'dangJianYaoWen', ...moduleBrowser },
  { label: '单位要情', icon: 'building', actCode: 'danWeiYaoQing', ...moduleBrowser },
  { label: '讲话精神', icon: 'speech', actCode: 'jiangHuaJingShen', ...moduleBrowser },
  { label: '政策文件', icon: 'file', actCode: 'zhengCeWenJian', ...moduleBrowser },
  {
    label: '干部人事管理',
    icon: 'card',
    actCode: 'ganBuRenShiGuanLi',
    page: '/dy/theme/personnelManagement/personnelManagement',
    // Builds the parameters from a module's record, whose _id is not known when this table is
    // written: 'm1' becomes { pIds: 'm1' }.
    fromModule: ({ _id }) => ({ pIds: _id }),
  },
  {
    label: '党员管理',
    icon: 'people',
    actCode: 'dangYuanGuanLi',
    page: '/dy/theme/partyMember/partyMemberManages',
    fromModule: ({ _id }) => ({ pIds: _id }),
  },
  { label: '党务工作者', icon: 'work', actCode: 'dangWuGongZuoZhe', ...moduleBrowser },
  { label: '党建刊物', icon: 'study', actCode: 'dangJianKanWu', ...moduleBrowser },
  {
    label: '专题活动',
    icon: 'calendar',
    actCode: 'zhuanTiHuoDong',
    page: '/dy/theme/activity/secondList',
    // Passes the module's name along too, as pname beside pIds.
    fromModule: ({ _id, name }) => ({ pIds: _id, pname: name }),
  },
  { label: '荣誉墙', icon: 'award', actCode: 'rongYuQiang', ...honourRoll },
  { label: '群团工作', icon: 'assembly', page: '/dy/theme/massWork/massWork' },
  { label: '资源库', icon: 'library', ...unbuilt },
  { label: '专家库', icon: 'expert', ...unbuilt },
  { label: '政治生活', icon: 'flag', actCode: 'zhengZhiShengHuo', ...moduleBrowser },
  { label: '网上办公', icon: 'computer', ...unbuilt },
  { label: '休闲娱乐', icon: 'leisure', ...unbuilt },
  { label: '党建大数据', icon: 'report', ...unbuilt },
]

/**
 * Three tiles lead to this one screen and differ in params.type: 2, 1 and 4. satisfies checks the
 * keys against MenuEntry, yet page and id keep their type as present strings, which an annotation
 * with Partial would loosen to optional.
 */
const meetings = {
  page: '../funmodule/conferActivities/meeting/myagenda.html',
  id: 'myagenda.html',
} satisfies Partial<MenuEntry>
/**
 * Has no page, unlike the other entries. Both menus that contain it also set use to
 * useVideoMeeting; keep the two together when moving it to another menu.
 */
const videoMeeting: MenuEntry = { label: '视频会议', icon: 'video' }

/**
 * Spreading meetings and adding params gives a complete entry: 专题会议 ends up with the page
 * myagenda.html, its id and { type: 2 }. A \n inside a label is a real line break in the string.
 */
const partyTiles: MenuEntry[] = [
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
  { label: '党建检查', icon: 'shield', page: '../manage/partyorganizationCheck/check.html', id: 'check.html' },
]

/**
 * The last element is the videoMeeting object itself, not a copy, so a change to its label or icon
 * shows in the videoMeetings menu too.
 */
const applications: MenuEntry[] = [
  { label: '文件学习', icon: 'file', page: '../funmodule/studys/datum.html' },
  { label: '会议室预约', icon: 'building', page: '../manage/room/applyRoom.html' },
  { label: '工作计划', icon: 'calendar', page: '../manage/workPlan/workPlanList.html' },
  { label: '工作记录', icon: 'work', page: '../manage/publicSecurity/workJi.html' },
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
  { label: '红色直通车', icon: 'flag', page: '../funmodule/affair/menu.html', id: 'menu.html' },
  videoMeeting,
]

/** The study library, kind by kind and by its categories. */
const library: MenuEntry[] = [
  { label: '视频学习', icon: 'video', page: '../study/videoList.html', id: 'videoList.html' },
  { label: '音频学习', icon: 'speech', page: '../study/voiceList.html', id: 'voiceList.html' },
  { label: '文档学习', icon: 'library', page: '../study/docList.html', id: 'docList.html' },
  { label: '分类学习', icon: 'study', page: '../study/categoryList.html', id: 'categoryList.html' },
]

/**
 * lead is given the Skyline component itself, not a drawn element. This menu has no use, as none
 * of its areas is the video meeting.
 */
const classicHome: Menu = {
  title: '首页',
  lead: Skyline,
  groups: [{ columns: 3, large: true, tiles: areas }],
}

/**
 * useVideoMeeting is handed over without being called: while the module loads there is no
 * component that it could belong to.
 */
const partyWork: Menu = {
  title: '党务',
  use: useVideoMeeting,
  groups: [
    { title: '党务工作管理', tiles: partyTiles },
    { title: '应用', tiles: applications },
    { title: '学习资源', tiles: library },
  ],
}

/**
 * A menu of one tile in one column, for reaching the video meeting without the rest of the party
 * work.
 */
const videoMeetings: Menu = {
  title: '视频会议',
  use: useVideoMeeting,
  groups: [{ columns: 1, tiles: [videoMeeting] }],
}

/**
 * The shorthand makes the const names the keys of the menus, so renaming a const also renames its
 * key.
 */
export default menuScreen({ classicHome, partyWork, videoMeetings })

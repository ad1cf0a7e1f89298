/*
 * Holds three menus as plain data and hands them to menuScreen, which makes the screen; the names
 * massWork, memberWork and cadreWork are the keys they go by. A tile leads on in one of three
 * ways: by a page of its own, by an actCode joined with shared settings such as moduleBrowser,
 * honourRoll or topics, or not yet, with unbuilt spread in. The spreads stand last in their tiles,
 * so a key found in both would take the shared value.
 */
import { honourRoll, type Menu, type MenuEntry, menuScreen, moduleBrowser } from '../../core/kit/modules/menu_screen'
import { unbuilt } from '../../core/kit/modules/module_tiles'
import { hubPicture } from './hub_pictures'

/** Shows a module's categories as numbered topics. */
const topics = {
  page: '/dy/theme/activity/secondList',
  // Turns the module's record into the page's parameters: an _id of a1 and a name of 专题教育 become
  // pIds a1 and pname 专题教育. satisfies gives the arguments their types from MenuEntry while leaving
  // page and fromModule known to be present.
  fromModule: ({ _id, name }) => ({ pIds: _id, pname: name }),
} satisfies Partial<MenuEntry>

/**
 * Labels such as 组织建设 and 活动开展 recur from group to group, so a label names a tile only within its
 * group; the codes differ by their start, GH in the first group and GQT in the second. The two
 * 组织建设 tiles open the same page and are told apart by params alone, frameworkType 1 or 2 with the
 * matching actCode. The two fee tiles have different pages. This menu names no notices, unlike the
 * other two.
 */
const massWork: Menu = {
  title: '群团工作',
  groups: [
    {
      title: '工会工作',
      tiles: [
        {
          label: '组织建设',
          icon: 'organization',
          page: '/dy/manage/organization/memberleague',
          params: { frameworkType: 1, actCode: 'laborUnionLook' },
        },
        { label: '工会要闻', icon: 'news', actCode: 'GHGongHuiYaoWen', ...moduleBrowser },
        { label: '讲话文件', icon: 'speech', actCode: 'GHZhongYaoJiangHua', ...moduleBrowser },
        { label: '权益保障', icon: 'shield', ...unbuilt },
        { label: '会费收缴', icon: 'fee', page: '/dy/manage/membership/Party_pay_mange' },
        { label: '活动开展', icon: 'calendar', actCode: 'GHHuoDongZhanKai', ...moduleBrowser },
        { label: '光荣榜', icon: 'award', actCode: 'GHGuangRongBang', ...honourRoll },
        { label: '会员论坛', icon: 'discussion', actCode: 'GHHuiYuanLunTan', ...moduleBrowser },
        { label: '工会咨询', icon: 'question', ...unbuilt },
      ],
    },
    {
      title: '共青团工作',
      tiles: [
        {
          label: '组织建设',
          icon: 'organization',
          page: '/dy/manage/organization/memberleague',
          params: { frameworkType: 2, actCode: 'youthUnionLook' },
        },
        { label: '团情快报', icon: 'news', actCode: 'GQTTuanQingKuaiBao', ...moduleBrowser },
        { label: '讲话文件', icon: 'speech', actCode: 'GQTJiangHuaWenJian', ...moduleBrowser },
        { label: '团费收缴', icon: 'fee', page: '/dy/manage/league/Party_pay_mange' },
        { label: '活动开展', icon: 'calendar', actCode: 'GQTHuoDongZhanKai', ...moduleBrowser },
        { label: '光荣榜', icon: 'award', actCode: 'GQTGuangRongBang', ...honourRoll },
        { label: '团员论坛', icon: 'discussion', actCode: 'GQTTuanYuanLunTan', ...moduleBrowser },
        { label: '基层咨询', icon: 'question', ...unbuilt },
      ],
    },
    {
      title: '妇联工作',
      tiles: [
        { label: '组织建设', icon: 'organization', ...unbuilt },
        { label: '妇联要闻', icon: 'news', ...unbuilt },
        { label: '讲话文件', icon: 'speech', ...unbuilt },
        { label: '权益保障', icon: 'shield', ...unbuilt },
        { label: '活动开展', icon: 'calendar', ...unbuilt },
        { label: '学习园地', icon: 'study', ...unbuilt },
      ],
    },
  ],
}

/**
 * notices holds the code of the module whose notices belong to this menu. The first group has five
 * tiles in three columns, so its last row is two long. The second has no title and is laid out as
 * a list, in which pages of their own and modules found by code stand side by side.
 */
const memberWork: Menu = {
  title: '党员管理',
  notices: 'DYGLTongZhiGongGao',
  groups: [
    {
      title: '党员学习',
      columns: 3,
      tiles: [
        { label: '党章问答', icon: 'question', actCode: 'DYGLDangZhangWenDa', ...moduleBrowser },
        { label: '十九大', icon: 'flag', actCode: 'DYGLShiJiuDa', ...moduleBrowser },
        {
          label: '党员应知应会的基本知识',
          icon: 'study',
          actCode: 'DYGLDangYuanYingZhiYingHuiDeJiBenZhiShi',
          ...moduleBrowser,
        },
        { label: '学习考评', icon: 'checklist', ...unbuilt },
        { label: '交流园地', icon: 'discussion', actCode: 'DYGLJiaoLiuYuanDi', ...moduleBrowser },
      ],
    },
    {
      layout: 'list',
      tiles: [
        { label: '专题教育', icon: 'presentation', actCode: 'DYGLZhuanTiJiaoYu', ...topics },
        { label: '党员培训', icon: 'expert', actCode: 'dangYuanPeiXun', ...moduleBrowser },
        { label: '党组织关系接转', icon: 'transfer', page: '/dy/manage/connectionTransfer/transferManage' },
        { label: '党费缴纳', icon: 'fee', page: '/dy/manage/partyPay/Party_pay' },
        { label: '党员统计', icon: 'report', page: '/dy/manage/partyMember/list' },
        { label: '党日活动', icon: 'calendar', actCode: 'DYGLDangRiHuoDong', ...moduleBrowser },
        {
          label: '三会一课',
          icon: 'assembly',
          actCode: 'threeLessons',
          page: '/dy/theme/meets/list',
          // This page wants other names than topics gives: _id becomes allid and name becomes
          // alname, while frameworkType keeps its name. For a record with _id m1 and frameworkType
          // 2 the result holds allid m1, frameworkType 2, actCode threeLessons and modelType 1.
          // The code is written again because the function takes its values from the module's
          // record and does not see the tile.
          fromModule: ({ _id, name, frameworkType }) => ({
            allid: _id,
            alname: name,
            frameworkType,
            actCode: 'threeLessons',
            modelType: 1,
          }),
        },
        { label: '民主评议', icon: 'ballot', ...unbuilt },
        { label: '党员发展', icon: 'join', page: '/dy/manage/partyMemberDeveloper/partyMemberManage' },
      ],
    },
  ],
}

/**
 * The first group is laid out as pictures, so its tiles carry a picture beside the icon.
 * hubPicture runs while this menu is being built but only returns a drawing function, and the
 * compiler accepts no name other than training, forum or garden. The second group has nine tiles
 * in three columns, which fill three rows evenly; adding or removing one leaves a gap in the last
 * row.
 */
const cadreWork: Menu = {
  title: '干部人事管理',
  notices: 'GBRSGLTongZhiGongGao',
  groups: [
    {
      title: '干部学习培训',
      layout: 'pictures',
      tiles: [
        {
          label: '业务培训',
          icon: 'presentation',
          picture: hubPicture('training'),
          actCode: 'GBRSGLYeWuPeiXun',
          ...moduleBrowser,
        },
        { label: '交流论坛', icon: 'discussion', picture: hubPicture('forum'), ...unbuilt },
        {
          label: '学习园地',
          icon: 'study',
          picture: hubPicture('garden'),
          actCode: 'GBRSGLXueXiYuanDi',
          ...moduleBrowser,
        },
      ],
    },
    {
      columns: 3,
      tiles: [
        { label: '干部人事工作', icon: 'card', actCode: 'GBRSGLGanBuRenShiGongZuo', ...moduleBrowser },
        { label: '工作通报', icon: 'speech', actCode: 'GBRSGLGongZuoTongBao', ...moduleBrowser },
        { label: '政策规定', icon: 'file', actCode: 'GBRSGLZhengCeGuiDing', ...moduleBrowser },
        { label: '工作动态', icon: 'news', actCode: 'GBRSGLGongZuoDongTai', ...moduleBrowser },
        { label: '服务之窗', icon: 'building', ...unbuilt },
        { label: '干部监督', icon: 'eye', actCode: 'GBRSGLGanBuJianDu', ...moduleBrowser },
        { label: '干部人事交流', icon: 'discussion', actCode: 'GBRSGLGanBuRenShiJiaoLiu', ...moduleBrowser },
        { label: '党建考核', icon: 'checklist', page: '/dy/manage/partyAssess/list' },
        { label: '干部统计', icon: 'report', ...unbuilt },
      ],
    },
  ],
}

/** The ways into a field of work of the classic edition. */
export default menuScreen({ massWork, memberWork, cadreWork })

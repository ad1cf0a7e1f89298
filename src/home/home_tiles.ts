/*
 * Holds the table of tiles for the classic start screen. A tile either names its own page or takes
 * the remaining properties from a shared preset: moduleBrowser, honourRoll or unbuilt. The presets
 * are spread last, so a property they define wins over one of the same name written before them.
 */
import { honourRoll, type ModuleTile, moduleBrowser, unbuilt } from '../core/kit/modules/module_tiles'

/** The areas of the classic edition. */
export const homeTiles: ModuleTile[] = [
  { label: '组织设置', icon: 'organization', page: 'manage/organization/organizationBuild' },
  { label: '党建要闻', icon: 'news', actCode: 'dangJianYaoWen', ...moduleBrowser },
  { label: '单位要情', icon: 'building', actCode: 'danWeiYaoQing', ...moduleBrowser },
  { label: '讲话精神', icon: 'speech', actCode: 'jiangHuaJingShen', ...moduleBrowser },
  { label: '政策文件', icon: 'file', actCode: 'zhengCeWenJian', ...moduleBrowser },
  {
    label: '干部人事管理',
    icon: 'card',
    actCode: 'ganBuRenShiGuanLi',
    page: 'theme/personnelManagement/personnelManagement',
    // Works out the page's parameters from a record that is passed in: an _id of 'm1' becomes {
    // pIds: 'm1' }.
    params: ({ _id }) => ({ pIds: _id }),
  },
  {
    label: '党员管理',
    icon: 'people',
    actCode: 'dangYuanGuanLi',
    page: 'theme/partyMember/partyMemberManages',
    params: ({ _id }) => ({ pIds: _id }),
  },
  { label: '党务工作者', icon: 'work', actCode: 'dangWuGongZuoZhe', ...moduleBrowser },
  { label: '党建刊物', icon: 'study', actCode: 'dangJianKanWu', ...moduleBrowser },
  {
    label: '专题活动',
    icon: 'calendar',
    actCode: 'zhuanTiHuoDong',
    page: 'theme/activity/secondList',
    // This page takes the name as well, under the key pname; the two tiles above with params pass
    // the id alone.
    params: ({ _id, name }) => ({ pIds: _id, pname: name }),
  },
  { label: '荣誉墙', icon: 'award', actCode: 'rongYuQiang', ...honourRoll },
  { label: '群团工作', icon: 'assembly', page: 'theme/massWork/massWork' },
  { label: '资源库', icon: 'library', ...unbuilt },
  { label: '专家库', icon: 'expert', ...unbuilt },
  { label: '政治生活', icon: 'flag', actCode: 'zhengZhiShengHuo', ...moduleBrowser },
  { label: '网上办公', icon: 'computer', ...unbuilt },
  { label: '休闲娱乐', icon: 'leisure', ...unbuilt },
  { label: '党建大数据', icon: 'report', ...unbuilt },
]

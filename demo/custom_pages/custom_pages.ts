/*
 * Answers requests for custom pages, whose components travel as a JSON string, and for short news
 * flashes. Layouts are kept as functions, because module records and the origin are known only
 * once a call comes in. For a request the page is looked up, tools are made for that call, and the
 * layout is run with them and serialised. Pages refer to one another by their keys in `pages`, so
 * a changed key must be followed up wherever a button names it.
 */
import type { NewsFlash } from '../../src/custom_pages/page/flash_ticker'
import type {
  ButtonSettings,
  ComponentSettings,
  CustomPageRecord,
  PageComponent,
} from '../../src/custom_pages/page/page_record'
import { byId, type Call, collection, type Endpoints, Refusal, result } from '../answers'
import { type Colour, card, type Glyph, icon } from '../pictures/button_pictures'
import { homeGround, homeLogo } from '../pictures/custom_page_pictures'
import { functionModules } from '../tenant/function_modules'
import { daysAgo } from '../tenant/module_records'
import { accountLogo } from './subscriptions'

/** The custom pages as the tenant's designer laid them out. */

interface CustomPage extends Omit<CustomPageRecord, 'jsonStr'> {
  /**
   * Run anew for each request. What it returns must be plain data, since functions and undefined
   * values are lost in the JSON.
   */
  components: (tools: Tools) => PageComponent[]
}

/**
 * Taken from what the function returns, so a tool added there is at once known to the layouts.
 */
type Tools = ReturnType<typeof designerTools>

/**
 * The usual spacing, spread first so that later keys win: the notices on the home page pass `up:
 * 10` and so replace the 12 given here.
 */
const sides = { theLeft: 12, theRight: 12, up: 12, down: 0 }

/** What the designer picks from: the modules, and buttons by what they open. */
function designerTools({ tenant, origin }: Call) {
  // Looked up once for a call and then shared by all the modules that the page names.
  const all = functionModules(tenant)
  // Gives what a component needs to open a module: its id, and its record with the children in it.
  // The code must exist among the tenant's modules; an unknown one throws here, which happens when
  // the page is requested and not at startup.
  const module = (actCode: string) => {
    // `parentId` is dropped from the record that goes out. The inner `module` is the one being
    // tested and hides the function of that name.
    const { parentId: _, ...record } = all.find(module => module.actCode === actCode)!
    // Direct children only, without their own children. Their logos go by position, so a different
    // order of modules gives a child another logo.
    const children = all
      .filter(({ parentId }) => parentId === record._id)
      .map(({ _id, name }, at) => ({ _id, name, logo: accountLogo(at) }))
    return { upfunids: record._id, upfunjson: { ...record, children } }
  }
  // `action` is spread last, so besides saying what the button opens it can replace the standard
  // height and margin or add a radius.
  const button = (nameval: string, sign: Glyph, colour: Colour, action: ButtonSettings) => ({
    attrObj: { nameval, iconImg: icon(sign, colour), btnHeight: 80, btnMargin: 0, ...action },
  })
  return {
    origin,
    module,
    button,
    /** A list component for a module. */
    list: (
      ftype: string,
      nameval: string,
      actCode: string,
      itemNums: number,
      more?: ComponentSettings,
    ): PageComponent => ({
      ftype,
      attrObj: { ...sides, nameval, itemNums, ...module(actCode), ...more },
    }),
    // Kind 1 opens a module, and the button carries the module's whole record along with its id.
    moduleButton: (nameval: string, sign: Glyph, colour: Colour, actCode: string) =>
      button(nameval, sign, colour, { selFun: 1, ...module(actCode) }),
    // Here `upfunids` is a key of `pages`, such as '6004'. The kind is written as text, while the
    // 支部园地 picture on the home page opens its page with the number 0.
    pageButton: (nameval: string, sign: Glyph, colour: Colour, upfunids: string) =>
      button(nameval, sign, colour, { selFun: '0', upfunids }),
    // Kind 2 carries an address instead of an id, and nothing here checks that it exists.
    linkButton: (nameval: string, sign: Glyph, colour: Colour, pageHref: string) =>
      button(nameval, sign, colour, { selFun: 2, pageHref }),
    /** A picture that fills its button. */
    picture: (nameval: string, line: string, sign: Glyph, colour: Colour, action: ButtonSettings) => ({
      attrObj: {
        nameval,
        iconImg: card(nameval, line, sign, colour),
        isbg: true,
        btnMargin: 10,
        btnHeight: 76,
        btnRadius: 12,
        ...action,
      },
    }),
  }
}

/**
 * Numeric keys of an object are strings in JavaScript, so 6001 is found by the text '6001' that a
 * request brings.
 */
const pages: Record<string, CustomPage> = {
  6001: {
    name: '首页',
    hometab: '1',
    appLogo: homeLogo,
    backgroundImg: homeGround,
    // Components go out in the order of this array. Those naming a module take its record from the
    // tools, while the horse race lamp names none and just gives a number of items.
    components: ({ module, list, moduleButton, pageButton, picture }) => [
      { ftype: 'swipers', attrObj: { ...sides, btnHeight: 168, btnRadius: 12, ...module('jiTuanYaoWen') } },
      list('notices', '', 'tongZhiGongGao', 5, { itemList: 0, btnHeight: 44, btnRadius: 12, up: 10 }),
      {
        ftype: 'btns',
        attrObj: { ...sides, up: 10, row: 4 },
        childObj: [
          moduleButton('党建要闻', 'news', 'red', 'dangJianYaoWen'),
          moduleButton('三会一课', 'meeting', 'orange', 'threeLessons'),
          moduleButton('专题活动', 'star', 'gold', 'zhuanTiHuoDong'),
          moduleButton('政策文件', 'file', 'blue', 'zhengCeWenJian'),
          moduleButton('荣誉墙', 'award', 'pink', 'rongYuQiang'),
          moduleButton('书记信箱', 'mail', 'teal', 'shuJiXinXiang'),
          moduleButton('任务中心', 'tasks', 'green', 'renWuZhongXin'),
          pageButton('全部服务', 'grid', 'violet', '6004'),
        ],
      },
      {
        ftype: 'btns9',
        attrObj: { ...sides, up: 10, row: 2 },
        childObj: [
          picture('支部园地', '组织生活都在这里', 'people', 'red', { selFun: 0, upfunids: '6003' }),
          picture('互动交流', '说说身边的事', 'talk', 'blue', { selFun: 1, ...module('huDongJiaoLiu') }),
        ],
      },
      list('news', '集团要闻', 'jiTuanYaoWen', 3),
      { ftype: 'horseRaceLamp', attrObj: { ...sides, itemNums: 4 } },
      list('threeSessions', '近期会议', 'threeLessonsDangYuanDaHui', 3),
      list('studys', '学习课堂', 'biXiuKeCheng', 2),
      list('activity', '志愿服务', 'zhiYuanFuWu', 2),
      { ftype: 'subscribe', attrObj: { ...sides, ...module('dingYueHao') } },
    ],
  },
  6002: {
    name: '党建',
    hometab: 2,
    // The first two buttons share the id 8002, so `selFun` alone, 3 or 4, tells what is opened for
    // it. The `map` after them sets one margin for both and keeps the radius each has passed.
    components: ({ list, button, pageButton }) => [
      {
        ftype: 'btns',
        attrObj: { ...sides, row: 2 },
        childObj: [
          button('物资采购', 'flow', 'blue', { selFun: 3, upfun: '物资采购', upfunids: '8002', btnRadius: 10 }),
          button('采购数据', 'chart', 'green', { selFun: 4, upfun: '采购数据', upfunids: '8002', btnRadius: 10 }),
        ].map(({ attrObj }) => ({ attrObj: { ...attrObj, btnMargin: 10 } })),
      },
      list('notices', '通知公告', 'tongZhiGongGao', 4, { itemList: 1, itemStyle: 2 }),
      list('notices', '事项通知', 'shiXiangTongZhi', 3, { itemList: 2 }),
      list('imgText', '清风江岸', 'qingFengJiangAn', 3),
      list('interaction', '大家在聊', 'huDongJiaoLiu', 6),
      { ftype: 'btns', attrObj: { ...sides, row: 1 }, childObj: [pageButton('全部服务', 'grid', 'violet', '6004')] },
    ],
  },
  6003: {
    name: '支部园地',
    hometab: 0,
    // The first component gets the module's record alone, without the usual spacing, unlike the
    // list below it.
    components: ({ module, list }) => [
      { ftype: 'special', attrObj: module('zhiBuYuanDi') },
      list('imgText', '支部风采', 'zhiBuFengCai', 2, { ismore: false }),
    ],
  },
  6004: {
    name: '全部服务',
    hometab: 3,
    // `origin` is needed for 隐私协议, the one link with a full address; the others are relative
    // paths. The `map` that closes the second group gives its buttons the same margin, radius and
    // height, so 88 replaces the standard 80 there, and a size set on a single link button would
    // be overwritten.
    components: ({ origin, button, moduleButton, linkButton, pageButton }) => [
      {
        ftype: 'btns',
        attrObj: { ...sides, row: 4 },
        childObj: [
          moduleButton('学习教育', 'file', 'blue', 'xueXiJiaoYu'),
          moduleButton('数据统计', 'chart', 'green', 'shuJuTongJi'),
          moduleButton('党建考核', 'tasks', 'orange', 'dangJianKaoHe'),
          moduleButton('民主评议', 'vote', 'pink', 'minZhuPingYi'),
          moduleButton('考核评议', 'award', 'gold', 'kaoHePingYi'),
          moduleButton('单位要闻', 'news', 'red', 'danWenYaoWen'),
          moduleButton('通知公告', 'mail', 'blue', 'tongZhiGongGao'),
          moduleButton('互动交流', 'talk', 'green', 'huDongJiaoLiu'),
          button('活动方案', 'flow', 'teal', { selFun: 3, upfun: '活动方案', upfunids: '8003' }),
          button('请假数据', 'chart', 'violet', { selFun: 4, upfun: '请假数据', upfunids: '8001' }),
          button('人员查询', 'search', 'gold', { selFun: 5, upfun: '人员查询', upfunids: '9001' }),
          pageButton('支部园地', 'people', 'red', '6003'),
        ],
      },
      {
        ftype: 'btns9',
        attrObj: { ...sides, row: 3 },
        childObj: [
          linkButton('入党历程', 'flow', 'red', '../manage/partyMemberDeveloper/partyMemberProcessManage.html'),
          linkButton('发展党员', 'people', 'orange', '../manage/partyMemberDeveloper/partyMemberDeveloping.html'),
          linkButton('党员查询', 'search', 'blue', '../manage/partyMember/list.html'),
          linkButton(
            '批量接转',
            'transfer',
            'orange',
            '../manage/organizationTranser/index.html?actCode=organizationTranser&frameworkType=0',
          ),
          linkButton('学习专栏', 'star', 'pink', 'module.html?actCode=xueXiJiaoYu'),
          linkButton('隐私协议', 'file', 'green', `${origin}modulepc/argements/kestraagreement.html`),
          linkButton('积分商城', 'star', 'gold', '../mine/shoppingMall.html'),
          linkButton('每日一读', 'file', 'red', '../../gaiban/funmodule/rudDtuy/oneDay.html'),
          linkButton('工作动态', 'news', 'violet', '../../gaiban/study/work.html'),
          linkButton('学习强国', 'globe', 'orange', '../../gaiban/study/strongstudy.html'),
          linkButton('党员承诺', 'award', 'red', '../../gaiban/news/promiseMessage.html'),
          linkButton('专题', 'news', 'blue', '../../gaiban/index/special.html'),
          linkButton('群组发帖', 'talk', 'violet', '../../gaiban/forum/messagePublish.html'),
          linkButton('驾驶舱', 'chart', 'red', '../manage/staticData/indexData.html'),
          linkButton('升国旗', 'star', 'red', '../index/raisingNationalFlag.html'),
          linkButton('心理服务', 'talk', 'teal', '../manage/tripartiteSystem/qyxl.html'),
          linkButton('政治生日', 'star', 'red', '../manage/highlaw_R/birthday-list.html'),
          linkButton('廉政倡议书', 'mail', 'blue', '../manage/highlaw_R/cyGovernment.html'),
          linkButton('廉政问卷', 'tasks', 'teal', '../manage/highlaw_R/question.html'),
          linkButton('廉政承诺书', 'file', 'gold', '../manage/highlaw_R/secrecyLetter.html'),
          linkButton('廉政公告', 'news', 'green', '../manage/highlaw_R/TongZhi.html'),
          linkButton('意见建议', 'mail', 'violet', '../manage/option/up.html'),
          linkButton('监督举报', 'search', 'orange', '../manage/option/up.html?type=1'),
          linkButton('党建地图', 'globe', 'green', '../../gaiban/manage/maps/map.html'),
          linkButton('调研问卷', 'tasks', 'blue', '../../gaiban/manage/researchList.html'),
          linkButton('我的发布', 'file', 'blue', '../../gaiban/mine/publishMessage.html'),
          linkButton('我的评论', 'talk', 'green', '../../gaiban/mine/mycomment.html'),
          linkButton('我的点赞', 'star', 'pink', '../../gaiban/mine/myzan.html'),
          linkButton('支部会议', 'people', 'red', '../../gaiban/mine/branchShaft.html'),
          linkButton('组织生活会', 'people', 'orange', '../../gaiban/funmodule/organization/menu.html'),
          linkButton(
            '民主生活会',
            'vote',
            'pink',
            '../../gaiban/funmodule/democraticMeeting/democraticMeetingList.html',
          ),
          linkButton('党建检查', 'tasks', 'green', '../../gaiban/manage/partyorganizationCheck/check.html'),
          linkButton('红色直通车', 'flow', 'red', '../../gaiban/funmodule/affair/menu.html'),
        ].map(({ attrObj }) => ({ attrObj: { ...attrObj, btnMargin: 8, btnRadius: 12, btnHeight: 88 } })),
      },
    ],
  },
}

/**
 * The copy lets pages be added to or removed from one collection without touching `pages`. It is
 * shallow, so the page objects are still shared: replace an entry instead of changing it in place.
 */
export const designedPages = collection(() => ({ ...pages }))

/**
 * Position decides both id and date, so a new line at the top shifts the ids of all the others.
 */
const flashes = [
  '三号泊位今日恢复作业，请各班组按新计划到岗',
  '本周五下午三时举行全员消防演练，听到警报请有序撤离',
  '防汛应急响应解除，感谢每一位值守的同志',
  '党员活动中心周末延长开放至二十一时',
]

/**
 * The first flash has id 6101 and is dated today; the fourth has 6104 and is three days old. The
 * list is built again for each call, so the ids must come from the position for the detail to find
 * what the list has shown.
 */
const newsFlashes = () =>
  flashes.map((title, at) => ({ _id: `${6101 + at}`, title, createTimeFormat: daysAgo(at, 'YYYY-MM-DD 09:00:00') }))

export const customPages: Endpoints = {
  'app/customPage/queryById'(call) {
    // The whole call is kept, since the tools need its tenant as well as its origin.
    const { fields, tenant } = call
    const all = designedPages(tenant)
    // A plain object also answers to inherited names such as "toString", so only its own keys may
    // count as pages.
    const page = Object.hasOwn(all, fields.pageId) ? all[fields.pageId] : undefined
    if (!page) throw new Refusal('该页面不存在或已删除')
    // Separates the layout function from the settings, which go out as they are.
    const { components, ...record } = page
    // The components are serialised on their own, so whoever receives the record has to parse
    // `jsonStr` as a further step.
    return result<CustomPageRecord>({ ...record, jsonStr: JSON.stringify(components(designerTools(call))) })
  },
  'news/marquee/queryAll': (): NewsFlash[] => newsFlashes(),
  'news/marquee/findMarqueeById'({ fields }) {
    // The list calls the time `createTimeFormat`, the detail `createTime`, with the same value. An
    // id that isn't among the flashes is left to `byId`.
    const { _id, title, createTimeFormat } = byId(newsFlashes(), fields.marqueeId)
    return { _id, title, createTime: createTimeFormat, content: `<p>${title}。</p><p>集团总值班室</p>` }
  },
}

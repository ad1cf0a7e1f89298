/*
 * Supplies the articles and documents of the tenant's modules and lets officers publish new
 * articles. A category gets texts written for it where its code has some, and otherwise a stretch
 * of a shared pool. The endpoints page through these lists and pass counted along, which ties the
 * rows to the readings noted for the tenant. Publishing puts the record at the front of
 * moduleNews, so this relies on getting the same array for a tenant on every call; the news at the
 * top and the statistics read that array too.
 */
import type { ArticleRecord, DocumentRecord } from '../../src/custom_pages/rows/listed_article'
import { byId, done, type Endpoints, filter, listed, needFields, page, query, Refusal, result } from '../answers'
import { articles } from '../home/articles'
import { counted, noteReading } from '../mine/readings'
import { storeDrawing } from '../phone/files'
import { drawing, type Motif } from '../pictures/drawings'
import { type FunctionModule, functionModules } from '../tenant/function_modules'
import { daysAgo, lines, recordId, recordsOf, takeFrom } from '../tenant/module_records'
import type { Tenant } from '../tenant/tenant'

/** What a module writes about, where the group's common news would not do. */
const own: Record<string, string> = {
  GHGongHuiYaoWen: `
工会慰问一线装卸班组|高温津贴和清凉用品送到每一个作业点，班组长当场反映的问题三天内答复。|port
职工代表大会审议通过食堂改造方案|一百二十名代表投票，改造从下月开始，分两期完成。|people
职工书屋新增图书两千册|书目由职工投票选出，夜班职工也能凭工牌自助借阅。|book
法律咨询日走进物流园区|律师现场解答劳动合同、工伤和住房公积金问题。|city
困难职工帮扶名单公示|本次帮扶十六户，公示期七天，如有意见请向工会反映。|`,
  GQTTuanQingKuaiBao: `
青年突击队完成雨季设备检修|三十名团员连续五个周末上岗，提前排除隐患四十二处。|tower
“码头小讲师”走进社区小学|团员用模型向孩子们讲解集装箱怎样漂洋过海。|port
团支部换届工作全部完成|二十一个团支部选出新一届委员，平均年龄二十六岁。|flag
青年创新大赛报名开始|今年增设绿色港口专题，优秀方案直接进入试点。|city`,
  GHHuoDongJianYing: `
职工篮球赛圆满落幕|调度中心队以两分优势夺冠，赛后两队一起合影。|people
走进江岸湿地公园|六十户职工家庭沿着木栈道认识了十五种水鸟。|farm
合唱排练花絮|离演出还有一周，低音部终于找准了调子。|bridge`,
  huoDongJiLu: `
防汛演练活动记录|全程四十分钟，沙袋堆码、物资转运、人员撤离三个科目全部达标。|tower
义务植树活动记录|五十名党员栽下香樟一百二十棵，每棵树都有责任人。|farm
参观江岸纪念馆活动记录|在老照片前，退休职工讲起当年护厂的故事。|flag`,
  anQuanJiaoYu: `
从一次险情看班前会的作用|事情只差十秒。复盘发现，班前会上的一句提醒救了两个人。|port
安全责任清单怎样写才管用|一岗一单，写清楚看什么、多久看一次、发现了找谁。|book
高处作业的七个细节|挂钩、踏板、风速，每一个细节背后都有教训。|bridge`,
}

/** Which columns of the group's news suit a category. */
const columns: Record<string, string[]> = {
  jiCengDongTai: ['港口党建', '文化生活'],
  liLunWenZhang: ['理论学习', '学习贯彻主题教育专栏'],
  zhuTiXueXi: ['学习贯彻主题教育专栏'],
  qingFengJiangAn: ['清风江岸'],
  jingShiJiaoYu: ['清风江岸'],
  xianFengGuShi: ['先锋人物'],
  dangWuGongZuoZhe: ['先锋人物', '党员教育培训之窗'],
  dangXingWenZhang: ['理论学习'],
  zhiBuFengCai: ['港口党建', '先锋人物'],
  dyhGangKou: ['港口党建'],
  dyhLiLun: ['理论学习'],
  dyhQingFeng: ['清风江岸'],
  dyhXianFeng: ['先锋人物'],
  dyhPeiXun: ['党员教育培训之窗'],
}

/**
 * Beyond what the app shows, an article keeps the category it stands in and a label.
 */
interface ModuleArticle extends ArticleRecord {
  categoryName: string
  /**
   * One of '1' to '3', the same ids that the labels of subscription accounts have.
   */
  labelId: string
}

/**
 * Texts in `own` win over the pool. Without them, the columns of the category narrow the pool and
 * it is read from its start; a category with no columns uses the whole pool from place * 7 on, so
 * that such categories differ.
 */
function newsOf(category: FunctionModule, place: number, tenant: Tenant): ModuleArticle[] {
  const written = own[category.actCode]
  const names = columns[category.actCode]
  const pool = articles(tenant).filter(({ categoryName }) => !names || names.includes(categoryName))
  // An empty motif comes back as an empty string and travels on as "no picture". The record id in
  // the file name keeps the pictures of different articles apart.
  const picture = (at: number, motif: string) =>
    motif && storeDrawing(`news${recordId(category, at)}`, drawing(motif as Motif, at % 2 ? 'gold' : 'day'))
  const found = written
    ? lines(written).map(([title, summary, motif], at) => {
        // List picture and banner share one file. The reading times fall by 17 an article and stay
        // positive for eight of them: the eighth gets 1, a ninth would get -16.
        const banner = picture(at, motif)
        return { title, summary, content: `<p>${summary}</p>`, logo: banner, banner, times: 120 - at * 17 }
      })
    : takeFrom(pool, names ? 0 : place * 7, category.actCode === 'jiTuanYaoWen' ? 32 : 12)
  // Gives both sources the same final shape. An article with an empty summary gets empty content
  // as well. The banner is tested against the logo of the source, so position 3, whose logo is
  // replaced by a word, still keeps its banner. At place 1 that article is dated 7 days back, from
  // 3 * 2 + 1.
  return found.map(({ title, summary, content, logo, banner, times }, at) => ({
    _id: recordId(category, at),
    categoryId: category._id,
    categoryName: category.name,
    labelId: `${(at % 3) + 1}`,
    title,
    realContent: summary && content,
    // Older records say in letters that they have no picture for the list.
    logo: at % 6 === 3 ? 'undefined' : logo,
    banner: logo && banner,
    createTime: daysAgo(at * 2 + (place % 3)),
    times,
  }))
}

/** Articles of the tenant's modules (1) and records of what was done (7). */
export const moduleNews = recordsOf([1, 7], newsOf)

/**
 * Made by the same function but kept as a list of its own, so nothing published into moduleNews
 * appears here.
 */
export const libraryNews = recordsOf([18], newsOf)

/**
 * Titles and synopses for the categories that need particular documents, keyed by their code;
 * other categories draw on documentPool.
 */
const documentNames: Record<string, string> = {
  jiangHuaJingShen: `
在集团年中工作会议上的讲话|把已有的成绩放在一边，先说三个没有做好的地方。
在新党员宣誓仪式上的讲话|一句誓词，一生作答。
在安全生产专题会上的讲话|安全没有“差不多”，只有“行”和“不行”。
在青年干部座谈会上的讲话|到最忙的码头去，到最难的项目去。
在结对共建签约仪式上的讲话|两个支部结对，是两群人互相学习的开始。`,
  dangNeiFaGui: `
党支部工作条例导读|支部的任务、组织设置、工作机制，一条一条讲清楚。
党员教育管理工作条例要点|教育、管理、监督、服务四个方面的主要规定。
发展党员工作流程图|五个阶段二十五个步骤，附各步骤所需材料。
党费收缴使用管理办法|标准怎么定，时间怎么算，用途怎么公开。`,
  zuZhiGongZuo: `
支部换届选举工作手册|从报告请示到结果报批，附全部文书样式。
组织生活会操作指引|会前、会中、会后三十个要点。
党员积分管理办法（试行）|积分项目、审核程序和结果运用。`,
  jiLvJianDu: `
婚丧喜庆事宜报告制度|什么事要报告、什么时候报告、向谁报告。
公务用车管理细则|派车、用车、停车全程留痕。`,
  DYGLDangZhangWenDa: `
党员的八项义务是什么|逐条解释，附身边的例子。
党员享有哪些权利|八项权利怎样行使，遇到问题向谁反映。
预备期怎样计算|从支部大会通过之日算起，为期一年。
什么情况下可以延长预备期|条件、程序和时限。`,
}

/**
 * Twelve documents, which is also the largest number that a category takes from here.
 */
const documentPool = lines(`
党员应知应会手册|基本知识、基本制度、基本流程，一册读完。
组织关系接转办事指南|系统内外转接的办理步骤和常见问题。
港口安全作业规程汇编|按工种编排，可直接用于班前学习。
新入职员工学习资料|企业历史、规章制度和职业道德。
干部选拔任用工作问答|动议、推荐、考察、决定、任职五个环节。
年度考核办法|考核内容、等次和结果运用。
教育培训学时登记说明|线上线下学时怎样认定。
工作通报（重点工作）|六项重点工作进展和下一步安排。
工作通报（目标任务）|各单位目标完成情况。
先进典型材料汇编|十二个支部、三十位党员的故事。
红色教育基地参观指南|开放时间、预约方式和讲解路线。
廉洁从业规定解读|八个不准，逐条说明。`)

/**
 * Here classIds holds the category's id, where articles call it categoryId.
 */
export const moduleDocuments = recordsOf<DocumentRecord & { classIds: string }>([15, 16], (category, place) => {
  const written = documentNames[category.actCode]
  // The count runs from 6 to 12, so no category asks for more than the pool holds: place 1 takes 9
  // documents from index 5, place 2 takes 12 from index 10.
  const found = written ? lines(written) : takeFrom(documentPool, place * 5, 6 + ((place * 3) % 7))
  return found.map(([name, synopsis], at) => ({
    _id: recordId(category, at),
    classIds: category._id,
    name,
    synopsis: `<p>${synopsis}</p>`,
    logo: '',
    banner: '',
    createTime: daysAgo(at * 9 + place),
    times: 340 - at * 23 + place * 7,
  }))
})

/**
 * The answers differ in shape: the documents put the outcome of query inside result, while the two
 * article lists hand over page or query as it is. Callers depend on that difference.
 */
export const moduleArticles: Endpoints = {
  'reuseSimilarNews/query': ({ tenant, fields }) =>
    page(filter(moduleNews(tenant), fields, ['type']), fields, counted(tenant)),
  /** An article about an activity, with its pictures below the text. */
  'reuseSimilarNews/upsert'({ tenant, user, fields, origin }) {
    // Every check stands before the first change, so a refused article leaves the list as it was.
    const { categoryId, title, realContent, logo = '', banner = '' } = fields
    needFields(fields, ['title', 'realContent'], '请填写标题和内容')
    const category = byId(functionModules(tenant), categoryId, '栏目已不存在')
    if (!user.officer) throw new Refusal('没有在这个栏目发布的权限')
    // Each picture becomes a paragraph that is appended to the text. With no pictures the join
    // gives an empty string and the text stays unchanged.
    const pictures = listed(fields.activityImgStrs).map(id => `<p><img src="${origin}files/${id}"></p>`)
    // The front of the list is where the newest article belongs, and getStickNewList takes its
    // four from there.
    moduleNews(tenant).unshift({
      _id: tenant.newId(),
      categoryId,
      categoryName: category.name,
      labelId: '1',
      title,
      logo,
      banner,
      realContent: realContent + pictures.join(''),
      createTime: daysAgo(0),
      times: 0,
    })
    return result(null)
  },
  /** The news that a module keeps at its top; one of them has no picture. */
  'reuseSimilarNews/getStickNewList'({ tenant, fields }) {
    // Matching by prefix takes in a module together with the modules whose ids begin with its own,
    // so the id of a parent also finds the news of its categories. This holds only while ids are
    // built that way.
    const within = functionModules(tenant).filter(({ _id }) => _id.startsWith(fields.categoryId))
    const found = moduleNews(tenant).filter(({ categoryId }) => within.some(({ _id }) => _id === categoryId))
    return result(
      found.slice(0, 4).map(({ _id, title, banner }, at) => ({ _id, title, banner: at === 3 ? '' : banner })),
    )
  },
  'libraryNews/findNewsByFunId': ({ tenant, fields }) => query(libraryNews(tenant), fields, counted(tenant)),
  'docData/queryByCatId': ({ tenant, fields }) => result(query(moduleDocuments(tenant), fields, counted(tenant))),
  /** The time that a member spent on an article of a module. */
  'app/score/newinserRecord'(call) {
    noteReading(call, '99')
    return done
  },
}

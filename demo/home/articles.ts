/*
 * Builds a tenant's news articles from a table of text lines and answers the news lists from them.
 * Each line becomes an article with a drawn picture, and its id, date and reading count follow
 * from its position in the table. The endpoints filter or sort that list and turn articles into
 * list items through newsItem, where the stored count gives way to the one from timesRead.
 * Categories and articles are tied by position, so moving a line or a category changes ids.
 */
import dayjs from 'dayjs'
import type { NewsItem } from '../../src/community/lists/news_items'
import type { Category } from '../../src/home/revised_home'
import { collection, type Endpoints, page } from '../answers'
import { timesRead } from '../mine/readings'
import { storeDrawing } from '../phone/files'
import { drawing, type Motif, type Sky } from '../pictures/drawings'
import type { Tenant } from '../tenant/tenant'

export interface Article {
  _id: string
  /** 0 the tenant's own, 1 from the news library. */
  type: number
  /**
   * 500 plus the position of the category; findNewsAllCategories computes the same ids on its own,
   * so both places have to change together.
   */
  categoryId: string
  categoryName: string
  title: string
  /** A summary, which some articles do without. */
  summary: string
  /** Markup. */
  content: string
  /** File ids of the pictures; some articles have none for the list. */
  logo: string
  /**
   * File id of the drawing. It is set for every article, also where `logo` is empty.
   */
  banner: string
  createTime: string
  /** Readings before this server began to count. */
  times: number
}

/** One article a line, the newest first: title, summary, motif. */
const categories: { name: string; type: number; articles: string }[] = [
  {
    name: '头条要闻',
    type: 0,
    articles: `
集团党委召开党建工作会议|会议回顾了近期的工作，部署十项重点任务，六个党总支作交流发言。|people
三号码头自动化改造提前完工|党员突击队连续奋战四十天，新泊位的装卸效率提高近三成。|port
江岸大桥维护工程党旗飘扬|工程党总支把支部建在项目上，每个关键工序都有党员带头。|bridge
集团表彰一批先进基层党组织|十二个党支部和三十名党员受到表彰，他们的故事在会上一一讲述。|medal
防汛一线筑起红色堤坝|水位上涨后两小时内，八十名党员到达各自的岗位。|tower
铁水联运专列首次发车|物流党总支联合沿线单位，让货物从船上直接换乘火车。|train
党委理论学习中心组集体学习|学习围绕安全生产和高质量发展展开，成员结合分管工作谈体会。|book
结对共建送技术下乡|科技党总支为结对村装上了灌溉监测设备，田间用水一目了然。|farm
新一届支部委员会全部选举产生|二十四个党支部按期换届，平均年龄比上届下降三岁。|flag
全年货物吞吐量再创新高|港口昼夜作业，客户满意度连续五年上升。|port
滨江新办公区正式启用|办事大厅设党员服务岗，二十八项业务一次办完。|city
集团与地方政府签署合作协议||city`,
  },
  {
    name: '港口党建',
    type: 0,
    articles: `
装卸一队党支部把党课搬上码头|班前十五分钟，老党员结合当天的作业讲安全、讲责任。|port
拖轮党支部建立水上党员责任区|每条拖轮设一名党员安全员，全年零事故。|tower
调度中心推行党员示范岗|示范岗平均响应时间缩短到三分钟以内。|city
仓储党支部开展岗位练兵|叉车、盘点、打包三个项目，比的是速度，更是细心。|people
运输车队党支部夜访驾驶员之家|支部委员带去热汤和慰问，也带回了九条改进建议。|train`,
  },
  {
    name: '理论学习',
    type: 1,
    articles: `
如何写好一份入党申请书|从动机、认识到决心，三个部分各写什么，常见的问题有哪些。|book
一图读懂支部工作的基本制度|三会一课、组织生活会、民主评议、谈心谈话，各在什么时候开展。|flag
组织生活会怎样开出质量|会前谈透、会上说真、会后改实，三个环节缺一不可。|people
从一条江看百年港口变迁|从肩挑背扛到远程操控，几代码头工人写下的历史。|bridge
青年党员读书方法谈|带着问题读，读完讲一遍，再到工作里用一次。|book`,
  },
  {
    name: '党员教育培训之窗',
    type: 0,
    articles: `
新党员培训班开班|三十二名新党员将用五天时间学习党章、参观基地、走进班组。|people
支部书记讲坛第六期预告|本期主题是怎样把矛盾化解在班组，欢迎提前提交问题。|flag
线上学习平台新增二十门课程|课程涵盖理论、安全、法律和心理健康，手机上随时可学。||
红色教育基地现场教学|学员们沿着旧船厂的路线，听讲解员讲述当年的护厂故事。|tower
党务工作者业务测试结果公布|参加测试的同志平均得分八十九分，发展党员流程仍是易错点。|medal`,
  },
  {
    name: '学习贯彻主题教育专栏',
    type: 0,
    articles: `
主题教育读书班顺利结业|七天集中学习，形成调研课题十五个。|book
调查研究走进最远的作业点|党委成员分头走访，现场解决饮水、通勤等六个问题。|farm
为群众办实事清单第二批公布|食堂延时、班车加密、母婴室改造，件件有时限。|people
学思想、强党性、重实践、建新功|各支部以不同形式交流学习心得。|flag
从问题清单到成效清单|整改完成率达到九成六，余下事项已明确责任人。|city`,
  },
  {
    name: '先锋人物',
    type: 0,
    articles: `
守灯塔的人|二十六年，他点亮航标九千多次，没有一次迟到。|tower
桥吊上的女司机|四十米高空，她用毫米级的精度把集装箱放到船上。|port
把实验室搬到机房的工程师|为了找出一个故障，她在数据中心连续守了三个夜班。|city
老班长的工具箱|退休前，他把四十年的经验写成了三本笔记，留给徒弟。|medal
食堂里的党员掌勺人|凌晨四点的灯光，是一线职工一天里的第一份温暖。|farm`,
  },
  {
    name: '清风江岸',
    type: 0,
    articles: `
廉洁家书征集活动启动|写给家人的一封信，也是写给自己的提醒。|lotus
节日期间廉洁提醒|守住小节，过一个清清爽爽的假期。|lotus
警示教育月安排公布|观看一部片、参观一个基地、开展一次谈话。|book
采购流程新增三道公开环节|需求、评审、结果全部上网，人人可以监督。|city
一碗面的故事|老会计坚持付清的那碗面钱，成了支部里的一堂课。|lotus`,
  },
  {
    name: '文化生活',
    type: 0,
    articles: `
职工合唱团唱响江畔之夜|八支队伍同台，压轴曲目由老中青三代党员共同演唱。|bridge
周末健步走报名开始|沿江八公里，终点有热茶和纪念章。|farm
摄影展：我镜头里的港口|一百二十幅作品，记录清晨、深夜和每一次靠泊。|port
乘着列车去看海|工会组织的一日游路线出炉，家属可以同行。|train
离退休支部的书法课|每周三下午，笔墨之间话当年。||`,
  },
]

/**
 * There are seven skies and an article moves on by two, so a category goes through all seven
 * before one returns.
 */
const skies: Sky[] = ['dawn', 'day', 'gold', 'sea', 'paper', 'field', 'dusk']

const body = (title: string, summary: string) =>
  `<p>${summary || title}</p><p>活动由集团党委统一安排，各党总支结合实际组织实施。参加的同志表示，要把学到的、看到的带回岗位，从身边的小事做起。</p><p>下一步，各党支部将总结经验，公布进展，欢迎党员群众提出意见和建议。</p>`

/**
 * The result is grouped by category, and newest first only within a category. The sliders rely on
 * that order.
 */
export const articles = collection((): Article[] =>
  categories.flatMap(({ name, type, articles }, category) =>
    articles
      .trim()
      .split('\n')
      .map((line, at) => {
        // An omitted part comes out as an empty string and not as undefined: "title||city" has no
        // summary, and a line that ends in "||" has no motif.
        const [title, summary, motif] = line.split('|')
        // Each category has a hundred ids to itself: the fourth line of the third category gets
        // 5001 + 200 + 3 = 5204. More than a hundred lines would run into the next category.
        const _id = `${5001 + category * 100 + at}`
        // Without a motif the flag is drawn. The test is `||` because the missing motif is an
        // empty string, which `??` would let through.
        const banner = storeDrawing(
          `article${_id}`,
          drawing((motif || 'flag') as Motif, skies[(category + at * 2) % skies.length]),
        )
        return {
          _id,
          type,
          categoryId: `${500 + category}`,
          categoryName: name,
          title,
          summary,
          content: body(title, summary),
          logo: motif ? banner : '',
          banner,
          createTime: dayjs()
            .subtract(at * 3 + category, 'day')
            .format('YYYY-MM-DD'),
          times: 860 - at * 57 + ((category * 131) % 300),
        }
      }),
  ),
)

/**
 * Takes the tenant first, so that what remains is a function of one article, which is what `page`
 * is handed.
 */
const newsItem =
  (tenant: Tenant) =>
  (article: Article): NewsItem => {
    const { _id, type, title, logo, summary, categoryName, createTime } = article
    const times = timesRead(tenant, article)
    return { typeId: _id, type, title, logo, shrcontent: summary, categoryName, releaseTime: createTime, times }
  }

export const news: Endpoints = {
  'newsInteg/findNewsAllCategories': ({ tenant }): Category[] =>
    categories.map(({ name }, at) => {
      // The first of these is the newest of its category. It shows its banner, since its logo may
      // be empty; a category without articles gets no slider.
      const own = articles(tenant).filter(({ categoryName }) => categoryName === name)
      return {
        _id: `${500 + at}`,
        name,
        sliders: own.slice(0, 1).map(({ _id, banner, title }) => ({ _id, banner, title })),
      }
    }),
  'newsInteg/findNewsByCategoryId'({ tenant, fields }) {
    // A missing title becomes an empty string, which every title includes, so the search then
    // leaves nothing out. The id "All" switches off the category test.
    const { categoryId, title = '' } = fields
    const found = articles(tenant).filter(
      article => (categoryId === 'All' || article.categoryId === categoryId) && article.title.includes(title),
    )
    return page(found, fields, newsItem(tenant))
  },
  'newsInteg/findhotNewsByCategoryId'({ tenant, fields }) {
    // Sorts a copy, because sorting works in place and would disturb the order that the sliders
    // depend on.
    const hot = [...articles(tenant)].sort((a, b) => timesRead(tenant, b) - timesRead(tenant, a))
    return page(hot, fields, newsItem(tenant))
  },
}

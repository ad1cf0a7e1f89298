/*
 * Serves reading themes that open one article a day, with their comments and likes. What a user
 * may open is worked out on each call from the date, the theme's preset count of read days and the
 * finished days recorded here. The list of days, the article and the finishing of an article share
 * that one decision, so they agree on what is open. An article's id is made of the theme's id and
 * the day's number, which is enough to find it again.
 */
import dayjs from 'dayjs'
import {
  articleType,
  type DayReading,
  type ReadingComment,
  type ReadingDay,
  type ReadingTheme,
} from '../../src/courses/reading/reading_record'
import { byId, type Call, collection, type Endpoints, page, Refusal, result } from '../answers'
import { commentsOn, givers, social } from '../community/social'
import { pointsFor } from '../mine/point_rules'
import { storeDrawing } from '../phone/files'
import { drawing, type Motif } from '../pictures/drawings'
import { lines } from '../tenant/module_records'

/** A theme, on which day from the start it begins, how many days everyone has read, and an article for each day. */
interface Written {
  _id: string
  name: string
  /**
   * An empty motif means that the theme has no logo.
   */
  motif: string
  /**
   * Counted from today, negative once begun: -5 makes today the sixth day, and with fifteen
   * articles the last day is nine days ahead.
   */
  begins: number
  /**
   * These days count as read for whoever asks, without any entry in `finishedDays`.
   */
  read: number
  about: string
  /**
   * One article a line, title before text. The number of lines is also the theme's length, so
   * adding a line moves its end date and can change its status.
   */
  days: string
}

const written: Written[] = [
  {
    _id: '6801',
    name: '十五天读懂一座港',
    motif: 'port',
    begins: -5,
    read: 2,
    about:
      '<p>每天一篇短文，从一块石头、一盏灯、一条船讲起。读完当天的文章，就能得到积分。</p><p><strong>请在活动期间每天完成一篇。</strong></p>',
    days: `
江边的第一块条石|一百多年前，第一块条石落在江边时，没有人想到它会托起一座港。老码头的台阶有七十二级，挑夫们一天要走上百趟。
挑夫的号子|号子有快有慢，快的时候是抢潮水，慢的时候是过跳板。领号的人走在最前面，也最先看见危险。
灯塔里的日记|守塔人的日记只有天气、风向和船名，偶尔有一句：今天想家。
夜校的煤油灯|白天扛包，晚上识字。第一堂课只教了四个字：我们工人。
护厂的那一夜|三十六个人守着机器，从天黑守到天亮。天亮时，机器又转了起来。
第一台桥吊|图纸从三个城市寄来，零件在五个车间里做成。开机那天，全港的人都来了。
女子理货班|她们记箱号不用本子，一条船两百个箱子，从头背到尾，一个不差。
一根缆绳的来历|缆绳断过一次，从那以后，每一根都有自己的档案。
台风来的时候|八十条小船在天黑前全部进港。最后一条进来时，风已经到了。
食堂的早班|凌晨四点的第一锅粥，是给下夜班的人留的。
铁轨修到码头|货物从船上直接上了火车，路上少走了三天。
老班长的算盘|他说，电脑会错，手也会错，两个都算一遍就不错了。
江水变清了|岸电接通以后，靠港的船不再冒烟。江豚回来了。
远程操控的第一天|她离开了四十米高的驾驶室，坐进明亮的大厅，手心还是出了汗。
写给一百年后的信|如果你读到这封信，请去江边看看那块条石还在不在。`,
  },
  {
    _id: '6802',
    name: '身边的榜样',
    motif: 'medal',
    begins: 9,
    read: 0,
    about: '<p>三位同志，三个故事。活动开始后每天开放一篇。</p>',
    days: `
守灯塔的人|二十六年，他点亮航标九千多次。
桥吊上的女司机|四十米高空，毫米级的精度。
食堂里的掌勺人|一线职工一天里的第一份温暖。`,
  },
  {
    _id: '6803',
    name: '廉洁文化读书周',
    motif: '',
    begins: -40,
    read: 3,
    about: '<p>五篇小故事，读读前人怎样过好“廉”字关。</p>',
    days: `
一碗面的钱|老会计坚持付清了那碗面钱。
退回去的茶叶|茶叶退了回去，谢意留了下来。
公家的信纸|家信要用自己买的纸写。
两盏油灯|办公事点一盏，写家信点另一盏。
门前的井|井是大家的，谁家都不许加盖。`,
  },
]

/** The days go on while this server runs, and the themes with them. */
const themes = collection(() =>
  written.map(theme => ({ ...theme, first: dayjs().startOf('day').add(theme.begins, 'day') })),
)

type Theme = ReturnType<typeof themes>[number]

/**
 * `day` counts from 0, so the first day is `first` itself and the last one is the length less one.
 */
const format = ({ first }: Theme, day: number) => first.add(day, 'day').format('YYYY.MM.DD')

/** Which of its days today is, counted from 0. */
const today = ({ first }: Theme) => dayjs().startOf('day').diff(first, 'day')

const length = ({ days }: Theme) => lines(days).length

/** 0 running, 1 not begun, 2 over. */
const statusOf = (theme: Theme) => (today(theme) < 0 ? 1 : today(theme) < length(theme) ? 0 : 2)

/**
 * Both dates are inclusive: five articles begun 40 days ago end 36 days ago. `status` goes out as
 * text although it is worked out as a number.
 */
const themeRecord = (theme: Theme): ReadingTheme => ({
  _id: theme._id,
  name: theme.name,
  logo: theme.motif && storeDrawing(`reading${theme._id}`, drawing(theme.motif as Motif, 'dawn')),
  formStarTime: format(theme, 0),
  formEndTime: format(theme, length(theme) - 1),
  status: String(statusOf(theme)),
})

/** Who has read which day since this server began. */
export const finishedDays = collection((): { userId: string; dayId: string; createTime: string }[] => [])

/**
 * `at` counts from 0 but the id from 01, so position 2 of theme 6801 is "680103". `reading` takes
 * the id apart after four characters, so theme ids must keep that length.
 */
const dayId = (theme: Theme, at: number) => `${theme._id}${String(at + 1).padStart(2, '0')}`

/**
 * The preset count is tested first; beyond it, a day needs an entry of this very user.
 */
const hasRead = ({ tenant, user }: Call, theme: Theme, at: number) =>
  at < theme.read || finishedDays(tenant).some(day => day.userId === user._id && day.dayId === dayId(theme, at))

/** The next day opens when the one before has been read, but none before its date, and none once the theme is over. */
function stateOf(call: Call, theme: Theme, at: number): 1 | 0 | -1 {
  // Tested before any date, so an article that has been read can still be opened after the theme
  // is over.
  if (hasRead(call, theme, at)) return 1
  // In theme 6801 two days are preset and today is position 5. Position 2 is therefore open and 3
  // is shut until 2 is read, after which a reader can catch up as far as 5. The first day has none
  // before it, hence `!at`.
  const open = statusOf(theme) === 0 && at <= today(theme) && (!at || hasRead(call, theme, at - 1))
  return open ? 0 : -1
}

const days = (call: Call, theme: Theme): ReadingDay[] =>
  lines(theme.days).map(([title], at) => ({
    _id: dayId(theme, at),
    title,
    integral: pointsFor(articleType),
    weReader: stateOf(call, theme, at),
  }))

/**
 * Stored once when the module loads; the long articles of all themes share it.
 */
const picture = storeDrawing('readingHarbour', drawing('port', 'sea'))

const afterwords = [
  '这是港史馆里一段有名的讲解。',
  '讲解员说，听的人常常在这里停下来，很久不说话。',
  '请你也停一停，想一想：如果当时是你，会怎么做？',
]

/** Every other article is long, and takes its time. */
function reading(call: Call) {
  const { newsId } = call.fields
  const theme = byId(themes(call.tenant), newsId.slice(0, 4))
  // Undoes `dayId`: "680103" gives 2. Text that is no number gives NaN, which finds no line and
  // ends in the refusal below.
  const at = Number(newsId.slice(4)) - 1
  // The empty fallback lets an unknown day reach the refusal instead of failing while it is taken
  // apart.
  const [title, text] = lines(theme.days)[at] ?? []
  if (!title) throw new Refusal('内容不存在或已被删除')
  const state = stateOf(call, theme, at)
  if (state < 0) throw new Refusal('这一天的阅读还没有开放')
  // Positions count from 0, so the first, third and fifth articles are the long ones, with a
  // picture and the afterwords.
  const long = at % 2 === 0
  const content = [text, ...(long ? [`<img src="${call.origin}files/${picture}" alt="">`, ...afterwords] : [])]
  return {
    entity: { _id: newsId, title, content: content.map(part => `<p>${part}</p>`).join(''), readTime: long ? 8 : 3 },
    data: [{ type: state === 1 ? '1' : '0' }],
  } satisfies DayReading
}

/**
 * `zaned` tells whether the asking user, not the comment's author, is among those who liked it.
 */
const commentRecords = ({ tenant, user, fields }: Call): ReadingComment[] =>
  commentsOn(tenant, articleType, fields.typeId).map(({ _id, userId, createTime, content }) => {
    // An author who can't be found leaves an empty name, and the comment is still listed.
    const author = tenant.person(userId)
    const zaned = givers(tenant, 'zan', 100, _id).has(user._id)
    return { _id, userName: author?.name ?? '', userAvatar: author?.avatar, createTime, content, zaned }
  })

export const readingChallenge: Endpoints = {
  'wx/readTheme/query': ({ tenant, fields }) => result(page(themes(tenant), fields, themeRecord)),
  'wx/readTheme/findById'({ tenant, fields }) {
    const theme = byId(themes(tenant), fields.readThemeId)
    return result({ ...themeRecord(theme), content: theme.about })
  },
  'wx/diurNews/queryManual': call =>
    result(page(days(call, byId(themes(call.tenant), call.fields['readTheme._id'])), { size: call.fields.size })),
  'wx/diurRecords/findById': reading,
  'wx/diurRecords/finishRead'(call) {
    // Going through `reading` applies the same refusals as opening the article, so a day that is
    // still shut can't be finished.
    const { entity, data } = reading(call)
    // '0' means not yet read. Finishing a second time, or finishing a preset day, adds no entry,
    // so a user has at most one for each day.
    if (data[0].type === '0') {
      const createTime = dayjs().format('YYYY-MM-DD HH:mm:ss')
      finishedDays(call.tenant).push({ userId: call.user._id, dayId: entity._id, createTime })
    }
    return result(null)
  },
  'wx/comment/query': call => result(commentRecords(call)),
  'wx/comment/add': social['comment/add'],
  'wx/comment/reply': social['comment/reply'],
  'wx/zan/addZan': call => result(social['zan/addZan'](call)),
  'wx/zan/deleZan': call => result(social['zan/deleZan'](call)),
}

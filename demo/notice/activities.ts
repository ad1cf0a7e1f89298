/*
 * Keeps activities per tenant and serves them to both editions: listing, launching, viewing,
 * enrolling, signing in and writing up the result. The store starts with samples dated around the
 * present; save adds new ones at the front. Handlers fetch the stored object through activityOf
 * and change it in place, while record turns it into the answer, working out the states from the
 * clock at that moment. Enrolling has to come before signing in, as a sign-in only marks an
 * existing entry in people.
 */
import dayjs from 'dayjs'
import type { ActivityRecord, EnrollRecord } from '../../src/notice/activities/activity_record'
import {
  byId,
  type Call,
  type Endpoints,
  filter,
  listed,
  needFields,
  needPerson,
  page,
  Refusal,
  result,
} from '../answers'
import { storeDrawing } from '../phone/files'
import { notifyPerson } from '../phone/phones'
import { drawing, type Motif } from '../pictures/drawings'
import { functionModules } from '../tenant/function_modules'
import { daysAgo, lines, recordId, recordsOf, stamp, takeFrom } from '../tenant/module_records'
import { needRole } from '../tenant/roles'
import type { Person, Tenant } from '../tenant/tenant'
import { signInEndpoints, ticketTypes } from '../tenant/tickets'

/** An activity of either edition; its states follow from its people and the clock. */
interface Activity {
  _id: string
  categoryId: string
  /** The organisation system. */
  type: number
  title: string
  address: string
  content: string
  logo: string
  banner: string
  userId: string
  /** Local time, as the forms write it. */
  start: string
  end: string
  /** From when till when one can enrol. */
  createTime: string
  enrollUntil: string
  /**
   * Left out means that any number may enrol.
   */
  places?: number
  /** Only these take part; everybody may when it is left out. */
  invited?: string[]
  /** Who has enrolled, and when they signed in. */
  people: { userId: string; signed?: string }[]
  /** Views from before, and who has looked at it since. */
  times: number
  /**
   * A set, so somebody who looks twice counts once; the views shown are times plus its size.
   */
  viewers: Set<string>
  activitRecoud: string
  images: string[]
}

const everybody = 3
const chosenPeople = 6
const kinds = [everybody, chosenPeople]

/** Title, place, motif of the picture. */
const activityLines = lines(`
沿江志愿清洁日|江滩公园三号门|farm
青年读书分享会|职工书屋|book
滨江健步走|滨江步道起点广场|bridge
防汛演练观摩|一号泵房|tower
结对村助农采摘|红岭村果园|farm
职工篮球友谊赛|职工活动中心|people
参观江岸纪念馆|江岸纪念馆南门|flag
急救知识实操课|培训中心二楼|
家庭开放日：爸爸妈妈的码头|三号码头|port
敬老院探访|长河敬老院|people
摄影采风：清晨的港口|港区观景台|port
义务献血|行政楼前广场|medal`)

/** When the activities of a category begin: later ones first, one about to begin, the others over. */
const begins = (at: number) =>
  at === 2
    ? dayjs().add(20, 'minute')
    : dayjs()
        .add(12 - at * 6, 'day')
        .hour(9)
        .minute(0)

const described = (title: string, address: string) =>
  `<p><strong>${title}</strong>欢迎大家参加。</p><p>请提前十分钟到${address}集合，穿方便活动的衣服和鞋子。</p><ol><li>签到，领取物品；</li><li>分组活动；</li><li>合影留念。</li></ol>`

/**
 * Samples for the categories of both kinds; the place of a category shifts titles, organisers and
 * numbers of people so that the lists differ. Place 0 asks for twelve, place 1 for five.
 */
export const activities = recordsOf<Activity>(kinds, (category, place, tenant) => {
  const users = ['1', '2', '3', '4'].flatMap(end => tenant.account(`1380000000${end}`) ?? [])
  const organisers = users.filter(({ officer }) => officer)
  return takeFrom(activityLines, place * 3, place ? 4 + (place % 5) : 12).map(([title, address, motif], at) => {
    const start = begins(at)
    const end = start.add(150, 'minute')
    // With begins, entries 0 to 2 lie ahead and those from 3 on are over: entry 3 began six days
    // ago at nine.
    const over = dayjs().isAfter(end)
    const picture = (sky: 'sea' | 'dawn' | 'gold') =>
      storeDrawing(`activity${motif || 'star'}${sky}`, drawing((motif || 'people') as Motif, sky))
    const banner = motif && picture(at % 2 ? 'sea' : 'dawn')
    // Those that a newcomer signs in as belong to it, and have enrolled for some.
    const invited = [...new Set([...users, ...takeFrom(tenant.people, 0, 60)])]
    // Asks for 8 to 53 people: entry 1 at place 0 gets 8 + 11 = 19.
    const coming = takeFrom(invited, (at + place) % 6, 8 + ((at * 11 + place * 5) % 46))
    // Entries 4, 7 and 10 are over without a record; 3 and 11 get pictures but no text.
    const written = over && at % 3 !== 1
    const closed = at === 0 && place % 3 === 2
    return {
      _id: recordId(category, at),
      categoryId: category._id,
      type: category.frameworkType,
      title,
      address,
      content: described(title, address),
      logo: at % 4 === 2 ? '' : banner,
      banner,
      userId: organisers[(at + place) % organisers.length]._id,
      start: stamp(start),
      end: stamp(end),
      createTime: daysAgo(closed ? 4 : at * 6),
      // Enrolling for one of them is over already, and another is full.
      enrollUntil: stamp(closed ? dayjs().subtract(1, 'day') : end),
      places: at === 1 && place % 3 === 0 ? coming.length : undefined,
      invited: category.functionType === chosenPeople ? invited.map(({ _id }) => _id) : undefined,
      people: coming.map(({ _id }, person) => ({
        userId: _id,
        signed: over && person % 6 !== 4 ? stamp(start) : undefined,
      })),
      times: coming.length * 7,
      viewers: new Set(),
      activitRecoud:
        written && at % 4 !== 3 ? `<p>${coming.length}人报名参加，活动圆满结束。大家约好明年再来。</p>` : '',
      images: written ? [picture('gold'), picture('sea')] : [],
    }
  })
})

const minutesAhead = 30

/** 0: sign-in is still closed, 1: it is open, 2: all is over. */
function sinState({ start, end }: Activity): number {
  // The end itself counts as over. For an activity from 14:00 to 16:30 the state is 0 until 13:30,
  // 1 from then and 2 from 16:30 on.
  if (!dayjs().isBefore(end)) return 2
  return dayjs().add(minutesAhead, 'minute').isBefore(start) ? 0 : 1
}

/** What is for chosen people is not shown to others. */
export const concerns = ({ invited, userId }: Activity, user: Person) =>
  !invited || userId === user._id || invited.includes(user._id)

const categories = (tenant: Tenant) =>
  functionModules(tenant).filter(({ functionType }) => kinds.includes(functionType))

const record =
  ({ tenant, user }: Call) =>
  (activity: Activity): ActivityRecord => {
    const { _id, title, address, content, logo, banner, activitRecoud, images } = activity
    const { people, start, end, enrollUntil, createTime, categoryId, userId } = activity
    // An organiser whom the tenant does not know leaves name and avatar undefined instead of
    // failing.
    const { name: userName, avatar } = tenant.person(userId) ?? {}
    const mine = people.find(({ userId }) => userId === user._id)
    // Drops the year, and the second date too when both are the same day: 03-08 09:00 至 11:30, but
    // 03-08 09:00 至 03-09 11:30 over two days.
    const range = (from: string, to: string) =>
      `${from.slice(5)} 至 ${to.slice(from.slice(0, 10) === to.slice(0, 10) ? 11 : 5)}`
    return {
      _id,
      title,
      address,
      content,
      logo,
      banner,
      activitRecoud,
      images,
      categoryId,
      userId,
      userName,
      avatar,
      categoryName: functionModules(tenant).find(({ _id }) => _id === categoryId)?.name,
      timeStr: range(start, end),
      enrollTimeStr: range(createTime, enrollUntil),
      enrollState: dayjs().isBefore(enrollUntil) ? '1' : '0',
      enrollTimes: people.length,
      times: activity.times + activity.viewers.size,
      enrolled: !!mine,
      isSign: mine?.signed ? 1 : 0,
      sinState: sinState(activity),
    }
  }

const activityOf = ({ tenant, fields }: Call) => byId(activities(tenant), fields.activityId, '活动不存在或已被删除')

/** How an organiser's ticket signs in to an activity. */
export const activitySignIn = {
  type: ticketTypes.activity,
  find: activityOf,
  open: (activity: Activity) => sinState(activity) === 1,
  // Marks the entry that enroll has put into people; signing in again overwrites the earlier time.
  take({ people }: Activity, { _id }: Person) {
    const mine = people.find(({ userId }) => userId === _id)
    if (!mine) throw new Refusal('您还没有报名，请先报名再签到')
    mine.signed = stamp(undefined)
  },
}

function save(call: Call) {
  const { tenant, user, fields } = call
  needRole(call, 'addActive')
  needFields(fields, ['title', 'startTime', 'endTime', 'address', 'content'], '请把活动信息填写完整')
  const { title, categoryId, startTime, endTime, address, content, logo = '', banner = '' } = fields
  if (dayjs(endTime).isBefore(startTime)) throw new Refusal('结束时间不能早于开始时间')
  // Undefined opens the activity to everybody, while an empty list would shut out all but the
  // organiser; so the next line refuses only the empty one.
  const invited = fields.isScope === '1' ? listed(fields.notiyList) : undefined
  if (invited?.length === 0) throw new Refusal('请选择参与人员')
  const category = categories(tenant).find(({ _id }) => _id === categoryId)
  // No places are set, so enrolling has no limit in number, and it stays open until the activity
  // ends.
  const activity: Activity = {
    _id: tenant.newId(),
    title,
    categoryId,
    address,
    content,
    logo,
    banner,
    invited,
    userId: user._id,
    type: Number(fields.type ?? category?.frameworkType ?? 0),
    start: stamp(startTime),
    end: stamp(endTime),
    enrollUntil: stamp(endTime),
    createTime: stamp(undefined),
    people: [],
    times: 0,
    viewers: new Set(),
    activitRecoud: '',
    images: [],
  }
  // Stored before the messages go out, so that their typeId leads to an existing activity.
  activities(tenant).unshift(activity)
  // Nobody is told about an activity for everybody, and the organiser gets no message about their
  // own.
  for (const userId of invited ?? []) {
    const message = { type: '831', typeId: activity._id, title: '活动报名提醒', text: `${activity.start} ${title}` }
    if (userId !== user._id) notifyPerson(tenant, userId, message)
  }
  return result(record(call)(activity))
}

/** Days around now that a filter by time lets through. */
const periods: Record<string, number> = { 1: 7, 2: 30 }

const both: Endpoints = {
  findActivitys(call) {
    const { tenant, user, fields } = call
    // An unknown or missing tcond sets no limit.
    const days = periods[fields.tcond] ?? Number.POSITIVE_INFINITY
    // The third argument of diff keeps fractions: at a limit of 7 an activity 7.5 days away is
    // left out, where whole days would let it pass. Past and coming ones are measured alike.
    const near = activities(tenant).filter(
      activity => concerns(activity, user) && Math.abs(dayjs().diff(activity.start, 'day', true)) <= days,
    )
    return page(filter(near, fields, ['tcond']), fields, record(call))
  },
  findActivityById(call) {
    const activity = activityOf(call)
    // Added before the record is made, so the number of views in the answer includes this one.
    activity.viewers.add(call.user._id)
    return record(call)(activity)
  },
  upsert: save,
  uprecord(call) {
    const activity = activityOf(call)
    needPerson(call, activity.userId, '只有活动发起人可以填写记录')
    // State 0 lasts until thirty minutes before the start, so a record can be written from then
    // on.
    if (!sinState(activity)) throw new Refusal('活动还没有开始，不能填写记录')
    // Replaces both, so a request without record clears the text written before.
    Object.assign(activity, { activitRecoud: call.fields.record ?? '', images: listed(call.fields.images) })
    return result(null)
  },
  enroll(call) {
    const activity = activityOf(call)
    const { people, places = Number.POSITIVE_INFINITY, enrollUntil } = activity
    if (!concerns(activity, call.user)) throw new Refusal('您不在本次活动的参加范围内')
    // Stands before the deadline and the places, so that somebody enrolled hears this reason even
    // when the activity is closed or full. It also keeps one entry per person, which findIndex in
    // denroll and find in the sign-in rely on.
    if (people.some(({ userId }) => userId === call.user._id)) throw new Refusal('您已经报名，无需重复报名')
    if (!dayjs().isBefore(enrollUntil)) throw new Refusal('报名已经截止')
    if (people.length >= places) throw new Refusal('名额已满')
    people.push({ userId: call.user._id })
    return result(null)
  },
  denroll(call) {
    const { people, enrollUntil } = activityOf(call)
    const at = people.findIndex(({ userId }) => userId === call.user._id)
    if (at < 0) throw new Refusal('您还没有报名')
    // Removing the entry would lose the sign-in time kept in it.
    if (people[at].signed) throw new Refusal('您已经签到，不能取消报名')
    if (!dayjs().isBefore(enrollUntil)) throw new Refusal('报名已经截止，不能取消')
    people.splice(at, 1)
    return result(null)
  },
}

/**
 * Puts a prefix before each name, so findActivitys becomes manage/activity/findActivitys; both
 * prefixes share the same functions and thus the same store.
 */
const under = (api: string) => Object.fromEntries(Object.entries(both).map(([name, it]) => [api + name, it]))

function enrolled(call: Call) {
  const { people } = activityOf(call)
  // Somebody unknown to the tenant stays in the list with an empty name, so the rows match
  // enrollTimes.
  return page(people, call.fields, ({ userId }): EnrollRecord => {
    const { name: userName = '', avatar: userAvatar } = call.tenant.person(userId) ?? {}
    return { userId, userName, userAvatar }
  })
}

/** One store for both editions: what one launches, the other's members see and join. */
export const activityEndpoints: Endpoints = {
  ...under('manage/activity/'),
  ...under('app/manage/newactivity/'),
  ...signInEndpoints('manage/activity/', activitySignIn),
  ...signInEndpoints('app/manage/newactivity/', activitySignIn),
  'manage/activity/findActivityCategorys': ({ tenant }) => categories(tenant).map(({ _id, name }) => ({ _id, name })),
  'manage/activityEnroll/queryByActivity': enrolled,
  'app/manage/newactivityEnroll/queryByActivity': enrolled,
  'app/manage/newactivityEnroll/queryByActivitySign'(call) {
    const there = activityOf(call).people.filter(({ signed }) => signed)
    return page(there, call.fields, ({ userId }) => ({ userId, username: call.tenant.person(userId)?.name ?? '' }))
  },
}

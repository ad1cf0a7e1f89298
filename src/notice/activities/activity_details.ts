/*
 * Describes the detail page of an activity as data, once for each of two editions. In each kind,
 * reads names the requests under keys, record takes the activity out of its answer, pages turns
 * the activity and the other answers into blocks, and buttons chooses what can be done. The button
 * rules are plain functions of the record and of whether the user organises it; they send nothing
 * themselves and only hand over descriptions of acts.
 */
import { type PageResult, recordOf, same } from '../../core/client/records'
import { pictureOf, storedAddress } from '../../core/client/stored_files'
import { textOf } from '../../core/client/texts'
import {
  type Act,
  type Block,
  type DetailButton,
  type DetailKind,
  type DetailPage,
  to,
} from '../../core/kit/details/detail_kind'
import { detailScreen } from '../../core/kit/details/detail_screen'
import { saysSomething } from '../../core/kit/display/plain_text'
import { readPage } from '../../core/kit/lists/pages'
import type { TicketParams } from '../../core/kit/tickets/ticket_scanner'
import {
  type ActivityParams,
  type ActivityRecord,
  classicActivities,
  type EnrollRecord,
  enrolledIn,
  enrolledPeople,
  revisedActivities,
  viewsOf,
} from './activity_record'

/**
 * Only _id and title have to be there: Pick keeps the other named fields optional, as they are in
 * ActivityRecord, so the button rules must cope with a missing state.
 */
type Activity = Pick<ActivityRecord, '_id' | 'title' | 'sinState' | 'enrollState' | 'enrolled' | 'isSign'> &
  Partial<ActivityRecord>

/**
 * Text or a picture alone is enough to count as a record; an empty list of pictures is not.
 */
const isRecorded = ({ activitRecoud, images }: Activity) => saysSomething(activitRecoud) || !!images?.length
const recordText = (activity: Activity) => (isRecorded(activity) ? '编辑活动记录' : '上传活动记录')

/** What can be done about an activity, on the endpoints and screens of an edition. */
const actsOn = ({ _id: activityId, title }: Activity, api: string, recordForm: string) => ({
  enrol: { send: `${api}enroll`, fields: { activityId }, done: '报名成功！' },
  withdraw: { send: `${api}denroll`, fields: { activityId }, done: '您取消该活动报名成功！' },
  signIn: to('activityErweimaTool.html', { conferId: activityId, title } satisfies TicketParams),
  record: to(recordForm, { activityId } satisfies ActivityParams),
})

/** Each button does what it says whenever that is possible; the coloured ones are what is due now. */
export function revisedButtons(activity: Activity, organises: boolean): DetailButton[] {
  // The state may arrive as a number or as text, hence the conversion. A missing one becomes NaN,
  // for which each comparison below is false, so no button gets an act.
  const state = Number(activity.sinState)
  const enrolled = !!activity.enrolled
  const signed = same(activity.isSign, 1)
  const { enrol, withdraw, signIn, record } = actsOn(activity, revisedActivities, 'activitypublishday.html')
  // An act of false leaves the button in place with nothing to do. State 0 allows neither of
  // these, state 1 both, and state 2 just the record.
  const organiser: DetailButton[] = [
    { text: '签到二维码', main: state === 1, act: state === 1 && 'ticket' },
    { text: recordText(activity), main: state > 0, act: state > 0 && record },
  ]
  // An organiser sees these two after the pair above, anybody else sees them alone. Take someone
  // enrolled who has not signed in: in state 0 they can withdraw; in state 1 the withdraw button
  // stays without an act and signing in is coloured; in state 2 the first button reads 报名 again,
  // without an act because they are enrolled.
  return [
    ...(organises ? organiser : []),
    !organises && enrolled && state < 2
      ? { text: '取消报名', act: state === 0 && !signed && withdraw }
      : { text: '报名', main: !organises && !enrolled && state < 2, act: !enrolled && state < 2 && !signed && enrol },
    { text: '签到', main: !organises && enrolled && state === 1 && !signed, act: state > 0 && !signed && signIn },
  ]
}

/** The organiser shows the code and writes the record, everybody else enrols and signs in. */
export function classicButtons(activity: Activity, organises: boolean): DetailButton[] {
  const state = Number(activity.sinState)
  const enrolled = !!activity.enrolled
  const signed = same(activity.isSign, 1)
  const open = same(activity.enrollState, 1)
  // The organiser's pair below replaces the buttons for taking part, whereas revisedButtons puts
  // them in front of those.
  const { enrol, withdraw, signIn, record } = actsOn(activity, classicActivities, 'record.html')
  if (organises)
    return [
      { text: '签到二维码', main: state === 1, act: state === 1 && 'ticket' },
      { text: recordText(activity), main: state === 2, act: state > 0 && record },
    ]
  // Here the colour and the act go together: state 1, enrolled and not signed in. The sign-in
  // button of revisedButtons is less strict, for it acts without enrolment and in state 2 as well.
  const due = state === 1 && enrolled && !signed
  // Withdrawing depends on open alone, while enrolling also needs a state below 2 and no sign-in
  // so far. Once enrolment closes, someone enrolled keeps the withdraw button without an act.
  return [
    enrolled
      ? { text: '取消报名', act: open && withdraw }
      : { text: '报名', main: open, act: open && state < 2 && !signed && enrol },
    { text: '签到', main: due, act: due && signIn },
  ]
}

/**
 * A missing list becomes an empty one, and the pictures keep the order of their ids.
 */
const pictures = ({ images }: ActivityRecord): Block => ({
  pictures: (images ?? []).map(id => storedAddress(id)),
  group: true,
})

/**
 * Only the banner is passed on to pictureOf, so the logo meant for lists cannot turn up here.
 */
const head = (activity: ActivityRecord): Block[] => [
  { banner: pictureOf({ banner: activity.banner }) },
  { heading: activity.title },
  { labels: [`已报名${enrolledIn(activity)}人`, `浏览量${viewsOf(activity)}`] },
]

const written = (activity: ActivityRecord): Block[] => [
  { title: '活动记录', text: activity.activitRecoud, none: '暂无活动记录' },
  pictures(activity),
]

/**
 * The keys have to match those in reads below, since pages looks up each answer by the same name.
 */
interface RevisedAnswers {
  activity: ActivityRecord
  people: PageResult<EnrollRecord>
}

const revised: DetailKind<ActivityRecord, RevisedAnswers> = {
  title: '活动详情',
  param: 'activityId',
  // Three people are enough for the row of faces; the number beside them comes from the activity
  // itself, not from this short page.
  reads: activityId => ({
    activity: [`${revisedActivities}findActivityById`, { activityId }],
    people: [enrolledPeople, { activityId, page: 1, size: 3 }],
  }),
  record: ({ activity }) => recordOf<ActivityRecord>(activity),
  pages(activity, { answers, id: activityId }) {
    const { categoryName, address, timeStr, content } = activity
    // No readable answer and an empty one differ here: with undefined the link to the full list
    // stays, with zero people it goes. No faces are drawn in either case.
    const people = readPage<EnrollRecord>(answers.people)?.items
    return [
      {
        blocks: [
          ...head(activity),
          {
            facts: [
              ['flag', categoryName],
              ['home', address],
              ['clock', timeStr],
            ],
          },
          { text: content },
          {
            faces: (people ?? []).slice(0, 3).map(({ userId, userName, userAvatar }) => ({
              _id: userId,
              name: userName,
              avatar: userAvatar,
            })),
            label: `已报名${enrolledIn(activity)}人：`,
            screen: '../mine/userSelf.html',
            all: people?.length !== 0 && to('activityEnrollDetail.html', { activityId } satisfies ActivityParams),
          },
          ...written(activity),
        ],
      },
    ]
  },
  buttons: (activity, { organises }) => revisedButtons(activity, organises),
  signIn: 'activity',
}

/**
 * The two lists spell the name differently, userName for the enrolled and username for those who
 * signed in, so each needs its own mapping in pages.
 */
interface ClassicAnswers {
  activity: ActivityRecord
  enrolled: PageResult<{ userName: string }>
  signed: PageResult<{ username: string }>
}

/** Who is in a list: how many, and their names. */
const roll = (label: string, names: string[], open?: Act): Block => ({
  label: `${label}(${names.length}人)：`,
  value: names.join('、') || '无',
  open: names.length ? open : undefined,
})

/**
 * The id is taken from activityid in lower case, while the requests and the list of people opened
 * from here carry activityId.
 */
const classic: DetailKind<ActivityRecord, ClassicAnswers> = {
  title: '活动详情',
  param: 'activityid',
  // The size is this large because roll counts the names it is given: a smaller page would lower
  // the number shown as well as cut the list of names.
  reads: activityId => ({
    activity: [`${classicActivities}findActivityById`, { activityId }],
    enrolled: ['app/manage/newactivityEnroll/queryByActivity', { activityId, page: 1, size: 10_000 }],
    signed: ['app/manage/newactivityEnroll/queryByActivitySign', { activityId, page: 1, size: 10_000 }],
  }),
  record: ({ activity }) => recordOf<ActivityRecord>(activity),
  pages(activity, { answers, organises, id: activityId }): DetailPage[] {
    const { categoryName, timeStr, enrollTimeStr, address, content, images } = activity
    // Both lists stay undefined when their answer cannot be read, and the && further down then
    // leaves the roll out. An empty list still gets its roll, as 0人 with 无 and no link.
    const enrolled = readPage<{ userName: string }>(answers.enrolled)?.items.map(({ userName }) => userName)
    const signed = readPage<{ username: string }>(answers.signed)?.items.map(({ username }) => username)
    const told: DetailPage = {
      title: '活动内容',
      blocks: [
        ...head(activity),
        {
          lines: [
            `活动分类：${categoryName || '公共'}`,
            `活动时间：${textOf(timeStr)}`,
            `报名时间：${textOf(enrollTimeStr)}`,
            `活动地址：${textOf(address)}`,
          ],
        },
        { text: content },
        ...written(activity),
      ],
    }
    // The management page with both rolls is for the organiser alone; anybody else gets a single
    // page.
    if (!organises) return [told]
    const everybody = to('applypeople.html', { activityId } satisfies ActivityParams)
    return [
      told,
      {
        title: '活动管理',
        blocks: [
          { title: '活动签到', lines: [] },
          enrolled && roll('报名人员列表', enrolled, everybody),
          signed && roll('实际参加人员', signed),
          { title: '活动记录', lines: [images?.length ? `上传图片(${images.length})张` : '上传图片 暂无'] },
          pictures(activity),
        ],
      },
    ]
  },
  buttons: (activity, { organises }) => classicButtons(activity, organises),
  signIn: 'classicActivity',
}

export default detailScreen({ revised, classic })

import dayjs from 'dayjs'
import type {
  ClassicNotice,
  NoticeRecord,
  ReceivedClassicNotice,
  ReceivedNotice,
} from '../../src/notice/notices/notice_record'
import { collection, Refusal } from '../answers'
import { meetingTypes } from '../meets/meetings'
import { storeDrawing } from '../phone/files'
import { notifyPerson } from '../phone/phones'
import { drawing, type Motif } from '../pictures/drawings'
import { detailsOf } from '../pictures/sample_files'
import { fromNow, lines, recordId, recordsOf, stamp } from '../tenant/module_records'
import type { Person, Tenant } from '../tenant/tenant'

/** A notice of either edition, with what each receiver did about it. */
export interface Notice {
  _id: string
  userId: string
  title: string
  content: string
  /** The unit that publishes it; some are named only by their branch. */
  unit: string
  forBumenId: string
  /** Local time: 2026-03-08 09:30. */
  sent: string
  /** The module of a classic one. */
  functionId: string
  /** 0 an ordinary notice; 1 and 2 call a meeting. */
  mtype: number
  meeting?: { meetId: string; address: string; start: string; end: string }
  minutes?: { text: string; pictures: string[]; file?: string }
  /** Concerns the special columns. */
  special?: boolean
  revoked?: boolean
  images: string[]
  files: [id: string, name: string][]
  /** Receivers by their id, who of them has opened it, and who came to the meeting. */
  to: Set<string>
  read: Set<string>
  signed: Set<string>
}

const matters = lines(`
党员信息核对|安全隐患排查|消防演练|电梯检修|夜班班车调整|职工体检|学习资料领取|警示教育
合理化建议征集|志愿服务报名|党费收缴|节假日值班|支部书记培训|机房维护|档案整理|青年读书活动|劳动技能竞赛`).flat()
const wordings = ['关于开展#的通知', '关于#时间安排的通知', '关于#注意事项的通知', '关于#的补充通知', '关于#的情况通报']

/** No two are called alike. */
const classicTitle = (at: number) =>
  wordings[Math.floor(at / matters.length)].replace('#', matters[at % matters.length])

const idsOf = (people: readonly { _id: string }[]) => new Set(people.map(({ _id }) => _id))
const some = (ids: Set<string>, wanted: (at: number) => boolean) => new Set([...ids].filter((_, at) => wanted(at)))

const everyone = collection(tenant => idsOf(tenant.firstPeople))

/** The first module of notices has several pages; one has none. */
const classicNotices = recordsOf<Notice>([10, 11], (category, place, tenant) => {
  const to = everyone(tenant)
  const officer = tenant.account('13800000001')!
  const counts: Record<string, number> = { zhiBanAnPai: 0, tongZhiGongGao: 25 }
  return Array.from({ length: counts[category.actCode] ?? 3 + ((place * 4) % 9) }, (_, at): Notice => {
    return {
      _id: recordId(category, at),
      userId: officer._id,
      title: '',
      content: at % 5 === 4 ? '' : '各支部：\n请及时传达到每一位同志，有疑问请尽早联系。\n联系人：办公室 刘晓梅',
      unit: tenant.branches[at % 6].name,
      forBumenId: '',
      sent: dayjs()
        .subtract(at * 2 + 1, 'day')
        .format('YYYY-MM-DD 08:30'),
      functionId: category._id,
      mtype: 0,
      images: at % 3 === 1 ? [storeDrawing(`notice${at % 4}`, drawing('flag', 'paper'))] : [],
      files: at % 3 === 0 ? [detailsOf('具体安排')] : [],
      to,
      read: some(to, person => (person + at) % 3 === 0),
      signed: new Set(),
    }
  })
})

/** A meeting is called a day before, or has been within the last hour. */
export const calledAt = (start: string): string =>
  [stamp(dayjs(start).subtract(1, 'day')), stamp(dayjs().subtract(1, 'hour'))].sort()[0]

interface Seed extends Partial<Pick<Notice, 'minutes' | 'special' | 'revoked'>> {
  title: string
  mtype?: 1 | 2
  /** Minutes from now until the meeting starts, or since the notice was sent. */
  at: number
  /** Somebody else than the officer of the revised edition has published it. */
  other?: true
  picture?: Motif
}

const day = 1440
const agreed = { text: '会议同意按计划推进，\n各责任人每周五反馈进度。', pictures: [], file: 'agenda.pdf' }

/** Every state that a notice can be in, each with a publisher's and a receiver's side. */
const seeds: Seed[] = [
  { title: '关于启用新版门禁系统的通知', at: -40 },
  { title: '机房停电检修公告', at: -3 * 60, other: true, picture: 'city' },
  { title: '关于报名青年读书会的通知', at: -2 * day, picture: 'book', special: true },
  { title: '主题教育资料领取公告', at: -3 * day, other: true, special: true },
  { title: '专题学习心得征集公告', at: -6 * day, special: true },
  { title: '关于提交体检意向的通知', at: -5 * day, other: true, revoked: true },
  { title: '系统切换协调会', mtype: 2, at: 30 },
  { title: '数据安全培训', mtype: 2, at: -20 },
  { title: '跨部门项目推进会', mtype: 2, at: -25, other: true, picture: 'people' },
  { title: '项目复盘会', mtype: 2, at: -3 * day },
  { title: '新员工见面会', mtype: 2, at: -8 * day, minutes: agreed, picture: 'people' },
  { title: '外部专家座谈会', mtype: 2, at: -10, other: true, revoked: true },
  { title: '党员大会：评选先进', mtype: 1, at: 2 * day },
  { title: '支部委员会：研究发展对象', mtype: 1, at: -15, other: true },
  { title: '党课：把论文写在码头上', mtype: 1, at: -5 * day, minutes: agreed },
]

/** Between the branch's own people. */
function revisedNotices(tenant: Tenant): Notice[] {
  const officer = tenant.account('13800000003')!
  const people = tenant.members(officer.bumenId)
  const other = people.find(({ phone, type }) => !phone.startsWith('138') && type === 4) ?? officer
  const to = idsOf(people)
  return seeds.map(({ title, mtype = 0, at, other: byOther, picture, ...more }, place) => {
    const start = fromNow(at, place)
    const { _id: userId, bumenName, bumenId } = byOther ? other : officer
    const over = at < -120
    return {
      _id: tenant.newId(),
      userId,
      title,
      mtype,
      ...more,
      unit: place % 4 === 3 ? '' : bumenName,
      functionId: '',
      forBumenId: mtype === 1 ? bumenId : '',
      content: mtype
        ? '一、通报近期工作；\n二、讨论下阶段分工；\n三、请带好笔记本和相关材料。'
        : '请各位同志留意，并转告在外出差的同事。如有疑问请联系支部办公室。',
      sent: mtype ? calledAt(stamp(start)) : stamp(start),
      ...(mtype && {
        meeting: {
          meetId: mtype === 1 ? meetingTypes[1][place % 4]._id : '',
          address: ['软件楼三层会议室', '创新中心路演厅'][place % 2],
          start: stamp(start),
          end: stamp(start.add(90, 'minute')),
        },
      }),
      images: picture ? [storeDrawing(`notice${picture}`, drawing(picture, 'dawn'))] : [],
      files: [],
      to,
      read: some(to, person => (person + place) % 3 !== 0),
      signed: some(to, person => !!mtype && over && !more.revoked && (person + place) % 5 !== 1),
    }
  })
}

/** All notices, the newest first. */
export const notices = collection((tenant): Notice[] =>
  [
    ...classicNotices(tenant).map((notice, at) => ({ ...notice, title: classicTitle(at) })),
    ...revisedNotices(tenant),
  ].sort((a, b) => b.sent.localeCompare(a.sent)),
)

/** Those of modules, which the classic edition lists. */
export const moduleNotices = (tenant: Tenant) => notices(tenant).filter(({ functionId }) => functionId)

/** What somebody has received, or has sent to others. */
export const noticesOf = (tenant: Tenant, { _id }: Person) =>
  notices(tenant).filter(({ to, userId }) => to.has(_id) || userId === _id)

export const isUnread = ({ to, read }: Notice, { _id }: Person) => to.has(_id) && !read.has(_id)

/** Everyone's copy of a notice has an id of its own. */
const copyId = ({ _id }: Notice, userId: string) => `${_id}${userId}`

/** Lists name one's own copy, messages and search the notice itself. */
export function noticeBy(tenant: Tenant, id: string, { _id }: Person): Notice {
  const found = notices(tenant).find(notice => id === notice._id || id === copyId(notice, _id))
  if (!found) throw new Refusal('通知不存在或已被删除')
  return found
}

/** Opening a notice reads it; answers whether that was news. */
export function markRead(notice: Notice, user: Person): boolean {
  const unread = isUnread(notice, user)
  if (unread) notice.read.add(user._id)
  return unread
}

/** Between start and end members can sign in. */
export const signInOpen = ({ meeting, revoked }: Notice) =>
  !!meeting && !revoked && dayjs().isAfter(meeting.start) && dayjs().isBefore(meeting.end)

export function signInTo({ to, read, signed }: Notice, { _id }: Person): void {
  if (!to.has(_id)) throw new Refusal('您不在本次会议的到会人员中')
  read.add(_id)
  signed.add(_id)
}

/** Publishes a notice, or reminds of it: each of the people gets a message. */
export function announce(
  tenant: Tenant,
  { _id: typeId, mtype, title }: Notice,
  people: Iterable<string>,
  text = title,
): void {
  const message = { type: mtype ? '812' : '811', typeId, title: mtype ? '会议通知' : '通知公告', text }
  for (const userId of people) notifyPerson(tenant, userId, message)
}

/** A notice as its own pages show it. */
export function noticeRecord(tenant: Tenant, notice: Notice, origin: string): NoticeRecord {
  const { _id, userId, title, content, unit, forBumenId, mtype, meeting, minutes, images, revoked, sent } = notice
  const { to, read, signed } = notice
  const address = (id: string) => `${origin}files/${id}`
  return {
    _id,
    userId,
    title,
    content,
    forBumenId,
    notType: mtype ? 1 : 0,
    updateTime: sent,
    ...(unit && { forbumname: unit }),
    bumenName: tenant.person(userId)?.bumenName,
    imageUrls: images.map(address),
    imagePreviewUrls: images.map(address),
    minType: minutes ? 1 : 0,
    delMeet: revoked ? -1 : 0,
    tolRedaer: `${read.size}/${to.size}`,
    ...(meeting && {
      mtype,
      address: meeting.address,
      meettyName: meetingTypes[1].find(({ _id }) => _id === meeting.meetId)?.name,
      attendtime: dayjs(meeting.start).valueOf(),
      endTime: dayjs(meeting.end).valueOf(),
      attendtimeFormat: meeting.start,
      attendtimeMinFormat: meeting.start,
      endTimeFormat: meeting.end,
      tolReach: `${signed.size}/${to.size}`,
      minCont: minutes?.text,
      minutisgeUrls: minutes?.pictures.map(address),
      minutisgePreviewUrls: minutes?.pictures.map(address),
      fileidUrl: minutes?.file && address(minutes.file),
    }),
  }
}

/** The same in the list of somebody who has got it. */
export function receivedNotice(notice: Notice, user: Person): ReceivedNotice {
  const { _id: noticeId, title: noticeTitle, mtype, meeting, revoked, signed, sent } = notice
  return {
    _id: copyId(notice, user._id),
    noticeId,
    noticeTitle,
    mtype,
    notType: mtype ? 1 : 0,
    state: isUnread(notice, user) ? 0 : 1,
    delMeet: revoked ? -1 : 0,
    updateTime: sent,
    createTime: sent,
    ...(meeting && {
      isdao: signed.has(user._id) ? 1 : 0,
      address: meeting.address,
      startTimen: meeting.start,
      endTimen: meeting.end,
    }),
  }
}

export function classicNotice({ _id, title, functionId, unit, sent, images }: Notice): ClassicNotice {
  return {
    _id,
    title,
    functionId,
    postBumenName: unit,
    images,
    createTimeFormat: sent,
    updateTimeFormat: sent,
  }
}

export const receivedClassicNotice = (notice: Notice, user: Person): ReceivedClassicNotice => ({
  _id: copyId(notice, user._id),
  state: isUnread(notice, user) ? 0 : 1,
  newNotice: classicNotice(notice),
})

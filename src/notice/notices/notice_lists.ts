/*
 * Describes each list of received notices: what to request, how a record turns into a row, and
 * which window a tap or the publish button opens. `received` is the common base of `general` and
 * `organizationLife`; `special` reuses the row builder with a different test for meetings. Labels
 * are worked out from the `now` passed to `line`, so the same record can read differently as time
 * goes by.
 */
import dayjs from 'dayjs'
import { same } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import type { Roles } from '../../core/client/roles'
import type { IconName } from '../../core/kit/display/icon'
import { plainText } from '../../core/kit/display/plain_text'
import type { MeetingParams } from '../../meets/meeting_record'
import type { Params } from '../../platform/windows/windows'
import type { NoticeParams, ReceivedClassicNotice, ReceivedNotice, TimedNotice } from './notice_record'
import { type NoticeLabel, type NoticeLine, readLabel } from './notice_row'

/** A screen, the id of its window where it has one of its own, and its parameters. */
type Target = [address: string, id: string | undefined, params: Params]

/**
 * Adds the leading slash and puts the parts in the order in which callers spread them into
 * `vek.open`. `target('gaiban/manage/MeetN')` gives '/gaiban/manage/MeetN', undefined and an empty
 * object.
 */
const target = (path: string, params: object = {}, id?: string): Target => [`/${path}`, id, { ...params }]

export interface NoticeList<T> {
  title: string
  endpoint: string
  fields?: (opened: NoticeParams) => Fields
  line: (notice: T, now: number) => NoticeLine
  opens: (notice: T) => Target
  /** Who may write a new one, and where. */
  publish?: { may: (roles: Roles, opened: NoticeParams) => boolean; opens: (opened: NoticeParams) => Target }
  /** Other lists that are a tap away. */
  others?: { label: string; icon: IconName; opens: Target }[]
}

/** How things stand for the receiver by the phone's clock. */
export function noticeLabel(notice: ReceivedNotice, isMeeting: boolean, now: number): NoticeLabel | undefined {
  // The first match wins, so revocation hides everything else. For a meeting from 09:30 to 11:00,
  // the label at 10:00 is 已签到 if `isdao` is 1 and otherwise 待签到; at 11:01 it is 已结束. Before 09:30
  // it falls through to read or unread, as for an ordinary notice.
  const { state, delMeet, isdao, startTimen, endTimen } = notice
  if (same(delMeet, -1)) return ['通知已撤销']
  if (isMeeting) {
    if (same(state, -1)) return ['已撤销']
    // The end has to be tested before the start, because a meeting that is over has also begun and
    // would otherwise still ask for a sign-in.
    if (now > dayjs(endTimen).valueOf()) return ['已结束']
    if (now > dayjs(startTimen).valueOf()) return same(isdao, 1) ? ['已签到'] : ['待签到', true]
  }
  // Any other state, or none, leaves the row without a label.
  if (same(state, 0) || same(state, 1)) return readLabel(state)
}

/**
 * The caller decides whether the notice is a meeting and which time to show, since the lists
 * differ in both. Place and start are left out for ordinary notices, even if the record has them.
 */
const meetingLine = (
  notice: ReceivedNotice,
  isMeeting: boolean,
  time: string | undefined,
  now: number,
): NoticeLine => ({
  title: notice.noticeTitle,
  time,
  label: noticeLabel(notice, isMeeting, now),
  place: isMeeting ? notice.address : undefined,
  start: isMeeting ? notice.startTimen : undefined,
})

/**
 * The `_id` of a received record is that of the user's copy, not of the notice, so it travels as
 * `noticeDetailId` beside `noticeId`.
 */
const copyOf = ({ noticeId, _id: noticeDetailId }: ReceivedNotice): NoticeParams => ({ noticeId, noticeDetailId })

const callsMeeting = ({ notType }: ReceivedNotice) => same(notType, 1)

const received: Pick<NoticeList<ReceivedNotice>, 'endpoint' | 'line' | 'opens'> = {
  endpoint: 'noticeDetail/myNoticeDetailList',
  line: (notice, now) => meetingLine(notice, callsMeeting(notice), notice.updateTime, now),
  opens: notice => target(`gaiban/manage/${callsMeeting(notice) ? 'AnnouncDetail' : 'commentNotice'}`, copyOf(notice)),
}

const chooseKind: NoticeList<ReceivedNotice>['publish'] = {
  may: roles => roles.holds('addnotice'),
  opens: () => target('gaiban/manage/newNoticeList'),
}

const general: NoticeList<ReceivedNotice> = {
  ...received,
  title: '通知公告',
  // The counterpart of the filter in `organizationLife`: this one leaves out `mtype` 1 and that
  // one asks for it, so a notice belongs to one of the two lists. `special` uses this filter too.
  fields: () => ({ 'ne:mtype|integer': 1 }),
  publish: chooseKind,
  others: [
    { label: '组织生活', icon: 'flag', opens: target('gaiban/manage/MeetNotice') },
    { label: '工作通知', icon: 'clock', opens: target('gaiban/manage/timin/timinMessage') },
  ],
}

const organizationLife: NoticeList<ReceivedNotice> = {
  ...received,
  title: '组织生活',
  fields: () => ({ 'in:mtype|integer': 1 }),
  publish: { may: roles => roles.holds('Orglife'), opens: () => target('gaiban/manage/MeetN') },
}

/** The server lists meetings among them by their own ids. */
const isMeeting = ({ mtype }: ReceivedNotice) => same(mtype, 2)

/**
 * Differs from `received` in three ways: meetings are recognised by `mtype` 2 instead of
 * `notType`, rows show the time of creation instead of the last update, and a meeting opens with
 * the row's own `_id` in the screens for meetings.
 */
const special: NoticeList<ReceivedNotice> = {
  title: '专题通知',
  endpoint: 'noticeDetail/mySpecialNoticeDetailList',
  fields: general.fields,
  line: (notice, now) => meetingLine(notice, isMeeting(notice), notice.createTime, now),
  opens: notice =>
    isMeeting(notice)
      ? target('gaiban/funmodule/conferActivities/meeting/meetingdetails', {
          detaillsId: notice._id,
        } satisfies MeetingParams)
      : target('gaiban/manage/commentNotice', copyOf(notice)),
  publish: chooseKind,
}

/** Those of one module, or of all when the list is opened without one. */
const classic: NoticeList<ReceivedClassicNotice> = {
  title: '通知公告',
  endpoint: 'newnotice/newNoticeDetail',
  fields: ({ classsid = '' }) => ({ 'newNotice.functionId': classsid }),
  // `newNotice` may be absent; the row then has no title or time but still says whether it was
  // read.
  line: ({ state, newNotice }): NoticeLine => ({
    title: newNotice?.title,
    time: newNotice?.createTimeFormat,
    label: readLabel(state),
  }),
  opens: ({ _id: detailid }) => target('dy/manage/inform/detail', { detailid } satisfies NoticeParams),
  publish: {
    // A list opened without an `actCode` offers publishing to everyone; with one, the user must
    // manage it.
    may: (roles, { actCode }) => !actCode || roles.manages(actCode),
    // With a module given, the form opens at once with that module's parameters. Without one, the
    // user is sent to choose a module first.
    opens: ({ classsid, actCode, frameworkType }) =>
      classsid
        ? target('dy/manage/inform/launch', { classsid, actCode, frameworkType } satisfies NoticeParams)
        : target('dy/manage/inform/classlist'),
  },
}

const timed: NoticeList<TimedNotice> = {
  title: '工作通知',
  endpoint: 'timingNotice/query',
  // The content is markup and there is no separate title, so its plain text serves as the title of
  // the row.
  line: ({ content, createTime }): NoticeLine => ({ title: plainText(content), time: createTime }),
  // Several of them can be open, each in a window of its own.
  opens: ({ _id: timId }) =>
    target('gaiban/manage/timin/timinDateil', { timId } satisfies NoticeParams, `timinDateil${timId}.html`),
}

/**
 * The keys are the values that the `list` prop accepts.
 */
export const noticeLists = { general, organizationLife, special, classic, timed }

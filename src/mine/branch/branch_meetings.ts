/*
 * Turns two differently shaped meeting records into one kind of line, so that a screen can list
 * them without knowing where they came from. Each source holds its endpoints, the request field
 * that names the kind, and a `line` function that maps a record and picks the page it opens.
 * `meetingSource` chooses the source by the tenant's mode, and the count functions supply the
 * pairs of word and number for its lines.
 */
import { same } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import { textOf } from '../../core/client/texts'
import { plainText } from '../../core/kit/display/plain_text'
import type { MeetingRecord } from '../../meets/meeting_record'
import type { NoticeRecord } from '../../notice/notices/notice_record'
import type { Params } from '../../platform/windows/windows'

/** How a screen names the numbers of people. */
export interface CountWords {
  present: string
  expected: string
  /** Of invitations; those of notices have names of their own. */
  read: string
  unread: string
}

type Count = readonly [word: string, people: number]

/** One meeting, wherever the tenant keeps its meetings. */
export interface MeetingLine {
  _id: string
  time: string
  title: string
  place: string
  counts: readonly Count[]
  /**
   * The tabs spread this into `vek.open`, so its order has to stay that of the arguments there.
   */
  opens: [page: string, id: string, params: Params]
}

export interface MeetingKind {
  _id: string
  name: string
  type?: number | string
}

interface Source<T> {
  kinds: readonly [endpoint: string, fields?: Fields]
  /** Other kinds come along. */
  only?: (kind: MeetingKind) => boolean
  meetings: string
  /** The request names the kind so. */
  kind: string
  /** A long list begins with a few of them where other things stand below it. */
  short?: true
  line: (record: T, words: CountWords) => MeetingLine
}

/**
 * Missing, empty and non-numeric values count as 0, so no NaN gets into a line.
 */
const number = (value: unknown) => Number(value) || 0

export function conferenceCounts(record: Partial<MeetingRecord>, words: CountWords): Count[] {
  const { state, isSin, userCount, noReader } = record
  // States 2 to 5 show attendance. Any other, also a missing one, shows readers: a `userCount` of
  // 30 with a `noReader` of 12 gives 18 read and 12 unread.
  const begun = Number(state) >= 2 && Number(state) <= 5
  const all = number(userCount)
  return begun
    ? [
        [words.present, number(isSin)],
        [words.expected, all],
      ]
    : [
        [words.read, all - number(noReader)],
        [words.unread, number(noReader)],
      ]
}

export function noticeCounts(record: Partial<NoticeRecord>, words: CountWords): Count[] {
  const { attendtime, tolReach, tolRedaer } = record
  // A missing `attendtime` becomes 0 and therefore counts as begun.
  const begun = number(attendtime) < Date.now()
  const text = textOf(begun ? tolReach : tolRedaer)
  if (!text) return []
  // The text is a pair such as "18/30". After the start that means 18 present of 30 expected;
  // before it, 18 have read and 30 - 18 = 12 have not.
  const [some, all] = text.split('/').map(number)
  return begun
    ? [
        [words.present, some],
        [words.expected, all],
      ]
    : [
        ['已阅', some],
        ['未阅', all - some],
      ]
}

const conferences: Source<MeetingRecord> = {
  kinds: ['app/conference/type/findTypes', { type: 1 }],
  meetings: 'app/conference/query',
  kind: 'meetType',
  short: true,
  line: (record, words) => ({
    _id: record._id,
    time: textOf(record.formatAttendtime),
    title: textOf(record.title),
    place: textOf(record.address),
    counts: conferenceCounts(record, words),
    opens: ['../funmodule/conferActivities/meeting/myagenda.html', 'myagenda.html', { type: 1 }],
  }),
}

const notices: Source<NoticeRecord> = {
  kinds: ['notice/meetingTypes'],
  only: ({ type }) => same(type, 1),
  meetings: 'notice/noticeMeetDetail',
  kind: 'meetId',
  line(record, words) {
    const { _id, title, address, attendtimeFormat, notType } = record
    // The file name is used twice, as the end of the path and as the second value of `opens`.
    const page = same(notType, 1) ? 'AnnouncDetail.html' : 'commentNotice.html'
    return {
      _id,
      time: textOf(attendtimeFormat),
      title: plainText(title),
      place: textOf(address),
      counts: noticeCounts(record, words),
      opens: [`../manage/${page}`, page, { noticeId: _id }],
    }
  },
}

/**
 * `never` lets sources with different record types share one type, since a `line` that takes a
 * particular record also fits where `never` is passed.
 */
export type MeetingSource = Source<never>

/** Where the meetings of a tenant are, by how it holds them. */
export const meetingSource = (mode: unknown): MeetingSource =>
  same(mode, 101) || same(mode, 102) ? conferences : notices

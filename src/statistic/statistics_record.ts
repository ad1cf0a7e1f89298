/** Records of the statistics. Field names are the server's. */

/** How much of something an organisation has done, in per cent. */
export interface RateItem {
  orgId: string
  orgName: string
  ratio: number
}

export interface SliceItem {
  name: string
  value: number
  /** In per cent of all. */
  ratio?: number
}

export const ageBands = ['≤30岁', '31-35岁', '36-40岁', '41-45岁', '46-50岁', '51-55岁', '≥56岁'] as const
export type AgeBand = (typeof ageBands)[number]

/** Meetings of one kind that took place. */
export interface MeetingCount {
  typeId: string
  typeName: string
  count: number
}

export interface HeldMeetingRecord {
  _id: string
  title: string
  formatAttendtime: string
  formatEndTime: string
  address: string
  /** People who signed in. */
  isSin: number
  /** People who were invited. */
  userCount: number
}

/** What an organisation held of the meetings that it owed. */
export interface CompletionRow {
  sort: number
  bumename: string
  should: number
  reality: number
  /** 1 is all of them. */
  finish: number
}

/** People who moved within the organisation, out of it and into it. */
export interface MoveCounts {
  ntw: number
  wtn: number
  ntn: number
}

/** What the way from a bar of the cockpit down to one meeting is opened with. */
export interface DrillDownParams {
  bumenid: string
  /** The year. */
  name: string
  titleName: string
  /** The kind of meetings. */
  categoryId?: string
}

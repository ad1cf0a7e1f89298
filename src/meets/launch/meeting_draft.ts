import type { Fields } from '../../core/client/request_client'
import { plainText } from '../../core/kit/display/plain_text'
import { type MomentBounds, momentText } from '../../core/kit/forms/moment_field'
import type { Chosen } from '../../organization/records'
import { isRecord, type MeetingRecord } from '../meeting_record'

/** What stands in a meeting's form, under the names that the server gives to its fields; ids are joined by commas. */
export const emptyDraft = {
  _id: undefined as string | undefined,
  type: '',
  modelType: '',
  title: '',
  meetType: '',
  meetTypeName: '',
  attendtime: '',
  endTime: '',
  address: '',
  forBumenId: '',
  forbumname: '',
  /** The branch that was picked on this form last. */
  picked: undefined as Chosen | undefined,
  people: [] as Chosen[],
  /** What the rows show of several people or meetings. */
  peopleText: '',
  relatedText: '',
  signedText: '',
  leaveText: '',
  absentText: '',
  content: '',
  des: '',
  summaryId: '',
  summaryName: '',
  hostId: '',
  hostName: '',
  correlationIdList: '',
  toUserIds: '',
  leaveUserIds: '',
  noUserIds: '',
  imges: '',
  fleIds: '',
  fleNames: '',
}

export type MeetingDraft = typeof emptyDraft
export type DraftField = keyof MeetingDraft

/** Fields that must not be blank, in the order in which they are checked, with what is said. */
export type Checks = (readonly [field: DraftField, fault: string])[]

/** Types from 100 on belong to the revised edition, whose content is formatted. */
export const isRevised = ({ type }: MeetingDraft) => Number(type) >= 100

function isBlank(draft: MeetingDraft, field: DraftField): boolean {
  const value = draft[field]
  if (Array.isArray(value)) return !value.length
  const text = String(value ?? '')
  return !(field === 'content' && isRevised(draft) ? plainText(text) : text).trim()
}

export const firstFault = (draft: MeetingDraft, checks: Checks): string | undefined =>
  checks.find(([field]) => isBlank(draft, field))?.[1]

/** The meeting is over, and is put on record. */
export const isRecorded = (draft: MeetingDraft) => (isRevised(draft) ? isRecord(draft) : Number(draft.modelType) === 2)

/** What the sheets of start and end offer; a form for a coming meeting was opened at `opened`. */
export function startBounds(draft: MeetingDraft, opened: string): MomentBounds {
  return isRecorded(draft) ? { latest: momentText() } : { earliest: opened }
}

export const endBounds = (draft: MeetingDraft): MomentBounds => ({
  earliest: draft.attendtime,
  ...(isRecorded(draft) && { latest: momentText() }),
})

export const joined = (list: readonly unknown[] | null | undefined, by = ',') => (list ?? []).join(by)

/** Several people in one line; nothing for nobody. */
export const groupText = (first: string | undefined, count: number, ending: string) =>
  count ? `${first ?? ''}...等${count}${ending}` : ''

/** Who was there: the three lists of a meeting that is recorded afterwards, by the classifier's `peopleType`. */
export const attendanceGroups = {
  1: { title: '签到人员', event: 'signpeople', ending: '人已签到！', ids: 'toUserIds', text: 'signedText' },
  2: { title: '请假人员', event: 'leavepeople', ending: '人已请假！', ids: 'leaveUserIds', text: 'leaveText' },
  3: { title: '未参会人员', event: 'nojoinpeople', ending: '人未参会！', ids: 'noUserIds', text: 'absentText' },
} as const

export const peopleOf = ({ toConferUser }: MeetingRecord): Chosen[] =>
  (toConferUser ?? []).map(({ id, name }) => ({ id, name }))

/** What all forms take over from a stored meeting. */
export function draftOf(meeting: MeetingRecord, ending: string): Partial<MeetingDraft> {
  const { _id, title, address, meetType, meetTypeName, forBumenId, forbumname, content } = meeting
  const people = peopleOf(meeting)
  return {
    ...{ _id, title, address, meetType, meetTypeName, forBumenId, forbumname, content, people },
    type: String(meeting.type),
    attendtime: meeting.formatAttendtime,
    endTime: meeting.formatEndTime,
    peopleText: groupText(people[0]?.name, people.length, ending),
  }
}

/** What all forms send. Texts travel as they were typed. */
export function requestOf(draft: MeetingDraft): Fields {
  const { title, meetType, meetTypeName, attendtime, endTime, address, forbumname, forBumenId, content, type } = draft
  const facts = { title, meetType, meetTypeName, attendtime, endTime, address, forbumname, forBumenId, content, type }
  return { ...facts, userIds: joined(draft.people.map(({ id }) => id)) }
}

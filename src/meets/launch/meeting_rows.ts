/*
 * Supplies the rows and text helpers that the meeting forms are put together from: times,
 * attendance, single people and related meetings. Choice rows work in two halves: `open` starts
 * another screen with the current selection, and `hears` turns the event that comes back into
 * draft fields. Chosen ids are kept in the draft as strings, joined by commas where there can be
 * several, with a readable text in a second field. The time bounds depend on whether the draft
 * describes a coming meeting or one that is over.
 */
import dayjs from 'dayjs'
import type { Draft } from '../../core/client/form_check'
import type { DataResult } from '../../core/client/records'
import { endBounds, type MomentBounds, momentText } from '../../core/kit/forms/moment_sheet'
import { rowsOf } from '../../core/kit/forms/record_form'
import type { PickerParams } from '../../organization/organization_record'
import { invited } from '../../organization/pickers/invited_rows'
import { type ChoiceParams, isRecord, type MeetingRecord, type RelatedParams } from '../meeting_record'

/**
 * A missing list gives an empty string, just as an empty one does, so callers need no test of
 * their own.
 */
export const joined = (list: readonly unknown[] | undefined, by = ',') => (list ?? []).join(by)

/** Several people in one line; nothing for nobody. */
export const groupText = (first: string | undefined, count: number, ending: string) =>
  count ? `${first ?? ''}...等${count}${ending}` : ''

/** The people of a stored meeting. */
export function invitedTo({ toConferUser }: MeetingRecord, ending: string) {
  // With no people, `people[0]` is undefined and the count is 0, which gives an empty text. Three
  // people led by 李 and the ending 人参加！ give 李...等3人参加！.
  const people = (toConferUser ?? []).map(({ id, name }) => ({ id, name }))
  return invited(people, groupText(people[0]?.name, people.length, ending))
}

export const classicFolder = '/dy/theme/meets/'

/** Types from 100 on belong to the revised edition. The meeting is over, and is put on record. */
const isRecorded = ({ type, modelType }: Draft) => (Number(type) >= 100 ? isRecord({ type }) : Number(modelType) === 2)

/** What the sheets of start and end offer; a form for a coming meeting was opened at `opened`. */
export const startOffer = (draft: Draft, opened: string): MomentBounds =>
  isRecorded(draft) ? { latest: momentText(), likely: momentText(dayjs().subtract(1, 'hour')) } : { earliest: opened }
/**
 * `latest` stands after the spread, so this rule decides it whatever `endBounds` returns: the
 * present moment for a recorded meeting, no limit for a coming one.
 */
export const endOffer = (draft: Draft): MomentBounds => ({
  ...endBounds(draft.attendtime),
  latest: isRecorded(draft) ? momentText() : undefined,
})

export function timeRows() {
  // Read once when the rows are built, so the earliest start stays put while the form is filled
  // in. For recorded meetings the present moment is read anew whenever the bounds are asked for.
  const opened = momentText()
  return rowsOf(
    {
      kind: 'moment',
      field: 'attendtime',
      label: '开始时间',
      required: true,
      bounds: draft => startOffer(draft, opened),
    },
    {
      kind: 'moment',
      field: 'endTime',
      label: '结束时间',
      required: true,
      needs: ['attendtime', '请选择会议开始时间'],
      bounds: endOffer,
    },
  )
}

/** Who was there: the three lists of a classic meeting that is recorded afterwards, by the classifier's `peopleType`. */
export const attendanceGroups = {
  1: { title: '签到人员', event: 'signpeople', ending: '人已签到！', ids: 'toUserIds', text: '$signed' },
  2: { title: '请假人员', event: 'leavepeople', ending: '人已请假！', ids: 'leaveUserIds', text: '$onLeave' },
  3: { title: '未参会人员', event: 'nojoinpeople', ending: '人未参会！', ids: 'noUserIds', text: '$absent' },
} as const

/**
 * The row shows the text field, while `faults` names the id field that the form's check is about.
 * Only group 1 is required, and its key is compared as a string because `Object.entries` returns
 * strings.
 */
export const attendanceRows = Object.entries(attendanceGroups).flatMap(([peopleType, { title, event, ids, text }]) =>
  rowsOf({
    kind: 'choice',
    field: text,
    faults: [ids],
    label: title,
    required: peopleType === '1',
    needs: ['userIds', '请先选择参会人员'],
    // Splitting an empty string gives one empty part, which the filter drops, so nobody chosen
    // becomes an empty array. The id field must already be a string here; the recording form
    // starts it as one.
    open: (vek, draft) =>
      vek.open(`${classicFolder}addoldmeets/joinpeople`, {
        peopleType: Number(peopleType),
        selectArr: draft.$people,
        peoplesectionid: draft[ids].split(',').filter(Boolean),
      } satisfies ChoiceParams),
    hears: { [event]: ({ selectArr, joinpeople }) => ({ [ids]: joined(selectArr), [text]: joinpeople.trim() }) },
  }),
)

/** One of those who are invited. */
export const personRow = (label: string, peopleType: number, role: 'summary' | 'host') =>
  rowsOf({
    kind: 'choice',
    field: `${role}Name`,
    label,
    required: true,
    needs: ['userIds', '请选择参与人'],
    open: (vek, draft) =>
      vek.open('/dy/theme/summary/people', {
        peopleType,
        selectArr: draft.$people,
        selecteId: draft[`${role}Id`],
      } satisfies PickerParams),
    hears: {
      // For the role `summary` this listens to `summaryPeople` and writes `summaryId` and
      // `summaryName`, so the event must be fired under exactly that name.
      [`${role}People`]: ({ obj }) => ({ [`${role}Id`]: obj._id, [`${role}Name`]: obj.name.trim() }),
    },
  })

interface Related {
  _id: string
  name: string
}

export const relatedRow = rowsOf({
  kind: 'choice',
  field: '$related',
  label: '关联会议',
  // The candidates are fetched by the meeting's category first, and the selection screen opens
  // only once an answer has come. The ids linked so far go along as one string.
  open: (vek, { meetType, correlationIdList }) =>
    vek.ajax<DataResult<Related[]>>(
      'reuseFunctionCategory/getThreeLessons',
      { categoryId: meetType },
      answer =>
        answer &&
        vek.open(`${classicFolder}selectMeet`, {
          selectArr: answer.data,
          selecteId: correlationIdList,
        } satisfies RelatedParams),
    ),
  hears: {
    selectMeet: ({ obj }: { obj: Related[] }) => ({
      correlationIdList: joined(obj.map(({ _id }) => _id)),
      $related: obj.length > 1 ? `${obj[0].name}…${obj.length}个会议` : obj[0].name,
    }),
  },
})

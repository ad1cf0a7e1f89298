/*
 * Describes the asking and the deciding of leave as data for `formScreen`, each in a classic and a
 * revised variant. An entry of the exported table reads its id from the window's parameters and
 * passes it to `request` or `decision`. Those return a form whose `loads` fetch the attendance
 * record, whose `instead` can replace the form by the outcome, and whose action names the endpoint
 * that saves it.
 */
import { filled } from '../../core/client/form_check'
import { same } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import { formScreen } from '../../core/kit/forms/form_screen'
import { form, type RecordForm, rowsOf } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { type AttendanceRecord, classicMeetings, type MeetingParams, revisedMeetings } from '../meeting_record'
import { hasLeave, LeaveOutcome, LeaveRequest } from './leave_record'

/** A member asks leave of a meeting, and sees later what became of it. */
function request(title: string, meetings: string, subject: Record<string, unknown>): RecordForm {
  // `subject` serves twice, as the starting values and as the fields of the load, so the id that
  // finds the record is also part of the form.
  return form({
    title,
    start: subject,
    loads: [
      {
        endpoint: `${meetings}detail/findById`,
        fields: subject,
        // The title and branch name come from the conference, so a record without one yields a
        // falsy value and no fields.
        take: ($mine: AttendanceRecord) =>
          $mine.conference && {
            $mine,
            title: $mine.conference.title,
            userName: $mine.userName,
            bumenName: $mine.conference.forbumname,
          },
      },
    ],
    // `hasLeave` also holds for state 4 or 7 without any entry, so someone put on leave without
    // asking sees the outcome and not an empty form.
    instead: ({ $mine }) => hasLeave($mine) && <LeaveOutcome of={$mine} />,
    rows: [
      [
        '提交请假信息',
        { kind: 'fact', field: 'title', label: '标题' },
        { kind: 'fact', field: 'userName', label: '姓名' },
        { kind: 'fact', field: 'bumenName', label: '所属支部' },
        { kind: 'area', field: 'content', label: '请假事由', lines: 5 },
      ],
    ],
    actions: [{ text: '提交', save: `${meetings}detail/userLeave`, done: finish('请假申请已提交') }],
  })
}

/**
 * Integer-like keys enumerate in ascending order, 0 before 1, so the radio options below are
 * written out to put approval first.
 */
const choices = { 1: '批准请假', 0: '驳回请假' }

/**
 * The order matters: `decision` picks these by index, 0 for the conclusion and 1 for the opinion,
 * and swaps them for the revised variant.
 */
const parts = rowsOf(
  {
    kind: 'radio',
    field: 'state',
    label: '审核结论',
    required: true,
    options: [
      ['1', choices[1]],
      ['0', choices[0]],
    ],
  },
  { kind: 'area', field: 'content', label: '审核意见', required: true, lines: 4 },
)

/** The organiser grants or refuses a member's leave. */
function decision(detailId: string | undefined, classic: boolean): RecordForm {
  const meetings = classic ? classicMeetings : revisedMeetings
  return form({
    title: classic ? '请假审批' : '请假审核',
    start: { detailId },
    loads: [
      {
        endpoint: `${meetings}detail/${classic ? 'findById2' : 'findById'}`,
        fields: { detailId },
        // The record is kept whole under `$asked`, because `instead`, the drawn request and the
        // question all read from it.
        take: ($asked: AttendanceRecord) => $asked.conference && { $asked },
      },
    ],
    // What has been decided can only be read.
    instead: ({ $asked }) => classic && !same($asked.state, 6) && <LeaveOutcome of={$asked} />,
    rows: [
      [{ kind: 'own', draw: ({ $asked }) => <LeaveRequest of={$asked} withTitle={!classic} /> }],
      ['审核请假信息', ...(classic ? parts : [parts[1], parts[0]])],
    ],
    actions: [
      {
        text: '提交',
        checks: [
          // Both are told at once.
          ['content', '请填写审核意见\n请选择审核结果', (content, { state }) => filled(content) || filled(state)],
          ['content', '请填写审核意见'],
          ['state', '请选择审核结果'],
        ],
        // The cast only satisfies the type checker; at run time `state` is '1' or '0', and either
        // one finds its label in `choices`.
        question: ({ $asked, state }) =>
          `${$asked.userName}的请假申请结果为\n【${choices[state as 1]}】\n是否确认提交审核结果？`,
        save: `${meetings}detail/audLeave`,
        done: finish(classic ? '提交成功' : '审核已完成'),
      },
    ],
  })
}

const opened = (vek: Vek) => vek.params<MeetingParams>()

/**
 * Both request entries read `detailsid`, but the classic one sends it as `conferenceId` and the
 * revised one as `detailId`.
 */
export default formScreen({
  classicRequest: vek => request('我的请假', classicMeetings, { conferenceId: opened(vek).detailsid }),
  revisedRequest: vek => request('请假审核', revisedMeetings, { detailId: opened(vek).detailsid }),
  classicDecision: vek => decision(opened(vek).mymeetid, true),
  revisedDecision: vek => decision(opened(vek).detailId, false),
})

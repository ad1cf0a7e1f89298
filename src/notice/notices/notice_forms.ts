/*
 * Defines the forms for writing notices and meeting minutes, each as rows to fill in, checks to
 * pass and an action that saves. Fields that another screen fills are set through `hears`: the row
 * opens a picker, and the picker's answer is turned into field values. `meeting` builds both
 * meeting forms from a `MeetingKind` that holds their differences, while `ordinary`, `minutes` and
 * `classic` stand alone. The forms for new notices finish by running `backme`, the name under
 * which the choice of kinds offers to close itself.
 */
import dayjs from 'dayjs'
import { type Check, type Draft, filled } from '../../core/client/form_check'
import type { Vek } from '../../core/client/vek'
import { formScreen } from '../../core/kit/forms/form_screen'
import { endBounds, type MomentBounds, momentText } from '../../core/kit/forms/moment_sheet'
import { type Action, form, type RecordForm, rowsOf } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import type { ChainParams, Chosen, PickerParams } from '../../organization/organization_record'
import type { NoticeParams } from './notice_record'
import { bringUp, inbox, organizationLife } from './notice_windows'

/** Whom a notice goes to, out of the branches that the role covers. */
const recipients = (label: string, actCode: string) =>
  rowsOf({
    kind: 'choice',
    field: '$names',
    faults: ['userIds'],
    label,
    required: true,
    // The ids and names picked so far are passed along, and `toNames` replaces both together, so
    // the names on display stay in step with the ids in `userIds`. The row shows `$names` while
    // the checks look at `userIds`, hence the entry in `faults`.
    open: (vek, { userIds: ids, $names: names }) =>
      vek.open('notice/bumByCodeList.html', { actCode, ids, names } satisfies ChainParams),
    hears: { toNames: ({ ids, names }) => ({ userIds: ids, $names: names }) },
  })

/**
 * Shared by the ordinary notice and both kinds of meeting, which save to the same endpoint and are
 * told apart by `notType` and `mtype`. Each form adds its own `checks` and `done`.
 */
const publish = { text: '发布', save: 'notice/insert', failed: '发布失败' } satisfies Partial<Action>

/** The choice of its kind goes with the form. */
const published = finish('发布成功', { runs: 'backme' })

const ordinary = () =>
  form({
    title: '通知公告',
    voice: 'alert',
    start: { notType: 0, userIds: '' },
    rows: [
      [
        { kind: 'text', field: 'title', label: '标题', required: true },
        { kind: 'text', field: 'forbumname', label: '单位', required: true },
        { kind: 'area', field: 'realContent', label: '内容', required: true, lines: 5 },
        ...recipients('通知人员', 'addnotice'),
      ],
    ],
    actions: [
      {
        ...publish,
        checks: [
          ['title', '请填写通知公告主题'],
          ['forbumname', '单位不可为空'],
          ['realContent', '请填写主要内容'],
          ['userIds', '请选择通知人员'],
        ],
        done: published,
      },
    ],
  })

/** Such texts sort by time; the clock is compared to the minute's beginning. */
const inTime = (start: string) => filled(start) && new Date(start.replace(' ', 'T')).getTime() >= Date.now()
/**
 * Compares the texts directly, which works as long as both have the same layout: '2026-03-08
 * 10:00' comes after '2026-03-08 09:30'. An end equal to the start passes.
 */
const afterStart = (end: string, { attTime }: Draft) => filled(end) && end >= attTime

/**
 * What differs between the two meeting forms. `role` goes to the picker of recipients as its
 * `actCode`, and `list` is the window brought up after publishing.
 */
interface MeetingKind {
  title: string
  mtype: 1 | 2
  role: string
  list: string
  /** Who publishes it, and what category it is of. */
  own: ReturnType<typeof rowsOf>
  /** What `own` must hold, in its place among the checks. */
  category: Check[]
  /**
   * Checks that come right after the one for `forbumname`; empty when the form asks for no branch.
   */
  branch: Check[]
}

/** A notice that calls a meeting. */
const meeting = ({ title, mtype, role, list, own, category, branch }: MeetingKind): RecordForm =>
  form({
    title,
    voice: 'alert',
    start: {
      notType: 1,
      mtype,
      userIds: '',
      forBumenId: '',
      forbumname: '',
      $category: '',
      // What this server reads as no position.
      'gpsPoint.latitude': 'null',
      'gpsPoint.longitude': 'null',
      signDistance: 300,
      preAlertHour: 60,
      alerted: 0,
      isupfile: 1,
    },
    rows: [
      [{ kind: 'text', field: 'title', label: '会议主题', required: true }, ...own],
      [
        {
          kind: 'moment',
          field: 'attTime',
          label: '会议开始时间',
          required: true,
          // This very minute would be over by the time the form is filled.
          bounds: (): MomentBounds => ({
            earliest: momentText(),
            likely: momentText(dayjs().add(1, 'hour').startOf('hour')),
          }),
        },
        {
          kind: 'moment',
          field: 'endTimeFormat',
          label: '会议结束时间',
          required: true,
          // The end is bounded by the chosen start, or by the present minute while no start has
          // been chosen. `afterStart` checks again on publishing, since the start may be changed
          // after the end was picked.
          bounds: ({ attTime }) => endBounds(attTime || momentText()),
        },
        { kind: 'text', field: 'address', label: '会议地点', required: true },
      ],
      [
        { kind: 'area', field: 'realContent', label: '主要内容', required: true, lines: 5 },
        ...recipients('到会人员', role),
      ],
      [{ kind: 'pictures', field: 'images', label: '图片', hint: '图片不超过9张', atOnce: 'private' }],
    ],
    actions: [
      {
        ...publish,
        checks: [
          ['attTime', '请选择正确会议开始时间', inTime],
          ['endTimeFormat', '请选择会议结束时间或者结束时间应该在开始之后', afterStart],
          ['title', '请填写会议主题'],
          ...category,
          ['forbumname', '单位不可为空'],
          ...branch,
          ['address', '请选择会议地点'],
          ['realContent', '请填写主要内容'],
          ['userIds', '请选择到会人员'],
        ],
        // Brings up the list for this kind of meeting before the shared ending runs; an ordinary
        // notice has the ending alone.
        done(vek) {
          bringUp(vek, list)
          published(vek)
        },
      },
    ],
  })

/**
 * Its one extra field is the unit, which `meeting` checks already, so both lists of additional
 * checks are empty and `forBumenId` keeps its empty start value.
 */
const otherMeeting: MeetingKind = {
  title: '会议通知',
  mtype: 2,
  role: 'addnotice',
  list: inbox,
  category: [],
  branch: [],
  own: rowsOf({ kind: 'text', field: 'forbumname', label: '发布单位', required: true }),
}

/**
 * Asks for a category and a branch on top of the shared fields. The unit row needs `meetId` first,
 * and the answer of its picker sets `forBumenId` and `forbumname` at once; `branch` then checks
 * the id, not just the name.
 */
const organizationMeeting: MeetingKind = {
  title: '组织生活',
  mtype: 1,
  role: 'Orglife',
  list: organizationLife,
  own: rowsOf(
    {
      kind: 'option',
      field: 'meetId',
      text: '$category',
      label: '会议分类',
      required: true,
      options: { endpoint: 'notice/meetingTypes', only: ({ type }) => Number(type) === 1 },
    },
    {
      kind: 'choice',
      field: 'forbumname',
      faults: ['forBumenId'],
      label: '发布单位',
      required: true,
      typed: true,
      needs: ['meetId', '选择或者填写发布单位前请选择会议分类！'],
      open: vek => vek.open('notice/abumByCodeList.html', { actCode: 'Orglife' } satisfies ChainParams),
      hears: { toBumen: ({ bumenId, bumenName }) => ({ forBumenId: bumenId, forbumname: bumenName }) },
    },
  ),
  category: [['meetId', '请选择会议分类']],
  branch: [['forBumenId', '请选择部门！']],
}

/** What was said at a meeting. */
const minutes = (vek: Vek) =>
  form({
    title: '上传会议记录',
    voice: 'alert',
    start: { _id: vek.params<NoticeParams>().noticeId },
    rows: [
      [{ kind: 'area', field: 'minCont', label: '会议记录', required: true, lines: 8 }],
      [{ kind: 'pictures', field: 'minImges', label: '图片', hint: '图片不超过9张', atOnce: 'private' }],
    ],
    actions: [
      {
        text: '发布',
        checks: [['minCont', '请填会议简要记录内容']],
        save: 'notice/upMinutes',
        failed: '发布失败',
        // Closes the window and reports by itself instead of using `finish`, so no `backme` is
        // run.
        done(vek) {
          vek.closeMe()
          vek.alert('发布成功')
        },
      },
    ],
  })

/** A notice of a module. */
function classic(vek: Vek) {
  // Two parameters are renamed for the server: `classsid` becomes `functionId` and `frameworkType`
  // becomes `fromBumentype`. `actCode` is not among the start values; it goes to the picker of
  // people.
  const { classsid: functionId, frameworkType: fromBumentype, actCode } = vek.params<NoticeParams>()
  return form({
    title: '发起',
    voice: 'long',
    start: { fromBumentype, functionId, userIds: '', $people: [] as Chosen[] },
    rows: [
      [
        { kind: 'text', field: 'title', label: '标题', required: true },
        { kind: 'text', field: 'postBumenName', label: '发布单位', required: true },
        {
          kind: 'choice',
          field: '$names',
          faults: ['userIds'],
          label: '通知人员',
          required: true,
          // Hands over the whole entries kept in `$people`, not just their ids, so the picker can
          // start from the earlier selection.
          open: (vek, { $people }) =>
            vek.open('joinpeople.html', { actCode, peoplesection: '', selectArr: $people } satisfies PickerParams),
          hears: {
            // Sets three fields from one answer: the entries for reopening the picker, the names
            // to show, and the ids to save. Entries with the ids a1 and b2 give 'a1;b2'; an empty
            // selection puts `userIds` back to its start value.
            joinpeople: ({ selectArr, joinpeople }) => ({
              $people: selectArr,
              $names: joinpeople.trim(),
              userIds: selectArr.map(({ id }: Chosen) => id).join(';'),
            }),
          },
        },
        { kind: 'area', field: 'content', label: '内容', required: true, lines: 5 },
      ],
    ],
    actions: [
      {
        text: '提交',
        checks: [
          ['title', '标题'],
          ['content', '活动内容'],
          ['postBumenName', '单位'],
          ['userIds', '通知人员'],
        ],
        save: 'newnotice/insert',
        failed: '提交失败',
        done: finish('提交成功', { long: true, runs: 'backme' }),
      },
    ],
  })
}

/**
 * `minutes` and `classic` take `vek` because their start values come from the parameters of the
 * window; the others need nothing from it to be built.
 */
export default formScreen({
  ordinary,
  otherMeeting: () => meeting(otherMeeting),
  organizationMeeting: () => meeting(organizationMeeting),
  minutes,
  classic,
})

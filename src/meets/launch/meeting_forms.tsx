/*
 * Builds the screens that launch, change or record a meeting, in a classic and a revised edition.
 * The parameters of the opening screen become start values of a draft; when they carry a meeting
 * id, the stored meeting is loaded and a `take` function turns it into draft fields, which the
 * rows show and the save sends. Two builders, one for each edition, share the checks and the
 * conversion of a stored meeting, and the last block binds them to named screens. Draft keys that
 * begin with `$` hold what rows show or pass on, next to the id strings that belong to them.
 */
import { type Draft, endsLater } from '../../core/client/form_check'
import { textOf } from '../../core/client/texts'
import type { Vek } from '../../core/client/vek'
import { FileNames } from '../../core/kit/display/attachments'
import { formScreen } from '../../core/kit/forms/form_screen'
import { storedPictures } from '../../core/kit/forms/picture_field'
import { type Action, form, type RecordForm, rowsOf, written } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { relayBack } from '../../core/kit/page/leave_to_opener'
import { invitedRows } from '../../organization/pickers/invited_rows'
import {
  classicMeetings,
  familyOf,
  isRecord,
  type MeetingParams,
  type MeetingRecord,
  revisedMeetings,
} from '../meeting_record'
import {
  attendanceGroups,
  attendanceRows,
  classicFolder,
  groupText,
  invitedTo,
  joined,
  personRow,
  relatedRow,
  timeRows,
} from './meeting_rows'

/**
 * Rules that both editions share, each a field with the message for it; `place` is a parameter
 * because the editions word the address message differently. The comparison of the two times comes
 * after the rules that ask for each of them. `as const` keeps the pairs as tuples, so that callers
 * can spread them into lists of their own.
 */
const checks = (place: string) =>
  [
    ['title', '请填会议标题'],
    ['meetTypeName', '请选择会议分类'],
    ['attendtime', '请选择会议开始时间'],
    ['endTime', '请选择会议结束时间'],
    ['address', place],
    ['forbumname', '请选择会议组织部门'],
    ['userIds', '请选择参与人员'],
    endsLater('attendtime', 'endTime'),
  ] as const

/** What all forms take over from a stored meeting. */
function storedIn(meeting: MeetingRecord, ending: string): Draft {
  // `content` is taken as stored, so a caller that needs another text must spread its own after
  // this result. An empty `type` becomes undefined, and the times come from the formatted fields.
  const { _id, title, address, meetType, meetTypeName, forBumenId, forbumname, content, type } = meeting
  return {
    _id,
    title,
    address,
    meetType,
    meetTypeName,
    forBumenId,
    forbumname,
    content,
    type: textOf(type) || undefined,
    attendtime: meeting.formatAttendtime,
    endTime: meeting.formatEndTime,
    ...invitedTo(meeting, ending),
  }
}

/** The lists of a classic record, as its form shows and sends them. */
function attendanceOf(meeting: MeetingRecord): Draft {
  // Keyed by the same `peopleType` numbers as `attendanceGroups`. A group that is added there
  // needs a pair here as well, or the destructuring below throws.
  const lists = {
    1: [meeting.toUserIdList, meeting.toUserMapList],
    2: [meeting.leaveUserIdList, meeting.leaveUserMapList],
    3: [meeting.noUserIdList, meeting.noUserMapList],
  } as const
  // Each group becomes a small object with its id string and its text. With 12 ids in
  // `toUserIdList` and a first user named 王, group 1 gives the ids joined by commas and `$signed`
  // as 王...等12人已签到！. A missing list gives two empty strings.
  const groups = Object.entries(attendanceGroups).map(([peopleType, { ids, text, ending }]) => {
    // `Object.entries` hands out its keys as strings, hence the conversion. The cast to 1 only
    // satisfies the type checker and does not limit the lookup to the first group.
    const [list, people] = lists[Number(peopleType) as 1]
    return { [ids]: joined(list), [text]: groupText(people?.[0]?.userName, list?.length ?? 0, ending) }
  })
  // The groups write different keys, so none overwrites another when they are merged.
  return Object.assign({}, ...groups)
}

/** A record's form shows none of these, and hands them back as they were. */
function unseenIn({ images, fileIds, fileNames, correlationIdList = '' }: MeetingRecord): Draft {
  // The number comes from the commas: `a,b,c` gives 3个会议. An empty string is passed on as it is,
  // because splitting it would give one empty part and so a count of 1. Below, ids are joined with
  // commas but file names with slashes.
  const $related = correlationIdList && `${correlationIdList.split(',').length}个会议`
  const files = { imges: joined(images), fleIds: joined(fileIds), fleNames: joined(fileNames, '/') }
  return { ...files, correlationIdList, $related }
}

/** A meeting of a module's category: one to be held, or one that was held without the app, with who was there. */
function classicForm(vek: Vek, recorded: boolean): RecordForm {
  // `editorid` decides between a new meeting and a change, `actCode` goes to the lookup and the
  // pickers, and the rest prefills the start values. Without a current user, id and name are empty
  // strings.
  const { editorid, actCode, ...opened } = vek.params<MeetingParams>()
  const { _id = '', name = '' } = vek.currentUser() ?? {}

  // Later spreads win: for a recorded meeting `realContent` replaces the `content` from
  // `storedIn`, with an empty text if it is missing. The summary and host fields are added only
  // when their ids are set, so a meeting without them brings nothing that could replace the
  // current user in the start values.
  const take = (meeting: MeetingRecord): Draft => {
    const { modelType, des = '', summaryId, summaryName, hostId, hostName } = meeting
    return {
      ...storedIn(meeting, '人参加！'),
      modelType: textOf(modelType) || undefined,
      des,
      ...(summaryId && { summaryId, summaryName }),
      ...(hostId && { hostId, hostName }),
      ...(recorded && { content: meeting.realContent ?? '', ...attendanceOf(meeting), ...unseenIn(meeting) }),
    }
  }
  // Counts only for a new meeting; with an `editorid` the title is 变更 in both modes.
  const title = recorded ? '补录' : '发起'
  return form({
    title: editorid ? '变更' : title,
    start: {
      type: String(opened.type ?? 0),
      modelType: String(opened.modelType ?? 1),
      meetType: opened.classifystate ?? '',
      meetTypeName: opened.classifystateText ?? '',
      summaryId: _id,
      summaryName: name,
      hostId: _id,
      hostName: name,
      forBumenId: '',
      userIds: '',
      $people: [],
      correlationIdList: '',
      fleIds: '',
      fleNames: '',
      imges: '',
      ...(recorded && { toUserIds: '', leaveUserIds: '', noUserIds: '' }),
    },
    loads: [
      ...(editorid ? [{ endpoint: `${classicMeetings}findById`, fields: { conferId: editorid }, take }] : []),
      {
        endpoint: 'zTreeData/findUserRoleBumenByActCode',
        fields: { actCode },
        optional: true,
        // A meeting that is changed has its own.
        take: (own, { forBumenId }) => !forBumenId && { forBumenId: own.bumenId, forbumname: own.bumenName },
      },
    ],
    rows: [
      [
        { kind: 'text', field: 'title', label: '标题', required: true },
        ...timeRows(),
        { kind: 'text', field: 'address', label: '会议地点', required: true },
        { kind: 'area', field: 'des', label: '会议要求' },
        ...(actCode?.includes('threeLessons') ? relatedRow : []),
      ],
      invitedRows({ folder: classicFolder, actCode, system: ({ type }) => type }),
      recorded ? attendanceRows : [],
      [
        { kind: 'area', field: 'content', label: '会议内容', required: true },
        ...personRow('纪要人', 1, 'summary'),
        ...personRow('主持人', 2, 'host'),
      ],
    ],
    voice: 'long',
    busy: '请勿重复提交',
    actions: [
      {
        text: '提交',
        checks: [
          ...checks('请填写会议地点'),
          ...(recorded ? ([['toUserIds', '请选择签到人员']] as const) : []),
          ['content', '请填写会议内容'],
        ],
        save: classicMeetings + (recorded ? 'addConference' : 'upBasic'),
        failed: '提交失败',
        done: finish('提交成功', { long: true, runs: 'changed' }),
      },
    ],
  })
}

/** The kind of all theory meetings, which nobody has to pick. */
const theory = { meetType: '12', meetTypeName: '理论中心组学习' }

/**
 * A row without input, which only lists the names in `$files`. It depends on nothing but the
 * draft, so one instance serves every form.
 */
const materials = rowsOf({
  kind: 'own',
  label: '会议材料',
  hint: '(请在PC端添加会议材料)',
  draw: ({ $files }) => <FileNames names={$files} none="暂无会议材料" hint="请到PC端编辑" />,
})

/** A meeting of a family. A missing family is the first; the mode says whether the meeting is over. */
function revisedForm(
  vek: Vek,
  mode: '01' | '02',
  action: Pick<Action, 'text' | 'question' | 'record' | 'done'>,
): RecordForm {
  const { type: family, meetid, actCode } = vek.params<MeetingParams>()
  // A family that is missing, zero or not a number falls back to 1. Family 4 with mode 01 gives
  // 401, the value the theory preset below tests for; no family with mode 02 gives 102.
  const type = `${Number(family) || 1}${mode}`

  // The pictures are prepared for the picture field, which can change them, while the file names
  // stay a plain list because the materials row only shows them.
  const take = (meeting: MeetingRecord) => ({
    ...storedIn(meeting, '人参加会议！'),
    imges: storedPictures(meeting.images, meeting.imageUrls),
    $files: meeting.fileNames,
  })
  // `meetid` alone turns this into a change: it sets the title and adds the load, while the start
  // values are the same either way.
  return form({
    title: meetid ? '变更会议信息' : '发起',
    start: {
      _id: '',
      type,
      forBumenId: '',
      userIds: '',
      $people: [],
      meetTypeName: '',
      ...(type === '401' && theory),
    },
    loads: meetid ? [{ endpoint: `${revisedMeetings}findById`, fields: { conferId: meetid }, take }] : [],
    rows: [
      [
        { kind: 'text', field: 'title', label: '标题', required: true },
        {
          kind: 'option',
          field: 'meetType',
          text: 'meetTypeName',
          label: '分类',
          required: true,
          options: {
            endpoint: 'app/conference/type/findTypes',
            // Computed from the draft that is passed in, so the options follow a `type` that a
            // loaded meeting has brought along.
            fields: ({ type }) => ({ type: familyOf(type).family }),
          },
          // For a coming meeting the row is hidden when the category name is the theory one. A 401
          // draft starts with that name; a record keeps the row, since its type gets no preset
          // above.
          shown: ({ type, meetTypeName }) => isRecord({ type }) || meetTypeName !== theory.meetTypeName,
        },
        ...timeRows(),
        { kind: 'text', field: 'address', label: '地点', required: true },
      ],
      invitedRows({
        folder: '/gaiban/funmodule/conferActivities/meeting/',
        actCode,
        // The revised type combines family and mode, so only its family part is passed on; the
        // classic form hands over its `type` unchanged.
        system: ({ type }) => familyOf(type).family,
      }),
      [{ kind: 'editor', field: 'content', label: '主要内容', required: true }],
      [{ kind: 'pictures', field: 'imges', label: '图片' }],
      materials,
    ],
    voice: 'long',
    busy: '请勿重复提交',
    actions: [
      {
        ...action,
        asksFirst: true,
        checks: [...checks('请填写会议地址'), ['content', '请填写会议内容', written]],
        save: `${revisedMeetings}upBasic`,
        // A meeting that is stored already has to hear that its last picture is gone.
        fields: ({ imges, ...sent }) => ({ ...sent, imges: imges || sent._id ? imges : undefined }),
        failed: '发布失败',
      },
    ],
  })
}

/**
 * Tells the user that a change sends the notice anew and voids the sign-ins made so far, and asks
 * for consent. Only the change screen uses it.
 */
const question =
  '信息变更提交后将更新信息并重新发送会议通知。若已有人员签到，则签到信息无效，需要重新签到。是否确认提交变更'

export default formScreen({
  classicLaunch: vek => classicForm(vek, false),
  classicRecord: vek => classicForm(vek, true),
  // `busy` stands after the spread, so that the wording of this screen replaces the one from
  // `revisedForm`.
  revisedLaunch: (vek): RecordForm => ({
    ...revisedForm(vek, '01', { text: '发布', done: finish('发布成功') }),
    busy: '请勿重复提交！',
  }),
  revisedChange: vek =>
    revisedForm(vek, '01', {
      text: '提交',
      // Without this the action would carry no text of its own for the question that `asksFirst`
      // calls for.
      question: () => question,
      done: finish('会议信息已变更', { runs: 'changed' }),
    }),
  /** The first step of a record; who was there follows on the next screen. */
  revisedRecord(vek) {
    // Without this listener a `backFun` event fired at this window would not reach its opener.
    relayBack(vek)
    return revisedForm(vek, '02', {
      text: '下一步',
      record: true,
      // The answer holds the stored meeting. Its id goes into the draft, so that another save from
      // this form sends `_id` and updates what is there; an emptied picture field is then sent as
      // well. The people are rewritten from the answer before the next screen gets the same
      // record.
      done(vek, { data: conference }, draft) {
        Object.assign(draft, { _id: conference._id, ...invitedTo(conference, '人参加会议！') })
        vek.open('recordlaunchcase.html', { conference } satisfies MeetingParams)
      },
    })
  },
})

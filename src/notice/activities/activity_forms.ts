/*
 * Describes five forms as data: launching an activity and recording how it went, in two editions
 * each, and posting an article. Rows fill named fields in one set of values; an action holds the
 * checks on those values, the endpoint to save to and, where the request differs from the values,
 * a function that picks what is sent. Title, time rows, cover pictures and action texts are
 * shared, so a change to one of them shows in several forms. Forms that depend on how the screen
 * was opened read its parameters through vek.
 */
import { endsLater } from '../../core/client/form_check'
import { textOf } from '../../core/client/texts'
import type { Vek } from '../../core/client/vek'
import { formScreen } from '../../core/kit/forms/form_screen'
import { endBounds, momentText } from '../../core/kit/forms/moment_sheet'
import { type Picture, storedPictures } from '../../core/kit/forms/picture_field'
import { type Action, form, type RecordForm, rowsOf, written } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { allTools } from '../../core/kit/forms/text_tools'
import { invitedRows } from '../../organization/pickers/invited_rows'
import {
  type ActivityFormParams,
  type ActivityParams,
  type ActivityRecord,
  activityCategories,
  classicActivities,
  revisedActivities,
} from './activity_record'

const busy = '请勿重复提交！'

const title = rowsOf({ kind: 'text', field: 'title', label: '活动标题', required: true })

/** Neither may lie in the past, nor the end before the start. */
function times(startFirst: string) {
  // Read once, when the rows are built, and not inside bounds: a limit that moved with the clock
  // would overtake a start chosen as the present minute while the rest is being filled in.
  const opened = momentText()
  return rowsOf(
    {
      kind: 'moment',
      field: 'startTime',
      label: '开始时间',
      required: true,
      bounds: () => ({ earliest: opened }),
    },
    {
      kind: 'moment',
      field: 'endTime',
      label: '结束时间',
      required: true,
      needs: ['startTime', startFirst],
      // Worked out from the start among the form's values, which is why the row names startTime
      // under needs.
      bounds: ({ startTime }) => endBounds(startTime),
    },
  )
}

/**
 * Meant to be spread at the head of an action, so that keys written after it win. It is partial
 * because checks and save differ from form to form.
 */
const publish = {
  text: '发布',
  failed: '发布失败',
  done: finish('发布成功'),
} satisfies Partial<Action>

function revisedLaunch(): RecordForm {
  return form({
    title: '发起',
    busy,
    voice: 'long',
    rows: [
      [
        ...title,
        {
          kind: 'option',
          field: 'categoryId',
          text: '$category',
          label: '活动分类',
          required: true,
          options: { endpoint: activityCategories },
        },
        {
          kind: 'text',
          field: 'preAlertHour',
          label: '提前提醒时间(小时)',
          required: true,
          hint: '请输入',
          // Drops all but the digits, then the zeros in front: 07.5 becomes 075 and then 75, and a
          // lone 0 leaves nothing.
          keeps: text => text.replace(/\D/g, '').replace(/^0+/, ''),
          whole: true,
        },
        ...times('请选择会议开始时间'),
        { kind: 'text', field: 'address', label: '活动地点', required: true },
        { kind: 'editor', field: 'content', label: '活动内容', required: true, tools: allTools },
      ],
      [{ kind: 'pictures', field: 'banner', label: 'banner图片', limit: 1, addFirst: true, isPublic: true }],
      [{ kind: 'pictures', field: 'logo', label: 'logo图片', limit: 1, addFirst: true, isPublic: true }],
    ],
    actions: [
      {
        ...publish,
        // Category and hours may stay empty.
        checks: [
          ['title', '请填活动标题'],
          ['startTime', '请选择活动开始时间'],
          ['endTime', '请选择活动结束时间'],
          endsLater('startTime', 'endTime'),
          ['address', '请填写活动地址'],
          ['content', '请填写活动内容', written],
        ],
        save: `${revisedActivities}upsert`,
        // Names each key that is sent, so $category, which only holds the text of the choice,
        // stays in the form. Logo and banner travel as a pair: if either is set both keys go
        // along, and if neither is, the spread adds nothing.
        fields: ({ title, categoryId, startTime, endTime, address, content, preAlertHour, logo, banner }) => ({
          title,
          categoryId,
          startTime,
          endTime,
          address,
          content,
          preAlertHour,
          ...((logo || banner) && { logo, banner }),
        }),
      },
    ],
  })
}

/**
 * The counterpart of publish for classicLaunch and topicPost, which share its button text and its
 * messages.
 */
const submit = { text: '提交', failed: '提交失败', done: finish('提交成功', { long: true }) } satisfies Partial<Action>

/** One picture for lists, and one for the top of the page. */
const covers = (['logo', 'banner'] as const).map(field =>
  rowsOf({ kind: 'pictures', field, label: `${field}图片`, limit: 1, atOnce: 'public', camera: true }),
)

function classicLaunch(vek: Vek): RecordForm {
  // The category and type given on opening go into start below, so they are among the values
  // without the user touching a row.
  const { type, functionType, categoryId, womanlaunch } = vek.params<ActivityFormParams>()
  // Takes 6 as a number or as text. A missing value becomes NaN, so the activity then counts as
  // open to all and is saved with isScope 2.
  const isScoped = Number(functionType) === 6
  return form({
    title: '发起',
    busy,
    voice: 'long',
    start: { type: type ?? 0, categoryId: categoryId ?? '', userIds: '', $people: [] },
    rows: [
      [
        ...title,
        ...invitedRows({
          folder: '/dy/theme/activity/',
          actCode: womanlaunch,
          people: '人员选择',
          // The same flag shows the picker and sets isScope on saving, so the two cannot disagree.
          shown: () => isScoped,
        }),
        {
          kind: 'option',
          field: 'categoryId',
          text: '$category',
          label: '分类',
          required: true,
          options: { endpoint: activityCategories },
          // A category that came with the screen is settled and needs no row. Otherwise the row
          // appears, and the check on categoryId asks for a choice.
          shown: () => !categoryId,
        },
        {
          kind: 'text',
          field: 'preAlertHour',
          label: '提前提醒时间(小时)',
          required: true,
          hint: '请输入',
          // Keeps the point as well, so parts of an hour can be entered. A zero in front stays:
          // 0.5 remains 0.5, where the revised form would make it 5.
          keeps: text => text.replace(/[^\d.]/g, ''),
        },
        ...times('请选择开始时间'),
        { kind: 'text', field: 'address', label: '地点', required: true },
        { kind: 'editor', field: 'content', label: '活动内容', required: true, tools: allTools },
      ],
      ...covers,
    ],
    actions: [
      {
        ...submit,
        checks: [
          ['title', '请填活动标题'],
          ['categoryId', '请选择活动分类'],
          ['preAlertHour', '请填写提前提醒时间'],
          ['startTime', '请选择活动开始时间'],
          ['endTime', '请选择活动结束时间'],
          endsLater('startTime', 'endTime'),
          ['address', '请填写活动地点'],
          ['$invited', '请选择参与人员'],
          ['content', '请填写活动内容', written],
        ],
        save: `${classicActivities}upsert`,
        // The chosen people are held as userIds but sent as notiyList. From rest just three fields
        // are read; spreading it instead would also send what the form keeps for itself, such as
        // $people.
        fields: ({ type, title, categoryId, startTime, endTime, address, userIds, content, ...rest }) => ({
          type,
          title,
          categoryId,
          startTime,
          endTime,
          address,
          notiyList: userIds,
          content,
          preAlertHour: rest.preAlertHour,
          banner: rest.banner,
          logo: rest.logo,
          isScope: isScoped ? 1 : 2,
          imges: '',
        }),
      },
    ],
  })
}

/** An article about an activity, in a module of such articles. */
function topicPost(vek: Vek): RecordForm {
  // Has no time, place or people, and its text is held in realContent, not content, so the row,
  // the check and the request all have to use that name.
  return form({
    title: '发起',
    busy,
    voice: 'long',
    rows: [
      [...title, { kind: 'editor', field: 'realContent', label: '活动内容', required: true, tools: allTools }],
      ...covers,
      [{ kind: 'pictures', field: 'activityImgStrs', label: '活动图片', isPublic: true }],
    ],
    actions: [
      {
        ...submit,
        checks: [
          ['title', '请填活动标题'],
          ['realContent', '请填写活动内容', written],
        ],
        save: 'reuseSimilarNews/upsert',
        // No row holds the category: it is read from the screen's parameters at this point and
        // added to the request.
        fields: ({ title, realContent, banner, logo, activityImgStrs }) => ({
          categoryId: vek.params<ActivityFormParams>().categoryId,
          title,
          realContent,
          banner,
          logo,
          activityImgStrs,
        }),
      },
    ],
  })
}

/** What is written about an activity that has begun, with nine pictures; a later record replaces it. */
function recordOf(vek: Vek, api: string): Pick<RecordForm, 'start' | 'loads'> {
  // Gives both record forms their common part, with api deciding which edition is asked. The id
  // goes into start because no row would supply it otherwise.
  const { activityId } = vek.params<ActivityParams>()
  return {
    start: { activityId },
    loads: [
      {
        endpoint: `${api}findActivityById`,
        fields: { activityId },
        // Renames activitRecoud to record and turns the file ids into pictures. The keys returned
        // must equal the field names of the editor and picture rows, or those would open empty.
        take: ({ activitRecoud, images }: ActivityRecord) => ({
          record: textOf(activitRecoud),
          images: storedPictures(images),
        }),
      },
    ],
  }
}

/**
 * Text is a must here, and pictures alone do not pass the check, unlike in classicRecord. Being
 * spread first, recordOf supplies start and loads and would yield to any key repeated below it.
 */
const revisedRecord = (vek: Vek) =>
  form({
    ...recordOf(vek, revisedActivities),
    title: '发起',
    voice: 'long',
    rows: [
      [{ kind: 'editor', field: 'record', label: '主要内容', required: true, tools: allTools }],
      [{ kind: 'pictures', field: 'images', label: '图片', atOnce: 'public', addFirst: false }],
    ],
    actions: [{ ...publish, checks: [['record', '请填写会议内容', written]], save: `${revisedActivities}uprecord` }],
  })

/**
 * Neither row is marked as required, since the one check accepts either of them: text by itself,
 * or a newly added picture without text.
 */
const classicRecord = (vek: Vek) =>
  form({
    ...recordOf(vek, classicActivities),
    title: '活动记录',
    busy,
    rows: [
      [{ kind: 'editor', field: 'record', label: '活动记录', hint: '请输入....', tools: allTools }],
      [{ kind: 'pictures', field: 'images', label: '图片', isPublic: true, newFirst: true }],
    ],
    actions: [
      {
        text: '保存提交',
        bar: true,
        failed: '上传失败',
        done: finish('上传成功'),
        checks: [
          [
            'record',
            '请记录或图片至少上传一样！',
            // Pictures that were there before do not count.
            (text, { images }) => written(text) || images.some(({ path }: Picture) => path),
          ],
        ],
        save: `${classicActivities}uprecord`,
        bare: true,
      },
    ],
  })

/**
 * These shorthand keys are the names of the forms, so renaming one of the functions changes the
 * name its form goes by.
 */
export default formScreen({ revisedLaunch, revisedRecord, classicLaunch, classicRecord, topicPost })

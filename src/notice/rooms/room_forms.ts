/*
 * Defines two forms as data, one that asks for a room and one that adds a room, and hands both to
 * formScreen. Each names its rows, the checks of its submit action, the endpoint and the fields to
 * send. The booking form also keeps $chosen beside the visible text; joinedNames uses it to tell
 * picked names from typed ones when the people chooser reports a new choice.
 */
import { type Draft, endsLater, filled } from '../../core/client/form_check'
import type { Vek } from '../../core/client/vek'
import { formScreen } from '../../core/kit/forms/form_screen'
import { endBounds, momentText } from '../../core/kit/forms/moment_sheet'
import { form } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import type { Chosen } from '../../organization/organization_record'
import type { RoomParams } from './room_record'

/**
 * Drops whatever is not a digit from 0 to 9 or a dot, so '约20人' becomes '20'.
 */
const digits = (text: string) => text.replace(/[^\d.]/g, '')

/** Another choice takes the place of the one before; names that were never chosen were typed, and stay. */
export function joinedNames(chosen: string[], { userNameList, $chosen }: Draft): Draft {
  // With '甲、乙、丙' in the field, 甲 in $chosen and 丁 as the new choice, typed is 乙 and 丙, and the
  // field becomes '丁、乙、丙'. Blank pieces between separators drop out.
  const typed = userNameList.split('、').filter((name: string) => filled(name) && !$chosen.includes(name))
  // $chosen grows and is not replaced, so a name picked once counts as picked from then on, and
  // the next choice removes it unless it is chosen again.
  return { userNameList: [...chosen, ...typed].join('、'), $chosen: [...$chosen, ...chosen] }
}

/** Asks for a room. */
function booking(vek: Vek) {
  // No row of the form holds the room's id, so it is taken from the page parameters and joined to
  // the fields when they are sent.
  const { detailId: meetingRoomId } = vek.params<RoomParams>()
  return form({
    title: '申请会议室',
    voice: 'long',
    busy: '请勿重复提交！',
    start: { $chosen: [] as string[] },
    rows: [
      [
        { kind: 'text', field: 'activityContent', label: '活动标题', required: true },
        {
          kind: 'moment',
          field: 'startTime',
          label: '开始时间',
          required: true,
          // Being a function, this works out the earliest start at each call, not once when the
          // form is built.
          bounds: () => ({ earliest: momentText() }),
        },
        {
          kind: 'moment',
          field: 'endTime',
          label: '结束时间',
          required: true,
          needs: ['startTime', '请选择会议开始时间'],
          // The end is limited by the start in the draft, which is why the row names startTime
          // under needs.
          bounds: ({ startTime }) => endBounds(startTime),
        },
      ],
      [
        { kind: 'text', field: 'host', label: '主持人', required: true },
        { kind: 'text', field: 'phone', label: '联系电话', required: true },
        { kind: 'text', field: 'joinNum', label: '参与人数', required: true, keeps: digits },
        {
          kind: 'area',
          field: 'userNameList',
          label: '参与人员',
          required: true,
          lines: 1,
          hint: '填写姓名，以“、”分隔',
          chooser: { text: '选择', open: vek => vek.open('joinpeople.html') },
          hears: {
            // Of the people reported only the names are used; they end up in the same text as
            // typed ones.
            joinpeople: ({ selectArr }, draft) =>
              joinedNames(
                selectArr.map(({ name }: Chosen) => name),
                draft,
              ),
          },
        },
      ],
      [{ kind: 'area', field: 'remarks', label: '备注' }],
    ],
    actions: [
      {
        text: '提交',
        checks: [
          ['activityContent', '请填活动标题'],
          ['startTime', '请选择活动开始时间'],
          ['endTime', '请选择活动结束时间'],
          endsLater('startTime', 'endTime'),
          ['host', '请填活动主持人'],
          ['phone', '请填写联系电话'],
          ['joinNum', '请填写活动参与人数'],
          ['userNameList', '请选择参与人员'],
        ],
        save: 'app/meetingApplyFor/upsert',
        fields: sent => ({ meetingRoomId, ...sent }),
        failed: '发布失败',
        done: finish('发布成功'),
      },
    ],
  })
}

const room = () =>
  form({
    title: '添加会议室',
    voice: 'long',
    busy: '请勿重复提交',
    rows: [
      [
        { kind: 'text', field: 'name', label: '名称', required: true },
        { kind: 'text', field: 'holdPeople', label: '可容纳人数', required: true, keeps: digits },
        { kind: 'area', field: 'content', label: '描述', required: true, lines: 3 },
      ],
      [{ kind: 'pictures', field: 'image', label: '图片', limit: 1, addFirst: true, isPublic: true }],
    ],
    actions: [
      {
        text: '提交',
        checks: [
          ['name', '请填会议室名字'],
          ['holdPeople', '请填写会议室可容纳人数'],
          ['content', '请填写会议室描述'],
        ],
        save: 'app/meetingRoom/upsert',
        // Only these four fields leave the form, and an empty image becomes undefined instead of
        // an empty string.
        fields: ({ name, content, holdPeople, image }) => ({ name, content, holdPeople, image: image || undefined }),
        failed: '添加失败',
        done: finish('添加成功', { long: true }),
      },
    ],
  })

export default formScreen({ booking, room })

/*
 * Lets a member correct the basic information, in two variants that differ in the last row: the
 * kind of member or the post at work. `kinds` holds that row with the way its value is read from
 * the user, and `baseInfo` builds the rest of the form around it. Loading fills the draft and
 * remembers the recorded kind, which the check and the submission fall back on.
 */
import { type Draft, filled, isIdentityNumber } from '../../core/client/form_check'
import { contains } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { formScreen } from '../../core/kit/forms/form_screen'
import type { MomentBounds } from '../../core/kit/forms/moment_sheet'
import { type FieldRow, form, type RecordForm, type RowOf } from '../../core/kit/forms/record_form'
import { nationalities } from '../../core/kit/pickers/person_options'
import type { ApplicantRecord } from '../../development/application_record'

/**
 * Exported like the two rows below, so a change here also reaches any form that imports them. The
 * codes are text, which is why loading turns the recorded gender into text too.
 */
export const genders: RowOf<'radio'> = {
  kind: 'radio',
  field: 'gender',
  label: '性别',
  required: true,
  options: [
    ['0', '男'],
    ['1', '女'],
  ],
}
export const birthDay: RowOf<'moment'> = {
  kind: 'moment',
  field: 'birthday',
  label: '出生日期',
  hint: '请选择日期',
  required: true,
  precision: 'day',
  bounds: (): MomentBounds => ({ earliest: '1821-01-01', likely: '1990-01-01' }),
}
export const nationality: RowOf<'pick'> = {
  kind: 'pick',
  field: 'volk',
  label: '民族',
  hint: '请选择民族',
  required: true,
  options: nationalities,
}

/**
 * A row and its start values belong together: `start` must fill the field that `row` names.
 */
interface Kind {
  row: FieldRow
  start: (user: User) => Draft
}

type User = ApplicantRecord & { postId?: number }

/** Either kind of member, or the post at work. */
const kinds = {
  type: {
    row: {
      kind: 'pick',
      field: 'type',
      label: '人员类别',
      hint: '人员类别',
      required: true,
      options: [
        ['3', '预备党员'],
        ['4', '正式党员'],
      ],
    },
    // Only the two kinds on offer are preselected: 4 becomes "4", while 5 leaves the field empty.
    start: ({ type }) => ({ type: contains([3, 4], type) ? String(type) : '' }),
  },
  post: {
    row: {
      kind: 'option',
      field: 'postId',
      text: '$post',
      label: '人员类别',
      hint: '请选择',
      required: true,
      options: { endpoint: 'user/posts' },
    },
    // The id is what gets chosen; `$post` holds the name to show for it.
    start: ({ postId, postName }) => ({ postId: textOf(postId), $post: textOf(postName) }),
  },
} satisfies Record<string, Kind>

/**
 * With a recorded type of 5 the field starts empty and `known` is 5: the check passes and 5 is
 * sent back unchanged. Once "3" is chosen, that is sent instead. With neither a choice nor a
 * recorded kind, the check stops the submission.
 */
function baseInfo({ row, start }: Kind, named: boolean): RecordForm {
  /** Whoever is of another kind than those offered stays so until one is chosen. */
  let known: unknown
  return form({
    title: '修改基本信息',
    voice: 'alert',
    cancel: vek => vek.closeMe(),
    start: { userId: '' } as Draft,
    loads: [
      {
        endpoint: 'user/mine',
        take(user: User) {
          // Taken from the user and not from the draft, where `start` may have blanked it. Each
          // load sets it afresh.
          known = user[row.field as 'type' | 'postId']
          return {
            userId: user._id,
            name: textOf(user.name),
            gender: textOf(user.gender),
            volk: textOf(user.volk),
            birthday: textOf(user.birthday),
            userID: textOf(user.userID),
            $branch: textOf(user.bumenName),
            ...start(user),
          }
        },
      },
    ],
    rows: [
      [
        { kind: 'text', field: 'name', label: '姓名', hint: '请输入姓名', required: true },
        genders,
        birthDay,
        nationality,
        { kind: 'fact', field: '$branch', label: '所在支部' },
        { kind: 'text', field: 'userID', label: '身份证号', hint: '请输入身份证号', required: true, long: true },
        row,
      ],
    ],
    actions: [
      {
        text: '提交',
        checks: [
          ...(named ? ([['name', '请填写姓名']] as const) : []),
          ['gender', '请选择性别'],
          ['birthday', '请选择出生日期'],
          ['volk', '请选择民族'],
          ['userID', '请填写正确身份证号！', text => text === text.trim() && isIdentityNumber(text)],
          [row.field, '请选择人员类别！', kind => filled(kind || known)],
        ],
        // An empty name is left out, so that it erases nothing.
        fields: draft => ({
          ...draft,
          name: draft.name.trim() ? draft.name : undefined,
          [row.field]: draft[row.field] || known,
        }),
        save: 'user/changParty',
        bare: true,
        failed: '信息提交异常！',
        done(vek) {
          vek.alert('信息提交成功！')
          vek.closeMe()
        },
      },
    ],
  })
}

/**
 * Only the member form has a check for the name. The post form has none, and a blank name is then
 * left out of what it sends.
 */
export default formScreen({ member: () => baseInfo(kinds.type, true), post: () => baseInfo(kinds.post, false) })

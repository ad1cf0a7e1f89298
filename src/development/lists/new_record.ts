/*
 * Declares the screen on which a person is entered with a starting stage. One draft drives it: the
 * kind of addition decides which personal rows appear, and the chosen stage decides which day rows
 * appear. The functions handed to the rows read that draft and keep no state. Saving runs the
 * listed checks and posts to a single address. The stage rows and comparisons rest on the order of
 * the shared stage list, so reordering that list changes which days are asked for.
 */
import { type Draft, isIdentityNumber, typed } from '../../core/client/form_check'
import { formScreen } from '../../core/kit/forms/form_screen'
import { form, type RowOf } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { nationalities } from '../../core/kit/pickers/person_options'
import { stages } from '../development_record'
import { branchEvents } from './branch_event'

/** Nobody is entered as a member already. */
const first = stages.filter(({ code }) => code !== 4)
/**
 * Texts, because the draft holds the picked option as a text and `indexOf` compares strictly: a
 * number would not be found among them. The position in this array, not the size of the code, says
 * how far a stage lies along the way.
 */
const codes = first.map(({ code }) => String(code))

/**
 * The form starts with '1', so the rows for a new person show from the beginning. Phone and stage
 * lack this condition and are asked for under both choices.
 */
const isNewUser = ({ addType }: Draft) => addType === '1'
/** The stage has been reached by somebody who begins at the chosen one. */
const isPassed =
  (stage: string) =>
  ({ type }: Draft) =>
    codes.indexOf(type) >= codes.indexOf(stage)

/**
 * A day row shows when the chosen stage stands at or after its own. Choosing '2' shows `ruDate`,
 * since both places are equal. Before any choice `indexOf` gives -1, which lies below the place of
 * any listed stage, so the row stays hidden. `const F` keeps the literal field name in the row's
 * type.
 */
const day = <const F extends string>(field: F, stage: string, label: string) =>
  ({
    kind: 'moment',
    precision: 'day',
    required: true,
    shown: isPassed(stage),
    field,
    label,
    hint: `请选择${label}`,
  }) as const satisfies RowOf<'moment'>

/** The day of becoming an activist is asked for in two ways. */
const atStage = (stage: string) => (date: string, draft: Draft) => draft.type !== stage || typed(date)

export const newRecord = form({
  title: '添加',
  start: { addType: '1', gender: '0', bumenId: '' },
  rows: [
    [
      {
        kind: 'pick',
        field: 'addType',
        label: '添加类型:',
        required: true,
        options: [
          ['1', '新增用户'],
          ['2', '在系统选择'],
        ],
      },
      { kind: 'text', field: 'name', label: '姓名:', hint: '请输入姓名', required: true, shown: isNewUser },
      {
        kind: 'radio',
        field: 'gender',
        label: '性别:',
        required: true,
        shown: isNewUser,
        options: [
          ['0', '男'],
          ['1', '女'],
        ],
      },
      {
        kind: 'pick',
        field: 'volk',
        label: '民族:',
        hint: '请选择民族',
        required: true,
        shown: isNewUser,
        options: nationalities,
      },
      {
        kind: 'text',
        field: 'userID',
        label: '身份证号码:',
        hint: '请填写身份证号码',
        long: true,
        required: true,
        shown: isNewUser,
      },
      { kind: 'text', field: 'phone', label: '手机号', hint: '请填写手机号', required: true },
      {
        kind: 'choice',
        field: 'bumenName',
        label: '党支部名称',
        hint: '请填写党支部名称',
        required: true,
        shown: isNewUser,
        open: vek => vek.open('bumenListByCode.html', { actCode: 'DPartyMemberAdmin' }),
        hears: Object.fromEntries(
          Object.entries(branchEvents).map(([event, read]) => [
            event,
            detail => {
              // The reader for each event yields a plain `id` and `name`, renamed here to the
              // draft's keys. The row itself is bound to `bumenName` only, so this is where the id
              // that goes with the shown name comes from.
              const { id: bumenId, name: bumenName } = read(detail)
              return { bumenId, bumenName }
            },
          ]),
        ),
      },
    ],
    [
      {
        kind: 'pick',
        field: 'type',
        label: '发展阶段',
        hint: '请选择发展阶段',
        required: true,
        options: first.map(({ code, name }) => [String(code), name] as const),
      },
      day('entialDate', '5', '申请入党日期'),
      day('rustDate', '1', '列为积极分子日期'),
      day('ruDate', '2', '列为发展对象日期'),
      day('probPartyDate', '3', '成为预备党员日期'),
    ],
  ],
  cancel: vek => vek.closeMe(),
  cancelText: '返回',
  actions: [
    {
      text: '保存',
      checks: [
        ['name', '请输入姓名'],
        ['volk', '请选择民族'],
        ['userID', '请输入身份证号'],
        ['userID', '请输入正确的身份证号', isIdentityNumber],
        ['bumenName', '请选择党支部名称'],
        ['phone', '请输入手机号'],
        ['type', '请选择发展阶段'],
        ['entialDate', '请选择入党申请人日期', typed],
        ['rustDate', '请选择入积极分子日期', atStage('1')],
        ['rustDate', '请选择列为积极分子日期', typed],
        ['ruDate', '请选择列为发展对象日期', typed],
        ['probPartyDate', '请选择列为预备党员日期', typed],
      ],
      save: 'recruit/subRecru',
      bare: true,
      done: finish('保存成功'),
    },
  ],
})

/**
 * The form is built once, when the module loads, and the same object is handed out each time.
 * Nothing that differs between openings may be kept in it.
 */
export default formScreen({ new: () => newRecord })

/*
 * Builds the journal's input forms, each of which saves one record through 'workRecord/upsert'.
 * `record` turns the same entries into the drawn rows and into the checks of the submit action, so
 * a field's required mark and its check cannot drift apart. The number passed to `record` selects
 * the title and is also sent as the type. On submit the draft passes through `trimmed` before it
 * goes out.
 */
import type { Check, Draft } from '../../core/client/form_check'
import type { Vek } from '../../core/client/vek'
import { formScreen } from '../../core/kit/forms/form_screen'
import type { FieldRow, RecordForm } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { type JournalParams, recordNames, typeOf } from './work_record'

/** A field, and what is said when it is missing; without words it may be. Fields are checked and sent in their order. */
type Entry = readonly [row: FieldRow, missing?: string]

const text = (field: string, label: string, missing: string): Entry => [{ kind: 'text', field, label }, missing]
const area = (field: string, label: string, missing?: string): Entry => [{ kind: 'area', field, label }, missing]

const day: Entry = [{ kind: 'moment', field: 'subDate', label: '日期', precision: 'day' }, '请选择日期']
const month: Entry = [{ kind: 'moment', field: 'subDate', label: '月份', precision: 'month' }, '请选择日期']

/**
 * Such a field is always required, as its message is made from the label: '风险评估结果' gives
 * '请选择风险评估结果'. Each option pairs the value that is held with the words that are shown.
 */
const choice = (field: string, label: string, options: readonly (readonly [string, string])[]): Entry => [
  { kind: 'radio', field, label, options },
  `请选择${label}`,
]
const isSo = [
  ['0', '无'],
  ['1', '有'],
] as const
const risks = [
  ['1', '低风险'],
  ['2', '中风险'],
  ['3', '高风险'],
] as const

/**
 * Has no message for a missing value, so it is neither marked as required nor checked.
 */
const remarks = area('remarks', '备注')
const place = text('place', '地点', '请填写地点')

/** Writes one record of a type; its fields stand in white blocks. */
const record = (type: number, ...blocks: Entry[][]): RecordForm => ({
  title: recordNames[type],
  rows: blocks.map(block => block.map(([row, missing]) => ({ ...row, required: !!missing }))),
  actions: [
    {
      text: '提交',
      checks: blocks.flat().flatMap(([{ field }, missing]): Check[] => (missing ? [[field, missing]] : [])),
      save: 'workRecord/upsert',
      // State comes last, so no draft field can override it. `trimmed` tells a month from a day by
      // length alone: '2024-05' has 7 characters and becomes '2024-05-01', while '2024-05-17'
      // stays as it is.
      fields: sent => ({ type, ...trimmed(sent), state: 1 }),
      done: finish('提交成功'),
    },
  ],
})

/** A month is sent as its first day. */
const trimmed = ({ subDate, ...texts }: Draft): Draft => ({
  subDate: subDate.length === 'YYYY-MM'.length ? `${subDate}-01` : subDate,
  ...Object.fromEntries(Object.entries(texts).map(([field, text]) => [field, text.trim()])),
})

export default formScreen({
  officerCheck: () =>
    record(
      1,
      [day, text('toUserName', '民警姓名', '请输入民警姓名')],
      [
        choice('isError', '工作有无差错', isSo),
        choice('isFluctuation', '思想有无波动', isSo),
        choice('isSlack', '作风有无懈怠', isSo),
        choice('isUnusual', '社交有无异常', isSo),
        choice('isUnforeseen', '生活有无变故', isSo),
        choice('result', '风险评估结果', risks),
      ],
      [remarks],
    ),
  // Extends what `record` returns with a starting value for '$name', the user's own name. That row
  // is a fact without a message, so a missing user does not block the submit.
  monthlyReport: (vek: Vek): RecordForm => ({
    ...record(
      2,
      [[{ kind: 'fact', field: '$name', label: '填报人' }], month, text('jobName', '职务', '请填写职务')],
      [
        area('studies', '党小组学习情况', '请填写党小组学习情况'),
        area('conversation', '谈心谈话情况', '请填写谈心谈话情况'),
        area('normalization', '对民警常态化检查情况', '请填写对民警常态化检查情况'),
        area('twoResponsibilities', '落实一岗两责情况', '请填写落实一岗两责情况'),
        area('selfDiscipline', '廉洁自律情况', '请填写廉洁自律情况'),
        area('discoverProblems', '发现的问题', '请填写发现的问题'),
        area('correctiveActions', '改进措施', '请填写改进措施'),
      ],
    ),
    start: { $name: vek.currentUser()?.name },
  }),
  supervision: () => record(3, [month, text('toUserName', '检查对象', '请填写检查对象')], [remarks]),
  talk: () =>
    record(
      5,
      [day, place, text('userName', '谈话人', '请填写谈话人'), text('toUserName', '谈话对象', '请填写谈话对象')],
      [remarks],
    ),
  // Opened with type 8 it is titled '督导检查' and sends 8. A missing or unknown type becomes 4 in
  // `typeOf`, for the title and the request alike.
  work: vek => record(typeOf(vek.params<JournalParams>()), [day, place], [remarks]),
})

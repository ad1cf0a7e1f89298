/*
 * Describes the steps of an appointment as data: each step holds the form to fill in, the fields
 * it sends, the number of the step that follows, and how a recorded step is told back. The numbers
 * tie the halves together: what `next` yields on submission is what `leads` is asked about later,
 * so `told`, `notice` and `feedback` can tell which way a step went. Forms share one draft across
 * their rows, and rows for both outcomes stand in the same form, shown by predicates on that
 * draft.
 */
import { Radio, RadioGroup } from 'vant'
import type { Draft } from '../../core/client/form_check'
import { refusals, type TimeSlot } from './affair_record'
import { type AffairStep, approval, end, leader, leads, noPeople, pictures, shown, yesNo } from './affair_step'
import { DepartmentField, HandlersField } from './people_fields'

/**
 * Serves the form and the read-back alike: without `choose` the group is disabled and merely shows
 * the stored choice. Values are the positions counted from one, as strings, so an `option` of 2 or
 * '2' ticks the second reason and null or undefined ticks none. The third reason is shown without
 * its last character. The numerals cover five reasons.
 */
const refusalList = (option: unknown, choose?: (option: string) => void) => (
  <RadioGroup
    class="[--van-radio-disabled-icon-color:var(--color-muted)] [--van-radio-disabled-label-color:var(--color-ink)]"
    modelValue={String(option ?? '')}
    onUpdate:modelValue={choose}
    disabled={!choose}
  >
    {refusals.map((text, at) => (
      <Radio key={text} name={String(at + 1)} shape="square" class="items-start! py-2">
        {'一二三四五'[at]}、{at === 2 ? text.slice(0, -1) : text}
      </Radio>
    ))}
  </RadioGroup>
)

/**
 * The draft holds the radio's value as a string, and the comparison is strict: a number 1 would
 * count as refused.
 */
const isAccepted = ({ accepted }: Draft) => accepted === '1'

/**
 * The exact complement of `isAccepted`, so one of the two groups of rows is shown whatever the
 * draft holds, even while `accepted` is unset.
 */
const isRefused = (draft: Draft) => !isAccepted(draft)

const acceptance: AffairStep = {
  title: '受理情况',
  key: 3,
  who: 'office',
  waits: '待办公室根据领导意见反馈信息!',
  form: {
    start: { accepted: '1', ...noPeople, bumenId: '', bumenName: '', option: '' },
    rows: [
      { kind: 'radio', field: 'accepted', label: '是否受理：', options: yesNo },
      { kind: 'moment', field: 'startTime', label: '选择时间：', shown: isAccepted },
      { kind: 'own', draw: draft => <DepartmentField label="部门：" draft={draft} />, shown: isAccepted },
      { kind: 'own', draw: draft => <HandlersField label="角色：" draft={draft} />, shown: isAccepted },
      {
        kind: 'own',
        label: '所属类别：',
        shown: isRefused,
        // Writes the choice into the draft itself, from where the next drawing reads it back as
        // `draft.option`.
        draw: draft => refusalList(draft.option, option => Object.assign(draft, { option })),
      },
      { kind: 'text', field: 'adress', label: '提议：', hint: '应向哪个单位提出', shown: isRefused },
      { kind: 'area', field: 'content', label: '详细说明：' },
      pictures,
    ],
    // Values of the hidden rows stay in the draft when the radio is switched, so only those of the
    // chosen branch are picked here. Someone who picks a department and then refuses sends
    // `option`, `adress` and `content`, without the department. `accepted` itself is in neither
    // result; the decision travels as the next step.
    fields({ accepted, startTime, bumenId, bumenName, toUserIds, toUserNames, option, adress, content }) {
      if (!isAccepted({ accepted })) return { option, adress, content }
      return { startTime, content, bumenId, bumenName, toUserIds, toUserNames }
    },
    // 4 is the key of the `result` step. `told`, `notice` and `feedback` below test for the same
    // 4, so these numbers have to change together.
    next: draft => (isAccepted(draft) ? 4 : 5),
  },
  // As `accepted` is not among the sent fields, the answer is derived from where the step leads:
  // to 4 means yes, anything else is told as a refusal. The reasons are drawn by `refusalList`
  // without a handler, hence read-only.
  told: step => [
    ['是否受理：', leads(step, 4) ? '是' : '否'],
    ...(leads(step, 4)
      ? ([
          ['选择时间：', step.formatStarTime],
          ['部门：', step.bumenName],
          ['角色：', step.toUserNames],
        ] as const)
      : ([
          ['所属类别：', refusalList(step.option)],
          ['提议：', step.adress],
        ] as const)),
    ['详细说明：', step.content],
    ...shown(step),
  ],
  notice: step => (leads(step, 4) ? 'acceptanceNotification' : 'inadmissibilityNotification'),
  feedback: { label: '意见反馈：', goesOn: step => leads(step, 4), open: () => false },
}

const isDone = ({ result }: Draft) => result === '1'

/**
 * Complement of `isDone`, so that the opinion and the extension rows are never shown together.
 */
const isExtended = (draft: Draft) => !isDone(draft)

const result: AffairStep = {
  title: '处理结果',
  key: 4,
  who: 'office',
  waits: '待事项办结后反馈信息!',
  form: {
    start: { result: '1' },
    rows: [
      {
        kind: 'radio',
        field: 'result',
        label: '处理结果',
        options: [
          ['1', '完成'],
          ['2', '延期'],
        ],
      },
      { kind: 'area', field: 'content', label: '处理意见', shown: isDone },
      { kind: 'moment', field: 'startTime', label: '受理时间', shown: isExtended },
      { kind: 'text', field: 'days', label: '延时期限', hint: '天数', unit: '日', shown: isExtended },
      pictures,
    ],
    // The number of days is sent under the name `content`, which otherwise carries the opinion.
    // With `result` '2' and `days` '10' this gives `content: '10'` beside `startTime`.
    fields: ({ result, content, startTime, days }) => (isDone({ result }) ? { content } : { startTime, content: days }),
    next: draft => (isDone(draft) ? 6 : 7),
  },
  // What `content` means depends on the outcome: an opinion if the step leads to 6, else the days
  // of the extension. The test must therefore match the 6 that `next` yields.
  told: step => [
    ['处理结果', leads(step, 6) ? '完成' : '延期'],
    ...(leads(step, 6)
      ? ([['处理意见', step.content]] as const)
      : ([
          ['受理时间', step.formatStarTime],
          ['延时期限', step.content],
        ] as const)),
    ...shown(step),
  ],
  notice: step => (leads(step, 6) ? 'proposal' : 'extensionNotification'),
  feedback: { label: '意见反馈', open: step => leads(step, 6) },
}

const incomplete = '请见内容填写完整！'

/**
 * Reuses general field names for its own purposes: `adress` holds the receiving leader, `content`
 * those present and `about` the minutes. `told` reads them back in the same sense, so a row and
 * its line there belong together.
 */
const receptionRecord: AffairStep = {
  title: '接待日事项记录',
  key: 1,
  after: 4,
  form: {
    rows: [
      { kind: 'moment', field: 'startTime', label: '接待时间：', required: true },
      { kind: 'text', field: 'adress', label: '接待领导：', required: true },
      { kind: 'text', field: 'content', label: '参会人员：', required: true },
      { kind: 'text', field: 'fillInName', label: '记录人：', required: true },
      { kind: 'area', field: 'about', label: '会议纪要：', lines: 4, required: true },
      pictures,
    ],
    checks: ['startTime', 'adress', 'content', 'fillInName', 'about'].map(field => [field, incomplete] as const),
    next: 9,
  },
  told: step => [
    ['接待时间：', step.formatStarTime],
    ['接待领导：', step.adress],
    ['参会人员：', step.content],
    ['记录人：', step.fillInName],
    ['会议纪要：', step.about],
    ...shown(step),
  ],
}

/**
 * Positions in this array are not the steps' keys: the step with key 1 stands last, and key 2
 * comes second. Look steps up by `key`, and keep `next` in terms of keys too.
 */
export const appointment: AffairStep[] = [
  {
    title: '发起预约',
    key: 0,
    form: {
      start: { applyUID: '', applyAdress: '', adress: '' },
      rows: [
        { kind: 'text', field: 'fillInName', label: '姓名：', required: true },
        { kind: 'text', field: 'applyPhone', label: '电话：', required: true },
        {
          kind: 'option',
          field: 'optionId',
          text: 'startTime',
          label: '预约时间及领导：',
          required: true,
          options: {
            endpoint: 'app/affair/option/findNowOption',
            fields: ({ $moduleCode }) => ({ moduleCode: $moduleCode }),
            nameOf: ({ formatOptime }: TimeSlot) => formatOptime,
          },
        },
        { kind: 'area', field: 'title', label: '拟反映问题的描述：', lines: 4, required: true },
        pictures,
      ],
      checks: [
        ['fillInName', '请填写姓名！'],
        ['applyPhone', '请填写电话！'],
        ['optionId', '请选择预约时间！'],
        ['title', '请填写领导、拟反映问题的描述！'],
      ],
      next: 2,
    },
    // The phone number is taken from the second argument, the rest from the step itself.
    told: (step, { applyPhone }) => [
      ['姓名：', step.fillInName],
      ['电话：', applyPhone],
      ['预约时间及领导：', step.formatStarTime],
      ['拟反映问题的描述：', step.title],
      ...shown(step),
    ],
  },
  {
    title: '预约领导',
    key: 2,
    who: 'office',
    waits: '待办公室将预约情况线上报相应公司领导!',
    form: {
      start: noPeople,
      rows: [
        leader('预约领导：'),
        { kind: 'area', field: 'content', label: '工作建议：', required: true },
        { kind: 'moment', field: 'startTime', label: '建议接待时间' },
        pictures,
      ],
      checks: [
        ['toUserIds', '请选择预约领导！'],
        ['content', '请填写工作建议！'],
      ],
      next: 8,
    },
    told: step => [
      ['预约领导：', step.toUserNames],
      ['工作建议：', step.content],
      ['建议接待时间', step.formatStarTime],
      ...shown(step),
    ],
  },
  ...[approval, acceptance, result, end, receptionRecord],
]

/*
 * Builds three forms: one to publish or edit a time for appointments, one that shows such a time,
 * and one for a meeting whose button is disabled. The first two share `slotOf`, which loads the
 * time named by `optionId` and renames its fields to those the rows use. `formScreen` receives all
 * three builders by name.
 */
import { Button } from 'vant'
import { h } from 'vue'
import type { Vek } from '../../core/client/vek'
import { formScreen } from '../../core/kit/forms/form_screen'
import { momentText } from '../../core/kit/forms/moment_sheet'
import { form, type RecordForm } from '../../core/kit/forms/record_form'
import type { SlotParams, TimeSlot } from './affair_record'

/**
 * Without an `optionId` the list of loads is empty and the form keeps its starting values.
 */
const slotOf = (optionId?: string): RecordForm['loads'] =>
  optionId
    ? [
        {
          endpoint: 'app/affair/option/findById',
          fields: { optionId },
          // The formatted time fills `optime`, the field that rows and checks name. The defaults
          // stand in for undefined only; a null would pass through.
          take: ({ formatOptime, adress = '', about = '' }: TimeSlot) => ({ optime: formatOptime, adress, about }),
        },
      ]
    : []

/** Offers a time at which leaders receive members. */
function slot(vek: Vek): RecordForm {
  // `optionId` tells editing from adding: it selects what is loaded and also starts `_id`, the id
  // in the record to be saved.
  const { optionId, moduleCode } = vek.params<SlotParams>()
  return form({
    title: '添加',
    voice: 'alert',
    start: { _id: optionId ?? '', moduleCode },
    loads: slotOf(optionId),
    rows: [
      [
        {
          kind: 'moment',
          field: 'optime',
          label: '预约时间',
          required: true,
          // Worked out on each call, so a form that stays open does not keep the limit from when
          // it was built.
          bounds: () => ({ earliest: momentText() }),
        },
        { kind: 'text', field: 'adress', label: '地点', required: true },
        { kind: 'area', field: 'about', label: '主要内容', lines: 4, required: true },
      ],
    ],
    actions: [
      {
        text: '发布',
        checks: [['optime', '请选择开始时间！']],
        save: 'app/affair/option/upsert',
        bare: true,
        // Uses the `vek` handed to it, which hides the one of the builder.
        done(vek) {
          vek.toast('该选项编辑成功！')
          vek.closeMe()
        },
      },
    ],
  })
}

/**
 * Its rows are plain facts under the same field names as in `slot`, so `slotOf` serves both. The
 * empty `actions` leave nothing to submit.
 */
function slotDetail(vek: Vek): RecordForm {
  return form({
    title: '详情',
    loads: slotOf(vek.params<SlotParams>().optionId),
    actions: [],
    rows: [
      [
        { kind: 'fact', field: 'optime', label: '预约时间：' },
        { kind: 'fact', field: 'adress', label: '地点：' },
        { kind: 'fact', field: 'about', label: '主要内容：' },
      ],
    ],
  })
}

/**
 * Each name is value and label at once, so the draft's `type` holds the Chinese text rather than a
 * code.
 */
const kinds = ['支部党员大会', '支部委员会', '党小组会', '党课'].map(kind => [kind, kind] as const)
/**
 * Built with `h`, since a `.ts` file cannot hold JSX.
 */
const note = (text: string) => h('p', { class: 'text-muted' }, text)

/** A meeting as it would be launched here. Nothing takes it yet, so that its button stays dead. */
const meeting = (): RecordForm =>
  form({
    title: '发起',
    rows: [
      [
        { kind: 'text', field: 'title', label: '标题', required: true },
        { kind: 'pick', field: 'type', label: '选择时间', required: true, options: kinds },
        {
          kind: 'moment',
          field: 'start',
          label: '开始时间',
          required: true,
          bounds: () => ({ earliest: momentText() }),
        },
        {
          kind: 'moment',
          field: 'end',
          label: '结束时间',
          required: true,
          // The end cannot be set before the chosen start. While `start` is empty, the limit falls
          // back to the one used for the start itself.
          bounds: ({ start }) => ({ earliest: start || momentText() }),
        },
        { kind: 'text', field: 'adress', label: '地点', required: true },
        {
          kind: 'fact',
          field: 'section',
          label: '组织部门',
          required: true,
          hears: {
            // One message fills two rows: `people` below has no listener of its own and depends on
            // this one. Absent parts become empty text before trimming.
            toBumen: ({ sectionname = '', joinpeople = '' }) => ({
              section: sectionname.trim(),
              people: joinpeople.trim(),
            }),
          },
        },
        { kind: 'fact', field: 'people', label: '参与人员', required: true },
      ],
      [{ kind: 'editor', field: 'content', label: '主要内容', hint: '请输入....', required: true }],
      [{ kind: 'pictures', field: 'pictures', label: '图片', addFirst: true }],
      [{ kind: 'own', label: '会议材料', draw: () => [note('请在PC端添加会议材料'), note('暂无会议材料')] }],
      [{ kind: 'own', draw: () => h(Button, { block: true, type: 'primary', disabled: true }, () => '发布') }],
    ],
    actions: [],
  })

export default formScreen({ slot, slotDetail, meeting })

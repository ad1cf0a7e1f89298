/*
 * Describes the forms for a single rule: one in which the assessed fill in how it was kept, in two
 * variants, and one in which it is scored. Each reads the rule by `goid` and builds its rows from
 * the parameters. With `editor` equal to `closed` the same form turns into plain facts without any
 * action, so one description serves both for editing and for reading.
 */
import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import type { Vek } from '../../core/client/vek'
import { formScreen } from '../../core/kit/forms/form_screen'
import { form, type RecordForm, type Row } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { closed, type RuleEntry, type RuleParams, scoresSelf, scoreText } from '../assessment_record'

/**
 * A row that shows a field and cannot be edited.
 */
const read = (field: string, label: string): Row => ({ kind: 'fact', field, label })

/** Whoever is assessed says how a rule has been kept; the revised edition wants words as well. */
function fill(vek: Vek, explained: boolean): RecordForm {
  const { goid, editor, assessType: yesNoSelf } = vek.params<RuleParams>()
  // Any other word than `closed` opens the form, a missing `editor` included.
  const isOpen = editor !== closed
  // Empty when the assessment has no self-given score. The check before saving goes by the length
  // of this list, so that nobody is asked for a field that is not there.
  const selfScore: Row[] = scoresSelf({ yesNoSelf })
    ? [
        isOpen
          ? {
              kind: 'text',
              field: 'selfScore',
              label: '自查分',
              hint: '请输入大于等于0的数值',
              required: true,
              keeps: scoreText,
            }
          : read('selfScore', '自查分'),
      ]
    : []
  // `explained` makes the words obligatory in two places, the row and the checks of the button;
  // change both together.
  return form({
    title: '填报',
    busy: '请稍等正在提交数据中！',
    start: { _id: goid, fillSubm: '1', filas: '', imgs: '', selfScore: '', content: '' },
    loads: [
      {
        endpoint: 'assessRecord/findRecordId',
        fields: { recordId: goid },
        // 无 stands in for missing words only while reading. In an open form it would land in the
        // field and be saved as if it had been typed. Pictures with the ids a and b become `a,b`,
        // and none become an empty text.
        take: ({ content, selfScore, images }: RuleEntry) => ({
          content: textOf(content) || (isOpen ? '' : '无'),
          selfScore: textOf(selfScore),
          // Pictures that came from elsewhere stay with the rule.
          imgs: (images ?? []).map(({ fileId }) => fileId).join(),
        }),
      },
    ],
    rows: [
      selfScore,
      [
        isOpen
          ? { kind: 'area', field: 'content', label: '自评说明', hint: '请输入....', lines: 5, required: explained }
          : read('content', '自评说明'),
      ],
    ],
    actions: isOpen
      ? [
          {
            text: '保存',
            checks: [
              ...(explained ? ([['content', '请填写填报内容！']] as const) : []),
              ...(selfScore.length ? ([['selfScore', '请填写自查分！']] as const) : []),
            ],
            save: 'assessRecord/fillForm',
            bare: true,
            done: finish('上传成功', { atOnce: true, runs: 'recordSaved' }),
          },
        ]
      : [],
  })
}

/** Gives a rule its score, or shows the one that it has. */
function score(vek: Vek): RecordForm {
  const { goid, editor, types, assessType: yesNoSelf } = vek.params<RuleParams>()
  const isOpen = editor !== closed
  // Changes the title and asks the server with `type` 2; whether the score can be edited still
  // depends on `editor` alone.
  const isResult = same(types, 2)
  // What the assessed gave is kept under names with a `$`, apart from `evalScore` and
  // `scoreexplain`, which are the fields to edit here.
  return form({
    title: isResult ? '结果查询' : '评分',
    start: { _id: goid, $selfScore: '', $content: '' },
    loads: [
      {
        endpoint: 'assessRecord/findRecordId',
        fields: { recordId: goid, ...(isResult && { type: 2 }) },
        // A rule without a score starts at 0 and not empty, in the open form as well.
        take: ({ selfScore, content, evalScore, scoreexplain }: RuleEntry) => ({
          $selfScore: textOf(selfScore) || '0',
          $content: textOf(content) || '无',
          evalScore: textOf(evalScore) || '0',
          scoreexplain: textOf(scoreexplain),
        }),
      },
    ],
    rows: [
      [...(scoresSelf({ yesNoSelf }) ? [read('$selfScore', '自查分')] : []), read('$content', '自评说明')],
      isOpen
        ? [
            { kind: 'text', field: 'evalScore', label: '评分', hint: '请评分', required: true, keeps: scoreText },
            { kind: 'area', field: 'scoreexplain', label: '评分说明', hint: '请输入....', lines: 4 },
          ]
        : [read('evalScore', '评分'), read('scoreexplain', '评分说明')],
    ],
    actions: isOpen
      ? [
          {
            text: '提交',
            checks: [['evalScore', '请评分']],
            save: 'assessRecord/evaluate',
            bare: true,
            done: finish('评分成功', { atOnce: true, runs: 'recordSaved' }),
          },
        ]
      : [],
  })
}

/**
 * The keys name the forms that a screen can ask for. The first two share `fill` and differ only in
 * whether words are obligatory.
 */
export default formScreen({
  fill: vek => fill(vek, false),
  explainedFill: vek => fill(vek, true),
  score,
})

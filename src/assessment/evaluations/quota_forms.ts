/*
 * Describes the forms for a member's own answer to a criterion and for an organisation's verdict
 * on a person. Each builder reads the window's parameters and returns one description: what the
 * draft starts with, what is loaded into it, its rows, and the checks and address for submitting.
 * The form screen picks a builder by its key in the default export. Both forms share the picture
 * row and the message shown while submitting.
 */
import { h } from 'vue'
import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import type { Vek } from '../../core/client/vek'
import { formScreen } from '../../core/kit/forms/form_screen'
import { storedPictures } from '../../core/kit/forms/picture_field'
import { form, type RecordForm, type Row } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import { scoreText } from '../assessment_record'
import type { QuotaAnswer, QuotaParams, VerdictParams } from './evaluation_record'

/**
 * Both forms use this row, so a new limit has to be changed in the hint as well.
 */
const pictures: Row = {
  kind: 'pictures',
  field: 'images',
  label: '上传图片',
  hint: '（最多上传10张图片）',
  limit: 10,
  isPublic: true,
}
/**
 * Stands in the verdict form where one was already given without pictures.
 */
const noPictures = () => h('p', { class: 'px-4 pb-4 text-muted' }, '暂无图片')
const busy = '请稍等正在提交数据中！'

/** A member answers one criterion for himself, with words and pictures. */
function answer(vek: Vek): RecordForm {
  const { ruleid, seeTypes, zbid, mutualUserId, democraticBasicId, myid } = vek.params<QuotaParams>()
  // A criterion with a `ruleid` is answered by an option, which fills `ruleOptionId` and
  // `ruleOptionName`; one without is answered by a number in `score`. The same test returns in
  // `take` and in the checks below, and all three must agree, or a check would look at a field
  // that no row fills.
  const value: Row = ruleid
    ? {
        kind: 'option',
        field: 'ruleOptionId',
        text: 'ruleOptionName',
        label: '自评分',
        required: true,
        hint: '请选择',
        options: {
          endpoint: 'democratic/ruleOptions/queryByRuleSettingId',
          fields: () => ({ ruleSettingId: ruleid }),
        },
      }
    : {
        kind: 'text',
        field: 'score',
        label: '自评分',
        hint: '请输入大于等于0的数值',
        required: true,
        keeps: scoreText,
      }
  // An earlier answer is loaded only when `seeTypes` is 2; with 1 the form starts from the ids
  // alone. The start values carry the ids that the rows never show but the submission needs.
  return form({
    title: '自评',
    busy,
    start: { democraticBasicId, quotaDetailId: zbid, mutualUserId, _id: myid },
    loads: same(seeTypes, 2)
      ? [
          {
            endpoint: 'democratic/assessScore/queryQuotaScoreRecord',
            mayLack: true,
            fields: { quotaDetailId: zbid, mutualUserId },
            // Picks just the fields that this form edits. The score is left out where options are
            // used, and the option where numbers are used.
            take: ({ _id, score, ruleOptionId, ruleOptionName, content, images }: QuotaAnswer) => ({
              _id,
              content: textOf(content),
              images: storedPictures(images),
              ...(ruleid ? { ruleOptionId, ruleOptionName: textOf(ruleOptionName) } : { score: textOf(score) }),
            }),
          },
        ]
      : [],
    rows: [
      [value],
      [{ kind: 'area', field: 'content', label: '自评说明', hint: '请输入....', lines: 5, required: true }],
      [pictures],
    ],
    actions: [
      {
        text: '提交',
        checks: [
          ['content', '请填写自评内容！'],
          [ruleid ? 'ruleOptionId' : 'score', '请填写自评分！'],
        ],
        // `myid` is an empty string where no answer was known when the page was opened. It is
        // turned into undefined here, so that an empty id does not pass for an existing record.
        fields: draft => ({ ...draft, _id: draft._id || undefined }),
        save: 'democratic/userDetail/selfAssess',
        bare: true,
        done: finish('上传成功', { atOnce: true, runs: 'recordSaved' }),
      },
    ],
  })
}

/** An organisation's last word on somebody; `said` follows once it is kept. */
function verdict(vek: Vek, hint: string, said?: string): RecordForm {
  // The list of people sets `seetype` to 2 where it shows a score for the person and to 1 where it
  // does not.
  const { userid: userDetailId, seetype } = vek.params<VerdictParams>()
  interface Verdict {
    organizationCheckScore?: unknown
    organizationCheckContent?: string
    organizationCheckImages?: string[]
  }
  return form({
    title: '组织核定',
    busy,
    start: { userDetailId },
    loads: [
      {
        endpoint: 'democratic/organizationCheck/queryOrganizationCheckByDetailId',
        // Somebody else may have given one since the list was loaded that knows of none.
        mayLack: same(seetype, 2) || 'refused',
        fields: { userDetailId },
        // Renames the long field names of the record to the draft's `content` and `images`. A
        // score of 0, '0', null or '' counts as zero and leaves the draft untouched, whereas
        // undefined becomes NaN and takes the second branch.
        take: ({ organizationCheckScore, organizationCheckContent, organizationCheckImages }: Verdict) =>
          // A score of nothing is none.
          Number(organizationCheckScore) === 0
            ? {}
            : {
                organizationCheckScore: textOf(organizationCheckScore),
                content: textOf(organizationCheckContent),
                images: storedPictures(organizationCheckImages),
              },
      },
    ],
    rows: [
      [{ kind: 'text', field: 'organizationCheckScore', label: '分数', hint, required: true }],
      [{ kind: 'area', field: 'content', label: '内容', hint: '请输入....', lines: 5, required: true }],
      [pictures, { kind: 'own', draw: noPictures, shown: ({ images }) => same(seetype, 2) && !images.length }],
    ],
    actions: [
      {
        text: '提交',
        checks: [
          ['content', '请填写内容！'],
          ['organizationCheckScore', '请填写分数！'],
        ],
        save: 'democratic/organizationCheck/organizationCheck',
        bare: true,
        done: finish(said, { atOnce: true }),
      },
    ],
  })
}

export default formScreen({
  answer,
  // The two verdict forms differ in the hint for the score and in whether something is said after
  // saving.
  verdict: vek => verdict(vek, '请输入'),
  appraisalVerdict: vek => verdict(vek, '请输入....', '上传成功'),
})

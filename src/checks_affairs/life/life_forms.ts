/*
 * Describes two forms as data for `formScreen`: launching a meeting, and giving one member's
 * scores. Each names its starting draft, its rows, the checks made on saving and the endpoint that
 * takes the result. In the launch form, branch and participants are chosen in other windows, which
 * answer with the events `toBumen` and `joinpeople`; the `hears` handlers turn those into changes
 * of the draft. The branch must be there first, because the people are looked up by its id. The
 * score form is filled from the parameters it was opened with.
 */
import { endsLater } from '../../core/client/form_check'
import type { Vek } from '../../core/client/vek'
import { formScreen } from '../../core/kit/forms/form_screen'
import { endBounds } from '../../core/kit/forms/moment_sheet'
import { form, type RecordForm, type RowOf, rowsOf } from '../../core/kit/forms/record_form'
import { finish } from '../../core/kit/forms/submission'
import type { Chosen, PickerParams } from '../../organization/organization_record'
import { categories, type Scores, starScore } from './life_record'

/**
 * Builds a required row for a point in time. `after` names the draft field that holds the matching
 * start; a row without it has no bounds.
 */
const moment = <F extends string>(field: F, label: string, after?: string): RowOf<'moment'> & { field: F } => ({
  kind: 'moment',
  field,
  label,
  required: true,
  // Read from the draft at each call, so a start that is changed later also moves the bounds of
  // its end. The `endsLater` checks compare the pair once more on publishing.
  bounds: draft => (after ? endBounds(draft[after]) : {}),
})

/**
 * Three pairs of times are asked for: the meeting, the appraisal and the handing in of reports.
 * `userIds` is what the checks look at, while `$people` keeps the chosen entries for reopening the
 * picker and `$summary` is the text shown in the row.
 */
function launch(): RecordForm {
  return form({
    title: '发起',
    busy: '请勿重复提交！',
    start: { _id: '', title: '', bumenId: '', bumenName: '', userIds: '', $people: [] as Chosen[], $summary: '' },
    rows: [
      [
        { kind: 'text', field: 'title', label: '标题', required: true },
        moment('stateDate', '开始时间'),
        moment('endDate', '结束时间', 'stateDate'),
        {
          kind: 'choice',
          field: 'bumenName',
          label: '组织部门',
          required: true,
          // The present branch goes along so that the picker can show it as already chosen.
          open: (vek, { bumenId, bumenName }) =>
            vek.open('bumenlist.html', {
              peoplesectionid: bumenId,
              sectionname: bumenName,
            } satisfies PickerParams),
          hears: {
            // Choosing the same branch again keeps the participants. Another id empties `$people`,
            // `userIds` and `$summary` together; if one stayed behind, the row would show people
            // who are not in the ids, or the reverse.
            toBumen: ({ peoplesectionid, sectionname }: PickerParams, { bumenId }) => ({
              bumenId: peoplesectionid,
              bumenName: sectionname?.trim(),
              // Those of another branch do not take part.
              ...(peoplesectionid !== bumenId && { $people: [], userIds: '', $summary: '' }),
            }),
          },
        },
        {
          kind: 'choice',
          field: '$summary',
          faults: ['userIds'],
          label: '参与人员',
          required: true,
          needs: ['bumenName', '请选择组织部门'],
          // `$people` goes back to the picker as `selectArr`, which ticks them again in the order
          // of this array.
          open: (vek, { bumenId, bumenName, $people }) =>
            vek.open('peoplelist.html', {
              peoplesectionid: bumenId,
              peoplesection: bumenName,
              selectArr: $people,
            } satisfies PickerParams),
          hears: {
            // All three fields come from one event, so they stay in step. People with the ids 7
            // and 9 give `userIds` as "7,9"; an empty selection would give an empty string.
            joinpeople: ({ selectArr, joinpeople }: { selectArr: Chosen[]; joinpeople: string }) => ({
              $people: selectArr,
              userIds: selectArr.map(({ id }) => id).join(),
              $summary: joinpeople.trim(),
            }),
          },
        },
        moment('appraisalStartDate', '民主评议开始时间'),
        moment('appraisalEndDate', '民主评议结束时间', 'appraisalStartDate'),
        moment('reportSubmitStartDate', '党员述职表提交开始时间'),
        moment('reportSubmitEndDate', '党员述职表提交结束时间', 'reportSubmitStartDate'),
      ],
    ],
    actions: [
      {
        text: '发布',
        checks: [
          ['title', '请填会议标题'],
          ['stateDate', '请选择会议开始时间'],
          ['endDate', '请选择会议结束时间'],
          ['appraisalStartDate', '请选择民主评议开始时间'],
          ['appraisalEndDate', '请选择民主评议结束时间'],
          ['reportSubmitStartDate', '请选择党员述职表提交开始时间'],
          ['reportSubmitEndDate', '请选择党员述职表提交结束时间'],
          ['bumenName', '请选择会议组织部门'],
          ['userIds', '请选择参与人员'],
          endsLater('stateDate', 'endDate'),
          endsLater('appraisalStartDate', 'appraisalEndDate', '民主评议'),
          endsLater('reportSubmitStartDate', 'reportSubmitEndDate', '党员述职表提交'),
        ],
        save: 'meetingOfOrganizationLife/upsert',
        failed: '发布失败',
        done: finish('发布成功'),
      },
    ],
  })
}

/** What the scores of one person are given with. */
export interface ScoreParams extends Scores {
  /**
   * The member who is being evaluated, not the one who gives the scores.
   */
  userid: string
  /** The evaluation, if there is one already. */
  editorid?: string
  /**
   * Name and branch are only displayed, through `$name` and `$branch`.
   */
  username: string
  userbumen: string
  meetid: string
}

/**
 * "8" passes; "8.5", "8." and an empty text do not. This is where the point that `starScore` lets
 * stand during typing is refused.
 */
const isWhole = (score: string) => /^\d+$/.test(score)

/**
 * The draft takes its scores from the parameters only if `editorid` is set; a first evaluation
 * starts with empty fields and an empty `_id`. Scores become strings because `isWhole` and
 * `starScore` work on text. On saving, the fields are first checked for being filled and then for
 * being whole numbers.
 */
function score(vek: Vek): RecordForm {
  const { userid, editorid, username, userbumen, meetid, ...scores } = vek.params<ScoreParams>()
  return form({
    title: '党员互评',
    start: {
      meetingOfOrganizationLifeId: meetid,
      byEvaluationUserId: userid,
      _id: editorid ?? '',
      ...Object.fromEntries(categories.map(([field]) => [field, String((editorid && scores[field]) || '')])),
      $name: username,
      $branch: userbumen,
    },
    rows: [
      [
        { kind: 'fact', field: '$name', label: '姓名：' },
        { kind: 'fact', field: '$branch', label: '工作单位所在支部：' },
      ],
      categories.flatMap(([field, name]) =>
        rowsOf({
          kind: 'text',
          field,
          label: `${name}:`,
          hint: '请输入分数',
          required: true,
          keeps: starScore,
          whole: true,
        }),
      ),
    ],
    actions: [
      {
        text: '保存',
        checks: [...categories, ...categories.map(([field, name]) => [field, `${name}请填写整数`, isWhole] as const)],
        save: 'userMutualEvaluation/evaluation',
        done: finish('保存成功', { atOnce: true }),
      },
    ],
  })
}

export default formScreen({ launch, score })

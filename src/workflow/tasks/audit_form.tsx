/*
 * Builds the form in which an auditor gives a score, a description and pictures, for one item or
 * for a whole execution. The page's parameters choose the target, which settles the starting
 * fields, what is loaded first and the endpoint that saves. The same bounds from those parameters
 * serve the typing filter, the hint and the check on submit.
 */
import { textOf } from '../../core/client/texts'
import type { Vek } from '../../core/client/vek'
import { formScreen } from '../../core/kit/forms/form_screen'
import { storedPictures } from '../../core/kit/forms/picture_field'
import { type Action, form, type RecordForm } from '../../core/kit/forms/record_form'
import { isAuditScore, typedScore } from './audit_score'
import type { AuditParams, HandedIn } from './task_record'

/**
 * The parts in which the two audits differ; everything else in the form is common to both.
 */
type Target = Pick<RecordForm, 'start' | 'loads'> & Pick<Action, 'save'>

/** The audit of an execution as a whole begins empty each time; that of an item goes on from what is on record. */
const targets = {
  item: (ids: string): Target => ({
    start: { _id: ids },
    loads: [
      {
        endpoint: 'mission/getMissionExcuteSon',
        fields: { missionExecuteSonId: ids },
        method: 'GET',
        // The loaded values become what the form's fields hold: texts for description and score,
        // even if the score comes as a number, and stored pictures for the ids.
        take: ({ auditDescribe, auditScore, auditImgList }: HandedIn) => ({
          auditDescribe: textOf(auditDescribe),
          auditScore: textOf(auditScore),
          auditImgList: storedPictures(auditImgList),
        }),
      },
    ],
    save: 'mission/auditMissionExcuteSon',
  }),
  execution: (ids: string): Target => ({ start: { missionExecuteId: ids }, save: 'mission/auditMissionExcute' }),
}

function audit(vek: Vek): RecordForm {
  // Without bounds both limits are 0, and then 0 is the only score that can be entered.
  const { ids = '', type, missionScoreDown = 0, missionScoreUp = 0 } = vek.params<AuditParams>()
  const bounds = { missionScoreDown, missionScoreUp }
  // `Number` lets both 2 and "2" choose the execution; any other type, a missing one included,
  // means an item. `save` is split off because it belongs to the action, while the rest is spread
  // into the form.
  const { save, ...record } = targets[Number(type) === 2 ? 'execution' : 'item'](ids)
  return form({
    ...record,
    title: '审核',
    voice: 'long',
    rows: [
      [{ kind: 'area', field: 'auditDescribe', label: '审核描述', hint: '请输入描述内容', lines: 4 }],
      [
        {
          kind: 'text',
          field: 'auditScore',
          label: '审核分数',
          hint: '请输入审核分数',
          required: true,
          // Filters while typing: with bounds -5 to 10, "1" stays, but "12" falls back to "1"
          // because no further digit could bring it into range.
          keeps: text => typedScore(text, bounds),
          signed: true,
        },
        {
          kind: 'own',
          draw: () => (
            <p class="px-4 py-3 text-sm text-muted">
              （分值为{missionScoreDown}~{missionScoreUp}分）
              <br />
              (正数为加分，负数为减分）
            </p>
          ),
        },
      ],
      [
        {
          kind: 'pictures',
          field: 'auditImgList',
          label: '上传图片',
          hint: '（最多上传9张图片）',
          atOnce: 'public',
          camera: true,
        },
      ],
    ],
    actions: [
      {
        text: '提交',
        checks: [
          ['auditScore', '请填审核积分！'],
          [
            'auditScore',
            `审核分数应为${missionScoreDown}~${missionScoreUp}之间的整数`,
            score => isAuditScore(score, bounds),
          ],
        ],
        save,
        bare: true,
        done: () => vek.closeMe(),
      },
    ],
  })
}

export default formScreen({ audit })

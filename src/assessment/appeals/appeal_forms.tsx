/*
 * Two form screens for appeals against an assessment: one to file an appeal, one to decide on it.
 * The deciding screen loads the appeal and asks decisionOn which pair of answers is open, first
 * acceptance, then examination. That one function governs which choice is drawn, whether a chosen
 * code passes the check, and whether the screen is a form at all or only the text from Told.
 */
import type { Draft } from '../../core/client/form_check'
import { same } from '../../core/client/records'
import type { Vek } from '../../core/client/vek'
import { type LabelRow, LabelRows } from '../../core/kit/display/label_rows'
import { formScreen } from '../../core/kit/forms/form_screen'
import { form, type RecordForm, type Row } from '../../core/kit/forms/record_form'
import { Section } from '../../core/kit/page/section'
import { type Appeal, type AppealParams, type AppealsParams, appealStates } from './appeal_record'

type Decision = readonly (readonly [code: string, text: string])[]

/**
 * The codes become the new state of the appeal when sent, and decisionOn and Told rely on their
 * order.
 */
const acceptance: Decision = [
  ['1', '同意受理'],
  ['2', '拒绝受理'],
]
const examination: Decision = [
  ['3', '同意审定'],
  ['4', '拒绝审定'],
]

/** What can be decided now, by the list that the appeal was opened from. */
export function decisionOn({ state }: Pick<Appeal, 'state'>, type: AppealParams['type']): Decision | undefined {
  // State 0 offers acceptance whatever the type. States 1 and 2 offer examination, but only with
  // type 1; from 3 on nothing is left. A missing state becomes NaN, fails both comparisons and
  // offers nothing.
  const at = Number(state)
  if (at <= 0) return acceptance
  return at <= 2 && same(type, 1) ? examination : undefined
}

/** What an appeal says, and what has been decided so far. */
function Told({ appeal }: { appeal: Appeal }) {
  // The sections add up as the state rises: 1 or 2 shows the acceptance, 3 or 4 the examination as
  // well.
  const state = Number(appeal.state)
  const part = (title: string, rows: (LabelRow | false)[]) => (
    <Section title={title}>
      <div class="-mx-4 -mb-4">
        <LabelRows rows={rows.filter(row => !!row)} />
      </div>
    </Section>
  )
  // One field serves both stages. It appears under acceptance in state 2 and under examination in
  // state 4, so never twice.
  const reason: LabelRow = ['拒绝原因', appeal.refuseReason]
  return (
    <>
      <h2 class="px-4 py-4 text-lg font-medium wrap-anywhere">{appeal.assessStatisticsName}</h2>
      {part('基本信息', [
        ['申诉人姓名', appeal.userName],
        ['申诉意见', appeal.adviceContent],
      ])}
      {state >= 1 &&
        part('受理信息', [
          ['受理人名称', appeal.acceptUserName],
          ['受理时间', appeal.acceptTime],
          ['受理结果', appealStates[state === 2 ? 2 : 1].text],
          state === 2 && reason,
        ])}
      {state >= 3 &&
        part('审定信息', [
          ['审定人名称', appeal.examineUserName],
          ['审定时间', appeal.examineTime],
          ['审定结果', appealStates[state]?.text],
          state === 4 && reason,
        ])}
    </>
  )
}

/** The server says in its own words that it is done. */
const tell = (vek: Vek, { message }: { message?: string }) => message && vek.toast(message)

function decide(vek: Vek): RecordForm {
  const { appealId, type } = vek.params<AppealParams>()
  /** Somebody else may have taken the step that was chosen. */
  const isOffered = (state: unknown, { $appeal }: Draft) =>
    !!decisionOn($appeal, type)?.some(([code]) => same(code, state))
  // Codes 2 and 4 are the refusals of the two stages, and only they bring up the field for a
  // reason.
  const refuses = ({ state }: { state?: unknown }) => ['2', '4'].includes(String(state))
  const choice = (options: Decision): Row<'state'> => ({
    kind: 'radio',
    field: 'state',
    label: '处理结果',
    required: true,
    options,
    // Both radio rows write to the same field, so just one may show. The comparison by identity
    // works because decisionOn returns these very constants and no copies.
    shown: ({ $appeal }) => $appeal && decisionOn($appeal, type) === options,
  })
  // With a decision open, Told stands above the choice; otherwise it replaces the rows.
  return form({
    title: '申诉详情',
    start: { appealId, $appeal: {} as Appeal },
    loads: [
      {
        endpoint: 'demo/partyCheckAppeal/queryById',
        fields: { appealId },
        // Kept under a key of its own, so that the stored state of the appeal doesn't preset the
        // state being chosen.
        take: ($appeal: Appeal) => ({ $appeal }),
      },
    ],
    // What has been decided can only be read.
    instead: ({ $appeal }) => !decisionOn($appeal, type) && <Told appeal={$appeal} />,
    rows: [
      [{ kind: 'own', draw: ({ $appeal }) => <Told appeal={$appeal} /> }],
      [
        choice(acceptance),
        choice(examination),
        { kind: 'area', field: 'refuseReason', label: '拒绝原因：', hint: '请输入....', shown: refuses },
      ],
    ],
    actions: [
      {
        text: '提交',
        checks: [['state', '请选择', isOffered]],
        save: 'demo/partyCheckAppeal/dealAppeal',
        // Names the three fields to send, which leaves the loaded appeal out of the request.
        fields: ({ appealId, state, refuseReason }) => ({ appealId, state, refuseReason: refuseReason.trim() }),
        done(vek, answer) {
          tell(vek, answer)
          vek.closeMe()
        },
      },
    ],
  })
}

function appeal(vek: Vek): RecordForm {
  // The name of the assessment arrives as names and is only displayed, but it goes back to the
  // server with the rest of the draft.
  const { assessStatisticsId, names, functionCategoryId } = vek.params<AppealsParams>()
  return form({
    title: '申诉填报',
    start: { functionCategoryId, assessStatisticsId, assessStatisticsName: names },
    rows: [
      [
        { kind: 'fact', field: 'assessStatisticsName', label: '考核名称：' },
        { kind: 'area', field: 'adviceContent', label: '申诉意见：', hint: '请输入....', lines: 5, required: true },
      ],
    ],
    actions: [
      {
        text: '提交',
        checks: [['adviceContent', '请输入内容']],
        save: 'demo/partyCheckAppeal/upsert',
        // The check on adviceContent comes before this step; here the surrounding blanks are
        // removed and the other fields stay as they are.
        fields: draft => ({ ...draft, adviceContent: draft.adviceContent.trim() }),
        done(vek, answer) {
          tell(vek, answer)
          vek.closeMe()
        },
      },
    ],
  })
}

export default formScreen({ decide, appeal })

/*
 * Shows one executor's result for a task as a tree of scored items, either to look at or to audit.
 * The `look` prop picks the title, the text of the rows and the score columns, while the record
 * and the page around them are the same. Taps lead to the pages for handed-in content, for a
 * finished audit or for a new one. A new audit first fetches the current bounds and passes them on
 * as parameters.
 */
import { Button } from 'vant'
import { defineComponent } from 'vue'
import { recordOf, same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek, type Vek } from '../../core/client/vek'
import { LabelLines } from '../../core/kit/display/label_lines'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { type ScoreColumn, ScoreTree } from './score_tree'
import {
  type AuditBounds,
  type AuditParams,
  amount,
  type ExecutionDetail,
  type ExecutionItem,
  type ExecutionParams,
  filledKind,
} from './task_record'

/** The bounds may have changed since the last audit. */
function openAudit(vek: Vek, record: Pick<AuditParams, 'ids' | 'type'>): void {
  // Compares with undefined, since 0 is a proper bound and must not count as missing. A null
  // answer ends without a message here; any other answer that lacks a bound brings up the toast.
  const open = (answer: unknown) => {
    const { missionScoreUp, missionScoreDown } = recordOf<Partial<AuditBounds>>(answer) ?? {}
    if (missionScoreUp === undefined || missionScoreDown === undefined)
      return answer !== null && vek.toast('没有加载成功，请稍后重试')
    vek.open('examinedetail.html', { ...record, missionScoreUp, missionScoreDown } satisfies AuditParams)
  }
  vek.ajax('mission/getMissionConfig', {}, open, { method: 'GET' })
}

/**
 * What the two uses of the page differ in; `columns` appear in the given order, from left to
 * right.
 */
interface Look {
  title: string
  text: (item: ExecutionItem, depth: number) => unknown
  columns: ScoreColumn<ExecutionItem>[]
  /** The execution as a whole can be audited, too. */
  audits?: true
}

const score = { title: '实际得分', value: ({ practicalScore }) => practicalScore } satisfies ScoreColumn<ExecutionItem>
const auditScore = { title: '审核分', value: ({ auditScore }) => auditScore } satisfies ScoreColumn<ExecutionItem>

/** Leads to what was handed in, where the executor fills the item by hand. */
const content = (vek: Vek): ScoreColumn<ExecutionItem> => ({
  title: '操作',
  action: '查看',
  // Gives a function only for an item of the filled kind that has a handed-in record. Otherwise it
  // gives false, and `ScoreTree` draws the button disabled.
  onTap: ({ type, missionExecuteSonId: ids }) =>
    !!ids && same(type, filledKind) && (() => vek.open('filldetail.html', { ids } satisfies ExecutionParams)),
})

const looks = {
  results: (vek: Vek): Look => ({
    title: '任务结果查询',
    text: ({ sonTitle }) => sonTitle,
    columns: [
      score,
      {
        ...auditScore,
        // Depth 2 is the level right below a block's heading. There a score with an audit on
        // record opens that audit; elsewhere the column has a value but no action, so it is drawn
        // as plain text.
        onTap: ({ state, missionExecuteSonId: ids }, depth) =>
          depth === 2 &&
          !!ids &&
          same(state, 2) &&
          (() => vek.open('examineSeeDetail.html', { ids } satisfies ExecutionParams)),
      },
      content(vek),
    ],
  }),
  audit: (vek: Vek): Look => ({
    title: '任务审核',
    // Rows at depth 2 show the description, those at depth 3 their title.
    text: ({ describe, sonTitle }, depth) => (depth === 2 ? describe : sonTitle),
    columns: [
      score,
      content(vek),
      auditScore,
      {
        title: '审核',
        action: '审核',
        // An item can be audited once something is handed in, unless its type is 0 or the time for
        // audits is over. No `type` is passed on, so the form treats `ids` as an item's record.
        onTap: ({ type, missionExecuteSonId: ids, auditEndDateBox }) =>
          !!ids && !same(type, 0) && !same(auditEndDateBox, 1) && (() => openAudit(vek, { ids })),
      },
    ],
    audits: true,
  }),
}

/** What one executor has made of a task, item by item. */
export default defineComponent((props: { look: keyof typeof looks }) => {
  const vek = useVek()
  const { ids = '' } = vek.params<ExecutionParams>()
  const execution = useRecord<ExecutionDetail>(vek, 'mission/getMissionDetailExecute', { missionExecuteId: ids })
  // Setup runs once per instance, so a later change of `look` would not change the title or the
  // columns.
  const { title, text, columns, audits } = looks[props.look](vek)

  const content = (found: ExecutionDetail) => (
    <>
      <LabelLines
        class="p-4"
        rows={[
          ['标题：', found.title],
          ['执行任务者：', found.publishBumenName],
          ['总分值:', amount(found.allScore, '分')],
          ['总得分(总分值+总审核分):', amount(found.allPractical, '分')],
        ]}
      />
      <ScoreTree
        items={found.list ?? []}
        heading={item => [item.orderString, item.sonTitle, `总分${textOf(item.practicalScore)}分`].join(' ')}
        text={text}
        columns={columns}
      />
    </>
  )
  // Type 2 tells the audit form that `ids` names the execution and not an item.
  const foot = () => (
    <Button block type="primary" onClick={() => openAudit(vek, { ids, type: 2 })}>
      审核
    </Button>
  )
  return () => {
    // Read inside the render function, so that the page is drawn again when the record arrives.
    // The foot becomes a slot only if this look audits and the record allows an audit of the
    // whole; spreading false adds nothing.
    const found = execution.value
    const slots = {
      default: () => found && content(found),
      ...(audits && same(found?.needEntiretyAssess, 1) && { foot }),
    }
    return <Page title={title} missing={!found} v-slots={slots} />
  }
})

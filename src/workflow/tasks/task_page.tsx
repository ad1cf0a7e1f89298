/*
 * Shows a task in tabs: the ranking of its executors, a second ranking that leads to audits, and a
 * summary. The audit settings are asked for first, because they decide whether the audit tab
 * exists and which branch types the rankings offer. `arrange` then builds all tabs at once, and
 * until it has run the page counts as missing.
 */
import { defineComponent, shallowReactive } from 'vue'
import { same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { LabelLines } from '../../core/kit/display/label_lines'
import { Page } from '../../core/kit/page/page'
import { useRecord } from '../../core/kit/page/record'
import { part } from '../../core/kit/page/retry'
import { Section } from '../../core/kit/page/section'
import { type TabPage, TabPages } from '../../core/kit/page/tab_pages'
import { useRanking } from './ranking'
import { type AuditSettings, amount, type ExecutionParams, type TaskParams, type TaskSummary } from './task_record'

/**
 * Gives undefined if there is no list, and shorter lists whole.
 */
const firstNames = (names?: string[]) => names?.slice(0, 3).join('、')

/**
 * The count covers all names while the text shows three at most: five names give "(5个)" and the
 * first three of them.
 */
const finishers = (title: string, names?: string[]) =>
  [`${title}(${names?.length ?? 0}个)：`, firstNames(names)] as const

const aboutTask = (task: TaskSummary) => (
  <>
    <LabelLines
      class="p-4"
      rows={[
        ['标题：', task.title],
        ['历时时长：', amount(task.dateNmu, '天')],
        ['状态：', task.stateName],
        ['执行任务者：', amount(task.scopeNum, '个')],
        ['子任务数量：', amount(task.missionDetailNum, '个')],
      ]}
    />
    <Section title="完成情况">
      <LabelLines
        rows={[finishers('已完成任务者', task.finishNameList), finishers('未完成任务者', task.nofinishNameList)]}
      />
    </Section>
    <Section title="得分情况">
      <LabelLines
        rows={[
          ['前三名：', firstNames(task.frontNameList)],
          ['后三名：', firstNames(task.behindNameList)],
        ]}
      />
    </Section>
  </>
)

/** A task: its executors by their score, the way to their audits, and how it stands. */
export default defineComponent(() => {
  const vek = useVek()
  const { dId = '' } = vek.params<TaskParams>()
  const task = { missionBasicsId: dId }
  // Only a new value for `tabs` is noticed, as the reactivity is shallow; adding to the array in
  // place would not redraw the page.
  const state = shallowReactive({ tabs: [] as TabPage[] })

  function arrange({ needAssess, bumenTypeName, bumenTypeValue }: AuditSettings): void {
    // Pairs names and codes by position: names A and B with the codes 3 and 5 become ['3', 'A']
    // and ['5', 'B']. The codes turn into text because `useRanking` compares and sends them as
    // strings.
    const types = (bumenTypeName ?? []).map((name, at) => [textOf(bumenTypeValue?.[at]), name] as const)
    const results = useRanking(vek, dId, types, ({ _id: ids }) =>
      vek.open('resultquery.html', { ids } satisfies ExecutionParams),
    )
    // A ranking of its own, so a search in one tab leaves the other alone. It is created even if
    // no audit is needed; only its tab is left out then.
    const audits = useRanking(vek, dId, types, ({ _id: ids, missionBasicsId }) =>
      vek.open('examine.html', { ids, missionBasicsId } satisfies ExecutionParams),
    )
    // The undefined stands in the place of the callback, which the call for the settings below
    // fills with `arrange`.
    const summary = useRecord<TaskSummary>(vek, 'mission/getMissionManageMessage', task, undefined, { method: 'GET' })
    state.tabs = [
      { title: '任务结果查询', content: results },
      ...(same(needAssess, 1) ? [{ title: '任务审核', content: audits }] : []),
      { title: '任务管理', content: () => part(summary, aboutTask) },
    ]
  }
  useRecord<AuditSettings>(vek, 'mission/verifyMissionAudit', task, arrange, { method: 'GET', firm: true })

  return () => (
    <Page title="任务管理" fixed missing={!state.tabs.length}>
      <TabPages pages={state.tabs} />
    </Page>
  )
})

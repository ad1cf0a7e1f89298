/*
 * Lists the instances of one workflow definition page by page and starts a new instance from a
 * floating button. The definition id is read once at setup and goes into both the list query and
 * the start request. A tapped row and a freshly started instance take the same way out: `open`
 * hands their parameters to the 'webview' page.
 */
import { defineComponent } from 'vue'
import { useVek } from '../core/client/vek'
import { LineCard } from '../core/kit/display/line_card'
import { submit } from '../core/kit/forms/submission'
import { PagedList } from '../core/kit/lists/paged_list'
import { usePages } from '../core/kit/lists/pages'
import { FloatButtons } from '../core/kit/page/float_buttons'
import { Page } from '../core/kit/page/page'
import { instanceStates, type SheetParams, type StartedWorkflow, type WorkflowInstance } from './workflow_record'

/** The instances of one workflow that concern the user, and the button that starts another one. */
export default defineComponent(() => {
  const vek = useVek()
  // One test on 'pageId' picks the reader for all names, so the id and the page title come from
  // the same source and are not mixed.
  const named = vek.param('pageId') ? vek.param : vek.getParam
  const workflowDefId = named('pageId')
  const instances = usePages<WorkflowInstance>(vek, 'workflow/queryRelevanceWorkflow', () => ({
    size: 10,
    workflowDefId,
  }))

  // A page that is swiped itself lies in the sheet, so no swipe closes it.
  const open = (sheet: SheetParams) => vek.open('webview', { ...sheet }, undefined, true)

  // Stays true from the tap until `ended` runs; a second tap in between returns at once and cannot
  // start another instance.
  let starting = false
  function start(): void {
    if (starting) return
    starting = true
    submit<{ data: StartedWorkflow }>(
      vek,
      'workflow/startWorkflow',
      { workflowDefId },
      (_, { data }) => {
        vek.toast('开启成功')
        open({ workflowNodeId: data._id, title: data.name, workflowId: data.workflowId, isNew: true })
      },
      {
        record: true,
        ended() {
          starting = false
        },
      },
    )
  }

  // The instance's own title and starter win over those of the nested `workflow`, and `newLog`
  // wins over `name`. Without a nested `workflow`, the row's own `_id` is passed on as the
  // workflow id.
  function row({ _id, workflow, state, workflowNodeId, createTime, newLog, name, ...own }: WorkflowInstance) {
    const title = own.title || workflow?.title
    const look = instanceStates[state as number]
    return (
      <LineCard
        key={_id}
        title={title || '暂无'}
        rows={[
          ['当前节点：', newLog || name],
          ['当前状态：', <span style={{ color: look?.color }}>{look?.text}</span>],
          ['时间：', createTime],
          ['发起人：', own.startUserName || workflow?.startUserName],
        ]}
        onTap={() => open({ workflowNodeId, title, workflowId: workflow?._id ?? _id, state })}
      />
    )
  }

  return () => (
    <Page title={named('pageTitle') || '工作流'} ground>
      <PagedList pages={instances} row={row} />
      <FloatButtons buttons={[{ label: '发布', onTap: start }]} />
    </Page>
  )
})

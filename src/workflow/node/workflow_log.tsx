import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { TabPages } from '../../core/kit/page/tab_pages'
import type { LogParams } from '../workflow_record'
import { ActionButtons } from './action_buttons'
import { InstanceLog } from './instance_log'

/** What has happened to an instance, beside the form of one of its nodes; either of them alone when only it is named. */
export default defineComponent(() => {
  const vek = useVek()
  const { workflowId, workflowNodeId, state, title } = vek.params<LogParams>()
  const form = () => <ActionButtons />
  const log = () => <InstanceLog workflowId={workflowId!} state={state} />
  if (!workflowId || !workflowNodeId) return () => <Page title={title}>{workflowId ? log() : form()}</Page>
  return () => (
    <Page title={title} fixed>
      <TabPages
        pages={[
          { title: '详情', content: form },
          { title: '流程', content: log },
        ]}
      />
    </Page>
  )
})

import { Empty } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { finish } from '../../core/kit/forms/submission'
import { Page } from '../../core/kit/page/page'
import type { StartParams } from '../workflow_record'
import { NodeAction } from './node_action'
import { listOf, useNodeForm } from './node_form'

/** Gives a new instance its title and handles its first node. */
export default defineComponent(() => {
  const vek = useVek()
  const { title } = vek.params<StartParams>()
  const node = useNodeForm(vek, { openOnly: true })
  // The next node has its executor, or will be asked for one when it is opened.
  vek.window.offer({ executorAsked: () => finish(undefined, { runs: 'nodeHandled' })(vek) })
  return () => (
    <Page title={title} missing={!node.details.value}>
      {listOf(node.details.value?.executableActionList).length ? (
        <NodeAction node={node} titled />
      ) : (
        <Empty description="暂无可处理的内容" />
      )}
    </Page>
  )
})

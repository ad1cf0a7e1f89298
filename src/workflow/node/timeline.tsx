/*
 * Fetches the nodes of an instance and draws each through nodeStep, giving parallel ones a way to
 * open the window with what their handlers did.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { Steps } from '../../core/kit/display/steps'
import { usePages } from '../../core/kit/lists/pages'
import { Retry } from '../../core/kit/page/retry'
import { Nothing } from '../../core/kit/page/section'
import type { NodeStep, ParallelLogParams } from '../workflow_record'
import { nodeStep } from './steps'

/** The way that an instance has gone so far. */
export const Timeline = defineComponent((props: { workflowId: string; flowTitle?: string }) => {
  const vek = useVek()
  const { workflowId, flowTitle } = props
  const nodes = usePages<NodeStep>(vek, 'workflow/getFinishAndUnderwayNode', () => ({ workflowId }), { once: true })

  const openHandlers = ({ nodeName, nodeId }: NodeStep) =>
    vek.open('more.html', {
      workflowId,
      worknodetitle: nodeName,
      nodeId,
      workTitle: flowTitle,
    } satisfies ParallelLogParams)

  return () => {
    const { items, failed, ready } = nodes
    // Nodes already loaded are shown even if a later load failed. With none, a failure offers
    // another try, a finished load says that there is nothing, and a running one draws nothing.
    if (!items.length) return failed ? <Retry onTap={nodes.load} /> : ready && <Nothing class="px-4 pt-4" />
    // The last place in the answer decides which waiting node is marked open, so the order of the
    // items must be kept.
    return <Steps steps={items.map((node, at) => nodeStep(node, at === items.length - 1, () => openHandlers(node)))} />
  }
})

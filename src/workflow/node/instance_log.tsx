/*
 * Loads the log of one instance and draws it as a row of steps, with a revoke button when the
 * answer allows it. Urging and revoking both go through `send`, which gives them the same options
 * and the same words on failure. Urging only shows a toast, while revoking asks for confirmation
 * first and ends with `finish`.
 */
import { Button } from 'vant'
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import type { Fields } from '../../core/client/request_client'
import { useVek } from '../../core/client/vek'
import { Steps } from '../../core/kit/display/steps'
import { type Done, finish, submit } from '../../core/kit/forms/submission'
import { readPage } from '../../core/kit/lists/pages'
import { useRecord } from '../../core/kit/page/record'
import { part, Retry } from '../../core/kit/page/retry'
import type { WorkflowLog, WorkflowLogEntry } from '../workflow_record'
import { logStep } from './steps'

/** The state of an instance that was ended before its time. */
const terminated = 12

/** All that has happened to an instance. Whoever may do so urges the handlers of a step, or revokes the instance. */
export const InstanceLog = defineComponent((props: { workflowId: string; state?: number | string }) => {
  const vek = useVek()
  // Taken out of the props once, at setup: a later change of the id reaches neither the query nor
  // `revoke`. Another instance therefore needs a component of its own. `props.state` is read while
  // drawing and does follow changes.
  const { workflowId } = props
  const log = useRecord<WorkflowLog>(vek, 'workflow/getWorkflowLogByWorkflowId', { workflowId })

  const send = (endpoint: string, fields: Fields, done: Done<unknown>) =>
    submit(vek, endpoint, fields, done, { bare: true, failed: '操作失败，请稍后重试' })
  const urge = ({ workflowNodeId }: WorkflowLogEntry) =>
    send('workflow/pressSbToDo', { workflowNodeId }, () => vek.toast('催办成功'))
  const revoke = () =>
    vek.confirm('确定撤销该流程吗？', () =>
      send('workflow/revocation', { workflowId }, finish('撤销成功', { runs: 'nodeHandled' })),
    )

  const content = (found: WorkflowLog) => {
    // A log without a readable page counts as empty; the revoke button depends on `revocation`
    // alone and can still appear.
    const entries = readPage<WorkflowLogEntry>(found)?.items ?? []
    const stopped = same(props.state, terminated)
    return (
      <>
        <Steps
          steps={entries.map((entry, at) =>
            logStep(entry, { last: at === entries.length - 1, stopped, urge: () => urge(entry) }),
          )}
        />
        {found.revocation && (
          <div class="px-4 pb-6">
            <Button block onClick={revoke}>
              撤销
            </Button>
          </div>
        )}
      </>
    )
  }
  return () => <>{part(log, content, Retry)}</>
})

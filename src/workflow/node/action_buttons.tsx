/*
 * Draws a node's whole form, one field for an explanation and a button for each action on offer.
 * `useNodeForm` loads the node and supplies the form, which draws its rows and later collects
 * their values. A tapped button runs `act`, which checks the explanation before the form and then
 * sends both in one request.
 */
import { Button, Field } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { filled } from '../../core/client/form_check'
import { useVek } from '../../core/client/vek'
import { finish, submit } from '../../core/kit/forms/submission'
import { part, Retry } from '../../core/kit/page/retry'
import { type NodeDetails, nodeActions } from '../workflow_record'
import { actionFields } from './node_action'
import { listOf, useNodeForm } from './node_form'

/** The whole form of a node, and a button for each thing that can be done there. */
export const ActionButtons = defineComponent(() => {
  const vek = useVek()
  const node = useNodeForm(vek, { whole: true })
  // `label` and `lacking` follow the button tapped last: the field takes the name of that action
  // and is marked as required once its explanation is found missing.
  const state = shallowReactive({ explain: '', label: '操作说明', lacking: false })

  function act(action: number): void {
    const { explain } = state
    state.label = `${nodeActions[action].button}说明`
    // Only who agrees need not say why.
    state.lacking = action !== 1 && !filled(explain)
    if (state.lacking) return vek.toast(state.label)
    // Answers undefined after it has said itself what is missing, so there is nothing more to show
    // here.
    const form = node.form?.collect()
    if (!form) return
    const fields = { workflowNodeId: vek.param('workflowNodeId'), ...actionFields({ action, explain }, form) }
    submit(vek, 'workflow/processWorkflow', fields, finish('提交成功', { runs: 'nodeHandled' }))
  }

  const content = ({ executableActionList }: NodeDetails) => {
    // Codes become numbers so that '1' and 1 both match `code === 1` below. A code without a
    // button text is dropped, and when none is left the explanation field goes too.
    const offered = listOf(executableActionList)
      .map(Number)
      .filter(code => nodeActions[code]?.button)
    return (
      <div class="grid gap-2 p-3">
        {node.form?.rows()}
        {offered.length > 0 && (
          <Field
            v-model={state.explain}
            type="textarea"
            rows={3}
            autosize
            label={state.label}
            labelAlign="top"
            placeholder="请输入"
            required={state.lacking}
          />
        )}
        <div class="flex flex-wrap gap-3 *:flex-1 *:basis-2/5">
          {offered.map(code => (
            <Button key={code} type={code === 1 ? 'primary' : 'default'} onClick={() => act(code)}>
              {nodeActions[code].button}
            </Button>
          ))}
        </div>
      </div>
    )
  }
  return () => <>{part(node.details, content, Retry)}</>
})

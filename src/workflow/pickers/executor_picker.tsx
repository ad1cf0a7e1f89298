import { defineComponent } from 'vue'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { submit } from '../../core/kit/forms/submission'
import { useRecord } from '../../core/kit/page/record'
import { ChoicePicker, type PickerChoice } from '../../core/kit/pickers/choice_picker'
import type { ExecutorCandidate, NodeParams } from '../workflow_record'

/** What the screen that waits for an executor does next: it shows the node, or leaves it without one. */
const outcomes = { chosen: 1, left: 2 }

/** Chooses the one person who is to handle a node. */
export default defineComponent(() => {
  const vek = useVek()
  const { workflowNodeId } = vek.params<NodeParams>()
  const answer = useRecord<{ userList?: ExecutorCandidate[] }>(vek, 'workflow/getSoloUserList', {
    workflowNodeId,
  })
  const choice = ({ _id, name, duty, bumenName }: ExecutorCandidate): PickerChoice => ({
    id: String(_id),
    name: textOf(name),
    aside: duty,
    line: bumenName,
  })

  function leave(outcome: keyof typeof outcomes): void {
    vek.window.opener?.run('executorAsked', outcomes[outcome])
    vek.closeMe()
  }
  vek.window.backKey = () => leave('left')
  const confirm = ([{ id: userId }]: PickerChoice[]) =>
    submit(vek, 'workflow/soloUpdateUser', { workflowNodeId, userId }, () => leave('chosen'))

  return () => (
    <ChoicePicker
      title="人员选择"
      choices={(answer.value?.userList ?? []).map(choice)}
      missing={!answer.value}
      none="请选择人员"
      single
      onConfirm={confirm}
    />
  )
})

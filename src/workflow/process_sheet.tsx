import { defineComponent, shallowReactive } from 'vue'
import { recordOf, same } from '../core/client/records'
import { useVek } from '../core/client/vek'
import { readPage } from '../core/kit/lists/pages'
import { OutsidePage } from '../core/kit/page/outside_page'
import { inOrder } from '../core/kit/page/record'
import { TitleButton } from '../core/kit/page/title_button'
import { settings } from '../settings'
import type { LogParams, NodeParams, SheetParams, StartParams, WorkflowLogEntry } from './workflow_record'

/** The server's own page about a node. From here the node is filled in, and what has happened can be looked up. */
export default defineComponent(() => {
  const vek = useVek()
  const { workflowNodeId = '', workflowId, title, state, isNew } = vek.params<SheetParams>()
  const address = new URL(`../client/flow/mp/${encodeURIComponent(workflowNodeId)}`, settings.formPath)
  address.searchParams.set('access_token', vek.currentToken()?.access_token ?? '')
  address.hash = 'processSheet'

  // Once the node has been handled, its sheet tells what was before.
  vek.window.offer({ nodeHandled: vek.closeMe })
  const sheet = shallowReactive({ times: 0, ended: false })
  /** What had happened when the sheet was loaded. */
  let told: string | undefined
  const order = inOrder()
  // Loaded anew a sheet begins at its top, so that happens only when there is something new.
  function compare(): void {
    const counts = order()
    const take = (answer: unknown) => {
      const log = readPage<WorkflowLogEntry>(recordOf(answer))
      if (!log || !counts()) return
      const happened = JSON.stringify(log.items)
      sheet.ended = same(log.items.at(-1)?.executableAction, 6)
      if (told !== undefined && told !== happened) sheet.times++
      told = happened
    }
    // Where this has not come at first, the sheet may not have come either.
    const ended = () => {
      told ??= ''
    }
    vek.ajax('workflow/getWorkflowLogByWorkflowId', { workflowId }, take, { ended })
  }
  if (workflowId) {
    vek.window.on('refresh', compare)
    vek.window.refresh()
  }

  const open = () =>
    isNew
      ? vek.open('launch', { workflowNodeId, title } satisfies StartParams)
      : vek.open('detail', { workflowId, workflowNodeId, flowTitle: title, state: String(state) } satisfies NodeParams)
  const showLog = () => vek.open('log', { workflowId, workflowNodeId, state, title } satisfies LogParams)

  const button = (text: string, onTap: () => void) => <TitleButton text={text} onTap={onTap} />
  const actions = () => [
    (isNew || workflowId) && button(isNew ? '填写' : same(state, 0) && !sheet.ended ? '办理' : '详情', open),
    workflowId && button('记录', showLog),
  ]
  return () => <OutsidePage title={title ?? ''} address={address.href} times={sheet.times} v-slots={{ actions }} />
})

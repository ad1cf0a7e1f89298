import { defineComponent, shallowRef, watch } from 'vue'
import { same } from '../core/client/records'
import { useVek } from '../core/client/vek'
import { usePages } from '../core/kit/lists/pages'
import { OutsidePage } from '../core/kit/page/outside_page'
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
  const times = shallowRef(0)
  const log = usePages<WorkflowLogEntry>(vek, 'workflow/getWorkflowLogByWorkflowId', () => ({ workflowId }), {
    once: true,
    later: true,
  })
  // Loaded anew a sheet begins at its top, so that happens only when there is something new, or when nobody can tell.
  watch(
    () => (log.ready ? JSON.stringify(log.items) : log.failed),
    (_, before) => {
      if (before && vek.networkState() !== 'none') times.value++
    },
  )
  if (workflowId) {
    // A refresh asks without a word, the first time too.
    vek.window.on('refresh', () => log.loading || log.ready || log.load())
    vek.window.refresh()
  }

  const open = () =>
    isNew
      ? vek.open('launch', { workflowNodeId, title } satisfies StartParams)
      : vek.open('detail', { workflowId, workflowNodeId, flowTitle: title, state: String(state) } satisfies NodeParams)
  const showLog = () => vek.open('log', { workflowId, workflowNodeId, state, title } satisfies LogParams)

  const ended = () => same(log.items.at(-1)?.executableAction, 6)
  const button = (text: string, onTap: () => void) => <TitleButton text={text} onTap={onTap} />
  const actions = () => [
    (isNew || workflowId) && button(isNew ? '填写' : same(state, 0) && !ended() ? '办理' : '详情', open),
    workflowId && button('记录', showLog),
  ]
  return () => <OutsidePage title={title ?? ''} address={address.href} times={times.value} v-slots={{ actions }} />
})

import { defineComponent, shallowRef } from 'vue'
import { same } from '../core/client/records'
import { useVek } from '../core/client/vek'
import { OutsidePage } from '../core/kit/page/outside_page'
import { TitleButton } from '../core/kit/page/title_button'
import { settings } from '../settings'
import type { LogParams, NodeParams, SheetParams, StartParams } from './workflow_record'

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
  // Without a network the sheet would make room for an error.
  vek.window.on('refresh', () => vek.networkState() === 'none' || times.value++)

  const open = () =>
    isNew
      ? vek.open('launch', { workflowNodeId, title } satisfies StartParams)
      : vek.open('detail', { workflowId, workflowNodeId, flowTitle: title, state: String(state) } satisfies NodeParams)
  const showLog = () => vek.open('log', { workflowId, workflowNodeId, state, title } satisfies LogParams)

  const button = (text: string, onTap: () => void) => <TitleButton text={text} onTap={onTap} />
  const actions = () => [
    (isNew || workflowId) && button(isNew ? '填写' : same(state, 0) ? '办理' : '详情', open),
    workflowId && button('记录', showLog),
  ]
  return () => <OutsidePage title={title ?? ''} address={address.href} times={times.value} v-slots={{ actions }} />
})

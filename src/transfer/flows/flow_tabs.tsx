/*
 * Offers three pairs of lists, from which the `tabs` prop picks one. Each page names its endpoint
 * and turns a node into a card, whose `open` leads on to the screen of that transfer. The two
 * pages for handling share `handled` and differ in filter and `shenState`; the running lists go
 * through `running`, which needs all nodes to tell who has the transfer now.
 */
import { defineComponent } from 'vue'
import type { Fields } from '../../core/client/request_client'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import type { Card } from '../../core/kit/display/record_card'
import type { StateLook } from '../../core/kit/display/state_badge'
import { type ListTab, useListTab } from '../../core/kit/lists/list_tab'
import { Page } from '../../core/kit/page/page'
import { TabPages } from '../../core/kit/page/tab_pages'
import { holderOf, type TransferNode } from '../transfer_record'
import { flowRows, openFlow, openHandling } from './flow_lists'

interface Tabs {
  title: string
  pages: ListTab<TransferNode>[]
}

/**
 * Other values, 1 among them, fall back to 系统内转接 in `direction`.
 */
const directions: Record<number, string> = { 2: '转出', 3: '转入' }

const direction = ({ orgType }: TransferNode): StateLook => ({
  text: directions[Number(orgType)] ?? '系统内转接',
  color: 'var(--theme)',
})

/** Transfers that wait for the user's organisation are opened to be handled, others to be looked at. */
const handled = (title: string, fields: Fields, shenState: string): ListTab<TransferNode> => ({
  title,
  endpoint: 'organParty/findOrgan',
  fields,
  // The first row of `flowRows` is cut off; the applicant's name stands in the title.
  card: (node): Card => ({
    title: `申请人：${textOf(node.applyUserName)}`,
    badge: direction(node),
    rows: flowRows(node, { handles: true, now: 'always' }).slice(1),
    open: vek => openHandling(vek, node, shenState),
  }),
})

/** The application of a running transfer; the last node tells who has it now. */
const running = (application: TransferNode, nodes: TransferNode[]): TransferNode => ({
  ...application,
  nowBumenName: application.nowBumenName ?? holderOf(nodes.at(-1) ?? application),
})

/**
 * The waiting list asks for state 1, the other for 0 and 2, so returned transfers count as handled
 * too. `satisfies` keeps the three keys literal, which lets the prop's type accept just these.
 */
const tabs = {
  handling: {
    title: '组织关系转接办理',
    pages: [
      handled('待审核', { 'state|integer': '1' }, '1'),
      handled('已审核', { 'in:state|array-integer': '0,2' }, '2'),
    ],
  },
  own: {
    title: '我的组织关系转接',
    pages: [
      {
        title: '进行中',
        endpoint: 'organParty/queryOrgan',
        first: true,
        card: (node, nodes): Card => ({
          rows: flowRows(running(node, nodes), { now: 'always' }),
          open: openFlow(node),
        }),
      },
      {
        title: '已完成',
        endpoint: 'organParty/findUserOrgan',
        card: (node): Card => ({ rows: flowRows(node, {}), open: openFlow(node) }),
      },
    ],
  },
  /** Of an earlier family of screens, which go by the nodes of the running transfer. */
  simple: {
    title: '我的组织关系转接',
    pages: [
      {
        title: '进行中',
        endpoint: 'organParty/queryOrgan',
        first: true,
        card: (node, nodes): Card => ({
          rows: flowRows(running(node, nodes), { now: 'always', others: ' ' }),
          // Only `flowUUid` is handed over. The target is registered without `handles`, so it
          // shows the applicant's view and does not need `shenState`.
          open: vek => vek.open('transferShaft.html', { flowUUid: node.flowUUid }),
        }),
      },
      {
        title: '已完成',
        endpoint: 'organParty/findUserOrgan',
        card: (node): Card => ({
          rows: flowRows(node, {}),
          open: vek => vek.open('transferShaft.html', { flowUUid: node.flowUUid }),
        }),
      },
    ],
  },
} satisfies Record<string, Tabs>

/** Transfers in two lists: those that go on, and those that do not. */
export default defineComponent((props: { tabs: keyof typeof tabs }) => {
  const vek = useVek()
  const { title, pages }: Tabs = tabs[props.tabs]
  // Both lists are set up here, not in the render function, since composables belong in setup and
  // would otherwise run again on each render.
  const shown = pages.map(page => useListTab(vek, page))
  return () => (
    <Page title={title} fixed>
      <TabPages pages={shown} />
    </Page>
  )
})

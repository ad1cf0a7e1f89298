import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { type Card, RecordCard } from '../../core/kit/display/record_card'
import type { StateLook } from '../../core/kit/display/state_badge'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import { type TabPage, TabPages } from '../../core/kit/page/tab_pages'
import type { TransferNode } from '../transfer_record'
import { flowRows, openFlow, openHandling } from './flow_lists'

interface Tab {
  title: string
  endpoint: string
  fields?: object
  /** Only the first record counts, as one can have but one running transfer. */
  first?: true
  /** `nodes` is all that the endpoint has answered. */
  card: (node: TransferNode, nodes: TransferNode[]) => Card
}

interface Tabs {
  title: string
  pages: Tab[]
}

const directions: Record<number, string> = { 2: '转出', 3: '转入' }

const direction = ({ orgType }: TransferNode): StateLook => ({
  text: directions[Number(orgType)] ?? '系统内转接',
  color: 'var(--color-theme)',
})

/** Transfers that wait for the user's organisation are opened to be handled, others to be looked at. */
const handled = (title: string, fields: object, shenState: string): Tab => ({
  ...{ title, endpoint: 'organParty/findOrgan', fields },
  card: node => ({
    title: node.applyUserName,
    badge: direction(node),
    rows: flowRows(node, { handles: true, now: 'always' }).slice(1),
    open: vek => openHandling(vek, node, shenState),
  }),
})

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
        ...{ title: '进行中', endpoint: 'organParty/queryOrgan', first: true },
        card: node => ({ rows: flowRows(node, { now: 'always' }), open: openFlow(node) }),
      },
      {
        ...{ title: '已完成', endpoint: 'organParty/findUserOrgan' },
        card: node => ({ rows: flowRows(node, {}), open: openFlow(node) }),
      },
    ],
  },
  /** Of an earlier family of screens, which go by the nodes of the running transfer. */
  simple: {
    title: '我的组织关系转接',
    pages: [
      {
        ...{ title: '进行中', endpoint: 'organParty/queryOrgan', first: true },
        card: (node, nodes) => ({
          rows: flowRows({ ...node, nowBumenName: nodes.at(-1)?.bumenName }, { now: 'always', others: ' ' }),
          open: vek => vek.open('transferShaft', 'transferShaft.html', { flowUUid: node.flowUUid }),
        }),
      },
      {
        ...{ title: '已完成', endpoint: 'organParty/findUserOrgan' },
        card: node => ({
          rows: flowRows(node, {}),
          open: vek => vek.open('transferShaft', 'transferShaft.html', { flowUUid: node.flowUUid }),
        }),
      },
    ],
  },
} satisfies Record<string, Tabs>

/** Transfers in two lists: those that go on, and those that do not. */
export default defineComponent((props: { tabs: keyof typeof tabs }) => {
  const vek = useVek()
  const { title, pages }: Tabs = tabs[props.tabs]
  const page = ({ title, endpoint, fields, first, card }: Tab): TabPage => {
    const flows = usePages<TransferNode>(vek, endpoint, () => ({ ...fields }), { once: first })
    const row = (node: TransferNode) =>
      first && !same(node._id, flows.items[0]._id) ? null : <RecordCard key={node._id} {...card(node, flows.items)} />
    return {
      title,
      content: () => (
        <div class="min-h-full bg-ground pb-3">
          <PagedList pages={flows} row={row} empty="没有更多数据" />
        </div>
      ),
    }
  }
  const shown = pages.map(page)
  vek.window.on('toNames', () => vek.window.reload())
  return () => (
    <Page title={title} fixed>
      <TabPages pages={shown} />
    </Page>
  )
})

/*
 * Shows a transfer for reading only: it loads the nodes by `flowUUid`, takes the first as the
 * application and turns each further one into a step through `station`. No decision can be made
 * here, and the steps tell no more than the organisation and its state.
 */
import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { LabelRows } from '../../core/kit/display/label_rows'
import { Badge, pending } from '../../core/kit/display/state_badge'
import { type Step, Steps } from '../../core/kit/display/steps'
import { Page } from '../../core/kit/page/page'
import { useList } from '../../core/kit/page/record'
import { Nothing } from '../../core/kit/page/section'
import { type FlowParams, holderOf, kindOf, type TransferNode, words } from '../transfer_record'

/**
 * State 0 has no text, so its step has a mark but no row. It also serves states that are not
 * listed: a node without a state gives NaN, finds nothing and is shown as stopped.
 */
const looks: Record<number, { mark: Step['mark']; text?: string }> = {
  0: { mark: 'stopped' },
  1: { mark: 'open', text: '办理中' },
  2: { mark: 'done', text: '已完成' },
}

const station = (node: TransferNode): Step => {
  const { mark, text } = looks[Number(node.state)] ?? looks[0]
  return { title: holderOf(node), mark, rows: text ? [['当前状态', text]] : [] }
}

/** An application in short, and the organisations that have had it so far. */
export default defineComponent((props: { title: string }) => {
  const vek = useVek()
  const { flowUUid } = vek.params<FlowParams>()
  const flow = useList<TransferNode>(vek, 'organParty/queryOrganUUid', { flowUUid })
  // The blank passed to `kindOf` replaces its default, so `orgType` 3 shows an empty kind here and
  // not 转入系统.
  const content = ([application, ...stations]: TransferNode[]) => (
    <>
      <h2 class="flex items-center justify-between px-4 pt-4 text-lg font-medium">
        {application.userName}
        {same(application.type, 1) && <Badge look={pending('转接申请')} />}
      </h2>
      <LabelRows
        rows={[
          ['申请日期', application.createTimeFormatData],
          ['类型', kindOf(application, words.revised.inside, ' ')],
          ['原党支部', application.bumenName],
          ['目标支部', application.toBumenName],
          ['转接原因', application.opinion],
        ]}
      />
      <Steps steps={stations.map(station)} />
    </>
  )
  return () => (
    <Page title={props.title} missing={!flow.value}>
      {flow.value?.length ? content(flow.value) : <Nothing class="px-4 pt-4" text="没有找到这条转接记录" />}
    </Page>
  )
})

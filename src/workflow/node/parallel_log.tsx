/*
 * Shows one card for each entry that workflow/getParallelNodeLog answers for the given instance
 * and node, under the title of the work where one was passed along.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { LineCard } from '../../core/kit/display/line_card'
import { usePages } from '../../core/kit/lists/pages'
import { WholeList } from '../../core/kit/lists/whole_list'
import { Page } from '../../core/kit/page/page'
import { actionWord, type ParallelHandlerEntry, type ParallelLogParams } from '../workflow_record'

/**
 * An empty explanation is treated like a missing one, and both read "无".
 */
const row = ({ nodeName, disposeUserName, disposeDateFormat, explain, executableAction }: ParallelHandlerEntry) => (
  <LineCard
    title={disposeUserName}
    rows={[
      ['标题', nodeName],
      ['处理时间', disposeDateFormat],
      ['处理动作', actionWord(executableAction, 'taken')],
      ['处理说明', explain || '无'],
    ]}
  />
)

/** What each of the people did who handle one node side by side. */
export default defineComponent(() => {
  const vek = useVek()
  const { workflowId, nodeId, worknodetitle, workTitle } = vek.params<ParallelLogParams>()
  const handlers = usePages<ParallelHandlerEntry>(vek, 'workflow/getParallelNodeLog', () => ({ workflowId, nodeId }), {
    once: true,
  })
  // The heading keeps its height and the list takes the rest. Without min-h-0 a flex child would
  // not shrink below its content, and a long list would grow past the page.
  return () => (
    <Page title={worknodetitle} fixed ground>
      {workTitle && <h2 class="flex-none bg-white px-4 py-3 font-medium wrap-anywhere">{workTitle}</h2>}
      <div class="min-h-0 flex-1">
        <WholeList pages={handlers} row={row} empty="暂无记录" />
      </div>
    </Page>
  )
})

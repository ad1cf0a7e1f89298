/*
 * Shows the organisation tree as one flat list of indented rows and hands the tapped branch to the
 * shared branch choice. The rows are computed from the loaded tops and the reactive set of open
 * ids, so folding changes just that set and the list follows.
 */
import { Empty } from 'vant'
import { computed, defineComponent, reactive } from 'vue'
import { useVek } from '../../core/client/vek'
import { LongList } from '../../core/kit/lists/long_list'
import { Page } from '../../core/kit/page/page'
import { useList } from '../../core/kit/page/record'
import { ChoiceRow } from '../../core/kit/pickers/choice_row'
import type { BranchRecord } from '../organization_record'
import { useBranchChoice } from './branch_choice'

interface Row {
  branch: BranchRecord
  depth: number
}

/** Chooses one branch of the organisation tree, shown as a whole; each branch folds open and shut. */
export default defineComponent(() => {
  const vek = useVek()
  const { isChosen, choose, bar } = useBranchChoice(vek)
  const tops = useList<BranchRecord>(vek, 'zTreeData/queryTreeByCode', { actCode: 'adparty' })
  /** What lies inside a shut branch keeps its state. */
  const open = reactive(new Set<string>())

  // Puts each branch directly before its descendants and leaves out what a shut branch holds. With
  // A open and B inside it, the rows are A at depth 0 and B at depth 1.
  const unfold = (branches: BranchRecord[], depth = 0): Row[] =>
    branches.flatMap(branch => [
      { branch, depth },
      ...(open.has(branch._id) ? unfold(branch.bumenList ?? [], depth + 1) : []),
    ])
  const rows = computed(() => unfold(tops.value ?? []))

  // `delete` returns true when the id was there, so `add` runs just for a shut branch.
  const toggle = (id: string) => open.delete(id) || open.add(id)

  const row = ({ branch, depth }: Row) => {
    const { _id: id, name, bumenList } = branch
    return (
      <ChoiceRow
        group="branch"
        depth={depth}
        title={name}
        ticked={isChosen(branch)}
        open={open.has(id)}
        onTick={() => choose({ id, name })}
        onOpen={bumenList?.length ? () => toggle(id) : undefined}
      />
    )
  }
  return () => (
    <Page title="组织选择" fixed missing={!tops.value} v-slots={{ foot: () => bar(() => choose(), true) }}>
      {rows.value.length ? <LongList items={rows.value} row={row} /> : <Empty description="暂无内容" />}
    </Page>
  )
})

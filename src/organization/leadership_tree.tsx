import { Empty } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import type { DataResult } from '../core/client/records'
import { useVek } from '../core/client/vek'
import { Icon } from '../core/kit/display/icon'
import { Page } from '../core/kit/page/page'
import type { BranchRecord, BranchTree, RoleTreeAnswer } from './records'

/** A branch whose children are shown; those of a top-level branch stand below it without a heading. */
interface Level {
  id: string
  name: string
}

/** The organisation, level by level, on the way to the people who lead each branch. */
export default defineComponent(() => {
  const vek = useVek()
  const state = shallowReactive({ tree: null as BranchTree | null, path: [] as Level[] })

  vek.ajax<DataResult<RoleTreeAnswer | null>>('zTreeData/queryLeadershipTeam', {}, answer => {
    if (answer === null) return
    if (!answer.data && answer.message) vek.alert(answer.message)
    const tree = answer.data?.tree ?? {}
    state.tree = tree
    state.path = (tree[0] ?? []).filter(({ _id }) => tree[_id]).map(({ _id }) => ({ id: _id, name: '' }))
  })

  const visit = ({ _id, name }: BranchRecord) =>
    vek.open('userList.html', { pagename: name, pageid: _id, actCode: 'adparty' })
  const goDown = ({ _id, name }: BranchRecord) => {
    state.path = [...state.path, { id: _id, name }]
  }
  function back(): void {
    if (state.path.length > 1) state.path = state.path.slice(0, -1)
    else vek.closeMe()
  }
  vek.window.backKey = back

  const row = (branch: BranchRecord, at?: number) => (
    <li key={branch._id} class="flex border-b border-line">
      <button type="button" class="min-h-13 min-w-0 flex-1 py-3 pl-4 text-left" onClick={() => visit(branch)}>
        {at !== undefined && `${at + 1}、`}
        {branch.name}
      </button>
      {at !== undefined && state.tree?.[branch._id] && (
        <button
          type="button"
          class="grid w-14 place-items-center text-faint"
          aria-label={`${branch.name}的下级单位`}
          onClick={() => goDown(branch)}
        >
          <Icon name="next" />
        </button>
      )}
    </li>
  )
  const block = (heading: string, rows: unknown[]) => (
    <section>
      <h2 class="bg-ground px-4 py-3 font-medium">{heading}</h2>
      <ul>{rows}</ul>
    </section>
  )

  return () => {
    const { tree, path } = state
    const level = path.at(-1)
    const tops = tree?.[0] ?? []
    return (
      <Page title="组织设置" back={back} fixed missing={!tree}>
        <div key={path.length} class="h-full overflow-y-auto">
          {!level?.name &&
            tops.length > 0 &&
            block(
              '一级单位',
              tops.map(top => row(top)),
            )}
          {level && block(level.name || '二级单位', (tree?.[level.id] ?? []).map(row))}
          {!tops.length && <Empty description="暂无内容" />}
        </div>
      </Page>
    )
  }
})

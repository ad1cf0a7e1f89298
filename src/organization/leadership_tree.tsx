/*
 * Walks down the organisation tree within a single window. One answer brings the whole tree, so
 * going down or back asks for nothing more: it only changes `path`, from whose last entry `rows`
 * computes what is listed. Tapping a name opens the list of that branch's people, while the arrow
 * beside it leads one level down.
 */
import { Empty } from 'vant'
import { computed, defineComponent, shallowRef } from 'vue'
import { type DataResult, recordOf } from '../core/client/records'
import { textOf } from '../core/client/texts'
import { useVek } from '../core/client/vek'
import { Icon } from '../core/kit/display/icon'
import { LongList } from '../core/kit/lists/long_list'
import { Page } from '../core/kit/page/page'
import { useAnswer } from '../core/kit/page/record'
import type { BranchRecord, OrganizationParams, RoleTreeAnswer } from './organization_record'

/** A branch whose children are shown; those of a top-level branch stand below it without a heading. */
interface Level {
  id: string
  name: string
}

/** A branch; those below the top level are numbered. */
interface Row {
  branch: BranchRecord
  number?: number
}

/** The organisation, level by level, on the way to the people who lead each branch. */
export default defineComponent(() => {
  const vek = useVek()
  // Only the last entry is shown. Entries made from the answer carry no name, which tells `rows`
  // to put the top-level branches above their children; `goDown` adds named ones. Each change
  // assigns a new array, because a shallow ref does not notice a push.
  const path = shallowRef<Level[]>([])
  const branches = useAnswer(
    vek,
    'zTreeData/queryLeadershipTeam',
    {},
    answer => {
      const found = recordOf<RoleTreeAnswer>(answer)
      const { message } = answer as DataResult<unknown>
      if (!found && message) vek.alert(message)
      return found?.tree
    },
    tree => {
      // Whoever comes back is still where he was.
      if (path.value.length) return
      // Top-level branches without children get no level, so `path` can stay empty; `rows` then
      // lists the top level alone.
      path.value = (tree[0] ?? []).filter(({ _id }) => tree[_id]).map(({ _id }) => ({ id: _id, name: '' }))
    },
  )

  const visit = ({ _id, name }: BranchRecord) =>
    vek.open('userList.html', { pagename: name, pageid: _id, actCode: 'adparty' } satisfies OrganizationParams)
  const goDown = ({ _id, name }: BranchRecord) => {
    path.value = [...path.value, { id: _id, name }]
  }
  // Takes off one level, and closes the window once a single level or none is left. The window's
  // back key is given the same function, so it climbs the tree as well.
  function back(): void {
    if (path.value.length > 1) path.value = path.value.slice(0, -1)
    else vek.closeMe()
  }
  vek.window.backKey = back

  // With the tree {0: [A], A: [B, C], B: [D]} the path starts at A without a name, which gives
  // 一级单位, A, 二级单位, 1 B, 2 C. Going down into B gives the heading B and then 1 D, as numbering
  // starts anew on each level and a named level leaves out the top branches.
  const rows = computed((): (string | Row)[] => {
    const tree = branches.value
    const level = path.value.at(-1)
    const below = level && (tree?.[level.id] ?? []).map((branch, at) => ({ branch, number: at + 1 }))
    const tops = level?.name ? [] : (tree?.[0] ?? []).map(branch => ({ branch }))
    return [...(tops.length ? ['一级单位', ...tops] : []), ...(below ? [level.name || '二级单位', ...below] : [])]
  })

  // A plain string is a heading. Only numbered rows can have an arrow, and only where the tree
  // holds an entry under the branch's id, so `goDown` is never offered for a branch that the tree
  // has no children for.
  const draw = (row: string | Row) => {
    if (typeof row === 'string') return <h2 class="bg-ground px-4 py-3 font-medium">{row}</h2>
    const { branch, number } = row
    return (
      <div class="flex border-b border-line">
        <button type="button" class="min-h-13 min-w-0 flex-1 py-3 pl-4 text-left" onClick={() => visit(branch)}>
          {number && `${number}、`}
          {branch.name}
        </button>
        {number && branches.value?.[branch._id] && (
          <button
            type="button"
            class="grid w-14 place-items-center text-faint"
            aria-label={`${textOf(branch.name)}的下级单位`}
            onClick={() => goDown(branch)}
          >
            <Icon name="next" />
          </button>
        )}
      </div>
    )
  }

  return () => (
    <Page title="组织设置" fixed missing={!branches.value}>
      {rows.value.length ? (
        <LongList key={path.value.length} items={rows.value} row={draw} isHead={row => typeof row === 'string'} />
      ) : (
        <Empty description="暂无内容" />
      )}
    </Page>
  )
})

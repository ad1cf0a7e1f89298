/*
 * Shows one level of the organisation tree, with a further window for each level below, so a whole
 * chain of windows can stand open. The entry of `branchChains` named by the `chain` prop decides
 * where the next level opens and what choosing a branch does. In chains with an `event` or a
 * `closing` function, the end travels back up: each window passes it to its opener and then closes
 * itself.
 */
import { Cell, Empty } from 'vant'
import { defineComponent } from 'vue'
import { recordOf, same } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { Icon } from '../../core/kit/display/icon'
import { LongList } from '../../core/kit/lists/long_list'
import { Page } from '../../core/kit/page/page'
import { useList } from '../../core/kit/page/record'
import type { Params } from '../../platform/windows/windows'
import type { BranchRecord, ChainParams } from '../organization_record'
import { type BranchChain, branchChains } from './branch_chains'

/** One level of the organisation tree. A branch opens the next level over this one, or is chosen if it has none. */
export default defineComponent((props: { chain: keyof typeof branchChains }) => {
  const chain: BranchChain = branchChains[props.chain]
  const { title = '党支部选择', byRole, next, passes, event, closing, any, leaf, none } = chain
  const vek = useVek()
  vek.window.renews = 'never'
  const { opener } = vek.window
  const params = vek.params<ChainParams>()
  const { actCode, parentId = 0 } = params
  const level = byRole ? 'manage/bumen/queryRoleBumenByCode' : 'manage/bumen/findBumens'
  const branches = useList<BranchRecord>(vek, level, byRole ? { actCode } : { parentId }, found => {
    // `none` applies only to an empty first level, that is one found by role or below parent 0. An
    // empty level further down just shows 暂无内容.
    if (found.length || !none || !(byRole || same(parentId, 0))) return
    // What takes the place of the branches can fail as well.
    branches.value = undefined
    const show = (others: BranchRecord[]) => {
      branches.value = others
    }
    if (none === 'own branch') takeOwnBranch(show)
    else none(vek, () => show([]))
  })
  // Shows the user's own branch and chooses it right away, without a tap. In `publisherByRole`,
  // for example, `leaf` fires the choice at the opener and closes this window. If the answer holds
  // no record, `show` is never called and the page stays missing.
  function takeOwnBranch(show: (own: BranchRecord[]) => void): void {
    vek.ajax('user/myfunction', {}, answer => {
      const found = recordOf<{ bumenId?: string; bumenName?: string }>(answer)
      if (!found) return
      // Somebody may belong to no branch at all.
      const own = found.bumenId ? [{ _id: found.bumenId, name: found.bumenName ?? '' }] : []
      show(own)
      // Runs once or not at all, as `own` holds one branch at most.
      for (const branch of own) leaf(vek, branch)
    })
  }

  if (event) {
    // With three windows open, `leaf` in the third fires at the second; the second fires at the
    // first and closes, and the first does the same towards the screen that opened the chain.
    // Handing on comes before closing.
    vek.window.on(event, (detail: Params) => {
      opener?.fire(event, detail)
      vek.closeMe()
    })
  }
  if (closing) {
    // Offers the function under the name that the chain gives, so that the window above can run it
    // here by that name. It then runs the same name on its own opener.
    vek.window.offer({
      [closing]() {
        opener?.run(closing)
        vek.closeMe()
      },
    })
  }

  function tap(branch: BranchRecord): void {
    const { _id, hasChild } = branch
    // What `passes` returns is spread last, so it can add to the parameters or replace `parentId`.
    // In the `application` chain it sends the branch's name as `title`, which heads the next
    // level.
    if (hasChild) vek.open(next, _id, { parentId: _id, ...passes?.(params, branch) } satisfies ChainParams)
    else leaf(vek, branch)
  }
  const down = (branch: BranchRecord) => (
    <button
      type="button"
      class={[
        '-my-1.5 -mr-2 grid size-11 flex-none place-items-center rounded-lg',
        branch.hasChild ? 'bg-theme-soft text-theme' : 'text-faint',
      ]}
      aria-label={`${branch.hasChild ? '展开' : '选择'}${textOf(branch.name)}`}
      onClick={event => {
        // The arrow lies inside the cell, which has a click handler of its own. Without this, one
        // tap would act twice: where `any` is set, it would choose the branch and open its next
        // level as well.
        event.stopPropagation()
        tap(branch)
      }}
    >
      <Icon name="next" />
    </button>
  )
  // With `any`, a tap on the row chooses the branch even if it has others below it, and only the
  // arrow leads down. Otherwise row and arrow do the same.
  const row = (branch: BranchRecord, at: number) => (
    <Cell center class="cursor-pointer" onClick={() => (any ? leaf(vek, branch) : tap(branch))}>
      {{
        // The button needs no handler, because its click bubbles up to the cell.
        title: () => (
          <button type="button" class="w-full text-left">
            {branch.name}
          </button>
        ),
        icon: () => <span class="min-w-8 text-muted tabular-nums">{at + 1}</span>,
        'right-icon': () => down(branch),
      }}
    </Cell>
  )
  return () => (
    <Page title={params.title ?? title} fixed missing={!branches.value}>
      {branches.value?.length ? <LongList items={branches.value} row={row} /> : <Empty description="暂无内容" />}
    </Page>
  )
})

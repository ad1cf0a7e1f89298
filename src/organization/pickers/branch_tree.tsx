/*
 * Loads branches grouped by the id of their parent and shows one level of them at a time. The
 * entry of `branchPickers` named by the prop settles the request, its fields and how ticking
 * behaves. Entering a branch lengthens `path`, going back shortens it, and the level on screen is
 * looked up from its last entry. The choice itself is held by `useBranchChoice`, so it outlasts
 * moves between levels.
 */
import { Empty } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import type { DataResult } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { LongList } from '../../core/kit/lists/long_list'
import { Page } from '../../core/kit/page/page'
import { ChoiceRow } from '../../core/kit/pickers/choice_row'
import type { BranchRecord, BranchTree, PickerParams, RoleTreeAnswer } from '../organization_record'
import { useBranchChoice } from './branch_choice'
import { type BranchPicker, branchPickers } from './branch_pickers'

/** The tree by `_id`, whatever its records are named by. */
const byId = (tree: BranchTree): BranchTree =>
  Object.fromEntries(
    Object.entries(tree).map(([parent, below]) => [
      parent,
      (below ?? []).map(branch => (branch.id === undefined ? branch : { ...branch, _id: branch.id })),
    ]),
  )

/** Chooses one branch of the organisation tree, shown level by level. */
export default defineComponent((props: { picker: keyof typeof branchPickers }) => {
  const picker: BranchPicker = branchPickers[props.picker]
  const vek = useVek()
  const opened = vek.params<PickerParams>()
  const { actCode, peoplesectionid: id, sectionname: name = '' } = opened
  const before = id ? { id, name } : undefined
  const { isChosen, choose, bar } = useBranchChoice(vek, picker.leadsTo)
  const state = shallowReactive({
    tree: null as BranchTree | null,
    /** The branches that have been entered, one below the other. */
    path: [] as BranchRecord[],
    /** A level with a ticked branch leads no further down. */
    leadsDown: true,
  })
  // With an empty path the tops are read from key 0; a branch that is no key of the tree gives an
  // empty level.
  const level = () => state.tree?.[state.path.at(-1)?._id ?? 0] ?? []

  // The path is set first, because `level` reads it to find out whether the new level holds the
  // chosen branch.
  function go(path: BranchRecord[]): void {
    state.path = path
    state.leadsDown = !level().some(isChosen)
  }
  const asked = Object.entries(picker.asks ?? {}).map(([field, name]) => [field, opened[name]])
  // Fields from `asks` come last and would replace `actCode`. For `meeting`, an `actCode` of "abc"
  // is sent as "abcManage"; without a role it is undefined.
  const fields = { actCode: picker.role?.(actCode ?? ''), ...Object.fromEntries(asked) }
  // A steady picker holds the earlier choice even if the request fails; the others take it up once
  // an answer is there, before `go` checks the first level against it.
  if (picker.steady) choose(before)
  vek.ajax<DataResult<RoleTreeAnswer>>(picker.request, fields, answer => {
    if (answer === null) return
    state.tree = byId(answer.data?.tree ?? {})
    if (!picker.steady) choose(before)
    go([])
  })
  const back = () => (state.path.length ? go(state.path.slice(0, -1)) : vek.closeMe())
  vek.window.backKey = back

  /** Unticked, a branch leaves the choice to the one that the form held. */
  function tick(branch: BranchRecord): void {
    if (picker.steady && isChosen(branch)) return
    // This must run before the choice changes below: ticking a branch shuts the way down,
    // unticking it opens the way again.
    state.leadsDown = isChosen(branch)
    if (!isChosen(branch)) choose({ id: branch._id, name: branch.name })
    else choose(before?.name ? before : undefined)
  }
  function clear(): void {
    state.leadsDown = true
    choose()
  }

  const row = (branch: BranchRecord) => (
    <ChoiceRow
      title={branch.name}
      ticked={isChosen(branch)}
      disabled={picker.closed?.(branch)}
      onTick={() => tick(branch)}
      onOpen={state.leadsDown && state.tree?.[branch._id] ? () => go([...state.path, branch]) : undefined}
    />
  )
  return () => (
    <Page
      title={state.path.at(-1)?.name ?? picker.title}
      fixed
      missing={!state.tree}
      v-slots={{ foot: () => bar(clear) }}
    >
      {level().length ? (
        <LongList key={state.path.length} items={level()} row={row} />
      ) : (
        <Empty description="暂无内容" />
      )}
    </Page>
  )
})

/*
 * Offers the branches that are nobody's parent and passes the tapped one to the window that opened
 * this screen. The server's answer is loaded once as a flat list, and the leaves are computed from
 * it.
 */
import { computed, defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { LetterList } from '../../core/kit/lists/letter_list'
import { Page } from '../../core/kit/page/page'
import { useList } from '../../core/kit/page/record'
import type { BranchRecord } from '../organization_record'

/** The branches that have no others below them, as far as the answer shows. */
export function leafBranches(branches: BranchRecord[]): BranchRecord[] {
  // Ids are compared as text, so a parentId of 7 matches an _id of "7". If B names A as its
  // parent, A drops out and B stays.
  const parents = new Set(branches.map(({ parentId }) => String(parentId)))
  return branches.filter(({ _id }) => !parents.has(String(_id)))
}

/** Chooses a branch without sub-branches out of an alphabetical list. */
export default defineComponent(() => {
  const vek = useVek()
  vek.window.renews = 'never'
  const branches = useList<BranchRecord>(vek, 'manage/bumen/findByUBumen')
  const leaves = computed(() => leafBranches(branches.value ?? []))
  function choose({ _id, name }: BranchRecord): void {
    // The opener hears of the choice before this window closes; without an opener the screen just
    // closes.
    vek.window.opener?.run('setbum', String(_id), name)
    vek.closeMe()
  }
  const row = (branch: BranchRecord) => (
    <button
      type="button"
      class="flex min-h-13 w-full items-center border-b border-line px-4 py-2 text-left"
      onClick={() => choose(branch)}
    >
      {branch.name}
    </button>
  )
  return () => (
    <Page title="选择党支部" fixed missing={!branches.value}>
      <LetterList entries={leaves.value} row={row} placeholder="搜索党支部" />
    </Page>
  )
})

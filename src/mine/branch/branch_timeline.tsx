/*
 * Fills a page with the meeting tabs of the branch in the parameters, or of the user's own branch
 * if none is given.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import type { BranchParams } from './branch_record'
import { MeetingTabs } from './meeting_tabs'

const words = { present: '实到人数:', expected: '应到人数:', read: '已阅', unread: '未阅' }

/** All meetings of a branch, kind by kind. */
export default defineComponent(() => {
  const vek = useVek()
  const own = vek.currentUser()
  const { bumenId = own?.bumenId, bumenName } = vek.params<BranchParams>()
  // A missing or blank `bumenName` gives way to the name of the user's own branch.
  return () => (
    <Page title={bumenName?.trim() ? bumenName : own?.bumenName} fixed>
      <MeetingTabs bumenId={bumenId} words={words} />
    </Page>
  )
})

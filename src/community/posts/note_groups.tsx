/*
 * Lists the groups for notes in pages; a tap opens the page of that group's notes.
 */
import { Cell } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import type { GroupRecord } from '../groups/group_record'

/** The groups of the notes board, each leading to its notes. */
export default defineComponent(() => {
  const vek = useVek()
  // The extra field is given through a function here, not as a plain object, and asks with the
  // text 'true'.
  const groups = usePages<GroupRecord>(vek, 'study/gained/selectGroupList', () => ({ all: 'true' }), { once: true })
  // Id and name are both handed on, renamed to the parameter names used in the call.
  const row = ({ _id: groupId, name: groupName }: GroupRecord) => (
    <Cell key={groupId} title={groupName} isLink onClick={() => vek.open('gainedGroup.html', { groupId, groupName })} />
  )
  return () => (
    <Page title="心得分组">
      <PagedList pages={groups} row={row} />
    </Page>
  )
})

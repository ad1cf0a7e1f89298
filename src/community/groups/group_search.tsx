/*
 * Lists the groups in pages, each row with the group's name and logo, and opens the group's detail
 * page on a tap.
 */
import { defineComponent } from 'vue'
import { useVek } from '../../core/client/vek'
import { PersonRow } from '../../core/kit/display/person_row'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { Page } from '../../core/kit/page/page'
import type { GroupRecord } from './group_record'

/** All groups; each leads to its page, where one can join it. */
export default defineComponent(() => {
  const vek = useVek()
  // No filter fields go with the request, hence the undefined in their place.
  const groups = usePages<GroupRecord>(vek, 'group/selectGroupList', undefined, { noload: true })
  // The id is renamed to groupId because that is the parameter name handed to the detail page. The
  // logo goes in as avatar, since the row component is made for persons.
  const row = ({ _id: groupId, name, logo }: GroupRecord) => (
    <PersonRow
      key={groupId}
      class="border-b border-line"
      person={{ name, avatar: logo }}
      onTap={() => vek.open('groupDetail.html', { groupId })}
    >
      <span class="text-sm text-theme">查看</span>
    </PersonRow>
  )
  return () => (
    <Page title="群查找">
      <PagedList pages={groups} row={row} empty="还没有群组" />
    </Page>
  )
})

/*
 * Shows a list of people under the name of their organisation, with the id and the name taken from
 * the page parameters. The code in actCode picks the endpoint, and both endpoints get the same
 * bumenId and share one row.
 */
import { defineComponent } from 'vue'
import { useVek } from '../core/client/vek'
import { PersonRow } from '../core/kit/display/person_row'
import { usePages } from '../core/kit/lists/pages'
import { WholeList } from '../core/kit/lists/whole_list'
import { Page } from '../core/kit/page/page'
import { type OrganizationParams, type PersonItem, shortLine } from './organization_record'

/** The people of one branch, or those who lead it. */
export default defineComponent(() => {
  const vek = useVek()
  const { actCode, pageid: bumenId, pagename } = vek.params<OrganizationParams>()
  // Only 'adparty' asks for the leaders; any other code, or none, asks for the branch's people.
  const endpoint = actCode === 'adparty' ? 'user/queryLeadership' : 'user/getUserByBumenId'
  const people = usePages<PersonItem>(vek, endpoint, () => ({ bumenId }))
  return () => (
    <Page title="组织信息" fixed>
      <h2 class="flex-none bg-ground px-4 py-3 font-medium">{pagename}</h2>
      <div class="min-h-0 flex-1">
        <WholeList
          pages={people}
          row={person => <PersonRow person={person} line={shortLine(person.duty)} />}
          empty="暂无人员"
        />
      </div>
    </Page>
  )
})

/*
 * Searches members by a text, a filter and a branch, and opens the card of the one tapped. All
 * conditions live in one reactive `state`, which the search bar, the filter panel and the branch
 * picker's event write to and the list request reads. Changing a condition does not search by
 * itself; `search` starts the list anew.
 */
import { defineComponent, reactive } from 'vue'
import { useVek } from '../core/client/vek'
import { PersonRow } from '../core/kit/display/person_row'
import { Funnel } from '../core/kit/lists/filter_button'
import { PagedList } from '../core/kit/lists/paged_list'
import { usePages } from '../core/kit/lists/pages'
import { SearchBar } from '../core/kit/lists/search_bar'
import { Page } from '../core/kit/page/page'
import { emptyFilter, MemberFilter } from './member_filter'
import type { OrganizationParams, PersonItem, PickerParams } from './organization_record'

/** Finds members by a text and by what is known about them. */
export default defineComponent(() => {
  const vek = useVek()
  // `filter` is handed to `MemberFilter` as this same reactive object, so the panel's writes
  // arrive here without an event.
  const state = reactive({ text: '', filtering: false, filter: emptyFilter(), branchId: '', branchName: '' })
  // The parameters are a function, so that a request is built from the conditions as they are at
  // that moment.
  const members = usePages<PersonItem>(vek, 'user/queryUserList', () => ({
    size: 15,
    queryTitle: state.text,
    ...state.filter,
    bumenId: state.branchId,
  }))

  // The answer of the picker that `chooseBranch` opens. It replaces id and name together, so that
  // the name in the panel matches the id in the request, and leaves the panel open for further
  // choices.
  vek.window.on('toBumen', ({ sectionname, peoplesectionid }: Record<string, string>) => {
    Object.assign(state, { branchId: peoplesectionid, branchName: sectionname.trim() })
  })
  const chooseBranch = () =>
    vek.open('generalBranch.html', {
      peoplesectionid: state.branchId,
      sectionname: state.branchName,
    } satisfies PickerParams)
  const showFilter = (show: boolean) => {
    state.filtering = show
  }
  // Serves the search bar as well as both buttons of the panel; where the panel is already closed,
  // closing it changes nothing.
  function search(): void {
    showFilter(false)
    members.restart()
  }

  const row = (person: PersonItem) => (
    <PersonRow
      key={person._id}
      person={person}
      line={person.bumenName}
      onTap={() => vek.open('detail.html', { myid: person._id } satisfies OrganizationParams)}
    />
  )
  return () => (
    <Page title="党员查询" fixed>
      <SearchBar v-model={state.text} placeholder="请输入姓名、手机号、民族" onSearch={search}>
        <Funnel onTap={() => showFilter(true)} />
      </SearchBar>
      <div class="min-h-0 flex-1 overflow-y-auto">
        <PagedList pages={members} row={row} empty="没有找到党员" />
      </div>
      <MemberFilter
        show={state.filtering}
        filter={state.filter}
        branch={state.branchName}
        onBranch={chooseBranch}
        onSearch={search}
        onLeave={() => showFilter(false)}
      />
    </Page>
  )
})

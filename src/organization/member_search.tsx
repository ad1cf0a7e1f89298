import { Search } from 'vant'
import { defineComponent, reactive } from 'vue'
import { useVek } from '../core/client/vek'
import { Icon, type IconName } from '../core/kit/display/icon'
import { PersonRow } from '../core/kit/display/person_row'
import { PagedList } from '../core/kit/lists/paged_list'
import { usePages } from '../core/kit/lists/pages'
import { Page } from '../core/kit/page/page'
import { emptyFilter, MemberFilter } from './member_filter'
import type { PersonItem } from './records'

/** Finds members by a text and by what is known about them. */
export default defineComponent(() => {
  const vek = useVek()
  const state = reactive({ text: '', filtering: false, filter: emptyFilter(), branchId: '', branchName: '' })
  const members = usePages<PersonItem>(vek, 'user/queryUserList', () => ({
    size: 15,
    queryTitle: state.text,
    ...state.filter,
    bumenId: state.branchId,
  }))

  vek.window.on('toBumen', ({ sectionname, peoplesectionid }: Record<string, string>) => {
    Object.assign(state, { branchId: peoplesectionid, branchName: sectionname.trim() })
  })
  const chooseBranch = () =>
    vek.open('generalBranch.html', {
      peoplesectionid: state.branchId,
      sectionname: state.branchName,
    })
  const showFilter = (show: boolean) => {
    state.filtering = show
  }
  function search(): void {
    showFilter(false)
    members.restart()
  }

  const button = (label: string, icon: IconName, action: () => void) => (
    <button type="button" class="grid size-11 flex-none place-items-center" aria-label={label} onClick={action}>
      <Icon name={icon} />
    </button>
  )
  const row = (person: PersonItem) => (
    <PersonRow
      key={person._id}
      person={person}
      line={person.bumenName}
      onTap={() => vek.open('detail.html', { myid: person._id })}
    />
  )
  return () => (
    <Page title="党员查询" fixed>
      <div class="flex flex-none items-center border-b border-line pr-1 text-muted">
        <Search
          v-model={state.text}
          class="min-w-0 flex-1 pr-0! [&_input]:text-sm"
          shape="round"
          leftIcon=""
          placeholder="请输入姓名、手机号、民族"
          onSearch={search}
        />
        {button('搜索', 'search', search)}
        {button('筛选', 'filter', () => showFilter(true))}
      </div>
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

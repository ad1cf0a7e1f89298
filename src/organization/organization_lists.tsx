/*
 * Lists the branches of one organisation system and, for one module only, young people in a second
 * tab. The window's `frameworkType` and `actCode` steer everything: the first goes into both list
 * requests, the second decides on the tabs and is passed on to the next screen. A branch opens at
 * once, whereas a person's card opens only after the server has agreed.
 */
import { Cell } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../core/client/vek'
import { PersonRow } from '../core/kit/display/person_row'
import { PagedList } from '../core/kit/lists/paged_list'
import { usePages } from '../core/kit/lists/pages'
import { WholeList } from '../core/kit/lists/whole_list'
import { Page } from '../core/kit/page/page'
import { TabPages } from '../core/kit/page/tab_pages'
import { type BranchRecord, type OrganizationParams, type PersonItem, shortLine } from './organization_record'

/** The organisations of the union or of the youth league, and the league's young people. */
export default defineComponent(() => {
  const vek = useVek()
  // The second source counts only where the first gives null or undefined; an empty text from the
  // first is kept.
  const setting = (name: string) => vek.param(name) ?? vek.getParam(name)
  const frameworkType = setting('frameworkType')
  const actCode = setting('actCode')
  // Decides both whether the tabs are drawn and whether the young people are loaded without being
  // asked for, so the two cannot drift apart.
  const withYoung = actCode === 'youthUnionLook'

  const branches = usePages<BranchRecord>(vek, 'zTreeData/reuseFindBumen', () => ({ frameworkType }), { once: true })
  // Without the second tab nothing would show this list, hence `later` for the other modules.
  const young = usePages<PersonItem>(vek, 'user/queryBumenIds', () => ({ uage: 1, frameworkType }), {
    later: !withYoung,
  })

  const visit = ({ _id, name }: BranchRecord) =>
    vek.open('userList.html', { pagename: name, pageid: _id, actCode } satisfies OrganizationParams)
  // Asks whether this user may see the person within this module. Only a `success` of exactly true
  // opens the card; another answer gives the toast, and null ends it here without one.
  const openCard = ({ _id }: PersonItem) =>
    vek.ajax<{ success?: boolean }>('user/findUserByIdAndActCode', { userId: _id, actCode }, answer => {
      if (answer === null) return
      if (answer.success === true) vek.open('detail.html', { myid: _id } satisfies OrganizationParams)
      else vek.toast('没有查看权限')
    })

  const branchList = () => (
    <WholeList
      pages={branches}
      row={branch => <Cell title={branch.name} isLink onClick={() => visit(branch)} />}
      empty="没有更多数据"
    />
  )
  const youngList = () => (
    <PagedList
      pages={young}
      row={({ _id, name, youthOrganizationName }) => (
        <PersonRow
          key={_id}
          person={{ name }}
          line={shortLine(youthOrganizationName)}
          onTap={() => openCard({ _id, name })}
        />
      )}
      empty="没有更多数据"
    />
  )
  const tabs = [
    { title: '团员信息', content: branchList },
    { title: '青年信息', content: youngList },
  ]
  return () => (
    <Page title={vek.getParam('pagename') ?? '组织建设'} fixed>
      {withYoung ? <TabPages pages={tabs} /> : branchList()}
    </Page>
  )
})

import { Cell } from 'vant'
import { defineComponent } from 'vue'
import { useVek } from '../core/client/vek'
import { Page } from '../core/kit/page'
import { PagedList } from '../core/kit/paged_list'
import { usePages } from '../core/kit/pages'

interface Branch {
  _id: string
  name: string
  hasChild: boolean
}

/** One level of the organisation tree. A branch without others below it can be applied to. */
export default defineComponent(() => {
  const vek = useVek()
  const branches = usePages<Branch>(vek, 'manage/bumen/findBumens', () => ({ parentId: vek.param('parentId') ?? 0 }))

  const choose = ({ _id, name, hasChild }: Branch) => {
    if (hasChild) vek.open('rebmList.html', _id, { parentId: _id, title: name })
    else vek.open('rebmform.html', undefined, { bumenId: _id, bumenName: name })
  }
  vek.window.offer({
    /** The application has been sent: the way to it closes. */
    applied() {
      vek.closeMe()
      vek.window.opener?.run('applied')
    },
  })

  return () => (
    <Page title={vek.param('title') ?? '选择支部'}>
      <PagedList
        pages={branches}
        row={branch => <Cell key={branch._id} title={branch.name} isLink center onClick={() => choose(branch)} />}
      />
    </Page>
  )
})

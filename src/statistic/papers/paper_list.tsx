import { defineComponent } from 'vue'
import { same } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { PagedList } from '../../core/kit/lists/paged_list'
import { Page } from '../../core/kit/page/page'
import { TitleButton } from '../../core/kit/page/title_button'
import { paperRow, usePapers } from './paper_pages'

interface Props {
  title: string
  /** Of the papers listed here. */
  type: 1 | 2
}

/** Papers to answer; those that the member has answered lead to their statistics. */
export default defineComponent((props: Props) => {
  const vek = useVek()
  const papers = usePapers(vek, ({ paperType }) => same(paperType, props.type))
  const actions = () => <TitleButton text="统计" onTap={() => vek.open('questionStatistics.html')} />
  const row = paperRow(vek)
  return () => (
    <Page title={props.title} v-slots={{ actions }}>
      <PagedList pages={papers} row={row} />
    </Page>
  )
})

import { Empty } from 'vant'
import { defineComponent, shallowRef } from 'vue'
import { Page } from '../../core/kit/page/page'
import { PaidYear, useHalfYear } from './dues_periods'

interface Props {
  title: string
  /** What can be chosen: half a year of all branches, or a year of one's own. */
  by?: 'half' | 'year'
}

/** Fees of the youth league, of which the server keeps no records yet. */
export default defineComponent(({ title, by }: Props) => {
  const { HalfYear } = useHalfYear()
  const year = shallowRef(String(new Date().getFullYear()))
  const choose = (chosen: string) => {
    year.value = chosen
  }
  return () => (
    <Page title={title}>
      {by === 'half' && <HalfYear />}
      {by === 'year' && <PaidYear year={year.value} onChange={choose} />}
      <Empty description="暂无团费记录" />
    </Page>
  )
})

import { Empty } from 'vant'
import { defineComponent, shallowReactive } from 'vue'
import { PickField } from '../../core/kit/forms/pick_field'
import { Page } from '../../core/kit/page/page'
import { halves, lastYears } from './dues_periods'

interface Props {
  title: string
  /** Counted by half-years. */
  halved?: boolean
}

/** Fees of the youth league, of which the server keeps no records yet. */
export default defineComponent((props: Props) => {
  const asked = shallowReactive({ year: lastYears[0][0], half: halves[0][0] as string })
  const choose = (what: keyof typeof asked) => (code: string) => {
    asked[what] = code
  }
  return () => (
    <Page title={props.title}>
      <PickField label="年份" value={asked.year} options={lastYears} onChange={choose('year')} />
      {props.halved && <PickField label="半年" value={asked.half} options={halves} onChange={choose('half')} />}
      <Empty description="暂无团费记录" />
    </Page>
  )
})

/*
 * Shows how often an organisation held each kind of meeting, as a total and as bars, and opens the
 * meetings of a tapped bar. The answer is kept twice: as the server's records in kinds, and as a
 * chart made from them. A tap gives the position of a bar, which leads back to the record.
 */
import { defineComponent, shallowRef } from 'vue'
import { textOf } from '../core/client/texts'
import { useVek } from '../core/client/vek'
import { Chart } from '../core/kit/charts/chart'
import type { ChartRecord } from '../core/kit/charts/chart_record'
import { Page } from '../core/kit/page/page'
import { useList } from '../core/kit/page/record'
import { part, Retry } from '../core/kit/page/retry'
import { item } from './readers'
import type { DrillDownParams, MeetingCount } from './statistics_record'

/** How many meetings of each kind one organisation held in a year. */
export default defineComponent(() => {
  const vek = useVek()
  // Drawn anew, the chart would begin at its first bar again.
  vek.window.renews = 'never'
  // The year arrives in the field called name and is passed on under that name when a bar is
  // opened.
  const { bumenid = '', name = '', titleName } = vek.params<DrillDownParams>()
  const chart = shallowRef<ChartRecord>()
  const fields = { bumenId: bumenid, year: name }
  // The bars must keep the order and number of the records, because open looks up the record by
  // the bar's position.
  const kinds = useList<MeetingCount>(vek, 'organizationLife/statistics/getThreeCurriculumTimes', fields, found => {
    chart.value = {
      kind: 'bars',
      items: found.map(({ typeName, count }) => item(typeName, count)),
      caption: '次数',
      along: '类型',
      window: 5,
    }
  })
  // The records are certain to be there, since a bar can be tapped only after they were drawn.
  function open(at: number): void {
    const { typeId: categoryId, typeName } = kinds.value![at]
    vek.open('List.html', { bumenid, name, categoryId, titleName: typeName } satisfies DrillDownParams)
  }
  // The total is summed from the bars: 3, 5 and 2 give "10次". Before the chart exists, only the
  // label is shown.
  return () => (
    <Page title="三会一课开展情况">
      <section class="bg-theme-soft px-4 py-3">
        <h2 class="font-medium">组织:{textOf(titleName)}</h2>
        <p class="mt-1 text-muted">
          召开次数:{chart.value && `${chart.value.items.reduce((sum, { value }) => sum + value, 0)}次`}
        </p>
      </section>
      {part(
        kinds,
        () => (
          <Chart class="m-4 h-80!" chart={chart.value!} onTap={open} />
        ),
        Retry,
      )}
    </Page>
  )
})

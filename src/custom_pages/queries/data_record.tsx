import { defineComponent, shallowRef } from 'vue'
import type { DataResult } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { type DataQuery, dataQueries, type FoundRecord, type ShownField } from './data_queries'
import { RecordFields } from './record_fields'

/** One record that a query has found. */
export default defineComponent((props: { query: keyof typeof dataQueries }) => {
  const query: DataQuery = dataQueries[props.query]
  const vek = useVek()
  const record = shallowRef<FoundRecord>()
  const { endpoint, fields } = query.record
  vek.ajax<DataResult<FoundRecord | null>>(
    endpoint,
    fields(vek.param('ids') ?? '', vek.param('customQueryId') ?? ''),
    answer => {
      if (answer) record.value = answer.data ?? {}
    },
  )
  return () => (
    <Page title={vek.param('tTitle')} missing={!record.value}>
      {record.value && <RecordFields fields={vek.param<ShownField[]>('models') ?? []} record={record.value} />}
    </Page>
  )
})

import { defineComponent, shallowRef } from 'vue'
import type { DataResult } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { RecordFields, type ShownField, type TypedRecord } from '../../core/kit/typed_fields/typed_value'
import { type DataQuery, dataQueries } from './data_queries'

/** One record that a query has found. */
export default defineComponent((props: { query: keyof typeof dataQueries }) => {
  const query: DataQuery = dataQueries[props.query]
  const vek = useVek()
  const record = shallowRef<TypedRecord>()
  const { endpoint, fields } = query.record
  vek.ajax<DataResult<TypedRecord | null>>(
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

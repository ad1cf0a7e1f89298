/*
 * Fetches one record by the ids it was opened with and draws it with the field list handed over by
 * the screen before. The page counts as missing until an accepted answer has come.
 */
import { defineComponent } from 'vue'
import { accepted, type DataResult } from '../../core/client/records'
import { useVek } from '../../core/client/vek'
import { Page } from '../../core/kit/page/page'
import { useAnswer } from '../../core/kit/page/record'
import { RecordFields, type TypedRecord } from '../../core/kit/typed_fields/typed_value'
import { type DataQuery, dataQueries, type QueryParams } from './data_queries'

/** One record that a query has found. */
export default defineComponent((props: { query: keyof typeof dataQueries }) => {
  const query: DataQuery = dataQueries[props.query]
  const vek = useVek()
  const { ids = '', customQueryId = '', tTitle, models } = vek.params<QueryParams>()
  const { endpoint, fields } = query.record
  // An accepted answer without data becomes an empty record, so the fields are still drawn; a
  // refused one gives undefined and leaves the page missing.
  const record = useAnswer(vek, endpoint, fields(ids, customQueryId), answer =>
    accepted(answer) ? ((answer as DataResult<TypedRecord | undefined>).data ?? {}) : undefined,
  )
  return () => (
    <Page title={tTitle} missing={!record.value}>
      {record.value && <RecordFields fields={models ?? []} record={record.value} noughts={query.noughts} />}
    </Page>
  )
})

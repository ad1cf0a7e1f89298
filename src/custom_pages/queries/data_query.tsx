/*
 * Runs a query that is set up on the server, for either entry of `dataQueries`. The definition is
 * fetched first; it supplies the fields of a row, the conditions of the filter and the fields of
 * the detail screen. Only then is the first page of records requested. The filter form edits the
 * same condition rows that the request reads, and confirming it starts the list afresh.
 */
import { Button, Popup } from 'vant'
import { defineComponent, reactive, shallowReactive } from 'vue'
import type { DataResult } from '../../core/client/records'
import { textOf } from '../../core/client/texts'
import { useVek } from '../../core/client/vek'
import { IconButton } from '../../core/kit/display/icon_button'
import { LineCard } from '../../core/kit/display/line_card'
import { PagedList } from '../../core/kit/lists/paged_list'
import { usePages } from '../../core/kit/lists/pages'
import { takesFocus } from '../../core/kit/page/foot_sheet'
import { Page } from '../../core/kit/page/page'
import { ConditionForm } from '../../core/kit/typed_fields/condition_form'
import { type ConditionRow, clear, conditionRows, sentFields } from '../../core/kit/typed_fields/conditions'
import { plainValue, type ShownField, type TypedRecord } from '../../core/kit/typed_fields/typed_value'
import { type DataQuery, dataQueries, type QueryDefinition, type QueryParams } from './data_queries'

/** Records found by the conditions that the tenant has set up; a tap shows one with all its fields. */
export default defineComponent((props: { query: keyof typeof dataQueries }) => {
  const query: DataQuery = dataQueries[props.query]
  const vek = useVek()
  // Id and title are read from the same source, so that a title from one never appears over the
  // query of the other.
  const told = vek.param('pageId') ? vek.param : vek.getParam
  const queryId = String(told('pageId') ?? '')
  const title = told('pageTitle') ?? ''
  const state = shallowReactive({
    filtering: false,
    definition: undefined as QueryDefinition | undefined,
    /** What a row shows. */
    shown: [] as ShownField[],
  })
  const conditions = reactive<ConditionRow[]>([])

  const { endpoint, fields } = query.records
  // The function reads the conditions when a request is made, not now, while they are still empty.
  // `later` holds the first request back until `load` is called below. Condition fields are spread
  // last and would win over a query field of the same name.
  const records = usePages<TypedRecord>(vek, endpoint, () => ({ ...fields(queryId), ...sentFields(conditions) }), {
    later: true,
  })
  vek.ajax<DataResult<QueryDefinition>>(query.definition.endpoint, query.definition.fields(queryId), answer => {
    // Without an answer the definition stays undefined, which keeps the page in its missing state
    // and the filter button disabled.
    if (!answer) return
    const definition = answer.data ?? {}
    state.definition = definition
    // Where the list does not say of what type a field is, the detail does.
    state.shown = (definition.appFieldManageList ?? []).map(field => ({
      ...definition.appDetailsFieldManageList?.find(({ fileName }) => fileName === field.fileName),
      ...field,
    }))
    // The rows go into the existing array because the form and the request both hold on to it.
    // They have to be there before `load`, or the first request would leave them out.
    conditions.push(...conditionRows(definition.conditionManageList ?? []))
    records.load()
  })

  // Applies the conditions. 重置 merely clears the rows; the list changes once 确定 leads here.
  function search(): void {
    state.filtering = false
    records.restart()
  }
  // The detail fields travel along, so the record screen need not ask for the definition again.
  const open = ({ _id, title }: TypedRecord) =>
    vek.open('datadetail.html', {
      ids: String(_id),
      tTitle: title ? String(title) : undefined,
      customQueryId: queryId,
      models: state.definition?.appDetailsFieldManageList ?? [],
    } satisfies QueryParams)

  // Only a titled query gives its rows a heading; a record without a title then gets an empty one.
  const row = (record: TypedRecord) => (
    <LineCard
      key={String(record._id)}
      title={query.titled && String(record.title ?? '')}
      rows={state.shown.map(field => [`${textOf(field.fileDisplayName)}：`, plainValue(field, record, query.noughts)])}
      onTap={() => open(record)}
    />
  )
  const slots = {
    actions: () => (
      <IconButton
        icon="filter"
        label="筛选"
        onTap={() => {
          state.filtering = !state.filtering
        }}
        aria-expanded={state.filtering}
        disabled={!state.definition}
      />
    ),
    default: () => (
      <div class="relative min-h-0 flex-1">
        <div class="h-full overflow-y-auto pb-3">
          <PagedList pages={records} row={row} empty="没有符合条件的数据" />
        </div>
        <Popup
          v-model:show={state.filtering}
          aria-label="筛选条件"
          {...takesFocus}
          position="top"
          class="absolute! flex max-h-[88%] flex-col"
          overlayClass="absolute!"
          closeOnPopstate={false}
          lazyRender={false}
        >
          <div class="min-h-0 flex-1 space-y-4 overflow-y-auto px-4 py-4">
            <ConditionForm rows={conditions} />
          </div>
          <div class="page-foot flex gap-3">
            <Button class="flex-1" onClick={() => conditions.forEach(clear)}>
              重置
            </Button>
            <Button class="flex-1" type="primary" onClick={search}>
              确定
            </Button>
          </div>
        </Popup>
      </div>
    ),
  }
  return () => <Page title={title} fixed ground missing={!state.definition} v-slots={slots} />
})

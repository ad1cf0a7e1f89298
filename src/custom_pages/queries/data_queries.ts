import type { Fields } from '../../core/client/request_client'

/** A field of the records, as a list or a detail shows it. */
export interface ShownField {
  fileName: string
  fileDisplayName: string
  fileType?: number | string
}

/** What the tenant has set up for a query. */
export interface QueryDefinition {
  conditionManageList?: Condition[] | null
  appFieldManageList?: ShownField[] | null
  appDetailsFieldManageList?: ShownField[] | null
}

/** Something that the records can be searched by. */
export interface Condition {
  fileConditionType: string
  fileType: number | string
  /** The field of the request that carries the value. */
  conditionName: string
  conditionDisplayName: string
  /** The options; for persons and organisations, who can be chosen. */
  valueOptionList?: { name: string; value: string | number }[] | null
}

export type FoundRecord = Record<string, unknown>

/** Where the records of a query come from. */
export interface DataQuery {
  definition: { endpoint: string; fields: (queryId: string) => Fields }
  records: { endpoint: string; fields: (queryId: string) => Fields }
  record: { endpoint: string; fields: (id: string, queryId: string) => Fields }
}

/** A search that an administrator has defined. */
const custom: DataQuery = {
  definition: {
    endpoint: 'customQuery/getAPPShowFieldAndCondition',
    fields: customQueryId => ({ customQueryId }),
  },
  records: {
    endpoint: 'customQuery/customQueryData',
    fields: customQueryId => ({ customQueryId }),
  },
  record: {
    endpoint: 'customQuery/customQueryDataById',
    fields: (id, customQueryId) => ({ id, customQueryId }),
  },
}

export const dataQueries = { custom }

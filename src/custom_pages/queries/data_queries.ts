import type { Fields } from '../../core/client/request_client'
import type { Condition } from '../../core/kit/typed_fields/conditions'
import type { ShownField } from '../../core/kit/typed_fields/typed_value'

/** What the tenant has set up for a query. */
export interface QueryDefinition {
  conditionManageList?: Condition[]
  appFieldManageList?: ShownField[]
  appDetailsFieldManageList?: ShownField[]
}

/** What a query and the records that it has found are opened with. */
export interface QueryParams {
  pageId?: string
  pageTitle?: string
  /** A record, with the query that found it and the fields that it shows. */
  ids?: string
  tTitle?: string
  customQueryId?: string
  models?: ShownField[]
}

/** Where the records of a query come from. */
export interface DataQuery {
  definition: { endpoint: string; fields: (queryId: string) => Fields }
  records: { endpoint: string; fields: (queryId: string) => Fields }
  record: { endpoint: string; fields: (id: string, queryId: string) => Fields }
  /** The rows begin with what the records are called. */
  titled?: true
  /** A nought is a value like any other, not an empty field. */
  noughts?: true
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

/** The instances of one workflow. */
const workflow: DataQuery = {
  definition: {
    endpoint: 'workflow/getAppShowFieldAndCondition',
    fields: workflowDefId => ({ workflowDefId }),
  },
  records: {
    endpoint: 'workflow/getWorkflowData',
    fields: defId => ({ defId }),
  },
  record: {
    endpoint: 'workflow/getWorkflowDataById',
    fields: workflowId => ({ workflowId }),
  },
  titled: true,
  noughts: true,
}

export const dataQueries = { custom, workflow }

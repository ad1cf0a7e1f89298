import type { Fields } from '../../core/client/request_client'
import type { Vek } from '../../core/client/vek'
import type { DevelopmentParams } from '../development_record'
import { type Step, stepOf } from '../steps'

/** What the screens of a procedure's documents are opened with. */
export interface ProcedureParams {
  procedureId: string
  /** Whose process it is. */
  userId: string
  /** The procedure's name. */
  names: string
}

/** Both names of the process stand for the same thing on the server. */
export const processEndpoint = 'partyMemberProgress/'
export const processEndpointToo = 'partyMenberProgress/'

export interface MaterialStore {
  /** Where a new document is sent. */
  endpoint: string
  /** What it belongs to, in the names of the request. */
  belongs: Fields
  /** The procedure of the configured process, or the step of a case file. */
  procedure?: ProcedureParams
  step?: Step
}

/**
 * What a document belongs to. One address serves the configured process, which names a procedure, and the case file,
 * which names a step; documents of the fast track have a folder and an endpoint of their own.
 */
export function storeOf(vek: Vek): MaterialStore {
  const { procedureId, userId = '', names = '' } = vek.params<ProcedureParams>()
  if (procedureId !== undefined)
    return {
      endpoint: `${processEndpoint}addOrUpdateDeveRecord`,
      belongs: { appUserId: userId, procedureId },
      procedure: { procedureId, userId, names },
    }
  const { _id, type, sx, stKey = sx } = vek.params<DevelopmentParams>()
  const step = stepOf(stKey)
  return {
    endpoint: vek.window.path.includes('/promotion/') ? 'recruit/promotion/upsert' : 'deveRecord/upsert',
    belongs: { recrutId: _id, type: step?.own ? 0 : type, stKey },
    step,
  }
}

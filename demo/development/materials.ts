/*
 * Takes in the documents written for a step and hands them out again. `keep` settles which
 * development a document goes to, then `handIn` checks it and adds it to the list under the step's
 * key. The queries read those same lists, and `readable` is called before anything is returned.
 */
import type { MaterialRecord } from '../../src/development/development_record'
import { stepOf } from '../../src/development/steps'
import { byId, type Call, type Endpoints, needPerson, page, Refusal, result } from '../answers'
import { developmentOf, managed, readable } from './development'
import { handIn } from './development_moves'
import { developments } from './developments'

/** Organisers write what belongs to the branch, and only the people themselves what is theirs. */
function keep(call: Call) {
  const { recrutId, stKey } = call.fields
  const step = stepOf(stKey)
  // `handIn` looks up the required fields by `step.material` without checking it, so steps without
  // documents have to stop here.
  if (!step?.material) throw new Refusal('没有这项材料')
  if (step.own) needPerson(call, developmentOf(call, recrutId).user._id, '这项材料由本人提交')
  const way = step.own ? developmentOf(call, recrutId) : managed(call, recrutId)
  handIn(call.tenant, way, step, call.fields, call.user)
  return { success: true }
}

const documents = (call: Call) => readable(call, call.fields.recrutId).documents[call.fields.stKey] ?? []

export const materialEndpoints: Endpoints = {
  'deveRecord/upsert': keep,
  'recruit/promotion/upsert': keep,
  'deveRecord/query': call => page(documents(call), call.fields),
  /** The newest first. */
  'deveRecord/queryByRecSkey': call => documents(call).toReversed(),
  'deveRecord/findDevRcoById'(call) {
    // The request carries only the document's id, so everybody's documents are searched, and
    // `recrutId` then leads back to the development it belongs to.
    const all = developments(call.tenant).flatMap(({ documents }) => Object.values(documents).flat())
    const document = byId(all as MaterialRecord[], call.fields.devId)
    readable(call, document.recrutId)
    return result(document)
  },
}

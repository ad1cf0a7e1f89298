import { contentKinds } from '../../src/community/content_kinds'
import type { Saying } from '../../src/community/detail/saying_body'
import { byId, type Call, type Endpoints, result } from '../answers'
import { lines } from '../tenant/module_records'
import { reactionsTo } from './social'

/** The newest first; its id ends so that a few members have liked it and commented on it already. */
const all = lines(`
660008|把每一件平凡的事做好就是<strong>不平凡</strong>，把每一次普通的值班守好就是担当。|退休老船长 顾长河
660007|群众的小事，就是支部的大事。|装卸一队党支部`).map(([_id, content, source]) => ({ _id, content, source }))

const sayingRecord = (call: Call, id: string): Saying => {
  const saying = byId(all, id)
  return { ...saying, ...reactionsTo(call, contentKinds.saying, id) }
}

export const sayings: Endpoints = {
  'app/celebratedDictum/get': call => result(sayingRecord(call, all[0]._id)),
  'app/celebratedDictum/getCelebratedDictumById': call => sayingRecord(call, call.fields.dictumId),
}

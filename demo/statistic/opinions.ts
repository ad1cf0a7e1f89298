/*
 * Keeps the opinions sent in for a tenant, after checking for title and content.
 */
import { collection, type Endpoints, type Fields, needFields } from '../answers'

/** What members have sent in. */
export const sentOpinions = collection((): Fields[] => [])

export const opinions: Endpoints = {
  'mh/advice/upsert.mh'({ tenant, fields }) {
    needFields(fields, ['title', 'content'], '请填写标题和内容')
    // The access token belongs to the request and is not stored.
    const { access_token, ...opinion } = fields
    sentOpinions(tenant).push(opinion)
    return { success: true }
  },
}

/*
 * Answers a single login call with the caller's user record and, as a JSON string, the app secret.
 */
import type { Endpoints } from '../answers'
import { counsellingSecret } from '../phone/hosted_pages'
import { userRecord } from '../tenant/tenant'

export const counselling: Endpoints = {
  'qyxllogin/qyxlAppSecret': ({ user }) => ({
    success: true,
    entity: userRecord(user),
    data: JSON.stringify({ qyxlAppSecret: counsellingSecret }),
  }),
}

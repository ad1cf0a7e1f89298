import { type Call, collection, type Endpoints, Refusal, result } from '../answers'
import type { Person, Tenant } from '../tenant/tenant'

/** What a sign-in ticket is for, by the `type` in its text. */
export const ticketTypes = { meeting: 2, notice: 3, activity: 4, classicMeeting: 5 } as const
export type TicketType = (typeof ticketTypes)[keyof typeof ticketTypes]

interface Ticket {
  type: TicketType
  /** The meeting, notice or activity that it signs in to. */
  recordId: string
  expires: number
  /** Who used it. */
  person?: Person
  signIn?: (person: Person) => void
}

const tickets = collection(() => new Map<string, Ticket>())

const minutes = 60_000

/**
 * Makes a ticket for one person and answers its text, which a QR code shows. When it is used, `signIn` records the
 * person; it can refuse someone who was not invited.
 */
export function issueTicket(
  tenant: Tenant,
  type: TicketType,
  recordId: string,
  signIn?: Ticket['signIn'],
  lasts = 10 * minutes,
): string {
  const text = `type=${type}&ticket=${crypto.randomUUID()}`
  tickets(tenant).set(text, { type, recordId, expires: Date.now() + lasts, signIn })
  return text
}

/** The ticket of a scanned text, if the asking person can still use it. A sign-in names the record that it means. */
export function usableTicket({ tenant, fields, user }: Call, types: TicketType[], named: boolean): Ticket {
  const ticket = tickets(tenant).get(fields.singId)
  if (!ticket || !types.includes(ticket.type)) throw new Refusal('这不是有效的签到二维码')
  const { type, recordId, person, expires } = ticket
  const wanted = fields.conferId ?? fields.activityId
  if ((named || wanted) && wanted !== recordId) throw new Refusal('这个二维码不属于本次签到')
  const same = [...tickets(tenant).values()].filter(other => other.type === type && other.recordId === recordId)
  if (same.some(other => other.person === user)) throw new Refusal('您已经签到，无需重复签到')
  if (person) throw new Refusal('这个二维码已经使用过，请扫描新的二维码')
  if (expires < Date.now()) throw new Refusal('二维码已过期，请扫描新的二维码')
  return ticket
}

const check = (types: TicketType[]) => (call: Call) => result({ conferId: usableTicket(call, types, false).recordId })

const signIn = (type: TicketType) => (call: Call) => {
  const ticket = usableTicket(call, [type], true)
  ticket.signIn?.(call.user)
  ticket.person = call.user
  return result(null)
}

const { meeting, notice, activity, classicMeeting } = ticketTypes

export const ticketing: Endpoints = {
  'notice/sinQrv': check([notice, meeting, classicMeeting]),
  'manage/activity/sinQrv': check([activity]),
  'notice/sinConfer': signIn(notice),
  'app/conference/sinConfer': signIn(meeting),
  'app/newconference/sinConfer': signIn(classicMeeting),
  'manage/activity/sinConfer': signIn(activity),
}

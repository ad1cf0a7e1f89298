import { type Call, collection, type Endpoint, type Endpoints, needPerson, Refusal, result } from '../answers'
import type { Person, Tenant } from './tenant'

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
function usableTicket({ tenant, fields, user }: Call, types: TicketType[], named: boolean): Ticket {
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

const check =
  (types: TicketType[]): Endpoint =>
  call =>
    result({ conferId: usableTicket(call, types, false).recordId })

function signIn(type: TicketType): Endpoint {
  return call => {
    const ticket = usableTicket(call, [type], true)
    ticket.signIn?.(call.user)
    ticket.person = call.user
    return result(null)
  }
}

/** Who uses each ticket; that may happen before its organiser has begun to wait. */
const uses = collection(() => new Map<string, Promise<string>>())

/** Something that people sign in to. */
interface SignInTo<T> {
  type: TicketType
  /** Tickets of other types that its check knows. */
  checks?: TicketType[]
  /** What the call is about. */
  find: (call: Call) => T
  /** Ends the call of whoever may not show the ticket. */
  need?: (call: Call, record: T) => void
  /** Whether anybody can sign in now. */
  open: (record: T) => boolean
  /** Notes that the person is there, or refuses. */
  take: (record: T, person: Person) => void
}

const needLauncher = (call: Call, { userId }: { userId: string }) => needPerson(call, userId, '只有发起人可以操作')

/** The endpoints of one family: an organiser's ticket, the wait for its use, its check and the sign-in. */
export function signInEndpoints<T extends { _id: string; userId: string }>(
  api: string,
  { type, checks = [], find, need = needLauncher, open, take }: SignInTo<T>,
): Endpoints {
  return {
    [`${api}finSingin`](call) {
      const record = find(call)
      need(call, record)
      if (!open(record)) throw new Refusal('现在不能签到')
      let used = (_name: string) => {}
      const use = new Promise<string>(resolve => {
        used = resolve
      })
      const ticket = issueTicket(call.tenant, type, record._id, person => {
        if (!open(record)) throw new Refusal('签到已经结束')
        take(record, person)
        used(person.name)
      })
      uses(call.tenant).set(ticket, use)
      return result({ _id: ticket })
    },
    /** Stays open until the ticket is used. */
    [`${api}qrSinId/`]: ({ tenant, rest, request }) =>
      new Promise((resolve, reject) => {
        const use = uses(tenant).get(rest)
        if (!use) return reject(new Refusal('这不是有效的签到二维码'))
        use.then(name => resolve({ success: true, message: `${name}签到成功` }))
        request.signal.addEventListener('abort', () => reject(new Refusal('签到已停止')))
      }),
    [`${api}sinQrv`]: check([type, ...checks]),
    [`${api}sinConfer`]: signIn(type),
  }
}

import dayjs from 'dayjs'
import { collection } from '../answers'
import type { Person, Tenant } from '../tenant/tenant'

/** The push service of the demo: every phone holds a line open, and its login tells whose phone it is. */
interface Phone {
  /** Names it to others: whoever knows its id could take its messages. */
  number: number
  /** "ios" or "android". */
  device: string
  owner?: Person
  write?: (message: object) => void
  hangUp?: () => void
}

export interface Push {
  type: string
  typeId: string
  title: string
  text: string
  /** A notification waits for a tap; without one the running app gets the message at once. */
  notify: boolean
}

/** By the id under which the push service knows them. */
export const phones = collection(() => new Map<string, Phone>())

function phone(tenant: Tenant, id: string): Phone {
  const known = phones(tenant).get(id) ?? { number: phones(tenant).size + 1, device: 'android' }
  phones(tenant).set(id, known)
  return known
}

export function notePhone(tenant: Tenant, { clientid, device }: Record<string, string>, owner: Person): void {
  if (clientid) Object.assign(phone(tenant, clientid), { owner, device })
}

/** The line of a phone: an answer that never ends, unless the phone opens another. */
export function openLine(tenant: Tenant, id: string, left: AbortSignal): Response {
  const own = phone(tenant, id)
  const line = new ReadableStream({
    start(controller) {
      const write = (text: string) => controller.enqueue(new TextEncoder().encode(`${text}\n`))
      const hangUp = () => {
        if (own.hangUp !== hangUp) return
        own.write = own.hangUp = undefined
        controller.close()
      }
      own.hangUp?.()
      own.hangUp = hangUp
      own.write = message => write(JSON.stringify(message))
      left.addEventListener('abort', hangUp)
      // An empty line lets the answer begin.
      write('')
    },
  })
  const headers = {
    'Content-Type': 'application/x-ndjson',
    'Cache-Control': 'no-store',
    // A proxy in between would keep the messages.
    'X-Accel-Buffering': 'no',
  }
  return new Response(line, { headers })
}

/** Sends a message to one phone, or to all, in the form that the phone's system gives it; tells how many got it. */
export function sendPush(tenant: Tenant, { title, text, notify, type, typeId }: Push, to = ''): number {
  const record = { type, typeId, url: '', text }
  const json = JSON.stringify(record)
  const forms = {
    android: { payload: json },
    ios: notify ? { payload: { content: json }, aps: { alert: text } } : { payload: record },
  }
  const receivers = [...phones(tenant)].filter(([id, { write }]) => write && (!to || id === to))
  for (const [, { write, device }] of receivers) {
    write!({ title, text, notify, ...forms[device === 'ios' ? 'ios' : 'android'] })
  }
  return receivers.length
}

/** What has been sent to whom since this server began, the newest first. */
export const sentPushes = collection(
  (): (Omit<Push, 'notify'> & { _id: string; userId: string; createTime: string })[] => [],
)

/** Who asks for something right now. */
const acting = collection(() => ({ userId: '' }))

/** Does what somebody asks for. What they have just done themselves need not be notified to them. */
export function actFor<T>(tenant: Tenant, person: Person | undefined, act: () => T): T {
  acting(tenant).userId = person?._id ?? ''
  try {
    return act()
  } finally {
    acting(tenant).userId = ''
  }
}

/** Sends a message to every phone on which someone is signed in. */
export function notifyPerson(tenant: Tenant, userId: string, push: Omit<Push, 'notify'>): void {
  const createTime = dayjs().format('YYYY-MM-DD HH:mm')
  sentPushes(tenant).unshift({ ...push, _id: tenant.newId(), userId, createTime })
  if (acting(tenant).userId === userId) return
  for (const [id, { owner }] of phones(tenant)) {
    if (owner?._id === userId) sendPush(tenant, { ...push, notify: true }, id)
  }
}

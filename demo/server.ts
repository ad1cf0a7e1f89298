import { type Call, type Endpoint, type Endpoints, Refusal } from './answers'
import { news } from './articles'
import { codes } from './codes'
import { control } from './control_page'
import { customPages } from './custom_pages'
import { customQueries } from './custom_queries'
import { files, storedFile } from './files'
import { forum } from './forum_messages'
import { functionCategories } from './function_modules'
import { honourRoll } from './honours'
import { hostedPage } from './hosted_pages'
import { meetingEndpoints } from './meeting_endpoints'
import { mine, mineElsewhere } from './mine'
import { moduleArticles } from './module_articles'
import { moduleEvents } from './module_events'
import { moduleWork } from './module_work'
import { organization } from './organization'
import { payment } from './payment'
import { notePhone, pushElsewhere } from './phones'
import { points } from './points'
import { processVideos } from './process_videos'
import { reactions } from './reactions'
import { rights } from './roles'
import { packages, updates } from './screen_packages'
import { search } from './search'
import { shell } from './shell'
import { studyLibrary } from './study_library'
import { subscribing } from './subscriptions'
import { summaries } from './summaries'
import { tabBar } from './tab_bar'
import { createTenant, type Person, type TenantSize, userRecord } from './tenant'
import { ticketing } from './tickets'
import { videoMeetings } from './video_meetings'

/** The endpoints of every field of work. */
const endpoints: Endpoints = {
  ...mineElsewhere,
  ...pushElsewhere,
  ...files,
  ...shell,
  ...tabBar,
  ...mine,
  ...points,
  ...payment,
  ...updates,
  ...control,
  ...rights,
  ...ticketing,
  ...codes,
  ...videoMeetings,
  ...processVideos,
  ...news,
  ...functionCategories,
  ...honourRoll,
  ...customQueries,
  ...moduleArticles,
  ...moduleEvents,
  ...moduleWork,
  ...forum,
  ...reactions,
  ...customPages,
  ...subscribing,
  ...search,
  ...organization,
  ...meetingEndpoints,
  ...studyLibrary,
  ...summaries,
}

/** Ways in which an endpoint can be told to fail. */
export const failures = ['refuse', 'break', 'silent', 'late', 'expired', 'forbidden'] as const
export type Failure = (typeof failures)[number]

export type Demo = ReturnType<typeof createDemo>

/** A server of its own with fresh records. It answers requests wherever they come from, without a network. */
export function createDemo(size: TenantSize = {}) {
  const tenant = createTenant(size)
  const sessions = new Map<string, Person>()
  const failing = new Map<string, Failure>()

  function find(path: string): { endpoint?: Endpoint; name: string; rest: string } {
    if (endpoints[path]) return { endpoint: endpoints[path], name: path, rest: '' }
    const at = path.lastIndexOf('/') + 1
    const name = path.slice(0, at)
    return { endpoint: endpoints[name], name, rest: decodeURIComponent(path.slice(at)) }
  }

  function signIn(person: Person) {
    const token = crypto.randomUUID()
    sessions.set(token, person)
    return { user: userRecord(person), token: { access_token: token } }
  }

  async function answer(request: Request, url: URL): Promise<Response> {
    const { endpoint, name, rest } = find(url.pathname.slice('/r/'.length))
    const failure = failing.get(name) ?? failing.get('*')
    if (failure) {
      const response = await fail(failure, request)
      if (response) return response
    }
    if (!endpoint) return json({ errorMessage: `unknown endpoint ${name}` }, 404)
    const fields = await readFields(request, url)
    const user = sessions.get(fields.access_token ?? '')
    if (!user && !endpoint.anyone) return json({ errorCode: 1003 }, 401)
    try {
      const begin = (person: Person) => {
        notePhone(tenant, fields, person)
        return signIn(person)
      }
      const call: Call = { fields, user: user!, tenant, rest, request, origin: `${url.origin}/`, signIn: begin }
      const reply = await endpoint(call)
      return reply instanceof Response ? reply : json(reply)
    } catch (error) {
      if (error instanceof Refusal) return json({ success: false, message: error.message })
      console.error(name, error)
      return json({ errorMessage: '服务器内部错误' }, 500)
    }
  }

  return {
    tenant,
    packages: packages(tenant),
    /** A session as a login gives it. */
    signIn: (phone: string) => signIn(tenant.people.find(person => person.phone === phone)!),
    /** Makes an endpoint fail until told otherwise; "*" means every one. */
    fail(endpoint: string, failure: Failure | null): void {
      if (failure) failing.set(endpoint, failure)
      else failing.delete(endpoint)
    },
    /** Ends the sessions of everyone, as when they have expired. */
    expireSessions: () => sessions.clear(),
    async fetch(request: Request): Promise<Response> {
      const url = new URL(request.url)
      if (url.pathname.startsWith('/files/')) return storedFile(tenant, request)
      if (url.pathname === '/r/demo/fail') {
        const { endpoint = '*', how = '' } = Object.fromEntries(url.searchParams)
        this.fail(endpoint, failures.find(failure => failure === how) ?? null)
        return json({ endpoint, how: failing.get(endpoint) ?? 'works' })
      }
      return hostedPage(url) ?? answer(request, url)
    },
  }
}

async function readFields(request: Request, url: URL): Promise<Record<string, string>> {
  const fields = Object.fromEntries(url.searchParams)
  const [, kind] = request.headers.get('content-type')?.match(/(urlencoded|form-data)/) ?? []
  if (request.method !== 'POST' || !kind) return fields
  const sent = kind === 'urlencoded' ? new URLSearchParams(await request.text()) : await request.clone().formData()
  for (const [name, value] of sent) if (typeof value === 'string') fields[name] = value
  return fields
}

async function fail(failure: Failure, request: Request): Promise<Response | null> {
  if (failure === 'refuse') return json({ success: false, message: '演示服务器拒绝了这次请求' })
  if (failure === 'break') return new Response('broken', { status: 500 })
  if (failure === 'expired') return json({ errorCode: 1003 }, 401)
  if (failure === 'forbidden') return json({ errorCode: 1001 }, 401)
  await new Promise((resolve, reject) => {
    request.signal.addEventListener('abort', reject)
    if (failure === 'late') setTimeout(resolve, 3000)
  })
  return null
}

export function json(value: unknown, status = 200): Response {
  return new Response(JSON.stringify(value ?? null), {
    status,
    headers: { 'Content-Type': 'application/json;charset=utf-8' },
  })
}

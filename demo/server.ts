import { type Call, type Endpoint, type Endpoints, Refusal } from './answers'
import { customPages } from './custom_pages/custom_pages'
import { customQueries } from './custom_pages/custom_queries'
import { forum } from './custom_pages/forum_messages'
import { honourRoll } from './custom_pages/honours'
import { moduleArticles } from './custom_pages/module_articles'
import { moduleEvents } from './custom_pages/module_events'
import { moduleWork } from './custom_pages/module_work'
import { reactions } from './custom_pages/reactions'
import { subscribing } from './custom_pages/subscriptions'
import { news } from './home/articles'
import { processVideos } from './home/process_videos'
import { search } from './home/search'
import { shell } from './home/shell'
import { tabBar } from './home/tab_bar'
import { meetingEndpoints } from './meets/meeting_endpoints'
import { summaries } from './meets/summaries'
import { ticketing } from './meets/tickets'
import { mine, mineElsewhere } from './mine/mine'
import { points } from './mine/points'
import { organization } from './organization/organization'
import { codes } from './phone/codes'
import { control } from './phone/control_page'
import { files, storedFile } from './phone/files'
import { hostedPage } from './phone/hosted_pages'
import { payment } from './phone/payment'
import { notePhone, pushElsewhere } from './phone/phones'
import { packages, updates } from './phone/screen_packages'
import { videoMeetings } from './phone/video_meetings'
import { studyLibrary } from './study/study_library'
import { functionCategories } from './tenant/function_modules'
import { rights } from './tenant/roles'
import { createTenant, type Person, type TenantSize, userRecord } from './tenant/tenant'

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

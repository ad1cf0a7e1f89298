import { type Call, type Endpoint, type Fields, Refusal } from './answers'
import { developments } from './development/developments'
import { processes } from './development/processes'
import { endpoints } from './endpoints'
import { type Failure, fail, failing, failures } from './failures'
import { bookOf } from './mine/accounts'
import { sentForm, storedFile } from './phone/files'
import { hostedPage } from './phone/hosted_pages'
import { actFor, notePhone } from './phone/phones'
import { packages } from './phone/screen_packages'
import { createTenant, type Person, type TenantSize, userRecord } from './tenant/tenant'
import { tasks } from './workflow/tasks'

export type Demo = ReturnType<typeof createDemo>

/** A server of its own with fresh records. It answers requests wherever they come from, without a network. */
export function createDemo(size: TenantSize = {}) {
  const tenant = createTenant(size)
  // What thousands of people did is added up at the start, or whoever asks first would wait for it.
  if (size.crowd) for (const addUp of [developments, processes, bookOf, tasks]) addUp(tenant)
  const sessions = new Map<string, Person>()

  /** What follows the last "/" may be a value, as in "user/verifycode/138…". */
  function find(path: string): { endpoint?: Endpoint; name: string; rest: string } {
    const at = path.lastIndexOf('/') + 1
    const name = !endpoints.has(path) && endpoints.has(path.slice(0, at)) ? path.slice(0, at) : path
    return { endpoint: endpoints.get(name), name, rest: decodeURIComponent(path.slice(name.length)) }
  }

  function signIn(person: Person) {
    const token = crypto.randomUUID()
    sessions.set(token, person)
    return { user: userRecord(person), token: { access_token: token } }
  }

  async function work({ endpoint, name, rest }: ReturnType<typeof find>, request: Request, url: URL) {
    if (!endpoint) return json({ errorMessage: `unknown endpoint ${name}` }, 404)
    const { fields, files } = await readForm(request, url)
    const { access_token: token = '' } = fields
    const user = sessions.get(token)
    if (!user && !endpoint.anyone) return json({ errorCode: 1003 }, 401)
    const call: Call = {
      fields,
      files,
      user: user!,
      tenant,
      rest,
      request,
      origin: `${url.origin}/`,
      signIn(person) {
        notePhone(tenant, fields, person)
        return signIn(person)
      },
      signOut: () => sessions.delete(token),
      signOutOthers(person) {
        for (const [other, owner] of sessions) if (owner === person && other !== token) sessions.delete(other)
      },
    }
    const reply = await actFor(tenant, user, () => endpoint(call))
    return reply instanceof Response ? reply : json(reply)
  }

  function answer(request: Request, url: URL): Response | Promise<Response> {
    const found = find(url.pathname.replace(/^\/(r\/)?/, ''))
    const answered = () => work(found, request, url).catch(error => failed(found.name, error))
    // The page that tries the app out works whatever fails.
    if (/^demo\/(push|fail)$/.test(found.name)) return answered()
    const failure = failing(tenant).get(found.name) ?? failing(tenant).get('*')
    if (!failure) return answered()
    const times = failure.times[found.name] ?? 0
    failure.times[found.name] = times + 1
    return failures[failure.how]({ request, times, work: answered })
  }

  return {
    tenant,
    packages: packages(tenant),
    /** A session as a login gives it. */
    signIn: (phone: string) => signIn(tenant.account(phone)!),
    fail: (endpoint: string, how: Failure | null) => fail(tenant, endpoint, how),
    /** Ends the sessions of everyone, as when they have expired. */
    expireSessions: () => sessions.clear(),
    async fetch(request: Request): Promise<Response> {
      const url = new URL(request.url)
      if (url.pathname.startsWith('/files/'))
        return storedFile(tenant, request).catch(error => failed(url.pathname, error))
      // Orders come from the app or from whoever tries it out, never from somebody else's page.
      if (isForeign(request, url)) return json({ errorMessage: 'open this address by itself' }, 403)
      return hostedPage(url) ?? answer(request, url)
    },
  }
}

/** Shared links may stand on any page. Over plain http browsers tell only the origin, and of a link not even that. */
function isForeign({ headers }: Request, { host, pathname }: URL): boolean {
  if (!/^\/(r|mh)\/(?!share\/)/.test(pathname)) return false
  const [site, origin] = [headers.get('sec-fetch-site'), headers.get('origin')]
  return site ? !/^(same-origin|none)$/.test(site) : !!origin && origin.split('//')[1] !== host
}

async function readForm(request: Request, url: URL): Promise<Pick<Call, 'fields' | 'files'>> {
  const fields: Fields = Object.fromEntries(url.searchParams)
  const files = new Map<string, File>()
  const isForm = request.method === 'POST' && /urlencoded|form-data/.test(request.headers.get('content-type') ?? '')
  for (const [name, value] of isForm ? await sentForm(request) : []) {
    if (typeof value === 'string') fields[name] = value
    else files.set(name, value)
  }
  return { fields, files }
}

function failed(name: string, error: unknown): Response {
  if (error instanceof Refusal) return json({ success: false, message: error.message })
  console.error(name, error)
  return json({ errorMessage: '服务器内部错误' }, 500)
}

/** What a record leaves empty travels as null. */
export function json(value: unknown, status = 200): Response {
  return new Response(
    JSON.stringify(value, (_, part) => part ?? null),
    {
      status,
      headers: { 'Content-Type': 'application/json;charset=utf-8' },
    },
  )
}

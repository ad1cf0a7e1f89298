import { collection } from './answers'
import { webPage } from './phone/hosted_pages'
import type { Tenant } from './tenant/tenant'

/** A request to an endpoint that has been told to fail. */
interface Failing {
  request: Request
  /** Lets the endpoint do its work after all. */
  work: () => Promise<Response>
  /** How often the endpoint has failed before. */
  times: number
}

type Way = (failing: Failing) => Response | Promise<Response>

/** Answers of the wrong shape, all with status 200. */
export const oddities: Record<string, Way> = {
  'the login page of a public network': () => webPage('<!doctype html><h1>请先登录无线网络</h1>'),
  'a bare text': () => new Response('ok'),
  'an empty record': () => Response.json({}),
  async 'lists whose first record is incomplete'({ work }) {
    const answer = await work()
    return isJson(answer) ? Response.json(JSON.parse(await answer.text(), firstIncomplete)) : answer
  },
  async 'records without values'({ work }) {
    const answer = await work()
    return isJson(answer) ? Response.json(JSON.parse(await answer.text(), withoutValues)) : answer
  },
}

/** A line that is held open is no JSON, though each of its messages is. */
const isJson = ({ headers }: Response) => headers.get('content-type')?.startsWith('application/json')

/** Of the first record of every list, nothing stays but its id. */
const firstIncomplete = (_: string, value: unknown) =>
  Array.isArray(value) && value[0]?._id ? [{ _id: value[0]._id }, ...value.slice(1)] : value

/** All is null but ids and the numbers of pages, and so is the first row of every list. */
const withoutValues = (name: string, value: unknown) => {
  if (Array.isArray(value)) return value[0]?.constructor === Object ? [null, ...value] : value
  return typeof value === 'object' || /id$|^(page|pages|total|size|success|status|allPage)$/i.test(name) ? value : null
}

const givenUp = ({ signal }: Request) => new Promise<never>((_, reject) => signal.addEventListener('abort', reject))

/** Ways in which an endpoint can be told to fail. */
export const failures = {
  refuse: () => Response.json({ success: false, message: '演示服务器拒绝了这次请求' }),
  break: () => new Response('broken', { status: 500 }),
  silent: ({ request }) => givenUp(request),
  async late({ request, work }) {
    await Promise.race([givenUp(request), new Promise(resolve => setTimeout(resolve, 3000))])
    return work()
  },
  expired: () => Response.json({ errorCode: 1003 }, { status: 401 }),
  forbidden: () => Response.json({ errorCode: 1001 }, { status: 401 }),
  /** Another oddity each time. */
  odd: failing => Object.values(oddities)[failing.times % Object.keys(oddities).length](failing),
} satisfies Record<string, Way>

export type Failure = keyof typeof failures

/** How an endpoint fails, and how often each has done so; "*" stands for every one. */
export const failing = collection(() => new Map<string, { how: Failure; times: Record<string, number> }>())

/** Makes an endpoint fail until told otherwise; "*" means every one. */
export function fail(tenant: Tenant, endpoint: string, how: Failure | null): void {
  if (how) failing(tenant).set(endpoint, { how, times: {} })
  else if (endpoint === '*') failing(tenant).clear()
  else failing(tenant).delete(endpoint)
}

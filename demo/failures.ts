/** A request to an endpoint that has been told to fail. */
interface Failing {
  request: Request
  /** Lets the endpoint do its work after all. */
  work: () => Promise<Response>
  /** How often the endpoint has failed before. */
  times: number
}

type Way = (failing: Failing) => Response | Promise<Response>

/** Answers of the wrong shape. */
const oddities: Way[] = [
  // A public network shows its own login to whoever asks for anything.
  () =>
    new Response('<!doctype html><h1>请先登录无线网络</h1>', {
      headers: { 'Content-Type': 'text/html;charset=utf-8' },
    }),
  () => new Response('ok'),
  () => Response.json({}),
  async ({ work }) => {
    const answer = await work()
    return isJson(answer) ? Response.json(JSON.parse(await answer.text(), firstIncomplete)) : answer
  },
]

const isJson = ({ headers }: Response) => headers.get('content-type')?.includes('json')

/** Of the first record of every list, nothing stays but its id. */
const firstIncomplete = (_: string, value: unknown) =>
  Array.isArray(value) && value[0]?._id ? [{ _id: value[0]._id }, ...value.slice(1)] : value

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
  odd: failing => oddities[failing.times % oddities.length](failing),
} satisfies Record<string, Way>

export type Failure = keyof typeof failures

import type { IncomingMessage, ServerResponse } from 'node:http'
import { Readable } from 'node:stream'
import type { ReadableStream } from 'node:stream/web'
import { fileURLToPath } from 'node:url'
import { createGzip } from 'node:zlib'
import { type Connect, loadEnv, type Plugin, runnerImport } from 'vite'
import { demoPublicKey } from './phone/package_key.ts'

const folder = fileURLToPath(new URL('.', import.meta.url))

/** Lets the demo server answer on the app's own port, while developing and when a build is shown. */
export function demoPlugin(): Plugin {
  const attach = async (middlewares: Connect.Server, developing: boolean) => {
    const { module } = await runnerImport<typeof import('./server')>('/demo/server.ts')
    const demo = module.createDemo({ crowd: Number(process.env.DEMO_CROWD) || 0 })
    demo.packages.make = async kind => {
      const { module: builder } = await runnerImport<typeof import('./phone/package_builder')>(
        '/demo/phone/package_builder.ts',
      )
      return builder.makePackage(kind, developing)
    }
    middlewares.use((incoming, outgoing, next) => {
      if (!/^\/(r|mh|files|client|module|modulepc|shop|counselling)\//.test(incoming.url ?? '')) return next()
      pass(incoming, outgoing, request => demo.fetch(request)).catch(next)
    })
  }
  // After vite has printed the address.
  const tell = () => setTimeout(() => console.log(`\n  ${accounts.replaceAll('\n', '\n  ')}\n`), 100)
  return {
    name: 'demo-server',
    config(_, { mode }) {
      const env = loadEnv(mode, process.cwd())
      if (env.VITE_SERVER_ADDRESS || env.VITE_PACKAGE_KEY) return
      // An app that talks to this server takes the packages of this server.
      return { define: { 'import.meta.env.VITE_PACKAGE_KEY': JSON.stringify(demoPublicKey()) } }
    },
    async configureServer(server) {
      await attach(server.middlewares, true)
      // A test keeps the server that it began with.
      if (process.env.VITEST) return
      // The records start afresh with every change of the server.
      server.watcher.on('change', file => {
        if (file.startsWith(folder)) server.restart()
      })
      server.httpServer?.once('listening', tell)
    },
    async configurePreviewServer(server) {
      await attach(server.middlewares, false)
      server.httpServer.once('listening', tell)
    },
  }
}

const accounts = `Demo accounts, password demo1234, captcha and SMS code 8888:
13800000001  classic edition, officer with every role
13800000002  classic edition, ordinary member
13800000003  revised edition, officer with every role
13800000004  revised edition, ordinary member of the officer's branch
13800000005  revised edition, belongs to no branch
13800000006  must activate the account
13900000209  classic edition, signs purchases with the first two
13700000001  classic edition, activist on the way to membership
13700000002  revised edition, development object
13700000003  classic edition, development object`

/** Nobody else holds on to these, and a forgotten request never hears that its phone has gone. */
const unanswered = new Set<Request>()

async function pass(
  incoming: IncomingMessage,
  outgoing: ServerResponse,
  answer: (request: Request) => Promise<Response>,
) {
  const left = new AbortController()
  const { method = 'GET', headers } = incoming
  const request = new Request(`http://${headers.host}${incoming.url}`, {
    method,
    headers: Object.entries(headers).flatMap(([name, value]) => (value ? [[name, String(value)]] : [])) as [
      string,
      string,
    ][],
    signal: left.signal,
    ...(method === 'GET' || method === 'HEAD' ? {} : { body: Readable.toWeb(incoming) as BodyInit, duplex: 'half' }),
  })
  unanswered.add(request)
  outgoing.on('close', () => {
    left.abort()
    unanswered.delete(request)
  })
  const response = await answer(request).catch(error => {
    if (left.signal.aborted) return null
    throw error
  })
  if (!response) return
  const body = response.body && Readable.fromWeb(response.body as ReadableStream)
  // Lists of thousands of people shrink to a tenth; a line that is held open must not wait for more to pack.
  const packed =
    body &&
    /gzip/.test(headers['accept-encoding'] ?? '') &&
    /^application\/json/.test(response.headers.get('content-type') ?? '')
  if (packed) response.headers.set('Content-Encoding', 'gzip')
  outgoing.writeHead(response.status, Object.fromEntries(response.headers))
  if (!body) outgoing.end()
  else if (packed) body.pipe(createGzip()).pipe(outgoing)
  else body.pipe(outgoing)
}

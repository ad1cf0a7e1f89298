/**
 * Starts the app from the phone. src/platform/screen_package.ts keeps the app's files, each version in a cache of its
 * own; the newest runs. One that twice does not come up gives way to the one before it, or to the host's own files.
 */
const home = registration.scope
const patience = 15_000

/** In the order in which they were kept. */
const keptNames = async () => (await caches.keys()).filter(name => name.startsWith('screens '))

/** The newest first; one without its first page is still being kept. */
async function versions() {
  const all = (await keptNames()).reverse().map(async name => {
    const cache = await caches.open(name)
    return { name, cache, first: await cache.match(`${home}index.html`) }
  })
  return (await Promise.all(all)).filter(({ first }) => first)
}

const starts = async cache => Number(await (await cache.match(`${home}starts`))?.text()) || 0

async function start(event) {
  for (const version of await versions()) {
    const { cache, first } = version
    const count = await starts(cache)
    if (count < 2 || !(await drop(version))) {
      await cache.put(`${home}starts`, new Response(String(count + 1)))
      event.waitUntil(watch(version, event.resultingClientId))
      return first
    }
  }
  return fetch(event.request)
}

/** The last version stays for as long as the host can't be reached. */
async function drop({ name, cache }) {
  const reached = () => fetch(home, { signal: AbortSignal.timeout(5000) }).then(({ ok }) => ok)
  const other = (await versions()).find(version => version.name !== name)
  if (!other && !(await reached().catch(() => false))) return false
  // The app would fetch the same build again at the next start.
  const host = await cache.match(`${home}host`)
  if (other && host) await other.cache.put(`${home}host`, host)
  return caches.delete(name)
}

/** A version that leaves the user before an empty page gives way by itself. */
async function watch(version, page) {
  await new Promise(resolve => setTimeout(resolve, patience))
  const client = await clients.get(page)
  if (client && (await starts(version.cache)) && (await drop(version))) await client.navigate(home)
}

/** What runs now has come up, so nothing older is needed any more, except by a page that still runs it. */
async function settle() {
  const alone = (await clients.matchAll()).length < 2
  for (const { name, cache } of await versions()) {
    if (!(await cache.delete(`${home}starts`))) continue
    const names = await keptNames()
    if (alone) await Promise.all(names.slice(0, names.indexOf(name)).map(older => caches.delete(older)))
    return
  }
}

addEventListener('install', () => skipWaiting())

// The page that has just kept the app takes its further files from there, too: the host may renew its own.
addEventListener('activate', event => event.waitUntil(clients.claim()))

addEventListener('message', event => {
  if (event.data === 'started') event.waitUntil(settle())
})

addEventListener('fetch', event => {
  const { method, mode, url } = event.request
  if (method !== 'GET' || !url.startsWith(home)) return
  if (mode !== 'navigate') event.respondWith(caches.match(event.request).then(found => found ?? fetch(event.request)))
  else if ([home, `${home}index.html`].includes(url.split(/[?#]/)[0])) event.respondWith(start(event))
})

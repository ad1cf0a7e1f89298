/**
 * Serves the newest installed screen package in place of the app's own files. src/platform/screen_package.ts keeps
 * each package in a cache of its own. One that twice does not come up is dropped, and so are all when the app itself
 * has been renewed; then the package before it serves, or the app's own files.
 */
const home = registration.scope
const patience = 15_000

async function packages() {
  const names = (await caches.keys()).filter(name => name.startsWith('screens '))
  return Promise.all(names.reverse().map(async name => ({ name, cache: await caches.open(name) })))
}

const read = async (cache, path) => (await cache.match(home + path))?.text()

async function start(event) {
  const own = await fetch(event.request).catch(() => null)
  const page = own?.ok && (await own.clone().text())
  for (const { name, cache } of await packages()) {
    const first = await cache.match(`${home}index.html`)
    const starts = Number((await read(cache, 'starts')) ?? 0)
    const renewed = page && page !== (await read(cache, 'replaced'))
    if (first && starts < 2 && !renewed) {
      await cache.put(`${home}starts`, new Response(String(starts + 1)))
      event.waitUntil(watch(name, cache, event.resultingClientId))
      return first
    }
    await caches.delete(name)
  }
  await registration.unregister()
  return own ?? Response.error()
}

/** A package that leaves the user before an empty page gives way by itself. */
async function watch(name, cache, page) {
  await new Promise(resolve => setTimeout(resolve, patience))
  const client = await clients.get(page)
  if (!client || !(await read(cache, 'starts'))) return
  await caches.delete(name)
  await client.navigate(home)
}

/** What runs now has come up, so nothing older is needed any more. */
async function settle() {
  let running = false
  for (const { name, cache } of await packages()) {
    if (running) await caches.delete(name)
    else running = await cache.delete(`${home}starts`)
  }
}

addEventListener('install', () => skipWaiting())

addEventListener('message', event => {
  if (event.data === 'started') event.waitUntil(settle())
})

addEventListener('fetch', event => {
  const { method, mode, url } = event.request
  if (method !== 'GET' || !url.startsWith(home)) return
  if (mode !== 'navigate') event.respondWith(caches.match(event.request).then(found => found ?? fetch(event.request)))
  else if (url.split(/[?#]/)[0] === home) event.respondWith(start(event))
})

import { unpack } from './package_format'
import { runtime } from './runtime'

/**
 * The app's own files on the phone: builds of the host, and newer versions that somebody has signed. Each lies in a
 * cache of its own, from which public/package_worker.js serves the newest from the next start on.
 */
export class InstallError extends Error {
  constructor(
    readonly code: number,
    message: string,
  ) {
    super(message)
  }
}

const signatureSize = 64
const algorithm = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' }

/** The files of a package by path, provided that the holder of the key has signed it: the signature stands first. */
export async function readPackage(file: Blob, publicKey: string): Promise<Map<string, Blob>> {
  const content = await file.arrayBuffer()
  const packed = content.slice(signatureSize)
  const signed = await crypto.subtle
    .importKey('spki', fromBase64(publicKey), algorithm, false, ['verify'])
    .then(key => crypto.subtle.verify(algorithm, key, content.slice(0, signatureSize), packed))
    .catch(() => false)
  if (!signed) throw new InstallError(2, '升级包的签名无效')
  try {
    return await unpack(packed)
  } catch {
    throw new InstallError(3, '升级包的内容不完整')
  }
}

const fromBase64 = (text: string) => Uint8Array.from(atob(text), character => character.charCodeAt(0))

const home = new URL(import.meta.env.BASE_URL, location.href).href

/** What the host serves now; a phone that can be without it answers nothing else. */
async function fromHost(path = ''): Promise<Response> {
  const answer = await fetch(home + path, { cache: 'no-cache' })
  if (!answer.ok) throw new Error(`${path || 'the first page'}: ${answer.status}`)
  return answer
}

/** Puts files in place of the app's, whatever their version, and notes the first page that the host had meanwhile. */
async function keep(files: Map<string, Blob>, host: string): Promise<void> {
  const name = `screens ${Date.now()}`
  try {
    const cache = await caches.open(name)
    const put = (path: string, content: Blob | string) => cache.put(home + path, new Response(content))
    const { 'index.html': first, ...others } = Object.fromEntries(files)
    for (const [path, content] of Object.entries(others)) await put(path, content)
    await navigator.serviceWorker.register(`${home}package_worker.js`)
    await navigator.serviceWorker.ready
    // Without the first page all others count for nothing.
    await put('index.html', first)
    await put('host', host)
  } catch (error) {
    await caches.delete(name)
    throw error
  }
}

/** Keeps the build of the host, unless it has been there when the newest files were kept. */
async function keepBuild(): Promise<void> {
  const host = await (await fromHost()).text()
  const newest = (await caches.keys()).filter(name => name.startsWith('screens ')).at(-1)
  const known = newest && (await (await caches.open(newest)).match(`${home}host`))
  if (known && (await known.text()) === host) return
  const files = await unpack(await (await fromHost('app.pack')).arrayBuffer())
  // While a build is being put on the host, its pack may still be the old one.
  await keep(files, await files.get('index.html')!.text())
}

/** One at a time, in all pages of the app. */
const alone = <T>(action: () => Promise<T>) => navigator.locks.request('screens', action)

let sought = false

export const screenPackage = {
  /** Whether the host has another build by now than the one that runs. */
  async outdated(): Promise<boolean> {
    const own = document.querySelector<HTMLScriptElement>('script[type=module][src]')?.src.split('/').at(-1)
    return !(await (await fromHost()).text()).includes(own!)
  },
  /** Browsers install nothing over a connection that is not secure, and some not in private windows. */
  possible: () => !!navigator.serviceWorker,
  /** Puts a package in place of the app's files, whatever its version; what runs now is left as it is. */
  async install(file: Blob, publicKey: string): Promise<void> {
    const files = await readPackage(file, publicKey)
    if (import.meta.env.DEV) throw new InstallError(4, '开发中的应用不安装升级包，请使用构建后的应用')
    try {
      const first = files.get('index.html')!
      const version = `<head><meta name="app-version" content="${runtime.appVersion}">`
      files.set('index.html', new Blob([(await first.text()).replace('<head>', version)], { type: first.type }))
      await alone(async () => keep(files, await (await fromHost()).text()))
    } catch (error) {
      reportError(error)
      throw new InstallError(5, '升级包未能保存')
    }
  },
  /** Tells that the running version has come up: one that does not is dropped. Later the app looks for a newer one. */
  started(): void {
    if (import.meta.env.DEV || !screenPackage.possible()) return
    navigator.serviceWorker.controller?.postMessage('started')
    if (sought) return
    sought = true
    // The start itself needs the line. Without the host everything stays as it is.
    setTimeout(() => alone(keepBuild).catch(() => {}), 5000)
  },
}

import { runtime } from './runtime'

/**
 * Newer versions of the app's own files. A package is a signature, then what it signs, compressed: a line that lists
 * the files as [path, type, size], and their contents one after another. Installed files go into a cache of their own,
 * from which public/package_worker.js serves them from the next start on.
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

/** The files of a package by path, provided that the holder of the key has signed it. */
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

async function unpack(packed: ArrayBuffer): Promise<Map<string, Blob>> {
  const stream = new Blob([packed]).stream().pipeThrough(new DecompressionStream('gzip'))
  const all = await new Response(stream).arrayBuffer()
  let at = new Uint8Array(all).indexOf(10) + 1
  const list: [path: string, type: string, size: number][] = JSON.parse(new TextDecoder().decode(all.slice(0, at)))
  const files = new Map<string, Blob>()
  // Nobody can lead out of a folder and back into it without knowing its name.
  const folder = `https://app/${crypto.randomUUID()}/`
  for (const [path, type, size] of list) {
    // Outside the app's folder a file could pass for an answer of the server.
    if (!new URL(folder + path).href.startsWith(folder)) throw new Error(`a file outside: ${path}`)
    files.set(path, new Blob([all.slice(at, at + size)], { type }))
    at += size
  }
  if (at !== all.byteLength || !files.has('index.html')) throw new Error('files are missing')
  return files
}

const fromBase64 = (text: string) => Uint8Array.from(atob(text), character => character.charCodeAt(0))

export const screenPackage = {
  /** Browsers install nothing over a connection that is not secure, and some not in private windows. */
  possible: () => !!navigator.serviceWorker,
  /** Puts a package in place of the app's files, whatever its version; what runs now is left as it is. */
  async install(file: Blob, publicKey: string): Promise<void> {
    const files = await readPackage(file, publicKey)
    if (import.meta.env.DEV) throw new InstallError(4, '开发中的应用不安装升级包，请使用构建后的应用')
    const home = new URL(import.meta.env.BASE_URL, location.href).href
    const name = `screens ${Date.now()}`
    try {
      const cache = await caches.open(name)
      const put = (path: string, content: Blob | string) => cache.put(home + path, new Response(content))
      const { 'index.html': first, ...others } = Object.fromEntries(files)
      for (const [path, content] of Object.entries(others)) await put(path, content)
      // Tells the worker when the app itself has been renewed meanwhile.
      await put('replaced', await (await fetch(home)).text())
      await navigator.serviceWorker.register(`${home}package_worker.js`)
      await navigator.serviceWorker.ready
      // The first page comes last: without it a package counts for nothing.
      const version = `<head><meta name="app-version" content="${runtime.appVersion}">`
      await put('index.html', new Blob([(await first.text()).replace('<head>', version)], { type: first.type }))
    } catch (error) {
      reportError(error)
      await caches.delete(name)
      throw new InstallError(5, '升级包未能保存')
    }
  },
  /** Tells that the running version has come up; one that does not is dropped. */
  started: () => navigator.serviceWorker?.controller?.postMessage('started'),
}

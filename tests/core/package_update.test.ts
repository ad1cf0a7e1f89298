/*
 * Checks how a signed screen package gets to the phone: first by reading sealed files directly
 * under a key, then by signing in on a demo phone and watching what it asks the server for. One
 * key pair serves all the tests: the private half seals what seal packs, and the public half sits
 * in the settings until afterAll empties it. openFrame puts the connection and the offer in place,
 * shows the main window and returns a live list of requests. The tests answer the phone's
 * questions and count entries in that list.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { offerPackage, sealPackage } from '../../demo/phone/screen_packages'
import type { Demo } from '../../demo/server'
import { files } from '../../src/platform/files'
import { pack } from '../../src/platform/package_format'
import { runtime } from '../../src/platform/runtime'
import { readPackage, screenPackage } from '../../src/platform/screen_package'
import { phoneStore } from '../../src/platform/storage'
import { createWindow, topWindow } from '../../src/platform/windows/windows'
import { settings } from '../../src/settings'
import { answered, gone, openApp, see, settled, tap, until } from '../phone'

const algorithm = { name: 'ECDSA', namedCurve: 'P-256' }
let key: CryptoKey
let publicKey: string

beforeAll(async () => {
  const pair = await crypto.subtle.generateKey(algorithm, true, ['sign', 'verify'])
  key = pair.privateKey
  // The exported key is binary, so each byte becomes one character before btoa turns it into the
  // base64 text that both the settings and readPackage take.
  publicKey = btoa(String.fromCharCode(...new Uint8Array(await crypto.subtle.exportKey('spki', pair.publicKey))))
  settings.packageKey = publicKey
})
afterAll(() => {
  settings.packageKey = ''
})

/**
 * The defaults give a package that is accepted. A test changes one name to get content that is
 * properly signed and still refused. The entries keep this order, which the first test compares.
 */
const seal = async (path = 'index.html', first = 'assets/a.js') =>
  sealPackage(
    await pack([
      [first, 'text/javascript', 'let a\n'],
      [path, 'text/html', '<p>新'],
    ]),
    key,
  )

/** Signs in on a phone with that connection, while a package is on offer; tells what the phone asks the server for. */
async function openFrame(connection: string, file: Blob, phone?: string): Promise<{ demo: Demo; asked: string[] }> {
  const demo = await openApp({ phone })
  const asked: string[] = []
  // The original function is kept before it is replaced, otherwise the wrapper would call itself
  // without end. It is called with demo as its receiver, as before.
  const answer = demo.fetch
  demo.fetch = request => {
    const { pathname } = new URL(request.url)
    // Every address under /files/ is logged as plain 'package', so downloads can be counted
    // without knowing the file's id.
    asked.push(pathname.startsWith('/files/') ? 'package' : pathname)
    return answer.call(demo, request)
  }
  // Connection and offer must be in place before the window is shown, because showing it sets off
  // the requests that the tests count.
  phoneStore.write('connection', connection)
  offerPackage(demo.tenant, { version: '9.9.9', file })
  createWindow('/gaiban/main').show()
  return { demo, asked }
}

const comeBack = () => document.dispatchEvent(new Event('visibilitychange'))
const count = (list: string[], item: string) => list.filter(it => it === item).length

test('a package is read only whole and under the signature of the one who holds the key', async () => {
  const file = await seal()
  const read = await readPackage(file, publicKey)
  expect([...read.keys()]).toEqual(['assets/a.js', 'index.html'])
  expect(await read.get('assets/a.js')!.text()).toBe('let a\n')
  expect(read.get('index.html')!.type).toBe('text/html')

  const bytes = new Uint8Array(await file.arrayBuffer())
  // Flipping one bit of the last byte leaves the length as it was, so only the content can give
  // the damage away.
  bytes[bytes.length - 1] ^= 1
  const other = await crypto.subtle.generateKey(algorithm, true, ['sign', 'verify'])
  const forged = await sealPackage(await pack([['index.html', 'text/html', '']]), other.privateKey)
  // Code 2 stands for a signature that does not hold: damaged, made with another key, checked
  // without a key, or too short. Code 3 comes after a good signature, when index.html is absent or
  // a name climbs out of the package. In 'a/%2e%2e/../x' the encoded part is another '..', so the
  // name goes down one level and up two.
  const cases: [Blob, string, number][] = [
    [new Blob([bytes]), publicKey, 2],
    [forged, publicKey, 2],
    [file, '', 2],
    [new Blob(['short']), publicKey, 2],
    [await seal('other.html'), publicKey, 3],
    [await seal('index.html', '../r/user/mine'), publicKey, 3],
    [await seal('index.html', 'a/%2e%2e/../x'), publicKey, 3],
  ]
  for (const [content, trusted, code] of cases) {
    await expect(readPackage(content, trusted)).rejects.toMatchObject({ code })
  }
})

test('on a wireless network the package is fetched and installed once, replacing its file, and starts when wanted', async () => {
  const install = vi.spyOn(screenPackage, 'install').mockResolvedValue()
  const restart = vi.spyOn(runtime, 'restart').mockReturnValue()
  const { demo, asked } = await openFrame('wireless', await seal(), '13800000003')
  const path = `_downloads/${demo.packages.offer!.fileid}`
  // The old content is 3 bytes long, so a size above 3 proves that the download took its place.
  await files.write(path, new Blob(['old']))
  await see('升级包下载完成，是否立即重启？')
  expect((await files.read(path))!.size).toBeGreaterThan(3)
  comeBack()
  // Signing in made the first appResume and coming back the second. Waiting for it, and then for
  // quiet, gives a second download the time to show up before the count.
  await until(() => expect(count(asked, '/r/user/appResume')).toBe(2))
  await settled()
  expect([count(asked, 'package'), install.mock.calls.length]).toEqual([1, 1])
  await tap('确认')
  await until(() => expect(restart).toHaveBeenCalledOnce())
  // Whoever signs in next has it already.
  topWindow()!.close()
  createWindow('/gaiban/main').show()
  await until(() => expect(count(asked, '/r/user/appResume')).toBe(3))
  await settled()
  expect(count(asked, 'package')).toBe(1)
})

test('a metered network is asked about each time until agreed', async () => {
  vi.spyOn(screenPackage, 'install').mockResolvedValue()
  const { asked } = await openFrame('4G', await seal(), '13800000003')
  const question = '有新的升级包，目前网络是4g，是否现在下载？'
  await see(question)
  // Coming back while the question is open must not stack another one: a single '取消' below makes
  // it disappear.
  comeBack()
  await answered()
  await tap('取消')
  await gone(question)
  expect(count(asked, 'package')).toBe(0)
  // The refusal holds only until the next return, which asks again. After '确认' a further return
  // neither asks nor fetches, so the count stays at 1.
  comeBack()
  await see(question)
  await tap('确认')
  await see('升级包下载完成，是否立即重启？')
  await tap('取消')
  comeBack()
  await answered()
  await gone(question)
  expect(count(asked, 'package')).toBe(1)
})

test('other networks and connections that are not secure fetch nothing; nobody signed in asks for nothing', async () => {
  // 'wireless' has to come last, since the service worker is hidden from that round on. The first
  // two rounds are thus refused for their network alone, and the third for the lacking service
  // worker alone.
  for (const connection of ['wired', 'unknown', 'wireless']) {
    // Without a secure connection browsers have none.
    if (connection === 'wireless') vi.spyOn(navigator, 'serviceWorker', 'get').mockReturnValue(undefined as never)
    const { asked } = await openFrame(connection, await seal(), '13800000003')
    // Without this wait the absence of a download would prove nothing, as the phone might not have
    // turned to the server yet.
    await until(() => expect(asked).toContain('/r/user/appResume'))
    await settled()
    expect(asked).not.toContain('package')
  }
  const { asked } = await openFrame('wireless', await seal())
  await settled()
  expect(asked).not.toContain('/r/user/appResume')
})

test('a package that is not signed by us is refused aloud', async () => {
  // The 2 in the message is the code that readPackage rejects with when a signature does not hold.
  await openFrame('wireless', new Blob(['x'.repeat(100)]), '13800000003')
  await see('更新失败(2): 升级包的签名无效')
})
